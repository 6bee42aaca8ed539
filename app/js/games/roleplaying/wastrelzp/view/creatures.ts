/*
 * Builds animals and machines as a skinned mesh on a bone rig, each with a function that poses it.
 * A builder lists its bones, makes a RigDef and a SkinBuilder, then lays down trunks, tubes, blobs
 * and boxes bound to bones by name. Material and tint are state in the SkinBuilder, so a use call
 * holds for the shapes after it. The front is −z, the ground is y = 0 and left is −x. Later, move
 * turns the same bones by walk, time, blow and fall. The bodies table picks a builder by kind.
 */
import type { Triple3 } from '../rules/records.ts';
import { vec } from './m4.ts';
import { material } from './materials.ts';
import {
  type BoneSpec,
  blob,
  legBones,
  legCycle,
  type Pose,
  RigDef,
  type Ring,
  SkinBuilder,
  tubeAlong,
} from './skin.ts';

/**
 * Rig, mesh and move belong together: the mesh is bound to bone names of this rig, and move sets
 * those same names, so it needs a pose made for it.
 */
export interface Body {
  rig: RigDef;
  mesh: SkinBuilder;
  /** Poses it: phase of the walk, its share of a run, seconds, blow and fall. */
  move(pose: Pose, way: { ph: number; run: number; t: number; bite: number; dead: number }): void;
}
type Tint = Triple3;
const ink: Tint = [24, 20, 20];

function use(mb: SkinBuilder, name: string, tint: Tint): void {
  mb.setMat(material(name));
  mb.setTint(...tint);
}
/**
 * The second eye is at[0] mirrored, so the place must be measured from the middle line x = 0.
 */
const eyes = (mb: SkinBuilder, at: Triple3, r: number, colour: Tint = ink, name = 'rubber'): void => {
  for (const s of [-1, 1]) {
    use(mb, name, colour);
    blob(mb, 'head', [at[0] * s, at[1], at[2]], [r, r, r], 7, 5);
  }
};
/** A trunk from tail to nose, as rings along −z. */
const trunk = (list: readonly (readonly [z: number, y: number, w: number, h: number, bone: string])[]): Ring[] =>
  list.map(([z, y, w, h, b]) => ({ c: [0, y, z], rx: w, rz: h, b }));
/**
 * U × V points along −z, the way the trunk rings run, and V lies upright, which makes a ring's rz
 * its half height.
 */
const flat = { U: [1, 0, 0], V: [0, -1, 0], capA: true, capB: true, sides: 12, n: 3 } as const;

function legs(
  mb: SkinBuilder,
  names: readonly string[],
  thick: readonly [number, number],
  name: string,
  tint: Tint,
  toe = 0,
): void {
  // The rig must already hold the a and b bones of each name, since their rest places are the ends
  // of the tubes.
  const { rig } = mb;
  use(mb, name, tint);
  for (const leg of names) {
    const [a, b] = [rig.bones[rig.bi(`${leg}a`)!]!, rig.bones[rig.bi(`${leg}b`)!]!];
    // The foot stands 8% further out than the b joint and just above the ground.
    const foot: Triple3 = [b.pos[0] * 1.08, 0.01, b.pos[2]];
    // Both tubes meet at the mean of the two thicknesses, so the joint shows no step: the dog's
    // 0.051 and 0.0255 meet at about 0.038.
    tubeAlong(mb, [a.pos, b.pos], [thick[0], (thick[0] + thick[1]) / 2], { b: a.name, sides: 7 });
    tubeAlong(mb, [b.pos, foot], [(thick[0] + thick[1]) / 2, thick[1]], { b: b.name, sides: 7 });
    // A toe of 0 means no foot blob. Otherwise the blob is shifted by 0.4 of toe towards −z, so
    // more of it lies in front of the leg.
    if (toe) blob(mb, b.name, vec.add(foot, [0, 0.015, -toe * 0.4]), [thick[1] * 1.3, 0.018, toe], 7, 5);
  }
}
/**
 * pairs(2) gives g0l, g0r, g1l, g1r; legs adds a or b to these, and the move functions spell out
 * the same names.
 */
const pairs = (n: number, prefix = 'g'): string[] =>
  Array.from({ length: n }, (_, i) => [`${prefix}${i}l`, `${prefix}${i}r`]).flat();

/** Those on four legs: how high, how long, how thick. */
function quadruped(
  {
    h,
    L,
    w,
    neck,
    tail,
    fur,
    tint,
    tip = tint,
  }: { h: number; L: number; w: number; neck: number; tail: number; fur: string; tint: Tint; tip?: Tint },
  face: (mb: SkinBuilder, head: Triple3) => void,
): Body {
  // For the dog this is 0.56 + 0.24 = 0.8 high and 0.92 × 0.62 ≈ 0.57 in front of the middle.
  const head: Triple3 = [0, h + neck, -L * 0.62];
  const list: BoneSpec[] = [
    { name: 'body', pos: [0, h, 0] },
    { name: 'neck', parent: 'body', pos: [0, h + 0.04, -L * 0.42] },
    { name: 'head', parent: 'neck', pos: head },
    { name: 'tail', parent: 'body', pos: [0, h + 0.04, L * 0.46] },
  ];
  // Adds the leg bones to the list, front pair first, and so has to run before the RigDef is made
  // from it.
  legBones(list, [-L * 0.34, L * 0.36], [w * 0.62, h - 0.06], [w * 0.62, h * 0.48]);
  const rig = new RigDef(list);
  const mb = new SkinBuilder(rig);
  use(mb, fur, tint);
  // The last ring is bound to the neck, so the front of the trunk gives way when the neck bends.
  mb.loft(
    trunk([
      [L * 0.5, h, w * 0.4, w * 0.44, 'body'],
      [L * 0.38, h, w * 0.9, w, 'body'],
      [0, h - 0.01, w * 0.84, w * 0.98, 'body'],
      [-L * 0.32, h + 0.01, w, w * 1.18, 'body'],
      [-L * 0.46, h + 0.05, w * 0.66, w * 0.8, 'neck'],
    ]),
    flat,
  );
  // Begins inside the trunk, at −0.4 L against the last ring at −0.46 L, so the two overlap where
  // they join.
  tubeAlong(mb, [[0, h + 0.04, -L * 0.4], vec.add(head, [0, -0.01, 0.05])], [w * 0.62, w * 0.46], {
    b: 'neck',
    sides: 10,
  });
  tubeAlong(
    mb,
    [
      [0, h + 0.05, L * 0.46],
      [0, h + tail * 0.5, L * 0.46 + 0.14],
      [0, h + tail, L * 0.46 + 0.22],
    ],
    [w * 0.2, w * 0.17, w * 0.06],
    { b: 'tail', sides: 7 },
  );
  // The tip colour goes to the legs only; where none is given they take the tint of the body.
  legs(mb, pairs(2), [w * 0.34, w * 0.17], fur, tip, w * 0.24);
  face(mb, head);
  return {
    rig,
    mesh: mb,
    move(pose, { ph, run, t, bite, dead }) {
      for (const [i, s, letter] of [
        [0, -1, 'l'],
        [0, 1, 'r'],
        [1, -1, 'l'],
        [1, 1, 'r'],
      ] as const) {
        // Diagonal legs share a phase, as in a trot: g0l and g1r get ph, g0r and g1l half a turn
        // more. Since < binds tighter than ===, this compares i === 0 with s < 0.
        const at = ph + ((i === 0) === s < 0 ? 0 : Math.PI);
        // The swing is scaled by run, so at run 0 the legs stand at rest whatever ph is.
        pose.set(`g${i}${letter}a`, Math.sin(at) * 0.7 * run, 0, 0);
        // The lower bone bends only while cos(at) is above 0, which is while the angle of the
        // upper one grows; for the other half of the cycle it stays straight.
        pose.set(`g${i}${letter}b`, -Math.max(0, Math.cos(at)) * 0.9 * run, 0, 0);
      }
      pose.set('tail', 0.2 * run, Math.sin(t * 7) * 0.4, 0);
      pose.set('neck', -0.25 * bite, 0, 0);
      // Looking about sideways fades out as run nears 1, while the slight nod goes on.
      pose.set('head', 0.5 * bite + Math.sin(t * 1.3) * 0.06, Math.sin(t * 0.7) * 0.2 * (1 - run), 0);
      pose.set('body', 0, 0, dead * 1.45);
      // The trunk bobs twice per cycle, once for each diagonal pair. A dead one lies on its side
      // and sinks by h − w, for the dog 0.41, which brings its middle down to w above the ground.
      pose.shift(0, Math.sin(ph * 2) * 0.02 * run - dead * (h - w), 0);
    },
  };
}

/** Birds on two legs. */
function bird({
  h,
  w,
  tint,
  comb,
  tail,
}: {
  h: number;
  w: number;
  tint: Tint;
  comb: Tint;
  tail: Tint | undefined;
}): Body {
  // Sizes follow from h and w, so both birds in the table share these proportions.
  const head: Triple3 = [0, h * 1.5, -w * 1.25];
  const list: BoneSpec[] = [
    { name: 'body', pos: [0, h, 0] },
    { name: 'neck', parent: 'body', pos: [0, h * 1.12, -w * 0.8] },
    { name: 'head', parent: 'neck', pos: head },
    { name: 'lwing', parent: 'body', pos: [-w * 0.9, h * 1.1, 0] },
    { name: 'rwing', parent: 'body', pos: [w * 0.9, h * 1.1, 0] },
  ];
  legBones(list, [0.02], [w * 0.45, h * 0.72], [w * 0.46, h * 0.36]);
  const rig = new RigDef(list);
  const mb = new SkinBuilder(rig);
  use(mb, 'feather', tint);
  mb.loft(
    trunk([
      [w * 1.5, h * 1.2, w * 0.2, w * 0.2, 'body'],
      [w * 0.9, h * 1.06, w * 0.74, w * 0.7, 'body'],
      [0, h, w, w, 'body'],
      [-w * 0.7, h * 1.04, w * 0.86, w * 0.9, 'body'],
      [-w * 1.15, h * 1.14, w * 0.5, w * 0.5, 'body'],
    ]),
    flat,
  );
  tubeAlong(mb, [[0, h * 1.12, -w * 0.75], [0, h * 1.34, -w * 1.1], head], [w * 0.5, w * 0.36, w * 0.3], {
    b: 'neck',
    sides: 9,
  });
  blob(mb, 'head', head, [w * 0.32, w * 0.34, w * 0.38], 10, 7);
  for (const s of [-1, 1])
    blob(mb, s < 0 ? 'lwing' : 'rwing', [s * w * 0.96, h * 1.04, w * 0.2], [w * 0.14, w * 0.5, w * 0.85], 8, 6);
  use(mb, 'paintRed', comb);
  // Four points of the comb from front to back, with the second the tallest: their half heights
  // are 0.18, 0.2, 0.18 and 0.16 of w.
  for (let n = 0; n < 4; n++)
    blob(
      mb,
      'head',
      vec.add(head, [0, w * 0.36, -w * 0.24 + n * w * 0.17]),
      [w * 0.05, w * (0.2 - 0.02 * Math.abs(n - 1)), w * 0.1],
      6,
      5,
    );
  blob(mb, 'head', vec.add(head, [0, -w * 0.32, -w * 0.32]), [w * 0.08, w * 0.2, w * 0.08], 6, 5);
  use(mb, 'shell', [220, 170, 70]);
  tubeAlong(mb, [vec.add(head, [0, 0, -w * 0.34]), vec.add(head, [0, -w * 0.06, -w * 0.64])], [w * 0.13, 0.004], {
    b: 'head',
    sides: 6,
  });
  // Without a tail tint there are no long feathers, only the narrow end of the trunk.
  if (tail)
    for (let n = 0; n < 7; n++) {
      use(mb, 'feather', n % 2 ? tail : [40, 60, 54]);
      // Runs from −0.36 to 0.36 and is multiplied by 1, 2 and 3 along the feather, so the seven
      // spread like a fan towards their ends.
      const s = (n - 3) * 0.12;
      tubeAlong(
        mb,
        [
          [s * w, h * 1.2, w * 1.2],
          [s * w * 2, h * 1.9, w * 1.8],
          [s * w * 3, h * 1.75, w * 2.7],
        ],
        [w * 0.13, w * 0.14, 0.01],
        { b: 'body', sides: 5 },
      );
    }
  eyes(mb, vec.add(head, [w * 0.27, w * 0.06, -w * 0.18]), w * 0.07, [200, 60, 30]);
  legs(mb, pairs(1), [w * 0.2, w * 0.08], 'shell', [220, 170, 70], w * 0.4);
  return {
    rig,
    mesh: mb,
    move(pose, { ph, run, t, bite, dead }) {
      for (const [s, letter] of [
        [0, 'l'],
        [Math.PI, 'r'],
      ] as const) {
        pose.set(`g0${letter}a`, Math.sin(ph + s) * 0.8 * run, 0, 0);
        pose.set(`g0${letter}b`, -Math.max(0, Math.cos(ph + s)) * 1.1 * run, 0, 0);
      }
      // The max cuts off the lower half of the sine, so an idle bird moves its neck and then holds
      // it still for as long again.
      pose.set('neck', 0.7 * bite + Math.max(0, Math.sin(t * 2.1)) * 0.3 * (1 - run), 0, 0);
      pose.set('head', 0.3 * bite, Math.sin(t * 1.7) * 0.4 * (1 - run), 0);
      const flap = bite * 0.9 + dead * 0.7 + run * 0.2;
      // The wings turn about z with opposite signs to stay mirrored. The beat takes them between
      // 0.7 and 1.3 of flap, so with flap at 0 they lie still against the body.
      pose.set('lwing', 0, 0, -flap * (1 + 0.3 * Math.sin(t * 22)));
      pose.set('rwing', 0, 0, flap * (1 + 0.3 * Math.sin(t * 22)));
      pose.set('body', 0, 0, dead * 1.5);
      pose.shift(0, -dead * h * 0.6, 0);
    },
  };
}

function insect({
  h,
  w,
  L,
  tint,
  legTint,
  isCricket,
}: {
  h: number;
  w: number;
  L: number;
  tint: Tint;
  legTint: Tint;
  isCricket: boolean;
}): Body {
  // Both kinds get claw bones, though only the cricket has shapes bound to them, so move can set
  // them without asking which it is.
  const list: BoneSpec[] = [
    { name: 'body', pos: [0, h, 0] },
    { name: 'head', parent: 'body', pos: [0, h, -L * 0.5] },
    { name: 'lclaw', parent: 'body', pos: [-w * 0.7, h * 0.8, -L * 0.42] },
    { name: 'rclaw', parent: 'body', pos: [w * 0.7, h * 0.8, -L * 0.42] },
  ];
  // The b joints lie further out and higher than the a joints, 1.5 w against 0.6 w and 1.05 h
  // against 0.8 h, so the legs arch before they come down.
  legBones(list, [-L * 0.22, L * 0.05, L * 0.3], [w * 0.6, h * 0.8], [w * 1.5, h * 1.05]);
  const rig = new RigDef(list);
  const mb = new SkinBuilder(rig);
  use(mb, isCricket ? 'leather' : 'shell', tint);
  mb.loft(
    trunk([
      [L * 0.56, h * 0.94, w * 0.2, h * 0.2, 'body'],
      [L * 0.42, h, w * 0.7, h * 0.5, 'body'],
      [0, h * 1.04, w, h * (isCricket ? 0.56 : 0.74), 'body'],
      [-L * 0.3, h, w * 0.86, h * 0.56, 'body'],
      [-L * 0.42, h * 0.96, w * 0.6, h * 0.42, 'body'],
    ]),
    flat,
  );
  use(mb, 'leather', legTint);
  blob(mb, 'head', [0, h * 0.92, -L * 0.54], [w * 0.5, h * 0.36, L * 0.13], 10, 7);
  for (const s of [-1, 1])
    tubeAlong(
      mb,
      [
        [s * w * 0.2, h * 1.1, -L * 0.62],
        [s * w * 0.5, h * 1.5, -L * 0.8],
        [s * w * 0.8, h * 1.4, -L],
      ],
      [0.02, 0.014, 0.005],
      { b: 'head', sides: 5 },
    );
  eyes(mb, [w * 0.34, h * 1.02, -L * 0.62], w * 0.1);
  legs(mb, pairs(3), [w * 0.1, w * 0.05], 'leather', legTint);
  for (const s of [-1, 1]) {
    const claw = s < 0 ? 'lclaw' : 'rclaw';
    if (!isCricket) continue;
    use(mb, 'shell', legTint);
    tubeAlong(
      mb,
      [
        [s * w * 0.7, h * 0.8, -L * 0.42],
        [s * w * 1.15, h * 0.7, -L * 0.62],
      ],
      [w * 0.22, w * 0.26],
      { b: claw, sides: 8 },
    );
    // From n = 0 to 3 the root of a finger moves from 1.2 w to 0.78 w and its point from 1.1 w to
    // 0.32 w, so the points lean in towards the middle.
    for (let n = 0; n < 4; n++)
      tubeAlong(
        mb,
        [
          [s * w * (1.2 - n * 0.14), h * 0.7, -L * 0.62],
          [s * w * (1.1 - n * 0.26), h * (0.5 - n * 0.05), -L * 0.84],
        ],
        [w * 0.1, 0.01],
        { b: claw, sides: 5 },
      );
  }
  return {
    rig,
    mesh: mb,
    move(pose, { ph, run, t, bite, dead }) {
      legCycle(pose, 'g', 3, ph, 0.45 * run, 0.4 * run);
      pose.set('lclaw', 0.5 * bite, 0.7 * bite, 0);
      pose.set('rclaw', 0.5 * bite, -0.7 * bite, 0);
      pose.set('head', Math.sin(t * 3) * 0.08 + 0.3 * bite, 0, 0);
      // Half a turn puts it on its back. The turn is about the body's own joint at height h, and
      // the shift below adds no sinking.
      pose.set('body', 0, 0, dead * Math.PI);
      pose.shift(0, Math.sin(ph * 2) * 0.015 * run, 0);
    },
  };
}

/**
 * Has no leg bones and fixed sizes, so its move has no use for ph.
 */
function cormorant(tint: Tint): Body {
  const rig = new RigDef([
    { name: 'body', pos: [0, 0.4, 0] },
    { name: 'head', parent: 'body', pos: [0, 0.56, -0.42] },
    { name: 'lwing', parent: 'body', pos: [-0.1, 0.46, 0] },
    { name: 'rwing', parent: 'body', pos: [0.1, 0.46, 0] },
    { name: 'ltip', parent: 'lwing', pos: [-0.46, 0.46, 0] },
    { name: 'rtip', parent: 'rwing', pos: [0.46, 0.46, 0] },
  ]);
  const mb = new SkinBuilder(rig);
  use(mb, 'feather', tint);
  mb.loft(
    trunk([
      [0.5, 0.42, 0.09, 0.015, 'body'],
      [0.28, 0.41, 0.09, 0.07, 'body'],
      [0, 0.4, 0.14, 0.13, 'body'],
      [-0.22, 0.42, 0.11, 0.11, 'body'],
      [-0.32, 0.46, 0.05, 0.05, 'body'],
    ]),
    flat,
  );
  tubeAlong(
    mb,
    [
      [0, 0.44, -0.28],
      [0, 0.5, -0.38],
      [0, 0.56, -0.44],
    ],
    [0.055, 0.038, 0.04],
    { b: 'head', sides: 8 },
  );
  use(mb, 'shell', [220, 180, 90]);
  tubeAlong(
    mb,
    [
      [0, 0.56, -0.46],
      [0, 0.545, -0.62],
    ],
    [0.022, 0.007],
    { b: 'head', sides: 6 },
  );
  eyes(mb, [0.035, 0.575, -0.46], 0.01, [60, 200, 150]);
  use(mb, 'feather', tint);
  // Each wing is two flat panels on two bones. The inner one ends at 0.47 and the outer starts at
  // 0.46, where the tip joint lies, so they overlap a little at the fold.
  for (const [s, letter] of [
    [-1, 'l'],
    [1, 'r'],
  ] as const)
    for (const [bone, from, to, deep] of [
      [`${letter}wing`, 0.08, 0.47, 0.26],
      [`${letter}tip`, 0.46, 0.92, 0.2],
    ] as const) {
      // Read before the quad is added, these mark where its indices and vertices begin, for the
      // swap and for backfaces below.
      const [first, start] = [mb.idx.length, mb.n];
      mb.bindTo(bone);
      mb.quad(
        [
          [s * from, 0.47, -0.12],
          [s * from, 0.47, deep],
          [s * to, 0.47, deep * 0.6],
          [s * to, 0.47, -0.06],
        ],
        [0, 1, 0],
        [
          [0, 0],
          [0, 1],
          [1, 1],
          [1, 0],
        ],
      );
      // Mirroring x turns the order of the corners round, so on the left two indices of each
      // triangle change places to make it face up again, as its normal says.
      if (s < 0)
        for (let i = first; i < mb.idx.length; i += 3)
          [mb.idx[i + 1], mb.idx[i + 2]] = [mb.idx[i + 2]!, mb.idx[i + 1]!];
      mb.backfaces(start, first);
    }
  return {
    rig,
    mesh: mb,
    move(pose, { t, bite, dead, run }) {
      // Alive, the width of the beat grows from 0.35 to 0.7 with run; as soon as dead is above 0
      // the wings freeze at 0.6.
      const beat = dead ? 0.6 : Math.sin(t * 9) * (0.35 + 0.35 * run);
      for (const [s, letter] of [
        [-1, 'l'],
        [1, 'r'],
      ] as const) {
        pose.set(`${letter}wing`, 0, 0, beat * s);
        // The tip joint hangs on the wing joint, so its 0.7 comes on top and the outer panel turns
        // 1.7 times as far as the inner.
        pose.set(`${letter}tip`, 0, 0, beat * 0.7 * s);
      }
      pose.set('head', 0.5 * bite, 0, 0);
      pose.set('body', 0, 0, dead * 1.2);
      pose.shift(0, -0.3 * dead, 0);
    },
  };
}

/**
 * Walks upright on one pair of legs. Places are fixed numbers with x mirrored by s, and the arms
 * hang from the chest so that they go where it goes.
 */
function worker(tint: Tint): Body {
  const list: BoneSpec[] = [
    { name: 'body', pos: [0, 1.1, 0] },
    { name: 'chest', parent: 'body', pos: [0, 1.4, 0] },
    { name: 'head', parent: 'chest', pos: [0, 1.95, -0.05] },
    ...(
      [
        ['l', -1],
        ['r', 1],
      ] as const
    ).flatMap(([letter, s]): BoneSpec[] => [
      { name: `${letter}arm`, parent: 'chest', pos: [0.48 * s, 1.76, 0] },
      { name: `${letter}fore`, parent: `${letter}arm`, pos: [0.52 * s, 1.3, 0] },
    ]),
  ];
  legBones(list, [0], [0.22, 1.05], [0.22, 0.56]);
  const rig = new RigDef(list);
  const mb = new SkinBuilder(rig);
  use(mb, 'robotPaint', tint);
  mb.boneBox('chest', [0, 1.62, 0], [0.8, 0.6, 0.5]);
  mb.boneBox('body', [0, 1.18, 0], [0.46, 0.26, 0.34]);
  use(mb, 'rust', [96, 90, 86]);
  tubeAlong(
    mb,
    [
      [0, 1.28, 0],
      [0, 1.36, 0],
    ],
    [0.16],
    { b: 'body', sides: 12 },
  );
  use(mb, 'metalGrey', [70, 72, 76]);
  mb.boneBox('chest', [0, 1.62, -0.27], [0.5, 0.34, 0.05]);
  for (let n = 0; n < 4; n++) {
    use(mb, 'glow', n % 2 ? [255, 90, 40] : [255, 200, 80]);
    mb.boneBox('chest', [-0.15 + 0.1 * n, 1.7, -0.3], [0.05, 0.05, 0.02]);
  }
  use(mb, 'robotPaint', vec.mul(tint, 0.9));
  tubeAlong(
    mb,
    [
      [0, 1.92, 0],
      [0, 2.14, 0],
    ],
    [0.17, 0.13],
    { b: 'head', sides: 12 },
  );
  use(mb, 'glow', [255, 170, 60]);
  mb.boneBox('head', [0, 2.04, -0.155], [0.2, 0.045, 0.03]);
  for (const [letter, s] of [
    ['l', -1],
    ['r', 1],
  ] as const) {
    use(mb, 'rust', [110, 100, 94]);
    blob(mb, `${letter}arm`, [0.5 * s, 1.76, 0], [0.15, 0.15, 0.15], 10, 7);
    tubeAlong(
      mb,
      [
        [0.5 * s, 1.76, 0],
        [0.52 * s, 1.3, 0],
      ],
      [0.085, 0.08],
      { b: `${letter}arm`, sides: 10 },
    );
    use(mb, 'robotPaint', tint);
    // Begins at 1.32, a little above the joint at 1.3, so upper arm and forearm overlap at the
    // elbow.
    tubeAlong(
      mb,
      [
        [0.52 * s, 1.32, 0],
        [0.52 * s, 0.98, -0.02],
      ],
      [0.1, 0.12],
      { b: `${letter}fore`, sides: 10 },
    );
    use(mb, 'metalGrey', [80, 82, 86]);
    for (const x of [-0.07, 0, 0.07])
      tubeAlong(
        mb,
        [
          [0.52 * s + x, 0.98, -0.02],
          [0.52 * s + x * 1.2, 0.84, -0.07],
        ],
        [0.024, 0.014],
        { b: `${letter}fore`, sides: 6 },
      );
  }
  legs(mb, pairs(1), [0.13, 0.11], 'robotPaint', tint, 0.2);
  return {
    rig,
    mesh: mb,
    move(pose, { ph, run, t, bite, dead }) {
      for (const [s, letter] of [
        [0, 'l'],
        [Math.PI, 'r'],
      ] as const) {
        const swing = Math.sin(ph + s);
        pose.set(`g0${letter}a`, swing * 0.5 * run, 0, 0);
        pose.set(`g0${letter}b`, -Math.max(0, Math.cos(ph + s)) * 0.7 * run, 0, 0);
        // Each arm swings against the leg on its own side. Only the right one lifts with bite, by
        // 1.7 when bite is 1, while the left keeps a steady 0.2.
        pose.set(`${letter}arm`, -swing * 0.4 * run + (letter === 'r' ? 1.7 * bite : 0.2), 0, 0);
        pose.set(`${letter}fore`, 0.35 + 0.3 * bite, 0, 0);
      }
      pose.set('head', dead * 0.6, dead ? 0 : Math.sin(t * 0.8) * 0.5 * (1 - run), 0);
      // It falls about x, not sideways like the animals, and the shift below brings the body joint
      // from 1.1 down to 0.38.
      pose.set('body', -dead * 1.5, 0, Math.sin(ph) * 0.03 * run);
      pose.shift(0, -dead * 0.72 + Math.abs(Math.sin(ph)) * 0.03 * run, 0);
    },
  };
}

/**
 * Rolls instead of walking: there are no leg bones, and the wheels are bound to the body, so they
 * do not spin and move leaves ph alone.
 */
function vacuum(tint: Tint): Body {
  const rig = new RigDef([
    { name: 'body', pos: [0, 0.5, 0] },
    { name: 'trunk', parent: 'body', pos: [0, 0.9, -0.34] },
    { name: 'end', parent: 'trunk', pos: [0, 0.62, -0.72] },
    { name: 'head', parent: 'body', pos: [0, 1.15, -0.1] },
  ]);
  const mb = new SkinBuilder(rig);
  use(mb, 'robotPaint', tint);
  mb.loft(
    trunk([
      [0.46, 0.62, 0.16, 0.16, 'body'],
      [0.36, 0.64, 0.34, 0.36, 'body'],
      [0, 0.66, 0.42, 0.44, 'body'],
      [-0.3, 0.68, 0.34, 0.36, 'body'],
      [-0.42, 0.7, 0.2, 0.2, 'body'],
    ]),
    flat,
  );
  use(mb, 'rubber', [60, 62, 64]);
  tubeAlong(
    mb,
    [
      [0, 0.82, -0.36],
      [0, 0.98, -0.52],
      [0, 0.84, -0.68],
    ],
    [0.1, 0.09, 0.085],
    { b: 'trunk', sides: 10 },
  );
  // Starts 0.02 above the end of the first tube and with the same radius, 0.085, so at rest the
  // hose looks whole though it hangs on two bones.
  tubeAlong(
    mb,
    [
      [0, 0.86, -0.66],
      [0, 0.5, -0.78],
      [0, 0.26, -0.94],
    ],
    [0.085, 0.08, 0.075],
    { b: 'end', sides: 10 },
  );
  use(mb, 'metalGrey', [120, 120, 124]);
  mb.boneBox('end', [0, 0.22, -0.98], [0.42, 0.08, 0.16]);
  use(mb, 'robotPaint', tint);
  blob(mb, 'head', [0, 1.14, -0.06], [0.16, 0.13, 0.16], 12, 8);
  for (const s of [-1, 1]) {
    use(mb, 'glow', [120, 255, 170]);
    blob(mb, 'head', [s * 0.07, 1.16, -0.19], [0.034, 0.034, 0.02], 8, 6);
    use(mb, 'rubber', [50, 50, 52]);
    // A wheel of radius 0.2 with its middle at height 0.2, so it just touches the ground.
    tubeAlong(
      mb,
      [
        [s * 0.3, 0.2, 0.06],
        [s * 0.42, 0.2, 0.06],
      ],
      [0.2],
      { b: 'body', sides: 14 },
    );
    blob(mb, 'head', [s * 0.24, 1.12, 0.02], [0.03, 0.16, 0.13], 8, 6);
  }
  return {
    rig,
    mesh: mb,
    move(pose, { t, run, bite, dead }) {
      // At a full run the sideways sweep keeps 0.4 of its width.
      pose.set('trunk', Math.sin(t * 1.8) * 0.18 + 0.6 * bite, Math.sin(t * 1.1) * 0.4 * (1 - run * 0.6), 0);
      pose.set('end', -0.7 * bite + Math.sin(t * 2.3) * 0.16, 0, 0);
      pose.set('head', 0, Math.sin(t * 0.9) * 0.4, 0);
      pose.set('body', 0, 0, dead * 1.3 + Math.sin(t * 16) * 0.008);
      pose.shift(0, -dead * 0.2, 0);
    },
  };
}

/**
 * Adds skull, snout and nose. The dog's nose sits 0.095 + 0.08 = 0.175 in front of the middle of
 * its head. The rubber of the nose stays set afterwards, so a caller has to call use before adding
 * ears, horns or teeth.
 */
const muzzle = (
  mb: SkinBuilder,
  head: Triple3,
  { w, long, tint, nose }: { w: number; long: number; tint: Tint; nose: Tint },
): void => {
  use(mb, 'fur', tint);
  blob(mb, 'head', head, [w, w * 0.95, w * 1.15], 11, 8);
  tubeAlong(
    mb,
    [vec.add(head, [0, -w * 0.2, -w * 0.6]), vec.add(head, [0, -w * 0.4, -w - long])],
    [w * 0.62, w * 0.36],
    { b: 'head', sides: 9 },
  );
  use(mb, 'rubber', nose);
  blob(mb, 'head', vec.add(head, [0, -w * 0.24, -w - long]), [w * 0.2, w * 0.16, w * 0.16], 7, 5);
};

/**
 * Each call builds a new rig and mesh, so whoever wants to share a body must keep the result. A
 * name that is not a key gives undefined at run time, whatever the type says.
 */
export const bodies: Readonly<Record<string, (tint: Tint) => Body>> = {
  dog: (tint) =>
    quadruped(
      { h: 0.56, L: 0.92, w: 0.15, neck: 0.24, tail: 0.22, fur: 'fur', tint, tip: vec.mul(tint, 0.8) },
      (mb, head) => {
        muzzle(mb, head, { w: 0.095, long: 0.08, tint, nose: ink });
        use(mb, 'fur', vec.mul(tint, 0.7));
        for (const s of [-1, 1])
          tubeAlong(mb, [vec.add(head, [s * 0.06, 0.06, 0.02]), vec.add(head, [s * 0.1, 0.16, 0.03])], [0.04, 0.006], {
            b: 'head',
            sides: 5,
          });
        eyes(mb, vec.add(head, [0.045, 0.026, -0.085]), 0.013);
      },
    ),
  goat: (tint) =>
    quadruped(
      { h: 0.66, L: 0.94, w: 0.19, neck: 0.32, tail: 0.14, fur: 'fur', tint, tip: vec.mul(tint, 0.9) },
      (mb, head) => {
        muzzle(mb, head, { w: 0.085, long: 0.1, tint, nose: [150, 110, 104] });
        use(mb, 'shell', [120, 104, 84]);
        for (const s of [-1, 1]) {
          tubeAlong(
            mb,
            [
              vec.add(head, [s * 0.04, 0.06, 0.02]),
              vec.add(head, [s * 0.09, 0.22, 0.1]),
              vec.add(head, [s * 0.16, 0.2, 0.22]),
            ],
            [0.026, 0.02, 0.005],
            { b: 'head', sides: 7 },
          );
        }
        use(mb, 'fur', [206, 196, 180]);
        tubeAlong(mb, [vec.add(head, [0, -0.08, -0.14]), vec.add(head, [0, -0.2, -0.13])], [0.03, 0.005], {
          b: 'head',
          sides: 6,
        });
        eyes(mb, vec.add(head, [0.065, 0.02, -0.06]), 0.013, [200, 170, 60]);
      },
    ),
  gopher: (tint) =>
    quadruped({ h: 0.2, L: 0.4, w: 0.1, neck: 0.16, tail: 0.05, fur: 'fur', tint }, (mb, head) => {
      muzzle(mb, head, { w: 0.062, long: 0.02, tint, nose: ink });
      use(mb, 'plasterWhite', [140, 140, 136]);
      mb.boneBox('head', [0, head[1] - 0.055, head[2] - 0.08], [0.022, 0.03, 0.008]);
      eyes(mb, vec.add(head, [0.04, 0.02, -0.045]), 0.013);
    }),
  bird: (tint) => bird({ h: 0.62, w: 0.3, tint, comb: [190, 44, 40], tail: undefined }),
  rooster: (tint) => bird({ h: 0.84, w: 0.34, tint, comb: [214, 30, 34], tail: [70, 110, 90] }),
  beetle: (tint) => insect({ h: 0.36, w: 0.4, L: 1, tint, legTint: [70, 46, 34], isCricket: false }),
  cricket: (tint) => insect({ h: 0.74, w: 0.52, L: 2.1, tint, legTint: [86, 58, 36], isCricket: true }),
  cormorant,
  robot: worker,
  vacuum,
};
