namespace MorvaneWorld.Data;

/// <summary>A reward pack, with icons for its closed and open state.</summary>
public sealed class Pack(ItemIcons? icons = null) : Item(icons)
{
    /// <summary>Id of the default pack, used for packs without their own model.</summary>
    public const int DefaultPackId = -100;

    public const string DefaultPrefabPath = "assets/_bundledassets/ui/packs/prefab_pack_default.prefab";

    private SharedIcon? openSpriteLink;

    public Sprite? ClosedImage => Image;

    public Sprite? OpenImage { get; private set; }

    /// <summary>Address of the model. Empty for the default one.</summary>
    public string PrefabPath { private get; init; } = "";

    public override ItemTypeIds GetItemType() => ItemTypeIds.Pack;

    public string GetPrefabPath() => PrefabPath.Length > 0 ? PrefabPath : DefaultPrefabPath;

    public void LoadOpenSprite(object owner, Action? onLoaded)
    {
        if (OpenImage is not null)
        {
            onLoaded?.Invoke();
            return;
        }

        openSpriteLink ??= Icons?.Share(this, GetSpriteAddress() + "_open");
        openSpriteLink?.Load(owner, sprite =>
        {
            OpenImage = sprite;
            onLoaded?.Invoke();
        });
    }

    public void UnloadOpenSprite(object owner) => openSpriteLink?.Release(owner);
}
