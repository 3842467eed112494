#include "Pictures.h"

#include <SDL_image.h>
#include <cairo.h>

#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <sstream>

#include "platform/Theme.h"

namespace {

constexpr int jpeg_quality = 88;

std::mutex drawing; ///< the server answers from several threads, the theme knows one

std::string read(const std::filesystem::path& file)
{
    std::ostringstream content;
    content << std::ifstream(file, std::ios::binary).rdbuf();
    return content.str();
}

cairo_status_t append(void* file, const unsigned char* data, unsigned int size)
{
    static_cast<std::string*>(file)->append(reinterpret_cast<const char*>(data), size);
    return CAIRO_STATUS_SUCCESS;
}

std::string png(cairo_surface_t* surface)
{
    std::string file;
    cairo_surface_write_to_png_stream(surface, append, &file);
    return file;
}

std::string jpeg(cairo_surface_t* surface)
{
    SDL_Surface* pixels = SDL_CreateRGBSurfaceWithFormatFrom(
        cairo_image_surface_get_data(surface), cairo_image_surface_get_width(surface),
        cairo_image_surface_get_height(surface), 32, cairo_image_surface_get_stride(surface), SDL_PIXELFORMAT_XRGB8888);
    std::string file(std::size_t(pixels->w) * std::size_t(pixels->h) * 4, '\0');
    SDL_RWops* out = SDL_RWFromMem(file.data(), int(file.size()));
    IMG_SaveJPG_RW(pixels, out, 0, jpeg_quality);
    file.resize(std::size_t(SDL_RWtell(out)));
    SDL_RWclose(out);
    SDL_FreeSurface(pixels);
    return file;
}

} // namespace

void Pictures::load(const std::string& folder)
{
    Theme::load("game/theme/");
    for (const auto& entry : std::filesystem::directory_iterator(folder))
        Theme::add(ArtNode::text(entry.path(), read(entry.path()), "theme"));
}

void Pictures::addMap(const std::string& name, const std::string& drawing)
{
    Theme::add(ArtNode::text(name, "<theme><look name=\"" + name + "\" box=\"1280 720\">" + drawing + "</look></theme>",
                             "theme"));
}

bool Pictures::has(const std::string& name)
{
    const std::lock_guard lock(drawing);
    return Theme::has(name);
}

std::optional<std::string> Pictures::get(std::string name, const std::string& extension)
{
    constexpr std::string_view framed = "_frame"; // portraits have their frames anyway
    if (name.ends_with(framed)) name.resize(name.size() - framed.size());
    const std::lock_guard lock(drawing);
    static std::map<std::string, std::string> files;
    const auto known = files.find(name + "." + extension);
    if (known != files.end()) return known->second;
    if (!Theme::has(name)) return std::nullopt;
    const Point size = Theme::size(name);
    const auto picture = Theme::picture(name, size.x, size.y, 1);
    return files[name + "." + extension] = extension == "jpg" ? jpeg(picture->surface()) : png(picture->surface());
}
