/*
 * Times frames with a ring of four queries, so that results can be collected later without
 * stalling. Begin and End must enclose the work in pairs; when all four are still unanswered, that
 * frame goes unmeasured.
 */
namespace Engine;

/// <summary>How long the graphics card works on a frame. It answers some frames later, and nobody waits for it.</summary>
internal sealed unsafe class GpuClock
{
    private const int Asked = 4;

    private readonly uint[] _queries = new uint[Asked];
    private int _next;
    private int _open;

    /// <summary>In milliseconds.</summary>
    public float Latest { get; private set; }

    public void Begin()
    {
        if (_queries[0] == 0)
            fixed (uint* queries = _queries) Gl.GenQueries(Asked, queries);
        Read();
        if (_open < Asked) Gl.BeginQuery(Gl.TimeElapsed, _queries[_next]);
    }

    public void End()
    {
        // Mirrors the test in Begin: _open hasn't changed since, so no query is ended that wasn't
        // begun.
        if (_open == Asked) return;
        Gl.EndQuery(Gl.TimeElapsed);
        _next = (_next + 1) % Asked;
        _open++;
    }

    private void Read()
    {
        while (_open > 0)
        {
            // Adding Asked keeps the index from going negative: _next 1 with 3 open gives (1 - 3 +
            // 4) % 4 = 2.
            var oldest = _queries[(_next - _open + Asked) % Asked];
            int ready;
            Gl.GetQueryObjectiv(oldest, Gl.QueryResultAvailable, &ready);
            if (ready == 0) return;
            ulong nanoseconds;
            Gl.GetQueryObjectui64v(oldest, Gl.QueryResult, &nanoseconds);
            Latest = nanoseconds / 1e6f;
            _open--;
        }
    }
}
