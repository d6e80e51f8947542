namespace MorvaneWorld.Ui;

/// <summary>A row of <see cref="Filter{T}"/>s, one for each value. It tells which are on.</summary>
public class FilterController<T> : Component
{
    public const bool DEFAULT_FIRST = true;
    private const int NoValue = -1;

    private readonly List<Filter<T>> filters = [];
    private Container container = null!;
    private DefaultFilter? defaultFilter;

    /// <summary>Has a <see cref="Filter{T}"/> on its topmost object.</summary>
    public required Template FilterTemplate { get; init; }

    /// <summary>Has a <see cref="DefaultFilter"/> there. Without it the row has none.</summary>
    public Template? DefaultTemplate { get; init; }

    public required Transform FiltersParent { get; init; }

    public bool AllowMultipleFilters { get; init; }

    /// <summary>Nothing is filtered any more.</summary>
    public event Action? OnDefaultListeners;

    /// <summary>After each click, with the values that are on.</summary>
    public event Action<IReadOnlyList<T>>? OnToggleListeners;

    private void Construct(Container container) => this.container = container;

    /// <summary>Builds the row and chooses its first value.</summary>
    public void Initialize(IEnumerable<T> filterBy, Action<IReadOnlyList<T>>? onToggled, Action? onDefault, bool defaultFirst = DEFAULT_FIRST)
    {
        (OnDefaultListeners, OnToggleListeners) = (onDefault, onToggled);
        RemoveRow();
        if (DefaultTemplate is { } template)
        {
            defaultFilter = template.Copy(FiltersParent, container).Require<DefaultFilter>();
            defaultFilter.Assign(NoValue, _ => OnDefaultFilterPicked());
            defaultFilter.Initialize();
        }

        foreach (var value in filterBy)
        {
            var filter = FilterTemplate.Copy(FiltersParent, container).Require<Filter<T>>();
            filter.Assign(value, OnActivated);
            filter.Initialize();
            filters.Add(filter);
        }

        if (!defaultFirst)
            defaultFilter?.Transform.SetAsLast();
        OnDefaultFilterPicked();
        if (filters.Count > 0)
            filters[0].OnToggled();
    }

    public void ForceDefault()
    {
        if (defaultFilter is not null)
            OnDefaultFilterPicked();
    }

    private void OnActivated(T toggled)
    {
        if (!AllowMultipleFilters)
        {
            foreach (var filter in filters)
            {
                if (!EqualityComparer<T>.Default.Equals(filter.Value, toggled))
                    filter.SwitchOff();
            }
        }

        T[] selected = [.. filters.Where(filter => filter.IsOn).Select(filter => filter.Value)];
        OnToggleListeners?.Invoke(selected);
        if (selected.Length == 0)
            OnDefaultFilterPicked();
        else
            defaultFilter?.SwitchOff();
    }

    private void OnDefaultFilterPicked()
    {
        defaultFilter?.SwitchOn();
        foreach (var filter in filters)
            filter.SwitchOff();
        OnDefaultListeners?.Invoke();
    }

    private void RemoveRow()
    {
        defaultFilter?.Object.Destroy();
        foreach (var filter in filters)
            filter.Object.Destroy();
        filters.Clear();
        defaultFilter = null;
    }
}
