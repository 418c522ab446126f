using Fallowmere.Town;

namespace Fallowmere.Vn;

/// <summary>The stories that neither a table nor another story begins, but the game itself: folder "/" scene.</summary>
public static class GameStories
{
    /// <summary>The first one of a new game, which is asked for without a name.</summary>
    public const string Prologue = "Prologue11/tutorial1-1";
    public const string AfterFirstBattle = "Prologue11/campaign_after";

    /// <summary>Everybody at one table, for whoever has seen how it goes on with each of the five. It follows the credits, or comes on the first morning after them.</summary>
    public const string Supper = "Special/supper";

    /// <summary>At the supper it is some evening or other, and in an epilogue weeks pass.</summary>
    public static bool HasHour(string key) => key != Supper && !key.EndsWith("epilogue", StringComparison.Ordinal);

    public static readonly IReadOnlyList<string> All = [Prologue, AfterFirstBattle, PamuChibiController.Story];
}
