/*
 * Declares a battle screen that the engine drives through overridden calls: create() takes the
 * artwork elements, prepare() takes the same four documents that a Battle is built from, and
 * start() and stop() bracket the run. The parts of the artwork are bound once, when the screen is
 * constructed. The models and the battle are optional instead, so both can be empty while no
 * battle is prepared.
 */
#pragma once

#include <memory>
#include <optional>

#include "SkillSlot.h"
#include "game/common/DefenceEngine.h"
#include "lib/Updater.h"
#include "platform/Button.h"
#include "view/Figures.h"
#include "view/Ground.h"
#include "view/Numbers.h"
#include "view/Shots.h"
#include "view/SkillEffects.h"
#include "view/Voices.h"

/// The screen of a defence battle. Advances the battle, shows it, and passes on the player's input.
class Play3Base : public DefenceEngine {
public:
    explicit Play3Base(const ArtNode& art);

    void create(const Element& towers, const Element& shots, const Element& bullets, const Element& skills,
                const Element& enemies) override;
    void setHeader(int area_id, int section_id, int index, int advanced, const std::string& name) override;
    void prepare(int player_id, const Element& map, const Element& script, const Element& scenario,
                 const Element& heroes) override;
    void start() override;
    void stop() override;

private:
    void frame();
    void showState();
    void showStory();
    void warnOfToll();
    void showEnd();
    void pause(bool paused);

    void choose(int tower); ///< selects a tower's skill; -1: none
    void aim(Point at);
    void watch(Point at);
    void showReach(Point middle, double radius);
    void release(Point at);

    // References must be bound at construction, so these lookups run before the constructor's
    // body. Whoever renames a part in the artwork has to change its name here too.
    Clip &field = part("field"), &boss = part("boss"), &story = part("story"), &arrow = part("arrow"),
         &hint = part("arrow.hint"), &named = part("named"), &paused = part("paused"), &end = part("end"),
         &rays = part("end.rays");
    TextField &text_title = part("text_title"), &text_wave = part("text_wave"), &text_lives = part("text_lives"),
              &text_mana = part("text_mana"), &text_line = part("story.text_line"),
              &text_hint = part("arrow.hint.text_hint"), &text_skill = part("named.text_skill"),
              &text_end = part("end.plate.text_end");
    Area &boss_life = part("boss.life"), &mana = part("mana");
    Panel &reach = part("reach"), &alarm = part("alarm"), &ribbon = part("end.plate.ribbon");
    Button &btn_pause = part("btn_pause"), &btn_go_on = part("paused.btn_go_on"),
           &btn_give_up = part("paused.btn_give_up");
    std::vector<SkillSlot*> slots = parts<SkillSlot>("slot_", 8);

    defence::Ground ground;
    defence::SkillEffects skills;
    defence::Voices voices;
    // Unlike the views above, these are references, so the constructor has to bind them in its
    // initialiser list.
    defence::Figures& figures;
    defence::Shots& shots;
    defence::Numbers& numbers;

    // Must stay declared before `battle`, which keeps a reference to the models: members are
    // destroyed in reverse order, so the battle goes first.
    std::optional<defence::Models> models;
    std::optional<defence::Battle> battle;
    bool runs = false;
    int chosen = -1;
    int ended = 0;    ///< frames since the battle was decided
    std::string toll; ///< the lives that an enemy costs when it gets through, such as "3–6"
    Registration pauses;
    Listening moves, releases;
};
