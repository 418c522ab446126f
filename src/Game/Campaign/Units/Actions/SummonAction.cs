using System.Globalization;
using Fallowmere.Shell;

namespace Fallowmere.Campaign;

/// <summary>
/// Calls others into the free places of the own side. The attribute "0/5,6" puts the mobs 5 and 6 into the first and second place, if
/// these are free; "1/7" fills every free place with the mob 7.
/// </summary>
public sealed class SummonAction : CampaignAction
{
    const float FadeTime = 2;

    int[]? mobIDs;

    public int[] MobIDs => mobIDs ??= [.. (Attribute.Split('/').ElementAtOrDefault(1) ?? "")
        .Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => int.TryParse(id, CultureInfo.InvariantCulture, out int number) ? number : 0)];

    bool FillsAll => Attribute.StartsWith("1/", StringComparison.Ordinal);

    /// <summary>Who would come where, as the field is now.</summary>
    public List<(FieldPosition Place, int MobID)> Calls => [.. Battle.GetSidePositions(Source.BattleSide)
        .Select((place, i) => (Place: place, MobID: MobIDs.ElementAtOrDefault(FillsAll ? 0 : i)))
        .Where(static call => call.MobID != 0 && call.Place.AssignedCharacterController.Live() is not { IsAlive: true })];

    protected override IEnumerator<Wait> Perform()
    {
        PrintActionString();
        yield return Source.Play(CampaignSpriteStates.ABILITY).Effect;
        var summoned = new List<CampaignCharacterController>();
        foreach (var (place, id) in Calls)
        {
            if (Battle.mobSpawner.SpawnAtSlot(place, Source.BattleSide, id) is not { } task) continue;
            yield return Wait.Until(() => task.isDone);
            if (task.campaignCharacterController is not { } unit) continue;
            place.AssignedCharacterController = unit;
            unit.Object.LocalPosition = default;
            unit.characterSpriteController?.SetAlpha(0);
            Battle.InitializeMob(unit);
            unit.characterSpriteController?.SpawnParticle("fxSummon");
            SoundService.Instance?.PlaySFX("SFX_cam_QTE_powerup");
            summoned.Add(unit);
        }
        for (float time = 0; time < FadeTime; time += Time.Delta)
        {
            foreach (var unit in summoned) unit.characterSpriteController?.SetAlpha(time / FadeTime);
            yield return Wait.Frame;
        }
        foreach (var unit in summoned) unit.characterSpriteController?.SetAlpha(1);
    }
}
