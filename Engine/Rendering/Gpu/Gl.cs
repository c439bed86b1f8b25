/*
 * Binds the engine to the graphics driver through a table of raw function pointers, filled at run
 * time by reflection over the field names. Load must run with a current context before any pointer
 * is called, because until then they are null. It takes its lookup from FindDriver, which opens
 * the system's OpenGL library and tries exports first, then the driver's own finder. Silence later
 * points the same table at stubs, so callers run unchanged without reaching the driver. ReadText
 * and ReadMemory are small queries on top of the table.
 */
using System;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>The functions of OpenGL 3.3 that the engine calls. Each field is named as its function, without "gl".</summary>
internal static unsafe partial class Gl
{
#pragma warning disable CS0649 // Load assigns them by name
    /// <summary>
    /// The types in each pointer must match the C function exactly, with the return type last. The
    /// compiler can't check them against the driver, so a wrong one corrupts the call at run time.
    /// Renaming a field changes which function is looked up.
    /// </summary>
    public static delegate* unmanaged<uint, byte*> GetString;
    public static delegate* unmanaged<uint, int*, void> GetIntegerv;
    /// <summary>
    /// Reading an error also clears it, so whoever asks first takes it away from later callers.
    /// </summary>
    public static delegate* unmanaged<uint> GetError;
    public static delegate* unmanaged<uint, void> Enable;
    public static delegate* unmanaged<uint, void> Disable;
    public static delegate* unmanaged<uint, uint, uint, uint, void> BlendFuncSeparate;
    public static delegate* unmanaged<uint, void> DepthFunc;
    public static delegate* unmanaged<byte, void> DepthMask;
    public static delegate* unmanaged<byte, byte, byte, byte, void> ColorMask;
    public static delegate* unmanaged<uint, void> FrontFace;
    public static delegate* unmanaged<float, float, void> PolygonOffset;
    public static delegate* unmanaged<uint, int, uint, void> StencilFunc;
    public static delegate* unmanaged<uint, uint, uint, void> StencilOp;
    public static delegate* unmanaged<int, int, int, int, void> Viewport;
    public static delegate* unmanaged<float, float, float, float, void> ClearColor;
    public static delegate* unmanaged<uint, void> Clear;

    public static delegate* unmanaged<int, uint*, void> GenTextures;
    public static delegate* unmanaged<int, uint*, void> DeleteTextures;
    public static delegate* unmanaged<uint, void> ActiveTexture;
    public static delegate* unmanaged<uint, uint, void> BindTexture;
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexImage2D;
    public static delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> TexSubImage2D;
    public static delegate* unmanaged<uint, uint, int, void> TexParameteri;

    public static delegate* unmanaged<int, uint*, void> GenFramebuffers;
    public static delegate* unmanaged<int, uint*, void> DeleteFramebuffers;
    public static delegate* unmanaged<uint, uint, void> BindFramebuffer;
    public static delegate* unmanaged<uint, uint, uint, uint, int, void> FramebufferTexture2D;
    public static delegate* unmanaged<uint, uint> CheckFramebufferStatus;
    public static delegate* unmanaged<int, int, int, int, int, int, int, int, uint, uint, void> BlitFramebuffer;
    public static delegate* unmanaged<int, int, int, int, uint, uint, void*, void> ReadPixels;
    public static delegate* unmanaged<uint, void> DrawBuffer;
    public static delegate* unmanaged<uint, void> ReadBuffer;
    public static delegate* unmanaged<int, uint*, void> GenRenderbuffers;
    public static delegate* unmanaged<int, uint*, void> DeleteRenderbuffers;
    public static delegate* unmanaged<uint, uint, void> BindRenderbuffer;
    public static delegate* unmanaged<uint, int, uint, int, int, void> RenderbufferStorageMultisample;
    public static delegate* unmanaged<uint, uint, uint, uint, void> FramebufferRenderbuffer;

    public static delegate* unmanaged<int, uint*, void> GenBuffers;
    public static delegate* unmanaged<int, uint*, void> DeleteBuffers;
    public static delegate* unmanaged<uint, uint, void> BindBuffer;
    /// <summary>
    /// With null data this only reserves fresh storage of the given size, which BufferSubData then
    /// fills; the stream buffers rely on that.
    /// </summary>
    public static delegate* unmanaged<uint, nint, void*, uint, void> BufferData;
    public static delegate* unmanaged<uint, nint, nint, void*, void> BufferSubData;
    public static delegate* unmanaged<uint, uint, nint, nint, nint, void> CopyBufferSubData;
    public static delegate* unmanaged<uint, uint, uint, void> BindBufferBase;
    public static delegate* unmanaged<uint, uint, uint, nint, nint, void> BindBufferRange;
    public static delegate* unmanaged<int, uint*, void> GenVertexArrays;
    public static delegate* unmanaged<int, uint*, void> DeleteVertexArrays;
    public static delegate* unmanaged<uint, void> BindVertexArray;
    public static delegate* unmanaged<uint, void> EnableVertexAttribArray;
    /// <summary>
    /// The byte says whether whole numbers are scaled to fractions, so that 255 arrives as 1. The
    /// last argument is a byte offset into the buffer bound to ArrayBuffer at the time of the call,
    /// so that buffer must be bound first.
    /// </summary>
    public static delegate* unmanaged<uint, int, uint, byte, int, nint, void> VertexAttribPointer;
    /// <summary>
    /// Has no scaling flag because the values reach the shader as integers.
    /// </summary>
    public static delegate* unmanaged<uint, int, uint, int, nint, void> VertexAttribIPointer;
    public static delegate* unmanaged<uint, uint, void> VertexAttribDivisor;
    public static delegate* unmanaged<uint, int, int, void> DrawArrays;
    /// <summary>
    /// The nint is an offset in bytes into the bound index buffer, not an index: starting at the
    /// sixth uint means 6 * 4 = 24.
    /// </summary>
    public static delegate* unmanaged<uint, int, uint, nint, void> DrawElements;
    public static delegate* unmanaged<uint, int, uint, nint, int, void> DrawElementsInstanced;
    public static delegate* unmanaged<uint, int*, uint, nint*, int, void> MultiDrawElements;

    public static delegate* unmanaged<int, uint*, void> GenQueries;
    public static delegate* unmanaged<uint, uint, void> BeginQuery;
    public static delegate* unmanaged<uint, void> EndQuery;
    public static delegate* unmanaged<uint, uint, int*, void> GetQueryObjectiv;
    /// <summary>
    /// Times come in nanoseconds, and a signed 32-bit answer would overflow after about 2.1
    /// seconds, hence 64 bits.
    /// </summary>
    public static delegate* unmanaged<uint, uint, ulong*, void> GetQueryObjectui64v;

    public static delegate* unmanaged<uint, uint> CreateShader;
    public static delegate* unmanaged<uint, void> DeleteShader;
    public static delegate* unmanaged<uint, int, byte**, int*, void> ShaderSource;
    public static delegate* unmanaged<uint, void> CompileShader;
    public static delegate* unmanaged<uint, uint, int*, void> GetShaderiv;
    public static delegate* unmanaged<uint, int, int*, byte*, void> GetShaderInfoLog;
    public static delegate* unmanaged<uint> CreateProgram;
    public static delegate* unmanaged<uint, void> DeleteProgram;
    public static delegate* unmanaged<uint, uint, void> AttachShader;
    public static delegate* unmanaged<uint, void> LinkProgram;
    public static delegate* unmanaged<uint, uint, int*, void> GetProgramiv;
    public static delegate* unmanaged<uint, int, int*, byte*, void> GetProgramInfoLog;
    public static delegate* unmanaged<uint, void> UseProgram;
    /// <summary>
    /// Gives -1 for a name the program doesn't have; the Uniform calls silently ignore that place,
    /// which is why ShaderProgram can cache and use it unchecked.
    /// </summary>
    public static delegate* unmanaged<uint, byte*, int> GetUniformLocation;
    /// <summary>
    /// Gives uint.MaxValue, not -1 or 0, when the block is missing; 0 is a valid index.
    /// </summary>
    public static delegate* unmanaged<uint, byte*, uint> GetUniformBlockIndex;
    public static delegate* unmanaged<uint, uint, uint, void> UniformBlockBinding;
    public static delegate* unmanaged<int, int, void> Uniform1i;
    public static delegate* unmanaged<int, float, void> Uniform1f;
    public static delegate* unmanaged<int, float, float, void> Uniform2f;
    public static delegate* unmanaged<int, float, float, float, void> Uniform3f;
    public static delegate* unmanaged<int, float, float, float, float, void> Uniform4f;
    /// <summary>
    /// The byte asks for a transpose. ShaderProgram passes 0, because a row-vector matrix stored by
    /// rows has the same memory layout as the column-vector matrix stored by columns that GLSL
    /// expects.
    /// </summary>
    public static delegate* unmanaged<int, int, byte, float*, void> UniformMatrix4fv;
#pragma warning restore CS0649

    /// <summary>Finds every function; the window's context must be current.</summary>
    public static void Load()
    {
        var find = FindDriver();
        foreach (var field in typeof(Gl).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            // The constants of this class are public and static too, but literals can't be
            // assigned.
            if (field.IsLiteral) continue;
            var address = find("gl" + field.Name);
            // Stops at the first missing function, so a driver that lacks even one is refused here
            // instead of crashing on a null call in the middle of a frame.
            if (address == 0) throw new WindowException($"the graphics driver lacks gl{field.Name}");
            field.SetValue(null, address);
        }
    }

    /// <summary>Until the next <see cref="Load"/> no call reaches the driver: what a frame still costs is our own work.</summary>
    public static void Silence()
    {
        // One stub stands in for signatures of every shape: it reads no arguments and returns 0.
        // Calls that answer through a pointer therefore leave the caller's variable untouched, and
        // GetError reports no error.
        foreach (var field in typeof(Gl).GetFields(BindingFlags.Public | BindingFlags.Static))
            if (!field.IsLiteral) field.SetValue(null, (nint)(delegate* unmanaged<nint>)&DoNothing);
        // These come after the loop, which would otherwise overwrite them. An answer of 0 or an
        // unwritten status would look like failure: ShaderProgram, for one, throws unless the
        // compile and link status are nonzero.
        CheckFramebufferStatus = &AnswerComplete;
        GetShaderiv = GetProgramiv = &AnswerYes;
    }

    /// <summary>
    /// Needed to take the method's address as an unmanaged pointer; managed code can't call such a
    /// method directly.
    /// </summary>
    [UnmanagedCallersOnly]
    private static uint AnswerComplete(uint target) => FramebufferComplete;

    /// <summary>Whoever asks whether a shader was compiled.</summary>
    [UnmanagedCallersOnly]
    private static void AnswerYes(uint shader, uint question, int* answer) => *answer = 1;

    [UnmanagedCallersOnly]
    private static nint DoNothing() => 0;

    public static string ReadText(uint name) => Marshal.PtrToStringUTF8((nint)GetString(name)) ?? "";

    /// <summary>The card's own memory in megabytes, as far as its driver tells: 0 if not.</summary>
    public static int ReadMemory()
    {
        // Four numbers, because the fallback query writes four; only the first is used. A smaller
        // buffer would be overrun.
        var kilobytes = stackalloc int[4];
        GetIntegerv(TotalMemory, kilobytes);
        // The fallback reports free memory rather than the total, so the result may be lower than
        // what the card holds.
        if (kilobytes[0] == 0) GetIntegerv(FreeTextureMemory, kilobytes);
        // A driver that doesn't know one of these names raises an error; taking it here keeps it
        // from showing up in a later check.
        _ = GetError();
        // Shifting by 10 divides by 1024 and rounds down: 8388608 kilobytes give 8192.
        return kilobytes[0] >> 10;
    }

    private static Func<string, nint> FindDriver()
    {
        var (library, finder) =
            OperatingSystem.IsWindows() ? ("opengl32.dll", "wglGetProcAddress")
            : OperatingSystem.IsMacOS() ? ("/System/Library/Frameworks/OpenGL.framework/OpenGL", "")
            : ("libGL.so.1", "glXGetProcAddressARB");
        // The handle is kept by the returned function and not freed here, since the addresses
        // found through it are valid only while the library stays loaded.
        if (!NativeLibrary.TryLoad(library, out var handle))
            throw new WindowException($"{library} is missing");
        // Null on macOS, where the finder's name is empty and exports are the only source.
        var getter = finder.Length > 0 ? (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(handle, finder) : null;
        return name =>
        {
            // Windows gives the old functions only as exports, and the new ones only through its finder.
            if (NativeLibrary.TryGetExport(handle, name, out var address)) return address;
            // An address of 0 means not found, which Load turns into an exception.
            if (getter is null) return 0;
            // The finder reads a C string, and GetBytes adds no terminator of its own, so the zero
            // is appended by hand.
            fixed (byte* bytes = System.Text.Encoding.ASCII.GetBytes(name + '\0')) return getter(bytes);
        };
    }
}
