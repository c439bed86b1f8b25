using System;
using System.Collections.Generic;
using System.Numerics;

namespace Engine;

/// <summary>The fields of a &lt;Row&gt;, which places copies of templates along a line. The x axis of each copy follows the line.</summary>
internal sealed class Row
{
    /// <summary>Several take turns.</summary>
    [Authored] public string[] Templates { get; set; } = [];

    /// <summary>The ends of the line and the corners between them.</summary>
    [Authored] public Vector3[] Along { get; set; } = [];

    /// <summary>How long one copy is. They lie end to end, a little stretched if they wouldn't come out even.</summary>
    [Authored] public float Piece { get; set; }

    /// <summary>In place of pieces: about this far apart, with one at each end and corner.</summary>
    [Authored] public float Every { get; set; }

    /// <summary>Degrees that each copy is turned by.</summary>
    [Authored] public float Turn { get; set; }

    /// <summary>How many metres a copy may stray; it is then also turned and sized by chance, the same way each time.</summary>
    [Authored] public float Scatter { get; set; }

    /// <summary>None when the row can be laid out.</summary>
    public string? Problem =>
        Templates.Length == 0 ? "needs templates"
        : Along.Length < 2 ? "needs two places or more to run along"
        : Piece > 0 == Every > 0 ? "needs either piece or every, in metres" : null;

    public IEnumerable<(string Template, Vector3 Position, float Heading, Vector3 Scale)> Copies()
    {
        var chance = new Random((int)(Along[0].X * 31 + Along[0].Z * 977));
        var number = 0;
        for (var leg = 1; leg < Along.Length; leg++)
        {
            var (from, way) = (Along[leg - 1], Along[leg] - Along[leg - 1]);
            var heading = MathF.Atan2(-way.Z, way.X) * Rotations.ToDegrees + Turn;
            var steps = Math.Max((int)MathF.Round(way.Length() / MathF.Max(Piece, Every)), 1);
            var count = Every > 0 && leg == Along.Length - 1 ? steps + 1 : steps;
            var scale = Piece > 0 ? new Vector3(way.Length() / steps / Piece, 1, 1) : Vector3.One;
            for (var i = 0; i < count; i++)
            {
                var (template, place) = (Templates[number++ % Templates.Length], from + way * ((Piece > 0 ? i + 0.5f : i) / steps));
                yield return Scatter > 0
                    ? (template, place + new Vector3(Stray(Scatter), 0, Stray(Scatter)), Stray(180), scale * (1 + Stray(0.15f)))
                    : (template, place, heading, scale);
            }
        }

        float Stray(float most) => (chance.NextSingle() * 2 - 1) * most;
    }
}
