/*
 * Shows mixer levels as text for debugging. The overlay copies one row per group name under Root
 * when it is created, and each row then reads its own level from the mixer.
 */
using System.Globalization;

namespace MorvaneWorld.Audio;

/// <summary>Debug overlay with the volume of each mixer group.</summary>
public sealed class AudioModuleDebug : Component
{
    public required IReadOnlyList<string> Groups { get; init; }

    /// <summary>Must contain an <see cref="AudioModuleDebugGroup"/>.</summary>
    public required Template GroupPrefab { get; init; }

    public required Transform Root { get; init; }

    protected override void OnCreated()
    {
        foreach (var name in Groups)
            GroupPrefab.Copy(Root).Require<AudioModuleDebugGroup>().Init(name);
    }
}

public sealed class AudioModuleDebugGroup : Component
{
    private string key = "";

    public required Label Name { get; init; }

    public required Label Volume { get; init; }

    public void Init(string name)
    {
        key = name;
        Name.Text = name;
    }

    protected override void OnUpdate()
    {
        // Polled on each update, so running tweens show as well. An unknown parameter leaves the
        // text unchanged; -6.0206 appears as -6.02.
        if (Host.Current.Sound.TryGet(key, out var decibels))
            Volume.Text = decibels.ToString("F", CultureInfo.InvariantCulture);
    }
}
