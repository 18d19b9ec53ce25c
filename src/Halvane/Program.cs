namespace Halvane;

static class Program
{
    static int Main() => 0;
}
