#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Widgets.h"

/// Icons, fitted texts, centred pairs and gauges, as many screens show them.
namespace RV::UISupport {

void changeResIconSmall(Node* icon, int resource);
void changeResIconMiddle(Node* icon, int resource);
void changeResIconLarge(Node* icon, int resource);
void changeResIconSmall(Node* node, const Path& path, int resource);
void changeResIconMiddle(Node* node, const Path& path, int resource);
void changeResIconLarge(Node* node, const Path& path, int resource);

void changeColorByRuneGrade(Label* text, int grade);

/// A number that rises and fades. Red ones are losses.
void amountOfHpSpHealOrLose(Node* layer, Vec2 position, int amount, Color color);

/// Scales a node down to a width, and by 20 points more with a margin.
void fitText(Node* node, float maxWidth, bool margin = false);
/// Scales the node until its child fits.
void fitAniText(Node* node, const std::string& child, float maxWidth, bool margin = false);

// An icon and its amount, placed in the middle as a pair.

/// Without a reference, in the middle of the node.
void caculateCenterOfBtnNode(Node* node, const Node* reference, const std::vector<std::string>& names);
/// Moves both inward by this share of their width.
void caculateCenterOfSprNode(Node* node, const std::string& sprite, const std::vector<std::string>& names,
                             float inward);
void caculateCenterOfSprGemNode(Node* node, const std::string& sprite, const std::vector<std::string>& names);
void oneNodeCaculateCenterOfNode(Node* node, const Node* reference, const std::string& name);

/// How many pieces there are of those needed for the next level. Returns the gauge.
Node* setPieceGauge(Node* node, const std::string& child, int have, int need, bool maxed);

}  // namespace RV::UISupport
