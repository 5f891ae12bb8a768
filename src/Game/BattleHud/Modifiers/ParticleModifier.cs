using Orvane.Engine;
using Orvane.Util;
using Orvane.Zarkona.Model;

namespace Orvane;

/// <summary>What works on the particle systems of its object, and of the active objects below it.</summary>
public abstract class ParticleControl : Component
{
    public bool applyToChildren = true;

    [NotCopied] List<ParticleSystem>? found;

    protected List<ParticleSystem> particleSystems => found ??= Find();

    List<ParticleSystem> Find()
    {
        List<ParticleSystem> systems = [];
        if (applyToChildren)
            GameObject.GetComponentsInChildren(systems);
        else
            GameObject.GetComponents(systems);
        return systems;
    }
}

/// <summary>Turns the tap on and off. What has come out already lives on.</summary>
public sealed class ParticleHelper : ParticleControl
{
    public void Play() => particleSystems.ForEach(static system => system.IsEmitting = true);

    public void Stop() => particleSystems.ForEach(static system => system.IsEmitting = false);
}

/// <summary>Makes one copy of an effect larger, faster, denser or another colour than its template.</summary>
public class ParticleModifier : ParticleControl
{
    readonly record struct Original(ParticleSystem System, float Size, float Speed, float Rate, ParticleColor Color);

    public bool rotateWithTransform;
    public float startSizeMultiplier = 1, startSpeedMultiplier = 1, rateOverTimeMultiplier = 1;
    public Color startColorMultiplier = Color.White;

    [NotCopied] Original[]? recorded;
    Color prevStartColor = Color.White;

    /// <summary>What of the object's scale is this component's doing: a pooled effect must not grow with every use.</summary>
    float appliedScale = 1;

    Original[] Originals => recorded ??= [.. particleSystems.Select(static system =>
        new Original(system, system.SizeMultiplier, system.SpeedMultiplier, system.RateMultiplier, system.StartColor ?? system.Settings.Color))];

    public static Gradient MultiplyGradient(Gradient gradient, Color multiplier) => multiplier == Color.White ? gradient : gradient.Times(multiplier);

    public void SetStartSizeMultiplier(float sizeMultiplier, bool setTransformScale)
    {
        startSizeMultiplier = sizeMultiplier;
        foreach (var original in Originals)
            original.System.SizeMultiplier = original.Size * sizeMultiplier;
        if (!setTransformScale || sizeMultiplier == 0)
            return;
        Transform.LocalScale *= sizeMultiplier / appliedScale;
        appliedScale = sizeMultiplier;
    }

    public void SetStartSpeedMultiplier(float speedMultiplier)
    {
        startSpeedMultiplier = speedMultiplier;
        foreach (var original in Originals)
            original.System.SpeedMultiplier = original.Speed * speedMultiplier;
    }

    public void SetRateOverTimeMultiplier(float multiplier)
    {
        rateOverTimeMultiplier = multiplier;
        foreach (var original in Originals)
            original.System.RateMultiplier = original.Rate * multiplier;
    }

    public void SetStartColorMultiplier(Color colorMultiplier)
    {
        prevStartColor = startColorMultiplier = colorMultiplier;
        foreach (var original in Originals)
            original.System.StartColor = colorMultiplier == Color.White ? original.Color : original.Color.Times(colorMultiplier);
    }

    /// <summary>Gives every living particle the angle of its system. One that lies in its system's space has that without any of its own.</summary>
    public void UpdateRotation()
    {
        foreach (var system in particleSystems)
        {
            float angle = system.Settings.StaysInWorld ? system.Transform.EulerAngles.Z : 0;
            foreach (ref var particle in system.Particles)
                particle.Angle = angle;
        }
    }

    protected override void OnEnabled()
    {
        SetStartSizeMultiplier(startSizeMultiplier, true);
        SetStartSpeedMultiplier(startSpeedMultiplier);
        SetStartColorMultiplier(startColorMultiplier);
        SetRateOverTimeMultiplier(rateOverTimeMultiplier);
        if (rotateWithTransform)
            UpdateRotation();
    }

    protected override void OnLateUpdate()
    {
        if (startColorMultiplier != prevStartColor)
            SetStartColorMultiplier(startColorMultiplier);
        if (rotateWithTransform)
            UpdateRotation();
    }
}

/// <summary>Dyes particles in an element's colour.</summary>
public sealed class ParticleModifierByElement : ParticleModifier
{
    public bool tintColorByElement;
    public TileElementColors elementColors = new();

    /// <summary>Below 0, the colour keeps its own.</summary>
    public float brightness = 0.95f, saturation = 0.75f;

    public void SetElement(TileElement element)
    {
        if (!tintColorByElement)
            return;
        var color = elementColors.GetElementObject(element);
        if (brightness >= 0)
            color = ColorUtil.WithBrightness(color, brightness);
        SetStartColorMultiplier(saturation >= 0 ? ColorUtil.WithSaturation(color, saturation) : color);
    }
}
