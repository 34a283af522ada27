#pragma once
#include "engine/canvas/Graphic.h"

/// Shows and hides an element by its alpha: it stays active, so its layout and what lies below it go on.
class ActivieCtrlMono : public Component {
public:
    int defaultAlpha = 1;
    bool interactabel = true, blocksRaycasts = true;  // of the alpha group
    bool raycastTarget = false;                       // of the single picture or text
    bool isSingleGraphics = false;                    // off: the element with all below it
    FIELDS(defaultAlpha, interactabel, blocksRaycasts, raycastTarget, isSingleGraphics)

    void SetActive(bool show);
    bool isActive = false;

    void OnCreated() override { Prepare(); }

private:
    void Prepare();
    bool isPrepared = false;
};

/// Reveals a list of elements some time after it was created.
class WaitFrameShow : public Component {
public:
    std::vector<Ref<ActivieCtrlMono>> activieCtrlMonos;  // those below it, where none are set
    bool isAutoShow = false;
    int autoShowMT = 1000;  // milliseconds
    FIELDS(isAutoShow, autoShowMT)

    void ShowOperaObjs(bool show);

    void OnCreated() override;
    void OnUpdate() override;

private:
    float showTimer = 0;
};
