using Fallowmere.Core;

namespace KRVBase;

/// <summary>Host of the tasks that belong to no other component.</summary>
public sealed class TaskManager : KRVSingletonBase<TaskManager>;
