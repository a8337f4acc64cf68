#include "atlas.h"

#include <fnmatch.h>
#include <zstd.h>

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace pictures {

namespace {

// Rounds up to a multiple of kMargin, so that pictures are aligned to whole texels of the smallest mip level.
int RoundUp(int argTexels) {
    return (argTexels + kMargin - 1) / kMargin * kMargin;
}

void Draw(const Picture& argPicture, Image& argPage) {
    const Image& image = argPicture.image;
    const int right = RoundUp(image.width) + kMargin, bottom = RoundUp(image.height) + kMargin;
    for (int y = -kMargin; y < bottom; ++y) {
        for (int x = -kMargin; x < right; ++x) {
            const auto* from = image.At(std::clamp(x, 0, image.width - 1), std::clamp(y, 0, image.height - 1));
            std::copy_n(from, 4, argPage.At(argPicture.x + x, argPicture.y + y));
        }
    }
}

// Loading compressed texels is faster than reading them uncompressed from a disk, and they take a sixteenth of the
// space.
std::string Compress(const std::vector<std::uint8_t>& argTexels) {
    constexpr int kEffort = 6;
    std::string packed(ZSTD_compressBound(argTexels.size()), '\0');
    const std::size_t size = ZSTD_compress(packed.data(), packed.size(), argTexels.data(), argTexels.size(), kEffort);
    if (ZSTD_isError(size)) throw std::runtime_error(ZSTD_getErrorName(size));
    packed.resize(size);
    return packed;
}

}  // namespace

const KRT::Json& Setting(const KRT::Json& argSettings, const std::string& argName, const char* argKey) {
    static const KRT::Json kNone;
    const KRT::Json* found = &kNone;
    for (const auto& [pattern, entry] : argSettings.Members()) {
        if (entry.Find(argKey) && fnmatch(pattern.c_str(), argName.c_str(), 0) == 0) found = entry.Find(argKey);
    }
    return *found;
}

std::vector<Page> Arrange(std::vector<Picture>& argPictures) {
    std::vector<Picture*> tallestFirst;
    for (Picture& picture : argPictures) tallestFirst.push_back(&picture);
    std::sort(tallestFirst.begin(), tallestFirst.end(), [](const Picture* a, const Picture* b) {
        return a->image.height != b->image.height ? a->image.height > b->image.height : a->name < b->name;
    });

    // Pictures are placed in shelves, from the top of a page. A shelf is as high as its first picture. Each picture is
    // added to the first shelf with enough room.
    struct Shelf {
        int page, y, height, used;
    };
    std::vector<Page> pages;
    std::vector<Shelf> shelves;
    for (Picture* picture : tallestFirst) {
        const int width = RoundUp(picture->image.width) + 2 * kMargin;
        const int height = RoundUp(picture->image.height) + 2 * kMargin;
        const int longest = picture->longestSide;
        if (width > longest || height > longest) throw std::runtime_error(picture->name + " is larger than a page");
        auto shelf = std::find_if(shelves.begin(), shelves.end(), [&](const Shelf& s) {
            return pages[s.page].sheet == picture->sheet && s.used + width <= longest && s.height >= height;
        });
        if (shelf == shelves.end()) {
            auto page = std::find_if(pages.begin(), pages.end(), [&](const Page& p) {
                return p.sheet == picture->sheet && p.height + height <= longest;
            });
            if (page == pages.end()) page = pages.insert(page, {picture->sheet});
            shelf = shelves.insert(shelf, {static_cast<int>(page - pages.begin()), page->height, height, 0});
            page->height += height;
        }
        picture->page = shelf->page;
        picture->x = shelf->used + kMargin;
        picture->y = shelf->y + kMargin;
        shelf->used += width;
        pages[shelf->page].width = std::max(pages[shelf->page].width, shelf->used);
    }
    return pages;
}

KRT::Json WriteAtlas(const std::vector<Picture>& argPictures, const std::vector<Page>& argPages,
                     const KRT::Json& argSettings, const std::string& argPath) {
    using KRT::Json;
    std::ofstream file(argPath, std::ios::binary);
    Json pages = Json::MakeArray();
    std::int64_t offset = 0;
    for (std::size_t i = 0; i < argPages.size(); ++i) {
        Image level(argPages[i].width, argPages[i].height);
        for (const Picture& picture : argPictures) {
            if (picture.page == static_cast<int>(i)) Draw(picture, level);
        }
        Json page = Json::MakeObject();
        page.Set("width", level.width);
        page.Set("height", level.height);
        page.Set("levels", kLevels);
        page.Set("offset", offset);
        pages.Add(std::move(page));
        std::vector<std::uint8_t> texels = level.texels;
        for (int n = 1; n < kLevels; ++n) {
            level = Half(level);
            texels.insert(texels.end(), level.texels.begin(), level.texels.end());
        }
        const std::string packed = Compress(texels);
        file << packed;
        offset += static_cast<std::int64_t>(packed.size());
    }
    file.close();
    if (!file) throw std::runtime_error("Cannot write " + argPath);

    const Json kNoSides(Json::Array(4, Json(0)));
    auto sides = [&](const std::string& argName, const char* argKey) -> const Json& {
        const Json& setting = Setting(argSettings, argName, argKey);
        return setting.IsNull() ? kNoSides : setting;
    };
    Json entries = Json::MakeObject();
    for (const Picture& picture : argPictures) {
        const double scale = Setting(argSettings, picture.name, "scale").AsReal(0.75);
        const Json::Array& margin = sides(picture.name, "margin").Items();
        const double width = picture.image.width / scale - margin.at(0).AsReal() - margin.at(2).AsReal();
        const double height = picture.image.height / scale - margin.at(1).AsReal() - margin.at(3).AsReal();
        Json entry = Json::MakeObject();
        entry.Set("page", picture.page);
        entry.Set("rect", Json::Array{picture.x, picture.y, picture.image.width, picture.image.height});
        entry.Set("size", Json::Array{width, height});
        entry.Set("margin", margin);
        entry.Set("border", sides(picture.name, "border"));
        entries.Set(picture.name, std::move(entry));
    }
    Json table = Json::MakeObject();
    table.Set("pages", std::move(pages));
    table.Set("pictures", std::move(entries));
    return table;
}

}  // namespace pictures
