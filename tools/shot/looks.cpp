/*
 * Keeps a map from a name to the function that fills a sheet with examples for it. Constructing a
 * `Looks` object adds an entry, which the constants below do as static objects, and `Looks::find`
 * hands the function out when a picture of that name is wanted. Each function makes its widgets,
 * brings them into a state and passes them to `Sheet::add`, which takes care of their places.
 * Names such as "towers" are no widget classes: their functions arrange many objects in one
 * container and add that as a single widget.
 */
#include "Looks.h"

#include <map>

#include "game/common/data/ImageResource.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Gcq.h"
#include "game/data/model/HeroModel.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/PageFrame/CNPC.h"
#include "game/display/PageFrame/CTownSection.h"
#include "game/display/PageFrame/ConquestBadge.h"
#include "game/display/Simple/CCheckBox.h"
#include "game/display/Simple/CDrovGuage.h"
#include "game/display/Simple/CDrovImgBitmap.h"
#include "game/display/Simple/CTextForNumbers.h"
#include "game/display/page/top/FramePage.h"
#include "platform/Classes.h"

namespace {

// The map is a local static, so it is created at the first call. `Looks` objects in several source
// files register during static initialization, whose order between files isn't fixed, and a plain
// global map might not exist yet.
std::map<std::string, Looks::Fill>& known()
{
    static std::map<std::string, Looks::Fill> the;
    return the;
}

} // namespace

Looks::Looks(const std::string& widget, Fill fill)
{
    // A second registration of the same name replaces the first without a warning.
    known()[widget] = std::move(fill);
}

const Looks::Fill* Looks::find(const std::string& widget)
{
    const auto looks = known().find(widget);
    // The pointer stays valid while more looks are registered, because a `std::map` doesn't move
    // its elements. A null pointer means that the widget has no prepared looks, and `showWidget`
    // then shows it just as it is made.
    return looks == known().end() ? nullptr : &looks->second;
}

namespace {

const Looks check_box{"game.display.Simple.CCheckBox", [](Sheet& sheet) {
                          for (const bool ticked : {false, true}) {
                              const auto box = Classes::make<CCheckBox>();
                              box->part<DisplayObject>("instE").visible = ticked;
                              sheet.add(box, ticked ? "ticked" : "empty");
                          }
                      }};

const Looks gauge{"game.display.Simple.CGuageExpHero", [](Sheet& sheet) {
                      for (const int value : {0, 30, 100}) {
                          const auto bar = Classes::make("game.display.Simple.CGuageExpHero");
                          // The widget is made by its name and so comes as a general type. The
                          // cast to a reference throws if the class isn't a `CDrovGuage`, instead
                          // of yielding a null pointer.
                          dynamic_cast<CDrovGuage&>(*bar).BuildOn(value, 100);
                          sheet.add(bar);
                      }
                  }};

const Looks numbers{"game.display.Simple.CTextForNumbers", [](Sheet& sheet) {
                        for (const int font : {0, 1, 2, 3, 4}) {
                            const auto number = Classes::make<CTextForNumbers>();
                            number->Create();
                            // Font 4 has its own method, while the others are an argument of
                            // `Show`.
                            if (font == 4)
                                number->ShowWithF4(120);
                            else
                                number->Show(-35, font);
                            sheet.add(number, "font " + std::to_string(font));
                        }
                    }};

const Looks bitmap{"game.display.Simple.CDrovImgBitmap", [](Sheet& sheet) {
                       for (const bool grey : {false, true}) {
                           const auto portrait = std::make_shared<CDrovImgBitmap>();
                           portrait->room = {200, 200};
                           // The picture may arrive after this function has returned. The lambda
                           // therefore captures by value: its copy of the shared pointer keeps the
                           // portrait alive until then.
                           ImageResource::request(
                               "images", HeroData::getModel(111)->image,
                               [=](const std::shared_ptr<Picture>& picture, const std::string&) {
                                   portrait->Build(picture);
                                   // Grey() has to follow Build(), since there is no picture to
                                   // turn grey before.
                                   if (grey) portrait->Grey();
                               },
                               "", "png");
                           // Place the portrait with a container, because Grey() resets the portrait's own position.
                           const auto place = std::make_shared<Container>();
                           place->declared = {0, 0, 200, 200};
                           place->add(portrait);
                           sheet.add(place, grey ? "grey" : "as it is");
                       }
                   }};

const Looks conquest{
    "game.display.PageFrame.ConquestBadge", [](Sheet& sheet) {
        // Crosses two values of `next_remain`, 3600 and -1, with two counts, 3605 and 3601, which
        // makes four badges. Both counters of the schedule get the same count.
        for (const auto& [remain, left] : {std::pair{3600, 3605}, {3600, 3601}, {-1, 3605}, {-1, 3601}}) {
            GcqMainModel schedule;
            schedule.name = "Conquest";
            schedule.next_remain = remain;
            schedule.next_remain_updater.count = schedule.ing_remain.count = left;
            const auto badge = Classes::make<ConquestBadge>();
            badge->Build(&schedule);
            sheet.add(badge);
        }
    }};

const Looks older_editor{"game.display.PageFrame.CTownSection", [](Sheet& sheet) {
                             const auto editor = Classes::make<CTownSection>();
                             editor->Create(*Page::get<FramePage>());
                             editor->Build();
                             sheet.add(editor);
                         }};

/// All towers. Each column shows the four levels of one upgrade branch.
const Looks towers{"towers", [](Sheet& sheet) {
                       const auto all = std::make_shared<Container>();
                       for (int i = 0; i < 32; ++i) {
                           const int line = i % 8, level = i / 8;
                           const auto tower = Classes::make("MCTower_" + std::to_string(line / 2) +
                                                            (line % 2 ? "_b_" : "_a_") + std::to_string(level));
                           tower->x = 16 + 150 * line;
                           // The rows start at 0, 135, 290 and 465: the distance grows with the
                           // level, which leaves more room for the higher rows.
                           tower->y = level * (125 + 10 * level);
                           all->add(tower);
                       }
                       sheet.add(all);
                   }};

/// The townspeople, walking and talking.
const Looks people{"people", [](Sheet& sheet) {
                       const auto all = std::make_shared<Container>();
                       for (int id = 0; id < 7; ++id) {
                           const std::string kind = "game.display.PageFrame.CNPC_" + std::to_string(id);
                           const auto walker = Classes::make(kind);
                           // Hides all parts but the one that is played next, so that the other
                           // movements don't lie on top of it.
                           for (const auto& part : walker->children()) part->visible = part->name == "instMoveRt";
                           static_cast<Clip&>(walker->part("instMoveRt")).play();
                           walker->x = 70 + 80 * id;
                           walker->y = 80;
                           all->add(walker);

                           const auto talker = std::static_pointer_cast<CNPC>(Classes::make(kind));
                           // The id is also the index of the person's dialog, and `at` throws if
                           // the list is shorter than the seven people.
                           talker->Create(id, {GameData::getNpcDialogList().at(std::size_t(id))->dialog}, *all);
                           talker->x = 70 + 300 * (id % 4);
                           talker->y = 280 + 180 * (id / 4);
                           all->add(talker);
                           // Sends the click straight to the person, without a position on the
                           // screen. It comes after Create(), which supplies the words to say.
                           Event tap{On::Click, *talker, {}};
                           talker->dispatch(tap);
                       }
                       sheet.add(all);
                   }};

/// The animations of the defence battle's skills.
const Looks skills{"skills", [](Sheet& sheet) {
                       const auto all = std::make_shared<Container>();
                       int place = 0;
                       for (int number = 1; number <= 102; ++number) {
                           const std::string name = "game.play3.skill." + std::to_string(number);
                           // Numbers without art are skipped before `place` is counted up, so the
                           // grid has no holes. The eleventh animation found has place 10 and
                           // stands at x = 660, y = 850.
                           if (!Classes::hasArt(name)) continue;
                           const auto skill = Classes::make(name);
                           skill->x = 220 + place % 9 * 440;
                           skill->y = 330 + place / 9 * 520;
                           skill->play();
                           all->add(skill);
                           ++place;
                       }
                       // Declares the whole grid as the size, nine columns by four rows, instead
                       // of relying on what the animations cover at the moment. More than 36
                       // animations would need another row here.
                       all->declared = {0, 0, 9 * 440, 4 * 520};
                       sheet.add(all);
                   }};

} // namespace
