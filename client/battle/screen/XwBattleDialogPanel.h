// The battle report, with the newest line at the bottom. XwGameUtils::ShowBattleTips adds lines.
#pragma once
#include "Component.h"

class KitLabel;
class KitSprite;
class KitTweenPosition;
class XwCharacterEntity;
class XwEndlessScrollView;

class XwBattleDialogPanel : public Component {
public:
    struct XwBattleReport {
        std::string mSpriteName;  // model of the creature whose portrait is shown, or DEFAULT_ICON
        std::string mContent;
    };
    static constexpr const char* DEFAULT_ICON = "default_info_icon";

protected:
    void Created() override;

private:
    void UpdateDialog(const std::string& content, const Ref<XwCharacterEntity>& entity);
    Ref<Object> MakeRow(Object& row, int line);

    static constexpr int m_onePageShowLine = 3, m_initRowLine = 5;
    std::vector<XwBattleReport> m_dialogList;
    Ref<XwEndlessScrollView> m_endlessReport;
    bool m_isRefresh = false;  // the newest line has not slid in yet
    XW_TEMPLATE(XwBattleDialogPanel, Component)
};

class XwBattleReportInfoItem : public Component {
public:
    void Show(const XwBattleDialogPanel::XwBattleReport& report, bool isNewest);
    void SlideIn();

protected:
    void OnClickBg();

private:
    Ref<KitSprite> m_bg, m_spriteIcon;
    Ref<KitLabel> m_content;
    Ref<KitTweenPosition> m_tweenPosition;
    XW_TEMPLATE(XwBattleReportInfoItem, Component, m_bg, m_spriteIcon, m_content, m_tweenPosition, OnClickBg)
};
