using Orvane.Engine;
using Orvane.UI;

namespace Orvane;

/// <summary>Lets other objects steer this one: after each frame's updates it reads a number of theirs and writes it here through a curve.</summary>
public sealed partial class SetDrivenKey : Component
{
    /// <param name="curve">For a colour it gives red, and the other three green, blue and opacity. Without one all are flat at 0.</param>
    public sealed class DrivenData(GameObject? driver, DrivenAttr driverAttr, DrivenAttr drivenAttr, Curve? curve = null)
    {
        static readonly Curve flat = Curve.Constant(0);

        public GameObject? driver = driver;
        public DrivenAttr driverAttr = driverAttr, drivenAttr = drivenAttr;
        public Curve curve = curve ?? flat, curve1 = curve ?? flat, curve2 = curve ?? flat, curve3 = curve ?? flat;
    }

    public List<DrivenData> dataList = [];

    public static Color GetAttrColor(GameObject obj) =>
        OwnColor(obj) ?? obj.GetComponent<UIColorTintGroup>()?.tintColor ?? obj.GetComponent<UIColorTint>()?.tintColor ?? Color.Clear;

    public static bool HasColor(GameObject obj) =>
        obj.Components.Any(static part => part is CanvasGroup or Image or SpriteRenderer or ISpriteRenderable or UIColorTintGroup or UIColorTint);

    public void AddMapping(GameObject? driver, DrivenAttr driverAttr, DrivenAttr drivenAttr)
    {
        if (driver == null)
            Log.Info("Driver is null", this);
        else if (driverAttr is DrivenAttr.Color or DrivenAttr.Alpha && !HasColor(driver))
            Log.Error("No SpriteRenderer or Image found", driver);
        else
            dataList.Add(new(driver, driverAttr, drivenAttr));
    }

    public void ApplyMappings()
    {
        foreach (var mapping in dataList)
            ApplyMapping(mapping);
    }

    public void ApplyMapping(DrivenData mappingData)
    {
        if (mappingData.driver == null)
            return;
        float read = GetAttrValue(mappingData.driver, mappingData.driverAttr), value = mappingData.curve.At(read);
        if (mappingData.drivenAttr == DrivenAttr.Color)
            SetColor(new(value, mappingData.curve1.At(read), mappingData.curve2.At(read), mappingData.curve3.At(read)));
        else
            SetAttrValue(mappingData.drivenAttr, value);
    }

    /// <summary>Gives it to the first that the object has of an image, a sprite, a tint group and a tint.</summary>
    public void SetColor(Color color)
    {
        if (GetComponent<Image>() is { } image)
            image.Color = color;
        else if (GetComponent<SpriteRenderer>() is { } sprite)
            sprite.Color = color;
        else if (GetComponent<ISpriteRenderable>() is { } display)
            display.SetColor(color);
        else if (GetComponent<UIColorTintGroup>() is { } group)
            group.tintColor = color;
        else
            GetComponent<UIColorTint>()?.tintColor = color;
    }

    protected override void OnStart() => ApplyMappings();

    protected override void OnLateUpdate() => ApplyMappings();

    static Color? OwnColor(GameObject obj) =>
        obj.GetComponent<Image>()?.Color ?? obj.GetComponent<SpriteRenderer>()?.Color ?? obj.GetComponent<ISpriteRenderable>()?.GetColor();
}
