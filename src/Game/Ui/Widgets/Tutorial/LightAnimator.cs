/*
 * Passes calls by name to a clip player that it creates and fills itself in OnCreated, before
 * which the player is null.
 */
namespace MorvaneWorld.Ui;

public interface ILightAnimator
{
    void Play(string name);

    void Stop();

    void Stop(string name);
}

/// <summary>Plays highlight animations of an element by name, using the <see cref="ClipPlayer"/> beside it.</summary>
public sealed class LightAnimator : Component, ILightAnimator
{
    private ClipPlayer player = null!;

    public Clip? DefaultAnimation { get; init; }

    public required IReadOnlyList<Clip> Animations { get; init; }

    public void Play(string name) => player.Play(name);

    public void Stop() => player.Stop();

    public void Stop(string name) => player.Stop(name);

    protected override void OnCreated()
    {
        player = new ClipPlayer { Default = DefaultAnimation?.Name };
        // The default clip is added here, so it does not depend on being listed in Animations. The
        // player joins the object last, when it has its clips.
        if (DefaultAnimation is { } first)
            player.Add(first);
        foreach (var clip in Animations)
            player.Add(clip);
        Object.Add(player);
    }
}
