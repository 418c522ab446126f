namespace KRVBase;

/// <summary>What has to be written, and what is being written. Both can hold: a change during a write is written after it.</summary>
public sealed class SaveDataVariables
{
    public bool _isDirty { get; private set; }
    public bool _isWriting { get; private set; }

    public bool ShouldWrite => _isDirty && !_isWriting;

    public bool MarkDirty() => _isDirty = true;

    public void StartWriting() => (_isDirty, _isWriting) = (false, true);

    public void EndWritting() => _isWriting = false;
}
