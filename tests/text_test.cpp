/*
 * Checks how text is parsed, laid out, typed, translated and drawn. The first test calls the
 * markup parser alone, while the others share a fixture built on `ClientTest`, which supplies a
 * look of fixed size. Layout tests measure a `TextField`; editing tests drive an `InputField`
 * directly, through `Typing` or with SDL events. The stage, its focus, the language and some flags
 * are global, so tests that tap a field clear the stage first, and changed flags are put back at
 * the end. The last tests compare the language files, fonts and drawings with what the program can
 * show.
 */
#include <SDL.h>
#include <glib.h>
#include <gtest/gtest.h>

#include <cstring>
#include <ctime>
#include <fstream>
#include <set>

#include "ClientTest.h"
#include "Cuts.h"
#include "game/Setting.h"
#include "game/control/GameVarControl.h"
#include "lib/L.h"
#include "platform/App.h"
#include "platform/Button.h"
#include "platform/Embedded.h"
#include "platform/FileUtil.h"
#include "platform/Fonts.h"
#include "platform/InputField.h"
#include "platform/Markup.h"
#include "platform/Screen.h"
#include "platform/Theme.h"
#include "platform/Typing.h"

namespace {

TEST(MarkupText, ToleratesMistakes)
{
    // Each pair holds the source and a readable form of the result, in which a coloured run
    // appears as `[colour size:text]`. A closing tag without a partner vanishes, a tag left open
    // lasts to the end of the text, and a `<` that begins no complete tag stays as it is.
    // Character numbers that stand for no letter, such as half of a surrogate pair or one too
    // large, also stay as written.
    const std::pair<const char*, const char*> cases[] = {
        {"plain", "plain"},
        {"a<br>b<br/>c</br>d", "a\nb\nc\nd"},
        {"<font color='#ff0000'>red</font> rest", "[ff0000:red] rest"},
        {"<FONT  COLOR=\"#00ff00\" size=20>x</FONT>", "[00ff00 20:x]"},
        {"<font >x</font>", "x"},
        {"</font>a</font><font color='#0000ff'>b", "a[0000ff:b]"},
        {"<font color='#0000ff'>a<b>b</font>c</b>", "[0000ff:ab]c"},
        {"1 < 2 & 3 > 2", "1 < 2 & 3 > 2"},
        {"&lt;b&gt; &amp; &quot;&#65;&#x42; &unknown;", "<b> & \"AB &unknown;"},
        {"<unknown tag>x</unknown>", "x"},
        {"cut <font", "cut <font"},
        {"&#xD800;&#99999999999;", "&#xD800;&#99999999999;"},
    };
    for (const auto& [source, expected] : cases) {
        const Markup read = Markup::parse(source);
        std::string shown;
        std::size_t at = 0;
        for (const auto& run : read.runs) {
            // A run without a colour is skipped without moving `at`, so its text isn't lost: it
            // becomes part of the plain text before the next coloured run, or of the rest.
            if (!run.color) continue;
            char head[32];
            // Without a size, the shorter format is used and printf ignores the surplus argument.
            std::snprintf(head, sizeof head, run.size ? "[%06x %g:" : "[%06x:", *run.color, run.size.value_or(0));
            // Adds the plain text since the last coloured run, then the run itself. This needs
            // runs in ascending order that don't overlap; otherwise `run.start - at` would wrap
            // around. For "red rest" with a run from 0 to 3, this gives "[ff0000:red]", and "
            // rest" is added after the loop.
            shown +=
                read.text.substr(at, run.start - at) + head + read.text.substr(run.start, run.end - run.start) + "]";
            at = run.end;
        }
        EXPECT_EQ(shown + read.text.substr(at), expected) << source;
    }
}

class Texts : public ClientTest {
protected:
    // Returns a copy, so the look in the theme stays unchanged. With `fit` off, a long text isn't
    // made smaller, and heights and line counts can be compared.
    static TextLook look()
    {
        TextLook look = *Theme::text("message");
        look.fit = false;
        return look;
    }
};

TEST_F(Texts, SizeMatchesTheLayout)
{
    TextField field(300, 200, look());
    EXPECT_EQ(field.textHeight(), 0);
    field.setText("one");
    const double line = field.textHeight();
    field.setText("one\ntwo\n");
    EXPECT_EQ(field.lines(), 3) << "a line break at the end must begin a new line";
    // Leading lies between lines, so three lines have two gaps, even though the third line is
    // empty. The tolerance of 1 allows for rounding.
    EXPECT_NEAR(field.textHeight(), 3 * line + 2 * look().leading, 1);
    field.setText("words that are far too long for a single line of this field");
    EXPECT_GT(field.lines(), 1);
    EXPECT_LE(field.textWidth(), 300);
    // After this, the field's own height equals the text's height exactly, so the next check needs
    // no tolerance.
    field.growWithText();
    EXPECT_EQ(field.height(), field.textHeight());
}

TEST_F(Texts, KoreanWordsStayWhole)
{
    TextField line(1000, 100, TextLook{.wrap = true});
    line.setText("우리의 영웅");
    // The field is one unit wider than the shorter text, so the additional syllable can't fit. If
    // words were broken between syllables, the first line would still hold the shorter text and be
    // as wide as `line`. A clearly smaller width proves that the second word moved as a whole.
    TextField narrow(line.textWidth() + 1, 100, TextLook{.wrap = true});
    narrow.setText("우리의 영웅들");
    EXPECT_EQ(narrow.lines(), 2);
    EXPECT_LT(narrow.textWidth(), line.textWidth() - 1) << "the whole word must move to the next line";
}

TEST_F(Texts, LongTextsAreLaidOutQuickly)
{
    std::string terms;
    // Words 0, 30, 60 and so on end with a line break, which makes 334 paragraphs. The second
    // text, `one_word`, has no place to break at all, so it must be broken between its letters.
    for (int word = 0; word < 10'000; ++word) terms += word % 30 ? "약관은 " : "동의\n";
    const std::string one_word(40'000, 'm');
    for (const std::string& text : {terms, one_word}) {
        const std::clock_t start = std::clock();
        TextField field(900, 500, look());
        field.setMarkup(text);
        EXPECT_GT(field.lines(), 300);
        // The clock is read after `lines()`, which can't give its answer without a layout, so the
        // layout is part of the measured time.
        EXPECT_LT(std::clock() - start, 3 * CLOCKS_PER_SEC);
    }
}

/// Some servers cut long names in the middle of a letter. The functions that measure texts would read beyond their end.
TEST_F(Texts, HalfLettersAreReplaced)
{
    TextField field(300, 200, look());
    // The two bytes after the first letter begin a UTF-8 sequence of three bytes, whose last byte
    // is missing. Replacing them one by one gives two signs.
    field.setText("민\xec\x88");
    EXPECT_EQ(field.text(), "민\ufffd\ufffd") << "each byte of the half letter becomes a sign";
    EXPECT_EQ(field.lines(), 1);
}

TEST_F(Texts, FitMakesLongTextsSmaller)
{
    // Only this copy gets `fit`. The text must then shrink until it keeps to both the width and
    // the height of the field.
    TextLook fitting = look();
    fitting.fit = true;
    TextField field(200, 40, fitting);
    field.setText("Ausrüstungsverbesserung");
    EXPECT_LE(field.textWidth(), 200);
    EXPECT_LE(field.textHeight(), 40);
    EXPECT_LT(field.fit().scale, 0.8) << "translators must be able to see the smaller size";
}

TEST_F(Texts, CentredLinesAreEquallyLong)
{
    // The looks differ in nothing but their alignment, so a difference in width must come from it.
    TextLook left = *Theme::text("message"), center = left;
    left.align = TextLook::Align::Left;
    TextField field(400, 200, center), other(400, 200, left);
    for (const char* text : {"gate gate gate gate gate gate gate", "城門を守れ、塔を建てろ、英雄を呼べよ。"}) {
        field.setText(text);
        other.setText(text);
        EXPECT_EQ(field.lines(), other.lines()) << text;
        // Both fields need the same number of lines, but left-aligned lines are filled one after
        // the other, which can leave a short last line. Centred lines share the text evenly, so
        // the widest of them must be clearly shorter. The second text has no spaces and must be
        // balanced between its letters.
        EXPECT_LT(field.textWidth(), other.textWidth() - 20) << text << ": no word may be left alone";
    }
}

/// `TextField::fit()` must find texts that are too long for their field, so that translators can correct them.
TEST_F(Texts, TextsThatDontFitAreReported)
{
    // Holds a text, its look and the three faults that `fit()` may report. They are told apart,
    // because the same word can fail in different ways.
    struct Case {
        const char* text;
        TextLook look;
        bool leaves_field, breaks_word, is_cut;
    };
    // The same long word gives three results: the default look breaks it, without `wrap` it leaves
    // the field, and with `cut` it is shortened to stay inside. The Japanese text may change lines
    // between letters, which doesn't count as a broken word.
    const Case cases[] = {
        {"Gate", {}, false, false, false},
        {"The gate holds", {}, false, false, false},
        {"Gate\nand tower and wall and well", {}, true, false, false},
        {"Donaudampfer", {}, false, true, false},
        {"Donaudampfer", {.wrap = false}, true, false, false},
        {"Donaudampfer", {.wrap = false, .cut = true}, false, false, true},
        {"城門を守れ", {}, false, false, false},
    };
    for (const auto& [text, look, leaves_field, breaks_word, is_cut] : cases) {
        TextField field(110, 70, look);
        field.setText(text);
        const TextField::Fit fit = field.fit();
        // `beyond` is compared with 1.01 instead of 1, so that a text which exceeds its field by
        // up to one percent still counts as fitting.
        EXPECT_EQ(fit.beyond > 1.01, leaves_field) << text << ' ' << fit.beyond;
        EXPECT_EQ(fit.breaks_word, breaks_word) << text;
        EXPECT_EQ(fit.is_cut, is_cut) << text;
    }
}

TEST_F(Texts, SameTextNeedsNoNewLayout)
{
    TextField field(300, 40, look());
    field.setMarkup("<b>same</b>");
    // Asking for the height forces the first layout, so that it is done before the counter is read
    // below.
    EXPECT_GT(field.textHeight(), 0);
    // The counter belongs to the class, not to the field, so the test compares differences instead
    // of absolute numbers.
    const long before = TextField::layouts();
    field.setMarkup("<b>same</b>");
    field.setFormat(L::getFormat());
    field.setColor(field.color());
    EXPECT_GT(field.textHeight(), 0);
    EXPECT_LE(TextField::layouts() - before, 1) << "only the font of the language may need a new layout";
    // The field already has this format. Setting it again must cost nothing, even when the height
    // is asked for afterwards.
    field.setFormat(L::getFormat());
    const long after = TextField::layouts();
    EXPECT_GT(field.textHeight(), 0);
    EXPECT_EQ(TextField::layouts(), after);
}

TEST_F(Texts, UnchangedTextIsDrawnOnce)
{
    const auto screen = Screen::memory(1);
    auto& label = Stage::root().make<TextField>(300, 100, *Theme::text("caption-center"));
    label.setText("Still");
    // `draw()` tells whether it had to draw anything. The new label needs a first picture; the
    // second call finds nothing changed and must leave it alone.
    EXPECT_TRUE(screen->draw(Stage::root()));
    EXPECT_FALSE(screen->draw(Stage::root()));
}

TEST_F(Texts, InputFieldAcceptsOnlyAllowedLetters)
{
    Stage::root().removeAll();
    InputField& field = Stage::root().make<InputField>(200, 40, look());
    field.allowed = "0-9a";
    field.max_chars = 4;
    std::string told;
    // Each event adds its own letter to `told`, so that one comparison checks which events came,
    // how often and in which order.
    const std::pair<On, char> events[] = {{On::FocusIn, 'i'},
                                          {On::FocusOut, 'o'},
                                          {On::KeyboardShown, 's'},
                                          {On::KeyboardHidden, 'h'},
                                          {On::Edited, 'e'}};
    // The letter is copied into the lambda, because the listener is called long after the loop's
    // variables are gone.
    for (const auto& [type, letter] : events) field.on(type, [&told, letter = letter] { told += letter; });

    tap(Point{20, 20});
    ASSERT_EQ(Stage::focus(), &field);
    // The "x" isn't allowed, which leaves "12". With the caret between both digits, "a" gives
    // "1a2", and only one "9" still fits into four letters: "1a92". The caret then stands behind
    // the 9, so Backspace removes the 9 and Delete the 2.
    field.typed("1x2");
    field.key(Key::Left);
    field.typed("a");
    field.typed("99");
    EXPECT_EQ(field.text(), "1a92");
    field.key(Key::Backspace);
    field.key(Key::Delete);
    EXPECT_EQ(field.text(), "1a");
    // In a field with one line, Enter ends the typing and takes the focus away. Together with
    // three calls of `typed()`, Backspace and Delete, this explains five letters "e" between "i"
    // and "o"; moving the caret is no edit.
    field.key(Key::Enter);
    EXPECT_EQ(Stage::focus(), nullptr);
    EXPECT_EQ(told, "ieeeeeo") << "a desktop has no on-screen keyboard";
}

TEST_F(Texts, InputFieldKeepsLettersWhole)
{
    Stage::root().removeAll();
    InputField& field = Stage::root().make<InputField>(200, 40, look());
    tap(Point{20, 20});
    field.typed("가나");
    // Each call replaces the unfinished syllable of the call before, so the two steps show one
    // syllable. `text()` includes it before it is finished, and `typed()` then puts the final one
    // in its place instead of adding another.
    field.composing("ㄷ");
    field.composing("다");
    EXPECT_EQ(field.text(), "가나다");
    field.typed("다");
    field.key(Key::Left);
    field.key(Key::Backspace);
    EXPECT_EQ(field.text(), "가다");
    // The limit counts letters, not bytes: the two syllables already take six bytes in UTF-8.
    field.max_chars = 2;
    field.composing("라");
    EXPECT_EQ(field.text(), "가다") << "there is no room for an unfinished syllable, either";
    field.max_chars = 4;
    // The caret still stands between both syllables, so the new one goes into the middle. Losing
    // the focus makes it final, and three of four places are taken. Of the two syllables typed at
    // the end, only the first is accepted.
    field.composing("라");
    Stage::focus(nullptr);
    tap(Point{20, 20});
    field.key(Key::End);
    field.typed("마바");
    EXPECT_EQ(field.text(), "가라다마")
        << "leaving the field must commit the last syllable, and there is room for one more";
}

/// A screen is destroyed before its parts, so its listeners must not be called any more.
TEST_F(Texts, DestroyedInputFieldCallsNobody)
{
    bool is_called = false;
    {
        // The field has the focus when the block ends. Its destruction must clear the focus
        // without telling the listener; `is_called` lives outside the block, so that it can be
        // checked afterwards.
        InputField field(200, 40, look());
        field.on(On::FocusOut, [&] { is_called = true; });
        Stage::focus(&field);
    }
    EXPECT_FALSE(is_called);
    EXPECT_EQ(Stage::focus(), nullptr);
}

/// On a Russian or Greek keyboard, shortcuts depend on the position of the key, not on its letter.
TEST_F(Texts, ShortcutsWorkWithLettersOfOtherScripts)
{
    Stage::root().removeAll();
    InputField& field = Stage::root().make<InputField>(200, 40, look());
    field.setText("Tor");
    SDL_version sdl;
    SDL_GetVersion(&sdl);
    const bool is_sdl3 = sdl.patch >= 50; // such versions of SDL 2 are an interface to SDL 3
    // Kept outside the callback, because a timer local to it would be destroyed when the callback
    // returns.
    Clock::Timer end;
    App::run("", [&] {
        Stage::focus(&field);
        // Queues a key at a place of the keyboard, together with the letter that the other script
        // has there. The text event that follows must not insert this letter while Control is
        // held.
        const auto press = [&](SDL_Scancode place, const char* letter) {
            SDL_Event key{.type = SDL_KEYDOWN}, text{.type = SDL_TEXTINPUT};
            key.key.keysym = {place, SDL_Keycode(g_utf8_get_char(letter)), KMOD_LCTRL, 0};
            std::strcpy(text.text.text, letter);
            SDL_PushEvent(&key);
            if (!is_sdl3) SDL_PushEvent(&text); // SDL 3 sends no text with Control, and crashes if a program does
        };
        // Each round selects the whole text, cuts it and pastes it twice. The first round turns
        // "Tor" into "TorTor", the second doubles that again. If one script's shortcuts failed,
        // the result would be shorter or contain foreign letters.
        for (const auto& letters : {std::array{"ф", "ч", "м"}, {"α", "χ", "ω"}}) {
            press(SDL_SCANCODE_A, letters[0]);
            press(SDL_SCANCODE_X, letters[1]);
            press(SDL_SCANCODE_V, letters[2]);
            press(SDL_SCANCODE_V, letters[2]);
        }
        // The events wait in the queue until the callback has returned, so the program may end
        // only some time later.
        end = Clock::after(100, App::exit);
    });
    EXPECT_EQ(field.text(), "TorTorTorTor") << "selected, cut and pasted twice, with both keyboards";
}

/// On Linux, an input method may deliver a word after the space that follows it. The field must still show the word
/// before the space, and only once.
TEST_F(Texts, InputMethodsCanCommitLate)
{
    Stage::root().removeAll();
    InputField& field = Stage::root().make<InputField>(200, 40, look());
    InputField& next = Stage::root().make<InputField>(200, 40, look());
    next.y = 100;
    // `Typing` stands between the input method and the field with the focus, and sorts out
    // messages that come in the wrong order.
    Typing typing;
    tap(Point{20, 20});

    // The space arrives while the syllable is still open, and the finished syllable comes after
    // it. The late one must take the place of the syllable already shown; simply adding it would
    // give the syllable twice, once behind the space.
    typing.composing("가");
    typing.typed(" ", true);
    typing.composing("");
    typing.typed("가", false);
    typing.composing("나"); // the player types so fast that the next letter comes before `flush()`
    EXPECT_EQ(field.text(), "가 나");
    typing.typed("1", true);
    typing.typed("나", false);
    typing.composing("");
    // Settles what is still waiting for a late message, so that the text can be compared.
    typing.flush();
    EXPECT_EQ(field.text(), "가 나1");

    // The focus moves while a syllable is open. The first field keeps it, and the late message
    // must neither repeat it there nor put it into the second field. Asking `mustRestartMethod()`
    // also resets its answer.
    typing.composing("다");
    EXPECT_FALSE(typing.mustRestartMethod());
    tap(Point{20, 120});
    EXPECT_TRUE(typing.mustRestartMethod());
    EXPECT_FALSE(typing.mustRestartMethod()) << "this must be reported only once";
    typing.typed("다", false);
    EXPECT_EQ(field.text(), "가 나1다");
    EXPECT_EQ(next.text(), "") << "the syllable belongs to the other field";
    // This is a new syllable, although it equals the one that has just been matched with its late
    // message. It must not be dropped as a repetition.
    typing.composing("다");
    typing.typed("다", false);
    EXPECT_EQ(next.text(), "다") << "the player must be able to type the same again";

    typing.composing("라");
    // Home first ends the open syllable, which gives "다라", and then moves the caret to the start.
    // Hence the next syllable appears in front, and the late message for the old one changes
    // nothing.
    typing.key(Key::Home, {});
    typing.composing("");
    typing.typed("라", false);
    typing.flush();
    typing.composing("마");
    EXPECT_EQ(next.text(), "마다라") << "a key that ends a syllable must have its own effect, too";
    typing.typed("+", true);
    typing.flush();
    EXPECT_EQ(next.text(), "+마다라") << "the text that is still being composed must stay";
    EXPECT_FALSE(typing.mustRestartMethod());
}

/// Keys work as in other programs: with shift, they select text, and typed text replaces the selection.
TEST_F(Texts, TypedTextCanBeSelectedCopiedAndReplaced)
{
    Stage::root().removeAll();
    InputField& field = Stage::root().make<InputField>(300, 40, look());
    tap(Point{20, 20});
    // `both` fills the first two members of `Held` by position, so it relies on Shift and Control
    // being declared there.
    const Held none, shift{.shift = true}, control{.control = true}, both{true, true};
    struct Step {
        const char* what;
        Key key;
        Held held;
        const char *text, *marked;
    };
    field.typed("성벽 und Tor");
    // The steps build on one another: each begins with the text, caret and clipboard that the step
    // before has left. The word cut in the second step is pasted twice, so deleting text in
    // between must not change the clipboard.
    const Step steps[] = {
        {"a word is marked", Key::Left, both, "성벽 und Tor", "Tor"},
        {"and cut", Key::Cut, none, "성벽 und ", ""},
        {"from the start", Key::Home, none, "성벽 und ", ""},
        {"it is pasted", Key::Paste, none, "Tor성벽 und ", ""},
        {"a letter is marked", Key::Right, shift, "Tor성벽 und ", "성"},
        {"another", Key::Right, shift, "Tor성벽 und ", "성벽"},
        {"and goes at once", Key::Backspace, none, "Tor und ", ""},
        {"a word before it", Key::Backspace, control, " und ", ""},
        {"all is marked", Key::SelectAll, none, " und ", " und "},
        {"and replaced", Key::Paste, none, "Tor", ""},
    };
    for (const auto& [what, key, held, text, marked] : steps) {
        field.key(key, held);
        EXPECT_EQ(field.text(), text) << what;
        EXPECT_EQ(field.marked(), marked) << what;
    }
    field.key(Key::SelectAll);
    field.composing("ㄱ");
    field.key(Key::Backspace); // the field ignores the key, because the input method handles it
    field.composing("가");
    EXPECT_EQ(field.text(), "가") << "composed text must replace the selection, too";
    field.typed("가");
    EXPECT_EQ(field.text(), "가");
}

TEST_F(Texts, InputFieldCanHaveSeveralLines)
{
    Stage::root().removeAll();
    InputField& field = Stage::root().make<InputField>(300, 80, look(), InputField::Many);
    field.max_chars = 40;
    tap(Point{20, 20});
    // The two characters of the Windows line break become one, and Enter adds a line break here
    // instead of ending the typing.
    field.typed("one\r\ntwo");
    field.key(Key::Enter);
    field.typed("three");
    ASSERT_EQ(field.text(), "one\ntwo\nthree");
    const Rect before = field.caretOnStage();
    // The caret moves from "three" up to "two", and Home goes to the start of that line, not of
    // the text.
    field.key(Key::Up);
    EXPECT_LT(field.caretOnStage().y, before.y);
    field.key(Key::Home);
    field.typed("2 ");
    EXPECT_EQ(field.text(), "one\n2 two\nthree");
    // The text has 15 letters so far, so 25 of the million fit. All are ASCII, hence the size in
    // bytes equals the number of letters.
    field.typed(std::string(1'000'000, 'x'));
    EXPECT_EQ(field.text().size(), 40u);
    EXPECT_GE(field.caretOnStage().y, 0) << "the caret must stay visible";
    // The field is 80 high and lies at the top of the stage; one more unit is allowed for
    // rounding.
    EXPECT_LE(field.caretOnStage().y + field.caretOnStage().height, 81);
}

TEST_F(Texts, TapBesideAFieldEndsTheTyping)
{
    Stage::root().removeAll();
    Container& page = Stage::root().make<Container>();
    InputField& field = page.make<InputField>(200, 40, look());
    field.y = 100;
    Button& button = page.make<Button>(nullptr, 200, 40);
    button.y = 200;
    // This flag is shared by all input fields. It must be set before the tap that opens the
    // keyboard, and is cleared below for the tests that follow.
    InputField::on_screen_keyboard = true;
    field.on(On::KeyboardShown, [&] { page.y = -50; });
    field.on(On::KeyboardHidden, [&] { page.y = 0; });
    std::string sent;
    button.onClick([&] { sent = field.text(); });

    tap(Point{20, 120});
    field.typed("가");
    field.composing("다");
    // With the keyboard open, the page is moved up by 50, so the button lies between 150 and 190
    // and the tap hits it. If the page moved back before the tap found its target, the button
    // would begin at 200 and be missed.
    tap(Point{20, 170});
    InputField::on_screen_keyboard = false;
    EXPECT_EQ(sent, "가다") << "the tap must hit the button, and the unfinished syllable must count";
    EXPECT_EQ(Stage::focus(), nullptr);
    EXPECT_EQ(field.text(), "가다");
}

/// Searches the source code for the keys of texts. Each complete language must have all of them.
TEST_F(Texts, EveryKeyHasAText)
{
    L::setL("en", *Embedded::find("language/en.txt"));
    // The iterator throws if a folder doesn't exist, so a wrong path fails the test instead of
    // finding no keys.
    for (const char* folder : {SOURCE_DIR "/src", SOURCE_DIR "/local/modules"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            if (file.path().extension() != ".cpp" && file.path().extension() != ".xml") continue;
            const std::string text = FileUtil::read(file.path());
            // Finds a quotation mark followed by the prefix of the keys, and takes what stands
            // before the next quotation mark. For `"UI_OK"` at position 10, the closing mark is at
            // 16, so five characters are copied from position 11. Moving on by one prevents
            // finding the same place again.
            for (std::size_t at = 0; (at = text.find("\"UI_", at)) != std::string::npos; ++at) {
                const std::string key = text.substr(at + 1, text.find('"', at + 1) - at - 1);
                if (key.ends_with('_')) continue; // the code adds the rest of the key at run time
                EXPECT_FALSE(L::g(key).empty()) << key << " of " << file.path().filename();
            }
        }
}

TEST_F(Texts, LanguageFollowsThePlayerThenTheDevice)
{
    struct Case {
        const char *stored, *device, *expected;
    };
    // A stored language wins if the game has it; otherwise the device decides. Regions matter for
    // Chinese, where Hong Kong gets the traditional and Singapore the simplified script.
    // Portuguese of Portugal gets the Brazilian texts, and a language that the game lacks gets
    // English.
    const Case cases[] = {{"vi", "ko_KR", "vi"},    {"xx", "ko_KR", "ko"},    {"", "ko_KR", "ko"},
                          {"", "zh_HK", "ch_hant"}, {"", "zh_SG", "ch_hans"}, {"", "pt_PT", "pt_br"},
                          {"", "id_ID", "id"},      {"", "th_TH", "th"},      {"", "sv_SE", "en"}};
    for (const Case& it : cases) {
        SDL_setenv("LANG", (std::string(it.device) + ".UTF-8").c_str(), 1); // SDL 3 wouldn't notice setenv()
        SDL_setenv("LANGUAGE", "", 1);
        // An empty `stored` means that there is no file at all, as at the first start, so the file
        // of the case before must go.
        std::filesystem::remove(storage / "td.json");
        // The stream is a temporary object, so the file is closed and complete at the end of this
        // statement, before `start()`.
        if (*it.stored) std::ofstream(storage / "td.json") << "{\"language\":\"" << it.stored << "\"}";
        language_of_tests = false;
        start();
        EXPECT_EQ(L::l, it.expected) << it.stored << " " << it.device;
    }
    // The environment belongs to the whole process, so later tests get a neutral locale again.
    SDL_setenv("LANG", "C.UTF-8", 1);
}

TEST_F(Texts, NoKeyHasTwoTexts)
{
    for (const char* language : GameVarControl::language_list) {
        std::set<std::string> keys;
        std::ifstream lines(SOURCE_DIR "/src/language/" + std::string(language) + ".txt");
        for (std::string line; std::getline(lines, line);) {
            // The key reaches to the first space; a line without a space counts as a key as a
            // whole. `insert()` reports whether the key was new.
            const std::string key = line.substr(0, line.find(' '));
            EXPECT_TRUE(keys.insert(key).second) << language << " has two texts for " << key;
        }
    }
}

TEST_F(Texts, EveryLetterHasAFont)
{
    for (const std::string language : GameVarControl::language_list) {
        // The choice takes effect with the next `start()`. The check after it ends the test at
        // once if the language wasn't loaded, because the fonts would then be judged by the wrong
        // texts.
        GameVarControl::toggleLanguage(language);
        start();
        ASSERT_EQ(L::l, language);
        std::ifstream file(SOURCE_DIR "/src/language/" + language + ".txt");
        std::string all;
        for (std::string line; std::getline(file, line);) {
            const std::string text = line.substr(line.find(' ') + 1);
            all += text;
            EXPECT_FALSE(Fonts::choose(L::getFormat().font, "display", text).bold)
                << language << " has no display face for " << text;
        }
        TextField field(600, 400, *Theme::text("reading"));
        // One field takes the texts of the whole language, because only letters without a font are
        // counted here; it doesn't matter that the text is far too long.
        field.setText(all);
        EXPECT_EQ(field.fit().unknown, 0) << language;
    }
}

TEST_F(Texts, StreamingPlatformSaysNobleInsteadOfVip)
{
    // Set before `start()`, so that the texts are loaded with it.
    Setting::IS_OSTREL = true;
    for (const std::string language : GameVarControl::language_list) {
        GameVarControl::toggleLanguage(language);
        start();
        std::ifstream file(SOURCE_DIR "/src/language/" + language + ".txt");
        // Reads the first word of each line. The step of the loop skips the rest of the line by
        // overwriting `key`, which is no longer needed then.
        for (std::string key; file >> key; std::getline(file, key))
            EXPECT_EQ(L::g(key).find("VIP"), std::string::npos) << language << " " << key;
    }
    // A failed `EXPECT_EQ` doesn't leave the test, so the flag is also put back after a mismatch.
    Setting::IS_OSTREL = false;
}

/// Compares pictures, because a font may claim to have a letter, but draw nothing.
TEST_F(Texts, NamesInOtherScriptsAreVisible)
{
    // Draws one name on a new screen and returns the bytes of the PNG file. The stage is cleared
    // each time, so that nothing but the name can make a difference.
    const auto picture = [&](const char* name) {
        const auto screen = Screen::memory(0.25);
        Stage::root().removeAll();
        Stage::root().make<TextField>(400, 100, *Theme::text("title")).setText(name);
        screen->draw(Stage::root());
        screen->savePng(storage / "name.png");
        std::ifstream file(storage / "name.png", std::ios::binary);
        return std::string{std::istreambuf_iterator<char>(file), {}};
    };
    // The picture of an empty name is the measure: a name whose letters draw nothing would give
    // the same bytes.
    const std::string nothing = picture("");
    for (const char* name : {"Олег", "王小明", "田中さん", "สมชาย", "अर्जुन", "민수", "Đặng", "فارس"})
        EXPECT_NE(picture(name), nothing) << name;
}

TEST_F(Texts, EveryDrawingCanBeDrawn)
{
    for (const std::string& look : Theme::drawings()) {
        // A size of 0 means that the drawing has no measure of its own in that direction, so 200
        // or 100 is used.
        const Point size = Theme::size(look);
        EXPECT_NO_THROW(Theme::picture(look, size.x ? size.x : 200, size.y ? size.y : 100, 1)) << look;
        EXPECT_NO_THROW(Theme::picture(look, 2, 2, 1)) << look; // panels may shrink to this size
    }
}

/// Checks all drawings, including those of the modules and of the local server.
TEST_F(Texts, NoDrawingIsCutByItsBox)
{
    for (const char* folder : {SOURCE_DIR "/local/modules", SOURCE_DIR "/local/server/pictures"})
        for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
            const std::string art = file.path().extension() == ".xml" ? FileUtil::read(file.path()) : "";
            // Files of other kinds have an empty text here and are passed over. The themes must be
            // added before the loop below, because it asks for the list of drawings only then.
            if (art.find("<theme>") != art.npos) Theme::add(ArtNode::text(file.path(), art, "theme"));
        }
    // `cutSides()` names the sides at which a drawing is cut, so an empty answer is the good one.
    for (const std::string& look : Theme::drawings()) EXPECT_EQ(cutSides(look), "") << look;
}

} // namespace
