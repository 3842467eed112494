// Reads picture files, which anybody may have written.

#include <SDL.h>
#include <SDL_image.h>
#include <cairo.h>

#include <optional>

#include "platform/Canvas.h"

namespace {

/// What a file says of itself before it is decoded.
struct Header {
    SDL_Surface* (*load)(SDL_RWops* file);
    unsigned width, height;
};

unsigned bigEndian(std::string_view bytes)
{
    unsigned value = 0;
    for (const char byte : bytes) value = value << 8 | static_cast<unsigned char>(byte);
    return value;
}

/// Chunks follow each other: their length, a name, so many bytes and a checksum.
std::optional<Header> headerOfPng(std::string_view file)
{
    constexpr std::size_t signature = 8, frame = 12;

    bool has_pixels = false;
    for (std::size_t at = signature; file.size() - at >= frame;) {
        const std::size_t length = bigEndian(file.substr(at, 4));
        const std::string_view name = file.substr(at + 4, 4);
        if (length > file.size() - at - frame || (at == signature && (name != "IHDR" || length < 8))) break;
        has_pixels |= name == "IDAT";
        if (name == "IEND" && has_pixels)
            return Header{IMG_LoadPNG_RW, bigEndian(file.substr(16, 4)), bigEndian(file.substr(20, 4))};
        at += frame + length;
    }
    return std::nullopt;
}

/// Segments follow each other: a marker and its length. One holds the size; others, the scans, have pixels behind them.
std::optional<Header> headerOfJpeg(std::string_view file)
{
    constexpr int most_scans = 100; // each goes over all pixels, however short it is
    constexpr unsigned char scan = 0xda, end = 0xd9, first_restart = 0xd0;

    std::optional<Header> header;
    int scans = 0;
    for (std::size_t at = 2; at + 2 <= file.size() && file[at] == '\xff';) {
        const auto kind = static_cast<unsigned char>(file[at + 1]);
        if (kind == end && scans > 0) return header;
        // The decoder also takes markers without a length, which nobody writes: with them a file could tell us another
        // size than the decoder.
        const bool has_length = kind >= 0xc0 && kind < 0xff && (kind < first_restart || kind > end);
        if (!has_length || at + 9 >= file.size()) break;
        const bool is_frame = kind >= 0xc0 && kind <= 0xcf && kind != 0xc4 && kind != 0xc8 && kind != 0xcc;
        if (is_frame && !header)
            header = {IMG_LoadJPG_RW, bigEndian(file.substr(at + 7, 2)), bigEndian(file.substr(at + 5, 2))};
        at += 2 + bigEndian(file.substr(at + 2, 2));
        if (kind != scan) continue;
        if (++scans > most_scans) break;
        const auto is_marker = [&] {
            const auto next = static_cast<unsigned char>(file[at + 1]);
            return file[at] == '\xff' && next >= 0xc0 && (next < first_restart || next >= end) && next != 0xff;
        };
        while (at + 2 <= file.size() && !is_marker()) ++at;
    }
    return std::nullopt;
}

/// Only these two formats: each further decoder is one more door for damaged files. And only whole ones: the decoders
/// read on behind the end of a file that was cut, and may never stop.
std::optional<Header> headerOf(std::string_view file)
{
    if (file.starts_with("\x89PNG\r\n\x1a\n")) return headerOfPng(file);
    if (file.starts_with("\xff\xd8")) return headerOfJpeg(file);
    return std::nullopt;
}

} // namespace

std::shared_ptr<Picture> Picture::decode(std::string_view file)
{
    constexpr unsigned longest_side = 4096, most_pixels = 8u << 20;

    const auto header = headerOf(file);
    if (!header || header->width == 0 || header->height == 0 || header->width > longest_side ||
        header->height > longest_side || header->width * header->height > most_pixels)
        return nullptr;
    SDL_RWops* source = SDL_RWFromConstMem(file.data(), int(file.size()));
    SDL_Surface* read = header->load(source);
    SDL_RWclose(source);
    if (!read) return nullptr;
    SDL_Surface* pixels = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(read);
    if (!pixels) return nullptr;

    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels->w, pixels->h);
    if (cairo_surface_status(surface) != CAIRO_STATUS_SUCCESS) {
        cairo_surface_destroy(surface);
        SDL_FreeSurface(pixels);
        return nullptr;
    }
    for (int y = 0; y < pixels->h; ++y) {
        const auto* from = reinterpret_cast<const Uint32*>(static_cast<Uint8*>(pixels->pixels) + y * pixels->pitch);
        auto* to = reinterpret_cast<Uint32*>(cairo_image_surface_get_data(surface) +
                                             y * cairo_image_surface_get_stride(surface));
        for (int x = 0; x < pixels->w; ++x) {
            const Uint32 alpha = from[x] >> 24;
            const auto channel = [&](int shift) { return ((from[x] >> shift & 0xff) * alpha + 127) / 255 << shift; };
            to[x] = alpha << 24 | channel(16) | channel(8) | channel(0);
        }
    }
    cairo_surface_mark_dirty(surface);
    SDL_FreeSurface(pixels);
    return std::make_shared<Picture>(surface, 1, true);
}
