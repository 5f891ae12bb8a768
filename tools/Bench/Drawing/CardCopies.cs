using Orvane.Engine;
using Orvane.Zarkona.Kit;

namespace Orvane.Bench;

/// <summary>Microseconds to copy a hero's card for a battle and take it away again.</summary>
sealed class CardCopies() : Benchmark("copy_card_us")
{
    public override double Measure()
    {
        Templates.Register(typeof(Build).Assembly);
        var card = Templates.Get("matchcombat/prefabs", "UnitView")!;
        var canvas = GameObject.WithRect("Canvas").AddComponent<Canvas>();
        return 1e6 / BestRate(_ => card.Copy(canvas.Transform).DestroyNow());
    }
}
