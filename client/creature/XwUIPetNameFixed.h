// Asks for a creature's name.
//
//     XwUIPetNameFixed::F_Create(card->id, XwCharacterDataMgr::GetNameByCard(*card));
//
// When other listeners receive the reply, the creature's record already has the new name.
#pragma once
#include <string>

#include "Component.h"

class KitInput;
class KitLabel;

class XwUIPetNameFixed : public Component {
public:
    // Empty texts select the defaults.
    static void F_Create(CreatureId id, const std::string& petName, const std::string& titleName = "",
                         const std::string& buttonLeftName = "", const std::string& buttonRightName = "");
    // Called for new creatures. Asks only if players have to name their creatures, and never during a tutorial.
    static void ForceRenameProc(const Card& cardInfo, bool useCardsName);

protected:
    void Created() override;

private:
    void F_OnClose();
    void OnConfirmButton();

    CreatureId m_Id;
    std::string m_oldName;
    Ref<KitLabel> m_TitleLabel;
    Ref<KitInput> m_LabelInput;
    Ref<Object> m_cancelButton, m_confirmButton;
    XW_TEMPLATE(XwUIPetNameFixed, Component, m_TitleLabel, m_LabelInput, m_cancelButton, m_confirmButton, F_OnClose,
                OnConfirmButton)
};
