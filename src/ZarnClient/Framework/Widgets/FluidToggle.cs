/*
 * Gives the engine's toggle its own type, which FluidToggleEventTrigger looks up.
 */
using Engine.Interface;

namespace TolmCommon.Client;

public class FluidToggle : Toggle;
