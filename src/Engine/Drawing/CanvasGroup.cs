namespace Orvane.Engine;

/// <summary>Fades everything below it, and switches its input off, as one.</summary>
public sealed class CanvasGroup : Component
{
    bool ignoreParentGroups;

    public float Alpha { get; set; } = 1;

    /// <summary>Whether controls below react; they look greyed out when not.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Whether a pointer can hit anything below.</summary>
    public bool BlocksRaycasts { get; set; } = true;

    public bool IgnoreParentGroups
    {
        get => ignoreParentGroups;
        set
        {
            ignoreParentGroups = value;
            DrawList.Changed();
        }
    }

    /// <summary>The next group above that counts.</summary>
    internal CanvasGroup? above;

    /// <summary>Alpha times that of all groups above.</summary>
    public float EffectiveAlpha => above is null ? Alpha : Alpha * above.EffectiveAlpha;

    /// <summary>Whether pointers can hit what is below, as far as this and all groups above say.</summary>
    internal bool BlocksEffectively => BlocksRaycasts && above is not { BlocksEffectively: false };

    protected override void OnEnabled() => DrawList.Changed();

    protected override void OnDisabled() => DrawList.Changed();
}
