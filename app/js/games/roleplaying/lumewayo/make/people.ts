/*
 * Models the figures and all they can wear or hold, as surfaces hung on one shared skeleton. A
 * body is laid down piece by piece into a Form: head, limbs, trunk, skirt and trimmings, each with
 * its texture patch and a rule that shares points among bones. Hair, ears, tails, weapons and
 * headgear are separate models on the same skeleton, so their bone numbers agree with those of the
 * body. Lengths are in body space with the ground at y 0 and the front towards −z. The list at the
 * end turns the tables into models and takes many ids from the place in the table.
 */
import { clamp } from '#lib/numbers.ts';
import { Form, type P3, type Patch } from './form.ts';
import type { Model } from './model.ts';
import { CLOTH, faceCell, patchOf, swatch } from './pictures.ts';
import { biped, HAND, HEAD, TAIL } from './rig.ts';

const patch = Object.fromEntries(Object.entries(CLOTH).map(([name, cell]) => [name, patchOf(cell)])) as Record<
  keyof typeof CLOTH,
  Patch
>;
/**
 * Head parts and the hair cap are measured from this middle and size, but locks, hats and glasses
 * have their own fixed numbers and must be moved by hand if the head moves.
 */
const headAt: P3 = [0, 1.625, -0.005];
const headSize: P3 = [0.128, 0.152, 0.136];
export const skeleton = biped();

type Weights = [number, number][];
/** Bones that follow each other downwards: each point belongs to the two beside it. */
const between =
  (...stops: readonly (readonly [bone: number, y: number])[]) =>
  ([, y]: P3): Weights => {
    // Stops must run from top to bottom. For the torso, y 1.21 lies halfway between 1.3 and 1.12,
    // so bones 2 and 1 get half each. Above the first stop k is held at 0 and the first bone takes
    // all.
    for (let at = 0; at < stops.length - 1; at++) {
      const [[upper, high], [lower, low]] = [stops[at]!, stops[at + 1]!];
      if (y > low) {
        const k = clamp((high - y) / (high - low));
        return [
          [upper, 1 - k],
          [lower, k],
        ];
      }
    }
    // Below the last stop a point hangs wholly on the last bone.
    return [[stops.at(-1)![0], 1]];
  };
const torso = between([2, 1.3], [1, 1.12], [0, 0.98]);
/** A skirt swings with the legs below it. */
const skirt =
  (from: number, length: number) =>
  ([x, y]: P3): Weights => {
    // At the hem at most 0.78 goes to the legs, the rest stays with bone 0, so the cloth follows a
    // step without sticking to the leg. With a length of 0.3 from 0.98, a point at 0.83 gives 0.39
    // to the legs.
    const down = clamp((from - y) / length) * 0.78;
    // Goes over from one leg to the other between x −0.1 and 0.1; in the middle both pull equally,
    // so the cloth does not tear there.
    const right = clamp(0.5 + x * 5);
    return [
      [0, 1 - down],
      [7, down * right],
      [13, down * (1 - right)],
    ];
  };

/**
 * Trunk rows are height, half width and half depth, from the neck down. The last row but one must
 * stay the one at height 1.0, since skirt and belt take their size from it. The factors for arm
 * and leg thicken the limbs without making them longer; shoulder is the distance from the middle.
 */
const shapes = {
  f: {
    trunk: [
      [1.475, 0.045, 0.05],
      [1.445, 0.075, 0.066],
      [1.42, 0.135, 0.08],
      [1.37, 0.158, 0.098],
      [1.27, 0.147, 0.122],
      [1.2, 0.13, 0.108],
      [1.1, 0.113, 0.087],
      [1.0, 0.143, 0.105],
      [0.9, 0.162, 0.122],
    ],
    arm: 0.9,
    leg: 0.97,
    shoulder: 0.163,
  },
  m: {
    trunk: [
      [1.48, 0.055, 0.058],
      [1.45, 0.095, 0.075],
      [1.425, 0.165, 0.09],
      [1.36, 0.195, 0.115],
      [1.26, 0.184, 0.122],
      [1.12, 0.152, 0.108],
      [1.0, 0.15, 0.106],
      [0.9, 0.156, 0.114],
    ],
    arm: 1.08,
    leg: 1.05,
    shoulder: 0.185,
  },
} as const;

function head(form: Form): void {
  const [cx, cy, cz] = headAt;
  const [rx, ry] = headSize;
  // Narrows the ball below its middle into a chin: at the lowest point it has 0.7 of the width,
  // 0.82 of the depth and sits 0.012 further forward. The upper half is left as it is.
  const bend = ([x, y, z]: P3): P3 => {
    const low = clamp((cy - y) / ry);
    const narrow = 1 - low * low * 0.3;
    return [cx + (x - cx) * narrow, y, cz + (z - cz) * (1 - low * low * 0.18) - low * 0.012];
  };
  const [u0, v0, u1, v1] = patch.face;
  // Lays the face on flat from the front instead of around the ball, so the drawing is not
  // stretched at the sides. The u runs against x, as the figure looks towards the viewer; the
  // widest points land at about 0.02 and 0.98 of the patch.
  const uv = ([x, y]: P3): [number, number] => [
    u0 + (u1 - u0) * clamp(0.5 - (x - cx) / (rx * 2.1)),
    v0 + (v1 - v0) * clamp(0.47 - (y - cy) / (ry * 2.08)),
  ];
  form.with(patch.face, HEAD).ball(headAt, headSize, { nu: 12, nv: 11, turn: [-0.26, 0.26], bend, uv });
  // Goes on where the face ends: 0.74 of a turn is the same direction as −0.26. Both pieces need
  // the same size and bend, or a gap would open between them.
  form.with(patch.skin, HEAD).ball(headAt, headSize, { nu: 8, nv: 8, turn: [0.26, 0.74], bend });
  // This ball and the next one still use the skin patch and the head bone set just before.
  for (const side of [-1, 1]) form.ball([side * 0.126, 1.6, 0.01], [0.014, 0.032, 0.022], { nu: 5, nv: 4 });
  form.ball([0, 1.588, -0.143], [0.009, 0.014, 0.012], { nu: 5, nv: 4 });
  // The neck reaches up into the head and down under the collar, so its ends stay hidden when the
  // head turns.
  form.with(patch.skin, between([3, 1.52], [2, 1.46])).limb([
    [0, 1.55, 0.01, 0.047],
    [0, 1.5, 0.008, 0.045],
    [0, 1.44, 0.005, 0.05],
  ]);
}

function limbs(form: Form, sex: 'f' | 'm', isTown: boolean): void {
  const { arm, leg, shoulder } = shapes[sex];
  for (const side of [1, -1]) {
    // First bones of arm and leg on this side; the two after each are the next joints down. These
    // numbers must follow the order of bones that biped() gives.
    const [a, l] = side > 0 ? [4, 7] : [10, 13];
    const x = side * shoulder;
    // The top of the sleeve is held partly by bone 2, so the shoulder does not come off the trunk
    // when the arm is lifted. Below 1.385 the upper arm has it alone down to 1.2, and the elbow
    // bends from there to 1.08.
    const sleeve = ([px, y, pz]: P3): Weights =>
      y > 1.385
        ? [
            [2, 0.45],
            [a, 0.55],
          ]
        : between([a, 1.2], [a + 1, 1.08])([px, y, pz]);
    form.with(patch.sleeve, sleeve).limb([
      [x - side * 0.03, 1.43, 0, 0.045 * arm],
      [x, 1.42, 0, 0.062 * arm],
      [x + side * 0.014, 1.36, 0, 0.063 * arm],
      [x + side * 0.026, 1.22, 0, 0.051 * arm],
      [x + side * 0.035, 1.13, 0, 0.048 * arm],
      [x + side * 0.045, 1.02, 0, 0.047 * arm],
      [x + side * 0.05, 0.955, 0, 0.05 * arm],
    ]);
    const hand = x + side * 0.055;
    // The hand begins at 0.975, inside the sleeve that ends at 0.955, so no gap shows at the
    // wrist. Points at 0.93 are shared equally by forearm and hand.
    form.with(isTown ? patch.skin : patch.gloves, between([a + 1, 0.96], [a + 2, 0.9]));
    form.limb(
      [
        [hand - side * 0.004, 0.975, 0, 0.034],
        [hand, 0.93, 0, 0.032],
        [hand, 0.88, -0.005, 0.036, 0.03],
        [hand, 0.83, -0.012, 0.033, 0.024],
        [hand, 0.8, -0.016, 0.018, 0.014],
      ],
      { sides: 7 },
    );
    // A thumb on the front side of the hand. It hangs on the hand bone alone, so it does not bend
    // with the wrist.
    form
      .with(isTown ? patch.skin : patch.gloves, a + 2)
      .ball([hand - side * 0.012, 0.875, -0.04], [0.012, 0.03, 0.014], { nu: 5, nv: 4 });
    // Townspeople have bare hands and no trim on arms or boots. The cuff is an open ring, so it
    // needs both sides to be seen from within.
    if (!isTown) {
      form.with(patch.trim, a + 1).limb(
        [
          [x + side * 0.05, 0.985, 0, 0.056 * arm],
          [x + side * 0.05, 0.95, 0, 0.06 * arm],
        ],
        { isCloth: true, isOpen: true },
      );
      // Only the upper part of a ball, as a pad over the shoulder. The arm moves it more than the
      // trunk does, so it tilts with a lifted arm but less far.
      form
        .with(patch.trim, () => [
          [2, 0.35],
          [a, 0.65],
        ])
        .ball([x + side * 0.018, 1.425, 0], [0.078 * arm, 0.036, 0.08 * arm], { nu: 8, nv: 5, rise: [0, 0.62] });
    }
    const lx = side * 0.088;
    // The thigh bone stands here twice to keep the stretch from 0.86 to 0.56 stiff. The hip blends
    // above it and the knee below: at 0.5 both leg bones have half.
    const bones = between([0, 0.98], [l, 0.86], [l, 0.56], [l + 1, 0.44]);
    form.with(patch.legs, bones).limb([
      [lx, 0.95, 0.004, 0.07 * leg],
      [lx, 0.88, 0.004, 0.088 * leg],
      [lx + side * 0.004, 0.72, 0, 0.08 * leg],
      [lx + side * 0.006, 0.52, 0, 0.06 * leg],
      [lx + side * 0.006, 0.44, 0, 0.058 * leg],
      [lx + side * 0.006, 0.3, 0.006, 0.056 * leg],
      [lx + side * 0.006, 0.16, 0.004, 0.045 * leg],
    ]);
    const boot = between([l + 1, 0.16], [l + 2, 0.07]);
    const fx = lx + side * 0.006;
    // The shaft begins well above the end of the trouser leg at 0.16 and is wider there, so the
    // two overlap.
    form.with(patch.boots, boot).limb([
      [fx, isTown ? 0.26 : 0.37, 0.006, 0.066 * leg],
      [fx, 0.22, 0.006, 0.06 * leg],
      [fx, 0.1, 0.004, 0.056],
      [fx, 0.03, 0, 0.058],
    ]);
    form.with(patch.boots, l + 2).ball([fx, 0.038, -0.06], [0.053, 0.05, 0.115], {
      nu: 8,
      nv: 6,
      // Flattens the sole: the ball would reach down to −0.012, and whatever lies under the ground
      // is lifted to 0.
      bend: ([px, y, pz]) => [px, Math.max(0, y), pz],
    });
    if (!isTown)
      form.with(patch.trim, l + 1).limb(
        [
          [fx, 0.39, 0.006, 0.07 * leg],
          [fx, 0.355, 0.006, 0.07 * leg],
        ],
        { isOpen: true, isCloth: true },
      );
  }
}

function hero(race: 'human' | 'kitsel', sex: 'f' | 'm'): Model {
  const form = new Form();
  const { trunk } = shapes[sex];
  head(form);
  limbs(form, sex, false);
  // The coat is the trunk itself, 0.006 wider all round; there is no skin beneath it.
  form.with(patch.coat, torso).limb(
    trunk.map(([y, r, depth]) => [0, y, 0, r + 0.006, depth + 0.006]),
    { sides: 14 },
  );
  // The row at height 1.0, the waist from which skirt and belt are measured.
  const [, r, depth] = trunk.at(-2)!;
  // The hem hangs at 0.75 for f and at 0.83 for m. As the skirt rule runs over 0.3, the legs get
  // about 0.6 of the longer hem and 0.39 of the shorter one.
  const [length, flare] = sex === 'f' ? [0.25, 0.075] : [0.17, 0.035];
  form.with(patch.coat, skirt(0.98, 0.3)).limb(
    [
      [0, 1.0, 0, r + 0.012, depth + 0.012],
      [0, 0.92, 0, r + 0.022, depth + 0.03],
      [0, 1.0 - length, 0, r + flare, depth + flare],
    ],
    { sides: 14, isOpen: true, isCloth: true },
  );
  // Lies a little outside the skirt and covers its open upper edge. It hangs on bone 0, as the top
  // of the skirt does, so the two do not part.
  form.with(patch.belt, 0).limb(
    [
      [0, 1.03, 0, r + 0.012, depth + 0.012],
      [0, 0.985, 0, r + 0.02, depth + 0.02],
    ],
    { sides: 14, isOpen: true },
  );
  form.with(patch.trim, 2).limb(
    [
      [0, 1.5, 0.012, 0.078, 0.08],
      [0, 1.445, 0, 0.098, 0.086],
      [0, 1.425, 0, 0.115, 0.088],
    ],
    { sides: 12, isOpen: true, isCloth: true },
  );
  // A thick collar of its own patch, a little wider than the trim it lies around.
  if (race === 'kitsel')
    form.with(patch.lining, 2).limb(
      [
        [0, 1.475, 0, 0.1, 0.092],
        [0, 1.44, -0.01, 0.122, 0.105],
        [0, 1.405, 0, 0.105, 0.095],
      ],
      { sides: 12 },
    );
  // The picture name must be one of the body kinds drawn in files.ts, such as body_kitsel_f.
  return bodyModel(`hero_${race}_${sex}`, form, `body_${race}_${sex}`);
}

function town(sex: 'f' | 'm'): Model {
  const form = new Form();
  const { trunk } = shapes[sex];
  head(form);
  limbs(form, sex, true);
  // Twice the extra width of a hero's coat, so it looks like heavier cloth on the same trunk.
  form.with(patch.coat, torso).limb(
    trunk.map(([y, r, depth]) => [0, y, 0, r + 0.012, depth + 0.012]),
    { sides: 14 },
  );
  const [, r, depth] = trunk.at(-2)!;
  const wide = sex === 'f' ? 0.085 : 0.05;
  // The long coat ends at 0.5 or 0.56, so the skirt rule is stretched over 0.5. At the lower hem
  // the legs then have about 0.75, and the coat opens with each step.
  form.with(patch.coat, skirt(0.98, 0.5)).limb(
    [
      [0, 1.02, 0, r + 0.016, depth + 0.016],
      [0, 0.86, 0, r + 0.034, depth + 0.04],
      [0, 0.68, 0, r + 0.03 + wide * 0.6, depth + 0.05 + wide * 0.5],
      [0, sex === 'f' ? 0.5 : 0.56, 0, r + 0.03 + wide, depth + 0.05 + wide],
    ],
    { sides: 14, isOpen: true, isCloth: true },
  );
  form.with(patch.trim, 2).limb(
    [
      [0, 1.49, 0.012, 0.08, 0.078],
      [0, 1.44, 0, 0.1, 0.09],
      [0, 1.415, 0, 0.13, 0.1],
    ],
    { sides: 12, isOpen: true, isCloth: true },
  );
  form.with(patch.belt, 0).limb(
    [
      [0, 1.05, 0, r + 0.018, depth + 0.018],
      [0, 1.015, 0, r + 0.022, depth + 0.022],
    ],
    { sides: 14, isOpen: true },
  );
  return bodyModel(`npc_coat_${sex}`, form, `body_coat_${sex}`);
}

/**
 * Both kinds of bodies get all moves and the same look. Its cells are eight squares side by side
 * in the top row, the fourth beginning at three times faceCell. Lists are spread into new arrays,
 * so CLOTH itself is not handed out.
 */
const bodyModel = (id: string, form: Form, tex: string): Model => ({
  id,
  form,
  bones: skeleton,
  tex,
  moves: true,
  look: {
    skin: [[...CLOTH.skin], [...CLOTH.face]],
    coat: [[...CLOTH.coat], [...CLOTH.sleeve]],
    cells: Array.from({ length: 8 }, (_, at) => [at * faceCell, 0, faceCell, faceCell]),
    face: [...CLOTH.face],
  },
});

// What a head wears

const whole: Patch = [0.01, 0.01, 0.99, 0.99];
/**
 * Starts with the whole picture on the head bone; a build that belongs elsewhere, such as a
 * weapon, sets its own patch and bone first. The full skeleton goes along even for one bone,
 * because joint numbers count within it.
 */
const part = (id: string, tex: string, build: (form: Form) => void): Model => {
  const form = new Form().with(whole, HEAD);
  build(form);
  return { id, form, bones: skeleton, tex, moves: false };
};

/** The cap under all hair: from the forehead over the crown to the neck. */
function crown(form: Form, low: number, puff = 1): void {
  // The cap is about a tenth larger than the head, so the skin does not show through; puff swells
  // it further. Low is the share of the way from top to bottom at which the back ends: 0.6 without
  // puff comes to a height of about 1.586.
  const [cx, cy, cz] = headAt;
  const size: P3 = [headSize[0] * 1.1 * puff, headSize[1] * 1.09 * puff, headSize[2] * 1.12 * puff];
  const at: P3 = [cx, cy + 0.012, cz + 0.008];
  // Goes all the way round but only down to 0.33, while the back piece begins at 0.3, so the two
  // overlap.
  form.with([0, 0, 1, 0.6], HEAD).ball(at, size, { nu: 18, nv: 5, rise: [0, 0.33] });
  // Behind the ears it goes down, in front it stops at the hairline.
  form.with([0, 0.3, 1, 1], HEAD).ball(at, size, { nu: 12, nv: 5, turn: [0.19, 0.81], rise: [0.3, low] });
}
/** A lock: where it grows, where it hangs, how wide it is. */
function lock(form: Form, [x, y, z]: P3, [tx, ty, tz]: P3, wide: number, bow: P3 = [0, 0, 0]): void {
  // A straight line with a bulge: bow counts fully at the middle and not at all at the ends, so
  // root and tip stay where they were asked for.
  const point = (k: number): P3 => [
    x + (tx - x) * k + bow[0] * Math.sin(k * Math.PI),
    y + (ty - y) * k + bow[1] * Math.sin(k * Math.PI),
    z + (tz - z) * k + bow[2] * Math.sin(k * Math.PI),
  ];
  // Where along the lock, and what share of the full width. It is widest a quarter of the way down
  // and ends almost in a point.
  const widths = [
    [0, 0.75],
    [0.25, 1],
    [0.55, 0.85],
    [0.8, 0.5],
    [1, 0.04],
  ] as const;
  // Flattened to 0.55 of its width in the other direction, like a strand and not a rope.
  form.limb(
    widths.map(([k, share]) => [...point(k), wide * share, wide * 0.55 * share]),
    { sides: 6 },
  );
}
/** Locks over the forehead, from one temple to the other. */
function fringe(form: Form, tips: readonly number[], wide = 0.036): void {
  // Each tip is the height at which a lock ends, and their number sets the spacing. Angle 0 is the
  // front: five tips stand at −1, −0.5, 0, 0.5 and 1 radians.
  for (const [at, tip] of tips.entries()) {
    const angle = ((at + 0.5) / tips.length - 0.5) * 2.5;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    // The tip lies further out than the root, 0.139 to 0.148 against 0.1, so the lock passes in
    // front of the forehead and not through it.
    lock(form, [s * 0.1, 1.765 - Math.abs(s) * 0.02, -c * 0.1], [s * 0.139, tip, -c * 0.148 - 0.004], wide, [
      s * 0.018,
      0.014,
      -c * 0.022,
    ]);
  }
}
const sides = (draw: (side: number) => void) => [-1, 1].forEach(draw);

/**
 * The place in this list is the number in the id, part_hair0 and so on, so a new style belongs at
 * the end or the others change their names.
 */
const hairs: readonly ((form: Form) => void)[] = [
  (form) => {
    crown(form, 0.6);
    fringe(form, [1.69, 1.705, 1.7, 1.71, 1.695], 0.034);
  },
  (form) => {
    crown(form, 0.72, 1.04);
    fringe(form, [1.6, 1.675, 1.685, 1.68, 1.67, 1.6]);
    sides((side) => {
      lock(form, [side * 0.128, 1.7, -0.03], [side * 0.13, 1.49, -0.06], 0.045, [side * 0.03, 0, 0]);
      lock(form, [side * 0.13, 1.68, 0.04], [side * 0.1, 1.48, 0.05], 0.055, [side * 0.04, 0, 0.02]);
    });
    for (const x of [-0.06, 0, 0.06]) lock(form, [x, 1.65, 0.13], [x * 0.9, 1.47, 0.11], 0.055, [0, 0, 0.035]);
  },
  (form) => {
    crown(form, 0.75, 1.03);
    fringe(form, [1.58, 1.67, 1.69, 1.66, 1.68, 1.57]);
    sides((side) => lock(form, [side * 0.128, 1.68, -0.02], [side * 0.15, 1.3, -0.03], 0.042, [side * 0.03, 0, -0.02]));
    // Five locks down the back in a curve: the middle one ends at 1.12, the outer ones at 1.2 and
    // half as far out again.
    for (const x of [-0.1, -0.05, 0, 0.05, 0.1])
      lock(form, [x, 1.66, 0.12], [x * 1.5, 1.12 + Math.abs(x) * 0.8, 0.16], 0.062, [0, 0, 0.05]);
  },
  (form) => {
    crown(form, 0.66, 1.02);
    fringe(form, [1.62, 1.68, 1.7, 1.685, 1.69, 1.63]);
    sides((side) => {
      // The ball hides the roots of the locks that hang from it, so it has to move along with
      // them.
      form.ball([side * 0.145, 1.735, 0.03], [0.03, 0.03, 0.03], { nu: 7, nv: 5 });
      lock(form, [side * 0.155, 1.73, 0.03], [side * 0.24, 1.28, 0.06], 0.062, [side * 0.1, 0.06, 0.03]);
      lock(form, [side * 0.15, 1.72, 0.05], [side * 0.18, 1.36, 0.1], 0.05, [side * 0.09, 0.04, 0.04]);
    });
  },
  (form) => {
    crown(form, 0.62, 1.02);
    fringe(form, [1.61, 1.68, 1.7, 1.695, 1.64]);
    form.ball([0, 1.745, 0.135], [0.04, 0.038, 0.035], { nu: 8, nv: 5 });
    // The large bow in z carries the tail away from the neck before it falls.
    lock(form, [0, 1.75, 0.15], [0.03, 1.2, 0.19], 0.075, [0.02, 0.04, 0.13]);
    lock(form, [0.02, 1.74, 0.15], [-0.05, 1.3, 0.2], 0.055, [-0.03, 0.04, 0.1]);
  },
  (form) => {
    crown(form, 0.62, 1.02);
    fringe(form, [1.63, 1.69, 1.71, 1.69, 1.63]);
    form.ball([0, 1.81, 0.07], [0.072, 0.062, 0.068], { nu: 10, nv: 7 });
    sides((side) => lock(form, [side * 0.126, 1.69, -0.05], [side * 0.13, 1.5, -0.07], 0.02, [side * 0.012, 0, 0]));
  },
  (form) => {
    crown(form, 0.6, 1.03);
    fringe(form, [1.64, 1.66, 1.69, 1.65, 1.68, 1.64], 0.04);
    for (let at = 0; at < 11; at++) {
      // Eleven spikes from −3.3 to 3.3 radians, slightly more than a full turn, so the ring closes
      // at the front. Here angle 0 is the back, unlike in the fringe.
      const angle = at * 0.66 - 3.3;
      // Every other spike is taller, which breaks up the outline.
      const up = at % 2 ? 1.87 : 1.82;
      lock(
        form,
        [Math.sin(angle) * 0.07, 1.75, Math.cos(angle) * 0.07 + 0.02],
        [Math.sin(angle) * 0.19, up - Math.abs(Math.cos(angle)) * 0.05, Math.cos(angle) * 0.17 + 0.04],
        0.055,
      );
    }
  },
  (form) => {
    crown(form, 0.68, 1.05);
    for (let at = 0; at < 26; at++) {
      // Steps of 2.399 radians, the golden angle, spread the curls evenly without lines or rows
      // while they sink from the crown to 0.58 of the way down.
      const angle = at * 2.399;
      const down = 0.16 + (at / 26) * 0.44;
      // Keeps the face free: curls within 60 degrees of the front are left out once they lie below
      // 0.34. The fringe fills that place.
      const isFront = Math.cos(angle) > 0.5 && down > 0.34;
      if (isFront) continue;
      const ring = Math.sin(down * Math.PI) * 0.145;
      form.ball(
        [Math.sin(angle) * ring, 1.64 + Math.cos(down * Math.PI) * 0.165, -Math.cos(angle) * ring + 0.005],
        [0.046, 0.043, 0.046],
        { nu: 7, nv: 5 },
      );
    }
    fringe(form, [1.64, 1.69, 1.7, 1.69, 1.7, 1.64], 0.04);
  },
];

/**
 * Numbered by place like the hair: upright, larger and spread, and hanging, where the tip at 1.66
 * is lower than the root and the bow lifts the middle.
 */
const ears: readonly ((form: Form) => void)[] = [
  (form) => sides((side) => lock(form, [side * 0.075, 1.74, 0], [side * 0.13, 1.95, 0.005], 0.058)),
  (form) =>
    sides((side) => lock(form, [side * 0.09, 1.73, 0], [side * 0.22, 1.98, 0.02], 0.07, [side * -0.01, 0.02, 0])),
  (form) => sides((side) => lock(form, [side * 0.085, 1.76, 0], [side * 0.21, 1.66, 0], 0.055, [side * 0.03, 0.09, 0])),
];
/**
 * Rings from the root backwards, each x, y, z and radius. The z values also decide how a ring is
 * shared between the two tail bones.
 */
const tails: readonly (readonly (readonly number[])[])[] = [
  [
    [0, 0.98, 0.08, 0.03],
    [0, 0.95, 0.2, 0.07],
    [0, 0.92, 0.36, 0.095],
    [0, 0.97, 0.54, 0.085],
    [0, 1.06, 0.68, 0.02],
  ],
  [
    [0, 0.98, 0.08, 0.022],
    [0, 0.92, 0.22, 0.032],
    [0, 0.88, 0.4, 0.034],
    [0, 0.94, 0.56, 0.036],
    [0, 1.04, 0.64, 0.02],
  ],
  [
    [0, 0.98, 0.08, 0.03],
    [0, 0.97, 0.16, 0.08],
    [0, 1.0, 0.26, 0.1],
    [0, 1.05, 0.34, 0.07],
    [0, 1.08, 0.38, 0.01],
  ],
];

// In the hand. Swatches of the weapons' picture: wood, steel, brass, light, cloth, dark, red, white

const weapons: Readonly<Record<string, (form: Form, grade: number) => void>> = {
  // The shaft lies along z through the right hand at rest, its working end forward. The grade, 1
  // to 3, makes the head larger: 0.18 wide at first and 0.24 at last.
  b(form, grade) {
    const [x, y] = [0.245, 0.85];
    form.with(swatch(0), HAND).limb(
      [
        [x, y, 0.3, 0.018],
        [x, y, -0.62, 0.018],
      ],
      { sides: 6 },
    );
    form
      .with(swatch(grade > 1 ? 2 : 1), HAND)
      .box([x, y, -0.66], [0.15 + grade * 0.03, 0.15 + grade * 0.02, 0.2 + grade * 0.04]);
    // The band is 0.015 wider and deeper than the head, so its sides stand out and do not flicker
    // in the same plane.
    form.with(swatch(6), HAND).box([x, y, -0.66], [0.165 + grade * 0.03, 0.06, 0.215 + grade * 0.04]);
    // Higher grades add parts to the lower ones: a spike on top from the second, a glowing ball
    // below at the third.
    if (grade > 1)
      form.with(swatch(1), HAND).limb(
        [
          [x, y + 0.09, -0.66, 0.05],
          [x, y + 0.24, -0.66, 0.004],
        ],
        { sides: 5 },
      );
    if (grade > 2) form.with(swatch(3), HAND).ball([x, y - 0.13, -0.66], [0.06, 0.06, 0.06], { nu: 8, nv: 6 });
  },
  s(form, grade) {
    const [x, y] = [0.245, 0.85];
    form.with(swatch(5), HAND).limb(
      [
        [x, y, 0.55, 0.014],
        [x, y, -0.72, 0.016],
      ],
      { sides: 6 },
    );
    // Three rings at grade 1 and five at grade 3, each further forward and 0.007 wider than the
    // last.
    for (let at = 0; at < 2 + grade; at++)
      form.with(swatch(2), HAND).limb(
        [
          [x, y, -0.5 - at * 0.055, 0.045 + at * 0.007],
          [x, y, -0.525 - at * 0.055, 0.045 + at * 0.007],
        ],
        { sides: 9 },
      );
    // Moves forward as it grows, to keep clear of the added rings: from z −0.815 with radius 0.062
    // to −0.885 with 0.086.
    form
      .with(swatch(3), HAND)
      .ball([x, y, -0.78 - grade * 0.035], [0.05 + grade * 0.012, 0.05 + grade * 0.012, 0.05 + grade * 0.012], {
        nu: 9,
        nv: 7,
      });
    // Two prongs from grade 2 on, which bow outwards past the ball and lean in again at their
    // tips.
    if (grade > 1)
      for (const side of [-1, 1])
        form.with(swatch(1), HAND).limb(
          [
            [x + side * 0.03, y, -0.6, 0.014],
            [x + side * 0.12, y, -0.74, 0.012],
            [x + side * 0.07, y, -0.95, 0.003],
          ],
          { sides: 5 },
        );
  },
  m(form, grade) {
    const [x, y] = [0.245, 0.85];
    // Flat at the butt and round further on, ending in a point that moves from z −1.0 at grade 1
    // to −1.1 at grade 3.
    form.with(swatch(1), HAND).limb(
      [
        [x, y, 0.32, 0.022, 0.012],
        [x, y, 0.2, 0.024, 0.014],
        [x, y, -0.5, 0.014],
        [x, y, -0.95 - grade * 0.05, 0.001],
      ],
      { sides: 7 },
    );
    form.with(swatch(6), HAND).limb(
      [
        [x, y, -0.1, 0.05 + grade * 0.008],
        [x, y, -0.22, 0.062 + grade * 0.01],
        [x, y, -0.34, 0.05 + grade * 0.008],
      ],
      { sides: 10 },
    );
    // A disc at either end of the thick middle piece, wider than it at every grade, so it looks
    // like a wound spool.
    for (const z of [-0.08, -0.36])
      form.with(swatch(grade > 1 ? 2 : 0), HAND).limb(
        [
          [x, y, z + 0.012, 0.07 + grade * 0.01],
          [x, y, z - 0.012, 0.07 + grade * 0.01],
        ],
        { sides: 10 },
      );
    if (grade > 2) form.with(swatch(3), HAND).ball([x, y, 0.36], [0.045, 0.045, 0.045], { nu: 8, nv: 6 });
  },
};

/**
 * The key is the model's id as it stands, so renaming a function here renames its files. All are
 * painted from the weapons' swatches.
 */
const extras: Readonly<Record<string, (form: Form) => void>> = {
  part_cap_guard(form) {
    form.with(swatch(5), HEAD).limb(
      [
        [0, 1.84, 0.02, 0.14],
        [0, 1.825, 0.015, 0.168],
        [0, 1.775, 0.01, 0.15],
        [0, 1.735, 0.005, 0.146, 0.156],
      ],
      { sides: 14 },
    );
    // An open band just outside the cap, 0.003 wider than it at the sides.
    form.with(swatch(2), HEAD).limb(
      [
        [0, 1.772, 0.008, 0.153, 0.16],
        [0, 1.748, 0.006, 0.151, 0.16],
      ],
      { sides: 14, isOpen: true },
    );
    // A very flat ball pushed forward makes the peak; its rear part is hidden inside the cap.
    form.with(swatch(5), HEAD).ball([0, 1.738, -0.12], [0.105, 0.012, 0.09], { nu: 9, nv: 4 });
    form.with(swatch(3), HEAD).ball([0, 1.79, -0.145], [0.02, 0.024, 0.012], { nu: 7, nv: 5 });
  },
  part_cap_nurse(form) {
    form.with(swatch(7), HEAD).limb(
      [
        [0, 1.87, 0.03, 0.1, 0.06],
        [0, 1.82, 0.02, 0.13, 0.1],
        [0, 1.765, 0.01, 0.142, 0.13],
      ],
      { sides: 12 },
    );
    // Two bars at right angles form a cross on the front of the cap.
    form.with(swatch(6), HEAD).box([0, 1.815, -0.096], [0.05, 0.015, 0.012]);
    form.with(swatch(6), HEAD).box([0, 1.815, -0.096], [0.015, 0.05, 0.012]);
  },
  part_glasses(form) {
    sides((side) => {
      // A very short open tube makes a rim without glass. Both sides are needed, as one looks
      // through it onto the inner wall.
      form.with(swatch(5), HEAD).limb(
        [
          [side * 0.048, 1.615, -0.152, 0.035],
          [side * 0.048, 1.615, -0.16, 0.035],
        ],
        { sides: 10, isOpen: true, isCloth: true },
      );
      form.limb(
        [
          [side * 0.084, 1.62, -0.15, 0.005],
          [side * 0.132, 1.62, 0.0, 0.005],
        ],
        { sides: 4 },
      );
    });
    // The bridge joins the rims, whose inner edges lie at 0.013 from the middle. It keeps the dark
    // swatch set for the rims.
    form.limb(
      [
        [-0.014, 1.62, -0.157, 0.005],
        [0.014, 1.62, -0.157, 0.005],
      ],
      { sides: 4 },
    );
  },
  part_helmet_work(form) {
    form.with(swatch(4), HEAD).ball([0, 1.7, 0.005], [0.158, 0.148, 0.17], { nu: 14, nv: 6, rise: [0, 0.5] });
    // The brim begins where the half ball ends, with the same width, and widens downwards; it is
    // seen from below too.
    form.with(swatch(4), HEAD).limb(
      [
        [0, 1.705, 0, 0.158, 0.17],
        [0, 1.695, -0.012, 0.19, 0.215],
      ],
      { sides: 14, isOpen: true, isCloth: true },
    );
    form.with(swatch(4), HEAD).box([0, 1.83, 0.0], [0.03, 0.04, 0.24]);
    form.with(swatch(3), HEAD).ball([0, 1.765, -0.155], [0.034, 0.034, 0.024], { nu: 8, nv: 5 });
  },
};

export const people = (): Model[] => [
  ...(['f', 'm'] as const).flatMap((sex) => [hero('human', sex), hero('kitsel', sex), town(sex)]),
  ...hairs.map((build, at) => part(`part_hair${at}`, 'hero_hair', build)),
  ...ears.map((build, at) => part(`part_ears${at}`, 'hero_hair', build)),
  ...tails.map((rings, at) =>
    part(`part_tail${at}`, 'hero_hair', (form) => {
      // The root follows the first tail bone up to z 0.25 and the end the second from 0.5 on; at
      // 0.375 each has half, so the tail bends softly.
      const along = ([, , z]: P3): Weights => [
        [TAIL, 1 - clamp((z - 0.25) * 4)],
        [TAIL + 1, clamp((z - 0.25) * 4)],
      ];
      form.with(whole, along).limb(rings, { sides: 9 });
    }),
  ),
  ...Object.entries(weapons).flatMap(([letter, build]) =>
    [1, 2, 3].map((grade) => part(`part_w_${letter}${grade}`, 'hero_weapons', (form) => build(form, grade))),
  ),
  ...Object.entries(extras).map(([id, build]) => part(id, 'hero_weapons', build)),
];
