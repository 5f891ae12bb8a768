using Orvane.Engine;
using Orvane.Zarkona.Arena;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// An arena behind the lobby's team: the sky and the far layer of the place that its battles are fought in. Unlike there,
/// nothing sways, so that all of it is kept as one picture.
/// </summary>
public sealed class ArenaGround : Component
{
    /// <summary>So far down that the skyline shows behind whoever stands in the middle.</summary>
    const float Lowered = 640;

    Image sky = null!, far = null!;

    /// <summary>The name that an arena's pictures go by; they lie beside its template, as in "arenas/field/prefabs".</summary>
    public static string? PlaceOf(ArenaTier? arena) => arena?.arenaBgPrefab?.prefabBundleName?.Split('/') is [_, var place, _] ? place : null;

    public void Show(string? place)
    {
        if (place == null)
            return;
        sky.Show(Look.Arena(place, "Sky"));
        far.Show(Look.Arena(place, "Far"));
        // Else the lobby would come back from every other screen on black, until they are decoded anew.
        if (far.Sprite != null)
            GetComponent<PictureKeeper>()!.KeepShown();
    }

    /// <summary>Fills its parent. It darkens towards the foot, where the buttons are, and has a warm light in its middle.</summary>
    public static ArenaGround Make(Component parent)
    {
        var root = Build.Group(parent, "ArenaGround").Fill();
        root.GameObject.AddComponent<Mask>();
        root.GameObject.AddComponent<PictureKeeper>();
        var ground = root.GameObject.AddComponent<ArenaGround>();
        // The sky is enlarged until it reaches the top of the screen again.
        ground.sky = Build.Picture(root, (OrvAssetSprite?)null).Place(0, -Lowered).Scaled(1 + 2 * Lowered / Stage.Reference.Y);
        ground.far = Build.Picture(root, (OrvAssetSprite?)null).Place(0, -Lowered);
        Build.Fade(root, Color.Hex(0x2A2AA0, 0), Color.Hex(0x1F1870)).Wide(0, 1000).Place(0, Sizes.NavHeight);
        Build.Light(root, Color.Hex(0xFFD890, 0.3f), 1700, 900).Place(0, -40);
        return ground;
    }
}
