/*
 * Lets the server's own people speak in a guild from fixed texts, in English or Korean. No timer
 * runs: newSayings works out, whenever it is called, which sayings have come due since the last
 * call. What it needs for this is kept in the guild itself, as "nextSaying", "sayings" and
 * "reaction". welcome and answer say nothing themselves; they leave a reaction that a later call
 * of newSayings hands out.
 */
#include "host/server/GuildTalk.h"

#include <algorithm>

#include "host/server/Guilds.h"
#include "host/server/Residents.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

struct Voice {
    std::vector<const char*> talk;  // one after the other, so that neighbours fit together
    std::vector<const char*> answers, toQuestions;
    const char *beforeNick, *afterNick;  // of a newcomer
};
const Voice kEnglish{{"Good morning, everyone!", "Morning! Who plays the league today?", "Me. Three wins in a row.",
                      "Nice! Which heroes did you take?", "The wizard in front, two healers behind.",
                      "Two healers? I have to try that.", "Don't forget your free chest.", "Thanks, I nearly did.",
                      "Stage 40 is too hard for me.", "Break the crates first, then it gets easy.",
                      "That worked, thank you!", "How many kills do we need for the next chest?",
                      "Not many. Two battles each will do.", "Then I am off to the league. See you!"},
                     {"Well said!", "I think so too.", "Ha, same here.", "Shall we play a friendly match?"},
                     {"Good question! Does anybody know?", "I would like to know that, too.", "No idea, sorry."},
                     "Welcome, ",
                     "! Good to have you here."};
const Voice kKorean{{"다들 좋은 아침이에요!", "안녕하세요! 오늘 리그 하실 분?", "저요. 방금 3연승 했어요.",
                     "대단해요! 어떤 영웅으로요?", "앞에는 마법사, 뒤에는 치유사 둘이요.", "저도 한번 해 볼게요.",
                     "무료 상자 잊지 마세요.", "고마워요, 잊을 뻔했어요.", "길드 상자까지 얼마나 남았죠?",
                     "조금만 더 하면 돼요. 힘내요!"},
                    {"맞아요!", "저도 그렇게 생각해요.", "하하, 저도요.", "친선전 한 판 할까요?"},
                    {"좋은 질문이네요! 아시는 분 있나요?", "저도 궁금해요.", "저도 잘 모르겠어요."},
                    "어서 오세요, ",
                    "님! 반가워요."};

// Pauses run from two minutes to half an hour, and three hours at most are made up for, so a guild
// left alone for days does not get days of talk at once.
constexpr int kRemembered = 3 * kHour, kShortestPause = 120, kLongestPause = 1800;

const Voice& voiceOf(const Json& guild) {
    // Languages other than "KR" are spoken to in English.
    return guild["language"] == "KR" ? kKorean : kEnglish;
}

// There is room for one reaction; a new one replaces another that was not yet handed out.
void react(Json& guild, const std::string& text) {
    guild["reaction"] = {{"text", text}, {"at", in(randomFrom(3, 8))}};
}

}  // namespace

std::vector<Saying> newSayings(Json& world, Json& guild) {
    std::vector<Json*> speakers;
    for (Json& player : world["players"]) {
        if (player["guildId"] == guild["guildId"] && isResident(player) && isHereToday(player))
            speakers.push_back(&player);
    }
    std::vector<Saying> sayings;
    if (speakers.empty()) {
        // Time without speakers is skipped, not made up for later. A waiting reaction stays until
        // somebody is here.
        guild["nextSaying"] = now();
        return sayings;
    }
    int count = guild.value("sayings", 0);
    const std::vector<const char*>& talk = voiceOf(guild).talk;
    // Times are compared as text. Without "nextSaying" the empty text sorts first, so a new guild
    // starts three hours back.
    std::string next = std::max(guild.value("nextSaying", ""), in(-kRemembered));
    for (; hasCome(next); next = timeText(timeOf(next) + randomFrom(kShortestPause, kLongestPause))) {
        // The same count picks speaker and line: with 3 speakers and 14 lines, 15 gives the first
        // speaker and the second line.
        Json& speaker = *speakers[count % speakers.size()];
        sayings.push_back({&speaker, talk[count % talk.size()], next});
        addGuildKills(world, speaker, 1);  // between two battles
        ++count;
    }
    // The first time that has not come yet, where the next call goes on.
    guild["nextSaying"] = next;
    guild["sayings"] = count;
    // Comes after the loop and bears the present time, so that it never stands before the talk.
    if (guild.contains("reaction") && hasCome(guild["reaction"]["at"])) {
        sayings.push_back({anyOf(speakers), guild["reaction"]["text"], now()});
        guild.erase("reaction");
    }
    return sayings;
}

void welcome(Json& guild, const Json& newcomer) {
    const Voice& voice = voiceOf(guild);
    react(guild, voice.beforeNick + newcomer["nick"].get<std::string>() + voice.afterNick);
}

void answer(Json& guild, const std::string& message) {
    const bool isQuestion = message.find('?') != std::string::npos || message.find("？") != std::string::npos;
    const Voice& voice = voiceOf(guild);
    react(guild, anyOf(isQuestion ? voice.toQuestions : voice.answers));
}

}  // namespace server
