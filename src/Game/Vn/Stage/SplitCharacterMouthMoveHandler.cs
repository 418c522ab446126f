namespace Fallowmere.Vn;

/// <summary>Moves the mouth of a person who speaks, by the shapes of a voice or by itself.</summary>
public sealed class SplitCharacterMouthMoveHandler : Component
{
    const string Mouth = "Mouth";

    /// <summary>How long a shape stays when there is no voice: about as long as a syllable's half.</summary>
    const float ShapeTime = .085f;

    /// <summary>Of a voice: below the first the mouth is closed, below the other one hardly open.</summary>
    const float Silence = .12f, Murmur = .45f;

    /// <summary>Sprites by shape: closed, small, open, round.</summary>
    public List<string> normalMouthNames = [], angryMouthNames = [];

    SplitCharacter? character;
    int shape = -1;
    float shapeLeft;
    bool isSpeaking;
    float? loudness;

    SplitCharacter Character => character ??= Object.Need<SplitCharacter>();

    bool TalksAngrily => Character.CurrentExpressionSet?.TalkingMouthMode switch
    {
        TalkingMouthModes.ANGRY => true,
        TalkingMouthModes.DEFAULT => SplitCharacterController.Instance?.IsDefaultAngryMouth(Character.CurrentExpression) == true,
        _ => false,
    };

    /// <param name="index">-1 gives the expression its own mouth back, and a silence after that leaves it.</param>
    public void UpdateMouth(int index)
    {
        if (index == shape || index == 0 && shape == -1) return;
        shape = index;
        var names = TalksAngrily ? angryMouthNames : normalMouthNames;
        Character.Picture.ShowForNow(Mouth, index >= 0 && index < names.Count ? Character.Picture.Load(names[index]) : null);
    }

    public void SetSpeaking(bool speaking, float? loudness)
    {
        this.loudness = loudness;
        if (isSpeaking == speaking) return;
        isSpeaking = speaking;
        shapeLeft = 0;
        if (!speaking) UpdateMouth(-1);
    }

    protected override void Tick()
    {
        if (!isSpeaking || (shapeLeft -= Time.Delta) > 0) return;
        shapeLeft = ShapeTime;
        UpdateMouth(loudness switch
        {
            null => AnyOther(from: 0),
            < Silence => 0,
            < Murmur => 1,
            _ => AnyOther(from: 2),
        });
    }

    /// <summary>Never the same twice.</summary>
    int AnyOther(int from)
    {
        int next = Chance.Looks.Next(from, normalMouthNames.Count - 1);
        return next >= shape && shape >= from ? next + 1 : next;
    }
}
