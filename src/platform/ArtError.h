#pragma once

#include <stdexcept>
#include <string>

/// A mistake in an art or theme file. The message has the form "file:line: reason".
class ArtError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};
