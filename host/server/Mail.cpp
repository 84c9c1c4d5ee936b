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

std::string inLanguage(const Call& call, const char* english, const char* korean) {
    return call.text("language") == "KR" ? korean : english;
}

Json news(const Call& call, int count) {
    const auto notice = [&](int seq, int type, const char* day, const std::string& msg) {
        return Json{{"seq", seq}, {"type", type}, {"thum", 4 - seq}, {"title", inLanguage(call, "Tolvane", "톨베인")},
                    {"msg", msg}, {"link", ""},   {"time", day}};
    };
    const Json all{notice(3, 1, "2026-12-01",
                          inLanguage(call, "Your own server has opened its doors.", "나만의 서버가 문을 열었어요.")),
                   notice(2, 2, "2026-12-01", inLanguage(call, "Gift code: WELCOME", "선물 코드: WELCOME")),
                   notice(1, 2, "2026-11-01",
                          inLanguage(call, "The guilds look for new members.", "길드에서 새 길드원을 찾고 있어요."))};
    return {{"list", Json(all.begin(), all.begin() + count)}};
}

Json getNews(const Call& call) {
    return news(call, 2);
}

Json getMoreNews(const Call& call) {
    return news(call, 3);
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
