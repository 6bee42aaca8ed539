/*
 * Builds the geometry of one head into a skin builder shared with the body: the bare head first,
 * then hair, beard, hat and mask as the look asks for them. Much of what is worn is a shell, a
 * patch of the head's own surface sampled by angle and height and pushed outwards, so it follows
 * the shape of that particular head. The rest is made of blobs, tubes, boxes and sheets placed
 * around HC or on points of that surface. Angle 0 is the front, towards negative z, and angles
 * near plus or minus pi are the back. Paint and bone binding are state held by the builder, so
 * each must be set before the vertices it applies to.
 */
import { lerp, smooth } from '../rules/core.ts';
import type { Look, Triple3 } from '../rules/records.ts';
import { type Head, headOf, netNormals } from './character.ts';
import { faceUV, HC, hairline } from './head.ts';
import { vec } from './m4.ts';
import { FACE0, FACES } from './materials.ts';
import { blob, type SkinBuilder, tubeAlong } from './skin.ts';

/** The body that a head is set on, and its paints. */
export interface Body {
  readonly mb: SkinBuilder;
  readonly look: Look;
  /**
   * Chooses the paint for the geometry added after it, so it is called before each shape that
   * needs a different one.
   */
  use(name: string, tint: Triple3): void;
  skinMat(): void;
}

/** Somebody's head with all that grows or sits on it: hair, beard, hat, mask. */
export class HeadBuilder {
  private readonly body: Body;
  private readonly mb: SkinBuilder;
  private readonly look: Look;
  private readonly skin: Triple3;
  private readonly faceLayer: number;
  private readonly own: Head;

  constructor(body: Body, skin: Triple3, faceLayer: number) {
    this.body = body;
    this.mb = body.mb;
    this.look = body.look;
    this.skin = skin;
    this.faceLayer = faceLayer;
    this.own = headOf(body.look);
  }

  build(): void {
    // The default hair applies only when the field is undefined; an explicit 'none' leaves the
    // scalp bare.
    const { sex, hair = sex === 'f' ? 'long' : 'short', hat, beard, mask } = this.look;
    this.head();
    // A kerchief does not count as cover, so hair under it keeps its full thickness and a bun
    // still shows.
    if (hair !== 'none') this.hair(hair, !!hat && hat !== 'kerchief');
    if (beard) this.beard(beard);
    if (hat) this.hat(hat);
    if (mask) this.mask(mask);
  }

  /** Rings of the head's own surface, pushed out, between two heights that may follow an angle. */
  private shell(
    low: (ph: number) => number,
    high: (ph: number) => number,
    out: (ph: number, t: number) => number,
    from: number = -Math.PI,
    to: number = Math.PI,
    rows = 9,
  ): void {
    const { mb, own } = this;
    // The column count follows the width of the arc at 26 to the full circle: the beard's 2.9
    // radians give 12 columns.
    const around = Math.round(((to - from) / (2 * Math.PI)) * 26);
    // Face indices are offsets from this vertex count, since the builder already holds other
    // geometry.
    const start = mb.n;
    mb.bindTo('head');
    const angles = Array.from({ length: around + 1 }, (_, i) => from + ((to - from) * i) / around);
    // Rows run from low to high. Heights are capped at 0.1215, just under the head's top ring at
    // 0.1218, so every shell that reaches the crown ends there.
    const net = Array.from({ length: rows + 1 }, (_, r) =>
      angles.map((ph) => own.point(ph, Math.min(low(ph) + (high(ph) - low(ph)) * (r / rows), 0.1215))),
    );
    const normals = netNormals(net);
    for (const [r, row] of net.entries())
      for (const [i, at] of row.entries()) {
        const n = normals[r]![i]!;
        // The push is along the normal of the unpushed surface. The texture repeats four times
        // across whatever arc is given, so a narrow shell carries it more tightly than a full
        // ring.
        mb.v(vec.add(at, vec.mul(n, out(angles[i]!, r / rows))), n, [(i / around) * 4, (r / rows) * 2]);
      }
    for (let r = 0; r < rows; r++)
      for (let i = 0; i < around; i++) {
        const [a, b] = [start + r * (around + 1) + i, start + (r + 1) * (around + 1) + i];
        mb.face(a, a + 1, b + 1);
        mb.face(a, b + 1, b);
      }
  }

  private head(): void {
    const { mb, own } = this;
    // Ring heights from crown to neck, unevenly spaced: 0.016 apart between 0.09 and 0.074, but
    // only 0.0025 between -0.058 and -0.0605, where the face needs more detail.
    const heights = [
      0.1218, 0.116, 0.104, 0.09, 0.074, 0.058, 0.044, 0.033, 0.026, 0.019, 0.012, 0.005, -0.002, -0.01, -0.018, -0.025,
      -0.031, -0.037, -0.043, -0.049, -0.054, -0.058, -0.0605, -0.064, -0.069, -0.076, -0.084, -0.093, -0.101, -0.109,
      -0.1175,
    ];
    // The remainder wraps a large layer number back into the available faces. It keeps the sign of
    // a negative number, so the layer has to be zero or more.
    mb.setMat(FACE0 + (this.faceLayer % FACES));
    mb.setTint(...this.skin);
    mb.bindTo('head');
    // The front is cut finer than the back.
    const angles = Array.from({ length: 41 }, (_, i) => {
      // Runs from -1 to 1 with 0 exactly in the middle column. The power crowds columns there: the
      // first step off centre is about 0.03 radians, the last one at the back about 0.24.
      const t = i / 20 - 1;
      return Math.PI * Math.sign(t) * Math.abs(t) ** 1.55;
    });
    const start = mb.n;
    // Normals are computed with the rows going upwards, the same order shell() uses. Both arrays
    // are then reversed in place so that row r matches heights[r] again; reversing only one would
    // pair points with the wrong normals.
    const net = heights.toReversed().map((dy) => angles.map((ph) => own.point(ph, dy)));
    const normals = netNormals(net).reverse();
    net.reverse();
    for (const [r, dy] of heights.entries())
      for (const [i, ph] of angles.entries()) mb.v(net[r]![i]!, normals[r]![i]!, faceUV(ph, dy));
    for (let r = 1; r < heights.length; r++)
      for (let i = 1; i < angles.length; i++) {
        const [a, b] = [start + (r - 1) * angles.length + i, start + r * angles.length + i];
        mb.face(a - 1, a, b);
        mb.face(a - 1, b, b - 1);
      }
    // Leaves the face material before the ears are added, as they have no place in the face's
    // texture layout.
    this.body.skinMat();
    for (const s of [-1, 1]) {
      blob(mb, 'head', vec.add(HC, [s * 0.0765, -0.006, 0.012]), [0.007, 0.028, 0.016], 8, 6);
      blob(mb, 'head', vec.add(HC, [s * 0.0805, -0.002, 0.016]), [0.006, 0.022, 0.011], 7, 5);
    }
  }

  private hair(kind: string, isCovered: boolean): void {
    const { mb, look } = this;
    this.body.use('hair', look.hairCol ?? [74, 56, 42]);
    if (kind === 'oseledets') {
      const top = vec.add(HC, [0, 0.118, 0]);
      tubeAlong(
        mb,
        [
          top,
          vec.add(top, [0.03, 0.012, -0.01]),
          vec.add(HC, [0.07, 0.09, -0.03]),
          vec.add(HC, [0.084, 0.03, -0.03]),
          vec.add(HC, [0.086, -0.02, -0.026]),
        ],
        [0.02, 0.019, 0.015, 0.011, 0.004],
        { b: 'head', sides: 7 },
      );
      return;
    }
    if (kind === 'bald') {
      // The arc passes pi instead of wrapping, so the fringe goes round the back in one piece. The
      // upper limit is never below the hairline, so where the hairline is above 0.035 the strip
      // shrinks to no height rather than turning over.
      this.shell(
        (ph) => hairline('short')(ph),
        (ph) => Math.max(hairline('short')(ph), 0.035),
        () => 0.003,
        1.35,
        2 * Math.PI - 1.35,
      );
      return;
    }
    const line = hairline(kind);
    // Covered hair must stay inside the hat: 0.0025 + 0.004 * 1.12 is about 0.007, while the
    // closest crown sits 0.013 out.
    const thick = isCovered ? 0.004 : kind === 'short' ? 0.011 : 0.015;
    // Thickness grows from 0.0025 at the hairline to full over the first 22% of the height, which
    // avoids a thick step at the forehead. The 9 in the ripple has to stay a whole number, or the
    // two ends of the circle at -pi and pi would not meet.
    this.shell(
      (ph) => line(ph) - 0.002,
      () => 0.1215,
      (ph, t) => 0.0025 + thick * smooth(0, 0.22, t) * (1 + 0.12 * Math.sin(ph * 9 + t * 6)),
    );
    if (kind === 'bun' && !isCovered) blob(mb, 'head', vec.add(HC, [0, 0.06, 0.125]), [0.046, 0.042, 0.036], 12, 8);
    if (kind !== 'long') return;
    // Takes only the direction from the head and sets the distance itself, so the hanging hair
    // keeps its own outline below the skull. The fallback to 1 avoids dividing by zero on the
    // axis.
    const lock = (ph: number, y: number, out: number): Triple3 => {
      const [x, , z] = vec.sub(this.own.point(ph, -0.03), HC);
      const r = Math.hypot(x, z) || 1;
      return [(x / r) * out + HC[0], HC[1] + y, (z / r) * out + HC[2]];
    };
    const start = mb.n;
    const first = mb.idx.length;
    // The sheet starts at 1.25 radians on one side and goes round the back to the same angle on
    // the other, leaving the face open.
    const [from, around] = [1.25, 14];
    const levels = [
      [0.02, 0.088],
      [-0.04, 0.1],
      [-0.1, 0.104],
      [-0.16, 0.1],
      [-0.2, 0.088],
    ] as const;
    for (const [y, out] of levels) {
      // The lowest two levels, -0.16 and -0.2, are shared between neck and chest so that the ends
      // do not swing rigidly with the head. The binding stays changed afterwards, which is why
      // shell() and the brim bind to the head themselves.
      mb.bindTo(y < -0.12 ? 'neck' : 'head', 'chest', y < -0.12 ? 0.5 : 0);
      for (let i = 0; i <= around; i++) {
        const ph = from + ((2 * Math.PI - 2 * from) * i) / around;
        const at = lock(ph, y, out + 0.003 * Math.sin(i * 3));
        mb.v(at, vec.norm([at[0] - HC[0], 0.1, at[2] - HC[2]]), [i / 3, y * 4]);
      }
    }
    for (let r = 1; r < levels.length; r++)
      for (let i = 1; i <= around; i++) {
        const [a, b] = [start + (r - 1) * (around + 1) + i, start + r * (around + 1) + i];
        mb.face(a - 1, a, b);
        mb.face(a - 1, b, b - 1);
      }
    // The sheet has no thickness and can be seen from inside. The marks taken before it limit the
    // doubling to its own vertices and faces.
    mb.backfaces(start, first);
  }

  private beard(size: number): void {
    this.body.use('hair', this.look.hairCol ?? [74, 56, 42]);
    // Sizes below 0.5 give a moustache alone; zero never gets here, as build() skips it.
    if (size < 0.5) {
      this.moustache(1);
      return;
    }
    // The upper edge lies below the mouth at the front, at -0.069, and climbs to 0.006 towards the
    // ears.
    const edge = (ph: number) => lerp(-0.069, 0.006, smooth(0.35, 1.3, Math.abs(ph)));
    // Fullest at the bottom and thinning upwards: size 1 stands out 0.025 at the lower edge and
    // 0.004 at the upper. The last factor thins it towards the sides so that it blends into the
    // cheeks.
    this.shell(
      () => -0.1175,
      edge,
      (ph, t) => (0.004 + 0.03 * (size - 0.3) * (1 - t)) * smooth(1.5, 1.1, Math.abs(ph)),
      -1.45,
      1.45,
      7,
    );
    this.moustache(0.8);
  }

  /** Hangs on both sides of the mouth. */
  private moustache(long: number): void {
    for (const s of [-1, 1]) {
      const at = (ph: number, dy: number) =>
        vec.add(this.own.point(ph * s, dy), vec.mul(this.own.normal(ph * s, dy), 0.004));
      // Sets how far the ends droop: a length of 1 puts the tip at about -0.099, and 0.8, used
      // with a beard, at about -0.092.
      const low = -0.062 - 0.038 * (long - 0.6);
      tubeAlong(
        this.mb,
        [at(0.01, -0.0495), at(0.2, -0.052), at(0.34, -0.062), at(0.38, low - 0.01), at(0.37, low - 0.022)],
        [0.0066, 0.0072, 0.0062, 0.0045, 0.0015],
        { b: 'head', sides: 6 },
      );
    }
  }

  private hat(kind: string): void {
    const { mb, look } = this;
    const col = look.hatCol ?? [90, 84, 74];
    const flat = (y: number) => () => y;
    const crown = (low: number, out: number, name = 'cloth') => {
      this.body.use(name, col);
      this.shell(flat(low), flat(0.1215), () => out, -Math.PI, Math.PI, 7);
    };
    // Lays a strip of inner and outer vertex pairs around the head. The inner edge is only 0.008
    // off the skin, inside every crown it is used with, so no gap shows between them.
    const brim = (y: number, r: number, deep: number, name = 'cloth', front = false) => {
      this.body.use(name, vec.mul(col, 0.86));
      const start = mb.n;
      const first = mb.idx.length;
      mb.bindTo('head');
      const span = front ? 1 : Math.PI;
      for (let i = 0; i <= 20; i++) {
        const ph = -span + (2 * span * i) / 20;
        const inner = vec.add(this.own.point(ph, y), vec.mul(this.own.normal(ph, y), 0.008));
        // A front peak tapers to the sides: with r at 0.05 it reaches 0.05 in the middle and about
        // 0.0085 at either end.
        const reach = front ? r * Math.cos((ph / span) * 1.4) : r;
        const way = vec.norm([inner[0] - HC[0], 0, inner[2] - HC[2]]);
        mb.v(inner, [0, 1, 0], [i / 5, 0]);
        mb.v(vec.add(inner, vec.add(vec.mul(way, reach), [0, -deep, 0])), [0, 1, 0], [i / 5, 0.4]);
      }
      for (let i = 0; i < 20; i++) {
        // Even offsets are inner vertices and odd ones outer, so each quad takes two neighbouring
        // pairs.
        const a = start + i * 2;
        mb.face(a, a + 1, a + 3);
        mb.face(a, a + 3, a + 2);
      }
      mb.backfaces(start, first);
    };
    if (kind === 'cap') {
      crown(0.05, 0.013);
      brim(0.052, 0.05, 0.012, 'cloth', true);
    } else if (kind === 'panama') {
      crown(0.048, 0.014);
      brim(0.05, 0.045, 0.018);
    } else if (kind === 'helmet') {
      crown(0.036, 0.02, 'metalGrey');
      brim(0.04, 0.016, 0.01, 'metalGrey');
    } else if (kind === 'papaha' || kind === 'ushanka') {
      crown(0.044, kind === 'papaha' ? 0.03 : 0.022, 'fur');
      // The else after the loop belongs to this test: an ushanka gets two flaps, a papaha gets a
      // rounded top instead.
      if (kind === 'ushanka')
        // The flaps lie on the ears.
        for (const [from, to] of [
          [1.05, 2.1],
          [-2.1, -1.05],
        ] as const)
          this.shell(
            flat(-0.072),
            flat(0.05),
            (_ph, t) => 0.01 + 0.012 * Math.sin(Math.PI * (0.15 + 0.85 * t)),
            from,
            to,
            6,
          );
      else blob(mb, 'head', vec.add(HC, [0, 0.118, 0]), [0.088, 0.05, 0.098], 14, 8);
    } else if (kind === 'sailor') {
      crown(0.06, 0.016);
      for (const s of [-1, 1])
        tubeAlong(
          mb,
          [
            vec.add(HC, [s * 0.02, 0.05, 0.112]),
            vec.add(HC, [s * 0.026, -0.05, 0.126]),
            vec.add(HC, [s * 0.03, -0.11, 0.12]),
          ],
          [0.007, 0.007, 0.006],
          { b: 'head', sides: 4 },
        );
    } else if (kind === 'kerchief') {
      this.body.use('cloth', col);
      // The cloth edge crosses the forehead at 0.062 and drops to -0.07 behind the cheeks.
      const line = (ph: number) => lerp(0.062, -0.07, smooth(0.6, 1.9, Math.abs(ph)));
      this.shell(line, flat(0.1215), () => 0.017, -Math.PI, Math.PI, 8);
      const knot = vec.add(HC, [0, -0.13, -0.062]);
      for (const s of [-1, 1]) {
        const cheek = (ph: number, dy: number) =>
          vec.add(this.own.point(ph * s, dy), vec.mul(this.own.normal(ph * s, dy), 0.009));
        tubeAlong(mb, [cheek(1.5, -0.055), cheek(1.05, -0.092), knot], [0.013, 0.011, 0.008], { b: 'head', sides: 6 });
        // The loose ends follow the neck, while the bands up to the knot follow the head.
        tubeAlong(mb, [knot, vec.add(knot, [0.022 * s, -0.03, -0.012])], [0.009, 0.012], { b: 'neck', sides: 6 });
      }
    }
  }

  private mask(kind: string): void {
    const { mb, own } = this;
    const at = (ph: number, dy: number, out: number) => vec.add(own.point(ph, dy), vec.mul(own.normal(ph, dy), out));
    if (kind === 'gas') {
      this.body.use('rubber', [74, 84, 66]);
      this.shell(
        () => -0.112,
        () => 0.062,
        (ph) => 0.011 + 0.016 * Math.exp(-((ph / 0.3) ** 2)),
        -1.35,
        1.35,
        9,
      );
      for (const s of [-1, 1]) {
        this.body.use('glass', [60, 74, 80]);
        blob(mb, 'head', at(s * 0.46, 0.004, 0.006), [0.021, 0.021, 0.011], 10, 6);
      }
      this.body.use('metalGrey', [96, 104, 90]);
      const mouth = at(0, -0.06, 0.004);
      tubeAlong(
        mb,
        [mouth, vec.add(mouth, [0, -0.018, -0.028]), vec.add(mouth, [0, -0.026, -0.07])],
        [0.02, 0.022, 0.034],
        { b: 'head', sides: 12 },
      );
    } else if (kind === 'scarf') {
      this.body.use('cloth', [120, 50, 44]);
      this.shell(
        () => -0.1175,
        () => -0.018,
        (ph) => 0.011 + 0.014 * Math.exp(-((ph / 0.3) ** 2)),
        -2,
        2,
        6,
      );
    } else if (kind === 'lepestok') {
      this.body.use('cloth', [206, 204, 196]);
      this.shell(
        () => -0.098,
        () => -0.012,
        (_ph, t) => 0.008 + 0.014 * Math.sin(t * Math.PI),
        -0.62,
        0.62,
        6,
      );
    } else if (kind === 'welder') {
      this.body.use('metalGrey', [64, 66, 70]);
      mb.boneBox('head', [HC[0], HC[1] - 0.02, HC[2] - 0.125], [0.17, 0.22, 0.02]);
      this.body.use('glass', [30, 50, 40]);
      mb.boneBox('head', [HC[0], HC[1] + 0.012, HC[2] - 0.138], [0.1, 0.04, 0.006]);
    } else {
      // Every kind not matched above ends up here, so an unknown name is drawn as ordinary
      // glasses.
      const isDark = kind === 'shades';
      this.body.use(isDark ? 'rubber' : 'glass', isDark ? [26, 24, 26] : [130, 156, 168]);
      // A loupe has a single rim, yet the arms and the bridge below are still drawn on both sides.
      const sides = kind === 'loupe' ? [1] : [-1, 1];
      if (isDark || kind === 'swim')
        for (const s of sides)
          blob(mb, 'head', at(s * 0.44, 0.004, 0.013), [0.022, kind === 'swim' ? 0.026 : 0.017, 0.005], 10, 5);
      else {
        // Glasses are rims: one looks people in the eye.
        this.body.use('metalGrey', kind === 'loupe' ? [196, 160, 70] : [54, 46, 42]);
        for (const s of sides)
          tubeAlong(
            mb,
            Array.from({ length: 15 }, (_, i) => {
              // The 15th point falls on the first and closes the ring, so the tube needs no end
              // caps.
              const a = (i / 14) * 2 * Math.PI;
              return at(s * (0.44 + 0.25 * Math.cos(a)), 0.003 + 0.0185 * Math.sin(a), 0.012);
            }),
            [0.0017],
            { b: 'head', sides: 4, capA: false, capB: false },
          );
      }
      this.body.use('metalGrey', [60, 54, 50]);
      for (const s of [-1, 1])
        tubeAlong(mb, [at(s * 0.62, 0.008, 0.013), at(s * 1.1, 0.008, 0.009), at(s * 1.55, 0.006, 0.006)], [0.0025], {
          b: 'head',
          sides: 4,
        });
      // The bridge ends at 0.2 radians, just past the inner edge of a rim at 0.44 - 0.25 = 0.19,
      // so the two join.
      tubeAlong(mb, [at(-0.2, 0.01, 0.014), at(0, 0.012, 0.012), at(0.2, 0.01, 0.014)], [0.0026], {
        b: 'head',
        sides: 4,
      });
    }
  }
}
