/*
 * Turns the time since Play into an index in sprites and hands that sprite to the renderer. Play
 * notes the start time and shows the first sprite; from then on OnUpdate works out the frame from
 * the clock, so a slow update skips sprites instead of slowing the animation. Stop and disabling
 * clear the start time, which ends playing.
 */
using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Plays a list of sprites like a flip book. Without a renderer or without sprites it switches itself off.</summary>
public sealed class UISpriteSheetAnim : Component, IUnloadable
{
    public int fps = 60;
    public bool playOnEnable = true, loop = true, randomStartFrame = true, unloadOnStop;

    [NotCopied] double? m_startTime;
    int m_indexOffset, m_spriteIndex;

    public bool isPlaying => m_startTime != null;

    public OrvAssetSpriteRenderer? render
    {
        get;
        set
        {
            field = value;
            UpdateEnabled();
        }
    }

    public OrvAssetSprite[] sprites
    {
        get;
        set
        {
            (field, m_spriteIndex) = (value, 0);
            UpdateEnabled();
        }
    } = [];

    public void UpdateEnabled() => Enabled = render != null && sprites.Length > 0;

    public void Play()
    {
        if (isPlaying || sprites.Length == 0)
            return;
        m_startTime = Time.Now;
        SetSprite(m_indexOffset = randomStartFrame ? RandomSource.Shared.Range(0, sprites.Length) : 0);
    }

    public void Stop()
    {
        if (isPlaying && unloadOnStop)
            Unload();
        m_startTime = null;
    }

    public void Unload() => render?.Unload();

    public void SetSprite(int index) => render?.SetAndUpdateSprite(sprites[m_spriteIndex = index]);

    protected override void OnEnabled()
    {
        UpdateEnabled();
        if (Enabled && playOnEnable)
            Play();
    }

    protected override void OnDisabled()
    {
        m_startTime = null;
        Unload();
    }

    protected override void OnUpdate()
    {
        if (sprites.Length < 2 || m_startTime is not { } start)
            return;
        // With 60 fps and offset 3, half a second gives 30 + 3 = 33: of 8 sprites that is index 1
        // in a loop, and 7, the last, without one.
        long frame = (long)((Time.Now - start) * fps) + m_indexOffset;
        int index = (int)(loop ? frame % sprites.Length : Math.Min(frame, sprites.Length - 1));
        if (index != m_spriteIndex)
            SetSprite(index);
        // Waits for the frame past the last index, so the last sprite gets its full time before
        // Stop may unload it.
        if (!loop && frame >= sprites.Length)
            Stop();
    }
}
