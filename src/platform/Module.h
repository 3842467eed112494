#pragma once

#include <string>
#include <string_view>

/// A library of classes from outside the program. Behind its last byte stand its name and version, and the signature of
/// all that: "\nSound 4f2a...\n" and 64 bytes.
namespace Module {

/// Loads the file for good, when its signature fits the public key (Ed25519, in hexadecimal digits) and it is the
/// module of that name; an empty version takes any. Its classes can then be made by their full names. Answers why it
/// could not, or an empty text.
std::string load(std::string_view file, const std::string& key, const std::string& name, const std::string& version);

} // namespace Module
