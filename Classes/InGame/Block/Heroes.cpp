#include "Classes/InGame/Block/Heroes.h"

#include <map>

#include "Classes/InGame/Block/Hero/1.Warrior/HeroWarrior.h"
#include "Classes/InGame/Block/Hero/2.Archer/HeroArcher.h"
#include "Classes/InGame/Block/Hero/3.Wizard/HeroWizard.h"

namespace RV {

namespace {

template <class Hero>
std::unique_ptr<BlockBase> fresh() {
    return std::make_unique<Hero>();
}

const std::map<int, std::unique_ptr<BlockBase> (*)()> kHeroes{
    {1, fresh<HeroWarrior>},
    {2, fresh<HeroArcher>},
    {3, fresh<HeroWizard>},
};

}  // namespace

std::unique_ptr<BlockBase> makeHero(int heroId) {
    const auto found = kHeroes.find(heroId);
    return found == kHeroes.end() ? fresh<HeroWarrior>() : found->second();
}

}  // namespace RV
