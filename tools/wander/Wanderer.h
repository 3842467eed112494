#pragma once

#include <memory>
#include <random>
#include <string>

#include "platform/Geometry.h"

class Screen;

/// A player who tries everything that can be tapped, without a plan, on a bad line: answers are lost, late or refused.
/// What he does is printed, so that who reads of a fault can do it again. Throws a std::runtime_error when no way leads
/// home into the town any more, or when the game shows other riches than the server has.
class Wanderer {
public:
    struct Options {
        unsigned seed = 1;
        double minutes = 5;    ///< of the game's time
        std::string server;    ///< the address of the local server
        bool bad_line = true;  ///< some answers don't arrive as they should
        bool nonsense = false; ///< all answers have been changed on their way; then no way need lead home
        double comes_home = 2; ///< after so many minutes, again and again
    };

    explicit Wanderer(const Options& options);
    ~Wanderer();

    void play(); ///< until the minutes are over, or the player has left the game

    bool has_left = false;

private:
    void act();
    void tap(Point at, const std::string& what);
    void tapSomething();
    void drag();
    void listen();
    void typeSomething();
    void back();
    void leaveForAWhile();
    void turnTheWorld();

    void spoilSomething();
    void order(const std::string& kind, int times, const std::string& body = "");
    std::string ask(const std::string& question, const std::string& body = ""); ///< the local server, as tests do

    void wait(double seconds);
    void settle();
    void comeHome();
    void goOut();
    bool go(const std::string& way);
    void learn();
    void hearNonsense();
    void compareWithServer();

    static void tell(const std::string& what);

    int below(int end) { return std::uniform_int_distribution<int>(0, end - 1)(random_); }
    bool chance(int percent) { return below(100) < percent; }
    Point anywhere() { return {double(below(1280)), double(below(720))}; }

    Options options_;
    std::mt19937 random_;
    std::string heard_;              ///< the game's latest message
    std::unique_ptr<Screen> screen_; ///< on which nobody looks
};
