/*
 * Counts a client as mobile if its provider exactly matches a listed store.
 */
#include "game/main/ClientProperty.h"

#include <set>

bool ClientProperty::mobile() const
{
    static const std::set<std::string> stores = {"googleplay", "naver", "tstore", "olleh", "lgu", "ios"};
    return stores.contains(provider);
}
