using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.Character;

/// <summary>
/// In a shared world, players see each other's names. They choose them in the prologue, so those whose server skips it are asked at the start.
/// </summary>
public sealed class MissingName(IPlayerData player, IFactDatabaseModule facts, SignalBus signalBus) : IInitializable
{
    public void Initialize() => signalBus.Subscribe<OnGameStarted>(AskIfMissing);

    private void AskIfMissing()
    {
        if (player.PlayerName.Length == 0 && facts.GetFact(FactDatabaseKeys.TUTORIAL_FINISHED) == 1)
            signalBus.SafeFire(new ShowWindow(new TutorialCharacterPanelData(), hideCurrentWindow: true));
    }
}

public sealed class MissingNameInstaller : Installer
{
    public override void Install(Container container) => container.Bind<MissingName>().AndInterfaces().AtOnce();
}
