/*
 * Turns the mangled name from the compiler's type information into a readable one.
 */
#include "platform/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

std::string typeName(const std::type_info& type)
{
    // An alias, which would otherwise appear as a long basic_string template.
    if (type == typeid(std::string)) return "std::string";
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return status == 0 ? name.get() : type.name();
}
