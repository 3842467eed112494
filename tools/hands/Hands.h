#pragma once

#include <string>
#include <vector>

#include "platform/Geometry.h"

class DisplayObject;
class View;

/// Finds and taps what a player sees, for tests and tools.
namespace Hands {

std::vector<View*> shownViews(); ///< returns the visible screens, the lowest layer first

/// Searches the visible screens for a visible part with this name, the topmost screen first. Returns null if there
/// is none.
/// "slot_2.btn" is the part `btn` inside `slot_2`.
DisplayObject* find(const std::string& part);

/// Returns the object's name after the names of its parents: "quit.btn_ok".
std::string nameOf(const DisplayObject* object);

/// Returns all objects that react to a tap on their middle, the lowest layer first.
std::vector<DisplayObject*> targets();

Point middleOf(const DisplayObject& object);

/// Returns an empty string if the player can tap on the middle of `object`. Otherwise tells what would receive the tap
/// instead, usually the name of another object.
std::string blockerOf(const DisplayObject& object);

bool canTap(const std::string& part); ///< whether the part is shown and would receive a tap

void tap(Point at); ///< taps a point; waits first if the stage doesn't accept a tap there yet

/// Taps the middle of a part, or a point: "btn_ok", "640,360". Throws a std::runtime_error if the part isn't shown or
/// another object would receive the tap.
void tapOn(const std::string& where);

/// Does the next step of a new player: continues the dialog, wins the battle, or taps where the tutorial's arrow
/// points.
void followGuide();

} // namespace Hands
