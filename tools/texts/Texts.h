#pragma once

#include <string>
#include <vector>

/// Compares the texts of a language with the English ones. Finds the client's texts by their keys, and the local
/// server's by their English texts.
namespace Texts {

/// Lines that a translator has to add to the two files of a language.
struct Missing {
    std::vector<std::string> client; ///< such as "UI_TITLE Storage": a key, and the English text to translate
    /// Such as "Gate | Gate": the English text twice. The translator replaces the second one.
    std::vector<std::string> server;
};
Missing missing(const std::string& language);

/// Returns what is wrong: lines without an English text, lost placeholders, empty translations.
std::vector<std::string> errors(const std::string& language);

/// Finds the line of a language file that contains the shown text. Returns the text itself if there is no such line.
/// For the German text "Sturmtor", returns "Storm Gate | Sturmtor".
std::string lineOf(const std::string& language, const std::string& shown);

} // namespace Texts
