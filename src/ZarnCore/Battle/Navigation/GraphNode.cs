using XnaGeometry;

namespace ZarnCore;

/// <summary>A place where characters can stand, four world units from the next.</summary>
public sealed class GraphNode
{
    public Int3 Position { get; internal set; }
}
