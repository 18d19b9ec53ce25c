using Engine.Interface;

namespace TolmCommon.Client;

public class FluidButton : Button;
