#include <gmock/gmock.h>

#include "tests/Util/Forget.h"

namespace {

/// Any test can follow any other one in the same process.
struct Forgetful : testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { forgetEverything(); }
};

}  // namespace

int main(int count, char** arguments) {
    testing::InitGoogleMock(&count, arguments);
    testing::UnitTest::GetInstance()->listeners().Append(new Forgetful);
    return RUN_ALL_TESTS();
}
