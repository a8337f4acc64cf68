#include "bench/allocations.h"
#include "platform/scene/canvas_group.h"
#include "platform/scene/stage.h"
#include "tween/color_tweeners.h"
#include "tween/transform_tweeners.h"
#include "tween/tween_manager.h"
#include "tween/widget_tweeners.h"

#include <benchmark/benchmark.h>

namespace {

using namespace KRT;

// One frame of the manager while this many nodes move, grow or fade. The tweens repeat, so that none ends during the
// measurement.
void RunningTweens(benchmark::State& argState) {
    ResetStage();
    Node& root = TheStage().Root();
    KRTTweenManager& manager = root.Add<KRTTweenManager>();
    for (int i = 0; i < argState.range(0); ++i) {
        Node& node = root.AddRectChild("moved");
        const float seconds = 0.5f + 0.01f * static_cast<float>(i);
        constexpr auto kEasing = KRTTweenEasing::IOSEaseInOut;
        constexpr auto kStyle = KRTTweenerBase::PlayStyle::PingPong;
        KRTTweenerPtr tweener;
        switch (i % 3) {
            case 0:
                tweener = KRTPositionTweener::GetPooledTween(Vec3(), Vec3(100, 50), &node, i % 2 == 0, seconds, 0.0f,
                                                             kEasing, nullptr, kStyle);
                break;
            case 1:
                tweener = KRTScaleTweener::GetPooledTween(Vec3(1, 1, 1), Vec3(2, 2, 1), &node, false, seconds, 0.0f,
                                                          kEasing, nullptr, kStyle);
                break;
            default:
                tweener = KRTCanvasGroupAlphaTweener::GetPooledTween(0.0f, 1.0f, &node.Add<CanvasGroup>(), seconds,
                                                                     0.0f, kEasing, nullptr, kStyle);
        }
        tweener->Start();
    }
    constexpr KRTTimeVals kFrame{1.0f / 60.0f, 1.0f / 60.0f};
    for (int i = 0; i < 3; ++i) manager.DoUpdate(kFrame);
    MeasureWithAllocations(argState, [&] { manager.DoUpdate(kFrame); });
    ResetStage();
}
BENCHMARK(RunningTweens)->Arg(500)->Unit(benchmark::kMicrosecond);

}  // namespace
