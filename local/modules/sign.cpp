// Signs a library as a module of the game: sign KEY LIBRARY MODULE. Appends the module's name, the mark of the client
// headers that it was built with, and a signature of the whole content. Creates the private key if KEY doesn't exist,
// and writes the public key to key.txt beside the module.

#include <openssl/evp.h>
#include <openssl/pem.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <stdexcept>
#include <string>

#include "platform/FileUtil.h"
#include "platform/ModuleMark.h"

namespace {

constexpr std::size_t signature_size = 64;

EVP_PKEY* readKey(const std::string& path)
{
    std::FILE* file = std::fopen(path.c_str(), "r");
    if (!file) return nullptr;
    EVP_PKEY* key = PEM_read_PrivateKey(file, nullptr, nullptr, nullptr);
    std::fclose(file);
    return key;
}

/// Creates the key file in one step, because several modules are signed at the same time. If another process has been
/// faster, its key is kept.
void makeKey(const std::string& path)
{
    const std::string own = path + "." + std::to_string(::getpid());
    const mode_t usual = ::umask(077);
    std::FILE* file = std::fopen(own.c_str(), "w");
    ::umask(usual); // only the key is private
    if (!file) return;
    PEM_write_PrivateKey(file, EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"), nullptr, nullptr, 0, nullptr, nullptr);
    std::fclose(file);
    ::link(own.c_str(), path.c_str());
    ::unlink(own.c_str());
}

EVP_PKEY* keyOf(const std::string& path)
{
    if (!std::filesystem::exists(path)) makeKey(path);
    return readKey(path);
}

std::string hexadecimal(const unsigned char* bytes, std::size_t count)
{
    std::string text;
    for (std::size_t i = 0; i < count; ++i) {
        char digits[3];
        std::snprintf(digits, sizeof digits, "%02x", bytes[i]);
        text += digits;
    }
    return text;
}

std::string signatureOf(const std::string& content, EVP_PKEY* key)
{
    std::string signature(signature_size, '\0');
    std::size_t size = signature.size();
    EVP_MD_CTX* context = EVP_MD_CTX_new();
    if (EVP_DigestSignInit(context, nullptr, nullptr, nullptr, key) != 1 ||
        EVP_DigestSign(context, reinterpret_cast<unsigned char*>(signature.data()), &size,
                       reinterpret_cast<const unsigned char*>(content.data()), content.size()) != 1)
        throw std::runtime_error("the key can't sign");
    EVP_MD_CTX_free(context);
    return signature;
}

void writePublicKey(EVP_PKEY* key, const std::string& path)
{
    unsigned char bytes[32];
    std::size_t size = sizeof bytes;
    EVP_PKEY_get_raw_public_key(key, bytes, &size);
    std::ofstream(path) << hexadecimal(bytes, size);
}

} // namespace

int main(int count, char** words)
{
    if (count != 4) return std::fprintf(stderr, "usage: sign KEY LIBRARY MODULE\n"), 1;
    EVP_PKEY* key = keyOf(words[1]);
    if (!key) return std::fprintf(stderr, "%s is no key\n", words[1]), 1;
    const std::filesystem::path module = words[3];
    const std::string name = module.stem(), mark(markOfModule(name));
    if (mark.empty())
        return std::fprintf(stderr, "%s has no mark; the modules are listed where marks are made\n", name.c_str()), 1;
    const std::string content = FileUtil::read(words[2]) + "\n" + name + " " + mark + "\n";
    std::ofstream(module, std::ios::binary) << content << signatureOf(content, key);
    writePublicKey(key, std::filesystem::path(module).replace_filename("key.txt"));
}
