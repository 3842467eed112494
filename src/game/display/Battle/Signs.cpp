/*
 * Draws ailment signs and bars straight to the brush, so the caller repeats the call whenever it
 * draws. The sprites are static: they are made on first use and shared by later calls.
 */
#include "game/display/Battle/Signs.h"

#include <map>

void Signs::suffering(const Brush& brush, std::string_view what, Point foot, double high, int beat)
{
    struct Sign {
        std::string_view what;
        Sprite sprite;
        double height; ///< height of the sign above the feet, as a share of the figure's height
    };
    static const Sign signs[] = {{"slow", Sprite("ailment-slow", {}, {0.5, 0.8}), 0},
                                 {"burn", Sprite("ailment-burn", {66, 32}, {0.5, 1}), 0},
                                 {"shock", Sprite("ailment-shock"), 0.5},
                                 {"poison", Sprite("ailment-poison"), 0.6},
                                 {"stun", Sprite("ailment-stun"), 1}};
    constexpr int lasts = 4; ///< frames until the sign is mirrored
    // Beats 0 to 3 give -1, beats 4 to 7 give 1, and so on.
    const double side = beat / lasts % 2 ? 1 : -1;
    // An unknown name matches no entry and draws nothing. With a figure 100 high, "poison" appears
    // 60 above the feet.
    for (const Sign& sign : signs)
        if (sign.what == what) sign.sprite.show(brush, {foot.x, foot.y - high * sign.height}, {side, 1});
}

void Signs::bar(const Brush& brush, Point left, double width, double share, std::string_view look)
{
    static const Sprite track("life-track", {}, {0, 0.5});
    static std::map<std::string, Sprite, std::less<>> fillings;
    // `std::less<>` lets the map be searched by a `string_view`; a string is built only for a new
    // look.
    auto filling = fillings.find(look);
    if (filling == fillings.end()) filling = fillings.emplace(look, Sprite(std::string(look), {}, {0, 0.5})).first;
    // A width of 60 on a track 120 wide gives 0.5. The filling takes the same scale times `share`,
    // so its picture must be as wide as the track's to line up.
    const double wide = width / track.size().x;
    track.show(brush, left, {wide, 1});
    filling->second.show(brush, left, {wide * share, 1});
}
