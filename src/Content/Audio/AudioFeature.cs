/*
 * Describes the game's sound setup as data and hands it to the audio installers. The mixer plan
 * defines the groups, pitch parameters and snapshots, and the widget list maps each sound group of
 * the UI to the events it plays. Sound and ambience are installed for the project, haptics for the
 * game. Names tie the parts together: snapshots refer to mixer groups by their full path, and
 * widgets refer to events whose audio is in SoundBook.
 */
using MorvaneWorld.Content.Sounds;
using static MorvaneWorld.Ui.AudioEventTag;
using Names = MorvaneWorld.Core.SettingsProperty.Audio;

namespace MorvaneWorld.Content.Audio;

/// <summary>Mixer groups, widget sounds and the installers of all audio modules.</summary>
public sealed class AudioFeature : Feature
{
    public override IEnumerable<Installer> Project(GameSetup setup) => [Audio, Ambient];

    public override IEnumerable<Installer> Game(GameSetup setup) => [new HapticsModuleInstaller()];

    public override void Assets(AssetTable table)
    {
        Soundtrack.AddTo(table);
        SoundAssets.AddTo(table);
    }

    /// <summary>
    /// Each read creates a new installer with its own mixer plan. Volumes and the preloaded sounds
    /// are passed as functions, so they are evaluated only when they are called.
    /// </summary>
    public static Installer Audio => new AudioModuleInstaller(
        new AudioModuleSettings(Mixer, Volumes, Expected: () => SoundAssets.Preloaded),
        new GuiSfxManager(WidgetSounds, SoundBook.Events));

    /// <summary>
    /// Unlike the installers, this list is created once and shared. TouchSounds.None fills the
    /// states that stay silent. The OnPress entry plays when the finger goes down, while the others
    /// react to a click.
    /// </summary>
    public static IReadOnlyList<GuiSfxBase> WidgetSounds { get; } =
    [
        new GuiSfxBase(SoundGroups.Select, TouchSounds.OnClick(GlobalSelect)),
        new GuiSfxButton(SoundGroups.Button, TouchSounds.OnClick(GlobalSelect), TouchSounds.None),
        new GuiSfxBase(SoundGroups.Deselect, TouchSounds.OnClick(GlobalDeselect)),
        new GuiSfxToggle(SoundGroups.Toggle, TouchSounds.OnClick(ToggleOn), TouchSounds.OnClick(ToggleOff), TouchSounds.None),
        new GuiSfxSlot(SoundGroups.Slot, TouchSounds.OnClick(GlobalSelect), TouchSounds.None),
        new GuiSfxPrepSlot(SoundGroups.PreparationSlot, TouchSounds.OnClick(GlobalSelect), TouchSounds.None,
            TouchSounds.OnClick(GlobalDeselect)),
        new GuiSfxButton(SoundGroups.OnPress, new TouchSounds(Click: [], Down: [GlobalSelect], Up: []), TouchSounds.None),
        new GuiSfxButton(SoundGroups.Answer, TouchSounds.OnClick(DialogueSelect), TouchSounds.None),
    ];

    public static Installer Ambient => new AmbientModuleInstaller(Soundtrack.Tracklist);

    /// <summary>A debug view of the mixer, shown if <see cref="AudioModuleSettings.Debug"/> is set.</summary>
    public static SceneObject Volumes()
    {
        // A template that runs once per row. Its two texts start empty and go to the group
        // component, which receives them as its name and volume fields.
        Template row = () =>
        {
            var line = Row(24, Small("").OneLine().Out(out var name).Grow(), Small("").RightAligned().Out(out var volume).Width(140));
            return line.With(new AudioModuleDebugGroup { Name = name, Volume = volume }).Object;
        };
        // Kept in a variable because the list is needed twice: as the content of the card and as
        // the root for the rows.
        var list = Column(4);
        var canvas = Canvas("Volumes", CanvasOrder.Console - 1, Card(list).Fit(width: false).Width(1000).Pin(Anchor.TopLeft, 30, -260));
        return canvas.With(new AudioModuleDebug
        {
            Groups = [Names.Groups.MASTER_VOLUME, .. Names.Groups.MusicGroup, .. Names.Groups.EffectsGroup],
            GroupPrefab = row,
            Root = list.Transform,
        }).Object;
    }

    /// <summary>
    /// A slash makes a group the child of the one before it, as in "VO/Affair VO". Snapshot levels
    /// repeat these paths, so a renamed group must be renamed there too. The base snapshot lists no
    /// levels, and returning to it ends the changes of the other one.
    /// </summary>
    public static MixerPlan Mixer => new(
        [
            new("Interactions", HasRoom: true),
            new("Music", -1f),
            new("Map Music", 1f),
            new("Ambience"),
            new("Map Ambience", 4f),
            new("Affair Ambience", 3f),
            new("VO", 2f),
            new("VO/Affair VO"),
            new("UI", -1f),
            new("Map Interactions"),
            new("Map Interactions/NPC Interactions"),
            new("Map Interactions/Effects Interactions"),
            new("Map Interactions/Monster Interactions"),
            new("Misc"),
            new("Misc/S01MQ04_Curse", -4f),
        ],
        [new(Names.Groups.MASTER_PITCH, "Master"), new(Names.Groups.UI_UNSCALED_PITCH, "UI")],
        [
            new(Names.Snapshots.BASE_SNAPSHOT),
            // The map sounds muffled, as if under water. Monsters remain clear.
            new(
                Names.Snapshots.MORVANE_SENSES_SNAPSHOT,
                new SnapshotLevel("Map Music", -14f, 500f), new SnapshotLevel("Map Ambience", -6f, 700f),
                new SnapshotLevel("Map Interactions/NPC Interactions", -6f, 900f), new SnapshotLevel("Interactions", 0f, 6000f)),
        ]);
}
