/*
 * Lists the accounts held here for which a player is found, and makes the picked one current.
 * OnStart calls LoadData, whose query ends in Show, and Show fills m_playerDataList and reloads
 * the scroller, which then asks this class for its rows. While m_isUpdating is set the list counts
 * as empty and a pick is not saved. A tap runs from the row to OnCellSelected, which saves the
 * account; OnDone then reloads the game, while EnterWithoutReload fetches the player's data and
 * changes the state in place.
 */
using System.Collections;
using System.Text.Json;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.Social;
using Orvane.Util;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The players whose accounts this device holds, in a scene of its own. Picking one stores the choice at once;
/// the way on starts the game anew as that player.
/// </summary>
public sealed class UIAccountSelection : Component, IScrollerDataSource, IUnloadable
{
    public OrvAssetPrefab accountPanelPrefab = UIAccountPanel.Prefab;
    public RecyclingScroller accountScroller = null!;
    public UIButton okButton = null!;

    /// <summary>
    /// Index is the place in Accounts.allAccounts, not in this list, because accounts without a
    /// player are left out. With accounts A, B and C and no player for B it holds (0, A) and (2,
    /// C).
    /// </summary>
    readonly List<(int Index, PlayerDataSimple Player)> m_playerDataList = [];
    /// <summary>
    /// Set while OnDoneLoadPlayerData runs, so that a second call of EnterWithoutReload starts
    /// nothing.
    /// </summary>
    FrameTask? loadingPlayerData;
    UIAccountPanel? rowTemplate;
    bool m_isUpdating;

    /// <summary>
    /// Asks the service at each use. SetCur followed by Save(Accounts) therefore relies on both
    /// calls yielding the same model.
    /// </summary>
    static OrvAuthService.OrvAuthModel Accounts => OrvAuthService.instance!.GetAllAccounts(false);

    public void LoadData()
    {
        if (m_isUpdating)
            return;
        // Fetched once and kept for all rows; OnDestroyed gives it back.
        rowTemplate ??= accountPanelPrefab.GetPrefab<UIAccountPanel>();
        (m_isUpdating, okButton.buttonState) = (true, ButtonState.Disabled);
        accountScroller.dataSource ??= this;
        PlayerData.PlayerDataQuery(players =>
        {
            // The answer may come when the scene has already gone, and Show would then reach for
            // destroyed widgets.
            if (this != null)
                Show(players);
        }, isLoadingIcon: true, OrvRestAPI.Mode.Queue);
    }

    public void OnCellSelected(UIAccountPanel row)
    {
        // Only rows now on show are repainted. The others get their look in GetCellView, by
        // comparison with the saved account.
        foreach (var shown in accountScroller.activeCellViews.Cast<UIAccountPanel>())
            shown.SetSelected(shown.accountID == row.accountID);
        if (m_isUpdating || row.accountID == Accounts.curAccountID)
            return;
        Accounts.SetCur(row.accountID);
        OrvAuthService.instance!.Save(Accounts, true);
        MetaManager.instance?.OnLoggedIn();
    }

    public void OnDone()
    {
        okButton.buttonState = ButtonState.Disabled;
        MetaManager.ForceReloadGame(GameState.Main);
    }

    /// <summary>Goes to the lobby as the chosen player without starting the game anew.</summary>
    public void EnterWithoutReload() => loadingPlayerData ??= StartTask(OnDoneLoadPlayerData());

    public IEnumerator OnDoneLoadPlayerData()
    {
        bool hasReturned = false;
        ServerAction.Send("ReadOnlyPlayerData", null, new() { ["accountID"] = Accounts.curAccountID }, (_, reply) =>
        {
            // Raised before the reply is looked at, so a reply without playerData ends the wait
            // too. A missing manager or team service also counts as ready, else the wait would
            // have no end.
            hasReturned = true;
            if (Reply.Text(reply, "playerData") is { } text)
                TakePlayer(text);
        });
        // The teams are still the last player's until the answer has made their service start again.
        yield return Wait.Until(() => hasReturned && MetaManager.instance?.GetSubManager<PlayerTeamSubManager>()?.IsInit() != false);
        Unload();
        // A true result means that the tutorial has taken over where to go, and the main state
        // must not be set on top of it.
        if (!MetaManager.instance!.HandleTutorialLoadLevels(true))
            GameStateManager.instance!.SetGameState(GameState.Main, true);
        // Leaving has given the bar its usual flags while it could not show, and the lobby would see no change in them.
        UIPlayerStatus.instance?.EnableStatusTypes(0);
        loadingPlayerData = null;
    }

    public void Unload() => accountScroller.Unload();

    /// <summary>
    /// Speaks of the row template only; the players may still be on their way.
    /// </summary>
    public bool IsLoaded() => rowTemplate != null;

    public int GetNumberOfCells() => m_isUpdating ? 0 : m_playerDataList.Count;

    public float GetCellViewSize(int dataIndex) => rowTemplate?.cellSize ?? 0;

    public ScrollerCellView? GetCellView(int dataIndex, int cellIndex)
    {
        if (m_isUpdating || rowTemplate == null)
            return null;
        // dataIndex counts the filtered rows, and the stored index leads back to the matching
        // account.
        var (index, player) = m_playerDataList[dataIndex];
        var row = accountScroller.GetCellView(rowTemplate);
        row.SetOrvAuth(Accounts.allAccounts[index], player, player.id == Accounts.curAccountID);
        // Needed on each reuse, since the row clears its delegate when it goes out of sight.
        row.onSelected = OnCellSelected;
        return row;
    }

    protected override void OnStart()
    {
        UIPlayerStatus.instance?.EnableStatusTypes(0);
        LoadData();
    }

    protected override void OnDestroyed()
    {
        if (rowTemplate is not null)
            accountPanelPrefab.Unload(rowTemplate.GameObject);
    }

    /// <summary>
    /// Text that is not valid for the player data is put in the crash report and logged, and the
    /// caller carries on with entering the game. Only JsonException is held back here.
    /// </summary>
    static void TakePlayer(string text)
    {
        try
        {
            DataManager.instance!.UpdatePlayerData(text, false);
        }
        catch (JsonException)
        {
            CrashReporter.AddToTab("Player Data", "Player Data", text);
            Log.Error("[CRITICAL] Failed to deserialize playerData");
        }
    }

    void Show(List<PlayerDataSimple> players)
    {
        m_playerDataList.Clear();
        // Goes through the accounts and not through the answer, so the rows keep the order of the
        // accounts, and a player without an account here gets no row.
        foreach (var (index, account) in Accounts.allAccounts.Index())
            if (players.Find(player => player.id == account.accountID) is { } known)
                m_playerDataList.Add((index, known));
        (m_isUpdating, okButton.buttonState) = (false, ButtonState.Normal);
        // The flag must be down before this, because GetNumberOfCells answers 0 while it is up.
        accountScroller.ReloadData();
        // FindIndex gives -1 when the current account has no row, and the list then stays where it
        // is.
        if (m_playerDataList.FindIndex(static row => row.Player.id == Accounts.curAccountID) is >= 0 and var current)
            accountScroller.JumpToDataIndex(current, 0.5f, 0.25f);
    }

    [Scene("chooseAccount")]
    static void Make()
    {
        const float intro = 400, foot = Sizes.Large + Sizes.Margin * 2;
        var sheet = GameObject.WithRect("ChooseAccount").AddComponent<Canvas>(static canvas => canvas.WorldCamera = MetaUIManager.instance?.metaCamera);
        var screen = sheet.GameObject.AddComponent<UIAccountSelection>();
        Build.Ground(sheet);
        // The list gets what the foot and the head leave over, the head being the status band, the
        // gap below it and the intro plate. A change of intro or foot moves the list along with
        // them.
        screen.accountScroller = Build.RecyclingList(Build.Group(sheet, "Room").Fill(0, foot, 0, Sizes.StatusHeight + intro + Sizes.BelowBand), Sizes.Gap);
        Build.Headline(Build.Band(sheet, Sizes.StatusHeight, isTop: true), "AccountSelection/Title");

        var plate = Build.Patch(sheet, Tone.Purple, Sizes.Column, intro).FromTop(Sizes.StatusHeight + Sizes.BelowBand + intro / 2).Arriving();
        Build.Icon(plate, Look.Thing("Handshake"), 280).Left(Sizes.PlatePadding);
        Build.Title(plate, "AccountSelection/Question", Letters.Heading, 980).Left(384, 84);
        Build.Paragraph(plate, "AccountSelection/Advice", 980, Color.White).Size(980, 180).Left(384, -64);

        var answers = Build.Band(sheet, foot, isTop: false);
        screen.okButton = Build.Button(answers, Tone.Gold, "AccountSelection/GoOn", screen.OnDone, Sizes.Half, Sizes.Large);
        // Without the platform's service the way on is the only answer and keeps its place.
        // Otherwise it moves to the right to make room for the sign-in on the left.
        if (!GamePlatform.Current.IsAvailable)
            return;
        screen.okButton.Right(0);
        Build.Button(answers, Tone.Blue, "AccountSelection/SignIn",
            static () => MetaManager.instance?.GetSubManager<PlatformSocialGooglePlaySubManager>()?.OnButtonClickGooglePlay()).Left(0);
    }
}
