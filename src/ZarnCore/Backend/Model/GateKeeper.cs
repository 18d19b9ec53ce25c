namespace ZarnCore.Backend.Model;

/// <summary>The damage that a guild has done to a gatekeeper.</summary>
public sealed class GateKeeper1
{
    public int Damage { get; set; }
}
