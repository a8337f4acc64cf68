#include "support/expected_log_listener.h"
#include "support/scratch_folder.h"

#include <cstdlib>

int main(int argCount, char** argValues) {
    // Nothing is left behind, and neither the language nor the time zone in which somebody plays here is the tests'.
    const ScratchFolder home;
    for (const char* place : {"XDG_DATA_HOME", "TMPDIR"}) setenv(place, home.Path().c_str(), 1);
    setenv("TZ", "UTC0", 1);
    testing::InitGoogleTest(&argCount, argValues);
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    // Before the printer, so that what it finds is printed with its test.
    testing::TestEventListener* printer = listeners.Release(listeners.default_result_printer());
    listeners.Append(new expected_log::Listener);
    listeners.Append(printer);
    return RUN_ALL_TESTS();
}
