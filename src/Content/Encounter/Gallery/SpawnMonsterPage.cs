/*
 * Shows the list of monsters with a callback that only logs the slug of the monster it receives.
 */
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Content.Encounter;

public sealed class SpawnMonsterPage : EncounterPage
{
    public override string Name => "spawn-monster";

    public override string About => "The developers' list of monsters";

    protected override IWindowContent Content(Catalogues all) => new SpawnMonsterData(monster => Log.Info(monster.Slug));
}
