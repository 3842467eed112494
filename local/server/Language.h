#pragma once

#include <string>
#include <unordered_map>
#include <vector>

/// Translates a text such as "Floor 12 |". The bar at its end marks a text that needs a translation. Each language has
/// a file in languages/, with lines such as "Floor # | Etage #", in which "#" stands for any number. A translation can
/// change the order of numbers: "#2 von #1". Numbers can have separators: "12,500". Texts without a translation stay
/// English; a test finds them.
std::string inLanguage(const std::string& text, const std::string& language);

/// Inserts names into a text: withNames("$1 thanks you.", {"Wren"}). `inLanguage()` won't translate the names.
std::string withNames(const std::string& text, const std::vector<std::string>& names);

/// Inserts numbers into a text: withNumbers("#h #m", {2, 30}) returns "2h 30m". Thousands get separators: "1,250".
std::string withNumbers(const std::string& text, const std::vector<int>& numbers);

/// Returns the English lines that a translation file needs for a text. For "Floor 12 |", this is the line "Floor #".
/// The mark " |" stands at the end of each text that has to be translated. For other texts, the result is empty.
std::vector<std::string> linesFor(const std::string& text);

/// Returns all translations into a language. For example, the key "Floor #" has the value "Etage #".
const std::unordered_map<std::string, std::string>& linesOf(const std::string& language);

/// Escapes a text that a player has written. Without this, the server would translate a text that contains " |", and
/// would replace "@1798094532" by a countdown. `Turn::text()` does it for all parameters.
std::string asWritten(std::string text);

const std::vector<std::string>& languages(); ///< returns the codes of all languages that have texts
