namespace MorvaneWorld.Enviro;

/// <summary>Scrolls a renderer's texture. The speed is in texture sizes per ten seconds.</summary>
public sealed class ScrollingTexture(Renderer rendererToScroll) : Component
{
    private Vector2 offset;

    public float ScrollSpeedX { get; set; } = 0.1f;

    public float ScrollSpeedY { get; init; } = 0.05f;

    protected override void OnUpdate()
    {
        offset += new Vector2(ScrollSpeedX, ScrollSpeedY) * Host.Current.Clock.FrameTime / 10;
        rendererToScroll.Material.SetTextureOffset("_MainTex", offset);
    }
}
