using System.Text.Json;
using Orvane.Util;
using Orvane.Zarkona;

namespace Orvane.SocketIO;

/// <summary>Looks after one namespace of the push connection. It gets a new socket whenever the server has recognised the player.</summary>
public abstract class SocketIOSubWorker
{
    protected Socket? m_socket;

    /// <summary>The connection has come or gone.</summary>
    public event Action? onConnectionStatusChanged;

    protected static SocketIOSubManager? Service => MetaManager.instance?.GetSubManager<SocketIOSubManager>();

    /// <summary>The first argument of an event as a record; none when it is no such thing.</summary>
    public static T? ConvertArgs<T>(object?[]? args) where T : class
    {
        try
        {
            return args is [{ } first, ..] ? FullSerializerUtil.Deserialize<T>(JsonUtil.ToText(first)) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    public abstract string? GetNamespace();

    /// <summary>Overrides put their handlers on the socket first.</summary>
    public virtual void OnSocketAuthenticated(Socket socket) => m_socket = socket;

    public bool IsInitialized() => m_socket != null;

    public bool IsConnected() => m_socket is { IsOpen: true } && Service is { } service && service.IsConnected();

    /// <summary>What cannot be sent now is never sent.</summary>
    public void EmitSocketMessage(string eventType, object? toEmit)
    {
        if (m_socket == null)
        {
            OrvDebug.Log($"[SocketIOSubWorker].EmitSocketMessage eventType: {eventType} Failed because socket is still initializing");
            return;
        }
        try
        {
            m_socket.Emit(eventType, toEmit);
        }
        catch (Exception error) when (error is InvalidOperationException or JsonException)
        {
            OrvDebug.Log(error.Message);
            OrvDebug.LogWarning("SocketIOSubManager.Error while emitting socket Message");
        }
    }

    internal void RaiseConnectionStatusChanged() => onConnectionStatusChanged?.Invoke();
}

/// <summary>Tells the server now and then that the player is still there.</summary>
public sealed class AnalyticsIOSubWorker : SocketIOSubWorker
{
    public const string EVT_SESSION_PING = "sessionPing";

    public override string? GetNamespace() => MetaSettingsData.Settings.analyticsNS;

    public void SendSessionPing() => EmitSocketMessage(EVT_SESSION_PING, null);
}
