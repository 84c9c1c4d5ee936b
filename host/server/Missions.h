#pragma once

#include "host/server/Call.h"

namespace server {

enum class Quest { WinBattles = 1, VisitGuild = 2, FriendlyMatch = 3, OpenKillBox = 4 };

/// The player did something that may be today's quest.
void countQuest(Json& me, Quest quest);
/// 1 while the quest's reward waits.
int questBadge(const Json& me);

}  // namespace server
