/*
 * Feeds guild answers to the request functions and checks how they land in the shared `GuildList`,
 * the account and the missions. The tests send several answers in a row, because what matters is
 * which earlier values a later answer replaces, keeps or clears.
 */
#include "Classes/Data/GuildList.h"
#include "Classes/Data/MissionList.h"
#include "tests/Net/NetTest.h"

using namespace RV;
using namespace testing;
namespace Req = RV::Http::Req;

namespace {

struct GuildRepliesTest : NetTest {
    GuildList& list = *GuildList::getInstance();
};

TEST_F(GuildRepliesTest, TheOwnGuildIsKnownAmongOthers) {
    account.nick = "Ann";
    MissionList& missions = *MissionList::getInstance();
    missions.dailyQuests = {{.id = 1, .questType = 2, .questNum = 9}};
    missions.day = 1;

    // Ann is found by the account's nick. Members are sorted by trophies, highest first, so 30,
    // 20, 10 puts her last with rank 3, and her row is also kept as myMember.
    reply(R"({"guildId": 5, "info": {"guildId": 5, "name": "Cats", "emblem": 3}, "killbox": {"killBoxLevel": 2},
              "member": [{"nick": "Ann", "trophy": 10}, {"nick": "Bob", "trophy": 30}, {"nick": "Cy", "trophy": 20}]})",
          Req::Guild::getInfo, 0);
    EXPECT_EQ(account.guildName, "Cats");
    EXPECT_EQ(account.emblem, 3);
    EXPECT_EQ(list.myGuild.killbox.killBoxLevel, 2);
    EXPECT_THAT(list.myGuild.members,
                ElementsAre(Field(&GuildMember::nick, "Bob"), Field(&GuildMember::nick, "Cy"),
                            AllOf(Field(&GuildMember::nick, "Ann"), Field(&GuildMember::rank, 3))));
    EXPECT_EQ(list.myMember.trophy, 10);

    reply(R"({"guildId": 5, "info": {"guildId": 8, "name": "Dogs"}})", Req::Guild::getInfo, 8);
    EXPECT_EQ(list.info.name, "Dogs");
    // A guildId of 0 beside the info clears the id of the guild looked at, but not the player's
    // own guild. Of the three getInfo calls, the daily quest has counted one.
    reply(R"({"guildId": 0, "info": {"guildId": 9}})", Req::Guild::getInfo, 9);
    EXPECT_EQ(list.info.guildId, 0);
    EXPECT_EQ(list.myGuild.name, "Cats");
    EXPECT_EQ(account.guildId, 5);
    EXPECT_EQ(missions.dailyQuests[0].count, 1);

    reply("", Req::Guild::removeGuild);
    EXPECT_EQ(account.guildId, 0);
}

TEST_F(GuildRepliesTest, GuildsToJoin) {
    reply(R"({"result": [{"guildId": 1}, {"guildId": 2}], "requestGuildId": 2})", Req::Guild::recommendList,
          std::string("KR"));
    EXPECT_EQ(list.requestGuildId, 2);
    // A search leaves the pending request at 2 despite the 7 in its answer. A recommendList answer
    // without the field sets it to 0, yet keeps the two guilds, since it has no result either.
    reply(R"({"requestGuildId": 7})", Req::Guild::searchGuild, std::string("KR"), 0, 0, 0, 0, 0, std::string("x"));
    EXPECT_EQ(list.requestGuildId, 2);
    reply("{}", Req::Guild::recommendList, std::string("KR"));
    EXPECT_EQ(list.requestGuildId, 0);
    EXPECT_EQ(list.guilds.size(), 2);
}

TEST_F(GuildRepliesTest, ChatIsMerged) {
    reply("{}", Req::Guild::getChatList, 0, 0);
    EXPECT_EQ(form()["checkList"], "[]");
    list.chats = {{.type = 2, .seq = 12}, {.type = 1, .seq = 20}, {.type = 2, .seq = 40}};
    // Only chats of type 2 are listed for checking, hence 12 and 40 but not 20. The merge then
    // drops 12, overwrites 20 in place and sorts the new 41 and 43 in by seq.
    reply(R"({"deletedSeq": [12], "requestCount": 3,
              "list": [{"seq": 43}, {"seq": 41}, {"seq": 20, "msg": "again"}]})",
          Req::Guild::getChatList, 41, 0);
    EXPECT_EQ(form()["checkList"], "[12,40]");
    const auto seqs = [&] {
        std::vector<int> seqs;
        for (const GuildChat& chat : list.chats) seqs.push_back(chat.seq);
        return seqs;
    };
    EXPECT_THAT(seqs(), ElementsAre(20, 40, 41, 43));
    EXPECT_EQ(list.chats[0].msg, "again");
    EXPECT_EQ(list.myGuild.requestCount, 3);
    reply(R"({"seq": 40})", Req::Guild::cancelFriendlyMatch, 40);
    EXPECT_THAT(seqs(), ElementsAre(20, 41, 43));
}

}  // namespace
