#pragma once

#include <map>
#include <string>
#include <vector>

/// The hints that the tutorial's arrow gives on one screen.
struct GuideStep {
    /// The arrow's direction, in degrees clockwise from down.
    enum Towards { Down = 0, Left = 90, Up = 180, UpRight = 225, Right = 270 };

    struct Hint {
        std::string part; ///< name of the control to point at; it can be nested at any depth
        Towards towards;
        std::string message;

        std::string text() const; ///< returns the translated message
    };

    std::string screen;      ///< class of the screen
    std::vector<Hint> hints; ///< in the order in which the player follows them
};

/// The texts for the server's error codes, and the hints of the tutorial.
class ConstMessage {
public:
    /// Returns the translated text of a code, or the code itself if it is unknown.
    static std::string getMessage(const std::string& code);

    static const std::vector<std::string>& codes();
    static std::string keyOf(const std::string& code);

    /// The hints for each tutorial quest. The keys are the values of `TutorialLogic::type`.
    static const std::map<std::string, std::vector<GuideStep>> DATA;
    static const GuideStep WAY_BACK; ///< sends the player back from pages that the tutorial quest doesn't need
};
