/*
 * Fills the rows, pickers and join boxes that the guild screens share. Rows are filled from a
 * guild or member record handed in. The pickers and boxes work the other way: they write each
 * choice straight into guilds().myGuild and then call back, and it is left to the caller to redraw
 * or to send the changed record. A picker is closed before its callback runs.
 */
#include "Classes/Data/RecordViews.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildScene.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Picker.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

constexpr const char* kTable = "Guild_Lang";
constexpr int kAutomatic = 1, kOnApproval = 2;

/// Closes the picker behind a choice.
void goOnFrom(MainMenuScene& screen, const char* picker, const Callback& done) {
    // The picker is found by its name below the popup layer, so the name must be the one it was
    // given to showPicker.
    closePopup(getChild(screen.popupLayer, {picker, "popup"}), true, true);
    done();
}

}  // namespace

void GuildScene::initInfoPopup() {
    setCallbackOfUIButton(this, {"SCENE", "Button_info"}, [this] {
        Node* popup = openPopup({.layout = "Layer/s_pop_info_guild.csb", .name = "guildInfoPopup"});
        setTextWithUI(popup, "Text_INFO_NAME_GUILD", kTable, "GUILD");
        setTextWithUI(popup, "Text_DSC_INFO_GUILD", "Popup_Lang", "INFO_GUILD");
    });
}

void showEmblem(Node* node, const Path& place, int emblem) {
    setChildTexture(node, place, emblemPicture(emblem));
}

std::string languageName(const std::string& code) {
    return localText("Setting_Lang", code);
}

Node* makeGuildRow(MainMenuScene& screen, const GuildInfo& guild) {
    Node* row = playCSNode("Node/list_guild_recommend.csb", true);
    setTextOfChildNode(row, "Text_LIST_GUILD_NAME\n", guild.name);
    setTextOfChildNode(row, "Text_LIST_GUILD_COUNT", format("%d/%d", guild.memberCount, kGuildSize));
    setTextOfChildNode(row, "Text_LIST_GUILD_HOW", guild.getJoinType());
    setTextOfChildNode(row, "Text_LIST_GUILD_lANGUAGE", languageName(guild.language));
    setTextOfChildNode(row, "Text_LIST_GUILD_POINT", guild.totalTrophy);
    showEmblem(row, "emblem_004_2", guild.emblem);
    // Keeps just the id, because the record belongs to a list that can be cleared or refilled
    // while the row still stands. The reply has to be in guilds().info by the time the popup
    // opens, as the popup reads it from there.
    bind(row, {{"Button_guild_detail", [&screen, id = guild.guildId] {
                    Http::Req::Guild::getInfo(id, screen.then([&screen] { showGuildInfoPopup(screen); }));
                }}});
    return row;
}

void fillMember(Node* row, const GuildMember& member) {
    const bool hasMedal = member.rank >= 1 && member.rank <= 3;
    setTextOfChildNode(row, "f_Text_user_name", member.nick);
    setTextOfChildNode(row, "nl_Text_user_level", shortLevelText(member.level));
    setTextOfChildNode(row, "f_Text_guild_grade", member.getPosition());
    setTextOfChildNode(row, "nl_Text_medal_num", member.trophy);
    setTextOfChildNode(row, "nl_Text_kill", member.killpoint);
    setTextOfChildNode(row, "nl_Text_rank_num", member.rank);
    // All three medals are hidden first. Then the node of the third one serves for each rank from
    // 1 to 3 by changing its picture: rank 2 shows icon_rank_3 with icon_rank_2.png, while ranks 0
    // and 4 show no medal.
    for (const char* medal : {"icon_rank_1", "icon_rank_2", "icon_rank_3"}) hideChildNode(row, medal);
    if (hasMedal) {
        showChildNode(row, "icon_rank_3");
        setChildTexture(row, "icon_rank_3", format("GUI_resource/icon_etc/icon_rank_%d.png", member.rank));
    }
    // Raises the number so that it is drawn in front of siblings with a lower order.
    setChildZOrder(row, "nl_Text_rank_num", 1);
    setChildTexture(row, "tier_icon_bronze_1_9", tierPicture(member.tier));
}

// --- pickers ---

void showEmblemPopup(MainMenuScene& screen, const Callback& done) {
    // With 5 columns, 76 emblems make 15 full rows and one row with a single cell.
    constexpr int kEmblems = 76, kColumns = 5;
    Node* view = getChild(showPicker(screen.popupLayer, "EmblemPopup", {}, {}), "ScrollView_1");
    std::vector<Node*> cells;
    for (int emblem = 1; emblem <= kEmblems; ++emblem) {
        // The emblem number and the callback are copied into the button, as both must last until
        // the tap.
        Button2* cell = Button2::create(emblemPicture(emblem), "", [=, &screen] {
            guilds().myGuild.emblem = emblem;
            goOnFrom(screen, "EmblemPopup", done);
        });
        // A picture that gives no button is left out, and the cells after it move up, so the place
        // in the grid is not the emblem number. The number is the one captured above.
        if (!cell) continue;
        cell->name = format("emblem_%d", emblem);
        cell->scale = {0.6f, 0.6f};
        cell->setUseTouchAni(true);
        cell->setUIScrollView(view);
        cells.push_back(cell);
    }
    RowFlow(view, 30).cells(cells, kColumns);
}

void showTrophyPopup(MainMenuScene& screen, const Callback& done) {
    // Static, so the choice can still read it after this function has returned. The texts are made
    // in the same order, so the place is the index: place 3 stands for 1000.
    static constexpr int kSteps[] = {0, 400, 800, 1000, 1400, 2000, 2600};
    std::vector<std::string> texts;
    for (const int step : kSteps) texts.push_back(std::to_string(step));
    const auto choose = [=, &screen](int place) {
        guilds().myGuild.joinTrophy = kSteps[place];
        goOnFrom(screen, "TrophyPopup", done);
    };
    showPicker(screen.popupLayer, "TrophyPopup", texts, choose, true);
}

void showLanguagePopup(MainMenuScene& screen, const Callback& done) {
    // The names follow the order of the codes, so a new code needs no other change here; place 0
    // writes EN.
    static constexpr const char* kCodes[] = {"EN", "DE", "FR", "ES", "PT", "RU", "CN", "CN_OLD", "KR", "JP"};
    std::vector<std::string> names;
    for (const char* code : kCodes) names.push_back(languageName(code));
    showPicker(screen.popupLayer, "LanguagePopup", names, [=, &screen](int place) {
        guilds().myGuild.language = kCodes[place];
        goOnFrom(screen, "LanguagePopup", done);
    });
}

// --- who may join ---

void showJoinType(Node* popup) {
    // Both boxes are drawn from the record and keep no state of their own, so they can't disagree:
    // one is ticked with its label at full opacity, the other is empty with its label dimmed to
    // 130.
    const bool isAutomatic = guilds().myGuild.isOpen();
    const std::tuple<const char*, const char*, bool> choices[] = {{"CheckBox_1", "f_Text_join_1", isAutomatic},
                                                                  {"CheckBox_1_0", "f_Text_join_2", !isAutomatic}};
    for (const auto& [box, label, isChosen] : choices) {
        if (auto* shown = find<CheckBox>(popup, box)) shown->selected = isChosen;
        if (Node* text = getChild(popup, label)) text->opacity = isChosen ? 255 : 130;
    }
}

void bindJoinType(Node* popup, const Callback& changed) {
    setLabels(
        popup, kTable,
        {{"f_Text_make_way", "MEMBER_CONDITION"}, {"f_Text_join_1", "JOIN_AUTO"}, {"f_Text_join_2", "JOIN_APPROVE"}});
    for (const char* name : {"CheckBox_1", "CheckBox_1_0"}) {
        auto* box = find<CheckBox>(popup, name);
        if (!box) continue;
        // Compared as a string, since comparing two char pointers would compare addresses.
        const bool isFirst = name == std::string("CheckBox_1");
        box->onChange = [=](bool isTicked) {
            // Ticking one box means the same as unticking the other. The first box ticked gives
            // true == true and so kAutomatic, and the second unticked gives false == false and the
            // same. The two mixed cases give kOnApproval.
            guilds().myGuild.joinType = isTicked == isFirst ? kAutomatic : kOnApproval;
            // Redraws the other box too, before the caller hears of the change.
            showJoinType(popup);
            changed();
        };
    }
    showJoinType(popup);
}

}  // namespace RV
