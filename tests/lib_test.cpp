/*
 * Checks the small building blocks under the game: callback lists, objects filled from XML, number
 * conversion, countdowns, ciphers and the language file. Many tests let callbacks append a letter
 * to a string, so that one comparison covers both the order and the number of calls. Countdowns
 * run on the simulated `Clock`, which moves only when a test steps or turns it, so nobody waits
 * for real seconds. The time zone and the language file belong to the whole process, and what a
 * test sets there outlasts it.
 */
#include <gtest/gtest.h>

#include "lib/Bean.h"
#include "lib/Counter.h"
#include "lib/CryptUtil.h"
#include "lib/L.h"
#include "lib/Log.h"
#include "lib/NumUtil.h"
#include "lib/Number.h"
#include "lib/RemainCounter.h"
#include "lib/RemainTimer.h"
#include "lib/StringUtil.h"
#include "lib/TickGenerator.h"
#include "platform/Clock.h"
#include "platform/TimeUtil.h"
#include "platform/Uid.h"

namespace {

// The update walks the list by position. When `a` removes itself, `b` moves into its place and is
// passed over, while `d`, added at the end, is still reached.
TEST(Updater, CallbacksCanChangeTheList)
{
    Updater list;
    std::string called;
    Callback<> a, b([&] { called += 'b'; }), c([&] { called += 'c'; }), d([&] { called += 'd'; });
    // `a` is assigned after its declaration because its function refers to `a` itself. The list
    // receives copies, so `unregister` must recognize a copy as the same callback.
    a = Callback<>([&] {
        called += 'a';
        list.unregister(a);
        list.register_(d);
    });
    for (const auto& call : {a, b, c}) list.register_(call);
    list.update();
    EXPECT_EQ(called, "acd") << "the callback after one that removes itself is skipped; a new one is called";

    called.clear();
    // The list is now b, c, d, b and gives "bcdb". Removing `b` takes out the first of the two, so
    // the next update gives "cdb".
    list.register_(b);
    list.update();
    list.unregister(b);
    list.update();
    EXPECT_EQ(called, "bcdbcdb") << "added twice, it is called twice; removed once, it is called once";
}

TEST(Updater, MemberFunctionsCanBeUnregistered)
{
    struct Screen {
        int shown = 0;
        void refresh() { ++shown; }
    } one, two;
    Updater list;
    list.register_({&one, &Screen::refresh});
    list.register_({&two, &Screen::refresh});
    // This callback is built anew, so it can only be found by comparing the object and the member
    // function.
    list.unregister({&one, &Screen::refresh});
    list.update();
    EXPECT_EQ(one.shown, 0);
    EXPECT_EQ(two.shown, 1);
}

TEST(Updater, CanBeDestroyedDuringAnUpdate)
{
    auto list = std::make_unique<Updater>();
    int calls = 0;
    // The first callback destroys the list in the middle of its update. The update must then stop
    // without calling the second one, and the registration, which outlives the list, must still
    // accept `end`.
    Registration kept = list->watch([&] {
        ++calls;
        list.reset();
    });
    list->register_([&] { ++calls; });
    list->update();
    EXPECT_EQ(calls, 1);
    kept.end();
}

// A bean with one field of each basic type; `nodes` names the members that `setData` fills from
// the child elements.
struct Sample : Bean<Sample> {
    int id = 0;
    double share = 0;
    std::string name;

    static constexpr auto nodes = fields<&Sample::id, &Sample::share, &Sample::name>();
};

TEST(Bean, ReadsEachFieldByItsType)
{
    struct Case {
        const char* xml;
        int id;
        double share;
        const char* name;
    };
    const double none = std::nan("");
    // Integers are cut towards zero and wrap around, so 4294967295 becomes -1; unreadable ones
    // give 0. A repeated element isn't a single value: the number becomes 0, and the text becomes
    // the markup of all its elements.
    const Case cases[] = {
        {"<id>12.9</id><share>1.5e1</share><name> a &amp; b </name>", 12, 15, "a & b"},
        {"<name>x</name><other>5</other><id> -12.9 </id>", -12, 0, "x"},
        {"<id>abc</id><share>abc</share>", 0, none, ""},
        {"<id>4294967295</id><share>+2</share>", -1, 2, ""},
        {"<id>nan</id><share>0x10</share>", 0, none, ""},
        {"<id>1</id><id>2</id><name>x</name><name>y</name>", 0, 0, "<name>x</name>\n<name>y</name>"},
        {"<name>a<b>c</b></name><id/>", 0, 0, "<name>a<b>c</b></name>"},
        {"<id>1e400</id><share>-1e400</share>", 0, -INFINITY, ""},
    };
    // One object serves all cases, so a missing element must reset its field: the third case
    // expects an empty name after "x".
    Sample sample;
    for (const Case& it : cases) {
        sample.setData(Element::parse("<r>" + std::string(it.xml) + "</r>").root);
        EXPECT_EQ(sample.id, it.id) << it.xml;
        EXPECT_TRUE(sample.share == it.share || std::isnan(sample.share) == std::isnan(it.share)) << it.xml;
        EXPECT_EQ(sample.name, it.name) << it.xml;
    }
}

TEST(Bean, LaterRowReplacesTheEarlier)
{
    const auto answer = Element::parse("<l><r><id>1</id><name>a</name></r><r><id>1</id><name>b</name></r></l>").root;
    // Both rows have the id 1, which is the key of the map, so only one entry remains.
    const auto rows = makeMap<Sample>(answer.children("r"), &Sample::id);
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(rows.at(1)->name, "b");
}

TEST(Xml, OneRootOrNone)
{
    const std::pair<const char*, bool> cases[] = {
        {"", true},          {"plain text", true}, {"<r/>", true},     {"<?xml version='1.0'?><r/>", true},
        {"<a/><b/>", false}, {"<a>", false},       {"<a></b>", false}, {"text < more", false}};
    for (const auto& [text, accepted] : cases) {
        const auto answer = Element::parse(text);
        EXPECT_EQ(bool(answer), accepted) << text;
        EXPECT_EQ(bool(answer.root), accepted) << text;
        // Even after a rejected text, looking for missing children must give an empty list instead
        // of failing.
        EXPECT_TRUE(answer.root.child("missing").children("deeper").empty());
    }
    Element kept;
    {
        // The parsed document is a temporary that ends with this statement, so the element itself
        // must keep the data alive.
        kept = Element::parse("<r><map><x>5</x></map></r>").root.child("map");
    }
    EXPECT_EQ(kept.integer("x"), 5) << "the element must outlive its document";
    EXPECT_EQ(StoredElement(kept).read().markup(), "<map><x>5</x></map>");
}

TEST(Number, IsTruncatedAndWrapsAround)
{
    // Values are cut towards zero and then taken modulo 2^32, so three times 2^32 plus 7 gives 7.
    // The smallest int is written as a subtraction because 2147483648 doesn't fit into an int.
    const std::pair<double, int> cases[] = {{114.99, 114},
                                            {-0.5, 0},
                                            {2147483648.0, -2147483647 - 1},
                                            {-2147483649.0, 2147483647},
                                            {4294967296.0 * 3 + 7, 7},
                                            {INFINITY, 0},
                                            {1e300, 0}};
    for (const auto& [value, expected] : cases) EXPECT_EQ(toInt32(value), expected) << value;
}

// Resets the clock and the ticks before each test, and the ticks again afterwards, so that no
// countdown reaches into the next test.
class Countdown : public testing::Test {
protected:
    Countdown()
    {
        Clock::reset();
        TickGenerator::reset();
    }
    ~Countdown() override { TickGenerator::reset(); }

    std::string seen;
};

TEST_F(Countdown, ReportsEachSecondAndTheEnd)
{
    RemainTimer timer;
    timer.register_([&] { seen += std::to_string(timer.count); });
    timer.complete.register_([&] { seen += "!"; });
    timer.setCount(3);
    Clock::step(5000);
    // After the seconds for 2 and 1, `complete` runs before the listeners hear of 0, hence "!0".
    // The last two of the five seconds add nothing.
    EXPECT_EQ(seen, "21!0");

    timer.setCount(5);
    timer.setCount(2);
    Clock::step(1000);
    // The second `setCount` has replaced the first, so one second gave "1". A negative count stops
    // the timer without calling `complete`.
    timer.setCount(-5);
    Clock::step(5000);
    EXPECT_EQ(seen, "21!01") << "a stopped countdown must not run its callbacks";
}

TEST_F(Countdown, MovedTimerCanBeCancelled)
{
    // A timer can be moved but not copied, so it has one owner, and cancelling it there is final.
    static_assert(!std::is_copy_constructible_v<Clock::Timer> && !std::is_copy_assignable_v<Clock::Timer>);
    Clock::Timer first = Clock::after(1000, [&] { seen += "!"; });
    Clock::Timer owner = std::move(first);
    EXPECT_TRUE(owner.pending());
    owner.cancel();
    Clock::step(5000);
    EXPECT_EQ(seen, "");
}

TEST_F(Countdown, IncludesTheTimeThatTheComputerSlept)
{
    RemainTimer tax, training;
    auto closed = std::make_unique<RemainTimer>();
    tax.complete.register_([&] {
        seen += "!";
        // Destroys another running countdown while the ticks are being handed out. `training` must
        // still get its update.
        closed.reset();
    });
    tax.setCount(60);
    training.setCount(3600);
    closed->setCount(3600);
    Clock::step(2000);
    Clock::turn(602'500);
    // 602'500 is the new reading of the clock, not an addition to the 2 seconds: 602 whole seconds
    // have passed since the start, and one more step makes 603.
    EXPECT_EQ(training.count, 3600 - 602) << "also if the countdown before it has just ended";
    EXPECT_EQ(seen, "!");
    Clock::step(1000);
    EXPECT_EQ(training.count, 3600 - 603);
}

TEST_F(Countdown, StopsWhenItIsDestroyed)
{
    auto timer = std::make_unique<RemainTimer>();
    timer->complete.register_([&] {
        seen += "!";
        // The timer is destroyed by its own `complete`, so the listener that would add "." for the
        // same second must not run any more.
        timer.reset();
    });
    timer->register_([&] { seen += "."; });
    timer->setCount(1);
    Clock::step(3000);
    EXPECT_EQ(seen, "!");

    timer = std::make_unique<RemainTimer>();
    timer->complete.register_([&] { seen += "never"; });
    timer->setCount(1);
    timer.reset();
    Clock::step(3000);
    EXPECT_EQ(seen, "!");
}

TEST(Lib, Barrier)
{
    int calls = 0;
    RemainCounter counter([&] { ++calls; });
    counter.start(2);
    counter.count();
    EXPECT_EQ(calls, 0);
    counter.count();
    // The counter isn't used up when it reaches its target: of three counts after `start(2)`, the
    // second and the third each call the function.
    counter.count();
    EXPECT_EQ(calls, 2);
    // Each name has its own sequence, so "another" in between doesn't move "barrier".
    const int first = Counter::next("barrier");
    Counter::next("another");
    EXPECT_EQ(Counter::next("barrier"), first + 1);
}

TEST(Lib, TextsOfNumbersAndTimes)
{
    const std::pair<int, const char*> amounts[] = {{0, "0"}, {999, "999"}, {1000, "1,000"}, {1000005, "1,000,005"}};
    for (const auto& [amount, text] : amounts) EXPECT_EQ(NumUtil::commaInt(amount), text);
    // Short numbers are padded to two digits, but longer ones aren't cut.
    EXPECT_EQ(NumUtil::TwoDigitInt(7) + NumUtil::TwoDigitInt(123), "07123");
    EXPECT_EQ(StringUtil::trim(" | a | b || "), "a | b");
    EXPECT_EQ(StringUtil::trim(" || \u3000\u00a0"), "") << "keyboards also have other spaces";
    // The expected texts are in UTC, where 3900 seconds are 01:05. `tzset` makes the C library
    // read the changed variable.
    setenv("TZ", "UTC", 1);
    tzset();
    EXPECT_EQ(TimeUtil::yyyyMMdd(0) + " " + TimeUtil::HHmm(3900), "1970/01/01 01:05");
    const std::string uid = Uid::createUID();
    EXPECT_EQ(uid.size(), 36u);
    EXPECT_EQ(uid.find_first_not_of("0123456789ABCDEF-"), std::string::npos);
}

TEST(Lib, Cipher)
{
    EXPECT_EQ(CryptUtil::encrypt("", "12345678").size(), 12u); // a block of padding: 8 bytes, or 12 letters in Base64
    // A published test vector for DES.
    EXPECT_EQ(CryptUtil::encrypt("Now is t", std::string("\x01\x23\x45\x67\x89\xab\xcd\xef", 8)).substr(0, 10),
              "P6QOiphNSB");
    EXPECT_EQ(CryptUtil::encrypt("abc", "12345678"), CryptUtil::encrypt("abc", "12345678 and more"))
        << "only the first eight letters of a key count";
}

TEST(LanguageFile, LookUp)
{
    // Tabs separate the records, and the first space in a record ends its key. A record without a
    // space has an empty key, and a second space belongs to the text.
    L::setL("xx", "A one`rtwo\tB $1 and $2, $1\tA again\tkey without\nbreak\tNOBLANK\tC  x");
    EXPECT_EQ(L::g("A"), "again") << "the later record wins";
    // Only the first occurrence of each placeholder is filled, so the last $1 stays.
    EXPECT_EQ(L::g("B", 5, "y"), "5 and y, $1");
    EXPECT_EQ(L::g("B", 2.5, 3.0), "2.5 and 3, $1");
    // Inserted values aren't searched for placeholders, or the $2 in the name would take the "y".
    EXPECT_EQ(L::g("B", "Ann$2", "y"), "Ann$2 and y, $1") << "names may look like placeholders";
    EXPECT_EQ(L::g("B"), "$1 and $2, $1");
    EXPECT_EQ(L::g("key"), "without\nbreak");
    EXPECT_EQ(L::g(""), "NOBLANK");
    EXPECT_EQ(L::g("C"), " x");
    EXPECT_EQ(L::g("missing"), "");
    EXPECT_EQ(L::filled("B", {"modules", "too"}), "modules and too, $1");
    L::setL("xx", "UI_NUMBER_SEPARATOR .\tB $1, $2, $3");
    // The language's separator groups the thousands, and the decimal sign changes to a comma. The
    // last argument is a string and stays as it is.
    EXPECT_EQ(L::g("B", 1250, 0.77, "1250"), "1.250, 0,77, 1250");
    EXPECT_EQ(NumUtil::commaInt(-100'000) + " " + NumUtil::fixed(1250.5, 2), "-100.000 1.250,50");
    L::setL("xx", "A one`rtwo`rthree");
    EXPECT_EQ(L::g("A"), "one\ntwo\nthree");
}

} // namespace
