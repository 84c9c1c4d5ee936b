/*
 * Hands whole command lines to readOptions() and compares what it reports as wrong: nothing if all
 * is well, or else the offending option together with its value.
 */
#include <gtest/gtest.h>

#include "host/Options.h"

namespace {

TEST(Options, NameTheArgumentThatMakesNoSense) {
    // "--screenshot" is named alone because the next word is an option and not its value. 99999
    // fails because ports end at 65535.
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{"--stage", "2", "--watch", "--touch", "2:3,4>5,6/0.5", "--after", "3"}, ""},
        {{"--after", "1", "--stage", "two"}, "--stage two"},
        {{"--stge", "2"}, "--stge 2"},
        {{"2"}, "2"},
        {{"--screenshot", "--after", "3"}, "--screenshot"},
        {{"--size", "640x"}, "--size 640x"},
        {{"--server", "https://somewhere/"}, ""},
        {{"--server", "somewhere"}, "--server somewhere"},
        {{"--server", "http://[::1]:8080"}, ""},
        {{"--server", "http://localhost:99999"}, "--server http://localhost:99999"},
        {{"--server", "http://localhost:abc/"}, "--server http://localhost:abc/"},
        {{"--touch", "2:3,4>"}, "--touch 2:3,4>"},
    };
    for (const auto& [arguments, wrong] : cases) EXPECT_EQ(readOptions(arguments).wrong, wrong);
}

}  // namespace
