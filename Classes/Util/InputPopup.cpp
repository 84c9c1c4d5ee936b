/*
 * Asks the player for a line of text in a popup. The layout's placeholder is replaced by a real
 * edit box, which gets the old text, the keyboard and, if there is a limit, a counter. Typing past
 * the limit is allowed and only marked; the text is cut when OK hands it to the callback. The
 * return key goes through the OK button, so both ways end in the same handler.
 */
#include "Classes/Util/Builders.h"
#include "Classes/Util/JsonTable.h"
#include "Classes/Util/Text.h"
#include "Classes/Util/UIPopups.h"
#include "engine/scene/Director.h"
#include "engine/system/Host.h"
#include "engine/ui/EditBox.h"

namespace RV::UISupport {

namespace {

constexpr const char* kBox = "input_box_1_1";
constexpr Color kLost{214, 140, 132};  // of letters that OK leaves out

TextStyle style(Color color) {
    return {.font = JsonTable::getLocalFontName(), .size = 25, .color = color};
}

/// As the host counts characters.
int lengthOf(const std::string& text) {
    return Host::main().textLength ? Host::main().textLength(text) : 0;
}

std::string cut(const std::string& text, int maxLength) {
    // A limit of 0 or less means none. Where the host cannot count or cut characters, the text
    // stays whole.
    const bool isLong = maxLength > 0 && lengthOf(text) > maxLength && Host::main().firstCharacters;
    return isLong ? Host::main().firstCharacters(text, maxLength) : text;
}

/// Takes the place of the picture that stands for the box in the layout.
EditBox* putBox(Node* placeholder) {
    auto* box = make<EditBox>(Textures::main().load("GUI_resource/ui_common_box/input_box_1.png"), placeholder->size,
                              style(kBlack));
    box->name = kBox;
    box->anchor = placeholder->anchor;
    box->position = placeholder->position;
    // The box takes over parent and depth, so the placeholder may be removed only after this.
    placeholder->parent()->add(box, placeholder->z());
    placeholder->remove();
    return box;
}

void addCounter(EditBox* box, int maxLength) {
    const Vec2 end = getPos(box, Spot::Right) + Vec2{-18, 0};
    Label* counter =
        addLabel(box->parent(), format("%d/%d", maxLength, maxLength), style(kBlack), end, box->z(), Align::Right);
    counter->name = "maxLength";
    // The counter still shows its full form here, such as 20/20, so the room kept free for it does
    // not depend on the text typed so far.
    box->setReserve(counter->size.width + 10);
    box->onChange = [=](const std::string& text) {
        const int length = lengthOf(text);
        counter->setStyle(style(length > maxLength ? kRed : kBlack));
        counter->setText(format("%d/%d", length, maxLength));
        // The size of the cut text is the offset at which the surplus begins. For a text that fits
        // it is the end, and nothing gets marked.
        box->markFrom(cut(text, maxLength).size(), kLost);
    };
    // Replaces the starting figures with those of the text already in the box.
    box->onChange(box->text());
}

/// As a finger would: what lies above it keeps it off.
void tap(const Widget& button) {
    constexpr int kReturnKey = -1;  // no finger's id
    const Vec2 middle = button.toWorld({button.size.width / 2, button.size.height / 2});
    // Both calls use the same point, so the press cannot count as a drag.
    Director::main().input.began(kReturnKey, middle);
    Director::main().input.ended(kReturnKey, middle);
}

}  // namespace

void showInputPopup(Node* parent, const std::string& text, const std::function<void(const std::string&)>& callback,
                    int maxLength) {
    // A tap beside it would throw the text away.
    Node* popup = openPopup(parent, {.layout = "Layer/pop_input_common.csb", .name = "showChatPopup", .alsoClose = ""});
    setLabels(popup, "Common_Lang", {{"f_Text_OK", "OK"}, {"f_Text_CANCEL", "CANCEL"}});
    Node* placeholder = getChild(popup, kBox);
    if (!placeholder) return;

    EditBox* box = putBox(placeholder);
    box->setText(text);
    box->openKeyboard();
    if (maxLength > 0) addCounter(box, maxLength);
    bind(popup, {{"Button_ok", [=] {
                      // While the popup is closing, a second OK must not call back again.
                      if (!callback || popup->isRunning("close")) return;
                      callback(cut(box->text(), maxLength));
                      closePopup(popup, true, true);
                  }}});
    // Held weakly, so a return key that comes after the button is gone does nothing.
    box->onReturn = [ok = Weak<Widget>(find<Widget>(popup, "Button_ok"))] {
        if (ok) tap(*ok);
    };
}

}  // namespace RV::UISupport
