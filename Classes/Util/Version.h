#pragma once

namespace RV {

/// What players see and servers are told.
constexpr const char* kAppVersion = "1.0.0";

}  // namespace RV
