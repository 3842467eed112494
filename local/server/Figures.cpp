/*
 * Copies the layers of each hero's portrait into a new drawing, inside a path with the outline of
 * a bust. Layers are skipped from the back until the first one that isn't background; from there
 * on they are kept in their order.
 */
#include "Figures.h"

#include <algorithm>
#include <sstream>
#include <string_view>

namespace {

constexpr std::string_view portrait = "hero/",
                           scenes[] = {"hero-rays", "hero-shine", "hero-disc",  "hero-sparks", "hero-heaven",
                                       "hero-dark", "hero-wood",  "hero-field", "hero-cloud",  "hero-edge-5"};

/// Whether a layer belongs to the portrait's background. Unlike the hero, the background has no ink outlines.
bool isScene(pugi::xml_node layer)
{
    const std::string_view kind = layer.name(), look = layer.attribute("look").value(),
                           line = layer.attribute("line").value();
    // A reused drawing is judged by its name alone, so a new background must be added to `scenes`,
    // or it and the layers after it end up in the figure.
    if (kind == "use") return std::find(std::begin(scenes), std::end(scenes), look) != std::end(scenes);
    return kind != "group" && line != "ink";
}

} // namespace

std::string figuresOf(const pugi::xml_document& heroes)
{
    constexpr const char* bust = "M-50 -50 L290 -50 L290 160 Q216 176 186 236 L54 236 Q24 176 -50 160 Z";
    pugi::xml_document figures;
    auto theme = figures.append_child("theme");
    for (const auto hero : heroes.document_element().children("look")) {
        const std::string_view name = hero.attribute("name").value();
        if (!name.starts_with(portrait)) continue;
        auto figure = theme.append_child("look");
        figure.append_attribute("name") = ("figure/" + std::string(name.substr(portrait.size()))).c_str();
        figure.append_attribute("box") = "300 290";
        // A hero without `colors` adds no attribute here, as pugixml ignores an empty one.
        figure.append_copy(hero.attribute("colors"));
        auto place = figure.append_child("group");
        place.append_attribute("at") = "30 50";
        auto body = place.append_child("path");
        body.append_attribute("d") = bust;
        bool behind = true;
        for (const auto layer : hero.child("box").children()) {
            // Once false, this stays false, so a layer without ink in front of the hero, such as a
            // highlight, isn't mistaken for background. "hero-edge-5" is left out even there.
            behind = behind && isScene(layer);
            if (!behind && std::string_view(layer.attribute("look").value()) != "hero-edge-5") body.append_copy(layer);
        }
    }
    std::ostringstream text;
    figures.save(text, "", pugi::format_raw);
    return text.str();
}
