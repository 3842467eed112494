#include "platform/Clipboard.h"

#include <SDL.h>

namespace {

std::string own; ///< replaces the system's clipboard while there is no window

} // namespace

std::string Clipboard::text()
{
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return own;
    char* copied = SDL_GetClipboardText();
    std::string text = copied ? copied : "";
    SDL_free(copied);
    return text;
}

void Clipboard::set(const std::string& text)
{
    own = text;
    if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}
