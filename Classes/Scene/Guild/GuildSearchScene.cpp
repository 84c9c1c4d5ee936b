/*
 * Lets the player search guilds by name or by language, trophies and member count, and lists what
 * is found. The filters live in language_, trophies_ and members_ and change through pickers,
 * after which their labels are redrawn; the search word lives in the label on the page itself.
 * Both kinds of search go through one request, and its reply is drawn from the shared list
 * guilds().guilds, which is also why that list is emptied on the way back to the main guild
 * screen.
 */
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildScene.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Scene/Scenes.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Picker.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/UIPopups.h"

namespace RV {

namespace {

constexpr const char* kTable = "Guild_Lang";

std::string all() {
    return localText("Common_Lang", "ALL");
}

/// From and to. Without an upper end it is 0; any number is 0 to 0.
struct Range {
    int from = 0, to = 0;

    std::string text() const {
        // Must come before the test for an open end, or no limit at all would read as "0~". So {}
        // gives the word for all, {50000, 0} gives "50000~" and {0, 2000} gives "0~2000".
        if (from <= 0 && to <= 0) return all();
        return to == 0 ? format("%d~", from) : format("%d~%d", from, to);
    }
};
// The first entry of each table is the one without a limit. The order is also that of the picker,
// whose place is used as the index.
constexpr Range kTrophies[] = {{}, {0, 2000}, {2000, 5000}, {5000, 10000}, {10000, 50000}, {50000, 0}};
constexpr Range kMembers[] = {{}, {1, 5}, {6, 10}, {11, 15}, {16, 20}, {21, kGuildSize}};
// The empty code stands for every language, in the label as well as in the search.
constexpr const char* kLanguages[] = {"", "EN", "DE", "FR", "ES", "PT", "RU", "CN", "CN_OLD", "KR", "JP"};

std::string nameOf(const std::string& language) {
    return language.empty() ? all() : languageName(language);
}

}  // namespace

/// Finds guilds by a word of their name, or by what they are like.
class GuildSearchScene : public GuildScene {
 public:
    void init() override {
        // Comes first, since the labels, buttons and filters below are all put on this page.
        page_ = addScreen("Scene/guild_search.csb");
        setLabels(page_, kTable,
                  {{"Text_GUILD\n", "GUILD"},
                   {"f_Text_guild_chat", UserInfo::getInstance()->guildId <= 0 ? "GUILD" : "CHAT"},
                   {"f_Text_guild_search", "SEARCHING"},
                   {"f_Text__GUILD_SEARCH_1", "SEARCHING"},
                   {"f_Text__GUILD_SEARCH_1_0", "SEARCHING_CONDITION", 232},
                   {"Text_guild_search_detail_3", "GUILD_MEMBERS"},
                   {"Text_guild_search_detail_1_0_0", "NO_SEARCHING_RESULT"}});
        setTextWithUI(page_, "Text_guild_search_detail_1", "Setting_Lang", "LANGUAGE");
        setTextWithUI(page_, "Text_guild_search_detail_2", "Tessel_league_Lang", "TROPY");
        // Clears whatever text the layout brings, because searchByName takes this label's text as
        // the word to look for.
        setTextOfChildNode(page_, "Text_INPUT_SEARCH", "");
        bindButtons();
        drawFilters();
        initTopInfo();
        initInfoPopup();
    }

 protected:
    void onShown() override {
        GuildScene::onShown();
        playBgm("BGM/bgm_main.mp3");
    }

 private:
    void bindButtons() {
        bind(page_, {{"Button_close", [this] { close(); }},
                     {"Button_tab_chat",
                      [this] {
                          playFx("SE/btn_normal.mp3");
                          guilds().guilds.clear();  // they were asked for here, not offered
                          change(createGuildMain);
                      }},
                     {"btn_input_search",
                      [this] {
                          UISupport::showInputPopup(
                              popupLayer, "",
                              [this](const std::string& text) { setTextOfChildNode(page_, "Text_INPUT_SEARCH", text); },
                              kLongestName);
                      }},
                     {"Button_guild_search_1", [this] { searchByName(); }},
                     {"Button_guild_search_2",
                      [this] {
                          playFx("SE/btn_normal.mp3");
                          // Searches by the filters alone. A word that is still in the input label
                          // is not sent.
                          search(language_, trophies_, members_, "");
                      }},
                     {"Button_guild_search_detail_1",
                      [this] {
                          std::vector<std::string> names;
                          // Built in the order of kLanguages, so that the place chosen is the
                          // index of the code.
                          for (const char* language : kLanguages) names.push_back(nameOf(language));
                          choose("LanguagePopup", names, [this](int place) { language_ = kLanguages[place]; });
                      }},
                     {"Button_guild_search_detail_2", [this] { chooseRange("TrophyPopup", kTrophies, trophies_); }},
                     {"Button_guild_search_detail_3", [this] { chooseRange("MemberPopup", kMembers, members_); }}});
    }

    // --- filters ---

    void drawFilters() {
        setTextOfChildNode(page_, "f_Text_GUILD_SEARCH_DETAIL_1", nameOf(language_));
        setTextOfChildNode(page_, "f_Text_GUILD_SEARCH_DETAIL_1_0", trophies_.text());
        setTextOfChildNode(page_, "f_Text_GUILD_SEARCH_DETAIL_1_0_0", members_.text());
    }

    void choose(const std::string& popup, const std::vector<std::string>& texts, std::function<void(int)> take) {
        // The value is taken over first, so that drawFilters already shows it. Both the callback
        // and the popup's name are copied, as they are needed long after this function has
        // returned.
        const auto choose = [=, this](int place) {
            take(place);
            closePopup(getChild(popupLayer, {popup, "popup"}), true, true);
            drawFilters();
        };
        showPicker(popupLayer, popup, texts, choose, popup == "TrophyPopup");
    }

    // The range chosen is written through a reference that outlives this call, so it must be a
    // member of the scene, and the ranges must be one of the constant tables, since the span
    // doesn't own them. Place 1 among the trophies writes {0, 2000}.
    void chooseRange(const std::string& popup, std::span<const Range> ranges, Range& chosen) {
        std::vector<std::string> texts;
        for (const Range& range : ranges) texts.push_back(range.text());
        choose(popup, texts, [ranges, &chosen](int place) { chosen = ranges[place]; });
    }

    // --- results ---

    void searchByName() {
        const std::string word = getChildStr(page_, "Text_INPUT_SEARCH");
        // Without a word nothing is sent; a message asks for one instead.
        if (word.empty()) return showMsgPopup(localText("Error_popup_Lang", "POP_ENTER_KEYWORD_1"), {});
        playFx("SE/btn_normal.mp3");
        // The other way round from the search by filters: the name counts alone, and the filters
        // chosen on the page are passed as no limit but keep their values.
        search("", {}, {}, word);
    }

    void search(const std::string& language, Range trophies, Range members, const std::string& name) {
        // The callback gets no result handed over; drawResults reads it from the shared list.
        Http::Req::Guild::searchGuild(language, trophies.from, trophies.to, members.from, members.to, 0, name,
                                      then([this] { drawResults(); }));
    }

    void drawResults() {
        const std::vector<GuildInfo>& found = guilds().guilds;
        // Set both ways on each reply, so the notice goes away again when a later search does find
        // something.
        setChildVisible(page_, "Text_guild_search_detail_1_0_0", found.empty());
        RowFlow rows(getChild(page_, "ScrollView_1"), 20);
        for (const GuildInfo& guild : found) rows.row(makeGuildRow(*this, guild)).gap(10);
    }

    Node* page_ = nullptr;
    // The initial values mean no limit, so a search before any filter was chosen asks for all
    // guilds.
    std::string language_;
    Range trophies_, members_;
};

Scene* createGuildSearch() {
    return sceneOf<GuildSearchScene>();
}

}  // namespace RV
