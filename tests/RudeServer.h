/*
 * Plays a small HTTP server on the loopback interface, in the same thread as the game.
 * `serveUntil()` takes turns between the server's sockets, the client's network code and the
 * game's clock, so accepting and reading must not block. The public fields steer the answers and
 * can be changed between two calls.
 */
#pragma once

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <deque>
#include <functional>
#include <set>
#include <stdexcept>
#include <string>
#include <utility>

#include "platform/Clock.h"
#include "platform/Http.h"

/// Answers requests, and closes some connections too early. Works only while a test calls `serveUntil()`.
class RudeServer {
public:
    RudeServer()
    {
        // The port stays 0, which lets the system choose a free one. `getsockname()` then reads
        // the chosen port back for the address.
        sockaddr_in place{};
        place.sin_family = AF_INET;
        place.sin_addr.s_addr = ::htonl(INADDR_LOOPBACK);
        auto* const where = reinterpret_cast<sockaddr*>(&place);
        socklen_t size = sizeof place;
        if (::bind(listener_, where, size) != 0 || ::listen(listener_, 9) != 0 ||
            ::getsockname(listener_, where, &size) != 0)
            throw std::runtime_error("the server can't open a port");
        address = "http://127.0.0.1:" + std::to_string(::ntohs(place.sin_port)) + "/";
    }
    ~RudeServer()
    {
        for (const int connection : connections_) ::close(connection);
        ::close(listener_);
    }

    /// Runs the game and answers its requests until the condition is true.
    void serveUntil(const std::function<bool()>& condition)
    {
        while (!condition()) {
            serve();
            Http::wait(1);
            // Each round adds 50 ms of game time, so 20 rounds make one second, however long they
            // really take.
            Clock::step(50);
        }
    }

    std::string address;
    std::string asked;                  ///< all requests, with their headers
    std::string silent_on;              ///< requests that contain this text get no answer
    std::deque<std::string> last_words; ///< the next answers; each one ends its connection

private:
    void serve()
    {
        // Accepts at most one connection per round. Others wait in the listener's queue until the
        // next round.
        if (const int connection = ::accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK); connection >= 0)
            connections_.insert(connection);
        // Loops over a copy, because the body erases closed connections from the original set.
        for (const int connection : std::set(connections_)) {
            char buffer[4096];
            const ssize_t size = ::recv(connection, buffer, sizeof buffer, MSG_DONTWAIT);
            if (size <= 0) continue;
            const std::string request(buffer, std::size_t(size));
            asked += request;
            std::string answer = "HTTP/1.1 200 OK\r\nIdempotency-Key: yes\r\nContent-Length: 4\r\n\r\n<r/>";
            const bool closes = !last_words.empty() || request.find(silent_on) != std::string::npos;
            if (closes) answer.clear();
            // A queued answer takes precedence: it is sent even if the request contains
            // `silent_on`, and the connection is closed afterwards.
            if (!last_words.empty()) {
                answer = last_words.front();
                last_words.pop_front();
            }
            ::send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
            if (!closes) continue;
            ::close(connection);
            connections_.erase(connection);
        }
    }

    int listener_ = ::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0);
    std::set<int> connections_;
};
