/*
 * Stores a value and its maximum and redraws text and both images together; either setter passes
 * the other number along unchanged, so the two stay in step.
 */
using Orvane.Engine;
using Orvane.Engine.Text;

/// <summary>The plainest bar: two images that fill together, the second a little darker, and "value / maximum".</summary>
public sealed class UIFillBar : Component
{
    public bool displayTextAsInt = true;
    public Label text = null!;
    public Image imageFill1 = null!, imageFill2 = null!;
    public float maxValue = 1, curValue;

    public void OnUpdateValue(float newValue) => Show(newValue, maxValue);

    public void OnUpdateMaxValue(float newMaxValue) => Show(curValue, newMaxValue);

    public void SetTextColor(Color color) => text.Color = color;

    /// <summary>
    /// The factor covers alpha too, so the second image is also more transparent.
    /// </summary>
    public void SetFillColor(Color color) => (imageFill1.Color, imageFill2.Color) = (color, color * new Color(0.75f, 0.75f, 0.75f, 0.75f));

    protected override void OnCreated()
    {
        // Reports the first missing reference by its field name.
        if ((text == null ? nameof(text) : imageFill1 == null ? nameof(imageFill1) : imageFill2 == null ? nameof(imageFill2) : null) is { } missing)
            throw new InvalidOperationException(missing + " unassigned");
    }

    void Show(float value, float most)
    {
        (curValue, maxValue) = (value, most);
        // The cast cuts decimals off rather than rounding: 7.9 shows as 7.
        text.Text = displayTextAsInt ? $"{(int)value} / {(int)most}" : $"{value} / {most}";
        // A maximum of zero or less gives an empty bar instead of a division by zero.
        imageFill1.FillAmount = imageFill2.FillAmount = most > 0 ? value / most : 0;
    }
}
