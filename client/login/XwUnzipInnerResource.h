// On the first start of a version the resources are unpacked from the application's own package.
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
    Callback<> mOnUnzipFinished;  // all is in its place

protected:
    void Started() override;
    void Disabled() override;
    void Destroyed() override;

private:
    void Begin();
    void UpdateProgress();

    std::atomic<bool> m_isCopying = true;  // out of the package; unpacking comes after it
    std::unique_ptr<FileWork> m_work;
    double mPreUnzipPercent = 0;  // creeps on while the archive is copied
    Ref<KitLabel> mPercentLabel, mSliderPercent;
    Ref<KitProgress> mSlider;
    XW_TEMPLATE(XwUnzipInnerResource, Component, mPercentLabel, mSliderPercent, mSlider)
};
