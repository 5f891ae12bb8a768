using Orvane.Engine;

namespace Orvane.UI;

/// <summary>Lets its object be pressed while a tutorial holds the input, and tells of each click, once.</summary>
public class SelectiveInputTarget : Component, IPointerClickHandler
{
    public readonly Signal onClick = new();

    [NotCopied] Action? onClickAction;
    [NotCopied] Signal? m_onClick;

    public void SetOnClick(Action? action) => onClickAction = action;

    public virtual void OnPointerClick(PointerEventData eventData)
    {
        // A button or toggle knows better what is a click.
        if (m_onClick == null)
            OnClick();
    }

    public virtual void OnClick()
    {
        onClick.Raise();
        onClickAction?.Invoke();
    }

    protected override void OnCreated()
    {
        if (GetComponent<Graphic>() == null)
            GameObject.AddComponent<InputCatcher>();
        m_onClick = GetComponent<IClickable>()?.OnClickEvent();
        m_onClick?.Add(OnClick);
    }

    protected override void OnDestroyed() => m_onClick?.Remove(OnClick);
}
