import type { Lights } from '#kits/films/lights.ts';
import type { Effects } from '#kits/films/sprites.ts';
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { Builder } from '#lib/gpu/builder.ts';
import type { Colour } from '#lib/gpu/colours.ts';
import type { Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';

/** What is drawn with. */
export interface Tools {
  r: Renderer;
  T: TextureTable;
  lights: Lights;
  fx: Effects;
  /** A thing of the place by its name. */
  draw(thing: string, place?: Matrix | null, options?: DrawOptions): void;
}

/** What a place of a clip is built of: what stands, by its surfaces, and things that move. */
export interface Built {
  build(room: Batches): void;
  things?: Readonly<Record<string, (b: Builder) => unknown>>;
}

/** Keeps what has been built; everything is made when it is first seen. */
export class Stock {
  private readonly r: Renderer;
  private readonly rooms = new Map<Built, Batches>();
  private readonly meshes = new Map<Built, Map<string, Mesh>>();

  constructor(r: Renderer) {
    this.r = r;
  }

  roomOf(place: Built): Batches {
    let room = this.rooms.get(place);
    if (!room) {
      room = new Batches();
      place.build(room);
      this.rooms.set(place, room);
    }
    return room;
  }

  meshOf(place: Built, thing: string): Mesh {
    let own = this.meshes.get(place);
    if (!own) this.meshes.set(place, (own = new Map()));
    let mesh = own.get(thing);
    if (!mesh) {
      const b = new Builder();
      const built = place.things![thing]!(b);
      own.set(thing, (mesh = this.r.mesh(built instanceof Builder ? built : b)));
    }
    return mesh;
  }

  /** `draw` for the things of a place. */
  drawer =
    (place: Built): Tools['draw'] =>
    (thing, matrix = null, options) =>
      this.r.draw(this.meshOf(place, thing), matrix, options);
}

type Point = readonly [x: number, z: number];
/** An upright wall from one point to another, seen from the side on which `from` is at the left. */
export function wall(
  b: Builder,
  [x0, z0]: Point,
  [x1, z1]: Point,
  low: number,
  high: number,
  colour: Colour = 0xffffff,
  scale = 1 / 1.3,
): void {
  const long = Math.hypot(x1 - x0, z1 - z0) * scale;
  const [v0, v1] = [low * scale, high * scale];
  b.quad([x0, low, z0], [x1, low, z1], [x1, high, z1], [x0, high, z0], colour, [
    [0, v0],
    [long, v0],
    [long, v1],
    [0, v1],
  ]);
}

/** A floor between two corners, or a ceiling. */
export function level(
  b: Builder,
  [x0, z0]: Point,
  [x1, z1]: Point,
  y: number,
  colour: Colour = 0xffffff,
  scale = 0.5,
): void {
  const uv = (x: number, z: number) => [x * scale, z * scale];
  b.quad([x0, y, z1], [x1, y, z1], [x1, y, z0], [x0, y, z0], colour, [uv(x0, z1), uv(x1, z1), uv(x1, z0), uv(x0, z0)]);
}

/** What is heard of somebody who sleeps rises in letters; `word:…` is a texture of the clip. */
export function snores(
  { T, lights, r }: Tools,
  t: number,
  [x, y, z]: readonly [number, number, number],
  word = 'z',
  size = 0.2,
): void {
  for (let letter = 0; letter < 3; letter++) {
    const life = (t * 0.4 + letter / 3) % 1;
    const at = [x + size * (0.7 * life + 0.25 * Math.sin(life * 9 + letter)), y + size * 2.4 * life, z];
    r.draw(lights.plate, lights.facing(at, size * (0.5 + 0.6 * life)), {
      texture: T.get(`word:${word}`),
      blend: true,
      glows: true,
      noFog: true,
      alpha: Math.sin(Math.PI * life) ** 0.6,
    });
  }
}
