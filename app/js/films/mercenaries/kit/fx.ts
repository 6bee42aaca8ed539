// Draws the portraits of the mercenaries: the renderer's own drawing, and what lies over a picture that is half done.
//   const fx = VossikFx.create(r);
//   fx.begin(env, camera); …far things…; fx.blurBack(0.5); …near things…; fx.glow(0.2);
//   fx.ov.begin(); fx.ov.rect(0, 0, 960, 540, { texture, blend: true });
import { createOverlay, OV_H, OV_W, type Overlay } from '#kits/films/overlay.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { axesOf, cameraMatrix } from '#lib/gpu/camera.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import type { Area, Camera, DrawOptions, Lighting, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type OwnMesh, Tool } from '#lib/gpu/tool.ts';
import type { Drawer, Env, Point } from './types.ts';

/** A mesh whose vertices change each frame. */
export interface MovingMesh extends Mesh {
  /** Indices are sent once. */
  update(vertices: Float32Array<ArrayBuffer>, indices?: readonly number[]): void;
}

export function lightingOf({ key, ambTop, ambBot, fogCol, fogNear, fogFar, clear, points }: Env = {}): Lighting {
  return {
    ...(key && { sunDir: key.dir, sunColor: key.col }),
    ...(ambTop && { ambTop }),
    ...(ambBot && { ambBottom: ambBot }),
    ...(fogCol && { fogColor: fogCol }),
    ...(fogFar && { fogNear: fogNear ?? 0, fogFar }),
    ...(clear && { clear }),
    ...(points && { points: points.map(({ k = 0.35, ...point }) => ({ ...point, fall: k })) }),
  };
}

const flatVertex = `#version 300 es
in vec2 position;
out vec2 place;
void main() { place = position * 0.5 + 0.5; gl_Position = vec4(position, 0.0, 1.0); }`;
const flatFragment = (body: string) => `#version 300 es
precision highp float;
in vec2 place;
out vec4 colour;
uniform sampler2D picture, near, far;
uniform vec2 reach;
uniform vec3 nearTint, farTint;
void main() { ${body} }`;
/** Twelve places in a circle, evenly spread. */
const taps = Array.from({ length: 12 }, (_, at) => {
  const [far, turn] = [Math.sqrt((at + 0.5) / 12), at * 2.39996];
  return `texture(picture, place + reach * vec2(${(far * Math.cos(turn)).toFixed(4)}, ${(far * Math.sin(turn)).toFixed(4)})).rgb`;
});

export class Fx implements Drawer {
  readonly r: Renderer;
  readonly gl: WebGL2RenderingContext;
  /** For cards and layers over the picture, in units of 960 by 540. */
  readonly ov: Overlay;
  /** A square from 0 to 1 for `billboard` and `streak`. */
  readonly quad: Mesh;
  cam: Camera = {};
  /** Triangles since the last `begin`. */
  polys = 0;
  private vp: Matrix = M4.ident();
  private area: Area;
  /** The picture, then a half, a quarter and an eighth of its size. */
  private readonly levels: readonly Texture[];
  private readonly copy: Tool;
  private readonly soften: Tool;
  private readonly shine: Tool;
  private readonly whole: Map<Tool, OwnMesh>;

  constructor(r: Renderer) {
    this.r = r;
    this.gl = r.gl;
    this.area = this.canvasArea();
    this.ov = createOverlay(r);
    this.quad = r.mesh(new Builder().quad([0, 0, 0], [1, 0, 0], [1, 1, 0], [0, 1, 0], [1, 1, 1]));
    this.levels = [0, 1, 2, 3].map(() => r.frameTexture());
    this.copy = new Tool(r, flatVertex, flatFragment('colour = vec4(texture(picture, place).rgb, 1.0);'));
    this.soften = new Tool(r, flatVertex, flatFragment(`colour = vec4((${taps.join('\n + ')}) / 12.0, 1.0);`));
    const sum = 'texture(picture, place).rgb + nearTint * texture(near, place).rgb + farTint * texture(far, place).rgb';
    this.shine = new Tool(r, flatVertex, flatFragment(`colour = vec4(${sum}, 1.0);`));
    const corners = new Float32Array([-1, -1, 3, -1, -1, 3]);
    this.whole = new Map(
      [this.copy, this.soften, this.shine].map((tool) => [tool, tool.mesh([{ name: 'position', size: 2 }], corners)]),
    );
  }

  private canvasArea(): Area {
    const { width, height } = this.r.canvas;
    return { x: 0, y: 0, w: width, h: height };
  }

  // ── The world ──

  /** `keep` leaves the colours that are there and begins only the depth anew. */
  begin(env: Env | null | undefined, cam: Camera, rect: Area | null = null, keep = false): void {
    const { gl } = this;
    this.area = rect ?? this.canvasArea();
    this.cam = cam;
    this.vp = cameraMatrix(cam, this.area.w / this.area.h);
    if (keep) gl.stencilMask(0);
    this.r.begin(lightingOf(env ?? {}), cam, this.area, keep);
    gl.stencilMask(255);
    this.polys = 0;
  }

  draw(mesh: Mesh, matrix?: ArrayLike<number> | null, options?: DrawOptions | null): void {
    this.polys += mesh.count / 3;
    this.r.draw(mesh, matrix, options);
  }

  dyn(): MovingMesh {
    const { r, gl } = this;
    const mesh = r.movingMesh(new Builder());
    return Object.assign(mesh, {
      update(vertices: Float32Array<ArrayBuffer>, indices?: readonly number[]) {
        if (indices) {
          gl.bindVertexArray(null); // Else the indices would become those of another mesh.
          gl.bindBuffer(gl.ELEMENT_ARRAY_BUFFER, mesh.ibo);
          gl.bufferData(gl.ELEMENT_ARRAY_BUFFER, new Uint32Array(indices), gl.STATIC_DRAW);
          mesh.indexType = gl.UNSIGNED_INT;
          mesh.count = indices.length;
        }
        r.move(mesh, vertices);
      },
    });
  }

  // ── Things that face the camera ──

  /** Places `quad` with its middle at a point; `spin` turns it within the picture. */
  billboard(at: Point, size: number | Point, spin = 0): Matrix {
    const { right, up, forward } = axesOf(this.cam);
    const [sx, sy] = typeof size === 'number' ? [size, size] : (size as [number, number]);
    const [c, s] = [Math.cos(spin), Math.sin(spin)];
    const x = V3.mul(V3.add(V3.mul(right, c), V3.mul(up, s)), sx);
    const y = V3.mul(V3.sub(V3.mul(up, c), V3.mul(right, s)), sy);
    const corner = V3.sub(V3.sub(at, V3.mul(x, 0.5)), V3.mul(y, 0.5));
    return new Float32Array([...x, 0, ...y, 0, ...V3.mul(forward, -1), 0, ...corner, 1]);
  }

  /** Lays `quad` as a band from one point to another. */
  streak(a: Point, b: Point, width: number): Matrix {
    const { right, forward } = axesOf(this.cam);
    const way = V3.sub(b, a);
    const length = V3.len(way) || 1e-4;
    const along = V3.mul(way, 1 / length);
    const across = V3.cross(along, forward);
    const side = V3.len(across) < 1e-4 ? right : V3.norm(across);
    const corner = V3.sub(a, V3.mul(side, width / 2));
    return new Float32Array([
      ...V3.mul(side, width),
      0,
      ...V3.mul(along, length),
      0,
      ...V3.cross(side, along),
      0,
      ...corner,
      1,
    ]);
  }

  /** Where a point of the world lies in a frame with its origin at the top left; null behind the camera. */
  project(point: Point, width = OV_W, height = OV_H): [number, number] | null {
    const part = (row: number) => {
      const { vp } = this;
      return vp[row]! * point[0]! + vp[row + 4]! * point[1]! + vp[row + 8]! * point[2]! + vp[row + 12]!;
    };
    const w = part(3);
    if (w <= 0.01) return null;
    return [((part(0) / w) * 0.5 + 0.5) * width, (1 - ((part(1) / w) * 0.5 + 0.5)) * height];
  }

  // ── The picture so far ──

  private grab(level: number, { x, y, w, h }: Area): Texture {
    this.r.grab(this.levels[level]!, x, y, w, h);
    return this.levels[level]!;
  }
  private fill(tool: Tool, values: Parameters<Tool['draw']>[1], area: Area): void {
    tool.draw(this.whole.get(tool)!, values, { noDepth: true, inFront: true }, area);
  }
  /** Keeps the picture and smaller copies of it, made in a corner that the caller covers again. */
  private shrink(levels: number): void {
    const { area } = this;
    let picture = this.grab(0, area);
    for (let level = 1; level <= levels; level++) {
      const part = { ...area, w: Math.round(area.w / 2 ** level), h: Math.round(area.h / 2 ** level) };
      this.fill(this.copy, { picture }, part);
      picture = this.grab(level, part);
    }
  }

  /** Softens all that has been drawn; what comes later is sharp, and still hidden by what stands before it. */
  blurBack(amount: number): void {
    if (amount <= 0.004) return;
    const { area } = this;
    const radius = amount * 0.03;
    const pixels = radius * area.h;
    const level = pixels < 3 ? 0 : pixels < 8 ? 1 : 2;
    this.shrink(level);
    const reach = [(radius * area.h) / area.w, radius];
    this.fill(this.soften, { picture: this.levels[level]!, reach }, area);
  }

  /** Light spills out of the picture. A higher threshold spills less. */
  glow(amount = 0.3, threshold = 0.55): void {
    const k = amount || 0.3;
    this.shrink(3);
    const [picture, , near, far] = this.levels as [Texture, Texture, Texture, Texture];
    const nearTint = [1, 1, 1].map((one) => k * (one - 0.5 * threshold));
    const farTint = [0.5, 0.55, 0.6].map((share) => 0.8 * k * (1 - share * threshold));
    this.fill(this.shine, { picture, near, far, nearTint, farTint }, this.area);
  }
}

export const VossikFx = { create: (r: Renderer): Fx => new Fx(r) };
