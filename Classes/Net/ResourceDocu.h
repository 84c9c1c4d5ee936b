#pragma once

#include <string>
#include <vector>

#include "Classes/Util/Json.h"
#include "Classes/Util/Singleton.h"
#include "Classes/Util/Widgets.h"
#include "engine/time/Clock.h"

namespace kx {

/// Brings the downloaded files up to date, which go before those that the game ships with. Only a run that has brought
/// everything raises their version; after any other, the next run fetches what is missing.
class ResourceDocu : public Singleton<ResourceDocu>, private ActOwner {
 public:
    /// Of the files here; 0 before the first download.
    static int getLocalVer();

    /// Starts a run, and ends one that still goes on. `onDone` waits for `callback`.
    void update(Callback onDone);
    /// Ends a run whose screen has gone. It would cover the next one.
    void stop() { ActOwner::stop("run"); }

    enum class State { Downloading, Unpacking, AsksForFirst, AsksForPatch, NoSpace, Finished };
    State state() const { return state_; }
    /// Is told of every state but the last one.
    void setStateCallback(Callback callback) { onState_ = std::move(callback); }

    /// Goes on once the player has agreed to the download and there is space for it. Else it asks, by a state.
    void checkRemainSpace();
    /// For the screen, once it has seen `isDone` and set it back.
    void callback() const;

    bool isAgreed = false;  // set by the screen
    bool isDone = false;
    float rate = 0;     // from 0 to 1, of a file or of all archives
    float totalMB = 0;  // of this run

 private:
    struct File {
        std::string name;
        int size;
    };

    Act run();
    void readLocalDocu();
    Act fetchList();
    void plan();
    Act download(File file);
    Act unpackAll();
    Act waitForSpace();
    void finish();

    void setState(State state);
    bool isHere(const std::string& name, const JSON::Value& listed) const;
    void remember(const std::string& name, bool isUnpacked);
    void forget(const std::string& name);

    Callback onDone_, onState_;
    State state_ = State::Downloading;
    int neededMB_ = 0;
    bool mayGoOn_ = false, isComplete_ = true;
    std::vector<File> downloads_;
    std::vector<std::string> archives_;  // to unpack
    // The server's list, and the one of the last complete run. Until the next run is complete, the latter also has a
    // member for each file that is here already.
    rapidjson::Document serverDocu_, localDocu_;
};

}  // namespace kx
