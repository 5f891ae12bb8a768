/*
 * Shows the exhibits one at a time under a title and two buttons. BuildScene fills the shared list
 * of names and hands the title to the component, and OnStart then opens the first. Keys and
 * buttons both end in Turn, which opens the exhibit and writes its place into the title.
 */
using Orvane.Engine;
using Orvane.Engine.Text;
using Orvane.Zarkona.Kit;

namespace Orvane.Zarkona.Desktop;

/// <summary>Leafs through all scenes and templates with the arrow keys or the buttons at the foot.</summary>
sealed class Gallery : Component
{
    static readonly List<string> names = [];
    int index = -1;
    Label title = null!;

    public static int Show() => Game.Run("gallery");

    [Scene("gallery")]
    static void BuildScene()
    {
        names.AddRange(Exhibit.Names.Where(n => n != "gallery"));
        var canvas = GameObject.WithRect("Gallery").AddComponent<Canvas>();
        canvas.SortingLayer = SortingLayer.OrvDebug;
        var foot = Build.Inset(canvas, 1400, 130).At(0.5f, 0).Place(0, 10);
        canvas.GameObject.AddComponent<Gallery>(gallery =>
        {
            gallery.title = Build.Title(foot, "", 48).Fill(150, 0, 150, 0);
            gallery.title.MinFontSize = 20;
            Build.Button(foot, Tone.Blue, "<", () => gallery.Turn(-1), 130, 110).At(0, 0.5f).Place(10, 0);
            Build.Button(foot, Tone.Blue, ">", () => gallery.Turn(1), 130, 110).At(1, 0.5f).Place(-10, 0);
        });
    }

    protected override void OnStart()
    {
        Scenes.Keep(GameObject);
        Turn(1);
    }

    protected override void OnUpdate()
    {
        if (RawInput.WentDown(Key.Right))
            Turn(1);
        if (RawInput.WentDown(Key.Left))
            Turn(-1);
    }

    void Turn(int by)
    {
        if (names.Count == 0)
            return;
        // Adding the count keeps the remainder from going negative, so both ends wrap. With 5
        // names, the starting -1 and a step of 1 give 0; from 0, a step of -1 gives 4.
        index = (index + by + names.Count) % names.Count;
        Exhibit.Open(names[index]);
        title.Text = $"{index + 1}/{names.Count}  {names[index]}";
    }
}
