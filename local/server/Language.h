#pragma once

#include <string>
#include <unordered_map>
#include <vector>

/// What the tables and actions tell is written in English, each text with a bar behind it: "The gate holds. |". Every
/// other language has a file in languages/, a text a line: "Floor # | Etage #" is for all floors, and a translation may
/// put numbers in another order: "#2 von #1". What a file lacks is told in English; tests name it.
std::string inLanguage(const std::string& text, const std::string& language);

/// "$1 thanks you. |" with a name in its place, in whatever language it is told.
std::string withNames(const std::string& text, const std::vector<std::string>& names);

/// "#h #m |" with these numbers in its places.
std::string withNumbers(const std::string& text, const std::vector<int>& numbers);

/// The lines that a language needs for a text: "Floor #" for "Floor 12 |".
std::vector<std::string> linesFor(const std::string& text);

/// What a language's file has, by the English text.
const std::unordered_map<std::string, std::string>& linesOf(const std::string& language);

/// What a player has written says the same in all languages, and is no countdown: what records read in it loses its
/// meaning.
std::string asWritten(std::string text);

const std::vector<std::string>& languages(); ///< that there are texts in
