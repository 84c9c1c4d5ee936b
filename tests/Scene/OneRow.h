#pragma once

#include <initializer_list>
#include <string>

#include "Classes/InGame/Board/Board.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Util/Text.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"

/// Stages of one row, and a finger on it.
namespace RV {

/// A hero with two blocks to walk on, of which so many are asked for. One turn. The block above their end is the way
/// on.
inline void writeStage(const std::string& folder, int stageId, int blocks) {
    const std::string text = format(R"({"turn": 1, "score": 1000, "items": [1, 2, 3, 4], "rooms": [{
        "info": {"width": 3, "height": 2, "gravity": 6}, "missionList": [{"type": 1, "typeid": 2, "value": %d}],
        "map": {"0": {"0": {"type": 2, "id": 1, "team": 1, "controlType": 1}},
                "1": {"0": {"type": 1, "id": 2}}, "2": {"0": {"type": 1, "id": 2}, "1": {"type": 1, "id": 1}}}}]})",
                                    blocks);
    Files::write(folder + format("stage/stage%03d.json", stageId), text);
}

inline Vec2 at(int column) {
    return currentBoard()->layer(Layer::Unit)->toWorld(currentBoard()->getCell(column, 0)->position);
}
inline void draw(std::initializer_list<int> columns) {
    Input& input = Director::main().input;
    input.began(1, at(*columns.begin()));
    for (const int column : columns) input.moved(1, at(column));
}
inline void walk(std::initializer_list<int> columns) {
    draw(columns);
    Director::main().input.ended(1, at(*std::prev(columns.end())));
}

}  // namespace RV
