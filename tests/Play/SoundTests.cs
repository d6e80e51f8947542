/*
 * Listens to a running game by pulling blocks from its mixer and taking the highest absolute
 * sample. Enter brings the game into a scene and returns the action that makes a sound there.
 * Listen steps the game and the mixer together, if asked with the other top-level groups muted,
 * and switches HasDevice on for just that time. The test of windows and pages measures no samples;
 * it collects the ids of played audio from signals instead.
 */
using MorvaneWorld.Comics;
using MorvaneWorld.Content.Comics;
using MorvaneWorld.Content.Investigations;
using MorvaneWorld.Content.ShopKeeper;
using MorvaneWorld.Dialogues;
using MorvaneWorld.Engine.Sound.Synthesis;
using MorvaneWorld.Graphs;
using MorvaneWorld.Hud;
using MorvaneWorld.Investigations;
using MorvaneWorld.ShopKeeper;
using MorvaneWorld.Story;
using MorvaneWorld.World;

namespace MorvaneWorld.Tests.Play;

/// <summary>Replaces the sound device, and measures the output of the mixer.</summary>
public sealed class SoundTests() : GraphGame(isDeveloper: true)
{
    /// <summary>
    /// Lowest peak that counts as a sound, 25 times the 0.0002 that the tests tolerate as silence.
    /// </summary>
    private const float Audible = 0.005f;

    [Theory]
    [InlineData("map", "Map Music", "Map Ambience")]
    [InlineData("fight", "Music", "Affair Ambience", "Interactions")]
    [InlineData("cursed fight", "Music", "Misc")]
    [InlineData("dialogue", "VO", "Affair Ambience")]
    [InlineData("comic", "Map Music")]
    [InlineData("investigation", "Affair Ambience")]
    public void Scene_is_audible_until_sound_and_music_are_disabled(string scene, params string[] groups)
    {
        var act = Enter(scene);
        foreach (var group in groups)
        {
            // Repeated for each group, because the sound of the previous action may have ended
            // during the 150 frames of listening.
            act();
            var peak = Listen(solo: group);
            Assert.True(peak > Audible, $"\"{group}\" peaks at {peak}.");
        }

        var settings = Game.Get<IGameSettingsProvider>();
        settings.Sound().Set(false);
        settings.Music().Set(false);
        // Until the last echoes have faded.
        Listen(frames: 60);
        // Acts once more, so that silence is measured while something would otherwise sound.
        act();
        Assert.InRange(Listen(), 0, 0.0002f);
        Assert.Empty(Game.Problems);
    }

    [Fact]
    public void A_start_with_both_switches_off_is_silent()
    {
        Game.Get<IGameSettingsProvider>().Sound().Set(false);
        Game.Get<IGameSettingsProvider>().Music().Set(false);
        // The switches are set before the restart, so the new run must respect them from its first
        // frames on.
        Game.StartAgain();

        Assert.InRange(Listen(), 0, 0.0002f);
    }

    [Fact]
    public void Closed_windows_and_panels_and_turned_pages_are_audible()
    {
        var heard = new List<string>();
        Game.Signals.Subscribe<PlayAudioSignal>(signal => heard.Add(signal.PlayableAudio.BaseId));
        var gui = Game.Get<GuiModule>();
        Game.Signals.Fire(new ShowWindow(new WeatherDetailsWindowData()));
        Game.Until(() => gui.OpenedPopUpCount() > 0);
        Game.Frames(60);
        // Forgets the sounds of opening, so that the list holds just what the key press causes.
        heard.Clear();
        Game.Press(Key.Escape);
        Assert.Equal([nameof(AudioEventTag.GlobalPaperAppear)], heard);

        Game.Until(() => gui.OpenedPopUpCount() == 0);
        Game.Signals.Fire(new OpenPanelSignal(GUIPanelIdentifier.Journal));
        Game.Until(() => Game.Host.Scenes.Find<SlidesPanel>() is { IsEnabled: true });
        Game.Frames(60);
        heard.Clear();
        var middle = Game.Host.Screen.Size / 2;
        // The middle is half the size, so this swipe goes from 95% of the width to 5%.
        Game.Swipe(middle with { X = middle.X * 1.9f }, middle with { X = middle.X * 0.1f });
        Game.Frames(2);
        Assert.Equal([nameof(AudioEventTag.GlobalPaperAppear)], heard);

        Game.Frames(60);
        heard.Clear();
        Game.Press(Key.Escape);
        Assert.Equal([nameof(AudioEventTag.GlobalDeselect)], heard);

        // The question whether to quit.
        Game.Frames(60);
        // Escape was also the last key, so without clearing, the same tag would be in the list
        // twice.
        heard.Clear();
        Game.Press(Key.Escape);
        Assert.Equal([nameof(AudioEventTag.GlobalDeselect)], heard);
    }

    /// <summary>Returns the player's action that causes a sound.</summary>
    private Action Enter(string scene)
    {
        var middle = Game.Host.Screen.Size / 2;
        switch (scene)
        {
            case "cursed fight":
                Game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.IS_CURSED, 1);
                // The fact must be set before the fight starts; the rest is the ordinary fight.
                return Enter("fight");
            case "fight":
                Run("Fight(ditch_hound)");
                Game.StartPreparedFight();
                // Crosses the screen from a quarter of its width to three quarters.
                return () => Game.Swipe(middle with { X = middle.X / 2 }, middle with { X = middle.X * 1.5f });
            case "dialogue":
                Game.Get<IFactDatabaseModule>().ApplyFact(FactDatabaseKeys.ORVIK_IN_SHOP_LINES_ID, ShopKeeperTalks.AfterPrologue);
                var keeper = Game.Get<ShopKeeperModule>();
                keeper.StartFullDialog(keeper.GetConversationData(saveUsed: false).EnviroDialogGraph!);
                Game.Until(() => Game.Host.Scenes.Find<DialogPanel>() is { Root.Alpha: > 0 });
                return () => Game.ClickAt(middle with { Y = middle.Y * 1.4f });
            case "comic":
                Start(g => g.HideGUI().Comic(DemoStrips.Sexton).End("Done"));
                Game.Until(() => Game.Host.Scenes.Find<CutsceneTextPanel>() is not null);
                break;
            case "investigation":
                Start(g => g.Enter(DemoScenes.Cart, new NonPoiInstanceData("orvik")).Investigate(DemoScenes.Cart).End("Done"));
                Game.Until(() => Game.Host.Scenes.Find<InvestigationGameWorldDirector>() is not null);
                break;
        }

        // The comic and the investigation need no action, as they are expected to sound by
        // themselves.
        return () => { };
    }

    /// <summary>Returns the peak of the next frames, optionally of a single top-level group.</summary>
    private float Listen(string? solo = null, int frames = 150)
    {
        var mixer = Game.Host.Sound;
        // Without a solo group this is empty and nothing is muted. Otherwise it keeps the volumes
        // of the master's other direct children, to be restored at the end.
        var others = mixer.Groups.Where(group => solo is not null && group.Parent == mixer.Master && group.Path != solo)
            .ToDictionary(group => group, group => group.Volume);
        // Holds a sixtieth of a second in two channels: a rate of 48000 would give 1600 values.
        var stereo = new float[SoundClip.Rate / 60 * 2];
        var peak = 0f;
        mixer.HasDevice = true;
        for (var frame = 0; frame < frames; frame++)
        {
            Game.Frames(1);
            // Muted again in each frame, in case the game has set a volume meanwhile.
            foreach (var group in others.Keys)
                group.Volume = Decibels.Silence;
            // Clips are synthesised in order, so this waits for all earlier ones.
            SoundClip.Later("marker", 0.001f, () => Wave.Silence(0.001f)).Prepare().Wait();
            mixer.Pull(stereo);
            // A change of volume takes one block.
            if (solo is null || frame > 1)
                peak = Math.Max(peak, stereo.Max(MathF.Abs));
        }

        foreach (var (group, volume) in others)
            group.Volume = volume;
        mixer.HasDevice = false;
        return peak;
    }
}
