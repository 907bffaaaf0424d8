#include "XwFriendRedPoint.h"

#include "Engine.h"
#include "Messenger.h"
#include "Settings.h"
#include "Template.h"
#include "XwGlobalConst.h"

XW_COMPONENT(XwFriendRedPoint)

void XwFriendRedPoint::Created() {
    Messenger::AddListener(XwMacro::SOCIAL_RED_POINT, this, &XwFriendRedPoint::HandleRedPointShow);
    HandleRedPointShow(Settings::GetInt(XwPerferKeys::SocalKeyRedPoint));
}
void XwFriendRedPoint::HandleRedPointShow(int show) { SetActive(m_redPoint, show != 0); }
