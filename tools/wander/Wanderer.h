#pragma once

#include <memory>
#include <random>
#include <string>

#include "platform/Geometry.h"

class Screen;

/// A player who taps everything at random, on a bad connection: answers are lost, late or refused. Prints each step, so
/// that a fault can be reproduced. Throws a std::runtime_error if no way leads back to the town, or if the client
/// and the server disagree about what the player owns.
class Wanderer {
public:
    struct Options {
        unsigned seed = 1;
        double minutes = 5;    ///< how long to play, in game time
        std::string server;    ///< the address of the local server
        bool bad_line = true;  ///< whether some answers are lost, late or refused
        double comes_home = 2; ///< minutes between returns to the town
        /// If not 0: seconds after which each session ends. One answer in five is then lost or late, and the game runs
        /// in real time.
        int sessions = 0;
        /// Whether the server's answers are changed at random, from some moment on. After that moment, the player never
        /// returns to the town, because wrong answers can make the return impossible.
        bool nonsense = false;
    };

    explicit Wanderer(const Options& options);
    ~Wanderer();

    void play(); ///< plays for `Options::minutes`, or until the player quits the game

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
    void changeTheWorld();

    void spoilSomething();
    void order(const std::string& kind, int times, const std::string& body = "");
    std::string ask(const std::string& question, const std::string& body = ""); ///< calls the local server's test API

    void wait(double seconds);
    void settle();
    void confirmAll();
    void comeHome();
    void goOut();
    void joinWar();
    bool go(const std::string& way);
    void learn();
    void scrambleAnswers();
    void compareWithServer();
    void buyPotion();
    void expectNews();

    static void print(const std::string& what);

    int below(int end) { return std::uniform_int_distribution<int>(0, end - 1)(random_); }
    bool chance(int percent) { return below(100) < percent; }
    Point anywhere() { return {double(below(1280)), double(below(720))}; }

    Options options_;
    std::mt19937 random_;
    bool has_entered_ = false;       ///< whether the player has been in the town
    std::string heard_;              ///< the game's latest message
    std::unique_ptr<Screen> screen_; ///< an image in memory; each step is drawn to find faults in the drawing code
};
