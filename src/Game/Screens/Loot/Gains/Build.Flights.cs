using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

/// <summary>Where loot lands: the icon swells and sounds at every piece.</summary>
public sealed class LootCatcher : Component
{
    /// <summary>Pieces that land closer together than this share one sound.</summary>
    const double SoundGap = 0.07;

    public SFX sound;

    [NotCopied] Tween? swell;
    double soundedAt = double.MinValue;

    public void Catch()
    {
        swell?.Complete();
        swell = Tween.Punch(Transform, 0.28f, 0.3);
        Sound();
    }

    public void Sound()
    {
        if (Time.Now - soundedAt < SoundGap)
            return;
        soundedAt = Time.Now;
        AudioManagerMeta.PlaySFX(sound);
    }
}

public static partial class Build
{
    /// <summary>Flies loot over whatever was built before it.</summary>
    public static UILootGainSender LootSender(Component parent)
    {
        var root = Group(parent, "LootSender");
        var pieces = root.GameObject.AddComponent<UIObjectPool>(static pool => (pool.prefab, pool.initCount) = (new(LootGainBundle, "LootPiece"), 0));
        return root.GameObject.AddComponent<UILootGainSender>(sender =>
        {
            (sender.cardPool, sender.localOffsetMin, sender.localOffsetMax) = (pieces, new(10, -190), new(190, 60));
            (sender.spawnDelayMax, sender.spawnTimeMinMax, sender.spawnEase) = (0.25f, new(0.2f, 0.3f), Ease.OutCubic);
            (sender.waitToLandTime, sender.landTimeMinMax, sender.landEase) = (0.12f, new(0.42f, 0.6f), Ease.InCubic);
        });
    }

    /// <summary>Has a counter's loot land on this icon.</summary>
    public static T Catching<T>(this T listener, Component icon, SFX sound) where T : UILootGainEventListener
    {
        listener.flyByTarget = icon.GameObject.Rect;
        listener.onLootFlyByTick.Add(icon.GameObject.AddComponent<LootCatcher>(catcher => catcher.sound = sound).Catch);
        return listener;
    }

    // The picture lies below the piece, whose own alpha belongs to its flight.
    [Template(LootGainBundle, "LootPiece")]
    static GameObject LootPiece(string name)
    {
        var piece = GameObject.WithRect(name).Rect.SetSize(132, 132);
        Picture(piece, new OrvAssetSprite(), 132, 132).PreserveAspect = true;
        return piece.GameObject;
    }
}
