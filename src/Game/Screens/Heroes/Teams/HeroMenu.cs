using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using ButtonType = Orvane.UI.MetaUI.UIButtonOptionsMenu.ButtonType;

namespace Orvane.UI.MetaUI;

/// <summary>The menu below one of the player's heroes. It leads to the hero's page, and offers what can be done to the team.</summary>
static class HeroMenu
{
    /// <summary>The first lessons allow it only when they teach it.</summary>
    public static bool MayChangeTeams =>
        CurrentPlayer.data?.tutorialState is not { } lessons || lessons.IsBasicTutorialDone() || lessons.chainState == "SwapHero";

    /// <summary>The term for bringing a hero into a team, or moving it there.</summary>
    public static string UseTerm(string heroId, int teamIndex) =>
        BattleUnitsManager.instance.IsPlayerUnitSelected(heroId, teamIndex) ? "MainView/Heroes/Swap" : "MainView/Heroes/Use";

    public static void Open(string id, RectTransform target, PlayerUnitData hero, Action showHero, params (StringParamLoc Words, Action Chosen)[] teamDeeds)
    {
        if (UIOverlayManager.instance?.CreateOptionsMenu() is not { } menu)
            return;
        if (menu.isOpen)
            menu.CloseInstant();
        menu.ClearOptions();
        menu.SetTarget(id, target, false, UIButtonOptionsMenu.MenuPosition.Below);
        if (hero.IsHaveEnoughShardsToLevelUp())
        {
            var (button, cost) = (menu.AddOption(ScriptLocalization.Word.LevelUp, showHero, ButtonType.GreenWithCost), hero.GetCostNeededToLevelUp());
            button?.GetData<UIResource>("CostPanel")?.SetResource(cost);
            button?.GetComponent<UIButton>()?.Toned(cost?.IsPlayerHasEnough() == true ? Tone.Green : Tone.Grey);
        }
        else
        {
            menu.AddOption(ScriptLocalization.Word.Info, showHero);
        }
        foreach (var (words, chosen) in MayChangeTeams ? teamDeeds : [])
            menu.AddOption(words, chosen, ButtonType.Yellow);
        menu.Open();
    }
}
