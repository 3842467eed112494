#include "Looks.h"

#include <map>

#include "game/display/Simple/CCheckBox.h"
#include "game/display/Simple/CDrovGuage.h"
#include "platform/Classes.h"

namespace {

std::map<std::string, Looks::Fill>& known()
{
    static std::map<std::string, Looks::Fill> the;
    return the;
}

} // namespace

Looks::Looks(const std::string& widget, Fill fill)
{
    known()[widget] = std::move(fill);
}

const Looks::Fill* Looks::find(const std::string& widget)
{
    const auto looks = known().find(widget);
    return looks == known().end() ? nullptr : &looks->second;
}

namespace {

const Looks check_box{"game.display.Simple.CCheckBox", [](Sheet& sheet) {
                          for (const bool ticked : {false, true}) {
                              const auto box = Classes::make<CCheckBox>();
                              box->Create();
                              box->Clean();
                              if (ticked) box->Toggle();
                              sheet.add(box, ticked ? "ticked" : "empty");
                          }
                      }};

const Looks gauge{"game.display.Simple.CGuageExpHero", [](Sheet& sheet) {
                      for (const int value : {0, 30, 100}) {
                          const auto bar = Classes::make<CGuageExpHero>();
                          bar->Create();
                          bar->BuildOn(value, 100);
                          bar->Stop();
                          sheet.add(bar);
                      }
                  }};

/// All towers: each line a column, with its four levels.
const Looks towers{"towers", [](Sheet& sheet) {
                       const auto all = std::make_shared<Container>();
                       for (int i = 0; i < 32; ++i) {
                           const int line = i % 8, level = i / 8;
                           const auto tower = Classes::make("MCTower_" + std::to_string(line / 2) +
                                                            (line % 2 ? "_b_" : "_a_") + std::to_string(level));
                           tower->x = 16 + 150 * line;
                           tower->y = level * (125 + 10 * level);
                           all->add(tower);
                       }
                       sheet.add(all);
                   }};

} // namespace
