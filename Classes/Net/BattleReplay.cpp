/*
 * Asks the server for a stored league battle and plays it through the same queue that a live
 * opponent's packets pass. The link is cleared first; the reply then fills the queue, sets up both
 * sides and starts the stage.
 */
#include "Classes/Net/BattleReplay.h"

#include "Classes/Data/UserInfo.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/MatchSides.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Director.h"

namespace RV {

namespace {

void start(const JSON::Value& record) {
    const JSON::Value none, *blue = JSON::find(record, "blue"), *red = JSON::find(record, "red");
    const JSON::Value* events = JSON::find(record, "event");
    // Checked before anything is changed: a record without both sides starts no battle.
    if (!blue || !red) return;
    link().setAsOffline();
    link().setSeed(JSON::getInt(record, "seed"));
    for (const auto& event : JSON::members(events ? *events : none)) {
        if (event.value.IsString()) link().push(event.value.GetString());
    }

    stage().mode = StageMode::Replay;
    stage().setBattleTypeByTierId(JSON::getInt(*blue, "tierId"));
    // False only when the viewer's nick is that of the red side. A viewer who took no part is
    // treated like blue.
    takeSides(JSON::getStr(*red, "nick") != UserInfo::getInstance()->nick);
    setUpSide(*teams().getTeamInfo(1), *blue, readParty(*blue, "party"));
    setUpSide(*teams().getTeamInfo(2), *red, readParty(*red, "party"));
    // The recorded steps only fit if the random numbers repeat, hence the battle's own seed.
    kx::setSeed(link().getSeed());
    startLeagueStage();
}

}  // namespace

void showBattleReplay(int seq) {
    link().clear();
    const auto onReply = [](int code, const JSON::Value& reply) {
        const JSON::Value* record = JSON::find(reply, "data");
        if (code == 0 && record) start(*record);
    };
    Http::Req::TesselLeague::getReplayData(seq, whileLoading(Director::main().runningScene(), onReply));
}

}  // namespace RV
