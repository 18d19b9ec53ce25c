using System.Collections.Concurrent;

namespace TolmCommon.Core;

/// <summary>
/// Keeps what was made of the files in one packed folder, such as models. Each class of this kind has one object, found by its type.
/// </summary>
[FoundByKind]
public interface IShelf
{
    string Folder { get; }

    /// <summary>Reads a file on any thread, so that nobody waits when it is first needed.</summary>
    void Prepare(ContentFile file);

    /// <summary>Drops what was made of a file. Whoever still shows it makes it again.</summary>
    void Forget(string file);
}

public static class Shelves
{
    static readonly Lazy<Dictionary<string, IShelf>> All = new(() =>
        ProgramTypes.All.Where(type => type.IsClass && type.IsAssignableTo(typeof(IShelf)))
            .Select(type => (IShelf)Activator.CreateInstance(type)!)
            .ToDictionary(shelf => shelf.Folder));

    public static IShelf? Of(string file) => All.Value.GetValueOrDefault(file.Split('/')[0]);

    /// <param name="files">Their full names.</param>
    public static void Forget(IEnumerable<string> files)
    {
        foreach (var file in files) Of(file)?.Forget(file);
    }
}

/// <summary>What was read ahead. Whoever needs it first takes it, and waits if it is still being read.</summary>
public sealed class ReadAhead<T>(Func<ContentFile, T> read)
{
    /// <summary>By file and bundle, because a newer bundle may have come meanwhile.</summary>
    readonly ConcurrentDictionary<ContentFile, Lazy<T>> waiting = [];

    public void Prepare(ContentFile file) => _ = Reading(file).Value;

    /// <summary>Until it is read, it stays in the list, so that nobody else reads it as well.</summary>
    public T Take(ContentFile file)
    {
        try
        {
            return Reading(file).Value;
        }
        finally
        {
            waiting.TryRemove(file, out _);
        }
    }

    public void Forget(string file)
    {
        foreach (var known in waiting.Keys.Where(known => known.Name == file)) waiting.TryRemove(known, out _);
    }

    Lazy<T> Reading(ContentFile file) => waiting.GetOrAdd(file, file => new(() => read(file)));
}
