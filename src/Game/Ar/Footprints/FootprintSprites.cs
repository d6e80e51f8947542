using SkiaSharp;

namespace MorvaneWorld.Ar;

/// <summary>Loads the two sprites of a footprint, and creates textures from them.</summary>
internal sealed class FootprintSprites : IDisposable
{
    private const int Pixels = 128;

    private readonly List<AddressablesAtlasedSpriteLink> links = [];

    /// <param name="onLoaded">Called when both are loaded.</param>
    public FootprintSprites(Footprint footprint, AtlasedSpriteLinkFactory linkFactory, Action onLoaded)
    {
        Footprint = footprint;
        Load(footprint.BasicName, texture => Basic = texture);
        Load(footprint.ActiveName, texture => Active = texture);

        void Load(string name, Action<Texture2D> keep)
        {
            // A new owner per link: an owner can hold an address only once, and both names can be the same.
            var link = linkFactory.Create(new object(), name);
            links.Add(link);
            link.LoadAsset(sprite =>
            {
                var image = sprite.ImageFor(Pixels, Pixels);
                keep(Texture2D.Paint(name, Pixels, Pixels, canvas => canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default)));
                if (Basic is not null && Active is not null)
                    onLoaded();
            });
        }
    }

    public Footprint Footprint { get; }

    public Texture2D? Basic { get; private set; }

    public Texture2D? Active { get; private set; }

    public void Dispose()
    {
        links.ForEach(link => link.ReleaseAsset());
        Basic?.Destroy();
        Active?.Destroy();
    }
}
