/*
 * Reads and writes a single number of an object by attribute, whether it lies in its transform,
 * its opacity or a component of its own. ApplyMapping calls GetAttrValue on the driver, sends the
 * result through a curve and hands it to SetAttrValue, which writes to this component's own
 * object. Colour as a target goes to SetColor instead, since it takes four curves. Both switches
 * turn an attribute into an axis by subtracting the first of its group, so they depend on the
 * enum's numbers.
 */
using System.Numerics;
using Orvane.Engine;

namespace Orvane;

public sealed partial class SetDrivenKey
{
    /// <summary>The axes of one attribute follow each other, which the reading and writing below count on.</summary>
    public enum DrivenAttr
    {
        /// <summary>
        /// The groups must rise as well, because the switches test only the upper end of each.
        /// RotateY is 7: it is above 2 and 5 but within 8, and 7 - 6 gives axis 1, which is Y.
        /// </summary>
        TranslateLocalX = 0, TranslateLocalY = 1, TranslateLocalZ = 2,
        TranslateX = 3, TranslateY = 4, TranslateZ = 5,
        RotateX = 6, RotateY = 7, RotateZ = 8,
        ScaleX = 9, ScaleY = 10, ScaleZ = 11,
        Alpha = 12,
        Scale = 13,
        RectAnchorPosX = 14, RectAnchorPosY = 15,
        RectOffsetMaxX = 16, RectOffsetMaxY = 17,
        RectOffsetMinX = 18, RectOffsetMinY = 19,
        Color = 20,
        Custom = 21,
    }

    const string NoColor = "No SpriteRenderer, Image or IDrivenColor found";

    public static float GetAttrValue(GameObject obj, DrivenAttr attr)
    {
        var place = obj.Transform;
        var rect = place as RectTransform;
        // Arms are tried from the top, so each range relies on those above it to have taken the
        // lower values. Color has no arm and reads as 0, as do rectangle attributes on an object
        // without a RectTransform.
        return attr switch
        {
            <= DrivenAttr.TranslateLocalZ => place.LocalPosition[attr - DrivenAttr.TranslateLocalX],
            <= DrivenAttr.TranslateZ => place.Position[attr - DrivenAttr.TranslateX],
            <= DrivenAttr.RotateZ => place.EulerAngles[attr - DrivenAttr.RotateX],
            <= DrivenAttr.ScaleZ => place.LocalScale[attr - DrivenAttr.ScaleX],
            DrivenAttr.Alpha => ReadAlpha(obj),
            DrivenAttr.Scale => place.LocalScale.X,
            <= DrivenAttr.RectAnchorPosY => rect?.AnchoredPosition[attr - DrivenAttr.RectAnchorPosX] ?? 0,
            <= DrivenAttr.RectOffsetMaxY => rect?.OffsetMax[attr - DrivenAttr.RectOffsetMaxX] ?? 0,
            <= DrivenAttr.RectOffsetMinY => rect?.OffsetMin[attr - DrivenAttr.RectOffsetMinX] ?? 0,
            DrivenAttr.Custom => obj.GetComponent<ISetDrivenKeyDriver>()?.GetDriverValue() ?? 0,
            _ => 0,
        };
    }

    /// <summary>What is disabled cannot be seen.</summary>
    static float ReadAlpha(GameObject obj)
    {
        if (obj.GetComponent<CanvasGroup>() is { } group)
            return group.Enabled ? group.Alpha : 0;
        // OwnColor may have found an ISpriteRenderable, which has no Enabled looked at here and so
        // counts as visible.
        if (OwnColor(obj) is { } color)
            return (obj.GetComponent<Image>()?.Enabled ?? obj.GetComponent<SpriteRenderer>()?.Enabled ?? true) ? color.a : 0;
        Log.Error(NoColor, obj);
        return 0;
    }

    void WriteAlpha(float alpha)
    {
        // A group comes first, as in ReadAlpha, so that both ends mean the same opacity. Otherwise
        // only the opacity of the present colour changes.
        if (GetComponent<CanvasGroup>() is { } group)
            group.Alpha = alpha;
        else if (OwnColor(GameObject) is { } color)
            SetColor(color.WithAlpha(alpha));
        else
            Log.Error(NoColor, this);
    }

    void SetAttrValue(DrivenAttr attr, float value)
    {
        var place = Transform;
        var rect = place as RectTransform;
        switch (attr)
        {
            case <= DrivenAttr.TranslateLocalZ:
                // The other two axes are written back as they were, so mappings for different axes
                // can share an object.
                place.LocalPosition = place.LocalPosition.WithElement(attr - DrivenAttr.TranslateLocalX, value);
                break;
            case <= DrivenAttr.TranslateZ:
                place.Position = place.Position.WithElement(attr - DrivenAttr.TranslateX, value);
                break;
            case <= DrivenAttr.RotateZ:
                place.EulerAngles = place.EulerAngles.WithElement(attr - DrivenAttr.RotateX, value);
                break;
            case <= DrivenAttr.ScaleZ:
                place.LocalScale = place.LocalScale.WithElement(attr - DrivenAttr.ScaleX, value);
                break;
            case DrivenAttr.Alpha:
                WriteAlpha(value);
                break;
            case DrivenAttr.Scale:
                // Sets all three axes alike, while reading Scale looks at X alone.
                place.LocalScale = new(value);
                break;
            case <= DrivenAttr.RectAnchorPosY:
                rect?.AnchoredPosition = rect.AnchoredPosition.WithElement(attr - DrivenAttr.RectAnchorPosX, value);
                break;
            case <= DrivenAttr.RectOffsetMaxY:
                rect?.OffsetMax = rect.OffsetMax.WithElement(attr - DrivenAttr.RectOffsetMaxX, value);
                break;
            case <= DrivenAttr.RectOffsetMinY:
                rect?.OffsetMin = rect.OffsetMin.WithElement(attr - DrivenAttr.RectOffsetMinX, value);
                break;
            case DrivenAttr.Custom:
                GetComponent<ISetDrivenKeyDriven>()?.SetDrivenValue(value);
                break;
        }
    }
}
