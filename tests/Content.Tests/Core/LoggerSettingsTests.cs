using MorvaneWorld.Core;

namespace MorvaneWorld.Tests.Content.Core;

public sealed class LoggerSettingsTests
{
    /// <summary>Names in the file are compared exactly, so a misspelt group could never be switched on.</summary>
    [Fact]
    public void The_settings_that_ship_list_every_group_and_all_are_off()
    {
        var all = new MWLoggerSettings();
        all.ToggleAll(false);
        Assert.Equal(all, MWLoggerSettings.Load());
    }
}
