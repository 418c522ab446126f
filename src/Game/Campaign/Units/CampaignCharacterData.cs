using System.Globalization;

namespace Fallowmere.Campaign;

/// <summary>The numbers of one unit in one battle.</summary>
public sealed class CampaignCharacterData
{
    int hp = 100;

    /// <summary>For tests and for units that come without a row.</summary>
    public CampaignCharacterData() { }

    public CampaignCharacterData(Mob row)
    {
        (MobID, Name, AltName, Atk, Gold) = (row.id, row.name, row.altName, row.attack, row.gold);
        (Str, Int, Cha) = (row.str, row.intel, row.cha);
        HP = MaxHP = Math.Max(1, row.baseHP);   // bars divide by it
    }

    public int MobID, MaxHP = 100, Atk = 15, Str, Int, Cha, Gold;
    public string Name = "";

    public int HP { get => hp; set => hp = Math.Clamp(value, 0, MaxHP); }

    /// <summary>The name that players read.</summary>
    public string AltName { get => field is "" ? Name : field; set; } = "";

    /// <summary>At <see cref="MaxCharge"/> a limit break is possible.</summary>
    public int Charge { get; private set; }
    public int MaxCharge = 100;

    public CharacterActiveStatusEffects CharacterActiveStatusEffects { get; } = new();

    public bool IsAlive => HP > 0;
    public float HP_Percentage => (float)HP / MaxHP;
    public string GetHPStatus => string.Create(CultureInfo.InvariantCulture, $"{HP}/{MaxHP}");

    public void AddCharge(int amount) => SetCharge(Charge + amount);
    public void SetCharge(int charge) => Charge = Math.Clamp(charge, 0, MaxCharge);
}
