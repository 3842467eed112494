#pragma once

#include <functional>
#include <string>

#include "platform/DisplayObject.h"

/// A picture that shows a widget in its different states. To define a widget's states, define a variable of the
/// type `Looks`:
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

    static const Fill* find(const std::string& widget); ///< returns null if the widget has no `Looks`
};
