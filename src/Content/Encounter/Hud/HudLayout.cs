using MorvaneWorld.Content.Combat;
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Content.Encounter;

/// <summary>
/// Places what stands elsewhere in a wide window. There, nothing covers the monster: its name and health may rise to the upper edge, above
/// the highest head, and the player's bars and buttons are a row in the lower left corner.
/// </summary>
internal sealed class HudLayout(EncounterUI hud) : WindowLayout
{
    /// <summary>Height at the upper edge of a narrow window that is reserved for buttons and objectives, which matters in low ones.</summary>
    private const float ReservedAbove = 290;

    protected override void Arrange()
    {
        if (ScreenMetrics.IsWide)
            ArrangeCorners();
        else
            ArrangeColumn();
    }

    private static void PlaceBar(EncounterUIComponent bar, float x, float y, float width)
    {
        bar.Rect.Width = width;
        bar.Rect.Pin(Anchor.Bottom, new(x, y));
    }

    /// <param name="caption">Shown above the button in lessons.</param>
    private static void PlaceButton(Button button, SceneObject caption, float x, float y, float captionY)
    {
        button.Rect.ParentRect!.Pin(Anchor.Bottom, new(x, y));
        caption.Require<Label>().Rect.Pin(Anchor.Bottom, new(x, captionY));
    }

    private void ArrangeColumn()
    {
        const float left = -ScreenMetrics.WIDTH / 2f, margin = 44, buttons = left + margin + ActionButtons.Side / 2;
        const float tempoMargin = 20, tempo = left + tempoMargin + LessonTemplates.TempoWidth / 2;
        PlaceEnemyBar(660, highest: MathF.Min(0.88f, 1 - ReservedAbove / this.Rect.Height));
        PlaceBar(hud.PlayerHealthBar, 0, 142, 560);
        PlaceBar(hud.ComboCounter, 0, 70, 480);
        PlaceButton(hud.SignsController.Button, hud.TutorialUi.SignsText, buttons, 50, 270);
        PlaceButton(hud.BombButton.Button, hud.TutorialUi.BombsText, buttons, 350, 580);
        hud.TutorialUi.TempoMeter.Rect.Pin(Anchor.Center, new(tempo, 150));
    }

    private void ArrangeCorners()
    {
        const float margin = 60, gap = 24, fromTop = 100, goals = 875;
        // From the middle of the screen to the monster's feet, and to the player's blade.
        const float feet = 532, blade = 780;
        var half = this.Rect.Width / 2;
        var left = margin - half;
        // In a less wide window the bars are shorter, so that the row ends before the monster's feet.
        var barWidth = Math.Clamp(-feet - 2 * (gap + ActionButtons.Side) - left, 560, 900);
        var comboWidth = barWidth * 0.86f;
        var buttons = left + barWidth + gap + ActionButtons.Side / 2;
        PlaceEnemyBar(Math.Clamp(this.Rect.Width - 2 * goals, 660, 1100), highest: 1 - fromTop / this.Rect.Height);
        PlaceBar(hud.PlayerHealthBar, left + barWidth / 2, 150, barWidth);
        PlaceBar(hud.ComboCounter, left + comboWidth / 2, 78, comboWidth);
        PlaceButton(hud.SignsController.Button, hud.TutorialUi.SignsText, buttons, 50, 270);
        PlaceButton(hud.BombButton.Button, hud.TutorialUi.BombsText, buttons + gap + ActionButtons.Side, 50, 270);
        // Beside the blade, whose edge shows the same.
        hud.TutorialUi.TempoMeter.Rect.Pin(Anchor.Center, new(blade, 150));
    }

    /// <summary>It follows the monster's head up to a height that is given as a part of the screen's.</summary>
    private void PlaceEnemyBar(float width, float highest)
    {
        const float lowest = 0.72f;
        hud.EnemyHealthBar.Rect.Width = width;
        hud.EnemyHealthBar.Box = new(0.5f, lowest, 0, highest - lowest);
    }
}
