#include "Classes/InGame/Block/Heroes.h"

#include <map>

#include "Classes/InGame/Block/BlockBase.h"

namespace RV {

namespace {

const std::map<int, std::unique_ptr<BlockBase> (*)()> kHeroes{};

}  // namespace

std::unique_ptr<BlockBase> makeHero(int heroId) {
    const auto found = kHeroes.find(heroId);
    return found == kHeroes.end() ? nullptr : found->second();
}

}  // namespace RV
