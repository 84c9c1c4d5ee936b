/*
 * Leads a league battle from the search for an opponent to its result. matchData describes the
 * player to the server; onBattleStart sets up both sides, the seed and the stage from its answer;
 * the loading and entering messages then move match_ on to Running. The steps of match_ are
 * ordered, and handlers compare them to ignore messages that come too late. At the end battleOver
 * or giveup tells the battle server, while battleEnd and aiBattleEnd ask for the result over HTTP
 * and go through handOn until it is known.
 */
#include <algorithm>
#include <numeric>

#include "Classes/Data/GameInfo.h"
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/InGame/BattleView.h"
#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/OtherPlayer.h"
#include "Classes/InGame/Rules/EnemyAI.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/MatchSides.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/kxMath.h"
#include "engine/scene/Director.h"

namespace RV {

namespace {

SpellInfo chosenSpell() {
    const int id = UserInfo::getCurrentSpellId();
    const SpellInfo* known = SpellInfoList::getInstance()->get(id);
    // A spell missing from the list still goes out under its id.
    return known ? *known : SpellInfo{.spellId = id};
}

/// The league's team screen keeps the party. Without one that is whole, the account's own is taken.
const std::vector<HeroInfo>& wholeParty() {
    std::vector<HeroInfo>& party = teams().party;
    const auto size = static_cast<size_t>(stage().getBattleHeroCount());
    // Has to be asked before resize, after which any party would look whole. With a size of 4 and
    // a single hero chosen, the party grows to 4 and slots 1 to 4 are filled from the account. A
    // slot whose hero is unknown keeps what it had, and a party that is too long is cut.
    const bool isWhole = party.size() >= size;
    party.resize(size);
    for (size_t i = 0; i < size && !isWhole; ++i) {
        const int heroId = UserInfo::getCurrentPartySlot(static_cast<int>(i) + 1);
        if (const HeroInfo* hero = HeroInfoList::getInstance()->get(heroId)) party[i] = *hero;
    }
    return party;
}

/// An opponent whom this device plays says something now and then, or nothing.
std::vector<int> drawEmoticons() {
    std::vector<int> left{1, 2, 3, 5}, drawn;
    const int chance = random(1, 100);
    // A draw of 95 gives two, 85 gives one, and 80 or less gives none.
    for (int count = chance > 90 ? 2 : chance > 80 ? 1 : 0; count > 0; --count) drawn.push_back(random_slice(left));
    return drawn;
}

/// Among friends the lower tier decides.
void chooseSize(const JSON::Value& opponent) {
    const int tierId = UserInfo::getInstance()->tierId;
    const bool isFriendly = stage().isFriendlyMatch();
    // Each device takes the lower of the two, so both arrive at the same size: with tiers 5 and 3
    // each chooses by 3.
    stage().setBattleTypeByTierId(isFriendly ? std::min(tierId, JSON::getInt(opponent, "tierId")) : tierId);
}

void setUpPlayer(TeamInfo& side) {
    Party party;
    // Each hero is copied, so that the battle does not change the party of the team screen. It is
    // taken as wholeParty left it when the match data was made.
    for (const HeroInfo& hero : teams().party) party.push_back(std::make_shared<HeroInfo>(hero));
    fillSide(side, std::move(party));
    setProfile(side, *UserInfo::getInstance());
    giveSpell(side, chosenSpell());
}

void setUpOpponent(TeamInfo& side, const JSON::Value& player, Party party, bool isPlayedHere) {
    setUpSide(side, player, std::move(party));
    // Without spellTurn or power in the message the side keeps its own values.
    side.aiSpellTurn = JSON::getInt(player, "spellTurn", side.aiSpellTurn);
    side.maxHpRate = static_cast<float>(JSON::getDouble(player, "power", side.maxHpRate));
    if (JSON::find(player, "aiType")) EnemyAI::setAIType(JSON::getInt(player, "aiType"));
    side.useAIEmoticons = isPlayedHere;
    if (isPlayedHere) side.aiEmoticons = drawEmoticons();
}

/// In hundredths of each hero, those on the bench whole. Who wins with the last blow may have none; the server knows the
/// winner by them.
int remainingHp(const TeamInfo& side) {
    const int onField = std::accumulate(side.units.begin(), side.units.end(), 0, [](int sum, const BlockBase* unit) {
        // Whole hundredths, rounded down, and 0 where maxHp is 0. A hero with 350 of 1000 gives
        // 35, one with 1 of 300 gives 0, and two on the bench add 200, 235 in all.
        return sum + (unit->maxHp > 0 ? unit->hp * 100 / unit->maxHp : 0);
    });
    return std::max(1, onField + 100 * static_cast<int>(side.benchHeroInfos.size()));
}

/// The battle ends once the server knows the result.
Http::ResponseCallback handOn(const BattleLink::Gained& done) {
    return whileLoading(Director::main().runningScene(), [done](int code, const JSON::Value&) {
        if (code == 0) return done(*LeagueGains::getInstance());
        if (!Http::LostAnswers::getInstance()->hasUnsentResult()) return done({});  // refused: it brings nothing
        // Each new try gets a fresh handOn, so the player is asked again until the result has
        // arrived or been refused. Only then does done run.
        battleView().showUnsentResult([done] { Http::LostAnswers::getInstance()->sendResultAgain(handOn(done)); });
    });
}

}  // namespace

// --- looking for an opponent ---

JSON::Object NetworkManager::matchData() {
    std::vector<JSON::Object> party;
    for (const HeroInfo& hero : wholeParty()) party.push_back(writeHero(hero));
    const UserInfo& player = *UserInfo::getInstance();
    const SpellInfo spell = chosenSpell();
    JSON::Object data;
    data("party", party)("nick", player.nick)("level", player.level)("emblem", player.emblem);
    data("trophy", player.trophy)("guildId", player.guildId)("guildName", player.guildName);
    data("tier", player.tier)("tierId", player.tierId);
    data("spell", JSON::Object()("id", spell.spellId)("level", spell.level));
    return data;
}

std::string NetworkManager::makeMatchData() {
    return matchData().text();
}

void NetworkManager::matchStart() {
    if (reach(MatchStep::Searching)) emit("matchStart", makeMatchData());
}

void NetworkManager::onBattleStart(const std::string& text) {
    const rapidjson::Document message = JSON::parse(text, "A battle start");
    // A start that comes once the battle is open or further on is dropped, as it would set up the
    // teams anew in the middle of it.
    if (!message.IsObject() || match_ > MatchStep::Loading) return;
    // The null value stands in for missing opponent data, so that the readers below need no check
    // of their own.
    const JSON::Value none, *told = JSON::find(message, "opponentData"), *party = JSON::find(message, "opponentParty");
    const JSON::Value& opponent = told ? *told : none;
    // Comes before chooseSize, which asks whether the match is friendly.
    if (guildMatch_.step != GuildMatch::Idle) stage().mode = StageMode::Friendly;
    seed_ = JSON::getInt(message, "seed", seed_);

    takeSides(JSON::getStr(message, "value") == "blue");
    chooseSize(opponent);
    setUpPlayer(*teams().getPlayerTeamInfo());
    // Without a party in the message the enemy's side is left unfilled.
    if (party && party->IsArray()) {
        const bool isPlayedHere = JSON::getBool(message, "aiBattle");
        setUpOpponent(*teams().getTesselLeagueEnemyTeamInfo(), opponent, readParty(message, "opponentParty"),
                      isPlayedHere);
        if (isPlayedHere) setAsOffline();
    }

    // Seeded after the sides are set up, so that the draws for emoticons cannot shift the numbers
    // of the battle.
    kx::setSeed(seed_);
    reach(MatchStep::Loading);
    tellGuildOfMatch();
    // Cleared directly and only after tellGuildOfMatch has used the seq. setGuildMatch would
    // cancel an open match with the guild just as it begins.
    guildMatch_ = {};
    startLeagueStage();
}

// --- both on their way into the battle ---

void NetworkManager::loadingDone() {
    emit("loadingDone");
}

void NetworkManager::onLoadingDone(const std::string&) {
    // reach comes last, so the step is not taken while the connection or the board is missing.
    if (isConnected() && currentBoard() && reach(MatchStep::Open)) ServerScreens::battle();
}

void NetworkManager::enterInGameScene() {
    emit("onEnterInGameScene");
}

void NetworkManager::onEnterInGameScene(const std::string&) {
    if (match_ != MatchStep::Open) return;
    reach(MatchStep::Running);
    // The battle's time counts from here, when the other player has entered too, and battleOver
    // sends it as elapsedTime.
    beginning_ = {};
    OtherPlayer::join();
}

// --- the other one is gone ---

void NetworkManager::onLostOpponent(const std::string&) {
    if (match_ < MatchStep::Cancelled) showBattleLostOpponentPopup();
}

void NetworkManager::showBattleLostOpponentPopup() {
    // Before the battle is open it is called off, and the popup leads back to the league's home.
    // From Open on it counts as deserted, the connection stays, and OtherPlayer::leave handles the
    // rest.
    reach(match_ < MatchStep::Open ? MatchStep::Cancelled : MatchStep::Deserted);
    tellLoss("NETWORK_LOST_CONNECT_1", [] { getInstance()->onBattleLostOpponentPopup(); });
}

void NetworkManager::onBattleLostOpponentPopup() {
    if (match_ != MatchStep::Cancelled) return OtherPlayer::leave();
    disconnectServer();
    ServerScreens::leagueHome();
}

// --- the end ---

void NetworkManager::battleOver() {
    const TeamInfo *side = teams().getPlayerTeamInfo(), *enemy = teams().getTesselLeagueEnemyTeamInfo();
    JSON::Object result;
    // A side that has not won sends 0 and a winner at least 1, so the two cannot be confused.
    result("remainHP", side && side->hasWon ? remainingHp(*side) : 0)("reversals", teams().reversals);
    result("elapsedTime", static_cast<int>(beginning_.getDiff(false)));
    // Of an opponent whom this device plays the server hears only here.
    if (isOffline_ && side && enemy)
        result("kill", side->killScore)("enemyKill", enemy->killScore)("enemyWon", enemy->hasWon);
    emit("battleOver", result.text());
    reach(MatchStep::Over);
}

void NetworkManager::giveup() {
    emit("giveup");
    reach(MatchStep::Over);
}

/// Over for this player before there is a result: they have given up.
void NetworkManager::battleEnd(Outcome outcome, int kills, const Gained& done) {
    Http::Req::TesselLeague::battleEnd(static_cast<int>(outcome), kills, isBattleOver(), handOn(done));
}

void NetworkManager::aiBattleEnd(Outcome outcome, int kills, const Gained& done) {
    Http::Req::TesselLeague::aiBattleEnd(static_cast<int>(outcome), kills, 0, handOn(done));
}

}  // namespace RV
