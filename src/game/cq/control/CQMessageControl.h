#pragma once

#include "lib/Xml.h"

/// The conquest server's answers are judged without a word.
class CQMessageControl {
public:
    static bool isSuccess(const Element& answer) { return xml::integer(answer.child("message").attribute("type")) < 2; }
};
