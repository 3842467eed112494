#pragma once

#include <string>
#include <vector>

#include "platform/Geometry.h"

class DisplayObject;
class View;

/// How tests and tools find what a player sees.
namespace Hands {

std::vector<View*> shownViews(); ///< the screens on the display, from the bottom up

/// The part of that name on the topmost screen that shows one; "slot_2.btn" is the btn inside slot_2. Null without one.
DisplayObject* find(const std::string& part);

std::string nameOf(const DisplayObject* object); ///< with the names of what it stands in

/// All that takes a tap in its middle, from the bottom up.
std::vector<DisplayObject*> targets();

Point middleOf(const DisplayObject& object);

/// Who would take a tap there in place of the object; empty when nobody does.
std::string thief(const DisplayObject& object);

bool canTap(const std::string& part); ///< and nobody takes the tap away

void tap(Point at); ///< as soon as the player can have seen what is there

/// The middle of a part, or a place: "btn_ok", "640,360". Throws a std::runtime_error when the tap would go elsewhere.
void tapOn(const std::string& where);

/// What a new player does who only reads, wins battles, and taps what the tutorial's arrow points at.
void followGuide();

} // namespace Hands
