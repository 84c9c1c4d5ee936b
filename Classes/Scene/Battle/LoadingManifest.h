#pragma once

#include <set>
#include <string>

#include "Classes/Util/Engine.h"
#include "engine/view/Texture.h"

namespace RV {

enum class BlockCategory;
struct GimicKind;
struct HeroLook;

/// The sheets and sounds of a battle, by what takes part in it. What several have in common is in here once.
struct LoadingManifest {
    struct Sheet {
        std::string path;  // of its list and of its picture, without their endings
        PixelFormat format;
        auto operator<=>(const Sheet&) const = default;
    };
    std::set<Sheet> sheets;
    std::set<std::string> sounds;

    // Each adds what it names; unknown things need nothing.

    void getResInfo(BlockCategory kind, int id);
    /// What every battle of the league shows.
    void getCommonResInfo();
    void getSpellResInfo(int spellId);

 private:
    /// A name that begins with "_" begins with `own`.
    void add(const char* sheetNames, const char* soundNames, const std::string& own = {});
    void addHero(const HeroLook& look);
    void addGimmick(const GimicKind& kind);
};

}  // namespace RV
