// Downloads over a bad connection.

#include <gtest/gtest.h>

#include <filesystem>
#include <optional>
#include <sstream>
#include <vector>

#include "RudeServer.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Storage.h"

namespace {

// Runs downloads of one file against a test server that breaks off its answers, then checks what
// was stored and what the client asked for. A test queues raw HTTP answers in server.last_words,
// load() fetches the file while the server hands them out, and asked() condenses the requests into
// a short text. Each load() overwrites progress, and each asked() empties the server's record, so
// asked() has to be called after every download whose requests are to be told apart.
class Download : public testing::Test {
protected:
    Download()
    {
        Http::reset();
        Clock::reset();
        std::filesystem::remove_all(folder);
        Storage::open(folder);
    }
    ~Download() override
    {
        Http::reset();
        std::filesystem::remove_all(folder);
    }

    /// Downloads the file "film".
    HttpAnswer load()
    {
        std::optional<HttpAnswer> result;
        const auto note = [&](double received, double total) { progress = {received, total}; };
        // The answer's callback writes to a local variable, so load() must stay here until it has
        // run.
        Http::download(
            server.address, "film", [&](const HttpAnswer& answer) { result = answer; }, note);
        server.serveUntil([&] { return result.has_value(); });
        return *result;
    }

    /// Returns what each request since the last call has asked for: "all", or "4-v1" for the rest from byte 4 on, if
    /// the file still has the version 1.
    std::string asked()
    {
        std::istringstream lines(std::exchange(server.asked, {}));
        std::string asked;
        for (std::string line; std::getline(lines, line);) {
            if (line.starts_with("GET")) asked += " all";
            // The prefix has 13 characters, and the line still ends with a carriage return. Of
            // "Range: bytes=4-", this takes 16 - 14 = 2 characters, "4-", and puts them in place
            // of the "all" that the GET line has just added.
            if (line.starts_with("Range: bytes=")) asked.replace(asked.size() - 3, 3, line, 13, line.size() - 14);
            // Takes a single character, so versions in these tests must not be longer. "4-v1"
            // results only if this header follows Range.
            if (line.starts_with("If-Range: \"")) asked += std::string("v") + line[11];
        }
        return asked;
    }

    RudeServer server;
    std::pair<double, double> progress;
    // The process number keeps tests that run at the same time out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("korvanth-download-" + std::to_string(::getpid()));
};

// The header promises `size` bytes, but only `film` is sent. A shorter film therefore looks like a
// broken connection.
std::string whole(const std::string& headers, const std::string& film, std::size_t size = 10)
{
    return "HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(size) + "\r\n" + headers + "\r\n" + film;
}

// `last` is inclusive: bytes 4 to 9 make a length of 9 + 1 - 4 = 6.
std::string part(const std::string& headers, int first, int last, const std::string& film)
{
    return "HTTP/1.1 206 Partial Content\r\nContent-Length: " + std::to_string(last + 1 - first) +
           "\r\nContent-Range: bytes " + std::to_string(first) + "-" + std::to_string(last) + "/10\r\n" + headers +
           "\r\n" + film;
}

TEST_F(Download, ContinuesWhereItStopped)
{
    // The explicit length 11 is needed because the data contains zero bytes, which would end a
    // plain C string.
    const std::string v1 = "ETag: \"1\"\r\n", v2 = "ETag: \"2\"\r\n", old = "0123456789", changed = "abcdefghij",
                      compressed("\x78\x01\x00\x0a\x00\xf5\xff\x30\x31\x32\x33", 11);
    struct Case {
        const char* name;
        std::string film, asked;
        std::deque<std::string> answers;
        std::string first = whole("ETag: \"1\"\r\n", "0123"); ///< the first answer; ends after four bytes of the film
    };
    // An empty answer is a break before the first byte. Where a request for the rest gets an
    // unusable answer, the client asks again for the whole file, so such rows queue two answers
    // after the first.
    const Case cases[] = {
        {"the server continues", old, " all 4-v1", {part(v1, 4, 9, "456789")}},
        {"many breaks",
         old,
         " all 4-v1 4-v1 4-v1 4-v1 6-v1 6-v1 6-v1 6-v1",
         {"", "", "", part(v1, 4, 9, "45"), "", "", "", part(v1, 6, 9, "6789")}},
        {"the server can't continue", old, " all 4-v1 all", {whole(v1, old), whole(v1, old)}},
        {"the server refuses", old, " all 4-v1 all", {"HTTP/1.1 416 No\r\nContent-Length: 0\r\n\r\n", whole(v1, old)}},
        {"another part", old, " all 4-v1 all", {part(v1, 5, 9, "56789"), whole(v1, old)}},
        {"a smaller part", old, " all 4-v1 all", {part(v1, 4, 5, "45"), whole(v1, old)}},
        {"the file has changed", changed, " all 4-v1 all", {whole(v2, changed), whole(v2, changed)}},
        {"the same, without If-Range", changed, " all 4-v1 all", {part(v2, 4, 9, "efghij"), whole(v2, changed)}},
        {"a file of four bytes", "abcd", " all 4-v1 all", {whole(v2, "abcd", 4), whole(v2, "abcd", 4)}},
        {"no version", old, " all all", {whole("", old)}, whole("", "0123")},
        {"a weak version", old, " all all", {whole("", old)}, whole("ETag: W/\"1\"\r\n", "0123")},
        {"compressed", old, " all all", {whole("", old)}, whole(v1 + "Content-Encoding: deflate\r\n", compressed, 21)},
    };
    for (const Case& row : cases) {
        server.last_words = row.answers;
        server.last_words.push_front(row.first);
        const HttpAnswer answer = load();
        EXPECT_TRUE(answer.ok) << row.name << ": " << answer.reason;
        EXPECT_EQ(Storage::read("film"), row.film) << row.name;
        // Bytes from abandoned attempts must not be counted: both numbers equal the size of the
        // final file.
        EXPECT_EQ(progress, std::pair(double(row.film.size()), double(row.film.size()))) << row.name;
        EXPECT_EQ(asked(), row.asked) << row.name;
    }
}

/// A short break of the connection, for example in a tunnel, must not end the game.
TEST_F(Download, WaitsHalfAMinuteForTheServer)
{
    Storage::write("film", "old");
    for (const char* protocol : {"http", "https"}) {
        SCOPED_TRACE(protocol);
        server.address.replace(0, server.address.find(':'), protocol);
        const double before = Clock::now();
        EXPECT_FALSE(load().ok);
        EXPECT_GT(Clock::now(), before + 30'000);
        EXPECT_LT(Clock::now(), before + 60'000);
        EXPECT_EQ(Storage::read("film"), "old");
        // A failed download must leave neither a changed film nor a partial file.
        EXPECT_FALSE(std::filesystem::exists(folder / "film.new"));
    }
}

} // namespace
