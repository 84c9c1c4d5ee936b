#pragma once

#include <memory>

#include "engine/system/Host.h"

/// A socket.io client over plain HTTP requests. A connection that breaks is made anew, until `disconnect`.
std::unique_ptr<engine::SocketClient> makePollingSocket(engine::SocketEvent onEvent);
