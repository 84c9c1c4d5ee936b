/*
 * Keeps the player's gifts in a list, where seq identifies a gift for finding and removing it.
 */
#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"

namespace RV {

struct GiftInfo {
    int seq = 0;
    std::string title;
    int type = 0, num = 0;
    std::string time;

    void setData(const JSON::Value& value) {
        Fields(value)("seq", seq)("title", title)("type", type)("num", num)("time", time);
    }
};

/// The mailbox.
struct GiftList : Singleton<GiftList> {
    std::vector<GiftInfo> gifts;

    // Null if no gift matches. The pointer leads into the vector, so don't keep it while gifts are
    // added or removed.
    GiftInfo* get(int seq) { return findBy(gifts, &GiftInfo::seq, seq); }
    void remove(int seq) { eraseFirstBy(gifts, &GiftInfo::seq, seq); }
};

}  // namespace RV
