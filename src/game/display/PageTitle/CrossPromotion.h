#pragma once

#include <memory>
#include <string>
#include <vector>

/// Other games of the publisher, whose pictures are shown one after another beside the login.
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
