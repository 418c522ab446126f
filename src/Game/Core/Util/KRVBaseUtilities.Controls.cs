namespace KRVBase;

// Neighbours for keys and gamepad, and the fade of whole groups.
public static partial class KRVBaseUtilities
{
    /// <summary>How a list fills a grid: row by row, or column by column.</summary>
    public enum NavOrientation { Horizontal, Vertical }

    public static void SetupListNavUpDown(IReadOnlyList<SceneObject> list) => SetupGridNav(list, list.Count, 1, NavOrientation.Horizontal);
    public static void SetupListNavLeftRight(IReadOnlyList<SceneObject> list) => SetupGridNav(list, 1, list.Count, NavOrientation.Horizontal);

    /// <summary>Each control leads to those beside it. Moves end at the edges and at empty cells.</summary>
    public static void SetupGridNav(IReadOnlyList<SceneObject> list, int rows, int columns, NavOrientation orientation)
    {
        Selectable? Cell(int row, int column)
        {
            if (row < 0 || row >= rows || column < 0 || column >= columns) return null;
            int index = orientation == NavOrientation.Horizontal ? row * columns + column : column * rows + row;
            return index < list.Count ? list[index].Get<Selectable>() : null;
        }

        for (int row = 0; row < rows; row++)
        {
            for (int column = 0; column < columns; column++)
            {
                if (Cell(row, column) is not { } control) continue;
                control.navigation = NavigationMode.Explicit;
                control.up = Cell(row - 1, column);
                control.down = Cell(row + 1, column);
                control.left = Cell(row, column - 1);
                control.right = Cell(row, column + 1);
            }
        }
    }

    public static void ReplaceSpecificNav(MoveDirection direction, Selectable control, Selectable? replacement)
    {
        control.navigation = NavigationMode.Explicit;
        switch (direction)
        {
            case MoveDirection.Up: control.up = replacement; break;
            case MoveDirection.Down: control.down = replacement; break;
            case MoveDirection.Left: control.left = replacement; break;
            case MoveDirection.Right: control.right = replacement; break;
        }
    }

    /// <summary>Replaces a fade of the group that still runs, which then never completes.</summary>
    public static void CanvasFadeIn(CanvasGroup group, float alpha, float seconds, Func<float, float> ease,
        Action? onStart = null, Action? onUpdate = null, Action? onComplete = null)
    {
        const string Fade = "UtilityFade";
        Tween.Stop(group.Object, Fade);
        var tween = Tween.Value(group.Object, group.Alpha, Math.Clamp(alpha, 0, 1), seconds, value => group.Alpha = value).Eased(ease).Named(Fade);
        if (onStart is not null) tween.OnStart(onStart);
        if (onUpdate is not null) tween.OnUpdate(onUpdate);
        if (onComplete is not null) tween.Then(onComplete);
    }
}
