#pragma once

#include "platform/draw/image.h"
#include "platform/text/label.h"
#include "screens/menus/list_view_entry_models.h"
#include "screens/menus/list_view_section.h"
#include "ui/badge.h"
#include "ui/long_press_button.h"
#include "ui/toggle_group.h"

#include <memory>

namespace QDZ {

// A row of a list menu, which shows an entry in one layout.
class QDZListViewEntryBase : public Component {
public:
    const std::shared_ptr<QDZListViewEntryModelBase>& DataModel() const { return dataModel; }
    void PopulateWithData(std::shared_ptr<QDZListViewEntryModelBase> argModel) {
        dataModel = std::move(argModel);
        Refresh();
    }
    virtual void Refresh() = 0;  // updates the row from the entry

    virtual void AddBadgeToButton(const Template<KRTBadge>& /*argBadge*/, int /*argCount*/) {}
    virtual void RemoveBadgeFromButton() {}

    virtual void SetLineVisible(bool /*argIsVisible*/) {}  // the line below the row

private:
    std::shared_ptr<QDZListViewEntryModelBase> dataModel;
};

template <typename TModel>
class QDZListViewEntryViewBase : public QDZListViewEntryBase {
public:
    void Refresh() final {
        if (auto* model = dynamic_cast<TModel*>(DataModel().get())) Show(*model);
    }

protected:
    virtual void Show(TModel& argModel) = 0;
    TModel& Model() const { return static_cast<TModel&>(*DataModel()); }
};

// The parts that all rows with a name have. Each type of row adds its own.
struct QDZListViewSettingRowParts {
    Ref<Label> nameLabel;
    Ref<Label> descriptionLabel = {};
    Ref<KRTLongPressButton> button = {};  // the whole row
    Ref<Node> line = {};
};

// The behaviour that all rows with a name have in common.
class QDZListViewSettingRow {
public:
    explicit QDZListViewSettingRow(const QDZListViewSettingRowParts& argParts) : parts(argParts) {}

    void Show(const QDZListViewEntryModelSettingBase& argModel) const;
    void AddBadge(const Template<KRTBadge>& argBadge, int argCount) const;
    void RemoveBadge() const;

    const QDZListViewSettingRowParts parts;
};

template <typename TSettingModel>
class QDZListViewEntryViewSettingBase : public QDZListViewEntryViewBase<TSettingModel> {
public:
    explicit QDZListViewEntryViewSettingBase(const QDZListViewSettingRowParts& argParts) : row(argParts) {}

    void AddBadgeToButton(const Template<KRTBadge>& argBadge, int argCount) override {
        row.AddBadge(argBadge, argCount);
    }
    void RemoveBadgeFromButton() override { row.RemoveBadge(); }
    void SetLineVisible(bool argIsVisible) override {
        if (row.parts.line) row.parts.line->SetActive(argIsVisible);
    }

protected:
    void Wake() override {
        if (!row.parts.button) return;
        row.parts.button->onClick.Add({this, [this] { HandlePressed(); }});
        row.parts.button->onLongPress.Add({this, [this] { HandleLongPressed(); }});
    }
    void Show(TSettingModel& argModel) override { row.Show(argModel); }
    virtual void HandlePressed() { this->Model().onSelected(); }
    virtual void HandleLongPressed() { this->Model().onLongPressed(); }

    const QDZListViewSettingRow row;
};

class QDZListViewEntryViewLink : public QDZListViewEntryViewSettingBase<QDZListViewEntryModelLink> {
public:
    struct Parts {
        QDZListViewSettingRowParts row;
        Ref<Image> icon = {};
        Ref<Node> arrow = {};  // shows that the row opens something
    };

    explicit QDZListViewEntryViewLink(const Parts& argParts)
        : QDZListViewEntryViewSettingBase(argParts.row), icon(argParts.icon), arrow(argParts.arrow) {}

protected:
    void Show(QDZListViewEntryModelLink& argModel) override;

private:
    Ref<Image> icon;
    Ref<Node> arrow;
};

class QDZListViewEntryViewStat : public QDZListViewEntryViewSettingBase<QDZListViewEntryModelStat> {
public:
    struct Parts {
        QDZListViewSettingRowParts row;
        Ref<Label> statLabel;
    };

    explicit QDZListViewEntryViewStat(const Parts& argParts)
        : QDZListViewEntryViewSettingBase(argParts.row), statLabel(argParts.statLabel) {}

protected:
    void Show(QDZListViewEntryModelStat& argModel) override;

private:
    Ref<Label> statLabel;
};

class QDZListViewEntryViewToggle : public QDZListViewEntryViewSettingBase<QDZListViewEntryModelToggle> {
public:
    struct Parts {
        QDZListViewSettingRowParts row;
        Ref<Toggle> checkBox;
        Ref<Toggle> radioCheckBox;  // only one of the two is visible
    };

    explicit QDZListViewEntryViewToggle(const Parts& argParts)
        : QDZListViewEntryViewSettingBase(argParts.row),
          checkBox(argParts.checkBox),
          radioCheckBox(argParts.radioCheckBox) {}

protected:
    void Wake() override;
    void Show(QDZListViewEntryModelToggle& argModel) override;
    void HandlePressed() override;

private:
    Toggle& ShownBox() const { return Model().displayAsRadioButton ? *radioCheckBox : *checkBox; }
    void OnCheckBoxValueChanged(bool argIsOn);

    Ref<Toggle> checkBox, radioCheckBox;
};

class QDZListViewEntryViewToggleGroup : public QDZListViewEntryViewSettingBase<QDZListViewEntryModelToggleGroup> {
public:
    struct Parts {
        QDZListViewSettingRowParts row;
        Ref<KRTToggleGroup> toggleGroup;
        int minWidthInToggles = 3;
        float wideOptionWidth = 0.0f;  // width of all options if one is too long for the usual width
    };

    explicit QDZListViewEntryViewToggleGroup(const Parts& argParts)
        : QDZListViewEntryViewSettingBase(argParts.row), parts(argParts) {}

protected:
    void Show(QDZListViewEntryModelToggleGroup& argModel) override;

private:
    void OnMultiSelectionValueChanged(int argIndex);
    void FitOptions(int argCount) const;

    Parts parts;
};

class QDZListViewEntryViewHeader : public QDZListViewEntryViewBase<QDZListViewEntryModelHeader> {
public:
    struct Parts {
        Ref<Label> headerLabel;
        Ref<Node> arrow;
        Ref<Button> button;
    };

    explicit QDZListViewEntryViewHeader(const Parts& argParts) : parts(argParts) {}

    // Both have no effect if the section cannot be collapsed, or while it is moving.
    void ToggleCollapsibleContainer();
    void SetCollapsibleContainerState(bool argCollapse);
    QDZListViewCollapsibleContainer* Container() const { return container.Get(); }

protected:
    void Wake() override;
    void Show(QDZListViewEntryModelHeader& argModel) override;

private:
    void SetContainerState(bool argCollapse, bool argInstant);

    Parts parts;
    Ref<QDZListViewCollapsibleContainer> container;  // created when it is first needed
};

class QDZListViewEntryViewSpacer : public QDZListViewEntryViewBase<KRTListViewEntryModelSpacer> {
protected:
    void Show(KRTListViewEntryModelSpacer&) override {}
};

}  // namespace QDZ
