#pragma once

/// The chat's rooms. The chat itself comes with its window.
struct ChatLogic {
    static inline int cq_id = 0, cq3_id = 0; ///< the conquests whose rooms the player is in
};
