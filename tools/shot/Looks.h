#pragma once

#include <functional>
#include <string>

#include "platform/DisplayObject.h"

/// What a widget can look like, for a picture of all its looks. One line for each widget, in looks.cpp:
///
///     const Looks slots{"game.display.CSlotAsset", [](Sheet& sheet) { sheet.add(slot, "an item"); }};
class Sheet {
public:
    virtual ~Sheet() = default;
    virtual void add(std::shared_ptr<DisplayObject> widget, const std::string& caption = "") = 0;
};

struct Looks {
    using Fill = std::function<void(Sheet& sheet)>;

    Looks(const std::string& widget, Fill fill);

    static const Fill* find(const std::string& widget); ///< null when nobody has said
};
