#include "Classes/Scene/Battle/StageParts.h"

#include "Classes/InGame/Block/BlockBase.h"
#include "Classes/InGame/Stage/Subject.h"
#include "Classes/Util/Text.h"

namespace RV {

Node* swapLayout(Node* node, const Path& child, const std::string& layout, bool loop, const AtLast& atLast) {
    Node* old = getChild(node, child);
    Node* fresh = old ? playCSNode(layout, loop, atLast) : nullptr;
    if (!fresh) return nullptr;
    fresh->name = old->name;
    fresh->position = old->position;
    fresh->scale = old->scale;
    old->parent()->add(fresh, old->z());
    old->remove();
    return fresh;
}

DrawnSubject drawSubject(Node* board, const Subject& subject, const char* place, const char* label) {
    Sprite* icon = BlockBase::getObjectSprite(static_cast<BlockCategory>(subject.category), subject.typeId);
    Node* shown = hideChildNode(board, place);
    if (icon && shown) {
        icon->scale = {0.7f, 0.7f};
        setAnchorAlignment(icon, Align::Centre, shown->position);
        board->add(icon, 1);
    }
    return {icon, setTextOfChildNode(board, label, format("%d/%d", subject.count, subject.target))};
}

}  // namespace RV
