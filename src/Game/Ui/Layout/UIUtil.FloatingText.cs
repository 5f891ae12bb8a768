/*
 * Shows short texts drawn from pools. AddFloatingTextPools has to run first, since
 * SpawnFloatingText finds each pool by its singleton id. The two adding methods take an effect
 * from their pool and pass it to AddFloatingTextHelper, which sets its lifetime, words, size and
 * place, then restarts it. Callers get null when there is no effect or no canvas.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.Localize;
using Orvane.Zarkona.Kit;

namespace Orvane.UI;

/// <summary>Short refusals and notes that spring up where the player pressed.</summary>
public static partial class UIUtil
{
    public const string FLOATING_TEXT_POOL_ID = "UIUtil_FloatingTextPool", FLOATING_TEXT_SMALL_POOL_ID = "UIUtil_FloatingTextSmallPool";
    public const string FLOATING_TEXT_GAIN_POOL_ID = "UIUtil_FloatingTextGainPool";

    /// <summary>The window knows no inches, so the text's own template keeps it clear of the finger.</summary>
    public const float AVG_FINGER_INCH_SIZE = 0.25f;

    const float UsualLife = 1.5f;

    /// <summary>Makes the pools that all floating texts come from, on the canvas in front.</summary>
    public static void AddFloatingTextPools(Component canvas)
    {
        Add(FLOATING_TEXT_POOL_ID, FloatingTextTemplates.Usual);
        Add(FLOATING_TEXT_SMALL_POOL_ID, FloatingTextTemplates.Small);
        Add(FLOATING_TEXT_GAIN_POOL_ID, FloatingTextTemplates.Gain);

        void Add(string id, string template)
        {
            var root = Build.Group(canvas, id).Fill().GameObject;
            var text = new OrvAssetPrefab(Templates.Get(FloatingTextTemplates.Bundle, template));
            root.AddComponent<UIObjectPool>(pool => (pool.prefab, pool.initCount, pool.maxCount) = (text, 1, 4));
            // The lookup in SpawnFloatingText goes by this id, so it must be the same constant on
            // both sides.
            root.AddComponent<SingletonObject>(name => name.singletonId = id);
        }
    }

    public static EffectFloatingText? SpawnFloatingText(string poolId)
    {
        if (SingletonObject.GetSingleton<UIObjectPool>(poolId) is not { } pool)
        {
            OrvDebug.LogWarning("[UIUtil] Text pool not found: " + poolId);
            return null;
        }
        var effect = pool.Get<EffectFloatingText>();
        // Last among its siblings, so that the newest text is drawn over the earlier ones.
        effect?.Transform.SetAsLastSibling();
        return effect;
    }

    /// <param name="spawnPos">In the world; without one, where the pointer is.</param>
    public static EffectFloatingText? AddFloatingText(StringParamLoc text, float duration = UsualLife, float scale = 1, Vector3? spawnPos = null,
        Canvas? canvas = null, Camera? camera = null, Color? color = null) =>
        AddFloatingTextHelper(SpawnFloatingText(FLOATING_TEXT_POOL_ID), text, duration, scale, spawnPos, canvas, camera, color);

    public static EffectFloatingText? AddFloatingTextSmall(string text, float duration = UsualLife, float scale = 1, Vector3? spawnPos = null,
        Canvas? canvas = null, Camera? camera = null, Color? color = null) =>
        AddFloatingTextHelper(SpawnFloatingText(FLOATING_TEXT_SMALL_POOL_ID), text, duration, scale, spawnPos, canvas, camera, color);

    public static EffectFloatingText? AddFloatingTextHelper(EffectFloatingText? effect, StringParamLoc text, float duration = UsualLife, float scale = 1,
        Vector3? spawnPos = null, Canvas? canvas = null, Camera? camera = null, Color? color = null)
    {
        if (effect == null)
            return null;
        // Zero passes; only a negative time is replaced, so -1 becomes 1.5.
        if (duration < 0)
        {
            OrvDebug.LogWarning($"Invalid life time: {duration} (Cannot be negative). Force changing to 1.5");
            duration = UsualLife;
        }
        var loan = effect.GameObject.GetOrAddComponent<GameObjectPoolChild>();
        if (UIExtensions.OrNearest(canvas, effect) is not { } sheet)
        {
            Log.Error("Cannot find Canvas to use");
            // The effect has already left its pool, so it is given back before the early return;
            // otherwise it would stay out with no text to show.
            loan.Release();
            return null;
        }
        // Switched off and on, so that its time runs from now.
        loan.autoRelease = false;
        (effect.minLifeTime, loan.autoReleaseTime, loan.autoRelease) = (duration, duration, true);
        string words = text;
        // Without a colour it is set to white, so that a reused effect does not keep the colour of
        // its last text.
        if (effect.text is { } label)
            (label.Text, label.Color) = (words, color ?? Color.White);
        var rect = effect.GameObject.Rect;
        rect.LocalScale = new(scale);
        // Runs after the words and scale are set and before placing, because FitInCanvas needs the
        // size that belongs to the new text.
        LayoutPass.Rebuild(effect.GameObject);
        // A given position loses its Z; without one, the pointer's pixel is turned into a world
        // point through the canvas's camera, else the given one.
        rect.MoveInPlane(spawnPos?.AsVector2() ?? UIExtensions.ScreenToWorld(sheet, RawInput.PrimaryPosition, camera));
        // Comes after the move, since it is the new place that may reach over the canvas edge.
        rect.FitInCanvas();
        effect.Restart();
        OrvDebug.Log("[FloatingText] " + words, effect);
        return effect;
    }
}
