/*
 * Lets a chain of limbs be drawn, picked, moved, lengthened and shortened. Limbs are stored as
 * lengths and relative angles, so a moved joint is worked out as a position from ikaJoints and
 * comes back through layJoints or the solver. Edits go straight into the chain's own data, while
 * editIka keeps the selected joint and a copy of the limbs for leaving without saving. The panel's
 * buttons change the same data and raise the stamp, which makes poseIka reach for the target
 * again.
 */
import { within } from '../buttons/kit.ts';
import type { SceneObject } from '../data/types.ts';
import type { Area } from '../frame/area.ts';
import type { Ctx, DrawHook, EditHook, SuiteEvent } from '../hooks.ts';
import { apply, copy, multiply, type Vec3 } from '../math.ts';
import { MW204 } from '../mw204.ts';
import { rgb } from '../raster/colour.ts';
import { startTransform } from '../transform/tool.ts';
import type { Block } from '../ui/block.ts';
import { okee } from '../ui/messages.ts';
import { project } from '../view3d/matrices.ts';
import { type Ika, ikaJoints, type Limb, poseIka, solveIka } from './ika.ts';

declare module '../hooks.ts' {
  interface GlobalState {
    /** The joint that is selected, and the limbs as they were. */
    editIka?: { sel: number; before: Limb[] } | null;
  }
}

/**
 * Copies each limb as well as the list, because solveIka and layJoints change len and alpha in
 * place and would alter a shared limb.
 */
const copyLimbs = (limbs: readonly Limb[]): Limb[] => limbs.map((limb) => ({ ...limb }));

/** Gives the chain new joints: lengths and angles follow. */
function layJoints(ika: Ika, joints: readonly Vec3[]): void {
  // The reverse of ikaJoints, which needs one joint more than there are limbs. Joints (0, 0), (1,
  // 0) and (1, 1) give two lengths of 1 and the angles 0 and π/2.
  let angle = 0;
  ika.limbs.forEach((limb, at) => {
    const [from, to] = [joints[at]!, joints[at + 1]!];
    const direction = Math.atan2(to[1] - from[1], to[0] - from[0]);
    limb.len = Math.max(0.01, Math.hypot(to[0] - from[0], to[1] - from[1]));
    limb.alpha = direction - angle;
    angle = direction;
  });
  // Read back from the limbs and not from the given joints, since a length raised to 0.01 shifts
  // all that follows.
  ika.eff = ikaJoints(ika).at(-1)!;
}

/** Draws the limbs as flat diamonds, and their joints. */
export const drawIka: DrawHook = (ctx, r, view, { object }, colour, _drawType, editing) => {
  const { C } = MW204.View3D;
  const ika = object.data as unknown as Ika;
  // poseIka may bend the limbs towards the target, so it has to run before the joints are read.
  r.mvp = multiply(view.persmat, multiply(object.obmat, poseIka(object)));
  r.depthTest = false;
  const joints = ikaJoints(ika);
  ika.limbs.forEach(({ len }, at) => {
    const [from, to] = [joints[at]!, joints[at + 1]!];
    const [dx, dy] = [(to[0] - from[0]) / len, (to[1] - from[1]) / len];
    // A limb of length 1 is 0.12 wide to each side, a fifth of the way along; below a length of
    // about 0.42 the width stays at 0.05.
    const wide = Math.max(0.05, 0.12 * len);
    for (const side of [wide, -wide]) {
      const beside: Vec3 = [from[0] + dx * len * 0.2 - dy * side, from[1] + dy * len * 0.2 + dx * side, 0];
      r.line3(from, beside, colour);
      r.line3(beside, to, colour);
    }
  });
  joints.forEach((joint, at) => {
    const chosen = editing && ctx.G.editIka?.sel === at;
    const plain = at === joints.length - 1 ? rgb(255, 200, 64) : C.VERT;
    MW204.Edit.drawVert(r, joint, chosen ? C.VERTSEL : plain);
  });
  r.depthTest = true;
};

/** The selected joint: the end pulls the chain behind it, every other one changes the limbs beside it. */
function jointPoint(ctx: Ctx, ika: Ika, at: number) {
  const before = copyLimbs(ika.limbs);
  const joints = ikaJoints(ika);
  return {
    sel: true,
    co: copy(joints[at]!),
    apply(co: Vec3) {
      // Every call starts from the limbs as they were when the move began, so that repeated calls
      // do not add up.
      ika.limbs = copyLimbs(before);
      if (at === ika.limbs.length) solveIka(ika, co);
      else layJoints(ika, joints.with(at, [co[0], co[1], 0]));
      ika.stamp++;
      ctx.touched = true;
    },
    restore() {
      ika.limbs = copyLimbs(before);
      ika.eff = ikaJoints(ika).at(-1)!;
      ika.stamp++;
    },
  };
}

/** One more limb at the end, in line with the last one; the pointer takes its end along. */
function addLimb(ctx: Ctx, area: Area, ika: Ika): void {
  const before = copyLimbs(ika.limbs);
  ika.limbs.push({ len: ika.limbs.at(-1)?.len ?? 1, alpha: 0 });
  ika.eff = ikaJoints(ika).at(-1)!;
  // Joints outnumber limbs by one, so the number of limbs is the index of the end joint.
  ctx.G.editIka!.sel = ika.limbs.length;
  const onCancel = () => {
    ika.limbs = before;
    ctx.G.editIka!.sel = before.length;
  };
  startTransform(ctx, area, 'grab', { mouse: [...ctx.mouse], onCancel });
}

/** The limb that ends in the selected joint goes. */
async function eraseLimb(ctx: Ctx, ika: Ika): Promise<void> {
  const { editIka } = ctx.G;
  // Joint 0 ends no limb, and a chain keeps at least one limb.
  if (!editIka || editIka.sel < 1 || ika.limbs.length < 2 || !(await okee(ctx, 'Erase limb'))) return;
  // Taken before the limb goes, so that the other joints keep their places: with joints 0 to 3 and
  // 2 selected, the limb after it then spans from 1 to 3.
  const joints = ikaJoints(ika).filter((_, at) => at !== editIka.sel);
  ika.limbs.splice(editIka.sel - 1, 1);
  layJoints(ika, joints);
  editIka.sel = Math.min(editIka.sel, ika.limbs.length);
  ctx.changed();
}

const dataOf = (ctx: Ctx) => ctx.G.obedit!.data as unknown as Ika;

export const EditIka: EditHook = {
  enter(ctx, object) {
    const { limbs } = object.data as unknown as Ika;
    ctx.G.editIka = { sel: limbs.length, before: copyLimbs(limbs) };
  },
  exit(ctx, save) {
    // Edits were made in place, so saving needs no step here. dataOf reads obedit, which must
    // still be set at this point.
    if (!save && ctx.G.editIka) dataOf(ctx).limbs = ctx.G.editIka.before;
    ctx.G.editIka = null;
  },
  points(ctx) {
    const { editIka } = ctx.G;
    return ikaJoints(dataOf(ctx)).map((co, at) => ({
      co,
      get sel() {
        return editIka?.sel === at;
      },
      // One joint is selected at a time: selecting another replaces it, and deselecting does
      // nothing.
      set sel(select) {
        if (editIka && select) editIka.sel = at;
      },
    }));
  },
  tools: [
    ['Add Limb', 'E'],
    ['Erase Limb', 'X'],
  ],
  // The first joint is fixed at the object's origin, so with it selected there is nothing to move.
  transPoints: (ctx) => (ctx.G.editIka!.sel > 0 ? [jointPoint(ctx, dataOf(ctx), ctx.G.editIka!.sel)] : []),
  pick(ctx, view, { x, y }) {
    const object = ctx.G.obedit!;
    const place = multiply(object.obmat, poseIka(object));
    const far = ikaJoints(dataOf(ctx)).map((joint) => {
      const at = project(view, apply(place, joint));
      return at ? Math.hypot(at[0] - x, at[1] - y) : Number.POSITIVE_INFINITY;
    });
    const nearest = Math.min(...far);
    // This also holds when no joint can be projected, as the nearest is then infinitely far.
    if (nearest > 75) return false;
    ctx.G.editIka!.sel = far.indexOf(nearest);
    return true;
  },
  key(ctx, area, { key, ctrl, alt, shift }: SuiteEvent) {
    if (ctrl || alt || shift) return false;
    if (key === 'E') addLimb(ctx, area, dataOf(ctx));
    else if (key === 'X' || key === 'DEL') eraseLimb(ctx, dataOf(ctx));
    else return false;
    return true;
  },
};

/** Shown limbs: more would not fit beside the other buttons. */
const SHOWN = 6;

export function ikaButtons(ctx: Ctx, block: Block, object: SceneObject): void {
  const ika = object.data as unknown as Ika;
  // The stamp is part of the key that poseIka compares; with the old one a chain with a target
  // would not be solved again.
  const changed = () => {
    ika.stamp++;
    ctx.redrawAll();
  };
  const lock = (on: boolean) => {
    ika.lockXY = on;
    changed();
  };
  const tip = 'New IK option: allows both X and Y axes to rotate';
  // Both columns are as wide as the panel of any other object.
  block.tog({ label: 'Lock XY Plane', x: 235, y: 92, w: 106, h: 18, get: () => ika.lockXY, set: lock, tip });
  const number = (
    label: string,
    field: 'xyconstraint' | 'mem' | 'iter',
    row: number,
    range: [number, number, number, number],
    about: string,
  ) => {
    const set = (value: number) => {
      ika[field] = value;
      changed();
    };
    block.num({
      label,
      x: 235,
      y: 92 - row * 20,
      w: 106,
      h: 18,
      get: () => ika[field],
      set,
      ...within(range),
      tip: about,
    });
  };
  number('XY constraint ', 'xyconstraint', 1, [0, 1, 0.05, 3], 'Constrain in radians');
  number('Mem ', 'mem', 2, [0, 1, 0.05, 3], 'Memory');
  number('Iter: ', 'iter', 3, [1, 50, 1, 0], 'Iterations');
  ika.limbs.slice(0, SHOWN).forEach((limb, at) => {
    const set = (value: number) => {
      limb.len = value;
      // A new length moves the end at once, even in a chain without a target.
      ika.eff = ikaJoints(ika).at(-1)!;
      changed();
    };
    // Three to a column: limb 2 stands at x 349, y 52, and limb 3 opens the next column at x 457,
    // y 92.
    const [x, y] = [349 + Math.floor(at / 3) * 108, 92 - (at % 3) * 20];
    block.num({
      label: `Limb ${at}: `,
      x,
      y,
      w: 106,
      h: 18,
      get: () => limb.len,
      set,
      min: 0.01,
      max: 100,
      step: 0.1,
      prec: 3,
      tip: 'Limb length',
    });
  });
  const target = (name: string) => {
    // A name that fits no other object clears the target, and the chain cannot reach for itself.
    ika.target = ctx.main.list('OB').find((other) => other.name === name && other !== object) ?? null;
    changed();
  };
  block.text({
    label: 'Target: ',
    x: 349,
    y: 32,
    w: 214,
    h: 18,
    get: () => ika.target?.name ?? '',
    set: target,
    maxlen: 21,
    tip: 'Name of the object that the chain reaches for',
  });
}
