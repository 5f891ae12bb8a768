using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane;

/// <summary>Shows short texts in its label one after the other; the more are waiting, the faster.</summary>
public sealed class TextQueue : Component
{
    public float maxDisplayTime = 0.6f, minDisplayTime = 0.1f;

    /// <summary>With so many waiting it is at its fastest.</summary>
    public int scaleDisplayTimeOverItems = 5;

    public bool isShowLastText;

    readonly List<string> displayQueue = [];
    Label text = null!;
    double? textStartTime;

    float DisplayTime => displayQueue.Count < 2 ? maxDisplayTime
        : float.Lerp(maxDisplayTime, minDisplayTime, Math.Min(1, (displayQueue.Count - 1f) / (scaleDisplayTimeOverItems - 1)));

    /// <summary>In a crowd it takes the place of the newest.</summary>
    public void AddTextToDisplay(string text)
    {
        if (displayQueue.Count > 2 * scaleDisplayTimeOverItems)
            displayQueue.RemoveAt(displayQueue.Count - 1);
        displayQueue.Add(text);
    }

    protected override void OnCreated()
    {
        text = GetComponent<Label>()!;
        if (maxDisplayTime < minDisplayTime)
            throw new GameError("maxDisplayTime must be >= minDisplayTime");
        if (scaleDisplayTimeOverItems <= 0)
            throw new GameError("scaleDisplayTimeOverItems should be > 0");
        Wipe();
    }

    protected override void OnUpdate()
    {
        if (displayQueue.Count == 0)
        {
            Wipe();
        }
        else if (textStartTime == null)
        {
            (text.Text, textStartTime) = (displayQueue[0], Time.Now);
        }
        else if (Time.Now - textStartTime > DisplayTime)
        {
            displayQueue.RemoveAt(0);
            textStartTime = null;
            Wipe();
        }
    }

    void Wipe()
    {
        if (!isShowLastText)
            text.Text = "";
    }
}
