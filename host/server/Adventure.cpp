/*
 * Keeps a player's way through the stages. "stars" holds one entry for each cleared stage, in
 * order and without gaps, so its length tells which stage is next; "stage" is the one being
 * played, or 0. begin takes a heart and sets the stage, and clear accepts only that stage, gives
 * the heart back and stores the stars. Episode rewards are counted from the same stars and noted
 * in "episodes", so that each is paid once.
 */
#include "host/server/Adventure.h"

#include "Classes/Data/StageProgress.h"
#include "host/server/Goods.h"
#include "host/server/Tables.h"

namespace server {

namespace {

using RV::StageProgress::episodeOf, RV::StageProgress::kStages;

/// What the clear of the stage brings the first time.
std::vector<Reward> firstReward(int stage) {
    // A reward of 50 becomes 100 when the row asks for double; the experience stays as it is.
    const Json& reward = row("Adventure" + std::to_string(episodeOf(stage)), stage);
    const int times = reward["Double_reword"] == 0 ? 1 : 2;
    return {{reward["RewardType"], times * int(reward["RewardNumber"])}, {Exp, reward["Exp"]}};
}

/// 0 is no stage.
bool isPlaying(const Json& me, int stage) {
    // Without the first test, stage 0 would pass while nothing is played, and clear would look for
    // a place before the first.
    return stage > 0 && me["stage"] == stage;
}

Json begin(const Call& call) {
    Json& me = call.me;
    const int stage = call.number("stageId"), next = static_cast<int>(me["stars"].size()) + 1;
    // With 4 stages cleared, 1 to 5 may begin. After the last one there is no next, so kStages is
    // the limit.
    require(stage >= 1 && stage <= std::min(next, kStages), Refusal::NotReady);
    kHearts.add(me, -1);
    // Replaces a stage that was still being played, whose heart stays spent.
    me["stage"] = stage;
    return {{"heart", {{"heart", me["heart"]}, {"heartLastUpdateTime", me["heartLastUpdateTime"]}}}};
}

Json clear(const Call& call) {
    Json &me = call.me, &stars = me["stars"];
    const int stage = call.number("stageId"), star = call.number("star");
    require(isPlaying(me, stage) && star >= 0 && star <= 3);
    const auto place = static_cast<size_t>(stage) - 1;
    // The same clear can't be sent twice for another heart or reward.
    me["stage"] = 0;
    kHearts.add(me, 1);  // only a defeat costs one
    // begin lets no one skip a stage, so the place is at most the size, and pushing leaves no gap.
    const bool isFirst = place == stars.size();
    if (isFirst) {
        stars.push_back(star);
        gain(me, firstReward(stage));
    }
    // A replay never lowers the result: 2 stars and then 1 stay 2.
    stars[place] = std::max(int(stars[place]), star);
    return assets(me, {{"league_unlock", int(isFirst && isLeagueOpen(me))}});
}

Json list(const Call& call) {
    Json stages = Json::array(), episodes = Json::array();
    // The size is read before the entry is added, so the first stage gets 1.
    for (const Json& star : call.me["stars"]) stages.push_back({{"stage", stages.size() + 1}, {"star", star}});
    for (const Json& episode : call.me["episodes"]) episodes.push_back({{"episode", episode}});
    return {{"stage", stages}, {"cleared", stages.size()}, {"episode", episodes}};
}

Json getEpisodeReward(const Call& call) {
    Json &me = call.me, &episodes = me["episodes"];
    const int episode = call.number("episode");
    const Json& reward = row("EpisodeList", episode);
    require(std::find(episodes.begin(), episodes.end(), episode) == episodes.end(), Refusal::NotReady);
    int stars = 0;
    for (size_t i = 0; i < me["stars"].size(); ++i) {
        // Index 0 is stage 1, as in clear.
        if (episodeOf(static_cast<int>(i) + 1) == episode) stars += int(me["stars"][i]);
    }
    require(stars >= reward["StarForReward"], Refusal::NotReady);
    episodes.push_back(episode);
    return {{"result", gain(me, {{Gems, reward["RewardNumber"]}})}};
}

Json increaseTurn(const Call& call) {
    // Turns are sold only for the stage that the player is in.
    require(isPlaying(call.me, call.number("stageId")));
    pay(call.me, Gems, kTurnsPrice);
    return assets(call.me);
}

}  // namespace

const Operations kAdventure{
    {"/adventure/begin", begin},
    {"/adventure/clear", clear},
    {"/adventure/list", list},
    {"/adventure/getEpisodeReward", getEpisodeReward},
    {"/adventure/increaseTurn", increaseTurn},
};

}  // namespace server
