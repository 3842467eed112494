// Training heroes, over some time or immediately with a book. The kinds of training are in TrainModelList.xml. Their
// prices, and the experience that a book brings, are in HeroLevelModelList.xml. VipModelList.xml limits the number of
// heroes who train at the same time.

#include <algorithm>

#include "Actions.h"
#include "Quests.h"
#include "Tables.h"

namespace {

constexpr int minute = 60, rest = 5 * minute, rest_allowed = 30 * minute;

/// Adds the cooldown of a training. Refuses the training if more than half an hour of cooldown has accumulated.
void addCooldown(const Record& trainers)
{
    Turn::need(trainers["trainup_remain"].isOver(rest_allowed), "train_in_delay");
    trainers["trainup_remain"].countDown(trainers["trainup_remain"] + rest);
}

void needRoomToLearn(const Record& hero)
{
    Turn::need(bool(Tables::find("HeroLevelModelList", "level", hero["level"] + 1)), "max_hero_level");
}

void learn(const Record& hero, int exp)
{
    const int most = Tables::rows("HeroLevelModelList").back()["next_exp"];
    hero["exp"] = std::min(most, hero["exp"] + exp);
}

void answerHero(Turn& turn, const Record& hero)
{
    turn.answer(hero);
    turn.answer(turn.the("player_hero"));
}

/// Ends a training, and gives the hero experience for the time that has passed.
void finish(Turn& turn, const Record& hero, int left)
{
    const Record kind = Tables::find("TrainModelList", "id", hero["train_type"]);
    learn(hero, int(double(kind["total_time"] - left) / kind["tick_time"] * kind["tick_exp"]));
    hero["train_type"] = 0;
    hero["train_remain"] = 0;
    answerHero(turn, hero);
}

/// Advances the player's quests after a training with a book. The request names only the quests about books, so the
/// server itself looks for those about training in general.
void countBook(Turn& turn)
{
    turn.count("TrainInstantCount");
    Quests::count(turn.world, "HeroTrainCount", turn.answer());
}

/// Trains a hero immediately, with a book. The book is free during the tutorial, while `tutorial` is 0.
void readBook(Turn& turn, const Record& hero)
{
    needRoomToLearn(hero);
    if (turn.the("player")["tutorial"] > 0) turn.pay("TrainInstant");
    addCooldown(turn.the("player_hero"));
    learn(hero, Tables::find("HeroLevelModelList", "level", hero["level"])["book_exp"]);
    countBook(turn);
    answerHero(turn, hero);
}

Record stackOf(const Turn& turn, const char* item_key)
{
    return turn.world.find("item", "item_id", Tables::find("ItemModelList", "key", item_key)["id"]);
}

const Actions training{
    {"hero/train/doTrain",
     [](Turn& turn) {
         const Record hero = turn.the("hero"), player = turn.the("player");
         const Record kind = Tables::find("TrainModelList", "id", turn.number("type"));
         turn.need(bool(kind), "invalid_access");
         turn.need(hero["train_type"] == 0, "hero_in_train");
         needRoomToLearn(hero);
         turn.need(player["count_train"] < Tables::find("VipModelList", "level", player["vip"])["train_max"],
                   "max_train_count");
         addCooldown(turn.the("player_hero"));
         const Record prices = Tables::find("HeroLevelModelList", "level", hero["level"]);
         const std::string price = "train" + kind["id"].text();
         turn.pay("gold", prices[price + "_gold"]);
         if (const int books = prices[price + "_item"]; books > 0) turn.pay("SpecialTrain", books);
         hero["train_type"] = kind["id"];
         hero["train_remain"].countDown(kind["total_time"]);
         turn.count("HeroTrainCount");
         answerHero(turn, hero);
     }},
    {"hero/train/doTrainStop",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         turn.need(hero["train_type"] != 0, "hero_not_in_train");
         finish(turn, hero, hero["train_remain"]);
     }},
    {"hero/train/doTrainComplete",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         turn.need(hero["train_type"] != 0, "hero_not_in_train");
         turn.need(hero["train_remain"].isOver(), "hero_in_train");
         finish(turn, hero, 0);
     }},
    {"hero/train/doTrainAccelerate",
     [](Turn& turn) {
         const Record trainers = turn.the("player_hero");
         if (!trainers["trainup_remain"].isOver(rest_allowed)) { // a request can arrive late, when the rest is over
             turn.pay("Accelerate");
             trainers["trainup_remain"] = 0;
         }
         turn.answer(trainers);
     }},
    {"hero/train/doTrainInstant", [](Turn& turn) { readBook(turn, turn.the("hero")); }},
    {"hero/train/doTrainInstantAuto",
     [](Turn& turn) {
         const Record books = stackOf(turn, "TrainInstant"), hourglasses = stackOf(turn, "Accelerate");
         const Record trainers = turn.the("player_hero");
         turn.need(books["count"] > 0, "not_enough_item_instant");
         Records used{books};
         if (!trainers["trainup_remain"].isOver(rest_allowed)) { // an hourglass ends the cooldown
             turn.need(hourglasses["count"] > 0, "not_enough_item_accel");
             turn.pay("Accelerate");
             trainers["trainup_remain"] = 0;
             used.push_back(hourglasses);
         }
         readBook(turn, turn.the("hero"));
         turn.answer("item_list", used);
     }},
};

} // namespace
