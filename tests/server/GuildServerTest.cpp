/*
 * Plays guild life against the test server, from founding, joining and ranks to chat, friendly
 * matches and the shared chest. One process stands for several players by exchanging the session
 * key, so the guild list singleton is shared between them and shows what the last request brought.
 * Where a test needs the view of one player over several turns, it keeps a copy of the chats and
 * puts it back. The server has guilds and players of its own, which apply, talk and decide as
 * well, and some tests change its stored world directly to move time or numbers.
 */
#include "host/server/Time.h"
#include "tests/server/OnlineTest.h"

using engine::Settings;

namespace {

/// Two players on one device, taking turns.
struct GuildServer : OnlineTest {
    // The fixture starts out logged in as Mina. Her key is kept so that as() can return to her,
    // and the 10000 gold are exactly what founding a guild costs.
    GuildServer() {
        keys["Mina"] = Settings::main().getText("SESSIONKEY");
        arrange({{"gold", 10000}});
    }
    // Makes nick the current player, signing them up at the first call and afterwards switching to
    // the stored key. The key must be set before loadRecords(), which reads the records of whoever
    // is logged in. The request at the end brings the guild data of the new player into the shared
    // list.
    void as(const std::string& nick) {
        if (keys.contains(nick)) {
            Settings::main().set("SESSIONKEY", keys[nick]);
            loadRecords();
        } else {
            signUp(nick);
            keys[nick] = Settings::main().getText("SESSIONKEY");
        }
        EXPECT_EQ(ask(Req::Guild::getInfo, 0), 0);
    }
    // Founds the guild "Owls" for the current player and keeps its id, which other players need
    // for joining.
    void found(int joinType, int joinTrophy = 0) {
        EXPECT_EQ(
            ask(Req::Guild::create, std::string("Owls"), std::string("DE"), std::string("Hu"), 5, joinType, joinTrophy),
            0);
        guildId = user().guildId;
    }
    static RV::GuildList& guilds() { return *RV::GuildList::getInstance(); }
    // Asks for the guild anew, so that members who have just joined are found. Gives 0 for
    // somebody who isn't a member.
    int seqOf(const std::string& nick) {
        EXPECT_EQ(ask(Req::Guild::getInfo, 0), 0);
        const RV::GuildMember* member = guilds().getMemberInfo(nick);
        return member ? member->seq : 0;
    }

    // The session key of each player met so far, by nick.
    std::map<std::string, std::string> keys;
    int guildId = 0;
};

constexpr int kOpenToAll = 1, kByApproval = 2;

// Refused names cost nothing: after two of them the 10000 gold still pay for "Owls" and leave 0.
// Bo has no arranged gold and is refused with 1101.
TEST_F(GuildServer, FoundingCostsGoldAndANameOfItsOwn) {
    EXPECT_EQ(ask(Req::Guild::create, std::string(), std::string("DE"), std::string(), 5, 1, 0), 1105);
    EXPECT_EQ(ask(Req::Guild::create, std::string("Orchard"), std::string("DE"), std::string(), 5, 1, 0), 106);
    found(kOpenToAll);
    EXPECT_EQ(user().gold, 0);
    EXPECT_EQ(user().guildName, "Owls");
    expectInStep();
    as("Bo");
    EXPECT_EQ(ask(Req::Guild::create, std::string("Poor"), std::string("DE"), std::string(), 5, 1, 0), 1101);
}

TEST_F(GuildServer, MembersComeByApprovalAndGoByTheirMaster) {
    found(kByApproval);
    as("Bo");
    // Asking, withdrawing and asking again leaves one open request. Bo isn't a member yet and
    // can't see the list of requests, hence 1206.
    EXPECT_EQ(ask(Req::Guild::join, guildId), 0);
    EXPECT_EQ(ask(Req::Guild::recommendList, std::string()), 0);
    EXPECT_EQ(guilds().requestGuildId, guildId);
    EXPECT_EQ(ask(Req::Guild::cancelRequest, guildId), 0);
    EXPECT_EQ(ask(Req::Guild::join, guildId), 0);
    EXPECT_EQ(ask(Req::Guild::getGuildJoinList, 0), 1206);

    as("Mina");
    EXPECT_EQ(ask(Req::Guild::getGuildJoinList, 0), 0);
    const auto request = std::ranges::find(guilds().requests, "Bo", &RV::GuildMember::nick);
    ASSERT_NE(request, guilds().requests.end());
    // The comparison serves as an index to get a request that isn't Bo's: if Bo comes first it is
    // 1, otherwise 0. At least two requests are needed, the other one coming from the server's own
    // players.
    const int bo = request->seq, other = guilds().requests[request == guilds().requests.begin()].seq;
    EXPECT_EQ(ask(Req::Guild::acceptGuildJoinRequest, bo), 0);
    // The first acceptance has used up the request, so a second one finds nothing.
    EXPECT_EQ(ask(Req::Guild::acceptGuildJoinRequest, bo), 100);
    as("Bo");
    EXPECT_EQ(guilds().myGuild.requestCount, 0) << "the sign of news would lead them nowhere";
    as("Mina");
    // The other request is still open here, so the master sees a count while Bo, an ordinary
    // member, is told 0. Removing it before this line would make the difference disappear.
    EXPECT_GT(guilds().myGuild.requestCount, 0);
    EXPECT_EQ(ask(Req::Guild::removeGuildJoinRequest, other), 0);
    EXPECT_EQ(ask(Req::Guild::setGuildMemberAsManager, bo), 0);
    EXPECT_EQ(ask(Req::Guild::getGuildMemberInfo, bo), 0);
    EXPECT_EQ(guilds().memberInfo.guildName, "Owls");

    // As a manager, position 2, Bo may change the message but neither dissolve the guild nor send
    // its master away.
    as("Bo");
    EXPECT_EQ(guilds().myMember.position, 2);
    EXPECT_EQ(ask(Req::Guild::changeGuildMsg, std::string("Huhu")), 0);
    EXPECT_EQ(ask(Req::Guild::removeGuild), 100) << "only the master may";
    EXPECT_EQ(ask(Req::Guild::banishGuildMember, seqOf("Mina")), 100);

    as("Mina");
    EXPECT_EQ(guilds().myGuild.msg, "Huhu");
    EXPECT_EQ(ask(Req::Guild::dropGuildManager, bo), 0);
    EXPECT_EQ(ask(Req::Guild::banishGuildMember, bo), 0);
    // Bo learns of the banishment with the next visit, and guild requests such as chat then answer
    // 1206 again.
    as("Bo");
    EXPECT_EQ(user().guildId, 0);
    EXPECT_EQ(ask(Req::Guild::sendChat, std::string("?"), 0), 1206);
}

TEST_F(GuildServer, OnlyThoseWithEnoughTrophiesAskForAPlace) {
    found(kByApproval, 200);
    EXPECT_EQ(ask(Req::Guild::getGuildJoinList, 0), 0);
    // Without any request the loop below would check nothing and still pass.
    EXPECT_FALSE(guilds().requests.empty());
    for (const RV::GuildMember& player : guilds().requests) EXPECT_GE(player.trophy, 200) << player.nick;
}

// Changes the guild's settings, then moves the guild from Mina to Bo. A master can't leave while
// holding the office, so leave answers 100 until setGuildMemberAsBoss has passed it on.
TEST_F(GuildServer, AMasterHandsTheGuildOverBeforeLeaving) {
    found(kOpenToAll);
    EXPECT_EQ(ask(Req::Guild::setEmblem, 9), 0);
    EXPECT_EQ(ask(Req::Guild::changeGuildLanguage, std::string("FR")), 0);
    EXPECT_EQ(ask(Req::Guild::changeGuildJoinTrophy, 400), 0);
    as("Bo");
    EXPECT_EQ(ask(Req::Guild::join, guildId), 1111) << "too few trophies";
    as("Mina");
    EXPECT_EQ(ask(Req::Guild::changeGuildJoinTrophy, 0), 0);
    EXPECT_EQ(ask(Req::Guild::changeGuildJoinType, kOpenToAll), 0);
    as("Bo");
    EXPECT_EQ(ask(Req::Guild::join, guildId), 0);
    EXPECT_EQ(user().guildId, guildId);

    as("Mina");
    EXPECT_EQ(ask(Req::Guild::leave), 100);
    EXPECT_EQ(ask(Req::Guild::setGuildMemberAsBoss, seqOf("Bo")), 0);
    EXPECT_EQ(ask(Req::Guild::leave), 0);
    as("Bo");
    EXPECT_EQ(guilds().myMember.position, 1);
    EXPECT_EQ(guilds().myGuild.emblem, 9);
    EXPECT_EQ(ask(Req::Guild::removeGuild), 0);
    // No guild but this one had FR as its language, so the empty result shows that it is really
    // gone.
    EXPECT_EQ(ask(Req::Guild::searchGuild, std::string("FR"), 0, 0, 0, 0, 0, std::string()), 0);
    EXPECT_TRUE(guilds().guilds.empty());
}

TEST_F(GuildServer, SearchFindsByNameLanguageAndSize) {
    // Takes the name of the fixture's found() and hides it. No guild is founded in this test, and
    // the four results of the first search are the server's own.
    const auto found = [&](const std::string& language, int trophyFrom, int memberTo, const std::string& name) {
        EXPECT_EQ(ask(Req::Guild::searchGuild, language, trophyFrom, 0, 0, memberTo, 0, name), 0);
        return guilds().guilds.size();
    };
    EXPECT_EQ(found("", 0, 0, ""), 4u);
    EXPECT_EQ(found("KR", 0, 0, ""), 1u);
    EXPECT_EQ(found("", 0, 0, "owl"), 1u);
    EXPECT_EQ(found("", 20000, 0, ""), 1u);
    // A memberTo of 0 sets no limit, while 6 is a real one and lies below the size of each of the
    // four guilds.
    EXPECT_EQ(found("", 0, 6, ""), 0u);
}

TEST_F(GuildServer, AFullGuildTakesNobody) {
    // Puts everybody except Mina into guild 1 so that no place is left. The answer for a full
    // guild, 1110, differs from the 1111 for too few trophies.
    server->change([](Json& world) {
        for (Json& player : world["players"]) {
            if (player["nick"] != "Mina") player["guildId"] = 1;
        }
    });
    EXPECT_EQ(ask(Req::Guild::join, 1), 1110);
    EXPECT_EQ(ask(Req::Guild::join, 3), 1111) << "it wants 800 trophies";
}

TEST_F(GuildServer, TextsAreAsLongAsTheBoxesOfTheGameTakeThem) {
    arrange({{"gold", 20000}});
    // Returns the answer code, so that names and message lengths can be tried on both sides of
    // their limits.
    const auto create = [&](const std::string& name, size_t message) {
        return ask(Req::Guild::create, name, std::string("EN"), std::string(message, 'a'), 1, kOpenToAll, 0);
    };
    EXPECT_EQ(create(" \t", 0), 1105);
    EXPECT_EQ(create("elevenchars", 0), 106);
    // The name has ten characters but takes 30 bytes in UTF-8, so lengths must be counted in
    // characters. It is refused with a message of 101 and accepted with 100, which also shows that
    // the failed attempt didn't reserve the name.
    EXPECT_EQ(create("열글자의길드이름이다", 101), 100);
    EXPECT_EQ(create("열글자의길드이름이다", 100), 0);
    EXPECT_EQ(ask(Req::Guild::changeGuildMsg, std::string(101, 'a')), 100);
    EXPECT_EQ(ask(Req::Guild::sendChat, std::string(51, 'a'), 0), 100);
    EXPECT_EQ(ask(Req::Guild::sendChat, std::string(50, 'a'), 0), 0);
    EXPECT_EQ(ask(Req::Guild::makeFriendlyMatch, std::string(33, 'a'), 0), 100) << "all members would load it";
}

TEST_F(GuildServer, WhoLeavesTakesTheirInvitationAlong) {
    found(kOpenToAll);
    as("Bo");
    EXPECT_EQ(ask(Req::Guild::join, guildId), 0);
    EXPECT_EQ(ask(Req::Guild::makeFriendlyMatch, std::string("key"), 0), 0);
    // A second invitation by the same player is accepted while the first is open, and the newest
    // chat entry carries its key.
    EXPECT_EQ(ask(Req::Guild::makeFriendlyMatch, std::string("next key"), 0), 0);
    EXPECT_EQ(guilds().chats.back().matchInfo, "next key");
    EXPECT_EQ(ask(Req::Guild::leave), 0);
    EXPECT_EQ(ask(Req::Guild::cancelFriendlyMatch, 2), 0) << "nothing is left to cancel";
    as("Mina");
    EXPECT_EQ(ask(Req::Guild::getChatList, 0, 0), 0);
    for (const RV::GuildChat& chat : guilds().chats) EXPECT_NE(chat.type, RV::GuildChat::kInvitation);
}

TEST_F(GuildServer, NoInvitationOutlivesTheServer) {
    found(kOpenToAll);
    EXPECT_EQ(ask(Req::Guild::makeFriendlyMatch, std::string("key"), 0), 0);
    startServer();
    // The chats on the client survive a restart of the server. They are cleared so that the check
    // sees just what the new server sends.
    guilds().chats.clear();
    EXPECT_EQ(ask(Req::Guild::getChatList, 0, 0), 0);
    EXPECT_TRUE(guilds().chats.empty());
}

TEST_F(GuildServer, ChatAndFriendlyMatchesReachEveryMember) {
    // Follows two chat entries, a message with seq 1 and an invitation with seq 2, through the
    // eyes of both players. The last argument of sendChat and makeFriendlyMatch is the latest seq
    // the sender knows.
    found(kOpenToAll);
    as("Bo");
    EXPECT_EQ(ask(Req::Guild::join, guildId), 0);
    EXPECT_EQ(ask(Req::Guild::sendChat, std::string("hello"), 0), 0);
    EXPECT_EQ(ask(Req::Guild::makeFriendlyMatch, std::string("key"), 1), 0);

    as("Mina");
    EXPECT_EQ(ask(Req::Guild::getChatList, 0, 0), 0);
    ASSERT_EQ(guilds().chats.size(), 2u);
    EXPECT_EQ(guilds().chats[0].type, 1);
    EXPECT_EQ(guilds().chats[1].type, RV::GuildChat::kInvitation);
    EXPECT_EQ(guilds().chats[1].matchInfo, "key");

    as("Bo");
    EXPECT_EQ(ask(Req::Guild::getChatList, 0, 0), 0);
    EXPECT_EQ(guilds().chats[0].type, 0) << "one's own";
    // Both players share one list here, so Bo's view is saved before Mina's turn and put back
    // afterwards, as if it had stayed on a device of its own.
    const auto chats = guilds().chats;
    as("Mina");
    // Mina's attempt to cancel Bo's invitation answers 0 but changes nothing, because she can
    // still join it right after.
    EXPECT_EQ(ask(Req::Guild::cancelFriendlyMatch, 2), 0);
    EXPECT_EQ(ask(Req::Guild::joinFriendlyMatch, 2), 0);
    as("Bo");
    guilds().chats = chats;
    // Asks for entries from seq 3 on, yet the older invitation with seq 2 must change to type 3.
    // News about known entries therefore comes along with new ones.
    EXPECT_EQ(ask(Req::Guild::getChatList, 3, 0), 0);
    EXPECT_EQ(guilds().chats.at(1).type, 3) << "somebody has taken it";

    EXPECT_EQ(ask(Req::Guild::makeFriendlyMatch, std::string("key 2"), 2), 0);
    const auto withInvitation = guilds().chats;
    EXPECT_EQ(ask(Req::Guild::cancelFriendlyMatch, 3), 0);
    // Puts the withdrawn invitation back into the list. The request from seq 4 on must then take
    // it out again and leave the first two entries.
    guilds().chats = withInvitation;
    EXPECT_EQ(ask(Req::Guild::getChatList, 4, 0), 0);
    EXPECT_EQ(guilds().chats.size(), 2u) << "taken back";
}

TEST_F(GuildServer, TheServersOwnMembersAreHereAndTalk) {
    EXPECT_EQ(ask(Req::Guild::join, 1), 0);
    // Fetches the entries after the last known one and returns how many the list has in total.
    // With hasReacted, the time of the guild's planned reaction is rewritten first, so that it is
    // due without waiting.
    const auto hear = [&](bool hasReacted) {
        server->change([&](Json& world) {
            if (hasReacted) world["guilds"]["1"]["reaction"]["at"] = "";
        });
        EXPECT_EQ(ask(Req::Guild::getChatList, guilds().getLastChatSeq() + 1, 0), 0);
        return guilds().chats.size();
    };
    const size_t before = hear(false);
    EXPECT_GT(before, 3u);
    EXPECT_GT(guilds().myGuild.attendCount, 3);
    EXPECT_GT(guilds().myGuild.killbox.killpoint, 0) << "they fight, too";
    // Joining has caused a greeting that names Mina. Her "Hi!" and the answer to it add two more,
    // so 5 messages would become 6 and then 8, and a further request brings no second answer.
    EXPECT_EQ(hear(true), before + 1);
    EXPECT_THAT(guilds().chats.back().msg, testing::HasSubstr("Mina"));
    EXPECT_EQ(ask(Req::Guild::sendChat, std::string("Hi!"), guilds().getLastChatSeq()), 0);
    EXPECT_EQ(hear(true), before + 3) << "somebody answers";
    EXPECT_EQ(hear(false), before + 3) << "once";
}

TEST_F(GuildServer, AQuestionIsNotAnsweredLikeAGreeting) {
    EXPECT_EQ(ask(Req::Guild::join, 1), 0);
    const auto answersTo = [&](const std::string& message) {
        std::set<std::string> answers;
        // Answers are drawn by chance, so each message is sent 20 times to gather the different
        // ones. The planned text is read from the server's world at once, without waiting for it
        // to be said.
        for (int i = 0; i < 20; ++i) {
            EXPECT_EQ(ask(Req::Guild::sendChat, message, 0), 0);
            server->change([&](const Json& world) { answers.insert(world["guilds"]["1"]["reaction"]["text"]); });
        }
        return answers;
    };
    const auto toQuestions = answersTo("How do I get Zeus?");
    for (const std::string& answer : answersTo("Hi!")) EXPECT_FALSE(toQuestions.contains(answer)) << answer;
}

TEST_F(GuildServer, TheServersOwnMastersLetPlayersInAfterAWhile) {
    // 1000 trophies are enough for guild 3, which wants 800. Joining still leaves guildId at 0,
    // since the request has to wait for approval.
    arrange({{"trophy", 1000}});
    EXPECT_EQ(ask(Req::Guild::join, 3), 0);
    EXPECT_EQ(ask(Req::Guild::getInfo, 0), 0);
    EXPECT_EQ(user().guildId, 0);
    // Moves the end of the request to one day from now in place of waiting. The next getInfo then
    // finds the player admitted.
    arrange({{"request", {{"until", server::in(server::kDay)}}}});
    EXPECT_EQ(ask(Req::Guild::getInfo, 0), 0);
    EXPECT_EQ(user().guildId, 3);
}

TEST_F(GuildServer, KillsFillTheChestOfAllMembers) {
    found(kOpenToAll);
    EXPECT_EQ(ask(Req::Guild::openKillPointBox), 403);
    // Writes 49 kills straight into the guild, with an end far ahead so that they still count.
    // That fills the chest for one opening, to level 1, and the second attempt is refused.
    server->change([&](Json& world) {
        world["guilds"][std::to_string(guildId)].update({{"kills", 49}, {"until", "2099-01-01 00:00:00"}});
    });
    EXPECT_EQ(ask(Req::Guild::openKillPointBox), 0);
    EXPECT_EQ(guilds().myGuild.killbox.killBoxLevel, 1);
    EXPECT_EQ(ask(Req::Guild::openKillPointBox), 403);
    expectInStep();
}

}  // namespace
