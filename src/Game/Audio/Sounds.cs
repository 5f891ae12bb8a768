namespace Orvane.Audio.Zarkona;

/// <summary>The tunes. Their names are the values of the main music's switch, or the last part of an event's name.</summary>
public enum Music
{
    Town = 0,
    DungeonEnter = 1,
    Battle = 2,
    Boss = 3,
    Victory = 4,
    Defeat = 5,
}

/// <summary>The short sounds that screens share.</summary>
public enum SFX
{
    GoldDrop = 0,
    GemCollect = 1,
    LootCollect = 2,
    EventGood = 3,
    ButtonSelect = 4,
    ButtonDecide = 5,
    ButtonInvalid = 6,
    PanelOpen = 7,
    PanelClose = 8,
    ChestImpactCommon = 9,
    BubbleBounce = 10,
}
