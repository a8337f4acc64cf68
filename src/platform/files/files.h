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

// How a file operation went: whether it did, else how far it came and why.
struct FileResult {
    FileFailure failure = FileFailure::None;
    FileStep step = FileStep::Open;
    std::string message;  // the system's own words, with the path

    explicit operator bool() const { return failure == FileFailure::None; }

    // Of steps that were all taken: the first one that has failed.
    static FileResult OfAll(std::initializer_list<FileResult> argResults);
};

// Whole files and folders. Nothing here throws or logs.
namespace files {

bool Exists(const std::string& argPath);

// Tells a file from one that comes in its place with another disk. Nothing where there is none.
struct Origin {
    std::uint64_t disk = 0;  // a number that no other has just now
    std::int64_t time = 0;   // of the last writing, in nanoseconds
};
Origin OriginOf(const std::string& argPath);

FileResult Read(const std::string& argPath, std::string& argContent);

// Puts the new content in the place of the old in one step: whoever reads, even after a power cut, finds one of the two
// whole.
FileResult Replace(const std::string& argPath, std::string_view argContent);

// The same without the disk's own time, which is long: whoever reads finds the new content at once, but a power cut may
// leave a torn file until Sync has returned. For what has a second copy.
FileResult ReplaceUnsynced(const std::string& argPath, std::string_view argContent);
// Returns when the disk has the file and its name. A file that has gone since needs nothing.
FileResult Sync(const std::string& argPath);

// With what a Replace that was cut short has left. A file that is missing is deleted, and so is one in a folder that
// nobody lets us see.
FileResult Delete(const std::string& argPath);
// Under a free name beside its own, which says why; those of earlier times stay.
enum class Aside { Unreadable, Replaced };
FileResult PutAside(const std::string& argPath, Aside argWhy);
// The same for what can't be read, which also keeps its place until a Replace: at no moment is there no file.
FileResult KeepAside(const std::string& argPath);
std::vector<std::string> ListPutAside(const std::string& argPath, Aside argWhy);  // the whole paths
FileResult DeletePutAside(const std::string& argPath);                            // all that were put aside from there
FileResult Move(const std::string& argFrom, const std::string& argTo);
FileResult MakeDirectory(const std::string& argPath);  // with those above it
// The one that a file is to lie in: it may have gone since the start, or the disk had no room for it then.
FileResult MakeDirectoryOf(const std::string& argFile);

// The names in a folder, sorted; folders end with a slash.
std::vector<std::string> List(const std::string& argPath);

std::string Join(std::string_view argDirectory, std::string_view argName);

// The folder where this program keeps what it saves; made when first asked for. $XDG_DATA_HOME/tessaron unless the
// program was told another.
const std::string& DataDirectory();
void SetDataDirectory(std::string argPath);

}  // namespace files

// A new, empty folder of one's own, deleted with all that it has come to hold. Throws where none can be made.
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
