using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.ShopKeeper;

/// <summary>Runs the shopkeeper's dialogues. At the end only the text is hidden; the shopkeeper stays visible.</summary>
public sealed class ShopDialogDirector(IInputController input, IPlayerData playerData, IFactDatabaseModule facts, Container container)
    : DialogWithActorDirector(input, playerData, facts, container)
{
    protected override void OnDialogEnd(string exitName, IResult? result) => DialogUI?.HidePanel();
}
