#include "support/expected_log_listener.h"
#include "support/scratch_folder.h"

#include <cstdlib>

int main(int argCount, char** argValues) {
    // Tests leave no files behind and do not depend on the user's settings and time zone.
    const ScratchFolder home;
    for (const char* place : {"XDG_DATA_HOME", "TMPDIR"}) setenv(place, home.Path().c_str(), 1);
    setenv("TZ", "UTC0", 1);
    testing::InitGoogleTest(&argCount, argValues);
    testing::UnitTest::GetInstance()->listeners().Append(new expected_log::Listener);
    return RUN_ALL_TESTS();
}
