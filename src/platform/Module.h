#pragma once

#include <string>
#include <string_view>

/// Modules: libraries of classes that don't come with the program. A module file contains a shared library, then the
/// module's name and a hash of the client's headers that it was built with ("\nSound 4f2a...\n"), and at the end a
/// signature of everything before it (64 bytes).
namespace Module {

/// The error for a module with a valid signature that was built for another version of the client.
constexpr const char* other_build = "it was built for another version of the client";

/// Loads the module `name` from the content of its file. The module stays loaded until the program ends, and its
/// classes can be created by their full names. The file's signature must match the public key `key` (Ed25519, in
/// hexadecimal digits). Returns an error, or an empty text.
std::string load(std::string_view file, const std::string& key, const std::string& name);

} // namespace Module
