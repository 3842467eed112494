#include "game/common/dl/DLItem.h"

#include <filesystem>

#include "game/Setting.h"
#include "lib/Log.h"
#include "lib/StringUtil.h"
#include "platform/Http.h"
#include "platform/Module.h"
#include "platform/Storage.h"

std::string DLItem::dl_url;

DLItem::DLItem(const std::string& line)
{
    auto fields = StringUtil::split(line, "\t");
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
    if (stored && use(*stored).empty()) return complete();
    const auto fetched = [this, complete, error](const std::string& file) {
        const std::string reason = use(file);
        reason.empty() ? complete() : error(reason);
    };
    fetch(fetched, error, {});
}

void DLItem::downloadToFile(Done complete, Failed error, Progress progress)
{
    fetch([complete](const std::string&) { complete(); }, std::move(error), std::move(progress));
}

void DLItem::fetch(std::function<void(const std::string&)> complete, Failed error, Progress progress)
{
    const auto answered = [this, complete = std::move(complete), error = std::move(error)](const HttpAnswer& answer) {
        if (!answer.ok) {
            Log::e("[DL load] error " + url, answer.reason, Http::withoutSecrets(dl_url + url));
            return error(answer.reason);
        }
        is_saved = Storage::write(file_url(), answer.body);
        Log::i("[DL load] " + url);
        complete(answer.body);
    };
    Http::get(dl_url + url, answered, std::move(progress));
}

std::string DLItem::use(const std::string& file) const
{
    if (type != module_type) return "";
    const std::string reason = Module::load(file, Setting::MODULE_KEY, std::filesystem::path(url).stem());
    if (!reason.empty()) Log::e("[DL module] " + url, reason);
    return reason;
}
