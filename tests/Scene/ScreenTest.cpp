/*
 * Drives real screens with simulated touches and time, and judges them by walking their node
 * trees. The constructor registers the sources of pictures and layouts and launches the app
 * without a scene, so a test has to open one. Opening and tapping end in `settle()`, which lets
 * loading and requests finish before the test goes on. Lookups and checks begin at the newest
 * popup or the scene and share the same list of visible nodes, kept in tree order.
 */
#include "tests/Scene/ScreenTest.h"

#include <cstdlib>
#include <filesystem>
#include <iterator>
#include <sstream>

#include "Classes/App/App.h"
#include "Classes/InGame/Stage/Stage.h"
#include "engine/layout/Layout.h"
#include "engine/system/Host.h"
#include "engine/system/Log.h"
#include "engine/ui/ScrollView.h"
#include "engine/view/Sprite.h"
#include "host/PollingSocket.h"
#include "host/Screenshot.h"
#include "host/art/Layouts.h"
#include "host/art/Pictures.h"
#include "tests/Util/Rows.h"

using namespace engine;

namespace {

// Null without PAGES: then pictures get only their sizes, and `look()` takes no screenshot.
const char* pagesFolder() {
    return std::getenv("PAGES");
}

// Goes up to the root, because one hidden or fully transparent ancestor is enough to hide a node.
bool isSeen(const Node* node) {
    for (; node; node = node->parent()) {
        if (!node->visible || node->opacity == 0) return false;
    }
    return true;
}

// Boxes that don't meet get a size of 0, never a negative one: 0 to 10 and 20 to 30 give max(10 -
// 20, 0) = 0.
Rect common(Rect a, Rect b) {
    const Vec2 low{std::max(a.origin.x, b.origin.x), std::max(a.origin.y, b.origin.y)};
    const Vec2 high{std::min(a.origin.x + a.size.width, b.origin.x + b.size.width),
                    std::min(a.origin.y + a.size.height, b.origin.y + b.size.height)};
    return {low, {std::max(high.x - low.x, 0.0f), std::max(high.y - low.y, 0.0f)}};
}

// Mapped corners can swap sides when a node is mirrored, so the smaller coordinates become the
// origin.
Rect worldBox(const Node& node) {
    const Vec2 a = node.toWorld({}), b = node.toWorld(Vec2(node.size));
    return {{std::min(a.x, b.x), std::min(a.y, b.y)}, {std::abs(b.x - a.x), std::abs(b.y - a.y)}};
}

/// What is left of it in the lists that it lies in.
Rect shownBox(const Node& node) {
    Rect box = worldBox(node);
    for (const Node* at = &node; at; at = at->parent()) {
        if (dynamic_cast<const ScrollView*>(at)) box = common(box, worldBox(*at));
    }
    return box;
}

// Parents come before their children and siblings in their order. `isHidden()` needs this order to
// know what lies between two nodes.
void collect(Node* node, std::vector<Node*>& all) {
    all.push_back(node);
    for (Node* child : node->children()) collect(child, all);
}

std::vector<Node*> seenBelow(Node* root) {
    std::vector<Node*> all;
    collect(root, all);
    // `isSeen()` also looks above the root, so nothing remains when the root's own parent is
    // hidden.
    std::erase_if(all, [](Node* node) { return !isSeen(node); });
    return all;
}

bool isText(const Node* node) {
    const auto* label = dynamic_cast<const Label*>(node);
    // A row that a list cuts by half or more is no text to check: unscaled, a label 40 high needs
    // more than 20 left.
    return label && !label->text().empty() && shownBox(*label).size.height > label->size.height * 0.5f;
}

std::string quote(const Node* node) {
    // Only for labels: the cast is used without a check.
    return node->name + " \"" + dynamic_cast<const Label*>(node)->text() + '"';
}

/// Whether a picture drawn between the two hides the lower text where they meet.
bool isHidden(const std::vector<Node*>& seen, const Node* lower, const Node* upper) {
    const Rect both = common(shownBox(*lower), shownBox(*upper));
    // The lower node must come first in `seen`; the search ends before the upper one, whose own
    // picture hides nothing for it.
    return std::any_of(std::find(seen.begin(), seen.end(), lower), std::find(seen.begin(), seen.end(), upper),
                       [&](Node* node) {
                           const bool isPaper = dynamic_cast<Sprite*>(node) || dynamic_cast<engine::Button*>(node);
                           // The overlap keeps its full size only when the node covers all of it;
                           // half a cover doesn't count.
                           return isPaper && common(worldBox(*node), both).size == both.size;
                       });
}

/// One without a name is paper: it keeps taps from what lies below.
bool leadsNowhere(const Node* node) {
    const auto* button = dynamic_cast<const engine::Button*>(node);
    return button && button->enabled && !button->name.empty() && !button->onClick;
}

std::vector<std::string> faultsOf(const std::vector<Node*>& seen) {
    constexpr float kSlack = 6;
    std::vector<std::string> faults;
    std::vector<Node*> texts;
    const Rect screen = Director::main().visibleArea();
    for (Node* node : seen) {
        if (leadsNowhere(node)) faults.push_back(node->name + " leads nowhere");
        if (!isText(node)) continue;
        const Rect box = shownBox(*node);
        // With a slack of 6, a text 100 wide may have 94 on the screen, but not 93.
        if (common(box, screen).size.width < box.size.width - kSlack)
            faults.push_back(quote(node) + " leaves the screen");
        for (const Node* other : texts) {
            const Size both = common(box, shownBox(*other)).size;
            // The letters' boxes have room above and below.
            if (both.width > kSlack && both.height > 0.35f * std::min(box.size.height, worldBox(*other).size.height) &&
                !isHidden(seen, other, node))
                faults.push_back(quote(node) + " lies over " + quote(other));
        }
        // Added after the comparison, so each pair is met once, with the earlier node as the
        // lower.
        texts.push_back(node);
    }
    return faults;
}

}  // namespace

ScreenTest::ScreenTest() {
    // Pictures take long to draw, and their sizes are all that counts unless somebody looks.
    Textures::main().sources.push_back([](const std::string& file) -> std::optional<Picture> {
        if (pagesFolder()) return art::drawFile(file);
        const Size size = art::sizeOfFile(file);
        return Picture{static_cast<int>(size.width), static_cast<int>(size.height),
                       std::vector<uint8_t>(static_cast<size_t>(size.width * size.height) * 4, 255)};
    });
    Layouts::main().sources.push_back([](const std::string& file) {
        expectRow(file);
        return art::layOut(file);
    });
    RV::speak("EN");
    Host::main().makeSocket = makePollingSocket;
    RV::launch([]() -> Scene* { return nullptr; });
    // The set lets a missing thing fail the test once, however often a screen asks for it.
    onMissing = [this](const std::string& what) {
        if (missing_.insert(what).second) ADD_FAILURE() << "There is no " << what;
    };
}

ScreenTest::~ScreenTest() {
    // The handler holds `this`, and must not outlive the test.
    onMissing = {};
}

void ScreenTest::open(Scene* scene) {
    ASSERT_TRUE(scene);
    director.replaceScene(scene);
    pass(0.1f);
    settle();
}

void ScreenTest::pass(float seconds) {
    letPass(seconds);
}

std::vector<std::string> ScreenTest::languages() {
    const char* named = std::getenv("LANGUAGES");
    std::istringstream codes(named ? named : "EN KR");
    return {std::istream_iterator<std::string>(codes), {}};
}

bool ScreenTest::isLoading() {
    constexpr int kLoadingBar = 20150805;
    return kx::runningChild(kLoadingBar);
}

void ScreenTest::settle() {
    int quiet = 0;
    // One busy tick sets the count back to 0. Half a second without a break is needed because one
    // request may follow another after a short gap.
    letPassUntil([&] {
        const bool isBusy = isLoading() || isAwaitingHttp() || director.isChangingScene();
        quiet = isBusy ? 0 : quiet + 1;
        return quiet > ticksIn(0.5f);
    });
}

Node* ScreenTest::top() const {
    const auto& popups = kx::openPopups();
    return popups.empty() ? director.runningScene() : popups.back().get();
}

Node* ScreenTest::find(const std::string& name) const {
    // Without a popup both roots are the same scene, which is then searched twice to no harm.
    for (Node* root : {top(), static_cast<Node*>(director.runningScene())}) {
        for (Node* node : seenBelow(root)) {
            if (node->name == name) return node;
        }
    }
    return nullptr;
}

std::vector<Node*> ScreenTest::shown() const {
    return seenBelow(top());
}

std::string ScreenTest::text(const std::string& name) const {
    // The cast turns a missing node and one of another kind alike into null, so a comparison fails
    // with a readable text.
    const auto* label = dynamic_cast<const Label*>(find(name));
    return label ? label->text() : "(no label " + name + ")";
}

bool ScreenTest::says(const std::string& words) const {
    // Begins at the scene instead of `top()`, so text outside the newest popup counts too.
    const std::vector<Node*> seen = seenBelow(director.runningScene());
    return std::any_of(seen.begin(), seen.end(), [&](Node* node) {
        const auto* label = dynamic_cast<const Label*>(node);
        return label && label->text().find(words) != std::string::npos;
    });
}

void ScreenTest::tapAt(Vec2 point) {
    director.input.began(1, point);
    // The finger rests for a moment, so that press and release don't fall into the same tick.
    pass(0.05f);
    director.input.ended(1, point);
    pass(0.05f);
    settle();
}

void ScreenTest::touch(const std::string& button) {
    const Node* node = find(button);
    ASSERT_TRUE(node) << "there is no " << button;
    const Vec2 middle = node->toWorld(Vec2(node->size) * 0.5f);
    director.input.began(1, middle);
    director.input.ended(1, middle);
    pass(0.1f);
}

void ScreenTest::tap(const std::string& button) {
    Node* node = find(button);
    // A button under a transparent one that covers it can still be found, but not be seen.
    if (!node) {
        std::vector<Node*> all;
        collect(top(), all);
        // Only the button's own flag counts here, not its opacity or its ancestors.
        const auto hidden =
            std::find_if(all.begin(), all.end(), [&](Node* n) { return n->name == button && n->visible; });
        if (hidden != all.end()) node = *hidden;
    }
    ASSERT_TRUE(node) << "there is no " << button;
    const Rect box = worldBox(*node);
    const Vec2 middle = box.origin + Vec2(box.size) * 0.5f;
    ASSERT_TRUE(director.visibleArea().contains(middle)) << button << " is out of reach";
    // Sends a point and not the node, so whatever lies in front there gets the tap.
    tapAt(middle);
}

bool ScreenTest::followFinger() {
    const Weak<Node> finger = find("FINGER");
    if (!finger) return false;
    const auto place = [&] { return finger->parent()->toWorld(finger->position); };
    // It jumps back to where it begins.
    const auto untilJump = [&](const std::function<void(Vec2)>& at) {
        Vec2 last = place();
        for (int ticks = ticksIn(4); ticks > 0; --ticks) {
            pass(0.01f);
            const Vec2 next = place();
            // More than 50 units in one short step is a jump. `last` then still holds the end of
            // the stroke, as `at` isn't called for the new place.
            if ((next - last).length() > 50) return true;
            at(last = next);
        }
        return false;
    };
    // The first round only waits for a jump, so that the drawing begins at the start of a stroke.
    // A finger that never jumps is resting, and gets a tap.
    if (!untilJump([](Vec2) {})) {
        tapAt(place());
        return true;
    }
    director.input.began(1, place());
    Vec2 end;
    // `end` keeps the last point before the next jump, and the finger is lifted there.
    untilJump([&](Vec2 point) { director.input.moved(1, end = point); });
    director.input.ended(1, end);
    return true;
}

void ScreenTest::pressBack() {
    director.input.keyReleased(Key::Back);
    pass(0.05f);
    settle();
}

void ScreenTest::look(const std::string& page) {
    if (const char* folder = pagesFolder()) {
        std::filesystem::create_directories(folder);
        EXPECT_TRUE(takeScreenshot(folder + ('/' + page + ".png"), 0, {640, 1136}));
    }
    const Node* error = kx::runningChild("ErrorPopup");
    // The popup's node may stand there empty; only one with children shows an error.
    EXPECT_TRUE(!error || error->children().empty()) << page << " shows an error of the server";
    for (const std::string& fault : faultsOf(seenBelow(top()))) ADD_FAILURE() << page << ": " << fault;
}
