using Orvane.Engine;
using Orvane.Zarkona;

namespace Orvane.UI.MetaUI;

/// <summary>
/// The pools of the elements that all screens share. A kind has its pool as soon as a template bears its name:
/// <c>[Template(UIObjectPoolManager.Bundle, nameof(UIObjectPoolManager.ObjectType.Unit))]</c>.
/// </summary>
public sealed partial class UIObjectPoolManager : SceneSingleton<UIObjectPoolManager>
{
    public const string Bundle = "ui/pools/prefabs";

    readonly Dictionary<ObjectType, UIObjectPool> pools = [];

    /// <summary>Made when it is first asked for, and kept through all scenes.</summary>
    public static new UIObjectPoolManager instance => SceneSingleton<UIObjectPoolManager>.instance ?? Create();

    public UIObjectPool? GetPool(ObjectType type)
    {
        if (pools.TryGetValue(type, out var known))
            return known;
        string name = type.ToString();
        if (Templates.Get(Bundle, name) is null)
        {
            OrvDebug.LogWarning("[UIObjectPoolManager] Do not recognize object type: " + name, this);
            return null;
        }
        var shelf = GameObject.WithRect(name, Transform);
        return pools[type] = shelf.AddComponent<UIObjectPool>(pool =>
            (pool.prefab, pool.initCount, pool.inactiveTransform) = (new(Bundle, name), 0, shelf.Transform));
    }

    /// <summary>The pool whose elements have this component, or show this record of a hero.</summary>
    public UIObjectPool? GetPool(Type type) => KindOf(type) is var kind and not ObjectType.None ? GetPool(kind) : null;

    public UIObjectPool? GetPool<T>() => GetPool(typeof(T));

    public GameObject? Get(ObjectType type, UIAnchor? anchor) => GetPool(type)?.Get(anchor);

    public Component? Get(Type type, UIAnchor? anchor) => GetPool(type)?.Get(anchor)?.Components.FirstOrDefault(type.IsInstanceOfType);

    public T? Get<T>(UIAnchor? anchor) where T : class => GetPool<T>()?.Get<T>(anchor);

    public void Release(ObjectType type, GameObject? element, UIAnchor? anchor)
    {
        GetPool(type)?.Release(element);
        anchor?.RemoveChild();
    }

    public void Release<T>(T? component, UIAnchor? anchor) where T : Component
    {
        if (component == null)
            return;
        GetPool<T>()?.Release(component);
        anchor?.RemoveChild();
    }

    static UIObjectPoolManager Create()
    {
        var holder = GameObject.WithRect(nameof(UIObjectPoolManager));
        Scenes.Keep(holder);
        return holder.AddComponent<UIObjectPoolManager>();
    }

    // By name, so that the pools depend on none of the screens that fill them.
    static ObjectType KindOf(Type type) => type.Name switch
    {
        "UIUnit" => ObjectType.Unit,
        "UIResource" => ObjectType.Resource,
        "UIUnitShard" => ObjectType.UnitShard,
        "UIBattleUnits" => ObjectType.BattleUnitsPanel,
        "UIStatsPanel" => ObjectType.StatsPanel,
        "UITimer" => ObjectType.TimerPanel,
        "UIRarity" => ObjectType.RarityPanel,
        nameof(OrvAssetSpriteRenderer) => ObjectType.StaticImage,
        "UIGuildIcon" => ObjectType.GuildIcon,
        "UIGuildMemberCellView" => ObjectType.GuildMemberView,
        "UIZarkonaChest" => ObjectType.ZarkonaChest,
        _ when type.IsAssignableTo(typeof(StarUnitData)) || type.IsAssignableTo(typeof(PlayerUnitData)) => ObjectType.Unit,
        _ => ObjectType.None,
    };
}
