#pragma once

#include <functional>

#include "platform/Classes.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

struct Section;
struct StageModel;

/// A stage on the attack page's map, with its stars. Shows the stage's number, or an icon if the stage has a boss. An
/// advanced stage shows the name of its mode instead, and a tick once it is cleared.
class FlagSlot : public Clip {
public:
    explicit FlagSlot(const ArtNode& art);

    std::function<void()> picked;

    void Build(const StageModel& stage, const Section* progress, bool is_current, bool is_event);

private:
    Panel& face = part("face");
    TextField& num = part("num");
    TextField& mode = part("mode");
    DisplayObject& boss = part("boss");
    std::vector<Panel*> stars = parts<Panel>("star_", 3);
    DisplayObject& insComplete = part("insComplete"); ///< marks a cleared advanced stage
    DisplayObject& insNow = part("insNow");
};
