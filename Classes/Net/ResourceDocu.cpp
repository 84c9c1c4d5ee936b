/*
 * Compares the server's list of files with a local record, downloads what is new or gone, unpacks
 * archives and raises the local version if nothing was given up. `update` starts `run`, a
 * coroutine that goes through fetchList, plan, the wait for the player, the downloads one by one,
 * unpackAll and finish. The screen follows it by states, `rate` and `isDone`, and lets it go on
 * through checkRemainSpace, which sets `mayGoOn_`. The record is written after each file, so an
 * interrupted run leaves its progress behind. Unpacking has a thread of its own, which the
 * coroutine polls.
 */
#include "Classes/Net/ResourceDocu.h"

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <memory>
#include <optional>
#include <thread>

#include "Classes/Net/Exchange.h"
#include "Classes/Net/Native.h"
#include "Classes/Net/Server.h"
#include "Classes/Util/Popup.h"
#include "Classes/Util/UIPopups.h"
#include "engine/system/Archive.h"
#include "engine/system/Files.h"
#include "engine/system/Http.h"
#include "engine/system/Log.h"
#include "engine/system/Settings.h"

namespace kx {

namespace fs = std::filesystem;

namespace {

constexpr const char *kVersion = "resource_version", *kUnpacked = "uncompress";
constexpr const char *kLocalDocu = "localDocu.json", *kServerDocu = "serverDocu.json";
constexpr float kRetryPause = 1;
constexpr int kMegabyte = 1024 * 1024, kSpareMegabytes = 50;

const std::string& folder() {
    return Files::main().writablePath();
}

bool write(const char* name, const JSON::Value& docu) {
    rapidjson::StringBuffer text;
    rapidjson::Writer writer(text);
    docu.Accept(writer);
    return Files::write(folder() + name, {text.GetString(), text.GetSize()});
}

// Looks for ".zip" anywhere in the name, so "maps.zip.1" counts as an archive too.
bool isArchive(const std::string& name) {
    return name.find(".zip") != std::string::npos;
}

// Has to come before the downloads, or it would delete the file that is being written. With the
// error code, a folder that can't be opened gives an empty walk instead of an exception.
void removeUnfinished() {
    std::error_code missing;
    const auto readable = fs::directory_options::skip_permission_denied;
    for (const auto& file : fs::recursive_directory_iterator(folder(), readable, missing)) {
        if (file.path().extension() == NewFile::kUnfinished) fs::remove(file, missing);
    }
}

using Answer = std::shared_ptr<std::optional<HttpResponse>>;

// The caller and the pending request share the answer. If the run ends first, a late response
// still writes to memory that exists.
Answer send(HttpRequest request) {
    const auto answer = std::make_shared<std::optional<HttpResponse>>();
    sendHttp(std::move(request), [answer](const HttpResponse& response) { *answer = response; });
    return answer;
}

/// An archive in the hands of a thread, which ends with it.
struct Unpacking {
    explicit Unpacking(const std::string& archive)
        : thread([this, archive](const std::stop_token& end) {
              // The callback runs for each entry: it counts it, then returns false once a stop is
              // requested, which ends the unpacking early.
              result = unpack(folder() + archive, folder(), [&] { return ++entries, !end.stop_requested(); });
              // Set last, so whoever sees it true can read `result`, which isn't atomic.
              isOver = true;
          }) {}

    std::atomic<int> entries = 0;
    std::atomic<bool> isOver = false;
    Unpacked result = Unpacked::Whole;
    // Has to stay the last member. It starts after the others are initialized and is destroyed
    // before them; its destructor requests a stop and joins, so the thread can't touch members
    // that are gone.
    std::jthread thread;
};

}  // namespace

int ResourceDocu::getLocalVer() {
    return Settings::main().getInt(kVersion);
}

void ResourceDocu::callback() const {
    // Calls a copy, because the callback may start a new run and so replace `onDone_` while it is
    // still executing.
    if (const Callback done = onDone_) done();
}

void ResourceDocu::setState(State state) {
    state_ = state;
    if (const Callback tell = onState_) tell();
}

void ResourceDocu::update(Callback onDone) {
    onDone_ = std::move(onDone);
    isDone = isAgreed = false;
    ActOwner::run(run(), "run");
}

Act ResourceDocu::run() {
    setState(State::Downloading);
    removeUnfinished();
    readLocalDocu();
    co_await fetchList();
    plan();
    if (!downloads_.empty()) {
        // Checks once and then polls. When the state asks something, the screen has to call
        // checkRemainSpace again, or the run stays here.
        for (checkRemainSpace(); !mayGoOn_;) co_await nextTick();
    }
    for (const File& file : downloads_) co_await download(file);
    if (!archives_.empty()) co_await unpackAll();
    finish();
}

// A missing record is parsed as {}, but like a broken one it ends in version 0 and an empty list,
// so everything listed is fetched.
void ResourceDocu::readLocalDocu() {
    const auto text = Files::main().read(folder() + kLocalDocu);
    localDocu_ = JSON::parse(text.value_or("{}"), kLocalDocu);
    if (text && localDocu_.IsObject()) return;
    // Nobody knows what is here. That has to be true after a crash as well.
    localDocu_.SetObject();
    Settings::main().set(kVersion, 0);
}

Act ResourceDocu::fetchList() {
    const std::string url = RV::ServerAddr::getInstance()->address + "/resource/getList";
    for (;; co_await wait(kRetryPause)) {
        const Answer answer = send({url, RV::Http::makePostData({}, false)});
        while (!*answer) co_await nextTick();
        if ((*answer)->status == 200) serverDocu_ = JSON::parse((*answer)->body, "list of resources");
        // The status counts here too: after a failed try `serverDocu_` may still hold the list of
        // an earlier run.
        if ((*answer)->status == 200 && JSON::find(serverDocu_, "list")) break;
        RV::UISupport::showBadWifi();
    }
    RV::UISupport::hideBadWifi();
}

// Sorts the list three ways: files to download, archives that are here but not unpacked, and files
// that need nothing.
void ResourceDocu::plan() {
    downloads_.clear();
    archives_.clear();
    isComplete_ = true;
    int64_t bytes = 0;
    for (const auto& [key, listed] : JSON::members(*JSON::find(serverDocu_, "list"))) {
        const std::string name(key.GetString(), key.GetStringLength());
        if (Files::pathIn(folder(), name).empty()) {
            logLine("The list of resources leads out of their folder: " + name);
            continue;
        }
        const int size = JSON::getInt(listed, "s");
        bytes += size;
        // isHere is true only if `localDocu_` has the name, so the lookup in the next branch can
        // be dereferenced.
        if (!isHere(name, listed)) {
            downloads_.push_back({name, size});
        } else if (isArchive(name) && !JSON::getBool(*JSON::find(localDocu_, name), kUnpacked)) {
            archives_.push_back(name);
        }
    }
    totalMB = static_cast<float>(bytes) / kMegabyte;
    // 125829120 bytes are 120 MB, so 170 MB have to be free. The division drops a fraction, which
    // the spare megabytes cover.
    neededMB_ = static_cast<int>(bytes / kMegabyte) + kSpareMegabytes;
}

// --- what the player decides ---

void ResourceDocu::checkRemainSpace() {
    mayGoOn_ = false;
    if (neededMB_ > RV::Native::getAvailableMemorySize()) return setState(State::NoSpace);
    if (!isAgreed) return setState(getLocalVer() == 0 ? State::AsksForFirst : State::AsksForPatch);
    mayGoOn_ = true;
}

/// The disk is full all the same.
Act ResourceDocu::waitForSpace() {
    // Cleared before the state is told, so that a screen that answers from within the callback
    // isn't overruled.
    mayGoOn_ = false;
    setState(State::NoSpace);
    do {
        co_await nextTick();  // first, or the compiler crashes over it
    } while (!mayGoOn_);
}

// --- files ---

/// Tries until it gets an answer.
Act ResourceDocu::download(File listed) {
    const std::string url = RV::ServerAddr::getInstance()->res + '/' + RV::Http::percentEncode(listed.name, "-_.*/");
    for (;;) {
        setState(State::Downloading);
        auto file = std::make_shared<NewFile>(folder() + listed.name);
        const Answer answer = send({.url = url, .file = file});
        for (; !*answer; co_await nextTick()) {
            if (file->size() == 0) continue;
            RV::UISupport::hideBadWifi();
            showLoadingBar(0);
            // 3 MB of a listed 12 give 0.25. The bounds keep a size of 0 from dividing by zero and
            // a longer file from passing 1.
            rate = std::min(1.0f, static_cast<float>(file->size()) / static_cast<float>(std::max(listed.size, 1)));
        }
        const bool isWhole = (*answer)->status == 200 && static_cast<int>(file->size()) == listed.size;
        if (isWhole && file->keep()) break;
        // Read after keep(), which can fail itself, and before the file is let go.
        const bool hasFailed = file->hasFailed(), isDiskFull = file->isDiskFull();
        file.reset();

        // A full disk waits and tries the same file again. A file that can't be written or has the
        // wrong size is given up, and the run goes on without it. Any other status counts as a bad
        // connection and is retried after a pause.
        if (isDiskFull) {
            co_await waitForSpace();
        } else if (hasFailed || (*answer)->status == 200) {
            logLine(listed.name +
                    (hasFailed ? " can't be written" : " is not the file that the list of resources names"));
            co_return forget(listed.name);
        } else {
            RV::UISupport::showBadWifi();
            hideLoadingBar();
            co_await wait(kRetryPause);
        }
    }
    // Recorded before unpacking: if the run ends in between, the next one finds the archive here
    // and needn't fetch that version again.
    remember(listed.name, false);
    if (isArchive(listed.name)) archives_.push_back(listed.name);
}

Act ResourceDocu::unpackAll() {
    int total = 0, done = 0;
    // Counted over all archives first, so the bar doesn't start again with each. With 300 and 100
    // entries, 50 into the second gives 350 / 400 = 0.875.
    for (const std::string& archive : archives_) total += countEntries(folder() + archive);
    for (size_t i = 0; i < archives_.size();) {
        setState(State::Unpacking);
        Unpacking unpacking(archives_[i]);
        for (; !unpacking.isOver; co_await nextTick()) {
            rate = static_cast<float>(done + unpacking.entries) / static_cast<float>(std::max(total, 1));
        }
        if (unpacking.result == Unpacked::DiskFull) {
            co_await waitForSpace();
            // `i` and `done` haven't moved, so the same archive starts again from its first entry.
            continue;
        }
        done += unpacking.entries;
        const std::string& archive = archives_[i++];
        if (unpacking.result == Unpacked::Whole) {
            // Before the archive is removed. In the other order, a crash in between would leave
            // neither mark nor archive, and it would be downloaded again.
            remember(archive, true);
            std::error_code stays;
            fs::remove(folder() + archive, stays);
        } else {
            logLine(archive + " is broken");
            forget(archive);
        }
    }
    state_ = State::Finished;
}

// --- what is here ---

bool ResourceDocu::isHere(const std::string& name, const JSON::Value& listed) const {
    // Version 3 against a listed 4 is out of date. With 4 against 4, the file itself or the mark
    // of an unpacked archive decides.
    const JSON::Value* mine = JSON::find(localDocu_, name);
    std::error_code missing;
    return mine && JSON::getInt(*mine, "v") >= JSON::getInt(listed, "v") &&
           (JSON::getBool(*mine, kUnpacked) || fs::is_regular_file(folder() + name, missing));
}

void ResourceDocu::remember(const std::string& name, bool isUnpacked) {
    auto& allocator = localDocu_.GetAllocator();
    // Copied with the allocator of `localDocu_`, as a value mustn't point into another document's
    // memory. The old member is removed first because AddMember doesn't look for duplicates.
    JSON::Value file(*JSON::find(*JSON::find(serverDocu_, "list"), name), allocator);
    if (isUnpacked) file.AddMember(rapidjson::StringRef(kUnpacked), true, allocator);
    localDocu_.RemoveMember(name.c_str());
    localDocu_.AddMember(JSON::Value(name.c_str(), allocator), file, allocator);
    write(kLocalDocu, localDocu_);
}

void ResourceDocu::forget(const std::string& name) {
    isComplete_ = false;
    localDocu_.RemoveMember(name.c_str());
    write(kLocalDocu, localDocu_);
}

void ResourceDocu::finish() {
    // The version is raised after both lists are written. If a file was given up or a write fails,
    // it stays, but `isDone` is set all the same so that the screen can go on.
    if (isComplete_ && write(kServerDocu, serverDocu_) && write(kLocalDocu, serverDocu_)) {
        if (!archives_.empty()) RV::Native::fbLogEvent(getLocalVer() == 0 ? "FirstDownDone" : "PatchDone");
        Settings::main().set(kVersion, JSON::getInt(serverDocu_, "version"));
        Settings::main().flush();
    }
    isDone = true;
}

}  // namespace kx
