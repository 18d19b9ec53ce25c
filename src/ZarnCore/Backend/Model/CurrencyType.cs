namespace ZarnCore.Backend.Model;

/// <summary>The numbers are the same as those of the reward types.</summary>
public enum CurrencyType
{
    Invalid = 0,
    Crowns = 2,
    Gold = 3,
    Crystals = 4,
    Stone = 14,
    PEP = 16,
    Subscription = 24,
}
