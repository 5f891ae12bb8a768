using Orvane.Engine;
using Orvane.Zarkona.BattlePass;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Ads;

/// <summary>The mark on what an ad can buy. It is ticked off for as long as the player's pass spares them the ad.</summary>
public sealed class AdSign : Component
{
    public static AdSign Make(Component parent, float size) => Build.Icon(parent, Look.Thing("Ad"), size).GameObject.AddComponent<AdSign>();

    protected override void OnEnabled()
    {
        BattlePassSubManager.instance?.onInitialized += Show;
        Show();
    }

    protected override void OnDisabled() => BattlePassSubManager.instance?.onInitialized -= Show;

    void Show() => GetComponent<Image>()!.Sprite = AdReward.Sign;
}
