#pragma once

#include <cstdlib>
#include <ctime>

// The device is in this time zone for as long as this lives: "JST-9" is nine hours ahead of universal time.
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
