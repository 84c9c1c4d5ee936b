/*
 * Sets up the guild scene with one of two pages, depending on whether the player belongs to a
 * guild. Without one, the page shows the state of the player's request to join and a list of
 * recommended guilds; with one, it shows the guild's figures, its chests and the chat. Both are
 * stored in page_, which the update methods search for their nodes, so it has to be set before
 * they run. Answers from the server lead back into those methods, which draw from the shared
 * guilds() record.
 */
#include "Classes/Scene/Guild/GuildMainScene.h"

#include "Classes/Net/Requests.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

constexpr const char* kTable = "Guild_Lang";

}  // namespace

Scene* createGuildMain() {
    return sceneOf<GuildMainScene>();
}

void GuildMainScene::init() {
    // A guild id below 1 means no guild. This line has to come first, since it sets page_ for the
    // labels and buttons below.
    UserInfo::getInstance()->guildId < 1 ? showMainNoGuild() : showMainGuild();
    setLabels(page_, kTable, {{"Text_GUILD\n", "GUILD"}, {"f_Text_guild_search", "SEARCHING"}});
    bind(page_, {{"Button_close", [this] { close(); }}, {"Button_tab_search", [this] {
                                                             playFx("SE/btn_normal.mp3");
                                                             change(createGuildSearch);
                                                         }}});
    initTopInfo();
    initInfoPopup();
}

void GuildMainScene::onShown() {
    GuildScene::onShown();
    playBgm("BGM/bgm_main.mp3");
    // Guilds that are already held are shown without a new request. The refresh button asks in
    // either case.
    if (user().guildId < 1 && guilds().guilds.empty()) askForGuilds();
}

// --- without a guild ---

void GuildMainScene::showMainNoGuild() {
    page_ = addScreen("Scene/guild_none.csb");
    setLabels(page_, kTable, {{"f_Text_guild_guild", "GUILD"}, {"f_Text_make_guild", "MAKE_GUILD", 154}});
    bind(page_, {{"Button_make_guild", [this] { showCreatePopup(); }}});
    updateRecommendList();
}

void GuildMainScene::updateGuildState() {
    // An id below 1 means that no request is pending: the panel then shows a hint on making a
    // guild in place of the button to view one.
    const int asked = guilds().requestGuildId;
    Node* panel = getChild(page_, "FileNode_1");
    const auto text = [](const char* key) { return localText(kTable, key); };
    setTextOfChildNode(panel, "Text_guild_myplace",
                       labelled(text("MY_CONDITION"), text(asked < 1 ? "CONDITION_NOT_JOIN" : "CONDITION_JOIN_ING")));
    setTextWithUI(panel, "Text_guild_myplace_dsc", kTable, "DSC_MAKE_GUILD_1");
    setTextWithUI(panel, "f_Text_GUILD_VIEW", kTable, "GUILD_INFO");
    setChildVisible(panel, "Text_guild_myplace_dsc", asked < 1);
    for (const char* view : {"Button_guild_view", "f_Text_GUILD_VIEW"}) setChildVisible(panel, view, asked >= 1);
    // The button keeps the id from the time of drawing, so it opens the guild that the panel
    // speaks of. update() binds it anew.
    bind(panel, {{"Button_guild_view",
                  [this, asked] { Http::Req::Guild::getInfo(asked, then([this] { showGuildInfoPopup(*this); })); }}});
}

void GuildMainScene::updateRecommendList() {
    updateGuildState();
    // The list is built anew each time, with the header and its refresh button as the first row.
    RowFlow rows(getChild(page_, "ScrollView_1"), 20);
    Node* header = playCSNode("Node/bar_guild_recommend.csb");
    setTextWithUI(header, "Text_guild_recommend", kTable, "GUILD_RECOMMENDED");
    bind(header, {{"Button_guild_refresh", [this] {
                       playFx("SE/btn_normal.mp3");
                       askForGuilds();
                   }}});
    rows.row(header).gap(10);
    for (const GuildInfo& guild : guilds().guilds) rows.row(makeGuildRow(*this, guild)).gap(10);
}

void GuildMainScene::askForGuilds() {
    Http::Req::Guild::recommendList("", then([this] { updateRecommendList(); }));
}

// --- at home ---

void GuildMainScene::showMainGuild() {
    page_ = addScreen("Scene/guild.csb");
    setLabels(page_, kTable,
              {{"f_Text_guild_chat", "CHAT"},
               {"f_Text_guild_info", "GUILD_INFO", 115},
               {"f_Text_make_freegame", "GUILD_MEMBER_GAME", 149},
               {"f_Text_chat", "CHAT"}});
    setTextWithUI(page_, "f_Text_freegame_cancel", "Common_Lang", "CANCEL");
    bind(page_, {{"Button_guild_chat", [this] { showChatPopup(); }},
                 {"Button_make_freegame", [this] { makeFriendlyMatch(); }},
                 {"Button_freegame_cancel", [this] { cancelFriendlyMatch(); }},
                 {"Button_guild_info", [this] {
                      // The details are fetched anew first, so the popup opens only after a good
                      // answer.
                      Http::Req::Guild::getInfo(guilds().myGuild.guildId, then([this] { showGuildInfoPopup(*this); }));
                  }}});
    updateGuildMain();
    updateScrollView();
    // Starts the polling once the page is filled. GuildChat.cpp restarts it under the same name.
    run(updateChat(), "updateChat");
}

// Also runs after each good answer to the chat polling, so the figures and chests are refreshed
// along with the chat.
void GuildMainScene::updateGuildMain() {
    const GuildInfo& guild = guilds().myGuild;
    showEmblem(page_, "emblem_004_2", guild.emblem);
    // The width is read after the new text is set, so that the fitting works with the current
    // name.
    if (Label* name = setTextOfChildNode(page_, "Text_guild_name", guild.name)) fit(name, name->size.width, 190, false);
    setTextOfChildNode(page_, "nl_Text_tropy_num", guild.totalTrophy);
    setTextOfChildNode(page_, "Text_ONLINE",
                       labelled(localText(kTable, "ATTENDANCE_01"), format("%d/%d", guild.attendCount, kGuildSize)));
    // The mark is there only while requests to join are waiting, and its animation is started only
    // then.
    setChildVisible(page_, "FileNode_new", guild.requestCount > 0);
    if (guild.requestCount > 0) playChildCSNode(page_, "FileNode_new", "Node/icon_new.csb", true);
    updateKillbox();
}

}  // namespace RV
