using TolmCommon.Core;

namespace TolmCommon.Client;

/// <summary>One more reason to keep the player's hands off; each is taken back by <see cref="BlockInputCountDec"/>.</summary>
public sealed class BlockInputCountInc : StaticBaseEvent<BlockInputCountInc>;

public sealed class BlockInputCountDec : StaticBaseEvent<BlockInputCountDec>;

/// <summary>The same with words for the player, shown when it takes longer than that many seconds.</summary>
public sealed class BlockInputCountIncWithMessage : StaticBaseEvent<BlockInputCountIncWithMessage, string, float>;

public sealed class BlockInputCountDecWithMessage : StaticBaseEvent<BlockInputCountDecWithMessage>;

/// <summary>Drops every reason at once, as before an error is shown.</summary>
public sealed class BlockInputForceUnblock : StaticBaseEvent<BlockInputForceUnblock>;

/// <summary>Shows or hides the whole interface.</summary>
public sealed class SetAllCanvasVisibilityEvent : StaticBaseEvent<SetAllCanvasVisibilityEvent, bool>;
