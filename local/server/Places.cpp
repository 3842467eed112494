#include "Places.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numeric>
#include <sstream>
#include <stdexcept>
#include <string_view>

#include "platform/Geometry.h"

namespace {

constexpr int battles = 20, elite = 10, modes = 4, towers = 8;
constexpr double wide = 1280, high = 720;

std::vector<std::string> wordsOf(const std::string& text)
{
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

// Roads

using Road = std::vector<Point>; ///< the road's corners

/// Reads a road such as "-20 390 right 400 up 240", and mirrors it if `mirror` contains "x" or "y".
Road roadOf(const std::string& way, const std::string& mirror)
{
    const auto words = wordsOf(way);
    if (words.size() < 4) throw std::runtime_error("\"" + way + "\" is no road");
    Road road{{std::stod(words[0]), std::stod(words[1])}};
    for (std::size_t i = 2; i + 1 < words.size(); i += 2) {
        const double length = std::stod(words[i + 1]);
        Point corner = road.back();
        if (words[i] == "right" || words[i] == "left")
            corner.x += words[i] == "right" ? length : -length;
        else
            corner.y += words[i] == "down" ? length : -length;
        road.push_back(corner);
    }
    for (Point& corner : road) {
        if (mirror.find('x') != std::string::npos) corner.x = wide - corner.x;
        if (mirror.find('y') != std::string::npos) corner.y = high - 20 - corner.y;
    }
    return road;
}

/// Returns a copy of the road, shifted by `steps` pixels to the right, as seen in the direction of the road.
Road beside(const Road& road, double steps)
{
    const auto right = [](Point from, Point to) {
        return Point{from.y == to.y  ? 0.0
                     : from.y < to.y ? -1.0
                                     : 1.0,
                     from.x == to.x  ? 0.0
                     : from.x < to.x ? 1.0
                                     : -1.0};
    };
    Road lane = road;
    for (std::size_t i = 0; i < road.size(); ++i)
        for (const std::size_t leg : {i, i + 1}) {
            if (leg == 0 || leg == road.size()) continue;
            const Point side = right(road[leg - 1], road[leg]);
            lane[i].x += side.x * steps;
            lane[i].y += side.y * steps;
        }
    return lane;
}

/// Returns the distance from the middle of a tower place to the road. Tower places are wider than they are high, so a
/// road may pass closer above or below them than beside them. For this, vertical distances are multiplied by `flat`.
double distance(Point at, const Road& road)
{
    constexpr double flat = 1.35;

    double least = wide;
    for (std::size_t i = 1; i < road.size(); ++i) {
        const auto [left, right] = std::minmax(road[i - 1].x, road[i].x);
        const auto [top, bottom] = std::minmax(road[i - 1].y, road[i].y);
        least = std::min(
            least, std::hypot(at.x - std::clamp(at.x, left, right), (at.y - std::clamp(at.y, top, bottom)) * flat));
    }
    return least;
}

Point along(const Road& road, double share)
{
    double length = 0;
    for (std::size_t i = 1; i < road.size(); ++i)
        length += std::hypot(road[i].x - road[i - 1].x, road[i].y - road[i - 1].y);
    double left = length * share;
    for (std::size_t i = 1; i < road.size(); ++i) {
        const double leg = std::hypot(road[i].x - road[i - 1].x, road[i].y - road[i - 1].y);
        if (left <= leg && leg > 0)
            return {road[i - 1].x + (road[i].x - road[i - 1].x) * left / leg,
                    road[i - 1].y + (road[i].y - road[i - 1].y) * left / leg};
        left -= leg;
    }
    return road.back();
}

/// Spreads the towers along the roads. Each tower is as near to a road as possible, but leaves room for the road and
/// for other towers. The panel in the top left corner, in the town and in battles, must not cover a tower.
std::vector<Point> placesOf(const std::vector<Road>& roads)
{
    constexpr double beside_road = 108, step = 10, apart_x = 124, apart_y = 96;
    constexpr double left = 90, right = 1190, top = 140, bottom = 560;
    constexpr double beside_panel = 400, below_panel = 220;

    std::vector<Point> places;
    for (int i = 0; i < towers; ++i) {
        const Road& road = roads[std::size_t(i) % roads.size()];
        const Point near = along(road, (i + 0.7) / (towers + 0.4));
        Point best;
        double least = 1e9;
        for (double y = top; y <= bottom; y += step)
            for (double x = left; x <= right; x += step) {
                if (x < beside_panel && y < below_panel) continue;
                const double way = std::hypot(x - near.x, y - near.y);
                if (way >= least) continue;
                const auto blocks = [&](const Road& one) { return distance({x, y}, one) < beside_road; };
                const auto crowds = [&](Point one) {
                    return std::abs(one.x - x) < apart_x && std::abs(one.y - y) < apart_y;
                };
                if (std::ranges::any_of(roads, blocks) || std::ranges::any_of(places, crowds)) continue;
                best = {x, y};
                least = way;
            }
        if (least < 1e9) places.push_back(best);
    }
    std::ranges::sort(places, {}, &Point::x);
    return places;
}

void addRoute(pugi::xml_node list, int idx, const Road& road)
{
    const Record route(list.append_child("route"));
    route["idx"] = idx;
    route["start_x"] = int(road.front().x);
    route["start_y"] = int(road.front().y);
    auto points = route.node().append_child("point_list");
    for (std::size_t i = 1; i < road.size(); ++i) {
        const double x = road[i].x - road[i - 1].x, y = road[i].y - road[i - 1].y;
        const Record point(points.append_child("point"));
        point["idx"] = int(i);
        point["direction"] = x > 0 ? 1 : x < 0 ? 2 : y > 0 ? 3 : 4;
        point["distance"] = int(std::abs(x) + std::abs(y));
    }
}

/// Adds a section's map. A single road gets two lanes for the enemies. Two roads get one lane each.
void addMap(pugi::xml_node section, const std::string& image, const Records& rules, const Record& place)
{
    constexpr double lane = 15;

    const Record road = findIn(rules, "name", place["road"]);
    std::vector<Road> roads;
    for (const char* way : {"way", "other_way"})
        if (!road[way].text().empty()) roads.push_back(roadOf(road[way].text(), place["mirror"].text()));
    if (roads.empty()) throw std::runtime_error("there is no road " + place["road"].text());

    const Record map(section.append_child("map"));
    map["image"] = image;
    auto towers = map.node().append_child("tower_list"), routes = map.node().append_child("route_list");
    for (const Point& at : placesOf(roads)) {
        const Record tower(towers.append_child("tower"));
        tower["idx"] = int(std::distance(towers.begin(), towers.end()));
        tower["x"] = tower["sx"] = int(at.x);
        tower["y"] = int(at.y);
        tower["sy"] = int(at.y) - 30;
    }
    if (roads.size() == 1) roads = {beside(roads[0], -lane), beside(roads[0], lane)};
    for (std::size_t i = 0; i < roads.size(); ++i) addRoute(routes, int(i) + 1, roads[i]);
}

// Battles

/// Returns the item that players can find in a battle. All sections of a chapter have the same items, but in a
/// different order.
std::string findOf(const std::vector<std::string>& finds, int section_id, int idx)
{
    int step = 1 + 2 * (section_id % 4);
    while (std::gcd(step, int(finds.size())) > 1) ++step;
    return finds[std::size_t(idx * step + section_id) % finds.size()];
}

/// Returns the equipment that players can find in a battle. Every fifth normal battle and every second elite battle
/// have a better piece.
std::string pieceOf(int grade, int section_id, int idx)
{
    constexpr int best = 6, kinds = 6;
    const bool is_better = idx % (idx > elite ? 2 : 5) == 0;
    return "e" + std::to_string(std::min(best, grade + is_better)) + std::to_string(1 + (idx + section_id) % kinds) +
           "*1";
}

/// Adds a battle with four of the chapter's monsters. `way` is the section's position in the chapter, from 0 for the
/// first section to 1 for the last.
void addBattle(pugi::xml_node stages, const Records& rules, const Record& chapter, double way, int section_id, int type,
               int idx)
{
    constexpr std::size_t at_home = 10, comers = 4;

    const auto monsters = wordsOf(chapter["monsters"].text()), bosses = wordsOf(chapter["bosses"].text()),
               finds = wordsOf(chapter["finds"].text());
    const bool advanced = type == 2, has_boss = advanced || idx % elite == 0;
    // With from="3" and to="9", the first battle of a section is as difficult as one in section 3, and the last battle
    // as one in section 9.
    const double like =
        chapter["to"] > 0 ? chapter["from"] + (chapter["to"] - chapter["from"]) * idx / double(battles) : 0;
    const int number = like > 0 ? int((like - 1) * battles) : (section_id - 1) * battles + (advanced ? battles : idx);
    const std::size_t first =
        monsters.size() > at_home ? std::size_t(std::lround(way * double(monsters.size() - at_home))) : 0;

    const Record stage(stages.append_child("stage_model"));
    stage["section_id"] = section_id;
    stage["idx"] = idx;
    stage["type"] = type;
    for (const char* prize : {"gold", "medal", "exp"}) {
        const Record victory = findIn(rules, "brings", prize);
        const double amount = victory["first"].real() + victory["more"].real() * (number - 1) / battles;
        stage[prize] = int(std::lround(amount * (advanced ? 1 + idx : 1)));
    }
    stage["is_boss"] = has_boss ? 1 : 0;
    if (like > 0) stage["like"] = std::to_string(like);
    for (std::size_t i = 0; i < comers; ++i)
        stage["mon" + std::to_string(i + 1)] =
            monsters[first + (std::size_t(idx - 1) * 3 + i) % std::min(at_home, monsters.size())];
    if (has_boss) stage["mon4"] = bosses[std::size_t(section_id + idx / elite + (advanced ? idx : 0)) % bosses.size()];
    std::string rewards = findOf(finds, section_id, idx) + " " + pieceOf(chapter["grade"], section_id, idx);
    if (const auto treasures = wordsOf(chapter["treasures"].text()); advanced && !treasures.empty())
        rewards += " " + treasures[std::size_t(section_id * modes + idx - 1) % treasures.size()];
    stage["display_reward"] = rewards;
}

} // namespace

void Places::add(const Records& rules, pugi::xml_node sections, pugi::xml_node stages)
{
    const auto named = [](const Record& row, const std::string& kind) { return row.node().name() == kind; };
    const Record stars = *std::ranges::find_if(rules, [&](const Record& row) { return named(row, "stars"); });
    int id = 0;
    for (const Record& chapter : rules) {
        if (!named(chapter, "chapter")) continue;
        if (chapter["first"] > 0) id = chapter["first"] - 1;
        const auto places = chapter.node().children("place");
        const double last = std::max(1.0, double(std::distance(places.begin(), places.end())) - 1);
        int number = 0;
        for (const auto element : places) {
            const Record place(element);
            auto section = sections.find_child_by_attribute("id", std::to_string(++id).c_str());
            if (!section) {
                section = sections.append_child("section_model");
                const std::string image =
                    "map/" + std::string(id < 10 ? "0" : "") + std::to_string(id) + "-" + place["land"].text();
                const Record made(section);
                made["id"] = id;
                made["image"] = image;
                addMap(section, image, rules, place);
            }
            const Record model(section);
            model["name"] = place["name"];
            model["area_id"] = chapter["area"];
            model["stage_count"] = battles;
            for (const auto field : element.attributes())
                if (std::string_view(field.name()).starts_with("foes")) model[field.name()] = field.value();
            for (const auto need : stars.node().attributes()) model[need.name()] = need.value();
            for (const char* reward : {"reward1", "reward2", "reward3", "reward4"}) model[reward] = chapter[reward];
            const double way = number++ / last;
            for (int idx = 1; idx <= battles; ++idx) addBattle(stages, rules, chapter, way, id, 1, idx);
            for (int idx = 1; idx <= modes; ++idx) addBattle(stages, rules, chapter, way, id, 2, idx);
            for (const auto battle : element.children("battle")) {
                const Record stage(stages.find_child([&](pugi::xml_node one) {
                    return Record(one).is("section_id", id, "type", 1, "idx", Record(battle)["idx"]);
                }));
                for (const auto field : battle.attributes()) stage[field.name()] = field.value();
            }
        }
    }
}
