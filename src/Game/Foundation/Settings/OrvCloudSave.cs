namespace Orvane;

/// <summary>
/// Mirrors the list of this device's accounts to a store that follows the player. A desktop has none:
/// reads answer at once with nothing, writes go nowhere.
/// </summary>
public sealed class OrvCloudSave
{
    Action<string?, string>? doneCallbacks_;
    Action? signInCallbacks_;

    public void Start() { }

    /// <summary>The callback hears an error, or none and the text; always before this returns.</summary>
    public void ReadCloudSaveString(Action<string?, string> doneCallback)
    {
        AddDoneCallback(doneCallback);
        CallDoneCallbacks(null, "");
    }

    public void SaveCloudSaveString(string data) { }

    public void AddDoneCallback(Action<string?, string> doneCallback) => doneCallbacks_ += doneCallback;

    public void CallDoneCallbacks(string? error, string data)
    {
        var waiting = doneCallbacks_;
        doneCallbacks_ = null;
        waiting?.Invoke(error, data);
    }

    public void AddSignInCallback(Action onSignIn) => signInCallbacks_ += onSignIn;

    public void CallSignInCallback()
    {
        var waiting = signInCallbacks_;
        signInCallbacks_ = null;
        waiting?.Invoke();
    }
}

/// <summary>Marks the object that a store would report back to.</summary>
public sealed class SaveHelper : Engine.Component;
