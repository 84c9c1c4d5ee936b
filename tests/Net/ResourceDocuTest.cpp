/*
 * Downloads files and archives from a server in this process into a temporary folder and checks
 * what arrives, what is kept and when the player is asked. start() begins an update, hear()
 * records its states and agrees to each question, and finish() lets time pass until the update is
 * done and then calls its callback. A local version of 0 means that something is still to come.
 * ResourceDocu is a singleton, so several runs in one test build on each other. ShakyLine swaps in
 * a second server that cuts files short.
 */
#include <gmock/gmock.h>
#include <httplib.h>
#include <sys/resource.h>
#include <zip.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <fstream>
#include <map>
#include <mutex>
#include <thread>

#include "Classes/Net/ResourceDocu.h"
#include "Classes/Net/Server.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"
#include "host/server/Server.h"
#include "tests/Util/TempFolder.h"
#include "tests/Util/Time.h"

using namespace engine;
using kx::ResourceDocu;
using State = ResourceDocu::State;
using testing::ElementsAre;
namespace fs = std::filesystem;

namespace {

/// A player whose files come from the game server, by way of a connection that can break.
struct ResourceDocuTest : testing::Test {
    using Entries = std::vector<std::pair<std::string, std::string>>;

    // "served" is what the server offers and "player" is where the game writes. The docu outlives
    // each fixture, so its state callback, which captures this one, is set anew every time.
    ResourceDocuTest() {
        fs::create_directories(folder + "served");
        Files::main().addSearchPath("Resources");
        Files::main().setWritablePath(folder + "player");
        server = std::make_unique<server::Server>(
            server::Setup{.accounts = folder + "accounts.json", .resources = folder + "served"});
        RV::ServerAddr::getInstance()->address = server->url();
        RV::ServerAddr::getInstance()->res = server->url() + "/res";
        docu.setStateCallback([this] { hear(docu.state()); });
    }

    void serve(const std::string& name, const std::string& bytes) { Files::write(folder + "served/" + name, bytes); }
    void serveArchive(const std::string& name, const Entries& entries) {
        const std::string path = folder + "served/" + name;
        fs::create_directories(fs::path(path).parent_path());
        zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        for (const auto& [entry, text] : entries) {
            if (entry.ends_with('/')) {
                zip_dir_add(archive, entry.c_str(), 0);
                continue;
            }
            // The buffer is not copied, and libzip reads it only in zip_close, so the entries have
            // to live until then.
            const auto index =
                zip_file_add(archive, entry.c_str(), zip_source_buffer(archive, text.data(), text.size(), 0), 0);
            // Stored without compression, which lets a test find and change the text of an entry
            // inside the archive.
            zip_set_file_compression(archive, static_cast<zip_uint64_t>(index), ZIP_CM_STORE, 0);
        }
        ASSERT_EQ(zip_close(archive), 0);
    }
    // Gives "nothing" for a missing file and also for a folder of that name, so no test may use
    // that word as content.
    std::string content(const std::string& name) const {
        if (!fs::is_regular_file(folder + name)) return "nothing";
        std::ifstream file(folder + name);
        return {std::istreambuf_iterator(file), {}};
    }
    std::string held(const std::string& name) const { return content("player/" + name); }

    // Plays the player who agrees to every download. The agreement is set first, since
    // checkRemainSpace() then carries on with the update, still inside the state callback.
    void hear(State state) {
        states.push_back(state);
        if (state != State::AsksForFirst && state != State::AsksForPatch) return;
        docu.isAgreed = true;
        docu.checkRemainSpace();
    }
    // Clears the states but not ends, which goes on counting over all the runs of a test.
    void start() {
        states.clear();
        docu.update([this] { ++ends; });
    }
    void finish() {
        ASSERT_TRUE(letPassUntil([this] { return docu.isDone; }));
        // The docu only marks itself as done; calling back is left to its user, which here is the
        // test.
        docu.callback();
    }
    void run() {
        start();
        finish();
    }

    TempFolder folder;
    std::unique_ptr<server::Server> server;
    ResourceDocu& docu = *ResourceDocu::getInstance();
    std::vector<State> states;
    int ends = 0;
};

TEST_F(ResourceDocuTest, FilesAndArchivesArriveOnce) {
    // The space, the percent sign and the Korean letter have to survive the way into a URL and
    // back.
    serve("Resources/bg %1 영.png", "picture");
    serveArchive("pack/ui.zip", {{"ui/", ""}, {"ui/a.png", "button"}, {"Resources/table/Hero.json", "{}"}});
    run();
    EXPECT_THAT(states, ElementsAre(State::Downloading, State::AsksForFirst, State::Downloading, State::Downloading,
                                    State::Unpacking));
    EXPECT_EQ(docu.state(), State::Finished);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(held("Resources/bg %1 영.png"), "picture");
    EXPECT_EQ(held("ui/a.png"), "button");
    EXPECT_EQ(held("Resources/table/Hero.json"), "{}");
    EXPECT_EQ(held("pack/ui.zip"), "nothing") << "an archive goes once it is unpacked";
    EXPECT_GT(ResourceDocu::getLocalVer(), 0);

    run();
    EXPECT_THAT(states, ElementsAre(State::Downloading)) << "nobody is asked when nothing is new";
}

TEST_F(ResourceDocuTest, ABrokenArchiveReplacesNothingAndIsFetchedAgain) {
    Files::write(folder + "player/ui/b.png", "old");
    const Entries entries{{"ui/a.png", "first"}, {"ui/b.png", "second"}};
    serveArchive("ui.zip", entries);
    const std::string whole = content("served/ui.zip");
    serve("plain.txt", "text");

    // Three ways to be broken: a text that no longer fits its checksum though its length is right,
    // an archive that lacks its second half, and a web page in place of an archive. Each time the
    // old picture has to stay and the plain file has to arrive.
    std::string changed = whole;
    changed.replace(changed.find("second"), 6, "SECOND");
    for (const std::string& broken : {changed, whole.substr(0, whole.size() / 2), std::string("<html>")}) {
        serve("ui.zip", broken);
        run();
        EXPECT_EQ(held("ui/b.png"), "old");
        EXPECT_EQ(held("plain.txt"), "text");
        EXPECT_EQ(ResourceDocu::getLocalVer(), 0) << "what is missing has to come next time";
    }
    serve("ui.zip", whole);
    run();
    EXPECT_EQ(held("ui/b.png"), "second");
    EXPECT_GT(ResourceDocu::getLocalVer(), 0);
}

TEST_F(ResourceDocuTest, WhatCantBeWrittenStopsNothingElse) {
    // "old" is a file, so no folder can be made for old/a.txt, and taken.txt is a folder, so no
    // file can take its place. z.txt has to arrive in spite of both.
    Files::write(folder + "player/old", "a file where a folder has to be");
    fs::create_directories(folder + "player/taken.txt");
    for (const char* name : {"old/a.txt", "taken.txt", "z.txt"}) serve(name, "text");
    run();
    EXPECT_EQ(held("z.txt"), "text");
    EXPECT_EQ(ResourceDocu::getLocalVer(), 0) << "the others have to come next time";
}

TEST_F(ResourceDocuTest, NothingIsWrittenOutsideTheFolder) {
    // Leaves the folder by a parent path, an absolute path, a parent path hidden behind a folder,
    // and a folder entry. Seen from "player" they all lead to the folder above it, where the last
    // check looks. The one proper entry has to arrive all the same.
    serveArchive("ui.zip", {{"../outside.txt", "bad"},
                            {folder + "outside.txt", "bad"},
                            {"ui/../../outside.txt", "bad"},
                            {"../outside/", ""},
                            {"inside.txt", "good"}});
    run();
    EXPECT_EQ(held("inside.txt"), "good");
    EXPECT_FALSE(fs::exists(folder + "outside.txt") || fs::exists(folder + "outside"));
}

TEST_F(ResourceDocuTest, AFullDiskWaitsForThePlayer) {
    serve("big.txt", std::string(300'000, 'x'));
    // Too little space is reported before anything is fetched, so no file may appear.
    Host::main().freeMegabytes = [] { return 49; };
    start();
    ASSERT_TRUE(letPassUntil([this] { return docu.state() == State::NoSpace; }));
    EXPECT_EQ(held("big.txt"), "nothing");

    // More than there seemed to be.
    Host::main().freeMegabytes = {};
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Going over the file size limit raises SIGXFSZ, which by default ends the process. When it is
    // ignored, the write fails with an error instead, like one on a full disk.
    const auto ignored = std::signal(SIGXFSZ, SIG_IGN);
    // 200,000 bytes are too few for the 300,000 of the file, so writing fails on the way. The hard
    // limit stays as it was, since an ordinary process could not raise it again.
    const rlimit small{200'000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    docu.checkRemainSpace();
    // Expected and not asserted, so the limit and the signal are put back even when this fails.
    EXPECT_TRUE(letPassUntil([this] { return docu.state() == State::NoSpace; }));
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, ignored);
    // The half-written file has to be gone as well.
    EXPECT_EQ(std::distance(fs::directory_iterator(folder + "player"), {}), 0);

    docu.checkRemainSpace();
    finish();
    EXPECT_EQ(held("big.txt").size(), 300'000u);
}

/// Serves the same files, but breaks off in the middle of one.
struct ShakyLine : ResourceDocuTest {
    // Only the address of the files moves here; everything else still comes from the game server.
    // The port is bound before the thread starts, so it is known at once.
    ShakyLine() {
        http.Get(".*", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string text = content("served" + request.path);
            const bool isCut = count(request.path) <= cuts;
            // The provider runs after the handler has returned, so it takes copies of the text and
            // the flag. It announces the full length, and for a cut it sends half and returns
            // false, which drops the connection.
            response.set_content_provider(text.size(), "text/plain", [=](size_t from, size_t, httplib::DataSink& sink) {
                const size_t end = isCut ? text.size() / 2 : text.size();
                sink.write(text.data() + from, end - from);
                return !isCut;
            });
        });
        const int port = http.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { http.listen_after_bind(); });
        RV::ServerAddr::getInstance()->res = "http://127.0.0.1:" + std::to_string(port);
    }
    // The thread has to end before the members that its handlers use, and destroying a thread that
    // was not joined would terminate the program.
    ~ShakyLine() override {
        http.stop();
        thread.join();
    }

    // Counts a request and returns the total; with more at 0 it only reads. The lock is needed
    // because the handlers run on the server's threads while the test asks from its own.
    int count(const std::string& path, int more = 1) {
        const std::lock_guard guard(lock);
        return requests[path] += more;
    }
    int requestsFor(const std::string& path) { return count(path, 0); }

    httplib::Server http;
    std::thread thread;
    std::mutex lock;
    std::atomic<int> cuts = 0;
    std::map<std::string, int> requests;
};

TEST_F(ShakyLine, AFileCutOffIsTriedAgainUntilItIsWhole) {
    const std::string text(100'000, 'x');
    serve("a.txt", text);
    Files::write(folder + "player/a.txt", "old");
    // The first two requests for each path are cut and the third is whole.
    cuts = 2;
    start();
    EXPECT_TRUE(letPassUntil([this] { return requestsFor("/a.txt") == 2; }));
    // After a failed try the old file must still be there, as a part never replaces it.
    EXPECT_EQ(held("a.txt"), "old");
    finish();
    // Compared outside the macro, so a failure doesn't print 100,000 letters.
    EXPECT_TRUE(held("a.txt") == text);
    EXPECT_EQ(requestsFor("/a.txt"), 3);
}

TEST_F(ShakyLine, AStartInTheMiddleOfARunGoesOnWhereThatOneWas) {
    for (const char* name : {"a.txt", "b.txt", "c.txt"}) serve(name, name);
    serveArchive("0.zip", {{"ui/a.png", "button"}});
    start();
    // Waits until b.txt has arrived, so the second start falls into a run that has fetched some
    // files but not finished.
    ASSERT_TRUE(letPassUntil([this] { return held("b.txt") == "b.txt"; }));
    Files::write(folder + "player/c.txt.abcdef.part", "of a program that was killed");
    run();
    // Two starts, but only the callback of the second is called.
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(held("c.txt"), "c.txt");
    EXPECT_EQ(held("ui/a.png"), "button");
    EXPECT_EQ(held("c.txt.abcdef.part"), "nothing");
    // c.txt is left out, because the first run may already have asked for it when the second
    // began.
    for (const char* name : {"/0.zip", "/a.txt", "/b.txt"}) EXPECT_EQ(requestsFor(name), 1) << name;
}

}  // namespace
