/*
 * Joins the game to the Android app through JNI, in both directions. `JNI_OnLoad` runs first: it
 * keeps the virtual machine in `app`, registers native functions with the app's classes and fills
 * `Host` with functions that call into Java. Those calls go through `enter`, which finds the
 * class, holds local references in a frame and clears exceptions, so that a failure becomes false,
 * an empty text or another fallback. In the other direction `launch`, the background switches and
 * the socket events are queued for the main thread.
 */
#include <jni.h>

#include <string>
#include <vector>

#include "Classes/App/App.h"
#include "Classes/Net/Native.h"
#include "Classes/Scene/Scenes.h"
#include "engine/scene/Director.h"
#include "engine/system/Files.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"

/// The game as a library inside an Android app: what the app does for it, and what the app tells it.
namespace {

using engine::Director;
using engine::Host;
using Texts = std::vector<std::string>;

JavaVM* app = nullptr;

/// A class of the app, and its static method that gives the one object.
struct Place {
    const char *type, *object;
};
constexpr Place kActivity{"tessel/GameActivity", "getJavaActivity"}, kSocket{"tessel/SocketLink", "getInstance"};
const std::string kText = "Ljava/lang/String;";  // how signatures name it

// --- texts; JNI's own functions for them know no emoji ---

jstring toJava(JNIEnv* env, const std::string& text) {
    // Goes through a byte array and the constructor String(byte[], charset). NewStringUTF expects
    // a modified UTF-8 that writes characters beyond U+FFFF as two surrogates; here it only
    // carries the plain ASCII name of the charset.
    const auto size = static_cast<jsize>(text.size());
    const jbyteArray bytes = env->NewByteArray(size);
    env->SetByteArrayRegion(bytes, 0, size, reinterpret_cast<const jbyte*>(text.data()));
    const jclass type = env->FindClass("java/lang/String");
    const jmethodID make = env->GetMethodID(type, "<init>", "([BLjava/lang/String;)V");
    return static_cast<jstring>(env->NewObject(type, make, bytes, env->NewStringUTF("UTF-8")));
}

std::string toText(JNIEnv* env, jobject text) {
    // A Java null becomes an empty text.
    if (!text) return {};
    const jmethodID getBytes =
        env->GetMethodID(env->FindClass("java/lang/String"), "getBytes", "(Ljava/lang/String;)[B");
    const auto bytes = static_cast<jbyteArray>(env->CallObjectMethod(text, getBytes, env->NewStringUTF("UTF-8")));
    std::string result(static_cast<size_t>(env->GetArrayLength(bytes)), '\0');
    env->GetByteArrayRegion(bytes, 0, static_cast<jsize>(result.size()), reinterpret_cast<jbyte*>(result.data()));
    return result;
}

// --- calls into the app ---

/// `call` gets the class and tells whether it has found what it wants there. False also when something throws.
template <class Call>
bool enter(const Place& place, Call call) {
    JNIEnv* env = nullptr;
    // GetEnv fails on a thread that isn't attached to the virtual machine. Calls from there give
    // false; the thread isn't attached for them.
    if (!app || app->GetEnv(reinterpret_cast<void**>(&env), JNI_VERSION_1_6) != JNI_OK) return false;
    // References made during the call are freed together with the frame; on a thread that stays in
    // native code they would pile up. So `call` has to turn its results into C++ values before it
    // returns.
    if (env->PushLocalFrame(32) != 0) return false;
    const jclass type = env->FindClass(place.type);
    const bool worked = type && call(env, type) && !env->ExceptionCheck();
    // A class or method that isn't found leaves an exception pending too, and most JNI functions
    // mustn't be called with one.
    env->ExceptionClear();
    env->PopLocalFrame(nullptr);
    return worked;
}

/// `call` gets the object, the method and its values.
template <class Call>
bool reach(const Place& place, const char* method, const std::string& result, const Texts& texts, Call call) {
    return enter(place, [&](JNIEnv* env, jclass type) {
        // The lookup includes the return type, so the app has to declare this method as returning
        // java.lang.Object, not its own class.
        const jmethodID getObject = env->GetStaticMethodID(type, place.object, "()Ljava/lang/Object;");
        const jobject object = getObject ? env->CallStaticObjectMethod(type, getObject) : nullptr;
        if (env->ExceptionCheck() || !object) return false;

        // Two texts and the result V give (Ljava/lang/String;Ljava/lang/String;)V. Parameters can
        // be texts only.
        std::string signature = "(";
        for (size_t i = 0; i < texts.size(); ++i) signature += kText;
        signature += ")" + result;
        const jmethodID id = env->GetMethodID(env->GetObjectClass(object), method, signature.c_str());
        if (!id) return false;
        // One more than needed, so that a method without texts still gets a valid pointer.
        std::vector<jvalue> values(texts.size() + 1);
        for (size_t i = 0; i < texts.size(); ++i) values[i].l = toJava(env, texts[i]);
        call(env, object, id, values.data());
        return true;
    });
}

bool tell(const Place& place, const char* method, const Texts& texts = {}) {
    return reach(place, method, "V", texts, [](JNIEnv* env, jobject object, jmethodID id, const jvalue* values) {
        env->CallVoidMethodA(object, id, values);
    });
}

bool ask(const Place& place, const char* method, const Texts& texts = {}) {
    bool answer = false;
    const auto call = [&](JNIEnv* env, jobject object, jmethodID id, const jvalue* values) {
        answer = env->CallBooleanMethodA(object, id, values);
    };
    // `reach` has to stand on the left: it sets `answer`, and its false covers an exception, after
    // which the result means nothing.
    return reach(place, method, "Z", texts, call) && answer;
}

std::string read(const char* method) {
    std::string answer;
    const auto call = [&](JNIEnv* env, jobject object, jmethodID id, const jvalue* values) {
        const jobject text = env->CallObjectMethodA(object, id, values);
        // With an exception pending `toText` mustn't make its own calls, and `answer` stays empty.
        if (!env->ExceptionCheck()) answer = toText(env, text);
    };
    reach(kActivity, method, kText, {}, call);
    return answer;
}

// What players type is counted by static methods.

int lengthOf(const std::string& text) {
    jint length = 0;
    enter(kActivity, [&](JNIEnv* env, jclass type) {
        const jmethodID id = env->GetStaticMethodID(type, "getStringLength", "(Ljava/lang/String;)I");
        if (id) length = env->CallStaticIntMethod(type, id, toJava(env, text));
        return id != nullptr;
    });
    return length;
}

std::string firstCharacters(const std::string& text, int count) {
    // The uncut text is the fallback if the app can't cut it.
    std::string first = text;
    enter(kActivity, [&](JNIEnv* env, jclass type) {
        const jmethodID id =
            env->GetStaticMethodID(type, "subStringForUTF8", "(Ljava/lang/String;I)Ljava/lang/String;");
        const jobject cut = id ? env->CallStaticObjectMethod(type, id, toJava(env, text), jint{count}) : nullptr;
        if (cut && !env->ExceptionCheck()) first = toText(env, cut);
        return cut != nullptr;
    });
    return first;
}

/// Where the game keeps its files.
int freeMegabytes() {
    const bool isOnCard = read("getDirectory").find("sdcard") != std::string::npos;
    const std::string size = read(isOnCard ? "getExternalMemorySize" : "getInternalMemorySize");
    // No answer counts as 10000, so a failed question doesn't look like a full disk. A text that
    // doesn't begin with a number gives 0.
    return size.empty() ? 10000 : std::atoi(size.c_str());
}

void sign(const char* method) {
    // If the app couldn't be told, no answer can be expected from it, so the failure is reported
    // here at once.
    if (!tell(kActivity, method)) RV::Native::onErrorConnectGooglePlayCallback();
}

/// There is one in the app, whoever asks for it.
class AppSocket : public engine::SocketClient {
 public:
    // `heard` is shared by the whole class, so the previous socket must be gone before a new one
    // is made: a later destructor would empty the new handler.
    explicit AppSocket(engine::SocketEvent onEvent) { heard = std::move(onEvent); }
    ~AppSocket() override {
        // Emptied first, so that events still queued for the main thread find no handler to call.
        heard = {};
        tell(kSocket, "release");
    }
    bool connect(const std::string& url) override { return ask(kSocket, "connect", {url}); }
    bool isConnected() const override { return ask(kSocket, "isConnected"); }
    void emit(const std::string& event, const std::string& data) override { tell(kSocket, "emit", {event, data}); }
    void disconnect() override { tell(kSocket, "disconnect"); }

    static inline engine::SocketEvent heard;  // on the main thread
};

void useServices() {
    Host& host = Host::main();
    host.makeSocket = [](engine::SocketEvent onEvent) { return std::make_unique<AppSocket>(std::move(onEvent)); };
    host.openUrl = [](const std::string& url) { tell(kActivity, "openUrl", {url}); };
    host.copyText = [](const std::string& text) { tell(kActivity, "copyText", {text}); };
    host.textLength = lengthOf;
    host.firstCharacters = firstCharacters;
    host.freeMegabytes = freeMegabytes;
    host.sendAnalytics = [](const std::string& name) { tell(kActivity, "sendEvent", {name}); };
    host.logMilestone = [](const std::string& name) { tell(kActivity, "fbLogEvent", {name}); };
    host.isSignedIn = [] { return ask(kActivity, "isConnectedGooglePlay"); };
    host.playerId = [] { return read("getGooglePlayId"); };
    host.signIn = [] { sign("connectGooglePlay"); };
    host.signOut = [] { sign("disconnectGooglePlay"); };
    host.unlockAchievement = [](const std::string& id) { tell(kActivity, "unlockAchievement", {id}); };
    host.hasAd = [] { return ask(kActivity, "adsAvailable"); };
    host.loadAd = [] { tell(kActivity, "fetchAds"); };
    host.playAd = [] { tell(kActivity, "playAds"); };
}

// --- what the app tells, on any thread ---

/// The app has put its resources into the game's folder.
void launch(JNIEnv*, jobject) {
    Director::main().runOnMainThread([] {
        // The order matters: the folder is set before the settings are opened in it, and the first
        // scene comes after both. An empty language leaves the host's value as it is.
        if (const std::string language = read("getLanguage"); !language.empty()) Host::main().language = language;
        engine::Files& files = engine::Files::main();
        files.setWritablePath(read("getDirectory"));
        engine::Settings::main().open(files.writablePath() + "settings.json");
        RV::launch(RV::createLogo);
    });
}
void enterBackground(JNIEnv*, jobject) {
    Director::main().runOnMainThread(RV::enterBackground);
}
void enterForeground(JNIEnv*, jobject) {
    Director::main().runOnMainThread(RV::enterForeground);
}
void onSocketEvent(JNIEnv* env, jobject, jstring event, jstring data) {
    // The Java strings belong to this call and this thread, so they become C++ texts before the
    // work is queued.
    Director::main().runOnMainThread([event = toText(env, event), data = toText(env, data)] {
        // A copy, since the handler may destroy the socket, which empties `heard` while the
        // handler is still running.
        if (const auto heard = AppSocket::heard) heard(event, data);
    });
}
void onAdsPlaySuccess(JNIEnv*, jobject, jstring) {
    RV::Native::onAdsPlaySuccess();
}
void onAdsPlayFailure(JNIEnv*, jobject, jstring) {
    RV::Native::onAdsPlayFailure();
}
void onSignedIn(JNIEnv* env, jobject, jstring playerId) {
    RV::Native::onConnectGooglePlayCallback(toText(env, playerId));
}
void onSignInFailed(JNIEnv*, jobject) {
    RV::Native::onErrorConnectGooglePlayCallback();
}

template <class Function>
JNINativeMethod native(const char* name, const char* signature, Function function) {
    // The cast hides the parameters from the compiler, so a signature that doesn't fit its
    // function isn't noticed when building. Some versions of jni.h declare these fields without
    // const.
    return {const_cast<char*>(name), const_cast<char*>(signature), reinterpret_cast<void*>(function)};
}

/// An app may do without one of its classes.
void offer(JNIEnv* env, const Place& place, const std::vector<JNINativeMethod>& methods) {
    if (const jclass type = env->FindClass(place.type)) {
        env->RegisterNatives(type, methods.data(), static_cast<jint>(methods.size()));
    }
    // FindClass throws for a missing class; left pending, that exception would disturb the next
    // lookup and the loading of the library.
    env->ExceptionClear();
}

}  // namespace

JNIEXPORT jint JNI_OnLoad(JavaVM* vm, void*) {
    JNIEnv* env = nullptr;
    if (vm->GetEnv(reinterpret_cast<void**>(&env), JNI_VERSION_1_6) != JNI_OK) return JNI_ERR;
    app = vm;
    offer(env, kSocket, {native("on", "(Ljava/lang/String;Ljava/lang/String;)V", onSocketEvent)});
    offer(env, kActivity,
          {native("launch", "()V", launch), native("enterBackground", "()V", enterBackground),
           native("enterForeground", "()V", enterForeground),
           native("onAdsPlaySuccess", "(Ljava/lang/String;)V", onAdsPlaySuccess),
           native("onAdsPlayFailure", "(Ljava/lang/String;)V", onAdsPlayFailure),
           native("onConnectGooglePlayCallback", "(Ljava/lang/String;)V", onSignedIn),
           native("onErrorConnectGooglePlayCallback", "()V", onSignInFailed)});
    useServices();
    return JNI_VERSION_1_6;
}
