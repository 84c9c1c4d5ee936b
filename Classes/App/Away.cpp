#include <algorithm>
#include <utility>

#include "Classes/App/App.h"
#include "Classes/InGame/Stage/Stage.h"
#include "Classes/Net/NetworkManager.h"
#include "Classes/Net/Requests.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/OnScreen.h"
#include "Classes/Util/Sound.h"
#include "engine/scene/Director.h"
#include "engine/system/Settings.h"

namespace RV {

std::optional<TimeFormat> awaySince;

namespace {

constexpr double kLongestAbsence = 1800;  // seconds

/// Where there was no music, none begins afterwards.
bool hadMusic = false;

}  // namespace

void enterBackground() {
    Director::main().stopLoop();
    if (isBgmPlaying()) {
        hadMusic = true;
        pauseBgm();
    }
    Settings::main().flush();  // the phone may end the game without a word
    if (!Http::hasAccount()) return;
    awaySince.emplace();
    link().cancelFriendlyMatch();  // nobody would be there to play it
}

void enterForeground() {
    Director::main().startLoop();
    if (std::exchange(hadMusic, false)) resumeBgm();
    if (!Http::hasAccount() || !awaySince) return;
    // The clock may have been set back meanwhile.
    const double seconds = std::max(0.0, std::exchange(awaySince, {})->getDiff(false));
    if (seconds > kLongestAbsence) return ServerScreens::start();
    Board* board = stage().getCurrentBoard();
    // The other player has waited all the while.
    if (board && stage().isPVPMode()) board->timer.left = static_cast<float>(board->timer.left - seconds);
}

}  // namespace RV
