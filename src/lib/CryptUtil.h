#pragma once

#include <string>

/// The cipher that the chat and platform servers read: DES, which hides little. Nothing else may rely on it.
class CryptUtil {
public:
    /// DES in ECB mode with PKCS#5 padding, as Base64. The first 8 bytes of the key count.
    static std::string encrypt(const std::string& text, const std::string& key);
    static std::string decrypt(const std::string& text, const std::string& key); ///< empty when it isn't of this key
};
