#include "SavedGame.h"

#include <cstdio>
#include <stdexcept>

#include "Games.h"
#include "platform/Storage.h"

namespace {

constexpr double soon = 60; ///< seconds in which a synchronised folder gets the newest game from another computer

} // namespace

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
    saved_ = *content;
    if (game.resume(saved_)) return;
    Storage::setAside(path_.filename());
    std::fprintf(stderr, "local-server: the game in %s is damaged; it is set aside, and a new one begins\n",
                 path_.c_str());
}

const char* SavedGame::save(World& game)
{
    if (path_.empty()) return nullptr;
    // If the folder is synchronised, the file can contain another game by now. It must not be overwritten.
    if (const auto found = Storage::read(path_.filename()); found && *found != saved_) {
        if (!saved_.empty() && Games::keepBoth(path_, saved_)) saved_.clear();
        return "played_elsewhere";
    }
    std::string text = game.textToKeep();
    if (!Storage::write(path_.filename(), text)) {
        std::fprintf(stderr, "local-server: the game can't be kept in %s\n", path_.c_str());
        return "game_not_kept";
    }
    saved_ = std::move(text);
    save_at_ = 0;
    return nullptr;
}

void SavedGame::saveSoon()
{
    save_at_ = secondsNow() + soon;
}

void SavedGame::update(World& game)
{
    follow(game);
    if (save_at_ > 0 && secondsNow() >= save_at_) savePostponed(game);
}

void SavedGame::end(World& game)
{
    follow(game);
    if (save_at_ > 0) savePostponed(game);
}

/// Goes on with the file if the player has continued the game on another computer. The older game needn't be kept: the
/// player's actions in this window are saved, and a reward of the day that isn't saved yet is offered again.
void SavedGame::follow(World& game)
{
    const auto found = Storage::read(path_.filename());
    if (!found || *found == saved_ || !Games::continues(*found, saved_) || !game.resume(*found)) return;
    saved_ = *found;
    needs_login_ = true;
    save_at_ = 0;
}

/// Saves the game, unless the computer has slept since `saveSoon()`. In that case, the newest game may still be on its
/// way from another computer, and only the player's next action is saved.
void SavedGame::savePostponed(World& game)
{
    if (secondsNow() < save_at_ + soon)
        save(game);
    else
        save_at_ = 0;
}

bool SavedGame::refuses(const std::string& request)
{
    if (needs_login_ && !request.empty()) refused_.insert(request);
    return needs_login_;
}
