// Checks the translation into one language: build/texts fr
// Prints the lines that are missing in the client's file and in the local server's file, with their English text. Then
// prints the errors in both files. With --client or --server, prints only the missing lines of that file.

#include <cstdio>
#include <string_view>

#include "Files.h"
#include "Tables.h"
#include "Texts.h"

int main(int count, char** words)
{
    if (count < 2) return std::puts("texts LANGUAGE [--client|--server]"), 2;
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const std::string_view part = count > 2 ? words[2] : "";
    const Texts::Missing missing = Texts::missing(words[1]);
    if (part != "--server")
        for (const std::string& line : missing.client) std::puts(line.c_str());
    if (part != "--client")
        for (const std::string& line : missing.server) std::puts(line.c_str());
    if (!part.empty()) return 0;
    const auto errors = Texts::errors(words[1]);
    for (const std::string& error : errors) std::printf("WRONG %s\n", error.c_str());
    return missing.client.empty() && missing.server.empty() && errors.empty() ? 0 : 1;
}
