#include "atlas.h"

#include <algorithm>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <stdexcept>

// pictures pack SETTINGS.json OUT PICTURE.png...   writes OUT.atlas and OUT.json
// pictures spread FROM.png TO.png                  extends colours into transparent areas
// pictures shades FROM.png TO.png                  for cloth: one colour in 256 shades
namespace {

void Pack(const std::string& argSettings, const std::string& argOut, const std::vector<std::string>& argPaths) {
    std::string error;
    const auto settings = KRT::Json::ReadFile(argSettings, &error);
    if (!settings) throw std::runtime_error(error);

    std::vector<pictures::Picture> all;
    for (const std::string& path : argPaths) {
        pictures::Picture& picture = all.emplace_back();
        picture.name = std::filesystem::path(path).stem();
        picture.sheet = pictures::Setting(*settings, picture.name, "sheet").AsString();
        picture.longestSide = pictures::Setting(*settings, picture.name, "page").AsInt(pictures::kLongestSide);
        picture.image = pictures::ReadPng(path);
        pictures::Premultiply(picture.image);
    }
    std::sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.name < b.name; });
    const auto twin =
        std::adjacent_find(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.name == b.name; });
    if (twin != all.end()) throw std::runtime_error("Two pictures are called " + twin->name);
    const std::vector<pictures::Page> pages = pictures::Arrange(all);
    const KRT::Json table = pictures::WriteAtlas(all, pages, *settings, argOut + ".atlas");
    std::ofstream file(argOut + ".json");
    file << table.Write() << '\n';
    file.close();
    if (!file) throw std::runtime_error("Cannot write " + argOut + ".json");
}

}  // namespace

int main(int argCount, char** argValues) {
    const std::vector<std::string> words(argValues + 1, argValues + argCount);
    try {
        if (words.size() > 3 && words[0] == "pack") {
            Pack(words[1], words[2], {words.begin() + 3, words.end()});
        } else if (words.size() == 3 && words[0] == "spread") {
            pictures::Image image = pictures::ReadPng(words[1]);
            pictures::SpreadColours(image);
            pictures::WritePng(image, words[2]);
        } else if (words.size() == 3 && words[0] == "shades") {
            pictures::WriteIndexedPng(pictures::ReadPng(words[1]), words[2]);
        } else {
            throw std::runtime_error(
                "Use: pictures pack SETTINGS.json OUT PICTURE.png... | pictures spread|shades FROM.png TO.png");
        }
    } catch (const std::exception& problem) {
        std::cerr << problem.what() << '\n';
        return 1;
    }
}
