/*
 * Lets a player without a guild fill in a form and found one. The choices for language, trophies,
 * emblem and joining are kept in guilds().myGuild, while the typed name and message live only in
 * the popup's labels, with a flag each in the record. create() gathers both, sends them, and loads
 * the new guild's data before it changes the scene.
 */
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildMainScene.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

namespace {

constexpr const char* kTable = "Guild_Lang";

void drawForm(Node* popup) {
    const GuildInfo& form = guilds().myGuild;
    setTextOfChildNode(popup, "nl_Text_guild_trophy", form.joinTrophy);
    setTextOfChildNode(popup, "f_Text_guild_language", languageName(form.language));
    showEmblem(popup, "emblem_007_20", form.emblem);
}

}  // namespace

/// While the player has no guild, the record of their guild holds the form.
void GuildMainScene::showCreatePopup() {
    openPopups().clear();
    Weak<Node> popup = openPopup(
        {.layout = "Layer/pop_guild_management_make.csb", .name = "GuildCreatePopup", .close = "Button_close"});
    GuildInfo& form = guilds().myGuild;
    // The labels first show a prompt. The flags tell it apart from typed text, so they must start
    // out false for each new form.
    form.nameEntered = form.msgEntered = false;
    form.language = "EN";
    form.joinType = 1;
    setLabels(popup, kTable,
              {{"Text_GUILD_MAKE", "MAKE_GUILD", 436},
               {"f_Text_make_cost", "MAKE_GUILD_COST"},
               {"f_Text_make_name", "GUILD_NAME"},
               {"f_Text_make_language", "LANGUAGE_GUILD"},
               {"f_Text_make_trophy", "MEMBER_TROPHY_CONDITION"},
               {"f_Text_make_emblem", "GUILD_EMBLEM"},
               {"f_Text_make_introduce", "GUILD_PR_MESSAGE"},
               {"f_Text_make", "MAKE_GUILD", 218},
               {"Text_input_1", "INPUT_GUILD_NAME"},
               {"Text_input_2", "INPUT_PR_MESSAGE"}});
    setTextWithUI(popup, "f_Text_guild_make_1_1", "Common_Lang", "CHANGE");
    // The member pointer lets the name and the message share this code: it says which flag to set
    // along with the label.
    const auto enter = [=, this](const char* label, bool GuildInfo::*isEntered, int longest) {
        UISupport::showInputPopup(
            popupLayer, "",
            [=](const std::string& text) {
                // Empty input leaves an earlier entry and its flag as they were.
                if (text.empty()) return;
                guilds().myGuild.*isEntered = true;
                setTextOfChildNode(popup, label, text);
            },
            longest);
    };
    // The popups for language, trophies and emblem get this as their callback, to bring their
    // choice from the record into the form.
    const auto redraw = [=] { drawForm(popup); };
    bind(popup, {{"Button_7", [=] { enter("Text_input_1", &GuildInfo::nameEntered, kLongestName); }},
                 {"guild_input", [=] { enter("Text_input_2", &GuildInfo::msgEntered, kLongestGuildMessage); }},
                 {"Button_guild_language", [=, this] { showLanguagePopup(*this, redraw); }},
                 {"Button_guild_trophy", [=, this] { showTrophyPopup(*this, redraw); }},
                 {"Button_guild_make_2_0", [=, this] { showEmblemPopup(*this, redraw); }},
                 {"Button_make", [=, this] { create(popup); }}});
    bindJoinType(popup, [] {});
    redraw();
}

void GuildMainScene::create(Node* popup) {
    playFx("SE/btn_normal.mp3");
    const GuildInfo& form = guilds().myGuild;
    // Without the flag the label still holds the prompt, which would otherwise be sent as the
    // name.
    const std::string name = form.nameEntered ? getChildStr(popup, "Text_input_1") : "";
    const std::string message = form.msgEntered ? getChildStr(popup, "Text_input_2") : "";
    // Only the name is required; an empty message is sent as it is.
    if (name.empty()) return showErrorPopup(Refusal::NoGuildName);
    Http::Req::Guild::create(name, form.language, message, form.emblem, form.joinType, form.joinTrophy, then([this] {
                                 FireBase::sendEvent("CREATE_GUILD");
                                 // The scene changes only after the guild's data has arrived,
                                 // because the new scene draws its page from that record as soon
                                 // as it is set up.
                                 Http::Req::Guild::getInfo(0, then([this] { change(createGuildMain); }));
                             }));
}

}  // namespace RV
