/*
 * Opens the challenge screen and checks that its explanation returns until it is agreed to, and
 * that the guild page behind it knows the player's guild.
 */
#include "tests/Scene/ScreenTest.h"

using namespace RV;

namespace {

using ChallengeTest = ScreenTest;

TEST_F(ChallengeTest, PlacesExplainThemselvesUntilThePlayerHasAgreed) {
    lookAt("challenge", [&] { open(createChallenge()); });
    lookAt("league_lobby", [&] {
        open(createChallenge());
        tap("btn_tessel_league");
    });
    open(createChallenge());
    tap("Button_3");
    lookAt("devaruror", [] {});
    tap("Button_cancel");
    tap("Button_close");
    tap("Button_3");
    tap("Button_ok");
    tap("Button_close");
    // Cancelling left the explanation due, but Button_ok was the agreement, so this visit opens no
    // popup.
    tap("Button_3");
    EXPECT_TRUE(kx::openPopups().empty());
}

TEST_F(ChallengeTest, TheGuildIsKnownThatIsVisitedFromHere) {
    ask(Req::Guild::join, 1);
    loadRecords();
    open(createChallenge());
    tap("Button_2");
    EXPECT_EQ(text("Text_guild_name"), "Orchard");
}

}  // namespace
