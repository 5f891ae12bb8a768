using Orvane.Engine;

namespace Orvane.UI;

/// <summary>A second fill that follows a bar late, so that a loss can be seen for a moment. Quick changes in a row make one move.</summary>
public sealed class UIFillBarMultiDelay : Component
{
    public UIFillBarMulti? sourceFillBar;

    /// <summary>Shows the trail in place of the image, which has to be there all the same.</summary>
    public Slider? slider;

    public Image? imageFill;

    /// <summary>Seconds from when the bar has come to rest.</summary>
    public float delay;

    public float easeTime = 1;
    public Ease easeType = Ease.Linear;
    public bool followTotal = true;
    public int followIndex;

    bool m_isEnabled = true;
    [NotCopied] (float Fill, float Left)? waiting;
    [NotCopied] (float From, float To, double Start)? glide;

    float Shown => slider?.Value ?? imageFill?.FillAmount ?? 0;

    float SourceFill => (followTotal ? sourceFillBar?.GetAdjustedFillValue() : sourceFillBar?.GetAdjustedFillValue(followIndex)) ?? Shown;

    public void SetEnabled(bool isEnabled)
    {
        m_isEnabled = isEnabled;
        imageFill?.Enabled = isEnabled;
    }

    public void OnValueChanged(int index, float fill)
    {
        if (index == followIndex)
            OnTotalValueChanged(fill);
    }

    public void OnTotalValueChanged(float fill)
    {
        if (m_isEnabled && imageFill != null)
            waiting = (fill, delay);
    }

    public void UpdateFillAmount(float fill)
    {
        if (Shown == fill)
            return;
        glide = easeTime > 0 ? (Shown, fill, Time.Now) : null;
        if (glide == null)
            OnFillUpdate(fill);
    }

    public void OnFillUpdate(float fill)
    {
        if (slider != null)
            slider.Value = fill;
        else
            imageFill?.FillAmount = fill;
    }

    /// <summary>Goes to where the bar is at once, for a bar that now stands for something else.</summary>
    public void CatchUp()
    {
        (waiting, glide) = (null, null);
        OnFillUpdate(SourceFill);
    }

    /// <summary>The bar's length stands for more or less than before, and what the trail still shows for the same.</summary>
    public void Stretch(float share)
    {
        glide = null;
        OnFillUpdate(Math.Min(1, Shown * share));
    }

    protected override void OnEnabled()
    {
        CatchUp();
        if (followTotal)
            sourceFillBar?.onTotalValueChanged.Add(OnTotalValueChanged);
        else
            sourceFillBar?.onValueChanged.Add(OnValueChanged);
    }

    protected override void OnDisabled()
    {
        sourceFillBar?.onTotalValueChanged.Remove(OnTotalValueChanged);
        sourceFillBar?.onValueChanged.Remove(OnValueChanged);
    }

    protected override void OnUpdate()
    {
        if (waiting is var (fill, left) && sourceFillBar?.isEasing != true)
        {
            waiting = left > Time.Delta ? (fill, left - Time.Delta) : null;
            if (waiting == null)
                UpdateFillAmount(fill);
        }
        if (glide is not var (from, to, start))
            return;
        float share = (float)(Time.Now - start) / easeTime;
        if (share > 1)
            glide = null;
        OnFillUpdate(share > 1 ? SourceFill : Easing.Between(from, to, share, easeType));
    }
}
