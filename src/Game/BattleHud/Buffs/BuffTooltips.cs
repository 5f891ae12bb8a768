using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Mordrel.Localize;
using Orvane.UI;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.MatchCombat;

namespace Orvane.Zarkona.View;

/// <summary>One buff in words, with its sign and how long it will last.</summary>
public sealed class BuffTooltip : Component, IUnloadable
{
    public Transform iconContainer = null!;
    public Label descriptionText = null!;

    [NotCopied] GameObject? icon_;

    public void Initialize(Buff? buff)
    {
        Unload();
        if (buff == null || BuffIconSettings.Make(buff, iconContainer) is not { } sign)
            return;
        icon_ = sign.GameObject;
        string words = buff.GetDynamicTooltip().ToDynamicString(null);
        descriptionText.Text = buff.remainingTurns < 1
            ? words
            : $"{words} <size=-5>{new StringParamLoc("Matchboard/TurnsLeftBuff", [buff.remainingTurns])}</size>";
    }

    public void Unload()
    {
        if (icon_ != null)
            icon_.DestroyNow();
        icon_ = null;
    }
}

/// <summary>All that can be seen to lie on a hero; without any, the list itself is gone.</summary>
public sealed class BuffTooltipsView : Component, IUnloadable
{
    public UIObjectPool buffTooltipPool = null!;

    public void Initialize(Unit unit)
    {
        Unload();
        foreach (var buff in unit.buffManager.BuffList)
            if (!buff.IsHidden())
                buffTooltipPool.Get<BuffTooltip>()?.Initialize(buff);
        GameObject.SetActive(buffTooltipPool.inUseCount > 0);
    }

    public void Unload() => buffTooltipPool.ReleaseAll();
}

/// <summary>The base of widgets that show one buff.</summary>
public abstract class UIBuffInfo : Component, IUnloadable
{
    protected Buff? buff_ { get; private set; }

    public virtual void Unload()
    {
        OnUnload();
        buff_ = null;
    }

    public virtual void SetBuff(Buff? buff)
    {
        buff_ = buff;
        if (buff == null)
            Unload();
        else
            OnBuffChanged();
    }

    public virtual T? GetBuffInfoUI<T>() where T : UIBuffInfo => this as T;

    public virtual List<T> GetBuffInfoUIs<T>() where T : UIBuffInfo => this is T own ? [own] : [];

    protected virtual void OnBuffChanged() { }

    protected virtual void OnUnload() { }
}

/// <summary>For a widget that shows a buff's element. No buff has one yet.</summary>
public sealed class UIBuffInfoElement : UIBuffInfo
{
    public UIByElement? uiElement;
}
