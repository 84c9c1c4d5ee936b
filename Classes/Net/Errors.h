#pragma once

namespace RV::Http::Res {

/// Whether the player has yet to read what has gone wrong. Nothing is asked again before that.
bool isTellingError();

}  // namespace RV::Http::Res
