namespace MorvaneWorld.Ui;

/// <summary>A row of <see cref="Filter{T}"/> buttons, one for each value. Reports the selected values.</summary>
public class FilterController<T> : Component
{
    public const bool DEFAULT_FIRST = true;
    private const int NoValue = -1;

    private readonly List<Filter<T>> filters = [];
    [Inject] private Container container = null!;
    private DefaultFilter? defaultFilter;

    /// <summary>The template of a button. Its root object has a <see cref="Filter{T}"/>.</summary>
    public required Template FilterTemplate { get; init; }

    /// <summary>
    /// The template of the button for the unfiltered list, whose root object has a <see cref="DefaultFilter"/>. Null for none.
    /// </summary>
    public Template? DefaultTemplate { get; init; }

    public required Transform FiltersParent { get; init; }

    public bool AllowMultipleFilters { get; init; }

    /// <summary>Raised when no filter is active any more.</summary>
    public event Action? OnDefaultListeners;

    /// <summary>Raised after each click with the selected values.</summary>
    public event Action<IReadOnlyList<T>>? OnToggleListeners;

    /// <summary>Creates the buttons and selects the first one.</summary>
    public void Initialize(IEnumerable<T> filterBy, Action<IReadOnlyList<T>>? onToggled, Action? onDefault, bool defaultFirst = DEFAULT_FIRST)
    {
        OnDefaultListeners = onDefault;
        OnToggleListeners = onToggled;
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
