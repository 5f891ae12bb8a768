/*
 * Lays out three cards for a guild's door, least trophies and region, and returns their editors.
 * Make works out the shared measures, and its local function Card builds one card and connects its
 * value text and arrows to an editor of the wanted type. The caller places the editors' values and
 * listens to them.
 */
using Orvane.Engine;
using Orvane.Zarkona.Kit;
using static Orvane.Zarkona.GuildsData;

namespace Orvane.UI.MetaUI;

/// <summary>A guild's three terms as cards side by side, each with its picture and two arrows: for who sets them, and for who looks for them.</summary>
static class GuildTermCards
{
    public const float Height = 528;

    /// <param name="down">From the parent's top to theirs.</param>
    public static (UIGuildEditOptionInvMode, UIGuildEditOptionMinTrophy, UIGuildEditOptionRegion) Make(Component parent, float width, float down, bool canBeAny)
    {
        // Three cards and two gaps fill the width exactly. With a width of 960 and a gap of 30,
        // say, the pitch is 330 and each card 300: 3 * 300 + 2 * 30 = 960.
        float pitch = (width + Sizes.Gap) / 3, inner = pitch - Sizes.Gap - Sizes.Margin;
        return (Card<UIGuildEditOptionInvMode, GuildInvMode>(-1, "Guild/Door", Look.Thing("Door")),
            Card<UIGuildEditOptionMinTrophy, GuildMinTrophyFilter>(0, "Guild/LeastTrophies", Look.Thing("Trophy")),
            Card<UIGuildEditOptionRegion, GuildRegions>(1, "Guild/Where", Look.Thing("Globe")));

        TEditor Card<TEditor, T>(int place, string name, Sprite? picture) where TEditor : UIGuildEditOption<T>, new() where T : struct
        {
            // Place is -1, 0 or 1 and counts pitches from the middle. Half the height is added
            // because FromTop takes the centre.
            var card = Build.Panel(parent, Tone.Purple, pitch - Sizes.Gap, Height).FromTop(down + Height / 2, place * pitch).Named(typeof(T).Name);
            Build.Note(card, name, Letters.Caption, Color.White, inner).FromTop(52);
            Build.Icon(card, picture, 184).FromTop(172);
            var bed = Build.Inset(card, inner, Sizes.HeaderHeight).FromTop(316);
            return card.GameObject.AddComponent<TEditor>(editor =>
            {
                editor.valueText = Build.Title(bed, "", Letters.Body).Fill(Sizes.DenseGap, 4, Sizes.DenseGap, 4);
                editor.prevButton = Build.SignButton(card, Tone.Blue, "Arrow_Left").FromBottom(92, -76).Named("Previous");
                editor.nextButton = Build.SignButton(card, Tone.Blue, "Arrow_Right").FromBottom(92, 76).Named("Next");
                (editor.supportAnyValue, editor.isNeedValidate) = (canBeAny, !canBeAny);
            });
        }
    }
}
