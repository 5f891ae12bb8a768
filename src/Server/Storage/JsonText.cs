namespace Orvane.Zarkona.Server;

/// <summary>A value of a reply that is written already.</summary>
readonly record struct JsonText(string Json);
