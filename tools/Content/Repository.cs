namespace Orvane.Content;

/// <summary>Something that whoever runs the tool can put right; its message is all they need.</summary>
public sealed class ContentException(string message) : Exception(message);

/// <summary>Where the tool finds what it bakes from.</summary>
public static class Repository
{
    public static string Root { get; } = FindRoot();
    public static string Content => Path.Combine(Root, "content");
    public static string Bundles => Path.Combine(Root, "artifacts", "shipped", "AssetBundles");

    static string FindRoot()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Zarkona.slnx")))
                return folder.FullName;
        throw new ContentException("The content tool runs from inside the repository only.");
    }
}
