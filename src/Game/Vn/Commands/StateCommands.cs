/*
 * Script commands that change the player's game while a story runs. SetConfig reads a script row
 * into fields, and StateCommand.OnEnter later calls Apply and goes on. Items, affection, variables
 * and places change at once, while gold, the tutorial phase and what opens on return are left with
 * VNManager for later. Items, affection and birthdays are also noted for EndSceneNotices, which
 * tells them at the end. Commands whose ActsInReplay is false do nothing in a replayed scene.
 */
using System.Globalization;
using Fallowmere.Core;
using Fallowmere.Live;
using Fallowmere.Shell;
using Fallowmere.Town;
using Fallowmere.Tutorial;
using Fallowmere.Vn;

namespace Fallowmere.Vn
{
    /// <summary>Gold that is paid when the scene ends.</summary>
    [KRVExtensionParseCall("modifyGold", 2)]
    public sealed class GiveGoldCommand : StateCommand
    {
        int goldToMod;

        public override void SetConfig(CommandVariableBase row) => goldToMod = row.Integer(1, log: "Was not able to parse modify gold command");

        protected override void Apply()
        {
            RuntimeConsole.Log("Adding gold to squire");
            // Several commands in one scene add up, and a negative number takes away.
            // EndSceneNotices pays the sum in one go.
            if (VNManager.Instance is { } scene) scene.totalGoldReceived += goldToMod;
        }

        protected override bool ActsInReplay => false;
    }

    [KRVExtensionParseCall("giveItem", 2)]
    public sealed class GiveItemCommand : StateCommand
    {
        int itemID, quantity;

        public override void SetConfig(CommandVariableBase row)
        {
            itemID = row.Integer(1, log: $"Error parsing {row.Text(1)} as item ID");
            row.Known(1, "the number of an item", row.Config.Names?.Items);
            // An empty column means one piece; zero or less is reported as wrong, with 1 to use
            // instead.
            quantity = row.Text(2) == "" ? 1 : row.Integer(2, 1);
            if (quantity < 1) quantity = row.Wrong(2, "1 or more", 1);
        }

        protected override void Apply()
        {
            // Checked before anything changes, so that an unknown number reaches neither the
            // inventory nor the notices.
            if (ItemObject.GetItem(itemID) is null)
            {
                RuntimeConsole.Error($"{this}: there is no item {itemID}");
                return;
            }
            InventoryDataContainer.Needed.AddItem(itemID, quantity);
            // This list is only for the notice at the end; the item itself was handed over in the
            // line above.
            VNDataManager.Needed.ItemsRecieved.Add(new(itemID, quantity));
            AnalyticsService.Instance?.ItemObtained(itemID, AnalyticsService.ObtainedFrom.VN);
        }

        protected override bool ActsInReplay => false;
    }

    [KRVExtensionParseCall("modifyRelationship", 3)]
    public sealed class ModifyRelationshipCommand : StateCommand
    {
        /// <summary>
        /// Written in place of a number, it makes the change as large as the heroine's presentWorth
        /// at the moment the command runs.
        /// </summary>
        const string Present = "present";

        Girls girl;
        int points;
        bool isPresent;

        /// <summary>The script row for it.</summary>
        public static string BuildCommand(string character, string change) => $"modifyRelationship\t{character}\t{change}";

        public override void SetConfig(CommandVariableBase row)
        {
            (girl, isPresent) = (row.Girl(1), row.Trimmed(2) == Present);
            if (!isPresent) points = row.Integer(2, log: $"Error parsing relationship change for {row.Text(1)}");
        }

        protected override void Apply()
        {
            if (GirlsDataContainer.Instance is not { } girls)
            {
                RuntimeConsole.Error("No girls controller found- wat");
                return;
            }
            int change = isPresent ? girls.GetGirl(girl)?.presentWorth ?? 0 : points, scaled = change;
            var game = QLDataContainerManager.Instance;
            // Only gains are multiplied, and the cast cuts off the fraction: 3 times 1.5 gives 4.
            if (change >= 1) scaled = (int)(change * (game?.CurrentMultipliers.RelationshipGainMultiplier ?? 1));
            // Outside phase ZERO the change counts double, and losses do too: 4 becomes 8, and -2
            // becomes -4.
            if (game is not null && game.currentTutorialPhase != TUTORIAL_PHASES.ZERO) scaled *= 2;
            // Worked out from the scaled change, and for gains only. Affection gets both, but the
            // manager is told the scaled part alone, or the bonus would be counted twice in the
            // notice.
            int bonus = scaled >= 1 ? GirlsDataContainer.GetGirlBonusRelationship(girl, scaled) : 0;
            girls.ModifyAffection(girl, scaled + bonus);
            VNManager.Instance?.AddRelationshipChanged(girl, scaled);   // the end of the scene adds the bonus to the sum
        }

        protected override bool ActsInReplay => false;
    }

    /// <summary>A name that begins with "GLOBAL" counts for all saves.</summary>
    [KRVExtensionParseCall("setVariable", 4)]
    public sealed class SetVNVariableCommand : StateCommand
    {
        string key = "", data = "";

        /// <summary>
        /// Without a value the variable becomes "1", so a row with just a name sets a flag.
        /// </summary>
        public override void SetConfig(CommandVariableBase row) => (key, data) = (row.Variable(1), row.Text(3) == "" ? "1" : row.Text(3));

        protected override void Apply()
        {
            // Upper or lower case does not matter in the prefix. This command also acts in a
            // replay, and there even such a name goes to SetData, so a replayed scene leaves the
            // variables of all saves alone.
            if (key.StartsWith("GLOBAL", StringComparison.OrdinalIgnoreCase) && !VNDataManager.Needed.HasTargetSceneData) VNDataManager.SetGlobalVariable(key, data);
            else
            {
                VNDataManager.Needed.SetData(key, data);
                CalendarDataContainer.Needed.UnlockCalendarDesc(key);
            }
        }

        public override string GetSummary() => $"{key} = {data}";
    }

    /// <summary>Where the player is after the scene.</summary>
    [KRVExtensionParseCall("setLocation", 2)]
    public sealed class SetLocationCommand : StateCommand
    {
        SpecificLocations targetLocation;

        public override void SetConfig(CommandVariableBase row) => targetLocation = row.Place(1);

        protected override void Apply()
        {
            if (PlayerDataContainer.Instance is not { } player) return;
            // The node is that of the place as written, also for the gate; only the exact place
            // below is turned into the hall.
            player.SetPlayerLocation(targetLocation.Node());
            // Nobody can stand at the gate: the castle opens with its hall.
            player.SetPlayerLocation(targetLocation == SpecificLocations.CASTLE_GATE ? SpecificLocations.CASTLE_HALL : targetLocation);
        }
    }

    /// <summary>Where a heroine goes next, once.</summary>
    [KRVExtensionParseCall("setGirlLocation", 3)]
    public sealed class SetGirlLocationCommand : StateCommand
    {
        Girls targetGirl;
        SpecificLocations targetLocation;

        public override void SetConfig(CommandVariableBase row) => (targetGirl, targetLocation) = (row.Girl(1), row.Place(2));
        protected override void Apply() => GirlsDataContainer.Needed.SetTargetLocationOfGirl(targetGirl, targetLocation);
    }

    [KRVExtensionParseCall("achievement", 2)]
    public sealed class UnlockAchievementCommand : StateCommand
    {
        int achievementID;

        public override void SetConfig(CommandVariableBase row)
        {
            achievementID = row.Integer(1, log: "Error parsing achievement id");
            row.Known(1, "the number of an achievement", row.Config.Names?.Medals);
        }

        protected override void Apply() => Achievements.Unlock(achievementID);
    }

    /// <summary>The end of the next scene tells the birthdays in this queue.</summary>
    [KRVExtensionParseCall("unlockBirthday", 2)]
    public sealed class UnlockBirthdayCommand : StateCommand
    {
        Girls grillTarget;

        /// <summary>
        /// The queue is static and outlives the scene, so a reset of the run has to empty it, or
        /// birthdays of one game would be told in another.
        /// </summary>
        static UnlockBirthdayCommand() => RunState.OnReset(GirlsToPrompt.Clear);

        public static Queue<Girls> GirlsToPrompt { get; } = new();

        public override void SetConfig(CommandVariableBase row) => grillTarget = row.Girl(1);

        protected override void Apply()
        {
            // A heroine waits in the queue only once, however often the scene names her, and a row
            // without a heroine adds nothing.
            if (grillTarget != Girls.NOTGIRL && !GirlsToPrompt.Contains(grillTarget)) GirlsToPrompt.Enqueue(grillTarget);
        }
    }

    /// <summary>A phase of the tutorial begins when the player is back.</summary>
    [KRVExtensionParseCall("runTutorial", 3)]
    public sealed class PlayTutorialPhaseOnReturn : StateCommand
    {
        TUTORIAL_PHASES toPlayPhase;

        public override void SetConfig(CommandVariableBase row)
        {
            toPlayPhase = (TUTORIAL_PHASES)row.Integer(2);
            // The cast above takes any number, so one that is no phase has to be caught here.
            if (!Enum.IsDefined(toPlayPhase)) toPlayPhase = row.Wrong(2, $"the number of a part of the tutorial, up to {(int)Enum.GetValues<TUTORIAL_PHASES>().Max()}", TUTORIAL_PHASES.ZERO);
        }

        protected override void Apply()
        {
            // There is room for one phase: a later command in the same scene replaces it.
            if (VNManager.Instance is { } scene) scene.NextLesson = toPlayPhase;
        }

        protected override bool ActsInReplay => false;
    }

    /// <summary>The player can talk to the heroine when he is back.</summary>
    [KRVExtensionParseCall("openTopics", 2)]
    public sealed class OnReturnTopicsOpenCommand : StateCommand
    {
        Girls selectedGirl;

        public override void SetConfig(CommandVariableBase row) => selectedGirl = row.Girl(1);
        protected override void Apply()
        {
            // Only stored here and run on return. OnReturnCampaignOpenCommand uses the same
            // WhenBack, so of the two the later one in a scene counts.
            if (VNManager.Instance is { } scene) scene.WhenBack = () => PopupService.Instance?.ShowTopicSlectionCanvas(selectedGirl);
        }
        protected override bool ActsInReplay => false;
    }

    /// <summary>The story came before a battle, and the knight still waits for an answer. Unless it has grown too late to set out.</summary>
    [KRVExtensionParseCall("openCampaign")]
    public sealed class OnReturnCampaignOpenCommand : StateCommand
    {
        protected override void Apply()
        {
            if (VNManager.Instance is { } scene) scene.WhenBack = () =>
            {
                // Looked up when the player is back, not when the command runs: the map opens only
                // if a place is open then and its campaign button is active.
                if (NewTownPlacesController.Instance?.OpenPlace is { CampaignButton.IsActive: true } place) place.ShowCampaignMap();
            };
        }
        protected override bool ActsInReplay => false;
    }
}

namespace Plotwick
{
    /// <summary>Counts a scene of a heroine's story.</summary>
    public abstract class SceneCounterCommand(string prefix) : StateCommand
    {
        Girls girlToModify;

        /// <summary>The story variables in which all of them count.</summary>
        internal static readonly string[] Counters = [.. from girl in Enum.GetValues<Girls>() from prefix in (string[])["Arc", "Spec"] select CounterOf(girl, prefix)];

        /// <summary>
        /// Derives the counter's name from the heroine's arc variable; with "Arc" it stays that
        /// very variable, the one EndSceneNotices reads for the last arc.
        /// </summary>
        static string CounterOf(Girls girl, string prefix) => GirlData.GetArcScenesVar(girl).Replace("Arc", prefix);

        public override void SetConfig(CommandVariableBase row) => girlToModify = row.Girl(1);

        protected override void Apply()
        {
            if (girlToModify == Girls.NOTGIRL || VNDataManager.Instance is not { } data) return;
            string counter = CounterOf(girlToModify, prefix);
            // A counter that is missing or no number leaves count at 0, so the first scene writes
            // 1. The third ArcUp writes 3, which is what HasNewArc asks for at arc four.
            _ = int.TryParse(data.GetData(counter), CultureInfo.InvariantCulture, out int count);
            data.SetData(counter, count + 1);
        }
    }

    [KRVExtensionParseCall("ArcUp", 2)]
    public sealed class ArcUpCommand() : SceneCounterCommand("Arc");

    /// <summary>
    /// Counts apart from the arcs, so it does not help to reach arc four.
    /// </summary>
    [KRVExtensionParseCall("SpecUp", 2)]
    public sealed class SpecUpCommand() : SceneCounterCommand("Spec");
}
