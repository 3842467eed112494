#pragma once

#include <string>
#include <vector>

#include "platform/Geometry.h"

class DisplayObject;
class View;

/// Finds and taps what a player sees, for tests and tools.
namespace Hands {

std::vector<View*> shownViews(); ///< returns the visible screens, the lowest layer first

/// Finds a visible part by its name, starting with the topmost screen. "slot_2.btn" is the part `btn` inside `slot_2`.
/// Returns null if there is no such part.
DisplayObject* find(const std::string& part);

/// Returns the object's name after the names of its parents: "quit.btn_ok".
std::string nameOf(const DisplayObject* object);

/// Returns all objects that react to a tap on their middle, the lowest layer first.
std::vector<DisplayObject*> targets();

Point middleOf(const DisplayObject& object);

/// Returns an empty string if the player can tap on the middle of `object`. Otherwise returns the reason, usually the
/// name of an object on top.
std::string blockerOf(const DisplayObject& object);

bool canTap(const std::string& part); ///< whether the part is shown and would receive a tap

void tap(Point at); ///< taps a point; waits first if the stage doesn't accept a tap there yet

/// Taps the middle of a part, or a point: "btn_ok", "640,360". Throws a std::runtime_error if a player couldn't tap the
/// part.
void tapOn(const std::string& where);

/// Does the next step of a new player: continues the dialog, wins the battle, or taps where the tutorial's arrow
/// points.
void followGuide();

} // namespace Hands
