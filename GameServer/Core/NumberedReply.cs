namespace GameServer.Core;

/// <summary>A reply and the number of changes that it knows of. One that is repeated may know of none that came since, so it has 0.</summary>
internal readonly record struct NumberedReply(byte[] Json, long Number);
