using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>Something that happened in the game, with its figures in a fixed order.</summary>
public sealed class AnalyticsEvent(string name)
{
    readonly OrderedDictionary<string, object?> parameters = [];

    public string Name => name;
    public IReadOnlyDictionary<string, object?> Parameters => parameters;

    /// <summary>Flags are written as 1 and 0, members of enumerations by name. A parameter that is set again keeps its place.</summary>
    public AnalyticsEvent With(string parameter, object? value)
    {
        parameters[parameter] = value switch
        {
            bool flag => flag ? 1 : 0,
            Enum member => member.ToString(),
            _ => value,
        };
        return this;
    }

    public AnalyticsEvent With(params ReadOnlySpan<(string Parameter, object? Value)> all)
    {
        foreach (var (parameter, value) in all) With(parameter, value);
        return this;
    }

    /// <summary>For what isn't always known: leaves out a parameter without a value.</summary>
    public AnalyticsEvent WithKnown(string parameter, object? value) => value is null ? this : With(parameter, value);
}

/// <summary>What was paid or received.</summary>
public sealed class AnalyticsProduct
{
    public sealed record Currency(string Name, string Type, int Amount);
    public sealed record Item(string Name, string Type, int Amount);

    public List<Currency> VirtualCurrencies { get; } = [];
    public List<Item> Items { get; } = [];

    public void AddCurrency(RewardType currency, int amount) =>
        VirtualCurrencies.Add(new(currency.ToString(), currency == RewardType.Crowns ? "PREMIUM" : "GRIND", amount));

    public void AddItem(string name, object type, int amount) => Items.Add(new(name, $"{type}", amount));
}
