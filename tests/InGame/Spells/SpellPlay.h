/*
 * Sets up a battle for spell tests: it writes a table with a single level, loads it, hands the
 * spell to the chosen side and makes it that side's turn. Tests cast through spell() and read the
 * outcome from the units, which all start with 1000 hp so that damage shows as a plain difference.
 */
#pragma once

#include "Classes/InGame/Block/BlockChar.h"
#include "Classes/InGame/Spell/Spell.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Util/JsonTable.h"
#include "engine/system/Files.h"
#include "tests/InGame/BattleTest.h"

/// A battle in which a side has a spell, as strong as the test says.
struct SpellPlay : BattleTest {
    SpellPlay(const std::string& rows, int spellId, int atk, float param, int teamId = 1)
        : BattleTest(rows), side(*RV::teams().getTeamInfo(teamId)) {
        const std::string table = kx::format("LevelupSpell_%d", spellId);
        engine::Files::write(folder_ + "spell.json",
                             kx::format(R"({"data": [{"LV": 1, "ATK": %d, "SK_PARAM_01": %f}]})", atk, param));
        engine::Files::main().addSearchPath(folder_ + "");
        kx::JsonTable::getInstance()->loadFromFile("spell.json", table, "LV");
        side.spell = RV::Spell::create(spellId);
        side.spell->teamInfo = &side;
        side.spell->spellInfo.spellId = spellId;
        RV::teams().currentTeamId = teamId;
        for (RV::BlockBase* unit : RV::teams().getAllTeamUnits()) unit->hp = unit->maxHp = 1000;
    }
    RV::Spell& spell() { return *side.spell; }
    // The cell must hold a BlockChar; neither an empty cell nor a block is caught here.
    RV::BlockChar& hero(int place) const { return static_cast<RV::BlockChar&>(*at(place)); }

    // Refers to the team manager's own entry, so the game sees what a test changes here.
    RV::TeamInfo& side;

 private:
    TempFolder folder_;
};
