using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A hero with a speech bubble on one side.</summary>
// Joins here: FloatMessage as its base, with the queue of lines; Place before each line, Unload on hiding, and isStartInterruptable.
public partial class UnitSpeechBubble : Component, IUnloadable
{
    public Animator? speechBubbleAnim;
    public UIUnitInfo? uiUnitInfo;

    public Position position
    {
        get;
        set
        {
            field = value;
            Place();
        }
    }

    public void Initialize(string? unitTemplateId, Position position, bool isStartInterruptable)
    {
        uiUnitInfo?.SetUnit(StarUnitData.GetByTemplateID(unitTemplateId));
        this.position = position;
    }

    public virtual void Unload() => uiUnitInfo?.Unload();

    void Place()
    {
        if (speechBubbleAnim is not { IsInitialized: true } || !Enum.IsDefined(position))
            return;
        speechBubbleAnim.SetBool("IsLeft", position == Position.Left);
        speechBubbleAnim.SetFloat("LeftRight", (int)position);
    }
}
