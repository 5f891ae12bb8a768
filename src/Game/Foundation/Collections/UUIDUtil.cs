public static class UUIDUtil
{
    /// <summary>A new random identifier as 24 characters of Base64.</summary>
    public static string GenerateUUID() => Convert.ToBase64String(Guid.NewGuid().ToByteArray());
}
