namespace ZarnCore;

/// <summary>Who put an effect on somebody, for how long and how strong; the three user values mean what the kind makes of them.</summary>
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

    /// <summary>Lasts as long as the stance that brought it and cannot be dispelled.</summary>
    public bool FromStance { get; set; }

    /// <summary>The effect leaves its bearer after its next update, however long it was to last.</summary>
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
