using Engine.Interface;

namespace TolmCommon.Client;

public class FluidScrollRect : ScrollRect;
