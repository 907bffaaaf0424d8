#include "XwCharacterEntity.h"
#include "XwCharacteristicMgr.h"
#include "XwGameUtils.h"

Ref<XwCharacterBuffer> XwCharacterEntity::AddBufferDynamic(int type, int turns, const Ref<XwCharacterEntity>& creator,
                                                           float rate, float value, bool ignoreFullMetalBody,
                                                           bool checkCharacteristic, int triggedType) {
    XwCharacterProfBuffInfo record;
    record.m_hitRate = rate;
    record.m_durationTurn = turns;
    record.m_buffType = type;
    record.m_buffValue = value;
    record.m_actionType = triggedType;
    if (rate != 1 && !XwGameUtils::ProbabilityHappend(rate)) return nullptr;
    if (checkCharacteristic &&
        XwCharacteristicMgr::PreAddBuffCharacteristicProc(record, creator, *this, 0, ignoreFullMetalBody))
        return nullptr;
    return AddBufferInner(XwCharacterBuffer::Info::Create(record), creator);
}

Ref<XwCharacterBuffer> XwCharacterEntity::AddBufferInner(const XwCharacterBuffer::Info& info,
                                                         const Ref<XwCharacterEntity>& creator, int /*skillPower*/) {
    if (const auto present = FindBuffer(info.m_buffType, info.m_id)) {
        present->RestartBuff(info, creator);
        return present;
    }
    XwCharacterBuffer& buffer = XwCharacterBuffer::Make(GetObject(), info.m_buffType);
    buffer.SetInfo(this, info, creator);
    m_buffList.push_back(buffer);
    return buffer;
}
