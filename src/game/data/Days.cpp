/*
 * Splits the text at commas and numbers the entries from 1. A repeated day keeps its last
 * position.
 */
#include "game/data/Days.h"

#include "lib/StringUtil.h"
#include "lib/Xml.h"

std::map<int, int> placesOfDays(const std::string& days)
{
    std::map<int, int> places;
    if (days.empty()) return places;
    int place = 0;
    for (const std::string& day : StringUtil::split(days, ",")) places[xml::integer(day)] = ++place;
    return places;
}
