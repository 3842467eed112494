#include "lib/CryptUtil.h"

#include <openssl/evp.h>

#include <memory>
#include <stdexcept>
#include <vector>

std::string CryptUtil::encrypt(const std::string& text, const std::string& key)
{
    // Triple DES with one key three times is single DES, which current libraries keep switched off.
    std::string once = key.substr(0, 8);
    once.resize(8);
    const std::string thrice = once + once + once;

    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::vector<unsigned char> sealed(text.size() + 8);
    int length = 0, rest = 0;
    if (!EVP_EncryptInit_ex(cipher.get(), EVP_des_ede3_ecb(), nullptr,
                            reinterpret_cast<const unsigned char*>(thrice.data()), nullptr) ||
        !EVP_EncryptUpdate(cipher.get(), sealed.data(), &length, reinterpret_cast<const unsigned char*>(text.data()),
                           int(text.size())) ||
        !EVP_EncryptFinal_ex(cipher.get(), sealed.data() + length, &rest))
        throw std::runtime_error("the cipher can't be used");

    std::string encoded((sealed.size() + 2) / 3 * 4 + 1, '\0');
    encoded.resize(
        std::size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(encoded.data()), sealed.data(), length + rest)));
    return encoded;
}
