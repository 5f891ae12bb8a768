using Orvane.Engine;
using Orvane.Mordrel.GameStateManagement;
using Orvane.UI.MetaUI;
using Orvane.UI.MetaUI.LoadingScreen;

namespace Orvane.Zarkona.Tours;

/// <summary>Notices each screen and dialog that comes to the front, and once it has come to rest proofreads it and takes its picture.</summary>
sealed class Album(string tour, string? folder, Action<string> complain)
{
    /// <summary>Seconds until what arrives has arrived, and until a fault cannot pass for a motion any more.</summary>
    const double Arrival = 0.7, Patience = 3;

    readonly HashSet<string> met = [];
    readonly List<Task> writing = [];
    string? front;
    double since;

    public int Count { get; private set; }

    /// <summary>Something is in front that has not been looked at yet.</summary>
    public bool IsLooking { get; private set; }

    public static string? Front =>
        UIOverlayController.instance is not { } screens ? null
        : screens.GetFrontOverlay() is UIDialogGeneric message && PopupMessageManager.Open.FirstOrDefault(open => open.guid == message.id) is { } said
            ? "message " + (said.content.term?.Split('/')[^1] is { Length: < 32 } term ? term : "")
        : LoadingScreenManager.instance is { isLoadingScreenUp: true } ? "loading"
        : screens.GetFrontOverlay() is { } screen ? screen.Name.Replace("Overlay_", "").Replace("(Clone)", "")
        : GameStateManager.instance?.GetGameState().ToString();

    /// <summary>After every frame.</summary>
    public void Watch()
    {
        if (Front is var now && now != front)
            (front, since, IsLooking) = (now, Time.Real, now != null);
        if (!IsLooking || Time.Real - since < Arrival || Time.Frame % 6 != 0 || !Proofread(isLastChance: Time.Real - since > Patience))
            return;
        IsLooking = false;
        if (met.Add(front!))
            Take(front!);
    }

    /// <summary>False while there are faults that may still go away.</summary>
    public bool Proofread(bool isLastChance)
    {
        var faults = Proofreader.Faults();
        if (isLastChance)
            faults.ForEach(complain);
        return isLastChance || faults.Count == 0;
    }

    /// <summary>Without a folder it is still drawn, in small, since drawing can fail too.</summary>
    public void Take(string title)
    {
        Count++;
        if (folder == null)
        {
            Stage.Snapshot(90, 160).Dispose();
            return;
        }
        string name = string.Concat(title.Trim().Select(static letter => char.IsLetterOrDigit(letter) ? char.ToLowerInvariant(letter) : '-'));
        Directory.CreateDirectory(folder);
        writing.Add(Stage.Capture(Path.Combine(folder, $"{tour}-{Count:00}-{name}.png")));
    }

    public void Close() => Task.WaitAll(writing);
}
