#pragma once

#include "engine/ui/ScrollView.h"

namespace art {

/// The way through an episode: its stages wind upwards, with a door behind every twentieth.
class StageMap : public engine::ScrollView {
 public:
    explicit StageMap(engine::Size view);

 protected:
    engine::Node* missingChild(std::string_view name) override;
};

}  // namespace art
