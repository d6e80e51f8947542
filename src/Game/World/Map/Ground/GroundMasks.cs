namespace MorvaneWorld.World;

/// <summary>
/// The textures into which two cameras above the map draw its streets, water and houses. Where the processor draws, this takes as long as a
/// whole frame. So masks for another place can be prepared there: each frame adds some rows, while the ground still shows the last ones.
/// </summary>
public sealed class GroundMasks(Camera streets, Camera houses, int size)
{
    private readonly Mask[] masks =
    [
        new(streets, RenderTextureNames.MAP_GLOBAL_MASK_1, ShaderHashes.GlobalMask1, size),
        new(houses, RenderTextureNames.MAP_GLOBAL_MASK_2, ShaderHashes.GlobalMask2, size),
    ];

    private Action? whenPrepared;

    /// <summary>From the ground to the place whose masks are being prepared. Zero if there are none.</summary>
    public Vector3 Away { get; private set; }

    private bool IsPreparing => whenPrepared is not null;

    /// <summary>Shows textures that the cameras must draw in this frame.</summary>
    public void Replace()
    {
        Cancel();
        foreach (var mask in masks)
        {
            mask.UseNext(isGradual: false);
            mask.Show();
        }
    }

    /// <param name="move">From the ground to the other place.</param>
    /// <param name="moveGround">Called when the new masks have replaced the last ones.</param>
    public void Prepare(Vector3 move, Action moveGround)
    {
        Cancel();
        Away = move;
        whenPrepared = moveGround;
        foreach (var mask in masks)
        {
            mask.UseNext(isGradual: true);
            mask.Camera.Transform.LocalPosition += move;
        }
    }

    /// <summary>Call it in each frame.</summary>
    public void Update()
    {
        if (whenPrepared is not { } moveGround)
            return;
        if (!Array.TrueForAll(masks, static mask => mask.Camera.Target!.IsComplete))
        {
            SetEnabled(true);
            return;
        }

        Cancel();
        foreach (var mask in masks)
            mask.Show();
        moveGround();
        // Moving the ground enables all cameras above it.
        SetEnabled(false);
    }

    /// <summary>Ends the preparation. The ground keeps its masks.</summary>
    public void Cancel()
    {
        if (!IsPreparing)
            return;
        whenPrepared = null;
        SetEnabled(false);
        foreach (var mask in masks)
            mask.Camera.Transform.LocalPosition -= Away;
        Away = Vector3.Zero;
    }

    /// <summary>Call it when the map gets hidden. Without its streets, the rest of the masks would be empty, so they begin again afterwards.</summary>
    public void Interrupt()
    {
        if (!IsPreparing)
            return;
        SetEnabled(false);
        foreach (var mask in masks)
            mask.UseNext(isGradual: true);
    }

    public void Destroy()
    {
        foreach (var mask in masks)
            mask.Destroy();
    }

    private void SetEnabled(bool isEnabled)
    {
        foreach (var mask in masks)
            mask.Camera.Enabled = isEnabled;
    }

    private sealed class Mask(Camera camera, string name, int property, int size)
    {
        /// <summary>Where masks are prepared, there is a second texture. Both are used in turn from the start, because new ones are slow.</summary>
        private readonly RenderTexture[] textures =
        [
            .. Enumerable.Range(0, Host.Current.RenderScene.IsSoftware ? 2 : 1)
                .Select(_ => new RenderTexture(name, size, size, depthBits: 0) { ExactSize = true })
        ];

        private int shown;

        public Camera Camera => camera;

        private int Next => (shown + 1) % textures.Length;

        /// <summary>Has the camera draw into the texture that is not shown.</summary>
        public void UseNext(bool isGradual)
        {
            camera.Target = textures[Next];
            camera.Target.IsGradual = isGradual;
            camera.Target.DrawnRows = 0;
        }

        /// <summary>Gives that texture to the shaders.</summary>
        public void Show()
        {
            shown = Next;
            Host.Current.RenderScene.Globals.SetTexture(property, textures[shown]);
        }

        public void Destroy() => Array.ForEach(textures, static texture => texture.Destroy());
    }
}
