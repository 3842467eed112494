/*
 * Runs `Storage` on real files and checks what is left on the disk after bad names, unfinished
 * writes, competing writers and killed processes. Each test gets an empty temporary folder, opened
 * through `Storage::open`, which is deleted at the end. The program defines its own `flock`, so
 * that a test can act through `before_next_lock` between the opening and the locking of a file.
 * Where a lock or a crash needs a second process, the test forks one.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <functional>
#include <utility>

#include "platform/FileUtil.h"
#include "platform/Storage.h"

namespace {

namespace fs = std::filesystem;

std::function<void()> before_next_lock; ///< called once, after a file was opened and before it is locked

} // namespace

/// Replaces the system's function in this program.
extern "C" int flock(int file, int operation) noexcept
{
    // Empties the hook before calling it. Locks that the hook itself causes then go straight to
    // the system instead of calling it again.
    if (before_next_lock) std::exchange(before_next_lock, {})();
    return int(::syscall(SYS_flock, file, operation));
}

namespace {

class Stored : public testing::Test {
protected:
    Stored()
    {
        fs::remove_all(folder);
        Storage::open(folder);
    }
    ~Stored() override { fs::remove_all(folder); }

    std::string content(const std::string& name) const { return FileUtil::read(folder / name); }

    // The process number keeps test programs that run at the same time apart.
    const fs::path folder = fs::temp_directory_path() / ("korvanth-storage-" + std::to_string(::getpid()));
};

TEST_F(Stored, NamesStayInTheFolder)
{
    for (const char* name : {"../out", "/etc/out", "a/../../out", "", "a/", "C:\\out", "a\\..\\out", "./a", ".."})
        EXPECT_FALSE(Storage::write(name, "x")) << name;
    // The length is given because the name contains a null character; without it, the string would
    // end after "a".
    EXPECT_FALSE(Storage::write(std::string("a\0b", 3), "x"));
    EXPECT_TRUE(Storage::write("res/monster/1", "x"));
    EXPECT_EQ(Storage::read("res/monster/1"), "x");
    EXPECT_EQ(Storage::read("res/monster/2"), std::nullopt);
}

/// After a second attempt to log in, the client may download the same file twice at the same time.
TEST_F(Stored, OnlyAWholeFileReplacesTheOldOne)
{
    Storage::write("film", "old");
    // The unfinished round comes first: its pieces must neither replace the old file nor turn up
    // in the next round's result.
    for (const bool is_whole : {false, true}) {
        Storage::Writer writer("film"), second("film");
        EXPECT_TRUE(writer.write("a new "));
        // `finish()` is tried only after `write()` has failed, so the second writer must fail at
        // both.
        EXPECT_FALSE(second.write("another") || second.finish()) << "two writers would mix their pieces";
        EXPECT_EQ(content("film"), "old");
        EXPECT_TRUE(writer.write("film"));
        if (is_whole) EXPECT_TRUE(writer.finish());
    }
    EXPECT_EQ(content("film"), "a new film");
    EXPECT_FALSE(fs::exists(folder / "film.new"));
}

/// Another process may finish or delete its unfinished file just after this one has opened it.
TEST_F(Stored, FinishedFilesAreNeverEmptied)
{
    for (const bool is_finished : {true, false}) {
        Storage::write("film", "old");
        auto other = std::make_unique<Storage::Writer>("film");
        other->write("new");
        // Runs while `writer` is being constructed and already has the other's file open. If that
        // file has just become "film", emptying it would destroy "new".
        before_next_lock = [&] {
            if (is_finished) EXPECT_TRUE(other->finish());
            other.reset();
        };
        Storage::Writer writer("film");
        EXPECT_EQ(content("film"), is_finished ? "new" : "old");
        EXPECT_TRUE(writer.write("newest") && writer.finish());
        EXPECT_EQ(content("film"), "newest");
    }
}

TEST_F(Stored, EmptyDataHomeCountsAsUnset)
{
    ::setenv("HOME", folder.c_str(), 1);
    ::setenv("XDG_DATA_HOME", "", 1);
    // An empty folder name selects the default place, which here must be `.local/share` under
    // `HOME`.
    Storage::open("");
    EXPECT_TRUE(Storage::write("td.json", "{}"));
    EXPECT_EQ(content(".local/share/korvanth/td.json"), "{}");
}

TEST_F(Stored, ValuesAreReadAsTheyWereWritten)
{
    const Storage::Values values = {
        {"uid1", "A-1"}, {"efx", false}, {"dl_save_data", std::map<std::string, std::string>{{"a.swf", "2"}}}};
    EXPECT_TRUE(Storage::writeValues("td", values));
    EXPECT_EQ(Storage::readValues("td"), values);
    EXPECT_EQ(fs::status(folder / "td.json").permissions() & fs::perms::mask,
              fs::perms::owner_read | fs::perms::owner_write);
}

TEST_F(Stored, DamagedFileIsRenamed)
{
    // The second round finds a damaged copy already there and must choose another name, so that
    // neither copy is lost.
    for (int i = 0; i < 2; ++i) {
        std::ofstream(folder / "td.json") << "{\"uid1\": \"A";
        EXPECT_TRUE(Storage::readValues("td").empty());
        Storage::writeValues("td", {{"first", "1"}});
    }
    EXPECT_EQ(content("td.json.damaged"), "{\"uid1\": \"A");
    EXPECT_EQ(content("td.json.damaged-2"), "{\"uid1\": \"A");
}

TEST_F(Stored, UnreadableFileIsNeverReplaced)
{
    fs::create_directory(folder / "td.json"); // simulates a saved file that can't be read
    EXPECT_TRUE(Storage::readValues("td").empty());
    // A failed read returns no values. Writing after it would replace everything saved with this
    // little, so it must be refused.
    EXPECT_FALSE(Storage::writeValues("td", {{"first", "1"}}));
    EXPECT_TRUE(fs::is_directory(folder / "td.json"));
    fs::remove(folder / "td.json"); // the file could be written now, but must not be, because reading it has failed
    EXPECT_FALSE(Storage::writeValues("td", {{"first", "1"}}));
}

TEST_F(Stored, OnlyOneClientCanUseAFolder)
{
    const auto starts = [] {
        const pid_t child = ::fork();
        // The exit status carries the result: 1 if the child got the folder. `_exit` skips
        // destructors, so the child doesn't delete the folder.
        if (child == 0) ::_exit(Storage::reserve("client.lock"));
        int status = 0;
        ::waitpid(child, &status, 0);
        return WEXITSTATUS(status) == 1;
    };
    EXPECT_TRUE(starts());
    EXPECT_TRUE(starts()) << "the first client has ended";
    EXPECT_TRUE(Storage::reserve("client.lock"));
    EXPECT_FALSE(starts());
}

TEST_F(Stored, CrashesLoseNoValue)
{
    // The child is killed after 500 µs in the first round and 13,800 µs in the last, so that the
    // writing is interrupted at different moments.
    for (int round = 0; round < 20; ++round) {
        Storage::writeValues("td", {{"uid1", "kept"}});
        const pid_t child = ::fork();
        if (child == 0) {
            for (int i = 0;; ++i)
                Storage::writeValues("td", {{"uid1", "kept"}, {"more", std::string(std::size_t(i % 50000), 'x')}});
        }
        ::usleep(useconds_t(500 + 700 * round));
        ::kill(child, SIGKILL);
        ::waitpid(child, nullptr, 0);
        const auto values = Storage::readValues("td");
        ASSERT_TRUE(values.contains("uid1")) << "round " << round;
        EXPECT_EQ(values.at("uid1"), Storage::Value("kept"));
    }
}

} // namespace
