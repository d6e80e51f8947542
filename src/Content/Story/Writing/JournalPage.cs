using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>The definition of a journal page. Static properties of this type are registered automatically.</summary>
public abstract class JournalPage<TSelf> : IStoryScene
    where TSelf : JournalPage<TSelf>
{
    private readonly List<(string, Wording)> terms = [];
    private readonly List<QuestLogEntry> entries = [];
    private readonly List<FactValuePair> laterTitles = [];
    private readonly Dictionary<string, Sprite> pictures = [];
    private readonly string title;
    private readonly string iconPath;

    protected JournalPage(string slug, Wording title, Sprite icon)
        : this(slug, title, "") => iconPath = Picture("icon", icon);

    /// <param name="iconPath">Asset address of its picture.</param>
    protected JournalPage(string slug, Wording title, string iconPath)
    {
        Slug = slug;
        this.title = Term("NAME", title);
        this.iconPath = iconPath;
    }

    public string Slug { get; }

    public string Name => "page_" + Slug;

    public string Address => AssetsPaths.GetJournalLogPath(Slug);

    public IEnumerable<(string Term, Wording Text)> Terms => terms;

    /// <summary>The condition for entries without their own condition.</summary>
    protected abstract Fact DefaultCondition { get; }

    public TSelf Entry(string english, string german) => Entry(DefaultCondition, english, german);

    /// <summary>Adds a paragraph that is visible while the condition is met.</summary>
    public TSelf Entry(Fact when, string english, string german) =>
        Add(new(QuestLogEntryType.Text, when) { Text = Term($"{entries.Count + 1}", new(english, german)) });

    /// <summary>Sets the text of the last paragraph for female players.</summary>
    public TSelf ToWoman(string english, string german)
    {
        var (term, text) = terms[^1];
        terms[^1] = (term + "_M", text);
        terms.Add((term + "_F", new(english, german)));
        entries[^1] = entries[^1] with { Text = term + "_M", GenderSpecific = true };
        return (TSelf)this;
    }

    /// <summary>Changes the title while the condition is met.</summary>
    public TSelf Retitled(Fact when, string english, string german)
    {
        laterTitles.Add(new(when, Term($"NAME_{laterTitles.Count + 1}", new(english, german))));
        return (TSelf)this;
    }

    public virtual void AddTo(AssetTable table)
    {
        foreach (var (address, sprite) in pictures)
            table.Add(address, sprite);
    }

    protected TSelf Add(QuestLogEntry entry)
    {
        entries.Add(entry);
        return (TSelf)this;
    }

    protected string Term(string key, Wording text)
    {
        var term = $"JOURNAL/{Slug}/{key}".ToUpperInvariant();
        terms.Add((term, text));
        return term;
    }

    /// <returns>The asset address of the picture.</returns>
    protected string Picture(string key, Sprite sprite)
    {
        var address = $"{AssetsPaths.JOURNAL_LOGS_DIRECTORY_PATH}/{Slug}/{key}.png";
        pictures[address] = sprite;
        return address;
    }

    protected T Fill<T>(T log)
        where T : BaseLog => (T)((BaseLog)log with
        {
            Slug = new(Slug),
            Name = new(title) { Entries = laterTitles },
            IconPath = new(iconPath),
            Entries = entries,
        });
}
