#include "support/expected_log_listener.h"

int main(int argCount, char** argValues) {
    testing::InitGoogleTest(&argCount, argValues);
    auto& listeners = testing::UnitTest::GetInstance()->listeners();
    // Before the printer, so that what it finds is printed with its test.
    testing::TestEventListener* printer = listeners.Release(listeners.default_result_printer());
    listeners.Append(new expected_log::Listener);
    listeners.Append(printer);
    return RUN_ALL_TESTS();
}
