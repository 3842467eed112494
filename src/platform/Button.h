#pragma once

#include "platform/Container.h"
#include "platform/Leaves.h"

struct ButtonLook;

/// Shows that it is pressed, and carries its text and whatever the art lays over it. Without a look it is a mere hit
/// area.
class Button : public Container {
public:
    Button(const ButtonLook* look, double width, double height, const std::string& colors = "");

    bool pays = false; ///< its tap costs something: who taps twice at once means one tap

    bool enabled() const { return enabled_; }
    void enable(bool enabled = true); ///< a disabled one shows so and takes no pointer
    void choose(bool chosen);         ///< shows that it is the chosen one of several

    void setLabel(std::string_view text); ///< the art gives the button a text to begin with

    void tell(Event& event) override;

private:
    void showPressed(bool pressed);

    const ButtonLook* look_;
    Panel* face_ = nullptr;
    bool enabled_ = true, chosen_ = false, pressed_ = false;
};
