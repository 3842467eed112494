#pragma once

#include <string>
#include <string_view>

/// A library of classes from outside the program. It carries a signature behind its last byte.
namespace Module {

/// Loads the file for good, when its signature fits the public key (Ed25519, in hexadecimal digits); its classes can
/// then be made by their full names. Answers why it could not, or an empty text.
std::string load(std::string_view file, const std::string& key);

} // namespace Module
