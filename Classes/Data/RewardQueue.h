#pragma once

#include <deque>

namespace RV {

/// Which title a reward is shown under.
enum class RewardOption { Normal = 0, Tier = 1 };

struct RewardEntry {
    enum News { LevelUp = 500, TierChange = 501 };

    int type = 0;   // a `Good`, or one of the news
    int value = 0;  // an amount, or which hero, spell, rune or skin
    RewardOption option = RewardOption::Normal;

    bool operator==(const RewardEntry&) const = default;
};

/// What the player has received and not yet seen. The reward screen shows one entry a page.
struct RewardQueue {
    static inline std::deque<RewardEntry> entries;

    static void insertReward(int type, int value, RewardOption option = RewardOption::Normal) {
        entries.push_back({type, value, option});
    }
    static void popFrontReward() { entries.pop_front(); }
    static bool hasReward() { return !entries.empty(); }
};

/// What opens before its rewards are shown.
enum class Box { None, Chest, RareChest, HeroChest, EpicChest, Kills, GuildKills, Cube, SilverCube, GoldCube };

inline Box chestOfGrade(int grade) {
    return grade >= 2 && grade <= 4 ? Box{grade} : Box::Chest;
}

}  // namespace RV
