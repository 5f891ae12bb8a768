using System.Collections;
using Orvane.Engine;
using Orvane.UI.MetaUI;
using static Orvane.Analytics.OrvAnalytics;
using static Orvane.Zarkona.Tutorial.MetaTutorialSharedUtil;

namespace Orvane.Zarkona.Tutorial;

/// <summary>Leads from the lobby into a battle: by the gold button, and after the first chains also past the opponent who is found.</summary>
public static class MetaTutorialStartGame
{
    const double TimeToLookAtOpponent = 1.5;

    public static bool IsReady() => Progress.IsBeforeBattle();

    public static IEnumerator Execute(DialogSequence? seq, AnalyticsEventTypes? eventStart, AnalyticsEventTypes? eventTapped) =>
        Lesson.Run(nameof(MetaTutorialStartGame), Script(seq, eventStart, eventTapped));

    static IEnumerator Script(DialogSequence? seq, AnalyticsEventTypes? eventStart, AnalyticsEventTypes? eventTapped)
    {
        yield return WaitForLobby();
        ReportStep(eventStart);
        yield return OpenPage(UIMainView.Page.Battle);
        if (seq?.IsHaveDialog() == true)
            yield return Overlay.ShowDialogSequence(seq);
        yield return Press(static () => BattlePage?.battleButton);
        ReportStep(eventTapped);
        if (!Progress.IsBasicTutorialDone())
            yield break;
        yield return Until(static () => Front is UIMatchmakingView { IsMatchFound: true });
        yield return Wait.Seconds(TimeToLookAtOpponent);
        yield return Press(static () => (Front as UIMatchmakingView)?.enterButton, isOver: static () => Front is not UIMatchmakingView);
    }
}

/// <summary>The landlady has her say, and the player steps up against a real neighbour.</summary>
public static class MetaTutorialFirstRealBattle
{
    const string Name = "FirstRealBattle", Terms = "Tutorial/FirstBattle/";

    public static bool IsReady() => Progress.IsBasicTutorialDone() && !Progress.IsTutorialDone(Name)
        && CurrentPlayer.uid >= MetaSettingsData.Settings.minUIDForRealBattleTutorial;

    public static IEnumerator Execute()
    {
        var talk = DialogSequence.Create(
            DialogMessage.Create("SuccubusStarUnitData", UnitSpeechBubble.Position.Right, Terms + "Succubus1", Terms + "Succubus2", Terms + "Succubus3"),
            DialogMessage.Create(Guide, UnitSpeechBubble.Position.Left, Terms + "Vaella1"));
        yield return MetaTutorialStartGame.Execute(talk, AnalyticsEventTypes.T_FirstRealBattle_Start, AnalyticsEventTypes.T_FirstRealBattle_Tapped);
        Manager.NotifyServerTutorialDoneCustom(Name);
    }
}

/// <summary>Another way into a chain's battle, for whoever puts its link in line: the guide raises the alarm, and it begins.</summary>
public static class MetaTutorialUnderAttack
{
    public static bool IsReady() => Progress.IsBeforeBattle();

    public static IEnumerator Execute() => Lesson.Run(nameof(MetaTutorialUnderAttack), Script(), holdsInput: false);

    static IEnumerator Script()
    {
        yield return WaitForLobby();
        ReportStep(AnalyticsEventTypes.T3_PreBattle_Start);
        HoldInput(true);
        yield return Say("Tutorial/UnderAttack/Listen", "Tutorial/UnderAttack/Thief");
        Manager.StartTutorialGame();
    }
}

/// <summary>Praise at the end of a chain, for whoever puts its link in line.</summary>
public static class MetaTutorialBasicComplete
{
    public static bool IsReady() => Progress.chainState == "BasicComplete";

    public static IEnumerator Execute() => Lesson.Run(nameof(MetaTutorialBasicComplete), Script(), static () => Manager.NotifyServerTutorialNext(false));

    static IEnumerator Script()
    {
        yield return WaitForLobby();
        yield return Say("Tutorial/BasicComplete/Done", "Tutorial/BasicComplete/Onward");
        yield return OpenPage(UIMainView.Page.Battle);
    }
}
