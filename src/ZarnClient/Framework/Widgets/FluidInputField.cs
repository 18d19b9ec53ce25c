/*
 * Derives from the engine's input field without adding members to it.
 */
using Engine.Interface;

namespace TolmCommon.Client;

public class FluidInputField : InputField;
