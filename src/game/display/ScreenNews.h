#pragma once

#include <memory>
#include <vector>

class View;

/// Notifies visible screens after stored data has changed, see `View::onChanged()`.
class ScreenNews {
public:
    using Views = std::vector<std::shared_ptr<View>>;

    static void init(Views (*seen)()); ///< `seen` returns the visible screens, from bottom to top
    static void notifySoon();          ///< notifies once for all changes in this turn of the main loop
};
