#pragma once

class FramePage;

/// Where the town's buttons lead.
namespace FrameControls {

void wire(FramePage& page);

} // namespace FrameControls
