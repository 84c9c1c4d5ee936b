/*
 * Taps through the prompt for the player's spell: a tap on the button opens it, a tap beside it
 * takes it back, and a tap on the target casts. Taps go through the director's input, so the
 * button's own handler answers them. The tests move the board between its phases, change whose
 * turn it is or remove the enemy to see when the prompt stays shut and when the spell is kept.
 */
#include "Classes/Scene/Battle/SpellPrompt.h"
#include "engine/scene/Director.h"
#include "tests/InGame/Spells/SpellPlay.h"

using namespace RV;

namespace {

/// The player's spell with its button, in a scene.
struct SpellPrompt : SpellPlay {
    explicit SpellPrompt(int id) : SpellPlay("H r E", id, 100, 1) {
        Node* scene = Director::main().runningScene();
        board.sceneNodes.popup = scene->add(make(), 1);
        board.sceneNodes.ui = scene->add(make());
        engine::Button* button = scene->add(make<engine::Button>());
        button->size = {80, 80};
        button->position = kButton;
        button->onClick = [](auto*) { onClickSpell(); };
        spell().button = button;
        pass(0.1f);
    }
    void tap(Vec2 point) {
        Director::main().input.began(1, point);
        Director::main().input.ended(1, point);
    }
    /// What casts the spell once it has been chosen.
    Vec2 target() { return spell().needsTarget() ? board.layer(Layer::Fx)->toWorld(cell(2)->position) : kButton; }
    bool isOpen() const { return !board.sceneNodes.popup->children().empty(); }

    static constexpr Vec2 kButton{580, 100}, kBeside{20, 1000};
};

TEST(SpellPrompt, ATapBesideTakesTheSpellBack) {
    // Both kinds of spell: 5 is cast on a unit, while the others are confirmed on the button
    // itself.
    for (const int id : {1, 4, 5, 8}) {
        SpellPrompt play(id);
        play.tap(play.kButton);
        EXPECT_TRUE(play.isOpen());
        play.tap(play.kBeside);
        EXPECT_FALSE(play.isOpen() || play.side.spellUsed);
        EXPECT_EQ(std::exchange(play.referee.updates, 0), 1) << "the heroes are offered again";

        play.tap(play.kButton);
        play.tap(play.target());
        play.tap(play.target());
        EXPECT_TRUE(play.side.spellUsed);
        play.settle();
        // The board waits for a pick again, so it is the used spell that keeps the prompt shut.
        play.board.waitFor(Board::Play::Pick);
        play.tap(play.kButton);
        EXPECT_FALSE(play.isOpen()) << "there is one a battle";
    }
}

TEST(SpellPrompt, ASpellThatCameTooLateIsNotLost) {
    for (const int id : {1, 5}) {
        SpellPrompt play(id);
        play.tap(play.kButton);
        // The prompt was opened in time, but the board closes before the target is tapped.
        play.board.waitFor(Board::Play::Closed);  // time has run out
        play.tap(play.target());
        EXPECT_FALSE(play.side.spellUsed);
    }
}

TEST(SpellPrompt, ItOpensOnlyForWhoeverMayCast) {
    SpellPrompt play(5);
    play.board.waitFor(Board::Play::Aim);
    play.tap(play.kButton);
    play.board.waitFor(Board::Play::Pick);
    teams().currentTeamId = 2;
    play.tap(play.kButton);
    EXPECT_FALSE(play.isOpen());
    teams().currentTeamId = 1;
    // With the only enemy gone, spell 5 has no unit left to aim at.
    play.at(2)->die();
    play.tap(play.kButton);
    EXPECT_FALSE(play.isOpen()) << "nobody to cast it on";
    EXPECT_FALSE(play.board.sceneNodes.ui->children().empty()) << "which the player is told";
}

TEST(SpellPrompt, AnAIThatFindsNobodySaysSo) {
    SpellPrompt play(5);
    play.at(2)->die();
    play.spell().castSpellForAI();
    bool isTold = false;
    // The message may be gone again by the end of the second, so it is looked for after each of
    // the 60 ticks.
    for (int tick = 0; tick < 60; ++tick) {
        play.pass(1 / 60.0f);
        isTold |= !play.board.sceneNodes.ui->children().empty();
    }
    EXPECT_TRUE(isTold);
}

}  // namespace
