/*
 * Opens the list of ready messages over the battle and says the chosen one on the current board.
 * After that the button that opened it is disabled for a while, so messages cannot follow each
 * other too quickly.
 */
#include "Classes/Scene/Battle/ChatList.h"

#include "Classes/InGame/Board/Board.h"
#include "Classes/Util/Builders.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/Timeline.h"
#include "engine/scene/Moves.h"

namespace RV {

namespace {

constexpr int kFirstText = 6, kLast = 11;  // those before are pictures

Act rest(Weak<Widget> button, Vec2 scale) {
    // Disabled and half transparent for two seconds. Then it works again at once, while it fades
    // in and swells by a fifth and back.
    button->enabled = false;
    button->opacity = 127;
    co_await wait(2);
    button->enabled = true;
    button->run(fadeIn(button, 0.4f));
    co_await scaleTo(button, scale * 1.2f, 0.2f);
    co_await scaleTo(button, scale, 0.2f);
}

void openChatList(Weak<Widget> button, Node& layer) {
    const Weak<Node> list = layer.add(make());
    list->name = "ChatListLayer";
    addBlackLayer(list, 0, [list] { list->remove(); });
    Node* choices = playCSNode("Ingame_Scene/Ingame_chat.csb", true);
    if (!choices) return;
    centre(list->add(choices));
    // Entered here so that the back key of the battle finds the list and can close it.
    openPopups().push_back(choices);
    for (int id = 1; id <= kLast; ++id) {
        if (id >= kFirstText) {
            setTextWithUI(choices, format("f_Text_CHAT_%d", id), "Ingame_Lang", format("CHAT_%d", id));
        }
        setCallbackOfUIButton(choices, format("Button_chat_%d", id), [=] {
            list->remove();
            currentBoard()->say(id);
            // Runs on the button, not in the list, which is gone by now.
            button->run(rest(button, button->scale), "rest");
        });
    }
}

}  // namespace

void bindChatButton(Widget* button, Node& layer) {
    setCallback(button, [button, &layer] { openChatList(button, layer); });
}

}  // namespace RV
