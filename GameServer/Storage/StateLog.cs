using System;
using System.Buffers.Binary;
using System.IO;

namespace GameServer.Storage;

/// <summary>
/// Checks the log that SQLite keeps beside a state file. SQLite itself takes the first part that it can't read for the end,
/// and says nothing of what comes after it.
/// </summary>
internal static class StateLog
{
    private const int HeaderSize = 32;
    private const int FrameHeaderSize = 24;

    /// <summary>Besides the order of its bytes, all logs start alike.</summary>
    private const uint Magic = 0x377f0682;

    public static string PathOf(string stateFile) => stateFile + "-wal";

    /// <summary>
    /// True if something was committed after an entry that can't be read. What a save leaves that failed or was cut off doesn't
    /// count: nobody had an answer to it.
    /// </summary>
    public static bool IsDamaged(string stateFile)
    {
        var path = PathOf(stateFile);
        if (!File.Exists(path)) return false;
        using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete, 1 << 16);
        var header = new byte[HeaderSize];
        if (file.ReadAtLeast(header, HeaderSize, false) < HeaderSize) return false;
        var magic = BinaryPrimitives.ReadUInt32BigEndian(header);
        var sum = new Sum((magic & 1) == 1);
        sum.Add(header.AsSpan(0, 24));
        if ((magic & ~1u) != Magic || !sum.Matches(header.AsSpan(24))) return true;

        var salt = header.AsSpan(16, 8);
        var frame = new byte[FrameHeaderSize + BinaryPrimitives.ReadUInt32BigEndian(header.AsSpan(8))];
        for (var readable = true; file.ReadAtLeast(frame, frame.Length, false) == frame.Length;)
        {
            sum.Add(frame.AsSpan(0, 8));
            sum.Add(frame.AsSpan(FrameHeaderSize));
            // Entries with another salt are older than the log's last restart.
            var sound = frame.AsSpan(8, 8).SequenceEqual(salt) && sum.Matches(frame.AsSpan(16));
            var committed = BinaryPrimitives.ReadUInt32BigEndian(frame.AsSpan(4)) != 0;
            if (sound && committed && !readable) return true;
            readable &= sound;
            sum.GoOnFrom(frame.AsSpan(16));
        }
        return false;
    }

    /// <summary>The running checksum of SQLite's log.</summary>
    private struct Sum(bool bigEndian)
    {
        private uint _first;
        private uint _second;

        public void Add(ReadOnlySpan<byte> bytes)
        {
            for (; bytes.Length >= 8; bytes = bytes[8..])
            {
                _first += Read(bytes) + _second;
                _second += Read(bytes[4..]) + _first;
            }
        }

        public void GoOnFrom(ReadOnlySpan<byte> stored) =>
            (_first, _second) = (BinaryPrimitives.ReadUInt32BigEndian(stored), BinaryPrimitives.ReadUInt32BigEndian(stored[4..]));

        public readonly bool Matches(ReadOnlySpan<byte> expected) =>
            BinaryPrimitives.ReadUInt32BigEndian(expected) == _first && BinaryPrimitives.ReadUInt32BigEndian(expected[4..]) == _second;

        private readonly uint Read(ReadOnlySpan<byte> bytes) =>
            bigEndian ? BinaryPrimitives.ReadUInt32BigEndian(bytes) : BinaryPrimitives.ReadUInt32LittleEndian(bytes);
    }
}
