/*
 * Gives the engine's scrollbar a type of its own, without additions.
 */
using Engine.Interface;

namespace TolmCommon.Client;

public class FluidScrollbar : Scrollbar;
