using System.Numerics;
using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Tours;

/// <summary>What a tour does with its eyes and its hand. Places are pixels of the screen, y up.</summary>
abstract partial class Tour
{
    /// <summary>Nothing loads, waits for the server or slides into place.</summary>
    protected static bool IsCalm =>
        GameStateManager.instance != null && !MetaManager.isShowPleaseWaitCanvas && UIOverlayController.instance is { isTransitioning: false };

    protected static Sight Picture(string sprite) => Sight.Picture(sprite);

    protected static Sight Words(string termOrWords) => Sight.Words(termOrWords);

    protected static Sight Mention(string termOrWords) => Sight.Mention(termOrWords);

    protected static Sight Thing<T>(Func<T, bool>? which = null) where T : class => Sight.Thing(which);

    /// <summary>A place by shares of the screen, from its lower left.</summary>
    protected static Vector2 At(float x, float y) => Stage.ScreenSize * new Vector2(x, y);

    /// <summary>Right now, without waiting.</summary>
    protected static bool Sees(Sight sight) => sight.Among(Eye.View()).Any();

    protected static int Count(Sight sight) => sight.Among(Eye.View()).Count();

    /// <summary>Waits until it is in view, and tells where.</summary>
    protected Vector2 See(Sight sight, double seconds = Patience)
    {
        Until(() => Sees(sight), seconds, sight.Description);
        return sight.Among(Eye.View()).First().Place;
    }

    protected void SeeNoMore(Sight sight, double seconds = Patience) => Until(() => !Sees(sight), seconds, $"{sight.Description} to go");

    /// <summary>Waits until it is in view, at rest and within reach, and taps it. Of several, one that can be pressed is meant.</summary>
    protected void Tap(Sight sight, double seconds = Patience) => Tap(Reach(sight, seconds));

    protected void Tap(Vector2 place) => Hold(place, frames: 3);

    protected void Hold(Sight sight) => Hold(Reach(sight, Patience), frames: 60);

    protected void Hold(Vector2 place, int frames) => HoldWhile(place, () => Frames(frames));

    protected void HoldWhile(Vector2 place, Action meanwhile)
    {
        PutDown(place);
        meanwhile();
        Lift();
    }

    protected void Drag(Sight from, Sight to) => Drag(Reach(from, Patience), See(to));

    /// <param name="flings">Lets go in full swing, as when swiping; otherwise it comes to rest first.</param>
    protected void Drag(Vector2 from, Vector2 to, bool flings = false, int frames = 12)
    {
        PutDown(from);
        for (int i = 1; i <= frames; i++)
        {
            RawInput.ReportMove(Vector2.Lerp(from, to, (float)i / frames));
            Frames(1);
        }
        Frames(flings ? 0 : 10);
        Lift();
    }

    /// <summary>To the next page, or with a negative number to the one before.</summary>
    protected void Swipe(int direction)
    {
        Until(() => IsCalm && !album.IsLooking, what: "a calm screen");
        Drag(At(0.5f + 0.35f * Math.Sign(direction), 0.5f), At(0.5f - 0.35f * Math.Sign(direction), 0.5f), flings: true);
    }

    /// <summary>Pulls the list in the middle of the screen along until something comes into view, first onward and then back.</summary>
    protected void ScrollTo(Sight sight)
    {
        const int MostPulls = 40;
        Until(() => IsCalm && !album.IsLooking, what: "a calm screen");
        for (int pull = 0; !Sees(sight) && pull < 3 * MostPulls; pull++)
            Drag(At(0.5f, 0.5f), At(0.5f, pull < MostPulls ? 0.72f : 0.28f));
        See(sight, seconds: 1);
    }

    /// <summary>Into the field that was tapped.</summary>
    protected void Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            Keyboard.Report(new(Key.None, letter.ToString()));
            Frames(1);
        }
    }

    /// <param name="withCommand">With the key held that makes A mean "all".</param>
    protected void Press(Key key, bool withCommand = false)
    {
        Within(Patience, () => !album.IsLooking);
        RawInput.Report(key, true);
        Keyboard.Report(new(key, Command: withCommand));
        Frames(2);
        RawInput.Report(key, false);
        Frames(1);
    }

    /// <summary>Whether a press on it would arrive: at its own control, or at one that lies over a caption.</summary>
    protected static bool IsInReach(Seen seen)
    {
        if (Eye.Touched(seen.Place) is not { } touched)
            return IsCalm;
        var answering = PointerEvents.FindHandler<IPointerClickHandler>(touched);
        if (answering?.GetComponent<Selectable>() is { } control
            && (!control.IsInteractable() && control.Interactable || SecondTapGuard.Ignores(control, Time.Unscaled)))
            return false;
        return seen.Control != null ? answering == seen.Control : IsCalm;
    }

    Vector2 Reach(Sight sight, double seconds)
    {
        Vector2? place = null;
        Until(IsAtRest, seconds, $"{sight.Description} to be pressed");
        return place!.Value;

        bool IsAtRest()
        {
            var before = place;
            place = album.IsLooking ? null : sight.Among(Eye.View()).Where(IsInReach).OrderBy(static seen => seen.Control == null)
                .Select(static seen => (Vector2?)seen.Place).FirstOrDefault();
            return (place - before)?.Length() < 1.5f;
        }
    }

    void PutDown(Vector2 place)
    {
        RawInput.ReportMove(place);
        Frames(1);
        RawInput.Report(PointerButton.Left, true);
        Frames(1);
    }

    void Lift()
    {
        RawInput.Report(PointerButton.Left, false);
        Frames(2);
    }
}
