using Orvane.Engine;

namespace Orvane.Zarkona.MatchCombat;

/// <summary>Pools a battle's visual effects and keeps the named objects that effects refer to.</summary>
public interface IVfxFactory
{
    /// <summary>An instance of that pool, none without one. A <paramref name="vfxId"/> marks it for <see cref="GetOrCreate"/>.</summary>
    GameObject? Create(string poolId, string? vfxId = null);
    GameObject? GetOrCreate(string poolId, string vfxId);
    /// <summary>The pool's instances in use, oldest first.</summary>
    IEnumerable<GameObject>? GetAllCreatedObjects(string poolId);
    void Release(string poolId, GameObject vfxObj);
    void RegisterGameObject(string id, GameObject? gameObject);
    void UnregisterGameObject(string? id);
    GameObject? GetRegisteredGameObject(string id);
}
