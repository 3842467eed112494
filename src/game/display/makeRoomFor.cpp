/*
 * Shifts the screen around an input field when the keyboard appears, and restores its old y
 * afterwards.
 */
#include "game/display/makeRoomFor.h"

#include "game/Config.h"
#include "game/display/View.h"

void makeRoomFor(InputField& field, double free_above)
{
    const auto screenOf = [&field] {
        Container* screen = field.parent();
        while (!dynamic_cast<View*>(screen)) screen = screen->parent();
        return screen;
    };
    const auto rests_at = std::make_shared<double>(0);
    field.on(On::KeyboardShown, [=, &field] {
        DisplayObject& screen = *screenOf();
        *rests_at = screen.y;
        // With a field height of 40 and `free_above` 0.5, the field's top ends 20 below
        // `Y_POS_INPUT_TEXT_1`.
        screen.y += Config::Y_POS_INPUT_TEXT_1 + free_above * field.height() - field.toStage({0, 0}).y;
    });
    field.on(On::KeyboardHidden, [=] { screenOf()->y = *rests_at; });
}
