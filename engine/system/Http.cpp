/*
 * Runs all requests side by side on one background thread, with a curl multi handle. `sendHttp`
 * counts a request and queues it; the thread opens a curl handle for it, gathers the answer in
 * `receive` and gives the finished transfer to the director, which calls `done` on the main
 * thread. The queue and the ending flag are shared under a mutex. The running transfers belong to
 * the thread alone until it is joined.
 */
#include "engine/system/Http.h"

#include <curl/curl.h>

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Log.h"

namespace engine {

namespace {

/// Requests on their way, those for news apart.
std::atomic<int> awaited = 0, awaitedNews = 0;

// `sendHttp` raises this counter and `finish` lowers it. Both choose it by the same flag of the
// request, which keeps the two in balance.
std::atomic<int>& countOf(const HttpRequest& request) {
    return request.isForNews ? awaitedNews : awaited;
}

constexpr long kConnectSeconds = 25;

/// Whoever waits for an answer that is lost can go on after half a minute. News come when there are some, and a file
/// would have to begin anew.
long silentSeconds(const HttpRequest& request) {
    return request.isForNews || request.file ? 60 : 25;
}

using Headers = std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)>;

// curl holds plain pointers to this struct, its body and its headers. It therefore stays in one
// place on the heap, and has to outlive its handle.
struct Transfer {
    HttpRequest request;
    HttpDone done;
    HttpResponse response = {};
    Headers headers{nullptr, curl_slist_free_all};
};
using TransferPtr = std::shared_ptr<Transfer>;

/// Anything but the number of bytes ends the transfer.
size_t receive(const char* bytes, size_t one, size_t count, Transfer* transfer) {
    const std::string_view part(bytes, one * count);
    const auto& file = transfer->request.file;
    // A use count of 1 means that only this transfer still holds the file, so nobody wants it any
    // more. Returning 0 for a part that has bytes makes curl give up with an error.
    if (!file) {
        transfer->response.body += part;
    } else if (file.use_count() == 1 || !file->write(part)) {
        return 0;
    }
    return part.size();
}

CURL* open(Transfer& transfer) {
    CURL* handle = curl_easy_init();
    curl_easy_setopt(handle, CURLOPT_URL, transfer.request.url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    // Keeps curl from using signals for its timeouts, which doesn't go together with several
    // threads.
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, kConnectSeconds);
    // Less than one byte a second over the whole time below ends the transfer. There is no limit
    // on the total time, so a long download may go on as long as bytes arrive.
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, silentSeconds(transfer.request));
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, receive);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, &transfer);
    if (const auto& body = transfer.request.body) {
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body->size()));
        // curl doesn't copy the body but reads it from the transfer. With the size given apart, it
        // may contain zero bytes.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body->data());
        curl_slist* headers = curl_slist_append(nullptr, ("Content-Type: " + transfer.request.type).c_str());
        const std::string& key = transfer.request.key;
        if (!key.empty()) headers = curl_slist_append(headers, ("Idempotency-Key: " + key).c_str());
        transfer.headers.reset(headers);
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, transfer.headers.get());
    }
    return handle;
}

/// One thread for all transfers.
class Sender {
 public:
    Sender() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        thread_ = std::thread([this] { work(); });
    }

    ~Sender() {
        {
            const std::lock_guard guard(lock_);
            ending_ = true;
        }
        // Cuts the poll short, so that the join needn't wait for its timeout. Only after the join
        // may this thread touch `running_`, and its handles have to leave the multi handle before
        // that is cleaned up.
        curl_multi_wakeup(multi_);
        thread_.join();
        for (auto& [handle, transfer] : running_) close(handle);
        curl_multi_cleanup(multi_);
    }

    void send(TransferPtr transfer) {
        {
            const std::lock_guard guard(lock_);
            waiting_.push_back(std::move(transfer));
        }
        // A wakeup that comes before the poll is kept for it, so a request queued just then
        // doesn't wait out the second.
        curl_multi_wakeup(multi_);
    }

 private:
    void work() {
        while (takeWaiting()) {
            int count = 0;
            curl_multi_perform(multi_, &count);
            while (const CURLMsg* message = curl_multi_info_read(multi_, &count)) {
                // Removing the handle makes the message invalid, so `finish` gets its values and
                // not the message.
                finish(message->easy_handle, message->data.result);
            }
            curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
        }
    }

    bool takeWaiting() {
        const std::lock_guard guard(lock_);
        for (TransferPtr& transfer : std::exchange(waiting_, {})) {
            CURL* handle = open(*transfer);
            curl_multi_add_handle(multi_, handle);
            running_[handle] = std::move(transfer);
        }
        return !ending_;
    }

    void finish(CURL* handle, CURLcode result) {
        // Taken out of the map but kept alive here: the handle points into the transfer until it
        // is closed, and only then may the transfer go to the main thread.
        TransferPtr transfer = std::move(running_.extract(handle).mapped());
        long status = 0;
        curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        close(handle);
        // A 404 is a whole answer too and keeps its status and body. After an error, a body that
        // came in part is dropped and the status is 0.
        if (result == CURLE_OK) {
            transfer->response.status = static_cast<int>(status);
        } else {
            transfer->response = {};
            logOnce(std::string("A request got no answer: ") + curl_easy_strerror(result));
        }
        // Chosen before the transfer is moved away, as the pointer is null afterwards.
        std::atomic<int>& count = countOf(transfer->request);
        // Moved, so that what `done` holds is let go of on the main thread too.
        Director::main().runOnMainThread([transfer = std::move(transfer)] { transfer->done(transfer->response); });
        // Lowered only once the director has the answer, so there is no moment when it is neither
        // counted nor handed over.
        --count;
    }

    void close(CURL* handle) {
        curl_multi_remove_handle(multi_, handle);
        curl_easy_cleanup(handle);
    }

    CURLM* multi_;
    std::map<CURL*, TransferPtr> running_;
    std::mutex lock_;
    std::vector<TransferPtr> waiting_;
    bool ending_ = false;
    std::thread thread_;
};

}  // namespace

void sendHttp(HttpRequest request, HttpDone done) {
    // The thread hands its answers to the director, so that one has to outlive it.
    Director::main();
    static Sender sender;
    // Counted before it is queued: the thread could otherwise finish it first and take the counter
    // below zero.
    ++countOf(request);
    sender.send(std::make_shared<Transfer>(Transfer{std::move(request), std::move(done)}));
}

bool isAwaitingHttp() {
    return awaited > 0;
}

bool isAwaitingNews() {
    return awaitedNews > 0;
}

}  // namespace engine
