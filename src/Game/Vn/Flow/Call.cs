namespace Plotwick;

/// <summary>Goes on in another block; the calling one ends.</summary>
public sealed class Call(Block targetBlock) : Command
{
    public Block TargetBlock => targetBlock;

    public override void OnEnter()
    {
        if (targetBlock == ParentBlock) Continue(0);
        else ParentBlock.GoTo(targetBlock);
    }

    public override IEnumerable<Block> GetConnectedBlocks() => [targetBlock];
    public override string GetSummary() => "-> " + targetBlock.BlockName;
}
