/*
 * Keeps the looks of the heroes in one table and hands out copies. heroLook turns a hero's number,
 * counted from 1, into a row and, for skins above 1, tints clothes and hair with two colours from
 * a short list. The place in the table is what binds a look to its hero, and the drawings in
 * HeroForms.cpp ask for fixed numbers such as 17, 20 or 42.
 */
#include "host/art/Figure.h"
#include "host/art/Palette.h"

namespace art {

namespace {

// kBlack is a dark violet, not pure black. kIndigo, kOrange, kCyan, kPink and kBlack also tint the
// skins in heroLook, so a change to them shows there too.
constexpr Color kPale = hex(0xf0e4f2), kTan = hex(0xe0a878), kBrown = hex(0x9c6644), kBlack = hex(0x4a4263),
                kBlond = hex(0xffd75e), kChestnut = hex(0x8e5434), kGinger = hex(0xf08a3c), kSilver = hex(0xd6deea),
                kPink = hex(0xff8fc0), kCyan = hex(0x4ed0e0), kOrange = hex(0xff9838), kBone = hex(0xf6efe2),
                kSteel = hex(0xb4c4d6), kMoss = hex(0x8ccf5a), kIndigo = hex(0x5a5fd6);

// Row n, counted from 1, is hero n. New heroes go at the end: a row put in between would shift
// those after it, and the golden king in HeroForms.cpp, made from 17, would become another hero.
// The fields are kind, clothes, hair, hair colour, hat, item and skin; a row that stops after the
// item keeps Look's own skin. Items are words for symbols, so their spelling matters: "lighting"
// is listed in that form in Items.cpp.
constexpr Look kHeroes[] = {
    {Kind::Human, kRed, Hair::Spiky, kChestnut, Hat::Band, "sword"},
    {Kind::Human, kGreen, Hair::Short, kBlond, Hat::Feather, "bow"},
    {Kind::Human, kPurple, Hair::Long, kSilver, Hat::Wizard, "staff"},
    {Kind::Human, kOrange, Hair::Short, kGinger, Hat::Goggles, "bomb"},
    {Kind::Human, kBlue, Hair::None, kBlack, Hat::Helmet, "shield"},
    {Kind::Human, kIndigo, Hair::Spiky, kBlack, Hat::Mask, "sword", kTan},
    {Kind::Human, kRed, Hair::Long, hex(0xd83a5c), Hat::Bow, "cannon"},
    {Kind::Human, kPink, Hair::Tails, kPink, Hat::Halo, "heal"},
    {Kind::Human, engine::kWhite, Hair::Slick, kBlack, Hat::Band, "", kTan},
    {Kind::Human, kCyan, Hair::Spiky, kBlond, Hat::None, "bow"},
    {Kind::Human, kBlue, Hair::Tails, kCyan, Hat::Bow, "water"},
    {Kind::Human, kPurple, Hair::Curly, kBlond, Hat::TopHat, "cannon"},
    {Kind::Human, kGold, Hair::Short, kChestnut, Hat::Crown, "shield", kTan},
    {Kind::Human, kCyan, Hair::Long, kBlack, Hat::Turban, "sword", kBrown},
    {Kind::Human, kRed, Hair::Short, kBlond, Hat::Hood, "apple"},
    {Kind::Human, engine::kWhite, Hair::Long, kPurple, Hat::Goggles, "potion"},
    {Kind::Skull, kPurple, Hair::None, kGreen, Hat::Crown, "staff", kBone},
    {Kind::Spirit, kOrange, Hair::None, hex(0xffc23a), Hat::None, "fire", hex(0xff6a3a)},
    {Kind::Robot, kSteel, Hair::None, kRed, Hat::None, "rocket", kSteel},
    {Kind::Dragon, kRed, Hair::None, kGold, Hat::None, "fire", hex(0x48b89a)},
    {Kind::Human, kSteel, Hair::Slick, kCyan, Hat::Goggles, "lighting", kPale},
    {Kind::Monkey, kGold, Hair::None, kBrown, Hat::Turban, "leaf", kBrown},
    {Kind::Human, kBlack, Hair::Mohawk, kRed, Hat::None, "bomb", kTan},
    {Kind::Human, hex(0xfff2c4), Hair::Long, kBlond, Hat::Halo, "note"},
    {Kind::Wolf, kBlue, Hair::None, kWood, Hat::Cap, "meat", hex(0xc99a6a)},
    {Kind::Human, kGreen, Hair::Long, kBlack, Hat::Band, "leaf", kBrown},
    {Kind::Human, kPink, Hair::Curly, kGinger, Hat::Bow, "card"},
    {Kind::Human, kBlack, Hair::Slick, kBlack, Hat::None, "heart", kPale},
    {Kind::Panda, kGreen, Hair::None, kBlack, Hat::None, "leaf", engine::kWhite},
    {Kind::Human, kBlack, Hair::Mohawk, kPink, Hat::None, "note"},
    {Kind::Skull, kBlack, Hair::None, kRed, Hat::Hood, "skull", kBone},
    {Kind::Human, kOrange, Hair::Curly, kCyan, Hat::TopHat, "potion"},
    {Kind::Human, engine::kWhite, Hair::Long, kBlack, Hat::Band, "sword", kPale},
    {Kind::Mummy, kWood, Hair::None, kGreen, Hat::TopHat, "pumpkin", hex(0xefe0bc)},
    {Kind::Tree, kGreen, Hair::None, kGreen, Hat::Leaf, "mushroom", hex(0xb98352)},
    {Kind::Human, hex(0x6a4fb0), Hair::Spiky, engine::kWhite, Hat::Goggles, "poison"},
    {Kind::Human, kRed, Hair::Tails, kBlue, Hat::None, "lighting"},
    {Kind::Human, kIndigo, Hair::Long, kPurple, Hat::Wizard, "star"},
    {Kind::Human, kRed, Hair::Curly, kBlond, Hat::Crown, "card", kPale},
    {Kind::Ogre, kWood, Hair::None, kBlack, Hat::None, "meat", kMoss},
    {Kind::Human, kRed, Hair::Short, kGinger, Hat::Band, "gold", kTan},
    {Kind::Human, kWood, Hair::Short, kSilver, Hat::TopHat, "bow", kPale},
    {Kind::Human, kOrange, Hair::Slick, kBlack, Hat::Goggles, "bomb"},
    {Kind::Human, engine::kWhite, Hair::Curly, engine::kWhite, Hat::Crown, "lighting", kTan},
    {Kind::Robot, kGold, Hair::None, kBlue, Hat::None, "setting", kGold},
    {Kind::Human, kCyan, Hair::Short, kBlack, Hat::Turban, "ring", kBrown},
    {Kind::Lion, kBlue, Hair::None, kGinger, Hat::None, "meat", hex(0xffcf7a)},
    {Kind::Human, kGreen, Hair::Mohawk, kGreen, Hat::None, "skull", kBrown},
    {Kind::Monkey, kRed, Hair::None, kBrown, Hat::Band, "staff", kGinger},
    {Kind::Ogre, kPurple, Hair::Mohawk, kBlack, Hat::Horns, "hammer", hex(0x9c8cf0)},
    {Kind::Golem, kSteel, Hair::None, kOrange, Hat::None, "hammer", hex(0xa7a3b8)},
    {Kind::Human, kPink, Hair::Tails, kBlond, Hat::Cap, "gem"},
    {Kind::Human, kMoss, Hair::None, kBlack, Hat::Helmet, "rocket", kTan},
    {Kind::Human, kOrange, Hair::Spiky, kRed, Hat::Helmet, "rocket"},
    {Kind::Human, kCyan, Hair::Tails, kGinger, Hat::Goggles, "rocket"},
    {Kind::Human, kGreen, Hair::Slick, kGreen, Hat::TopHat, "box"},
};
constexpr int kHeroCount = std::size(kHeroes);

}  // namespace

// Number 0 gives the first hero, as 1 does, and numbers past the end start over: with 56 rows, 57
// is hero 1 again. Skins up to 1 are the plain look.
Look heroLook(int id, int skin) {
    Look look = kHeroes[std::max(id - 1, 0) % kHeroCount];
    constexpr Color kSkins[] = {kIndigo, kOrange, kCyan, kPink, kBlack};
    if (skin > 1) {
        // The two indices differ by 2 in a list of five, so clothes and hair never get the same
        // tint. Hero 1 in skin 2 takes 3 % 5 = 3, pink, for the clothes and 5 % 5 = 0, indigo, for
        // the hair.
        look.cloth = mix(look.cloth, kSkins[(skin + id) % std::size(kSkins)], 0.8f);
        look.hairColor = mix(look.hairColor, kSkins[(skin + id + 2) % std::size(kSkins)], 0.6f);
    }
    return look;
}

}  // namespace art
