#include "XwUIPetNameFixed.h"

#include "ResourceMgr.h"
#include "WindowKit.h"
#include "XwCharacterDataMgr.h"
#include "XwFunctionOpenDataMgr.h"
#include "XwUnasked.h"
#include "creature.h"

XW_COMPONENT(XwUIPetNameFixed)

static bool IsNameForced() {
    return XwFunctionOpenDataMgr::IsFuncOpen(XwFunctionOpenDataMgr::FuncType::E_FORCE_RENAME_CHARACTER);
}

void XwUIPetNameFixed::F_Create(CreatureId id, const std::string& petName, const std::string& titleName,
                                const std::string& buttonLeftName, const std::string& buttonRightName) {
    const Ref<Object> made = ResourceMgr::CreateUiPrefab("ModifyNameFrame");
    if (!made) return;
    const auto orDefault = [](const std::string& text, const char* key) { return text.empty() ? Text(key) : text; };
    const auto dialog = made->Get<XwUIPetNameFixed>();
    dialog->m_Id = id;
    dialog->m_oldName = petName;
    dialog->m_LabelInput->SetText(petName);
    dialog->m_LabelInput->Focus();
    dialog->m_TitleLabel->SetText(orDefault(titleName, "PET_NAME_TITLE"));
    dialog->m_cancelButton->GetBelow<KitLabel>()->SetText(orDefault(buttonLeftName, "CANCEL"));
    dialog->m_confirmButton->GetBelow<KitLabel>()->SetText(orDefault(buttonRightName, "CONFIRM"));
    if (!IsNameForced()) return;
    SetActive(dialog->m_cancelButton, false);
    dialog->m_confirmButton->SetLocalPosition({0, dialog->m_confirmButton->GetLocalPosition().y, 0});
}

void XwUIPetNameFixed::ForceRenameProc(const Card& cardInfo, bool useCardsName) {
    if (!IsNameForced() || !XwUnasked::m_isTutorialIdle) return;
    const auto species = XwCharacterDataMgr::GetLocalCharacter(cardInfo.cardId);
    const std::string name = useCardsName && !cardInfo.name.empty() ? cardInfo.name : species ? species->m_name : "";
    if (!name.empty()) F_Create(cardInfo.id, name);
}

void XwUIPetNameFixed::Created() {
    OnReply(CardChangeNameSC::MESSAGE, &XwUIPetNameFixed::F_OnClose);  // stays open if the name is refused
}

void XwUIPetNameFixed::F_OnClose() { Destroy(GetObject()); }

void XwUIPetNameFixed::OnConfirmButton() {
    const std::string name = m_LabelInput->GetText();
    if (name == m_oldName) return F_OnClose();
    if (name.empty()) return XwPopupWindow::ShowPopupWindow(Text("PET_NAME_NULL"));
    HttpMgr::HttpCmdWaitingRequest(CardChangeNameCS{.cardId = m_Id, .newName = name});
}
