#pragma once

#include <stdexcept>
#include <string>

/// An error in a layout or theme file. The message has the form "file:line: reason".
class ArtError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};
