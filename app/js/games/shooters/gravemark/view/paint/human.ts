/*
 * Paints the whole set of pictures for an upright figure from a Body, which gives its measures,
 * colours and painters for the head and extras. regHuman picks the poses; paintHuman turns each
 * into Joints in pixels, which the limb painters and the body's own callbacks share, and layers
 * the parts from back to front. The fall is made by turning one finished picture, while the
 * violent death throws seeded balls about and takes only the coat's colour and the size from the
 * body. Measures in a Body are units, multiplied by size on the way to pixels.
 */
import { blob, edge, limb, line, rotate } from './marks.ts';
import { rng } from './noise.ts';
import { C, R } from './palette.ts';
import { Pic } from './pic.ts';

export type View = 'F' | 'S' | 'B';
type Arms = 'walk' | 'aim' | 'fire' | 'pain';
/** A ramp and its usual shade. */
type Cloth = readonly [ramp: number, shade: number];

interface Pose {
  view: View;
  arms: Arms;
  /** How far each foot is off the ground, from 0 to 1, and how far ahead, from -1 to 1. */
  lift: readonly [number, number];
  /**
   * Index 0 is the limb on the left of the picture in front and back views, and the far one in a
   * side view; index 1 is the other.
   */
  stride: readonly [number, number];
  blood: number;
}

/** Where the parts of a figure are, in pixels of its picture. */
export interface Joints {
  pic: Pic;
  pose: Pose;
  /** The middle, and the size factor. */
  x: number;
  size: number;
  /**
   * Shoulder and hip are heights in the picture, counted downwards from its top, unlike the fields
   * of the same name in Body.
   */
  shoulder: number;
  hip: number;
  head: readonly [x: number, y: number];
  /**
   * In pixels, in the order of the arms 0 and 1, so that worn can put a weapon where the hands
   * are.
   */
  hands: readonly (readonly [x: number, y: number])[];
}

export interface Body {
  size: number;
  /** Units from the ground. */
  hip: number;
  shoulder: number;
  neck: number;
  /** Half the width of chest and belly. */
  chest: number;
  belly: number;
  leg: number;
  arm: number;
  coat: Cloth;
  trousers: Cloth;
  boots: Cloth;
  skin: Cloth;
  sleeve?: Cloth;
  /**
   * Bends the knees backwards in a side view and replaces the boots with narrowing hooves.
   */
  goat?: boolean;
  claws?: boolean;
  /** What hangs from the back, before the body is painted. */
  behind?(joints: Joints): void;
  /**
   * Runs before the near arm, and before both arms in a front view, so hands cover the head; in a
   * back view it runs after them.
   */
  head(joints: Joints): void;
  /** What is worn or carried, last of all. */
  worn?(joints: Joints): void;
}

/**
 * Pixels between the ground line and the lower edge of the picture; not scaled by size.
 */
const BASE = 2;

function paintLeg(joints: Joints, body: Body, which: 0 | 1): void {
  const { pic, x, size, pose } = joints;
  const ground = pic.h - BASE;
  const outward = which ? 1 : -1;
  const isSide = pose.view === 'S';
  const lift = pose.lift[which];
  const stride = pose.stride[which];
  // Stride moves the foot only in a side view, by up to 8 units; from the front or back a step
  // shows by lift alone.
  const footX = x + (isSide ? stride * 8 : outward * 6) * size;
  const hipX = x + (isSide ? 0 : outward * 4) * size;
  // The knee lies halfway between hip and foot. In a side view, where the figure faces right, it
  // is pushed 2 units forward, or 3 back for a goat.
  const kneeX = (hipX + footX) / 2 + (isSide ? (body.goat ? -3 : 2) : 0) * size;
  const kneeY = ground - (13 + 3.5 * lift) * size;
  // With size 1 and lift 0.9 the foot is 2 + 3.6 = 5.6 pixels above the ground line, and the knee
  // 16.15.
  const footY = ground - (2 + 4 * lift) * size;
  const radius = body.leg * size;
  const [ramp, shade] = body.trousers;
  // In a side view limb 0 is the far one; two shades less set it apart from the near one.
  const dim = isSide && which === 0 ? 2 : 0;
  limb(pic, hipX, joints.hip, kneeX, kneeY, radius * 1.1, radius, ramp, shade - dim);
  limb(pic, kneeX, kneeY, footX, footY - size, radius, radius * 0.85, ramp, shade - 1 - dim);
  const [bootRamp, bootShade] = body.boots;
  if (body.goat)
    limb(
      pic,
      footX,
      footY - 2 * size,
      footX + (isSide ? 2 : 0) * size,
      footY + size,
      2.4 * size,
      1.8 * size,
      bootRamp,
      bootShade - dim,
    );
  else blob(pic, footX + (isSide ? 2 : 0) * size, footY, 4 * size, 2.4 * size, bootRamp, bootShade - dim);
}

/** Where the hands are in each pose, in units from the middle and below the shoulder. */
function handsOf({ arms, view, stride }: Pose, reach: number): readonly (readonly [number, number])[] {
  if (view === 'S') {
    if (arms === 'aim')
      return [
        [12, 4],
        [14, 3],
      ];
    if (arms === 'fire')
      return [
        [13, 2],
        [16, 1],
      ];
    if (arms === 'pain')
      return [
        [-8, -6],
        [-4, -10],
      ];
    // Each arm takes the stride of the other leg, so arms and legs swing against each other.
    return [
      [stride[1] * 7, 17],
      [stride[0] * 7, 17],
    ];
  }
  if (arms === 'aim')
    return [
      [-4, 8],
      [4, 7],
    ];
  if (arms === 'fire')
    return [
      [-3, 5],
      [3, 4],
    ];
  if (arms === 'pain')
    return [
      [-reach - 8, -4],
      [reach + 7, 3],
    ];
  // Seen from the front or back, the swing becomes height: stride 1 puts a hand 14 units below the
  // shoulder, stride -1 puts it 20 below.
  return [
    [-reach - 3, 17 - stride[0] * 3],
    [reach + 3, 17 - stride[1] * 3],
  ];
}

function paintArm(joints: Joints, body: Body, which: 0 | 1): void {
  const { pic, x, size, pose, shoulder } = joints;
  const isSide = pose.view === 'S';
  const outward = which ? 1 : -1;
  const fromX = x + (isSide ? 0 : outward * body.chest * 0.95) * size;
  const [handX, handY] = joints.hands[which]!;
  // The elbow is halfway between shoulder and hand and 3 units lower, so the arm sags instead of
  // being a straight stick.
  const elbowX = (fromX + handX) / 2 - outward * 0.5;
  const elbowY = (shoulder + handY) / 2 + 3 * size;
  const radius = body.arm * size;
  const dim = isSide && which === 0 ? 2 : 0;
  // Without a sleeve the arm is bare and takes the colour of the skin.
  const [sleeveRamp, sleeveShade] = body.sleeve ?? body.skin;
  limb(pic, fromX, shoulder, elbowX, elbowY, radius * 1.15, radius, sleeveRamp, sleeveShade - dim);
  limb(pic, elbowX, elbowY, handX, handY, radius, radius * 0.9, sleeveRamp, sleeveShade - dim);
  const [ramp, shade] = body.skin;
  blob(pic, handX, handY, 2.8 * size, 2.8 * size, ramp, shade - dim);
  if (!body.claws) return;
  for (const finger of [-1, 0, 1]) {
    line(pic, handX, handY, handX + finger * 2.2 * size, handY + 4 * size, C(R.TAN, 12), size > 1.5 ? 2 : 1);
  }
}

/** One picture of a figure; its feet stand at the origin. */
function paintHuman(body: Body, pose: Pose): Pic {
  const { size } = body;
  // Leaves 22 units on each side of the chest for outstretched arms and 26 above the neck for the
  // head and what is on it. Size 1, chest 9 and neck 40 give 62 × 66.
  const wide = Math.ceil((body.chest * 2 + 44) * size);
  const high = Math.ceil((body.neck + 26) * size);
  const pic = new Pic(wide, high).origin(wide / 2, high);
  const x = wide / 2;
  const ground = high - BASE;
  // The body rises by half of the higher foot's lift, in units: 0.45 at a lift of 0.9. Shoulder,
  // hip and head must all use it, or the figure would come apart while walking.
  const bounce = (Math.max(...pose.lift) * size) / 2;
  const shoulder = ground - body.shoulder * size - bounce;
  const hands = handsOf(pose, body.chest).map(([dx, dy]) => [x + dx * size, shoulder + dy * size] as const);
  const isSide = pose.view === 'S';
  // In pain the head goes back by the full lean and the chest by 0.6 of it, while the hips stay in
  // place.
  const lean = pose.arms === 'pain' ? (isSide ? -3 : -1.5) : 0;
  const head = [x + (lean + (isSide ? 1.5 : 0)) * size, ground - body.neck * size - bounce] as const;
  const joints: Joints = { pic, pose, x, size, shoulder, hip: ground - body.hip * size - bounce, head, hands };
  // From here on order is depth: what hangs behind, the far arm in a side view, the legs, then the
  // trunk over the tops of the legs.
  body.behind?.(joints);
  if (isSide) paintArm(joints, body, 0);
  paintLeg(joints, body, 0);
  paintLeg(joints, body, 1);
  const [ramp, shade] = body.coat;
  const flat = isSide ? 0.72 : 1;
  limb(
    pic,
    x,
    joints.hip - size,
    x + lean * size * 0.6,
    shoulder + 3 * size,
    body.belly * size * flat,
    body.chest * size * flat,
    ramp,
    shade,
    6,
  );
  if (pose.view === 'B') {
    paintArm(joints, body, 0);
    paintArm(joints, body, 1);
    body.head(joints);
    body.worn?.(joints);
  } else {
    body.head(joints);
    if (!isSide) paintArm(joints, body, 0);
    paintArm(joints, body, 1);
    body.worn?.(joints);
  }
  // Blood goes on after everything worn, and the rim comes last so that it follows the finished
  // outline.
  bleed(joints, pose.blood);
  return edge(pic);
}

function bleed({ pic, x, shoulder, size }: Joints, amount: number): void {
  const random = rng(amount * 17 + 3);
  for (let drop = 0; drop < amount * 3; drop++) {
    const dropX = Math.round(x + (random() - 0.5) * 16 * size);
    const dropY = Math.round(shoulder + random() * 18 * size);
    // Drops whose centre misses the figure are skipped, so amount * 3 is the most there can be: 9
    // tries for 3, none for 0.
    if (pic.get(dropX, dropY)) blob(pic, dropX, dropY, 1 + random() * 2 * size, 1 + random() * 2 * size, R.RED, 6, 4);
  }
}

const still = { lift: [0, 0], stride: [0, 0] } as const;
/** Left foot ahead, passing, right foot ahead, passing. */
const steps = [
  { lift: [0.9, 0], stride: [1, -1] },
  { lift: [0.3, 0.6], stride: [0.1, -0.1] },
  { lift: [0, 0.9], stride: [-1, 1] },
  { lift: [0.6, 0.3], stride: [-0.1, 0.1] },
] as const;

interface HumanFrames {
  /** Letters of the frames of a fall, and of a violent one. */
  death: string;
  torn?: string;
}

type Put = (name: string, pic: Pic) => void;

/** All pictures of a figure: walking, attack, pain, death. */
export function regHuman(put: Put, code: string, body: Body, { death, torn }: HumanFrames): void {
  for (const view of ['F', 'S', 'B'] as const) {
    steps.forEach((step, at) => {
      put(`${code}${'ABCD'[at]}${view}`, paintHuman(body, { view, arms: 'walk', blood: 0, ...step }));
    });
    // The back is painted for walking only; aiming and firing exist for front and side.
    if (view === 'B') continue;
    put(`${code}E${view}`, paintHuman(body, { view, arms: 'aim', blood: 0, ...still }));
    put(`${code}F${view}`, paintHuman(body, { view, arms: 'fire', blood: 0, ...still }));
  }
  put(`${code}GF`, paintHuman(body, { view: 'F', arms: 'pain', blood: 3, ...still }));
  // This picture is not stored itself; it is the one that gets turned to make the fall.
  const hurt = paintHuman(body, { view: 'F', arms: 'pain', blood: 4, ...still });
  // The string gives both the number of frames and their letters: 'HIJ' would make three, the last
  // of them lying flat.
  deathFrames(hurt, death.length).forEach((pic, at) => {
    put(`${code}${death[at]}F`, pic);
  });
  if (torn)
    gibFrames(body.coat[0], torn.length, body.size).forEach((pic, at) => {
      put(`${code}${torn[at]}F`, pic);
    });
}

/** A fall backwards that ends flat, in a pool. */
export function deathFrames(standing: Pic, count: number, bloodRamp: number = R.RED): Pic[] {
  const { w, h } = standing;
  const wide = Math.ceil(w + 0.9 * h);
  return Array.from({ length: count }, (_, at) => {
    // Runs up to exactly 1 in the last frame. With five frames the first is turned by 90 × 0.2 ×
    // 0.98 = 17.64 degrees and the last by 88.2.
    const share = (at + 1) / count;
    const quarter = (Math.PI / 2) * share;
    // The head falls to the left, so the feet slide right by up to 0.42 of the height, which keeps
    // the lying body near the middle.
    const feetX = wide / 2 + 0.42 * h * Math.sin(quarter);
    const fallen = rotate(standing, -quarter * 0.98, [w / 2, h - 2], [feetX, h - 2 - share * 2], wide, h);
    const flat = at === count - 1 ? squashed(fallen, 0.75) : fallen;
    const pic = new Pic(wide, h).origin(wide / 2, h);
    // Only the last two frames have a pool, and it grows: 12 blobs, then 14, in a fall of five. It
    // is painted first so the body lies on it.
    if (at >= count - 2) pool(pic, 6 + 2 * at, bloodRamp);
    // Copying by index works because flat and pic have the same width and height; empty pixels are
    // skipped to keep the pool visible.
    flat.px.forEach((colour, index) => {
      if (colour) pic.px[index] = colour;
    });
    return pic;
  });
}

/** Lower, with the feet staying where they are. */
function squashed(source: Pic, share: number): Pic {
  // Each row reads one further up, measured from the lower edge. At height 60 and share 0.75, row
  // 15 shows source row 0, and the rows above it stay empty.
  return new Pic(source.w, source.h).fill((x, y) => source.get(x, Math.floor(source.h - (source.h - y) / share)));
}

function pool(pic: Pic, blobs: number, ramp: number): void {
  const random = rng(blobs * 31);
  for (let drop = 0; drop < blobs; drop++) {
    blob(pic, pic.w / 2 + (random() - 0.5) * 40, pic.h - 2.5, 4 + random() * 8, 1.2 + random() * 1.6, ramp, 5, 3);
  }
}

/** What is left of somebody whom too much hit at once. */
function gibFrames(ramp: number, count: number, size = 1): Pic[] {
  const wide = Math.ceil(76 * size);
  const high = Math.ceil(56 * size);
  const random = rng(ramp * 13 + 7);
  // The pieces are drawn once, before the frames, so each keeps its course, size and colour
  // throughout. About half are red, as R.RED is in the list twice.
  const pieces = Array.from({ length: 18 }, () => ({
    angle: random() * Math.PI * 2,
    speed: 8 + random() * 26,
    radius: (1.6 + random() * 4) * size,
    ramp: [R.RED, R.FLESH, ramp, R.RED][Math.floor(random() * 4)]!,
  }));
  return Array.from({ length: count }, (_, at) => {
    const share = (at + 1) / count;
    const pic = new Pic(wide, high).origin(wide / 2, high);
    if (share > 0.5) pool(pic, 8 + at * 2, R.RED);
    for (const piece of pieces) {
      const x = wide / 2 + Math.cos(piece.angle) * piece.speed * share * size;
      const flight = Math.abs(Math.sin(piece.angle)) * piece.speed * size;
      // Starts 22 units up and ends on the ground. The product 4 * share * (1 - share) is an arc:
      // 0 at both ends and 1 halfway, where a piece is lifted by its full flight.
      const y = high - 22 * size * (1 - share) - flight * 4 * share * (1 - share) - piece.radius * 0.6;
      blob(
        pic,
        x,
        Math.min(high - piece.radius * 0.7, y),
        piece.radius,
        piece.radius * (share === 1 ? 0.6 : 1),
        piece.ramp,
        7,
        5,
      );
    }
    return edge(pic, 2);
  });
}
