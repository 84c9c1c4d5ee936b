#pragma once

#include <deque>
#include <functional>
#include <utility>

namespace RV {

/// Which title a reward is shown under.
enum class RewardOption { Normal = 0, Tier = 1 };

struct RewardEntry {
    // The server's numbers for what a player gets, and what only this program shows.
    enum Type { Skin = 6, Rune = 7, HeroPiece = 100, SpellPiece = 101, LevelUp = 500, TierChange = 501 };

    int type = 0;
    int value = 0;  // an amount, or which hero, spell, rune or skin
    RewardOption option = RewardOption::Normal;

    bool operator==(const RewardEntry&) const = default;
};

/// What the player has received and not yet seen. The reward screen shows one entry a page.
struct RewardQueue {
    static inline std::deque<RewardEntry> entries;
    /// Where to go on after the last page, instead of back. Used once.
    static inline std::function<void()> callback;

    static void insertReward(int type, int value, RewardOption option = RewardOption::Normal) {
        entries.push_back({type, value, option});
    }
    static void popFrontReward() { entries.pop_front(); }
    static bool hasReward() { return !entries.empty(); }
    static void setCallback(std::function<void()> next) { callback = std::move(next); }
};

/// The box that the next opening shows. Its rewards are in the queue.
struct BoxToOpen {
    /// 1 to 4: a chest by its grade, 5: the kill box, 6: the guild's, 7 to 9: a rune cube by its grade. 0: none.
    static inline int type = 1;
    /// The grade of the home screen's chest.
    static inline int treasureBox = 0;

    static int chestOfGrade(int grade) { return grade >= 2 && grade <= 4 ? grade : 1; }
};

}  // namespace RV
