#include "platform/files/files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <system_error>
#include <utility>

namespace engine {

TemporaryDirectory::TemporaryDirectory() {
    std::error_code ignored;
    path = files::Join(std::filesystem::temp_directory_path(ignored).string(), "tessaron-XXXXXX");
    if (!mkdtemp(path.data())) throw std::system_error(errno, std::generic_category(), path);
}

TemporaryDirectory::~TemporaryDirectory() {
    std::error_code ignored;
    std::filesystem::remove_all(path, ignored);
}

FileResult FileResult::FirstFailure(std::initializer_list<FileResult> argResults) {
    for (const FileResult& result : argResults) {
        if (!result) return result;
    }
    return {};
}

namespace files {

namespace {

FileResult Failed(FileStep argStep, const std::string& argPath, int argError) {
    FileResult result{FileFailure::Other, argStep, argPath + ": " + std::strerror(argError)};
    if (argError == EACCES || argError == EROFS) result.failure = FileFailure::AccessDenied;
    if (argError == EPERM) result.failure = FileFailure::PermissionMissing;
    if (argError == ENOTDIR) result.failure = FileFailure::DirectoryMissing;
    if (argError == ENOENT) {
        const std::filesystem::path folder = std::filesystem::path(argPath).parent_path();
        std::error_code ignored;
        const bool hasFolder = folder.empty() || std::filesystem::is_directory(folder, ignored);
        result.failure = hasFolder ? FileFailure::FileMissing : FileFailure::DirectoryMissing;
    }
    return result;
}

std::string AsidePrefix(const std::string& argPath, Aside argWhy) {
    return argPath + (argWhy == Aside::Unreadable ? ".unreadable" : ".replaced");
}

std::string UnusedAsidePath(const std::string& argPath, Aside argWhy) {
    const std::string first = AsidePrefix(argPath, argWhy);
    std::string aside = first;
    for (int number = 2; Exists(aside); ++number) aside = first + std::to_string(number);
    return aside;
}

// Closes the file at the end of the scope.
class Descriptor {
public:
    explicit Descriptor(int argNumber) : number(argNumber) {}
    ~Descriptor() { Close(); }
    Descriptor(const Descriptor&) = delete;
    Descriptor& operator=(const Descriptor&) = delete;

    int Number() const { return number; }
    bool Close() { return number < 0 || close(std::exchange(number, -1)) == 0; }

private:
    int number;
};

bool WriteAll(int argFile, std::string_view argContent) {
    while (!argContent.empty()) {
        const ssize_t count = write(argFile, argContent.data(), argContent.size());
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) return false;
        argContent.remove_prefix(static_cast<std::size_t>(count));
    }
    return true;
}

// The file into which new content is written before it replaces the old one.
std::string TemporaryPathOf(const std::string& argPath) {
    return argPath + ".new";
}

// A rename survives a power cut only once the folder is synced, too.
void SyncFolderOf(const std::string& argPath) {
    const std::string folder = std::filesystem::path(argPath).parent_path().string();
    const Descriptor handle(open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC));
    if (handle.Number() >= 0) fsync(handle.Number());
}

std::string& ChosenDataDirectory() {
    static std::string path;
    return path;
}

std::string UsualDataDirectory() {
    const char* data = std::getenv("XDG_DATA_HOME");
    if (data && *data == '/') return Join(data, "tessaron");
    const char* home = std::getenv("HOME");
    return Join(home && *home ? home : "/tmp", ".local/share/tessaron");
}

}  // namespace

bool Exists(const std::string& argPath) {
    std::error_code ignored;
    return std::filesystem::exists(argPath, ignored);
}

Identity IdentityOf(const std::string& argPath) {
    struct stat facts {};
    if (stat(argPath.c_str(), &facts) != 0) return {};
    return {facts.st_dev, facts.st_mtim.tv_sec * 1'000'000'000 + facts.st_mtim.tv_nsec};
}

FileResult Read(const std::string& argPath, std::string& argContent) {
    argContent.clear();
    // O_NONBLOCK, because opening a pipe would otherwise wait for another program to write to it.
    const Descriptor file(open(argPath.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK));
    if (file.Number() < 0) return Failed(FileStep::Open, argPath, errno);
    struct stat facts {};
    const bool hasFacts = fstat(file.Number(), &facts) == 0;
    if (hasFacts && S_ISFIFO(facts.st_mode)) return Failed(FileStep::Open, argPath, ESPIPE);
    if (hasFacts && facts.st_size > 0) argContent.reserve(static_cast<std::size_t>(facts.st_size));
    char block[65536];
    while (true) {
        const ssize_t count = read(file.Number(), block, sizeof(block));
        if (count < 0 && errno == EINTR) continue;
        if (count < 0) return Failed(FileStep::Transfer, argPath, errno);
        if (count == 0) return {};
        argContent.append(block, static_cast<std::size_t>(count));
    }
}

namespace {

FileResult ReplaceContent(const std::string& argPath, std::string_view argContent, bool argIsSynced) {
    const std::string fresh = TemporaryPathOf(argPath);
    int number = -1, error = 0;
    const auto create = [&] {
        number = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC | O_NONBLOCK, 0600);
        error = errno;
        return number >= 0;
    };
    if (!create() && unlink(fresh.c_str()) == 0) create();  // the old one was a pipe, or belongs to another user
    Descriptor file(number);
    if (file.Number() < 0) return Failed(FileStep::Open, argPath, error);

    FileResult result;
    if (!WriteAll(file.Number(), argContent)) {
        result = Failed(FileStep::Transfer, argPath, errno);
    } else if ((argIsSynced && fsync(file.Number()) != 0) || !file.Close() ||
               rename(fresh.c_str(), argPath.c_str()) != 0) {
        result = Failed(FileStep::Close, argPath, errno);
    }
    if (!result) {
        unlink(fresh.c_str());
    } else if (argIsSynced) {
        SyncFolderOf(argPath);
    }
    return result;
}

}  // namespace

FileResult Replace(const std::string& argPath, std::string_view argContent) {
    return ReplaceContent(argPath, argContent, true);
}

FileResult ReplaceUnsynced(const std::string& argPath, std::string_view argContent) {
    return ReplaceContent(argPath, argContent, false);
}

FileResult Sync(const std::string& argPath) {
    const Descriptor file(open(argPath.c_str(), O_RDONLY | O_CLOEXEC | O_NONBLOCK));
    if (file.Number() < 0) return errno == ENOENT ? FileResult() : Failed(FileStep::Open, argPath, errno);
    if (fsync(file.Number()) != 0) return Failed(FileStep::Close, argPath, errno);
    SyncFolderOf(argPath);
    return {};
}

FileResult Delete(const std::string& argPath) {
    const auto remove = [](const std::string& argFile) {
        if (unlink(argFile.c_str()) == 0) return FileResult();
        const int error = errno;
        struct stat facts {};
        return lstat(argFile.c_str(), &facts) == 0 ? Failed(FileStep::Open, argFile, error) : FileResult();
    };
    return FileResult::FirstFailure({remove(TemporaryPathOf(argPath)), remove(argPath)});
}

FileResult PutAside(const std::string& argPath, Aside argWhy) {
    if (rename(argPath.c_str(), UnusedAsidePath(argPath, argWhy).c_str()) == 0 || errno == ENOENT) return {};
    return Failed(FileStep::Open, argPath, errno);
}

FileResult CopyAside(const std::string& argPath) {
    if (link(argPath.c_str(), UnusedAsidePath(argPath, Aside::Unreadable).c_str()) == 0) return {};
    return PutAside(argPath, Aside::Unreadable);  // some file systems have no hard links
}

std::vector<std::string> ListPutAside(const std::string& argPath, Aside argWhy) {
    const std::filesystem::path path(argPath);
    const std::string folder = path.parent_path().string();
    const std::string beginning = AsidePrefix(path.filename().string(), argWhy);
    std::vector<std::string> paths;
    for (const std::string& name : List(folder)) {
        if (name.starts_with(beginning)) paths.push_back(Join(folder, name));
    }
    return paths;
}

FileResult DeletePutAside(const std::string& argPath) {
    FileResult result;
    for (const Aside why : {Aside::Unreadable, Aside::Replaced}) {
        for (const std::string& path : ListPutAside(argPath, why)) {
            if (const FileResult one = Delete(path); !one) result = one;
        }
    }
    return result;
}

FileResult Move(const std::string& argFrom, const std::string& argTo) {
    if (rename(argFrom.c_str(), argTo.c_str()) == 0) return {};
    return Failed(FileStep::Open, argFrom, errno);
}

FileResult MakeDirectory(const std::string& argPath) {
    std::error_code error;
    std::filesystem::create_directories(argPath, error);
    return error ? Failed(FileStep::Open, argPath, error.value()) : FileResult();
}

FileResult MakeParentDirectory(const std::string& argFile) {
    const std::string folder = std::filesystem::path(argFile).parent_path().string();
    return folder.empty() ? FileResult() : MakeDirectory(folder);
}

std::vector<std::string> List(const std::string& argPath) {
    std::vector<std::string> names;
    std::error_code error;
    for (std::filesystem::directory_iterator at(argPath, error), end; !error && at != end; at.increment(error)) {
        std::error_code ignored;
        names.push_back(at->path().filename().string() + (at->is_directory(ignored) ? "/" : ""));
    }
    std::sort(names.begin(), names.end());
    return names;
}

std::string Join(std::string_view argDirectory, std::string_view argName) {
    std::string path(argDirectory);
    if (!path.empty() && path.back() != '/') path += '/';
    return path.append(argName);
}

const std::string& DataDirectory() {
    std::string& path = ChosenDataDirectory();
    if (path.empty()) SetDataDirectory(UsualDataDirectory());
    return path;
}

void SetDataDirectory(std::string argPath) {
    ChosenDataDirectory() = std::move(argPath);
    MakeDirectory(ChosenDataDirectory());
}

}  // namespace files

}  // namespace engine
