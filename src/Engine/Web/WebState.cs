namespace Orvane.Engine;

public enum WebState
{
    NotStarted = 0,
    InProgress = 1,

    /// <summary>A reply arrived whole, whatever its status says.</summary>
    Finished = 2,

    /// <summary>The connection or the device failed; <see cref="WebRequest.Error"/> tells how.</summary>
    Error = 3,

    Aborted = 4,
    ConnectTimedOut = 5,
    TimedOut = 6,
}
