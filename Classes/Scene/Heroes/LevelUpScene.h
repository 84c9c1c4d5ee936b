#pragma once

#include <string>

#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Reward/ShowParts.h"

namespace RV {

/// Celebrates a level that the server has just confirmed. A touch leads back to the page of the hero or the spell.
class LevelUpScene : public MainMenuScene {
 protected:
    /// Lays out what heroes and spells have in common. `title` is a text of "Show_Lang".
    template <class Record>
    Node* showRecord(const Record& record, const Emblem& emblem, const std::string& picture, const std::string& title) {
        constexpr float kSteps = 30, kDelay = 0.5f;
        const PieceCount spent{record.prevPiece, record.curPiece, record.neededPiece,
                               static_cast<float>(record.curPiece - record.prevPiece) / kSteps, kDelay};
        Node* page = showLevel(record.level, record.getName(), title, spent);
        showEmblem(page, emblem, picture);
        return page;
    }
    void onShown() override;

 private:
    Node* showLevel(int level, const std::string& name, const std::string& title, const PieceCount& pieces);
};

}  // namespace RV
