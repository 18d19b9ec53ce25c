using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>How capable this machine is, so that others can do more or less on it.</summary>
public sealed class HardwareSpec : IGameComponent
{
    public enum HwSetting { Low, Medium, High }

    public static HardwareSpec? Instance { get; private set; }

    public HwSetting Spec { get; private set; }
    public HwSetting Memory { get; private set; }

    public void Create()
    {
        Instance = this;
        var device = Machine.Current.Device;
        (Memory, Spec) = Classify(device.MemoryMegabytes, device.ProcessorMegahertz);
    }

    public void Destroy() => Instance = null;

    public static (HwSetting Memory, HwSetting Spec) Classify(int megabytes, int megahertz) => (megabytes, megahertz) switch
    {
        (<= 1024, _) => (HwSetting.Low, HwSetting.Low),
        (<= 2048, _) => (HwSetting.Medium, HwSetting.Low),
        (<= 3072, _) => (HwSetting.High, HwSetting.Medium),
        (_, < 1500) => (HwSetting.High, HwSetting.Low),
        (_, < 1700) => (HwSetting.High, HwSetting.Medium),
        _ => (HwSetting.High, HwSetting.High),
    };
}
