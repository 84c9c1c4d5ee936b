/*
 * Decides which languages can be used here and switches texts and font to one of them. A language
 * counts as offered when its texts and its font are both present; the list for the settings and
 * speak share that test. chooseLanguage picks a code at the start and falls back to English.
 */
#include "Classes/Scene/Languages.h"

#include <algorithm>

#include "Classes/Util/Engine.h"
#include "Classes/Util/JsonTable.h"
#include "engine/system/Files.h"
#include "engine/system/Host.h"
#include "engine/system/Settings.h"
#include "engine/view/Font.h"

namespace RV {

namespace {

constexpr const char *kNanum = "NanumGothicBold.ttf", *kNoto = "NotoSansCJK-Bold.ttc";

/// Where the same character is written differently, Noto has a face for each country.
enum NotoFace { Japanese, Korean, Simplified, Traditional };

// The device code is compared with what the host reports; the face picks one font out of a
// collection file.
struct Language {
    const char *code, *device, *font;
    int face = 0;
};
// CN has no device code, so it is never picked from the device: "zh" leads to CN_OLD, and CN has
// to be chosen by the player.
constexpr Language kLanguages[]{
    {"EN", "en", kNanum},          {"DE", "de", kNoto},
    {"FR", "fr", kNoto},           {"ES", "es", kNoto},
    {"PT", "pt", kNoto},           {"RU", "ru", kNoto},
    {"CN", "", kNoto, Simplified}, {"CN_OLD", "zh", kNoto, Traditional},
    {"KR", "ko", kNanum},          {"JP", "ja", kNoto, Japanese},
};

// Texts may be a column of the common table, tested on one sample row, or a file of their own.
bool hasTexts(const Language& language) {
    const JSON::Value& row = JsonTable::getInstance()->row("Common_Lang", "OK");
    return JSON::find(row, language.code) || !Files::main().fullPath(JsonTable::textFile(language.code)).empty();
}

bool isOffered(const Language& language) {
    return hasTexts(language) && Font::isInstalled(language.font);
}

}  // namespace

std::vector<std::string> offeredLanguages() {
    std::vector<std::string> codes;
    for (const Language& language : kLanguages) {
        if (isOffered(language)) codes.push_back(language.code);
    }
    return codes;
}

bool speak(const std::string& code) {
    const auto language = std::find_if(std::begin(kLanguages), std::end(kLanguages),
                                       [&code](const Language& language) { return code == language.code; });
    if (language == std::end(kLanguages) || !isOffered(*language)) return false;
    JsonTable::getInstance()->setLocalCode(code);
    return Font::useSystemFont(language->font, language->face);
}

void chooseLanguage() {
    std::string code = Settings::main().getText("LanguageCode");
    const std::string& device = Host::main().language;  // empty when nobody has told
    // The device is asked only when no choice is saved, and the first match ends the search
    // because code is no longer empty.
    for (const Language& language : kLanguages) {
        if (code.empty() && !device.empty() && device == language.device) code = language.code;
    }
    // An unknown or empty code makes speak fail, which leads to English. If even its font is
    // absent, the texts are still set to English.
    if (!speak(code) && !speak("EN")) JsonTable::getInstance()->setLocalCode("EN");
}

}  // namespace RV
