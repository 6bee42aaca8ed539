/*
 * Draws the things of a stage with their shadows, and leaves that drift round the viewer.
 * ThingPainter builds the geometry of a kind when it is first wanted and keeps it, so later frames
 * only work out matrices. Shadows are drawn before the things themselves. Leaves adds up the wind
 * once, when it is made, and then derives every leaf from the time, so frames can be drawn in any
 * order.
 */
import { Batches, type TextureTable } from '#kits/films/textures.ts';
import { rand } from '#lib/gpu/chance.ts';
import type { Copies } from '#lib/gpu/copies.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { headingTo } from './cast.ts';
import { type Thing, thingMatrix } from './procession.ts';
import { bell, hornHigh, type Kind, rotor, X } from './props.ts';
import type { Stage } from './stage.ts';

/** Things that are larger than they were built. */
export const SCALE: Partial<Record<Kind, number>> = { washer: 1.12, washerBasin: 1.12, basin: 1.25 };
/**
 * Kinds named here get no entry in SHADOW, and shadows() passes over a kind without one.
 */
const airborne: readonly Kind[] = ['heli', 'heliTree', 'horn'];
/** Width and depth of a shadow; what is far up or stands on a post has none. */
export const SHADOW: Partial<Record<Kind, readonly [number, number]>> = Object.fromEntries(
  Object.entries(X)
    .filter(([kind]) => !airborne.includes(kind as Kind))
    .map(([kind, { size }]) => [kind, [size[0] * 1.16, size[2] * 1.16]]),
);

export class ThingPainter {
  private readonly r: Renderer;
  private readonly T: TextureTable;
  private readonly props = new Map<Kind, Batches>();
  private readonly blob: Mesh;
  private readonly bell: Mesh;
  private readonly rotor: Mesh;

  constructor(r: Renderer, T: TextureTable) {
    this.r = r;
    this.T = T;
    // Radius 0.5 makes the disc one unit wide, so a shadow's width and depth can serve directly as
    // its scale.
    this.blob = r.build((b) => b.disc(0.5, 18, 0xffffff));
    this.bell = r.build(bell);
    this.rotor = r.build(rotor);
  }

  /**
   * Every caller gets the same batches for a kind, so whatever is added to them afterwards shows
   * on all things of that kind.
   */
  prop(kind: Kind): Batches {
    let prop = this.props.get(kind);
    if (!prop) {
      prop = new Batches();
      X[kind].build(prop);
      this.props.set(kind, prop);
    }
    return prop;
  }

  /** A raised thing casts a larger, fainter shadow. */
  shadows({ things }: Stage): void {
    for (const { kind, p, yaw, size } of things) {
      const shadow = SHADOW[kind];
      if (!shadow) continue;
      // The same factor as in placeOf(), so that a shadow fits its thing.
      const scale = (SCALE[kind] ?? 1) * size;
      const high = Math.max(0, p[1]);
      // On the ground 0.28, two metres up 0.14, and from three metres on it stays at 0.07.
      const alpha = 0.28 * clamp(1 - high / 4, 0.25, 1);
      // Two discs, one inside the other, make the middle darker than the rim. They lie at 0.039
      // and 0.038, apart from each other and above a road at 0.02.
      for (const k of [1, 0.75]) {
        const wide = k * scale * (1 + 0.1 * high);
        const place = M4.chain(
          M4.translate(p[0], 0.035 + 0.004 * k, p[2]),
          M4.rotY(yaw),
          M4.scale(shadow[0] * wide, 1, shadow[1] * wide),
        );
        this.r.draw(this.blob, place, { flat: [0.08, 0.06, 0.05], blend: true, alpha });
      }
    }
  }

  things(stage: Stage): void {
    this.shadows(stage);
    for (const thing of stage.things) this.thing(thing, stage);
  }

  /** Where a thing is, its scale included. */
  placeOf(thing: Thing): Matrix {
    // Works on a copy, so the stage keeps the thing's own size: a washer of size 1 is placed with
    // 1.12.
    return thingMatrix({ ...thing, size: thing.size * (SCALE[thing.kind] ?? 1) });
  }

  private thing(thing: Thing, { t, camera, wind }: Stage): void {
    const { r, T } = this;
    const { kind, p } = thing;
    if (kind === 'horn') {
      // It always looks at whoever it speaks to, a little past him.
      const yaw = headingTo(p, camera.eye);
      // Turns +z to the heading [sin, 0, −cos]. Height, yaw and size of the thing itself are not
      // used for a horn.
      const place = M4.mul(M4.translate(p[0], 0, p[2]), M4.rotY(Math.PI - yaw));
      this.prop(kind).draw(r, T, place);
      const shakes = 0.02 * wind * Math.sin(t * 17);
      r.draw(this.bell, M4.chain(place, M4.translate(0, hornHigh + 0.08, 0), M4.rotY(0.42), M4.rotX(0.1 + shakes)));
      return;
    }
    const place = this.placeOf(thing);
    this.prop(kind).draw(r, T, place, kind === 'btr' ? (key) => (key ? { tint: [1.25, 1.25, 1.2] } : {}) : {});
    if (kind === 'heli' || kind === 'heliTree') {
      const speed = kind === 'heli' ? 9 : 1.1;
      // Chained to the thing's place, so the rotor moves, tilts and grows with it.
      r.draw(this.rotor, M4.chain(place, M4.translate(0, 3.42, 0.2), M4.rotY(t * speed)));
    }
  }
}

/** Leaves that the wind takes along; when it stops, they lie. */
export class Leaves {
  private readonly r: Renderer;
  private readonly copies: Copies;
  private readonly leaf: Mesh;
  /**
   * Six numbers for each leaf, drawn once; they keep its place, speed, height, spin and colour the
   * same from frame to frame.
   */
  private readonly chances: readonly (readonly number[])[];
  private readonly blown: (t: number) => number;

  constructor(r: Renderer, count: number, windAt: (t: number) => number, seconds: number) {
    this.r = r;
    this.copies = r.copies();
    this.leaf = r.build((b) =>
      b.quad([-0.045, 0, -0.03], [0.045, 0.012, -0.03], [0.045, 0, 0.03], [-0.045, 0.012, 0.03], 0xffffff),
    );
    const g = rand(77);
    this.chances = Array.from({ length: count }, () => Array.from({ length: 6 }, g));
    // How far the wind has come by each tenth of a second.
    const way = [0];
    // One step further than the film lasts, because blown() also reads the entry after the current
    // one. A steady wind of 0.5 adds 0.05 a step, so 1 after two seconds.
    for (let at = 1; at <= seconds * 10 + 1; at++) way.push(way.at(-1)! + windAt(at / 10) * 0.1);
    this.blown = (t) => {
      // Times before the start or past the end are held at the nearest entry that has a successor.
      const at = clamp(t * 10, 0, way.length - 2);
      return way[Math.floor(at)]! + (way[Math.floor(at) + 1]! - way[Math.floor(at)]!) * (at % 1);
    };
  }

  draw(t: number, [ex, , ez]: readonly number[], wind: number, options: DrawOptions = {}): void {
    const far = this.blown(t);
    const reach = 9;
    this.copies.clear();
    for (const [a, b, c, d, e, f] of this.chances as readonly [number, number, number, number, number, number][]) {
      const speed = 5 + 4 * c;
      // Moves a leaf by whole spans of 18 metres until it is within 9 of the viewer: 40 with the
      // centre at 3 becomes 40 - 36 = 4. A few leaves thus seem to be everywhere.
      const wrap = (place: number, centre: number) => place + Math.round((centre - place) / (2 * reach)) * 2 * reach;
      const x = wrap(a * 18 + far * speed * 0.42 + Math.sin(far * 2 + d * 9) * 0.5, ex!);
      const z = wrap(b * 18 + far * speed, ez!);
      const airy = clamp(wind * 1.5);
      // Without wind `airy` is 0 and every leaf lies at 0.03; from a wind of two thirds on it
      // flies at full height.
      const y = 0.03 + airy * (2.7 * d + 0.4 * Math.sin(far * 3 + e * 9) + 0.4);
      // Follows the way of the wind and not the time, so leaves stop spinning when it stops.
      const turn = far * (4 + 5 * e) + f * 6;
      const tone = 0.7 + 0.5 * f;
      this.copies.add(
        M4.chain(M4.translate(x, Math.max(0.03, y), z), M4.rotY(turn), M4.rotX(turn * 1.3 * Math.min(1, airy * 4))),
        [0.62 * tone, (0.4 + 0.14 * e) * tone, 0.2 * tone],
      );
    }
    this.r.drawMany(this.leaf, this.copies, options);
  }
}
