#include "features/saga/scenery.h"

#include "platform/scene/rect_node.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace QDZ {

const Picture& QDZSagaMapImageHolderConfiguration::GetRandomSprite(SagaMapImageHolderType argType,
                                                                   Random& argGenerator) const {
    const Sprites& choices = sprites.at(static_cast<std::size_t>(argType));
    if (choices.empty()) throw std::out_of_range("holderType");
    return choices[static_cast<std::size_t>(argGenerator.NextInt(static_cast<int>(choices.size())))];
}

// --- One place ---

void QDZSagaMapImageHolder::Randomize(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig,
                                      bool argSkipSecondary) {
    SetVisibility(true);
    RandomizeImage(argGenerator, argConfig);
    if (argSkipSecondary) return;
    for (const Ref<QDZSagaMapImageHolder>& other : parts.secondaryImageHoldersRequired) {
        other->SetVisibility(true);
        other->RandomizeImage(argGenerator, argConfig);
    }
    for (const Ref<QDZSagaMapImageHolder>& other : parts.secondaryImageHoldersRandomized) {
        const bool isVisible = argGenerator.NextInt(2) == 1;
        other->SetVisibility(isVisible);
        if (isVisible) other->RandomizeImage(argGenerator, argConfig);
    }
}

void QDZSagaMapImageHolder::SetGround(Color argColor) {
    const Color color = parts.tint * argColor;
    const float bright = std::max({color.r, color.g, color.b, 1.0f});  // keeps the hue of colours that are too bright
    parts.spriteRenderer->SetColor({color.r / bright, color.g / bright, color.b / bright});
}

void QDZSagaMapImageHolder::RandomizeImage(Random& argGenerator, const QDZSagaMapImageHolderConfiguration& argConfig) {
    parts.spriteRenderer->SetSprite(argConfig.GetRandomSprite(parts.holderType, argGenerator).sprite);
    parts.spriteRenderer->UseSpriteSize();
}

// --- Groups of places ---

void SagaMapImageHolderDefinition::Randomize(Random& argGenerator,
                                             const QDZSagaMapImageHolderConfiguration& argConfig) const {
    const auto places = static_cast<int>(primaryImageHolders.size());
    const bool isAlwaysOne = minPrimaryVisible == 1 && maxPrimaryVisible == 1;
    const int count =
        isAlwaysOne ? 1 : minPrimaryVisible + argGenerator.NextInt(maxPrimaryVisible - minPrimaryVisible + 1);
    if (count == 1) {
        primaryImageHolders[static_cast<std::size_t>(argGenerator.NextInt(places))]->Randomize(argGenerator, argConfig,
                                                                                               false);
        return;
    }
    std::vector<std::pair<int, Ref<QDZSagaMapImageHolder>>> shuffled;
    for (const auto& holder : primaryImageHolders) shuffled.emplace_back(argGenerator.NextInt(), holder);
    std::ranges::stable_sort(shuffled, {}, [](const auto& argEntry) { return argEntry.first; });
    for (int i = 0; i < std::min(count, places); ++i) {
        const bool skipsSecondary = i > 0 && !randomizeAllSecondaryHolders;
        shuffled[static_cast<std::size_t>(i)].second->Randomize(argGenerator, argConfig, skipsSecondary);
    }
}

void QDZSagaMapImageHolderGroupLogic::Randomize(int argSection) {
    if (parts.doNotRandomize || parts.imageHolderDefinitions.empty()) return;
    for (const auto& child : GetNode().Children()) child->SetActive(false);
    if (parts.config->ShouldBeEmpty(argSection)) return;
    Random generator(static_cast<std::uint64_t>(argSection));
    const int choice = generator.NextInt(static_cast<int>(parts.imageHolderDefinitions.size()));
    parts.imageHolderDefinitions[static_cast<std::size_t>(choice)].Randomize(generator, *parts.config);
}

}  // namespace QDZ
