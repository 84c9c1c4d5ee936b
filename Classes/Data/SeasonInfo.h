#pragma once

#include <string>
#include <vector>

#include "Classes/Data/FrontPopupInfo.h"
#include "Classes/Util/Singleton.h"

namespace RV {

/// What a tier brings at the end of a season.
struct SeasonReward {
    int id = 0, tier = 0, division = 0;
    int gold = 0, trophy = 0;
    int bonus = 0, bonusType = 0;
    int seasonBonus = 0, param5 = 0;

    void setData(const JSON::Value& value) {
        Fields read(value);
        read("ID", id)("TIER", tier)("DIVISION", division)("W_GOLD", gold)("t_trophy", trophy);
        read("t_bonus", bonus)("t_bonus_type", bonusType)("S_BONUS", seasonBonus)("TYPE_PARAM_5", param5);
    }
};

/// The league season that runs, and what the home screen shows on entry.
struct SeasonInfo : Singleton<SeasonInfo> {
    int season = 0;
    std::string endTime;
    int seasonState = 0, seasonType = 0;
    int specialRewardType = 0, specialRewardNum = 0, specialRewardLimitTier = 0;
    int prevSeasonReward = 0;  // 1: a reward of the season before is waiting
    std::vector<SeasonReward> rewards;

    std::vector<FrontPopupInfo> frontPopups;
    bool useCode = true;  // whether codes for gifts can be entered

    void setData(const JSON::Value& value) {
        Fields read(value);
        read("season", season)("endTime", endTime)("season_state", seasonState)("season_type", seasonType);
        read("special_reward_type", specialRewardType)("special_reward_num", specialRewardNum);
        read("special_reward_limit_tier", specialRewardLimitTier)("prev_season_reward", prevSeasonReward);
    }
};

/// How the player did in a season.
struct SeasonRecord {
    int season = 0;
    int tierId = 0, tier = 0, division = 0;
    int trophy = 0, win = 0, lose = 0;

    void setData(const JSON::Value& value) {
        Fields read(value);
        read("season", season)("tierId", tierId)("tier", tier)("division", division);
        read("trophy", trophy)("win", win)("lose", lose);
    }
};

struct SeasonRecordList : Singleton<SeasonRecordList> {
    std::vector<SeasonRecord> records;
};

}  // namespace RV
