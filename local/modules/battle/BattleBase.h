#pragma once

#include <map>
#include <memory>

#include "Casts.h"
#include "Log.h"
#include "Ranks.h"
#include "game/common/BattleEngine.h"
#include "game/display/Battle/RisingNumbers.h"
#include "lib/Updater.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

/// Replays a battle between squads from the server's log.
class BattleBase : public BattleEngine {
public:
    explicit BattleBase(const ArtNode& art);

    void prepare(const Element& answer, const std::function<void()>& when_ready) override;
    void start() override;

private:
    /// The corner of the screen with a squad's name, power and health.
    struct Corner {
        TextField &text_name, &text_power, &text_helps;
        Area& life;
    };

    Corner corner(const std::string& name) const;
    void waitForPictures();
    void frame();
    void passTo(double frame);
    void apply(const squads::Log::Event& event);
    void say(const std::string& sound, int rests);
    void hurry();
    void showState();
    void showOutcome();
    void end();
    double pace() const;

    Clip &stage = part("stage"), &favour = part("favour"), &honour = part("honour"), &outcome = part("outcome"),
         &versus = part("versus"), &damage = part("damage"), &paused = part("paused");
    Bitmap& ground = part("ground");
    Panel &favour_ribbon = part("favour.all.ribbon"), &outcome_ribbon = part("outcome.plate.ribbon");
    TextField &text_favour = part("favour.all.text_favour"), &text_outcome = part("outcome.plate.text_outcome"),
              &text_hint = part("text_hint"), &text_damage = part("damage.text_damage"),
              &text_best = part("outcome.best.text_best"), &text_time = part("outcome.best.text_time");
    Area& area = part("area");
    Corner corners[2];

    squads::Ranks& ranks = stage.make<squads::Ranks>();
    Container& skills = stage.make<Container>();
    RisingNumbers& numbers = stage.make<RisingNumbers>();
    squads::Casts casts{skills, stage.make<Container>()};

    std::function<void()> ready; ///< called once, when the pictures are loaded
    std::unique_ptr<const squads::Log> log;
    std::size_t next = 0; ///< index of the next event
    double now = 0;       ///< the current frame of the battle
    int waited = 0;       ///< frames spent waiting for pictures
    int taps = 0;         ///< number of taps, which speed up the replay: see `hurry()`
    int over = 0;         ///< frames since the end of the battle
    double favoured_from = 0;
    bool runs = false, stands_still = false;
    std::map<std::string, double> heard; ///< the frame at which each sound was last played
    Registration pauses;
};
