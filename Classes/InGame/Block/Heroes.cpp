/*
 * Keeps one table with a row per hero class and answers lookups from it, so that the rest of the
 * game can name a hero by number without knowing its class. Each row pairs the address of the
 * class's look with two plain functions, one that makes the hero and one that lists its gimmicks,
 * so looks and gimmicks can be asked for while no hero exists. A new hero needs its include and a
 * row here; without the row its id finds nothing, and `makeHero` hands out a warrior in its place.
 */
#include "Classes/InGame/Block/Heroes.h"

#include <algorithm>

#include "Classes/InGame/Block/BlockGimic.h"
#include "Classes/InGame/Block/Hero/1.Warrior/HeroWarrior.h"
#include "Classes/InGame/Block/Hero/10.Luke/HeroLuke.h"
#include "Classes/InGame/Block/Hero/11.AryAndMory/HeroAryAndMory.h"
#include "Classes/InGame/Block/Hero/12.Louis/HeroLouis.h"
#include "Classes/InGame/Block/Hero/13.Teo/HeroTeo.h"
#include "Classes/InGame/Block/Hero/14.Persia/HeroPersia.h"
#include "Classes/InGame/Block/Hero/15.Red/HeroRed.h"
#include "Classes/InGame/Block/Hero/16.DrJane/HeroDrJane.h"
#include "Classes/InGame/Block/Hero/17.SkullKing/HeroSkullKing.h"
#include "Classes/InGame/Block/Hero/18.Efreet/HeroEfreet.h"
#include "Classes/InGame/Block/Hero/19.D3000/HeroD3000.h"
#include "Classes/InGame/Block/Hero/2.Archer/HeroArcher.h"
#include "Classes/InGame/Block/Hero/20.Ragoon/HeroRagoon.h"
#include "Classes/InGame/Block/Hero/21.FutureMan/HeroFutureMan.h"
#include "Classes/InGame/Block/Hero/22.Shangrila/HeroShangrila.h"
#include "Classes/InGame/Block/Hero/23.Hector/HeroHector.h"
#include "Classes/InGame/Block/Hero/24.Ariel/HeroAriel.h"
#include "Classes/InGame/Block/Hero/25.Pitbull/HeroPitbull.h"
#include "Classes/InGame/Block/Hero/26.Amazon/HeroAmazon.h"
#include "Classes/InGame/Block/Hero/27.Juliana/HeroJuliana.h"
#include "Classes/InGame/Block/Hero/28.VampireX/HeroVampireX.h"
#include "Classes/InGame/Block/Hero/29.Baobao/HeroBaobao.h"
#include "Classes/InGame/Block/Hero/3.Wizard/HeroWizard.h"
#include "Classes/InGame/Block/Hero/30.Nicole/HeroNicole.h"
#include "Classes/InGame/Block/Hero/31.Grimm/HeroGrimm.h"
#include "Classes/InGame/Block/Hero/32.Party/HeroParty.h"
#include "Classes/InGame/Block/Hero/33.Yuki/HeroYuki.h"
#include "Classes/InGame/Block/Hero/34.Gogoing/HeroGogoing.h"
#include "Classes/InGame/Block/Hero/35.Namu/HeroNamu.h"
#include "Classes/InGame/Block/Hero/36.DrNox/HeroDrNox.h"
#include "Classes/InGame/Block/Hero/37.MagneticGirl/HeroMagneticGirl.h"
#include "Classes/InGame/Block/Hero/38.Tana/HeroTana.h"
#include "Classes/InGame/Block/Hero/39.TrumpQueen/HeroTrumpQueen.h"
#include "Classes/InGame/Block/Hero/4.Bomber/HeroBomber.h"
#include "Classes/InGame/Block/Hero/40.Brute/HeroBrute.h"
#include "Classes/InGame/Block/Hero/41.PunchTony/HeroPunchTony.h"
#include "Classes/InGame/Block/Hero/42.A_Hellsing/HeroA_Hellsing.h"
#include "Classes/InGame/Block/Hero/43.AgentO/HeroAgentO.h"
#include "Classes/InGame/Block/Hero/44.Zeus/HeroZeus.h"
#include "Classes/InGame/Block/Hero/45.Anton/HeroAnton.h"
#include "Classes/InGame/Block/Hero/46.Zard/HeroZard.h"
#include "Classes/InGame/Block/Hero/47.Roarhead/HeroRoarhead.h"
#include "Classes/InGame/Block/Hero/48.Mandow/HeroMandow.h"
#include "Classes/InGame/Block/Hero/49.Ukong/HeroUkong.h"
#include "Classes/InGame/Block/Hero/5.Tanker/HeroTanker.h"
#include "Classes/InGame/Block/Hero/50.Orga/HeroOrga.h"
#include "Classes/InGame/Block/Hero/51.Titan/HeroTitan.h"
#include "Classes/InGame/Block/Hero/52.Kiko/HeroKiko.h"
#include "Classes/InGame/Block/Hero/53.Egor/HeroEgor.h"
#include "Classes/InGame/Block/Hero/54.RocketRider/HeroRocketRider.h"
#include "Classes/InGame/Block/Hero/55.Rami/HeroRami.h"
#include "Classes/InGame/Block/Hero/56.MrGreen/HeroMrGreen.h"
#include "Classes/InGame/Block/Hero/6.Assassin/HeroAssassin.h"
#include "Classes/InGame/Block/Hero/7.Gunner/HeroGunner.h"
#include "Classes/InGame/Block/Hero/8.Supporter/HeroSupporter.h"
#include "Classes/InGame/Block/Hero/9.Redbelt/HeroRedbelt.h"

namespace RV {

namespace {

// Builds the row from the class alone, so a hero fits the table only if it offers `kLook` and
// `gimmicks` as static members under exactly these names. A class that lacks one of them fails to
// compile here, rather than showing up as a gap in the game.
template <class Hero>
constexpr HeroKind row() {
    // The row stores the address of the look and not a copy, and names the two functions without
    // calling them. Building the table therefore makes no hero and no gimmick list; that happens
    // when somebody calls `make` or `gimmicks`.
    return {&Hero::kLook, fresh<Hero>, Hero::gimmicks};
}

// One hero a line.
// clang-format off
constexpr HeroKind kHeroes[]{
    // The rows follow the numbers of the hero folders, which is the order that `all` hands on.
    // Lookups go by the id within the look and not by the position, so moving a row changes
    // listings but not what `find` returns.
    row<HeroWarrior>(),
    row<HeroArcher>(),
    row<HeroWizard>(),
    row<HeroBomber>(),
    row<HeroTanker>(),
    row<HeroAssassin>(),
    row<HeroGunner>(),
    row<HeroSupporter>(),
    row<HeroRedbelt>(),
    row<HeroLuke>(),
    row<HeroAryAndMory>(),
    row<HeroLouis>(),
    row<HeroTeo>(),
    row<HeroPersia>(),
    row<HeroRed>(),
    row<HeroDrJane>(),
    row<HeroSkullKing>(),
    row<HeroEfreet>(),
    row<HeroD3000>(),
    row<HeroRagoon>(),
    row<HeroFutureMan>(),
    row<HeroShangrila>(),
    row<HeroHector>(),
    row<HeroAriel>(),
    row<HeroPitbull>(),
    row<HeroAmazon>(),
    row<HeroJuliana>(),
    row<HeroVampireX>(),
    row<HeroBaobao>(),
    row<HeroNicole>(),
    row<HeroGrimm>(),
    row<HeroParty>(),
    row<HeroYuki>(),
    row<HeroGogoing>(),
    row<HeroNamu>(),
    row<HeroDrNox>(),
    row<HeroMagneticGirl>(),
    row<HeroTana>(),
    row<HeroTrumpQueen>(),
    row<HeroBrute>(),
    row<HeroPunchTony>(),
    row<HeroA_Hellsing>(),
    row<HeroAgentO>(),
    row<HeroZeus>(),
    row<HeroAnton>(),
    row<HeroZard>(),
    row<HeroRoarhead>(),
    row<HeroMandow>(),
    row<HeroUkong>(),
    row<HeroOrga>(),
    row<HeroTitan>(),
    row<HeroKiko>(),
    row<HeroEgor>(),
    row<HeroRocketRider>(),
    row<HeroRami>(),
    row<HeroMrGreen>(),
};
// clang-format on

}  // namespace

// The result points into the table, which lives as long as the program: callers may keep it and
// must not delete it.
const HeroKind* HeroKind::find(int id) {
    // Walks the rows from the top and compares the id in each look. Should two rows share an id,
    // the upper one wins and the lower one is never found this way.
    const auto* hero = std::ranges::find(kHeroes, id, [](const HeroKind& row) { return row.look->id; });
    // A failed search ends one past the last row, which must not be read, so it is turned into
    // null.
    return hero == std::end(kHeroes) ? nullptr : hero;
}

// A view of the table itself, without a copy. It stays valid for the whole run, and its length
// follows the number of rows.
std::span<const HeroKind> HeroKind::all() {
    return kHeroes;
}

std::unique_ptr<BlockBase> makeHero(int heroId) {
    const HeroKind* kind = HeroKind::find(heroId);
    // The warrior stands in for an unknown id, so callers get a hero even then. Whoever must tell
    // an unknown id from a real one has to ask `HeroKind::find` first.
    return kind ? kind->make() : fresh<HeroWarrior>();
}

}  // namespace RV
