using Engine;

namespace ZarnClient;

/// <summary>Something on a model that has to know for whom the model stands.</summary>
public abstract class RendererAddOn : Component
{
    public int CombatantID { get; set; }
}
