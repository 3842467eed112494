#pragma once

/// Tells the analytics of the campaign's battles, by chapter and zone.
namespace StageEvents {

void played(int section_id, int stage);
void cleared(int section_id, int stage);

} // namespace StageEvents
