/*
 * Brings the player's heroes, runes and spells up to date from the server's answers. Whole lists
 * are read anew, while gains, level-ups and sales change single records found by their id. An
 * answer about a hero or spell that is not in its list is ignored.
 */
#include "Classes/Data/HeroInfoList.h"
#include "Classes/Data/RecordList.h"
#include "Classes/Data/RewardQueue.h"
#include "Classes/Data/RuneList.h"
#include "Classes/Data/SpellInfoList.h"
#include "Classes/Data/UserInfo.h"
#include "Classes/Net/Replies.h"
#include "Classes/Util/Protocol.h"

namespace RV::Http::Res {

namespace {

/// Of a hero or a spell that the player has.
template <class Record>
void levelUpRecord(Record* record, const JSON::Value& value) {
    if (!record) return;
    // Has to come before the reading, which overwrites curPiece. With 30 pieces before and 10 in
    // the reply, prevPiece is 30 and curPiece 10.
    record->prevPiece = record->curPiece;
    Fields read(value);
    read("level", record->level)("cur_piece", record->curPiece)("needed_piece", record->neededPiece);
    read("lvupGold", record->lvupGold);
}

/// Reads the whole list. What only other replies tell stays.
template <class Record, class... Kept>
void renew(std::deque<Record>& list, int Record::*id, const JSON::Value& records, Kept... kept) {
    // A copy, because reading replaces the records that hold the values to keep.
    const std::deque<Record> before = list;
    readArray(records, list);
    for (Record& record : list) {
        // Copies each member named in `kept` from the old record with the same id. A record that
        // is new keeps what it was read with.
        if (const Record* known = findBy(before, id, record.*id)) ((record.*kept = known->*kept), ...);
    }
}

HeroInfo* heroOf(const JSON::Value& value) {
    return HeroInfoList::getInstance()->get(JSON::getInt(value, "heroId"));
}

SpellInfo* spellOf(const JSON::Value& value) {
    return SpellInfoList::getInstance()->get(JSON::getInt(value, "spellId"));
}

}  // namespace

void Heroes::getList(const JSON::Value& heroes) {
    renew(HeroInfoList::getInstance()->heroes, &HeroInfo::heroId, heroes, &HeroInfo::prevPiece, &HeroInfo::inRotation);
}

void Heroes::gain(const JSON::Value& value) {
    HeroInfo* hero = heroOf(value);
    if (!hero) return;
    hero->setData(value);
    // Set after setData(), so they hold whatever the reply says about them.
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
    // Takes out a rune with the same seq first, so an answer that comes twice does not leave two
    // of it.
    list.removeRune(JSON::getInt(rune, "seq"));
    list.runes.emplace_back().setData(rune);
}

void Rune::sell(const JSON::Value& seq) {
    if (seq.IsInt()) RuneList::getInstance()->removeRune(seq.GetInt());
}

// Goes through sell() one by one, so an entry that is no whole number is skipped and the others
// still count.
void Rune::sells(const JSON::Value& seqs) {
    if (!seqs.IsArray()) return;
    for (const JSON::Value& seq : seqs.GetArray()) sell(seq);
}

void Spell::getList(const JSON::Value& spells) {
    renew(SpellInfoList::getInstance()->spells, &SpellInfo::spellId, spells, &SpellInfo::prevPiece);
}

void Spell::gain(const JSON::Value& value) {
    if (SpellInfo* spell = spellOf(value)) spell->owned = spell->unlocked = true;
}

void Spell::pay(const JSON::Value& reply) {
    UserInfo& user = *UserInfo::getInstance();
    Fields(reply)("gold", user.gold)("cash", user.cash);
}

// An unknown spell arrives as null, which levelUpRecord() lets pass.
void Spell::levelUp(const JSON::Value& value) {
    levelUpRecord(spellOf(value), value);
}

}  // namespace RV::Http::Res
