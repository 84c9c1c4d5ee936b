/*
 * Pays, grants and shows what an account owns. Rewards of different kinds pass through gain, which
 * changes the account and builds the reply; openChest only picks its rewards and hands them over.
 * Hearts and keys aren't counted up by a timer: Growing stores a count and a time, and works out
 * the present number from the clock whenever it is asked.
 */
#include "host/server/Goods.h"

#include <algorithm>

#include "host/server/Collection.h"
#include "host/server/Season.h"
#include "host/server/Tables.h"
#include "host/server/Time.h"

namespace server {

namespace {

int expForLevel(int level) {
    return row("HeroExp", level)["EXP"];
}

void addExp(Json& me, int more) {
    const int highest = rows("HeroExp").rbegin()->first;
    int exp = int(me["exp"]) + more, level = me["level"];
    // Each level uses up its own amount: with 100 for level 1 and 150 for level 2, 290 points lead
    // to level 3 with 40 left.
    for (; level < highest && exp >= expForLevel(level); ++level) exp -= expForLevel(level);
    // Matters at the highest level, where the bar stays full instead of growing on.
    me["exp"] = std::min(exp, expForLevel(level));
    me["level"] = level;
}

/// One time in three it is any of the grade, else one whom the player has. So the last ones take long. Whoever can't
/// rise any more gets no pieces, as long as there is somebody else.
int anyHeroOf(const Json& me, int grade) {
    std::vector<int> all, rising, owned;
    for (const auto& [id, hero] : rows("Hero")) {
        if (hero["GRADE"] != grade) continue;
        all.push_back(id);
        // canRise judges a hero whom the player lacks as one at level 1.
        if (!canRise(me, kHero, id)) continue;
        rising.push_back(id);
        if (me["heroes"].contains(std::to_string(id))) owned.push_back(id);
    }
    if (rising.empty()) return anyOf(all);
    return anyOf(owned.empty() || randomFrom(1, 3) == 1 ? rising : owned);
}

}  // namespace

void pay(Json& me, int good, int price) {
    require(good == Gold || good == Gems);
    Json& money = me[good == Gold ? "gold" : "cash"];
    require(money >= price, good == Gold ? Refusal::NotEnoughGold : Refusal::NotEnoughGems);
    add(money, -price);
}

Json assets(const Json& me, const Json& more) {
    Json reply{{"exp", me["exp"]},       {"maxExp", expForLevel(me["level"])},
               {"level", me["level"]},   {"gold", me["gold"]},
               {"gem", me["cash"]},      {"cash", me["cash"]},
               {"heart", me["heart"]},   {"heartLastUpdateTime", me["heartLastUpdateTime"]},
               {"sword", kKeys.now(me)}, {"lastSwordUpdateTime", kKeys.next(me)}};
    reply.update(more);
    return reply;
}

Json gain(Json& me, const std::vector<Reward>& rewards) {
    Json shown{{"hero", Json::array()}, {"spell", Json::array()}, {"gold", Json::array()}};
    for (const Reward& reward : rewards) {
        Json more = Json::object();
        switch (reward.type) {
            case HeroPieces:
                shown["hero"].push_back(addPieces(me, kHero, reward.value, reward.pieces));
                // Skips the entry under "gold", where every other kind goes, runes and experience
                // included.
                continue;
            case SpellPieces:
                shown["spell"].push_back(addPieces(me, kSpell, reward.value, reward.pieces));
                continue;
            case Exp:
                addExp(me, reward.value);
                break;
            case Gold:
                add(me["gold"], reward.value);
                break;
            case Gems:
                add(me["cash"], reward.value);
                break;
            case Hearts:
                kHearts.add(me, reward.value);
                break;
            case Keys:
                kKeys.add(me, reward.value);
                break;
            case Rune:
                more["rune"] = addRune(me, reward.value);
                break;
            default:
                require(false);
        }
        shown["gold"].push_back(
            {{"reward", {{"type", reward.type}, {"value", reward.value}}}, {"result", assets(me, more)}});
    }
    return shown;
}

Json gainOne(Json& me, const Reward& reward) {
    // Not for hero or spell pieces, which leave this list empty.
    return gain(me, {reward})["gold"][0];
}

int Growing::now(const Json& me) const {
    const int held = me[count];
    const long grown = (theTime(nullptr) - timeOf(me[changed])) / seconds;
    // With one key and a time 9 hours ago, two have grown, which makes 3, the most. A count above
    // the most stays, and a clock set back takes nothing away.
    return held >= most ? held : static_cast<int>(std::min<long>(most, held + std::max(0L, grown)));
}

std::string Growing::next(const Json& me) const {
    // One key and a time 5 hours ago make 2 keys, and the next one comes 8 hours after that time.
    return timeText(timeOf(me[changed]) + (now(me) - int(me[count]) + 1) * seconds);
}

void Growing::add(Json& me, int number) const {
    const int held = now(me);
    require(held + number >= 0);
    // The next one keeps the time that it has grown so far.
    me[changed] = held >= most ? server::now() : timeText(timeOf(me[changed]) + (held - int(me[count])) * seconds);
    // Has to come last, for the line above still needs the old count. After those 5 hours the time
    // moves on by 4, and the hour left over counts for the next key.
    me[count] = held + number;
}

const Chest& chest(int box) {
    static constexpr Chest chests[] = {
        {5, 0, 0, 0, 0, 200}, {10, 3, 0, 0, 3, 500}, {20, 10, 2, 0, 5, 1500}, {40, 20, 10, 5, 10, 5000}};
    return chests[std::clamp(box, 1, 4) - 1];
}

int goldOf(const Json& me, const Chest& chest) {
    return chest.gold * std::max(1, tierClass(me["tierId"]));
}

Json openChest(Json& me, int box) {
    const Chest& content = chest(box);
    std::vector<Reward> rewards{{Gold, goldOf(me, content)}};
    int grade = 0;
    for (const int pieces : {content.normal, content.rare, content.hero, content.epic}) {
        // Counted even when the chest has none of that grade, so that the four fields keep to
        // grades 1 to 4.
        ++grade;
        if (pieces > 0) rewards.push_back({HeroPieces, anyHeroOf(me, grade), pieces});
    }
    if (content.spell > 0) rewards.push_back({SpellPieces, randomFrom(1, 8), content.spell});
    return gain(me, rewards);
}

}  // namespace server
