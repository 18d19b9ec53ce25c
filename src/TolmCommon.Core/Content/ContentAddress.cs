namespace TolmCommon.Core;

/// <summary>Where content comes from if not from where the deployment says. It outlasts a soft reset.</summary>
public static class ContentAddress
{
    const string BesideTheProgram = "local://AssetBundles/Android";

    public static string? Chosen { get; private set; }

    /// <summary>Everything is fetched from there, even what lies beside the program.</summary>
    public static bool IsForAll { get; private set; }

    /// <summary>False if content could be changed on its way from there.</summary>
    public static bool IsSafe(string address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var place)
        && (place.Scheme is "https" or "local" || place is { Scheme: "http", IsLoopback: true });

    /// <param name="address">Null for the one that the deployment names.</param>
    public static void UseServer(string? address, bool forAll) => (Chosen, IsForAll) = (address?.TrimEnd('/'), forAll);

    /// <summary>Until the program ends, no server is asked any more.</summary>
    public static void UsePackage() => UseServer(BesideTheProgram, forAll: false);
}
