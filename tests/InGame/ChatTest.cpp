#include <climits>

#include "Classes/InGame/BattleLink.h"
#include "Classes/InGame/Team/TeamManager.h"
#include "engine/layout/Layout.h"
#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"
#include "engine/view/Sprite.h"
#include "tests/InGame/BattleTest.h"

using namespace RV;
using namespace testing;

namespace {

struct Link : BattleLink {
    Link() { connected = this; }
    void sendChat(int id) override { sent.push_back(id); }
    void updateKillpoint(const TeamInfo& side) override { points.push_back(side.teamId); }
    std::vector<int> sent, points;
};

struct ChatTest : Test {
    ChatTest() { battle.board.sceneNodes.popup = popup; }

    BattleTest battle{"H E"};
    Link link;
    Node* popup = Director::main().runningScene()->add(make());
};

TEST_F(ChatTest, ShowsPicturesAndTextsButNothingUnknown) {
    for (const int id : {INT_MIN, -1, 0, 12, INT_MAX}) battle.board.onReceiveChat(id);
    EXPECT_THAT(popup->children(), IsEmpty());
    battle.board.onReceiveChat(3);
    battle.board.onReceiveChat(7);
    ASSERT_THAT(popup->children(), SizeIs(2));
    EXPECT_TRUE(dynamic_cast<Sprite*>(popup->children()[0]));
    EXPECT_FALSE(dynamic_cast<Sprite*>(popup->children()[1]));
    battle.pass(1.6f);
    EXPECT_THAT(popup->children(), IsEmpty());
}

TEST_F(ChatTest, AChoiceIsShownAndSentOnce) {
    const auto widget = [](const std::string& name) {
        Widget* button = make<Widget>();
        button->name = name;
        return button;
    };
    Layouts::main().sources.insert(Layouts::main().sources.begin(), [widget](const std::string& file) {
        Layout layout;
        if (file != "Ingame_Scene/Ingame_chat.csb") return layout;
        layout.root = make();
        for (int id = 1; id <= 11; ++id) layout.root->add(widget(kx::format("Button_chat_%d", id)));
        return layout;
    });
    Node *top = popup->parent()->add(make()), *bar = top->add(make());
    bar->name = "UILAYER";
    Widget* open = bar->add(widget("Button_chat"));
    battle.board.sceneNodes.uiTop = top;
    battle.board.sceneNodes.status = popup->parent()->add(make());
    stage().mode = StageMode::League;
    battle.board.drawStatus();

    open->onClick(open);
    Node* list = popup->child("ChatListLayer");
    ASSERT_TRUE(list);
    for (Node* child : list->children()) {
        if (auto* choice = child->child<Widget>("Button_chat_8")) choice->onClick(choice);
    }
    EXPECT_THAT(link.sent, ElementsAre(8));
    EXPECT_FALSE(popup->child("ChatListLayer"));
    EXPECT_THAT(popup->children(), SizeIs(1));
    Layouts::main().sources.erase(Layouts::main().sources.begin());
}

TEST_F(ChatTest, AFallenHeroIsAPointForTheOtherSideInTheLeagueOnly) {
    for (const auto& [mode, place] : {std::pair{StageMode::Adventure, 0}, {StageMode::League, 1}}) {
        stage().mode = mode;
        battle.at(place)->explode(nullptr, nullptr, 1 << 30, kPlainHit);
    }
    EXPECT_THAT(link.points, ElementsAre(1));
    EXPECT_EQ(teams().getTeamInfo(1)->killScore, 1);
    EXPECT_EQ(teams().getTeamInfo(2)->killScore, 0);
}

}  // namespace
