/*
 * Sets up the canvas, input and data that the scrolling tests share. The constructor makes a stage
 * with an event system and a centred Frame for the tests to build in; Drag then plays a pointer in
 * world units, and Rows feeds a recycling scroller. Pointer, hold and frame loop are static, so
 * Dispose has to leave them clean for the next test.
 */
using System.Numerics;
using Orvane.Engine;
using Orvane.UI;
using Orvane.Zarkona.Kit;

namespace Orvane.Game.Tests.Ui.Scrolling;

/// <summary>A view of 1,000 by 1,000 units in the middle of the stage, and a hand to drag it with.</summary>
public abstract class ScrollingStage : IDisposable
{
    readonly GameObject canvas = GameObject.WithRect("canvas");

    protected ScrollingStage()
    {
        Stage.Resize(720, 1280);
        canvas.AddComponent<Canvas>();
        canvas.AddComponent<EventSystem>();
        canvas.AddComponent<PointerInputModule>();
        Frame = Build.Group(canvas.Transform).SetSize(1000, 1000);
    }

    protected RectTransform Frame { get; }

    public void Dispose()
    {
        // Lifts a finger that a test left down, while the canvas that hears it still exists.
        RawInput.ReleaseAll();
        canvas.DestroyNow();
        UIHoldable.EndHold(null);
        FrameLoop.Run(FrameLoop.Step);
        GC.SuppressFinalize(this);
    }

    /// <summary>From the middle, in ten steps.</summary>
    protected static void Drag(float x, float y, double seconds = 1, bool release = true)
    {
        // The first of the eleven rounds presses without moving. Each later one covers a tenth of
        // the way in a tenth of the time, so the speed is distance / seconds.
        for (int i = 0; i <= 10; i++)
        {
            RawInput.ReportMove(Stage.WorldToScreen(new Vector2(x, y) * i / 10));
            RawInput.Report(PointerButton.Left, true);
            FrameLoop.Run(seconds / 10);
        }
        if (!release)
            return;
        RawInput.Report(PointerButton.Left, false);
        // The release takes effect only when a frame reads it.
        FrameLoop.Run(FrameLoop.Step);
    }

    protected sealed class Rows(RecyclingScroller scroller, IEnumerable<float> sizes) : IScrollerDataSource
    {
        /// <summary>
        /// Even and odd rows use different templates, so a reused view has to match its row's kind.
        /// </summary>
        readonly ScrollerCellView[] templates = [Template(), Template()];

        /// <summary>
        /// A copy that tests may change; the scroller learns of a change only through a reload.
        /// </summary>
        public List<float> Sizes { get; } = [.. sizes];

        public static Rows Show(RecyclingScroller scroller, IEnumerable<float> sizes, float factor = 0)
        {
            var rows = new Rows(scroller, sizes);
            scroller.dataSource = rows;
            scroller.ReloadData(factor);
            return rows;
        }

        public int GetNumberOfCells() => Sizes.Count;

        public float GetCellViewSize(int dataIndex) => Sizes[dataIndex];

        /// <summary>
        /// A row of size 0 has no view, so null is a regular answer here.
        /// </summary>
        public ScrollerCellView? GetCellView(int dataIndex, int cellIndex) => Sizes[dataIndex] > 0 ? scroller.GetCellView(templates[dataIndex % 2]) : null;

        static ScrollerCellView Template() =>
            Templates.Build(static () => GameObject.WithRect("cell").AddComponent<ScrollerCellView>().GameObject).GetComponent<ScrollerCellView>()!;
    }
}
