#pragma once

// The library adds to null pointers, harmlessly; the checks of our own code would stop there.
#ifdef __clang__
#pragma clang attribute push(__attribute__((no_sanitize("pointer-overflow"))), apply_to = function)
#endif

// Depth comes from outside: a recursive parser would run out of stack.
#define RAPIDJSON_PARSE_DEFAULT_FLAGS rapidjson::kParseIterativeFlag

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>

#ifdef __clang__
#pragma clang attribute pop
#endif
