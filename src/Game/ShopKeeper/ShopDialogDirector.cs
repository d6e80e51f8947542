using MorvaneWorld.Core;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Graphs;
using MorvaneWorld.Player;
using MorvaneWorld.Story;

namespace MorvaneWorld.ShopKeeper;

/// <summary>When the keeper has said his line, only the text goes: he stays.</summary>
public sealed class ShopDialogDirector(IInputController input, IPlayerData playerData, IFactDatabaseModule facts, Container container)
    : DialogWithActorDirector(input, playerData, facts, container)
{
    protected override void OnDialogEnd(string exitName, IResult? result) => DialogUI?.HidePanel();
}
