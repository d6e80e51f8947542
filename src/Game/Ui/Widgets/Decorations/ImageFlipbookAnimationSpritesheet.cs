/*
 * Cuts a sheet into equal cells once, in OnCreated, then advances Index by elapsed unscaled time
 * and puts that cell on the Image of the same object. Pausing stops the time count and can show
 * another sprite meanwhile. Resuming puts the current cell back and continues from it.
 */
using SkiaSharp;

namespace MorvaneWorld.Ui;

/// <summary>Plays the cells of a sprite sheet, row by row from the upper left. The speed does not depend on the frame rate.</summary>
public sealed class ImageFlipbookAnimationSpritesheet : Component
{
    private readonly List<Sprite> cells = [];
    private float elapsed;
    private bool isPaused;

    public required Texture2D Spritesheet { get; init; }

    public int Columns { get; init; } = 1;

    public int Rows { get; init; } = 1;

    /// <summary>Number of cells used; 0 for all.</summary>
    public int SpriteCount { get; init; }

    public int FramesPerSecond { get; init; } = 30;

    public bool Loop { get; init; } = true;

    public int Index { get; private set; }

    public void Pause(Sprite? pauseSprite = null)
    {
        isPaused = true;
        if (pauseSprite is not null)
            Object.Require<Image>().Sprite = pauseSprite;
    }

    public void Resume()
    {
        isPaused = false;
        Object.Require<Image>().Sprite = cells[Index];
    }

    protected override void OnCreated()
    {
        // Integer division: pixels left over at the right or bottom belong to no cell.
        var width = Spritesheet.Width / Columns;
        var height = Spritesheet.Height / Rows;
        for (var i = 0; i < (SpriteCount > 0 ? SpriteCount : Columns * Rows); i++)
            cells.Add(new TextureSprite(Spritesheet, SKRectI.Create(i % Columns * width, i / Columns * height, width, height)));
        Object.Require<Image>().Sprite = cells[0];
    }

    protected override void OnUpdate()
    {
        if (isPaused)
            return;
        elapsed += Host.Current.Clock.UnscaledFrameTime;
        // A slow frame skips cells.
        var steps = (int)(elapsed * FramesPerSecond);
        if (steps == 0)
            return;
        // Keeps the unused time: at 30 per second, 0.05 s gives one step and leaves about 0.017 s
        // for the next frame.
        elapsed -= (float)steps / FramesPerSecond;
        // With 8 cells, index 6 plus 3 steps wraps to 1, or stays at 7 without looping.
        Index = Loop ? (Index + steps) % cells.Count : Math.Min(Index + steps, cells.Count - 1);
        Object.Require<Image>().Sprite = cells[Index];
    }
}
