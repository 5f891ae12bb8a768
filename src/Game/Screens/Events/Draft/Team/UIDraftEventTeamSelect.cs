/*
 * Adds picking effects to the row of team cards: sparks where a hero lands, and a rocking card for
 * the place that is being filled. Make builds the row first and then gives its cards the animators
 * that SetIsSelecting drives. Heroes themselves are kept by the row, to which SetTeamUnit passes
 * them on.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.DraftMode;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The team while it is being picked: the place that is being filled rocks, and heroes land with sparks.</summary>
public sealed class UIDraftEventTeamSelect : Component, IUnloadable
{
    /// <summary>Small for a hero who is only looked at.</summary>
    public enum VfxMode { None = 0, Small = 1, Big = 2 }

    internal const string Editing = "IsEditing";

    public UIObjectPool smallVfxPool = null!, bigVfxPool = null!;
    public UIDraftEventTeam uiTeam = null!;
    /// <summary>
    /// Must equal the parameter that DraftCard.Rocking puts into the controller, or the cards stand
    /// still.
    /// </summary>
    public string animEditingParam = Editing;

    public void Initialize()
    {
        uiTeam.Initialize();
        for (int place = 0; place < uiTeam.GetUnitCount(); place++)
            SetIsSelecting(place, false);
    }

    public void SetTeamUnit(int index, PlayerUnitData? unit, VfxMode vfxMode)
    {
        var card = uiTeam.SetTeamUnit(index, unit);
        // An emptied place gets no sparks. For an index without a card, Burst just clears the old
        // ones.
        if (unit != null && vfxMode != VfxMode.None)
            DraftCard.Burst(vfxMode == VfxMode.Big ? bigVfxPool : smallVfxPool, card);
    }

    public void SetIsSelecting(int unitIndex, bool isSelecting) =>
        uiTeam.GetUnitInfoByIndex(unitIndex)?.GetComponent<Animator>()?.SetBool(animEditingParam, isSelecting);

    public void Unload()
    {
        smallVfxPool.ReleaseAll();
        bigVfxPool.ReleaseAll();
        // Empties the row and stills its cards, so the component can be used again.
        Initialize();
    }

    internal static UIDraftEventTeamSelect Make(Component plate)
    {
        var select = plate.GameObject.AddComponent<UIDraftEventTeamSelect>();
        select.uiTeam = UIDraftEventTeam.MakeRow(plate);
        foreach (var card in select.uiTeam.unitInfos)
            DraftCard.Rocking(card, 4);
        (select.smallVfxPool, select.bigVfxPool) = (DraftCard.Sparks(plate, 8), DraftCard.Sparks(plate, 40));
        return select;
    }
}
