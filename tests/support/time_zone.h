#pragma once

#include <cstdlib>
#include <ctime>

// Sets the device's time zone while this object exists. "JST-9" is nine hours ahead of UTC.
struct Zone {
    explicit Zone(const char* argName) {
        setenv("TZ", argName, 1);
        tzset();
    }
    ~Zone() {
        setenv("TZ", "UTC0", 1);
        tzset();
    }
    Zone(const Zone&) = delete;
    Zone& operator=(const Zone&) = delete;
};
