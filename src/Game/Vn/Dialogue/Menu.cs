using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Vn;

namespace Plotwick;

/// <summary>
/// One option of a choice. Those that follow each other stand on the screen together, with the question that comes after them.
/// Skipping ends here, be it line by line or the whole scene.
/// </summary>
[KRVExtensionParseCall("choice", 4)]
public sealed class Menu : Command
{
    string conditionToParse = "", text = "", localizationTag = "";
    Block targetBlock = null!;   // from the row, before anything runs

    public override void SetConfig(CommandVariableBase row)
    {
        (targetBlock, conditionToParse, text, localizationTag) = (row.Block(1), row.Condition(2), row.Words(3, id: 5), row.Text(5));
        if (string.IsNullOrWhiteSpace(text)) row.Wrong(3, "the words of the option", 0);
    }

    public override IEnumerable<Block> GetConnectedBlocks() => [targetBlock];

    /// <summary>What the player reads, in the present language.</summary>
    public string Text => TextTagParser.ToMarkup(StringSubstituter.Substitute(Say.Translated(text, localizationTag)));

    public Block TargetBlock => targetBlock;

    /// <summary>While this does not hold, the option is missing, so another one must stand beside it.</summary>
    public override string Needs => conditionToParse;

    /// <summary>Also that of its price.</summary>
    public string Id => localizationTag;

    /// <summary>In gems; null when it is free or has been bought. A replayed scene brings nothing, and costs nothing.</summary>
    public int? Price => VNDataManager.Instance is { HasTargetSceneData: true } || GameUtility.GetGameData()?.IsChoiceUnlocked(localizationTag) != false
        ? null : GameData.ChoicePrices[localizationTag];

    public override void OnEnter()
    {
        if (!KRVIfCommand.Holds(conditionToParse, targetBlock))
        {
            Continue();
            return;
        }
        VNManager.LightUp();
        if (VNManager.Instance is { } manager)
        {
            if (manager.IsSkipping) manager.ToggleSkip();
            manager.VN_Status = VN_STATUSES.WAITING_INPUT;
        }
        MenuDialog.GetMenuDialog()?.AddOption(this);
        AnalyticsService.Instance?.VNChoice(Id);
        Continue();
    }

    public override void DoOnInstaSkip()
    {
        TransitionHandler.Instance?.FadeInScene(false);
        VNManager.Instance?.SetNormalFlow();
        OnEnter();
    }

    public override string GetSummary() => text;
}
