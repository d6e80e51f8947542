/*
 * Loads one template at a time. Load drops the previous link and keeps the new one in a local
 * variable as well as in the field, so that a late failure of an abandoned load can be told from a
 * current one and is ignored.
 */
namespace MorvaneWorld.Ui;

/// <summary>Loads a template by address and reports failures. There are no callbacks after <see cref="Release"/>.</summary>
internal sealed class TemplateLink(UnifiedLinkFactory links, object owner, string address)
{
    private UnifiedAddressableLink<Template>? link;

    public bool IsLoading { get; private set; }

    /// <summary>Exactly one of the callbacks is called, immediately if possible.</summary>
    public void Load(Action<Template> onLoaded, Action onFailed)
    {
        Release();
        var current = link = links.Create<Template>(owner, address);
        // Set before LoadAsset, which may call back immediately and clear it again.
        IsLoading = true;
        current.LoadAsset(template =>
        {
            IsLoading = false;
            onLoaded(template);
        });
        if (!current.OperationHandle.IsValid)
            Fail();
        else
            current.OperationHandle.WhenDone(handle =>
            {
                if (handle.Status == AssetStatus.Failed)
                    Fail();
            });

        void Fail()
        {
            if (link != current || !IsLoading)
                return;
            Log.Error($"{owner} cannot load a template from \"{address}\". {current.OperationHandle.Failure?.Message}");
            // Before the callback, so that a new Load started in onFailed is not released here.
            Release();
            onFailed();
        }
    }

    public void Release()
    {
        link?.ReleaseAsset();
        link = null;
        IsLoading = false;
    }
}
