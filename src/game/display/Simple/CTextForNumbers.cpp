/*
 * Builds a number from one clip for each character, and keeps these clips in an array so that
 * `Hide()` can remove them.
 */
#include "game/display/Simple/CTextForNumbers.h"

const Announce<CTextForNumbers> announced;

void CTextForNumbers::Show(int value, int font, double spacing)
{
    constexpr int wide_font = 3; // the only font that ignores `spacing`
    write(value, font, font == wide_font ? 0 : spacing);
}

void CTextForNumbers::write(int value, int font, double spacing)
{
    // Removes the clips of the previous number first, otherwise both numbers would be drawn.
    Hide();
    const std::string text = std::to_string(value);
    for (std::size_t i = 0; i < text.size(); ++i) {
        const auto digit = Classes::make("game.resource.number.MCNumber_F" + std::to_string(font));
        const double pitch = digit->width() + spacing;
        // With three characters and a pitch of 20, the clips start at -30, -10 and 10.
        digit->x = double(i) * pitch - double(text.size()) * 0.5 * pitch;
        digit->stopAt(text[i] == '+' ? 11 : text[i] == '-' ? 12 : text[i] - '0' + 1);
        add(digit);
        mNumberTextClipArray.push_back(digit);
    }
    visible = true;
}

void CTextForNumbers::Hide()
{
    for (const auto& digit : mNumberTextClipArray) remove(*digit);
    mNumberTextClipArray.clear();
    visible = false;
}
