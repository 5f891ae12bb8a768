/*
 * Plays an ad poster to its end while a purchase is still open, and checks that the waiting screen
 * stays away.
 */
using Orvane.Engine;
using Orvane.UI.MetaUI;
using Orvane.Zarkona.Ads;

namespace Orvane.Game.Tests.Store;

public sealed class AdPosterTests : StageTest
{
    [Fact]
    public void Its_end_brings_no_waiting_screen_over_a_till_that_is_still_open()
    {
        bool hasEnded = false;
        MetaManager.ShowPleaseWaitCanvas("Purchase");
        MetaManager.isPlayerAtTill = true;
        UIOverlayManager.Open<AdPoster>(AdPoster.Prefab, poster => poster.Prepare(0, _ => hasEnded = true));
        FrameLoop.Run(5);
        // Read before the shared flags are reset, and asserted after, so a failure leaves nothing
        // behind for other tests.
        var outcome = (hasEnded, MetaManager.isShowPleaseWaitCanvas);
        MetaManager.isPlayerAtTill = false;
        MetaManager.HidePleaseWaitCanvas("Purchase");
        Assert.Equal((true, false), outcome);
    }
}
