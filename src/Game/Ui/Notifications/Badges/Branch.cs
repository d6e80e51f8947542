namespace MorvaneWorld.Ui;

/// <summary>A view of the badges in a branch, such as a counter or a list.</summary>
public interface IContainer<TItem>
    where TItem : Notification
{
    /// <summary>The path of the branch.</summary>
    IReadOnlyList<string> IDs { get; }

    /// <summary>Called after any change in the tree.</summary>
    void OnUpdate(Branch<TItem> branch);
}

/// <summary>A node in the tree of badges: the items of one place in the interface, and its child nodes.</summary>
public sealed class Branch<TItem>(string tag)
    where TItem : Notification
{
    private readonly List<TItem> children = [];

    public string Tag { get; } = tag;

    public List<Branch<TItem>> ChildrenBranches { get; } = [];

    /// <summary>The views of this branch.</summary>
    public List<IContainer<TItem>> Containers { get; } = [];

    /// <summary>Returns the branch at a path. Missing branches are created.</summary>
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

    /// <summary>Whether an item with this key is visible, here or below.</summary>
    public bool Shows(string key) => GetAllChildren().Any(item => item.IsVisible && item.Equals(key));

    public void AddChild(TItem item)
    {
        children.Add(item);
        NotifyOwnContainers();
    }

    /// <summary>Number of visible items, here and below.</summary>
    public int GetChildrenCount() => children.Count(item => item.IsVisible) + ChildrenBranches.Sum(branch => branch.GetChildrenCount());

    /// <summary>All items here and below, including invisible ones.</summary>
    public IEnumerable<TItem> GetAllChildren() => children.Concat(ChildrenBranches.SelectMany(branch => branch.GetAllChildren()));

    public IEnumerable<Branch<TItem>> GetAllBranches() =>
        ChildrenBranches.Concat(ChildrenBranches.SelectMany(branch => branch.GetAllBranches()));

    public void NotifyContainers()
    {
        NotifyOwnContainers();
        // Copied, because views may add branches.
        foreach (var branch in ChildrenBranches.ToArray())
            branch.NotifyContainers();
    }

    /// <summary>Returns a line with path and key for each item that has to be saved.</summary>
    public IEnumerable<string> Serialize(string path)
    {
        foreach (var item in children.Where(item => item.IsKept))
            yield return $"{path}/{BadgeFile.Escape(Tag)}/{BadgeFile.Escape(item.Value)}";
        foreach (var line in ChildrenBranches.SelectMany(branch => branch.Serialize($"{path}/{BadgeFile.Escape(Tag)}")))
            yield return line;
    }

    private void NotifyOwnContainers()
    {
        // Copied, because a view may detach itself.
        foreach (var container in Containers.ToArray())
            container.OnUpdate(this);
    }
}
