#pragma once

#include "Classes/InGame/GaugeBar.h"
#include "engine/ui/Widget.h"
#include "engine/view/Sprite.h"

namespace RV {

class BlockChar;

/// A hero in the status bar of the battle: its portrait, which uses the hero's skill when it is tapped, and how far its
/// skill points reach. Its position is the middle of the portrait.
class StatusInfo : public Node {
 public:
    static StatusInfo* create(BlockChar* hero, Vec2 position);

    /// Shows the hero's skill points. Bars that have just been made are not filled one after the other.
    void updateSkillGauge(bool immediately = false);
    /// The hero is on its way: what it may use then pulses.
    void showSkillAvailable();
    /// A burst around the hero on the board when it can use a skill.
    void skillAvailableEffect();

    /// Greys the portrait while another hero is in play.
    void thumShadowDisable() { cover(true); }
    void thumShadowEnable() { cover(false); }
    void showThumHighlight();
    void hideThumHighlight();

    /// The hero is dead. The panel stays without it, behind those of the living.
    void onDead();
    bool hasOwner() const { return owner_; }

 private:
    void cover(bool covered);

    Weak<BlockChar> owner_;
};

}  // namespace RV
