using System.Numerics;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using ObjectType = Orvane.UI.MetaUI.UIObjectPoolManager.ObjectType;

namespace Orvane.UnitCardCache;

/// <summary>
/// The studio in which cards sit for their pictures: a canvas that only its own camera sees, and that camera is never on.
/// A card takes some frames to come together, so it is seated first and drawn when it is ready.
/// </summary>
public sealed class UnitCardCacheSetup : SceneSingleton<UnitCardCacheSetup>
{
    /// <summary>Room on each side for what stands out of a card: its shadow and its gem.</summary>
    public const int MarginX = 40, MarginY = 28;

    /// <summary>A hero is drawn whole, and one who is still to be found grey and without numbers.</summary>
    public const int HeroElements = ~(int)ItemDisplayElement.Tooltip,
        TemplateElements = (int)(ItemDisplayElement.Border | ItemDisplayElement.Element | ItemDisplayElement.Stars | ItemDisplayElement.Background);

    /// <summary>For numbers and layout to follow; it also keeps pictures apart, so that no two share a frame.</summary>
    const int LeastFrames = 4;

    public Camera renderCamera = null!;

    Canvas canvas = null!;
    UIAnchor anchorCard = null!;
    UIUnitImage? portrait;
    long readyAt;

    public bool IsReady => Time.Frame >= readyAt && portrait?.IsSettled != false;

    /// <summary>A card whose portrait could not be loaded must not be kept like that.</summary>
    public bool IsWhole => portrait?.spriteRenderer.isLoaded == true;

    public static int NextPow2(int n) => (int)BitOperations.RoundUpToPowerOf2((uint)n);

    public static void AddTo(GameObject parent)
    {
        var root = new GameObject("CardStudio", parent.Transform);
        var camera = root.AddComponent<Camera>(static made => (made.Enabled, made.Layers) = (false, LayerMask.None));
        var sheet = GameObject.WithRect("UnitCard", root.Transform).AddComponent<Canvas>(made =>
            (made.FillsStage, made.TakesInput, made.WorldCamera) = (false, false, camera));
        var anchor = Build.Anchor(sheet).Fill(MarginX, MarginY, MarginX, MarginY);
        anchor.animateOnAddChild = false;
        root.AddComponent<UnitCardCacheSetup>(setup => (setup.renderCamera, setup.canvas, setup.anchorCard) = (camera, sheet, anchor));
    }

    public void Seat(IUnit unit, ObjectType poolType, int width, int height)
    {
        Clear();
        canvas.Size(width, height);
        (renderCamera.OrthographicSize, anchorCard.poolObjectType, readyAt) = (height / 2f, poolType, Time.Frame + LeastFrames);
        var element = anchorCard.AddChild();
        if (element?.GetComponent<UIUnit>() is { } card)
        {
            card.SetIUnitData(unit).SetDisplayMode(unit is PlayerUnitData ? HeroElements : TemplateElements);
            card.grayscale?.active = unit is not PlayerUnitData;
        }
        else
            element?.GetComponent<UIUnitSkin>()?.Initialize(unit.GetTemplateId(), unit.GetSkinData()?.skinId);
        portrait = element?.GameObject.GetComponentInChildren<UIUnitImage>();
    }

    /// <summary>None while a part of it could only be drawn blurred; a later frame will do.</summary>
    public Texture? RenderUIUnit(int widthInPixels, int heightInPixels) => renderCamera.RenderLikeWindow(widthInPixels, heightInPixels);

    public void Clear()
    {
        anchorCard.RemoveChild();
        portrait = null;
    }
}
