/*
 * Draws the guild's kill gauge with its chests and lets the player open those that are due.
 * updateKillbox() reads the kill record, sets the gauge and places a chest at each third of it.
 * drawChest() replaces a chest only when its state differs from the one kept in the node's tag, so
 * frequent updates leave the buttons alone.
 */
#include "Classes/Data/RewardQueue.h"
#include "Classes/Net/Requests.h"
#include "Classes/Scene/Guild/GuildMainScene.h"
#include "Classes/Scene/Menu/Amounts.h"
#include "Classes/Util/Button.h"
#include "Classes/Util/TimeFormat.h"
#include "Classes/Util/Timeline.h"

/// Three chests that the guild's kills open, one after the other.
namespace RV {

namespace {

enum State { Locked = 1, Openable, Opened };

// Takes numbers from 1 to 3. With steps 30, 60 and 100, 70 kills and a box level of 1, the first
// chest is Opened, the second Openable and the third Locked. A step of 0 stays Locked whatever the
// kills.
State stateOf(const GuildKillbox& killbox, int number) {
    const int steps[] = {killbox.first, killbox.second, killbox.third};
    if (killbox.killpoint < steps[number - 1] || steps[number - 1] == 0) return Locked;
    return number <= killbox.killBoxLevel ? Opened : Openable;
}

}  // namespace

void GuildMainScene::updateKillbox() {
    const GuildKillbox& killbox = guilds().myGuild.killbox;
    Node* box = getChild(page_, "FileNode_7");
    setTextOfChildNode(box, "nl_Text_kill_guild_count", format("%d/%d", killbox.killpoint, killbox.third));
    setTextOfChildNode(box, "f_Text_TIMER_GUILD_CHEST", TimeFormat(killbox.remainTime).getRemainTimeStr());
    Node* gauge = setChildGaugeRate(box, "guildchest_guage_27", share(killbox.killpoint, killbox.third));
    if (!gauge) return;
    const auto* picture = dynamic_cast<Sprite*>(gauge);
    // A whole length of 300 puts the chests 100, 200 and 300 to the right of the gauge's position.
    const float whole = picture->texture() ? picture->texture()->size().width * gauge->scale.x : 0;
    for (int number = 1; number <= 3; ++number)
        drawChest(box, number, gauge->position.x + whole * static_cast<float>(number) / 3);
}

void GuildMainScene::drawChest(Node* box, int number, float x) {
    constexpr const char* kPlaces[] = {"FileNode_3", "FileNode_5", "FileNode_6"};
    constexpr const char* kLooks[] = {"lock", "open", "opened"};
    Node* old = getChild(box, kPlaces[number - 1]);
    const State state = stateOf(guilds().myGuild.killbox, number);
    // A finger may rest on it.
    if (!old || old->tag == state) return;
    Node* chest = playCSNode(format("Node/box_guildchest_%s.csb", kLooks[state - 1]), true);
    if (!chest) return;
    if (state != Opened) {
        Button2* button = Button2::create(chest, [this, state] {
            // An openable chest asks the server and goes to the opening scene after a good answer;
            // a locked one just explains itself.
            if (state == Openable) {
                return Http::Req::Guild::openKillPointBox(then([this] { goBoxOpenScene(Box::GuildKills); }));
            }
            Node* popup = openPopup({.layout = "Layer/s_pop_info_guildchest.csb", .name = "guildInfoPopup"});
            setTextWithUI(popup, "Text_INFO_NAME_GUILD_CHEST", "Guild_Lang", "GUILD_KILL_BOX_1");
            setTextWithUI(popup, "Text_DSC_INFO_GUILD_CHEST", "Guild_Lang", "POP_GUILD_KILL_BOX_1");
        });
        button->setUseTouchAni(true);
        chest = button;
    }
    // The new chest takes over name, height and z order, so the next update finds it in the same
    // place. The old one goes last, as its values are read until then.
    chest->name = kPlaces[number - 1];
    chest->tag = state;
    chest->position = {x, old->position.y};
    box->add(chest, old->z());
    old->remove();
}

}  // namespace RV
