#include "game/display/Simple/CDrovImgBitmap.h"

void CDrovImgBitmap::Build(const std::shared_ptr<Picture>& picture)
{
    setPicture(picture ? picture->copy() : nullptr);
}

void CDrovImgBitmap::Grey()
{
    if (!picture()) return;
    const auto own = picture()->copy(); // a picture that was already shown can't be changed
    own->changePixels([](int& red, int& green, int& blue) { red = green = blue = (red + green + blue) >> 2; });
    setPicture(own);
    x = y = 0;
}
