#pragma once

#include <string>
#include <vector>

namespace engine {

// Prevents two copies of the program from overwriting each other's saves in one data folder. The first copy claims the
// folder until it ends, even by a crash. Later copies pass on what they should open, and end.
class SingleInstance {
public:
    // If no file can be created in the folder, for example because the disk is full, every copy counts as the first.
    explicit SingleInstance(const std::string& argFolder);
    ~SingleInstance();
    SingleInstance(const SingleInstance&) = delete;
    SingleInstance& operator=(const SingleInstance&) = delete;

    bool IsFirst() const { return isFirst; }

    // What a copy was opened with. Both may be empty.
    struct Opening {
        std::string address = {};
        std::string note = {};  // from the reminder that was clicked
        bool operator==(const Opening&) const = default;
    };
    // Called by later copies: brings the first one to the front.
    void Call(const Opening& argOpening) const;
    // Called by the first copy: returns the calls since the last time.
    std::vector<Opening> TakeCalls();

private:
    bool Claim();  // returns false if another copy has claimed the folder
    void RenewClaim();

    const std::string path;
    int file = -1;
    const bool isFirst;
    std::string heard;  // the beginning of an incomplete call
};

}  // namespace engine
