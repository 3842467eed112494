#pragma once

#include <string>

/// Returns the path of one of the server's own files: file("world/device.xml").
std::string file(const std::string& name);
