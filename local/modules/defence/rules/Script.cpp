/*
 * Expands the text of a battle into single arrivals: the part before the bar gives the two
 * factors, and the entries after it are sorted, grouped into waves and repeated for their
 * followers. Without a bar, the defaults stay and nobody arrives.
 */
#include "Script.h"

#include <algorithm>

#include "Models.h"
#include "lib/Number.h"
#include "lib/StringUtil.h"

namespace defence {

namespace {

constexpr int last_frame = 24 * 60 * 15, most_of_one = 100, most_arrivals = 1000;
/// Entries belong to the same wave if they begin within this many frames after the wave's first entry.
constexpr int wave_gap = 48;

struct Entry {
    int frame, enemy, route, more, gap;
};

std::vector<double> numbers(const std::string& text)
{
    std::vector<double> found;
    for (const std::string& number : StringUtil::split(text, ",")) found.push_back(xml::real(number));
    return found;
}

std::vector<Entry> readEntries(const std::string& text)
{
    std::vector<Entry> entries;
    for (const std::string& piece : StringUtil::split(text, "+")) {
        std::vector<double> n = numbers(piece);
        if (n.size() < 3) continue;
        // Fills a missing count and gap with 0; the clamp below then raises the gap to 1.
        n.resize(5);
        entries.push_back({int(within(n[0], 1, last_frame)), toInt32(n[1]), toInt32(n[2]),
                           int(within(n[3], 0, most_of_one)), int(within(n[4], 1, last_frame))});
    }
    std::stable_sort(entries.begin(), entries.end(), [](const Entry& a, const Entry& b) { return a.frame < b.frame; });
    return entries;
}

} // namespace

Script::Script(const std::string& text)
{
    const std::size_t bar = text.find('|');
    if (bar == std::string::npos) return;
    std::vector<double> head = numbers(text.substr(0, bar));
    head.resize(2, 1);
    strength = within(head[0], 0.01, 1e6);
    toll = within(head[1], 0, 1000);

    int begun = -wave_gap;
    for (const Entry& entry : readEntries(text.substr(bar + 1))) {
        // Compares with the wave's first entry, not the previous one, and so relies on the sorted
        // entries. With frames 24, 41 and 80, the second joins wave 1 and the third, 56 frames
        // after 24, opens wave 2.
        if (entry.frame - begun >= wave_gap) {
            begun = entry.frame;
            ++waves;
        }
        for (int i = 0; i <= entry.more && arrivals.size() < most_arrivals; ++i)
            arrivals.push_back({std::min(entry.frame + i * entry.gap, last_frame), entry.enemy, entry.route, waves});
    }
    // Followers can arrive after later entries begin, so the arrivals need sorting again. They
    // keep their entry's wave, so wave numbers may go back.
    std::stable_sort(arrivals.begin(), arrivals.end(),
                     [](const Arrival& a, const Arrival& b) { return a.frame < b.frame; });
}

} // namespace defence
