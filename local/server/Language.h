#pragma once

#include <string>
#include <vector>

/// The texts of the tables are English and Korean, "Gate | 성문"; German may follow. Other languages, and German where
/// the table has none, have a file in languages/, a text a line: "Floor # | Etage #" is for all floors. The rest is
/// English.
std::string inLanguage(const std::string& text, const std::string& language);

/// What a player has written says the same in all languages, and is no countdown: what records read in it loses its
/// meaning.
std::string asWritten(std::string text);

const std::vector<std::string>& languages(); ///< that there are texts in
