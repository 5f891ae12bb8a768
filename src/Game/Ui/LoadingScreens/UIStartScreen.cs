using Orvane.Engine.Text;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>Follows the splash and stays until the first load is over. It names the version and the player.</summary>
public sealed class UIStartScreen : ProgressScreen
{
    public Label? versionText;
    public UIButton? settingsButton;
    public OrvAssetPrefab? settingsOverlayPrefab;

    int reached;

    public UIFillBarMulti? loadingPercentBar => loadingBar;

    public override bool IsDestroyOnDone() => true;

    /// <summary>The first scene's load counts from nothing again, but to the player it is the end of this one.</summary>
    public override void UpdateLoadingPercent(int percentValue) => base.UpdateLoadingPercent(reached = Math.Max(reached, percentValue));

    public override void UpdateVersionText(string version) => versionText?.Text = version;

    public void OnSettingsButtonClick() => UIOverlayController.instance?.CreateOrOpenOverlay<UIOverlay>(settingsOverlayPrefab, isRoot: true);

    protected override void OnEnabled() => settingsButton?.onClick.Add(OnSettingsButtonClick);

    protected override void OnDisabled() => settingsButton?.onClick.Remove(OnSettingsButtonClick);
}
