#include "screens/menus/list_view_rows.h"

#include "ui/kit_controls.h"

namespace QDZ::list_rows {

namespace {

constexpr float kRowHeight = 240.0f;
constexpr float kStatHeight = 176.0f;
constexpr float kSpacerHeight = 96.0f;
constexpr float kNameSize = 84.0f;
constexpr float kSmallestShare = 0.8f;  // of a text's size, if a language needs more space
constexpr float kBetween = 48.0f;
constexpr float kBesidePanel = 96.0f;  // so that a pressed row is dark from edge to edge
constexpr float kOptionWidth = 272.0f, kWideOptionWidth = 384.0f;
constexpr Color kArrowColor = Color::Hex(0x8A6E42);
constexpr ColorBlock kPressed{.normal = {1, 1, 1, 0},
                              .highlighted = {1, 1, 1, 0},
                              .pressed = {1, 1, 1, 0.08f},
                              .selected = {1, 1, 1, 0},
                              .disabled = {1, 1, 1, 0}};

// Excludes an element from the layout of its group.
Place Free(Place argPlace) {
    argPlace.layoutElement = LayoutElement::Parts{.ignoresLayout = true};
    return argPlace;
}

Label::Parts OneLine(float argSize, Color argColor = kit::kInk) {
    return {.size = argSize,
            .color = argColor,
            .align = Pin::Left,
            .wraps = false,
            .smallestSize = argSize * kSmallestShare};
}

struct Row {
    Build root, content;
    QDZListViewSettingRowParts parts;
};

// Builds a row with a name and a description at the left. The parts at the right are added to `content`.
Row MakeRow(const Build& argAt, std::string argName, float argHeight, float argNameSize) {
    const Build root = argAt.Group(Flow::Column, std::move(argName), FlowingWide());
    const Build line = root.Group(Flow::Row, "line", Free(Strip(Edge::Bottom, 4.0f, -2.0f)));
    line.Picture("hairline", FlowingWide(4.0f), {.sprite = "hairline", .catchesTouches = false});
    const Build content =
        root.Group(Flow::Row, "content", Flowing({.min = {-1.0f, argHeight}, .flexible = {1.0f, -1.0f}}),
                   {.padding = Padding(0, 35), .spacing = kBetween, .align = Pin::Left});
    const Build texts =
        content.Group(Flow::Column, "texts", Flowing({.preferred = {0.0f, -1.0f}, .flexible = {1.0f, -1.0f}}),
                      {.spacing = 6.0f, .stretch = true});
    const auto name = texts.Text("name", Flowing(), OneLine(argNameSize));
    const auto description =
        texts.Text("description", Flowing(),
                   {.size = kit::kSmallSize, .color = kit::kSoftInk, .align = Pin::Left, .margins = {.bottom = 12.0f}});
    description.Hidden();
    return {root, content, {.nameLabel = name, .descriptionLabel = description, .line = line}};
}

void MakePressable(Row& argRow) {
    const auto touch =
        argRow.root.Picture("touch", Free(Fill({.left = -kBesidePanel, .right = -kBesidePanel})), {.color = kit::kInk});
    touch.GetNode().SetAsFirstSibling();
    argRow.parts.button = argRow.root.Attach<KRTLongPressButton>(
        {.button = {.target = touch, .colors = kPressed}, .label = argRow.parts.nameLabel});
    argRow.parts.button->SetLabelColor(kit::kInk, kit::kDisabledInk);
}

// The arrow is only as wide as its glyph, so that the glyph ends with the row.
Ref<Node> Arrow(const Build& argContent) {
    constexpr float kSize = 80.0f, kGlyphEnd = 63.0f;
    const Build arrow = argContent.Add("arrow", Flowing(kGlyphEnd, kSize));
    arrow.Picture("icon", Pinned(Pin::Left, {kSize, kSize}),
                  {.sprite = "icon_next", .color = kArrowColor, .catchesTouches = false});
    return arrow;
}

Ref<QDZListViewEntryViewLink> Link(Build argAt) {
    Row row = MakeRow(argAt, "link", kRowHeight, kNameSize);
    MakePressable(row);
    const auto icon = row.content.Picture("icon", Flowing(112.0f, 112.0f), {.catchesTouches = false});
    icon.GetNode().SetAsFirstSibling();
    icon.Hidden();
    return row.root.Attach<QDZListViewEntryViewLink>({.row = row.parts, .icon = icon, .arrow = Arrow(row.content)});
}

Ref<QDZListViewEntryViewStat> Stat(Build argAt) {
    const Row row = MakeRow(argAt, "stat", kStatHeight, kit::kTextSize);
    const auto value = row.content.Text("value", Flowing(),
                                        {.size = kNameSize,
                                         .color = kit::kInk,
                                         .align = Pin::Right,
                                         .font = Font::Title(),
                                         .wraps = false,
                                         .tabularFigures = true});
    return row.root.Attach<QDZListViewEntryViewStat>({.row = row.parts, .statLabel = value});
}

Ref<QDZListViewEntryViewToggle> ToggleRow(Build argAt) {
    Row row = MakeRow(argAt, "toggle", kRowHeight, kNameSize);
    MakePressable(row);
    const auto box = kit::Switch(row.content, "switch");
    const auto radio = row.content.Picture("radio", Flowing(), {.sprite = "check_box"});
    const auto tick = radio.Picture("tick", Fill(), {.sprite = "check_box_ticked", .catchesTouches = false});
    const Ref<Toggle> radioBox = radio.Attach<Toggle>({.selectable = {.target = radio}, .mark = tick});
    return row.root.Attach<QDZListViewEntryViewToggle>({.row = row.parts, .checkBox = box, .radioCheckBox = radioBox});
}

Ref<QDZListViewEntryViewToggleGroup> Choice(Build argAt) {
    const Row row = MakeRow(argAt, "choice", kRowHeight, kNameSize);
    const auto options = kit::Choice(row.content, "options", kOptionWidth);
    return row.root.Attach<QDZListViewEntryViewToggleGroup>(
        {.row = row.parts, .toggleGroup = options, .minWidthInToggles = 0, .wideOptionWidth = kWideOptionWidth});
}

Ref<QDZListViewEntryViewHeader> Header(Build argAt) {
    constexpr float kMiddle = 136.0f, kArrowSize = 88.0f, kBesideGlyph = 10.0f, kGroove = 222.0f;
    const Build root = argAt.Add("header", FlowingWide(kRowHeight));
    const auto touch =
        root.Picture("touch", Fill({.left = -kBesidePanel, .right = -kBesidePanel}), {.color = kit::kInk});
    auto heading = OneLine(kit::kHeadingSize);
    heading.font = Font::Title();
    const auto label = root.Text("text", Strip(Edge::Top, 160.0f, kMiddle - 80.0f), heading);
    label->SetMargins({.right = kArrowSize + kBetween});
    const auto arrow =
        root.Picture("arrow",
                     Pinned(Pin::TopRight, {kArrowSize, kArrowSize}, {-kBesideGlyph, kMiddle - kArrowSize / 2.0f})
                         .Pivoted({0.5f, 0.5f}),
                     {.sprite = "icon_up", .color = kit::kSoftInk, .catchesTouches = false});
    root.Picture("groove", Strip(Edge::Top, 20.0f, kGroove), {.sprite = "groove", .catchesTouches = false});
    const Ref<Button> button = root.Attach<Button>({.target = touch, .colors = kPressed});
    return root.Attach<QDZListViewEntryViewHeader>({.headerLabel = label, .arrow = arrow, .button = button});
}

Ref<QDZListViewEntryViewSpacer> Spacer(Build argAt) {
    return argAt.Add("spacer", FlowingWide(kSpacerHeight)).Attach<QDZListViewEntryViewSpacer>();
}

}  // namespace

std::vector<QDZListViewElements::EntryPrefab> All() {
    using Prefab = QDZListViewElements::EntryPrefab;
    return {Prefab::Of(&Header),    Prefab::Of(&Link),   Prefab::Of(&Stat),
            Prefab::Of(&ToggleRow), Prefab::Of(&Choice), Prefab::Of(&Spacer)};
}

}  // namespace QDZ::list_rows
