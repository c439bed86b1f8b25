using System;

namespace Tarnwick.Core.Login;

/// <summary>This program's version, and the oldest one that the server lets in.</summary>
public readonly record struct VersionEventArgs(Version Client, Version Server);
