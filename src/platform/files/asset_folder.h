#pragma once

#include "platform/base/callback.h"

#include <functional>
#include <memory>
#include <string>
#include <typeindex>
#include <utility>
#include <vector>

namespace engine {

// Something that was loaded, of whatever kind; asked for as another it is none.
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

// The content of a file that nobody reads as anything else.
struct RawAsset {
    std::string name;  // as it was asked for
    std::string content;
};

// A folder of assets. The program's resources are one; a bundle is another, and is open as long as somebody holds it.
//
// An asset is named after its path in the folder without the last extension: Images/Lamp.png is "Images/Lamp", and
// Images/Lamp.png.bytes is "Images/Lamp.png". The full path of a file finds it as well.
class AssetFolder : public std::enable_shared_from_this<AssetFolder> {
public:
    static std::shared_ptr<AssetFolder> Open(const std::string& argPath);  // null where there is no such folder
    // Answers in a later frame, with null where there is no such folder.
    static void OpenLater(const std::string& argPath, Callback<void(std::shared_ptr<AssetFolder>)> argDone);

    // The first asset of that name, of whatever kind. Nothing is kept: who wants to share an asset keeps it.
    Asset Load(const std::string& argName) const;

    // The first asset of that name and kind.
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

    // The whole path of a file that has this name, for those who read it themselves; empty where there is none.
    std::string Find(const std::string& argName) const;
    const std::string& Path() const { return path; }

    // How files of one extension become assets of type T. The first reader of an extension gives what an untyped load
    // finds; without any, that is a RawAsset.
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

// What was built into the program: <build>/data, found from the program's own place in <build>/bin or <build>/tests,
// unless the setting "resources" names another folder.
AssetFolder& Resources();

}  // namespace engine
