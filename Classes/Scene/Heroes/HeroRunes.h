#pragma once

#include "Classes/Data/HeroInfoList.h"
#include "Classes/Scene/Menu/MainMenuScene.h"

/// The runes that a hero wears, and how they get there.
namespace RV {

/// Of a hero, as the server names it.
struct RuneSlot {
    int heroId = 0, type = 0, id = 0;

    /// What is in it. Null when the hero is gone.
    RuneInfo* find() const;
    bool operator==(const RuneSlot&) const = default;
};

/// The page of a hero with all their slots.
void showHeroRunePopup(MainMenuScene& screen, int heroId);
/// The slots of one kind with this one selected, and the runes that fit in. A rune that has just been put there pops
/// in.
void showHeroAtkRunePopup(MainMenuScene& screen, const RuneSlot& slot, bool justAttached = false);

// --- steps (RuneSteps.cpp): each tells about a rune, asks, and then changes the slot ---

/// Leads to the slots of its kind.
void showHeroRuneEditPopup(MainMenuScene& screen, const RuneSlot& slot);
void showHeroRuneDetachPopup(MainMenuScene& screen, const RuneSlot& slot);
/// Puts a rune of the inventory in, for the price of the one that has to leave.
void showHeroRuneAttachPopup(MainMenuScene& screen, const RuneSlot& slot, int seq);
void showHeroRuneSwapPopup(MainMenuScene& screen, const RuneSlot& slot, int seq);

}  // namespace RV
