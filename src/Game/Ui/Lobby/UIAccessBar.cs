using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Tells each button of the lobby's bar on which side of the current page it stands, so that it can make room.</summary>
public sealed class UIAccessBarAnimCtrl : Component
{
    /// <summary>0 left of the current page, otherwise 1.</summary>
    public const string Side = "LeftRight";

    UIMainView? mainView_;
    int curIndex_ = -1;

    public void Initialize(UIMainView mainView)
    {
        if (mainView_ == mainView)
            return;
        mainView_ = mainView;
        mainView.scrollPage.onPageChangeStart.Add(OnPageChanged);
        OnPageChanged(mainView.scrollPage.PageIndex, mainView.scrollPage.PageIndex);
    }

    public void OnPageChanged(int oldIndex, int newIndex)
    {
        if (mainView_ == null)
            return;
        curIndex_ = newIndex;
        var toggles = mainView_.scrollPage.pageToggles;
        for (int i = 0; i < toggles.Length; i++)
            toggles[i].anim?.SetFloat(Side, i < curIndex_ ? 0 : 1);
    }

    // Animators forget their parameters while they are hidden.
    protected override void OnEnabled()
    {
        if (curIndex_ >= 0)
            OnPageChanged(0, curIndex_);
    }

    protected override void OnDestroyed() => mainView_?.scrollPage.onPageChangeStart.Remove(OnPageChanged);
}

/// <summary>Lights a button of the lobby's bar up while its page has something special to offer.</summary>
public sealed class UIAccessBarHighlight : Component
{
    public GameObject? highlight, badge;
    public Shade? mainGradient;
    public Quilting mainGradientDefault, mainGradientHighlighted;
    public Shade?[]? dotGradient;
    public Quilting dotGradientDefault, dotGradientHighlighted;

    public bool IsHighlighted { get; private set; }

    /// <summary>A golden light behind a button's icon, and a badge that calls out.</summary>
    public static UIAccessBarHighlight On(Component icon)
    {
        var shine = Build.Light(icon, Look.Gold.WithAlpha(0.8f), 280, 240).Named("Highlight");
        shine.Transform.SetAsFirstSibling();
        var call = Build.Picture(icon, Look.Piece("Badge_Green"), 84).At(1, 1).Place(16, 16).Arriving(from: 0.4f);
        Build.Title(call, "!", 48);
        shine.GameObject.SetActive(false);
        call.GameObject.SetActive(false);
        return icon.GameObject.AddComponent<UIAccessBarHighlight>(made => (made.highlight, made.badge) = (shine.GameObject, call.GameObject));
    }

    public void SetIsHighlighted(bool isHighlighted)
    {
        if (IsHighlighted == isHighlighted)
            return;
        IsHighlighted = isHighlighted;
        highlight?.SetActive(isHighlighted);
        badge?.SetActive(isHighlighted);
        Dye(mainGradient, isHighlighted ? mainGradientHighlighted : mainGradientDefault);
        foreach (var dot in dotGradient ?? [])
            Dye(dot, isHighlighted ? dotGradientHighlighted : dotGradientDefault);
    }

    static void Dye(Shade? shade, Quilting colors)
    {
        if (shade != null)
            (shade.Top, shade.Bottom) = colors;
    }
}
