#include "Classes/InGame/Block/Reach.h"
#include "host/art/Drawings.h"
#include "host/art/Palette.h"

namespace art {

namespace {

/// On the screen, where y points down.
Vec2 wayOf(RV::Step step) {
    return {static_cast<float>(step.x), static_cast<float>(-step.y)};
}

/// A hero with so many cells around it, and those that are hit.
void field(Painter& paint, int side, const std::vector<RV::Step>& hits) {
    Painter inner = paint.at({0, 0}, paint.size().height / 100);
    const float cell = 96.0f / static_cast<float>(side);
    const auto draw = [&](RV::Step at, Color color) {
        inner.toy(roundBox(wayOf(at) * cell, {cell * 0.8f, cell * 0.8f}, cell * 0.2f), color, 2);
    };
    for (int x = -side / 2; x <= side / 2; ++x) {
        for (int y = -side / 2; y <= side / 2; ++y) draw({x, y}, hex(0xcfc6e0));
    }
    for (const RV::Step hit : hits) draw(hit, kRed);
    draw({0, 0}, kBlue);
}

void classReach(Painter& paint, const Name& name) {
    field(paint, 5, RV::reachOfClass(name.number(0)));
}

template <class Test>
std::vector<RV::Step> comboSteps(Test isMeant) {
    std::vector<RV::Step> steps;
    const auto combo = std::find_if(RV::kCombos.begin(), RV::kCombos.end(), isMeant);
    if (combo == RV::kCombos.end()) return steps;
    for (const RV::Dir dir : combo->dirs) steps.push_back(RV::kSteps[dir]);
    return steps;
}

void comboReach(Painter& paint, const Name& name) {
    if (name.numbers.empty()) return void(drawSymbol(paint, name, paint.size().height));  // how strong it is
    field(paint, 3, comboSteps([&](const RV::ComboKind& combo) { return combo.type == name.number(0); }));
}

/// Points from the hero to each cell that its combo hits. The name ends like that of the effect.
void comboWays(Painter& paint, const Name& name) {
    const auto steps = comboSteps(
        [&](const RV::ComboKind& combo) { return name.stem.ends_with(combo.sign) || name.stem.ends_with(combo.blow); });
    for (const RV::Step step : steps) {
        const Vec2 way = wayOf(step), ahead = way * (1 / way.length()), side{ahead.y, -ahead.x}, middle = way * 54;
        paint.toy(polygon({middle + ahead * 13, middle - ahead * 8 + side * 14, middle - ahead * 8 - side * 14}),
                  kYellow);
    }
}

constexpr Family kFamilies[] = {
    {"class atk m", {64, 64}, classReach},
    {"class atk", {100, 100}, classReach},
    {"icon combo", {52, 52}, comboReach},
    {"ways combo", {160, 160}, comboWays},
};

}  // namespace

const Family* reachFamily(const Name& name) {
    return find(kFamilies, name);
}

}  // namespace art
