/*
 * Supplies the option values passed to the function pointers in the other half of this class. They
 * must stay const: Load and Silence skip only literals, so a plain public static field here would
 * be looked up as a driver function.
 */
namespace Engine;

/// <summary>The numbers that OpenGL gives its options.</summary>
internal static partial class Gl
{
    public const uint Points = 0, Lines = 1, Triangles = 4, TriangleStrip = 5;
    public const uint ByteType = 0x1400, UnsignedByte = 0x1401, UnsignedInt = 0x1405, FloatType = 0x1406;

    public const uint CullFaceSwitch = 0x0B44, DepthTest = 0x0B71, StencilTest = 0x0B90, Blend = 0x0BE2, ScissorTest = 0x0C11;
    public const uint PolygonOffsetFill = 0x8037;
    public const uint Front = 0x0404, Back = 0x0405, Clockwise = 0x0900, CounterClockwise = 0x0901;
    public const uint Less = 0x0201, Equal = 0x0202, LessOrEqual = 0x0203, Greater = 0x0204, NotEqual = 0x0205, Always = 0x0207;
    public const uint Zero = 0, One = 1, SourceAlpha = 0x0302, OneMinusSourceAlpha = 0x0303;
    public const uint Keep = 0x1E00, Replace = 0x1E01;
    /// <summary>
    /// Single bits, to be joined with | for one Clear: ColorBit | DepthBit is 0x4100.
    /// </summary>
    public const uint DepthBit = 0x0100, StencilBit = 0x0400, ColorBit = 0x4000;

    /// <summary>
    /// Texture slots are numbered upwards from Texture0, so Gpu.Bind reaches slot 3 as 0x84C0 + 3 =
    /// 0x84C3.
    /// </summary>
    public const uint Texture2D = 0x0DE1, Texture0 = 0x84C0;
    public const uint MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803, CompareMode = 0x884C, CompareFunc = 0x884D;
    /// <summary>
    /// Signed, unlike the option names above, because TexParameteri takes its value as an int; the
    /// same holds for the internal formats given to TexImage2D.
    /// </summary>
    public const int Nearest = 0x2600, Linear = 0x2601, Repeat = 0x2901, ClampToEdge = 0x812F, CompareRefToTexture = 0x884E;
    public const uint Rgba = 0x1908, DepthComponent = 0x1902;
    public const int Rgba8 = 0x8058, DepthComponent24 = 0x81A6, Depth24Stencil8 = 0x88F0;

    public const uint Framebuffer = 0x8D40, ReadFramebuffer = 0x8CA8, DrawFramebuffer = 0x8CA9, Renderbuffer = 0x8D41;
    /// <summary>
    /// FramebufferComplete is an answer of CheckFramebufferStatus, not an attachment.
    /// </summary>
    public const uint ColorAttachment = 0x8CE0, DepthAttachment = 0x8D00, DepthStencilAttachment = 0x821A, FramebufferComplete = 0x8CD5;
    public const uint MaxSamples = 0x8D57;

    public const uint ArrayBuffer = 0x8892, ElementBuffer = 0x8893, UniformBuffer = 0x8A11, UniformBufferAlignment = 0x8A34,
        CopyReadBuffer = 0x8F36, CopyWriteBuffer = 0x8F37, StaticDraw = 0x88E4, StreamDraw = 0x88E0;
    public const uint VertexShader = 0x8B31, FragmentShader = 0x8B30, CompileStatus = 0x8B81, LinkStatus = 0x8B82, InfoLogLength = 0x8B84;
    /// <summary>
    /// Renderer and Version name texts for GetString; the two memory names are numbers for
    /// GetIntegerv that only some drivers know.
    /// </summary>
    public const uint Renderer = 0x1F01, Version = 0x1F02, TotalMemory = 0x9048, FreeTextureMemory = 0x87FC;
    public const uint OutOfMemory = 0x0505, ContextLost = 0x0507;
    public const uint TimeElapsed = 0x88BF, QueryResult = 0x8866, QueryResultAvailable = 0x8867;
}
