/*
 * Two gallery pages show the same bestiary window and differ in the MonsterKnowledge they pass:
 * one with counts and the unlocked flag, the other with just the monster. EncounterPage does the
 * rest, from services to waiting.
 */
using MorvaneWorld.Character;

namespace MorvaneWorld.Content.Encounter;

public sealed class MonsterDetailsPage : EncounterPage
{
    public override string Name => "monster-details";

    public override string About => "The bestiary's page of a monster that was slain often";

    protected override IWindowContent Content(Catalogues all) => new MonsterKnowledge(12, 1, Monster(all, "kilnback"), unlocked: true);
}

public sealed class UnknownMonsterDetailsPage : EncounterPage
{
    public override string Name => "monster-details-unknown";

    public override string About => "The page of a monster that was never slain";

    protected override IWindowContent Content(Catalogues all) => new MonsterKnowledge(Monster(all, "rain_widow"));
}
