#pragma once

#include <string>
#include <typeinfo>

/// Returns the name of a type as written in the code: "std::string", "SimplePopup".
std::string typeName(const std::type_info& type);
