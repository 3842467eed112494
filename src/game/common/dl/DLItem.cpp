/*
 * Turns one line of the download list into an item and gets the item's bytes from the disk or the
 * server. Loading tries the stored copy, then a download to the disk, and finally a download into
 * memory if the disk didn't take the file. Module bytes pass through use(), whose empty result
 * means success. The callbacks hold a plain pointer to the item, so it must outlive its downloads.
 */
#include "game/common/dl/DLItem.h"

#include <filesystem>

#include "game/Setting.h"
#include "lib/Log.h"
#include "lib/StringUtil.h"
#include "platform/Http.h"
#include "platform/Module.h"
#include "platform/Storage.h"

std::string DLItem::dl_url;

namespace {

void logResult(const std::string& url, const HttpAnswer& answer)
{
    if (answer.ok)
        Log::i("[DL load] " + url);
    else
        Log::e("[DL load] error " + url, answer.reason, Http::withoutSecrets(DLItem::dl_url + url));
}

} // namespace

DLItem::DLItem(const std::string& line)
{
    auto fields = StringUtil::split(line, "\t");
    // A short line leaves the remaining fields empty: a tab followed by "a.swf" gives that url,
    // with an empty name, version and type.
    fields.resize(std::max<std::size_t>(fields.size(), 4));
    name = fields[0];
    url = fields[1];
    version = fields[2];
    type = fields[3];
}

bool DLItem::isSafe() const
{
    return Storage::isSafe(file_url());
}

void DLItem::load(Done complete, Failed error)
{
    const auto stored = Storage::read(file_url());
    // A stored module that fails to load falls through to a new download. Files of other types
    // aren't examined.
    if (stored && use(*stored).empty()) return complete();
    const auto finish = [this, complete, error](const std::string& file) {
        const std::string reason = use(file);
        if (reason.empty())
            complete();
        else
            error(reason);
    };
    const auto downloaded = [this, finish, error] {
        if (const auto file = is_unsaved ? std::nullopt : Storage::read(file_url())) return finish(*file);
        // The disk may be full. Use the file without storing it.
        Http::get(dl_url + url, [this, finish, error](const HttpAnswer& answer) {
            logResult(url, answer);
            if (answer.ok)
                finish(answer.body);
            else
                error(answer.reason);
        });
    };
    if (is_unsaved)
        downloaded();
    else
        downloadToFile(downloaded, error);
}

void DLItem::downloadToFile(Done complete, Failed error, Progress progress)
{
    const auto answered = [this, complete = std::move(complete), error = std::move(error)](const HttpAnswer& answer) {
        logResult(url, answer);
        // Set before complete() runs, because the callbacks read it to learn whether the file is
        // on the disk.
        is_unsaved = answer.is_unsaved;
        if (answer.ok || is_unsaved)
            complete();
        else
            error(answer.reason);
    };
    Http::download(dl_url + url, file_url(), answered, std::move(progress));
}

std::string DLItem::use(const std::string& file) const
{
    if (type != module_type) return "";
    const std::string reason = Module::load(file, Setting::MODULE_KEY, std::filesystem::path(url).stem());
    if (!reason.empty()) Log::e("[DL module] " + url, reason);
    return reason;
}
