/*
 * Shows a reward's picture with a title, texts and a claim button on an overlay. The caller hands
 * everything to SetData; opening then plays the entrance and closing hides the pictures and resets
 * the animation. Make builds the objects and the clip that the animator runs, and its object names
 * tie the two together.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Presents one special reward with words of the caller's own, outside of any chest.</summary>
public sealed class UIRewardCeremony : UIOverlayDialog<UIRewardCeremony>
{
    const string Asset = "Overlay_RewardCeremony";

    public Animator? anim;
    public Image titleIcon = null!;
    public Image[] rewardIcons = [];

    /// <summary>
    /// Remembers which trigger went out last, so that playing or stopping twice in a row sends only
    /// one.
    /// </summary>
    bool m_animPlayed;

    public static OrvAssetPrefab Prefab => new(UIChestOpeningView.Bundle, Asset);

    public LootData.Chest? Reward { get; private set; }

    public UIMessageBox messageBox => dialog;

    /// <summary>
    /// The picture comes from rewardSprite alone; reward is just kept for whoever reads Reward.
    /// Nothing is played here, since the entrance belongs to OnOpened.
    /// </summary>
    public void SetData(LootData.Chest? reward, OrvAssetSprite? rewardSprite, string? title, string? subtitle, string? subtext, string? description,
        OrvAssetSprite? titleSprite)
    {
        Reward = reward;
        ShowPictures(titleSprite, rewardSprite);
        messageBox.SetTitle(title);
        messageBox.SetSubtitle(subtitle);
        messageBox.SetSubText(subtext);
        messageBox.SetDescription(description);
    }

    public void PlayAnimation() => SetPlayed(true);

    public void StopAnimation() => SetPlayed(false);

    protected override void OnOpened()
    {
        base.OnOpened();
        PlayAnimation();
    }

    /// <summary>
    /// Only the pictures are let go. Reward and the texts stay until the next SetData.
    /// </summary>
    protected override void OnClosed()
    {
        base.OnClosed();
        ShowPictures(null, null);
        StopAnimation();
    }

    void SetPlayed(bool isPlayed)
    {
        // Play, play, stop therefore sends Display once and then Hide once.
        if (m_animPlayed != isPlayed)
            anim?.SetTrigger(isPlayed ? Reveal.Display : "Hide");
        m_animPlayed = isPlayed;
    }

    void ShowPictures(OrvAssetSprite? titleSprite, OrvAssetSprite? rewardSprite)
    {
        // An icon without a sprite is switched off as a whole, so no blank image is left standing.
        titleIcon.Show(titleSprite).GameObject.SetActive(titleSprite != null);
        foreach (var icon in rewardIcons)
            icon.Show(rewardSprite).GameObject.SetActive(rewardSprite != null);
    }

    [Template(UIChestOpeningView.Bundle, Asset)]
    static GameObject Make()
    {
        var screen = Build.Overlay<UIRewardCeremony>(Asset);
        var stage = Build.Group(screen, "Stage").Fill();
        Build.Rays(stage, Color.Hex(0xFFE08A, 0.6f), 1700).Place(0, 240);
        screen.rewardIcons = [Build.Icon(Build.Group(stage, "Thing").Place(0, 240), null, 600)];
        screen.titleIcon = Build.Icon(screen, null, Sizes.TightCell).Place(0, 1000);
        screen.ShowPictures(null, null);
        var (box, words) = (screen.dialog, Build.Patch(stage, Tone.Dark, Sizes.DialogRoom, Sizes.TaskRow).Place(0, -340).Named("Words"));
        (box.title, box.subtitle) = (Build.Headline(screen, "", Letters.Shout).Place(0, 820), Build.Title(screen, "").Place(0, 690));
        box.subtext = Build.Title(words, "", maxWidth: Sizes.DialogRoom - Sizes.PlatePadding * 2).FromTop(88);
        box.description = Build.Body(words, "", Sizes.DialogRoom).Fill(Sizes.PlatePadding, Sizes.RowPadding, Sizes.PlatePadding, 130);
        // One button fills both roles, closing the screen and accepting the message box.
        screen.closeButton = box.acceptButton = Build.Button(screen, Tone.Gold, "Word/Claim", null, Sizes.Half, Sizes.Large).Place(0, -720);

        var scene = new Reveal("Rays", "Thing", "Words");
        // The clip finds its targets by name under the stage, where the animator sits, so renaming
        // "Thing" or "Words" there means renaming it here too. The title, subtitle and title icon
        // hang on the screen itself and are not part of it. The sound shares the 0.15 of "Thing".
        scene.OnDisplay(scene.Clip(0.6f, ("Rays", 0.01f), ("Thing", 0.15f), ("Words", 0.3f)).At(0.15f, static _ => AudioManagerMeta.PlaySFX(SFX.EventGood)),
            "Rays", "Thing", "Words");
        screen.anim = stage.GameObject.AddComponent<Animator>(made => made.Controller = scene.Controller);
        return screen.GameObject;
    }
}
