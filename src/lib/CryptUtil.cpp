#include "lib/CryptUtil.h"

#include <openssl/evp.h>

#include <memory>
#include <optional>
#include <stdexcept>

namespace {

/// Encrypts the text if `seals` is true, and decrypts it otherwise. Returns nothing if the decrypted text has a wrong
/// padding, which is usually the sign of a wrong key.
std::optional<std::string> run(const std::string& text, const std::string& key, bool seals)
{
    // Current versions of OpenSSL disable single DES. Triple DES with three equal keys gives the same result.
    std::string once = key.substr(0, 8);
    once.resize(8);
    const std::string thrice = once + once + once;

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string result(text.size() + 16, '\0');
    auto* out = reinterpret_cast<unsigned char*>(result.data());
    int length = 0, rest = 0;
    if (!EVP_CipherInit_ex(cipher.get(), EVP_des_ede3_ecb(), nullptr,
                           reinterpret_cast<const unsigned char*>(thrice.data()), nullptr, seals))
        throw std::runtime_error("the cipher can't be used");
    if (!EVP_CipherUpdate(cipher.get(), out, &length, reinterpret_cast<const unsigned char*>(text.data()),
                          int(text.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), out + length, &rest))
        return std::nullopt;
    result.resize(std::size_t(length + rest));
    return result;
}

} // namespace

std::string CryptUtil::encrypt(const std::string& text, const std::string& key)
{
    const std::string sealed = run(text, key, true).value();
    std::string encoded((sealed.size() + 2) / 3 * 4 + 1, '\0');
    encoded.resize(
        std::size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()),
                                    reinterpret_cast<const unsigned char*>(sealed.data()), int(sealed.size()))));
    return encoded;
}

std::string CryptUtil::decrypt(const std::string& text, const std::string& key)
{
    std::string sealed(text.size() / 4 * 3 + 3, '\0');
    const int length = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(sealed.data()),
                                       reinterpret_cast<const unsigned char*>(text.data()), int(text.size()));
    if (length <= 0) return "";
    sealed.resize(std::size_t(length) / 8 * 8); // removes the bytes that EVP_DecodeBlock() adds for Base64 padding
    return run(sealed, key, false).value_or("");
}
