#pragma once

#include "localization/culture.h"
#include "platform/base/callback.h"
#include "platform/draw/sprite.h"

#include <memory>
#include <string>
#include <typeinfo>
#include <utility>
#include <vector>

namespace QDZ {

// One line of a list menu: what it says, where its value comes from and what a press does. All layouts of the menu
// share it, and ask it again whenever they are shown.
//
//   QDZListViewEntries{
//       ListEntry<QDZListViewEntryModelHeader>("Sound", "Sound and music"),
//       ListEntry<QDZListViewEntryModelLink>("More", "More", &ShowMore),
//   }
class QDZListViewEntryModelBase {
public:
    explicit QDZListViewEntryModelBase(std::string argID) : ID(std::move(argID)) {}
    virtual ~QDZListViewEntryModelBase() = default;

    virtual const std::type_info& ViewType() const = 0;  // the class of the row that shows it

    std::string ID;  // the caller's name for it
};

using QDZListViewEntries = std::vector<std::shared_ptr<QDZListViewEntryModelBase>>;

template <typename Model, typename... Args>
std::shared_ptr<Model> ListEntry(Args&&... argArgs) {
    return std::make_shared<Model>(std::forward<Args>(argArgs)...);
}

// Begins a section, which goes on to the next header and can be folded.
class QDZListViewEntryModelHeader : public QDZListViewEntryModelBase {
public:
    QDZListViewEntryModelHeader(std::string argID, std::string argHeader, bool argIsCollapsed = false,
                                Callback<void(bool)> argStatusChanged = nullptr)
        : QDZListViewEntryModelBase(std::move(argID)),
          header(std::move(argHeader)),
          isCollapsed(argIsCollapsed),
          collapsibleStatusChanged(std::move(argStatusChanged)) {}

    const std::type_info& ViewType() const override;

    std::string header;
    bool isCollapsed;
    bool isCollapsible = true;
    Callback<void(bool)> collapsibleStatusChanged;  // told whether it is folded now
};

// What all rows with a name share.
class QDZListViewEntryModelSettingBase : public QDZListViewEntryModelBase {
public:
    QDZListViewEntryModelSettingBase(std::string argID, std::string argName, Action argOnSelected = nullptr)
        : QDZListViewEntryModelBase(std::move(argID)), name(std::move(argName)), onSelected(std::move(argOnSelected)) {}

    virtual bool Interactable() const = 0;  // can the row itself be pressed?
    bool IsResting() const { return isAvailable && !isAvailable(); }

    std::string name;
    std::string description;  // may be empty
    Action onSelected;
    Action onLongPressed;
    Callback<bool()> isAvailable;  // while there is nothing behind it, a row rests and looks so; none given: always
};

class QDZListViewEntryModelLink : public QDZListViewEntryModelSettingBase {
public:
    using QDZListViewEntryModelSettingBase::QDZListViewEntryModelSettingBase;

    const std::type_info& ViewType() const override;
    bool Interactable() const override { return true; }

    Picture icon;  // before the name; may be none
};

// A name and a value, which is asked for in the language of the moment.
class QDZListViewEntryModelStat : public QDZListViewEntryModelSettingBase {
public:
    using Value = Callback<std::string(const Culture&)>;

    QDZListViewEntryModelStat(std::string argID, std::string argName, Value argStat)
        : QDZListViewEntryModelSettingBase(std::move(argID), std::move(argName)), stat(std::move(argStat)) {}

    const std::type_info& ViewType() const override;
    bool Interactable() const override { return false; }

    Value stat;
};

class QDZListViewEntryModelToggle : public QDZListViewEntryModelSettingBase {
public:
    QDZListViewEntryModelToggle(std::string argID, std::string argName, Callback<bool()> argGetter,
                                Callback<void(bool)> argSetter)
        : QDZListViewEntryModelSettingBase(std::move(argID), std::move(argName)),
          getCheckBoxValue(std::move(argGetter)),
          setCheckBoxValue(std::move(argSetter)) {}

    const std::type_info& ViewType() const override;
    bool Interactable() const override { return true; }

    Callback<bool()> getCheckBoxValue;
    Callback<void(bool)> setCheckBoxValue;  // only told of another value than the getter's
    bool displayAsRadioButton = false;
};

class QDZListViewEntryModelToggleGroup : public QDZListViewEntryModelSettingBase {
public:
    QDZListViewEntryModelToggleGroup(std::string argID, std::string argName, std::vector<std::string> argOptions,
                                     Callback<int()> argGetter, Callback<void(int)> argSetter)
        : QDZListViewEntryModelSettingBase(std::move(argID), std::move(argName)),
          multiSelectionOptions(std::move(argOptions)),
          getSelection(std::move(argGetter)),
          setSelection(std::move(argSetter)) {}

    const std::type_info& ViewType() const override;
    bool Interactable() const override { return false; }  // its options can

    std::vector<std::string> multiSelectionOptions;  // two at least; read once
    Callback<int()> getSelection;
    Callback<void(int)> setSelection;  // only told of another option than the getter's
};

// Room between two entries.
class KRTListViewEntryModelSpacer : public QDZListViewEntryModelBase {
public:
    KRTListViewEntryModelSpacer() : QDZListViewEntryModelBase({}) {}

    const std::type_info& ViewType() const override;
};

}  // namespace QDZ
