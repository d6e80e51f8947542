/*
 * Loads a prop's template through a link and instantiates it. Create starts loading, Finish
 * records either outcome, and CleanUp destroys the prop and clears the state, so that Create can
 * load again.
 */
namespace MorvaneWorld.Dialogues;

/// <summary>Loads a prop, and releases its asset.</summary>
public sealed class PropProxy(PropReference reference, UnifiedLinkFactory links)
{
    private UnifiedAddressableLink<Template>? link;

    public string Slug => reference.Slug;

    public Prop? Prop { get; private set; }

    /// <summary>Whether loading has finished, successfully or not.</summary>
    public bool IsDone { get; private set; }

    public void Create(Action<Prop> onCreated)
    {
        // A repeated call before CleanUp is ignored, and its callback is never invoked.
        if (link is not null)
            return;
        link = links.Create<Template>(this, reference.Address);
        link.LoadAsset(template => Finish(template.Copy()), () => Finish(null));

        void Finish(SceneObject? instance)
        {
            Prop = instance?.GetComponent<Prop>();
            IsDone = true;
            if (Prop is not null)
            {
                onCreated(Prop);
                return;
            }

            // The instance is null after a failed load; otherwise the copy had no Prop component.
            instance?.Destroy();
            Log.Warning($"There is no prop \"{Slug}\" at \"{reference.Address}\".");
        }
    }

    public void CleanUp()
    {
        Prop?.CleanUp();
        link?.ReleaseAsset();
        Prop = null;
        link = null;
        IsDone = false;
    }
}
