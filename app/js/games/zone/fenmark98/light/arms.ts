/*
 * Builds the meshes that are held before the eye, a weapon or a detector with its gloved hands and
 * sleeved arms, and works out the matrix that moves them in each frame. A build function lays the
 * model's shapes into one mesh, closes fists around it and lets the arms reach from fixed
 * shoulders to the wrists. It returns that mesh with the points that depend on the model's
 * measures. The pose functions keep no state: they turn aim, bob, sprint, reload and shot time
 * into one offset and three angles. A weapon's pose needs the view model built for that same
 * weapon, since aiming uses its measured shift to the eye.
 */
import { type Matrix, multiply, rotation, translation } from '#lib/vector.ts';
import { clamp } from '../land/maths.ts';
import { RIGS } from '../models/items.ts';
import { prepare, type Shape } from '../models/shapes.ts';
import type { HandsPose } from '../types.ts';
import { dot, FEEL, Mesh, minus, plus, unit, type Vec } from './mesh.ts';

/** The hero's arms: x ahead of the eye, y to the left, z up. Shoulders stand still, wrists go where the thing is held. */

export const FOREARM = 0.29;
export const UPPER_ARM = 0.32;
type Side = 'right' | 'left';
export const SHOULDERS: Record<Side, Vec> = { right: [0.1, -0.27, -0.27], left: [0.1, 0.27, -0.27] };
export const POLES: Record<Side, Vec> = { right: [0, -1, -0.55], left: [0, 1, -0.4] };
/** Behind it a stock would fill the view. */
export const STOCK_CUT = -0.2;

export interface Wrist {
  side: Side;
  at: Vec;
}

/**
 * Finds the elbow by the law of cosines, in the triangle of forearm, upper arm and the line from
 * wrist to shoulder. For a distance of 0.5, cos is 0.2317 / 0.29 = 0.8, so the elbow lies 0.23
 * along that line and 0.17 to the side that the pole points to.
 */
export function elbow(wrist: Vec, shoulder: Vec, pole: Vec): Vec {
  const way = minus(shoulder, wrist);
  const u = unit(way);
  // Keeps the triangle possible: at most 0.60 of the arm's 0.61, so that it stays a little bent.
  // If the wrist is farther off, the forearm keeps its length and the upper arm is drawn longer,
  // as its tube ends at the shoulder in any case.
  const d = clamp(Math.hypot(...way), 0.05, FOREARM + UPPER_ARM - 0.01);
  const cos = clamp((FOREARM ** 2 + d ** 2 - UPPER_ARM ** 2) / (2 * FOREARM * d), -1, 1);
  // Takes from the pole its part along the arm. Only a side step at a right angle keeps the
  // forearm at its length, so a pole must not run parallel to the arm.
  const p = unit(plus(pole, u, -dot(pole, u)));
  return plus(plus(wrist, u, FOREARM * cos), p, FOREARM * Math.sqrt(1 - cos * cos));
}

/**
 * Adds to the mesh that it is given and returns the same one, so hands, weapon and arms end up in
 * a single mesh. A one-handed hold simply passes one wrist.
 */
export function arms(wrists: readonly Wrist[], sleeve: Vec, mesh = new Mesh()): Mesh {
  const cuff = sleeve.map((part) => part * 0.75) as unknown as Vec;
  for (const { side, at } of wrists) {
    const shoulder = SHOULDERS[side];
    const bend = elbow(at, shoulder, POLES[side]);
    const dir = unit(minus(bend, at));
    // The cuff starts a little before the wrist and ends 0.03 behind it, where the sleeve takes
    // over, so that no gap opens at the hand.
    const end = plus(at, dir, 0.03);
    mesh.tube(plus(at, dir, -0.006), end, 0.032, 0.033, cuff, 10, false, FEEL.cloth);
    mesh.tube(end, bend, 0.031, 0.04, sleeve, 10, false, FEEL.cloth);
    // Fills the wedge that two straight tubes leave open on the outside of the bend.
    mesh.ball(bend, 0.041, sleeve, 8, FEEL.cloth);
    mesh.tube(bend, shoulder, 0.043, 0.05, sleeve, 10, false, FEEL.cloth);
  }
  return mesh;
}

/** What of a part is left in front of the cut; nothing of what lies behind it. */
export function trimStock(kind: string, size: Vec, position: Vec): [size: Vec, position: Vec] | [undefined, undefined] {
  // Other kinds than boxes are kept or dropped whole, judged by their centre; only a box can be
  // shortened.
  if (kind !== 'box') return position[0] < STOCK_CUT ? [undefined, undefined] : [size, position];
  if (position[0] > -0.15) return [size, position];
  // Sizes are half lengths. A box at -0.3 with half length 0.2 reaches from -0.5 to -0.1; cut at
  // -0.2 it keeps 0.1, which gives half length 0.05 and centre -0.15.
  const front = position[0] + size[0];
  const rear = Math.max(position[0] - size[0], STOCK_CUT);
  // A remainder of 0.01 or less is dropped rather than kept as a sliver.
  if (front <= rear + 0.01) return [undefined, undefined];
  return [
    [(front - rear) / 2, size[1], size[2]],
    [(front + rear) / 2, position[1], position[2]],
  ];
}

export interface ViewModel {
  mesh: Mesh;
  /** Where it spits fire. */
  muzzle: Vec;
  /** How far it is moved so that the eye looks along its top. */
  toEye: Vec;
}

const skin: Vec = [176, 128, 100];
const glove: Vec = [74, 62, 48];

/** A hand around something upright: `out` is the direction in which its fingers close. */
function fist(mesh: Mesh, at: Vec, out: Vec, up: Vec, isGloved: boolean): void {
  const color = isGloved ? glove : skin;
  const feel = isGloved ? FEEL.cloth : FEEL.skin;
  // The cross product of out and up gives the third axis of the hand. With out ahead and up along
  // z it is [0, -1, 0], to the right; normalising it allows for an out and up that are not quite
  // square to each other.
  const across = unit([
    out[1] * up[2] - out[2] * up[1],
    out[2] * up[0] - out[0] * up[2],
    out[0] * up[1] - out[1] * up[0],
  ]);
  const spot = (o: number, u: number, a: number) => plus(plus(plus(at, out, o), up, u), across, a);
  mesh.ball(spot(-0.018, 0, 0), 0.036, color, 8, feel);
  // Four fingers, 0.0195 apart, from 0.03 above the middle of the hand down to 0.0285 below it.
  for (let finger = 0; finger < 4; finger++) {
    const high = 0.03 - finger * 0.0195;
    const knuckle = spot(0.012, high, 0.026);
    const tip = spot(0.026, high - 0.003, -0.018);
    mesh.tube(spot(-0.02, high * 0.9, 0.026), knuckle, 0.0115, 0.0112, color, 7, false, feel);
    mesh.ball(knuckle, 0.0115, color, 6, feel);
    // The glove leaves the ends of the first three fingers bare.
    mesh.tube(knuckle, tip, 0.0112, 0.0096, isGloved && finger < 3 ? skin : color, 7, true, FEEL.skin);
  }
  mesh.tube(spot(-0.016, 0.024, -0.024), spot(0.022, 0.04, -0.02), 0.0125, 0.0105, color, 7, true, feel);
}

/** Varnish is bright in a bag, and dull in the field. */
const worn = (each: Shape): Shape =>
  each.mat === 'wood'
    ? { ...each, colour: [each.colour[0] * 0.74, each.colour[1] * 0.8, each.colour[2] * 0.88] }
    : each;
const feelOf = ({ mat }: Shape): number =>
  mat === 'wood' ? FEEL.wood : mat === 'cloth' || mat === 'leather' || mat === 'rubber' ? FEEL.cloth : FEEL.plain;
/**
 * The lowest byte is red: 0x304050 becomes [80, 64, 48].
 */
const rgb = (word: number): Vec => [word & 255, (word >>> 8) & 255, (word >>> 16) & 255];

/**
 * Scales about the model's own origin before it is turned or placed. `place` is for points, while
 * `turn` gets the same scaling without the shift, and so must hold the same rotation as `place`.
 */
function addModel(
  mesh: Mesh,
  shapes: readonly Shape[],
  scale: number,
  place: (v: Vec) => Vec,
  turn: (v: Vec) => Vec,
): void {
  // `worn` answers with a changed copy of a wooden shape, so the list passed in keeps its bright
  // colours.
  for (const each of shapes.map(worn)) {
    mesh.shape(
      each,
      (v) => place([v[0] * scale, v[1] * scale, v[2] * scale]),
      (v) => turn([v[0] * scale, v[1] * scale, v[2] * scale]),
      feelOf(each),
    );
  }
}

const same = (v: Vec): Vec => v;

/**
 * Blades and the `f1` are turned in the hand and need one arm; everything else is cut at the
 * stock, enlarged and held straight ahead. Both ways add model, fists and arms to one mesh.
 */
export function buildWeapon(id: string, sleeve: number, oneHand: boolean): ViewModel {
  const mesh = new Mesh();
  const isBlade = id === 'knife' || id === 'cleaver';
  const all = prepare(RIGS[id]?.() ?? []);
  if (isBlade || id === 'f1') {
    const grip: Vec = [0.5, -0.13, -0.13];
    // Blades stand in their models; in the hand they point ahead and a little up.
    const lean = isBlade ? 0.85 : 0.2;
    const [c, s] = [Math.cos(lean), Math.sin(lean)];
    // A turn about y that takes the model's up to [s, 0, c]. With a lean of 0.85 that is about
    // [0.75, 0, 0.66].
    const turn = ([x, y, z]: Vec): Vec => [z * s + x * c, y, z * c - x * s];
    addModel(mesh, all, 1.15, (v) => plus(grip, turn(v), 1), turn);
    const hand = plus(grip, turn([0, 0, isBlade ? -0.045 : 0]), 1);
    fist(mesh, hand, turn([1, 0, 0]), turn([0, 0, 1]), true);
    arms([{ side: 'right', at: plus(hand, [-0.055, -0.012, -0.035], 1) }], rgb(sleeve), mesh);
    // No shift to the eye, so aiming does not move these.
    return { mesh, muzzle: [0.6, -0.1, 0], toEye: [0, 0, 0] };
  }
  // Size and centre are undefined together, so testing the size is enough to drop a shape.
  const shapes = all.flatMap((shape): Shape[] => {
    const [size, c] = trimStock(shape.kind, shape.size, shape.c);
    return size ? [{ ...shape, size, c }] : [];
  });
  // The foremost end of what is left after the cut. It decides between the short and the long
  // hold, and later where the muzzle and the left hand go.
  const long = Math.max(...shapes.map((each) => each.c[0] + each.size[0]));
  const isShort = long < 0.24 || id === 'obrez';
  const scale = isShort ? 1.3 : 1.22;
  const hold: Vec = isShort ? [0.54, -0.1, -0.105] : [0.52, -0.12, -0.135];
  // Its sights: the highest thing on it.
  const top =
    Math.max(...shapes.map((each) => each.c[2] + (each.kind === 'cyl' ? each.size[0] : each.size[2]))) * scale;
  addModel(mesh, shapes, scale, (v) => plus(v, hold, 1), same);
  const grip = plus(hold, [(isShort ? -0.05 : -0.1) * scale, 0, -0.045 * scale], 1);
  fist(mesh, grip, [1, 0, 0], [0.24, 0, 0.97], true);
  const wrists: Wrist[] = [{ side: 'right', at: plus(grip, [-0.06, -0.012, -0.03], 1) }];
  if (!oneHand) {
    // On a short weapon the left hand closes beside the right one. On a long one it goes forward
    // by 0.4 of the length, at most 0.17 before scaling: a length of 0.3 gives 0.12 * 1.22 =
    // 0.146.
    const guard = isShort
      ? plus(grip, [0.012, 0.022, -0.024], 1)
      : plus(hold, [Math.min(0.17, long * 0.4) * scale, 0.006, -0.016], 1);
    fist(mesh, guard, isShort ? [1, -0.3, 0] : [0, -0.5, 0.86], isShort ? [0.2, 0, 0.98] : [1, 0, 0], true);
    wrists.push({ side: 'left', at: plus(guard, isShort ? [-0.055, 0.035, -0.03] : [-0.045, 0.035, -0.045], 1) });
  }
  arms(wrists, rgb(sleeve), mesh);
  const isScoped = id === 'heronry' || id === 'vydra';
  // The shift cancels the hold and the height of the sights. With a hold of -0.135 and a top of
  // 0.08 it raises by 0.043, which leaves the top 0.012 below the eye's axis; the two scoped ids
  // get 0.004.
  return {
    mesh,
    muzzle: plus(hold, [long * scale + 0.02, 0, 0.026 * scale], 1),
    toEye: [isShort ? -0.02 : -0.06, -hold[1], -hold[2] - top - (isScoped ? 0.004 : 0.012)],
  };
}

export function buildDetector(id: string, sleeve: number): ViewModel {
  const mesh = new Mesh();
  const at: Vec = [0.5, 0.16, -0.1];
  // Its face looks back at the eye, leaning away above.
  const lean = 0.42;
  const [c, s] = [Math.cos(lean), Math.sin(lean)];
  // The model's x goes to the right and its z up and ahead, so the side that looks along -y faces
  // back to the eye and slightly up.
  const turn = ([x, y, z]: Vec): Vec => [y * c + z * s, -x, z * c - y * s];
  const scale = id === 'shmel' ? 0.8 : 0.95;
  addModel(mesh, prepare(RIGS[id]?.() ?? []), scale, (v) => plus(at, turn(v), 1), turn);
  const hand = plus(at, [0.012, 0.004, -0.062], 1);
  fist(mesh, hand, [-0.2, -0.98, 0], [0.1, 0, 1], true);
  arms([{ side: 'left', at: plus(hand, [-0.03, 0.05, -0.05], 1) }], rgb(sleeve), mesh);
  return { mesh, muzzle: at, toEye: [0, 0, 0] };
}

/** Moves a model by `offset` and turns it about a pivot: about x, then y, then z. */
export function placed(pivot: Vec, offset: Vec, [ax, ay, az]: Vec): Float32Array {
  // Read from right to left: the pivot goes to the origin, the turns follow, and the last step
  // puts it back with the offset added. Without the first step the model would swing around the
  // eye.
  const turned = multiply(rotation(az, [0, 0, 1]), multiply(rotation(ay, [0, 1, 0]), rotation(ax, [1, 0, 0])));
  const there = translation(pivot[0] + offset[0], pivot[1] + offset[1], pivot[2] + offset[2]);
  return multiply(there, multiply(turned, translation(-pivot[0], -pivot[1], -pivot[2])));
}

/** What the hand lags behind the body turns the thing in it a little. */
const lag = ([, y, z]: Vec): [number, number] => [-y * 1.6, z * 0.5];

type DetectorState = Partial<Pick<HandsPose, 'detK' | 'sprint' | 'bobX' | 'bobY'>>;
/**
 * With nothing given, the detector is fully shown and at rest. As detK falls to 0 it sinks by 0.35
 * and tips by 0.8.
 */
export function detectorPose({ detK = 1, sprint = 0, bobX = 0, bobY = 0 }: DetectorState): Matrix {
  const hide = 1 - detK;
  const offset: Vec = [-0.04 * sprint, 0.5 * bobX, bobY - 0.35 * hide - 0.05 * sprint];
  const [first, second] = lag([0, offset[1], bobY]);
  return placed([0.35, 0.2, -0.3], offset, [-0.25 * sprint, 0.8 * hide + second + 0.3 * sprint, first]);
}

/** A weapon kicks, is loaded, swings, and is carried aside in a run. */
export function weaponPose(hands: HandsPose, model: ViewModel): Matrix {
  const { aim, raised, sprint = 0, bobX = 0, bobY = 0, sinceShot, reload, melee } = hands;
  const hide = 1 - raised;
  // Aiming leaves a fifth of the bob, so that the sights stay nearly still.
  const calm = 1 - 0.8 * aim;
  // Rises and falls once over a reload, with 0 at both ends: a quarter of the way in it is 0.71 **
  // 0.6 = 0.81. The clamp matters, since a negative sine to a broken power would be NaN.
  const load = reload === undefined ? 0 : Math.sin(Math.min(1, Math.max(0, reload)) * Math.PI) ** 0.6;
  // The recoil fades to a quarter in 0.1 seconds. A melee blow uses the same clock, so it switches
  // the kick off and has half a sine over 0.42 seconds instead.
  const kick = melee ? 0 : Math.exp(-sinceShot * 14) * (1 - 0.35 * aim);
  const swing = melee && sinceShot < 0.42 ? Math.sin((sinceShot / 0.42) * Math.PI) : 0;
  const eye = model.toEye;
  // Each cause adds its own share, so they can overlap freely. At full aim the whole of toEye is
  // in it.
  const offset: Vec = [
    eye[0] * aim - 0.055 * kick - 0.05 * sprint + 0.16 * swing,
    eye[1] * aim + 0.5 * bobX * calm + 0.1 * swing + 0.03 * load,
    eye[2] * aim + bobY * calm - 0.4 * hide - 0.05 * sprint - 0.07 * load + 0.012 * kick + 0.05 * swing,
  ];
  const [first, second] = lag([0, bobX * calm, bobY * calm]);
  // With the weapon raised and nothing else going on, the angles are 0, so aiming is a pure shift
  // and the sights stay level.
  return placed([0.36, -0.14, -0.2], offset, [
    0.5 * load + 0.15 * sprint - 0.25 * swing,
    0.8 * hide + second - 0.1 * kick + 0.16 * sprint - 0.3 * load + 0.5 * swing,
    first + 0.34 * sprint + 0.16 * load + 0.3 * swing,
  ]);
}
