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
#include "platform/Stage.h"
#include "platform/TimeUtil.h"
#include "platform/Typing.h"

App::Events App::events;

namespace {

constexpr double network_wait = 4; ///< milliseconds that a press may wait while the network is listened to

bool ended = false, in_front = true;
Typing typing;

double milliseconds()
{
    static const double start = TimeUtil::upTime();
    return TimeUtil::upTime() - start;
}

/// Sleeps until something is due, the player does something or an answer comes.
void rest()
{
    const double left = std::clamp(Clock::nextDue() - milliseconds(), 0.0, 1000.0);
    if (Http::active())
        Http::wait(std::min(left, network_wait));
    else if (left > 0)
        SDL_WaitEventTimeout(nullptr, int(std::ceil(left))); // a millisecond less, and the loop would spin for the rest
}

/// Control with a key that bears a letter of another script, as the Russian one.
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
    // Such a key counts by its place.
    const SDL_Keycode sym = isForeignShortcut(pressed) ? SDLK_a + (pressed.scancode - SDL_SCANCODE_A) : pressed.sym;
    for (const Keys* known : {held.control ? &with_control : &keys, &keys})
        if (const auto key = known->find(sym); key != known->end()) {
            typing.key(key->second, held);
            return;
        }
}

/// Whether a text that follows at once is the key's own.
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

/// The system tells some changes twice, and tells of others that are none.
void comeToFront(bool now)
{
    if (std::exchange(in_front, now) == now) return;
    now ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver(); // a game that nobody sees keeps no screen awake
    call(now ? App::events.activate : App::events.deactivate);
}

/// Who opens the lid again comes back, though the window never went away.
void noticeSleep()
{
    constexpr double shortest = 1000; // milliseconds
    // The ticks stand still while the machine sleeps.
    const auto missed = [] { return TimeUtil::upTime() - double(SDL_GetTicks64()); };
    static double before = missed();

    const double now = missed();
    if (now - std::exchange(before, now) < shortest || !in_front) return;
    comeToFront(false);
    comeToFront(true);
}

void pressBack()
{
    // As on a phone, the key first puts the keyboard away.
    if (Stage::focus())
        Stage::focus(nullptr);
    else
        call(App::events.back);
}

void attend(bool here)
{
    if (App::events.attend) App::events.attend(here);
    if (here || !Stage::isPressed()) return;
    // Where the button comes up unseen, as on another workspace, what was dragged would hang on the pointer.
    Stage::drag(); // it taps nothing
    Stage::release(Stage::pointer());
}

void handle(const SDL_Event& event, Screen& screen)
{
    static bool after_letter = false, after_shortcut = false;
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
    case SDL_MOUSEWHEEL: { // fingers on a trackpad never go quite straight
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
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) attend(true);
        if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) attend(false);
        break;
    case SDL_APP_DIDENTERBACKGROUND:
        comeToFront(false);
        break;
    case SDL_APP_WILLENTERFOREGROUND:
        comeToFront(true);
        break;
    case SDL_RENDER_DEVICE_RESET:
    case SDL_RENDER_TARGETS_RESET:
        Screen::forgetTextures();
        Screen::redrawAll();
        break;
    }
}

/// The system's keyboard is there exactly while a field has the focus.
void followFocus(const Screen& screen)
{
    if (typing.hasLeftMethod()) SDL_StopTextInput(); // it begins anew
    if (!Stage::focus()) {
        if (SDL_IsTextInputActive()) SDL_StopTextInput();
        return;
    }
    if (!SDL_IsTextInputActive()) SDL_StartTextInput();
    const Rect caret = screen.fromStage(Stage::focus()->caretOnStage());
    const SDL_Rect place{int(caret.x), int(caret.y), int(caret.width), int(caret.height)};
    SDL_SetTextInputRect(&place);
}

} // namespace

void App::run(const std::string& title, const std::function<void()>& start)
{
    // Without a display the library would go on and show nothing to nobody, unless it was told to.
    const bool told = SDL_getenv("SDL_VIDEODRIVER");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1"); // else a longer composition comes in pieces
    if (SDL_Init(SDL_INIT_VIDEO) != 0 || (!told && std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen"))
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
            typing.rest();
            Http::poll();
            Clock::turn(milliseconds());
            if (ended) break;
            // Answers come faster than pictures can be shown: while some are on their way, each frame is drawn once.
            if (!Http::active() || milliseconds() - drawn >= frame) {
                screen->draw(Stage::root());
                drawn = milliseconds();
            }
            followFocus(*screen);
            rest();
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
    if (first == "id") first = "in"; // phones use the language's older code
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

bool App::openLink(const std::string& address)
{
    for (const char* scheme : {"http://", "https://", "market://", "itms-apps://"})
        if (address.starts_with(scheme)) return SDL_OpenURL(address.c_str()) == 0;
    return false;
}
