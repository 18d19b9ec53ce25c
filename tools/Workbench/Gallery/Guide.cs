using System.Reflection.Metadata;
using Engine;
using Engine.Input;

[assembly: MetadataUpdateHandler(typeof(Workbench.Gallery.Guide))]

namespace Workbench.Gallery;

/// <summary>
/// Shows one template at a time; the space and arrow keys show the next one. Under <c>dotnet watch</c>, it is built again when code
/// changes.
/// </summary>
abstract class Guide(IReadOnlyList<string> names) : Component
{
    static volatile bool isEdited;

    int? at;

    protected virtual bool IsReady => true;

    protected abstract void Show(string name);

    protected override void OnUpdate()
    {
        if (!IsReady) return;
        if (at is null) Go(0);
        else if (Keys.WentDown(Key.Right) || Keys.WentDown(Key.Space)) Go(1);
        else if (Keys.WentDown(Key.Left)) Go(-1);
        else if (isEdited) Go(0);
    }

    void Go(int step)
    {
        if (isEdited) foreach (var name in Templates.Names.ToList()) Templates.Forget(name);
        isEdited = false;
        at = ((at ?? 0) + step + names.Count) % names.Count;
        Console.WriteLine(names[at.Value]);
        Show(names[at.Value]);
    }

    /// <summary>Called by the runtime, on a thread of its own.</summary>
    internal static void UpdateApplication(Type[]? changed) => isEdited = true;
}
