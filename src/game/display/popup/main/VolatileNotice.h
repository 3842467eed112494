#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/MessageText.h"
#include "platform/Animation.h"
#include "platform/Clock.h"

/// The base of toasts, which open, stay for a moment and close by themselves. A new toast replaces an older one of the
/// same class. A toast waits while an animation shows a new level or the result of a training, because it would cover
/// the animation.
class VolatileNotice : public Popup {
public:
    using Popup::Popup;

    void onActivated(std::string message, std::function<void()> callback);
    void onDeactivated() override;

protected:
    virtual double closedHeight() const = 0;
    virtual double openHeight() const = 0;

private:
    void openWhenFree();
    void hold();
    void fold();

    Clip& instE = part("instE");
    MessageText text_message{instE.part("text_message")};
    std::function<void()> ok_callback;
    Animation opening_;
    Clock::Timer next_try_; ///< runs while the toast waits
};
