/*
 * Derives from the engine's slider without adding members to it.
 */
using Engine.Interface;

namespace TolmCommon.Client;

public class FluidSlider : Slider;
