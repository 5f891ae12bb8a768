using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.UI;

/// <summary>Turns a text grey and back. Letters take no material, so their colours are exchanged and remembered.</summary>
public class UIGrayscaleTMProText : Component, IUnloadable
{
    Label? m_text;
    bool isGray;
    Color originalColor_;
    TextGradient? originalColorGradient_;

    public bool active { get; set { field = value; ApplyGrayscale(); } }

    /// <summary>Without one, the label on the same object.</summary>
    public Label? text
    {
        get => m_text ??= GameObject?.GetComponent<Label>();
        set
        {
            Restore();
            m_text = value;
            ApplyGrayscale();
        }
    }

    public static Color ToGrayscaleColor(Color color)
    {
        float light = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b;
        return new(light, light, light);
    }

    public void ApplyGrayscale()
    {
        Restore();
        if (!active || text is not { } label || label.GetComponent<UIGrayscaleExclude>() is not null)
            return;
        (isGray, originalColor_, originalColorGradient_) = (true, label.Color, label.Gradient);
        (label.Color, label.Gradient) = (ToGrayscaleColor(label.Color), ToGray(label.Gradient));
    }

    public virtual void Unload() => active = false;

    protected override void OnCreated() => ApplyGrayscale();

    static TextGradient? ToGray(TextGradient? corners) => corners is var (topLeft, topRight, bottomLeft, bottomRight)
        ? new(ToGrayscaleColor(topLeft), ToGrayscaleColor(topRight), ToGrayscaleColor(bottomLeft), ToGrayscaleColor(bottomRight))
        : null;

    /// <summary>Colours that the text was given while it was grey are newer than those remembered, and stay.</summary>
    void Restore()
    {
        if (!isGray || m_text == null)
            return;
        isGray = false;
        if (m_text.Color == ToGrayscaleColor(originalColor_))
            m_text.Color = originalColor_;
        if (m_text.Gradient == ToGray(originalColorGradient_))
            m_text.Gradient = originalColorGradient_;
    }
}
