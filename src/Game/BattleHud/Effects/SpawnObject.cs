using System.Numerics;
using Orvane.Engine;

namespace Orvane;

/// <summary>Leaves a copy of a template where it stands whenever it is played.</summary>
public sealed class SpawnObject : Effect
{
    public GameObject? prefab;
    public Transform? parent;

    public override void PlayWithCallback(Action? doneCallback)
    {
        base.PlayWithCallback(doneCallback);
        Spawn(Transform.Position);
    }

    public void Spawn(Vector3 position)
    {
        if (prefab == null)
            return;
        var copy = prefab.Copy(parent, keepWorldPlace: true).Transform;
        (copy.Position, copy.Rotation) = (position, Quaternion.Identity);
    }

    /// <summary>On its parent, or without one where the spawner is.</summary>
    public void SpawnInPlace() => Spawn((parent == null ? Transform : parent).Position);
}
