#pragma once

#include <string>
#include <string_view>

/// A library of classes from outside the program. Behind its last byte stand its name, the mark of the client's headers
/// that it was built with, and the signature of all that: "\nSound 4f2a...\n" and 64 bytes.
namespace Module {

/// Why a module is refused that the client's builder has signed, though not for this client.
constexpr const char* other_build = "it was built for another version of the client";

/// Loads the file for good, when its signature fits the public key (Ed25519, in hexadecimal digits) and it is the
/// module of that name. Its classes can then be made by their full names. Answers why it could not, or an empty text.
std::string load(std::string_view file, const std::string& key, const std::string& name);

} // namespace Module
