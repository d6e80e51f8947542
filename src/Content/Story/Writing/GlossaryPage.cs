using MorvaneWorld.Content.People;
using MorvaneWorld.Story;

namespace MorvaneWorld.Content.Story;

/// <summary>The glossary page of a person.</summary>
public sealed class GlossaryPage(CastMember person, Wording name, Fact unlockedBy)
    : JournalPage<GlossaryPage>(person.Slug, name, person.FaceAddress)
{
    /// <summary>The pages for the journal's glossary tab, in the order of <see cref="Cast"/>.</summary>
    public static IReadOnlyList<GlossaryLog> AllLogs =>
        [.. Cast.All.SelectMany(member => StoryScenes.All.OfType<GlossaryPage>().Where(page => page.Slug == member.Slug)).Select(page => page.Log)];

    public GlossaryLog Log => Fill(new GlossaryLog(unlockedBy));

    protected override Fact DefaultCondition => unlockedBy;
}
