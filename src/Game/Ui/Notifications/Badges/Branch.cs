namespace MorvaneWorld.Ui;

/// <summary>Something that shows the marks of a branch: a number, a glow, a list.</summary>
public interface IContainer<TItem>
    where TItem : Notification
{
    /// <summary>The way to its branch.</summary>
    IReadOnlyList<string> IDs { get; }

    /// <summary>Something has changed, here or anywhere else.</summary>
    void OnUpdate(Branch<TItem> branch);
}

/// <summary>A place of the interface: its own marks, and the places within it.</summary>
public sealed class Branch<TItem>(string tag)
    where TItem : Notification
{
    private readonly List<TItem> children = [];

    public string Tag { get; } = tag;

    public List<Branch<TItem>> ChildrenBranches { get; } = [];

    /// <summary>The views that show it.</summary>
    public List<IContainer<TItem>> Containers { get; } = [];

    /// <summary>The branch at the end of the way; what is missing on it grows.</summary>
    public Branch<TItem> GetOrCreateBranch(IEnumerable<string> path)
    {
        var branch = this;
        foreach (var tag in path)
        {
            if (branch.ChildrenBranches.Find(child => child.Tag == tag) is not { } next)
                branch.ChildrenBranches.Add(next = new Branch<TItem>(tag));
            branch = next;
        }

        return branch;
    }

    public Branch<TItem>? TryGetBranch(params IReadOnlyList<string> path)
    {
        var branch = path.Count > 0 ? this : null;
        foreach (var tag in path)
            branch = branch?.ChildrenBranches.Find(child => child.Tag == tag);
        return branch;
    }

    public TItem? Get(string key) => children.Find(item => item.Equals(key));

    /// <summary>Whether a mark with this key shows, here or below.</summary>
    public bool Shows(string key) => GetAllChildren().Any(item => item.IsVisible && item.Equals(key));

    public void AddChild(TItem item)
    {
        children.Add(item);
        NotifyOwnContainers();
    }

    /// <summary>How many marks show, here and below.</summary>
    public int GetChildrenCount() => children.Count(item => item.IsVisible) + ChildrenBranches.Sum(branch => branch.GetChildrenCount());

    /// <summary>All marks, here and below, whether they show or not.</summary>
    public IEnumerable<TItem> GetAllChildren() => children.Concat(ChildrenBranches.SelectMany(branch => branch.GetAllChildren()));

    public IEnumerable<Branch<TItem>> GetAllBranches() =>
        ChildrenBranches.Concat(ChildrenBranches.SelectMany(branch => branch.GetAllBranches()));

    public void NotifyContainers()
    {
        NotifyOwnContainers();
        // Whoever hears it may add places.
        foreach (var branch in ChildrenBranches.ToArray())
            branch.NotifyContainers();
    }

    /// <summary>A line for each mark that is kept: the way to it, and its key.</summary>
    public IEnumerable<string> Serialize(string path)
    {
        foreach (var item in children.Where(item => item.IsKept))
            yield return $"{path}/{BadgeFile.Escape(Tag)}/{BadgeFile.Escape(item.Value)}";
        foreach (var line in ChildrenBranches.SelectMany(branch => branch.Serialize($"{path}/{BadgeFile.Escape(Tag)}")))
            yield return line;
    }

    private void NotifyOwnContainers()
    {
        // A view may detach while it is updated.
        foreach (var container in Containers.ToArray())
            container.OnUpdate(this);
    }
}
