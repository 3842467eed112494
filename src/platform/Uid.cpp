/*
 * Builds identifiers of the form 8-4-4-4-12 from hexadecimal digits. All are random except the
 * first eight of the last group, which hold the time.
 */
#include "platform/Uid.h"

#include <openssl/rand.h>

#include <cstdint>
#include <stdexcept>

#include "platform/TimeUtil.h"

namespace {

constexpr char digits[] = "0123456789ABCDEF";

// `count` must not exceed 8, the size of `bytes`. Each byte gives one digit.
std::string randomDigits(int count)
{
    unsigned char bytes[8];
    if (RAND_bytes(bytes, sizeof bytes) != 1) throw std::runtime_error("the system gives no random numbers");
    std::string text;
    for (int i = 0; i < count; ++i) text += digits[bytes[i] & 15];
    return text;
}

std::string timeDigits()
{
    std::string text(8, '0');
    auto time = std::uint64_t(TimeUtil::currTime());
    // Fills from the right with the lowest 32 bits of the milliseconds.
    for (auto digit = text.rbegin(); digit != text.rend(); ++digit, time >>= 4) *digit = digits[time & 15];
    return text;
}

} // namespace

std::string Uid::createUID()
{
    std::string uid = randomDigits(8);
    for (int group = 0; group < 3; ++group) uid += "-" + randomDigits(4);
    return uid + "-" + timeDigits() + randomDigits(4);
}
