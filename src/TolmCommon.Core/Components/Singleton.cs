namespace TolmCommon.Core;

/// <summary>A service that is made on first use and lives until the process ends, through every soft reset.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    static readonly T SingleInstance = new();

    public static T Instance => SingleInstance;
}
