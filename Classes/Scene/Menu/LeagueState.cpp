#include "Classes/Scene/Menu/LeagueState.h"

#include "Classes/Net/Errors.h"
#include "Classes/Net/LostAnswers.h"
#include "Classes/Net/Requests.h"
#include "Classes/Util/Popup.h"

namespace RV {

namespace {

Act askUntilAnswered(Weak<Node> screen) {
    for (int code = -1; code != 0;) {
        code = -1;
        Http::Req::TesselLeague::info(whileLoading(screen, [&code](int got, const JSON::Value&) { code = got; }));
        while (code < 0) co_await nextTick();
        while (code > 0 && Http::Res::isTellingError()) co_await nextTick();
    }
}

}  // namespace

Act askForLeague(Weak<Node> screen) {
    co_await askUntilAnswered(screen);
    // A result that got lost once more just before the answer goes ahead of the next question.
    if (Http::LostAnswers::getInstance()->hasUnsentResult()) co_await askUntilAnswered(screen);
}

}  // namespace RV
