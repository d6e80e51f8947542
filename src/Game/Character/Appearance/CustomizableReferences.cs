using MorvaneWorld.Data;
using MorvaneWorld.Platform;
using MorvaneWorld.Protocol;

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

    /// <param name="dress">Makes the thing out of its template.</param>
    /// <param name="onEnded">It is worn, or there is no such thing; not called once it was taken off.</param>
    public void Load(Func<Template, SceneObject> dress, Action onEnded)
    {
        IsLoading = true;
        // An owner of its own for each load: a part that comes and goes quickly may ask for one address twice.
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
                Log.Warning($"The avatar goes without \"{appearance.Slug}\": there is nothing at {address}.");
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
