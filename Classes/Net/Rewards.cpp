/*
 * Puts what a reply grants into the player's records and queues what is to be shown. gainRewards
 * takes the replies apart and passes balances on to updateReward, which stores the server's totals
 * and adds new runes and skins. RewardQueue entries are for display; the amounts in them are never
 * added to a balance here.
 */
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/RuneList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Exchange.h"
#include "Classes/Net/Replies.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Protocol.h"

namespace RV::Http::Res {

namespace {

void gainRune(const JSON::Value& value) {
    RuneList& list = *RuneList::getInstance();
    list.removeRune(JSON::getInt(value, "seq"));  // the list may have brought it before a late answer does
    RuneInfo& rune = list.runes.emplace_back();
    rune.setData(value);
    rune.isNew = true;
    list.updateBadge();
}

// A hero that isn't known is skipped, and a skin already held isn't added twice.
void gainSkin(const JSON::Value& value) {
    HeroInfo* hero = HeroInfoList::getInstance()->get(JSON::getInt(value, "heroId"));
    const int skin = JSON::getInt(value, "skinId");
    if (hero && !contains(hero->skins, skin)) hero->skins.push_back(skin);
}

void gainReward(const JSON::Value& value) {
    if (const JSON::Value* reward = JSON::find(value, "reward")) {
        // The amount is in `value` or, if that is missing, in `num`.
        const int amount = JSON::getInt(*reward, JSON::find(*reward, "value") ? "value" : "num");
        RewardQueue::insertReward(JSON::getInt(*reward, "type"), amount);
    }
    Folds{{"result", updateReward}}(value);
}

/// Pieces of heroes or spells that the player has.
template <class List>
void gainPieces(const JSON::Value& rewards, const char* member, List& list, const char* idName, int rewardType) {
    for (const JSON::Value& element : JSON::elements(rewards, member)) {
        const int id = JSON::getInt(element, idName);
        auto* record = list.get(id);
        if (!record) continue;
        // Saved before setData reads the new count, so that the gain can be told from the two.
        record->prevPiece = record->curPiece;
        record->setData(element);
        record->owned = true;
        RewardQueue::insertReward(rewardType, id);
    }
}

}  // namespace

void updateReward(const JSON::Value& values) {
    UserInfo& user = *UserInfo::getInstance();
    const int levelBefore = user.level;
    const auto readHeart = [&](const JSON::Value& heart) {
        Fields::keep(heart)("heart", user.heart)("heartLastUpdateTime", user.heartLastUpdateTime);
    };
    Fields::keep(values)("exp", user.exp)("maxExp", user.maxExp)("level", user.level);
    // Either name sets the same balance. `keep` leaves a field alone when its member is missing;
    // otherwise a reply with just `gem` would lose it again at `cash`.
    Fields::keep(values)("gold", user.gold)("gem", user.cash)("cash", user.cash);
    Fields::keep(values)("sword", user.sword)("lastSwordUpdateTime", user.lastSwordUpdateTime);
    readHeart(values);
    // `heart` can be a number beside its time or an object that holds both, so both forms are
    // read.
    if (const JSON::Value* heart = JSON::find(values, "heart")) readHeart(*heart);
    Folds{{"rune", gainRune}, {"skin", gainSkin}}(values);
    // Compares with the level from before the fields were read; going from 4 to 6 queues one
    // entry, not two.
    if (user.level > levelBefore) RewardQueue::insertReward(RewardEntry::LevelUp, 0);
}

void queueReward(const JSON::Value& reward) {
    RewardQueue::insertReward(JSON::getInt(reward, "type"), JSON::getInt(reward, "value"));
}

void gainRewards(const JSON::Value& rewards) {
    // In an array each element is a reward by itself. Pieces and gold are looked for just in the
    // object form.
    if (rewards.IsArray()) {
        for (const JSON::Value& reward : rewards.GetArray()) gainReward(reward);
        return;
    }
    gainReward(rewards);
    gainPieces(rewards, "hero", *HeroInfoList::getInstance(), "heroId", Good::HeroPieces);
    gainPieces(rewards, "spell", *SpellInfoList::getInstance(), "spellId", Good::SpellPieces);
    for (const JSON::Value& gold : JSON::elements(rewards, "gold")) {
        Folds{{"reward", queueReward}, {"result", updateReward}}(gold);
    }
}

}  // namespace RV::Http::Res
