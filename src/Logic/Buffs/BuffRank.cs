/// <summary>
/// Who acts first when a blow arrives. Whatever changes its strength comes before all of these, at the usual 1000;
/// minions stand at 20002 and temporary life at 30000.
/// </summary>
static class BuffRank
{
    public const int Sharing = 5000;
    public const int Shield = 10000;
    public const int LastWord = 40000;
}
