using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

/// <summary>A page of the lobby. <paramref name="Room"/> is all between the status bar and the bar at the foot.</summary>
public sealed record LobbyFrame<T>(T Page, RectTransform Room);

public static partial class Build
{
    /// <summary>The frame of a lobby page. It needs no ground: its place in the lobby has one.</summary>
    public static LobbyFrame<T> LobbyPage<T>(string name) where T : UIMainPageBase, new()
    {
        var top = GameObject.WithRect(name);
        top.Rect.Fill();
        top.AddComponent<UILoadable>();
        top.AddComponent<PictureKeeper>();
        return new(top.AddComponent<T>(), Group(top.Rect, "Room").Fill(0, Sizes.NavHeight, 0, Sizes.StatusHeight));
    }

    /// <summary>All that a page has to show while it has nothing: one large picture, the fact, and a line.</summary>
    public static Image EmptyPage(Component room, Sprite? picture, StringParamLoc fact, StringParamLoc advice, float height = 920)
    {
        const float inner = Sizes.Column - Sizes.PlatePadding * 4;
        var hollow = Hollow(room, Sizes.Column, height).Sewn(Tone.Dark).Named("Empty");
        Picture(hollow, Look.Effect("Ground_Shadow"), 460, 120).Place(0, -28);
        Icon(hollow, picture, 360).Place(0, 150).Arriving(from: 0.6f);
        Title(hollow, fact, Letters.Title, inner).Place(0, -150).Named("Fact");
        var line = Body(hollow, advice, inner).Tinted(Look.Pale).Size(inner, 128).Place(0, -280);
        (line.Alignment, line.MinFontSize) = (TextAlignment.UpperCenter, Letters.Caption * 0.8f);
        return hollow;
    }
}
