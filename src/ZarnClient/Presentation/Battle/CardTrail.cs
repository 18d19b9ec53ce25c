using static ZarnClient.CombatRendererConstants;

namespace ZarnClient;

/// <summary>Marks whoever played the last card and all whom it reaches or calls, so that the player sees what it did.</summary>
sealed class CardTrail
{
    int ability = INVALIDABILITY, caster;

    public void Begin(BaseObject shown, int abilityOfCard)
    {
        (ability, caster) = (abilityOfCard, shown.RenderObject.Id);
        Mark(shown);
    }

    public void Reach(BaseObject target, int by)
    {
        if (by == ability && by != INVALIDABILITY) Mark(target);
    }

    public void Call(BaseObject newcomer)
    {
        if (newcomer.RenderObject.SpawnerId == caster && caster != 0) Mark(newcomer);
    }

    static void Mark(BaseObject shown) => (shown.RenderObject as CombatantRenderObject)?.MarkByCard();
}
