#pragma once
#include "game/interaction/building/BuildingManager.h"
#include "game/ui/widgets/SimpleButton.h"
#include "game/windows/building/BuildingReceipts.h"

namespace windows {

class BubbleTip;

// Floats over the piece at hand, and says what can be done with it.
class BuildingControls : public View, public ui::IUnsubscribe
{
public:
    struct Clicks
    {
        Handler<> onBuild, onRotate, onCancel, onDestroy, onUpgrade;
        // While they can't be used.
        Handler<const player::BuildBlueprintAsset&> onDisableBuild;
        Handler<interaction::BrickBase&> onDisableDestroy, onDisableUpgrade;
    };
    // Nothing is chosen yet.
    void Show(interaction::BuildingManager& buildingManager);
    void Hide();
    void Subscribe(const Clicks& clicks);
    void UnsubscribeAll() override;
    // Without a recipe and a piece there is nothing to do. `isNext`: it follows the one that was just built, and its buttons stay under the finger.
    void Set(const player::BuildBlueprintAsset* blueprint, Ref<interaction::BrickBase> brick, bool isNext = false);
    // Where on the screen it belongs then, in pixels: below them, where the first one of its row stood.
    Vector2 PlaceInRow() const { return row ? row->piece : Vector2{}; }

    // Over the buttons, until something else is chosen or done.
    void Explain(const char* key, const std::string& detail = "", const std::string& more = "");
    // Nothing keeps him from it.
    void Advise(const char* key, const std::string& detail = "");
    // It isn't where the last touch was, for that reason.
    void ExplainElsewhere(const char* reason);
    // It was touched, which doesn't build it yet.
    void ExplainButton();

    Ref<Label> labelSelected, labelBuild, labelReason, labelUpgrade;
    Ref<BubbleTip> tip;                                          // from its name to a piece that lies above the buttons
    Ref<SceneObject> panelReason;                                // why something can't be done with it, or shouldn't
    Ref<ui::SimpleButton> btnBuild, btnRotate, btnCancel, btnDestroy, btnUpgrade;
    Ref<SceneObject> upgradeReceiptPanel;                        // what it can become
    std::vector<Ref<BuildIngredientItem>> componentsList;        // what that takes

private:
    void Update() override { UpdatePosition(); }
    void UpdatePosition();
    Vector2 PlaceOver(const Box& body) const;
    std::vector<Area> WhatFramesThem() const;
    void PointAt(const Area& piece);
    // Until he moves the view, or the piece lies below them.
    bool StaysInRow(const Area& piece);
    void DrawUpgrade();
    // It lights up, and the one before no longer.
    void PointOut(Ref<interaction::BrickBase> other);
    // What he would then lack for something else, below what it takes later.
    void WarnOfCosts(const std::string& later);
    void ExplainPlace();
    // For what comes back when it is removed, below what is said already.
    void ExplainNoRoom(const std::string& before);
    bool CanBuild() const;
    void OnDisableBuildClick() { if (_blueprint) clicks.onDisableBuild(*_blueprint); }
    void OnDestroyDisableClick();
    void OnDisableUpgradeClick() { if (_brick) clicks.onDisableUpgrade(*_brick); }

    struct Row
    {
        Vector2 buttons, piece;                                  // the middle of their lower edge, on the canvas; in pixels
        double since;                                            // the last piece came
        std::optional<Vector2> rest;                             // where the view has left that piece, in pixels
    };

    Clicks clicks;
    std::optional<Row> row;                                      // while one piece after another is built
    Vector2 place;                                               // on the canvas
    Vector3 ground;                                              // that the piece stood on
    Vector2 groundSeen;                                          // on the canvas: it glides there, and they with it
    double cameAt = 0;                                           // when they came there
    const player::BuildBlueprintAsset* _blueprint = nullptr;
    Ref<interaction::BrickBase> _brick, meant;
    Ref<interaction::BuildingManager> _buildingManager;
};

}
