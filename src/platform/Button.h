#pragma once

#include "platform/Container.h"
#include "platform/Leaves.h"

struct ButtonLook;

/// A button, which looks pressed during a press. Contains its text and other parts from the layout file. Without a
/// look, it is only a hit area.
class Button : public Container {
public:
    Button(const ButtonLook* look, double width, double height, const std::string& colors = "");

    bool pays = false; ///< whether a tap costs something; if so, the second tap of a double tap is ignored

    bool enabled() const { return enabled_; }
    void enable(bool enabled = true); ///< a disabled button looks disabled and ignores the pointer
    void choose(bool chosen);         ///< shows whether this button is the selected one of its group

    void setLook(const std::string& look); ///< changes the colours, for example of a button whose price is now in gold
    void setLabel(std::string_view text);  ///< changes the text; only for buttons that have a text in the layout file

    void dispatch(Event& event) override;

private:
    void showPressed(bool pressed);

    const ButtonLook* look_;
    Panel* face_ = nullptr;
    bool enabled_ = true, chosen_ = false, pressed_ = false;
};
