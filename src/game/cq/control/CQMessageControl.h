#pragma once

#include "lib/Xml.h"

/// Checks answers of the conquest server. Refusals aren't shown to the player.
class CQMessageControl {
public:
    static bool isSuccess(const Element& answer) { return xml::integer(answer.child("message").attribute("type")) < 2; }
};
