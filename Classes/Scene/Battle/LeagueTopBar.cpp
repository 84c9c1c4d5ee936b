/*
 * Builds the bar around a league board from a layout: a panel for each side, the text that tells
 * the turn, the buttons, and in a replay the speed. drawTopUIBattle has to come first, because it
 * gives the bar the name by which the other functions find it in the layer. A SidePanel lives only
 * for one call; what lasts is in the nodes and in the team's statusPanels. Numbered node names
 * link the steps, so that a bench place drawn at the start can be found when a hero takes it.
 */
#include "Classes/Scene/Battle/LeagueTopBar.h"

#include <array>

#include "Classes/Data/HeroInfo.h"
#include "Classes/Data/RecordViews.h"
#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Effect/StatusInfo.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Scene/Battle/ChatList.h"
#include "Classes/Scene/Battle/LeagueEnd.h"
#include "Classes/Scene/Battle/SpellPrompt.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Phrases.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr const char *kBar = "UILAYER", *kTurn = "CurrentTurn";
// Slots to a side in the layout, and also the highest bench number that seat() looks for.
constexpr int kSlots = 5;

struct BarLook {
    const char *layout, *ours, *theirs;  // and the names of both sides' panels in it
};
constexpr BarLook kBattle{"Ingame_Scene/Ingame_tesselleague.csb", "Node_1", "Node_2"};
constexpr BarLook kReplay{"Ingame_Scene/Ingame_tesselleague_replay.csb", "box_tesselleague_bottom_1",
                          "box_tesselleague_top_2"};

const BarLook& barLook() {
    return stage().isReplay() ? kReplay : kBattle;
}

/// How the parts of a side's panel are called. The first three are numbered.
struct PanelLook {
    // The number is put behind these three, as in "FileNode_hero_1".
    const char *slot, *hero, *bench;
    const char *spell, *spellLevel;
};
constexpr PanelLook kOurs{"FileNode_hero_", "StatusInfo", "BattleSubThum", "spell_mine", "nl_Text_spell_level_2"};
constexpr PanelLook kTheirs{"FileNode_opp_", "EnemyStatusInfo", "BattleEnemySubThum", "spell_opp",
                            "nl_Text_spell_level_1"};

/// One side's panel.
class SidePanel {
 public:
    SidePanel(Node* bar, TeamInfo& side)
        : side_(side),
          look_(side.isPlayer() ? kOurs : kTheirs),
          node_(getChild(bar, side.isPlayer() ? barLook().ours : barLook().theirs)) {}

    void draw() {
        if (!node_) return;
        int slot = 0;
        // addHero appends to this list and numbers the panels by its size, so a second drawing has
        // to start from an empty one.
        side_.statusPanels.clear();
        // Heroes on the board come first and the bench follows, on one slot count. With three
        // heroes and two on the bench, slots 1 to 3 get status panels, and slots 4 and 5 get the
        // bench places numbered 1 and 2. Units that are no heroes take no slot.
        for (BlockBase* unit : side_.units) {
            if (auto* hero = dynamic_cast<BlockChar*>(unit)) addHero(*hero, slotPos(++slot));
        }
        int number = 0;
        for (const auto& hero : side_.benchHeroInfos) addBench(*hero, slotPos(++slot), ++number);
        // The layout's slots only mark positions. All of them go, including those that nobody has
        // filled.
        for (int i = 1; i <= kSlots; ++i) hideChildNode(node_, look_.slot + std::to_string(i));
        drawSpell();
    }

    // Takes the lowest-numbered bench place that is still there, whichever hero comes, and removes
    // it, so the next newcomer finds the one after it. If none is left, no panel is added.
    void seat(BlockChar& hero) {
        for (int number = 1; number <= kSlots; ++number) {
            Node* place = getChild(node_, look_.bench + std::to_string(number));
            if (!place) continue;
            addHero(hero, place->position);
            return place->remove();
        }
    }

 private:
    Vec2 slotPos(int number) const { return getChildPos(node_, look_.slot + std::to_string(number)); }

    void addHero(BlockChar& hero, Vec2 place) {
        StatusInfo* panel = node_->add(StatusInfo::create(&hero, place), 1);
        side_.statusPanels.push_back(panel);
        // The size already counts the new panel, so the first one is number 1, and a newcomer to a
        // side with three becomes number 4.
        panel->name = look_.hero + std::to_string(side_.statusPanels.size());
        panel->updateSkillGauge(true);
        hero.statusPanel = panel;
    }

    /// The opponent's remain a secret.
    void addBench(const HeroInfo& hero, Vec2 place, int number) {
        const std::string picture = side_.isPlayer() ? heroPicture(hero.heroId, ThumSize::Large)
                                                     : "GUI_resource/INGAME_GUI/ingame_common/cha_thum_hidden.png";
        Node* bench = node_->add(make(), 1);
        bench->name = look_.bench + std::to_string(number);
        bench->position = place;
        Sprite* portrait = addSprite(bench, picture, {}, 0, Align::Centre);
        if (!portrait) return;
        portrait->scale = {0.7f, 0.7f};
        // The level would give the opponent's hero away as much as the portrait, so only the
        // player's side gets the label.
        if (!side_.isPlayer()) return;
        const TextStyle letters{.font = JsonTable::getLocalFontName(), .outline = TextStyle::Outline{kBlack}};
        addLabel(bench, shortLevelText(hero.level), letters, getPos(portrait, Spot::Bottom) + Vec2{0, 10}, 1,
                 Align::Top);
    }

    void drawSpell() {
        // The layout's node lends the button its position and scale. It is hidden even for a side
        // without a spell, which then shows no button and no level.
        Node* place = hideChildNode(node_, look_.spell);
        const Spell* spell = side_.spell.get();
        setChildVisible(node_, look_.spellLevel, spell != nullptr);
        if (!place || !spell) return;
        // Only the player's own spell in a live battle answers a click; the opponent's and those
        // in a replay get an empty callback.
        const bool isOurs = side_.isPlayer() && !stage().isReplay();
        side_.spell->button = addSpellButton(node_, *spell, isOurs ? onClickSpell : Callback{}, place->position);
        if (side_.spell->button) side_.spell->button->scale = place->scale;
        side_.disableSpell();
        setTextOfChildNode(node_, look_.spellLevel, shortLevelText(spell->spellInfo.level));
        setChildZOrder(node_, look_.spellLevel, 1);
    }

    TeamInfo& side_;
    const PanelLook& look_;
    Node* const node_;
};

// --- a replay's speed ---

constexpr std::array kSpeeds{1, 2, 4};

/// Each press goes on to the next speed, and from the last to the first.
void setSpeed(Weak<Node> bar, size_t step) {
    Clock::main().speed = static_cast<float>(kSpeeds[step]);
    // There is a button for each speed, and only that of the current one is visible and enabled.
    // At step 1 the speed is 2 and its button leads to step 2, speed 4; from there (2 + 1) % 3
    // leads back to step 0, speed 1.
    for (size_t i = 0; i < kSpeeds.size(); ++i) {
        const std::string name = format("Button_speed_%d", kSpeeds[i]);
        setChildVisible(bar, name, i == step);
        setChildEnabled(bar, name, i == step);
        setCallbackOfUIButton(bar, name, [bar, step] { setSpeed(bar, (step + 1) % kSpeeds.size()); });
    }
}

// --- whose turn it is ---

void tellTurn(Node* text) {
    setTextOfChildNode(text->parent(), kTurn,
                       localText("Ingame_Lang", teams().isPlayerTurnNow() ? "YOUR_TURN_NOW" : "OPPONENT_TURN_NOW"));
}

// A text that is showing stays for 1 second, fades for 0.5 and is away for 10, so it starts to
// return after about 11.5 seconds. A hidden one only waits the 10.
Act hint(Weak<Node> text) {
    if (text->visible) {
        tellTurn(text);  // which may have passed on since
        co_await wait(1);
        co_await fadeOut(text, 0.5f);
        text->visible = false;
    }
    co_await wait(10);
    tellTurn(text);
    text->visible = true;
    co_await fadeIn(text, 0.1f);
}

}  // namespace

void drawTopUIBattle(Node& layer, const Callback& onShown) {
    TeamInfo &ours = *teams().getPlayerTeamInfo(), &theirs = *teams().getTesselLeagueEnemyTeamInfo();
    // Takes away an earlier bar too, so that the name given below finds just one.
    layer.removeChildren();
    Node* bar = playCSNodeAni(barLook().layout, "hero_box_in", [onShown](Node*, const TimelinePtr&) { onShown(); });
    if (!bar) return;
    bar->name = kBar;
    centre(layer.add(bar));
    for (const char* text : {"f_Text_opponent_turn_1", "f_Text_your_turn_1", "FileNode_1", "FileNode_2",
                             "f_Text_timer_time", "myTimer", "opponentTimer"}) {
        hideChildNode(bar, text);
    }
    // The sparks loop inside the timers hidden above, and so are already running when a timer is
    // made visible.
    for (const char* timer : {"myTimer", "opponentTimer"}) {
        playChildCSNode(bar, {timer, "FileNode_2"}, "Ingame_Node/fx_gague_timer_spark.csb", true);
    }
    setTextOfChildNode(bar, "nl_Text_tropy_num", theirs.trophy);
    setTextOfChildNode(bar, "Text_opponent_nick", theirs.nick);
    SidePanel(bar, ours).draw();
    SidePanel(bar, theirs).draw();

    // The board in play has to exist by now, since the exit and chat buttons open their popups in
    // its popup node.
    Node* popups = currentBoard()->sceneNodes.popup;
    setCallbackOfUIButton(bar, "Button_exit", [popups] { showExitLeaguePopup(*popups); });
    if (stage().isReplay()) {
        setTextOfChildNode(bar, "nl_Text_tropy_num_0", ours.trophy);
        setTextOfChildNode(bar, "Text_opponent_nick_0", ours.nick);
        // Starts a replay at normal speed and binds the speed buttons. The chat button is bound
        // only in a live battle.
        return setSpeed(bar, 0);
    }
    bindChatButton(find<Widget>(bar, "Button_chat"), *popups);
}

void seatNewcomer(Node& layer, BlockChar& hero) {
    // The hero's team picks the panel, so it has to be set before this call.
    SidePanel(getChild(&layer, kBar), *hero.team).seat(hero);
}

void hideTopUIBattle(Node& layer) {
    Node* bar = getChild(&layer, kBar);
    if (!bar) return;
    // With the text gone, updateCurrentTurnText finds nothing, and touches during the way out
    // start no new hint.
    if (Node* turn = getChild(bar, kTurn)) turn->remove();
    playAni(bar, Layouts::main().load(barLook().layout).timeline, "hero_box_out");
}

void updateCurrentTurnText(Node& layer) {
    Node* text = getChild(&layer, {kBar, kTurn});
    // A visible text with a hint still running is just coming or going and is left to finish. In
    // any other case a touch starts the hint anew: a hidden text waits its ten seconds again, and
    // one that has fully come in is taken away.
    if (text && !(text->visible && text->isRunning("hint"))) text->run(hint(text), "hint");
}

}  // namespace RV
