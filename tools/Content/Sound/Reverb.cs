/*
 * Computes the echo of a tape sample by sample: the delayed input is smeared by a chain of
 * all-pass filters, then fed into eight delay lines that feed each other. Only the echo is
 * returned, without the dry sound, and it ends where the tape ends.
 */
namespace Orvane.Content.Sound;

/// <summary>A room: eight walls that throw sound at each other, duller each time.</summary>
static class Reverb
{
    /// <summary>
    /// Delays in samples. No two share a factor, so their echoes seldom coincide.
    /// </summary>
    static readonly int[] distances = [1423, 1637, 1879, 2113, 2371, 2657, 2903, 3209];
    static readonly int[] diffusers = [223, 367, 521, 739];
    const int Before = Tape.Rate / 70;

    /// <summary>What the room answers; it sounds on for so many seconds.</summary>
    public static Tape Answer(Tape tape, double seconds)
    {
        var answer = new Tape(tape.Length);
        var walls = distances.Select(d => new float[d]).ToArray();
        // Each trip through a line costs so much that the sound has fallen by 60 dB, to a
        // thousandth, after the given seconds.
        var gains = distances.Select(d => (float)Math.Pow(10, -3.0 * d / Tape.Rate / seconds)).ToArray();
        var dull = new float[walls.Length];
        var heard = new float[walls.Length];
        var smear = diffusers.SelectMany(d => new[] { new float[d], new float[d + 23] }).ToArray();
        for (int i = 0; i < tape.Length; i++)
        {
            float left = i < Before ? 0 : tape.Left[i - Before], right = i < Before ? 0 : tape.Right[i - Before];
            for (int d = 0; d < smear.Length; d += 2)
            {
                left = Diffuse(smear[d], i, left);
                right = Diffuse(smear[d + 1], i, right);
            }
            float sum = 0;
            for (int w = 0; w < walls.Length; w++)
            {
                // The slot still holds what was written one full line length ago, so it must be
                // read before it is overwritten below.
                dull[w] += (walls[w][i % walls[w].Length] - dull[w]) * 0.62f;
                heard[w] = dull[w] * gains[w];
                sum += heard[w];
            }
            // Subtracting a quarter of the sum mixes the walls without changing their energy:
            // eight ones become eight times -1.
            sum *= 2f / walls.Length;
            for (int w = 0; w < walls.Length; w++)
                walls[w][i % walls[w].Length] = (w % 2 == 0 ? left : right) + heard[w] - sum;
            answer.Left[i] = (heard[0] - heard[2] + heard[4] - heard[6] + 0.3f * (heard[1] - heard[5])) * 0.5f + 0.35f * left;
            answer.Right[i] = (heard[1] - heard[3] + heard[5] - heard[7] + 0.3f * (heard[2] - heard[6])) * 0.5f + 0.35f * right;
        }
        answer.Pass(() => Filter.LowCut(180));
        return answer;
    }

    /// <summary>
    /// Passes all pitches equally loud but spreads them in time: a single 1 comes out as 0.6 at
    /// once and 0.64 one line length later.
    /// </summary>
    static float Diffuse(float[] line, int time, float x)
    {
        ref float place = ref line[time % line.Length];
        float late = place, into = x - 0.6f * late;
        place = into;
        return late + 0.6f * into;
    }
}
