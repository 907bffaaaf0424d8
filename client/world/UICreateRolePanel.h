// Avatar creation: a new player chooses an avatar and a name. Four avatars stand on a small map. The selected one walks
// to the middle and, once the server has accepted the name, out into the world.
#pragma once
#include "Component.h"
#include "scene_players.h"

class KitInput;
class KitLabel;
class UICreateRolePanel;
class XwNpcControllerBase;

class UIRoleInfoPanel : public Component {  // the card of one avatar
public:
    void F_SetMode(UICreateRolePanel& panel, int role, const XwLocalCreateRole& info);
    void F_SetSelectState(bool selected);
    void OnClickBtn();

private:
    int m_role = 0;
    Ref<UICreateRolePanel> m_panel;
    Ref<KitLabel> m_characterName, m_Info;
    Ref<Object> m_chosen, m_button;
    XW_TEMPLATE(UIRoleInfoPanel, Component, m_characterName, m_Info, m_chosen, m_button, OnClickBtn)
};

class UICreateRolePanel : public Component {
public:
    static inline Ref<UICreateRolePanel> v_Instance;  // null unless this panel is open
    bool v_IsCraeteRole = false;                      // the avatar was requested, so the next SceneSC is for this panel
    void F_RoleWalkToStart(const SceneSC& sceneMsg);

    void OnClickSelectRole(int role);  // a second click deselects it
    void OnClickMakeOKBtn();
    void OnClickRandPlayerName();

protected:
    void Created() override;
    void Started() override;
    void Destroyed() override;

private:
    void LoadMap();
    void CreateRole();
    void OnClickFirstRole();
    void WalkTo(int role, Vec3 place);
    void OnArrived(int role);
    void WalkOut();
    void WalkToDown();
    void OnRefused();

    static constexpr int NOBODY = -1;
    struct Figure {
        Ref<XwNpcControllerBase> figure;
        int walks = 0;  // number of walks started
    };
    std::vector<Figure> m_figures;  // one for each card
    int m_selected = NOBODY;
    bool m_IsMoveToMiddle = false, m_IsSceneReady = false;
    SceneSC m_SceneSC;
    Ref<Object> m_RootObj, m_Parent, m_EffectObj;
    Ref<KitInput> m_playerCInput;
    Refs<UIRoleInfoPanel> m_cards;
    XW_TEMPLATE(UICreateRolePanel, Component, m_RootObj, m_Parent, m_EffectObj, m_playerCInput, m_cards,
                OnClickMakeOKBtn, OnClickRandPlayerName)
};
