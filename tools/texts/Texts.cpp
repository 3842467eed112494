/*
 * Compares the translations of a language with the English texts in both directions: `missing`
 * goes through the English texts and looks for translations, `errors` goes through the
 * translations and looks for their English texts. The client's texts come from one file for each
 * language. The server's English texts are gathered from its tables and from the string literals
 * in its code, so `Tables::load` has to run before `missing` and `errors`. `lineOf` works
 * backwards, from a text on the screen to the line it was made from.
 */
#include "Texts.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

#include "Language.h"
#include "Tables.h"
#include "lib/StringUtil.h"
#include "platform/FileUtil.h"

namespace {

namespace fs = std::filesystem;

using Lines = std::map<std::string, std::string>;

// Maps the keys of a client file to their texts. A file that can't be opened gives an empty map,
// and if a key occurs twice, the last line wins.
Lines clientLines(const std::string& language)
{
    Lines lines;
    std::ifstream in(SOURCE_DIR "/src/language/" + language + ".txt");
    // The key ends at the first blank, and the text at a tab or the end of the line. In "UI_TITLE
    // Storage" followed by a tab, the blank is at 8 and the tab at 16, so the text has 16 - 8 - 1
    // = 7 characters. Lines without a blank are skipped.
    for (std::string line; std::getline(in, line);)
        if (const std::size_t blank = line.find(' '); blank != std::string::npos)
            lines[line.substr(0, blank)] = line.substr(blank + 1, line.find('\t') - blank - 1);
    return lines;
}

/// Returns all texts that the local server can send, from its tables and its code.
std::set<std::string> serverLines()
{
    std::vector<std::string> texts = Tables::texts();
    // Finds string literals that begin with a capital letter or `#` and end with a bar, such as
    // "Gate|". The raw string needs its own delimiter, because the pattern itself contains a
    // parenthesis followed by a quote.
    const std::regex saying(R"re("([A-Z#][^"]*\|)")re");
    for (const auto& file : fs::recursive_directory_iterator(SOURCE_DIR "/local/server")) {
        if (file.path().extension() != ".cpp") continue;
        const std::string source = FileUtil::read(file.path());
        for (std::sregex_iterator it(source.begin(), source.end(), saying), end; it != end; ++it)
            texts.push_back((*it)[1]);
    }
    // The set drops texts that occur in several places.
    std::set<std::string> lines;
    for (const std::string& text : texts)
        for (const std::string& line : linesFor(text))
            if (!line.starts_with("x#")) lines.insert(line); // "x#" has no words to translate
    return lines;
}

/// Returns the placeholders of a text, such as `#`, `$1`, `<font` or `{level}`, in sorted order.
std::vector<std::string> placesOf(const std::string& text)
{
    // Skips colours: in "#ff0000", three hexadecimal digits follow the `#`. Of a font tag only the
    // beginning counts, so a translation may change its attributes.
    static const std::regex place(R"(\$\d|#\d?(?![0-9a-fA-F]{3}|\$)|</?font|\{[^}]*\})");
    std::vector<std::string> places;
    // Treats `#1` and `#2` like `#`, so that a translation may number its placeholders: "#2 of #1"
    // has the same ones as "# of #".
    for (std::sregex_iterator it(text.begin(), text.end(), place), end; it != end; ++it)
        places.push_back(it->str().starts_with("#") ? "#" : it->str());
    // Sorted, because another language may need another word order. The number of placeholders
    // still counts.
    std::ranges::sort(places);
    return places;
}

std::string oneLine(const std::string& text)
{
    return StringUtil::replaceAll(text, "\n", "`r");
}

/// Compares a line such as "Open # chests" with a shown text such as "Open 3 chests". If they match, returns the number
/// of characters in `line` outside the placeholders. Otherwise returns 0.
std::size_t lettersIn(const std::string& line, const std::string& text)
{
    static const std::regex place(R"(\$\d|#\d?|<[^>]*>|\{[^}]*\})");
    std::size_t letters = 0, at = 0;
    // The index -1 selects the pieces between the placeholders. For "Open # chests" these are
    // "Open " and " chests".
    std::sregex_token_iterator piece(line.begin(), line.end(), place, -1), end;
    for (; piece != end; ++piece) {
        const std::string own = *piece;
        // Looks for each piece after the end of the one before. In "Open 3 chests", "Open " is at
        // 0 and " chests" at 6, which gives 5 + 7 = 12 letters. A line that begins with words must
        // match from the start of the text.
        const std::size_t found = text.find(own, at);
        if (found == std::string::npos || (letters == 0 && at == 0 && found != 0 && line.starts_with(own))) return 0;
        letters += own.size();
        at = found + own.size();
    }
    // Text may be left over only if the line ends like a placeholder, which can stand for all the
    // rest.
    return at == text.size() || std::regex_search(line, std::regex(R"((\d|>|\}|#)$)")) ? letters : 0;
}

void compare(const std::string& key, const std::string& english, const std::string& own,
             std::vector<std::string>& errors)
{
    // An empty translation of a text with placeholders gives two errors, this one and the next.
    if (own.empty() && !english.empty()) errors.push_back(key + ": is empty");
    if (placesOf(own) != placesOf(english)) errors.push_back(key + ": has other placeholders than \"" + english + '"');
}

} // namespace

// Looks only for the key or the English text, so a line with an empty translation isn't missing.
// `errors` reports it.
Texts::Missing Texts::missing(const std::string& language)
{
    Missing missing;
    const Lines own = clientLines(language);
    for (const auto& [key, text] : clientLines("en"))
        if (!own.contains(key)) missing.client.push_back(key + " " + text);
    for (const std::string& line : serverLines())
        if (!linesOf(language).contains(line)) missing.server.push_back(oneLine(line) + " | " + oneLine(line));
    return missing;
}

std::string Texts::lineOf(const std::string& language, const std::string& shown)
{
    const std::string text = oneLine(shown);
    std::string found;
    std::size_t most = 0; // number of letters in the longest matching line, without its placeholders
    const auto compare = [&](const std::string& line, const std::string& own) {
        const std::size_t letters = lettersIn(own, text);
        // Of equally long matches, the first stays. Lines made only of placeholders have 0 letters
        // and are never chosen. For "Open 3 chests", "Open # chests" with 12 letters beats "#
        // chests" with 7.
        if (letters <= most) return;
        most = letters;
        found = line;
    };
    for (const auto& [key, own] : clientLines(language)) compare(key + " " + own, own);
    for (const auto& [english, own] : linesOf(language)) compare(oneLine(english) + " | " + oneLine(own), oneLine(own));
    return found.empty() ? text : found;
}

std::vector<std::string> Texts::errors(const std::string& language)
{
    std::vector<std::string> errors;
    const Lines english = clientLines("en");
    for (const auto& [key, text] : clientLines(language))
        if (const auto original = english.find(key); original != english.end())
            compare(key, original->second, text, errors);
        else
            errors.push_back(key + ": no such key");
    // Here the English text is also the key. When it changes in the server, the old translation is
    // reported here, and `missing` lists the new text.
    const std::set<std::string> lines = serverLines();
    for (const auto& [line, text] : linesOf(language))
        if (lines.contains(line))
            compare(line, line, text, errors);
        else
            errors.push_back(line + ": no such English text");
    return errors;
}
