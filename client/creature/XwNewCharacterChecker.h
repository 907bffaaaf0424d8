// Base class of windows for developers that list content of the game and show a large figure of the chosen entry,
// initially the first one. Dragging turns the figure, and buttons play its animations.
#pragma once
#include "XwUIWindow.h"

class KitBox;
class KitGrid;
class KitInput;
class KitLabel;
class KitSprite;
class XwEndlessScrollView;

class XwContentChecker : public XwUIWindow {
protected:
    struct Entry {
        int id;
        std::string name, model, about;
    };
    virtual std::vector<Entry> GetEntries() const = 0;
    virtual void FillCell(Object& cell, const Entry& entry) = 0;
    virtual Ref<Object> MakeFigure(const Entry&, int /*quarterTurns*/, const Ref<Object>& /*stand*/) { return {}; }
    virtual void Chosen(const Entry&) {}

    void Created() override;
    void OnClickClip(Object& button);
    void OnClickSearch();  // by id, or by part of the name or model

    Ref<Object> m_listRoot, m_avatarRootTrans;
    Ref<KitInput> m_searchInput;
    Ref<KitBox> m_avatarDragBox;
    Ref<KitLabel> m_nameLabel, m_aboutLabel;
    Ref<KitGrid> m_clips;

private:
    void Choose(size_t index);
    void Turn(float degrees);
    void ShowFigure();

    std::vector<Entry> m_entries;
    size_t m_chosen = 0;
    float m_angle = 0;
    Ref<Object> m_currAvatar;
    Ref<XwEndlessScrollView> m_list;
    XW_TEMPLATE(XwContentChecker, XwUIWindow, m_listRoot, m_avatarRootTrans, m_searchInput, m_avatarDragBox,
                m_nameLabel, m_aboutLabel, m_clips, OnClickClip, OnClickSearch)
};

// Lists all species. The chat opens it for "/showpet".
class XwNewCharacterChecker : public XwContentChecker {
public:
    static Ref<Object> Create();  // null if the window stack refuses it

protected:
    std::vector<Entry> GetEntries() const override;
    void FillCell(Object& cell, const Entry& entry) override;
    Ref<Object> MakeFigure(const Entry& entry, int quarterTurns, const Ref<Object>& stand) override;
    XW_TEMPLATE(XwNewCharacterChecker, XwContentChecker)
};
