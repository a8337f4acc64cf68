#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

// An empty folder that goes with the test.
class ScratchFolder {
public:
    ScratchFolder() : path((std::filesystem::temp_directory_path() / "tessaron.XXXXXX").string()) {
        if (!mkdtemp(path.data())) throw std::runtime_error("no scratch folder");
    }
    ~ScratchFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    ScratchFolder(const ScratchFolder&) = delete;
    ScratchFolder& operator=(const ScratchFolder&) = delete;

    const std::string& Path() const { return path; }
    std::string operator/(const std::string& argName) const { return path + "/" + argName; }

private:
    std::string path;
};
