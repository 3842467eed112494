#pragma once

#include <memory>
#include <vector>

class View;

/// Notifies visible screens after stored data has changed, see `View::onChanged()`.
class ScreenNews {
public:
    using Views = std::vector<std::shared_ptr<View>>;

    static void init(Views (*seen)()); ///< `seen` returns the visible screens, from bottom to top
    static void notifySoon();          ///< updates the visible screens soon; several calls cause only one update
};
