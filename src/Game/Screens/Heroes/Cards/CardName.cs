using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>Writes a hero's name larger on a small card, as all of a card shrinks with it.</summary>
sealed class CardName : Component
{
    public const float Usual = 42;

    internal Label title = null!;

    protected override void OnEnabled() => OnRectChanged();

    protected override void OnRectChanged() => title.FontSize = GameObject.Rect.Size.X < Sizes.TeamCard ? Letters.Label : Usual;
}
