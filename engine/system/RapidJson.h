#pragma once

// The library adds to null pointers, harmlessly; the checks of our own code would stop there.
#ifdef __clang__
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#endif

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>

#ifdef __clang__
#pragma clang attribute pop
#endif
