/*
 * Turns posed models into the named pictures of every actor type. A request enters at
 * actorSprites, which looks in a map shared by the whole module; on a miss paintersOf picks the
 * frame builder for the type. Each builder returns a table from frame name to a function that
 * poses a model, renders it and, for a corpse, adds a pool of blood. The names carry the state:
 * `s3` is standing at turn 3, `w1_3` is walking step 1 at turn 3, and code that shows a frame has
 * to spell them the same way.
 */
import { hex, type Picture, type PictureSet, pictureSet, shade } from '#lib/pixels.ts';
import { mulberry32 } from '#lib/random.ts';
import { dogModel, ghostModel, type MechaPose, mechaModel, muzzleFlash } from './creatures.ts';
import { type FigureSpec, humanoid, type Pose, standPose, walkPose } from './figures.ts';
import type { Model, Vector } from './model.ts';
import { renderModel, type View } from './render-model.ts';
import { SPEC } from './specs.ts';

/**
 * The values are functions, not pictures, so filling a table renders nothing and each frame costs
 * time only when its function runs.
 */
type Painters = Record<string, () => Picture>;

const EIGHTH = Math.PI / 4;
const BLOOD = hex('#8a0808');

/** A pool under a figure, never over the figure itself. */
export function blood(pic: Picture, amount: number): Picture {
  // The seed depends on the width and the amount alone, so painting the same corpse again gives
  // the same ragged pool.
  const random = mulberry32(31 * pic.w + 7 * amount);
  // The bounds start inside out so that the first opaque pixel sets both. An empty picture leaves
  // them so: at width 64 and amount 0.9 `half` comes to about -28, and no pixel is painted.
  let [left, right, bottom] = [pic.w, 0, 0];
  pic.px.forEach((colour, at) => {
    if (!colour) return;
    left = Math.min(left, at % pic.w);
    right = Math.max(right, at % pic.w);
    // Pixels arrive row by row from the top, so the last opaque one is in the lowest row and no
    // maximum is needed.
    bottom = Math.floor(at / pic.w);
  });
  const middle = (left + right) / 2;
  // Half the width of the pool. A body over columns 10 to 49 is 40 wide, and with amount 0.9 this
  // gives 22.8, nearly three pixels more than the body on either side.
  const half = 0.55 * amount * (right - left + 1) + 3;
  for (let y = Math.max(0, bottom - 2); y <= Math.min(pic.h - 1, bottom + 2); y++) {
    for (let x = 0; x < pic.w; x++) {
      const away = Math.abs(x - middle);
      // Opaque pixels are skipped, which is what keeps the pool behind the body. The chance of a
      // gap grows from nothing in the middle to 90 per cent at the rim, so the edge breaks up into
      // drops.
      if (away > half || pic.get(x, y) || random() <= (0.9 * away) / half) continue;
      pic.set(x, y, shade(BLOOD, 0.75 + 0.4 * random()));
    }
  }
  return pic;
}

/** Lets a standing model fall to its right, by `tip` radians, and keeps it in the middle of the picture. */
function fallen(model: Model, tip: number, height = 30, view: View = {}): Picture {
  // The feet move left and up as the body tips right. At tip 1.1 the sine is 0.89, so with height
  // 30 cx goes from 32 to about 5 and cy from 62 to about 54. A pitch in `view` replaces the
  // computed one, but tip, cx and cy come after the spread and cannot be overridden.
  const away = Math.sin(tip);
  return renderModel(model, { pitch: 0.42 * away, ...view, tip, cx: 32 - height * away, cy: 62 - 9 * away });
}

/**
 * `side` swaps the legs and the turn of the head while the arms stay as they are, so pain1 and
 * pain2 look like different hits.
 */
const hurt = (side: 1 | -1): Pose => ({
  armL: { p: -0.2, r: 0.9, e: 0.8 },
  armR: { p: 0.5, r: 0.7, e: 1.2 },
  thighL: side * 0.25,
  thighR: -side * 0.25,
  kneeL: 0.3,
  kneeR: 0.3,
  lean: -0.28,
  hover: -0.8,
  mouthOpen: true,
  headPitch: -0.25,
  headYaw: side * 0.35,
});

/**
 * Shared by the falling frames and the corpse: the limbs stay fixed and the tip angle alone
 * carries the fall.
 */
const slumped: Pose = {
  armL: { p: 0.3, r: 1.1, e: 0.4 },
  armR: { p: -0.2, r: 1.2, e: 0.3 },
  thighL: 0.5,
  thighR: 0.1,
  kneeL: 0.8,
  kneeR: 0.3,
  lean: 0.1,
  mouthOpen: true,
  headPitch: -0.2,
};

/** Both arms ahead with a second weapon, one arm with a single one. */
function aimPose(spec: FigureSpec, recoil = 0): Pose {
  // Recoil lowers the swing: shoot3 of a soldier passes 0.25 and brings the arm from 1.18 down to
  // 0.93.
  const arm = { p: 1.18 - recoil, r: 0.1, e: 0.22 };
  const pose = standPose();
  // For a left hand that is empty while the right does not hold a pistol. The negative `r` brings
  // the arm inwards across the chest to steady the weapon; beside a pistol the left arm just hangs
  // as in standing.
  const supports = { p: 0.9 - recoil, r: -0.35, e: 0.7 };
  return {
    ...pose,
    armR: arm,
    armL: spec.heldLeft ? arm : spec.held === 'pistol' ? pose.armL : supports,
    thighL: 0.2,
    thighR: -0.2,
    hover: -0.5,
    lean: 0.06,
  };
}

const withFlash = (model: Model, size: number): Model => {
  // The muzzle mark is set by the arm that holds a weapon. Without one the flash goes to the
  // origin, on the floor between the feet.
  const muzzle = model.marks.muzzle?.p ?? [0, 0, 0];
  // Minus y is the front, so the flash sits one unit nearer the viewer than the barrel's end.
  const ahead: Vector = [muzzle[0], muzzle[1] - 1, muzzle[2]];
  return { ...model, prims: [...model.prims, ...muzzleFlash(ahead, size)] };
};

/**
 * Gives 49 frames: nine seen from the front alone, eight standing turns and four walking steps for
 * each turn.
 */
function soldierFrames(spec: FigureSpec): Painters {
  const draw = (pose: Pose, view?: View) => renderModel(humanoid(spec, pose), view);
  const painters: Painters = {
    pain1: () => draw(hurt(1)),
    pain2: () => draw(hurt(-1)),
    shoot1: () => draw(aimPose(spec)),
    shoot2: () => renderModel(withFlash(humanoid(spec, aimPose(spec)), 3.6)),
    shoot3: () => draw(aimPose(spec, 0.25)),
    die1: () => draw({ ...hurt(1), kneeL: 1, kneeR: 0.9, thighL: 0.5, thighR: 0.3, hover: -5 }),
    die2: () => fallen(humanoid(spec, slumped), 0.55),
    die3: () => fallen(humanoid(spec, slumped), 1.1),
    dead: () => blood(fallen(humanoid(spec, slumped), Math.PI / 2), 0.9),
  };
  // `let` gives every round its own `turn` and `f`, which the painters still need when they run
  // long after the loop has ended.
  for (let turn = 0; turn < 8; turn++) {
    painters[`s${turn}`] = () => draw(standPose(), { yaw: turn * EIGHTH });
    for (let f = 0; f < 4; f++) painters[`w${f}_${turn}`] = () => draw(walkPose(f), { yaw: turn * EIGHTH });
  }
  return painters;
}

/**
 * A boss has 11 frames, all from the front: no pain frames and no turns, so names such as `s0` or
 * `w0_3` do not exist here.
 */
function bossFrames(spec: FigureSpec): Painters {
  const view: View = { scale: 0.94 };
  // Keeps the weapon raised while walking. A left arm without a weapon keeps the swing that
  // walkPose gave it.
  const ready = (pose: Pose): Pose => {
    const arm = { p: 0.75, r: 0.2, e: 0.5 };
    return { ...pose, armR: arm, armL: spec.heldLeft ? arm : pose.armL };
  };
  const painters: Painters = {
    shoot1: () => renderModel(humanoid(spec, aimPose(spec)), view),
    shoot2: () => renderModel(bothFlash(humanoid(spec, aimPose(spec)), spec), view),
    shoot3: () => renderModel(humanoid(spec, aimPose(spec, 0.2)), view),
    die1: () => renderModel(humanoid(spec, hurt(1)), view),
    die2: () => fallen(humanoid(spec, slumped), 0.5, 30, view),
    die3: () => fallen(humanoid(spec, slumped), 1.05, 30, view),
    dead: () => blood(fallen(humanoid(spec, slumped), Math.PI / 2, 31, view), 1),
  };
  for (let f = 0; f < 4; f++) painters[`w${f}`] = () => renderModel(humanoid(spec, ready(walkPose(f))), view);
  return painters;
}

/** A boss with a weapon in each hand fires both. */
function bothFlash(model: Model, spec: FigureSpec): Model {
  // A flask and a staff give no flash, so shoot2 looks the same as shoot1 for their bearers.
  if (spec.held === 'flask' || spec.held === 'staff') return model;
  const one = withFlash(model, 5);
  const muzzle = model.marks.muzzle?.p;
  if (!spec.heldLeft || !muzzle) return one;
  // With two weapons the muzzle mark is that of the left arm, which is built last, so the mirrored
  // x lands at the right hand. This relies on aimPose giving both arms the same angles.
  return { ...one, prims: [...one.prims, ...muzzleFlash([-muzzle[0], muzzle[1] - 1, muzzle[2]], 5)] };
}

function dogFrames(): Painters {
  const seen: View = { pitch: 0.1, scale: 1.12 };
  // Side on to the viewer. die1 and die2 replace the pitch with -0.25 and -0.7, and dead keeps
  // -1.15, so the dog rolls over in three steps; there is no die3.
  const lying: View = { yaw: Math.PI / 2, pitch: -1.15, cx: 29, cy: 59 };
  const painters: Painters = {
    pain1: () => renderModel(dogModel(0, 1, 0.1), seen),
    pain2: () => renderModel(dogModel(0.4, 0.6, 0), seen),
    shoot1: () => renderModel(dogModel(0.4, 0.6, 0.2), { pitch: 0.1, scale: 1.1 }),
    shoot2: () => renderModel(dogModel(-0.6, 1.6, 0.3), { scale: 1.3, pitch: 0.2 }),
    shoot3: () => renderModel(dogModel(0, 0.8, 0.1), { pitch: 0.1, scale: 1.1 }),
    die1: () => renderModel(dogModel(0.8, 1.4, 0.1), { ...lying, pitch: -0.25, tip: 0.25 }),
    die2: () => renderModel(dogModel(0.8, 1.4), { ...lying, pitch: -0.7, tip: 0.15 }),
    dead: () => blood(renderModel(dogModel(0.3, 1.2), lying), 0.7),
  };
  // Full stride, passing, opposite stride, passing: steps 2 and 3 are steps 0 and 1 with the legs
  // exchanged.
  const strides = [1, 0.2, -1, -0.2];
  for (let turn = 0; turn < 8; turn++) {
    const view = { ...seen, yaw: turn * EIGHTH };
    painters[`s${turn}`] = () => renderModel(dogModel(), view);
    for (const [f, stride] of strides.entries()) {
      painters[`w${f}_${turn}`] = () => renderModel(dogModel(stride), view);
    }
  }
  return painters;
}

/** Every second pixel of the hem is open, so that the wall shines through. */
function ghostFrames(): Painters {
  const painters: Painters = {};
  for (let variant = 0; variant < 4; variant++) {
    for (const step of [0, 1]) {
      // Clearing starts at row 39, where x + y is odd: in row 40 column 10 stays and column 11
      // becomes 0, which is transparent.
      painters[`w${step}_${variant}`] = () =>
        renderModel(ghostModel(step, variant)).map((old, x, y) => (y > 38 && (x + y) % 2 ? 0 : old));
    }
  }
  return painters;
}

function mechaFrames(): Painters {
  const draw = (pose: MechaPose, view?: View) => renderModel(mechaModel(pose), { scale: 1.04, ...view });
  // All four death frames use the same broken model; tip, pitch and the shifted centre make it
  // topple.
  const wreck = { broken: true };
  const painters: Painters = {
    shoot1: () => draw({}),
    shoot2: () => draw({ flash: 1 }),
    shoot3: () => draw({ flash: 2 }, { cy: 61 }),
    die1: () => draw(wreck),
    die2: () => draw(wreck, { tip: 0.3, cx: 30 }),
    die3: () => draw(wreck, { tip: 0.8, cx: 24, pitch: 0.2 }),
    dead: () => draw(wreck, { tip: Math.PI / 2, cx: 2, cy: 48, pitch: 0.55 }),
  };
  for (let step = 0; step < 4; step++) painters[`w${step}`] = () => draw({ step });
  return painters;
}

function brannocFrames(): Painters {
  const spec: FigureSpec = SPEC.brannoc;
  const draw = (pose: Pose) => renderModel(humanoid(spec, pose));
  // Both arms and both legs get the same values, so the leap is symmetrical. A swing of 2.6
  // radians, about 149 degrees from hanging, puts the arms above the head.
  const jump = (p: number, r: number, e: number, thigh: number, knee: number, hover: number): Pose => ({
    armL: { p, r, e },
    armR: { p, r, e },
    thighL: thigh,
    thighR: thigh,
    kneeL: knee,
    kneeR: knee,
    hover,
    mouthOpen: true,
  });
  const painters: Painters = {
    stand: () => draw(standPose()),
    jump1: () => draw(jump(2.6, 0.4, 0.2, 0.4, 0.9, 6)),
    jump2: () => draw(jump(2.9, 0.3, 0.1, 0, 0, 2)),
  };
  for (let f = 0; f < 4; f++) {
    painters[`run${f}`] = () => {
      const pose = walkPose(f);
      // walkPose holds the right arm as if it had a weapon, so running replaces it with the
      // opposite of the left. At f = 0 the left arm is at -0.67, the right at 0.67 and the left
      // thigh at 0.78.
      const swing = pose.armL.p * 1.6;
      return draw({
        ...pose,
        thighL: pose.thighL * 1.5,
        thighR: pose.thighR * 1.5,
        armL: { ...pose.armL, p: swing, e: 0.9 },
        armR: { p: -swing, r: 0.1, e: 0.9 },
        lean: 0.12,
      });
    };
  }
  return painters;
}

/**
 * Entries stay for as long as the module lives, and callers asking for the same type share one
 * PictureSet.
 */
const kept = new Map<string, PictureSet>();

/** Every picture of an actor type, painted when first shown. */
export function actorSprites(type: string): PictureSet {
  let set = kept.get(type);
  if (!set) {
    set = pictureSet(paintersOf(type));
    kept.set(type, set);
  }
  return set;
}

function paintersOf(type: string): Painters {
  if (type === 'dog') return dogFrames();
  if (type === 'ghost') return ghostFrames();
  if (type === 'mecha') return mechaFrames();
  if (type === 'brannoc') return brannocFrames();
  // Any type that gets this far must be a key of SPEC; the cast switches off the check. Building
  // the table does not read the spec, so a wrong name would show up only when a painter runs.
  const spec = SPEC[type as keyof typeof SPEC];
  return ['guard', 'officer', 'ss', 'mutant'].includes(type) ? soldierFrames(spec) : bossFrames(spec);
}
