#pragma once

/// Reports to the analytics service which stages of the campaign are played and cleared.
namespace StageEvents {

void played(int section_id, int stage);
void cleared(int section_id, int stage);

} // namespace StageEvents
