#include "fuzz/fuzz.h"

#include "foundation/svg_path.h"

namespace {

const fuzz::Register svgPath([] {
    const std::string sample =
        "<?xml version='1.0'?><!DOCTYPE svg [<!ENTITY a 'M 0 0'>]><svg xmlns='http://www.w3.org/2000/svg'>"
        "<path d='&a; L 10 0 l 0 10 h5 V-2.5 C0 1 1 1 1 0 s2-1 2 0 Q1 1 2 2 t3 3 z'/></svg>";
    return fuzz::Target{"svg_path",
                        {sample},
                        {"<path", "/>", "'", "&a;", "<![CDATA[", "A", "e5", "Z 1"},
                        [](const std::string& argText) {
                            const auto path = KRT::KRTBezierPathSVGParser::CreateBezierPathFromTextAsset(argText, 2.0f);
                            if (path && path->TotalCurves() > 0) path->GetPointOnPath(0.5f);
                        }};
});

}  // namespace
