using Engine;
using ZarnCore.Backend.Model;

namespace ZarnClient;

/// <summary>The heaps of a currency on a room's model. All of them are visible when the storage is a little more than half full.</summary>
public sealed class RoomStorageRenderLevels(CurrencyType currency, params SceneObject[] storageLevels) : Component
{
    public CurrencyType Currency => currency;

    public void SetFill(float fill)
    {
        var count = (int)MathF.Ceiling(2 * Math.Clamp(fill, 0, 1) * (storageLevels.Length - 1));
        for (var i = 0; i < storageLevels.Length; i++) storageLevels[i].SetActive(i < count);
    }
}
