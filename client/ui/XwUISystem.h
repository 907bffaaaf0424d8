// The named UIs, feature windows that are opened by name, and the popups above them.
//
//     XwUISystem::Instance->ShowUI("XwMailbox");
//
// The engine makes objects: Make("Windows/XwItemIcon", parent), Copy(original, parent); and moves them: KitTween.h.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "Component.h"
#include "XwBaseUIMgr.h"

class KitTexture;

class XwUISystem : public Component {
public:
    static inline Ref<XwUISystem> Instance;
    Ref<Object> parentTran;  // windows and popups stand below it

    // ---- Named UIs; the name is also that of the template in Windows/
    void ShowUI(const std::string& uiName);   // loads and opens it; the player is told when he may not yet
    void OpenUI(const std::string& uiName);   // shows a hidden one again
    void CloseUI(const std::string& uiName);  // hides it
    void DelUI(const std::string& uiName);    // destroys it
    bool IsOpen(const std::string& uiName) const;
    Ref<Object> GetUI(const std::string& uiName) const;  // hidden ones too
    void BackStart();                                    // closes what the main screen opens
    template <class T>
    static T& Mgr() {  // the one manager of this class
        return static_cast<T&>(Instance->GetMgr({typeid(T), []() -> XwBaseUIMgr* { return new T; }}));
    }

    // ---- Popups: small windows above the present one. Only the newest is visible.
    Ref<Object> ShowPopUpWindow(const std::string& name, const Ref<Object>& parent);
    Ref<Object> GetPopUpObj(const std::string& name) const;
    void ClosePopUpWindow(const std::string& name);

    static void SetAbTxture(const Ref<KitTexture>& texture, const std::string& name);  // a banner, or the common one

    // In the source of a window that isn't open for everybody: why not, or an empty text.
    //     static const XwUISystem::Gate s_gate("XwShop", [] { return IsClosed() ? Text("FUNC_NOT_OPEN") : ""; });
    struct Gate {
        Gate(const char* uiName, std::string (*refuse)());
    };

    void ClearSystemData();  // at the login scene: forgets all named UIs and popups
    void ResetData();        // forgets what belonged to the last player

protected:
    void Created() override;

private:
    struct NamedUI {
        Ref<Object> object;
        bool open = false;
    };
    struct PopUp {
        std::string name;
        Ref<Object> object;
    };
    XwBaseUIMgr& GetMgr(const XwUIManagerMaker& maker);
    XwBaseUIMgr* FindMgr(const std::string& uiName) const;
    void CloseAllUI();

    std::map<std::string, NamedUI> uiObjs;
    std::map<std::type_index, std::unique_ptr<XwBaseUIMgr>> uiMgrs;
    std::vector<PopUp> m_popups;  // the newest last

    XW_TEMPLATE(XwUISystem, Component)
};
