#pragma once

#include <memory>
#include <vector>

class View;

/// Tells the screens that are seen what has changed in the stores: see View::onChanged.
class ScreenNews {
public:
    using Views = std::vector<std::shared_ptr<View>>;

    static void init(Views (*seen)()); ///< who is seen, from the bottom up
    static void tellSoon();            ///< once for all that happens in this turn of the loop
};
