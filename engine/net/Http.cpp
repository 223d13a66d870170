/*
 * Fetches over HTTP with curl and answers local requests with microhttpd, both in small steps, so
 * that the caller needn't wait. A request becomes a Transfer that moves on only while poll is
 * called; finish then takes it out and hands the reply to its owner. The server is driven by its
 * Polling, and serve gathers a request over several calls before it asks answer_ for the reply.
 */
#include "engine/net/Http.h"

#include "engine/base/guard.h"

#include <algorithm>
#include <curl/curl.h>
#include <microhttpd.h>
#include <netinet/in.h>
#include <stdexcept>

// ---- client -------------------------------------------------------------------------------------------------------

namespace {
constexpr std::size_t largestReply = 256 << 20; // an update package; whatever is larger isn't meant for a phone

std::size_t collect(char* data, std::size_t one, std::size_t count, void* into) {
    std::string& body = *static_cast<std::string*>(into);
    if (body.size() + count > largestReply) return 0; // ends the transfer with an error
    body.append(data, one * count);
    return one * count;
}

int tellProgress(void* request, curl_off_t total, curl_off_t done, curl_off_t, curl_off_t) {
    const auto& tell = static_cast<HttpRequest*>(request)->onProgress;
    // The total is 0 while the size is unknown, which would divide by zero. 50 of 200 bytes give
    // 25. No exception may pass through curl's C code, hence guarded.
    if (total > 0) guarded("a download's progress", [&] { tell(int(done * 100 / total)); });
    return 0;
}
} // namespace

// curl keeps pointers to the headers, the request and the reply's body, so a Transfer lies on the
// heap, where it stays in place while transfers_ grows.
struct HttpClient::Transfer {
    CURL* handle = curl_easy_init();
    curl_slist* headers = nullptr;
    HttpRequest request;
    HttpReply reply{};
    Weak<Object> owner;
    std::function<void(const HttpReply&)> done;

    ~Transfer() {
        curl_slist_free_all(headers);
        curl_easy_cleanup(handle);
    }
};

HttpClient::HttpClient() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    multi_ = curl_multi_init();
}

HttpClient::~HttpClient() {
    // curl wants a handle taken out of multi_ before it is cleaned up, which ~Transfer does. Open
    // requests end without a call of done.
    for (const auto& transfer : transfers_) curl_multi_remove_handle(multi_, transfer->handle);
    transfers_.clear();
    curl_multi_cleanup(multi_);
}

void HttpClient::request(HttpRequest request, Object& owner, std::function<void(const HttpReply&)> done) {
    Transfer& t =
        *transfers_.emplace_back(new Transfer{.request = std::move(request), .owner = &owner, .done = std::move(done)});
    for (const auto& [name, value] : t.request.headers)
        t.headers = curl_slist_append(t.headers, (name + ": " + value).c_str());
    curl_easy_setopt(t.handle, CURLOPT_URL, t.request.url.c_str());
    curl_easy_setopt(t.handle, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(t.handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(t.handle, CURLOPT_TIMEOUT_MS, long(t.request.timeoutSeconds * 1000));
    curl_easy_setopt(t.handle, CURLOPT_CONNECTTIMEOUT_MS, long(t.request.connectSeconds * 1000));
    curl_easy_setopt(t.handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
    // Gives up when less than a byte a second comes for this long, even if the whole timeout isn't
    // over.
    curl_easy_setopt(t.handle, CURLOPT_LOW_SPEED_TIME, long(t.request.silentSeconds));
    curl_easy_setopt(t.handle, CURLOPT_HTTPHEADER, t.headers);
    curl_easy_setopt(t.handle, CURLOPT_WRITEFUNCTION, &collect);
    curl_easy_setopt(t.handle, CURLOPT_WRITEDATA, &t.reply.body);
    if (t.request.method == "POST") {
        curl_easy_setopt(t.handle, CURLOPT_POSTFIELDSIZE, long(t.request.body.size()));
        // curl doesn't copy the body but reads it from the Transfer; the size set above lets it
        // contain zero bytes.
        curl_easy_setopt(t.handle, CURLOPT_POSTFIELDS, t.request.body.data());
    }
    if (t.request.onProgress) {
        curl_easy_setopt(t.handle, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(t.handle, CURLOPT_XFERINFOFUNCTION, &tellProgress);
        curl_easy_setopt(t.handle, CURLOPT_XFERINFODATA, &t.request);
    }
    curl_multi_add_handle(multi_, t.handle);
}

void HttpClient::poll() {
    if (transfers_.empty()) return;
    int running = 0;
    curl_multi_perform(multi_, &running);
    int left = 0;
    // finish gets handle and result as values, because message is no longer valid once the handle
    // has left multi_.
    while (const CURLMsg* message = curl_multi_info_read(multi_, &left))
        if (message->msg == CURLMSG_DONE) finish(message->easy_handle, message->data.result);
}

void HttpClient::finish(void* handle, int code) {
    const auto found = std::ranges::find_if(transfers_, [&](const auto& t) { return t->handle == handle; });
    // Taken out of the list before done is called, since done may start another request and so
    // change transfers_.
    const std::unique_ptr<Transfer> transfer = std::move(*found);
    transfers_.erase(found);
    curl_multi_remove_handle(multi_, handle);
    // A failure drops whatever part of the body has come. A 404 is none for curl: it arrives below
    // with its status and body.
    if (code != CURLE_OK)
        transfer->reply = {.error = curl_easy_strerror(CURLcode(code))};
    else {
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        transfer->reply.status = int(status);
    }
    // The owner is held weakly; when it is gone, the answer is dropped.
    if (transfer->owner) guarded("an HTTP answer", [&] { transfer->done(transfer->reply); });
}

// ---- server -------------------------------------------------------------------------------------------------------

namespace {
constexpr std::size_t largestUpload = 1 << 20;

// Called for the head of a request, for each piece of its body, and once more when all of it is there.
MHD_Result serve(void* answer, MHD_Connection* connection, const char* url, const char* method, const char*,
                 const char* upload, std::size_t* uploadSize, void** state) {
    // The first call only makes the request, which the later calls find in *state until forget
    // deletes it.
    if (!*state) {
        *state = new HttpRequest{.method = method, .url = url};
        return MHD_YES;
    }
    HttpRequest& request = *static_cast<HttpRequest*>(*state);
    if (*uploadSize > 0) {
        if (request.body.size() + *uploadSize > largestUpload) return MHD_NO; // closes the connection
        // The size set to 0 tells microhttpd that the whole piece has been taken.
        request.body.append(upload, std::exchange(*uploadSize, 0));
        return MHD_YES;
    }
    const auto addHeader = [](void* into, MHD_ValueKind, const char* name, const char* value) {
        static_cast<HttpRequest*>(into)->headers[name] = value ? value : "";
        return MHD_YES;
    };
    MHD_get_connection_values(connection, MHD_HEADER_KIND, addHeader, &request);
    // Stays the answer when the page's function throws.
    HttpReply reply{.status = 500};
    guarded("a web page of the local server", [&] { reply = (*static_cast<HttpServer::Answer*>(answer))(request); });
    // Copied, because reply is gone when this returns, and the sending may come later.
    MHD_Response* response =
        MHD_create_response_from_buffer(reply.body.size(), reply.body.data(), MHD_RESPMEM_MUST_COPY);
    const MHD_Result queued = MHD_queue_response(connection, unsigned(reply.status), response);
    MHD_destroy_response(response);
    return queued;
}

void forget(void*, MHD_Connection*, void** state, MHD_RequestTerminationCode) {
    delete static_cast<HttpRequest*>(*state);
}

} // namespace

HttpServer::HttpServer(int port, Answer answer) : answer_(std::move(answer)) {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_port = htons(std::uint16_t(port));
    // Only programs on this computer can connect.
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    // Without a flag for threads the daemon does nothing by itself; MHD_run below moves it. The
    // port comes from place, not from the 0.
    daemon_ = MHD_start_daemon(MHD_NO_FLAG, 0, nullptr, nullptr, &serve, &answer_, MHD_OPTION_SOCK_ADDR, &place,
                               MHD_OPTION_NOTIFY_COMPLETED, &forget, nullptr, MHD_OPTION_END);
    if (!daemon_) throw std::runtime_error("port " + std::to_string(port) + " is taken");
    polling_ = Polling(0, [this] { MHD_run(daemon_); });
}

HttpServer::~HttpServer() {
    // Stopped first, or MHD_run could be called on a daemon that is gone.
    polling_.stop();
    MHD_stop_daemon(daemon_);
}
