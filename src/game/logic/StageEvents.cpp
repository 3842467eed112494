/*
 * Both reports go through `send()`, which turns a section id and a stage number into one readable
 * analytics label; they differ only in its last word.
 */
#include "game/logic/StageEvents.h"

#include <algorithm>
#include <iterator>
#include <string>

#include "game/common/InterDevice.h"

namespace {

/// Ids of the sections with which the five chapters begin. The last number is the first section without a chapter.
constexpr int first_of_chapters[] = {1, 12, 23, 37, 51, 60};
constexpr int elite = 10;

// Section 25, stage 13: `next` points at 37, index 3, so the chapter is 3, the zone 25 - 23 + 1 =
// 3 and the stage 13 - 10 = 3 with the elite suffix. From section 60 on, chapter and zone are "0".
void send(int section_id, int stage, const char* what)
{
    // The search skips the first entry, so `next` has a predecessor and an index of at least 1.
    const auto next = std::upper_bound(std::begin(first_of_chapters) + 1, std::end(first_of_chapters), section_id);
    const bool is_named = next != std::end(first_of_chapters);
    const std::string chapter = is_named ? std::to_string(next - std::begin(first_of_chapters)) : "0";
    const std::string zone = is_named ? std::to_string(section_id - *std::prev(next) + 1) : "0";
    const std::string number = stage > elite ? std::to_string(stage - elite) + "엘리트" : std::to_string(stage);
    InterDevice::call_google_analytics_send_eventTracker.update("New 스테이지", chapter + "챕터 " + zone + "구역 " +
                                                                                    number + "스테이지 " + what);
}

} // namespace

void StageEvents::played(int section_id, int stage)
{
    send(section_id, stage, "플레이");
}

void StageEvents::cleared(int section_id, int stage)
{
    send(section_id, stage, "클리어");
}
