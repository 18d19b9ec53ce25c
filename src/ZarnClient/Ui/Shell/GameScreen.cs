using TolmCommon.Client;

namespace ZarnClient.UI;

/// <summary>Base of all full screens.</summary>
public abstract class GameScreen : FluidLayout;
