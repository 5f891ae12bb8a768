/*
 * Shows a rarity as a coloured word and a star count as a row of stars. UIRarity copies its stars
 * from two templates and reuses the copies; derived classes replace one half of that and inherit
 * the other. UIRarityFill and UIRarityMaterial override the star half for stars that stand ready,
 * and go through Light. The others override SetRarity and call the base first, so that the word
 * and the colour parts still follow the rarity.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Constants;

namespace Orvane.UI.MetaUI;

/// <summary>Shows a rarity as a word in its colour, and a count as a row of stars copied from two templates.</summary>
public class UIRarity : Component
{
    public RectTransform? rarityEmptyPrefab, rarityImagePrefab, rarityRect;
    public Label? rarityText;
    public bool useAllCaps;
    public UIRarityColor[] rarityColors = [];

    /// <summary>
    /// The two pools only grow, and spare stars are hidden for reuse. displayedImages is rebuilt
    /// with each count, filled stars before empty ones, so an index in it is a place in the row.
    /// </summary>
    readonly List<RectTransform> displayedImages = [], filledImagePool = [], emptyImagePool = [];
    bool m_showEmptyImage;

    public bool showEmptyImage { get => m_showEmptyImage; set => SetShowEmptyStars(value); }

    /// <summary>Empty stars come back with the next count.</summary>
    public void SetShowEmptyStars(bool isShow)
    {
        if (m_showEmptyImage != isShow)
            emptyImagePool.ForEach(static star => star.GameObject.SetActive(false));
        m_showEmptyImage = isShow;
    }

    public virtual void SetStarLevel(int stars, int maxStars)
    {
        if (rarityImagePrefab == null)
            return;
        // Cleared before both calls of Show, as each of them appends. With 3 of 5 stars, places 0
        // to 2 end up filled and 3 and 4 empty.
        displayedImages.Clear();
        Show(filledImagePool, rarityImagePrefab, stars);
        bool hasEmpty = maxStars > 0 && m_showEmptyImage;
        // Show also runs for a count of 0, since that is what hides the empty stars of an earlier,
        // longer row. A negative count, from more stars than the most, hides them too.
        if (rarityEmptyPrefab != null)
            Show(emptyImagePool, rarityEmptyPrefab, hasEmpty ? maxStars - stars : 0);
        else if (hasEmpty)
            OrvDebug.LogWarning("[UIRarity].SetStarLevel rarityEmptyPrefab is null skipping instantiate", this);
    }

    public virtual RectTransform? GetStarTransform(int index) => displayedImages.ElementAtOrDefault(index);

    public virtual void SetRarity(Rarity.Type rarity)
    {
        string word = Rarity.GetDisplayString(rarity);
        rarityText?.Text = useAllCaps ? word.ToUpperInvariant() : word;
        foreach (var part in rarityColors)
            part.SetRarity(rarity);
    }

    /// <summary>For the forms whose stars stand ready: hides those beyond the most, and tells each of the others whether it is filled.</summary>
    protected void Light<T>(T[] places, int stars, int maxStars, Action<int, bool> light) where T : Component
    {
        // With too few places the row is left just as it was, rather than lit in part.
        if (places.Length < stars)
        {
            Log.Error("Not enough color tints assigned", this);
            return;
        }
        for (int i = 0; i < places.Length; i++)
        {
            // A most below 1 means no limit, so the whole row is seen. With 5 places, 2 stars and
            // a most of 3, places 0 and 1 are filled, 2 is missing, and 3 and 4 are hidden, though
            // light is still called for them with false.
            places[i].GameObject.SetActive(maxStars < 1 || i < maxStars);
            light(i, i < stars);
        }
    }

    /// <summary>
    /// Makes copies only while the pool is short of count, then shows the first ones and hides the
    /// rest.
    /// </summary>
    void Show(List<RectTransform> made, RectTransform template, int count)
    {
        while (made.Count < count)
            made.Add(UIUtil.CreateUI(template.GameObject, rarityRect).Rect);
        for (int i = 0; i < made.Count; i++)
        {
            made[i].GameObject.SetActive(i < count);
            if (i >= count)
                continue;
            // Siblings lie in the order they were made, so each shown star is moved to the end in
            // turn. Going from 2 of 5 to 3 of 5 makes a filled star after the empty ones; without
            // this it would stand behind them.
            made[i].SetAsLastSibling();
            displayedImages.Add(made[i]);
        }
    }
}

/// <summary>Colours the graphic beside it.</summary>
public sealed class UIRarityColor : Component
{
    public Rarity.RarityColor rarityColors = new();

    public void SetRarity(Rarity.Type rarity) => GetComponent<Graphic>()?.Color = rarityColors.Get(rarity);
}

/// <summary>Missing stars are tinted.</summary>
public sealed class UIRarityFill : UIRarity
{
    public UIColorTintGroup[] colorTints = [];

    public override void SetStarLevel(int stars, int maxStars) => Light(colorTints, stars, maxStars, (i, isFilled) => colorTints[i].active = !isFilled);

    public override RectTransform? GetStarTransform(int index) => colorTints.ElementAtOrDefault(index)?.GameObject.Rect;
}

/// <summary>Filled and missing stars differ in their material.</summary>
public sealed class UIRarityMaterial : UIRarity
{
    public Material? filledMaterial, emptyMaterial;
    public Image[] images = [];

    /// <summary>
    /// Read once, before the first material is replaced, and kept by the index of the image. Read
    /// later, it would hold the filled or empty material instead of the fallback for one that is
    /// not assigned.
    /// </summary>
    Material?[]? m_originalMats;

    public override void SetStarLevel(int stars, int maxStars)
    {
        var originals = m_originalMats ??= Array.ConvertAll(images, static image => (Material?)image.Material);
        Light(images, stars, maxStars, (i, isFilled) => images[i].Material = (isFilled ? filledMaterial : emptyMaterial) ?? originals[i]);
    }

    public override RectTransform? GetStarTransform(int index) => images.ElementAtOrDefault(index)?.Rect;
}

/// <summary>One object for each rarity, of which one is seen.</summary>
public sealed class UIRarityGameObject : UIRarity
{
    public Rarity.RarityData<GameObject> gameObjects = new();

    Rarity.Type m_rarity;

    public override void SetRarity(Rarity.Type rarity)
    {
        base.SetRarity(rarity);
        m_rarity = rarity;
        // Called by hand to switch the objects over to the new rarity.
        OnCreated();
    }

    protected override void OnCreated()
    {
        // Compares the objects, not the rarities, so one object may serve several rarities;
        // otherwise a later rarity in the loop would switch it off again. A rarity without an
        // object hides them all.
        foreach (var rarity in Enum.GetValues<Rarity.Type>())
            gameObjects.Get(rarity)?.SetActive(gameObjects.Get(rarity) == gameObjects.Get(m_rarity));
    }
}

/// <summary>
/// Hands the rarity on to other decorators after showing it itself. Star counts are not handed on.
/// </summary>
public sealed class UIRarityGroup : UIRarity
{
    public UIRarity[] uiRarities = [];

    public override void SetRarity(Rarity.Type rarity)
    {
        base.SetRarity(rarity);
        foreach (var part in uiRarities)
            part.SetRarity(rarity);
    }
}

public sealed class UIRarityScale : UIRarity
{
    public Transform? target;
    public Rarity.RarityData<float> scales = new();

    /// <summary>The rarity's value is added to the scale that the target had at first.</summary>
    public bool relative;

    /// <summary>
    /// Kept from the first call, so that relative scales do not add up: a target at 1 with a value
    /// of 0.2 goes to 1.2 however often it is set.
    /// </summary>
    System.Numerics.Vector3? m_cacheScale;

    public override void SetRarity(Rarity.Type rarity)
    {
        base.SetRarity(rarity);
        if (target == null)
            return;
        m_cacheScale ??= target.LocalScale;
        // When not relative, the base is the zero vector, and the rarity's value becomes the scale
        // on all three axes.
        target.LocalScale = (relative ? m_cacheScale.Value : default) + new System.Numerics.Vector3(scales.Get(rarity));
    }
}

public sealed class UIRaritySprite : UIRarity
{
    public Image? image;
    public Rarity.RarityData<Sprite> sprites = new();

    public override void SetRarity(Rarity.Type rarity)
    {
        base.SetRarity(rarity);
        image?.Sprite = sprites.Get(rarity);
    }
}

public sealed class UIRarityTextGradient : UIRarity
{
    public sealed class RarityGradients : Rarity.RarityData<TextGradient>
    {
        protected override void Init() => basic = common = magical = rare = epic = legendary = TextGradient.White;
    }

    public Label? text;
    public RarityGradients gradients = new();

    public override void SetRarity(Rarity.Type rarity)
    {
        base.SetRarity(rarity);
        text?.Gradient = gradients.Get(rarity);
    }
}
