namespace MorvaneWorld.Data;

/// <summary>An item with a 3D model.</summary>
public abstract class Appearance(ItemIcons? icons) : Item(icons)
{
    /// <summary>Address of the model.</summary>
    public string PrefabPath => AssetsPaths.GetPathForCustomizationElement(GetType(), Slug);

    /// <summary>Address of the model for windows. Empty if there is none.</summary>
    public virtual string GetPreviewPath() => "";
}
