/*
 * Translates the word for an edition into the provider's name, and derives the edition's traits
 * from how that name begins or ends. The other functions expect this provider, not the word:
 * "broadcaster" is a valid word, but its provider is "ostrel_googleplay". A new provider therefore
 * gets its traits from its name alone.
 */
#include "Editions.h"

#include <map>
#include <stdexcept>

#include "lib/StringUtil.h"

nlohmann::json Editions::settings(const std::string& word)
{
    static const std::map<std::string, std::string> providers = {{"ostrel", "ostrel_googleplay"},
                                                                 {"broadcaster", "ostrel_googleplay"},
                                                                 {"mirrin", "mirrin_googleplay"},
                                                                 {"ios", "ios"},
                                                                 {"naver", "naver"},
                                                                 {"tstore", "tstore"},
                                                                 {"olleh", "olleh"},
                                                                 {"lgu", "lgu"},
                                                                 {"ostrel_ios", "ostrel_ios"},
                                                                 {"mirrin_ios", "mirrin_ios"},
                                                                 {"mirrin_naver", "mirrin_naver"}};

    // Returns an empty object rather than a JSON null.
    if (word.empty()) return nlohmann::json::object();
    const auto found = providers.find(word);
    if (found == providers.end()) {
        std::string words;
        // The map is sorted, so the message lists the words alphabetically: "but: broadcaster,
        // ios, lgu" and so on.
        for (const auto& [name, provider] : providers) words += (words.empty() ? ": " : ", ") + name;
        throw std::runtime_error("there is no edition " + word + ", but" + words);
    }
    const std::string& provider = found->second;
    // A list of pairs that begin with strings becomes a JSON object. The flags are independent:
    // "ostrel_ios" sets both IS_OSTREL and IS_IOS.
    return {{"provider", provider},
            {"IS_OSTREL", provider.starts_with("ostrel")},
            {"IS_MIRRIN", provider.starts_with("mirrin")},
            {"IS_IOS", provider.ends_with("ios")}};
}

bool Editions::sellsForDollars(const std::string& provider)
{
    // Also true for "ostrel_ios" and "mirrin_ios".
    return provider.ends_with("ios");
}

bool Editions::hasConquests(const std::string& provider)
{
    return provider.starts_with("ostrel");
}

std::string Editions::inOwnWords(std::string texts, const std::string& provider)
{
    return provider.starts_with("ostrel") ? StringUtil::replaceAll(std::move(texts), "VIP", "NOBLE") : texts;
}
