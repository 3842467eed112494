/*
 * Escapes parameters for use in a URL and builds the address of a request. `setGet()` appends the
 * encoded text to `page`, while `setPost()` keeps it in `form`, whose size `address()` puts in
 * front of the send time.
 */
#include "game/common/net/Request.h"

namespace {

std::string encode(const std::string& text)
{
    constexpr char digits[] = "0123456789ABCDEF";
    std::string encoded;
    for (const char letter : text) {
        // A plain `char` may be negative, which `std::isalnum` doesn't allow and which would spoil
        // the index `byte >> 4`. The byte 0xC3 becomes "%C3".
        const auto byte = static_cast<unsigned char>(letter);
        if (std::isalnum(byte) || byte == '-' || byte == '_' || byte == '.' || byte == '~')
            encoded += letter;
        else
            (encoded += '%') += {digits[byte >> 4], digits[byte & 15]};
    }
    return encoded;
}

} // namespace

std::string Parameters::encoded() const
{
    std::string form;
    for (const auto& [name, value] : pairs_) form += (form.empty() ? "" : "&") + encode(name) + "=" + encode(value);
    return form;
}

void Request::setGet(const Parameters& parameters)
{
    if (parameters.empty()) return;
    page += (page.find('?') == std::string::npos ? "?" : "&") + parameters.encoded();
}

void Request::setPost(const Parameters& parameters)
{
    is_post = true;
    form = parameters.encoded();
}

std::string Request::address(const std::string& base) const
{
    const std::string separator = page.find('?') == std::string::npos ? "?" : "&";
    const std::string length = is_post ? "p=" + std::to_string(form.size()) + "&" : "";
    return base + page + separator + length + std::to_string((long long)send_time);
}
