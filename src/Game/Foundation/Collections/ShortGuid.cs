namespace Orvane.Util;

/// <summary>A random identifier whose text is 22 characters that are safe in addresses and file names.</summary>
public readonly record struct ShortGuid(Guid Guid)
{
    public static ShortGuid NewGuid() => new(Guid.NewGuid());

    public static ShortGuid Parse(string text) =>
        new(new Guid(Convert.FromBase64String(text.Replace('_', '/').Replace('-', '+') + "==")));

    public static implicit operator string(ShortGuid value) => value.ToString();

    public override string ToString() =>
        Convert.ToBase64String(Guid.ToByteArray())[..22].Replace('/', '_').Replace('+', '-');
}
