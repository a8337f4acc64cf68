#pragma once

#include <string>
#include <vector>

namespace engine {

// Two copies of the program on one data folder would write over what the other has saved. The first one claims the
// folder for as long as it lives, however it ends; a later one hands over what it was to open, and goes.
class OnlyCopy {
public:
    // Where the folder takes no file, on a full disk say, everyone is the first.
    explicit OnlyCopy(const std::string& argFolder);
    ~OnlyCopy();
    OnlyCopy(const OnlyCopy&) = delete;
    OnlyCopy& operator=(const OnlyCopy&) = delete;

    bool IsFirst() const { return isFirst; }

    // What a copy was opened with; each may be empty.
    struct Opening {
        std::string address = {};
        std::string note = {};  // of a reminder
        bool operator==(const Opening&) const = default;
    };
    // By a later copy: asks the first one to come to the front.
    void Call(const Opening& argOpening) const;
    // By the first one: the calls since it last asked.
    std::vector<Opening> TakeCalls();

private:
    bool Claim();  // false where another copy has done so
    void KeepClaim();

    const std::string path;
    int file = -1;
    const bool isFirst;
    std::string heard;  // the beginning of a call that isn't complete
};

}  // namespace engine
