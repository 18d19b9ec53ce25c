using ZarnCore;

namespace ZarnClient;

public static class IntroUtilities
{
    /// <summary>Seconds from the first hero's entrance to the fight.</summary>
    public static float TotalIntroTime
    {
        get
        {
            var tuning = ClientGameTuningDataFacade.Instance;
            return tuning.GetFloatValue("attackIntroDelayPerCharacter")
                + tuning.GetFloatValue("attackIntroOffset") * 0.25f / 3
                + tuning.GetFloatValue("attackIntroSpawnTiming") * (GameTuningDataFacade.Instance.GetIntValue("raidPartyHeroCount") - 1);
        }
    }
}
