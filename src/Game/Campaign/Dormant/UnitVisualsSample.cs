/*
 * Turns a fixed table of names and orders into buttons copied from a template, where a click runs
 * its order on each visual in the list, so that field and canvas can be compared.
 */
namespace Fallowmere.Campaign;

/// <summary>The same unit in the field and on a canvas: each button asks both for the same thing.</summary>
public sealed class UnitVisualsSample : Component
{
    static readonly (string Name, Action<AnimatedVisual> Do)[] Orders =
    [
        ("Attack", visual => visual.ChangeState(CampaignSpriteStates.ATTACK)),
        ("Hurt", visual =>
        {
            visual.ChangeState(CampaignSpriteStates.HURT, forceReset: true);
            visual.BlinkSprite(new(1, .451f, .451f));
            visual.SpawnHitParticle(HitType.Slash);
        }),
        ("Cheer", visual => visual.ChangeState(CampaignSpriteStates.CHEER1)),
        ("Jump in", visual => Jump(visual, isIn: true)),
        ("Jump back", visual => Jump(visual, isIn: false)),
        ("Heal", visual => visual.SpawnParticle("fxHealBeam")),
        ("Fall", visual => visual.ChangeState(CampaignSpriteStates.KO)),
        ("Idle", visual => visual.ChangeState(CampaignSpriteStates.IDLE)),
    ];

    public List<AnimatedVisual> visuals = [];
    public SceneObject button = null!;   // the scene names it

    /// <summary>
    /// The canvas version has jumps of its own and takes no distance; other visuals are sent to x 4
    /// for in and -4 for back.
    /// </summary>
    static void Jump(AnimatedVisual visual, bool isIn)
    {
        if (visual is not CampaignCharacterUIController canvas) visual.JumpToPosition(new(isIn ? 4 : -4, 0));
        else if (isIn) canvas.JumpIn();
        else canvas.JumpBack();
    }

    protected override void OnStarted()
    {
        foreach (var (name, order) in Orders)
        {
            var copy = button.Copy(button.Parent, active: true);
            copy.Name = name;
            copy.GetInChildren<Label>()!.Text = name;   // as all buttons have
            // The list is read at the click, so visuals added after the start obey too; each copy
            // keeps the order of its own pass through the loop.
            copy.Need<Button>().Clicked.Add(() => visuals.ForEach(order));
        }
    }
}
