/*
 * Fills a season's champions from JSON. A place that is absent or no object keeps what its
 * RankInfo held before.
 */
#include "Classes/Data/RankInfo.h"

#include <utility>

namespace RV {

void ChampionsInfo::set(const JSON::Value& value) {
    season = JSON::getInt(value, "season");
    for (auto [place, info] : {std::pair("first", &first), {"second", &second}, {"third", &third}}) {
        if (const JSON::Value* member = JSON::find(value, place); member && member->IsObject()) info->set(*member);
    }
}

}  // namespace RV
