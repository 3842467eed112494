#include "game/display/Simple/CCheckBox.h"

#include "game/common/SoundControl.h"

const Announce<CCheckBox> announced;

void CCheckBox::Create(std::function<void()> function)
{
    func = std::move(function);
    on(On::Click, {this, &CCheckBox::Toggle});
}

void CCheckBox::Destroy()
{
    off(On::Click, {this, &CCheckBox::Toggle});
    mCheckValue = false;
}

void CCheckBox::Clean()
{
    instE.visible = mCheckValue = false;
}

void CCheckBox::Toggle()
{
    instE.visible = mCheckValue = !instE.visible;
    SoundControl::play(mCheckValue ? "btn_click1" : "btn_click2");
    if (const auto function = func) function();
}
