#pragma once

#include <string>

/// The cipher that the chat and platform servers expect. DES is weak: don't use it for anything else.
class CryptUtil {
public:
    /// Encrypts a text with DES (ECB mode, PKCS#5 padding) and returns it as Base64. Uses only the first 8 bytes of the
    /// key.
    static std::string encrypt(const std::string& text, const std::string& key);
    /// Decrypts a text that `encrypt()` has returned. Returns an empty text if that fails.
    static std::string decrypt(const std::string& text, const std::string& key);
};
