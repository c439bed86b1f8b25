/*
 * Passes as soon as the test runner can load and start this assembly.
 */
namespace Engine.Tests;

public class SetupTests
{
    [Fact]
    public void Runs() => Assert.True(true);
}
