#include "platform/files/asset_folder.h"

#include "platform/base/log_sink.h"
#include "platform/base/main_thread.h"
#include "platform/files/files.h"
#include "platform/files/settings.h"

#include <algorithm>
#include <filesystem>
#include <string_view>

namespace engine {

namespace {

struct ReaderEntry {
    std::string extension;
    std::type_index kind;
    std::function<Asset(const std::string&)> read;
};

std::vector<ReaderEntry>& Readers() {
    static std::vector<ReaderEntry> readers;
    return readers;
}

// True if the file has this name, or this name and one extension.
bool IsNamed(std::string_view argFile, std::string_view argName) {
    if (!argFile.starts_with(argName)) return false;
    argFile.remove_prefix(argName.size());
    return argFile.empty() || (argFile[0] == '.' && argFile.find_first_of("./", 1) == std::string_view::npos);
}

// Reads a file with the first reader for its extension or, if argKind is given, with the reader for that type.
Asset ReadAsset(const std::string& argPath, const std::string& argName, const std::type_index* argKind) {
    bool isRaw = true;
    for (const ReaderEntry& reader : Readers()) {
        if (!argPath.ends_with(reader.extension)) continue;
        if (!argKind || reader.kind == *argKind) return reader.read(argPath);
        isRaw = false;
    }
    if (!isRaw || (argKind && *argKind != typeid(RawAsset))) return {};
    auto raw = std::make_shared<RawAsset>();
    raw->name = argName;
    return files::Read(argPath, raw->content) ? Asset(std::move(raw)) : Asset();
}

std::string FolderOfProgram() {
    std::error_code ignored;
    return std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path().string();
}

const Setting kResources{"resources", files::Join(FolderOfProgram(), "../data")};

}  // namespace

std::shared_ptr<AssetFolder> AssetFolder::Open(const std::string& argPath) {
    std::error_code error;
    std::filesystem::recursive_directory_iterator at(argPath, error);
    if (error) return nullptr;
    auto folder = std::make_shared<AssetFolder>();
    folder->path = argPath;
    for (; !error && at != std::filesystem::end(at); at.increment(error)) {
        std::error_code ignored;
        if (at->is_regular_file(ignored)) folder->names.push_back(at->path().lexically_relative(argPath).string());
    }
    std::sort(folder->names.begin(), folder->names.end());
    return folder;
}

void AssetFolder::OpenAsync(const std::string& argPath, Callback<void(std::shared_ptr<AssetFolder>)> argDone) {
    main_thread::Post([argPath, argDone] { argDone(Open(argPath)); });
}

Asset AssetFolder::Load(const std::string& argName) const {
    const std::string file = Find(argName);
    return file.empty() ? Asset() : ReadAsset(file, argName, nullptr);
}

Asset AssetFolder::LoadAs(const std::string& argName, std::type_index argKind) const {
    for (const std::string& name : Named(argName)) {
        if (Asset asset = ReadAsset(files::Join(path, name), argName, &argKind)) return asset;
    }
    return {};
}

std::vector<std::string> AssetFolder::Named(const std::string& argName) const {
    std::vector<std::string> found;
    for (auto at = std::lower_bound(names.begin(), names.end(), argName); at != names.end() && at->starts_with(argName);
         ++at) {
        if (IsNamed(*at, argName)) found.push_back(*at);
    }
    return found;
}

std::string AssetFolder::Find(const std::string& argName) const {
    const std::vector<std::string> found = Named(argName);
    return found.empty() ? std::string() : files::Join(path, found.front());
}

void AssetFolder::AddReader(const std::string& argExtension, std::type_index argKind, Reader argRead) {
    Readers().push_back({argExtension, argKind, std::move(argRead)});
}

AssetFolder& Resources() {
    static const std::shared_ptr<AssetFolder> resources = [] {
        const std::string path = kResources.Get();
        std::shared_ptr<AssetFolder> folder = AssetFolder::Open(path);
        if (!folder) log_sink::Write(LogLevel::Error, "The program's resources are missing: " + path);
        return folder ? folder : std::make_shared<AssetFolder>();
    }();
    return *resources;
}

}  // namespace engine
