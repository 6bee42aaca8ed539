/*
 * Builds and draws a slim figure who can wear either of two outfits and be stained with blood at
 * two levels. Two heroes come out of heroOf: the lab one is complete and supplies pose, hands and
 * head, while the coat one only contributes replacement pieces for chest, pelvis and arms. Unlike
 * a hero that leaves drawing to heroOf, this one walks through the bones itself, because it picks
 * the outfit and the stained pictures piece by piece. Stained pictures are painted on first use
 * and kept with the parts, and the coat's skirt is moved to the pose before it is drawn.
 */
import { K } from '#kits/films/kit.ts';
import type { Pen } from '#kits/films/painters.ts';
import type { Bone } from '#kits/films/rig.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { shade } from '#lib/gpu/colours.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { type BodyParts, type BodyRing, bodyLoft, handShapes, heroOf, limb, Trunk } from '../body.ts';
import { approxNormal, drawHead, rawPt, smoothstep } from '../head.ts';
import { buildSkirt, moveSkirt, type Skirt } from '../salvik-coat.ts';
import { COL, type Colours, D, EYES, GLASSES, hairP, head, tarqColours } from '../salvik-measures.ts';
import { paintSkin } from '../skin.ts';
import { thighOf } from '../thighs.ts';
import type { Bones, Drawer, HeroLook, HeroModule, HeroOptions, Side } from '../types.ts';

// The healer: gloves up to his elbows, spectacles that have seen everything, and a coat for going out.

export { salvikHeight } from '../salvik-measures.ts';
export { tarqColours };

const HAND_POSES = {
  ...handShapes,
  /** Around something round that beats. */
  cup: { fingers: [0.55, 0.52, 0.55, 0.6], thumb: [0.35, 0.35], apart: 0.07 },
} as const;

// ── Head ──

function paintHair(pen: Pen, W: number, H: number): void {
  pen.fillStyle = '#231c1b';
  pen.fillRect(0, 0, W, H);
  // A seeded source, so the hair looks the same each time it is painted. The calls below use it in
  // a fixed order; one call more or less changes every later strand.
  const g = rand(71);
  pen.lineWidth = 1;
  for (let strand = 0; strand < 900; strand++) {
    const [x, y] = [g() * W, g() * H];
    const colour = g() < 0.6 ? '86,74,72' : '8,6,6';
    pen.strokeStyle = `rgba(${colour},${0.15 + 0.3 * g()})`;
    pen.beginPath();
    pen.moveTo(x, y);
    // Strands run mostly downwards: at most 1.5 to either side, but 10 to 34 in length.
    pen.lineTo(x + 3 * (g() - 0.5), y + 10 + 24 * g());
    pen.stroke();
  }
}

function buildHair(b: Builder): void {
  // How far the hair stands off the skull. At the hairline it is about -0.002, so the edge dips
  // under the skin and leaves no visible rim; 0.16 further in it reaches about 0.009, and up to
  // 0.016 at the crest over the forehead. The ripple uses a whole number, 34, so that it meets
  // itself at the back of the head.
  const thick = (a: number, p: number) =>
    -0.002 +
    smoothstep(0, 0.16, p - hairP(a)) *
      (0.011 + 0.007 * Math.exp(-((a / 0.6) ** 2)) * Math.exp(-(((p - 0.95) / 0.3) ** 2))) +
    0.0009 * Math.sin(a * 34);
  const at = (a: number, p: number, more = 0): V =>
    V3.add(rawPt(head, a, p), V3.mul(approxNormal(head, a, p), thick(a, p) + more));
  // A sheet wrapped around the skull: u runs once around with the face at 0.5, and v goes from the
  // hairline up to the crown.
  b.grid(56, 12, (u, v) => {
    const a = (u - 0.5) * 2 * Math.PI;
    const low = hairP(a);
    // Stops 0.005 short of the pole, where all angles would fall on one point and the triangles
    // would lose their width.
    const p = low + (Math.PI / 2 - 0.005 - low) * v;
    // White vertices leave the colour to the hair picture, which is repeated three times around
    // the head.
    return b.vertex(at(a, p), approxNormal(head, a, p), [1, 1, 1, 0], u * 3, 1 - v);
  });
  // One lock disagrees with the comb.
  const lock = [
    [0.02, 0.84, 0.002],
    [0.1, 0.74, 0.011],
    [0.18, 0.63, 0.014],
    [0.24, 0.53, 0.012],
    [0.25, 0.45, 0.009],
    [0.21, 0.4, 0.007],
  ].map(([a, p, more]) => at(a!, p!, more));
  // One radius for each of the six points of the lock, thinning to almost nothing at its tip.
  K.tube(b, lock, [0.008, 0.0085, 0.0075, 0.006, 0.004, 0.0008], 7, 0xffffff);
}

function buildEar(b: Builder, k: 1 | -1, skin: number): void {
  // The factor k mirrors offset and turn for the other ear, while the scaling is the same for
  // both.
  b.push(M4.translate(k * 0.0855, 0.002, -0.01), M4.rotY(k * 0.45), M4.rotZ(-k * 0.06), M4.scale(0.8, 0.82, 0.8));
  b.ellipsoid(0.012, 0.036, 0.024, 12, 9, skin);
  // A smaller, darker shape pushed slightly outwards serves as the hollow of the ear.
  b.at(0.004 * k, 0.003, 0.004, () => b.ellipsoid(0.007, 0.024, 0.014, 10, 7, 0xb47258));
  b.at(0.002 * k, -0.025, 0.002, () => b.ellipsoid(0.008, 0.011, 0.011, 8, 5, skin));
  b.pop();
}

/** A lens before its eye, turned a little outwards as the eye is. */
const lenses = EYES.map(({ side, c, x, y, z }) => ({
  c: V3.add(V3.add(c, V3.mul(z, GLASSES.out)), [side * 0.0015, -0.002, 0]),
  x,
  y,
  z,
}));
/**
 * A point on a circle in the lens's own plane: angle 0 lies along its x axis, a quarter turn along
 * its y axis.
 */
const onLens = ({ c, x, y }: (typeof lenses)[number], angle: number, radius: number = GLASSES.R): V =>
  V3.add(c, V3.add(V3.mul(x, radius * Math.cos(angle)), V3.mul(y, radius * Math.sin(angle))));

function buildSpectacles(b: Builder, rim: number): void {
  for (const [at, lens] of lenses.entries()) {
    // The lenses are mapped from EYES in order, so one index serves both lists.
    const { side } = EYES[at]!;
    // Corner 24 falls on corner 0 again, so 25 points are needed to close the ring.
    const ring = Array.from({ length: 25 }, (_, corner) => onLens(lens, (corner / 24) * 2 * Math.PI));
    K.tube(
      b,
      ring,
      ring.map(() => 0.0019),
      6,
      rim,
    );
    // The outer edge of the lens is at angle 0.35 on the positive side and at pi - 0.35 on the
    // other. From there the arm runs back to the ear.
    const temple = onLens(lens, side > 0 ? 0.35 : Math.PI - 0.35);
    const behind: V[] = [temple, [side * 0.088, temple[1] + 0.004, 0.045], [side * 0.0905, 0.016, -0.006]];
    K.tube(b, behind, [0.0018, 0.0016, 0.0016], 5, rim);
  }
  // The bridge starts from the opposite, inner edges, so the angles are swapped compared with the
  // arms.
  const inner = lenses.map((lens, at) => onLens(lens, EYES[at]!.side > 0 ? Math.PI - 0.5 : 0.5));
  // Raised and pushed forward a little, so the bridge arches over the nose instead of cutting
  // through it.
  const middle = V3.add(V3.lerp(inner[0]!, inner[1]!, 0.5), [0, 0.004, 0.006]);
  K.tube(b, [inner[0]!, middle, inner[1]!], [0.0019, 0.0021, 0.0019], 6, rim);
}

/**
 * Each lens is a flat fan of 20 triangles around its centre, with the same normal everywhere, so
 * it shines as one pane. The picture is laid on as a disc: its middle is at the centre, and its
 * edge at u or v of 0 and 1 touches the rim.
 */
function buildLenses(b: Builder): void {
  for (const lens of lenses) {
    const normals = [lens.z, lens.z, lens.z];
    const uv = (angle: number) => [0.5 + 0.5 * Math.cos(angle), 0.5 + 0.5 * Math.sin(angle)];
    for (let at = 0; at < 20; at++) {
      const [one, next] = [at, at + 1].map((corner) => (2 * Math.PI * corner) / 20) as [number, number];
      b.tri(lens.c, onLens(lens, one), onLens(lens, next), 0xffffff, [[0.5, 0.5], uv(one), uv(next)], normals);
    }
  }
}
function paintLens(pen: Pen, W: number, H: number): void {
  // Starts fully transparent, so the eyes stay visible wherever no glint falls.
  pen.clearRect(0, 0, W, H);
  // The gradient runs from corner to corner. Two slanting streaks come out of it, a strong one at
  // 0.3 and a weaker one at 0.7, with clear glass between 0.42 and 0.62.
  const glint = pen.createLinearGradient(0, 0, W, H);
  for (const [at, alpha] of [
    [0, 0],
    [0.3, 0.55],
    [0.42, 0],
    [0.62, 0],
    [0.7, 0.3],
    [0.76, 0],
  ] as const)
    glint.addColorStop(at, `rgba(255,255,255,${alpha})`);
  pen.fillStyle = glint;
  pen.fillRect(0, 0, W, H);
}

// ── Blood ──

type Splats = readonly (readonly [u: number, v: number, r: number])[];

/**
 * Draws a ragged star: 14 corners, each between 0.55 and 1.1 times the radius from the middle. The
 * first lineTo after beginPath only sets the starting point, so no moveTo is needed.
 */
function splat(pen: Pen, x: number, y: number, radius: number, g: () => number): void {
  pen.beginPath();
  const spikes = 14;
  for (let at = 0; at < spikes; at++) {
    const [angle, far] = [(at / spikes) * 2 * Math.PI, radius * (0.55 + 0.55 * g())];
    pen.lineTo(x + far * Math.cos(angle), y + far * Math.sin(angle));
  }
  pen.closePath();
  pen.fill();
}

/** Lays blood over a picture that is done: level 2 has all of level 1, and its own. */
export function bloodPass(pen: Pen, W: number, H: number, level: number, seed: number, spots: readonly Splats[]): void {
  // Each level draws from this one sequence in turn. With the same seed and spots, level 2
  // therefore begins with exactly the marks of level 1 before it adds more.
  const g = rand(seed);
  for (let now = 1; now <= level; now++) {
    pen.fillStyle = 'rgba(172, 18, 16, 0.92)';
    // Places and radii are shares of the picture, so splats scale with it. A level without spots
    // of its own still gets its drops.
    for (const [u, v, radius] of spots[now - 1] ?? []) splat(pen, u * W, v * H, radius * W, g);
    pen.fillStyle = 'rgba(160, 16, 14, 0.85)';
    // Level 1 has 26 drops and level 2 adds 52, which makes 78.
    for (let drop = 0; drop < 26 * now; drop++) {
      // The top and bottom tenths stay free of drop centres.
      const [x, y] = [g() * W, H * (0.1 + 0.8 * g())];
      pen.beginPath();
      // Unlike the splats, drops are measured in pixels, 1 to 4.2, so they look finer on a larger
      // picture.
      pen.arc(x, y, 1 + 3.2 * g(), 0, 2 * Math.PI);
      pen.fill();
    }
  }
}

/** In the picture of cloth the front lies in the middle. */
const clothSpots: readonly Splats[] = [
  [
    [0.46, 0.4, 0.05],
    [0.56, 0.62, 0.035],
  ],
  [
    [0.5, 0.3, 0.1],
    [0.38, 0.55, 0.06],
    [0.6, 0.45, 0.07],
    [0.52, 0.75, 0.08],
  ],
];
const faceSpots: readonly Splats[] = [
  [[0.63, 0.6, 0.008]],
  [
    [0.4, 0.57, 0.016],
    [0.58, 0.36, 0.014],
    [0.66, 0.52, 0.012],
    [0.46, 0.72, 0.01],
  ],
];

// ── Body ──

const TORSO: readonly BodyRing[] = [
  { y: -0.15, rx: 0.13, rz: 0.1, cz: 0.004 },
  { y: -0.1, rx: 0.141, rz: 0.108, cz: 0.005 },
  { y: -0.085, rx: 0.146, rz: 0.1125, cz: 0.006 },
  { y: 0, rx: 0.139, rz: 0.106, cz: 0.006 },
  { y: 0.08, rx: 0.142, rz: 0.108, cz: 0.007 },
  { y: 0.18, rx: 0.153, rz: 0.112, cz: 0.006 },
  { y: 0.27, rx: 0.16, rz: 0.107, cz: 0.001 },
  { y: 0.33, rx: 0.151, rz: 0.096, cz: -0.005 },
  { y: 0.375, rx: 0.121, rz: 0.083, cz: -0.009 },
  { y: 0.405, rx: 0.084, rz: 0.071, cz: -0.009 },
  { y: 0.416, rx: 0.072, rz: 0.064, cz: -0.008 },
];
const trunk = new Trunk(TORSO);
/**
 * The same body made slightly wider. Coat, lapels and coat buttons are placed on it, so they lie
 * over the vest instead of fighting with it for the same surface.
 */
const coated = new Trunk(TORSO.map((ring) => ({ ...ring, rx: ring.rx + 0.008, rz: ring.rz + 0.009 })));

/** Half the angle at which cloth stands open: a point at the bottom, wide at the neck. */
const openAt = (y: number, from: number, wide: number) => wide * smoothstep(from, 0.42, y);

function buildShirtFront(b: Builder, { shirt, tie }: Colours): void {
  // The rings climb to 0.441 and then come down again on a smaller radius, which turns the collar
  // inwards and gives it an inside.
  const collar = [
    { y: 0.395, rx: 0.084, rz: 0.073, cz: -0.008 },
    { y: 0.415, rx: 0.07, rz: 0.066, cz: -0.007 },
    { y: 0.44, rx: 0.061, rz: 0.061, cz: -0.006 },
    { y: 0.441, rx: 0.056, rz: 0.056, cz: -0.006 },
    { y: 0.41, rx: 0.05, rz: 0.05, cz: -0.006 },
  ];
  bodyLoft(b, collar, 24, shirt!);
  b.push(trunk.frame(0, 0.4, 0.012));
  b.ellipsoid(0.015, 0.017, 0.011, 10, 7, tie!);
  b.pop();
  trunk.strap(
    b,
    [0.39, 0.33, 0.27, 0.2, 0.13].map((y) => [0, y] as const),
    0.042,
    0.007,
    tie!,
  );
}
/**
 * Bridges the gap between neck and arm with a tube that ends at the shoulder joint from D. The
 * coat passes a larger value for more, so that its shoulders cover the shirt's.
 */
function buildYoke(b: Builder, colour: number, more = 0): void {
  for (const side of [-1, 1]) {
    const yoke: V[] = [
      [side * 0.045, 0.367, -0.006],
      [side * 0.11, 0.361, -0.005],
      [side * D.shX, D.shY, 0],
    ];
    K.tube(b, yoke, [0.043 + more, 0.05 + more, 0.05 + more], 16, colour);
  }
}

/** A band along an opening. */
function trim(b: Builder, on: Trunk, half: (y: number) => number, colour: number): void {
  // Points along the opening from bottom to top; the band lies 0.03 outside the edge given by
  // half. Callers must pass the same opening that they painted, or the band leaves the edge.
  const heights = [0.135, 0.17, 0.21, 0.25, 0.29, 0.33, 0.365, 0.395];
  for (const side of [-1, 1])
    on.strap(
      b,
      heights.map((y) => [side * (half(y) + 0.03), y] as const),
      0.03,
      0.006,
      colour,
    );
}

function buildTorso(b: Builder, colours: Colours): void {
  const { shirt, vest, vestDk, buckle } = colours as Record<string, number>;
  // 24 rings spread evenly over 0.566, from the lowest ring of TORSO at -0.15 to the highest at
  // 0.416.
  const rings = Array.from({ length: 24 }, (_, at) => trunk.ring(-0.15 + at * (0.566 / 23)));
  bodyLoft(
    b,
    rings,
    44,
    (u, y) => {
      // Shirt shows below the hem of the vest and above its neckline, whatever the angle.
      if (y < -0.1 || y > 0.4) return shirt!;
      // Turns the share of a turn into an angle from the middle of the chest, the measure that
      // openAt gives.
      const off = Math.abs(u - 0.5) * 2 * Math.PI;
      if (off < openAt(y, 0.14, 0.62)) return shirt!;
      // Slightly more than half of the way around, centred on the back, gets the darker cloth.
      return Math.abs(u - 0.5) > 0.24 ? vestDk! : vest!;
    },
    { sharp: true },
  );
  buildYoke(b, shirt!);
  buildShirtFront(b, colours);
  // Repeats the 0.14 and 0.62 of the paint above, as the band has to run along that painted edge.
  trim(b, trunk, (y) => openAt(y, 0.14, 0.62), vestDk!);
  for (const y of [-0.05, 0.005, 0.06, 0.115]) {
    b.push(trunk.frame(0.05, y, 0.002));
    b.ellipsoid(0.0065, 0.0065, 0.003, 8, 5, buckle!);
    b.pop();
  }
  // A pocket with what one needs at once: a thermometer, and a pencil for the bill.
  b.push(trunk.frame(0.72, 0.19, 0.003));
  b.box(0.062, 0.007, 0.004, vestDk!);
  b.at(-0.012, 0.014, 0.002, () => b.box(0.005, 0.045, 0.005, 0xf4f0e6));
  b.at(0.006, 0.011, 0.002, () => b.box(0.006, 0.04, 0.005, 0xd8a838));
  b.pop();
}

function buildCoatTop(b: Builder, colours: Colours): void {
  const { coat, coatDk, shirt, vest, vestDk, buckle } = colours as Record<string, number>;
  // Under the coat only the upper body can be seen, so the vest starts at 0.05 here.
  const under = Array.from({ length: 13 }, (_, at) => trunk.ring(0.05 + at * (0.366 / 12)));
  bodyLoft(b, under, 64, (u, y) => (Math.abs(u - 0.5) * 6.28 < openAt(y, 0.2, 0.5) ? shirt! : vest!), { sharp: true });
  const rings = Array.from({ length: 24 }, (_, at) => coated.ring(-0.1 + at * (0.51 / 23)));
  bodyLoft(b, rings, 44, coat!, {
    // This test gets the number of a band, not a height, so the height is looked up in the rings.
    // The coat opens from 0.08 and up to 0.85 wide, more than the 0.5 of the vest, so shirt, vest
    // and coat appear one behind the other.
    leaveOut: (u, band) => Math.abs(u - 0.5) * 2 * Math.PI < openAt(rings[band]!.y, 0.08, 0.85),
  });
  buildYoke(b, coat!, 0.008);
  buildShirtFront(b, colours);
  trim(b, trunk, (y) => openAt(y, 0.2, 0.5), vestDk!);
  const heights = [0.06, 0.1, 0.16, 0.22, 0.28, 0.33, 0.375, 0.4];
  for (const side of [-1, 1]) {
    // Follows the opening of the coat, shifted by 0.1 so that the lapel lies on cloth and not over
    // the gap.
    const lapel = heights.map((y) => [side * (openAt(y, 0.08, 0.85) + 0.1), y] as const);
    coated.strap(b, lapel, 0.05, 0.011, shade(coat!, 0.94));
    const edge = [-0.1, -0.04, 0.02, 0.07].map((y) => [0.035, y] as const);
    // The path does not depend on the side, so the front edge is laid only once.
    if (side > 0) coated.strap(b, edge, 0.012, 0.004, coatDk!);
  }
  // A collar that stands up behind: doctors who walk through smoke need one.
  const collar = [
    { y: 0.385, rx: 0.1, rz: 0.086, cz: -0.014 },
    { y: 0.43, rx: 0.086, rz: 0.08, cz: -0.016 },
    { y: 0.475, rx: 0.092, rz: 0.088, cz: -0.02 },
    { y: 0.474, rx: 0.087, rz: 0.083, cz: -0.02 },
    { y: 0.4, rx: 0.08, rz: 0.076, cz: -0.014 },
  ];
  // Cuts 0.17 of a turn to each side of the front, leaving the collar around the back and sides of
  // the neck.
  bodyLoft(b, collar, 28, coat!, { leaveOut: (u) => Math.abs(u - 0.5) < 0.17 });
  for (const y of [-0.06, 0, 0.055]) {
    b.push(coated.frame(-0.17, y, 0.002));
    b.ellipsoid(0.009, 0.009, 0.004, 10, 5, buckle!);
    b.pop();
  }
}

/**
 * Choosing the outfit first returns a builder of the form that heroOf expects. Both outfits share
 * the same rings, and the coat only adds 0.006 to each radius.
 */
const buildUpper =
  (outfit: Outfit) =>
  (b: Builder, { shirt, coat }: Colours): void => {
    const [colour, more] = outfit === 'coat' ? [coat!, 0.006] : [shirt!, 0];
    const ring = (f: number, r: number, cz = 0) => [f, r + more, r + more, cz] as const;
    limb(
      b,
      D.upper,
      [
        ring(-0.12, 0.03),
        ring(0, 0.048),
        ring(0.15, 0.049, 0.003),
        ring(0.4, 0.046, 0.003),
        ring(0.62, 0.044, 0.002),
        ring(0.9, 0.042),
        ring(1.02, 0.041),
        ring(1.1, 0.036),
      ],
      16,
      (f) => shade(colour, 1 - 0.05 * Math.sin(f * 34) * smoothstep(0.4, 0.9, f)),
    );
    // A ball over the joint hides the seam at the shoulder when the arm is raised.
    b.at(0, -0.004, 0, () => b.ellipsoid(0.049 + more, 0.048 + more, 0.05 + more, 14, 9, colour));
  };

/**
 * The long glove is worn over the sleeve: its edge steps out from 0.04 to 0.047 halfway down. The
 * dark line between 0.49 and 0.51 marks the end of the sleeve and depends on those rings.
 */
function buildCoatFore(b: Builder, { coat, coatDk, glove }: Colours): void {
  limb(
    b,
    D.fore,
    [
      [-0.1, 0.042],
      [0, 0.044],
      [0.3, 0.043, 0.041],
      [0.5, 0.04, 0.038],
      [0.52, 0.047, 0.045],
      [0.62, 0.044, 0.042],
      [0.85, 0.032, 0.03],
      [1, 0.029, 0.027],
      [1.05, 0.026, 0.024],
    ],
    14,
    (f) => (f < 0.49 ? coat! : f < 0.51 ? coatDk! : glove!),
  );
}
/**
 * Here the glove covers the forearm up to the elbow; only the part above 0.05 is darker, as its
 * rolled edge.
 */
function buildLabFore(b: Builder, { glove, gloveDk }: Colours): void {
  limb(
    b,
    D.fore,
    [
      [-0.1, 0.04],
      [0, 0.046],
      [0.06, 0.046, 0.044],
      [0.12, 0.04, 0.038],
      [0.35, 0.037, 0.035],
      [0.65, 0.031, 0.029],
      [0.85, 0.028, 0.026],
      [1, 0.027, 0.025],
      [1.05, 0.024, 0.022],
    ],
    14,
    (f) => (f < 0.05 ? gloveDk! : glove!),
  );
}

function buildThigh(b: Builder, { pants }: Colours): void {
  limb(
    b,
    D.thigh,
    [
      [-0.12, 0.068],
      [0, 0.082, 0.09],
      [0.2, 0.082, 0.089, 0.002],
      [0.55, 0.07, 0.074, 0.003],
      [0.9, 0.056, 0.059, 0.003],
      [1.05, 0.054],
    ],
    16,
    (f) => shade(pants!, 1 - 0.04 * Math.sin(f * 30)),
  );
}
/**
 * The boot reaches almost to the knee. Its top is the step from 0.055 to 0.06, with the colour
 * changing at 0.09 just before it.
 */
function buildShin(b: Builder, { pants, boot }: Colours): void {
  limb(
    b,
    D.shin,
    [
      [-0.06, 0.054],
      [0.08, 0.055],
      [0.1, 0.06],
      [0.14, 0.06],
      [0.3, 0.056],
      [0.55, 0.048],
      [0.8, 0.042],
      [0.95, 0.04],
      [1.04, 0.04],
    ],
    14,
    (f) => (f < 0.09 ? pants! : boot!),
  );
}
function buildFoot(b: Builder, { boot, sole }: Colours): void {
  b.at(0, -0.02, 0.05, () => b.ellipsoid(0.046, 0.04, 0.12, 12, 7, boot!));
  b.at(0, -0.056, 0.055, () => b.box(0.094, 0.022, 0.26, sole!));
  b.at(0, -0.04, -0.06, () => b.box(0.07, 0.04, 0.05, sole!));
  b.at(0, 0.012, -0.004, () => b.prism(12, 0.044, 0.044, -0.05, 0.042, 0.042, 0.04, boot!));
}

const buildHips =
  (outfit: Outfit) =>
  (b: Builder, { pants, coat, strap, belt, buckle }: Colours): void => {
    const isCoat = outfit === 'coat';
    const rings = [
      { y: -0.2, rx: 0.124, rz: 0.104, cz: -0.006 },
      { y: -0.1, rx: 0.144, rz: 0.112 },
      { y: 0, rx: 0.142, rz: 0.108, cz: 0.004 },
      { y: 0.06, rx: 0.138, rz: 0.106, cz: 0.006 },
    ];
    // The coat version drops the lowest ring, so its cloth ends at -0.1, while the trousers of the
    // other go on to -0.2.
    bodyLoft(b, isCoat ? rings.slice(1) : rings, 20, isCoat ? coat! : pants!, { capBottom: true });
    for (const side of [-1, 1]) b.at(side * 0.08, -0.08, 0, () => b.ellipsoid(0.086, 0.096, 0.096, 12, 8, pants!));
    // Lifts and widens the belt by the same amount, so that it lies outside the coat; the buckle
    // moves with it.
    const out = isCoat ? 0.012 : 0;
    const band = [
      { y: -0.005 + out, rx: 0.146 + out, rz: 0.112 + out, cz: 0.006 },
      { y: 0.035 + out, rx: 0.144 + out, rz: 0.11 + out, cz: 0.006 },
    ];
    bodyLoft(b, band, 24, isCoat ? strap! : belt!);
    b.at(0, 0.015 + out, 0.116 + out, () => b.box(0.046, 0.034, 0.01, buckle!));
  };

// ── The whole man ──

/** `lab`: rolled sleeves and gloves to the elbow. `coat`: the long one, for going out. */
export type Outfit = 'lab' | 'coat';
export interface SalvikLook extends HeroLook {
  outfit?: Outfit;
  /** 0 clean, 1 a working day, 2 a good one. */
  blood?: 0 | 1 | 2;
  /** How far the skirt of the coat swings out and back, 0 to 1. */
  flare?: number;
}
export interface SalvikParts extends BodyParts {
  /** What the coat has in place of the other outfit's pieces. */
  coat: Map<Bone, Mesh>;
  /**
   * Moved to the pose on each draw in the coat, so it is shared working state and not a fixed
   * mesh.
   */
  skirt: Skirt;
  hair: Mesh;
  hairTexture: Texture;
  lenses: Mesh;
  glare: Texture;
  /** Cloth and face by how bloody they are; made when they are first needed. */
  stained: Map<string, Texture>;
}

/**
 * These six names must stay the same as the bones of the coat hero below. Draw fetches the coat
 * piece for each of them without a check, so a name without a mesh would hand undefined to the
 * renderer.
 */
const isCoatBone = (bone: Bone) => ['chest', 'pelvis', 'upperL', 'upperR', 'foreL', 'foreR'].includes(bone);
const elbows = { eL: [0.7, -0.6, -0.45], eR: [-0.7, -0.6, -0.45] };
const common = {
  COL,
  D,
  HAND_POSES,
  elbows,
  hand: ({ glove }: Colours) => ({ size: 1.06, thick: 0.94, palm: glove!, fingers: glove!, cuff: glove! }),
};
/**
 * The complete figure: the legs, neck, head and face from here serve both outfits.
 */
const lab = heroOf({
  ...common,
  bones: {
    chest: buildTorso,
    pelvis: buildHips('lab'),
    upperL: buildUpper('lab'),
    upperR: buildUpper('lab'),
    foreL: buildLabFore,
    foreR: buildLabFore,
    thighL: buildThigh,
    thighR: buildThigh,
    shinL: buildShin,
    shinR: buildShin,
    footL: buildFoot,
    footR: buildFoot,
    // The front of the neck darkens to 0.62 of its colour under the chin, while the back stays at
    // 0.94 throughout.
    neck: (b, { skin }) =>
      bodyLoft(
        b,
        [
          { y: -0.05, rx: 0.045, rz: 0.044, cz: -0.006 },
          { y: -0.015, rx: 0.048, rz: 0.047, cz: -0.008 },
          { y: 0.02, rx: 0.049, rz: 0.047, cz: -0.013 },
          { y: 0.05, rx: 0.051, rz: 0.042, cz: -0.024 },
          { y: 0.08, rx: 0.045, rz: 0.032, cz: -0.034 },
        ],
        18,
        // The chin throws its shadow.
        (u, y) => shade(skin!, 0.94 - 0.32 * smoothstep(-0.02, 0.05, y) * (1 - Math.abs(2 * u - 1))),
      ),
    head: (b, { skin, rim }) => {
      for (const k of [1, -1] as const) buildEar(b, k, skin!);
      buildSpectacles(b, rim!);
    },
  },
  head,
  skin: ({ skin }) => ({ base: `#${skin!.toString(16).padStart(6, '0')}` }),
});
const coat = heroOf({
  ...common,
  bones: {
    chest: buildCoatTop,
    pelvis: buildHips('coat'),
    upperL: buildUpper('coat'),
    upperR: buildUpper('coat'),
    foreL: buildCoatFore,
    foreR: buildCoatFore,
  },
});

function stainOf({ r, stained, colours }: SalvikParts, what: 'cloth' | 'glove' | 'face', level: number): Texture {
  // One picture for each kind and level, so at most six for the two levels, however many frames
  // are drawn.
  const key = `${what} ${level}`;
  let texture = stained.get(key);
  if (!texture) {
    const face = `#${colours.skin!.toString(16).padStart(6, '0')}`;
    // The face is a complete skin picture with blood on top, so it needs the larger size. Cloth
    // and gloves start out white, which lets the mesh's own colours show wherever no blood falls.
    texture = r.texture(what === 'face' ? 1024 : 256, (pen, w, h) => {
      if (what === 'face') paintSkin(pen, w, h, head, { ...head.skin, base: face });
      else {
        pen.fillStyle = '#fff';
        pen.fillRect(0, 0, w, h);
      }
      // Gloves and cloth share their spots, but different seeds give them different outlines and
      // drops.
      bloodPass(
        pen,
        w,
        h,
        level,
        what === 'face' ? 83 : what === 'glove' ? 89 : 79,
        what === 'face' ? faceSpots : clothSpots,
      );
    });
    stained.set(key, texture);
  }
  return texture;
}

export const VossikSalvik: HeroModule<SalvikParts, HeroOptions, SalvikLook> & {
  /** The middles of both spectacle lenses, in the world. */
  lensCenters(m: Pick<Bones, 'head'>): V[];
} = {
  ...lab,
  // Uses the same centres from which rims and glass are built, so the result stays in the middle
  // of the glass however the head is turned.
  lensCenters: (m) => lenses.map(({ c }) => M4.point(m.head, c)),
  solve(pose) {
    const m = lab.solve(pose);
    // thighOf works from the solved bones, so it can only run after lab.solve; the skirt and the
    // legs then use the same thighs.
    return { ...m, thighL: thighOf(m, 'L')!, thighR: thighOf(m, 'R')! };
  },
  handMesh: (parts, side, pose) => lab.handMesh(parts, side, pose),
  build(r: Renderer): SalvikParts {
    const parts = lab.build(r);
    return {
      ...parts,
      coat: coat.build(r).bones,
      skirt: buildSkirt(r, parts.colours),
      hair: r.build(buildHair),
      hairTexture: r.texture(256, paintHair),
      lenses: r.build(buildLenses),
      glare: r.texture(64, paintLens, { clamp: true }),
      stained: new Map(),
    };
  },
  draw(target: Drawer, parts, { m, face, hands = {}, opts = {}, outfit = 'lab', blood = 0, flare = 0 }): void {
    const own: DrawOptions = { ...(opts.pre && { pre: opts.pre }), ...(opts.tint && { tint: opts.tint }) };
    // With blood at 0 the spread adds nothing, so clean cloth is drawn without a texture. The
    // caller's settings come last and win.
    const cloth: DrawOptions = {
      spec: [0.08, 10],
      rim: 0.25,
      ...(blood && { texture: stainOf(parts, 'cloth', blood) }),
      ...own,
    };
    // Starts from the cloth and replaces the shine and, if there is blood, the picture. Tint and
    // pre carry over.
    const rubber: DrawOptions = {
      ...cloth,
      spec: [0.35, 24],
      ...(blood && { texture: stainOf(parts, 'glove', blood) }),
    };
    for (const [bone, mesh] of parts.bones) {
      // Legs, feet, neck and head are the same in both outfits, so those bones keep their lab
      // mesh.
      const worn = outfit === 'coat' && isCoatBone(bone) ? parts.coat.get(bone)! : mesh;
      const isBare = bone === 'head' || bone === 'neck';
      // Forearms take the rubber look even under the coat, where their upper half is sleeve. Head
      // and neck get no stained cloth; blood on the face comes with its own picture further down.
      target.draw(
        worn,
        m[bone],
        bone.startsWith('fore') ? rubber : isBare ? { spec: [0.16, 14], rim: 0.3, ...own } : cloth,
      );
    }
    for (const side of ['L', 'R'] as const) {
      // A hand that nobody has placed follows its bone, with a quarter turn that is mirrored
      // between left and right.
      const free = () => M4.mul(m[`hand${side}`], M4.rotY(side === 'L' ? -Math.PI / 2 : Math.PI / 2));
      // A given matrix wins over the bone. Pose and place fall back separately, so a caller may
      // set only one of them.
      const M: Matrix = hands[side]?.M ?? free();
      target.draw(lab.handMesh(parts, side as Side, hands[side]?.pose ?? 'relax'), M, rubber);
    }
    if (outfit === 'coat') {
      // Has to come before the draw below, which passes no matrix and relies on the vertices being
      // in place already.
      moveSkirt(parts.r, parts.skirt, m, flare);
      target.draw(parts.skirt.mesh, null, { ...cloth, backDark: true });
    }
    const { head: skull } = parts;
    // Parts without a head end here, so hair and glasses are skipped as well.
    if (!skull) return;
    // Only a stained face needs a copy, with its picture exchanged; the stored skull keeps the
    // clean one for later draws.
    const seen = blood ? { ...skull, picture: stainOf(parts, 'face', blood) } : skull;
    drawHead(target, seen, m.head, face, own);
    // Carries shown back from the copy to the stored skull. The copy is thrown away after each
    // draw, and what it holds would be lost with it.
    skull.shown = seen.shown;
    target.draw(parts.hair, m.head, { texture: parts.hairTexture, spec: [0.3, 16], rim: 0.25, ...own });
    // The glass blends with what is already in the picture, so it comes after the eyes and the
    // hair behind it.
    target.draw(parts.lenses, m.head, { texture: parts.glare, blend: true, spec: [0.9, 40], rim: 0, ...own });
  },
};
