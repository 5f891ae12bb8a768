namespace Orvane.Content.Art.Book;

/// <summary>
/// One display font and one for reading, with fallbacks for the scripts that they lack.
/// Which font holds which script is written beside them.
/// </summary>
static class Fonts
{
    public static Recipe[] Recipes => [new("text/fonts", Fill)];

    static void Fill(Bundle bundle)
    {
        // In the order in which a letter is looked for.
        (string Name, string Family, string Script, int Weight)[] fonts =
        [
            ("Title", "lilita-one", "latin", 400),
            ("Title_Ext", "lilita-one", "latin-ext", 400),
            ("Body", "nunito", "latin", 900),
            ("Body_Ext", "nunito", "latin-ext", 900),
            ("Body_Cyrillic", "nunito", "cyrillic", 900),
            ("Greek", "m-plus-rounded-1c", "greek", 900),
            ("Cyrillic", "m-plus-rounded-1c", "cyrillic", 900),
            ("Japanese", "m-plus-rounded-1c", "japanese", 800),
            ("Korean", "jua", "korean", 400),
        ];
        foreach (var (name, family, script, weight) in fonts)
            bundle.Font(name, Woff.Unwrap(Source.Font(family, script, weight)));
        bundle.Text("Fallbacks", "Title: Title Title_Ext Cyrillic Greek Japanese Korean Body_Ext\nBody: Body Body_Ext Body_Cyrillic Greek Japanese Korean\n");
    }
}
