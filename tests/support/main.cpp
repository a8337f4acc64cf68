#include "support/expected_log_listener.h"
#include "support/scratch_folder.h"

#include <cstdlib>

int main(int argCount, char** argValues) {
    // Tests leave no files behind and do not depend on the user's settings and time zone.
    const ScratchFolder home;
    for (const char* place : {"XDG_DATA_HOME", "TMPDIR"}) setenv(place, home.Path().c_str(), 1);
    setenv("TZ", "UTC0", 1);
    testing::InitGoogleTest(&argCount, argValues);
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    // At the end of a test, the listeners are called in reverse order: first the printer, then the check of the log.
    testing::TestEventListener* printer = listeners.Release(listeners.default_result_printer());
    listeners.Append(new expected_log::Listener);
    listeners.Append(printer);
    return RUN_ALL_TESTS();
}
