#include "XwCharacterBuffer.h"

XW_COMPONENT(XwCharacterBuffer)

bool XwCharacterBuffer::DoBufferActionBeforeSkill(XwSkillInfo&, std::string&) {
    return m_info.m_buffType != BuffType::Stiff;
}

XwCharacterBuffer::Info XwCharacterBuffer::Info::Create(const XwCharacterProfBuffInfo& data) {
    Info info{data};
    if (info.m_durationTurn == -1 || info.m_durationTurn == -2) info.m_durationTurn = WHOLE_BATTLE;
    return info;
}
