using Orvane.Engine;

namespace Orvane.UI.MetaUI.LoadingScreen;

/// <summary>The first thing that anybody sees. It shows itself, and is done as soon as the server has answered or there is bad news.</summary>
public sealed class UISplashScreen : LoadingScreen
{
    public CanvasGroup? canvasGroup;
    public bool useRealTime;

    /// <summary>Seconds until it is done in any case, and until its templates are made.</summary>
    public float maxDuration = 8, animDuration = 0.585f;

    /// <summary>What would spoil its opening motion by being made at once.</summary>
    public OrvAssetPrefab?[] prefabs = [];

    double m_startTime = -1;
    bool m_isDoneShowing, m_isPrefabsInstantiated;

    public static UISplashScreen? Instance { get; private set; }

    double Now => useRealTime ? Time.Real : Time.Now;

    public override bool IsDestroyOnDone() => true;

    public override bool IsDoneShowing() => m_isDoneShowing;

    public override void Show()
    {
        m_startTime = Now;
        SetVisible(true);
    }

    public override void Hide()
    {
        SetVisible(false);
        InstantiatePrefabs();
    }

    public void InstantiatePrefabs()
    {
        if (m_isPrefabsInstantiated)
            return;
        m_isPrefabsInstantiated = true;
        foreach (var prefab in prefabs)
            prefab?.Instantiate();
    }

    public void OnInitialVersionCheckDone() => m_isDoneShowing = true;

    public void OnPopupMessageOpen(string dialogGuid) =>
        m_isDoneShowing |= PopupMessageManager.GetDialog(dialogGuid) is { mode: UIDialogGeneric.Mode.Alert or UIDialogGeneric.Mode.Error };

    protected override void OnCreated()
    {
        if (Instance == null)
            Instance = this;
        else
            Destroy();
    }

    protected override void OnEnabled()
    {
        MetaManager.onInitialVersionCheckDone += OnInitialVersionCheckDone;
        PopupMessageManager.onDialogOpen += OnPopupMessageOpen;
    }

    protected override void OnStart()
    {
        if (!m_isPrefabsInstantiated)
            Show();
    }

    protected override void OnUpdate()
    {
        if (m_isDoneShowing || m_startTime < 0)
            return;
        if (Now - m_startTime > animDuration)
            InstantiatePrefabs();
        m_isDoneShowing = Now - m_startTime > maxDuration;
    }

    protected override void OnDisabled()
    {
        MetaManager.onInitialVersionCheckDone -= OnInitialVersionCheckDone;
        PopupMessageManager.onDialogOpen -= OnPopupMessageOpen;
    }

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(Instance, this))
            Instance = null;
    }

    /// <summary>Unseen, its lights must not keep turning for the rest of the run.</summary>
    void SetVisible(bool isVisible)
    {
        canvasGroup?.Alpha = isVisible ? 1 : 0;
        canvasGroup?.GameObject.SetActive(isVisible);
    }
}
