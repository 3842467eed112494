// Signs the modules of the game.
//
//     sign KEY PUBLIC            creates the private key in the file KEY if it doesn't exist, and writes its public key
//                                to the file PUBLIC
//     sign KEY LIBRARY MODULE    writes the module file MODULE: the shared library, the module's name, a hash of the
//                                client headers that it was built with, and a signature of everything before it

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

struct NotWritten : std::runtime_error {
    explicit NotWritten(const std::string& path) : runtime_error(path + " can't be written; is the disk full?") {}
};

EVP_PKEY* readKey(const std::string& path)
{
    std::FILE* file = std::fopen(path.c_str(), "r");
    if (!file) return nullptr;
    EVP_PKEY* key = PEM_read_PrivateKey(file, nullptr, nullptr, nullptr);
    std::fclose(file);
    return key;
}

/// Creates the key under a temporary name first, so that no incomplete key is left if the build is interrupted, even by
/// a power failure or a full disk.
void makeKey(const std::string& path)
{
    const std::string temporary = path + ".new";
    const mode_t usual = ::umask(077);
    std::FILE* file = std::fopen(temporary.c_str(), "w");
    ::umask(usual); // other files get the usual permissions
    if (!file) throw NotWritten(temporary);
    EVP_PKEY* key = EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519");
    const bool is_complete = PEM_write_PrivateKey(file, key, nullptr, nullptr, 0, nullptr, nullptr) == 1 &&
                             std::fflush(file) == 0 && ::fsync(::fileno(file)) == 0;
    std::fclose(file);
    if (!is_complete) throw NotWritten(temporary);
    std::filesystem::rename(temporary, path);
}

/// Leaves no incomplete file if the disk is full, because the next build would take it for a finished one.
void write(const std::filesystem::path& path, const std::string& content)
{
    std::ofstream file(path, std::ios::binary);
    if (file << content << std::flush) return;
    std::filesystem::remove(path);
    throw NotWritten(path);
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
    const std::string digits = hexadecimal(bytes, size);
    if (FileUtil::read(path) != digits) write(path, digits);
}

void writeModule(EVP_PKEY* key, const std::string& library, const std::filesystem::path& module)
{
    const std::string name = module.stem(), mark(markOfModule(name));
    if (mark.empty()) throw std::runtime_error(name + " has no mark; the modules are listed where marks are made");
    const std::string content = FileUtil::read(library) + "\n" + name + " " + mark + "\n";
    std::filesystem::remove(module); // a file that only its owner can read would keep its permissions
    write(module, content + signatureOf(content, key));
}

} // namespace

int main(int count, char** words)
{
    if (count < 3 || count > 4) return std::fprintf(stderr, "usage: sign KEY PUBLIC, or sign KEY LIBRARY MODULE\n"), 1;
    try {
        const std::string path = words[1];
        // The file can exist without a key if the disk was full during an earlier build.
        if (count == 3 && (!std::filesystem::exists(path) || std::filesystem::is_empty(path))) makeKey(path);
        EVP_PKEY* key = readKey(path);
        if (!key) throw std::runtime_error(path + " is no key");
        if (count == 3)
            writePublicKey(key, words[2]);
        else
            writeModule(key, words[2], words[3]);
    } catch (const std::exception& error) {
        return std::fprintf(stderr, "%s\n", error.what()), 1;
    }
}
