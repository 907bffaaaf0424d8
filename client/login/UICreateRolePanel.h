// Where a new player chooses who he is: figures stand on a small map, the chosen one comes to the middle and, once the
// server has taken its name, walks out into the world.
#pragma once
#include "Component.h"
#include "scene_players.h"

class KitCamera;
class KitInput;
class UIRoleInfoPanel;
class XwNpcControllerBase;

class UICreateRolePanel : public Component {
public:
    static inline Ref<UICreateRolePanel> v_Instance;  // none outside the role's creation
    bool v_IsCraeteRole = false;                      // the role is made; its first scene record belongs here
    void F_RoleWalkToStart(const SceneSC& sceneMsg);

    void OnClickMakeOKBtn();
    void OnClickRandPlayerName();
    static int GetNameWidth(const std::string& name);  // a Chinese character counts 2

protected:
    void Created() override;
    void Started() override;
    void Update() override;
    void Destroyed() override;

private:
    struct Role {
        const XwLocalCreateRole* info = nullptr;
        Ref<XwNpcControllerBase> figure;
        Ref<UIRoleInfoPanel> card;
    };
    void LoadMap();
    void CreateRole();
    void OnClickFirstRole();
    void OnClickSelectRole(size_t role);
    void WalkTo(size_t role, Vec3 place);
    void WalkToDown();

    std::vector<Role> m_AllRoleControl;
    int m_selected = -1;  // in m_AllRoleControl
    bool m_IsMoveToMiddle = false, m_IsSceneReady = false;
    SceneSC m_SceneSC;
    Ref<Object> m_RootObj, m_Parent, m_EffectObj;
    Ref<KitCamera> m_Camera;
    Ref<KitInput> m_playerCInput;
    Refs<UIRoleInfoPanel> m_cards;
    XW_TEMPLATE(UICreateRolePanel, Component, m_RootObj, m_Parent, m_EffectObj, m_Camera, m_playerCInput, m_cards,
                OnClickMakeOKBtn, OnClickRandPlayerName)
};
