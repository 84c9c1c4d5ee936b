#include "Classes/InGame/Block/Heroes.h"

#include <map>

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

template <class Hero>
std::unique_ptr<BlockBase> fresh() {
    return std::make_unique<Hero>();
}

// One hero a line.
// clang-format off
const std::map<int, std::unique_ptr<BlockBase> (*)()> kHeroes{
    {1, fresh<HeroWarrior>},
    {2, fresh<HeroArcher>},
    {3, fresh<HeroWizard>},
    {4, fresh<HeroBomber>},
    {5, fresh<HeroTanker>},
    {6, fresh<HeroAssassin>},
    {7, fresh<HeroGunner>},
    {8, fresh<HeroSupporter>},
    {9, fresh<HeroRedbelt>},
    {10, fresh<HeroLuke>},
    {11, fresh<HeroAryAndMory>},
    {12, fresh<HeroLouis>},
    {13, fresh<HeroTeo>},
    {14, fresh<HeroPersia>},
    {15, fresh<HeroRed>},
    {16, fresh<HeroDrJane>},
    {17, fresh<HeroSkullKing>},
    {18, fresh<HeroEfreet>},
    {19, fresh<HeroD3000>},
    {20, fresh<HeroRagoon>},
    {21, fresh<HeroFutureMan>},
    {22, fresh<HeroShangrila>},
    {23, fresh<HeroHector>},
    {24, fresh<HeroAriel>},
    {25, fresh<HeroPitbull>},
    {26, fresh<HeroAmazon>},
    {27, fresh<HeroJuliana>},
    {28, fresh<HeroVampireX>},
    {29, fresh<HeroBaobao>},
    {30, fresh<HeroNicole>},
    {31, fresh<HeroGrimm>},
    {32, fresh<HeroParty>},
    {33, fresh<HeroYuki>},
    {34, fresh<HeroGogoing>},
    {35, fresh<HeroNamu>},
    {36, fresh<HeroDrNox>},
    {37, fresh<HeroMagneticGirl>},
    {38, fresh<HeroTana>},
    {39, fresh<HeroTrumpQueen>},
    {40, fresh<HeroBrute>},
    {41, fresh<HeroPunchTony>},
    {42, fresh<HeroA_Hellsing>},
    {43, fresh<HeroAgentO>},
    {44, fresh<HeroZeus>},
    {45, fresh<HeroAnton>},
    {46, fresh<HeroZard>},
    {47, fresh<HeroRoarhead>},
    {48, fresh<HeroMandow>},
    {49, fresh<HeroUkong>},
    {50, fresh<HeroOrga>},
    {51, fresh<HeroTitan>},
    {52, fresh<HeroKiko>},
    {53, fresh<HeroEgor>},
    {54, fresh<HeroRocketRider>},
    {55, fresh<HeroRami>},
    {56, fresh<HeroMrGreen>},
};
// clang-format on

}  // namespace

std::unique_ptr<BlockBase> makeHero(int heroId) {
    const auto found = kHeroes.find(heroId);
    return found == kHeroes.end() ? fresh<HeroWarrior>() : found->second();
}

}  // namespace RV
