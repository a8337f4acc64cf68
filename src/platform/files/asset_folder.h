#pragma once

#include "platform/base/callback.h"

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

namespace engine {

// A loaded asset of any type. As returns null if the asset is not a T.
class Asset {
public:
    Asset() = default;
    template <typename T>
    explicit Asset(std::shared_ptr<T> argObject) : kind(typeid(T)), object(std::move(argObject)) {}

    template <typename T>
    std::shared_ptr<T> As() const {
        return kind == typeid(T) ? std::static_pointer_cast<T>(object) : nullptr;
    }
    explicit operator bool() const { return object != nullptr; }

private:
    std::type_index kind = typeid(void);
    std::shared_ptr<void> object;
};

// The content of a file that has no reader for its extension.
struct RawAsset {
    std::string name;  // as passed to Load
    std::string content;
};

// A folder of assets, such as the program's resources or a bundle.
//
// An asset is named after its path in the folder without the last extension: Images/Lamp.png is "Images/Lamp", and
// Images/Lamp.png.bytes is "Images/Lamp.png". The path with its last extension is accepted, too.
class AssetFolder : public std::enable_shared_from_this<AssetFolder> {
public:
    static std::shared_ptr<AssetFolder> Open(const std::string& argPath);  // null if there is no such folder
    // Calls argDone in a later frame, with null if there is no such folder.
    static void OpenAsync(const std::string& argPath, Callback<void(std::shared_ptr<AssetFolder>)> argDone);

    // Loads the first asset with this name, of any type. Assets are not cached: callers that share one have to keep it.
    Asset Load(const std::string& argName) const;

    // Loads the first asset with this name and type.
    template <typename T>
    std::shared_ptr<T> Load(const std::string& argName) const {
        return LoadAs(argName, typeid(T)).template As<T>();
    }
    template <typename T>
    std::vector<std::shared_ptr<T>> LoadAll() const {
        std::vector<std::shared_ptr<T>> all;
        for (const std::string& file : names) {
            if (auto asset = LoadAs(file, typeid(T)).template As<T>()) all.push_back(std::move(asset));
        }
        return all;
    }

    // Returns the full path of the first file with this name, or an empty text if there is none.
    std::string Find(const std::string& argName) const;
    const std::string& Path() const { return path; }

    // Registers the function that loads files with this extension as type T. If there are several for an extension, the
    // untyped Load uses the first; if there is none, it returns a RawAsset.
    template <typename T>
    static void AddReader(const std::string& argExtension,
                          std::function<std::shared_ptr<T>(const std::string& argPath)> argRead) {
        AddReader(argExtension, typeid(T), [read = std::move(argRead)](const std::string& argPath) {
            std::shared_ptr<T> object = read(argPath);
            return object ? Asset(std::move(object)) : Asset();
        });
    }

private:
    using Reader = std::function<Asset(const std::string&)>;
    static void AddReader(const std::string& argExtension, std::type_index argKind, Reader argRead);
    std::vector<std::string> Named(const std::string& argName) const;
    Asset LoadAs(const std::string& argName, std::type_index argKind) const;

    std::string path;
    std::vector<std::string> names;  // of files, sorted
};

// The program's resources. They are in <build>/data, which is found from the program's own place in <build>/bin or
// <build>/tests, unless the setting "resources" names another folder.
AssetFolder& Resources();

}  // namespace engine
