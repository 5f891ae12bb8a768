/*
 * Shows the settings dialog's prefab as a gallery scene by handing it to DialogsPage.ShowOverArena
 * under the title "Settings".
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Gallery;

/// <summary>The game's own settings, without a player.</summary>
static class SettingsPage
{
    [Scene("gallery/settings"), Exhibit("Settings", "A form in a dialog", "Gift", Tone.Purple)]
    static void Show() => DialogsPage.ShowOverArena("Settings", UISettingsDialog.Prefab);
}
