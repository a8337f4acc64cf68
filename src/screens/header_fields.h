#pragma once

#include "platform/scene/build.h"
#include "platform/text/label.h"

#include <string_view>
#include <vector>

namespace QDZ {

// A name with its value: "Moves 12".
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

// The fields of a header side by side, each with an equal share of the room. When there are many, the names stand above
// the values.
class QDZHeaderFields : public Component {
public:
    struct Parts {
        Ref<QDZHeaderField> (*fieldTemplate)(const Build& argAt);
        int visibleLabelsForVerticalTextLayout = 3;  // from so many on; below 0 the fields are left where they are
        float horizontalSpacing = 0.0f;              // around a field's two texts
        float labelHorizontalValueSpacing = 0.0f;    // between them
        // The name's share of a field's width, where there are several, and of its height.
        float labelToValueHorizontal = 0.5f;
        float labelToValueVertical = 0.5f;
        float secondToThirdHorizontalFudgeSpacing = 0.0f;  // the third field stands so much further right
    };
    explicit QDZHeaderFields(const Parts& argParts) : parts(argParts) {}

    void Add(int argId, std::string_view argName, std::string_view argValue);  // an id that is there stays as it is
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
