// Hostile servers, bad connections and full disks must not harm the client.

#include <cairo.h>
#include <gmock/gmock.h>
#include <turbojpeg.h>

#include <ctime>
#include <random>

#include "OnlineTest.h"
#include "Pictures.h"
#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOControl.h"
#include "game/control/SOManager.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/BattlePlayer.h"
#include "game/data/bean/Hero.h"
#include "game/display/GameView.h"
#include "game/display/PageBattleArena/CSlotVSPlayer.h"
#include "game/display/page/Page.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/main/ClientProperty.h"
#include "game/main/Settings.h"
#include "lib/Xml.h"
#include "platform/Billing.h"
#include "platform/Canvas.h"
#include "platform/FileUtil.h"
#include "platform/Http.h"
#include "platform/Json.h"
#include "platform/Screen.h"
#include "platform/Storage.h"
#include "platform/TextField.h"

namespace {

using testing::Contains;
using testing::HasSubstr;

// Draws a picture with a pattern and returns it as the contents of a file in the given format. The
// tests damage these contents or change them.
std::string fileOf(const std::string& extension, int width, int height)
{
    const Picture picture(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), 1, true);
    unsigned char* data = cairo_image_surface_get_data(picture.surface());
    const int stride = cairo_image_surface_get_stride(picture.surface());
    // Rows are reached through the stride, because cairo may pad them. The pixels are opaque and
    // differ between neighbours, so the compressed data aren't trivial: x = 3 and y = 2 give 15 +
    // 1600 = 0x64f, thus 0xff00064f.
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            reinterpret_cast<std::uint32_t*>(data + y * stride)[x] = 0xff000000u | unsigned(x * 5 + y * y * 400);
    // Cairo must be told that the pixels were written past its own functions, or it could go on
    // using what it had cached.
    cairo_surface_mark_dirty(picture.surface());
    return Pictures::write(picture, extension);
}

TEST(Pictures, DamagedFilesAreRefused)
{
    // The fixed seed repeats the same damage in each run, so a failure can be reproduced.
    std::mt19937 random(5);
    // Returns a number from 0 to end - 1. The end must not be 0, because end - 1 would wrap around
    // to the largest number.
    const auto below = [&](std::size_t end) { return std::uniform_int_distribution<std::size_t>(0, end - 1)(random); };
    for (const std::string extension : {"png", "jpg"}) {
        const std::string whole = fileOf(extension, 24, 17);
        const auto picture = Picture::decode(whole);
        ASSERT_TRUE(picture);
        EXPECT_EQ(picture->width(), 24);
        // Each shortened file must be refused. Only the last four bytes of a PNG, a checksum, may be missing.
        const std::size_t end = whole.size() - (extension == "png" ? 4 : 0);
        // Begins with the empty file. The end itself isn't tried, so a whole JPEG isn't expected
        // to fail.
        for (std::size_t cut = 0; cut < end; ++cut) EXPECT_FALSE(Picture::decode(whole.substr(0, cut))) << cut;
        // Overwrites one to four bytes, and in about a third of the rounds also cuts the file at a
        // random place. The cut comes last, because below() needs a file that isn't empty.
        for (int i = 0; i < 5000; ++i) {
            std::string damaged = whole;
            for (std::size_t changes = 1 + below(4); changes > 0; --changes)
                damaged[below(damaged.size())] = char(below(256));
            if (below(3) == 0) damaged.resize(below(damaged.size()));
            // The result is ignored: a file with a changed byte may still be a valid picture. The
            // decoder merely has to return.
            Picture::decode(damaged);
        }
    }
}

TEST(Pictures, OtherFormatsAndHugePicturesAreRefused)
{
    // The length is given because the file contains zero bytes. Without it, the string would end
    // after seven characters.
    const std::string gif("GIF89a\1\0\1\0\x80\0\0\xff\xff\xff\0\0\0,\0\0\0\0\1\0\1\0\0\2\2D\1\0;", 35);
    EXPECT_FALSE(Picture::decode(gif));
    std::string huge = fileOf("png", 8, 8);
    // A PNG stores its width in bytes 16 to 19, the highest first. The width was 8, so the bytes
    // become 00 00 7f 08, and 0x7f08 is 32,520.
    huge[18] = 0x7f; // a width of 32,520 pixels
    EXPECT_FALSE(Picture::decode(huge));

    // A JPEG with a marker that has no length, and with a comment that contains another picture's header. The decoder
    // must not read the size from this comment.
    const auto comment = [](const std::string& text) {
        // The length of a JPEG segment includes its own two bytes, and the high byte comes first:
        // 65,528 characters give 65,530, which is written as ff fa.
        const std::size_t length = text.size() + 2;
        return "\xff\xfe" + std::string{char(length >> 8), char(length & 0xff)} + text;
    };
    // The size is chosen so that the comment's length, 65,472, is written as ff c0, which is also
    // the marker of a frame header. The text then continues as such a header: 17 bytes long, 8
    // bits per sample, 8 pixels high and 8 wide.
    std::string small(65470, ' ');
    small.replace(0, 7, {"\x00\x11\x08\x00\x08\x00\x08", 7});
    // A decoder that expects a length after ff 01 would take the next marker, ff fe, for 65,534
    // bytes. The first comment occupies 65,532, so the decoder would land two bytes into the
    // second, exactly on ff c0, and would read a size of 8 by 8. The true width is 5,000. The
    // substr drops the start marker, which is already there.
    EXPECT_FALSE(Picture::decode("\xff\xd8\xff\x01" + comment(std::string(65528, ' ')) + comment(small) +
                                 fileOf("jpg", 5000, 8).substr(2)));
}

/// Each scan in a JPEG file changes the whole picture, so a small file with many scans could block the game for
/// seconds.
TEST(Pictures, JpegsWithTooManyScansAreRefused)
{
    constexpr int side = 64;
    const std::vector<unsigned char> pixels(side * side * 4, 90);
    // A null pointer and a size of 0 let TurboJPEG allocate the buffer. It has to be released with
    // tjFree(), after the string below has copied it.
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    const tjhandle writer = tjInitCompress();
    tjCompress2(writer, pixels.data(), side, 0, side, TJPF_BGRA, &bytes, &size, TJSAMP_420, 80, TJFLAG_PROGRESSIVE);
    std::string file(reinterpret_cast<const char*>(bytes), size);
    tjFree(bytes);
    tjDestroy(writer);
    // A progressive file with the usual number of scans must be accepted. This shows that the
    // refusal below is due to the added scans.
    EXPECT_TRUE(Picture::decode(file));

    // ff da begins a scan. The last two bytes of the file are the end marker, so the range from
    // last to end is the last scan alone.
    const std::size_t last = file.rfind("\xff\xda"), end = file.size() - 2;
    const std::string scan = file.substr(last, end - last);
    // The copies go in front of the end marker, so the file keeps its structure and merely has 400
    // more scans.
    for (int i = 0; i < 400; ++i) file.insert(end, scan);
    EXPECT_FALSE(Picture::decode(file));
}

/// The answer has a million nested elements. A recursive function would overflow the stack.
TEST(DeepAnswers, BreakNothing)
{
    constexpr int levels = 1'000'000;

    // The brackets are never closed, so the reader must give up and return null, however deep it
    // has got.
    std::string json(levels, '['), xml;
    for (int i = 0; i < levels; ++i) xml += "<a>";
    for (int i = 0; i < levels; ++i) xml += "</a>";
    EXPECT_TRUE(Json::read(json).is_null());
    const Element answer = Element::parse(xml).root;
    // The text has 3 bytes for each opening tag and 4 for each closing tag, thus 7,000,000. The
    // innermost element shrinks from 7 characters to 4, which leaves 6,999,997.
    EXPECT_EQ(StoredElement(answer).read().text().size(), xml.size() - 3) << "the innermost is written as <a/>";
}

// Unlike some fixtures, this one doesn't log in, because several tests have to spoil an answer of
// the login first.
class Hostile : public OnlineTest {
protected:
    // The popup "simple" must be open, so callers wait for it first. The cast to a reference
    // throws if the part isn't a text field.
    static std::string message()
    {
        return dynamic_cast<TextField&>(*Popup::getPopup("simple")->findPart("text_message")).text();
    }
};

TEST_F(Hostile, RewardsCantOverwriteTheStoredLogin)
{
    login();
    const std::string uid = SOControl::getUid1();
    // Defines an item whose type is uid1. If the count of a reward were stored under this name
    // without a check, 9 would replace the login that was read above.
    ItemData::initModel(Element::parse("<answer><item_model_list><item_model><id>1</id><type>uid1</type></item_model>"
                                       "</item_model_list></answer>")
                            .root);
    CReward reward;
    reward.procDataFromRewarded(
        Element::parse("<rewarded><item_list><item><item_id>1</item_id><count>9</count></item></item_list></rewarded>")
            .root);
    // The reward must still be listed. Otherwise the test would also pass if the answer had been
    // skipped altogether.
    EXPECT_EQ(reward.reward_list.size(), 1u);
    EXPECT_EQ(SOControl::getUid1(), uid);
}

TEST_F(Hostile, AnswersForAClosedScreenUpdateOnlyTheStores)
{
    login();
    const auto town = shown();
    // Each row has a page, an action that sends a request from it, and a condition that looks only
    // at the stores, since the page will be gone.
    struct {
        const char* page;
        std::function<void()> act;
        std::function<bool()> is_done;
    } const rows[] = {
        {"hero", [] { HeroLogic::equip(211, 1005); }, [] { return EquipData::getEquip(1005)->hero_id == 211; }},
        {"hero", [] { HeroLogic::fire(403); }, [] { return !HeroData::getHero(403); }},
        {"inventory", [] { EquipLogic::sell(1006); }, [] { return !EquipData::getEquip(1006); }},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row.page);
        GameView::loadPage(row.page);
        waitForCover();
        row.act();
        const auto page = Page::getPage(row.page);
        // The page is destroyed right after the action, without waiting, so that the answer finds
        // no page to update.
        GameView::unloadPage(*page);
        Page::destroyPage(*page);
        EXPECT_TRUE(until(row.is_done));
        waitForCover();
        // The answer must not bring the page back or open a popup: the same things are shown as
        // after the login.
        EXPECT_EQ(shown(), town);
    }
}

/// The login page of a public Wi-Fi answers all requests with status 200.
TEST_F(Hostile, LoginPagesOfPublicWiFiAreNotAnswers)
{
    const std::string page = "<html><body><h1>Welcome! Please sign in.</h1></body></html>";
    // Each of these requests is made while the game starts, so a new start is needed for each.
    // Only one answer is spoiled, and after the popup is confirmed the second attempt must reach
    // the town.
    for (const char* path : {"game/auth/DeviceLogin", "game/auth/UserLogin", "game/model/HeroModelList"}) {
        start();
        spoil(path, "answer", 1, page);
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
        ASSERT_TRUE(until([] { return canTap("btn_ok"); })) << path;
        tap("btn_ok");
        EXPECT_TRUE(untilShown("frame")) << path;
    }
    const int price = ItemData::getPrice(*ItemData::getModel(1));
    // Two tables are spoiled while the game is running. The client must keep the old ones instead
    // of emptying them, so the model and its price are compared with those from before.
    for (const char* path : {"game/model/VipModelList", "game/model/ItemModelList"}) spoil(path, "answer", 1, page);
    ItemLogic::renewPrices();
    until([] { return !Http::active(); });
    ASSERT_TRUE(ItemData::getModel(1));
    EXPECT_EQ(ItemData::getPrice(*ItemData::getModel(1)), price);

    // The first text is a complete page, the second has tags that are never closed. The client has
    // to recognize both, whether or not the answer can be parsed.
    for (const std::string& nonsense : {page, std::string("<p>Please<br>wait")}) {
        const int before = ItemData::getItemCountByKey("ApPotion");
        spoil("game/item/doBuy", "answer", 1, nonsense);
        ItemLogic::buy(1, 1, price);
        ASSERT_TRUE(untilShown("connect")) << "nothing was bought yet";
        tap("btn_ok");
        waitForCover();
        // The purchase is requested a second time after the nonsense, but the player must get
        // exactly one potion.
        EXPECT_EQ(ItemData::getItemCountByKey("ApPotion"), before + 1);
        tap("btn_ok");
    }

    // Here the popup's button ends the game, in contrast to the requests above, which are
    // repeated.
    spoil("login/Login", "answer", 1, page);
    start();
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_EQ(exits, 1);
}

TEST_F(Hostile, AbsurdNumbersStopNothing)
{
    login();
    // The limits of a 32-bit integer, a number that is far too large for any integer, and one that
    // isn't a number. Adding 1 to the first would already overflow.
    for (const std::string number : {"2147483647", "-2147483648", "1e300", "nan"}) {
        std::string answer = "<response>";
        // Appends one record in which each of the given fields has the same absurd number, ids
        // included.
        const auto record = [&](const std::string& kind, std::initializer_list<const char*> fields) {
            answer += "<" + kind + ">";
            for (const std::string field : fields) answer += "<" + field + ">" + number + "</" + field + ">";
            answer += "</" + kind + ">";
        };
        record("hero", {"hero_id", "level", "exp", "enhance", "sub_type1", "train_remain"});
        record("equip", {"id", "equip_id", "level", "enhance_level", "imbue_value"});
        record("rune", {"rune_id", "count", "equiped", "org_count"});
        record("section", {"section_id", "h1", "sub_type", "stage_reward"});
        record("player_tax", {"base_tax_gold", "normal_remain", "special_start_date", "special_enable"});
        record("player", {"level", "exp", "prev_exp", "next_exp", "gold", "org_gold", "ap", "ap_update_remain", "vip",
                          "last_section", "golden_chk", "golden_remain", "dungeon_last_level"});
        GameData::update(Element::parse(answer + "</response>").root);
        // Derived values are calculated as well, because an absurd level may do its harm only when
        // it is used in a formula or to look up a row.
        for (const auto& hero : HeroData::getHeroList()) HeroData::getAtk(hero->hero_id);
        PvpData::getRuneList2();
        // The pages are loaded in quick succession. "frame" has to be the last one, because the
        // test expects it at the end.
        for (const char* page :
             {"tax", "hero", "train", "inventory", "equip", "pub", "shop", "quest", "dictionary", "vip", "frame"})
            GameView::loadPage(page);
        seconds(2);
    }
    EXPECT_THAT(shown(), Contains("frame"));
}

/// The player may own things that are missing in the client's tables.
TEST_F(Hostile, UnknownThingsCanBeTapped)
{
    login();
    // The three ids are used for a hero, a piece of equipment and an item at once, so the pages
    // for all of them have something unknown to show.
    std::string answer = "<response>";
    for (const std::string id : {"99001", "99002", "99003"})
        answer += "<hero><hero_id>" + id + "</hero_id><level>99</level></hero><equip><id>" + id + "</id><equip_id>" +
                  id + "</equip_id></equip><item><item_id>" + id + "</item_id><count>20</count></item>";
    GameData::update(Element::parse(answer + "</response>").root);
    // A fixed seed, so that the same places are tapped in each run.
    std::mt19937 dice(3);
    for (const char* page : {"hero", "train", "inventory", "equip"})
        for (int i = 0; i < 80; ++i) {
            // A tap may open a popup or lead to another page, so the test returns to its page
            // before every fourth tap, 20 times for each page.
            if (i % 4 == 0) {
                backKey();
                GameView::loadPage(page);
            }
            // The taps fall between 100 and 1179 horizontally and between 100 and 659 vertically,
            // which leaves out the margins of the screen. The braces guarantee that x is drawn
            // before y.
            tap(Point{100.0 + dice() % 1080, 100.0 + dice() % 560});
            seconds(0.3);
        }
    // The random taps must not have lost the unknown hero, and the back key must not have ended
    // the game.
    EXPECT_TRUE(HeroData::getHero(99001));
    EXPECT_EQ(exits, 0);
}

TEST_F(Hostile, OddTablesStopNothing)
{
    login();
    // The section is set both as the player's last one and as the selected one, so neither of them
    // can serve as a fallback for the other.
    GameData::update(Element::parse("<response><player><last_section>9999</last_section></player></response>").root);
    AttackData::mSelectSectionId = 9999;
    GameView::loadPage("frame");
    tap("btn_attack");
    EXPECT_THAT(shown(), Contains("world")) << "the player must choose a section that exists";
    backKey();

    // A grade of -1 is dangerous wherever grades serve as an index, for instance to choose a frame
    // or a star. All hero models get it, so each hero shown is affected.
    for (const auto& hero : HeroData::getHeroModelList()) writable(hero).grade = -1;
    // An opponent of whom only the leader is set. The slot must cope with the default values of
    // the rest.
    const auto opponent = std::make_shared<BattlePlayer>();
    opponent->leader = HeroData::getHeroList().front()->hero_id;
    Classes::make<CSlotVSPlayer>()->Build(opponent);
    for (const char* page : {"hero", "dictionary", "pub", "train", "inventory", "battle_entry", "frame"}) {
        GameView::loadPage(page);
        waitForCover();
        seconds(1);
        // Draws the page as well, because a wrong picture may be looked up only when it is drawn.
        // A quarter of the size is enough for this.
        Screen::memory(0.25)->draw(Stage::root());
    }
    EXPECT_EQ(exits, 0);
}

TEST_F(Hostile, ABanMayLastForEver)
{
    // The number exceeds 32 bits by far, and the date may lie beyond what calendar functions can
    // express. The player must still see the reason for the ban.
    spoil("game/auth/DeviceLogin", "answer", 1,
          "<response><ban_until>10000000000000000</ban_until><ban_message>Cheating</ban_message></response>");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(message(), HasSubstr("Cheating"));
}

TEST_F(Hostile, ReplacedModuleIsDownloadedAgain)
{
    login();
    const auto sound = Storage::read("dl/Sound.module"), battle = Storage::read("dl/Battle.module");
    ASSERT_TRUE(sound && battle);
    // The replacement is an intact module in the wrong place, so a check for damage alone wouldn't
    // notice it.
    Storage::write("dl/Battle.module", *sound);
    start();
    // Discards what was logged so far, so that the message below must come from the new start.
    logged();
    login();
    EXPECT_TRUE(hasLogged("it is another module"));
    // The file must equal the one read at the beginning, which shows that the module was really
    // fetched again and not just refused.
    EXPECT_EQ(Storage::read("dl/Battle.module"), battle);
}

TEST_F(Hostile, InvalidAnswersOfTheStoreAreIgnored)
{
    login();
    // A list whose entries have wrong types, an object whose value is a list, a bare number, and
    // JSON that breaks off.
    for (const char* body :
         {"[5, null, {\"record\": 7}, {\"record\": {}, \"signature\": []}]", "{\"a\": [1]}", "7", "["}) {
        for (const char* question : {"store/owned", "store/prices", "store/buy"}) spoil(question, "answer", 1, body);
        Billing::loadInventory();
        Billing::loadPrices({"a"});
        Billing::purchase("a");
        // Waits until the three answers have been used, so that the next body doesn't meet
        // requests from this round.
        until([] { return !Http::active(); });
    }
    EXPECT_THAT(shown(), Contains("frame"));
}

TEST_F(Hostile, FullDiskIsReportedOnce)
{
    std::filesystem::remove(storage / "td.json");
    // The directory stands where the new file would be written. It contains another directory, so
    // it can't simply be removed or replaced by a file.
    std::filesystem::create_directories(storage / "td.json.new" / "full"); // makes each attempt to save fail
    SOManager::init("td");
    start();
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(message(), HasSubstr("no room"));
    tap("btn_ok");
    login();
    // The login saves again and fails again, but the player has already been told.
    EXPECT_THAT(shown(), testing::Not(Contains("simple")));
}

/// Returns how many pixels of the screen a text covers.
int seenOf(TextField& text)
{
    // The process id keeps tests that run at the same time from overwriting each other's picture.
    const std::string file = "/tmp/korvanth-text-" + std::to_string(::getpid()) + ".png";
    Container root;
    // The text belongs to the caller, so the pointer gets a deleter that does nothing. Otherwise
    // the container would delete an object that it doesn't own.
    root.add(std::shared_ptr<DisplayObject>(&text, [](DisplayObject*) {}));
    const auto screen = Screen::memory(0.25);
    screen->draw(root);
    screen->savePng(file);
    // Detaches the text before the container is gone, so that it can be drawn again in another
    // one.
    root.removeAll();
    const auto picture = Picture::decode(FileUtil::read(file));
    std::filesystem::remove(file);
    int seen = 0;
    // The screen has 1280 by 720 units, and a scale of 0.25 gives 320 by 180 pixels. The lowest
    // byte of a pixel is its blue part, and values up to 60 are taken for background.
    for (int y = 0; y < 180; ++y)
        for (int x = 0; x < 320; ++x)
            seen += (reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(picture->surface()) +
                                                      y * cairo_image_surface_get_stride(picture->surface()))[x] &
                     0xff) > 60;
    return seen;
}

TEST_F(Hostile, LongTextsAreDrawnToTheirEnd)
{
    std::string terms;
    for (int i = 0; i < 20'000; ++i) terms += "No warranty of any kind.\n";
    TextLook look;
    look.color = 0xffffff;
    TextField text(600, 400, look);
    text.setText(terms);
    const int at_the_top = seenOf(text);
    // Ensures that the first drawing isn't blank, or the two comparisons below would be met by
    // anything.
    EXPECT_GT(at_the_top, 500);
    // Moves the middle of the text to the middle of the screen. With a height of 400,000, y would
    // be -199,640. Below, the last line is aligned with the screen's lower edge.
    text.y = 360 - text.textHeight() / 2;
    EXPECT_GT(seenOf(text), at_the_top * 0.9);
    text.y = 720 - text.textHeight();
    EXPECT_GT(seenOf(text), at_the_top * 0.9);
}

TEST_F(Hostile, ThousandsOfAccentsAreDrawnQuickly)
{
    // The CPU time that drawing may take. If the number of accents weren't limited, it would take over ten seconds.
    constexpr double moment = 2 * CLOCKS_PER_SEC;

    std::string pile = "a";
    // Each of these is a combining accent, so all 50,000 belong to the single letter before them.
    for (int i = 0; i < 50'000; ++i) pile += "\u0301";
    // Wrapped and unwrapped text are both tried, since an accent pile may be slow in one of them
    // only.
    for (const bool wraps : {false, true}) {
        TextLook look;
        look.wrap = wraps;
        // Measures the CPU time of the process and not the time on the clock, so other programs on
        // a busy machine don't make the test fail.
        const std::clock_t begins = std::clock();
        TextField text(600, 400, look);
        text.setText(pile + "b");
        // Asking for the height makes sure that the text has been laid out before the time is
        // taken.
        EXPECT_GT(text.textHeight(), 0);
        EXPECT_LT(std::clock() - begins, moment) << wraps;
    }
}

TEST_F(Hostile, ANameOfTwentyThousandLettersIsCut)
{
    TextLook look;
    look.fit = true;
    look.outline = 3;
    TextField name(190, 40, look);
    // The name has no spaces, so there is no place between words where a line could be broken.
    name.setText(std::string(20'000, 'x'));
    // Something of the name must still be visible: cutting it must not mean dropping it.
    EXPECT_GT(seenOf(name), 10);
    EXPECT_LT(name.textHeight(), 1000) << "text that nobody could read must not be laid out";
}

} // namespace
