#pragma once

#include <concepts>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "lib/NumUtil.h"
#include "platform/TextFormat.h"

class TextField;

/// The texts of the player's language.
class L {
public:
    static std::string l; ///< code of the loaded language

    /// Loads the content of a language file: records separated by tabs, each with a key, a space and its text.
    static void setL(const std::string& code, std::string_view content);

    /// Returns the text of a key, or an empty text if the key is unknown. The arguments replace "$1", "$2" and so on.
    /// Numbers are written as the language does: "1,250".
    template <class... T>
    static std::string g(const std::string& key, const T&... arguments)
    {
        return filled(key, {argument(arguments)...});
    }
    static std::string filled(const std::string& key, const std::vector<std::string>& arguments);

    /// Selects the font of a language.
    static void setFormat(const std::string& code);
    static const TextFormat& getFormat();

    /// Return the y position of a text field that has room for two, three or four lines. A text that fills the field
    /// gets the position `base_y`. A shorter text is moved down, so that it is centred vertically.
    static double allign_text(const TextField& field, double base_y);
    static double allign_text_three(const TextField& field, double base_y);
    static double allign_text_four(const TextField& field, double base_y);

private:
    static std::string argument(const std::string& value) { return value; }
    static std::string argument(const char* value) { return value; }
    static std::string argument(double value) { return NumUtil::shortest(value); }
    template <std::integral T>
    static std::string argument(T value)
    {
        return NumUtil::commaInt(value);
    }

    static std::string find(const std::string& key);
};
