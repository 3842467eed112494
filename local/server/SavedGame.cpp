/*
 * Loads and saves one game file without overwriting a game that came from elsewhere. `read()` and
 * `save()` remember the file's exact text in `known_`, and `save()` has `check()` compare it with
 * the file before each write. `lock()` opens the folder in Storage; the other methods name the
 * file there without its folder.
 */
#include "SavedGame.h"

#include <cstdio>
#include <stdexcept>

#include "Games.h"
#include "platform/Storage.h"

SavedGame::SavedGame(const std::string& file)
    : path_(file.empty() ? std::filesystem::path() : std::filesystem::absolute(file))
{
}

bool SavedGame::lock() const
{
    Storage::open(path_.parent_path());
    return Storage::reserve(path_.filename().string() + ".lock");
}

void SavedGame::read(World& game)
{
    if (!std::filesystem::exists(path_)) return;
    const auto content = Storage::read(path_.filename());
    if (!content) throw std::runtime_error("the game in " + path_.string() + " can't be read");
    known_ = *content;
    if (game.resume(known_)) return;
    known_.clear();
    Storage::setAside(path_.filename());
    std::fprintf(stderr, "local-server: the game in %s is damaged; it is set aside, and a new one begins\n",
                 path_.c_str());
}

const char* SavedGame::check()
{
    std::error_code ignored;
    if (!std::filesystem::exists(path_, ignored) || Storage::read(path_.filename()) == known_) return nullptr;
    // An empty `known_` means that there is nothing to keep, or that it has been kept already. So
    // a repeated check refuses again without making a second copy.
    if (!known_.empty() && !Games::keepBoth(path_, known_)) return notKept();
    known_.clear();
    return "played_elsewhere";
}

const char* SavedGame::notKept() const
{
    std::fprintf(stderr, "local-server: the game can't be kept in %s\n", path_.parent_path().c_str());
    return "game_not_kept";
}

const char* SavedGame::save(World& game, bool keeps_date)
{
    if (path_.empty()) return nullptr;
    if (const char* reason = check()) return reason;
    std::error_code is_new, ignored;
    // Fails if there is no file yet. Then `is_new` is set, and there is no date to restore.
    const auto date = std::filesystem::last_write_time(path_, is_new);
    std::string text = game.textToKeep();
    if (!Storage::write(path_.filename(), text)) return notKept();
    if (keeps_date && !is_new) std::filesystem::last_write_time(path_, date, ignored);
    known_ = std::move(text);
    return nullptr;
}
