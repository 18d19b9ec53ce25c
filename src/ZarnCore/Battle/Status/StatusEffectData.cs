namespace ZarnCore;

/// <summary>
/// Who has caused an effect, how long it lasts and how strong it is. The meaning of the three user values depends on the kind.
/// </summary>
public sealed class StatusEffectData
{
    public StatusBehaviorID StatusType { get; set; }
    public int CreatorId { get; set; }
    public int CreatorTeamId { get; set; }
    public int InitialDuration { get; set; }
    public int RemainingDuration { get; set; }
    public int AbilityIndex { get; set; } = -1;
    public int UserData { get; set; }
    public int UserData2 { get; set; }
    public int UserData3 { get; set; }

    /// <summary>The effect lasts as long as the stance that has caused it, and can't be removed by other effects.</summary>
    public bool FromStance { get; set; }

    /// <summary>Ends the effect after its next update, whatever its duration is.</summary>
    public void End() => RemainingDuration = -1;

    public void Copy(StatusEffectData to)
    {
        to.StatusType = StatusType;
        to.CreatorId = CreatorId;
        to.CreatorTeamId = CreatorTeamId;
        to.InitialDuration = InitialDuration;
        to.RemainingDuration = RemainingDuration;
        to.AbilityIndex = AbilityIndex;
        to.UserData = UserData;
        to.UserData2 = UserData2;
        to.UserData3 = UserData3;
        to.FromStance = FromStance;
    }

    public void Clear() => Blank.Copy(this);

    static readonly StatusEffectData Blank = new();
}
