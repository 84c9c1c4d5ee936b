#pragma once

#include "Classes/Net/Exchange.h"
#include "Classes/Util/Widgets.h"

namespace RV {

/// Whoever goes straight into a stage is not: it is played without a server, and its ways back end the program.
bool isLoggedIn();

/// For a request from a stage: shows the loading indicator until the answer is there, and goes on if it is a good one.
/// The battle takes no input meanwhile, the back key included.
Http::ResponseCallback then(Node& popupLayer, Callback ok, Callback failed = {});

}  // namespace RV
