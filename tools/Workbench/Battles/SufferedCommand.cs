using HouseServer;

namespace Workbench.Battles;

static class SufferedCommand
{
    [Command("suffered", "")]
    public static int Suffered(Arguments arguments) => 0;
}
