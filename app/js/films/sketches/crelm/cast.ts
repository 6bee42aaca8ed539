// Bodies lofted from rings, dressed by an outfit, under a sculpted head; and how a shot's pose becomes one of the rig.
import { clamp } from '#kits/films/frame.ts';
import { buildHand } from '#kits/films/hands.ts';
import { K } from '#kits/films/kit.ts';
import {
  type EyeName,
  eyeRegion,
  eyeStates,
  eyesInTheDark,
  eyesPainter,
  facePainter,
} from '#kits/films/portrait/face.ts';
import {
  buildEars,
  buildHair,
  buildLenses,
  buildMask,
  buildMouth,
  buildPatch,
  buildRims,
} from '#kits/films/portrait/parts.ts';
import { buildHeadMesh } from '#kits/films/portrait/shape.ts';
import { basisM, boneM, loft, type Pose, type Solved, solve as solveRig } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { type Colour, readColour } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { BODIES, type Body, HEADS, LOOKS, type Look, type LookId, type Outfit, type Ring } from './people.ts';
import { tone } from './props.ts';

export type Side = 'L' | 'R';
export type Grip = 'open' | 'fist' | 'claw' | 'pinch' | 'flat' | 'relax' | 'point';
/** Sixteen turns and places at most; what a shot leaves out stays at rest. */
export interface ShotPose extends Omit<Pose, 'fwd' | 'up' | 'p'> {
  gL?: Grip;
  gR?: Grip;
}

const white = [1, 1, 1, 0];

// ── Torso ──

/** The section of a torso at a height; beyond its ends the last one holds. */
export function surfaceAt(rings: readonly Ring[], y: number): { rx: number; rz: number; cz: number } {
  const upper = rings.findIndex((ring, at) => at > 0 && y <= ring[0]);
  if (upper < 0) {
    const [, rx, rz, cz] = rings.at(-1)!;
    return { rx, rz, cz };
  }
  const [low, high] = [rings[upper - 1]!, rings[upper]!];
  const k = clamp((y - low[0]) / (high[0] - low[0]));
  const part = (at: 1 | 2 | 3) => low[at] + (high[at] - low[at]) * k;
  return { rx: part(1), rz: part(2), cz: part(3) };
}

const onTorso = (rings: readonly Ring[], angle: number, y: number, lift = 0): V => {
  const { rx, rz, cz } = surfaceAt(rings, y);
  return [(rx + lift) * Math.sin(angle), y, cz + (rz + lift) * Math.cos(angle)];
};

/** Cloth that lies on a torso between two heights and two angles, which may change with the height. */
function band(
  b: Builder,
  rings: readonly Ring[],
  [y0, y1]: readonly [number, number],
  angles: (y: number) => readonly [number, number],
  lift: number,
  [rows, columns]: readonly [number, number],
  colour: Colour,
): void {
  const paint = readColour(colour);
  b.grid(columns, rows, (u, v) => {
    const y = y0 + (y1 - y0) * v;
    const [from, to] = angles(y);
    const angle = from + (to - from) * u;
    const { rx, rz } = surfaceAt(rings, y);
    return b.vertex(onTorso(rings, angle, y, lift), [Math.sin(angle) / rx, 0.1, Math.cos(angle) / rz], paint, u, v);
  });
}

export function buildTie(b: Builder, { rings }: Body, { tie, tieKnot, tieTex }: Outfit): void {
  if (tie === undefined) return;
  const top = rings.at(-3)![0] + 0.03;
  const half = (y: number): readonly [number, number] => {
    const angle = (0.016 + 0.02 * clamp((top - y) / 0.36)) / surfaceAt(rings, y).rx;
    return [-angle, angle];
  };
  band(b, rings, [top - 0.36, top - 0.012], half, 0.022, [7, 2], tieTex ? white : tie);
  const [x, y, z] = onTorso(rings, 0, top - 0.002, 0.026);
  b.at(x, y, z, () =>
    b.prism(6, 0.016, 0.008, -0.012, 0.011, 0.006, 0.012, tieKnot ?? tie, { capTop: false, flat: false }),
  );
}

/** The torso with shirt, jacket and lapels, up to the collar. */
function buildTorso(b: Builder, { rings, k, D }: Body, outfit: Outfit): void {
  const { skin, shirt, jacket, apron, hood, short } = outfit;
  const cloth = jacket ?? shirt;
  const skinFrom = rings.length - 2;
  loft(
    b,
    rings.slice(0, -1).map(([y, rx, rz, cz]) => ({ y, rx, rz, cz, col: cloth })),
    24,
    { capBottom: true },
  );
  // Round shoulders, under which a raised arm ends.
  for (const s of [-1, 1])
    b.at(s * (D.shX - 0.012), D.shY ?? 0.165, 0, () =>
      b.ellipsoid(0.066 * k, 0.062 * k, 0.07 * k, 12, 8, outfit.sleeve ?? cloth),
    );
  const neck = rings[skinFrom]!;
  loft(
    b,
    [
      { y: 0.18, rx: 0.053, rz: 0.055, cz: -0.006, col: skin },
      { y: neck[0] + 0.09, rx: 0.05, rz: 0.054, cz: 0.002, col: skin },
    ],
    16,
  );
  const top = rings.at(-2)![0];
  if (jacket !== undefined) {
    // The jacket is open down to its button: the shirt shows between the lapels.
    const open = (y: number) => 0.04 + 0.62 * clamp((y + 0.06) / 0.27) ** 1.1;
    band(b, rings, [-0.06, top], (y) => [-open(y), open(y)], 0.004, [9, 8], shirt);
    for (const s of [-1, 1]) {
      const lapel = (y: number): readonly [number, number] => {
        const wide = 0.05 + 0.3 * clamp((y + 0.06) / 0.12) * clamp((top - y) / 0.07 + 0.35);
        const [from, to] = [s * open(y), s * (open(y) + wide)];
        return s > 0 ? [from, to] : [to, from];
      };
      band(b, rings, [-0.06, top], lapel, 0.009, [9, 3], tone(jacket, 0.86));
    }
    b.push(M4.translate(...onTorso(rings, 0, -0.08, 0.006)));
    b.ellipsoid(0.008, 0.008, 0.004, 8, 4, tone(jacket, 0.55));
    b.pop();
  }
  if (!short || apron !== undefined) {
    // A collar that stands up and folds over.
    for (const s of [-1, 1]) {
      const wing = [
        [0.006 * s, top - 0.012, 0.078],
        [0.052 * s, top - 0.022, 0.07],
        [0.062 * s, top + 0.02, 0.03],
        [0.012 * s, top + 0.016, 0.064],
      ];
      b.quad(...((s > 0 ? wing : [wing[1], wing[0], wing[3], wing[2]]) as [V, V, V, V]), tone(shirt, 1.04));
    }
    loft(
      b,
      [
        { y: top - 0.016, rx: 0.074, rz: 0.07, cz: -0.004, col: shirt },
        { y: top + 0.024, rx: 0.063, rz: 0.064, cz: -0.002, col: shirt },
      ],
      16,
    );
  }
  if (hood !== undefined) {
    b.push(M4.translate(0, 0.19, -0.085), M4.rotX(0.5));
    b.ellipsoid(0.125, 0.06, 0.06, 14, 8, hood);
    b.pop();
    const ring = Array.from({ length: 15 }, (_, at) => {
      const a = -2.1 + (4.2 * at) / 14 + Math.PI;
      return [0.1 * Math.sin(a), 0.2 + 0.012 * Math.cos(a), 0.085 * Math.cos(a)];
    });
    K.tube(b, ring, Array(15).fill(0.022), 7, hood);
    for (const s of [-1, 1])
      K.tube(
        b,
        [
          [0.035 * s, 0.19, 0.085],
          [0.04 * s, 0.08, 0.142],
        ],
        [0.003, 0.003],
        4,
        0xf4ecd8,
      );
  }
  if (apron !== undefined) {
    band(
      b,
      rings,
      [-0.27, 0.1],
      (y) => [-0.95 + 0.5 * clamp(y / 0.1), 0.95 - 0.5 * clamp(y / 0.1)],
      0.01,
      [8, 10],
      apron,
    );
    for (const s of [-1, 1])
      band(
        b,
        rings,
        [0.09, 0.225],
        (y) => [s * (0.42 + 1.5 * (y - 0.09)), s * (0.42 + 1.5 * (y - 0.09)) + 0.1],
        0.012,
        [5, 1],
        apron,
      );
  }
}

export function buildPelvis(b: Builder, { k }: Body, outfit: Outfit): void {
  const { pants, jacket, long, untucked, shirt, belt } = outfit;
  const hips = jacket !== undefined && long ? jacket : untucked ? shirt : pants;
  const ring = (y: number, rx: number, rz: number, cz: number, col: Colour) => ({ y, rx: rx * k, rz: rz * k, cz, col });
  const rings = [
    ring(-0.17, 0.15, 0.12, -0.01, pants),
    ring(-0.09, 0.19, 0.15, -0.01, pants),
    ring(0.02, 0.2, 0.16, 0, hips),
    ring(0.09, 0.2, 0.16, 0.01, hips),
  ];
  loft(b, rings, 14, { capTop: true, capBottom: true });
  if (belt !== undefined) loft(b, [ring(-0.012, 0.202, 0.162, 0, belt), ring(0.012, 0.202, 0.162, 0, belt)], 14);
  // The skirts of a jacket hang over the trousers.
  if (hips !== pants) loft(b, [ring(-0.13, 0.214, 0.178, 0, hips), ring(0.05, 0.205, 0.168, 0.006, hips)], 18);
}

// ── Arms and legs; each hangs down from its joint ──

const sleeveOf = ({ sleeve, jacket, shirt }: Outfit): Colour => sleeve ?? jacket ?? shirt;

export function buildUpper(b: Builder, { k, D }: Body, outfit: Outfit): void {
  const cloth = sleeveOf(outfit);
  const ring = (y: number, rx: number, rz: number, col: Colour) => ({ y, rx: rx * k, rz: rz * k, col });
  b.at(0, -0.025, 0, () => b.ellipsoid(0.06 * k, 0.062 * k, 0.064 * k, 9, 6, cloth));
  if (outfit.short) {
    loft(b, [ring(-0.16, 0.062, 0.064, cloth), ring(-0.08, 0.07, 0.072, cloth), ring(0.03, 0.078, 0.08, cloth)], 10);
    loft(b, [ring(-D.upper - 0.01, 0.047, 0.05, outfit.skin), ring(-0.15, 0.054, 0.056, outfit.skin)], 10, {
      capBottom: true,
    });
    return;
  }
  const rings = [
    ring(-D.upper - 0.01, 0.05, 0.052, cloth),
    ring(-0.18, 0.058, 0.06, cloth),
    ring(-0.04, 0.066, 0.068, cloth),
    ring(0.02, 0.062, 0.064, cloth),
  ];
  loft(b, rings, 10, { capBottom: true });
}

export function buildFore(b: Builder, { k, D }: Body, outfit: Outfit): void {
  const { short, jacket, noCuff, shirt, watch, skin } = outfit;
  const colour = short ? skin : sleeveOf(outfit);
  const ring = (y: number, rx: number, rz: number, col: Colour) => ({ y, rx: rx * k, rz: rz * k, col });
  b.ellipsoid(0.056 * k, 0.056 * k, 0.056 * k, 8, 5, colour);
  loft(
    b,
    [ring(-D.fore + 0.005, 0.038, 0.042, colour), ring(-0.16, 0.05, 0.053, colour), ring(0, 0.055, 0.057, colour)],
    10,
    { capBottom: true },
  );
  const hoop = (y: number, low: number, high: number, rx: number, rz: number, col: Colour) =>
    b.at(0, y, 0, () => b.prism(10, rx * k, rz * k, low, rx * k, rz * k, high, col, { flat: false }));
  if (!short)
    hoop(-D.fore + 0.022, -0.02, 0.016, 0.042, 0.045, jacket !== undefined && !noCuff ? shirt : tone(colour, 0.85));
  if (watch !== undefined) hoop(-D.fore + 0.03, -0.01, 0.01, 0.04, 0.043, watch);
}

/** One finger; a positive curl takes it towards +x. */
export function finger(b: Builder, base: V, curl: number, len: number, rad: number, sk: Colour, spread: number): V[] {
  let d = V3.norm([0, -1, spread]);
  const points = [base];
  [0.46, 0.31, 0.23].forEach((share, joint) => {
    const a = curl * (joint === 0 ? 0.6 : 0.8);
    const [s, c] = [Math.sin(a), Math.cos(a)];
    d = V3.norm([d[0] * c + s * Math.abs(d[1]), d[1] * c - s * Math.max(0, d[0]) * 0.3, d[2]]);
    points.push(V3.add(points.at(-1)!, V3.mul(d, len * share)));
  });
  K.tube(b, points, [rad, 0.95 * rad, 0.88 * rad, 0.78 * rad], 6, sk);
  points.slice(1).forEach((point, at) => {
    const radius = rad * (at === 2 ? 0.78 : 1.02);
    b.at(...point, () => b.ellipsoid(radius, radius, radius, 6, 4, sk));
  });
  return points;
}

/** Curls of the fingers and the thumb, and how far they are apart. */
const grips: Partial<Record<Grip, readonly [curls: readonly number[], thumb: number, apart: number]>> = {
  relax: [[0.5, 0.55, 0.6, 0.65], 0.4, 0.05],
  open: [[0.1, 0.06, 0.08, 0.14], -0.1, 0.2],
  claw: [[0.95, 0.95, 1, 1], 0.6, 0.14],
  pinch: [[1.1, 1.2, 1.25, 1.3], 0.9, 0.03],
  flat: [[0.02, 0, 0, 0.03], 0.1, 0.02],
};

/** A hand hangs from its wrist, thumb to the front; the palm looks to the body. */
function buildGrip(b: Builder, side: Side, grip: Grip, skin: Colour, hasRing: boolean): void {
  const table = grips[grip];
  const s = side === 'R' ? 1 : -1;
  if (!table) buildHand(b, s, grip as 'fist' | 'point', skin, 1.12);
  else {
    const [curls, thumb, apart] = table;
    // Built as a right hand; a left one is its mirror image.
    b.push(M4.scale(s * 1.12, 1.12, 1.12));
    b.at(0, -0.045, 0, () => b.ellipsoid(0.0165, 0.052, 0.041, 10, 7, skin));
    [0.029, 0.01, -0.01, -0.028].forEach((z, at) => {
      const len = [0.076, 0.084, 0.078, 0.062][at]!;
      finger(b, [0, -0.084 + Math.abs(at - 1) * 0.004, z], curls[at]!, len, 0.0098, skin, (1.3 - at) * apart);
    });
    b.push(M4.translate(0.006, -0.022, 0.028), M4.rotX(-0.78));
    finger(b, [0, 0, 0], Math.max(0, thumb), 0.076, 0.0115, skin, 0.1);
    b.pop().pop();
  }
  if (hasRing)
    b.at(0, -0.105, -0.011, () =>
      b.prism(8, 0.0135, 0.0135, -0.004, 0.0135, 0.0135, 0.004, [0.98, 0.78, 0.25, -0.8], { flat: false }),
    );
}

function buildLegs(r: Renderer, { k, D }: Body, { pants }: Outfit): Record<'thigh' | 'shin' | 'foot', Mesh> {
  const ring = (y: number, rx: number, rz: number, col: Colour = pants) => ({ y, rx: rx * k, rz: rz * k, col });
  return {
    thigh: r.build((b) => {
      b.ellipsoid(0.09 * k, 0.09 * k, 0.09 * k, 10, 6, pants);
      loft(b, [ring(-D.thigh - 0.01, 0.064, 0.066), ring(-0.2, 0.082, 0.085), ring(0.02, 0.092, 0.096)], 12, {
        capBottom: true,
      });
    }),
    shin: r.build((b) => {
      b.ellipsoid(0.066 * k, 0.066 * k, 0.066 * k, 9, 6, pants);
      loft(b, [ring(-D.shin - 0.05, 0.068, 0.074), ring(-0.2, 0.064, 0.07), ring(0, 0.066, 0.068)], 12, {
        capBottom: true,
      });
    }),
    foot: r.build((b) => {
      b.at(0, -0.085, 0.05, () => b.ellipsoid(0.048, 0.04, 0.125, 12, 7, 0x241c18));
      b.at(0, -0.115, 0.05, () => b.box(0.088, 0.02, 0.23, 0x14100e));
    }),
  };
}

// ── The cast ──

/** Where a body faces: `lean` tilts it forwards, `roll` to its left. */
export function solve(id: LookId, pose: ShotPose): Solved {
  const { yaw = 0, lean = 0, roll = 0, pos = [0, 1, 0], ...rest } = pose;
  const [sy, cy, sl, cl, sr, cr] = [yaw, lean, roll].flatMap((a) => [Math.sin(a), Math.cos(a)]) as [
    number,
    number,
    number,
    number,
    number,
    number,
  ];
  const up = V3.norm([sy * sl + cy * sr, cl * cr, cy * sl - sy * sr]);
  return solveRig({ ...rest, p: pos, fwd: [sy, 0, cy], up }, (BODIES[LOOKS[id].body] as Body).D);
}

export interface BuiltLook {
  look: Look;
  upper: Mesh;
  fore: Mesh;
  hand(side: Side, grip: Grip, ring: boolean): Mesh;
}

export interface FaceState {
  /** How far the mouth is open, and how much it smiles; 0 to 1. */
  jaw: number;
  smile: number;
  eyes: EyeName;
}

const jawSteps = 8;

/** Everybody of the film; what somebody needs is made when he is first seen. */
export class Cast {
  readonly r: Renderer;
  private readonly looks = new Map<string, unknown>();

  constructor(r: Renderer) {
    this.r = r;
  }

  private kept<T>(key: string, make: () => T): T {
    if (!this.looks.has(key)) this.looks.set(key, make());
    return this.looks.get(key) as T;
  }

  lookFor(id: LookId): BuiltLook {
    return this.kept(id, () => {
      const look: Look = LOOKS[id];
      const body: Body = BODIES[look.body];
      const { r } = this;
      return {
        look,
        upper: r.build((b) => buildUpper(b, body, look.outfit)),
        fore: r.build((b) => buildFore(b, body, look.outfit)),
        hand: (side, grip, ring) =>
          this.kept(`${look.who} ${side} ${grip} ${ring}`, () =>
            r.build((b) => buildGrip(b, side, grip, look.outfit.skin, ring)),
          ),
      };
    });
  }

  private bodyOf(id: LookId) {
    return this.kept(`${id} body`, () => {
      const { r } = this;
      const { body: name, outfit }: Look = LOOKS[id];
      const body: Body = BODIES[name];
      return {
        torso: r.build((b) => buildTorso(b, body, outfit)),
        tie: outfit.tie === undefined ? null : r.build((b) => buildTie(b, body, outfit)),
        pelvis: r.build((b) => buildPelvis(b, body, outfit)),
        // A print lies on the front of the chest.
        print: outfit.print
          ? r.build((b) => band(b, body.rings, [-0.17, 0.14], () => [-0.82, 0.82], 0.003, [10, 12], white))
          : null,
        ...buildLegs(r, body, outfit),
      };
    });
  }

  private headOf(id: LookId) {
    const { who, isBruised = false }: Look = LOOKS[id];
    return this.kept(`${who} ${isBruised} head`, () => {
      const { r } = this;
      const { shape, face: plain, hair, glasses, mask } = HEADS[who];
      const face = { ...plain, isBruised };
      const skin = LOOKS[id].outfit.skin;
      const { yaws, pitches } = eyeRegion(shape);
      return {
        face: r.texture(shape.size, facePainter(shape, face), { height: shape.size / 2 }),
        patch: this.kept(`${who} patch`, () => r.build((b) => buildPatch(b, shape, yaws, pitches))),
        around: this.kept(`${who} around`, () =>
          r.build((b) => {
            buildEars(b, shape, skin);
            if (hair) buildHair(b, shape, hair);
            if (glasses) buildRims(b, shape, glasses.lens, glasses.rims);
            if (mask) buildMask(b, shape);
          }),
        ),
        lenses: glasses && this.kept(`${who} lenses`, () => r.build((b) => buildLenses(b, shape, glasses.lens))),
        eyes: (name: EyeName): Texture =>
          this.kept(`${who} ${isBruised} ${name}`, () =>
            r.texture(512, eyesPainter(shape, face, eyeStates[name]), { height: 192, clamp: true }),
          ),
      };
    });
  }

  /** The skin of a head and what is behind its lips: eight steps of the jaw and three of a smile are kept. */
  private skinOf(id: LookId, jaw: number, smile: number): { skin: Mesh; mouth: Mesh | null } {
    const { who }: Look = LOOKS[id];
    const { shape } = HEADS[who];
    const [open, wide] = [Math.round(clamp(jaw) * jawSteps) / jawSteps, Math.round(clamp(smile) * 2) / 2];
    return {
      skin: this.kept(`${who} ${open} ${wide}`, () => this.r.build((b) => buildHeadMesh(b, shape, open, wide))),
      mouth: open > 0 ? this.kept(`${who} ${open} mouth`, () => this.r.build((b) => buildMouth(b, shape, open))) : null,
    };
  }

  /** Paints and builds what somebody is first seen with. */
  *warm(ids: readonly LookId[]): Generator<number> {
    for (const [at, id] of ids.entries()) {
      this.lookFor(id);
      this.bodyOf(id);
      const { eyes } = this.headOf(id);
      for (const name of ['calm', 'blink'] as const) eyes(name);
      yield at / ids.length;
      for (let jaw = 0; jaw <= jawSteps; jaw += 2) this.skinOf(id, jaw / jawSteps, 0.5);
      yield (at + 0.5) / ids.length;
    }
  }

  draw(
    id: LookId,
    bones: Solved,
    pose: ShotPose,
    face: FaceState,
    A: { tex(key: string, size: number): Texture },
    options: DrawOptions = {},
  ): Record<Side, Matrix> {
    const { r } = this;
    const { outfit }: Look = LOOKS[id];
    const body = this.bodyOf(id);
    r.draw(body.torso, bones.chest, options);
    if (body.tie) r.draw(body.tie, bones.chest, outfit.tieTex ? { ...options, texture: A.tex('tie', 128) } : options);
    if (body.print) r.draw(body.print, bones.chest, { ...options, texture: A.tex('chest', 256) });
    r.draw(body.pelvis, bones.pelvis, options);
    for (const side of ['L', 'R'] as const) {
      r.draw(body.thigh, bones[`thigh${side}`], options);
      r.draw(body.shin, bones[`shin${side}`], options);
      r.draw(body.foot, bones[`foot${side}`], options);
    }
    this.drawHead(id, bones.head, face, options);
    const hands = (['L', 'R'] as const).map((side) => {
      const [shoulder, elbow, wrist] = (['shoulder', 'elbow', 'wrist'] as const).map(
        (joint) => bones.pts[`${joint}${side}`],
      ) as [V, V, V];
      // Thumbs look where the elbow does not.
      const inside = V3.sub(V3.lerp(shoulder, wrist, 0.5), elbow);
      const front = V3.len(inside) > 0.004 ? inside : ([bones.chest[8], bones.chest[9], bones.chest[10]] as V);
      return drawArm(r, this, id, side, elbow, wrist, pose[`g${side}`], {
        front,
        upper: shoulder,
        w: pose[`w${side}`] as V | undefined,
        ring: !!outfit.ring && side === 'R',
        ...options,
      });
    });
    return { L: hands[0]!, R: hands[1]! };
  }

  /** Eyes that are all one sees of somebody in the dark. */
  drawEyes(id: LookId, head: Matrix, isShut: boolean, k: number): void {
    if (isShut || k <= 0) return;
    const { patch } = this.headOf(id);
    const { who }: Look = LOOKS[id];
    const texture = this.kept(`${who} night`, () =>
      this.r.texture(256, eyesInTheDark(HEADS[who].shape), { height: 96, clamp: true }),
    );
    this.r.draw(patch, M4.mul(head, M4.scale(1.012)), { texture, blend: true, glows: true, alpha: k });
  }

  private drawHead(id: LookId, place: Matrix, { jaw, smile, eyes }: FaceState, options: DrawOptions): void {
    const { r } = this;
    const head = this.headOf(id);
    const { skin, mouth } = this.skinOf(id, jaw, smile);
    r.draw(skin, place, { ...options, texture: head.face });
    if (mouth) r.draw(mouth, place, options);
    r.draw(head.patch, place, { ...options, texture: head.eyes(eyes) });
    r.draw(head.around, place, options);
    if (head.lenses) r.draw(head.lenses, place, { blend: true, alpha: 0.13 });
  }
}

export interface ArmOptions extends DrawOptions {
  /** Where the thumb's side looks. */
  front?: V;
  /** Further turns of the wrist. */
  w?: V | undefined;
  ring?: boolean;
  /** The shoulder; then the upper arm is drawn, too. */
  upper?: V;
}

/** One arm between its joints. Answers where the hand is. */
export function drawArm(
  r: Renderer,
  CST: Pick<Cast, 'lookFor'>,
  id: LookId,
  side: Side,
  elbow: V,
  wrist: V,
  grip: Grip = 'relax',
  { front = [0, 0, 1], w = [0, 0, 0], ring = false, upper, ...options }: ArmOptions = {},
): Matrix {
  const look = CST.lookFor(id);
  const fore = boneM(elbow, wrist, front);
  r.draw(look.fore, fore, options);
  const axis = (at: number): V => [fore[at]!, fore[at + 1]!, fore[at + 2]!];
  const k = side === 'L' ? 1 : -1;
  const hand = M4.chain(basisM(wrist, axis(0), axis(4), axis(8)), M4.rotX(w[0]), M4.rotY(k * w[1]), M4.rotZ(k * w[2]));
  r.draw(look.hand(side, grip, ring), hand, options);
  if (upper) r.draw(look.upper, boneM(upper, elbow, front), options);
  return hand;
}
