/*
 * Gives the engine's image its own type, which FluidSetSpriteEvent looks up.
 */
using Engine.Interface;

namespace TolmCommon.Client;

public class FluidImage : Image;
