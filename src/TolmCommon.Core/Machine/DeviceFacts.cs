using System.Globalization;
using System.Runtime.InteropServices;

namespace TolmCommon.Core;

public sealed record GraphicsFacts(string Name, string Vendor, string Version, string DeviceType, int MemoryMegabytes);

public sealed record ScreenFacts(int Width, int Height, int RefreshRate, float Dpi);

/// <summary>Information about the machine. The window fills in graphics and screen.</summary>
public sealed record DeviceFacts(
    CultureInfo Language, string OperatingSystem, string Name, string Model, string ProcessorType, int ProcessorMegahertz,
    int MemoryMegabytes, GraphicsFacts Graphics, ScreenFacts Screen)
{
    /// <summary>Desktops report their clock rate in different ways, and all of them are fast enough.</summary>
    const int DesktopMegahertz = 2000;

    public static DeviceFacts OfThisMachine { get; } = new(
        CultureInfo.InstalledUICulture,
        RuntimeInformation.OSDescription,
        Environment.MachineName,
        "Desktop",
        $"{RuntimeInformation.ProcessArchitecture}, {Environment.ProcessorCount} cores",
        DesktopMegahertz,
        (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20),
        new("None", "None", "No graphics", "Null", 0),
        new(1920, 1080, 60, 96));

    /// <summary>
    /// Made at the first start, so that the game service recognises the installation. Without it the player would lose all he owns, so it
    /// is kept in two places.
    /// </summary>
    public string UniqueId
    {
        get
        {
            const string key = "deviceUniqueId";
            var second = UserData.PathOf("device.txt");
            if (!Preferences.HasKey(key)) Preferences.SetString(key, StoredFile.Read(second, text => text) ?? Guid.NewGuid().ToString("N"));
            var id = Preferences.GetString(key);
            if (!File.Exists(second)) StoredFile.Write(second, id);
            return id;
        }
    }
}
