using System.Collections;

namespace MorvaneWorld.Dialogues;

/// <summary>Manages the props of a character: loads those of all slots, and finds them by slug. Ignores unknown slugs.</summary>
public sealed class PropHub(Animator? animator = null) : Component
{
    private readonly List<string> queuedProps = [];
    private List<PropSlot> propSlots = [];
    private Routine? initializing;

    public bool IsInitialized { get; private set; }

    public void Initialize()
    {
        initializing?.Stop();
        IsInitialized = false;
        initializing = StartRoutine(CreateProps());
    }

    /// <summary>Shows these props after all props have been loaded.</summary>
    public void QueueProps(IEnumerable<string> slugs) => queuedProps.AddRange(slugs);

    public void ToggleProp(string slug, bool isEnabled)
    {
        queuedProps.RemoveAll(queued => queued == slug);
        if (isEnabled && initializing is { IsDone: false } && !IsInitialized)
            queuedProps.Add(slug);
        else
            Find(slug)?.Toggle(isEnabled);
    }

    public void SetPropTransformation(string slug, PropTransformation transformation) => Find(slug)?.UpdateTransform(transformation);

    public void SetPropNewParent(string slug, Transform? parent) => Find(slug)?.SetPropNewParent(parent);

    /// <summary>Attaches the prop to its slot again, after it has been given another parent.</summary>
    public void ReturnProp(string slug)
    {
        if (propSlots.Find(slot => slot.Find(slug) is not null) is { } slot)
            slot.Find(slug)!.Apply(slot.Transform);
    }

    public Transform? FindPropTransform(string slug) => Find(slug)?.GetTransform();

    public void CleanUp()
    {
        initializing?.Stop();
        IsInitialized = false;
        queuedProps.Clear();
        propSlots.ForEach(slot => slot.CleanUp());
    }

    private Prop? Find(string slug) => propSlots.Select(slot => slot.Find(slug)).FirstOrDefault(prop => prop is not null);

    private IEnumerator CreateProps()
    {
        propSlots = Object.GetComponentsInChildren<PropSlot>(includeInactive: true);
        propSlots.ForEach(slot => slot.CreateProps());
        yield return Wait.Until(() => propSlots.TrueForAll(slot => slot.IsReady));
        yield return Wait.EndOfFrame;
        // Allows animations to control the rigs of props. A complete rebind would reset the pose.
        animator?.FindNewParts();
        IsInitialized = true;
        foreach (var slug in queuedProps.ToArray())
            ToggleProp(slug, true);
    }
}
