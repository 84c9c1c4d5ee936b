/*
 * Checks the life of popups: opening, closing with a callback, and the list that openPopups gives,
 * then the popups for messages, text input, terms and guides, the loading indicator, and callbacks
 * of timelines. The tests tap the nodes of made-up layouts and count callbacks before and after
 * the ticks that closing takes. Many of them tap again while a popup is closing, because an answer
 * may be given only once. The popups hang on the layer, but the loading indicator goes directly on
 * the scene.
 */
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Timeline.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"
#include "engine/system/Utf8.h"
#include "engine/ui/EditBox.h"
#include "tests/Util/UiKit.h"

namespace RV {
namespace {

constexpr int kClosingTicks = 11;  // 0.16 s, from the next tick on

struct PopupKit : UiKit {
    PopupKit() {
        layouts["Layer/s_pop_confirm_1.csb"] = {"Text_pop_message", "f_Text_OK", "Button_ok", "Button_cancel",
                                                "Button_close_back"};
        layouts["Layer/s_pop_notice.csb"] = {"Text_notice", "Button_ok"};
        layer = scene->add(make());
    }
    /// The layout's root of a popup that is open on the layer.
    Node* popup(const char* name = "ConfirmPopup") { return getChild(layer, {name, "popup"}); }

    Node* layer;
};

TEST_F(PopupKit, ClosesOnceAndCallsBackAtTheEnd) {
    int calls = 0;
    UISupport::showMsgPopup(
        layer, "Hello", [&] { ++calls; }, false);
    ticks(1);
    EXPECT_EQ(openPopups().size(), 1u);
    EXPECT_EQ(getChildStr(popup(), "Text_pop_message"), "Hello");

    tap(popup()->child("Button_close_back"));
    EXPECT_EQ(openPopups().size(), 1u) << "not asked to close from behind";
    tap(popup()->child("Button_ok"));
    // The popup leaves the list as soon as it begins to close, though its nodes stay until the
    // end.
    EXPECT_TRUE(openPopups().empty()) << "the back key must not close it again";
    // Halfway, after 5 of the 11 ticks, the popup is still there to be tapped. None of the three
    // tries may start the closing anew or add a second call; the other 6 ticks then end it.
    ticks(kClosingTicks / 2);
    tap(popup()->child("Button_ok"));
    tap(popup()->child("Button_cancel"));
    closePopup(popup(), true, true);
    EXPECT_EQ(calls, 0);
    ticks(kClosingTicks - kClosingTicks / 2);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(popup());
    ticks(kClosingTicks);
    EXPECT_EQ(calls, 1);
}

TEST_F(PopupKit, CallbackMayOpenTheNextPopupOfTheSameName) {
    // The first popup must be gone from the layer and the list before its callback runs. Otherwise
    // the second, which has the same name, could be taken for it or be removed along with it.
    UISupport::showMsgPopup(
        layer, "one", [&] { UISupport::showMsgPopup(layer, "two", {}, false); }, false);
    ticks(1);
    tap(popup()->child("Button_ok"));
    ticks(kClosingTicks);
    ASSERT_TRUE(popup());
    EXPECT_TRUE(popup()->visible) << "no pop-in in place of another";
    ticks(kClosingTicks);
    EXPECT_EQ(layer->children().size(), 1u);
    EXPECT_EQ(openPopups().size(), 1u);
    EXPECT_EQ(getChildStr(popup(), "Text_pop_message"), "two");
}

TEST_F(PopupKit, LeavesTheListHoweverItGoes) {
    int calls = 0;
    const auto open = [&](bool animated) { return makeNoticePopup(layer, "Hello", animated, [&] { ++calls; }); };
    open(true);
    // A popup replaces the open one of the same name, and the replaced one does not call back.
    const Node* newer = open(true);
    EXPECT_EQ(openPopups().back().get(), newer);
    EXPECT_EQ(openPopups().size(), 1u);
    // Even when the layout can't be loaded, the popup that already had this name is taken away.
    EXPECT_EQ(openPopup(layer, {.layout = "missing", .name = "NoticePopup"}), nullptr);
    EXPECT_TRUE(openPopups().empty());

    open(false);
    tap(getChild(popup("NoticePopup"), "Button_ok"));
    EXPECT_TRUE(layer->children().empty()) << "at once without animation";
    // The popup has gone, but its callback has not run within the tap.
    EXPECT_EQ(calls, 0);

    open(true);
    // Removed along with its parent and never closed, it still has to leave the list.
    layer->removeChildren();
    EXPECT_TRUE(openPopups().empty());
}

TEST_F(PopupKit, LoadingIndicatorIsShownOnceAndUntilTheLastAnswer) {
    // The layer is the scene's one other child here, so it is subtracted.
    const auto shown = [&] { return static_cast<int>(scene->children().size()) - 1; };
    int code = 0;
    const auto keep = [&](int answer) { code = answer; };
    const auto reply = whileLoading(layer, keep), other = whileLoading(layer, keep);
    // This call adds no request of its own: two answers are enough to take the indicator away.
    showLoadingBar();
    ASSERT_EQ(shown(), 1);
    EXPECT_EQ(scene->childByTag(20150805)->children()[0]->children()[0]->opacity, 160);
    reply(7);
    EXPECT_EQ(code, 7);
    EXPECT_EQ(shown(), 1);
    other(8);
    EXPECT_EQ(shown(), 0);

    Widget* below = layer->add(make<Widget>());
    below->size = {100, 100};
    int taps = 0;
    setCallback(below, [&] { ++taps; });
    blockAllInput();
    // Blocking twice is undone by a single unblock, so the calls are not counted.
    blockAllInput();
    tap(below);
    EXPECT_EQ(taps, 0);
    unblockAllInput();
    tap(below);
    EXPECT_EQ(taps, 1);
}

struct InputKit : PopupKit {
    InputKit() {
        layouts["Layer/pop_input_common.csb"] = {"input_box_1_1", "Button_ok", "Button_cancel"};
        // The input popup measures and cuts text through these two hooks of the host, so they must
        // be set before one is opened.
        Host::main().textLength = countCharacters;
        Host::main().firstCharacters = firstCharacters;
    }
};

TEST_F(InputKit, CountsAndCutsWhatIsTyped) {
    // Typing may go past the limit of 10, which turns the count red; the cut comes with the
    // answer. A backspace takes a whole character, even one of several bytes, and does nothing to
    // an empty text.
    const struct {
        const char *typed, *count;
        Color color;
        const char* result;
    } cases[] = {{"123456789012", "12/10", kRed, "1234567890"},
                 {"1234567890", "10/10", kBlack, "1234567890"},
                 {"가나다\b", "2/10", kBlack, "가나"},
                 {"\b\b", "0/10", kBlack, ""}};
    for (const auto& expected : cases) {
        std::vector<std::string> results;
        UISupport::showInputPopup(
            layer, "", [&](const std::string& text) { results.push_back(text); }, 10);
        ticks(2);
        director.input.textTyped(expected.typed);
        const auto* count = find<Label>(popup("showChatPopup"), "maxLength");
        ASSERT_TRUE(count);
        EXPECT_EQ(count->text(), expected.count);
        EXPECT_EQ(count->style().color, expected.color);
        tap(popup("showChatPopup")->child("Button_ok"));
        // The second tap meets a popup that is already closing, and must not give a second result.
        tap(popup("showChatPopup")->child("Button_ok"));
        // The closing has to finish within this round, because the callback refers to the results
        // declared in it.
        ticks(kClosingTicks);
        EXPECT_EQ(results, std::vector<std::string>{expected.result});
        EXPECT_FALSE(popup("showChatPopup"));
    }
}

TEST_F(InputKit, ReturnGivesUpTheKeyboard) {
    UISupport::showInputPopup(layer, "old", {}, 0);
    ticks(2);
    director.input.textTyped(" new\n");
    // After the return the box no longer has the keyboard, so this text goes nowhere until a tap
    // on the box gives it back.
    director.input.textTyped("lost");
    auto* box = find<EditBox>(popup("showChatPopup"), "input_box_1_1");
    EXPECT_EQ(box->text(), "old new");
    tap(box);
    director.input.textTyped("er");
    EXPECT_EQ(box->text(), "old newer");
}

TEST_F(InputKit, OnlyAnAnswerEndsTyping) {
    // The kit's layout has no such button, so it is added before the popup is built.
    layouts["Layer/pop_input_common.csb"].push_back("Button_close_back");
    std::vector<std::string> results;
    UISupport::showInputPopup(
        layer, "", [&](const std::string& text) { results.push_back(text); }, 3);
    ticks(30);
    director.input.textTyped("Ann");
    tap(popup("showChatPopup")->child("Button_close_back"));
    ticks(kClosingTicks);
    ASSERT_TRUE(popup("showChatPopup")) << "a tap beside it loses nothing";
    Node* box = find<EditBox>(popup("showChatPopup"), "input_box_1_1");
    showLoadingBar(0);
    director.input.textTyped("a\n");
    EXPECT_TRUE(results.empty()) << "a request is under way";
    hideLoadingBar();
    // The first return answers. The second arrives before a tick has passed, while the popup is
    // still closing.
    for (int i = 0; i < 2; ++i) {
        tap(box);
        director.input.textTyped("\n");
    }
    ticks(kClosingTicks);
    EXPECT_EQ(results, std::vector<std::string>{"Ann"}) << "return answers like OK, and once";
    EXPECT_FALSE(popup("showChatPopup"));

    UISupport::showInputPopup(
        layer, "Bo", [&](const std::string& text) { results.push_back(text); }, 3);
    ticks(30);
    tap(popup("showChatPopup")->child("Button_cancel"));
    // Cancelling has begun to close the popup but its box still exists, so the return must not be
    // taken as an answer.
    director.input.textTyped("\n");
    EXPECT_EQ(results.size(), 1u) << "whoever cancels has not answered";
}

TEST_F(PopupKit, TermsNeedBothBoxes) {
    layouts["Layer/pop_banner_terms_kr.csb"] = {"CheckBox_1", "CheckBox_2", "Text_terms_service_1",
                                                "Text_terms_service_2"};
    // A consent stored earlier must not stand in for a tick in this popup: the callback waits for
    // both boxes.
    Settings::main().set("PRIVACY_AGREE", true);
    int calls = 0;
    UISupport::showTermsAgree(layer, true, [&] { ++calls; });
    ticks(1);
    Node* terms = popup("showTermsAgree");
    tap(terms->child("CheckBox_1"));
    EXPECT_EQ(calls, 0) << "an earlier answer does not count";
    EXPECT_TRUE(terms->child("Text_terms_service_1")->visible);
    EXPECT_FALSE(terms->child("Text_terms_service_2")->visible);
    tap(terms->child("CheckBox_2"));
    // The callback comes with the second tick itself, without waiting for the popup to close.
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(Settings::main().getBool("TERMS_AGREE"));
    EXPECT_TRUE(Settings::main().getBool("PRIVACY_AGREE"));
    tap(terms->child("CheckBox_2"));
    EXPECT_EQ(calls, 1);
    ticks(kClosingTicks);
    EXPECT_FALSE(popup("showTermsAgree"));
}

TEST_F(PopupKit, TermsThatStayTakeTheScenesTouches) {
    // This layout has no texts, and the callback below is empty; the popup has to cope with both.
    layouts["Layer/pop_banner_terms_kr.csb"] = {"CheckBox_1", "CheckBox_2"};
    UISupport::showTermsAgree(layer, false, {});
    ticks(1);
    Node* terms = popup("showTermsAgree");
    // The third tap would untick the second box, but by then both are accepted.
    for (const char* box : {"CheckBox_1", "CheckBox_2", "CheckBox_2"}) tap(terms->child(box));
    EXPECT_TRUE(Settings::main().getBool("PRIVACY_AGREE")) << "it can't be taken back any more";
    EXPECT_TRUE(popup("showTermsAgree"));
}

TEST_F(PopupKit, GuideGoesOnAfterOneTapWithOrWithoutItsArt) {
    layouts["guide"] = {"Text_1"};
    for (const char* layout : {"guide", "missing"}) {
        int calls = 0;
        // The delay of 0.5 s is 30 ticks and runs on after the guide has gone, so the callback is
        // still due when the holder no longer exists.
        const UISupport::TutoPopup tuto{.layout = layout, .inAnimation = "in", .outAnimation = "out", .delay = 0.5f};
        // Weak, because the popup removes its holder by itself.
        Weak<Node> holder = UISupport::showTutoPopup(layer, tuto, [&] { ++calls; });
        ticks(2);
        tap(holder->children().back());
        ticks(1);
        // A second tap during the out animation must neither restart it nor add a call. Without
        // art the holder may already be gone.
        if (holder) tap(holder->children().back());
        ticks(6);
        EXPECT_FALSE(holder) << layout;
        EXPECT_EQ(calls, 0);
        ticks(40);
        EXPECT_EQ(calls, 1) << layout;
    }
}

TEST_F(PopupKit, TheNextTimelineDropsTheCallbackOfTheOneBefore) {
    // An entry without children still gives a root and a timeline, unlike a name that is not in
    // the map.
    layouts["fx"] = {};
    std::string log;
    Node* node = scene->add(playCSNode("fx", false, [&] { log += "first "; }));
    node->name = "fx";
    ticks(5);
    // The first timeline has run 5 of its 20 frames, so its callback is still waiting when this
    // one replaces it.
    playChildCSNode(scene, "fx", "fx", false, [&] { log += "second "; });
    scene->add(playCSNodeOnce("missing", [&] { log += "missing "; }));
    // Even with nothing to play, the callback must not run inside the call that asks for it.
    EXPECT_EQ(log, "");
    ticks(30);
    EXPECT_EQ(log, "missing second ");
}

TEST_F(PopupKit, AScreenThatWaitsForMissingArtGoesOnOnceItIsShown) {
    int calls = 0;
    auto* screen = make<Scene>();
    // The screen is not running yet. The callback has to wait for that, or it would come before
    // the change of scenes has begun.
    screen->add(playCSNode("missing", false, [&] { ++calls; }));
    director.replaceScene(screen);
    ticks(5);
    EXPECT_EQ(calls, 1);
}

}  // namespace
}  // namespace RV
