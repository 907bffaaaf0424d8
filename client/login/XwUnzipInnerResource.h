// Unpacks the resources from the application's package when a version is started for the first time.
#pragma once
#include <atomic>
#include <memory>

#include "Callback.h"
#include "Component.h"

class FileWork;
class KitLabel;
class KitProgress;

class XwUnzipInnerResource : public Component {
public:
    Callback<> mOnUnzipFinished;  // everything is unpacked

protected:
    void Started() override;
    void Disabled() override;
    void Destroyed() override;

private:
    void Begin();
    void UpdateProgress();

    std::atomic<bool> m_isCopying = true;  // copying the archive out of the package; unpacking comes after it
    std::unique_ptr<FileWork> m_work;
    double mPreUnzipPercent = 0;  // rises slowly while the archive is copied, so that the bar always moves
    Ref<KitLabel> mPercentLabel, mSliderPercent;
    Ref<KitProgress> mSlider;
    XW_TEMPLATE(XwUnzipInnerResource, Component, mPercentLabel, mSliderPercent, mSlider)
};
