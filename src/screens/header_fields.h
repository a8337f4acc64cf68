#pragma once

#include "platform/scene/build.h"
#include "platform/text/label.h"

#include <string_view>
#include <vector>

namespace QDZ {

// A name and its value, such as "Moves 12".
class QDZHeaderField : public Component {
public:
    struct Parts {
        Ref<Label> nameLabel, valueLabel;
        bool hasManualLayout = false;  // the labels stay where the template puts them
    };
    explicit QDZHeaderField(const Parts& argParts) : parts(argParts) {}

    void Init(std::string_view argName, std::string_view argValue);
    void SetValue(std::string_view argValue);
    bool IsVisible() const { return GetNode().IsActiveSelf(); }
    void SetVisible(bool argVisible) { GetNode().SetActive(argVisible); }

    const Parts parts;
};

// Arranges the fields of a header side by side with equal widths. If there are many, each name is above its value.
class QDZHeaderFields : public Component {
public:
    struct Parts {
        Ref<QDZHeaderField> (*fieldTemplate)(const Build& argAt);
        int visibleLabelsForVerticalTextLayout = 3;  // names are above values from this many on; below 0: no layout
        float horizontalSpacing = 0.0f;              // around a field's two texts
        float labelHorizontalValueSpacing = 0.0f;    // between them
        // The name's fraction of a field's width, if there are several fields, and of its height.
        float labelToValueHorizontal = 0.5f;
        float labelToValueVertical = 0.5f;
        float secondToThirdHorizontalFudgeSpacing = 0.0f;  // additional offset of the third field
    };
    explicit QDZHeaderFields(const Parts& argParts) : parts(argParts) {}

    void Add(int argId, std::string_view argName, std::string_view argValue);  // ignored if the id exists
    void SetValue(int argId, std::string_view argValue);
    void SetVisible(int argId, bool argVisible);
    QDZHeaderField* Find(int argId) const;

    void CheckLabelLayout();

private:
    struct Entry {
        int id;
        Ref<QDZHeaderField> field;
    };
    void Arrange(const QDZHeaderField& argField, int argIndex, int argCount) const;

    Parts parts;
    std::vector<Entry> fields;
};

}  // namespace QDZ
