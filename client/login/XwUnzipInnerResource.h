// On the first start of a version the resources are unpacked from the application's own package.
#pragma once
#include <memory>

#include "Callback.h"
#include "Component.h"

class KitLabel;
class KitProgress;

class XwUnzipInnerResource : public Component {
public:
    Callback<> mOnUnzipFinished;  // all is in its place

protected:
    void Started() override;
    void Disabled() override;
    void Destroyed() override;

private:
    void UpdateProgress();

    struct Work;
    std::shared_ptr<Work> m_work;
    double mPreUnzipPercent = 0;  // shown while the archive is copied
    Ref<KitLabel> mPercentLabel, mSliderPercent;
    Ref<KitProgress> mSlider;
    XW_TEMPLATE(XwUnzipInnerResource, Component, mPercentLabel, mSliderPercent, mSlider)
};
