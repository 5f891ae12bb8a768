/*
 * Runs a slide show of heroes with two coroutines: Read shows the lines of the current one while
 * Load fetches the pictures of the next. OnUpdate calls Switch once both have finished, and Switch
 * starts both again. The position in the shuffled order always belongs to the entry being loaded,
 * while the one on screen is kept in shown with its sprites. Sprites are therefore released
 * through the entry they came from, and pending ones must be dropped or handed over before the
 * position moves.
 */
using System.Collections;
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.Util;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>
/// Something to look at during a long download: heroes take turns in a shuffled order, each with a few lines.
/// The next one loads while one is shown.
/// </summary>
public sealed class UIDownloadScreen : Component
{
    public sealed record DisplayTextData(StringParamLoc text, float displayTime = 2);

    /// <param name="maskSprite">None for a picture that has its own transparency.</param>
    public sealed record DisplayData(OrvAssetSprite unitSprite, DisplayTextData[] texts, OrvAssetSprite? maskSprite = null, string animName = "");

    /// <summary>
    /// The Template attribute on Make and the Prefab property both use this pair, so they have to
    /// agree.
    /// </summary>
    const string Bundle = "meta/download/prefabs", Asset = "DownloadScreen";

    public DisplayData[] displayDatas = [];
    public Image unitImage = null!;
    public Label? displayText;
    public Animator? animator;

    int[] m_indices = [];
    int m_curIndex;
    bool m_unitSpriteLoaded, m_maskSpriteLoaded, m_isStartedPlay;
    [NotCopied] Sprite? m_unitSprite, m_maskSprite;
    [NotCopied] (DisplayData Data, Sprite? Unit, Sprite? Mask)? shown;
    [NotCopied] FrameTask? reading, loading;

    public static OrvAssetPrefab Prefab => new(Bundle, Asset);

    /// <summary>
    /// Needs at least one entry; callers check for an empty list first.
    /// </summary>
    public int dataIndex => m_indices[m_curIndex];

    /// <summary>
    /// Tells that both requests were answered, not that there are pictures: a failed one sets its
    /// flag with a null sprite.
    /// </summary>
    public bool isDoneLoading => m_unitSpriteLoaded && m_maskSpriteLoaded;

    /// <summary>
    /// Load must have ended as well, since it may still reject an answered pair and go on to
    /// another entry. A task that was never started does not hold anything up.
    /// </summary>
    public bool isReadyToSwitch => isDoneLoading && reading is not { IsDone: false } && loading is not { IsDone: false };

    /// <summary>Until now the first line stays.</summary>
    public void Play() => m_isStartedPlay = true;

    /// <summary>Goes on to the next hero as soon as that is loaded, whatever is left to read.</summary>
    /// <param name="isAsync">False does not wait for the background either.</param>
    public void UpdateDisplay(bool isAsync)
    {
        reading?.Stop();
        // With a single entry there is nothing else to change to, so it stays.
        if (!isAsync && displayDatas.Length > 1)
            ShowAtOnce();
    }

    public void OnUnitSpriteLoadDone(Sprite? sprite) => (m_unitSprite, m_unitSpriteLoaded) = (sprite, true);

    public void OnMaskSpriteLoadDone(Sprite? sprite) => (m_maskSprite, m_maskSpriteLoaded) = (sprite, true);

    protected override void OnCreated() => m_indices = Shuffled([.. Enumerable.Range(0, displayDatas.Length)]);

    protected override void OnEnabled()
    {
        if (displayDatas.Length > 0)
            ShowAtOnce();
    }

    protected override void OnUpdate()
    {
        if (isReadyToSwitch)
            Switch();
    }

    protected override void OnDisabled()
    {
        // Tasks stop first, so that neither goes on while the pending and the shown sprites are
        // given back. The position is kept, and enabling starts from there.
        StopTasks();
        DropLoaded();
        ReleaseShown();
    }

    static int[] Shuffled(int[] order) => ArrayUtil.Shuffle(order, MetaManager.nonCombatRandomGenerator);

    void ShowAtOnce()
    {
        loading?.Stop();
        // This relies on the task running as far as its first yield when started. At once, both
        // pictures are answered inside Fetch, so Load ends without yielding and the check below
        // can switch in the same call.
        loading = StartTask(Load(isAtOnce: true));
        if (isReadyToSwitch)
            Switch();
    }

    /// <summary>The entry at the place in the order, or the first after it that has its pictures. Each gets one try.</summary>
    IEnumerator Load(bool isAtOnce)
    {
        HashSet<int> tried = [];
        for (; tried.Count < displayDatas.Length; Advance())
        {
            // A reshuffle can bring up an entry that was already tried, and the one on screen
            // needs no second load. Both are passed over. With a single entry that is shown, the
            // loop ends with nothing loaded, and no switch follows.
            if (!tried.Add(dataIndex) || displayDatas[dataIndex] == shown?.Data)
                continue;
            // Clears what a stopped load left behind, including its flags, which would otherwise
            // end the wait below too early.
            DropLoaded();
            var data = displayDatas[dataIndex];
            Fetch(data.unitSprite, OnUnitSpriteLoadDone);
            Fetch(data.maskSprite, OnMaskSpriteLoadDone);
            while (!isDoneLoading)
                yield return null;
            // An entry without a mask needs only its unit sprite; one that names a mask needs
            // both.
            if (m_unitSprite != null && (m_maskSprite != null || data.maskSprite is null))
                yield break;
            OrvDebug.LogWarning($"Sprite missing for index: {m_curIndex}, skipping");
            DropLoaded();
        }

        void Fetch(OrvAssetSprite? picture, Action<Sprite?> done)
        {
            if (isAtOnce || picture is null)
                done(picture?.GetSprite());
            else
                picture.GetSpriteAsync(this, done);
        }
    }

    void Advance()
    {
        // Moves to a different entry and shuffles at each wrap. From the end of [2, 0, 1], where
        // entry 1 stands, a new order [1, 2, 0] would repeat it, so the loop takes one more step
        // to entry 2.
        for (int last = dataIndex; dataIndex == last && m_indices.Length > 1;)
            if ((m_curIndex = (m_curIndex + 1) % m_indices.Length) == 0)
                m_indices = Shuffled(m_indices);
    }

    void Switch()
    {
        var data = displayDatas[dataIndex];
        // The old pictures go back first. Then the loaded ones pass to shown and the pending
        // fields are emptied, so that a later DropLoaded cannot release what is on screen.
        ReleaseShown();
        (shown, unitImage.Sprite) = ((data, m_unitSprite, m_maskSprite), m_unitSprite);
        unitImage.Material = m_maskSprite == null ? null : new Material("UI/AlphaMask");
        if (m_maskSprite != null)
            unitImage.Material.SetTexture("_AlphaTexR", m_maskSprite.Texture);
        (m_unitSprite, m_maskSprite, m_unitSpriteLoaded, m_maskSpriteLoaded) = (null, null, false, false);
        if (data.animName.Length > 0)
            animator?.Play(data.animName);
        reading?.Stop();
        // An entry without texts gets one blank line, which clears the last hero's words and holds
        // the picture for the default 2 seconds.
        reading = StartTask(Read(data.texts.Length > 0 ? data.texts : [new("")]));
        // Only now may the position move, as the loaded sprites have been handed over; the load
        // below starts from the new place.
        Advance();
        loading = StartTask(Load(isAtOnce: false));
    }

    IEnumerator Read(DisplayTextData[] texts)
    {
        foreach (var line in texts)
        {
            displayText?.Text = line.text;
            // Holds up the first line only, because nothing here resets the flag. After Play, a
            // name of 2 and a line of 4 seconds keep a hero for at least 6.
            while (!m_isStartedPlay)
                yield return null;
            yield return Wait.RealSeconds(line.displayTime);
        }
    }

    void DropLoaded()
    {
        // An empty order has no current entry, and reading dataIndex would throw.
        if (m_indices.Length > 0)
            Release(displayDatas[dataIndex], m_unitSprite, m_maskSprite);
        (m_unitSprite, m_maskSprite, m_unitSpriteLoaded, m_maskSpriteLoaded) = (null, null, false, false);
    }

    void ReleaseShown()
    {
        if (shown is var (data, unit, mask))
            Release(data, unit, mask);
        shown = null;
    }

    static void Release(DisplayData data, Sprite? unit, Sprite? mask)
    {
        if (unit != null)
            data.unitSprite.UnloadSprite(unit);
        if (mask != null)
            data.maskSprite?.UnloadSprite(mask);
    }

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        // The state and every entry's animName use this one name, so that Switch finds the state
        // it plays.
        const string enter = "Enter";
        var root = GameObject.WithRect(Asset).Rect.Fill();
        Build.Ground(root, Quilting.Heroes);
        var plate = Build.Patch(root, Tone.Dark, Sizes.Column, Sizes.TaskRow).Place(0, -560);
        // Built after the plate but moved to index 1, so that the rays come before it among the
        // children.
        Build.Rays(root, Color.Hex(0xBFE8FF, 0.55f), 1500).Place(0, 240).Transform.SiblingIndex = 1;
        var hero = Build.Icon(root, null, 960).Place(0, 240).Named("Hero");
        var entrance = new AnimatorController();
        entrance.Base.State(enter, new Clip(0.3f).Move("", AnimatedProperty.Scale, Curve.Eased(Ease.OutBack, 0.6f, 1, 0.3f)));
        var animator = hero.GameObject.AddComponent<Animator>(made => made.Controller = entrance);
        return root.GameObject.AddComponent<UIDownloadScreen>(screen =>
        {
            (screen.unitImage, screen.animator) = (hero, animator);
            screen.displayText = Build.Body(plate, "", Sizes.Column, Letters.Label).Fill(Sizes.PlatePadding, Sizes.Margin, Sizes.PlatePadding, Sizes.Margin);
            // No entry has a mask, so Switch leaves the image without a material.
            screen.displayDatas = Array.ConvertAll(["Vaella", "Fang", "Catalina", "Waruk", "Scorch"], static id =>
                new DisplayData(Look.Hero("Hero_" + id, "1"), [new($"Unit/{id}/Name"), new($"Unit/{id}/Line", 4)], animName: enter));
        }).GameObject;
    }
}
