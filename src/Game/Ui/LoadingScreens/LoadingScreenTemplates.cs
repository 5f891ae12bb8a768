/*
 * Builds the four covers from code, each on a sheet of its own, and hands three of them to a new
 * LoadingScreenManager. The splash is not handed over: the manager finds it through
 * UISplashScreen.Instance, so it has to be built first. Splash, start and loading screen are put
 * together from the same helpers for scenery, logo and gems, and the last two also share Cover and
 * Progress, which fill the fields that ProgressScreen writes to.
 */
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>
/// Dresses the covers. Splash and start screen share one title picture, so that the player only sees the bar arrive.
/// Their pictures always come with the game: they are needed before anything can be downloaded.
/// </summary>
public static class LoadingScreenTemplates
{
    const string Pictures = "ui/loading/textures.hd";
    const int NumPictures = 4, Order = 100;
    const float BarWidth = 1160, BarUp = 250, LogoDown = 330;

    /// <summary>Over all screens and the status bar, under alerts.</summary>
    public static LoadingScreenManager AddTo(MetaUIManager ui)
    {
        // The second argument raises the sorting order: wait 100, loading 101, start 102 and
        // splash 103, so that the start screen can come up beneath the splash.
        var (wait, loading, start) = (Wait(Sheet("WaitScreen", 0)), Loading(Sheet("LoadingScreen", 1)), Start(Sheet("StartScreen", 2)));
        Splash(Sheet("SplashScreen", 3));
        // Last, so that it finds the splash awake.
        return new GameObject("LoadingScreens", ui.Transform).AddComponent<LoadingScreenManager>(manager =>
            (manager.initialLoadingScreens, manager.loadingScreens, manager.waitScreen) = ([start], [loading], wait));

        Canvas Sheet(string name, int above) => UIStage.Sheet(ui, name, SortingLayer.Foreground, Order + above);
    }

    static void Splash(Canvas sheet)
    {
        // UISplashScreen hides itself by switching off the object of its canvas group. The group
        // is on the body and the component on the sheet, so the component stays active when the
        // picture goes.
        var body = Build.Group(sheet, "Body").Fill();
        Scenery(body, 1);
        Logo(body).Arriving(from: 0.3f);
        Gems(body, 132).FromBottom(BarUp + 200);
        sheet.GameObject.AddComponent<UISplashScreen>(splash => (splash.canvasGroup, splash.useRealTime) = (body.GameObject.AddComponent<CanvasGroup>(), true));
    }

    static UIStartScreen Start(Canvas sheet)
    {
        var screen = Cover<UIStartScreen>(sheet, fadeIn: -1, out var body);
        // Picture, logo and gems must match those in Splash in number, size and place, or the
        // change from one to the other becomes visible.
        Scenery(body, 1);
        screen.versionText = Build.Note(body, "").FromBottom(56);
        Logo(body);
        Gems(body, 132).FromBottom(BarUp + 200);
        Progress(screen, body, "Loading/Player");
        screen.settingsButton = Build.SignButton(body, Tone.Blue, "Settings").Pin(1, 0, -Sizes.Info, Sizes.Info);
        screen.settingsOverlayPrefab = UISettingsDialog.Prefab;
        return screen;
    }

    static UILoadingScreen Loading(Canvas sheet)
    {
        var screen = Cover<UILoadingScreen>(sheet, fadeIn: 0.1f, out var cover);
        // Cloth lies directly on the cover and the rest in Details, a widget of its own.
        // UILoadingScreen.Show displays that only after detailsDelay, here 1, so a shorter load
        // never gets to it.
        Build.Ground(cover, Quilting.Of(0x2A3A9C, 0x1C1258));
        screen.battleGround = Build.Group(cover, "BattleGround").Fill().GameObject;
        Build.Cloths(screen.battleGround.Transform);
        var body = Build.Group(cover, "Details").Fill();
        screen.details = body.GameObject.AddComponent<UIWidget>(static made => (made.displayOnAwake, made.easeTime) = (false, 0.25f));
        screen.detailsDelay = 1;
        screen.loadingScreenRoot = Build.Group(body, "Pictures").Fill();
        for (int i = 1; i <= NumPictures; i++)
        {
            // Each template needs its own copy: the loop variable is shared, and a template built
            // after the loop would read 5 from it.
            int number = i;
            screen.screens.Add(new(Templates.Build(() => Scenery(GameObject.WithRect("Picture").Rect.Fill(), number).GameObject)));
        }
        var tips = body.GameObject.AddComponent<LoadScreenTips>();
        tips.tips = [.. GameTips.Defaults.Select(static tip => new LoadScreenTips.LoadScreenTip(1, tip.Key.term!))];
        // Tip and gems both stand at 250 + 200 = 450 from the bottom; LoadScreenTips is given
        // both.
        tips.text = Build.Body(body, "", BarWidth + 160, Letters.Label).Size(BarWidth + 160, 200).FromBottom(BarUp + 200).Tinted(Color.White);
        tips.logo = Gems(body, 132).FromBottom(BarUp + 200).GameObject;
        // Tied to the whole cover and not to Details, so the tips start with Show, before the
        // delay is over.
        screen.mainWidget!.onDisplay.Add(tips.StartTips);
        screen.mainWidget.onHidden.Add(tips.EndTips);
        Logo(body);
        Progress(screen, body, "Loading/Scene");
        return screen;
    }

    /// <summary>It takes the player's hand at once, but most waits are over before there is anything to see.</summary>
    static UIWaitScreen Wait(Canvas sheet)
    {
        var body = Build.Group(sheet, "Body").Fill();
        // The catcher belongs to the body, which is displayed without delay; only the plate has
        // the motion that holds it back.
        body.GameObject.AddComponent<InputCatcher>();
        var plate = Build.Patch(body, Tone.Dark, 720, 260);
        Gems(Build.Group(plate).Place(0, -12), 104);
        plate.GameObject.AddComponent<PopMotion>(motion => (motion.From, motion.After) = (0.6f, 0.4f));
        // The body takes as long to leave as the plate's own motion, so that it does not cut that
        // short.
        var widget = body.GameObject.AddComponent<UIWidget>(made => (made.displayOnAwake, made.easeOutTime) = (false, PopMotion.LeavingTime));
        return sheet.GameObject.AddComponent<UIWaitScreen>(screen => screen.mainWidget = widget);
    }

    /// <summary>
    /// Makes what the start and loading screens have in common: a body that catches input, its
    /// widget, and the screen component on the sheet. The widget must not display on awake, as all
    /// covers are built together and wait for the manager's Show. The caller fills the body.
    /// </summary>
    static T Cover<T>(Canvas sheet, float fadeIn, out RectTransform body) where T : ProgressScreen, new()
    {
        body = Build.Group(sheet, "Body").Fill();
        body.GameObject.AddComponent<InputCatcher>();
        var widget = body.GameObject.AddComponent<UIWidget>(made => (made.displayOnAwake, made.easeTime, made.easeOutTime) = (false, fadeIn, 0.25f));
        return sheet.GameObject.AddComponent<T>(screen => screen.mainWidget = widget);
    }

    static RectTransform Scenery(RectTransform parent, int number)
    {
        var picture = Build.Picture(parent, Picture($"Loading_{number}"));
        picture.RaycastTarget = true;
        // Keeps the picture's own proportions and fits it around the parent, so that no edge stays
        // bare on a screen of another shape.
        picture.GameObject.AddComponent<AspectFitter>(fit => (fit.Ratio, fit.Mode) = (picture.Rect.Size.X / picture.Rect.Size.Y, AspectFit.AroundParent));
        return parent;
    }

    // In the lobby they would hold ten megabytes for minutes.
    static Sprite? Picture(string name)
    {
        var picture = Bundles.GetSprite(Pictures, name);
        // A missing sprite is passed on as null; the mark is set on the texture, not on the
        // sprite.
        if (picture != null)
            picture.Texture.IsPassing = true;
        return picture;
    }

    static RectTransform Logo(RectTransform parent)
    {
        var logo = Build.Group(parent, "Logo").FromTop(LogoDown);
        Build.Light(logo, Color.Hex(0xFFF3C0, 0.35f), 1700, 900);
        Build.Picture(logo, Picture("Logo"), 1340);
        Build.Sparkles(logo, (-470, 170, 120), (150, 150, 80), (520, -110, 100));
        return logo;
    }

    static RectTransform Gems(RectTransform parent, float size)
    {
        var row = Build.Group(parent, "Gems");
        // Spacing and hop follow the size: gems of 132 stand 151.8 apart and hop about 47.5, those
        // of 104 on the wait plate 119.6 and about 37.4.
        for (int i = 0; i < Elements.Count; i++)
            Build.Gem(row, Elements.At(i), size).Place(Placing.Spread(i, Elements.Count, size * 1.15f), 0);
        row.GameObject.AddComponent<Hopping>().height = size * 0.36f;
        return row;
    }

    static void Progress(ProgressScreen screen, RectTransform parent, string firstWords)
    {
        // The bar stands at 250 and its line of text at 150. Only the bar arrives with a motion,
        // since the splash has already shown what is around it.
        var bar = screen.loadingBar = Build.Bar(parent, "Gold", BarWidth, Sizes.TallBar).FromBottom(BarUp).Arriving();
        screen.loadingPercentText = Build.Number(bar, 0, Letters.Label, "{0}%").Place(0, 1);
        var line = Build.Title(parent, "", Letters.Label).FromBottom(BarUp - 100);
        screen.loadingText = line.GameObject.AddComponent<UILoadingText>(dots => (dots.text, dots.defaultText, dots.transitionTime) = (line, firstWords, 0.3f));
    }
}
