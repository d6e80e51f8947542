namespace MorvaneWorld.Poi;

/// <summary>
/// The icon sprite of a view. Its size on the screen is nearly constant at every zoom. In range it is enlarged and animated. Icons of quests
/// are larger.
/// </summary>
public sealed class MapIcon(Transform camera) : Component
{
    /// <summary>Camera distance at which a sprite in range has a height of one unit.</summary>
    private const float UnitDistance = 200;

    /// <summary>After everything that is solid on the map, but before the arrow to the tracked quest and the avatar.</summary>
    public const int RenderQueue = 2575;

    private const float OutOfRangeSize = 0.68f;
    private const float QuestSize = 1.45f;
    private const float GrowSeconds = 0.25f;

    private float emphasis;
    private float sizeInRange = 1;

    public bool IsInRange { get; set; }

    /// <param name="texture">The picture.</param>
    /// <param name="isQuest">Drawn in front of other icons, so that they cannot hide it.</param>
    public void Show(Texture texture, bool isQuest)
    {
        if (isQuest)
            sizeInRange = QuestSize;
        var sprite = Object.Add(new SpriteRenderer { Sprite = texture, PixelsPerUnit = texture.Height, ReceivesShadow = false });
        sprite.Material.Shader = "MapIcon";
        sprite.Material.DepthTest = false;
        sprite.Material.MapPart = MapPart.Icon;
        sprite.Material.RenderQueue = isQuest ? RenderQueue + 1 : RenderQueue;
        Object.Add(new SphereCollider { Radius = 0.55f });
    }

    protected override void OnLateUpdate()
    {
        var clock = Host.Current.Clock;
        emphasis = Math.Clamp(emphasis + (IsInRange ? 1 : -1) * clock.FrameTime / GrowSeconds, 0, 1);
        var distance = Vector3.Distance(camera.Position, Transform.Parent!.Position);
        var size = MathF.Pow(distance / UnitDistance, 0.75f) * sizeInRange * float.Lerp(OutOfRangeSize, 1, emphasis);
        var bob = emphasis * 0.06f * (1 + (float)Math.Sin(clock.GameTime * 3 + Id));
        // The lower edge stays at the anchor.
        Transform.LocalScale = new Vector3(size);
        Transform.LocalPosition = Vector3.UnitY * size * (0.5f + bob);
    }
}
