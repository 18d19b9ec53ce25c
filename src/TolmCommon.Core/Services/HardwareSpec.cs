/*
 * Rates the machine by memory and processor speed when the component is created. Instance is null
 * before Create and after Destroy.
 */
using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>How capable this machine is, so that others can do more or less on it.</summary>
public sealed class HardwareSpec : IGameComponent
{
    public enum HwSetting { Low, Medium, High }

    public static HardwareSpec? Instance { get; private set; }

    public HwSetting Spec { get; private set; }

    /// <summary>By its memory alone.</summary>
    [Offered]
    public HwSetting Memory { get; private set; }

    public void Create()
    {
        Instance = this;
        var device = Machine.Current.Device;
        Spec = Classify(device.MemoryMegabytes, device.ProcessorMegahertz);
        // The limits differ from those of Classify: 2048 MB is Medium here but Low there.
        Memory = device.MemoryMegabytes switch { <= 1024 => HwSetting.Low, <= 2048 => HwSetting.Medium, _ => HwSetting.High };
    }

    public void Destroy() => Instance = null;

    /// <summary>
    /// The first match decides, so the clock counts only above 3072 MB: 4096 MB is Low at 1400 MHz,
    /// Medium at 1600 and High at 1700.
    /// </summary>
    public static HwSetting Classify(int megabytes, int megahertz) => (megabytes, megahertz) switch
    {
        ( <= 2048, _) => HwSetting.Low,
        ( <= 3072, _) => HwSetting.Medium,
        (_, < 1500) => HwSetting.Low,
        (_, < 1700) => HwSetting.Medium,
        _ => HwSetting.High,
    };
}
