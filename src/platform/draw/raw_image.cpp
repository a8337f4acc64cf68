#include "platform/draw/raw_image.h"

#include "platform/draw/draw_list.h"
#include "platform/draw/texture.h"
#include "platform/scene/rect_node.h"

namespace engine {

void RawImage::Draw(DrawList& argList, Color argColor) {
    argList.AddQuad(texture.get(), GetRect().LocalRect(), uv, argColor);
}

}  // namespace engine
