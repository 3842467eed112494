/*
 * Fetches the server's file list, compares its versions with the stored ones and downloads what
 * differs, one file at a time, before calling complete. A Run carries the state from step to step.
 * The items it reads go into the shared map of files, from which modules are later loaded by path.
 * If the list or a file can't be fetched, DLManager::fail() takes over and complete isn't called.
 */
#include "game/common/dl/DLManager.h"

#include <deque>
#include <map>

#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/common/data/ImageResource.h"
#include "game/control/SOControl.h"
#include "game/data/GameData.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/Log.h"
#include "lib/StringUtil.h"
#include "platform/Http.h"
#include "platform/Module.h"

namespace {

std::map<std::string, std::shared_ptr<DLItem>> files; ///< by path
bool start_was_reported = false;

/// Downloads the new files of a list, one after another.
struct Run : std::enable_shared_from_this<Run> {
    std::deque<std::shared_ptr<DLItem>> waiting;
    SOControl::Versions versions; ///< versions on the server's list; saved after the last download
    int number = 0, count = 0;
    DLManager::Progress progress;
    std::function<void()> complete;

    void readList(std::string list);
    void next();
    void end();
};

void Run::readList(std::string list)
{
    std::erase(list, '\r'); // the list may have been written on Windows
    const auto lines = StringUtil::split(list, "\n");
    DLItem::dl_url = lines.front();
    files.clear();
    for (auto line = std::next(lines.begin()); line != lines.end(); ++line) {
        const auto file = std::make_shared<DLItem>(*line);
        if (file->url.empty()) {
            if (!line->empty()) Log::e("[DL list]", "ignored a line without tabs: line", line - lines.begin() + 1);
            continue;
        }
        if (!file->isSafe()) {
            Log::e("[DL list]", "refused a path that leaves its folder", file->url);
            continue;
        }
        // If a path occurs twice, the later line wins in both maps, and the file is downloaded
        // once.
        files[file->url] = file;
        versions[file->url] = file->version;
    }

    const auto stored = SOControl::getDLSaveData();
    for (const auto& [url, file] : files) {
        if (const auto version = stored.find(url); version != stored.end()) file->curr_version = version->second;
        // Without a stored version, curr_version has no value and differs from any text, even an
        // empty one, so the file is queued. Stored "3" and listed "3" skips it; stored "3" and
        // listed "4" queues it.
        if (file->version != file->curr_version) waiting.push_back(file);
    }
    Log::i("[DL dl_url] " + Http::withoutSecrets(DLItem::dl_url));
    if (waiting.empty()) return complete();

    count = int(waiting.size());
    Log::i("[DL load] start " + std::to_string(count));
    if (!std::exchange(start_was_reported, true))
        InterDevice::call_google_analytics_send_eventTracker.update("타이틀 화면", "추가다운로드 시작");
    next();
}

void keepVersion(const DLItem& file)
{
    // Changes one entry of the stored set. Saving Run::versions here would also mark the files
    // that are still waiting as downloaded.
    SOControl::Versions versions = SOControl::getDLSaveData();
    versions[file.url] = file.version;
    SOControl::saveDLSaveData(versions);
}

void Run::next()
{
    if (waiting.empty()) return end();
    const auto file = waiting.front();
    waiting.pop_front();
    ++number;
    // The callbacks share ownership of the run, which keeps it alive between downloads.
    const auto run = shared_from_this();
    const auto stored = [run, file] {
        if (file->is_unsaved)
            run->versions.erase(file->url); // so that the next start downloads it again
        else
            keepVersion(*file); // so that the next start doesn't, if the connection breaks now
        if (file->type == DLItem::pictures_type) ImageResource::forget();
        run->next();
    };
    file->downloadToFile(stored, DLManager::fail, [run, file](double received, double total) {
        run->progress(file->name, run->number, run->count, received, total);
    });
}

void Run::end()
{
    // Replaces the whole stored set, which also drops files that have left the list and those that
    // next() erased as unsaved.
    SOControl::saveDLSaveData(versions);
    Log::i("[DL load] complete");
    InterDevice::call_google_analytics_send_eventTracker.update("타이틀 화면", "추가다운로드 끝");
    complete();
}

} // namespace

void DLManager::dl(Progress progress, std::function<void()> complete)
{
    const ClientProperty& prop = GameData::prop;
    if (!prop.dl_list_url) {
        // Without a list nothing is downloaded in advance, but loadSwf() can still create items
        // that use this base address.
        DLItem::dl_url = prop.dl_url.value_or("");
        return complete();
    }
    const auto run = std::make_shared<Run>();
    run->progress = std::move(progress);
    run->complete = std::move(complete);
    const std::string address = Http::withoutSecrets(*prop.dl_list_url);
    Log::i("[DL list load] " + address);
    Http::get(*prop.dl_list_url, [run, address](const HttpAnswer& answer) {
        if (!answer.ok) {
            Log::e("[DL list]", answer.reason, address);
            return fail(answer.reason);
        }
        Log::i("[DL list loaded] ");
        run->readList(answer.body);
    });
}

void DLManager::loadSwf(const std::string& url, std::function<void()> complete)
{
    // A reference into the map, so an item created here is kept and getItem() finds it from then
    // on.
    auto& file = files[url];
    if (!file) file = std::make_shared<DLItem>("\t" + url);
    file->type = DLItem::module_type; // the list may lack the type
    file->load(std::move(complete), fail);
}

std::shared_ptr<DLItem> DLManager::getItem(const std::string& url)
{
    const auto file = files.find(url);
    return file == files.end() ? nullptr : file->second;
}

void DLManager::fail(const std::string& reason)
{
    // The reason is compared as text, so callers must pass on the error of Module::load()
    // unchanged.
    const char* text = reason == Module::other_build ? "UI_TITLE_TEXT_SIMPLE_POPUP_ERROR_NEW_VERSION"
                                                     : "UI_LOGIN_SERVER_TEXT_MSG_LOGIN_ERROR";
    ui().tell(L::g(text), [] { InterDevice::goto_shutdown.update(); });
}
