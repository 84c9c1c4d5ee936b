#pragma once

namespace RV {

struct TeamInfo;

/// What a battle tells the other player. The base stands in where nobody is connected: it sends nothing.
class BattleLink {
 public:
    /// The connection in charge. It enters itself here when it is made, and leaves by itself.
    static inline BattleLink* connected = nullptr;

    BattleLink() = default;
    BattleLink(const BattleLink&) = delete;
    BattleLink& operator=(const BattleLink&) = delete;
    virtual ~BattleLink() {
        if (connected == this) connected = nullptr;
    }

    virtual void battleTimeOver() {}
    virtual void sendChat(int) {}
    /// This side has defeated a hero.
    virtual void updateKillpoint(const TeamInfo&) {}
};

/// Never missing.
inline BattleLink& battleLink() {
    static BattleLink none;
    return BattleLink::connected ? *BattleLink::connected : none;
}

}  // namespace RV
