using TolmCommon.Core;

namespace ZarnClient;

/// <summary>One execution of an ability. Its projectile keeps this object until the hit is shown.</summary>
public sealed class AttackData
{
    const int ATTACKDATAPOOLSIZE = 50;

    static Pool<AttackData>? attackDataPool;

    public int AbilityId { get; private set; }

    /// <summary>The ability's row.</summary>
    public int AbilityType { get; private set; }

    public static void Init() => attackDataPool = new(ATTACKDATAPOOLSIZE);
    public static void DeInit() => attackDataPool = null;

    /// <summary>Null if all objects are in use.</summary>
    public static AttackData? GetNewAttackData(int attackAbilityId, int attackAbilityType)
    {
        if (attackDataPool?.GetObject() is not { } data) return null;
        (data.AbilityId, data.AbilityType) = (attackAbilityId, attackAbilityType);
        return data;
    }

    public static void Release(AttackData data) => attackDataPool?.ReleaseObject(data);
}
