namespace MorvaneWorld.Character;

/// <summary>The loaded parts of one item that an avatar wears. Once released, it ignores loads that complete later.</summary>
internal sealed class CustomizableReferences<T>(T appearance, Gender gender, string address, UnifiedLinkFactory links)
    where T : Appearance
{
    private UnifiedAddressableLink<Template>? link;

    public T Appearance => appearance;

    public SceneObject? Instance { get; private set; }

    public bool IsLoading { get; private set; }

    public bool Shows(T other, Gender otherGender) => appearance.Id == other.Id && gender == otherGender;

    /// <param name="dress">Creates the part from its template, and attaches it.</param>
    /// <param name="onEnded">Called when loading has ended, even if it failed. Not called after <see cref="CleanUp"/>.</param>
    public void Load(Func<Template, SceneObject> dress, Action onEnded)
    {
        IsLoading = true;
        // A new owner per load: an owner can hold an address only once, and quick changes may load the same one twice.
        var current = link = links.Create<Template>(new object(), address);
        current.LoadAsset(template => Instance = dress(template));
        if (current.OperationHandle.IsDone)
            End();
        else
            current.OperationHandle.WhenDone(_ => End());

        void End()
        {
            if (link != current)
                return;
            IsLoading = false;
            if (Instance is null)
                Log.Warning($"The avatar is shown without \"{appearance.Slug}\": {address} does not exist.");
            onEnded();
        }
    }

    public void CleanUp()
    {
        Instance?.Destroy();
        Instance = null;
        IsLoading = false;
        link?.ReleaseAsset();
        link = null;
    }
}
