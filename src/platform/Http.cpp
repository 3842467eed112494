#include "platform/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>
#include <vector>

#include "platform/Clock.h"
#include "platform/Storage.h"
#include "platform/TimeUtil.h"

namespace {

constexpr std::size_t largest_answer = 64u << 20; ///< bytes after decompression
constexpr long connect_seconds = 15, slow_seconds = 30, slow_bytes = 16, redirects = 5, connections_to_a_server = 6;
constexpr int retries_of_get = 2, retries_of_download = 6;

constexpr const char* key_header = "Idempotency-Key";

std::string spoken;

struct Transfer {
    CURL* curl = nullptr;
    std::string form;
    std::string file; ///< the name in the storage for a download; otherwise empty
    std::unique_ptr<Storage::Writer> writer;
    curl_off_t written = 0; ///< bytes of the file that have arrived
    curl_off_t start = 0;   ///< the first byte that this attempt has requested
    std::string version;    ///< the file's ETag if its missing part can be requested; otherwise empty
    HttpAnswer answer;
    Http::Done done;
    Http::Progress progress;
    int repeats = 0;                 ///< how often the request may be sent again if the connection breaks
    double time_left = slow_seconds; ///< seconds that all attempts together may still wait for data
    double heard = 0;                ///< `upTime()` when data last arrived, or when the request was sent
    Clock::Timer pause;              ///< pause before the next attempt
    curl_slist* headers = nullptr;

    ~Transfer() { curl_slist_free_all(headers); }
    void setHeaders(const std::string& additional = "")
    {
        curl_slist_free_all(headers);
        headers = curl_slist_append(nullptr, ("Accept-Language: " + spoken).c_str());
        if (!additional.empty()) headers = curl_slist_append(headers, additional.c_str());
        curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    }
};

struct Client {
    CURLM* multi = nullptr;
    CURLSH* share = nullptr; ///< the cookies and TLS sessions of all transfers
    std::map<CURL*, std::unique_ptr<Transfer>> transfers;
    std::vector<CURL*> idle;

    Client()
    {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi = curl_multi_init();
        curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, connections_to_a_server);
        share = curl_share_init();
        curl_share_setopt(share, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
        curl_share_setopt(share, CURLSHOPT_SHARE, CURL_LOCK_DATA_SSL_SESSION); // makes new connections faster
    }
};

std::unique_ptr<Client> made;

Client& client()
{
    if (!made) made = std::make_unique<Client>();
    return *made;
}

std::size_t receive(char* data, std::size_t size, std::size_t count, void* context)
{
    Transfer& transfer = *static_cast<Transfer*>(context);
    std::string& body = transfer.answer.body;
    transfer.heard = TimeUtil::upTime();
    if (transfer.writer) {
        if (!transfer.writer->write({data, size * count})) return 0;
        transfer.written += curl_off_t(size * count);
        return size * count;
    }
    if (body.size() + size * count > largest_answer) return 0;
    if (curl_off_t whole = 0;
        body.empty() && curl_easy_getinfo(transfer.curl, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &whole) == CURLE_OK)
        body.reserve(std::size_t(std::clamp<curl_off_t>(whole, 0, largest_answer)));
    body.append(data, size * count);
    return size * count;
}

int reportProgress(void* context, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t)
{
    const Transfer& transfer = *static_cast<Transfer*>(context);
    if (transfer.progress && received > 0)
        transfer.progress(double(transfer.start + received), total > 0 ? double(transfer.start + total) : 0);
    return 0;
}

/// Returns an idle handle, which keeps its buffers and settings, or a new one.
CURL* newHandle()
{
    auto& idle = client().idle;
    if (!idle.empty()) {
        CURL* used = idle.back();
        idle.pop_back();
        return used;
    }
    CURL* curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, redirects);
    curl_easy_setopt(curl, CURLOPT_ACCEPT_ENCODING, "");
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L); // when the game ends, doesn't wait for a DNS lookup
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, connect_seconds);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_LIMIT, slow_bytes);
    curl_easy_setopt(curl, CURLOPT_SHARE, client().share);
    curl_easy_setopt(curl, CURLOPT_COOKIEFILE, ""); // keeps cookies in memory
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, reportProgress);
    return curl;
}

/// Whether curl may send the request twice. Curl does so if a reused connection turns out to be closed, even though the
/// server may have carried out the request.
enum Repeated : long { Maybe, Never };

Transfer& begin(const std::string& address, Repeated repeated, Http::Done done)
{
    auto transfer = std::make_unique<Transfer>();
    transfer->done = std::move(done);
    CURL* curl = transfer->curl = newHandle();
    curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
    // The environment may name a proxy. The local server must be reached without it.
    curl_easy_setopt(curl, CURLOPT_PROXY, address.starts_with("http://127.0.0.1:") ? "" : nullptr);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, transfer.get());
    transfer->setHeaders();
    curl_easy_setopt(curl, CURLOPT_RESUME_FROM_LARGE, curl_off_t(0));
    curl_easy_setopt(curl, CURLOPT_FRESH_CONNECT, long(repeated));
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 1L);
    curl_easy_setopt(curl, CURLOPT_LOW_SPEED_TIME, slow_seconds);
    return *(client().transfers[curl] = std::move(transfer));
}

Transfer& beginGet(const std::string& address, Http::Done done)
{
    Transfer& transfer = begin(address, Maybe, std::move(done));
    transfer.repeats = retries_of_get;
    curl_easy_setopt(transfer.curl, CURLOPT_HTTPGET, 1L);
    return transfer;
}

/// Sends the request immediately, and returns without waiting for the answer.
void send(Transfer& transfer)
{
    int running = 0;
    transfer.heard = TimeUtil::upTime();
    if (!transfer.file.empty() && !transfer.writer) transfer.writer = std::make_unique<Storage::Writer>(transfer.file);
    curl_multi_add_handle(client().multi, transfer.curl);
    curl_multi_perform(client().multi, &running);
}

int statusOf(CURL* curl)
{
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    return int(status);
}

/// Returns a header of the latest answer, or null if the answer doesn't have it.
const char* headerOf(CURL* curl, const char* name)
{
    curl_header* header = nullptr;
    return curl_easy_header(curl, name, 0, CURLH_HEADER, -1, &header) == CURLHE_OK ? header->value : nullptr;
}

/// Returns the ETag of a file whose missing part can be requested, or an empty text. A weak ETag isn't enough, because
/// files with the same one can have different bytes. Half of a compressed file can't be decompressed.
std::string versionOf(CURL* curl)
{
    const char* tag = headerOf(curl, "ETag");
    return tag && *tag == '"' && !headerOf(curl, "Content-Encoding") && statusOf(curl) < 400 ? tag : "";
}

/// Whether the answer fits the part of the file that has already arrived. If not, the server can't send the missing
/// part alone, or the file has changed.
bool isFitting(const Transfer& transfer, CURLcode result)
{
    if (transfer.start == 0) return true;
    const bool is_same = versionOf(transfer.curl) == transfer.version;
    if (result != CURLE_OK) return result != CURLE_RANGE_ERROR && (is_same || transfer.written == transfer.start);
    const char* range = headerOf(transfer.curl, "Content-Range"); // ends with the size of the whole file
    return is_same && range && std::string_view(range).ends_with("/" + std::to_string(transfer.written));
}

/// Sends a request again after a pause. A download continues where it stopped, or from the start if that isn't
/// possible.
void sendAgain(Transfer& transfer, double pause)
{
    transfer.answer = {};
    curl_multi_remove_handle(client().multi, transfer.curl);
    if (transfer.version.empty()) {
        transfer.writer.reset();
        transfer.written = 0;
    }
    transfer.start = transfer.written;
    curl_easy_setopt(transfer.curl, CURLOPT_RESUME_FROM_LARGE, transfer.start);
    transfer.setHeaders(transfer.start > 0 ? "If-Range: " + transfer.version : "");
    curl_easy_setopt(transfer.curl, CURLOPT_LOW_SPEED_TIME, long(transfer.time_left));
    if (pause > 0)
        transfer.pause = Clock::after(pause, [&transfer] { send(transfer); });
    else
        send(transfer);
}

/// Repeats a request whose connection broke, if the request changes nothing on the server. Returns false if the request
/// isn't repeated. All attempts share one time limit, which begins again when a part of a download arrives. If the
/// server can send the missing part alone, the attempts are counted from the start again, too.
bool isSentAgain(Transfer& transfer, CURLcode result)
{
    constexpr double shortest_pause = 500;

    if (!isFitting(transfer, result)) {
        transfer.version.clear();
        transfer.time_left = slow_seconds;
        sendAgain(transfer, 0);
        return true;
    }
    const bool is_download = !transfer.file.empty();
    const bool is_down = result == CURLE_COULDNT_CONNECT || result == CURLE_COULDNT_RESOLVE_HOST;
    const bool broke = result == CURLE_GOT_NOTHING || result == CURLE_RECV_ERROR || result == CURLE_SEND_ERROR ||
                       result == CURLE_PARTIAL_FILE || result == CURLE_HTTP2_STREAM ||
                       (is_download && (result == CURLE_OPERATION_TIMEDOUT || result == CURLE_SSL_CONNECT_ERROR));
    transfer.time_left -= (TimeUtil::upTime() - transfer.heard) / 1000;
    if (transfer.written > transfer.start) {
        transfer.version = versionOf(transfer.curl);
        transfer.time_left = slow_seconds;
        if (transfer.start > 0) transfer.repeats = retries_of_download;
    }
    if (!(is_down || broke) || transfer.repeats == 0 || transfer.time_left < 1) return false;
    double pause = is_down ? shortest_pause : 0;
    if (is_download) pause = shortest_pause * (1 << (retries_of_download - transfer.repeats)); // half a minute in all
    --transfer.repeats;
    sendAgain(transfer, pause);
    return true;
}

/// Passes the answer to the callback, unless the request is sent again. Uses curl's short error texts, because the long
/// ones may contain the address.
void finish(CURL* curl, CURLcode result)
{
    const auto entry = client().transfers.find(curl);
    if (entry == client().transfers.end() || isSentAgain(*entry->second, result)) return;
    const auto transfer = std::move(entry->second);
    client().transfers.erase(entry);

    curl_multi_remove_handle(client().multi, curl);
    client().idle.push_back(curl);

    HttpAnswer& answer = transfer->answer;
    curl_off_t connected_after = 0; // in microseconds; 0 if there was no connection
    curl_easy_getinfo(curl, CURLINFO_PRETRANSFER_TIME_T, &connected_after);
    answer.was_sent = connected_after > 0;
    answer.status = statusOf(curl);
    const bool arrived = result == CURLE_OK && answer.status < 400;
    answer.is_unsaved = transfer->writer && (arrived ? !transfer->writer->finish() : result == CURLE_WRITE_ERROR);
    answer.ok = arrived && !answer.is_unsaved;
    answer.is_idempotent = headerOf(curl, key_header) != nullptr;
    if (answer.is_unsaved)
        answer.reason = "the file can't be stored";
    else if (result != CURLE_OK)
        answer.reason = curl_easy_strerror(result);
    else if (!answer.ok)
        answer.reason = "status " + std::to_string(answer.status);
    if (transfer->done) transfer->done(std::move(answer));
}

/// Passes one complete answer to its callback. Returns false if there is none.
bool answerNext()
{
    int left = 0;
    const CURLMsg* message = curl_multi_info_read(client().multi, &left);
    if (!message) return false;
    finish(message->easy_handle, message->data.result);
    return true;
}

} // namespace

std::string Http::withoutSecrets(const std::string& address)
{
    std::string rest = address.substr(0, address.find_first_of("?#"));
    const std::size_t scheme = rest.find("://"), server = scheme == std::string::npos ? 0 : scheme + 3;
    const std::size_t login = rest.rfind('@', rest.find('/', server));
    if (login != std::string::npos && login >= server) rest.erase(server, login + 1 - server);
    return rest;
}

void Http::setLanguage(const std::string& language)
{
    spoken = language;
}

void Http::get(const std::string& address, Done done)
{
    send(beginGet(address, std::move(done)));
}

void Http::download(const std::string& address, const std::string& file, Done done, Progress progress)
{
    Transfer& transfer = beginGet(address, std::move(done));
    transfer.file = file;
    transfer.repeats = retries_of_download;
    transfer.progress = std::move(progress);
    curl_easy_setopt(transfer.curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(transfer.curl, CURLOPT_XFERINFODATA, &transfer);
    send(transfer);
}

void Http::act(const std::string& address, const std::string& key, Done done)
{
    Transfer& transfer = begin(address, Never, std::move(done));
    transfer.setHeaders(key_header + (": " + key));
    curl_easy_setopt(transfer.curl, CURLOPT_HTTPGET, 1L);
    send(transfer);
}

void Http::post(const std::string& address, const std::string& form, Done done)
{
    Transfer& transfer = begin(address, Never, std::move(done));
    transfer.form = form;
    curl_easy_setopt(transfer.curl, CURLOPT_POSTFIELDS, transfer.form.c_str());
    curl_easy_setopt(transfer.curl, CURLOPT_POSTFIELDSIZE, long(transfer.form.size()));
    send(transfer);
}

int Http::poll()
{
    // Leaves the other answers for the next call if this takes long. Otherwise, many pictures in a row would delay the
    // next frame.
    constexpr double long_enough = 10; // milliseconds
    const double begun = TimeUtil::upTime();
    int running = 0;
    do {
        if (!active()) return 0;
        curl_multi_perform(client().multi, &running);
    } while (answerNext() && TimeUtil::upTime() - begun < long_enough);
    return int(std::ranges::count_if(client().transfers, [](const auto& it) { return !it.second->pause.pending(); }));
}

int Http::wait(double milliseconds)
{
    // An answer may arrive while its request is being sent. `curl_multi_poll()` wouldn't notice it, so check first.
    if (active() && !answerNext()) curl_multi_poll(client().multi, nullptr, 0, int(std::ceil(milliseconds)), nullptr);
    return poll();
}

bool Http::active()
{
    return made && !made->transfers.empty();
}

void Http::reset()
{
    if (!made) return;
    for (const auto& [curl, transfer] : made->transfers) {
        curl_multi_remove_handle(made->multi, curl);
        curl_easy_cleanup(curl);
    }
    for (CURL* curl : made->idle) curl_easy_cleanup(curl);
    curl_multi_cleanup(made->multi);
    curl_share_cleanup(made->share);
    made.reset();
}
