using Orvane.Engine;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>The cover of every load after the first, with one of its pictures. Each is made when it is first drawn by lot, and kept.</summary>
public sealed class UILoadingScreen : ProgressScreen
{
    public List<OrvAssetPrefab> screens = [];
    public Transform? loadingScreenRoot;

    int m_curIndex = -1;
    GameObject?[]? m_screenInstances;

    public bool IsDisplayed() => mainWidget?.IsDisplayed() ?? false;

    public override void Show()
    {
        SelectRandomSreen();
        UpdateLoadingPercent(0);
        base.Show();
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
