/*
 * Checks that ProgramTypes finds a class of another assembly by full name and gives null for an
 * unknown one.
 */
using TolmCommon.Core;

namespace Client.Tests;

public class ProgramTypesTests
{
    [Fact]
    public void ClassesAreFoundByFullNameAcrossTheProgram()
    {
        Assert.Equal(typeof(EventManager), ProgramTypes.Find("TolmCommon.Core.EventManager"));
        Assert.Null(ProgramTypes.Find("TolmCommon.Core.Nobody"));
    }
}
