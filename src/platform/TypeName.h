#pragma once

#include <string>
#include <typeinfo>

/// The type as the code writes it: "std::string", "SimplePopup".
std::string typeName(const std::type_info& type);
