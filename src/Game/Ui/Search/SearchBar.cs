namespace MorvaneWorld.Ui;

/// <param name="HideClearWhenEmpty">Hides the button that clears the field while the field is empty.</param>
/// <param name="MaxResults">Maximum number of results; 0 for no limit.</param>
public sealed record SearchBarSettings(bool HideClearWhenEmpty = true, int MaxResults = 0);

/// <summary>A text field that searches a list while the player types.</summary>
public class SearchBar : Component
{
    private readonly SearchService searchService = new();

    public SearchBarSettings? Settings { get; init; }

    public TextField InputField { get; private set; } = null!;

    public Button ClearButton { get; private set; } = null!;

    /// <summary>Called with the results; null if the search text is empty, so that the whole list should be shown.</summary>
    public Action<ISearchable[]?>? OnFoundResults { get; set; }

    public bool IsInitialized { get; private set; }

    public void SetupUI(TextField inputField, Button clearButton)
    {
        InputField = inputField;
        ClearButton = clearButton;
    }

    public void SetupSource(ISearchable[] source) => searchService.SetupSource(source);

    public void Initialize()
    {
        if (IsInitialized)
            return;
        if (Settings is not { } settings)
        {
            Log.Warning("SearchBar requires SearchBarSettings!");
            Enabled = false;
            return;
        }

        InputField.Changed.Add(HandleSearch);
        ClearButton.Clicked.Add(SearchAgain);
        if (settings.HideClearWhenEmpty)
        {
            InputField.Changed.Add(HandleClearButton);
            HandleClearButton(InputField.Text);
        }

        IsInitialized = true;
    }

    public virtual void HandleSearch(string value)
    {
        if (IsInitialized)
            OnFoundResults?.Invoke(searchService.SearchFor(value, Settings!.MaxResults));
    }

    public void HandleClearButton(string value) => ClearButton.Object.ActiveSelf = value.Length > 0;

    public void ClearSearchBar() => InputField.Text = "";

    protected override void OnCreated() => Initialize();

    private void SearchAgain()
    {
        ClearSearchBar();
        InputField.Activate();
    }
}
