/*
 * Draws one battle mode as a gate with a title and a status. SetTitle chooses the drawings and
 * fixed texts, while SetText, SetPoints and SetLock each replace the whole status, so the last
 * call wins.
 */
#include "game/display/PageBattle/CBTBattle.h"

#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CBTBattle> announced;

namespace {

constexpr std::uint32_t plain = 0xFFF0B8, locked = 0xCFC6E6;

} // namespace

CBTBattle::CBTBattle(const ArtNode& art) : Clip(art)
{
    SetText("", plain);
}

void CBTBattle::SetTitle(const std::string& name, const std::string& title, const std::string& about)
{
    part<Panel>("instCard").setLook(name + "-card");
    part<Panel>("instRibbon").setLook(name + "-ribbon");
    part<Panel>("instGate").setLook(name + "-gate");
    instPoints.setLook(name + "-points");
    part<TextField>("text_title").setText(title);
    part<TextField>("text_about").setText(about);
}

void CBTBattle::SetText(const std::string& status, std::uint32_t color, bool blinks)
{
    // Hides both icons, so SetPoints and SetLock have to show theirs after they call SetText.
    // Without this reset, a mode that has just been unlocked would keep its lock.
    instPoints.visible = instLock.visible = false;
    blink.visible = blinks;
    text_status.setText(status);
    text_status.setColor(color);
}

void CBTBattle::SetPoints(int now, int most)
{
    SetText(StringUtil::outOf(now, most), plain);
    instPoints.visible = true;
}

void CBTBattle::SetLock(int level)
{
    SetText(L::g("UI_TEXT_LEVEL", level), locked);
    instLock.visible = true;
}
