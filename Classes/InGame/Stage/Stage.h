#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "Classes/InGame/Stage/Room.h"
#include "Classes/InGame/Stage/StageGimic.h"
#include "Classes/InGame/Stage/UnitStore.h"
#include "Classes/Util/Protocol.h"
#include "Classes/Util/Singleton.h"
#include "engine/system/RapidJson.h"

namespace RV {

class TeamManager;

/// Game modes. The numbers are part of the battle protocol.
enum class StageMode {
    None = 0,
    Duel = 1,
    League = 2,
    Points = 3,
    Training = 4,
    Friendly = 5,
    Raid = 6,
    Adventure = 7,
    Tutorial = 8,
    TutorialBattle = 9,
    TutorialPractice = 10,
    Replay = 11,
};

/// Damage that heroes took in echoing areas, until it strikes again.
struct AreaDamage {
    float rate;
    int damage;
    Weak<BlockBase> unit;
};

/// The battle as a whole: its mode, its rooms and the one in play, turns and score. There is one at a time, and a new
/// one after each battle: nobody keeps the pointer across a scene change.
class Stage : public kx::Singleton<Stage> {
 public:
    Stage();
    ~Stage();

    // --- chosen before a battle; loading leaves these alone ---
    StageMode mode = StageMode::None;
    int battleType = 1;
    int stageId = 0;
    bool tutorial = false;
    bool aiPlaysBoth = false;  // a training battle to watch

    // --- from the stage file ---
    int bgImage = 1, bgm = 1;
    std::vector<int> items;
    int maxScore = 1000, turnLimit = 10, teamCount = 1, playerTeamId = 1;

    // --- the battle so far ---
    int turnCount = 0, score = 0;
    int lastTurnMark = 7;
    Weak<BlockBase> itemHero;  // made by an item, for one action
    std::vector<AreaDamage> areaDamageRecords;
    bool keepAreaDamage = true;
    bool tutorialSkillPopup = false;
    std::array<bool, 2> showSkillGuide{true, false}, showSpellGuide{true, false};
    bool buffItemUsable = true;

    UnitStore units;

    // --- loading ---
    /// Without a playable stage in the file there are no rooms; one line of the log tells why.
    void load(const std::string& fileName);
    const std::string& fileName() const { return fileName_; }
    /// The same stage from the start.
    void reset();
    void clear();
    /// Back to the first room, with all turns.
    void init();

    // --- rooms ---
    void enter(Room& room) { currentRoom_ = &room; }
    /// The player's heroes go on to the next room, which then begins. Takes some seconds.
    void moveToNextRoom();
    Room* getCurrentRoom() const { return currentRoom_; }
    Board* getCurrentBoard() const { return currentRoom_ ? &currentRoom_->board : nullptr; }
    const std::vector<std::unique_ptr<Room>>& rooms() const { return rooms_; }
    int getRoomCount() const { return static_cast<int>(rooms_.size()); }
    bool isLastRoom() const { return currentRoom_ && currentRoom_->index == getRoomCount(); }
    const Mission* getMission(int index) const;  // from 1
    Gravity getGravity() const { return currentRoom_ ? currentRoom_->gravity : Gravity::Down; }

    // --- mode ---
    bool isAdventure() const;
    bool isTesselLeague() const;
    bool isPVPMode() const;
    bool isTraining() const;
    bool isFriendlyMatch() const { return mode == StageMode::Friendly; }
    bool isReplay() const { return mode == StageMode::Replay; }

    // --- size of a league battle ---
    void setBattleTypeByTierId(int tierId) { battleType = fieldsFourHeroes(tierId) ? 3 : 2; }
    int getBattleHeroCount() const;
    int getBattleFieldHeroCount() const;
    std::string getBattleMapName() const;

    // --- items and buttons of the top bar ---
    bool canUseHealItem() const;
    bool canUseSPItem() const;
    bool canUseShieldItem() const;
    void enablePauseBtn();
    void disablePauseBtn();
    void enableItemBtn();
    void disableItemBtn();

    /// Places what the stage's schedules hold for this turn. True: the round begins again by itself afterwards.
    bool checkAndMakeGimic();

 private:
    Act changeRoom(Room& from, Room& to);
    void build();
    void dropRooms();

    std::string fileName_;
    rapidjson::Document document_;
    std::vector<std::unique_ptr<Room>> rooms_;
    std::vector<StageGimic> schedules_;
    Room* currentRoom_ = nullptr;
    std::shared_ptr<TeamManager> teams_;  // lives at least as long as the units that its sides list
};

inline Stage& stage() {
    return *Stage::getInstance();
}

}  // namespace RV
