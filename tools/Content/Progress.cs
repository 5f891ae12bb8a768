namespace Orvane.Content;

/// <summary>Says how far a long piece of work is, at every tenth of it. A few changed files are not worth a word.</summary>
sealed class Progress(string what, int total)
{
    const int Lines = 10;

    int done;

    public void Step()
    {
        int now = Interlocked.Increment(ref done);
        if (total >= 2 * Lines && now * Lines / total != (now - 1) * Lines / total)
            Console.WriteLine($"{what}: {now} of {total}");
    }
}
