using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.UI.MetaUI;

/// <summary>The dialog that a page from the web, such as the news, is laid over.</summary>
public sealed class UIOverlayWebView : UIOverlayDialog<UIOverlayWebView>
{
    public const string Bundle = "meta/webview/prefabs", Asset = "Overlay_WebView";

    public RectTransform webViewPanel = null!;

    [Template(Bundle, Asset)]
    static GameObject Make()
    {
        var frame = Build.Dialog<UIOverlayWebView>(Asset, "Word/News", Sizes.TallestDialog);
        frame.Screen.webViewPanel = Build.Inset(frame.Room, 100, 100, isLight: true).Fill().Named("Page").Rect;
        return frame.Screen.GameObject;
    }
}
