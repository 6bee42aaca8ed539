/*
 * Turns an actor's joints into textured triangles and paints the picture those triangles are
 * textured from. person and beast read the joints, set ellipses along them and pass pairs of
 * ellipses to loft, directly or through limb; faceOf writes its own quads, and boxes and gear go
 * through the imported helpers. They share the one Mesh handed down, whose nv is the next free
 * vertex. bodyTex fills a grid of four by four cells, and the cell numbers used for geometry have
 * to agree with what it paints there. Both person and beast need a.joints to be set before the
 * call.
 */
import { hash2 } from '../rules/core.ts';
import type { Actor } from '../rules/records.ts';
import { J } from '../rules/skeleton.ts';
import {
  armorCol,
  type BodyFrame,
  boxAt,
  C_CLOTH,
  C_COW,
  C_FUR,
  C_HAIR,
  C_LEATHER,
  C_PLAIN,
  C_WOOD,
  colour,
  cross,
  frameFrom,
  IRONC,
  jointOf,
  plus,
  segBox,
  sheathed,
  shieldGeom,
  unit,
  type Vec,
  WOODC,
  weaponGeom,
} from './gear.ts';
import { FL, type Mesh, type Triple } from './mesh.ts';
import { canvas, rgb, wrapN } from './tex.ts';

/**
 * Indexed by look.face, giving the cell where bodyTex paints that kind of face, so the two lists
 * must change together. Face 2 has no picture of its own and shares cell 7 with face 0.
 */
const faceCells = [7, 8, 7, 11, 9, 10] as const;

/** One ellipse: its middle, and its two half axes. */
type Ring = readonly [at: Triple, x: Triple, z: Triple];

/**
 * Circles of 5, 6 and 8 sides, picked by `fine` 0, 1 and 2. Each holds one point more than it has
 * sides, so loft can read side + 1 on the last side without wrapping round.
 */
const turns = [5, 6, 8].map((sides) =>
  Array.from(
    { length: sides + 1 },
    (_, at) => [Math.cos((at / sides) * 6.2832), Math.sin((at / sides) * 6.2832)] as const,
  ),
);

/** A sleeve between two ellipses. It is drawn thousands of times a frame: numbers go straight into the mesh. */
function loft(mb: Mesh, [a, ax, az]: Ring, [b, bx, bz]: Ring, c: Triple, cell: number, fine = 1): void {
  const circle = turns[fine]!;
  const sides = circle.length - 1;
  // Space for four vertices and six indices a side is claimed before v is taken from the mesh.
  // Taken earlier, v could be an old array if growing replaces it.
  mb.grow(sides * 4, sides * 6);
  // Cells are counted in rows of four: cell 7 is column 3, row 1, so u0 is 0.758 and v0 is 0.258.
  // Starting 0.008 in and spanning 0.23 ends at 0.238 of the cell's 0.25, which leaves a margin
  // against the neighbouring cells.
  const [u0, v0] = [(cell % 4) / 4 + 0.008, Math.floor(cell / 4) / 4 + 0.008];
  const { v } = mb;
  let at = mb.nv * FL;
  const put = (o: Triple, x: Triple, z: Triple, k: number, u: number, w: number) => {
    const [cosine, sine] = circle[k]!;
    for (let axis = 0; axis < 3; axis++) {
      v[at + axis] = o[axis]! + x[axis]! * cosine + z[axis]! * sine;
      // Both ends take their normal from the axes of the first ellipse, so a taper does not tilt
      // it, and its length is left as it comes. Swapping the two ellipses therefore changes the
      // shading as well as the winding.
      v[at + 3 + axis] = ax[axis]! * cosine + az[axis]! * sine;
    }
    v[at + 6] = u;
    v[at + 7] = w;
    v[at + 8] = c[0]!;
    v[at + 9] = c[1]!;
    v[at + 10] = c[2]!;
    v[at + 11] = 1;
    at += FL;
  };
  // Just the side wall is built; the ends stay open. Callers hide them by starting the next sleeve
  // on the same ellipse, by shrinking the last one almost to a point, or by sinking the end into
  // another part.
  for (let side = 0; side < sides; side++) {
    const [u, w] = [u0 + (side / sides) * 0.23, u0 + ((side + 1) / sides) * 0.23];
    put(a, ax, az, side, u, v0 + 0.23);
    put(a, ax, az, side + 1, w, v0 + 0.23);
    put(b, bx, bz, side + 1, w, v0);
    put(b, bx, bz, side, u, v0);
    // The first corner's number has to be kept before nv moves on, as both triangles of the quad
    // count from it.
    const first = mb.nv;
    mb.nv += 4;
    mb.index(first, first + 1, first + 2);
    mb.index(first, first + 2, first + 3);
  }
}

const times = (a: Triple, by: number): Vec => [a[0]! * by, a[1]! * by, a[2]! * by];

/** A round limb between two joints. */
function limb(mb: Mesh, a: Vec, b: Vec, [ra, rb]: readonly [number, number], c: Triple, cell: number, fine = 0): void {
  const along = unit(plus(b, a, -1));
  // The cross product needs a second direction that is not nearly parallel to the limb. World up
  // serves until the limb is within about 23 degrees of vertical (|y| above 0.92), then the world
  // x axis takes over.
  const x = unit(cross(along, Math.abs(along[1]) > 0.92 ? [1, 0, 0] : [0, 1, 0]));
  const z = cross(x, along);
  loft(mb, [a, times(x, ra), times(z, ra)], [b, times(x, rb), times(z, rb)], c, cell, fine);
}

/**
 * Axes of the head itself, which may lean away from those of the trunk. Lengths along them are in
 * units that faceOf scales by look.size.
 */
interface Head {
  base: Vec;
  up: Vec;
  right: Vec;
  fwd: Vec;
}

/** A skull with its face in front and hair behind. */
function faceOf(mb: Mesh, { look }: Actor, { base, up, right, fwd }: Head): void {
  const s = look.size;
  const [skin, hair] = [colour(look.skin), colour(look.hair)];
  // From chin to crown, each row is height, half width and half depth. The last row is almost a
  // point, which closes the skull without a cap.
  const rings = [
    [0, 0.05, 0.058],
    [0.04, 0.082, 0.094],
    [0.11, 0.096, 0.112],
    [0.175, 0.095, 0.11],
    [0.225, 0.066, 0.078],
    [0.245, 0.004, 0.004],
  ] as const;
  const cell = faceCells[look.face] ?? 7;
  const [u0, v0] = [(cell % 4) / 4, Math.floor(cell / 4) / 4];
  const sides = 10;
  for (let ring = 1; ring < rings.length; ring++)
    for (let side = 0; side < sides; side++) {
      // Every quad gets four corners of its own, because a corner on the border of face and hair
      // needs a different texture place and colour on each side.
      const first = mb.nv;
      mb.grow(4, 6);
      // Sides are counted from the middle of the face: the first and last ones look ahead.
      const isFace = (side < 3 || side >= sides - 3) && ring < 4;
      for (const [k, at] of [
        [0, ring - 1],
        [1, ring - 1],
        [1, ring],
        [0, ring],
      ] as const) {
        const [h, rx, rz] = rings[at]!;
        const angle = ((side + k) / sides) * 6.2832;
        // Folds the angle to run from minus to plus half a turn, with 0 straight ahead, so the
        // face picture is centred. Side 7 starts at 4.398, which becomes -1.885.
        const turn = angle > Math.PI ? angle - 6.2832 : angle;
        const [ox, oz] = [Math.sin(angle), Math.cos(angle)];
        const p = plus(plus(plus(base, up, h * s), right, ox * rx * s), fwd, oz * rz * s);
        // The two lowest rows lean their normals downward and the two highest lean them up, so
        // chin and crown are shaded as rounded although the bands are flat.
        const n = plus(plus(times(right, ox), fwd, oz), up, at < 2 ? -0.35 : at > 3 ? 0.9 : 0);
        // The face covers three sides each way, up to 1.885 radians. Divided by 1.9 and times
        // 0.118 that is 0.117 either side of the cell's middle, just inside its half width of
        // 0.125.
        const u = isFace ? u0 + 0.125 + (turn / 1.9) * 0.118 : ((C_HAIR % 4) + 0.2 + 0.1 * k) / 4;
        const v = isFace ? v0 + 0.245 - (h / 0.225) * 0.235 : (Math.floor(C_HAIR / 4) + 0.1 + at * 0.12) / 4;
        // Behind the face, the lower two rows keep the skin colour as a nape, and hair starts at
        // the third row. The band between them runs from one colour into the other.
        mb.vert(p, n, u, v, isFace ? skin : at < 2 ? skin : hair);
      }
      mb.index(first, first + 1, first + 2);
      mb.index(first, first + 2, first + 3);
    }
}

function head(mb: Mesh, a: Actor, neck: Vec, top: Vec, F: BodyFrame, isNear: boolean): void {
  const { look, equip } = a;
  const s = look.size;
  const up = unit(plus(top, neck, -1));
  // Takes out of the body's forward direction the part that lies along the neck, so the face stays
  // square to a tilted head. The two directions must not be parallel, or nothing would be left to
  // normalise.
  const fwd = unit(plus(F.fwd, up, -(F.fwd[0] * up[0] + F.fwd[1] * up[1] + F.fwd[2] * up[2])));
  const right = cross(fwd, up);
  const skin = colour(look.skin);
  const hair = colour(look.hair);
  limb(mb, plus(neck, up, -0.05 * s), plus(neck, up, 0.07 * s), [0.062 * s, 0.056 * s], skin, C_PLAIN);
  const base = plus(plus(neck, up, 0.035 * s), fwd, 0.015 * s);
  // The near skull costs 50 quads (five bands of ten sides); the far one is two five-sided limbs,
  // 10 quads, with no painted face.
  if (isNear) faceOf(mb, a, { base, up, right, fwd });
  else {
    limb(mb, base, plus(base, up, 0.15 * s), [0.07 * s, 0.1 * s], skin, C_PLAIN);
    limb(mb, plus(base, up, 0.14 * s), plus(base, up, 0.25 * s), [0.1 * s, 0.03 * s], hair, C_HAIR);
  }
  const at = (h: number, ahead = 0, aside = 0) => plus(plus(plus(base, up, h * s), fwd, ahead * s), right, aside * s);
  const ring = (h: number, rx: number, rz: number, ahead = 0): Ring => [
    at(h, ahead),
    times(right, rx * s),
    times(fwd, rz * s),
  ];
  boxAt(mb, at(0.1, 0.118), { right, up, fwd }, [0.026 * s, 0.045 * s, 0.035 * s], skin, C_PLAIN);
  // Faces 4 and 5 get ears that run outward, up and back to a tip.
  if (look.face === 4 || look.face === 5)
    for (const side of [-1, 1])
      segBox(mb, at(0.11, 0, side * 0.09), at(0.17, -0.05, side * 0.17), [0.02, 0.035], up, skin, C_PLAIN);
  if (look.beard > 0 && !look.isWoman) {
    // Gives how far the beard hangs below the base of the skull, so look.beard must be a whole
    // number no greater than 3. A beard of 3 reaches down 0.15 times the body size.
    const long = [0, 0.02, 0.07, 0.15][look.beard]!;
    loft(mb, ring(-long, 0.028, 0.026, 0.072), ring(0.03, 0.07, 0.052, 0.052), hair, C_HAIR, 0);
  }
  const hat = equip.head;
  // Long hair is added before the headgear branches return, so it shows below a hood or straw hat
  // as well as on a bare head. A helmet alone suppresses it.
  if (look.isWoman && hat !== 'helmet') {
    loft(mb, ring(-0.09, 0.085, 0.05, -0.09), ring(0.2, 0.1, 0.07, -0.05), hair, C_HAIR, 0);
  }
  if (!hat) {
    loft(mb, ring(0.06, 0.094, 0.07, -0.045), ring(0.18, 0.101, 0.1, -0.02), hair, C_HAIR, 2);
    loft(mb, ring(0.18, 0.101, 0.1, -0.02), ring(0.25, 0.05, 0.06, -0.01), hair, C_HAIR, 2);
    return;
  }
  const { col, cell: pattern } = armorCol(hat, look.hair);
  const c = colour(col);
  if (hat === 'strawhat') {
    loft(mb, ring(0.17, 0.24, 0.24), ring(0.2, 0.1, 0.11), c, C_HAIR, 2);
    loft(mb, ring(0.19, 0.105, 0.115), ring(0.3, 0.06, 0.065), c, C_HAIR, 1);
    return;
  }
  if (hat === 'hood' || hat === 'chaincoif') {
    // A hood is forced to the cloth cell, while a chain coif keeps the cell that armorCol names.
    const tone = hat === 'hood' ? C_CLOTH : pattern;
    loft(mb, ring(-0.08, 0.16, 0.14, -0.03), ring(0.1, 0.122, 0.115, -0.035), c, tone, 2);
    loft(mb, ring(0.1, 0.122, 0.115, -0.035), ring(0.21, 0.1, 0.115, -0.012), c, tone, 2);
    loft(mb, ring(0.21, 0.1, 0.115, -0.012), ring(0.28, 0.01, 0.02, -0.06), c, tone, 2);
    return;
  }
  // Any headgear not handled above ends here as a two-part dome; the helmet and the horned helm
  // then add a nose guard.
  loft(mb, ring(0.145, 0.108, 0.124), ring(0.215, 0.094, 0.108), c, pattern, 2);
  loft(mb, ring(0.215, 0.094, 0.108), ring(0.285, 0.012, 0.014), c, pattern, 2);
  if (hat === 'helmet' || hat === 'hornhelm')
    boxAt(mb, at(0.12, 0.125), { right, up, fwd }, [0.02 * s, 0.1 * s, 0.02 * s], c, C_PLAIN);
  if (hat === 'hornhelm')
    for (const side of [-1, 1]) {
      // Each horn is two limbs that meet at the same point with the same radius, 0.022, so the
      // bend shows no step.
      limb(mb, at(0.19, 0, side * 0.09), at(0.25, 0.02, side * 0.2), [0.03 * s, 0.022 * s], colour(0xe0d8c0), C_PLAIN);
      limb(
        mb,
        at(0.25, 0.02, side * 0.2),
        at(0.38, 0.04, side * 0.22),
        [0.022 * s, 0.004 * s],
        colour(0xe0d8c0),
        C_PLAIN,
      );
    }
}

/** What the parts of a body are drawn from. */
interface Model {
  a: Actor;
  F: BodyFrame;
  coat: { col: number; cell: number };
  isNear: boolean;
}

/**
 * Binds the actor so that callers ask by joint number alone. The joints must already be set.
 */
const jointsOf = (a: Actor) => (joint: number) => jointOf(a.joints!, joint);

function trunk(mb: Mesh, { a, F, coat, isNear }: Model): void {
  const { look, equip } = a;
  const { up, right, fwd } = F;
  const at = jointsOf(a);
  const s = look.size;
  const shirt = colour(coat.col);
  const fine = isNear ? 2 : 0;
  // An ellipse lying across the trunk at height h from joint o, moved forward by `ahead`, with all
  // measures scaled by body size.
  const ring = (o: Vec, h: number, rx: number, rz: number, ahead = 0): Ring => [
    plus(plus(o, up, h * s), fwd, ahead * s),
    times(right, rx * s),
    times(fwd, rz * s),
  ];
  const [pelvis, chest, neck] = [at(J.pelvis), at(J.chest), at(J.neck)];
  const b = look.belly;
  const bust = look.isWoman ? 0.02 : 0;
  // A belly above 1 widens the waist and also pushes it forward, so the bulk goes to the front: at
  // 1.2 the middle moves 0.2 * 0.12 = 0.024 ahead, before scaling.
  const waist = ring(pelvis, 0.13, 0.15 * b - bust, 0.12 * b, (b - 1) * 0.12);
  const breast = ring(chest, 0.04, 0.195, 0.132 + bust, 0.01 + bust * 0.6);
  const shoulders = ring(neck, -0.065, 0.205, 0.1);
  // How far the coat falls below the pelvis: a long skirt for a woman whatever she wears, a short
  // edge for a man in plate or jerkin, and a mid-length coat otherwise.
  const hem = look.isWoman ? -0.66 : equip.body === 'plate' || equip.body === 'jerkin' ? -0.12 : -0.27;
  const hips = ring(pelvis, -0.05, Math.max(0.2, 0.19 * b), 0.155 * b, (b - 1) * 0.06);
  loft(
    mb,
    ring(pelvis, hem, look.isWoman ? 0.27 : 0.222 * Math.max(1, b * 0.9), look.isWoman ? 0.25 : 0.185 * b),
    hips,
    shirt,
    coat.cell,
    fine,
  );
  // From hem to neck each sleeve begins on the very ellipse where the last one ended. Change a
  // shared ellipse in one call alone and a gap opens in the coat.
  loft(mb, hips, waist, shirt, coat.cell, fine);
  loft(mb, waist, breast, shirt, coat.cell, fine);
  loft(mb, breast, shoulders, shirt, coat.cell, fine);
  loft(mb, shoulders, ring(neck, 0, 0.06, 0.06), shirt, coat.cell, fine);
  loft(
    mb,
    ring(pelvis, 0.1, 0.158 * b, 0.128 * b, (b - 1) * 0.11),
    ring(pelvis, 0.15, 0.158 * b, 0.128 * b, (b - 1) * 0.11),
    colour(0x3a281a),
    C_LEATHER,
    fine,
  );
  if (equip.body === 'tabard' || equip.body === 'blackcoat') {
    const [sign, tone] = equip.body === 'tabard' ? [0xe8c850, 0.13] : [0xa03848, 0.1];
    boxAt(
      mb,
      plus(plus(chest, fwd, 0.15 * s), up, -0.02),
      { right, up, fwd },
      [tone * s, 0.16 * s, 0.015],
      colour(sign),
      C_PLAIN,
    );
  }
}

function arms(mb: Mesh, { a, F, coat, isNear }: Model): void {
  const { look, equip } = a;
  const { up } = F;
  const at = jointsOf(a);
  const s = look.size;
  const shirt = colour(coat.col);
  const bracers = armorCol(equip.arms, coat.col);
  for (const [sh, side] of [
    [J.shL, 'armL'],
    [J.shR, 'armR'],
  ] as const) {
    // Counts on shoulder, elbow and hand having consecutive joint numbers on both sides.
    const [from, elbow, hand] = [at(sh), at(sh + 1), at(sh + 2)];
    limb(
      mb,
      plus(from, up, 0.034 * s),
      plus(from, up, -0.015 * s),
      [0.046 * s, 0.073 * s],
      shirt,
      coat.cell,
      isNear ? 1 : 0,
    );
    limb(mb, from, elbow, [0.07 * s, 0.052 * s], shirt, coat.cell, isNear ? 1 : 0);
    const state = a.limbs[side].state;
    const pros = a.pros[side];
    // The upper arm is already drawn by now, so a lost arm without a replacement ends at the
    // elbow. With one, a thin rod takes the place of forearm, bracer and hand.
    if (state === 'lost' && !pros) continue;
    if (pros) {
      limb(mb, elbow, hand, [0.035 * s, 0.03 * s], colour(pros === 'woodarm' ? WOODC : IRONC), C_WOOD);
      continue;
    }
    limb(
      mb,
      elbow,
      hand,
      [0.054 * s, 0.042 * s],
      equip.arms ? colour(bracers.col) : shirt,
      bracers.cell,
      isNear ? 1 : 0,
    );
    // The hand carries on along the forearm and starts 0.02 behind the joint, so the open ends of
    // the two overlap.
    const way = unit(plus(hand, elbow, -1));
    limb(
      mb,
      plus(hand, way, -0.02),
      plus(hand, way, 0.085 * s),
      [0.043 * s, 0.03 * s],
      equip.arms === 'gauntlets' ? colour(bracers.col) : colour(look.skin),
      C_PLAIN,
    );
  }
}

function legs(mb: Mesh, { a, F, isNear }: Model): void {
  const { look, equip } = a;
  const { up, fwd } = F;
  const at = jointsOf(a);
  const s = look.size;
  const trousers = colour(look.legs);
  const greaves = armorCol(equip.legs, 0x4a3626);
  for (const [hip, side] of [
    [J.hipL, 'legL'],
    [J.hipR, 'legR'],
  ] as const) {
    // As with the arms, hip, knee and foot must be consecutive joint numbers.
    const [from, knee, foot] = [at(hip), at(hip + 1), at(hip + 2)];
    limb(mb, from, knee, [0.084 * s, 0.066 * s], trousers, C_CLOTH, isNear ? 1 : 0);
    const pros = a.pros[side];
    // A lost leg keeps its thigh, drawn above, and stops at the knee unless there is a
    // replacement.
    if (a.limbs[side].state === 'lost' && !pros) continue;
    const boot = colour(pros ? (pros === 'woodleg' ? WOODC : IRONC) : greaves.col);
    limb(
      mb,
      knee,
      foot,
      pros ? [0.034 * s, 0.028 * s] : [0.068 * s, 0.05 * s],
      boot,
      pros ? C_WOOD : greaves.cell === C_CLOTH ? C_LEATHER : greaves.cell,
      isNear ? 1 : 0,
    );
    // On the living the foot points where the body faces, however the shin is bent. On the dead it
    // follows the line of the shin, since the body's facing no longer tells how the leg lies.
    const toe = a.dead ? unit(plus(foot, knee, -1)) : fwd;
    if (!pros)
      boxAt(
        mb,
        plus(plus(foot, toe, 0.05 * s), up, -0.03 * s),
        { right: unit(cross(up, toe)), up, fwd: toe },
        [0.1 * s, 0.09 * s, 0.25 * s],
        boot,
        C_LEATHER,
      );
  }
}

/** A person as he stands in his joints, with all that he wears and holds. */
export function person(mb: Mesh, a: Actor, isNear: boolean): void {
  const F = frameFrom(a.joints!, a.yaw);
  const model = { a, F, coat: armorCol(a.equip.body, a.look.shirt), isNear };
  trunk(mb, model);
  arms(mb, model);
  legs(mb, model);
  const at = jointsOf(a);
  head(mb, a, at(J.neck), at(J.head), F, isNear);
  // held reads pose without checking it, so this condition is what protects it. The dead hold
  // nothing in their hands.
  if (!a.dead && a.pose) held(mb, a, F);
  if (isNear) sheathed(mb, a, a.joints!, F);
}

function held(mb: Mesh, a: Actor, { up, fwd, right }: BodyFrame): void {
  const { pose, equip } = a;
  const weapon = a.slot === 'ranged' ? equip.ranged : equip.main;
  if (a.drawn && weapon) {
    const isBow = a.slot === 'ranged';
    // A bow passes to the off hand while the bow animation runs; otherwise the weapon sits in the
    // main hand, a bow included.
    weaponGeom(
      mb,
      weapon,
      isBow && a.anim.mode === 'bow' ? pose!.off : pose!.hand,
      pose!.dir,
      isBow ? right : pose!.side,
    );
  }
  const off = pose!.off as Vec;
  // A torch takes the off hand outright: while it is carried, the shield is drawn neither on the
  // arm nor on the back.
  if (a.torch) {
    segBox(mb, plus(off, up, -0.15), plus(off, up, 0.4), [0.04, 0.04], right, colour(0x6a4a2a), C_WOOD);
    boxAt(mb, plus(off, up, 0.46), { right, up, fwd }, [0.1, 0.16, 0.1], colour(0xffc860), C_PLAIN);
  } else if (equip.off) {
    // The shield is on the arm when a weapon is drawn or a block is held. Blocking turns it
    // straight ahead, otherwise it is angled to the side opposite `right`. At rest it hangs 0.2
    // behind the chest, facing backward.
    if (a.drawn || a.block)
      shieldGeom(mb, plus(off, fwd, 0.07), a.block ? fwd : unit(plus(fwd, right, -0.7)), up, equip.off);
    else shieldGeom(mb, plus(plus(jointOf(a.joints!, J.chest), fwd, -0.2), up, 0), times(fwd, -1), up, equip.off);
  }
}

/** Wolves, bears and cows. */
export function beast(mb: Mesh, a: Actor, isNear: boolean): void {
  const Jt = a.joints!;
  const { look, kind } = a;
  const s = look.size;
  const at = (joint: number) => jointOf(Jt, joint);
  const isCow = kind === 'cow';
  const fur = colour(look.hair);
  const cell = isCow ? C_COW : C_FUR;
  // Beasts number their joints differently from people: 0 to 4 run along the body, and three for
  // each leg follow, so J must not be used here.
  const [hip, chest, neck, top, tail] = [at(0), at(1), at(2), at(3), at(4)];
  const along = unit(plus(chest, hip, -1));
  // Built from world up, so the line from hip to chest must not be vertical.
  const right = unit(cross(along, [0, 1, 0]));
  const up = cross(right, along);
  const b = look.belly;
  const ring = (o: Vec, rx: number, rz: number, low = 0): Ring => [
    plus(o, up, low * s),
    times(right, rx * s),
    times(up, rz * s),
  ];
  const fine = isNear ? 2 : 1;
  const middle = plus(hip, plus(chest, hip, -1), 0.5);
  const back = plus(hip, along, -0.16 * s);
  loft(mb, ring(back, 0.05, 0.06), ring(hip, 0.17 * b, 0.18 * b), fur, cell, fine);
  loft(mb, ring(hip, 0.17 * b, 0.18 * b), ring(middle, 0.19 * b, 0.2 * b, -0.03), fur, cell, fine);
  loft(mb, ring(middle, 0.19 * b, 0.2 * b, -0.03), ring(chest, 0.18 * b, 0.22 * b, -0.02), fur, cell, fine);
  loft(mb, ring(chest, 0.18 * b, 0.22 * b, -0.02), ring(neck, 0.11, 0.13), fur, cell, fine);
  const face = unit(plus(top, neck, -1));
  // The head has its own up direction, following the line from neck to top, so its ellipses tilt
  // when the animal lowers its head to graze or bite.
  const faceUp = cross(right, face);
  const snout = plus(top, face, (isCow ? 0.16 : 0.2) * s);
  const headRing = (o: Vec, rx: number, rz: number): Ring => [o, times(right, rx * s), times(faceUp, rz * s)];
  // Starts with the same half axes, 0.11 and 0.13, that the body ended with at the neck. The two
  // ellipses differ just in tilt, which keeps the joint closed when the head is in line.
  loft(mb, headRing(neck, 0.11, 0.13), headRing(top, 0.12, 0.125), fur, cell, fine);
  loft(mb, headRing(top, 0.12, 0.125), headRing(snout, 0.065, 0.06), fur, cell, fine);
  loft(
    mb,
    headRing(snout, 0.065, 0.06),
    headRing(plus(snout, face, 0.04 * s), 0.02, 0.02),
    colour(isCow ? 0xd0a090 : 0x1c1816),
    C_PLAIN,
    1,
  );
  // side is -1 and then 1, and multiplies every offset along `right`, which mirrors the parts. A
  // cow gets a horn and a drooping ear on each side, other beasts one upright ear.
  for (const side of [-1, 1]) {
    const root = plus(plus(top, right, side * 0.075 * s), faceUp, 0.1 * s);
    if (isCow) {
      limb(
        mb,
        root,
        plus(plus(root, right, side * 0.13 * s), faceUp, 0.1 * s),
        [0.025 * s, 0.006 * s],
        colour(0xe8e0c8),
        C_PLAIN,
      );
      limb(
        mb,
        plus(root, faceUp, -0.04 * s),
        plus(plus(root, right, side * 0.16 * s), faceUp, -0.08 * s),
        [0.03 * s, 0.01 * s],
        fur,
        cell,
      );
    } else limb(mb, root, plus(plus(root, faceUp, 0.1 * s), face, -0.04 * s), [0.04 * s, 0.006 * s], fur, cell);
    boxAt(
      mb,
      plus(plus(plus(top, face, 0.08 * s), right, side * 0.078 * s), faceUp, 0.055 * s),
      { right, up: faceUp, fwd: face },
      [0.03 * s, 0.03 * s, 0.03 * s],
      colour(isCow ? 0x201810 : 0xe8c040),
      C_PLAIN,
    );
  }
  limb(mb, back, tail, isCow ? [0.02 * s, 0.02 * s] : [0.05 * s, 0.03 * s], fur, cell);
  if (isCow)
    boxAt(
      mb,
      plus(plus(hip, along, 0.12 * s), up, -0.2 * s),
      { right, up, fwd: along },
      [0.16 * s, 0.1 * s, 0.18 * s],
      colour(0xe0b0a0),
      C_PLAIN,
    );
  for (let leg = 0; leg < 4; leg++) {
    // Leg 0 uses joints 5, 6 and 7, and leg 3 uses 14, 15 and 16, so a beast needs at least 17
    // joints.
    const [from, knee, foot] = [at(5 + leg * 3), at(6 + leg * 3), at(7 + leg * 3)];
    limb(mb, from, knee, [0.078 * s * b, 0.05 * s], fur, cell, isNear ? 1 : 0);
    limb(mb, knee, foot, [0.048 * s, 0.034 * s], fur, cell, isNear ? 1 : 0);
  }
}

// ── The shared picture ──

function face(pen: CanvasRenderingContext2D, x: number, y: number, kind: number): void {
  const isWoman = kind === 1 || kind === 5;
  const isEvil = kind === 3;
  pen.save();
  pen.translate(x, y);
  // The ground is white because the picture carries no skin tone; faceOf supplies that with the
  // vertex colour, so one picture serves every complexion.
  pen.fillStyle = '#fff';
  pen.fillRect(0, 0, 128, 128);
  const soft = (colour: string, cx: number, cy: number, rx: number, ry: number) => {
    pen.fillStyle = colour;
    pen.beginPath();
    // An end angle of 7 is more than a full turn, which canvas draws as the whole ellipse.
    pen.ellipse(cx, cy, rx, ry, 0, 0, 7);
    pen.fill();
  };
  for (const side of [-1, 1]) {
    soft('rgba(120,60,40,0.16)', 64 + side * 23, 54, 17, 12);
    soft('rgba(230,90,70,0.2)', 64 + side * 31, 80, 13, 9);
    soft('#fdfbf4', 64 + side * 22, 56, 10, isEvil ? 5 : 7);
    soft(
      ['#4a3420', '#3a5a78', '#4a3420', '#8a2018', '#3f7a38', '#3f7a38'][kind]!,
      64 + side * 21,
      56,
      5.4,
      isEvil ? 5 : 6,
    );
    soft('#101010', 64 + side * 21, 56, 2.8, 3.4);
    // The glint is moved 2 to the left in both eyes rather than mirrored, so the light seems to
    // come from one side.
    soft('#ffffff', 62 + side * 21, 54, 1.4, 1.4);
    pen.strokeStyle = '#4a3020';
    pen.lineWidth = isWoman ? 3 : 5;
    pen.lineCap = 'round';
    pen.beginPath();
    // Canvas y grows downward, so the evil brow, from 47 at the nose to 36 outside, slopes down
    // towards the middle; the others begin and end level at 43.
    pen.moveTo(64 + side * 11, isEvil ? 47 : 43);
    pen.quadraticCurveTo(64 + side * 22, isEvil ? 39 : 37, 64 + side * 34, isEvil ? 36 : 43);
    pen.stroke();
    pen.lineWidth = 2;
    pen.beginPath();
    pen.moveTo(64 + side * 12, 52);
    pen.quadraticCurveTo(64 + side * 22, 46, 64 + side * 33, 53);
    pen.stroke();
  }
  soft('rgba(110,50,30,0.22)', 64, 81, 11, 4);
  pen.strokeStyle = isWoman ? '#b8383a' : '#8a4234';
  pen.lineWidth = isWoman ? 5 : 4;
  pen.beginPath();
  pen.moveTo(49, isEvil ? 97 : 94);
  // The control point bends the mouth. With ends at 94 and control at 102 the middle sinks to 98,
  // a smile; with 97 and 91 it rises to 94, a scowl.
  pen.quadraticCurveTo(64, isEvil ? 91 : 102, 79, isEvil ? 97 : 94);
  pen.stroke();
  if (isEvil) {
    pen.strokeStyle = 'rgba(140,50,50,0.7)';
    pen.lineWidth = 3;
    pen.beginPath();
    pen.moveTo(92, 40);
    pen.lineTo(84, 76);
    pen.stroke();
  }
  pen.restore();
}

export function bodyTex(): HTMLCanvasElement {
  const one = canvas(512, 512);
  const pen = one.getContext('2d')!;
  const image = pen.createImageData(512, 512);
  // Keyed by cell number, each pattern gives the brightness at a pixel within its cell of 128 by
  // 128. Colour is left to the vertices, so one weave or grain can serve garments of many colours.
  const patterns: Readonly<Record<number, (i: number, j: number) => number>> = {
    0: (i, j) => 0.84 + 0.1 * wrapN(i, j, 128, 128, 6, 3) + (((i >> 1) + (j >> 1)) % 2) * 0.06,
    1: (i, j) =>
      0.55 + 0.45 * Math.abs(Math.sin(i * 0.62 + (Math.floor(j / 5) % 2) * 1.57)) * Math.abs(Math.cos(j * 0.62)),
    2: (i, j) => 0.88 + 0.12 * wrapN(i, j, 128, 128, 4, 5),
    3: (i, j) => 0.72 + 0.24 * wrapN(i, j, 128, 128, 14, 7) + (i % 32 === 0 || j % 42 === 0 ? -0.16 : 0),
    4: (i, j) => 0.68 + 0.3 * wrapN(i * 3, j / 2, 128, 128, 10, 9),
    5: (i, j) => 0.66 + 0.34 * hash2(i >> 1, Math.floor(j / 40), 11),
    6: (i, j) => 0.6 + 0.3 * wrapN(i, j, 128, 128, 9, 13) + 0.16 * hash2(i, j >> 3, 4),
    12: (i, j) => (wrapN(i, j, 128, 128, 3, 17) > 0.56 ? 0.28 : 0.96),
  };
  for (let j = 0, at = 0; j < 512; j++)
    for (let i = 0; i < 512; i++, at += 4) {
      const cell = Math.floor(i / 128) + 4 * Math.floor(j / 128);
      // A cell with no pattern falls back to brightness 1 and stays plain. That includes the face
      // cells, which are painted afterwards.
      const [red, green, blue] = rgb(0xffffff, patterns[cell]?.(i % 128, j % 128) ?? 1);
      // The image data is a clamped byte array, so a channel above 255 is held at 255 rather than
      // wrapping to dark.
      image.data.set([red, green, blue, 255], at);
    }
  pen.putImageData(image, 0, 0);
  // Must follow putImageData, which replaces every pixel and would wipe the faces out. Pairs are
  // kind and cell, the reverse lookup of faceCells: kind 4 goes to cell 9, whose corner is at 128,
  // 256.
  for (const [kind, cell] of [
    [0, 7],
    [1, 8],
    [4, 9],
    [5, 10],
    [3, 11],
  ] as const)
    face(pen, (cell % 4) * 128, Math.floor(cell / 4) * 128, kind);
  return one;
}
