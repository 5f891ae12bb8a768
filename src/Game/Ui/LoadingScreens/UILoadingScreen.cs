using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>
/// The cover of every load after the first. Most are over in a moment and see only cloth; a longer one gets the bar and
/// one of the pictures, each of which is made when it is first drawn by lot, and kept.
/// </summary>
public sealed class UILoadingScreen : ProgressScreen
{
    public List<OrvAssetPrefab> screens = [];
    public Transform? loadingScreenRoot;

    /// <summary>All but the cloth, and the seconds that it stays away.</summary>
    public UIWidget? details;

    public float detailsDelay;

    /// <summary>Over the usual cloth on the way into a battle, which it shares with the screens before and after.</summary>
    public GameObject? battleGround;

    int m_curIndex = -1;
    GameObject?[]? m_screenInstances;

    public bool IsDisplayed() => mainWidget?.IsDisplayed() ?? false;

    public override void Show()
    {
        SelectRandomSreen();
        UpdateLoadingPercent(0);
        base.Show();
        details?.HideInstant();
        details?.Display(detailsDelay);
        var states = GameStateManager.instance;
        battleGround?.SetActive(states?.nextGameState == GameState.Battle && states.isGameStateChanging);
        // What was to be seen goes in this very frame: there is nothing to fade in over.
        if (states is { isGameStateChanging: true })
            mainWidget?.DisplayInstant();
    }

    public void SelectRandomSreen()
    {
        int index = screens.Count == 0 ? -1 : RandomSource.Shared.Range(0, screens.Count);
        if (index == m_curIndex)
            return;
        m_screenInstances ??= new GameObject?[screens.Count];
        if (m_curIndex >= 0)
            m_screenInstances[m_curIndex]?.SetActive(false);
        m_curIndex = index;
        (m_screenInstances[index] ??= screens[index].prefab?.Copy(loadingScreenRoot))?.SetActive(true);
    }
}
