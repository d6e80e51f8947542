namespace MorvaneWorld.Tests.Content.Core;

public sealed class LoggerSettingsTests
{
    /// <summary>The names are compared exactly, so a misspelt group could not be enabled.</summary>
    [Fact]
    public void Default_settings_list_every_log_group_as_disabled()
    {
        var all = new MWLoggerSettings();
        all.ToggleAll(false);
        Assert.Equal(all, MWLoggerSettings.Load());
    }
}
