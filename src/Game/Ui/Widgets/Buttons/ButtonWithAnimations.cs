namespace MorvaneWorld.Ui;

/// <summary>Plays a clip and shows a sprite for each state. A state without a clip does not change the animation.</summary>
public class ButtonWithAnimations : ButtonBase
{
    private readonly ClipPlayer player = new() { IsUnscaled = true };
    private Image? image;
    private ControlState previousState;

    public required Clip NormalAnimation { get; init; }

    public Dictionary<ControlState, Clip> OtherAnimations { get; init; } = [];

    /// <summary>In the normal state, the image's own sprite is shown.</summary>
    public Dictionary<ControlState, Sprite> Images { get; init; } = [];

    /// <summary>Keeps the selected state after a tap.</summary>
    public bool DontDeselect { get; init; }

    /// <summary>Changes between clips without cross-fading.</summary>
    public bool DontUseCrossFade { get; init; }

    protected override void OnCreated()
    {
        image = GetComponent<Image>();
        Object.Add(player);
        player.Add(NormalAnimation);
        player.Default = NormalAnimation.Name;
        foreach (var clip in OtherAnimations.Values)
            player.Add(clip);
        OnUp = () =>
        {
            if (!DontDeselect)
                Engine.Host.Current.Ui.Focus.Select(null);
        };
    }

    protected override void OnDoStateTransition(ControlState state, bool instant)
    {
        if (image is not null && (Images.TryGetValue(state, out var sprite) || state == ControlState.Normal))
            image.OverrideSprite = sprite;
        if (ClipOf(state) is { } clip)
        {
            if (state is ControlState.Normal or ControlState.Highlighted && !DontUseCrossFade)
            {
                player.CrossFade(ClipOf(previousState)?.Name);
                player.CrossFadeQueued(clip.Name);
            }
            else
            {
                player.Play(clip.Name);
            }

            previousState = state;
        }

        if (state == ControlState.Disabled)
            previousState = ControlState.Normal;
    }

    private Clip? ClipOf(ControlState state) => state == ControlState.Normal ? NormalAnimation : OtherAnimations.GetValueOrDefault(state);
}
