using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>Blocks the player's input. Each block is removed by <see cref="BlockInputCountDec"/>.</summary>
public sealed class BlockInputCountInc : StaticBaseEvent<BlockInputCountInc>;

public sealed class BlockInputCountDec : StaticBaseEvent<BlockInputCountDec>;

/// <summary>The same with a text for the player, which is shown after that many seconds.</summary>
public sealed class BlockInputCountIncWithMessage : StaticBaseEvent<BlockInputCountIncWithMessage, string, float>;

public sealed class BlockInputCountDecWithMessage : StaticBaseEvent<BlockInputCountDecWithMessage>;

/// <summary>Shows or hides the whole interface.</summary>
public sealed class SetAllCanvasVisibilityEvent : StaticBaseEvent<SetAllCanvasVisibilityEvent, bool>;
