import { Builder } from '#lib/gpu/builder.ts';
import { type Camera, frustum } from '#lib/gpu/camera.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import { readColour } from '#lib/gpu/colours.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import type { PointLight } from '#lib/gpu/pass.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import type { Sprites } from '#lib/gpu/sprites.ts';
import { type Effects, lightLeft } from './effects.ts';
import type { Land } from './land.ts';
import type { Gable, LevelBox } from './level-builder.ts';

interface Level {
  boxes: readonly LevelBox[];
  gables?: readonly Gable[];
  land?: Land;
}

export interface LevelLook {
  /** The picture of a texture that boxes name; it repeats. */
  texture(name: string): Texture;
  /** The ground's colour, and what lies over it; `scale` is how many metres the picture covers. */
  ground?: { colour(x: number, z: number): Colour; texture?: Texture; scale?: number };
  /** Boxes that move up and down as a whole, such as gates: drawn one by one. */
  moves?(box: LevelBox): boolean;
  /** Metres between two points of the ground, and how far it goes on beyond the bounds. */
  step?: number;
  beyond?: number;
  /** The side of the pieces that are left out together when nobody sees them. */
  piece?: number;
}

interface Piece {
  mesh: Mesh;
  texture: Texture | undefined;
  isClear: boolean;
  middle: readonly number[];
  radius: number;
}

/** Boxes and ground of a level, drawn by `lib/gpu`. `prepare` makes them, piece by piece, so that a bar can show it. */
export class LevelView {
  private readonly r: Renderer;
  private readonly level: Level;
  private readonly look: LevelLook;
  private pieces: Piece[] = [];
  private movers: { box: LevelBox; top: number; pieces: Piece[] }[] = [];

  constructor(r: Renderer, level: Level, look: LevelLook) {
    this.r = r;
    this.level = level;
    this.look = look;
  }

  *prepare(): Generator<void, void> {
    const { boxes, gables = [], land } = this.level;
    const drawn = boxes.filter(({ render }) => render);
    const moves = this.look.moves ?? (() => false);
    for (const box of drawn.filter(moves)) this.movers.push({ box, top: box.y1, pieces: this.made([box]) });
    const side = this.look.piece ?? 40;
    const groups = new Map<string, LevelBox[]>();
    for (const box of drawn) {
      if (moves(box)) continue;
      const key = `${Math.floor((box.x0 + box.x1) / 2 / side)} ${Math.floor((box.z0 + box.z1) / 2 / side)}`;
      groups.set(key, [...(groups.get(key) ?? []), box]);
    }
    for (const group of groups.values()) {
      this.pieces.push(...this.made(group));
      yield;
    }
    for (const gable of gables) this.pieces.push(this.roof(gable));
    if (!land || !this.look.ground) return;
    const { step = 2, beyond = 60 } = this.look;
    const [x0, z0, x1, z1] = land.bounds;
    const length = Math.ceil(side / step) * step;
    for (let z = z0 - beyond; z < z1 + beyond; z += length) {
      for (let x = x0 - beyond; x < x1 + beyond; x += length) {
        this.pieces.push(this.groundPiece(land, x, z, length, step));
        yield;
      }
    }
  }

  /** One piece for each texture. */
  private made(boxes: readonly LevelBox[]): Piece[] {
    const builders = new Map<string, { builder: Builder; name: string; isClear: boolean }>();
    for (const box of boxes) {
      addBox(box, (name) => {
        const key = `${name} ${box.alpha ?? false}`;
        let entry = builders.get(key);
        if (!entry) builders.set(key, (entry = { builder: new Builder(), name, isClear: box.alpha ?? false }));
        return entry.builder;
      });
    }
    const low = [0, 1, 2].map((at) => Math.min(...boxes.map((box) => [box.x0, box.y0, box.z0][at]!)));
    const high = [0, 1, 2].map((at) => Math.max(...boxes.map((box) => [box.x1, box.y1, box.z1][at]!)));
    const ball = ballOf(low, high);
    return [...builders.values()].map(({ builder, name, isClear }) => ({
      mesh: this.r.mesh(builder),
      texture: this.look.texture(name),
      isClear,
      ...ball,
    }));
  }

  private roof(gable: Gable): Piece {
    const { x0, z0, x1, z1, y, h, tex } = gable;
    const builder = new Builder();
    addGable(builder, gable);
    const ball = ballOf([x0, y, z0], [x1, y + h, z1]);
    return { mesh: this.r.mesh(builder), texture: this.look.texture(tex), isClear: false, ...ball };
  }

  private groundPiece(land: Land, left: number, near: number, length: number, step: number): Piece {
    const { colour, texture, scale = 4 } = this.look.ground!;
    const builder = new Builder();
    const count = length / step;
    let [lowest, highest] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
    for (let row = 0; row <= count; row++) {
      for (let column = 0; column <= count; column++) {
        const [x, z] = [left + column * step, near + row * step];
        const y = land.surface(x, z);
        lowest = Math.min(lowest, y);
        highest = Math.max(highest, y);
        builder.vertex([x, y, z], land.normal(x, z), readColour(colour(x, z)), x / scale, z / scale);
        if (!row || !column || land.isHole(x - step / 2, z - step / 2)) continue;
        const at = row * (count + 1) + column;
        builder.triangle(at - count - 2, at - 1, at);
        builder.triangle(at - count - 2, at, at - count - 1);
      }
    }
    const ball = ballOf([left, lowest, near], [left + length, highest, near + length]);
    return { mesh: this.r.mesh(builder), texture, isClear: false, ...ball };
  }

  /** Within a pass of the renderer. What can be seen through comes last. */
  draw(camera: Camera, aspect: number, options: DrawOptions = {}): void {
    const sees = frustum(camera, aspect);
    const show = ({ mesh, texture, isClear }: Piece, y = 0) =>
      this.r.draw(mesh, y ? M4.translate(0, y, 0) : null, { texture: texture ?? null, blend: isClear, ...options });
    const seen = this.pieces.filter(({ middle, radius }) => sees(middle, radius));
    for (const piece of seen) if (!piece.isClear) show(piece);
    for (const { box, top, pieces } of this.movers) if (!box.off) for (const piece of pieces) show(piece, box.y1 - top);
    for (const piece of seen) if (piece.isClear) show(piece);
  }

  /** When the level is left, but not the game. */
  dispose(): void {
    for (const { mesh } of [...this.pieces, ...this.movers.flatMap(({ pieces }) => pieces)]) this.r.freeMesh(mesh);
    this.pieces = [];
    this.movers = [];
  }
}

const ballOf = (low: readonly number[], high: readonly number[]) => ({
  middle: low.map((from, at) => (from + high[at]!) / 2),
  radius: Math.hypot(...low.map((from, at) => (high[at]! - from) / 2)),
});

/** Textures lie where the world is, so that they go on from box to box. */
function addBox(box: LevelBox, builderOf: (texture: string) => Builder): void {
  const { x0, y0, z0, x1, y1, z1, tex, side = tex, top, uvs = 3, tint = 0xffffff, noBottom } = box;
  const at = (along: number, up: number) => [along / uvs, up / uvs];
  const sides = builderOf(side);
  const upright = [y0, y0, y1, y1];
  for (const [ax, az, bx, bz] of [
    [x0, z1, x1, z1],
    [x1, z0, x0, z0],
    [x1, z1, x1, z0],
    [x0, z0, x0, z1],
  ] as const) {
    const [from, to] = az === bz ? (ax < bx ? [ax, bx] : [-ax, -bx]) : az < bz ? [az, bz] : [-az, -bz];
    const uv = upright.map((y, corner) => at(corner === 1 || corner === 2 ? to : from, y));
    sides.quad([ax, y0, az], [bx, y0, bz], [bx, y1, bz], [ax, y1, az], tint, uv);
  }
  const flat = (y: number, near: number, far: number) =>
    [
      [x0, y, near],
      [x1, y, near],
      [x1, y, far],
      [x0, y, far],
    ] as const;
  const lying = (corners: ReturnType<typeof flat>) => corners.map(([x, , z]) => at(x, -z));
  const above = flat(y1, z1, z0);
  builderOf(top).quad(...above, tint, lying(above));
  if (noBottom) return;
  const below = flat(y0, z0, z1);
  builderOf(tex).quad(...below, tint, lying(below));
}

/** Two slopes that hang over a little, their ridge along the longer side, and the triangles at both ends. */
function addGable(builder: Builder, { x0, z0, x1, z1, y, h }: Gable): void {
  const isAlongX = x1 - x0 >= z1 - z0;
  const [length, width] = isAlongX ? [x1 - x0, z1 - z0] : [z1 - z0, x1 - x0];
  const [half, over] = [width / 2, 0.4];
  const low = (-over * h) / half;
  const slope = Math.hypot(half + over, h - low);
  builder.push(M4.translate((x0 + x1) / 2, y, (z0 + z1) / 2), M4.rotY(isAlongX ? 0 : Math.PI / 2));
  const end = length / 2 + over;
  for (const side of [1, -1]) {
    const edge = side * (half + over);
    const uv = [
      [0, 0],
      [end * 2, 0],
      [end * 2, slope],
      [0, slope],
    ].map((pair) => pair.map((value) => value / 3));
    builder.quad(
      [-end * side, low, edge],
      [end * side, low, edge],
      [end * side, h, 0],
      [-end * side, h, 0],
      0xffffff,
      uv,
    );
    const wall = (side * length) / 2;
    builder.tri([wall, 0, half * side], [wall, 0, -half * side], [wall, h, 0], 0xffffff);
  }
  builder.pop();
}

/** Smoke and sparks in one draw. The texture is a soft spot. */
export function drawEffects(effects: Effects, sprites: Sprites, camera: Camera, texture: Texture): void {
  sprites.begin(camera);
  for (const { x, y, z, size, t, life, col, add } of effects.particles) {
    sprites.square([x, y, z], size * 2, { colour: col, alpha: col[3] * (1 - t / life), adds: add });
  }
  for (const { a, b, w, t, life, col } of effects.beams) {
    sprites.strip(a, b, w * 2, { colour: col, alpha: col[3] * (1 - t / life), adds: true });
  }
  sprites.sort().draw({ texture, mixed: true });
}

/** The lights of effects as the renderer's passes take them; `pickLights` chooses among them. */
export const pointLights = (effects: Effects): PointLight[] =>
  effects.lights.map((light) => ({
    pos: [light.x, light.y, light.z],
    color: light.col,
    k: lightLeft(light),
    radius: light.r,
  }));
