// Saves a picture of any screen of the game. Runs the client without a window, together with a local server, and opens
// the screen by its key.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <thread>
#include <vector>

#include "Conquest.h"
#include "Cuts.h"
#include "Hands.h"
#include "LongTexts.h"
#include "Looks.h"
#include "Records.h"
#include "Restart.h"
#include "game/common/net/Comm.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOControl.h"
#include "game/data/GameData.h"
#include "game/data/MailData.h"
#include "game/data/bean/Player.h"
#include "game/display/Effect/Effect.h"
#include "game/display/GameView.h"
#include "game/display/page/top/TitlePage.h"
#include "game/display/popup/Popup.h"
#include "game/logic/ClanLogic.h"
#include "game/logic/DungeonLogic.h"
#include "game/logic/FriendLogic.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/LoginServer.h"
#include "game/logic/MailLogic.h"
#include "game/logic/TownLogic.h"
#include "game/main/Settings.h"
#include "game/main/sub/GooglePlay.h"
#include "lib/Log.h"
#include "platform/Clock.h"
#include "platform/Embedded.h"
#include "platform/FileUtil.h"
#include "platform/Http.h"
#include "platform/InputField.h"
#include "platform/Leaves.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Storage.h"
#include "platform/Theme.h"
#include "replay.h"

namespace {

constexpr const char* usage = R"(usage: shot KEY FILE.png [ARGUMENT ...] [OPTIONS]
       shot --all DIR [OPTIONS]
       shot --long-texts LANGUAGE [KEY]
Saves a picture of a screen, or with --all of all screens. Reads art, theme and texts from the source folder, without a
build. --long-texts prints the texts that are too long for their fields, the worst first, and how much is too much.
KEY is a page, popup or effect, such as "gacha", or "popup:gacha" where two of them have the same key, or one of these:
  title             the title screen
  stage             the first screen of the game as it is shipped
  widget:game.display.Simple.CCheckBox  a widget in all its looks
  look:coin-gold    a drawing of the theme; reports what its box cuts off
  look:kit.xml      all drawings of a theme file
  replay            a battle of squads; ARGUMENTs: arena-2, depth-1 or raid, and a seed
  conquest          a war; ARGUMENTs: seconds since its start, and its land, 1 to 4
ARGUMENTs are what the screen is opened with, in order: texts, numbers, ids of records, rewards such as "i7*3 g0*500",
and - for none. Missing ones are replaced by examples, such as a hero of the player.
  --language CODE     one of the 16 languages
  --frame N           frames to wait before the picture, and after each tap (default 24)
  --sheet N           N pictures side by side, at most 16, --every FRAMES apart (default 4)
  --scale N           pixels per unit of the 1280 x 720 design (default 1)
  --tap PART          taps a part, or a point X,Y, before the picture is taken; a number waits for so many frames.
                      Can be repeated
  --type TEXT         types into the focused field; "<" at the end selects the last word
  --keyboard          shows the keyboard of a phone, which covers the lower half of the screen
  --edition WORD      shows another edition: ostrel, mirrin, ios, or a store such as naver
  --set player.vip=3  changes the player's game; can be repeated
  --new               starts with a new player
)";

constexpr char typing = '\t'; ///< an entry of `taps` that begins with this character is a text to type

// What `read` makes of the command line. An empty `key` means all screens, and `main` relies on
// this to tell a single screen from a run through all of them.
struct Options {
    std::string key, file, all, language = "en";
    bool long_texts = false; ///< looks for texts that are too long instead of taking pictures
    std::vector<std::string> arguments, taps;
    int frame = 24, sheet = 1, every = 4;
    double scale = 1;
};

// Splits the words into options and plain words, and gives the plain ones their meaning at the
// end, so both can be mixed in any order. Wrong usage throws the help text, which `main` prints.
Options read(int count, char** words)
{
    Options options;
    std::vector<std::string> plain;
    const auto fail = [] { throw std::runtime_error(usage); };
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        if (!word.starts_with("--")) {
            plain.push_back(word);
            continue;
        }
        if (word == "--new") continue; // read by `serverOptions()`
        if (word == "--keyboard") {
            InputField::on_screen_keyboard = true;
            continue;
        }
        // The options from here on need a value, so one of them as the last word is an error. The
        // value is consumed together with its option and is not examined as an option itself, even
        // if it begins with "--".
        if (i + 1 == count) fail();
        const std::string value = words[++i];
        if (word == "--all")
            options.all = value;
        else if (word == "--language" || word == "--long-texts")
            options.language = value, options.long_texts |= word == "--long-texts";
        else if (word == "--frame")
            options.frame = std::stoi(value);
        else if (word == "--sheet")
            options.sheet = std::stoi(value);
        else if (word == "--every")
            options.every = std::stoi(value);
        else if (word == "--scale")
            options.scale = std::stod(value);
        else if (word == "--tap")
            options.taps.push_back(value);
        else if (word == "--type")
            options.taps.push_back(typing + value);
        else if (word != "--set" && word != "--edition") // `serverOptions()` reads --set and --edition
            fail();
    }
    // The mode decides what the plain words mean. Looking for long texts needs no file, and its
    // key may be missing. For a picture, "replay a.png depth-1 7" gives the key "replay", the file
    // "a.png" and two arguments.
    if (options.long_texts) {
        if (!plain.empty()) options.key = plain[0];
    } else if (options.all.empty()) {
        if (plain.size() < 2) fail();
        options.key = plain[0];
        options.file = plain[1];
        options.arguments.assign(plain.begin() + 2, plain.end());
    }
    return options;
}

// The functions that pages, popups and effects have in common, as plain pointers. They let
// `kindOf`, `open` and the loop in `main` treat the three alike.
struct Kind {
    const char* name;
    std::vector<std::string> (*keys)();
    const ViewProperty& (*about)(const std::string& key);
    void (*load)(const std::string& key, const Activation& activation);
};

// The order matters: `kindOf` returns the first kind that knows a key. If a page and a popup share
// one, the bare key means the page, and the popup needs its prefix.
const Kind kinds[] = {
    {"page", Page::keys, Page::about, GameView::loadPage},
    {"popup", Popup::keys, Popup::about, GameView::loadPopup},
    {"effect", Effect::keys, Effect::about, GameView::loadEffect},
};

/// Returns the kind of a screen. `name` is the screen's key, such as "gacha", or its kind and key: "popup:gacha".
const Kind& kindOf(const std::string& name)
{
    const std::size_t colon = name.find(':');
    // Without a colon, `colon` is `npos`, and adding 1 wraps it to 0, so the key is the whole
    // name. "popup:gacha" gives the kind "popup" and the key "gacha".
    const std::string wanted = colon == std::string::npos ? "" : name.substr(0, colon), key = name.substr(colon + 1);
    for (const Kind& kind : kinds) {
        const auto keys = kind.keys();
        if (!wanted.empty() && wanted != kind.name) continue;
        if (std::find(keys.begin(), keys.end(), key) != keys.end()) return kind;
    }
    throw std::runtime_error("no screen is registered as \"" + name + "\"");
}

void open(const std::string& name, const std::vector<std::string>& words)
{
    const Kind& kind = kindOf(name);
    // Strips the kind in the same way as `kindOf`, which has already thrown if the screen doesn't
    // exist.
    const std::string key = name.substr(name.find(':') + 1);
    kind.load(key, kind.about(key).opening(valuesOf(words)));
}

/// Requests to send before a screen is opened, by the screen's key. In the game, the answer to the last request opens
/// the screen.
const std::map<std::string, std::vector<void (*)()>> asked = {
    {"friend", {FriendLogic::reqMirrinList}},
    {"post_read", {MailLogic::reqMailList, [] { MailLogic::detailMail(MailData::getMailList().front()->id, {}); }}},
    {"guild_detail_info", {GuildLogic::requestList}},
    {"dungeon_enter", {[] { DungeonLogic::reqDungeonInfo(1, {}); }}},
    {"clan_main", {ClanLogic::reqClanInfoOnly}},
    {"clan_guild_make", {ClanLogic::reqClanInfoOnly}},
    {"clanwar_vs", {TownLogic::doReqClanWarMsgList}},
    {"clan_notice", {ClanLogic::reqClanInfoOnly}},
    {"clan_board", {ClanLogic::reqClanInfoOnly, [] { ClanLogic::requestClanBoardList({}); }}},
    {"clan_rank", {ClanLogic::reqClanInfoOnly, [] { ClanLogic::reqClanRankOpen({}); }}},
};

// The length of a frame in milliseconds, by which `wait` and `frames` advance the game's clock.
constexpr double frame = 1000.0 / Stage::frames_per_second;

/// Runs the client until the condition is true. Throws after two minutes.
template <class Condition>
void wait(Condition condition)
{
    // The limit is measured in real time. The game's clock is advanced by one frame in each pass,
    // however long the pass takes, so the two don't run at the same speed.
    const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end)
            throw std::runtime_error("the client is still waiting after two minutes, on the screen " +
                                     Hands::shownViews().back()->key);
        Http::wait(1);
        Clock::step(frame);
    }
}

// A freshly started client for one picture. Its constructor resets the static state of network,
// stage and clock, which all pictures of a run share. The login is not repeated, because
// `GameData::player` outlasts the client.
class Client {
public:
    explicit Client(const Options& options)
    {
        // All resets come before `Stage::start()`, so that the new stage doesn't start among
        // requests and objects of the previous picture.
        Comm::reset();
        Http::reset();
        Stage::reset();
        Clock::reset();
        Stage::start();
        GameVarControl::getSO();
        GameVarControl::toggleLanguage(options.language);
        SOControl::isFirstRun(); // simulates the second start; at the first one, the terms of use cover the screen
        device_ = std::make_unique<GooglePlay>();
    }

    /// Logs in and shows the town.
    static void enter()
    {
        const auto title = Page::get<TitlePage>();
        if (!GameData::player) { // only the first picture needs a login
            // The server list arrives over the network. Once it is there, the popup for choosing a
            // server is closed and the first server is taken directly. The login is complete when
            // the title page has disappeared.
            wait([] { return !LoginServer::getServerList().empty(); });
            GameView::unloadPopupByKey("select_server");
            title->loginSelectServer(LoginServer::getServerList().front()->id);
            wait([&] { return !title->shown(); });
        }
        // Runs with or without a login, so every picture that needs the town begins with the same
        // two pages, the background below the frame.
        GameView::removePageLevel(1);
        GameView::loadPage("bg");
        GameView::loadPage("frame");
    }

private:
    std::unique_ptr<DeviceMain> device_;
};

/// Shows widgets with captions in rows, scaled down if there are many.
class Ground : public Sheet {
public:
    // The layout happens here, when the last widget has been added, because the common scale
    // depends on all of them. Whoever fills a `Ground` must therefore let it go out of scope
    // before the picture is drawn.
    ~Ground() override
    {
        Stage::root().removeAll();
        Stage::root().make<Panel>("night-ground", Stage::width, Stage::height);
        Stage::root().add(table_);
        // Tries ever larger areas, 10% at a time, until the rows fit, and then shrinks the table
        // by the same factor. If 1280 x 720 is too small, the next try has 1408 x 792 units and a
        // scale of about 0.91. A larger area is also wider, so rows take more widgets.
        double size = 1;
        while (layOut(Stage::width * size) > Stage::height * size) size *= 1.1;
        table_->scale_x = table_->scale_y = 1 / size;
    }

    void add(std::shared_ptr<DisplayObject> widget, const std::string& caption) override
    {
        auto& text = table_->make<TextField>(std::max(widget->width(), 110.0), 22, *Theme::text("fine-print"));
        text.setText(caption);
        // Copies the shared pointer before the next line moves it away. The plain pointer to the
        // caption stays valid because `table_` owns the field and nothing is taken out of it.
        places_.push_back({widget, &text});
        table_->add(std::move(widget));
    }

private:
    struct Place {
        std::shared_ptr<DisplayObject> widget;
        TextField* caption;
    };

    /// Places the widgets in rows. Returns the height of all rows together.
    double layOut(double width) const
    {
        constexpr double gap = 16;

        double x = gap, y = gap, row_height = 0;
        for (const auto& [widget, caption] : places_) {
            // The box that the widget covers in the table, with its position and scale. It can
            // begin left of or above the widget's own origin.
            const Rect own = widget->placement().around(widget->bounds());
            // A caption can make its column wider than the widget, but by no more than the width
            // of its field.
            const double wide = std::max(own.width, std::min(caption->width(), caption->textWidth()));
            if (x + wide > width - gap) {
                x = gap;
                y += row_height + gap;
                row_height = 0;
            }
            caption->x = x;
            caption->y = y + own.height + gap / 4;
            // Moves by the difference between wanted and present position, which also handles a
            // box that doesn't begin at the origin: with `own.x` = -40 and `x` = 16 the widget
            // moves by 56. This makes repeated calls harmless, as the destructor needs, since each
            // starts from where the last one left the widget.
            widget->x += x - own.x;
            widget->y += y - own.y;
            x += wide + gap;
            row_height = std::max(row_height, own.height + caption->textHeight());
        }
        // Adds the last row, which no line break has counted, and a margin below it. Without
        // widgets the result is just two gaps, 32.
        return y + row_height + gap;
    }

    std::shared_ptr<Container> table_ = std::make_shared<Container>();
    std::vector<Place> places_;
};

void showWidget(const std::string& name)
{
    // The ground draws itself when it is destroyed at the end of this function, so nothing has to
    // be called after filling it.
    Ground ground;
    if (const auto* fill = Looks::find(name))
        (*fill)(ground);
    else
        ground.add(Classes::make(name), name);
}

/// Shows a drawing in three sizes. If `look` is a theme file, such as "kit.xml", shows all its drawings that are at
/// most half as wide as the screen.
void showDrawings(const std::string& look)
{
    Ground ground;
    const auto show = [&](const std::string& name, double width, double height, const std::string& caption) {
        ground.add(std::make_shared<Panel>(name, width, height), caption);
    };
    // Only reports to the error output. The drawing is shown all the same and the exit code
    // doesn't change.
    const auto printCuts = [](const std::string& name) {
        if (const std::string cut = cutSides(name); !cut.empty())
            std::fprintf(stderr, "%s is cut by its box: %s\n", name.c_str(), cut.c_str());
    };
    if (look.ends_with(".xml")) {
        for (const ArtNode& entry : ArtNode::file("game/theme/" + look, "theme").children()) {
            const std::string name = entry.get("name");
            // Passes over entries that aren't drawings, and drawings wider than half the stage,
            // which would force all others to a small scale.
            if (entry.kind() != "look" || Theme::size(name).x > Stage::width / 2) continue;
            printCuts(name);
            const Point own = Theme::size(name);
            // A width of 0 means that the drawing has no size of its own, so it gets an example
            // size.
            if (own.x > 0)
                show(name, own.x, own.y, name);
            else
                show(name, 150, 84, name);
        }
        return;
    }
    printCuts(look);
    const Point own = Theme::size(look);
    // A drawing with its own size is shown at one, two and four times that size: 50 x 30 becomes
    // 100 x 60 and 200 x 120. The others get three fixed widths and half of each as the height.
    for (const double width : own.x > 0 ? std::vector{own.x, own.x * 2, own.x * 4} : std::vector{120.0, 320.0, 600.0})
        show(look, width, own.x > 0 ? own.y * width / own.x : width / 2, look);
}

bool is_real_time = false; ///< whether the client runs in real time, to keep pace with a war on the server

void frames(int count)
{
    for (int i = 0; i < count; ++i) {
        // Taken before the network is served, so that this time counts as part of the frame.
        // Without `is_real_time` nothing sleeps, and the frames pass as quickly as they can be
        // computed.
        const auto next = std::chrono::steady_clock::now() + std::chrono::duration<double, std::milli>(frame);
        Http::wait(2);
        if (is_real_time) std::this_thread::sleep_until(next);
        Clock::step(frame);
    }
}

/// Types into the focused field. "<" at the end selects the last word.
void type(std::string text)
{
    if (!Stage::focus()) throw std::runtime_error("no input field has the focus");
    const bool marks = text.ends_with('<');
    // The mark must go before the text is typed, or it would end up in the field. "Ann Lee<" types
    // "Ann Lee", and Ctrl+Shift+Left then selects "Lee".
    if (marks) text.pop_back();
    Stage::focus()->typed(text);
    if (marks) Stage::focus()->key(Key::Left, {.shift = true, .control = true});
}

/// Covers the lower half of the screen, as a phone's keyboard does.
void showKeyboard()
{
    // Without a focused field no keyboard would be open, so the option alone shows nothing. The
    // panel is added to the stage last and lies above the screen. On a stage 720 high it starts at
    // y = 380.
    if (!InputField::on_screen_keyboard || !Stage::focus()) return;
    constexpr double height = 340;
    Stage::root().make<Panel>("tip", Stage::width, height).y = Stage::height - height;
}

void tap(const std::string& where)
{
    // One list holds three kinds of steps, in the order of the command line. Text is tested first,
    // because the character in front marks it even if it consists of digits. A point such as
    // "100,200" has a comma, so it isn't taken for a number of frames.
    if (where.starts_with(typing)) return type(where.substr(1));
    if (std::all_of(where.begin(), where.end(), ::isdigit)) return frames(std::stoi(where));
    Hands::tapOn(where);
}

/// Takes several pictures of the running game, and saves them side by side in one file.
void saveSheet(const Options& options, const std::string& file)
{
    constexpr int columns = 4;
    // Up to four pictures stand in one row, more fill rows of four. Six pictures give `wide` = 4
    // and `rows` = 2. Each cell is 1/`wide` of the stage in both directions, so it keeps the
    // stage's shape.
    const int rows = (options.sheet + columns - 1) / columns, wide = std::min(columns, options.sheet);
    // Draws the moments at the size they will have on the sheet, so the finished sheet is as large
    // as a single picture.
    auto screen = Screen::memory(options.scale / wide);
    std::vector<std::shared_ptr<Picture>> moments;
    for (int i = 0; i < options.sheet; ++i) {
        screen->draw(Stage::root());
        // The target file also serves as a stopover: each moment is saved there, read back as a
        // picture and overwritten by the next, and at last by the sheet.
        screen->savePng(file);
        moments.push_back(Picture::decode(FileUtil::read(file)));
        frames(options.every);
    }
    // The game's objects make way for the pictures, so the game can't go on after this.
    Stage::root().removeAll();
    for (int i = 0; i < options.sheet; ++i) {
        Bitmap& moment = Stage::root().make<Bitmap>();
        moment.setPicture(moments[i]);
        // The 4 units taken off leave a gap between neighbours. With four columns, the picture
        // with index 5 stands in the second column of the second row, at x = 320, y = 180.
        moment.room = {Stage::width / wide - 4, Stage::height / wide - 4};
        moment.x = Stage::width / wide * (i % columns);
        moment.y = Stage::height / wide * (i / columns);
    }
    // The grid has as many rows as columns. 17 pictures would need a fifth row of four, which lies
    // outside the stage.
    if (rows > wide) throw std::runtime_error("a sheet holds 16 pictures at most");
    screen.reset(); // two screens can't exist at the same time
    screen = Screen::memory(options.scale);
    screen->draw(Stage::root());
    screen->savePng(file);
}

/// Opens the screen and carries out the options `--tap` and `--type`.
void show(const Options& options, const std::string& key)
{
    const auto& arguments = options.arguments;
    // These two screens come before the login, so the client must not enter the town for them.
    if (key != "stage" && key != "title") {
        Client::enter();
        wait([] { return !Http::active(); }); // the town's loading cover would hide the screen
        // The table knows bare keys, so a kind in front is removed. Each request is finished
        // before the next one is sent, because a later one may use its answer: "post_read" opens
        // the first mail of the list it has just received.
        if (const auto first = asked.find(key.substr(key.find(':') + 1)); first != asked.end())
            for (const auto ask : first->second) ask(), wait([] { return !Http::active(); });
        // The prefixes must be handled before `open`, which would take "widget" for an unknown
        // kind and throw.
        if (key.starts_with("widget:"))
            showWidget(key.substr(7));
        else if (key.starts_with("look:"))
            showDrawings(key.substr(5));
        else if (key == "replay")
            showReplay(arguments);
        else if (key == "conquest")
            is_real_time = true, openConquest(arguments.empty() ? 60 : std::stoi(arguments[0]),
                                              arguments.size() > 1 ? std::stoi(arguments[1]) : 1);
        else
            open(key, arguments);
    }
    // The frames come first, so that a tap or a new screen has time to send its requests, and then
    // their answers are awaited. Before a login there is no such wait.
    const auto settle = [&] {
        frames(options.frame);
        if (GameData::player) wait([] { return !Http::active(); });
    };
    // The first tap needs a finished screen, and each later one the result of the tap before it.
    settle();
    for (const std::string& part : options.taps) {
        tap(part);
        settle();
    }
}

void shoot(const Options& options, const std::string& key, const std::string& file)
{
    // Must live until the picture is saved, because it owns the device that the game runs on.
    const Client client(options);
    show(options, key);
    // Comes after the taps, since one of them may give a field the focus, and the panel must not
    // lie above the parts to be tapped.
    showKeyboard();
    if (options.sheet > 1) return saveSheet(options, file);
    const auto screen = Screen::memory(options.scale);
    screen->draw(Stage::root());
    screen->savePng(file);
}

/// Checks the texts of a screen and of all its tabs.
void lookForLongTexts(const Options& options, const std::string& key, LongTexts& long_texts)
{
    const Client client(options);
    show(options, key);
    // Looks once before any tab is tapped, which also covers screens without tabs. The loop then
    // goes up from tab 0 and ends at the first number that can't be tapped.
    long_texts.look();
    for (int tab = 0; Hands::canTap("btn_tab_" + std::to_string(tab)); ++tab) {
        tap("btn_tab_" + std::to_string(tab));
        frames(options.frame);
        long_texts.look();
    }
}

/// Returns the options for the local server.
std::vector<std::string> serverOptions(int count, char** words)
{
    // This setting stands first, so those from the command line follow it.
    std::vector<std::string> options{"--set", "conquest.phase=open"};
    for (int i = 1; i < count; ++i) {
        // Goes through the raw words again, as `read` accepts these options but doesn't keep them.
        // "--set player.vip=3" is passed on as two entries.
        if (words[i] == std::string("--new")) options.emplace_back("--new");
        for (const std::string option : {"--set", "--edition"})
            if (words[i] == option && i + 1 < count) options.insert(options.end(), {option, words[i + 1]});
    }
    return options;
}

} // namespace

int main(int count, char** words)
{
    // Declared outside the `try`, so that the folder is removed after a failure too. It stays
    // empty if the options are wrong, and then there is nothing to remove.
    std::filesystem::path home;
    int result = 0;
    try {
        // Read before the server is started, so that a mistake in the options only prints the
        // help.
        const Options options = read(count, words);
        home = restartWithServer(words, serverOptions(count, words));
        Log::output = {};
        // The "stage" screen shows the game as it is shipped, so it does without the settings of
        // the local server.
        if (options.key != "stage") Settings::load(home / "settings.json");
        Storage::open(home / "storage");
        Embedded::readFrom(SOURCE_DIR "/src");
        Theme::load("game/theme/");
        LongTexts long_texts(options.language);
        // With a key, one screen is handled and an error ends the run. Without one, all registered
        // screens follow, and `long_texts` collects its findings over all of them.
        if (options.long_texts && !options.key.empty()) {
            lookForLongTexts(options, options.key, long_texts);
        } else if (!options.key.empty()) {
            shoot(options, options.key, options.file);
        } else {
            if (!options.long_texts) std::filesystem::create_directories(options.all);
            const Client registers_the_keys(options);
            for (const Kind& kind : kinds)
                for (const std::string& key : kind.keys()) try {
                        // The kind in front makes sure that a key used twice leads to the right
                        // screen. It is part of the file name too, so a page and a popup don't
                        // overwrite each other: "popup-gacha.png".
                        const std::string name = std::string(kind.name) + ":" + key;
                        if (options.long_texts)
                            lookForLongTexts(options, name, long_texts);
                        else
                            shoot(options, name, options.all + "/" + kind.name + "-" + key + ".png");
                    } catch (const std::exception& error) {
                        // A screen that fails doesn't stop the others. It is named here, and the
                        // exit code tells that not all of them worked.
                        std::fprintf(stderr, "%s %s: %s\n", kind.name, key.c_str(), error.what());
                        result = 1;
                    }
        }
        long_texts.print();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        result = 1;
    }
    std::filesystem::remove_all(home);
    return result;
}
