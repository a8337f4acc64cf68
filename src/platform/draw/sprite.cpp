#include "platform/draw/sprite.h"

#include "platform/draw/texture.h"

namespace engine {

std::shared_ptr<Sprite> Sprite::From(std::shared_ptr<Texture> argTexture) {
    auto sprite = std::make_shared<Sprite>();
    sprite->name = argTexture->name;
    sprite->size = {static_cast<float>(argTexture->Width()), static_cast<float>(argTexture->Height())};
    sprite->texture = std::move(argTexture);
    return sprite;
}

std::shared_ptr<Sprite> Sprite::Scaled(float argFactor) const {
    auto sprite = std::make_shared<Sprite>(*this);
    sprite->size = size * argFactor;
    for (Edges* edges : {&sprite->borders, &sprite->margin}) {
        *edges = {edges->left * argFactor, edges->bottom * argFactor, edges->right * argFactor, edges->top * argFactor};
    }
    return sprite;
}

}  // namespace engine
