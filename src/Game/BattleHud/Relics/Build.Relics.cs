using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.UI.MetaUI;

namespace Orvane.Zarkona.Kit;

public static partial class Build
{
    /// <summary>Gives a relic to those of its parts that there is a place for.</summary>
    public static UIRelicInfoList RelicInfo(Component top, RectTransform? sign, Label? name = null, Label? words = null) =>
        top.GameObject.AddComponent<UIRelicInfoList>(list => list.relicInfos =
        [
            sign?.GameObject.AddComponent<UIRelicInfoIcon>(icon => (icon.isItemIcon, icon.anchorIcon) = (true, sign.GameObject.AddComponent<UIAnchor>())),
            name?.GameObject.AddComponent<UIRelicInfoName>(part => part.nameText = name),
            words?.GameObject.AddComponent<UIRelicInfoDesc>(part => part.descText = words),
        ]);
}
