/*
 * Adds nothing to RawImage; FluidLayout finds backgrounds to tint by this type.
 */
using Engine.Interface;

namespace TolmCommon.Client;

public class FluidRawImage : RawImage;
