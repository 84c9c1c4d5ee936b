/*
 * Draws the two chests of the home page: one that opens with time, or sooner by a video, and one
 * that fills with kill points. Each begins as the node of the layout, and when a countdown ends
 * another layout is swapped in, whose texts and buttons then have to be set anew. The state is
 * read from user(), and the rewards are asked of the server, whose reply leads to the next scene.
 */
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Native.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Home/HomePopups.h"
#include "Classes/Scene/Home/TesselLeagueMainScene.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Util/Device.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Sound.h"
#include "Classes/Util/SwapLayout.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Host.h"

namespace RV {

namespace {

constexpr const char *kTreasure = "FileNode_4", *kAd = "FileNode_5", *kKillBox = "FileNode_1";
constexpr int kKillGauge = 13;

/// Its name and its picture tell what is in it. A wooden one looks as the layout has it.
void dress(Node* chest, const char* lock) {
    constexpr const char* kNames[] = {"CHEST_NORMAL", "CHEST_RARE", "CHEST_HERO", "CHEST_EPIC"};
    // Grades count from 1, so grade 1 reads the first name and grade 4 the last. chestOfGrade has
    // to stay within these four.
    const int grade = static_cast<int>(chestOfGrade(user().treasureBox));
    setLabels(chest, "Common_Lang", {{"f_Text_CHEST_NAME", kNames[grade - 1], 160}});
    auto* picture = find<engine::Button>(chest, "Button_freechest");
    if (picture && grade > 1) {
        // For example, grade 3 with "_lock" loads icon_chest_3_lock.png.
        const std::string file = format("GUI_resource/icon_etc/icon_chest_%d%s.png", grade, lock);
        picture->setPictures(Textures::main().load(file), nullptr, nullptr);
    }
}

}  // namespace

void TesselLeagueMainScene::drawTreasureChest() {
    // The chest is noted when it is drawn, so the scene that follows opens this one, whatever
    // user() holds by the time of the reply.
    const auto open = [this, chest = chestOfGrade(user().treasureBox)] {
        Http::Req::Shop::treasureChest(then([=, this] {
            FireBase::sendEvent("FREE_CHEST");
            goBoxOpenScene(chest);
        }));
    };
    Node* locked = getChild(page_, kTreasure);
    dress(locked, "_lock");
    bind(locked, {{"Button_freechest", open}});
    // This comes before the countdown of the chest, because the end of that countdown removes the
    // video's node. The other way round, an already finished countdown could leave the video
    // beside an opened chest.
    drawTreasureAd();
    countDown(locked, "f_Text_TIMER_M_S", user().treasureRemainTime, [=, this] {
        Node* opened = swapLayout(page_, kTreasure, "Node/free_chest_opened.csb");
        dress(opened, "");
        setTextWithUI(opened, "f_Text_GET", "Common_Lang", "OPEN");
        bind(opened, {{"Button_freechest", open}, {"Button_open", open}});
        if (Node* ad = getChild(page_, kAd)) ad->remove();
    });
}

/// From some time on a video opens the chest at once.
void TesselLeagueMainScene::drawTreasureAd() {
    // Hidden first, so that it stays hidden if no time is set for a video or the host can't play
    // one.
    hideChildNode(page_, kAd);
    if (user().treasureAdRemainTime.empty() || !Host::main().playAd) return;
    countDown(page_, kAd, user().treasureAdRemainTime, [this] {
        Node* ad = swapLayout(page_, kAd, "Node/pop_box_ad_on.csb");
        setTextWithUI(ad, {"play_rotationbox_pop_2", "Text_open_box_now"}, "Common_Lang", "OPEN_RIGHT_NOW_1");
        letTap(ad, [this] { playAd(); });
    });
}

void TesselLeagueMainScene::playAd() {
    // Tested before the loading bar appears and the music stops, so this way out has nothing to
    // undo.
    if (!Native::Heyzap::isAvailable()) {
        return UISupport::showMsgPopup(popupLayer, localText("Error_popup_Lang", "NO_RESPOND_AD_1"), {}, true);
    }
    showLoadingBar();
    pauseBgm();
    // Whoever has watched it gets the reward, wherever the player is by then.
    const auto watched = [home = Weak<TesselLeagueMainScene>(this)] {
        resumeBgm();
        // If the scene is gone, the request is still sent, but with an empty callback, and no
        // reward scene follows.
        Http::Req::Shop::treasureChestWithAd(home ? home->then([home] { home->goRewardScene(); })
                                                  : Http::ResponseCallback{});
    };
    Native::Heyzap::playAds(watched, [] {
        // Without a finished video the music and the bar are put back here, and no reward is asked
        // for.
        resumeBgm();
        hideLoadingBar();
    });
}

void TesselLeagueMainScene::drawKillBox() {
    const std::string count = format("%d/%d", user().killpoint, user().maxKillpoint);
    // More than the maximum counts as full too. A full chest returns from this branch and never
    // starts a countdown.
    if (user().killpoint >= user().maxKillpoint) {
        Node* full = swapLayout(page_, kKillBox, "Node/kill_chest_opened.csb");
        setTextOfChildNode(full, "nl_Text_kill_count", count);
        setTextWithUI(full, "f_Text_GET", "Common_Lang", "OPEN");
        const auto open = [this] {
            Http::Req::TesselLeague::getKillpointReward(then([this] { goBoxOpenScene(Box::Kills); }));
        };
        return bind(full, {{"Button_kill_chest", open}, {"Button_open", open}});
    }
    // Kept in a variable because it is bound twice: to the resting box, and to the filling one,
    // which is a new node without the earlier binding.
    const ButtonCall refuse{"Button_kill_chest", [this] { showErrorPopup(Refusal::NotReady); }};
    Node* resting = getChild(page_, kKillBox);
    bind(resting, {refuse});
    countDown(resting, "f_Text_TIMER_M_S", user().killpointUpdateTime, [=, this] {
        Node* filling = swapLayout(page_, kKillBox, "Node/kill_chest_closed.csb");
        setTextOfChildNode(filling, "nl_Text_kill_count", count);
        showGauge(filling, "killchest_guage_bg_7", kKillGauge, user().killpoint, user().maxKillpoint);
        bind(filling, {refuse});
    });
}

}  // namespace RV
