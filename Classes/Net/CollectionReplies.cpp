#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/RuneList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Replies.h"
#include "Classes/Util/Lists.h"
#include "Classes/Util/Protocol.h"

namespace RV::Http::Res {

namespace {

/// Of a hero or a spell that the player has.
template <class Record>
void levelUpRecord(Record* record, const JSON::Value& value) {
    if (!record) return;
    record->prevPiece = record->curPiece;
    Fields read(value);
    read("level", record->level)("cur_piece", record->curPiece)("needed_piece", record->neededPiece);
    read("lvupGold", record->lvupGold);
}

HeroInfo* heroOf(const JSON::Value& value) {
    return HeroInfoList::getInstance()->get(JSON::getInt(value, "heroId"));
}

SpellInfo* spellOf(const JSON::Value& value) {
    return SpellInfoList::getInstance()->get(JSON::getInt(value, "spellId"));
}

}  // namespace

void Heroes::getList(const JSON::Value& heroes) {
    HeroInfoList& list = *HeroInfoList::getInstance();
    // Who is free this week, another reply says.
    std::vector<int> ofWeek;
    for (const HeroInfo& hero : list.heroes) {
        if (hero.inRotation) ofWeek.push_back(hero.heroId);
    }
    readArray(heroes, list.heroes);
    for (HeroInfo& hero : list.heroes) hero.inRotation = contains(ofWeek, hero.heroId);
}

void Heroes::gain(const JSON::Value& value) {
    HeroInfo* hero = heroOf(value);
    if (!hero) return;
    hero->setData(value);
    hero->unlocked = hero->owned = true;
    RewardQueue::insertReward(Good::HeroPieces, hero->heroId);
}

void Heroes::levelUp(const JSON::Value& value) {
    HeroInfo* hero = heroOf(value);
    levelUpRecord(hero, value);
    // Some runes give a part of what the hero has.
    if (hero) hero->updateRuneStatus();
}

void Rune::getList(const JSON::Value& runes) {
    std::vector<RuneInfo>& list = RuneList::getInstance()->runes;
    list.clear();
    readArray(runes, list);
}

void Rune::add(const JSON::Value& rune) {
    RuneList& list = *RuneList::getInstance();
    list.removeRune(JSON::getInt(rune, "seq"));
    list.runes.emplace_back().setData(rune);
}

void Rune::sell(const JSON::Value& seq) {
    if (seq.IsInt()) RuneList::getInstance()->removeRune(seq.GetInt());
}

void Rune::sells(const JSON::Value& seqs) {
    if (!seqs.IsArray()) return;
    for (const JSON::Value& seq : seqs.GetArray()) sell(seq);
}

void Spell::getList(const JSON::Value& spells) {
    SpellInfoList& list = *SpellInfoList::getInstance();
    list.clear();
    readArray(spells, list.spells);
}

void Spell::gain(const JSON::Value& value) {
    if (SpellInfo* spell = spellOf(value)) spell->owned = spell->unlocked = true;
}

void Spell::pay(const JSON::Value& reply) {
    UserInfo& user = *UserInfo::getInstance();
    Fields(reply)("gold", user.gold)("cash", user.cash);
}

void Spell::levelUp(const JSON::Value& value) {
    levelUpRecord(spellOf(value), value);
}

}  // namespace RV::Http::Res
