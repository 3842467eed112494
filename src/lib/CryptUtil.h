#pragma once

#include <string>

/// The cipher that the chat and platform servers expect. DES is weak: don't use it for anything else.
class CryptUtil {
public:
    /// DES in ECB mode with PKCS#5 padding, as Base64. Only the first 8 bytes of the key are used.
    static std::string encrypt(const std::string& text, const std::string& key);
    static std::string decrypt(const std::string& text, const std::string& key); ///< empty if the padding is wrong
};
