/*
 * Registers the sprites of a component in one static dictionary when it is created and takes them
 * out when it is destroyed. GetSprite searches that shared dictionary, while GetSpriteById looks
 * only through the component's own array. Registering and removing both get their key from KeyOf,
 * which falls back on the sprite's name when the id is empty.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>Sprites of a scene that anybody can find by their ids while the scene is loaded.</summary>
public sealed class SpriteDatabase : Component
{
    public sealed class SpriteData
    {
        public string? id;
        public Sprite? sprite;
    }

    static readonly Dictionary<string, SpriteData> m_idToSprites = [];

    public string? setName;
    public SpriteData[] sprites = [];

    public static Sprite? GetSprite(string id) => m_idToSprites.GetValueOrDefault(id)?.sprite;

    public Sprite? GetSpriteById(string id) => Array.Find(sprites, entry => entry.id == id)?.sprite;

    protected override void OnCreated()
    {
        foreach (var entry in sprites)
        {
            if (KeyOf(entry) is not { } key)
            {
                OrvDebug.LogWarning("No valid ID or sprite", this);
            }
            else if (!m_idToSprites.TryAdd(key, entry))
            {
                Log.Error($"Another sprite is already known as {key}.", this);
                return;
            }
        }
    }

    protected override void OnDestroyed()
    {
        // An entry goes only if it is the very one registered, so another component's sprite under
        // the same key stays.
        foreach (var entry in sprites)
            if (KeyOf(entry) is { } key && m_idToSprites.GetValueOrDefault(key) == entry)
                m_idToSprites.Remove(key);
    }

    static string? KeyOf(SpriteData entry) => string.IsNullOrEmpty(entry.id) ? entry.sprite?.Name : entry.id;
}
