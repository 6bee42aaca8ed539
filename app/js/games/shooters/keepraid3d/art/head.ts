/*
 * Builds the head of a figure from overlapping ellipsoids, boxes and capsules, gathered in one
 * Sculptor while the constructor runs. Positions are written for a head at the origin that looks
 * along −y; one closure scales, turns and moves them into the figure. Ellipsoids and boxes also
 * need that turn as a list of angles, so closure and angles are handed on together to the steps
 * for mouth, hair and headgear. Those steps read the spec and pose from the instance, which must
 * therefore be stored first.
 */
import { hex, shade } from '#lib/pixels.ts';
import type { FigureSpec, Pose } from './figures.ts';
import type { Material, Vector } from './model.ts';
import { Sculptor } from './sculptor.ts';

/** Heads are a little too large, so that faces can be read from afar. */
const HEAD = 1.18;
/**
 * For radii and half extents only. Positions get the same factor inside `at`, so a position
 * wrapped in this as well would be scaled twice.
 */
const larger = ([x, y, z]: Vector): Vector => [x * HEAD, y * HEAD, z * HEAD];
type Place = (x: number, y: number, z: number) => Vector;

const eyeWhite = hex('#f4f0e4');
const dark = hex('#181014');

/** A head, built around its own centre and then turned. */
export class Head {
  readonly parts = new Sculptor();
  readonly centre: Vector;
  private readonly spec: FigureSpec;
  private readonly pose: Pose;

  constructor(spec: FigureSpec, pose: Pose, [cx, cy, cz]: Vector, neck: Vector) {
    this.spec = spec;
    this.pose = pose;
    const yaw = pose.headYaw ?? 0;
    const pitch = pose.headPitch ?? 0;
    // Pitch comes first, about the x axis, then yaw about the z axis, and the centre last. A
    // positive pitch lowers the face: at 0.2 a point with y = −5 and z = 0 gets up = 1.18 · −5 ·
    // 0.199 ≈ −1.17.
    const at: Place = (x, y, z) => {
      const forward = HEAD * (y * Math.cos(pitch) - z * Math.sin(pitch));
      const up = HEAD * (y * Math.sin(pitch) + z * Math.cos(pitch));
      const aside = HEAD * x;
      return [
        cx + aside * Math.cos(yaw) - forward * Math.sin(yaw),
        cy + aside * Math.sin(yaw) + forward * Math.cos(yaw),
        cz + up,
      ];
    };
    const [skin, shadow] = this.parts.cloth(spec.skin);
    // Must describe the same rotation as `at`, in the x, y, z order of `euler`; otherwise the
    // parts would move with the head but face another way.
    const turn = [pitch, 0, yaw];
    // `neck` is already a point of the figure, so it does not go through `at`.
    this.parts.cap(neck, at(0, 0.6, -3), 2.5, skin, 2.5, shadow);
    this.parts.ell(at(0, 0, 0), larger([4.5, 4.9, 5.5]), skin, shadow, turn);
    this.parts.ell(at(0, -1.3, -3.2), larger([3.1, 3.4, 2.6]), skin, shadow, turn);
    this.parts.ell(at(0, -5.1, -0.7), larger([0.95, 1.3, 1.5]), skin, shadow, turn);
    for (const side of [-1, 1]) {
      this.parts.ell(at(side * 4.5, 0.3, -0.3), larger([0.8, 1.2, 1.6]), skin, shadow, turn);
      if (!spec.glasses) {
        this.parts.ell(at(side * 1.9, -4.15, 0.8), larger([1.15, 0.8, 0.85]), eyeWhite, eyeWhite, turn);
        // Before scaling, this reaches y = −5.25 and the white only −4.95, so it stands out in
        // front instead of vanishing inside.
        this.parts.ell(
          at(side * 1.8, -4.75, 0.7),
          larger([0.62, 0.5, 0.68]),
          hex(spec.eyes ?? '#182038'),
          undefined,
          turn,
        );
      } else {
        this.parts.ell(
          at(side * 2, -4.6, 0.6),
          larger([1.7, 0.6, 1.5]),
          { c: hex('#b8e4ec'), shine: 0.9 },
          undefined,
          turn,
        );
      }
      // Mirrored by `side`, so a positive frown lowers the inner ends of both brows. Zero gives
      // level brows; 0.12 stands in only for a missing value.
      const brow = [pitch, -side * (spec.frown ?? 0.12), yaw];
      this.parts.box(
        at(side * 1.9, -4.75, 2.1),
        larger([1.35, 0.4, 0.36]),
        hex(spec.hair ?? '#2c1c10'),
        undefined,
        brow,
      );
    }
    this.mouth(at, turn);
    this.hair(at, turn);
    this.headgear(at, turn);
    this.centre = [cx, cy, cz];
  }

  private mouth(at: Place, turn: number[]): void {
    const { spec, pose } = this;
    if (pose.mouthOpen) this.parts.ell(at(0, -4.3, -3.4), larger([1.5, 0.8, 1.3]), hex('#48100c'), undefined, turn);
    else this.parts.box(at(0, -4.5, -3.4), larger([1.3, 0.5, 0.28]), hex('#7c3428'), undefined, turn);
    if (spec.moustache) this.parts.box(at(0, -4.7, -2.5), larger([2, 0.7, 0.5]), hex(spec.moustache), undefined, turn);
    if (spec.beard) {
      const colour = hex(spec.beard);
      this.parts.ell(at(0, -2, -5), larger([3.7, 3.1, 3]), colour, shade(colour, 0.6), turn);
      // Drawn once more with its front at y = −5.4, because the beard bulges out to −5.1 and the
      // first one ends at −5.
      if (!pose.mouthOpen) this.parts.box(at(0, -4.9, -3.6), larger([1.2, 0.5, 0.3]), hex('#7c3428'), undefined, turn);
    }
  }

  private hair(at: Place, turn: number[]): void {
    const { spec } = this;
    if (!spec.hair) return;
    const colour = hex(spec.hair);
    const shadow = shade(colour, 0.55);
    this.parts.ell(at(0, 1, 1.6), larger([4.9, 4.8, 4.7]), colour, shadow, turn);
    if (!spec.longHair) return;
    for (const side of [-1, 1]) this.parts.cap(at(side * 3.6, 1.8, 1), at(side * 4.6, 2.6, -9), 2, colour, 1.6, shadow);
    this.parts.cap(at(0, 3.6, 1), at(0, 4.6, -10), 3, colour, 2.2, shadow);
  }

  private headgear(at: Place, turn: number[]): void {
    const { spec } = this;
    // A hat without a colour of its own takes that of the coat. The crown uses neither, and
    // without headgear nothing is added.
    const colour = hex(spec.hat ?? spec.coat);
    const shadow = shade(colour, 0.5);
    if (spec.headgear === 'helmet') {
      this.parts.ell(at(0, 0.4, 2.9), larger([5.6, 5.8, 4.6]), { c: colour, shine: 0.5 }, shadow, turn);
      this.parts.ell(at(0, 0.2, 2), larger([6.1, 6.5, 1.3]), { c: colour, shine: 0.3 }, shadow, turn);
      this.parts.ell(at(0, -5.2, 4.4), larger([1, 0.9, 1.2]), hex(spec.trim), undefined, turn);
    } else if (spec.headgear === 'cap') {
      this.parts.ell(at(0, 0.3, 3.4), larger([5, 5.3, 1.8]), shade(colour, 0.55), undefined, turn);
      this.parts.ell(at(0, 0.4, 5.9), larger([6.3, 6.3, 2]), colour, shadow, turn);
      this.parts.ell(at(0, -4.4, 2.8), larger([3.9, 2.5, 0.7]), { c: dark, shine: 0.5 }, undefined, turn);
      this.parts.ell(at(0, -5.4, 5), larger([1.1, 0.8, 1.1]), { c: hex('#e0c060'), shine: 0.6 }, undefined, turn);
    } else if (spec.headgear === 'hood') {
      this.parts.ell(at(0, 1.6, 1.4), larger([5.7, 5.1, 6.4]), colour, shadow, turn);
      this.parts.cap(at(0, 2.6, 4), at(0, 5, 7), 2.8, colour, 1.2, shadow);
    } else if (spec.headgear === 'crown') {
      const gold: Material = { c: hex('#f0c040'), shine: 0.7 };
      this.parts.ell(at(0, 0.2, 4), larger([5.2, 5.4, 1.4]), gold, hex('#a06810'), turn);
      // Five points at the front and sides, none at the back. They lean outwards by a tenth: the
      // front one runs from y = −4.8 to −5.28.
      for (const [x, y] of [
        [0, -4.8],
        [-3.4, -3.4],
        [3.4, -3.4],
        [-4.8, 0],
        [4.8, 0],
      ] as const) {
        this.parts.cap(at(x, y, 4.4), at(x * 1.1, y * 1.1, 7.6), 0.9, gold, 0.4);
      }
    }
  }
}
