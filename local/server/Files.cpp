/*
 * Joins the name to LOCAL_SERVER, which must be a string literal.
 */
#include "Files.h"

std::string file(const std::string& name)
{
    return LOCAL_SERVER "/" + name;
}
