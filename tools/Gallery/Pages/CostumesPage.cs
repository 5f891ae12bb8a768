/*
 * Joins the sample player, then posts a callback to the frame loop that reads the skin table and
 * gives each skin a section of its own. Present fills that section with four widgets side by side,
 * made through its local Put.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.Skins;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.Zarkona.Gallery;

/// <summary>Each hero that has a costume, as it comes and then dressed up: on a card, as a face and as a figure.</summary>
static class CostumesPage
{
    [Scene("gallery/costumes"), Exhibit("Costumes", "Same hero, other trousers", "Nav_Heroes", Tone.Blue)]
    static void Show()
    {
        var page = new Page("Costumes");
        SamplePlayer.Join();
        FrameLoop.Post(() =>
        {
            foreach (var skin in StaticDataService.GetInstanceModel<SkinDataModel>()!.data.Values)
                Present(page.Section(skin.skinName, 440), skin);
        });
    }

    static void Present(RectTransform room, SkinData skin)
    {
        // T has to be the widget that type stands for, since the result is used without a null
        // check.
        T Put<T>(ObjectType type, float x, float width, float height) where T : class =>
            Build.Anchor(room, type, width, height).Place(x, 0).AddOrGetChild<T>()!;
        // Both heroes are created with the same 7, so the two differ by the costume alone.
        var dressed = PlayerUnitData.Create(skin.starUnitDataId, 7, skin.skinId)!;
        Put<UIUnit>(ObjectType.Unit, -500, CardTemplates.Width, CardTemplates.Height).SetPlayerUnit(PlayerUnitData.Create(skin.starUnitDataId, 7, "")!);
        Put<UIUnitSkin>(ObjectType.UnitSkin, -160, CardTemplates.Width, CardTemplates.Height).Initialize(skin.starUnitDataId, skin.skinId);
        Put<UIUnitSkin>(ObjectType.UnitSkinSmall, 140, 208, 208).Initialize(skin.starUnitDataId, skin.skinId);
        Put<UIUnit>(ObjectType.HeroFullFigure, 470, 380, 416).SetPlayerUnit(dressed);
    }
}
