#pragma once

#include <string>
#include <vector>

/// The texts of a language, beside the English ones: the client's, by their keys, and the local server's, by their
/// English text.
namespace Texts {

/// What the files lack, as lines of theirs with the English text: "UI_... Storage", "Gate | Gate".
struct Missing {
    std::vector<std::string> client, server;
};
Missing missing(const std::string& language);

/// What can't be right: lines that belong to no text, places that were lost, empty texts.
std::vector<std::string> mistakes(const std::string& language);

/// The line of the files that a player reads there: "UI_... Lager", "Gate | Tor". The text alone, if none says it.
std::string lineOf(const std::string& language, const std::string& shown);

} // namespace Texts
