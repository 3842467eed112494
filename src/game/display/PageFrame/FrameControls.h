#pragma once

class FramePage;

/// Sets what the town's buttons do.
namespace FrameControls {

void wire(FramePage& page);

} // namespace FrameControls
