namespace Orvane.Zarkona.Server.Functions;

/// <summary>Until the first lessons are over, every search finds the battle of the present one. Only the first win brings trophies.</summary>
sealed class LessonBattles : IArrangesBattles
{
    public Ticket? Arrange(Person who, Call call) =>
        who.IsPastLessons || call.World.lessonBattles.ElementAtOrDefault(Lessons.NumberOf(who)) is not { } lesson ? null : new()
        {
            kind = BattleKind.Lesson,
            stakes = new(who.Data.tutorialState!.IsBeforeBattle() ? call.World.lessonTrophies : 0, Loss: 0),
            opponent = new() { name = lesson.opponent, teamLevel = Math.Max(1, lesson.level) },
            battle = lesson.ToBattle(),
            showsStart = lesson.showsStart,
        };
}
