using Orvane.Util;

namespace Orvane.Zarkona;

/// <summary>What time the server has. Whoever keeps in step with it sets the clock; until then it is the device's.</summary>
public static class ServerTime
{
    static ServerTime() => RestartHelper.AtEveryRestart(static () => Clock = TimeProvider.System);

    public static TimeProvider Clock { get; set; } = TimeProvider.System;

    public static DateTimeOffset Now => ServerScope.Current?.Now ?? Clock.GetUtcNow();
}
