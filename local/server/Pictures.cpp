#include "Pictures.h"

#include <cairo.h>
#include <turbojpeg.h>

#include <algorithm>
#include <filesystem>
#include <functional>
#include <map>
#include <mutex>

#include "Figures.h"
#include "Files.h"
#include "platform/FileUtil.h"
#include "platform/Theme.h"

namespace {

constexpr int jpeg_quality = 88;

std::mutex drawing; ///< locked while a thread draws, because the drawing functions aren't thread-safe
/// The functions that draw the maps, by the names of the maps. Each function is called only once.
std::map<std::string, std::function<std::string()>> maps;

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
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    const tjhandle writer = tjInitCompress();
    tjCompress2(writer, cairo_image_surface_get_data(surface), cairo_image_surface_get_width(surface),
                cairo_image_surface_get_stride(surface), cairo_image_surface_get_height(surface), TJPF_BGRX, &bytes,
                &size, TJSAMP_420, jpeg_quality, 0);
    std::string file(reinterpret_cast<const char*>(bytes), size);
    tjFree(bytes);
    tjDestroy(writer);
    return file;
}

/// Returns the scale for drawing a picture. Portraits are drawn for large cards, unless `name` ends with "_frame" (for
/// small frames), "_great" (for bosses) or "_small" (for heroes at their towers). Removes this ending from `name`.
double scaleOf(std::string& name)
{
    constexpr std::pair<std::string_view, double> ends[] = {{"_frame", 0.75}, {"_great", 2.5}, {"_small", 0.4}};
    constexpr double on_card = 2;
    for (const auto& [end, scale] : ends)
        if (name.ends_with(end)) {
            name.resize(name.size() - end.size());
            return scale;
        }
    return name.starts_with("hero/") ? on_card : 1;
}

std::shared_ptr<Picture> draw(std::string name)
{
    const double scale = scaleOf(name);
    if (const auto map = maps.extract(name))
        Theme::add(ArtNode::text(
            name, "<theme><look name=\"" + name + "\" box=\"1280 720\">" + map.mapped()() + "</look></theme>",
            "theme"));
    if (!Theme::has(name)) return nullptr;
    const Point size = Theme::size(name);
    // Pictures of this size show items. They are drawn at a higher resolution, so that they stay sharp on reward cards,
    // where they are enlarged.
    constexpr Point thing{96, 96};
    return Theme::picture(name, size.x, size.y, size == thing ? 1.75 : scale);
}

} // namespace

void Pictures::load(const std::string& folder)
{
    Theme::load("game/theme/");
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        const std::string content = FileUtil::read(entry.path());
        Theme::add(ArtNode::text(entry.path(), content, "theme"));
        pugi::xml_document theme;
        theme.load_string(content.c_str());
        Theme::add(ArtNode::text(entry.path().string() + ", figures", figuresOf(theme), "theme"));
    }
}

void Pictures::addMap(const std::string& name, std::function<std::string()> draw)
{
    maps[name] = std::move(draw);
}

/// Returns the latest time at which the program, or a file that it draws from, was changed.
std::string Pictures::version()
{
    namespace fs = std::filesystem;

    auto newest = fs::last_write_time("/proc/self/exe");
    for (const char* folder : {"pictures", "tables", "world", "../modules/defence/theme"})
        for (const auto& entry : fs::directory_iterator(file(folder)))
            newest = std::max(newest, entry.last_write_time());
    return std::to_string(newest.time_since_epoch().count());
}

bool Pictures::has(const std::string& name)
{
    const std::lock_guard lock(drawing);
    return maps.contains(name) || Theme::has(name);
}

std::string Pictures::write(const Picture& picture, const std::string& extension)
{
    return extension == "jpg" ? jpeg(picture.surface()) : png(picture.surface());
}

std::optional<std::string> Pictures::get(const std::string& wish, const std::string& extension)
{
    static std::map<std::string, std::string> files;
    const std::string key = wish + "." + extension;
    std::unique_lock lock(drawing);
    if (const auto known = files.find(key); known != files.end()) return known->second;
    const auto picture = draw(wish);
    if (!picture) return std::nullopt;
    lock.unlock(); // lets other threads draw, because encoding takes longer than drawing
    const std::string file = write(*picture, extension);
    lock.lock();
    return files[key] = file;
}
