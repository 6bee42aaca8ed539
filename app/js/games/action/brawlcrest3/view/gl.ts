/*
 * Draws meshes with a single shader program and a single vertex layout on top of the shared
 * renderer. Light, fog and camera are kept as uniform values between draws, and each draw adds its
 * own state to them. A frame starts with `begin`, because `camera` takes its proportions from the
 * size set there. The surroundings and the camera must both be set before the first draw, as the
 * stored values start out empty.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { Renderer, type Texture, type TexturePainter } from '#lib/gpu/renderer.ts';
import { type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import { lookAt, perspective, type Vector } from '#lib/vector.ts';

/**
 * `light` points towards the light and may have any length. `fogR` holds two distances from the
 * camera: where the fog begins and where it hides everything.
 */
export interface Env {
  light: readonly number[];
  lightCol: readonly number[];
  sky: readonly number[];
  gnd: readonly number[];
  fog: readonly number[];
  fogR: readonly number[];
  rim?: readonly number[];
}
export interface RenderState {
  unlit?: boolean;
  nofog?: boolean;
  tex?: Texture | undefined;
  /**
   * 'add' brightens what lies behind, true mixes with it, and anything else draws without
   * blending.
   */
  blend?: 'add' | boolean;
  depthWrite?: boolean;
  depthTest?: boolean;
  cull?: boolean;
  /** Laid flat on the floor as a shadow, in the floor's own picture, which `tex` then is. */
  shadow?: boolean;
  tint?: readonly number[];
  /** Does not shine at its edges: a floor has none. */
  isMatt?: boolean;
}

/**
 * For shadows, vertices slide along the light down to the floor: with light (0.6, 0.8, 0), a point
 * 2 high moves by 0.6 / 0.8 * 2 = 1.5. The lower limit of 0.35 keeps shadows from growing
 * endlessly under a low light. A height of 0.006 lifts them just above a floor at 0, and their
 * place in the picture comes from where they land.
 */
const vertex = `#version 300 es
in vec3 pos; in vec3 nor; in vec4 col; in vec2 uv;
uniform mat4 uVP; uniform vec3 uLight; uniform float uShadow; uniform vec2 uFloor;
out vec3 vPos; out vec3 vNor; out vec4 vCol; out vec2 vUv;
void main() {
  vec3 p = pos;
  vNor = nor; vCol = col; vUv = uv;
  if (uShadow > 0.0) {
    p.xz -= uLight.xz / max(0.35, uLight.y) * max(0.0, p.y);
    p.y = 0.006;
    vNor = vec3(0.0, 1.0, 0.0);
    vCol = vec4(1.0, 1.0, 1.0, 0.0);
    vUv = p.xz * uFloor.x + uFloor.y;
  }
  vPos = p;
  gl_Position = uVP * vec4(p, 1.0);
}`;
// The fourth number of a colour is the builder's: how much it shines by itself, or, below 0, how glossy it is.
const fragment = `#version 300 es
precision highp float;
in vec3 vPos; in vec3 vNor; in vec4 vCol; in vec2 vUv;
uniform sampler2D uTex;
uniform vec3 uCam, uLight, uLightCol, uSky, uGnd, uFog, uRim, uTint; uniform vec2 uFogR;
uniform float uUnlit, uNoFog, uShadow, uFade;
out vec4 colour;
void main() {
  vec4 t = texture(uTex, vUv);
  if (t.a < 0.01) discard;
  float clear = floor(max(0.0, vCol.a) / 2.0 + 0.001) / 255.0;
  float own = vCol.a >= 0.0 ? vCol.a - floor(vCol.a / 2.0 + 0.001) * 2.0 : vCol.a;
  vec3 base = vCol.rgb * t.rgb / t.a;
  vec3 c = base;
  if (uUnlit < 0.5) {
    vec3 n = normalize(vNor);
    vec3 eye = normalize(uCam - vPos);
    float up = n.y * 0.5 + 0.5;
    float key = max(0.0, dot(n, uLight) * 0.86 + 0.14);
    vec3 light = mix(uGnd, uSky, up) + uLightCol * key * (uShadow > 0.0 ? 0.12 : 1.0);
    c = base * light;
    float edge = pow(1.0 - max(0.0, dot(n, eye)), 3.0);
    c += uRim * edge * (0.35 + 0.65 * up) * (1.0 - uShadow);
    if (own < 0.0) c += uLightCol * -own * pow(max(0.0, dot(n, normalize(uLight + eye))), 28.0);
    c = mix(c, base, clamp(own, 0.0, 1.0));
  }
  c *= uTint;
  if (uNoFog < 0.5) {
    float away = distance(uCam, vPos);
    c = mix(c, uFog, clamp((away - uFogR.x) / (uFogR.y - uFogR.x), 0.0, 1.0));
  }
  colour = vec4(c, t.a * (1.0 - clear) * uFade);
}`;

/**
 * Twelve floats per vertex, in this order, with names that must match the shader's inputs. The
 * fourth number of `col` can also carry transparency in steps of 2: 256.5 is 128 * 2 + 0.5, hence
 * 128/255 see-through and a glow of 0.5.
 */
const inputs = [
  { name: 'pos', size: 3 },
  { name: 'nor', size: 3 },
  { name: 'col', size: 4 },
  { name: 'uv', size: 2 },
] as const;
const white = [1, 1, 1];
const black = [0, 0, 0];
/** Metres that a floor's picture covers. */
export const FLOOR_TILE = 5;

/** The game's own program on the machine's renderer: one layout of vertices, a handful of values. */
export class GL {
  readonly r: Renderer;
  readonly tool: Tool;
  readonly white: Texture;
  W = 1;
  H = 1;
  view: Matrix = M4.ident();
  proj: Matrix = M4.ident();
  vp: Matrix = M4.ident();
  eye: Vector = [0, 1, 4];
  camRight: Vector = [1, 0, 0];
  camUp: Vector = [0, 1, 0];
  private values: Record<string, number | readonly number[] | Matrix> = {};

  constructor(canvas: HTMLCanvasElement, events: { onLost?(): void; onRestored?(): void } = {}) {
    this.r = new Renderer(canvas, { transparent: true, ...events });
    this.tool = new Tool(this.r, vertex, fragment);
    this.white = this.r.white;
  }

  setEnv({ light, lightCol, sky, gnd, fog, fogR, rim = [0.1, 0.1, 0.12] }: Env): void {
    // A light of length 0 would divide by zero, so it is divided by 1 and stays zero.
    const length = Math.hypot(...light) || 1;
    Object.assign(this.values, {
      uLight: light.map((part) => part / length),
      uLightCol: lightCol,
      uSky: sky,
      uGnd: gnd,
      uFog: fog,
      uFogR: fogR,
      uRim: rim,
    });
  }

  camera(eye: Vector, at: Vector, fovy: number, near = 0.1, far = 400): void {
    this.eye = eye;
    this.view = lookAt(eye, at);
    this.proj = perspective(fovy, this.W / Math.max(1, this.H), near, far);
    this.vp = M4.mul(this.proj, this.view);
    const { view } = this;
    // The rows of the view matrix, which is stored by columns, are the camera's own axes in the
    // world.
    this.camRight = [view[0]!, view[4]!, view[8]!];
    this.camUp = [view[1]!, view[5]!, view[9]!];
    this.values.uVP = this.vp;
    this.values.uCam = eye;
  }

  /** For the sky, which goes with whoever looks. */
  withMatrix(vp: Matrix, draw: () => void): void {
    // Only draws made inside the callback see the other matrix; `uCam` keeps the usual eye.
    this.values.uVP = vp;
    draw();
    this.values.uVP = this.vp;
  }

  begin(
    area?: { x: number; y: number; w: number; h: number },
    clear: readonly number[] = [0, 0, 0, 0],
    keep = false,
  ): void {
    const { canvas } = this.r;
    // An area narrower than the canvas changes the proportions too, so `camera` has to be called
    // after this.
    this.W = area?.w ?? canvas.width;
    this.H = area?.h ?? canvas.height;
    this.r.begin({ clear }, null, area, keep);
  }

  texture(width: number, paint: TexturePainter, isSmooth = true): Texture {
    return this.r.texture(width, paint, { clamp: true, mipmaps: isSmooth });
  }

  mesh(numbers: Float32Array<ArrayBuffer>, indices: Uint32Array<ArrayBuffer>): OwnMesh {
    return this.tool.mesh(inputs, numbers, indices);
  }

  /** For triangles that are other ones in each frame. */
  loose(): OwnMesh {
    // Room for three vertices to start with, and no indices: each three vertices in a row are a
    // triangle.
    return this.tool.mesh(inputs, new Float32Array(36), null);
  }

  draw(mesh: OwnMesh, state: RenderState = {}, count?: number): void {
    const { gl } = this.r;
    const { unlit, nofog, tex, blend, depthWrite, depthTest, cull, shadow, tint = white, isMatt } = state;
    // Culling is on unless `cull` is exactly false, and it is switched off again after the draw,
    // so the setting does not leak into the next one.
    if (cull === false) gl.disable(gl.CULL_FACE);
    else gl.enable(gl.CULL_FACE);
    // The stored values come first so that the state of this draw can replace them, as `isMatt`
    // does by setting the rim light to black. Without a texture the white one is used, which
    // leaves the vertex colours unchanged.
    this.tool.draw(
      mesh,
      {
        ...(this.values as Record<string, number | Matrix>),
        uTex: tex ?? this.white,
        uUnlit: unlit ? 1 : 0,
        uNoFog: nofog ? 1 : 0,
        uShadow: shadow ? 1 : 0,
        uFloor: [1 / FLOOR_TILE, 0.5],
        uTint: tint,
        uFade: 1,
        ...(isMatt && { uRim: black }),
      },
      {
        blend: blend === true,
        additive: blend === 'add',
        noDepth: depthWrite === false,
        inFront: depthTest === false,
        ...(count !== undefined && { count }),
      },
    );
    gl.disable(gl.CULL_FACE);
  }

  dispose(): void {
    // The tool was made on the renderer, so it goes first.
    this.tool.dispose();
    this.r.dispose();
  }
}
