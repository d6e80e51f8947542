namespace MorvaneWorld.Options;

/// <summary>Opens the settings.</summary>
public sealed class SettingsData : IWindowContent
{
    public bool ShowableDuringEnviro => true;

    public bool IgnoreDiscard => true;

    public int Priority => 0;

    /// <summary>Every change has been saved already.</summary>
    public bool IsPage => true;
}
