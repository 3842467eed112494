// Decodes picture files, which may come from anybody. Accepts only complete PNG and JPEG files: each further decoder
// would be another way to attack the game.

#include <cairo.h>
#include <spng.h>
#include <turbojpeg.h>

#include <cstring>
#include <memory>

#include "platform/Canvas.h"

namespace {

constexpr int longest_side = 4096, most_pixels = 8 << 20, most_scans = 20;
constexpr std::size_t most_metadata = 8 << 20; ///< bytes of metadata in a PNG file

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

/// Creates a surface for a picture. Returns null if the picture is empty or too large.
Surface surfaceOf(unsigned width, unsigned height)
{
    const bool fits =
        width > 0 && height > 0 && width <= longest_side && height <= longest_side && width * height <= most_pixels;
    if (!fits) return {nullptr, nullptr};
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(width), int(height)), &cairo_surface_destroy);
    return cairo_surface_status(surface.get()) == CAIRO_STATUS_SUCCESS ? std::move(surface) : Surface(nullptr, nullptr);
}

/// Converts bytes of red, green, blue and alpha to Cairo's pixels: one number each, with premultiplied alpha.
void premultiply(unsigned char* pixels, std::size_t count)
{
    for (std::size_t i = 0; i < count; ++i, pixels += 4) {
        const std::uint32_t alpha = pixels[3];
        const auto channel = [&](int at) { return (pixels[at] * alpha + 127) / 255; };
        const std::uint32_t pixel = alpha << 24 | channel(0) << 16 | channel(1) << 8 | channel(2);
        std::memcpy(pixels, &pixel, sizeof pixel);
    }
}

Surface readPng(std::string_view file)
{
    const std::unique_ptr<spng_ctx, decltype(&spng_ctx_free)> reader(spng_ctx_new(0), &spng_ctx_free);
    spng_set_crc_action(reader.get(), SPNG_CRC_ERROR, SPNG_CRC_DISCARD);
    spng_set_chunk_limits(reader.get(), most_metadata, most_metadata);
    spng_ihdr header{};
    if (spng_set_png_buffer(reader.get(), file.data(), file.size()) != 0 || spng_get_ihdr(reader.get(), &header) != 0)
        return {nullptr, nullptr};
    Surface surface = surfaceOf(header.width, header.height);
    if (!surface) return surface;
    unsigned char* pixels = cairo_image_surface_get_data(surface.get());
    const std::size_t count = std::size_t(header.width) * header.height;
    if (spng_decode_image(reader.get(), pixels, count * 4, SPNG_FMT_RGBA8, SPNG_DECODE_TRNS) != 0 ||
        spng_decode_chunks(reader.get()) != 0) // checks the rest of the file
        return {nullptr, nullptr};
    premultiply(pixels, count);
    return surface;
}

/// Counts the scans of a JPEG file. Their number is limited, because a scan of a few bytes can take as long to decode
/// as a whole picture.
int scansOf(std::string_view jpeg)
{
    int count = 0;
    for (std::size_t at = 0; (at = jpeg.find("\xff\xda", at)) != jpeg.npos; ++at) ++count;
    return count;
}

Surface readJpeg(std::string_view file)
{
    const std::unique_ptr<void, decltype(&tjDestroy)> reader(tjInitDecompress(), &tjDestroy);
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
    int width = 0, height = 0, sampling = 0, colors = 0;
    if (scansOf(file) > most_scans ||
        tjDecompressHeader3(reader.get(), bytes, file.size(), &width, &height, &sampling, &colors) != 0)
        return {nullptr, nullptr};
    Surface surface = surfaceOf(unsigned(width), unsigned(height));
    if (!surface) return surface;
    const auto read = [&](int flags) {
        return tjDecompress2(reader.get(), bytes, file.size(), cairo_image_surface_get_data(surface.get()), width,
                             width * 4, height, TJPF_BGRA, flags) == 0;
    };
    const auto warned = [&] { return tjGetErrorCode(reader.get()) == TJERR_WARNING; };
    if (read(TJFLAG_STOPONWARNING)) return surface;
    // Accept files with small faults. Refuse incomplete files, because the decoder would fill the missing part with
    // grey. The decoder's first warning shows whether a file is incomplete.
    const bool is_cut = std::strstr(tjGetErrorStr2(reader.get()), "Premature end") != nullptr;
    if (!warned() || is_cut || (!read(0) && !warned())) return {nullptr, nullptr};
    return surface;
}

} // namespace

std::shared_ptr<Picture> Picture::decode(std::string_view file)
{
    Surface surface = file.starts_with("\xff\xd8") ? readJpeg(file) : readPng(file);
    if (!surface) return nullptr;
    cairo_surface_mark_dirty(surface.get());
    return std::make_shared<Picture>(surface.release(), 1, true);
}
