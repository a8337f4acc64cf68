#pragma once

#include "platform/base/families.h"

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class FileFailure { None, AccessDenied, PermissionMissing, DirectoryMissing, FileMissing, Other };
enum class FileStep { Open, Transfer, Close };

// The result of a file operation: success, or the step that failed and the reason.
struct FileResult {
    FileFailure failure = FileFailure::None;
    FileStep step = FileStep::Open;
    std::string message;  // the path and the system's error message

    explicit operator bool() const { return failure == FileFailure::None; }

    // Returns the first failure among the results, or success.
    static FileResult FirstFailure(std::initializer_list<FileResult> argResults);
};

// Functions for whole files and folders. None of them throws or logs.
namespace files {

bool Exists(const std::string& argPath);

// Identifies the file at a path, to detect that another disk has been mounted there. Both numbers are 0 if there is no
// file.
struct Identity {
    std::uint64_t disk = 0;  // unique among the mounted disks
    std::int64_t time = 0;   // of the last change, in nanoseconds
};
Identity IdentityOf(const std::string& argPath);

FileResult Read(const std::string& argPath, std::string& argContent);

// Replaces the content of a file in one step. A reader finds either the old or the new content, even after a power cut.
FileResult Replace(const std::string& argPath, std::string_view argContent);

// Does the same without waiting for the disk, which is slow. Readers find the new content at once, but a power cut may
// damage the file until Sync has returned. For files that have a second copy.
FileResult ReplaceUnsynced(const std::string& argPath, std::string_view argContent);
// Returns once the file and its name are on the disk. Succeeds if the file no longer exists.
FileResult Sync(const std::string& argPath);

// Deletes a file, and what an interrupted Replace has left. Also succeeds if there is no such file, or none that the
// program is allowed to see.
FileResult Delete(const std::string& argPath);
// Renames a file to an unused name in its folder, which contains the reason. Files put aside before are kept.
enum class Aside { Unreadable, Replaced };
FileResult PutAside(const std::string& argPath, Aside argWhy);
// Puts an unreadable file aside, but also keeps it under its old name until it is replaced, so that there is always a
// file. On file systems without hard links it is only put aside.
FileResult CopyAside(const std::string& argPath);
std::vector<std::string> ListPutAside(const std::string& argPath, Aside argWhy);  // returns full paths
FileResult DeletePutAside(const std::string& argPath);  // all files that were put aside from argPath
FileResult Move(const std::string& argFrom, const std::string& argTo);
FileResult MakeDirectory(const std::string& argPath);  // including its parents
// Creates the folder of a file. It may have been deleted since the start, or the disk may have been full then.
FileResult MakeParentDirectory(const std::string& argFile);

// Returns the names in a folder, sorted. Names of folders end with a slash.
std::vector<std::string> List(const std::string& argPath);

std::string Join(std::string_view argDirectory, std::string_view argName);

// The folder in which the program saves its data, created on first use. By default $XDG_DATA_HOME/tessaron.
const std::string& DataDirectory();
void SetDataDirectory(std::string argPath);

}  // namespace files

// Creates an empty folder, and deletes it with its content in the destructor. Throws if it cannot be created.
class TemporaryDirectory {
public:
    TemporaryDirectory();
    ~TemporaryDirectory();
    TemporaryDirectory(const TemporaryDirectory&) = delete;
    TemporaryDirectory& operator=(const TemporaryDirectory&) = delete;

    const std::string& Path() const { return path; }

private:
    std::string path;
};

}  // namespace engine
