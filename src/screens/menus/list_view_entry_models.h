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

// The model of one row in a list menu: its text, the source of its value, and the action for a press. All layouts of
// the menu share it, and read it again whenever they are shown.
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

    std::string ID;  // chosen by the caller
};

using QDZListViewEntries = std::vector<std::shared_ptr<QDZListViewEntryModelBase>>;

template <typename Model, typename... Args>
std::shared_ptr<Model> ListEntry(Args&&... argArgs) {
    return std::make_shared<Model>(std::forward<Args>(argArgs)...);
}

// Begins a section, which ends at the next header and can be collapsed.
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
    Callback<void(bool)> collapsibleStatusChanged;  // called with true if it is now collapsed
};

// Base class of all entries with a name.
class QDZListViewEntryModelSettingBase : public QDZListViewEntryModelBase {
public:
    QDZListViewEntryModelSettingBase(std::string argID, std::string argName, Action argOnSelected = nullptr)
        : QDZListViewEntryModelBase(std::move(argID)), name(std::move(argName)), onSelected(std::move(argOnSelected)) {}

    virtual bool Interactable() const = 0;  // true if the row itself can be pressed
    bool IsUnavailable() const { return isAvailable && !isAvailable(); }

    std::string name;
    std::string description;  // may be empty
    Action onSelected;
    Action onLongPressed;
    Callback<bool()> isAvailable;  // while it returns false, the row is disabled; null for always available
};

class QDZListViewEntryModelLink : public QDZListViewEntryModelSettingBase {
public:
    using QDZListViewEntryModelSettingBase::QDZListViewEntryModelSettingBase;

    const std::type_info& ViewType() const override;
    bool Interactable() const override { return true; }

    Picture icon;  // before the name; optional
};

// A name and a value, which is formatted for the current language.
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
    Callback<void(bool)> setCheckBoxValue;  // called only if the value differs from the getter's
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
    bool Interactable() const override { return false; }  // only its options can be pressed

    std::vector<std::string> multiSelectionOptions;  // at least two; read only once
    Callback<int()> getSelection;
    Callback<void(int)> setSelection;  // called only if the option differs from the getter's
};

class KRTListViewEntryModelSpacer : public QDZListViewEntryModelBase {
public:
    KRTListViewEntryModelSpacer() : QDZListViewEntryModelBase({}) {}

    const std::type_info& ViewType() const override;
};

}  // namespace QDZ
