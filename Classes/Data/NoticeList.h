/*
 * Keeps the game's notices in one shared list. Each is filled from a JSON object by setData and is
 * then found or removed by its seq.
 */
#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Engine.h"
#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"

namespace RV {

struct NoticeInfo {
    int seq = 0, type = 0, thum = 0;
    std::string title, msg, link, time;

    void setData(const JSON::Value& value) {
        Fields(value)("seq", seq)("type", type)("thum", thum)("title", title)("msg", msg)("link", link)("time", time);
    }
};

struct NoticeList : Singleton<NoticeList> {
    std::vector<NoticeInfo> notices;

    // Points into the vector, so don't keep the pointer once notices are added or removed.
    NoticeInfo* get(int seq) { return findBy(notices, &NoticeInfo::seq, seq); }
    void remove(int seq) { eraseFirstBy(notices, &NoticeInfo::seq, seq); }
};

}  // namespace RV
