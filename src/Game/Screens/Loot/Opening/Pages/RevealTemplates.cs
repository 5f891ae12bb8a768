/*
 * Builds the pages for goods and perks, and lists in Pages which page shows which kind of item.
 * Lit lays out the light, an anchor named Thing and a headline named Name; the templates add their
 * own parts, describe the timing in a Reveal and let Staging add the page component. Thing and
 * ThingAndName attach the components that fill those two parts. Goods come last in Pages because
 * they accept whatever can be shown as a picture, and would hide a narrower page listed after
 * them.
 */
using Orvane.Audio.Zarkona;
using Orvane.Engine;
using Orvane.Zarkona;
using Orvane.Zarkona.Kit;
using PagePrefabData = Orvane.UI.MetaUI.UIChestOpeningView.PagePrefabData;

namespace Orvane.UI.MetaUI;

/// <summary>The dress of the pages that reveal an item. Each goes light, thing, name, numbers.</summary>
static partial class RevealTemplates
{
    const string Bundle = UIChestOpeningView.Bundle;
    const string GoodsPage = "Page_Resource", PerkPage = "Page_Perk", NamePage = "Page_PerkNameHighlight";

    /// <summary>Where the thing stands, and what is said below it.</summary>
    const float Middle = 290, Below = -330;

    /// <summary>The first that knows a kind shows it.</summary>
    public static PagePrefabData[] Pages() =>
    [
        new(new(Bundle, HeroPage), [SpecType.INVENTORY_UNIT_SHARD, SpecType.PLAYER_UNIT]),
        new(new(Bundle, SkinPage), [SpecType.SKIN]),
        new(new(Bundle, NamePage), [SpecType.PERK_NAME_HIGHLIGHT]),
        new(new(Bundle, PerkPage), [SpecType.PERK_NO_ADS, SpecType.PERK_BANK, SpecType.PERK_INSTANT_SILVERCHEST]),
        new(new(Bundle, GoodsPage), [.. Enum.GetValues<SpecType>().Where(UIData.CanShowAsPicture)]),
    ];

    [Template(Bundle, GoodsPage)]
    static GameObject MakeGoods(string name)
    {
        var root = Lit(name);
        var gain = Build.Number(root, 0, Letters.Display, "+" + Build.Grouped).Place(0, -80).Named("Gain");
        gain.GameObject.AddComponent<UIResourceInfoCount>().countText = gain;
        var purse = Build.Cost(Build.Group(root, "Purse").Place(0, Below), Letters.Heading);
        // The purse is a balance, so a zero in it has to read as a number and not as free.
        var total = purse.GetComponent<UIResourceInfoCount>()!;
        (total.showFreeOnZero, total.colorChangeMode) = (false, 0);
        var scene = new Reveal("Rays", "Thing", "Name", "Gain", "Purse");
        // ShowGain runs at 0.35, after the gain has appeared at 0.3; at normal speed the 0.6
        // seconds of its count go on past the end of this 0.7 second clip.
        scene.AtOnce(scene.Clip(0.7f, ("Rays", 0.1f), ("Thing", 0.01f), ("Name", 0.2f), ("Gain", 0.3f), ("Purse", 0.4f)).Rising("Thing").Flash(0.2f, 0.35f)
            .At<UIChestOpeningItemPageResource>(0.35f, static page => page.ShowGain()));
        var page = scene.Staging<UIChestOpeningItemPageResource>(root, Festive.Fountain(Look.Gold, 18), Middle);
        (page.chestInfo, page.uiResource, page.purse) = (ThingAndName(root), Build.ResourceInfo(gain), purse);
        return page.GameObject;
    }

    [Template(Bundle, PerkPage)]
    static GameObject MakePerk(string name) => Perk<UIChestOpeningItemPagePerk>(name).GameObject;

    [Template(Bundle, NamePage)]
    static GameObject MakeNamePerk(string name)
    {
        var page = Perk<UIChestOpeningItemPagePerkNameHighlight>(name);
        // A child of the words group, so the name appears with the sentence at 0.35; the page
        // fills in the text when it is initialized.
        page.playerNameText = Build.Headline(page.uiPerk!, "").ForPlayers().Place(0, 170);
        return page.GameObject;
    }

    static T Perk<T>(string name) where T : UIChestOpeningItemPagePerk, new()
    {
        var root = Lit(name);
        var words = Build.Group(root, "Words").Place(0, Below + 60);
        var sentence = Build.Body(Build.Inset(words, Sizes.DialogWidth, 180), "", Sizes.DialogRoom).Fill(Sizes.Margin, 0, Sizes.Margin, 0);
        var gain = Build.Title(words, "", Letters.Heading, Sizes.DialogRoom).Place(0, 170);
        var scene = new Reveal("Rays", "Thing", "Name", "Words");
        scene.AtOnce(scene.Clip(0.7f, ("Rays", 0.1f), ("Thing", 0.01f), ("Name", 0.2f), ("Words", 0.35f)).Rising("Thing").Flash(0.2f)
            .At(0.2f, static _ => AudioManagerMeta.PlaySFX(SFX.EventGood)));
        var page = scene.Staging<T>(root, Festive.Confetti(40), Middle);
        // Only the icon comes from chestInfo here. The Name headline is left to UIPerkInfoName
        // below, so that one component writes it.
        page.chestInfo = Thing(root);
        page.uiPerk = words.GameObject.AddComponent<UIPerk>(perk => perk.perkInfo = words.GameObject.AddComponent<UIPerkInfoList>(list => list.infos =
        [
            words.GameObject.AddComponent<UIPerkInfoName>(info => info.nameText = root.GameObject.Find("Name")!.GetComponent<LocalizedLabel>()),
            words.GameObject.AddComponent<UIPerkInfoDescription>(info => info.descriptionText = sentence),
            words.GameObject.AddComponent<UIPerkInfoLootGainDesc>(info => info.descriptionText = gain),
        ]));
        return page;
    }

    /// <summary>
    /// The names are a contract: Find looks up Thing and Name, and the Reveals move them by the
    /// same names, so a rename here must be made there too.
    /// </summary>
    static RectTransform Lit(string name)
    {
        var root = GameObject.WithRect(name).Rect.Fill();
        Build.Rays(root, Color.Hex(0xFFB000, 0.6f), 1900).Place(0, Middle + 80);
        Build.Anchor(root, width: 600, height: 600).Place(0, Middle + 80).Named("Thing");
        Build.Headline(root, "", Letters.Display).Place(0, 980).Named("Name");
        return root;
    }

    static UIChestInfoList ThingAndName(RectTransform root)
    {
        var name = root.GameObject.Find("Name")!;
        return root.GameObject.AddComponent<UIChestInfoList>(list => list.chestInfos =
            [Thing(root), name.AddComponent<UIChestInfoName>(info => info.nameText = name.GetComponent<LocalizedLabel>())]);
    }

    /// <summary>
    /// Reuses the anchor that Lit has put on Thing, so it can only follow Lit.
    /// </summary>
    static UIChestInfoIcon Thing(RectTransform root)
    {
        var thing = root.GameObject.Find("Thing")!;
        return thing.AddComponent<UIChestInfoIcon>(icon => icon.anchorLoot = thing.GetComponent<UIAnchor>());
    }
}
