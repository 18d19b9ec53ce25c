using Engine;

namespace TolmCommon.Client.FirstTimeUserExperience;

/// <summary>Gives an element a name by which tutorials find it, independent of the screen.</summary>
public sealed class FTUEHighlightTarget : Component
{
    static readonly Dictionary<string, RectTransform> Register = [];

    public required string id;

    public static RectTransform? GetTransform(string id) => Register.GetValueOrDefault(id);
    public static void StoreInRegister(string id, RectTransform element) => Register[id] = element;
    public static void ClearFromRegister(string id) => Register.Remove(id);

    protected override void OnWake() => StoreInRegister(id, RectTransform);
    protected override void OnDestroy() => ClearFromRegister(id);
}
