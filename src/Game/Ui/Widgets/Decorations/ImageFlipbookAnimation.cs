namespace MorvaneWorld.Ui;

/// <summary>Plays a sequence of sprites on the image beside it.</summary>
public class ImageFlipbookAnimation : Component
{
    private StepCounter steps;
    private int frame;
    private bool isPaused;

    public IReadOnlyList<Sprite> Sprites { get; set; } = [];

    /// <summary>In sixtieths of a second.</summary>
    public int FramesPerSprite { get; init; } = 3;

    public bool Loop { get; init; } = true;

    /// <summary>Index of the next sprite.</summary>
    public int Index { get; private set; }

    public virtual void Pause(Sprite? pauseSprite = null)
    {
        isPaused = true;
        if (pauseSprite is not null && GetComponent<Image>() is { } image)
            image.Sprite = pauseSprite;
    }

    public virtual void Resume() => isPaused = false;

    protected override void OnUpdate()
    {
        if (isPaused || Index >= Sprites.Count || GetComponent<Image>() is not { } image)
            return;
        // A slow frame skips sprites.
        for (frame += steps.Next(); frame >= FramesPerSprite && Index < Sprites.Count; frame -= FramesPerSprite)
        {
            image.Sprite = Sprites[Index];
            Index++;
            if (Loop && Index == Sprites.Count)
                Index = 0;
        }
    }
}
