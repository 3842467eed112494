/*
 * Connects the `btn` part's press, release and roll-out events to the frames of `mc`, so
 * `Create()` must run before a click can have any effect.
 */
#include "game/display/Simple/CBT.h"

const Announce<CBT> announced;

void CBT::Create()
{
    if (!mpBtn) mpBtn = &part<DisplayObject>("btn");
    if (!mpMC) mpMC = &part<Clip>("mc");
    mpMC->stopAt(released);
    mpBtn->on(On::Press, {this, &CBT::OnMouseDown});
    mpBtn->on(On::Release, {this, &CBT::OnMouseUp});
    mpBtn->on(On::RollOut, {this, &CBT::OnRollOut});
}

void CBT::Destroy()
{
    if (mpBtn) {
        mpBtn->off(On::Press, {this, &CBT::OnMouseDown});
        mpBtn->off(On::Release, {this, &CBT::OnMouseUp});
        mpBtn->off(On::RollOut, {this, &CBT::OnRollOut});
    }
    mpFunction = {};
}

void CBT::OnMouseDown()
{
    mpMC->stopAt(pressed);
}
void CBT::OnRollOut()
{
    mpMC->stopAt(released);
}

void CBT::OnMouseUp()
{
    mpMC->stopAt(released);
    // Runs a copy, because the callback may call `Destroy()` or `SetFunction()` and so replace
    // `mpFunction` while it runs.
    if (const auto function = mpFunction) function();
}
