/*
 * Wraps tutorial lessons as deep links that wait for their turn. Each sealed class hands its
 * lesson's IsReady and Execute to DeepLinkTutorial, which gives DeepLink the shared condition and
 * a priority. Nothing of the lesson runs at construction: DoAction asks IsReady and only then
 * creates and starts the coroutine.
 */
using System.Collections;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Tutorial;
using Step = Orvane.Analytics.OrvAnalytics.AnalyticsEventTypes;

namespace Orvane.Zarkona.DeepLink;

/// <summary>A lesson that waits for a quiet lobby. When its turn has come it begins, if it is still due.</summary>
public abstract class DeepLinkTutorial(Func<bool> isReady, Func<IEnumerator> execute, byte priority = DeepLink.PRIORITY_TUTORIAL_HIGHER)
    : DeepLink(Condition_MainOrMapView_NotLoading_NoTutorial_NoPendingAPI, null, priority, conditionGameStateMain)
{
    /// <summary>
    /// A constant that must fit a byte, so the build fails if the base value drops below 2.
    /// </summary>
    protected const byte Sooner = PRIORITY_TUTORIAL_HIGHER - 2;

    public override void DoAction()
    {
        // Asked now because things may have changed while the link waited. Without a
        // MetaTutorialManager, no lesson starts.
        if (isReady())
            MetaTutorialManager.instance?.StartTask(execute());
        // Runs whether or not the lesson began, so one that is no longer due still completes its
        // link.
        base.DoAction();
    }
}

public sealed class DeepLinkTutorialStartGame(DialogSequence? dialogSequence, Step? eventStart, Step? eventTapped)
    : DeepLinkTutorial(MetaTutorialStartGame.IsReady, () => MetaTutorialStartGame.Execute(dialogSequence, eventStart, eventTapped));

/// <summary>
/// Execute takes isSpeedUp before text, the reverse of this constructor.
/// </summary>
public sealed class DeepLinkTutorialOpenChest(string? text, bool isSpeedUp, Step? eventStart, Step? eventTappedChest)
    : DeepLinkTutorial(MetaTutorialOpenChest.IsReady, () => MetaTutorialOpenChest.Execute(isSpeedUp, text, eventStart, eventTappedChest));

public sealed class DeepLinkTutorialLevelUpUnit() : DeepLinkTutorial(MetaTutorialLevelUpUnit.IsReady, MetaTutorialLevelUpUnit.Execute);

public sealed class DeepLinkTutorialShowArena() : DeepLinkTutorial(MetaTutorialShowArena.IsReady, MetaTutorialShowArena.Execute, Sooner);

public sealed class DeepLinkTutorialBasicComplete() : DeepLinkTutorial(MetaTutorialBasicComplete.IsReady, MetaTutorialBasicComplete.Execute, Sooner);

public sealed class DeepLinkTutorialFirstBattle() : DeepLinkTutorial(MetaTutorialFirstRealBattle.IsReady, MetaTutorialFirstRealBattle.Execute);

public sealed class DeepLinkTutorialGuilds() : DeepLinkTutorial(MetaTutorialGuilds.IsReady, MetaTutorialGuilds.Execute);

public sealed class DeepLinkTutorialChallengeEvents() : DeepLinkTutorial(MetaTutorialChallengeEvent.IsReady, MetaTutorialChallengeEvent.Execute);

public sealed class DeepLinkTutorialSoftGuide() : DeepLinkTutorial(MetaTutorialSoftGuide.IsReady, MetaTutorialSoftGuide.Execute);

public sealed class DeepLinkTutorialUnderAttack() : DeepLinkTutorial(MetaTutorialUnderAttack.IsReady, MetaTutorialUnderAttack.Execute);
