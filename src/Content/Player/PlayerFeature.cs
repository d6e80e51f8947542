using MorvaneWorld.Player;

namespace MorvaneWorld.Content.Player;

/// <summary>The player's state: inventory, wallet, level, skills and modifiers.</summary>
public sealed class PlayerFeature : Feature
{
    public override IEnumerable<Type> Commands => [typeof(PlayerCommands)];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new PlayerDataInstaller()];
}
