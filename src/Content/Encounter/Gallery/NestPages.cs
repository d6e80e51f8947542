/*
 * Gallery pages for the nest window in its various states. NestPage builds the NestData from two
 * overridable values, State and WonToday, and the derived pages change one of them or operate the
 * window once it is shown.
 */
using MorvaneWorld.Encounter;
using MorvaneWorld.Poi;

namespace MorvaneWorld.Content.Encounter;

public class NestPage : EncounterPage
{
    public override string Name => "nest";

    public override string About => "A nest with its guardians and bounty";

    protected virtual NestState State => NestState.Default;
    protected virtual int WonToday => 0;

    /// <summary>
    /// Slugs are turned into ids through the catalogue, so all three monsters must exist there.
    /// State and WonToday are read here, which is how the overrides take effect.
    /// </summary>
    protected override IWindowContent Content(Catalogues all) => new NestData(
        new NestInstance(),
        new EncounterNestResponse
        {
            State = State,
            Monsters = [.. ((string[])["gravegnaw", "ditch_hound", "sexton_maw"]).Select(slug => Monster(all, slug).Id)],
            Gold = 140,
            Exp = 500,
            WonNestCombats = WonToday,
        },
        StandardNest: true);
}

public sealed class NestPreparationPage : NestPage
{
    public override string Name => "nest-preparation";

    public override string About => "The preparation for a nest's guardians";

    /// <summary>
    /// Invokes the button's own event, so the page takes the same path as a real click. It relies
    /// on the nest window being present, which is why the base class waits before operating.
    /// </summary>
    protected override void Operate(SceneObject windows) => windows.GetComponentInChildren<NestWindow>()!.PrepareButton.Clicked.Invoke();
}

public sealed class NestLimitPage : NestPage
{
    public override string Name => "nest-limit";

    public override string About => "A nest after the day's last bounty";

    protected override int WonToday => 3;
}

public sealed class NestLockedPage : NestPage
{
    public override string Name => "nest-locked";

    public override string About => "A nest for which the player's level is too low";

    protected override NestState State => NestState.NotAllowed;
}

public class NestClearedPage : NestPage
{
    public override string Name => "nest-cleared";

    public override string About => "A cleared nest that takes a lure";

    protected override NestState State => NestState.DefaultClear;
}

/// <summary>
/// Derives from the cleared nest, because that is the state that takes a lure.
/// </summary>
public sealed class NestLuresPage : NestClearedPage
{
    public override string Name => "nest-lures";

    public override string About => "The drawer from which a lure is chosen";

    /// <summary>
    /// The slot's action must have been assigned by now; a null one would throw here.
    /// </summary>
    protected override void Operate(SceneObject windows) =>
        windows.GetComponentInChildren<NestLureController>()!.LureButtonSlot.OnPressedAction!();
}
