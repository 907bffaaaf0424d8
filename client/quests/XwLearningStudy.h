// The page about the study books: the move that each book teaches, and the creatures that can learn it.
#pragma once
#include "Component.h"
#include "item_tables.h"

class KitGrid;
class KitInput;
class KitLabel;
class KitScroll;
class KitSprite;
class KitToggle;
class XwUIItemBaseSlot;

class XwStudyItem : public Component {
public:
    void Show(const XwLocalItemInfo& book);
    int m_itemId = 0;
    Ref<KitToggle> m_toggle;

private:
    Ref<KitLabel> m_name;
    XW_TEMPLATE(XwStudyItem, Component, m_toggle, m_name)
};

class XwLearningStudy : public Component {
protected:
    void Created() override;
    void Enabled() override;  // refreshes the page, since a creature may have learnt something meanwhile

private:
    using Books = std::vector<const XwLocalItemInfo*>;
    void SetList(const Books& books);
    void SetLeftUIData();
    int& Chosen() { return m_isFindStyle ? m_findItemIds : m_oldItemId; }
    void OnClickItem(Object& row);
    void OnClickFind();
    void OnClickBack();

    Books m_studyItemInfo;
    bool m_isFindStyle = false;              // the list shows the results of a search
    int m_oldItemId = 0, m_findItemIds = 0;  // selected in the full list, and in the results
    Ref<KitInput> m_UIInput;
    Ref<Object> m_find, m_back, m_facts, m_nobody;
    Ref<KitGrid> m_rows, m_learners;
    Ref<KitScroll> m_scroll;
    Ref<XwUIItemBaseSlot> m_icon;
    Ref<KitLabel> m_name, m_count, m_power, m_class, m_hitRate, m_pp, m_element, m_desc;
    Ref<KitSprite> m_badge;
    XW_TEMPLATE(XwLearningStudy, Component, m_UIInput, m_find, m_back, m_facts, m_nobody, m_rows, m_learners, m_scroll,
                m_icon, m_name, m_count, m_power, m_class, m_hitRate, m_pp, m_element, m_desc, m_badge, OnClickItem,
                OnClickFind, OnClickBack)
};
