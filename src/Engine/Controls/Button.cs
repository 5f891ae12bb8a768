namespace Orvane.Engine;

/// <summary>Does something when it is clicked, or when the enter key is pressed while it is selected.</summary>
public class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    public Signal Clicked { get; } = new();

    public virtual void OnPointerClick(PointerEventData eventData)
    {
        if (eventData.Button == PointerButton.Left)
            Click();
    }

    public virtual void OnSubmit(PointerEventData eventData) => Click();

    /// <summary>What a click does, unless the button is off.</summary>
    public void Click()
    {
        if (IsActiveAndEnabled && IsInteractable())
            Clicked.Raise();
    }
}
