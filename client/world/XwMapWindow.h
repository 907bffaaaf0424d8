// The map: one page for the present area, one for the whole world.
#pragma once
#include <map>

#include "XwUIWindow.h"
#include "scene_players.h"

class KitSprite;
class KitToggle;
class KitWidget;
class SpecialPetInfo;
class XwSceneNpcInfo;
class XwTaskMapItem;
class XwTransmitPoint;

class XwMapWindow : public XwUIWindow {
public:
    static inline Ref<XwMapWindow> Instance;
    static Ref<XwMapWindow> GulidWarCreate();  // opens it on the page of the world
    static void CloseWindow();
    bool CanCapture(int enemyId) const;  // some creatures can be caught only so often
    void OpenMapCity();
    void OpenHandBook();
    void AreaHandBookWindow();
    void SetGuldWarTime(int seconds);
    int m_gulidOverTime = 0;                   // seconds left of the guild war
    float ScaleX() const { return m_ScaleX; }  // units a tile
    float ScaleY() const { return m_ScaleY; }

private:
    float m_ScaleX = 0, m_ScaleY = 0;

    XW_TEMPLATE(XwMapWindow, XwUIWindow)
};
