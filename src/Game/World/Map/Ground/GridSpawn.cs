/*
 * Creates the ground plane and its masks, and chooses and draws the grass patches around the
 * player's view. OnCreated picks up the two mask cameras and the planes from the child objects,
 * sizes them and creates Masks, which OnUpdate then advances. UpdateGrid sorts visible patches
 * into three lists by distance, and Draw submits whatever those lists hold, so without a new
 * UpdateGrid call the last patches are drawn again. Signals switch the state: hiding or showing
 * the map, combat, and the senses mode, which enlarges the mapped area and turns grass off.
 */
using System.Collections;
using System.Runtime.InteropServices;
using MorvaneWorld.Enviro;
using MorvaneWorld.Poi;

namespace MorvaneWorld.World;

/// <summary>
/// The map's ground. Two cameras render streets, water and houses from above into masks. The ground and the grass use these masks; grass is
/// drawn in the player's view.
/// </summary>
public sealed class GridSpawn(GrassSettings grass) : Renderer
{
    /// <summary>Maximum number of grass patches per frame.</summary>
    public const int MAX_COUNT = 1023;

    private const float Step = 10;
    /// <summary>
    /// Cells per axis, so the grid reaches at most 40 * 10 = 400 metres each way. Its 1600 cells
    /// can exceed MAX_COUNT, but cells off screen do not count towards that limit.
    /// </summary>
    private const int MaxGridSpawnSize = 40;
    private const float GrassScreenTestMargin = 0.15f;

    /// <summary>Metres of ground per unit of the factors below.</summary>
    private const float MetresPerSize = 10;

    /// <summary>
    /// The three lists share one limit of MAX_COUNT patches, so none of them outgrows its initial
    /// capacity.
    /// </summary>
    private readonly List<Matrix4x4> lod0 = new(MAX_COUNT);
    private readonly List<Matrix4x4> lod1 = new(MAX_COUNT);
    private readonly List<Matrix4x4> lod2 = new(MAX_COUNT);
    [Inject] private SignalBus signalBus = null!;
    private Camera renderCam = null!;
    private Camera renderCam2 = null!;
    private Transform mapPlane = null!;
    private SceneObject waterPlane = null!;
    private Renderer mapRenderer = null!;
    private Renderer waterRenderer = null!;
    private Camera? mainCamera;
    private Material lod0Material = null!;
    private Material lod1Material = null!;
    /// <summary>
    /// NaN differs from every position, itself included, so the first UpdateGrid always publishes
    /// the map position to the shaders.
    /// </summary>
    private Vector3 lastPosition = new(float.NaN);
    /// <summary>
    /// The factor in use now, either SizeMulti or SensesSizeMulti. Call UpdateMapPlane after
    /// changing it, or cameras, planes and shaders keep the old size.
    /// </summary>
    private float sizeMulti;
    private bool grassDisabled;
    private bool morvaneSensesEnabled;
    private bool inCombat;

    /// <summary>Width and height of the masks in pixels.</summary>
    public int MapSize { get; init; } = 2048;

    public float SizeMulti { get; init; } = 100;

    public float SensesSizeMulti { get; init; } = 300;

    public MaskBorder Roads { get; init; } = new();

    public MaskBorder Buildings { get; init; } = new();

    public MaskBorder Forest { get; init; } = new();

    public MaskBorder Water { get; init; } = new();

    public MapPresentationLayer? MapPresentationLayer { get; set; }

    public GroundMasks Masks { get; private set; } = null!;

    /// <summary>Colour grading of the map.</summary>
    public ColorGradingSettings MapColorGrading { get; init; } = new(new ColorGradingSet());

    /// <summary>Replaced by the weather. Call <see cref="PrepareLODFadeData"/> afterwards.</summary>
    public Material GrassMaterial { get; set; } = grass.Material;

    /// <summary>Hides small decorations under snow.</summary>
    public bool WeatherHideDecorations { get; set; }

    /// <summary>
    /// Also passed to every grass draw. It is empty until SetCamera has supplied a camera, and it
    /// follows that camera at ground height.
    /// </summary>
    public override Bounds Bounds =>
        mainCamera is null ? Bounds.Empty : Bounds.Around(mainCamera.Transform.Position with { Y = 0 }, new(1600, 6, 1600));

    private void Construct()
    {
        signalBus.Subscribe<MorvaneSensesToggledSignal>(OnToggleMorvaneSenses);
        signalBus.Subscribe<BackgroundLoaded>(() => inCombat = true);
        signalBus.Subscribe<EnviroUnloaded>(() => inCombat = false);
        signalBus.Subscribe<HideMap>(HideMapPlane);
        signalBus.Subscribe<ShowMap>(ShowMapPlane);
    }

    protected override void OnCreated()
    {
        // The order of the children is fixed: first mask camera, map plane, water plane, second
        // mask camera. Reordering them in the scene breaks these lookups.
        var children = Transform.Children;
        renderCam = children[0].Object.Require<Camera>();
        renderCam2 = children[3].Object.Require<Camera>();
        mapPlane = children[1];
        waterPlane = children[2].Object;
        mapRenderer = mapPlane.Object.Require<Renderer>();
        waterRenderer = waterPlane.Require<Renderer>();
        sizeMulti = SizeMulti;
        Host.Current.RenderScene.Kind = SceneKind.Map;
        UpdateMapPlane();
        PrepareLODFadeData();
        // Comes after UpdateMapPlane, so that the cameras already cover the right area when
        // Replace has them draw the first masks.
        Masks = new(renderCam, renderCam2, MapSize);
        Masks.Replace();
        var globals = Host.Current.RenderScene.Globals;
        // Produces names such as _RoadsBorderMin and _BuildBorderMax. The first strings are part
        // of the shader's property names, so renaming one here disconnects it from the shader.
        foreach (var (kind, border) in ((string, MaskBorder)[])[("Roads", Roads), ("Build", Buildings), ("Forest", Forest), ("Water", Water)])
        {
            globals.SetFloat($"_{kind}BorderMin", border.Min);
            globals.SetFloat($"_{kind}BorderMax", border.Max);
        }
    }

    public void DisableGrass(bool disable) => grassDisabled = disable;

    public void SetCamera(Camera camera) => mainCamera = camera;

    /// <summary>Prepares the grass materials, which fade between levels of detail by distance.</summary>
    public void PrepareLODFadeData()
    {
        lod0Material = Fading(grass.LOD1Distance, grass.LOD1StrandCount);
        lod1Material = Fading(grass.LOD2Distance, grass.LOD2StrandCount);

        Material Fading(float distance, int strands)
        {
            // A clone does not follow later changes to GrassMaterial, which is why this must run
            // again after a replacement. The farthest level has no clone and uses GrassMaterial
            // itself.
            var copy = GrassMaterial.Clone();
            copy.SetFloat("_data_distance", distance);
            copy.SetFloat("_data_strandcount", strands);
            return copy;
        }
    }

    public void HideMapPlane()
    {
        Host.Current.RenderScene.Kind = SceneKind.Place;
        mapPlane.Object.ActiveSelf = false;
        // Water visibility depends on two separate switches: the renderer here, and the object's
        // ActiveSelf in the senses mode. Showing the map while senses are on therefore does not
        // bring the water back.
        mapRenderer.Enabled = waterRenderer.Enabled = false;
    }

    public void ShowMapPlane()
    {
        Host.Current.RenderScene.Kind = SceneKind.Map;
        mapPlane.Object.ActiveSelf = true;
        mapRenderer.Enabled = waterRenderer.Enabled = true;
        signalBus.SafeFire(new CrossFadeColorGradingSignal(MapColorGrading, 0.5f));
    }

    /// <summary>Selects the grass patches of this frame: a grid over the visible area, starting near the camera.</summary>
    public void UpdateGrid()
    {
        if (Transform.Position != lastPosition)
        {
            lastPosition = Transform.Position;
            Host.Current.RenderScene.Globals.SetFloat(ShaderHashes.MapPosX, lastPosition.X);
            Host.Current.RenderScene.Globals.SetFloat(ShaderHashes.MapPosZ, lastPosition.Z);
        }

        // Cleared before the early return, so that disabled grass leaves nothing for Draw to
        // submit.
        lod0.Clear();
        lod1.Clear();
        lod2.Clear();
        if (mainCamera is null || ShouldDisableGrass())
            return;

        var eye = mainCamera.Transform.Position;
        var (low, high) = Footprint(mainCamera, eye);
        var columns = Math.Min((int)((high.X - low.X) / Step), MaxGridSpawnSize);
        var rows = Math.Min((int)((high.Z - low.Z) / Step), MaxGridSpawnSize);
        var (startX, stepX) = StartNear(eye.X, low.X, high.X);
        var (startZ, stepZ) = StartNear(eye.Z, low.Z, high.Z);
        var view = mainCamera.ViewMatrix * mainCamera.PictureProjection;
        var count = 0;
        for (var column = 0; column < columns; column++)
        {
            // Once the limit is reached, the remaining columns add nothing. Since columns start at
            // the edge nearer to the camera, the patches lost are those farthest along X.
            for (var row = 0; row < rows && count < MAX_COUNT; row++)
            {
                var point = new Vector3(startX + column * stepX, 0, startZ + row * stepZ);
                if (!IsOnScreen(point, view))
                    continue;
                var distance = Vector3.Distance(eye, point);
                // Expects LOD1Distance to be below LOD2Distance; otherwise the middle list stays
                // empty. The distance includes the camera's height, so a high camera gets coarser
                // grass even directly below it.
                var list = distance > grass.LOD2Distance ? lod2 : distance > grass.LOD1Distance ? lod1 : lod0;
                list.Add(Matrix4x4.CreateScale(grass.Size) with { M41 = point.X, M43 = point.Z });
                count++;
            }
        }
    }

    /// <summary>Renders the masks again when the next streets have loaded, and fires a signal when done.</summary>
    public IEnumerator RefreshMap()
    {
        MapPresentationLayer!.RefreshMap();
        while (!MapPresentationLayer.IsRefreshed)
            yield return null;
        yield return Wait.EndOfFrame;
        signalBus.SafeFire(new MapLoadedSignal());
    }

    protected override void Draw(DrawList list)
    {
        // Grass is only drawn for the player's camera. It would hide the streets from the mask cameras.
        Draw(grass.Lod0, lod0Material, lod0);
        Draw(grass.Lod1, lod1Material, lod1);
        Draw(grass.Lod2, GrassMaterial, lod2);

        // The span refers to the list's own memory without copying, so the list must not be
        // changed while the span is in use.
        void Draw(Mesh mesh, Material material, List<Matrix4x4> places) =>
            list.DrawInstanced(mesh, material, Matrix4x4.Identity, CollectionsMarshal.AsSpan(places), Bounds, Object.Layer);
    }

    protected override void OnUpdate() => Masks.Update();

    protected override void OnDisabled()
    {
        base.OnDisabled();
        // Restarts a pending preparation instead of dropping it, so its callback still runs once
        // the masks are complete.
        Masks.Interrupt();
    }

    protected override void OnDestroyed()
    {
        Host.Current.RenderScene.Kind = SceneKind.Place;
        Masks.Destroy();
    }

    /// <summary>Returns the bounding box of the visible ground, with a margin.</summary>
    private static (Vector3 Low, Vector3 High) Footprint(Camera camera, Vector3 eye)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        var middle = Vector3.Zero;
        for (var i = 0; i < 4; i++)
        {
            // The index bits give the four picture corners: 0 is (0, 0), 1 is (1, 0), 2 is (0, 1),
            // 3 is (1, 1). Each ray is then cut where it meets the ground: from a height of 100
            // with a drop of 400 to the far plane, at 100 / 400 = 0.25 of its length.
            var way = camera.PictureToWorld(new(i & 1, i >> 1, camera.Far)) - eye;
            // Rays above the horizon are limited to the far plane.
            corners[i] = eye + way * (way.Y < -0.001f ? MathF.Min(-eye.Y / way.Y, 1) : 1);
            corners[i].Y = 0;
            middle += corners[i] / 4;
        }

        var low = new Vector3(float.PositiveInfinity);
        var high = new Vector3(float.NegativeInfinity);
        foreach (var corner in corners)
        {
            var outwards = corner - middle;
            // Pushes each corner 30 metres away from the middle. A corner exactly in the middle
            // has no direction, and normalizing it would give NaN and spoil the whole box.
            var pushed = corner + (outwards == Vector3.Zero ? Vector3.Zero : Vector3.Normalize(outwards) * 3 * Step);
            low = Vector3.Min(low, pushed);
            high = Vector3.Max(high, pushed);
        }

        return (low, high);
    }

    private static (float Start, float Step) StartNear(float eye, float low, float high)
    {
        // The view of a wide window can exceed the grid, which then covers the part around the camera.
        const float reach = MaxGridSpawnSize * Step;
        if (high - low > reach)
        {
            // Centres the 400 metres on the camera but keeps them inside the visible range. For
            // eye 0, low -300 and high 900, the result is -200 to 200.
            low = Math.Clamp(eye - reach / 2, low, high - reach);
            high = low + reach;
        }

        var isNearHigh = MathF.Abs(low - eye) > MathF.Abs(high - eye);
        // Starts at the edge nearer to the camera and walks towards the other. For eye 0, low -350
        // and high 20, it starts at 20 with step -10. Rounding to multiples of 10 keeps patches at
        // fixed places in the world while the camera moves.
        return (MathF.Floor((isNearHigh ? high : low) / Step) * Step, isNearHigh ? -Step : Step);
    }

    private static bool IsOnScreen(Vector3 point, in Matrix4x4 view)
    {
        var clip = Vector4.Transform(point, view);
        // Points behind the camera must go before the division, because a negative W would mirror
        // them into the picture.
        if (clip.W <= 0)
            return false;
        var x = clip.X / clip.W / 2 + 0.5f;
        var y = clip.Y / clip.W / 2 + 0.5f;
        // Accepts -0.15 to 1.15 of the picture, since a patch centred just outside can still reach
        // into view.
        return x >= -GrassScreenTestMargin && x <= 1 + GrassScreenTestMargin && y >= -GrassScreenTestMargin && y <= 1 + GrassScreenTestMargin;
    }

    private bool ShouldDisableGrass() => grassDisabled || morvaneSensesEnabled || inCombat || WeatherHideDecorations;

    private void UpdateMapPlane()
    {
        // With the factor 100, the planes get scale 1000 and the cameras and shaders half of that,
        // 500. The three must agree, or the masks no longer line up with the ground.
        renderCam.OrthographicSize = renderCam2.OrthographicSize = sizeMulti * MetresPerSize / 2;
        mapPlane.LocalScale = waterPlane.Transform.LocalScale = Vector3.One * sizeMulti * MetresPerSize;
        Host.Current.RenderScene.Globals.SetFloat("_mapBounds", sizeMulti * MetresPerSize / 2);
    }

    private void OnToggleMorvaneSenses(MorvaneSensesToggledSignal senses)
    {
        // Needs Masks, so it must not be reached before OnCreated. The masks keep their pixel
        // count, so with the default factors a pixel covers three times the length while senses
        // are on.
        morvaneSensesEnabled = senses.IsEnabled;
        // Masks that are being prepared have the other size.
        Masks.Cancel();
        sizeMulti = senses.IsEnabled ? SensesSizeMulti : SizeMulti;
        UpdateMapPlane();
        waterPlane.ActiveSelf = !senses.IsEnabled;
        if (!senses.IsEnabled)
            signalBus.SafeFire(new CrossFadeColorGradingSignal(MapColorGrading, 0.5f));
    }
}
