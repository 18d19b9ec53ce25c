using Engine;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>On a room's model: what is seen of its stores, heap by heap. All of it lies there when they are a little over half full.</summary>
public sealed class RoomStorageRenderLevels(CurrencyType currency, params SceneObject[] storageLevels) : Component
{
    public CurrencyType Currency => currency;

    /// <summary>The smallest heap first.</summary>
    public IReadOnlyList<SceneObject> StorageLevels => storageLevels;

    public void SetFill(float fill)
    {
        var count = (int)MathF.Ceiling(2 * Math.Clamp(fill, 0, 1) * (storageLevels.Length - 1));
        for (var i = 0; i < storageLevels.Length; i++) storageLevels[i].SetActive(i < count);
    }
}
