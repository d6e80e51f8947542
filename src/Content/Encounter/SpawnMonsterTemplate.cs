/*
 * Builds the monster spawn window: a search bar, a growing list and a leave button are captured
 * while the layout is composed, then handed to SpawnMonsterWindow. Entry is passed as a method, so
 * the window receives a way to build rows and not a finished row.
 */
using MorvaneWorld.Encounter;

namespace MorvaneWorld.Content.Encounter;

internal static class SpawnMonsterTemplate
{
    public static SceneObject Window()
    {
        var canvas = WindowFrames.Plain("SpawnMonster", Panel(
            Name(Texts.Translate("UI/SPAWN_MONSTER/TITLE")),
            SearchTemplates.Bar(Texts.Translate("UI/SPAWN_MONSTER/SEARCH")).Out(out var search),
            Scroll(14).Grow().Out(out var list),
            Button(Texts.Translate("COMMON/LEAVE")).Out(out var close)).Stretch(new Edges(ScreenSide, 200)));
        return canvas.With(new SpawnMonsterWindow
        {
            Canvas = canvas,
            BackButton = close,
            SearchBar = search,
            List = list,
            ButtonTemplate = Entry,
        }).Object;
    }

    private static SceneObject Entry()
    {
        var row = ListRow(null, "");
        return row.With(new MonsterButton { Button = row, MonsterName = row.TextLabel() }).Object;
    }
}
