namespace Fallowmere.LocalServer;

/// <summary>All that the server knows of a player. What a subject keeps is a property here; numbers are those of a new player.</summary>
public sealed class Account
{
    public string PlayerKey { get; set; } = "";
    public string RefreshToken { get; set; } = "";
    public int LoginType { get; set; }
    public string Email { get; set; } = "";

    public int Gems { get; set; } = 200;

    // In Unix seconds; 0 for never.
    public long LastClaim { get; set; }
    public long LastMissions { get; set; }
    public long LastDraw { get; set; }

    /// <summary>Place of the next daily gift on its card.</summary>
    public int NextGift { get; set; }

    /// <summary>In the game's own code, kept as it came.</summary>
    public string Missions { get; set; } = "";

    /// <summary>Those of today that have given their gems.</summary>
    public HashSet<string> PaidMissions { get; set; } = [];

    /// <summary>What is left of today's free offers.</summary>
    public int GemOffers { get; set; } = Rules.GemOffers;
    public int EnergyOffers { get; set; } = Rules.EnergyOffers;
    public int DrawOffers { get; set; } = Rules.DrawOffers;
    public string OffersDay { get; set; } = "";

    public HashSet<string> Achievements { get; set; } = [];

    /// <summary>Bought choices of the story.</summary>
    public HashSet<string> Choices { get; set; } = [];

    /// <summary>Letters that have been opened.</summary>
    public HashSet<string> Presents { get; set; } = [];

    /// <summary>The first sign-in, in Unix seconds.</summary>
    public long Created { get; set; }

    /// <summary>The same by the clock of that day, should it have been changed since.</summary>
    public long FirstCreated { get; set; }

    /// <summary>Rewards that have been booked, by the key that the game made up for each. None is booked twice.</summary>
    public Dictionary<string, List<string>> Journal { get; set; } = [];

    /// <summary>What was told about each of them, as JSON.</summary>
    public Dictionary<string, string> Answers { get; set; } = [];

    // The save that the player keeps here.
    public string Save { get; set; } = "";
    public long SaveTime { get; set; }

    /// <summary>On its way, and not yet the one that counts.</summary>
    public string PendingSave { get; set; } = "";
    public long PendingSaveTime { get; set; }
    public string FormerSave { get; set; } = "";

    /// <summary>Whose clock was ahead for a while does not wait until it gets there again.</summary>
    public void KeepBefore(long now)
    {
        (LastClaim, LastMissions, LastDraw) = (Math.Min(LastClaim, now), Math.Min(LastMissions, now), Math.Min(LastDraw, now));
        if (FirstCreated == 0) FirstCreated = Created;
        Created = now >= FirstCreated ? FirstCreated : Math.Min(Created, now);   // once a clock that had lost its time is right again, letters are not years old
    }
}

/// <summary>An address that can sign in. It has no player until it does so for the first time.</summary>
public sealed class Credentials
{
    public string Salt { get; set; } = "";
    public string Hash { get; set; } = "";
    public string PlayerKey { get; set; } = "";
}

public sealed class ServerState
{
    public Dictionary<string, Account> Accounts { get; set; } = [];

    /// <summary>Put by, for somebody to look at.</summary>
    public Dictionary<string, Account> Damaged { get; set; } = [];

    /// <summary>By address, in small letters.</summary>
    public Dictionary<string, Credentials> Emails { get; set; } = [];

    /// <summary>By the identity that the social network has given; the token lies where passwords have their hash.</summary>
    public Dictionary<string, Credentials> Socials { get; set; } = [];
}
