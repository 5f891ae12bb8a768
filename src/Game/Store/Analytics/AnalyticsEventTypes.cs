namespace Orvane.Analytics;

public sealed partial class OrvAnalytics
{
    /// <summary>The steps of the lessons: T1 to T3 are the first battles, TN their turns. The name is what goes to the server.</summary>
    public enum AnalyticsEventTypes
    {
        T1_TN1_A_Start, T1_TN1_B_SpeechComplete, T1_TN1_C_InputUnlocked, T1_TN1_D_End, T1_TN2_A_Start, T1_TN2_B_SpeechComplete, T1_TN2_C_CastComplete,
        T1_TN2_D_PlayerEnd, T1_TN2_E_EnemySpeechEnd, T1_TN2_F_EndGameSpeechStart, T1_TN2_G_EndGameSpeechEnd, T1_TN3_Start, T1_TN3_End,
        T1_ChestOpen_Start, T1_ChestOpen_Tapped, T2_PreBattle_Start, T2_PreBattle_Tapped, T2_TN1_Start, T2_TN1_End, T2_TN2_Start, T2_TN2_End,
        T2_TN3_Start, T2_TN3_SpeechDone, T2_TN3_CastSpell1, T2_TN3_CastSpell2, T2_ChestOpen_Start, T2_ChestOpen_Tapped, T3_PreBattle_Start,
        T3_PreBattle_Tapped, T3_TN1_Start, T3_TN1_End, T3_TN2_Start, T3_TN2_End, T3_TN3_Start, T3_TN3_SpeechDone, T3_TN3_TargetedEnemy,
        T3_TN3_CastDone, T3_TN3_End, T3_Arena_Start, T3_Arena_SpeechDone, T3_Arena_Opened, T3_Arena_End, T_FirstRealBattle_Start,
        T_FirstRealBattle_Tapped, T_LvlUp_Start, T_LvlUp_SpeechDone, T_LvlUp_CollectionOpened, T_LvlUp_TappedUnitView, T_LvlUp_TappedUnitLvlUp,
    }

    /// <summary>The player has come to this step of a lesson.</summary>
    public static void ReportStep(AnalyticsEventTypes? step)
    {
        if (step is { } reached)
            instance?.ServerAnalyticsEvent(reached, 1);
    }
}
