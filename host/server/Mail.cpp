/*
 * Keeps each player's gift box, turns gift codes into gifts and serves a short list of news in the
 * client's language. Gifts live in the player's own Json: sendGift appends one under a fresh
 * number, giftsOf drops stale ones whenever the box is read, and claiming by number removes the
 * gift and pays it out through gain. A redeemed code is not paid directly but lands in the box
 * like other gifts.
 */
#include "host/server/Mail.h"

#include <algorithm>
#include <cctype>

#include "host/server/Time.h"

/// Gifts and news.
namespace server {

namespace {

// Keys must be in capitals, because getCodeGift turns the player's text into capitals before it
// looks here.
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
    // Copied out before the erase, which makes place invalid. The erase works on the stored box
    // itself, so the gift cannot be claimed twice.
    const Reward reward{(*place)["type"], (*place)["num"]};
    gifts.erase(place);
    return {{"giftId", id}, {"reward", gain(call.me, {reward})}};
}

Json getCodeGift(const Call& call) {
    std::string code = call.text("code");
    // The letter comes as unsigned char because toupper is undefined for negative values. "Runes"
    // thus finds RUNES.
    std::transform(code.begin(), code.end(), code.begin(), [](unsigned char letter) { return std::toupper(letter); });
    const auto gift = kCodes.find(code);
    Json& used = call.me["codes"];
    // An unknown code and one this player has already used get the same refusal.
    require(gift != kCodes.end() && std::find(used.begin(), used.end(), code) == used.end(), Refusal::WrongCode);
    used.push_back(code);
    sendGift(call.me, code, gift->second);
    return Json::object();
}

using Translations = std::map<std::string, const char*>;

// Each of these tables needs an EN entry: news falls back to it with at(), which throws if it is
// missing. This one has no DE, for instance, so German players read "Tolvane".
const Translations kTolvane{{"EN", "Tolvane"}, {"KR", "톨베인"},     {"JP", "トルヴェイン"},
                            {"CN", "托尔文"},  {"CN_OLD", "托爾文"}, {"RU", "Толвейн"}},
    kOpened{{"EN", "Your own server has opened its doors."},
            {"KR", "나만의 서버가 문을 열었어요."},
            {"DE", "Dein eigener Server hat seine Tore geöffnet."},
            {"FR", "Ton propre serveur a ouvert ses portes."},
            {"ES", "Tu propio servidor ha abierto sus puertas."},
            {"PT", "Seu próprio servidor abriu as portas."},
            {"RU", "Твой собственный сервер открыл двери."},
            {"JP", "きみだけのサーバーが開いたよ。"},
            {"CN", "你自己的服务器开张了。"},
            {"CN_OLD", "你自己的伺服器開張了。"}},
    kGiftCode{{"EN", "Gift code: WELCOME"},        {"KR", "선물 코드: WELCOME"},
              {"DE", "Geschenkcode: WELCOME"},     {"FR", "Code cadeau : WELCOME"},
              {"ES", "Código de regalo: WELCOME"}, {"PT", "Código de presente: WELCOME"},
              {"RU", "Код подарка: WELCOME"},      {"JP", "ギフトコード：WELCOME"},
              {"CN", "礼包码：WELCOME"},           {"CN_OLD", "禮物碼：WELCOME"}},
    kGuilds{{"EN", "The guilds are looking for new members."},
            {"KR", "길드에서 새 길드원을 찾고 있어요."},
            {"DE", "Die Gilden suchen neue Mitglieder."},
            {"FR", "Les guildes cherchent de nouveaux membres."},
            {"ES", "Los gremios buscan nuevos miembros."},
            {"PT", "As guildas procuram novos membros."},
            {"RU", "Гильдии ищут новых участников."},
            {"JP", "ギルドが新しいメンバーを探しているよ。"},
            {"CN", "公会正在招募新成员。"},
            {"CN_OLD", "公會正在招募新成員。"}};

// Gives the first count notices, newest first. There are three, and a larger count would run past
// the end of the array.
Json news(const Call& call, int count) {
    const auto text = [language = call.text("language")](const Translations& texts) {
        const auto found = texts.find(language);
        return found == texts.end() ? texts.at("EN") : found->second;
    };
    const auto notice = [&](int seq, int type, const char* day, const Translations& msg) {
        return Json{{"seq", seq},       {"type", type}, {"thum", 4 - seq}, {"title", text(kTolvane)},
                    {"msg", text(msg)}, {"link", ""},   {"time", day}};
    };
    const Json all{notice(3, 1, "2026-12-01", kOpened), notice(2, 2, "2026-12-01", kGiftCode),
                   notice(1, 2, "2026-11-01", kGuilds)};
    return {{"list", Json(all.begin(), all.begin() + count)}};
}

Json getNews(const Call& call) {
    return news(call, 2);
}

Json getMoreNews(const Call& call) {
    return news(call, 3);
}

}  // namespace

// Writes the filtered list back and returns a reference to the stored one, so what callers erase
// is gone from the player too.
Json& giftsOf(Json& player) {
    Json kept = Json::array();
    for (const Json& gift : player["gifts"]) {
        if (gift["time"] > in(-kKept)) kept.push_back(gift);
    }
    return player["gifts"] = kept;
}

void sendGift(Json& player, const std::string& title, const Reward& reward) {
    // Counted up from lastGift rather than from the size of the box, which shrinks. After gift 5
    // is claimed the next is still 6, so no number comes twice.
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
