using Orvane.Audio;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>Says whose turn begins, and keeps saying it while the turn lasts.</summary>
public sealed class TeamSideView : Component, IUnloadable
{
    /// <summary>Pictures that change with the side.</summary>
    public sealed record RendererData(OrvAssetSpriteRenderer?[] renderers, OrvAssetSprite topSideSprite, OrvAssetSprite botSideSprite);

    /// <summary>Shown while the top side plays.</summary>
    public UIWidget? dimmer;

    /// <summary>They get the bool "IsFirstTurn", the float "TeamSide" (0 top, 1 bottom) and the trigger "SwitchTeam".</summary>
    public Animator?[] anims = [];

    public float topToBottomTime = 1, bottomToTopTime = 1;
    public RendererData[] renderers = [];

    /// <summary>They move in among the battle's effects.</summary>
    public GameObject?[] effects = [];

    public LocalizedLabel? text;

    bool isFirstTurn_, isOwn;

    public void ShowTeamSideChange(MatchCombatGameView? view, MatchCombatGame.TeamSide teamSide, bool isFirstTurn)
    {
        (isFirstTurn_, isOwn) = (isFirstTurn, teamSide == MatchCombatGame.TeamSide.BottomSide);
        foreach (var pictures in renderers)
            foreach (var renderer in pictures.renderers)
                renderer?.SetAndUpdateSprite(isOwn ? pictures.botSideSprite : pictures.topSideSprite);
        text?.Term = isOwn ? "Matchboard/YourTurn" : "Matchboard/TheirTurn";
        foreach (var anim in anims)
        {
            anim?.SetBool("IsFirstTurn", isFirstTurn);
            anim?.SetFloat("TeamSide", (float)teamSide);
            anim?.SetTrigger("SwitchTeam");
        }
        dimmer?.SetDisplay(!isOwn);
        foreach (var effect in effects)
            effect?.Transform.SetParent(view?.GetEffectParent() ?? Transform, keepWorldPlace: true);
    }

    /// <summary>For the animation, which knows when the words are seen.</summary>
    public void PlaySound() => AudioTrigger.Play(isOwn ? "SFX/Battle/TurnPlayer" : "SFX/Battle/TurnEnemy");

    /// <param name="teamSide">Whose turn begins.</param>
    public float GetWaitTime(MatchCombatGame.TeamSide teamSide) =>
        isFirstTurn_ ? 0 : teamSide == MatchCombatGame.TeamSide.BottomSide ? topToBottomTime : bottomToTopTime;

    /// <summary>It is nobody's turn any more.</summary>
    public void Hide()
    {
        foreach (var anim in anims)
            anim?.Rebind();
        dimmer?.Hide();
    }

    public void Unload()
    {
        Hide();
        foreach (var pictures in renderers)
            foreach (var renderer in pictures.renderers)
                renderer?.Unload();
    }
}
