#pragma once

#include <string>
#include <string_view>
#include <vector>

/// Formats, cleans and splits texts in UTF-8.
class StringUtil {
public:
    static std::string commaInt(long long value);   ///< same as `NumUtil::commaInt()`
    static std::string gain(long long value);       ///< "+1,200"; empty for 0
    static std::string rank(int rank);              ///< "1,200"; "-" for 0, which means no rank
    static std::string trim(std::string_view text); ///< removes white space and "|" at both ends
    /// Returns a count and its limit: "1,200/5,000".
    static std::string outOf(long long count, long long most);
    /// Removes invisible characters and excess accents; line breaks become spaces.
    static std::string visible(std::string_view text);
    static std::string folded(std::string_view text); ///< for comparisons that ignore case and width: "ＧＭ" gives "gm"
    static std::vector<std::string> words(std::string_view text); ///< the sequences of letters in the text

    /// Counts the characters. `width` receives the first byte of a character, and returns 2 if the character counts
    /// twice.
    static int countLetters(
        std::string_view text, int (*width)(unsigned char first) = [](unsigned char) { return 1; });
    /// Shortens the text to at most `bytes` bytes, without splitting a character.
    static std::string cut(std::string_view text, std::size_t bytes);
    static std::string replaceAll(std::string text, std::string_view what, std::string_view by);
    static std::vector<std::string> split(std::string_view text, std::string_view separator); ///< keeps empty pieces
    static std::string escapeMarkup(std::string_view text); ///< makes a player's text safe to insert into markup
};
