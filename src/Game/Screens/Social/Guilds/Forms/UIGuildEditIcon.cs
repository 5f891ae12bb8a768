/*
 * Edits a guild's sign, one id made of a cloth and an emblem. UIGuildEditIcon shows the sign,
 * draws one at random and opens the picker; UIGuildEditIconSelect joins the choices of two grids
 * into an id. The two stay in step both ways: the picker's choice arrives through SetValue, and a
 * sign set elsewhere is passed to the picker while it is open. A closed picker gets the value when
 * OpenPicker runs.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI.Widgets;
using Orvane.Zarkona;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>A guild's sign in a form: drawn by lot, or put together in a picker.</summary>
public sealed class UIGuildEditIcon : UIValueEdit<string>
{
    public UIAnchor anchorIcon = null!;
    public UIButton refreshButton = null!, optionsButton = null!;
    public UIWidget iconSelectWidget = null!;
    public UIGuildEditIconSelect iconSelect = null!;

    public override string? GetInitValue() => GetRandomIconID();

    public override void Init()
    {
        base.Init();
        // Picker and options button take turns, so the start state sets both.
        iconSelectWidget.HideInstant();
        ShowOptionsButton();
    }

    /// <summary>Never the one that is shown, unless there is no other.</summary>
    public string? SetRandomIcon()
    {
        // Counts the possible signs: 2 cloths and 3 emblems make 6, but 1 and 1 make 1. Then, or
        // without guild data, the loop below must not run, since it would draw the same id
        // forever.
        bool hasChoice = GetData() is { } rules && rules.GetIconSpriteCount(GuildIconType.Background) * rules.GetIconSpriteCount(GuildIconType.Foreground) > 1;
        string? drawn = GetRandomIconID();
        while (hasChoice && drawn == value)
            drawn = GetRandomIconID();
        SetValue(drawn);
        // Returns the value and not the drawn id, because UpdateUI puts the default in place of an
        // invalid one.
        return value;
    }

    public string? GetRandomIconID()
    {
        if (GetData() is { } rules)
            return GuildIcon.CreateIconID(rules.GetRandomIconID(GuildIconType.Background), rules.GetRandomIconID(GuildIconType.Foreground));
        OrvDebug.LogWarning("[UIGuildEditIcon].SetRandomIcon(): Guilds data unavailable");
        // Without guild data the present sign is kept.
        return value;
    }

    public override void Unload()
    {
        base.Unload();
        if (anchorIcon != null)
            anchorIcon.RemoveChild();
        if (iconSelect != null)
            iconSelect.Unload();
    }

    protected override void AddListeners()
    {
        // Each handler here has its counterpart in RemoveListeners; the two must change together.
        refreshButton.onClick.Add(OnRefresh);
        optionsButton.onClick.Add(OpenPicker);
        iconSelect.onValueChanged += SetValue;
        iconSelectWidget.onHide.Add(ShowOptionsButton);
    }

    protected override void RemoveListeners()
    {
        refreshButton.onClick.Remove(OnRefresh);
        optionsButton.onClick.Remove(OpenPicker);
        iconSelect.onValueChanged -= SetValue;
        iconSelectWidget.onHide.Remove(ShowOptionsButton);
    }

    protected override void UpdateUI()
    {
        // An invalid id is replaced by the default and never reaches the icon in the anchor.
        if (!GuildIcon.IsValidIconID(value))
        {
            OrvDebug.LogWarning($"[UIGuildEditIcon] Invalid icon ID [{value}]. Loading default icon");
            SetValue(GuildIcon.GetDefaultIconID());
            return;
        }
        anchorIcon.AddOrGetChild<UIGuildIcon>()?.Load(value);
        // Passes a newly drawn sign on to an open picker, so that its highlights follow.
        if (iconSelect.isInitialized && iconSelect.IsActiveAndEnabled)
            iconSelect.SetValue(value);
    }

    void OnRefresh() => SetRandomIcon();

    void ShowOptionsButton() => optionsButton.GameObject.SetActive(true);

    void OpenPicker()
    {
        // Shown first, so that its grids know their size.
        iconSelectWidget.Display();
        // The picker's own button stands in this place while it is open, and onHide brings this
        // one back.
        optionsButton.GameObject.SetActive(false);
        iconSelect.SetValue(value);
    }
}

/// <summary>Makes a sign of the cloth chosen in one grid and the emblem chosen in the other.</summary>
public sealed class UIGuildEditIconSelect : UIValueEdit<string>
{
    public UIGuildEditIconSelectList bgIconList = null!, fgIconList = null!;

    // The grids are told one after the other, and half a sign is no choice.
    bool isTelling;

    public override string? GetInitValue() => GuildIcon.GetDefaultIconID();

    public override void Unload()
    {
        // The two grids are unloaded with the picker that owns their choice.
        base.Unload();
        bgIconList.Unload();
        fgIconList.Unload();
    }

    protected override void AddListeners()
    {
        bgIconList.onValueChanged += OnPartChanged;
        fgIconList.onValueChanged += OnPartChanged;
    }

    protected override void RemoveListeners()
    {
        bgIconList.onValueChanged -= OnPartChanged;
        fgIconList.onValueChanged -= OnPartChanged;
    }

    protected override void UpdateUI()
    {
        GuildIcon.ParseIconID(value, out string? cloth, out string? emblem);
        // Going from cloth A with emblem a to B with b, the first assignment alone would report B
        // with a, and that mixed sign would go out as a choice.
        isTelling = true;
        (bgIconList.value, fgIconList.value) = (cloth, emblem);
        isTelling = false;
    }

    void OnPartChanged(string? part)
    {
        // The part that changed is not used; the id is joined anew from what both grids hold.
        if (!isTelling)
            SetValue(GuildIcon.CreateIconID(bgIconList.value, fgIconList.value));
    }
}
