/*
 * Keeps parts of the Battle page in step with the services they show. ServicePanel listens to its
 * service's onInitialized from OnInitialize until Unload or destruction, and OnNews then either
 * redraws the panel or marks it dirty. ErrandPanel adds the plate that its subclasses share: Make
 * builds it and binds the click, and Call switches it between its waiting and its plain look.
 */
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>A part of the Battle page that shows what one service knows, and draws itself anew whenever that has news.</summary>
public abstract class ServicePanel : UIMainPageSubPanel, IUnloadable
{
    /// <summary>
    /// Read anew at each use, so it has to give the same object again for the handler to come off.
    /// Null means that there is nothing to listen to.
    /// </summary>
    protected abstract MetaSubManager? Service { get; }

    public abstract void RefreshData();

    public virtual void Unload() => Service?.onInitialized -= OnNews;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        // The page initializes its panels with every reload, so the handler is taken off first.
        // Otherwise one piece of news would draw the panel several times.
        Service?.onInitialized -= OnNews;
        Service?.onInitialized += OnNews;
        RefreshData();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Service?.onInitialized -= OnNews;
    }

    protected void OnNews()
    {
        if (IsInFocus)
            RefreshData();
        else
            SetDirty();
    }
}

/// <summary>One of the two plates at the top of the Battle page. It lights up, gets a green badge, and its sign hops, when something waits behind it.</summary>
public abstract class ErrandPanel : ServicePanel
{
    /// <summary>
    /// The sign is 136 wide around 96 and so ends at 164, which leaves 20 before the words.
    /// </summary>
    protected const float WordsAt = 184, WordsWidth = 480;

    public UIButton panelButton = null!;
    public Animator panelButtonAnim = null!;
    public Image panelButtonSprite = null!;
    public LocalizedLabel titleText = null!;
    public GameObject canClaimPanel = null!;
    public LocalizedLabel canClaimText = null!;

    public abstract void OnButtonClick();

    protected static T Make<T>(RectTransform place, string sign, string title) where T : ErrandPanel, new()
    {
        var plate = Build.Panel(place, Tone.Dark, place.Size.X, place.Size.Y).Named(typeof(T).Name);
        var made = plate.GameObject.AddComponent<T>(panel => (panel.panelButtonSprite, panel.panelButton) = (plate, plate.Pressable()));
        made.panelButton.onClick.Add(made.OnButtonClick);
        made.panelButtonAnim = Build.Icon(Build.Group(plate, "Sign").FromLeft(96), Look.Thing(sign), 136).GameObject
            .AddComponent<Animator>(static anim => anim.Controller = SideChest.Hopping(atOnce: false));
        made.titleText = Build.Title(plate, title, Letters.Label, 368).Left(WordsAt, 36);
        // The words and the badge share this group, so that Call shows or hides both with one
        // switch.
        var call = Build.Group(plate, "Call").Fill();
        made.canClaimText = Build.Title(call, "Common/ClaimRewards", Letters.Body, WordsWidth).Left(WordsAt, -34).Tinted(Look.Good);
        Build.Badge(call, 0, Tone.Green).Text = "!";
        (made.canClaimPanel = call.GameObject).SetActive(false);
        return made;
    }

    protected void Call(bool isCalling, Tone otherwise = Tone.Dark)
    {
        canClaimPanel.SetActive(isCalling);
        panelButtonAnim.SetBool(SideChest.IsCanClaim, isCalling);
        // Calling wins over the given tone: Call(true, Tone.Blue) takes Panel_Purple, while
        // Call(false) takes Panel_Dark.
        panelButtonSprite.Sprite = Look.Piece($"Panel_{(isCalling ? Tone.Purple : otherwise)}");
    }
}
