/*
 * Maps typed getters and setters onto string keys in SOManager, which keeps the values in memory
 * and on disk. An entry that is missing or holds another type reads as a default. Device-wide
 * values have fixed keys, while purchase, receipt and cards get theirs from the current server and
 * player, so GameData::player must be set before those are used.
 */
#include "game/control/SOControl.h"

#include <cstdlib>

#include "game/control/SOManager.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Server.h"
#include "platform/Uid.h"

namespace {

template <class T>
std::optional<T> stored(const std::string& key)
{
    // `held` points into `value`, so the loaded copy has to stay alive until the result has been
    // copied out.
    const auto value = SOManager::load(key);
    const T* held = value ? std::get_if<T>(&*value) : nullptr;
    return held ? std::optional(*held) : std::nullopt;
}

/// Returns the settings key for data of the current player: "cards2-1041" for `kind` "cards", server 2 and player 1041.
/// The key contains the server's id, because a player on another server may have the same player id.
std::string ofPlayer(const char* kind)
{
    const int server = GameData::myServer ? GameData::myServer->id : 0;
    return kind + std::to_string(server) + "-" + std::to_string(GameData::player->id);
}

} // namespace

std::string SOControl::getUid1()
{
    if (const auto uid = stored<std::string>("uid1")) return *uid;
    const std::string uid = Uid::createUID();
    SOManager::save("uid1", uid);
    return uid;
}

SOControl::Versions SOControl::getDLSaveData()
{
    // The versions are written back at once, so an entry exists after the first call. If nothing
    // differs, SOManager::save doesn't touch the disk.
    const Versions versions = stored<Versions>("dl_save_data").value_or(Versions());
    saveDLSaveData(versions);
    return versions;
}

void SOControl::saveDLSaveData(const Versions& versions)
{
    SOManager::save("dl_save_data", versions);
}

bool SOControl::isFirstRun()
{
    // Only the presence of the key counts; the "1" is never compared.
    const bool is_first = !SOManager::load("first");
    if (is_first) SOManager::save("first", "1");
    return is_first;
}

bool SOControl::isFirstGuest()
{
    return !SOManager::load("first_guest");
}
void SOControl::setFirstGuest()
{
    SOManager::save("first_guest", "1");
}
std::optional<int> SOControl::getCashBeforePurchase()
{
    const std::string cash = stored<std::string>(ofPlayer("purchase")).value_or("");
    // An empty string stands for no amount, so "0" remains a real amount of 0.
    return cash.empty() ? std::nullopt : std::optional(std::atoi(cash.c_str()));
}
void SOControl::setCashBeforePurchase(std::optional<int> cash)
{
    SOManager::save(ofPlayer("purchase"), cash ? std::to_string(*cash) : "");
}

SOControl::Receipt SOControl::getLastReceipt()
{
    // Not const, because operator[] inserts an empty string for a missing part.
    auto held = stored<std::map<std::string, std::string>>(ofPlayer("receipt"));
    return held ? Receipt{(*held)["data"], (*held)["signature"]} : Receipt();
}
void SOControl::setLastReceipt(const Receipt& receipt)
{
    SOManager::save(ofPlayer("receipt"),
                    std::map<std::string, std::string>{{"data", receipt.data}, {"signature", receipt.signature}});
}

std::string SOControl::getCardsLeft()
{
    return stored<std::string>(ofPlayer("cards")).value_or("");
}
void SOControl::setCardsLeft(const std::string& cards)
{
    // A missing entry reads as "", so clearing cards that were never stored writes nothing.
    if (cards != getCardsLeft()) SOManager::save(ofPlayer("cards"), cards);
}
