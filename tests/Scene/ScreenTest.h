#pragma once

#include <set>
#include <string>
#include <vector>

#include "Classes/Scene/Languages.h"
#include "Classes/Scene/Menu/MainMenuScene.h"
#include "Classes/Scene/Scenes.h"
#include "engine/ui/Widget.h"
#include "engine/view/Label.h"
#include "tests/server/OnlineTest.h"

/// Screens as a player meets them: with the account of a new player on a server of their own, the layouts that ship,
/// and a finger. With PAGES=folder in the environment every page that a test looks at becomes a picture there.
/// A test fails when a screen asks for a text, a layout or a button that doesn't exist.
struct ScreenTest : OnlineTest {
    ScreenTest();
    ~ScreenTest() override;

    /// Shows a screen and waits until it stands.
    void open(engine::Scene* scene);
    /// Lets time pass until nothing is being loaded, changed or popped up any more.
    void settle();
    void pass(float seconds);

    /// Taps a button of the newest popup, or else of the screen. Fails when it is not there, hidden or out of reach.
    void tap(const std::string& button);
    void tapAt(engine::Vec2 point);
    /// Touches a button at once, and does not wait for what follows.
    void touch(const std::string& button);
    void pressBack();
    /// Draws what the finger draws, or taps where it rests. False without one.
    bool followFinger();

    /// The first visible child of this name, in the newest popup or else on the screen.
    engine::Node* find(const std::string& name) const;
    /// All that can be seen in front, from back to front.
    std::vector<engine::Node*> shown() const;
    /// What a label says.
    std::string text(const std::string& name) const;
    /// Whether some label on show says this.
    bool says(const std::string& words) const;
    template <class Screen>
    Screen* screen() const {
        return kx::runningChild<Screen>("Scene");
    }

    /// Expects that what is on show can be read: no text leaves the screen or its box, none lies over another. Every
    /// button leads somewhere, and the server has no error to tell.
    void look(const std::string& page);
    /// Does it in each of the `languages()`; `page` gets the language added.
    template <class Open>
    void lookAt(const std::string& page, Open open) {
        for (const std::string& language : languages()) {
            EXPECT_TRUE(RV::speak(language)) << language;
            open();
            settle();
            look(page + '_' + language);
        }
        RV::speak("EN");
    }
    /// English and Korean, or what the environment names in LANGUAGES.
    static std::vector<std::string> languages();

    static bool isLoading();
    engine::Director& director = engine::Director::main();

 private:
    engine::Node* top() const;

    std::set<std::string> missing_;
};
