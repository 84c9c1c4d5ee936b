#pragma once

#include "Classes/InGame/Effect/GaugeBar.h"
#include "engine/ui/Widget.h"

namespace RV {

class BlockChar;

/// A hero in the status bar of the battle: its portrait, which uses the hero's skill when it is tapped, and how far its
/// skill points reach. Its position is the middle of the portrait.
class StatusInfo : public Node {
 public:
    static StatusInfo* create(BlockChar* hero, Vec2 position);

    /// Shows the hero's skill points. Unless it is to be immediate, one bar waits for the other.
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
    bool hasOwner() const { return static_cast<bool>(owner_); }

 private:
    struct Look;
    /// The skill or the super skill: its bar, and what shows that the hero can use it.
    struct Power {
        const Look* look;
        GaugeBar* bar;
        Node *glow, *caption;
    };
    static const Look kSkill, kSuperSkill;

    void build(const BlockChar& hero);
    void addPortrait(const BlockChar& hero);
    void addClass(const BlockChar& hero);
    Node* addPicture(const std::string& file, Vec2 point, int depth);
    Power addPower(const Look& look, bool isPlayers);

    const Power* usable() const;
    void fill(const Power& first, float firstRate, const Power& second, float secondRate, bool immediately);
    void pop(const Power& power);
    void cover(bool covered);

    Weak<BlockChar> owner_;
    engine::Button* portrait_ = nullptr;
    Node *shadow_ = nullptr, *frame_ = nullptr, *classIcon_ = nullptr, *level_ = nullptr;
    Power skill_{}, superSkill_{};
    bool isPopped_ = false;
};

}  // namespace RV
