// Shows received items as lines that float up: picture, name in the colour of its quality, amount.
//
//     XwComeResourceWindow::AddTipContent(XwItemDataMgr::GetItemNameByQuality(id) + " 5", id);
#pragma once
#include <deque>
#include <string>
#include <vector>

#include "Component.h"

class XwComeResourceWindow : public Component {
public:
    static void AddTipContent(const std::string& content, int propertyId);  // shows no picture if the item is unknown
    static void AddTipContent(const std::vector<std::string>& contents, const std::vector<int>& propertyIds);
    static void Hide();
    static void CleanTips();  // removes the visible lines, but not the waiting ones

protected:
    void Created() override;
    void Enabled() override;

private:
    struct Tip {
        std::string content;
        int propertyId;
    };
    Routine ComeUpTips();
    void Show(const Tip& tip);

    static inline Ref<XwComeResourceWindow> m_self;
    std::deque<Tip> m_waiting;
    Ref<Object> m_tipsNode;
    XW_TEMPLATE(XwComeResourceWindow, Component, m_tipsNode)
};
