#pragma once

#include "platform/base/random.h"
#include "platform/draw/image.h"

#include <array>
#include <cstddef>
#include <memory>
#include <vector>

namespace QDZ {

enum class SagaMapImageHolderType { A, B, C, D, E, F, G, H };

// Which pictures there are for each kind of place, and which stretches of a map stay bare.
struct QDZSagaMapImageHolderConfiguration {
    using Sprites = std::vector<Picture>;

    bool ShouldBeEmpty(int argStretch) const {
        return emptySpaceMask[static_cast<std::size_t>(argStretch) % emptySpaceMask.size()];
    }
    // One of the kind; throws std::out_of_range for a kind without any.
    const Picture& GetRandomSprite(SagaMapImageHolderType argType, Random& argGenerator) const;

    std::vector<bool> emptySpaceMask{false};  // over and over
    std::array<Sprites, 8> sprites;           // by the kind of place
};

// A place for one picture, with others that come with it.
class QDZSagaMapImageHolder : public Component {
public:
    struct Parts {
        SagaMapImageHolderType holderType = SagaMapImageHolderType::A;
        Ref<Image> spriteRenderer;
        Color tint = {};  // times the colour of the ground
        std::vector<Ref<QDZSagaMapImageHolder>> secondaryImageHoldersRequired = {};
        std::vector<Ref<QDZSagaMapImageHolder>> secondaryImageHoldersRandomized = {};  // each of them may come
    };

    explicit QDZSagaMapImageHolder(const Parts& argParts) : parts(argParts) {}

    void Randomize(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig, bool argSkipSecondary);
    void SetVisibility(bool argIsVisible) { GetNode().SetActive(argIsVisible); }
    void SetGround(Color argColor);

private:
    void RandomizeImage(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig);

    Parts parts;
};

// Places that go together, of which some are taken.
struct SagaMapImageHolderDefinition {
    void Randomize(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig) const;

    std::vector<Ref<QDZSagaMapImageHolder>> primaryImageHolders;
    int minPrimaryVisible = 1, maxPrimaryVisible = 1;  // at most as many as there are
    bool randomizeAllSecondaryHolders = false;         // else only the first brings others with it
};

// What lies along one stretch of a map: chance decides, and always the same for the same stretch.
class QDZSagaMapImageHolderGroupLogic : public Component {
public:
    struct Parts {
        std::vector<SagaMapImageHolderDefinition> imageHolderDefinitions;
        std::shared_ptr<const QDZSagaMapImageHolderConfiguration> config;
        bool doNotRandomize = false;  // stays as it was built
    };

    explicit QDZSagaMapImageHolderGroupLogic(const Parts& argParts) : parts(argParts) {}

    void Randomize(int argStretch);

private:
    const Parts parts;
};

}  // namespace QDZ
