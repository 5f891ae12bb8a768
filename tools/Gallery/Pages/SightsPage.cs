/*
 * Plays twenty ability effects over and over, each on its own hero picture with its name below,
 * four to a row. Show lays out the places and starts Repeat once for each, and from then on Repeat
 * keeps itself going.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using Orvane.Zarkona.MatchCombat;
using Orvane.Zarkona.Model;

namespace Orvane.Zarkona.Gallery;

static class SightsPage
{
    const float Again = 1.5f;

    static readonly string[] sights =
    [
        "AbilityPreCast", "HitSplash_R", "HitSplash_B", "Fire", "Frost", "Bleed", "Poison", "Doom", "Heal", "Revive", "Shield", "BuffGood",
        "BuffBad", "Dispel", "Summon", "Swap", "ManaUp", "ManaDown", "Death", "HitSplash_G",
    ];

    [Scene("gallery/sights"), Exhibit("Skills at work", "All that can happen to a hero", "Draft", Tone.Purple)]
    static void Show()
    {
        // The division drops any remainder, so the number of sights should stay a multiple of
        // four: 20 gives five rows, and 21 would still give five.
        var wall = new Page("Skills at work").Section("Over and over", sights.Length / 4 * 420, Tone.Purple);
        for (int i = 0; i < sights.Length; i++)
        {
            var place = Build.Group(wall).SetSize(10, 10).FromTop(200 + i / 4 * 420, Placing.Spread(i % 4, 4, 340)).Scaled(0.85f);
            Build.Picture(place, Look.Hero("Hero_Paladin", "1"), 312).Place(0, 20);
            Build.Title(place, "", Letters.Label).Place(0, -190).Text = sights[i];
            Repeat(place, new("matchcombat/abilities/shared/prefabs", "VFX_" + sights[i]));
        }
    }

    static void Repeat(Transform place, OrvAssetPrefab sight)
    {
        Vfx.Process(null, [new VfxDataElementUI(TileElement.Yellow)], sight.Instantiate(place));
        // The next round is queued on the place itself, 1.5 seconds later.
        place.Delay(Again, () => Repeat(place, sight));
    }
}
