#pragma once

/// Reports battles of the campaign to the analytics, by chapter and zone.
namespace StageEvents {

void played(int section_id, int stage);
void cleared(int section_id, int stage);

} // namespace StageEvents
