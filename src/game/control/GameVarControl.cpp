/*
 * Reads settings from the values of `SOManager` and writes changes back through it. Reading opens
 * the store if necessary, but `save()` does nothing while it is closed.
 */
#include "game/control/GameVarControl.h"

#include <algorithm>

#include "game/control/SOManager.h"
#include "game/data/Changes.h"

std::string GameVarControl::language_status = "ko";
std::string GameVarControl::not_in_capabilities_language;
bool GameVarControl::push_status = false;
bool GameVarControl::notice_chk = false;

const Storage::Values& GameVarControl::getSO()
{
    if (!SOManager::opened()) SOManager::init("td");
    return SOManager::values();
}

bool GameVarControl::flag(const std::string& key, bool when_absent)
{
    const auto value = getSO().find(key);
    // A value that isn't a `bool` counts as absent: `std::get_if` then returns null, and the
    // caller gets `when_absent`.
    const bool* held = value == getSO().end() ? nullptr : std::get_if<bool>(&value->second);
    return held ? *held : when_absent;
}

void GameVarControl::save(const std::string& key, Storage::Value value)
{
    // Changes are marked only if `SOManager::save()` returns true.
    if (SOManager::opened() && SOManager::save(key, std::move(value))) Changes::mark();
}

void GameVarControl::initPush()
{
    push_status = flag("push", true);
}

void GameVarControl::toggleLanguage(const std::string& code)
{
    if (code.empty()) return;
    language_status = code;
    save("language", code);
}

bool GameVarControl::isLanguage(const std::string& code)
{
    // The list holds C strings, but comparing them with a `std::string` compares the text, not the
    // pointers.
    return std::find(language_list.begin(), language_list.end(), code) != language_list.end();
}
