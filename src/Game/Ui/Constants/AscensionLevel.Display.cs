using Orvane.Mordrel.Localize;

namespace Orvane.Mordrel.Constants;

public static partial class AscensionLevel
{
    public enum BorderStyle
    {
        Hero = 0,
        Shard = 1,
    }

    public static bool IsPlus(Type type) => (int)type % 2 == 1;

    /// <summary>A "Plus" has the frame of the step below.</summary>
    public static OrvAssetSprite? GetBorderSpriteAsset(Type type, BorderStyle borderStyle)
    {
        var step = IsPlus(type) ? type - 1 : type;
        return SpriteDatabase.GetAsset(SpriteDatabase.PATH_ASCENSION, borderStyle == BorderStyle.Hero ? $"{step}" : $"{step}{borderStyle}");
    }

    public static StringParamLoc GetAscensionLevelName(int ascensionLevel)
    {
        StringParamLoc name = $"Ascension/Level/{ascensionLevel / 2}";
        return IsPlus((Type)ascensionLevel) ? new("{0}+", [name]) : name;
    }

    /// <summary>One value for each step, or for each pair of steps. Those beyond the end share the last.</summary>
    public class Objects<T>
    {
        public bool includePlus;
        public T[]? objects;

        public Objects() => Init();

        public T? GetObject(int ascensionLevel) => objects is { Length: > 0 }
            ? objects[Math.Clamp(includePlus ? ascensionLevel : ascensionLevel / 2, 0, objects.Length - 1)]
            : default;

        protected virtual void Init() { }
    }
}
