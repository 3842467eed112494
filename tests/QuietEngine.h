/*
 * Stands in for the battle engine and turns each call into one line of text, which a test can
 * compare with the calls it expects. The lines are static, so a test can read them without access
 * to the engine object that the client has created.
 */
#pragma once

#include <string>
#include <vector>

#include "game/common/DefenceEngine.h"
#include "platform/Classes.h"

/// A fake engine that records the calls. Once the battle module is loaded, the real engine takes its place.
class QuietEngine : public DefenceEngine {
public:
    using DefenceEngine::DefenceEngine;

    inline static std::vector<std::string> told; ///< the calls since `create()`

    void create(const Element& towers, const Element& shots, const Element& bullets, const Element& skills,
                const Element& enemies) override
    {
        // The assignment, unlike the `push_back()` of the other methods, drops the calls of an
        // earlier battle.
        told = {"create"};
        // Names the first child of each table, which shows whether the five tables came in the
        // right order. `at(0)` throws if a table is empty.
        for (const Element* table : {&towers, &shots, &bullets, &skills, &enemies})
            told.back() += " " + std::string(table->children().at(0).name());
    }
    void setHeader(int area_id, int section_id, int index, int advanced, const std::string& name) override
    {
        told.push_back("header " + std::to_string(area_id) + " " + std::to_string(section_id) + " " +
                       std::to_string(index) + " " + std::to_string(advanced) + " " + name);
    }
    void prepare(int player_id, const Element& map, const Element& script, const Element& scenario,
                 const Element& heroes) override
    {
        // Records only a sample of each argument, such as the first three characters of the
        // script, to keep the expected lines short.
        told.push_back("prepare " + std::to_string(player_id) + " " + map.text("image") + " " +
                       script.text().substr(0, 3) + " " + scenario.text("tutorial") + " " +
                       std::to_string(heroes.children().size()));
    }
    void start() override { told.push_back("start"); }
    void stop() override { told.push_back("stop"); }
};

inline const Announce<QuietEngine> quiet_engine("game.play3.Play3Base");
