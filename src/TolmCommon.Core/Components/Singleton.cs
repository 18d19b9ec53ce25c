namespace TolmCommon.Core;

/// <summary>A service that is made when first used and lives until the process ends, also through soft resets.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly T SingleInstance = new();

    public static T Instance => SingleInstance;
}
