#include "game/common/data/ImageResource.h"

#include <algorithm>
#include <map>
#include <set>
#include <utility>
#include <vector>

#include "lib/Log.h"
#include "platform/App.h"
#include "platform/Canvas.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Leaves.h"
#include "platform/Storage.h"

namespace {

using Waiting = std::vector<std::pair<ImageResource::Callback, std::string>>;

struct Known {
    std::shared_ptr<Picture> picture;
    double requested_at = 0; ///< when the picture was last requested, see `Clock::now()`
};

constexpr const char* folder = "res"; ///< the storage folder for downloaded pictures

std::string base_url;
std::map<std::string, Known> pictures;
std::map<std::string, Waiting> loading; ///< callbacks for pictures that are being loaded

struct Download {
    std::string key, address;
    Http::Done done;
    double requested_at;
    int repeats = 0;
};

std::vector<Download> downloads; ///< downloads that haven't started yet
std::set<std::string> in_flight; ///< keys of the downloads in flight

/// Limits the size of the memory cache. Removes only pictures that aren't shown, the least recently requested first.
void makeRoom()
{
    constexpr double most_pixels = 10e6; // 40 MB of memory, and as much on the graphics card

    const auto pixels = [](const auto& entry) {
        return entry.second.picture->width() * entry.second.picture->height();
    };
    double sum = 0;
    for (const auto& entry : pictures) sum += pixels(entry);
    while (sum > most_pixels) {
        auto oldest = pictures.end();
        for (auto entry = pictures.begin(); entry != pictures.end(); ++entry)
            if (entry->second.picture.use_count() == 1 &&
                (oldest == pictures.end() || entry->second.requested_at < oldest->second.requested_at))
                oldest = entry;
        if (oldest == pictures.end()) return;
        sum -= pixels(*oldest);
        pictures.erase(oldest);
    }
}

void deliver(const std::string& key, const std::shared_ptr<Picture>& picture)
{
    const Waiting waiting = std::exchange(loading[key], {});
    loading.erase(key);
    if (!picture) return;
    pictures[key] = {picture, Clock::now()};
    for (const auto& [callback, identifier] : waiting)
        if (callback) callback(picture, identifier);
    makeRoom();
}

void downloadNext();

/// Repeats a failed download after 2, 4, 8, 16 and 32 seconds, unless the server has refused it. Returns whether it
/// will be repeated.
bool isAskedForAgain(Download download, const HttpAnswer& answer)
{
    constexpr int most_repeats = 5;

    const bool is_refused = answer.status >= 400 && answer.status < 500;
    if (answer.ok || is_refused || download.repeats == most_repeats) return false;
    Log::i("[LoadImage] lost", answer.reason); // don't log the address: a portrait's address can contain secrets
    const double pause = 1000 << ++download.repeats;
    Clock::later(
        [download] {
            downloads.push_back(download);
            downloadNext();
        },
        pause);
    return true;
}

/// Starts the next downloads of the queue, the latest requests first. Only a few downloads run at the same time: on a
/// slow connection, more would delay the player's actions.
void downloadNext()
{
    constexpr std::size_t at_once = 4;

    while (!downloads.empty() && in_flight.size() < at_once) {
        const auto newest = std::ranges::max_element(downloads, {}, &Download::requested_at);
        const Download next = std::move(*newest);
        downloads.erase(newest);
        in_flight.insert(next.key);
        Http::get(next.address, [next](const HttpAnswer& answer) {
            in_flight.erase(next.key);
            downloadNext();
            if (!isAskedForAgain(next, answer)) next.done(answer);
        });
    }
}

void download(const std::string& key, const std::string& address, Http::Done done)
{
    downloads.push_back({key, address, std::move(done), Clock::now()});
    downloadNext();
}

/// Downloads a picture, or reads it from the program's package if the address contains no server.
void fetch(const std::string& key, const std::string& address, const std::string& file)
{
    const std::string tag = "[LoadImage " + key + "] ";
    if (address.find("://") == std::string::npos) {
        const auto packed = App::packageFile(address);
        if (!packed) Log::e(tag + "ioerror", "the program came without it");
        return deliver(key, packed ? Picture::decode(*packed) : nullptr);
    }
    Log::i(tag + "web");
    download(key, address, [=](const HttpAnswer& answer) {
        if (!answer.ok) {
            Log::e(tag + "ioerror", answer.reason, Http::withoutSecrets(address));
            return deliver(key, nullptr);
        }
        Log::i(tag + "web complete");
        const auto picture = Picture::decode(answer.body);
        if (picture)
            Storage::write(file, answer.body, Storage::Durability::Replaceable);
        else
            Log::e(tag + "is no picture");
        deliver(key, picture);
    });
}

/// Calls `callback` immediately if the picture is in memory. Otherwise stores `callback` until the picture is loaded.
/// Returns true if the caller has to load the picture, and false if it is in memory or already being loaded.
bool isWanted(const std::string& key, ImageResource::Callback callback, const std::string& identifier)
{
    if (const auto known = pictures.find(key); known != pictures.end()) {
        known->second.requested_at = Clock::now();
        if (callback) callback(std::shared_ptr(known->second.picture), identifier);
        return false;
    }
    const bool is_asked_for = loading.contains(key);
    loading[key].emplace_back(std::move(callback), identifier);
    for (Download& later : downloads)
        if (later.key == key) later.requested_at = Clock::now();
    return !is_asked_for;
}

/// Empties `place` and returns a callback that shows the loaded picture in it. The callback does nothing if `place` has
/// got another picture in the meantime, or was destroyed.
ImageResource::Callback into(Bitmap& place)
{
    place.setPicture(nullptr);
    const auto arrived = [&place, version = place.version()](const std::shared_ptr<Picture>& picture,
                                                             const std::string&) {
        if (place.version() == version) place.setPicture(picture);
    };
    return place.whileAlive(arrived);
}

} // namespace

void ImageResource::init(const std::string& base_address)
{
    base_url = base_address;
    pictures.clear();
    loading.clear();
    downloads.clear();
    in_flight.clear();
    Log::i("ImageResourece Init:", Http::withoutSecrets(base_address));
}

void ImageResource::forget()
{
    Storage::remove(folder);
    pictures.clear();
}

void ImageResource::request(const std::string& type, const std::string& name, Callback callback,
                            const std::string& identifier, const std::string& extension)
{
    const std::string key = makeKey(type, name), path = type + "/" + name, file = folder + ("/" + path);
    if (!isWanted(key, std::move(callback), identifier)) return;
    Log::i("[LoadImage " + key + "] request");

    if (!Storage::isSafe(file)) {
        Log::e("[LoadImage " + key + "] refused: the name leaves its folder");
        return deliver(key, nullptr);
    }
    const auto stored = Storage::read(file);
    if (const auto picture = stored ? Picture::decode(*stored) : nullptr) {
        Log::i("[LoadImage " + key + "] file");
        return deliver(key, picture);
    }
    fetch(key, base_url + path + "." + extension, file);
}

void ImageResource::show(Bitmap& place, const std::string& type, const std::string& name, const std::string& extension)
{
    const Callback arrived = into(place);
    if (!name.empty()) request(type, name, arrived, "", extension);
}

void ImageResource::showFrom(Bitmap& place, const std::string& address)
{
    const Callback arrived = into(place);
    if (address.empty() || !isWanted(address, arrived, "")) return;
    download(address, address, [address](const HttpAnswer& answer) {
        deliver(address, answer.ok ? Picture::decode(answer.body) : nullptr);
    });
}
