#include "platform/App.h"

#include <SDL.h>

#include <cmath>
#include <map>
#include <stdexcept>

#include "platform/Clock.h"
#include "platform/FileUtil.h"
#include "platform/Http.h"
#include "platform/InputField.h"
#include "platform/Screen.h"
#include "platform/Sound.h"
#include "platform/Stage.h"
#include "platform/TimeUtil.h"
#include "platform/Typing.h"

App::Events App::events;

namespace {

/// The longest wait for the network, in milliseconds. Short, because taps are handled only after the wait.
constexpr double network_wait = 4;

bool ended = false, in_front = true;
Typing typing;

double milliseconds()
{
    static const double start = TimeUtil::upTime();
    return TimeUtil::upTime() - start;
}

/// Sleeps until a timer is due, or until an event or an answer arrives.
void waitForWork()
{
    const double left = std::clamp(Clock::nextDue() - milliseconds(), 0.0, 1000.0);
    if (Http::active())
        Http::wait(std::min(left, network_wait));
    else if (left > 0)
        SDL_WaitEventTimeout(nullptr, int(std::ceil(left))); // rounded up, because a wait of 0 would make the loop spin
}

/// Returns whether the key is pressed with Control and produces a letter of another script, as on a Russian keyboard.
bool isForeignShortcut(const SDL_Keysym& pressed)
{
    return (pressed.mod & KMOD_CTRL) && pressed.sym > SDLK_DELETE && pressed.sym < SDLK_SCANCODE_MASK &&
           pressed.scancode >= SDL_SCANCODE_A && pressed.scancode <= SDL_SCANCODE_Z;
}

void typeKey(const SDL_Keysym& pressed)
{
    using Keys = std::map<SDL_Keycode, Key>;
    static const Keys keys = {
        {SDLK_LEFT, Key::Left},      {SDLK_RIGHT, Key::Right},         {SDLK_UP, Key::Up},
        {SDLK_DOWN, Key::Down},      {SDLK_HOME, Key::Home},           {SDLK_END, Key::End},
        {SDLK_RETURN, Key::Enter},   {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
        {SDLK_KP_ENTER, Key::Enter},
    };
    static const Keys with_control = {
        {SDLK_a, Key::SelectAll}, {SDLK_c, Key::Copy}, {SDLK_x, Key::Cut}, {SDLK_v, Key::Paste}};
    const Held held{(pressed.mod & KMOD_SHIFT) != 0, (pressed.mod & (KMOD_CTRL | KMOD_GUI)) != 0};
    // On a keyboard with another script, Control+C is the key at the position where an English keyboard has the C.
    const SDL_Keycode sym = isForeignShortcut(pressed) ? SDLK_a + (pressed.scancode - SDL_SCANCODE_A) : pressed.sym;
    for (const Keys* known : {held.control ? &with_control : &keys, &keys})
        if (const auto key = known->find(sym); key != known->end()) {
            typing.key(key->second, held);
            return;
        }
}

/// Returns whether the event is the press of a key that produces text, such as a letter or a digit.
bool isLetter(const SDL_Event& event)
{
    if (event.type != SDL_KEYDOWN || (event.key.keysym.mod & KMOD_CTRL)) return false;
    const SDL_Keycode key = event.key.keysym.sym;
    return (key >= SDLK_SPACE && key < SDLK_SCANCODE_MASK && key != SDLK_DELETE) ||
           (key >= SDLK_KP_DIVIDE && key <= SDLK_KP_PERIOD && key != SDLK_KP_ENTER);
}

void call(const std::function<void()>& listener)
{
    if (listener) listener();
}

/// Tells the game whether it is in the foreground. Ignores repeated events of the system.
void comeToFront(bool now)
{
    if (std::exchange(in_front, now) == now) return;
    if (now)
        SDL_DisableScreenSaver(); // only a visible game keeps the screen on
    else
        SDL_EnableScreenSaver();
    call(now ? App::events.activate : App::events.deactivate);
}

/// After the computer was asleep, tells the game that it was in the background and has returned to the foreground.
void noticeSleep()
{
    constexpr double shortest = 1000; // the shortest sleep that is noticed, in milliseconds
    // Returns how long the computer has slept so far. During sleep, SDL's ticks stop, but `upTime()` goes on.
    const auto missed = [] { return TimeUtil::upTime() - double(SDL_GetTicks64()); };
    static double before = missed();

    const double now = missed();
    if (now - std::exchange(before, now) < shortest || !in_front) return;
    comeToFront(false);
    comeToFront(true);
}

void pressBack()
{
    // As on a phone, the back key first ends the input in a text field.
    if (Stage::focus())
        Stage::focus(nullptr);
    else
        call(App::events.back);
}

void changeFocus(bool has_focus)
{
    if (App::events.focus_changed) App::events.focus_changed(has_focus);
    if (has_focus || !Stage::isPressed()) return;
    // The player may release the mouse button where the game doesn't notice, for example on another workspace. Without
    // a release, the dragged object would stick to the pointer.
    Stage::drag(); // otherwise, the release would count as a tap
    Stage::release(Stage::pointer());
}

void handle(const SDL_Event& event, Screen& screen)
{
    static bool after_letter = false, after_shortcut = false;
    // A text that arrives directly after a key press comes from this key. Any other text comes from an input method.
    const bool by_key = std::exchange(after_letter, isLetter(event));
    const bool by_shortcut =
        std::exchange(after_shortcut, event.type == SDL_KEYDOWN && isForeignShortcut(event.key.keysym));
    switch (event.type) {
    case SDL_QUIT:
        ended = true;
        break;
    case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) Stage::press(screen.toStage(event.button.x, event.button.y));
        break;
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) Stage::release(screen.toStage(event.button.x, event.button.y));
        break;
    case SDL_MOUSEMOTION:
        Stage::move(screen.toStage(event.motion.x, event.motion.y));
        break;
    case SDL_MOUSEWHEEL: {
        // Fingers don't move straight on a trackpad. So use either the vertical or the horizontal movement: the larger.
        const double up = event.wheel.preciseY, right = event.wheel.preciseX;
        Stage::wheel(std::abs(up) >= std::abs(right) ? up : -right);
        break;
    }
    case SDL_KEYDOWN:
        if (event.key.keysym.sym == SDLK_ESCAPE || event.key.keysym.sym == SDLK_AC_BACK)
            pressBack();
        else
            typeKey(event.key.keysym);
        break;
    case SDL_TEXTINPUT:
        if (!by_shortcut) typing.typed(event.text.text, by_key);
        break;
    case SDL_TEXTEDITING:
        typing.composing(event.edit.text);
        break;
    case SDL_TEXTEDITING_EXT:
        typing.composing(event.editExt.text);
        SDL_free(event.editExt.text);
        break;
    case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) comeToFront(false);
        if (event.window.event == SDL_WINDOWEVENT_RESTORED) comeToFront(true);
        if (event.window.event == SDL_WINDOWEVENT_EXPOSED) Screen::redrawAll();
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) changeFocus(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) changeFocus(false);
        break;
    case SDL_APP_DIDENTERBACKGROUND:
        comeToFront(false);
        break;
    case SDL_APP_WILLENTERFOREGROUND:
        comeToFront(true);
        break;
    case SDL_AUDIODEVICEREMOVED:
        // The number 0 stands for a device that the game hasn't opened.
        if (!event.adevice.iscapture && event.adevice.which != 0) Sound::reopenDevice();
        break;
    case SDL_RENDER_DEVICE_RESET:
    case SDL_RENDER_TARGETS_RESET:
        Screen::forgetTextures();
        break;
    }
}

/// Enables text input while the player can type into a field, and moves the input method's window to the caret.
void followFocus(const Screen& screen)
{
    if (typing.mustRestartMethod()) SDL_StopTextInput(); // restarted below
    const KeyTarget* field = InputField::typingTarget();
    if (!field) {
        if (SDL_IsTextInputActive()) SDL_StopTextInput();
        return;
    }
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    const Rect caret = screen.fromStage(field->caretOnStage());
    const SDL_Rect place{int(caret.x), int(caret.y), int(caret.width), int(caret.height)};
    SDL_SetTextInputRect(&place);
}

} // namespace

void App::run(const std::string& title, const std::function<void()>& start)
{
    // Without a display, SDL falls back to its offscreen driver. That is an error, unless the environment selects a
    // driver.
    const bool is_chosen = SDL_getenv("SDL_VIDEODRIVER");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // otherwise a long composition arrives in pieces
    if (SDL_Init(SDL_INIT_VIDEO) != 0 || (!is_chosen && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen"))
        throw std::runtime_error("there is no display; the game needs X11 or Wayland");
    SDL_DisableScreenSaver();
    InputField::on_screen_keyboard = SDL_HasScreenKeyboardSupport();
    {
        const auto screen = Screen::window(title, int(Stage::width), int(Stage::height));
        SDL_StopTextInput();
        Clock::turn(milliseconds());
        Stage::start();
        start();
        constexpr double frame = 1000.0 / Stage::frames_per_second;
        double drawn = -frame;
        while (!ended) {
            noticeSleep();
            for (SDL_Event event; SDL_PollEvent(&event);) handle(event, *screen);
            typing.flush();
            Http::poll();
            Clock::turn(milliseconds());
            if (ended) break;
            // While requests are in flight, the loop runs faster than the screen. Even so, draw only once per frame.
            if (!Http::active() || milliseconds() - drawn >= frame) {
                screen->draw(Stage::root());
                drawn = milliseconds();
            }
            followFocus(*screen);
            waitForWork();
        }
    }
    SDL_Quit();
}

void App::exit()
{
    ended = true;
}

std::string App::locale()
{
    SDL_Locale* preferred = SDL_GetPreferredLocales();
    if (!preferred) return "";
    std::string first;
    if (preferred->language) first = preferred->language;
    if (first == "id") first = "in"; // phones use the old code for Indonesian
    if (preferred->country) first += std::string("-") + preferred->country;
    SDL_free(preferred);
    return first;
}

std::string App::language()
{
    const std::string preferred = locale(), language = preferred.substr(0, preferred.find('-'));
    if (language != "zh") return language;
    const bool is_traditional = preferred == "zh-TW" || preferred == "zh-HK" || preferred == "zh-MO";
    return is_traditional ? "zh-TW" : "zh-CN";
}

std::optional<std::string> App::packageFile(const std::string& name)
{
    char* folder = SDL_GetBasePath();
    const std::string file = (folder ? folder : "") + name;
    SDL_free(folder);
    if (!std::filesystem::exists(file)) return std::nullopt;
    return FileUtil::read(file);
}

void App::openLink(const std::string& address)
{
    for (const char* scheme : {"http://", "https://", "market://", "itms-apps://"})
        if (address.starts_with(scheme)) SDL_OpenURL(address.c_str());
}
