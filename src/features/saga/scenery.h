#pragma once

#include "platform/base/random.h"
#include "platform/draw/image.h"

#include <array>
#include <cstddef>
#include <memory>
#include <vector>

namespace QDZ {

enum class SagaMapImageHolderType { A, B, C, D, E, F, G, H };

// The pictures for each type of place, and which sections of a map stay empty.
struct QDZSagaMapImageHolderConfiguration {
    using Sprites = std::vector<Picture>;

    bool ShouldBeEmpty(int argSection) const {
        return emptySpaceMask[static_cast<std::size_t>(argSection) % emptySpaceMask.size()];
    }
    // Returns a random picture of this type. Throws std::out_of_range if there is none.
    const Picture& GetRandomSprite(SagaMapImageHolderType argType, Random& argGenerator) const;

    std::vector<bool> emptySpaceMask{false};  // repeated along the map
    std::array<Sprites, 8> sprites;           // by type of place
};

// A place for a random picture, and other places that are shown together with it.
class QDZSagaMapImageHolder : public Component {
public:
    struct Parts {
        SagaMapImageHolderType holderType = SagaMapImageHolderType::A;
        Ref<Image> spriteRenderer;
        Color tint = {};  // multiplied by the colour of the ground
        std::vector<Ref<QDZSagaMapImageHolder>> secondaryImageHoldersRequired = {};
        std::vector<Ref<QDZSagaMapImageHolder>> secondaryImageHoldersRandomized = {};  // each shown or hidden at random
    };

    explicit QDZSagaMapImageHolder(const Parts& argParts) : parts(argParts) {}

    void Randomize(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig, bool argSkipSecondary);
    void SetVisibility(bool argIsVisible) { GetNode().SetActive(argIsVisible); }
    void SetGround(Color argColor);

private:
    void RandomizeImage(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig);

    Parts parts;
};

// A group of places. Some of them are chosen at random.
struct SagaMapImageHolderDefinition {
    void Randomize(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig) const;

    std::vector<Ref<QDZSagaMapImageHolder>> primaryImageHolders;
    int minPrimaryVisible = 1, maxPrimaryVisible = 1;  // limited to the number of places
    bool randomizeAllSecondaryHolders = false;         // otherwise only the first one shows its secondary places
};

// The scenery of a section of the map. It is random, but always the same for the same section.
class QDZSagaMapImageHolderGroupLogic : public Component {
public:
    struct Parts {
        std::vector<SagaMapImageHolderDefinition> imageHolderDefinitions;
        std::shared_ptr<const QDZSagaMapImageHolderConfiguration> config;
        bool doNotRandomize = false;  // stays as it was built
    };

    explicit QDZSagaMapImageHolderGroupLogic(const Parts& argParts) : parts(argParts) {}

    void Randomize(int argSection);

private:
    const Parts parts;
};

}  // namespace QDZ
