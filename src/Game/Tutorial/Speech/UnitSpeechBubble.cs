/*
 * Shows a unit with its speech bubble on the side that position names. Setting position calls
 * Place, which hands the side to the animator, and each line calls it again before it shows. When
 * the speech ends, OnHide unloads the unit info.
 */
using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>A hero with a speech bubble on one side.</summary>
public partial class UnitSpeechBubble : FloatMessage, IUnloadable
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
        SetIsAllowInterruptOnStart(isStartInterruptable);
    }

    public virtual void Unload() => uiUnitInfo?.Unload();

    public override void OnHide()
    {
        base.OnHide();
        Unload();
    }

    protected override void OnPreNextMessage() => Place();

    void Place()
    {
        // An undefined position or an animator that isn't ready leaves the parameters untouched.
        if (speechBubbleAnim is not { IsInitialized: true } || !Enum.IsDefined(position))
            return;
        speechBubbleAnim.SetBool("IsLeft", position == Position.Left);
        speechBubbleAnim.SetFloat("LeftRight", (int)position);
    }
}
