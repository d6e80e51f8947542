using MorvaneWorld.Character;
using MorvaneWorld.Player;
using MorvaneWorld.World;

namespace MorvaneWorld.Poi;

/// <summary>Services for all views and their behaviours.</summary>
public sealed record PoiViewContext(
    PoiSettings Settings,
    Container Container,
    SignalBus SignalBus,
    UnifiedLinkFactory Links,
    AtlasedSpriteLinkFactory SpriteLinks,
    SpriteTextures Textures,
    PlayerModule Player,
    IPlayerData PlayerData,
    WalkerControls Walker,
    PoiScene Scene,
    ICameraSource Cameras,
    IInputController Input,
    SensesState Senses,
    SightLines SightLines);
