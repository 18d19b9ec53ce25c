using Engine.Interface;

namespace TolmCommon.Client;

public class FluidText : Label;
