#pragma once

#include <string>
#include <unordered_map>
#include <vector>

/// Translates a text that the server sends, such as an item's name. These texts are English, and each ends with a bar:
/// "The gate holds. |". Every other language has a file in languages/. Each line of the file contains a text and its
/// translation, in which "#" stands for any number: "Floor # | Etage #". A translation may change the order of numbers:
/// "#2 von #1". Texts without a translation stay English; a test finds them.
std::string inLanguage(const std::string& text, const std::string& language);

/// Inserts names into a text: withNames("$1 thanks you. |", {"Wren"}). The names aren't translated.
std::string withNames(const std::string& text, const std::vector<std::string>& names);

/// Inserts numbers into a text: withNumbers("#h #m |", {2, 30}) returns "2h 30m |".
std::string withNumbers(const std::string& text, const std::vector<int>& numbers);

/// Returns the keys that a language's file needs for a text: "Floor #" for "Floor 12 |".
std::vector<std::string> linesFor(const std::string& text);

/// Returns all translations in a language's file, by their keys.
const std::unordered_map<std::string, std::string>& linesOf(const std::string& language);

/// Escapes a text that a player has written. Otherwise, " |" would mark it for translation, and an "@" at the beginning
/// could make it a countdown, such as "@1798094532".
std::string asWritten(std::string text);

const std::vector<std::string>& languages(); ///< returns the codes of all languages that have texts
