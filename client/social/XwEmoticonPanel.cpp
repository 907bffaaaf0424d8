#include "XwEmoticonPanel.h"

#include <numeric>

#include "WindowKit.h"
#include "XwFaceText.h"
#include "chat.h"

XW_COMPONENT(XwEmoticonPanel)

void XwEmoticonPanel::Created() { m_self = this; }

std::string XwEmoticonPanel::GetSprite(int number) {
    return number >= 1 && number <= XwFaceText::FACES ? "face_" + std::to_string(number - 1) : "";
}

void XwEmoticonPanel::Show() {
    if (!m_self) return;
    if (m_self->itemGrid->GetObject().GetChildCount() == 0) {
        std::vector<int> numbers(XwFaceText::FACES);
        std::iota(numbers.begin(), numbers.end(), 1);
        m_self->itemGrid->Fill<KitSprite>("Chat/FaceButton", numbers, [](KitSprite& button, int number) {
            button.SetSpriteName(GetSprite(number));
            button.GetObject().SetId(number);
        });
    }
    SetActive(m_self->m_panel, !IsActive(m_self->m_panel));
}

bool XwEmoticonPanel::IsOpen() { return m_self && IsActive(m_self->m_panel); }
void XwEmoticonPanel::Close() {
    if (m_self) m_self->Hide();
}
void XwEmoticonPanel::Hide() { SetActive(m_panel, false); }
void XwEmoticonPanel::OnClickFace(int number) {
    Hide();
    HttpMgr::HttpCmdRequest(BubblingCS{.bubblingStr = std::to_string(number)});
}
