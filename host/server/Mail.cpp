#include "host/server/Mail.h"

#include <algorithm>

#include "host/server/Time.h"

/// Gifts and news.
namespace server {

namespace {

const std::map<std::string, Reward> kCodes{{"WELCOME", {Gems, 50}}, {"RUNES", {Rune, 3}}, {"MOREKEYS", {Keys, 3}}};

constexpr int kKept = 30 * kDay;

Json getList(const Call& call) {
    return {{"list", giftsOf(call.me)}};
}

Json getGift(const Call& call) {
    Json& gifts = giftsOf(call.me);
    const int id = call.number("giftId");
    const auto place = std::find_if(gifts.begin(), gifts.end(), [&](const Json& gift) { return gift["seq"] == id; });
    require(place != gifts.end());
    const Reward reward{(*place)["type"], (*place)["num"]};
    gifts.erase(place);
    return {{"giftId", id}, {"reward", gain(call.me, {reward})}};
}

Json getCodeGift(const Call& call) {
    const std::string code = call.text("code");
    const auto gift = kCodes.find(code);
    Json& used = call.me["codes"];
    require(gift != kCodes.end() && std::find(used.begin(), used.end(), code) == used.end(), Refusal::WrongCode);
    used.push_back(code);
    sendGift(call.me, code, gift->second);
    return Json::object();
}

Json news(int count) {
    static const Json all = Json::parse(R"([
        {"seq": 3, "type": 1, "thum": 1, "title": "Tolvane", "msg": "Your own server has opened its doors.",
         "link": "", "time": "2026-12-01"},
        {"seq": 2, "type": 2, "thum": 2, "title": "Tolvane", "msg": "Gift code: WELCOME", "link": "",
         "time": "2026-12-01"},
        {"seq": 1, "type": 2, "thum": 3, "title": "Tolvane", "msg": "The guilds look for new members.", "link": "",
         "time": "2026-11-01"}
    ])");
    return {{"list", Json(all.begin(), all.begin() + count)}};
}

Json getNews(const Call&) {
    return news(2);
}

Json getMoreNews(const Call&) {
    return news(3);
}

}  // namespace

Json& giftsOf(Json& player) {
    Json kept = Json::array();
    for (const Json& gift : player["gifts"]) {
        if (gift["time"] > in(-kKept)) kept.push_back(gift);
    }
    return player["gifts"] = kept;
}

void sendGift(Json& player, const std::string& title, const Reward& reward) {
    const int seq = int(player["lastGift"]) + 1;
    player["lastGift"] = seq;
    player["gifts"].push_back(
        {{"seq", seq}, {"title", title}, {"type", reward.type}, {"num", reward.value}, {"time", now()}});
}

const Operations kMail{
    {"/giftbox/getList", getList},
    {"/giftbox/getGift", getGift},
    {"/giftbox/getCodeGift", getCodeGift},
    {"/notice/getList", getNews},
    {"/notice/getListMoreRead", getMoreNews},
};

}  // namespace server
