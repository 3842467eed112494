#pragma once

#include <string>

/// Where the server's own files stand: file("world/device.xml").
std::string file(const std::string& name);
