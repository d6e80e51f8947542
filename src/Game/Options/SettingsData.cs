using MorvaneWorld.Ui;

namespace MorvaneWorld.Options;

/// <summary>Opens the settings.</summary>
public sealed class SettingsData : IWindowContent
{
    public bool ShowableDuringEnviro => true;

    public bool IgnoreDiscard => true;

    public int Priority => 0;
}
