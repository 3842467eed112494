#pragma once

#include <memory>
#include <string>
#include <vector>

/// Shows the publisher's other games at the title screen, one popup after another.
class CrossPromotion : public std::enable_shared_from_this<CrossPromotion> {
public:
    void start();

private:
    struct App {
        std::string id, picture;
    };

    void read(const std::string& list);
    void next();

    std::vector<App> apps;
    std::size_t shown = 0;
};
