#include "screens/menus/list_view_controller.h"
#include "screens/menus/list_view_rows.h"
#include "screens/menus/menu_frame.h"
#include "ui/kit_controls.h"

namespace QDZ {

namespace {

constexpr float kAroundRows = 6.0f;  // above the first row and below the last
constexpr float kBesideBar = 16.0f;  // space for the scroll bar, which is part of the rows' padding

Ref<QDZListViewElements> MenuTemplate(const QDZMenuFrame& argFrame, const Place& argTitlePlace, Color argTitleColor,
                                      int argSectionIndent) {
    auto titleText = kit::Title();
    titleText.color = argTitleColor;
    titleText.wraps = false;
    titleText.smallestSize = kit::kTitleSize * 0.7f;
    const auto label = argFrame.title.Text("text", argTitlePlace, titleText);

    constexpr int kLeft = static_cast<int>(QDZMenuFrame::kPadding);
    constexpr int kRight = static_cast<int>(QDZMenuFrame::kPadding - kBesideBar);
    constexpr int kEnds = static_cast<int>(kAroundRows);
    const kit::List rows =
        kit::ScrollingList(argFrame.sheet, "rows", argFrame.rows, {.padding = Padding(kLeft, kRight, kEnds, kEnds)});

    const auto reset =
        kit::TextButton(argFrame.buttons, "reset", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Grey);
    reset.Hidden();
    const auto done =
        kit::TextButton(argFrame.buttons, "done", FlowingWide(kit::kButtonHeight), kit::ButtonColor::Blue);

    return argFrame.screen.Attach<QDZListViewElements>({
        .screen = argFrame.parts,
        .viewElementPrefabs = list_rows::All(),
        .titleLabel = label,
        .scrollRect = rows.scrollView,
        .bannerAd = argFrame.bannerAd,
        .doneButton = done,
        .resetButton = reset,
        .sectionIndent = argSectionIndent,
    });
}

Ref<QDZListViewElements> FullMenuTemplate(Build argAt, const KRTLayout&) {
    return MenuTemplate(QDZMenuFrame::Full(argAt, "menu"), Fill({.left = 224.0f, .right = 224.0f}), kit::kIvory,
                        QDZListViewElements::CONTAINER_INDENT_PHONE);
}

Ref<QDZListViewElements> PanelMenuTemplate(Build argAt, const KRTLayout&) {
    const float scale = kit::ScaleFor({.device = KRTLayout::Tablet});
    return MenuTemplate(QDZMenuFrame::Panel(argAt, "menu"), Fill(), kit::kInk,
                        static_cast<int>(QDZListViewElements::CONTAINER_INDENT_TABLET / scale));
}

}  // namespace

const Template<QDZListViewController> kListViewTemplate = ScreenTemplate<QDZListViewController>(
    "screens/list_view", {{{.device = KRTLayout::Phone, .orientation = KRTLayout::Landscape}, PanelMenuTemplate},
                          {{.device = KRTLayout::Phone, .orientation = KRTLayout::Portrait}, FullMenuTemplate},
                          {{.device = KRTLayout::Tablet}, PanelMenuTemplate}});

}  // namespace QDZ
