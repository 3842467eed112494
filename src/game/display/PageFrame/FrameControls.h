#pragma once

class FramePage;

/// Connects the town's buttons with what they open.
namespace FrameControls {

void wire(FramePage& page);

} // namespace FrameControls
