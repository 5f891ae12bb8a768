using Orvane.Engine;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>A cover over the whole game. Only the <see cref="LoadingScreenManager"/> shows and hides one.</summary>
public abstract class LoadingScreen : Component
{
    /// <summary>It is shown once, and then dropped from the manager's lists.</summary>
    public virtual bool IsDestroyOnDone() => false;

    /// <summary>It wants to be replaced while loading goes on.</summary>
    public virtual bool IsDoneShowing() => false;

    public abstract void Show();

    public abstract void Hide();

    public virtual void UpdateLoadingPercent(int percentValue) { }

    public virtual void UpdateLoadingText(string loadingText) { }

    public virtual void UpdateVersionText(string version) { }
}

/// <summary>Keeps hands off the game while it waits for the server.</summary>
public sealed class UIWaitScreen : LoadingScreen
{
    public UIWidget? mainWidget;

    public override void Show() => mainWidget?.Display();

    public override void Hide() => mainWidget?.Hide();
}

/// <summary>A cover with a bar, its percentage and a line about what goes on. Whichever it lacks is skipped.</summary>
public abstract class ProgressScreen : LoadingScreen
{
    public UIWidget? mainWidget;
    public UILoadingText? loadingText;
    public UITextInt? loadingPercentText;
    public UIFillBarMulti? loadingBar;

    public override void Show() => mainWidget?.Display();

    public override void Hide() => mainWidget?.Hide();

    public override void UpdateLoadingPercent(int percentValue)
    {
        loadingPercentText?.SetValue(percentValue, true);
        loadingBar?.UpdateMaxValue(0, 100, true);
        loadingBar?.UpdateValue(0, percentValue, true);
    }

    public override void UpdateLoadingText(string loadingText) => this.loadingText?.SetText(loadingText);
}
