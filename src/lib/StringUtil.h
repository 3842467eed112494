#pragma once

#include <string>
#include <string_view>
#include <vector>

class StringUtil {
public:
    static std::string commaInt(long long value);      ///< as NumUtil's
    static std::string gain(long long value);          ///< "+1,200"; nothing where nothing was gained
    static std::string rank(int rank);                 ///< a dash for who has none yet
    static std::string trim(std::string_view text);    ///< without white space and bars at both ends
    static std::string visible(std::string_view text); ///< without what nobody sees, or what covers other lines
    static std::string folded(std::string_view text);  ///< alike for all that people read alike: "ＧＭ" and "gm"
    static std::vector<std::string> words(std::string_view text); ///< its runs of letters
    static int letters(
        std::string_view text, int (*width)(unsigned char first) = [](unsigned char) { return 1; });
    static std::string cut(std::string_view text, std::size_t bytes); ///< between two letters, so that no more is left
    static std::string replaceAll(std::string text, std::string_view what, std::string_view by);
    static std::vector<std::string> split(std::string_view text, std::string_view separator); ///< empty pieces stay
    static std::string escapeMarkup(std::string_view text); ///< outside text that enters a field's markup
};
