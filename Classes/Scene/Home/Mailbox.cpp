/*
 * Runs the mailbox: it fetches the gifts, lists them with a button each, and can take many of them
 * in one go. All steps work on the one list in GiftList, so a gift removed there is missing from
 * the next drawing. A single gift leads to the reward scene and from there back to openMailbox.
 * Taking all is a chain of requests: allMailGet asks for one gift, the reply removes it, and
 * takeNext pauses and calls allMailGet again, passing the haul along until tellHaul shows it.
 */
#include <algorithm>
#include <map>
#include <utility>

#include "Classes/Data/GiftList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePages.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Menu/RowFlow.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"

namespace RV {

namespace {

std::vector<GiftInfo>& gifts() {
    return GiftList::getInstance()->gifts;
}

/// What a gift looks like. Without a small picture there is no amount either: it is one thing.
struct GiftLook {
    std::string picture, smallPicture, name;
};

GiftLook lookOf(const GiftInfo& gift) {
    const auto resource = [](const char* icon, const char* name) {
        return GiftLook{format("GUI_resource/resource_middle/icon_%s_m.png", icon),
                        format("GUI_resource/resource_small/icon_%s_s.png", icon), localText("Mail_box_Lang", name)};
    };
    switch (gift.type) {
        case Good::Exp:
            return resource("exp", "RESOURCE_1_EXP");
        case Good::Gold:
            return resource("gold", "RESOURCE_2_GOLD");
        case Good::Gems:
            return resource("gem", "RESOURCE_3_GEM");
        case Good::Hearts:
            return resource("heart", "RESOURCE_5_HEART");
        case Good::Keys:
            return resource("key", "RESOURCE_8_TESSEL_KEY");
        case Good::Skin: {
            // The number holds both: 1203 is skin 3 of hero 12, with the picture hero_012_3_m.png
            // and the name HERO_NAME_12_3.
            const int hero = gift.num / 100, skin = gift.num % 100;
            return {format("GUI_resource/thum_hero_middle/hero_%03d_%d_m.png", hero, skin), "",
                    localText("Hero_name_Lang", format("HERO_NAME_%d_%d", hero, skin))};
        }
        case Good::Rune:
            return {format("GUI_resource/thum_runes_large/rune_%d.png", gift.num), "",
                    localText("Mail_box_Lang", "RESOURCE_7_RUNE")};
        default:
            // A type unknown here has no picture, which is the sign for showMailboxList to leave
            // the gift out.
            return {};
    }
}

/// Heroes and keys are taken one by one.
bool isTakenWithAll(const GiftInfo& gift) {
    constexpr int kTypes[] = {Good::Exp, Good::Gold, Good::Gems, Good::Hearts, Good::Rune};
    return contains(kTypes, gift.type);
}

/// Whoever comes back from the reward of a gift finds it simply there again.
void openMailbox(MainMenuScene& screen, bool isBack);

Node* giftRow(MainMenuScene& screen, const GiftInfo& gift, const GiftLook& look) {
    Node* row = playCSNode("Node/list_mailbox_gm_gift.csb");
    showAge(row, "Text_TIME_REMAIN", gift.time);
    setTextOfChildNode(row, "Text_MAIL_TITLE_GM_GIFT\n",
                       gift.title.empty() ? localText("Mail_box_Lang", "MAIL_TITLE_GM_GIFT") : gift.title);
    setTextWithUI(row, "f_Text_GET", "Common_Lang", "GET");
    setTextOfChildNode(row, "Text_GIFT_NAME", look.name);
    setTextOfChildNode(row, "nl_Text_how_much", gift.num);
    // Heroes and runes have larger pictures than what is counted.
    constexpr float kRoom = 80;
    // Pictures are only ever made smaller: a height of 160 gives 80 / 160 = 0.5, while 40 would
    // give 2 and is held at 1. The factor is multiplied in, so a scale that the node already has
    // still counts.
    if (Node* picture = changeSpriteOfChildNode(row, "icon_gem_m_7", look.picture))
        picture->scale = picture->scale * std::min(1.0f, kRoom / picture->size.height);
    if (!look.smallPicture.empty()) changeSpriteOfChildNode(row, "icon_gem_s_9", look.smallPicture);
    for (const char* amount : {"icon_gem_s_9", "nl_Text_how_much"})
        setChildVisible(row, amount, !look.smallPicture.empty());
    // Only the number of the gift is captured. A reference into the list could be stale by the
    // time of the tap.
    bind(row, {{"Button_open", [&screen, seq = gift.seq] {
                    Http::Req::Giftbox::getGift(seq, screen.then([&screen] {
                        screen.goRewardScene([](MainMenuScene& back) { openMailbox(back, true); });
                    }));
                }}});
    return row;
}

void showMailboxList(MainMenuScene& screen, Node* popup) {
    setChildEnabled(popup, "Button_get_all", !gifts().empty());
    RowFlow rows(getChild(popup, "ScrollView_1"));
    for (const GiftInfo& gift : gifts()) {
        const GiftLook look = lookOf(gift);
        if (!look.picture.empty()) rows.row(giftRow(screen, gift, look)).gap(10);
    }
}

// --- all at once ---

/// What has come so far, by its name.
using Haul = std::map<std::string, int>;

void addTo(Haul& haul, const GiftInfo& gift) {
    const GiftLook look = lookOf(gift);
    // Without a small picture `num` is an id and no amount, so it must not be added up. Two runes
    // thus count as 2, while gifts of 100 and 50 gold make 150.
    haul[look.name] += look.smallPicture.empty() ? 1 : gift.num;
}

void tellHaul(MainMenuScene& screen, const Haul& haul) {
    std::string text;
    for (const auto& [name, amount] : haul) text += format("%s +%d\n", name.c_str(), amount);
    if (!haul.empty()) text += '\n';
    // Whatever is left in the list now is of a kind that isn't taken with all, and the text says
    // so.
    text += localText("Mail_box_Lang", gifts().empty() ? "CONFIRM_GET_ALL_GIFT" : "TAKEN_ONE_BY_ONE");
    screen.showMsgPopup(text, [&screen] {
        // What the haul has told is out of the queue by now, so the scene follows only if
        // something else waits there, such as a new level.
        if (RewardQueue::hasReward()) screen.goRewardScene([](MainMenuScene& back) { openMailbox(back, true); });
    });
}

/// They are told of together. Only a new level has a page of its own.
void forgetRewards(size_t first) {
    auto& entries = RewardQueue::entries;
    const auto isTold = [](const RewardEntry& entry) { return entry.type != RewardEntry::LevelUp; };
    // Entries before `first` were queued earlier and stay untouched. With `first` at 2 and five
    // entries, only those at 2, 3 and 4 are looked at. `first` must not exceed the size of the
    // queue.
    entries.erase(std::remove_if(entries.begin() + static_cast<std::ptrdiff_t>(first), entries.end(), isTold),
                  entries.end());
}

void allMailGet(MainMenuScene& screen, const Weak<Node>& popup, Haul haul);

// Popup and haul are taken by value, because a coroutine goes on after its caller has returned and
// references to the caller's variables would dangle after the wait.
Act takeNext(MainMenuScene* screen, Weak<Node> popup, Haul haul) {
    constexpr float kPause = 0.1f;  // so that one sees them go
    co_await wait(kPause);
    allMailGet(*screen, popup, std::move(haul));
}

/// One gift after the other, until none of them is left or the server refuses. The mailbox may close meanwhile.
void allMailGet(MainMenuScene& screen, const Weak<Node>& popup, Haul haul) {
    // The search starts from the front each time, since every reply shortens the list. Gifts that
    // have to be taken singly are passed over, and the chain ends when only such gifts, or none,
    // are left.
    const auto next = std::ranges::find_if(gifts(), isTakenWithAll);
    if (next == gifts().end()) {
        hideLoadingBar();
        showMailboxList(screen, popup);
        return tellHaul(screen, haul);
    }
    // Counted while `next` still points into the list. The reply works with copies, as the list
    // may be a different one by then.
    addTo(haul, *next);
    // The length of the queue is noted before the request, so forgetRewards touches only what has
    // been added since.
    const auto taken = [=, &screen, seq = next->seq, first = RewardQueue::entries.size()] {
        GiftList::getInstance()->remove(seq);
        forgetRewards(first);
        showLoadingBar();
        showMailboxList(screen, popup);
        screen.run(takeNext(&screen, popup, haul), "takeNext");
    };
    Http::Req::Giftbox::getGift(next->seq, screen.then(taken));
}

void openMailbox(MainMenuScene& screen, bool isBack) {
    // Held weakly, since the replies and the chain of requests can outlast the popup.
    Weak<Node> popup = screen.openPopup(
        {.layout = "Scene/mail_box_1.csb", .name = "mailBoxPopup", .close = "Button_close", .popIn = !isBack});
    setLabels(popup, "Mail_box_Lang",
              {{"f_Text_GET_ALL_GIFT", "GET_ALL_GIFT", 125},
               {"f_Text_MAILBOX_TAB\n", "MAILBOX_TAB", 157},
               {"Text_MAIL_BOX", "MAILBOX_TAB", 430},
               {"f_Text_NOTICE_TAB\n", "NOTICE_TAB", 157},
               {"Text_MAILBOX_KEEP_RULE\n", "MAILBOX_KEEP_RULE"}});
    setTextWithUI(popup, "Text_NOTHING_YET", "Common_Lang", "NOTHING_YET");
    bind(popup, {{"Button_tab_notice", [&screen] { showMailbox2(screen); }},
                 {"Button_get_all", [=, &screen] { allMailGet(screen, popup, {}); }}});
    const auto draw = [=, &screen] { showMailboxList(screen, popup); };
    // On the way back the gifts in memory are drawn without a new request. If none is left, the
    // server is asked, as on a first opening.
    if (isBack && !gifts().empty()) return draw();
    // Drawing is given for both outcomes, so a failed request still shows the gifts that are
    // known.
    Http::Req::Giftbox::getList(screen.then(draw, draw));
}

}  // namespace

void goMailbox(MainMenuScene& screen) {
    openMailbox(screen, false);
}

}  // namespace RV
