/*
 * Checks a signed module held in memory and links its library into the running process. load()
 * takes the file apart from its end: signature, title line, library. Each check returns its own
 * error text, and dlopen() is reached only after all of them have passed. A set of signatures,
 * kept for the whole run, makes a repeated load succeed at once.
 */
#include "platform/Module.h"

#include <dlfcn.h>
#include <openssl/evp.h>
#include <sys/mman.h>
#include <unistd.h>

#include <charconv>
#include <memory>
#include <set>
#include <vector>

#include "platform/ModuleMark.h"

namespace {

constexpr std::size_t signature_size = 64, key_size = 32;

std::vector<unsigned char> bytesOf(const std::string& digits)
{
    // Two digits make one byte: "0aff" gives 10 and 255.
    std::vector<unsigned char> bytes(digits.size() / 2);
    for (std::size_t i = 0; i < bytes.size(); ++i)
        std::from_chars(digits.data() + 2 * i, digits.data() + 2 * i + 2, bytes[i], 16);
    return bytes;
}

const unsigned char* data(std::string_view text)
{
    return reinterpret_cast<const unsigned char*>(text.data());
}

bool fits(std::string_view content, std::string_view signature, const std::string& key)
{
    const auto bytes = bytesOf(key);
    if (bytes.size() != key_size) return false;
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> public_key(
        EVP_PKEY_new_raw_public_key(EVP_PKEY_ED25519, nullptr, bytes.data(), bytes.size()), EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // Ed25519 takes no separate digest, so none is passed, and the content is verified in one
    // call. OpenSSL reports errors with 0 or negative numbers, so only 1 counts as success.
    return public_key && EVP_DigestVerifyInit(context.get(), nullptr, nullptr, nullptr, public_key.get()) == 1 &&
           EVP_DigestVerify(context.get(), data(signature), signature.size(), data(content), content.size()) == 1;
}

bool write(int file, std::string_view content)
{
    while (!content.empty()) {
        // The system may take only a part of the content; the loop continues with the rest.
        const ssize_t written = ::write(file, content.data(), content.size());
        if (written <= 0) return false;
        content.remove_prefix(std::size_t(written));
    }
    return true;
}

} // namespace

std::string Module::load(std::string_view file, const std::string& key, const std::string& name)
{
    if (file.size() <= signature_size) return "it is too short";
    const std::string_view content = file.substr(0, file.size() - signature_size);
    const std::string_view signature = file.substr(content.size());
    if (!fits(content, signature, key)) return "its signature does not fit";
    // The search starts before the last byte, to skip the newline that ends the title. In
    // "LIB\nSound 4f2a\n" it finds the newline at 3, so the library is "LIB" and the title "Sound
    // 4f2a\n".
    const std::size_t end = content.find_last_of('\n', content.size() - 2);
    if (end == std::string_view::npos) return "it has no name";
    const std::string_view library = content.substr(0, end), title = content.substr(end + 1);
    // The space keeps "Sound" from matching a module called "Sounds".
    if (!title.starts_with(name + " ")) return "it is another module";
    if (title != name + " " + std::string(markOfModule(name)) + "\n") return other_build;

    static std::set<std::string, std::less<>> loaded; ///< signatures of the loaded modules
    if (loaded.contains(signature)) return "";

    // Load the library from memory. Another program could change a file between the check and the loading.
    const int memory = ::memfd_create("module", MFD_CLOEXEC);
    if (memory < 0 || !write(memory, library)) return "there is no memory for it";
    // Keep the descriptor open. Otherwise the next library would get the same path, and dlopen() would return the first
    // library again.
    const std::string path = "/proc/self/fd/" + std::to_string(memory);
    // RTLD_NOW makes unresolved symbols fail here instead of at a later call. RTLD_GLOBAL offers
    // the module's symbols to libraries loaded after it.
    if (!::dlopen(path.c_str(), RTLD_NOW | RTLD_GLOBAL)) return ::dlerror();
    // Remembered only after success, so a failed load can be tried again.
    loaded.emplace(signature);
    return "";
}
