using Orvane.Engine;
using Orvane.Engine.Text;

namespace Orvane.Zarkona.Kit;

/// <summary>Lets the text on the same object appear letter by letter, with a breath after each sentence. A press shows the rest.</summary>
public sealed class Typewriter : Component, IPointerClickHandler
{
    const float Breath = 0.25f;

    Label? label;
    float due;

    public float LettersPerSecond { get; set; } = 42;

    public bool IsDone => label == null || label.ShownCharacters >= label.Characters.Length;

    public void Type(string text)
    {
        label!.Text = text;
        label.ShownCharacters = 0;
        due = 0;
    }

    public void Finish() => label!.ShownCharacters = int.MaxValue;

    public void OnPointerClick(PointerEventData eventData) => Finish();

    protected override void OnCreated() => label = GetComponent<Label>();

    protected override void OnUpdate()
    {
        if (IsDone || (due -= Time.Delta) > 0)
            return;
        char last = label!.Characters[label.ShownCharacters++];
        due += 1 / LettersPerSecond + (last is '.' or '!' or '?' ? Breath : 0);
    }
}
