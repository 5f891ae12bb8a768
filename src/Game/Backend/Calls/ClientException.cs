namespace Orvane;

/// <summary>What the client holds no longer fits together.</summary>
public class ClientException : Exception
{
    public ClientException() { }
    public ClientException(string? message) : base(message) { }
    public ClientException(string? message, Exception? inner) : base(message, inner) { }
}

/// <summary>The client's data is not what the server has.</summary>
public sealed class ClientDataOutOfSyncException : ClientException
{
    public ClientDataOutOfSyncException() { }
    public ClientDataOutOfSyncException(string? message) : base(ExceptionMessage(message)) { }
    public ClientDataOutOfSyncException(string? message, Exception? inner) : base(ExceptionMessage(message), inner) { }

    public static string ExceptionMessage(string? message) => "[Client Data Out of Sync] " + message;
}

/// <summary>The server speaks of game data that this client does not have.</summary>
public sealed class ClientTemplateOutOfSyncException : ClientException
{
    public ClientTemplateOutOfSyncException() { }
    public ClientTemplateOutOfSyncException(string? message) : base(ExceptionMessage(message)) { }
    public ClientTemplateOutOfSyncException(string? message, Exception? inner) : base(ExceptionMessage(message), inner) { }

    public static string ExceptionMessage(string? message) => "[Client Template Out of Sync] " + message;
}
