using Orvane.Engine;
using Orvane.Util;

namespace Orvane.UI;

public partial class UIFillBarMulti
{
    /// <summary>One segment: its numbers, and whatever shows them. A number text with two values takes the value and then the maximum.</summary>
    public sealed class UIFillBarData
    {
        public Image? imageFill;
        public Slider? slider;
        public UITextInt? percentageText, maxValueText, valueText;
        public float maxValue, value;

        /// <summary>Its percentage is of the whole bar.</summary>
        public bool showTotalPercent;

        /// <summary>It is hidden while its value rounds to less than 1.</summary>
        public bool disableOnZero;

        /// <summary>What it shows now, with the segments below it.</summary>
        public float displayValue;

        public bool isEnabled = true;

        public void SetEnabled(bool enabled)
        {
            isEnabled = enabled;
            foreach (var part in (ReadOnlySpan<Component?>)[imageFill, slider, percentageText?.text, maxValueText?.text, valueText?.text])
                part?.Enabled = enabled;
        }

        internal void Show(float fill, float own, float most, long percent)
        {
            imageFill?.FillAmount = fill;
            slider?.Value = fill;
            Write(valueText, 0, own);
            Write(maxValueText, 1, most);
            percentageText?.SetValue(percent);
        }

        static void Write(UITextInt? text, int slot, float number)
        {
            if (text is { multipleValues: true })
                text.SetMultiValue(slot, MathUtil.RoundToLong(number));
            else
                text?.SetValue(MathUtil.RoundToLong(number));
        }
    }
}
