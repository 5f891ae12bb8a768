using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>What there is to look at during a long download.</summary>
static class DownloadPage
{
    [Scene("gallery/download"), Exhibit("Download", "Heroes take turns", "Card", Tone.Green)]
    static void Show()
    {
        var canvas = Page.Quilt();
        UIDownloadScreen.Prefab.Instantiate<UIDownloadScreen>(canvas.Transform)!.Play();
        Build.PageHead(canvas, "Download", Page.Leave);
    }
}
