/*
 * Shows the ranking tabs and the popup of past champions. Each tab hands openRanking a layout, the
 * list it needs, a request and a function that draws. The list is drawn at once if it has entries,
 * and otherwise after the request has been answered. The answer itself carries nothing to the
 * drawing code: the functions read the shared RankingList again when they run. The champions go
 * another way, as their pages are asked for each time, and their data stays when the ranking page
 * drops the rest.
 */
#include "Classes/Data/GuildList.h"
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RankingList.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildPopups.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/League/LeagueRows.h"
#include "Classes/Scene/Menu/Players.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Timeline.h"

/// The best players, heroes and guilds. A list is asked for once, until the page closes.
namespace RV {

namespace {

constexpr const char* kTable = "Tessel_league_Lang";

// The requests and the drawing meet in this one object. It is changed in place and never swapped
// for another, so a reference into it is good for as long as the member it names isn't reassigned.
RankingList& rankings() {
    return *RankingList::getInstance();
}

// The tabs lead to one another through the buttons that openRanking binds, so they have to be
// known before it.
void showRankLocalPlayer(MainMenuScene& screen);
void showRankHero(MainMenuScene& screen);
void showRankHeroDetail(MainMenuScene& screen, int heroId);
void showRankGuild(MainMenuScene& screen);
void showRankSeasonChampion(MainMenuScene& screen, int page);

/// The champions have a popup of their own, which outlives this page.
void exitRankPage() {
    // What should stay is moved into an empty list first, and then that list replaces the whole. A
    // field added to RankingList is therefore emptied here unless it is carried over too.
    RankingList fresh;
    fresh.champions = std::move(rankings().champions);
    fresh.championPages = rankings().championPages;
    rankings() = std::move(fresh);
}

void setTabLabels(Node* popup) {
    setLabels(popup, kTable,
              {{"Text_RANK", "RANK"},
               {"f_Text_RANK_PLAYER", "RANK_PLAYER"},
               {"f_Text_RANK_ALL", "RANK_ALL"},
               {"f_Text_RANK_LOCAL", "RANK_LOCAL"}});
    // The line break belongs to the name of the node, here and in other names below. Without it
    // the string is a different name.
    setTextWithUI(popup, "f_Text_RANK_HERO\n", "Common_Lang", "HERO");
    setTextWithUI(popup, "f_Text_RANK_GUILD", "Guild_Lang", "GUILD");
}

/// Draws what is held, or else what the server sends.
template <class List, class Send>
void openRanking(MainMenuScene& screen, const std::string& layout, const List& list, const Send& send,
                 const std::function<void(Node*)>& draw) {
    // Held weakly, because the player can close the page before the answer comes.
    const Weak<Node> popup = openTab(screen, "pop_tesselleague_rank_" + layout, "rankPopup", exitRankPage);
    setTabLabels(popup);
    setLabels(popup, kTable,
              {{"f_Text_HERO_RANK_MASTERS", "HERO_RANK_MASTERS"},
               {"f_Text_DSC_MASTERS", "DSC_MASTERS"},
               {"f_Text_MASTERS_30", "MASTERS_30"}});
    // One set of buttons serves all the layouts opened here, from the player lists to the list of
    // a single hero.
    bindPresent(popup, {{"Button_tab_player", [&screen] { showRankAllPlayer(screen); }},
                        {"Button_tab_hero", [&screen] { showRankHero(screen); }},
                        {"Button_tab_guild", [&screen] { showRankGuild(screen); }},
                        {"Button_rank_all", [&screen] { showRankAllPlayer(screen); }},
                        {"Button_rank_local", [&screen] { showRankLocalPlayer(screen); }},
                        {"Button_back", [&screen] { showRankHero(screen); }}});
    // An empty list counts as not yet asked for. If the server has nothing to send, the next
    // opening of the tab asks again.
    if (!list.empty()) return draw(popup);
    // The capture copies both the popup and the draw function. That matters because draw is a
    // reference to something the caller made for this call, which is gone by the time of the
    // answer.
    send(screen.then([=] {
        if (popup) draw(popup);
    }));
}

Callback profileOf(MainMenuScene& screen, const std::string& nick) {
    // The name is copied, since the row's RankInfo may be dropped while the button still exists.
    // The profile opens only after the user's data has arrived.
    return [&screen, nick] {
        Http::Req::Account::getUserInfo(nick, screen.then([&screen] { showGuildMemberInfoPopup(screen); }));
    };
}

// --- players ---

/// Those without a guild are known by its missing name. `ending` tells several players of one row apart.
void drawPlayer(Node* row, const RankInfo& player, const std::string& ending = {}, const char* emblem = "emblem_001") {
    // The guild's name decides alone: if it is empty, the number in player.emblem is ignored and
    // picture 0 is used. The parameter emblem is something else, the name of the node that gets
    // the picture.
    const bool isMember = !player.guildName.empty();
    setTextOfChildNode(row, "Text_user_nick" + ending, player.nick);
    setTextOfChildNode(row, "f_Text_guild_name" + ending,
                       isMember ? player.guildName : localText("Guild_Lang", "CONDITION_NOT_JOIN"));
    setTextOfChildNode(row, "nl_Text_medal_num" + ending, player.trophy);
    setChildTexture(row, emblem, emblemPicture(isMember ? player.emblem : 0));
    setTextOfChildNode(row, "nl_Text_user_level", shortLevelText(player.level));
}

Node* seasonHeader(MainMenuScene& screen, const RankingList::Ranking& before) {
    Node* header = playCSNode("Node/rank_season_timer.csb", true);
    setChildTexture(header, "tier_icon_bronze_1_3", tierPicture(UserInfo::getInstance()->tier));
    setLabels(header, kTable,
              {{"Text_CHAMPIONS_SEASON", "Text_CHAMPIONS_SEASON", 125, true}, {"Text_RECENT_TOP_30", "RECENT_TOP_30"}});
    bind(header, {{"Button_champions", [&screen] { showRankSeasonChampion(screen, 1); }}});
    showSeason(header);
    // Three places are filled whatever the length of the list. With two players in it, places 1
    // and 2 take entries 0 and 1, and place 3 finds no player and shows a dash for name and
    // trophies.
    for (size_t place = 1; place <= 3; ++place) {
        const RankInfo* player = place <= before.size() ? &before[place - 1] : nullptr;
        setTextOfChildNode(header, format("Text_no_%zu_nick", place), player ? player->nick : "-");
        setTextOfChildNode(header, format("Text_trophy_no_%zu", place), player ? std::to_string(player->trophy) : "-");
    }
    return header;
}

void drawPlayers(MainMenuScene& screen, Node* popup, const RankingList::Ranking& players,
                 const RankingList::Ranking& before) {
    Node* view = getChild(popup, "ScrollView_1");
    RowFlow rows(view, 0);
    rows.row(seasonHeader(screen, before)).gap(10);
    for (const RankInfo& player : players) {
        Node* row = playCSNode("Node/list_rank_user.csb");
        // The rank comes from the entry and not from its position in the list, so the order of the
        // rows doesn't change the number shown.
        showRank(row, player.rank);
        drawPlayer(row, player);
        showPortrait(row, "hero_001_m", player.heroId);
        rows.row(tappable(row, view, profileOf(screen, player.nick))).gap(10);
    }
}

void showRankLocalPlayer(MainMenuScene& screen) {
    // The list given here only decides whether to ask. The lambda fetches both lists again, and so
    // sees what the answer has put there.
    openRanking(screen, "player_local", rankings().local, Http::Req::Ranking::getRankingLocalTop100,
                [&screen](Node* popup) { drawPlayers(screen, popup, rankings().local, rankings().prevLocal); });
}

// --- heroes ---

Node* masterRow(const char* layout, const RankInfo& player) {
    Node* row = playCSNode(layout);
    drawPlayer(row, player);
    // Replaces the picture that drawPlayer has just set. The difference shows for a player without
    // a guild, who gets player.emblem here and not picture 0.
    setChildTexture(row, "emblem_001", emblemPicture(player.emblem));
    // For a hero the list doesn't know, the portrait stays as the layout has it.
    if (const HeroInfo* hero = HeroInfoList::getInstance()->get(player.heroId))
        setHeroThum(*hero, row, "hero_001_m", ThumSize::Middle, true);
    return row;
}

void showRankHero(MainMenuScene& screen) {
    openRanking(screen, "hero", rankings().heroTop, Http::Req::Ranking::getRankingHeroTop, [&screen](Node* popup) {
        Node* view = getChild(popup, "ScrollView_1");
        RowFlow rows(view);
        for (const RankInfo& player : rankings().heroTop) {
            Node* row = masterRow("Node/list_rank_hero_master.csb", player);
            setLabels(row, kTable, {{"f_Text_RANK", "RANK", 120}});
            // The id is copied out of the entry, because the button can be tapped long after this
            // loop has ended.
            bind(row, {{"Button_rank", [&screen, id = player.heroId] { showRankHeroDetail(screen, id); }}});
            rows.row(tappable(row, view, profileOf(screen, player.nick))).gap(10);
        }
    });
}

void showRankHeroDetail(MainMenuScene& screen, int heroId) {
    // openRanking calls its request with the callback alone. This wrapper adds the hero's id, so
    // the request fits that form.
    const auto send = [heroId](const auto& done) { Http::Req::Ranking::getRankingHero(heroId, done); };
    // Every hero has a list of its own. Going back and opening another hero asks for that one,
    // while the lists already held are drawn without a request.
    openRanking(screen, "hero_detail", rankings().heroes[heroId], send, [&screen, heroId](Node* popup) {
        setTextWithUI(popup, "Text_HERO_NAME", "Hero_name_Lang", format("HERO_NAME_%d", heroId));
        Node* view = getChild(popup, "ScrollView_1");
        RowFlow rows(view);
        for (const RankInfo& player : rankings().heroes[heroId]) {
            Node* row = masterRow("Node/list_rank_hero.csb", player);
            showRank(row, player.rank);
            rows.row(tappable(row, view, profileOf(screen, player.nick))).gap(10);
        }
    });
}

// --- guilds ---

void showRankGuild(MainMenuScene& screen) {
    openRanking(screen, "guild", rankings().guilds, Http::Req::Ranking::getRankingGuild, [&screen](Node* popup) {
        Node* view = getChild(popup, "ScrollView_1");
        setTextWithUI(popup, "Text_READY_ING", kTable, "READY_ING");
        // Set each time the page is drawn, so the text shows only when the guild list is empty at
        // that moment.
        setChildVisible(popup, "Text_READY_ING", rankings().guilds.empty());
        RowFlow rows(view);
        // Guilds are numbered by their position, from 1. The list must therefore be in the order
        // of rank when it gets here.
        int rank = 0;
        for (const GuildInfo& guild : rankings().guilds) {
            Node* row = playCSNode("Node/list_rank_guild.csb");
            showRank(row, ++rank);
            setTextOfChildNode(row, "Text_LIST_GUILD_NAME\n", guild.name);
            setTextOfChildNode(row, "Text_LIST_GUILD_COUNT", format("%d/%d", guild.memberCount, kGuildSize));
            setTextOfChildNode(row, "nl_Text_medal_num", guild.totalTrophy);
            setChildTexture(row, "emblem_001", emblemPicture(guild.emblem));
            rows.row(tappable(row, view,
                              [&screen, id = guild.guildId] {
                                  Http::Req::Guild::getInfo(id, screen.then([&screen] { showGuildInfoPopup(screen); }));
                              }))
                .gap(10);
        }
    });
}

// --- champions of past seasons ---

Node* championsRow(const ChampionsInfo& season) {
    Node* row = playCSNode("Node/list_champions_season.csb");
    setTextOfChildNode(row, "Text_SEASON_TOP_3", formatText(localText(kTable, "SEASON_NUM"), {season.season}));
    int place = 0;
    for (const RankInfo* player : {&season.first, &season.second, &season.third}) {
        // The place makes both names: the second player writes to nodes ending in "_2" and has the
        // emblem node "emblem_002".
        const std::string ending = format("_%d", ++place), emblem = format("emblem_00%d", place);
        drawPlayer(row, *player, ending, emblem.c_str());
        // A season can lack a player for a place, which shows as an empty name. The dashes have to
        // come after drawPlayer, which has already written its trophy number and the text for
        // players without a guild.
        if (!player->nick.empty()) continue;
        for (const char* value : {"Text_user_nick", "nl_Text_medal_num"}) setTextOfChildNode(row, value + ending, "-");
        for (const std::string& ofPlayers : {"f_Text_guild_name" + ending, emblem}) hideChildNode(row, ofPlayers);
    }
    return row;
}

void drawPages(MainMenuScene& screen, Node* popup, int page) {
    // The number of pages is known only from an answer. Until champions are held it counts as 1,
    // so page 1 reads "1/1" with both arrows off. With 5 pages, page 2 reads "2/5" and both arrows
    // work.
    const int pages = rankings().champions.empty() ? 1 : rankings().championPages;
    setTextOfChildNode(popup, "nl_Text_page_count", format("%d/%d", page, pages));
    setChildEnabled(popup, "Button_arrow_left", page > 1);
    setChildEnabled(popup, "Button_arrow_right", page < pages);
    bind(popup, {{"Button_arrow_left", [=, &screen] { showRankSeasonChampion(screen, page - 1); }},
                 {"Button_arrow_right", [=, &screen] { showRankSeasonChampion(screen, page + 1); }}});
}

void showRankSeasonChampion(MainMenuScene& screen, int page) {
    const Weak<Node> popup = screen.openPopup(
        {.layout = "Layer/pop_champions_season.csb", .name = "championsPopup", .close = "Button_close"});
    setTabLabels(popup);
    setTextWithUI(popup, "Text_CHAMPIONS_SEASON", kTable, "Text_CHAMPIONS_SEASON");
    // Drawn now with the count held so far, so that the arrows are right during the wait, and
    // again below, as the answer can change that count.
    drawPages(screen, popup, page);
    Http::Req::Ranking::getSeasonChampion(page, screen.then([=, &screen] {
        drawPages(screen, popup, page);
        RowFlow rows(getChild(popup, "ScrollView_1"));
        for (const ChampionsInfo& season : rankings().champions) rows.row(championsRow(season)).gap(20);
    }));
}

}  // namespace

// The only function here that other files can call. The other tabs are reached from its buttons.
void showRankAllPlayer(MainMenuScene& screen) {
    openRanking(screen, "player", rankings().all, Http::Req::Ranking::getRankingTop100,
                [&screen](Node* popup) { drawPlayers(screen, popup, rankings().all, rankings().prevAll); });
}

}  // namespace RV
