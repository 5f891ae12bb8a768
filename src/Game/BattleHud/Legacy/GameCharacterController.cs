/*
 * Exchanges wait in a queue filled by the Add methods. OnUpdate looks each frame whether the
 * running one is over, which is when its starting time has passed and all four fighters are idle;
 * it then calls that exchange's callback and hands the next to Begin. Begin sets the triggers and
 * clips, and the fighters' return to idle is what lets the queue move on.
 */
using Orvane.Engine;

namespace Orvane;

/// <summary>One exchange of blows: triggers for the two player characters, clips for the two enemies.</summary>
public sealed class GameCharacterAnimationSequence
{
    public delegate void AnimDoneCallback();

    /// <summary>
    /// Null leaves that fighter out of the exchange.
    /// </summary>
    public string? pc1AnimTrigger, pc2AnimTrigger, enemy1Trigger, enemy2Trigger;
    public AnimDoneCallback? animDoneCallback;
}

/// <summary>Lets two player characters and two enemies act out a fight, each exchange only when all four stand still again.</summary>
public sealed class GameCharacterController : Component
{
    /// <summary>
    /// Both queued behind every enemy clip and looked for by IsIdle, so the two uses must agree or
    /// the queue stands still.
    /// </summary>
    const string EnemyIdle = "Idle_1";
    const float SecondsBehind = 0.2f;

    /// <summary>With an <see cref="Animator"/>.</summary>
    public GameObject? playerCharacter1, playerCharacter2;

    /// <summary>With a <see cref="ClipPlayer"/>.</summary>
    public GameObject? enemy1, enemy2;

    readonly List<GameCharacterAnimationSequence> animSequences = [];
    GameCharacterAnimationSequence? curAnimSeq;

    /// <summary>Whoever is about to move still looks idle until then.</summary>
    double allHaveBegun;

    public static GameCharacterController? instance { get; private set; }

    /// <summary>
    /// From type 100 on the kick is fixed; below that a draw of 0.3 gives "Spinkick" and 0.7
    /// "Hikick". Both players get the same one.
    /// </summary>
    public void AddPlayerAttack(int type, bool isHitFirstEnemyOnly, GameCharacterAnimationSequence.AnimDoneCallback? callback)
    {
        string kick = type >= 100 ? "ScrewK" : RandomSource.Shared.Value() < 0.5f ? "Spinkick" : "Hikick";
        animSequences.Add(new()
        {
            pc1AnimTrigger = kick,
            pc2AnimTrigger = kick,
            enemy1Trigger = "GetHit",
            enemy2Trigger = isHitFirstEnemyOnly ? null : "GetHit",
            animDoneCallback = callback,
        });
    }

    public void AddEnemyAttack() => animSequences.Add(new() { pc1AnimTrigger = "Land", pc2AnimTrigger = "Land", enemy1Trigger = "Attack_1" });

    public void AddEnemyDead() => animSequences.Add(new() { enemy1Trigger = "Die" });

    /// <summary>
    /// Stays false while the last exchange plays, although the list is empty by then.
    /// </summary>
    public bool IsControllerQueueEmpty() => animSequences.Count == 0 && curAnimSeq == null;

    public bool IsCharactersIdle() => IsIdle(Player(1)) && IsIdle(Player(2)) && IsIdle(Enemy(enemy1)) && IsIdle(Enemy(enemy2));

    protected override void OnCreated() => instance ??= this;

    protected override void OnDestroyed()
    {
        if (ReferenceEquals(instance, this))
            instance = null;
    }

    protected override void OnUpdate()
    {
        if (IsControllerQueueEmpty() || Time.Now < allHaveBegun || !IsCharactersIdle())
            return;
        var done = curAnimSeq;
        // Cleared before the callback runs, so the callback finds the finished exchange gone, and
        // one that it adds to an empty queue begins in this same frame.
        curAnimSeq = null;
        done?.animDoneCallback?.Invoke();
        if (animSequences is not [var next, ..])
            return;
        animSequences.RemoveAt(0);
        Begin(curAnimSeq = next);
    }

    /// <summary>
    /// A missing fighter counts as idle, so it never holds up the others.
    /// </summary>
    static bool IsIdle(Animator? player) => player == null || player.CurrentState() == "Idle";

    static bool IsIdle(ClipPlayer? enemy) => enemy == null || enemy.IsPlaying(EnemyIdle);

    static ClipPlayer? Enemy(GameObject? enemy) =>
        enemy == null ? null : enemy.GetComponent<ClipPlayer>() ?? throw new GameError("Enemy has no animation Component");

    static void Play(GameObject? enemy, string? clip)
    {
        if (clip == null || Enemy(enemy) is not { } player)
            return;
        player.Play(clip);
        // Without this the enemy would not come back to the clip that IsIdle waits for.
        player.PlayQueued(EnemyIdle);
    }

    Animator? Player(int number)
    {
        var character = number == 1 ? playerCharacter1 : playerCharacter2;
        return character == null ? null : character.GetComponent<Animator>() ?? throw new GameError($"Player Character {number} has no Animator Component");
    }

    void Begin(GameCharacterAnimationSequence sequence)
    {
        // The second player's trigger comes 0.2 seconds late. Begun at 10.0, the exchange is not
        // checked before 10.25; otherwise it could pass for finished before that player has moved.
        allHaveBegun = Time.Now + SecondsBehind + 0.05;
        if (sequence.pc1AnimTrigger is { } first)
            Player(1)?.SetTrigger(first);
        if (sequence.pc2AnimTrigger is { } second)
            Delay(SecondsBehind, () => Player(2)?.SetTrigger(second));
        Play(enemy1, sequence.enemy1Trigger);
        Play(enemy2, sequence.enemy2Trigger);
    }
}
