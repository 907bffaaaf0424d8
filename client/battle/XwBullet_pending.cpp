#include "Pending.h"
#include "XwBullet.h"

// clang-format off
[[gnu::weak]] int XwBullet::GetOwnerEntityCharacteristic() const { return PENDING(); }
[[gnu::weak]] void XwBullet::BulletDamgeResult(float) { PENDING(); }
[[gnu::weak]] void XwBullet::BulletDoThorns(float) { PENDING(); }
[[gnu::weak]] Vec3 XwBulletManager::GetBulletOffset(const std::string&, const rec::List<XwCharacterEffectPositionInfo>&) { return PENDING(); }
