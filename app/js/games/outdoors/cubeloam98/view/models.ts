/*
 * Turns creatures, boats and single things into vertices for a MeshBuilder. For a mob, partsOf
 * picks a list of boxes by type or gait, and addMob places each box by the body's matrix, and by
 * its joint if it has one, before boxWithFace writes it. For a thing, thingModel builds a model
 * around the origin once per id, from boxes or from the outline of its picture, and addModel
 * copies it through a matrix with new light. Matrices hold their shift in m[12] to m[14].
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { BLOCKS, ITEMS } from '../rules/blocks.ts';
import type { Box } from '../rules/boxes.ts';
import { blockBox, MODEL_BOX, stairsStep } from '../rules/boxes.ts';
import { dying, type Mob } from '../rules/mobs.ts';
import { hasTile, paintTile, uvOf } from './atlas.ts';
import { texturesOf } from './chunk-mesh.ts';
import { FACES, MeshBuilder, STRIDE, type TextureSet } from './mesh-builder.ts';
import { T } from './tile.ts';

const box = (x0: number, y0: number, z0: number, x1: number, y1: number, z1: number): Box => ({
  x0,
  y0,
  z0,
  x1,
  y1,
  z1,
});
/** By its middle, its foot and its size. */
const block = (x: number, y: number, z: number, wide: number, high: number, deep: number) =>
  box(x - wide / 2, y, z - deep / 2, x + wide / 2, y + high, z + deep / 2);

/** A box with a face in front, turned and placed by a matrix. */
export function boxWithFace(
  builder: MeshBuilder,
  { x0, y0, z0, x1, y1, z1 }: Box,
  set: TextureSet,
  sky: number,
  lamp: number,
  m: Matrix,
): void {
  // The index carries meaning here: 0 and 1 look along x, 2 and 3 are top and bottom, 5 is the
  // front. Another order in FACES would turn the pictures wrong.
  for (const [face, { name, corners, shade }] of FACES.entries()) {
    // The face picture goes on the front alone. A side without any texture is left out, which lets
    // a set with just `face` draw a single quad.
    const texture = (face === 5 && set.face) || set[name] || set.side;
    if (!texture) continue;
    const [u0, v0, u1, v1] = builder.uv(texture);
    for (const [cx, cy, cz] of corners) {
      const [x, y, z] = [cx ? x1 : x0, cy ? y1 : y0, cz ? z1 : z0];
      // Each picture is stretched over its whole side, whatever the size of the box, unlike in
      // MeshBuilder.box, which cuts out a part. The front runs against x so that it isn't mirrored
      // for somebody looking at it.
      const across = face < 2 ? cz : face === 5 ? 1 - cx : cx;
      const down = face === 2 || face === 3 ? cz : 1 - cy;
      builder.vertex(
        x * m[0]! + y * m[4]! + z * m[8]! + m[12]!,
        x * m[1]! + y * m[5]! + z * m[9]! + m[13]!,
        x * m[2]! + y * m[6]! + z * m[10]! + m[14]!,
        u0 + (u1 - u0) * across,
        v0 + (v1 - v0) * down,
        sky,
        lamp,
        shade,
      );
    }
  }
}

interface Part {
  box: Box;
  set: TextureSet;
  /** Where it hangs, and how it turns there. */
  joint?: readonly [number, number, number];
  /**
   * Radians about x, a swing forward or back. Like `side`, which turns about z, it has no effect
   * without a joint.
   */
  turn?: number;
  side?: number;
}

/**
 * Width, height and length of the trunk, then the length of the legs. A sheep's trunk thus spans
 * 0.5 to 1.12 above the ground. The keys also decide in partsOf which types are built as beasts.
 */
const four = {
  sheep: [0.72, 0.62, 1.05, 0.5],
  cow: [0.74, 0.68, 1.25, 0.6],
  boar: [0.68, 0.56, 1.05, 0.34],
  donkey: [0.58, 0.6, 1.15, 0.72],
  hisskin: [0.42, 0.7, 0.42, 0.36],
  hedgehog: [0.42, 0.3, 0.5, 0.1],
} as const;
/**
 * Edge of the head, which is a cube.
 */
const heads = { sheep: 0.42, cow: 0.5, boar: 0.46, donkey: 0.42, hisskin: 0.5, hedgehog: 0.28 } as const;

function beast(type: keyof typeof four, isShorn: boolean, stride: number): Part[] {
  const [wide, high, long, legs] = four[type];
  const size = heads[type];
  const set = (part: string) => ({ side: `${type}_${part}` });
  const isUpright = type === 'hisskin';
  // The box hangs below its own origin and the joint lifts that origin to hip height, so the foot
  // ends at 0 and the leg swings from its upper end.
  const leg = (x: number, z: number, way: number): Part => ({
    box: block(0, -legs, 0, isUpright ? 0.22 : 0.2, legs, isUpright ? 0.26 : 0.2),
    set: set('leg'),
    joint: [x, legs, z],
    turn: stride * way,
  });
  // Keeps the legs within the trunk: a sheep's stand 0.25 to each side and 0.365 before and behind
  // the middle.
  const [legX, legZ] = [wide / 2 - 0.11, isUpright ? 0.22 : long / 2 - 0.16];
  // An upright body carries the head on top, a donkey above its neck, and the others let it sink
  // by 0.55 of its size: a sheep's starts at about 0.89 and ends at 1.31.
  const headY = isUpright ? legs + high : type === 'donkey' ? legs + high + 0.12 : legs + high - size * 0.55;
  const headZ = isUpright ? 0 : long / 2 + size * 0.22;
  const ears: Part[] =
    type === 'donkey'
      ? [-1, 1].map((side) => ({
          box: block(side * 0.12, headY + size, headZ - 0.1, 0.09, 0.34, 0.08),
          set: set('head'),
        }))
      : [];
  const horns: Part[] =
    type === 'cow'
      ? [-1, 1].map((side) => ({
          box: block(side * 0.27, headY + size - 0.1, headZ, 0.1, 0.2, 0.08),
          set: { side: 'archer_head' },
        }))
      : [];
  const neck: Part[] =
    type === 'donkey'
      ? [{ box: block(0, legs + high * 0.55, long / 2 - 0.02, 0.26, 0.55, 0.28), set: set('head') }]
      : [];
  // Shearing shrinks just the trunk and gives it the leg texture; the legs and the head stay where
  // they were.
  const shrink = isShorn ? 0.8 : 1;
  // Legs diagonally opposite get the same sign and swing together, as in a trot.
  return [
    {
      box: block(0, legs, 0, wide * shrink, high * (isShorn ? 0.86 : 1), long * (isUpright ? 1 : shrink)),
      set: isShorn ? set('leg') : set('body'),
    },
    { box: block(0, headY, headZ, size, size, size), set: { ...set('head'), face: `${type}_face` } },
    ...neck,
    ...ears,
    ...horns,
    leg(-legX, legZ, 1),
    leg(legX, legZ, -1),
    leg(-legX, -legZ, -1),
    leg(legX, -legZ, 1),
  ];
}

/**
 * Each arm swings half as far as the legs and against the leg on its own side. `reach` is taken
 * from both arms alike, so it holds them at an angle even while standing still.
 */
function person(type: string, stride: number, reach: number): Part[] {
  const set = (part: string) => ({ side: `${type}_${part}` });
  const isWide = type === 'mire';
  const limb = (x: number, y: number, part: string, turn: number, length = 0.7): Part => ({
    box: block(0, -length, 0, isWide ? 0.3 : 0.22, length, isWide ? 0.3 : 0.22),
    set: set(part),
    joint: [x, y, 0],
    turn,
  });
  const arm = isWide ? 0.46 : 0.36;
  return [
    { box: block(0, 0.72, 0, isWide ? 0.64 : 0.5, 0.68, isWide ? 0.42 : 0.27), set: set('body') },
    { box: block(0, 1.4, 0.02, 0.46, 0.46, 0.46), set: { ...set('head'), face: `${type}_face` } },
    limb(-0.13, 0.72, 'leg', stride),
    limb(0.13, 0.72, 'leg', -stride),
    limb(-arm, 1.36, 'arm', -stride * 0.5 - reach),
    limb(arm, 1.36, 'arm', stride * 0.5 - reach),
  ];
}

function bird(stride: number, flap: number): Part[] {
  const set = (part: string) => ({ side: `goose_${part}` });
  const leg = (x: number, way: number): Part => ({
    box: block(0, -0.24, 0.03, 0.07, 0.24, 0.12),
    set: set('leg'),
    joint: [x, 0.24, 0],
    turn: stride * way,
  });
  // The two wings get opposite angles and so move as mirror images.
  const wing = (side: number): Part => ({
    box: box(-0.03, -0.24, -0.26, 0.03, 0.02, 0.22),
    set: set('arm'),
    joint: [side * 0.22, 0.52, 0],
    side: side * flap,
  });
  return [
    { box: block(0, 0.22, -0.04, 0.38, 0.34, 0.62), set: set('body') },
    { box: block(0, 0.48, 0.24, 0.13, 0.36, 0.13), set: set('head') },
    { box: block(0, 0.78, 0.27, 0.19, 0.18, 0.24), set: { ...set('head'), face: 'goose_face' } },
    { box: block(0, 0.8, 0.45, 0.12, 0.07, 0.16), set: { side: 'goose_leg' } },
    leg(-0.1, 1),
    leg(0.1, -1),
    wing(-1),
    wing(1),
  ];
}

function hare(stride: number): Part[] {
  const set = (part: string) => ({ side: `hare_${part}` });
  const ear = (x: number): Part => ({ box: block(x, 0.5, 0.12, 0.06, 0.24, 0.05), set: { ...set('head') } });
  // All four legs share one turn, since a hare leaps instead of stepping.
  const leg = (x: number, z: number): Part => ({
    box: block(0, -0.14, 0.03, 0.09, 0.14, 0.18),
    set: set('leg'),
    joint: [x, 0.14, z],
    turn: stride,
  });
  return [
    { box: block(0, 0.11, -0.06, 0.26, 0.26, 0.4), set: set('body') },
    { box: block(0, 0.28, 0.18, 0.22, 0.22, 0.22), set: { ...set('head'), face: 'hare_face' } },
    { box: block(0, 0.2, -0.28, 0.1, 0.1, 0.08), set: { side: 'snow' } },
    ear(-0.06),
    ear(0.06),
    leg(-0.09, 0.08),
    leg(0.09, 0.08),
    leg(-0.09, -0.2),
    leg(0.09, -0.2),
  ];
}

function weaver(stride: number): Part[] {
  const set = (part: string) => ({ side: `weaver_${part}` });
  // Each leg box starts at its joint and points outward, and `side` tilts it down: 0.85 long at
  // 0.42 radians it drops about 0.35, so from a joint at 0.42 the tip ends near 0.07, just above
  // the ground.
  const legs = [-1, 1].flatMap((side) =>
    [-0.36, -0.12, 0.12, 0.36].map(
      (z, at): Part => ({
        box: side > 0 ? box(0, -0.05, -0.05, 0.85, 0.05, 0.05) : box(-0.85, -0.05, -0.05, 0, 0.05, 0.05),
        set: set('leg'),
        joint: [side * 0.16, 0.42, z * 0.8],
        side: -side * 0.42,
        turn: (at % 2 ? stride : -stride) * 0.5,
      }),
    ),
  );
  return [
    { box: block(0, 0.24, -0.5, 0.72, 0.5, 0.72), set: set('body') },
    { box: block(0, 0.28, 0, 0.34, 0.3, 0.4), set: set('body') },
    { box: block(0, 0.22, 0.36, 0.44, 0.4, 0.4), set: { ...set('head'), face: 'weaver_face' } },
    ...legs,
  ];
}

const wooden = { side: 'planks' };
/**
 * One list is shared by all calls, so nobody who gets it from partsOf may change it.
 */
const boat: Part[] = [
  { box: block(0, 0.05, 0, 0.9, 0.1, 1.5), set: wooden },
  { box: block(-0.5, 0.05, 0, 0.12, 0.45, 1.6), set: wooden },
  { box: block(0.5, 0.05, 0, 0.12, 0.45, 1.6), set: wooden },
  { box: block(0, 0.05, 0.8, 0.9, 0.45, 0.12), set: wooden },
  { box: block(0, 0.05, -0.8, 0.9, 0.45, 0.12), set: wooden },
  { box: block(0, 0.28, -0.2, 0.9, 0.06, 0.26), set: { side: 'log' } },
];

function partsOf(mob: Mob): Part[] {
  // The phase follows the distance walked, not time, so the legs keep step with the ground. The
  // swing is half the speed in radians: 0.5 at speed 1, and no more than 0.7 from speed 1.4 on.
  const stride = Math.sin(mob.walked * (mob.height < 1 ? 7 : 4)) * Math.min(0.7, Math.hypot(mob.vx, mob.vz) * 0.5);
  const { type, def } = mob;
  // The type is asked before the gait, so whatever is named in `four` is a beast however it moves.
  // What matches nothing below ends up as a boat.
  if (type in four) return beast(type as keyof typeof four, mob.isShorn, stride);
  if (def.gait === 'two') return person(type, stride, type === 'walker' ? 1.3 : type === 'archer' ? 0.9 : 0.2);
  // In the air the wings beat between 0.3 and 1.5 radians; on the ground they lie almost flat
  // against the body.
  if (def.gait === 'bird') return bird(stride, mob.onGround ? 0.06 : 0.9 + Math.sin(mob.age * 30) * 0.6);
  if (def.gait === 'hop') return hare(mob.onGround ? 0 : 0.8);
  return def.gait === 'spider' ? weaver(stride) : boat;
}

/** Somebody as he stands there: he swells before he bursts, and lies down when it is over. */
export function addMob(builder: MeshBuilder, mob: Mob, sky: number, lamp: number): void {
  // Grows with the fuse and trembles by up to 0.03 around that: a fuse of 0.5 gives about 1.09.
  const swell = mob.fuse > 0 ? 1 + mob.fuse * 0.12 + Math.sin(mob.fuse * 40) * 0.03 : 1;
  // A negative deathT means alive. The fall is a quarter turn, finished after 1/1.6 of `dying`, or
  // 62.5 percent, and then held.
  const fall = mob.deathT >= 0 ? Math.min(1, (mob.deathT / dying) * 1.6) * (Math.PI / 2) : 0;
  // Size and turns apply around the feet, because the boxes are laid out from y 0 before the body
  // is moved to its place.
  const body = M4.chain(M4.translate(mob.x, mob.y, mob.z), M4.rotY(mob.yaw), M4.rotZ(fall), M4.scale(swell));
  for (const { box, set, joint, turn = 0, side = 0 } of partsOf(mob)) {
    const place = joint ? M4.chain(body, M4.translate(...joint), M4.rotZ(side), M4.rotX(turn)) : body;
    boxWithFace(builder, box, set, sky, lamp, place);
    // Hostile mobs with an eyes tile get a second front just before the face, at full light, so
    // the eyes glow in the dark. The gap of 0.004 keeps the two surfaces from flickering through
    // each other.
    if (!mob.def.hostile || !set.face || !hasTile(`${mob.type}_eyes`)) continue;
    const before = { ...box, z1: box.z1 + 0.004 };
    boxWithFace(builder, before, { face: `${mob.type}_eyes` }, 15, 15, place);
  }
}

// ── Things in the hand and on the ground ──

/** A flat picture with the thickness of a pixel. */
function cutOut(builder: MeshBuilder, name: string): void {
  const tile = paintTile(name);
  const [u0, v0, u1, v1] = uvOf(name);
  // Half of the thickness: the front and the back lie 1/16 apart.
  const half = 1 / 32;
  const corners = [
    [0, 1],
    [1, 1],
    [1, 0],
    [0, 0],
  ] as const;
  // The whole picture twice, front and back. Its v runs down while y runs up, hence 0.5 - v.
  for (const z of [half, -half])
    for (const [u, v] of corners) builder.vertex(u - 0.5, 0.5 - v, z, u0 + (u1 - u0) * u, v0 + (v1 - v0) * v, 15, 0, 1);
  const edges = [
    [-1, 0, 0.72],
    [1, 0, 0.72],
    [0, -1, 0.95],
    [0, 1, 0.55],
  ] as const;
  for (let y = 0; y < T; y++)
    for (let x = 0; x < T; x++) {
      if (!tile.alphaAt(x, y)) continue;
      // The walls of a pixel take their colour from its middle, so a neighbour's colour can't
      // bleed in.
      const [u, v] = [u0 + ((u1 - u0) * (x + 0.5)) / T, v0 + ((v1 - v0) * (y + 0.5)) / T];
      for (const [dx, dy, shade] of edges) {
        // A wall is needed just where a filled pixel meets a clear one. At the rim this asks for
        // places outside the tile, such as x = -1.
        if (tile.alphaAt(x + dx, y + dy)) continue;
        // Both ends share the coordinate of the edge they lie on: for x = 3 and dx = 1 the wall
        // stands at 4 and runs from y to y + 1.
        const [ax, bx] = dx ? [x + Number(dx > 0), x + Number(dx > 0)] : [x, x + 1];
        const [ay, by] = dy ? [y + Number(dy > 0), y + Number(dy > 0)] : [y, y + 1];
        for (const [px, py, z] of [
          [ax, ay, half],
          [bx, by, half],
          [bx, by, -half],
          [ax, ay, -half],
        ] as const)
          builder.vertex(px / T - 0.5, 0.5 - py / T, z, u, v, 15, 0, shade);
      }
    }
}

/** What is known in the hand by its shape, not by its picture. */
const bodily = new Set(['cube', 'slab', 'stairs', 'fence', 'half', 'layer', 'lantern']);
/**
 * The bound comes first so that larger ids are never looked up in BLOCKS, where a missing entry
 * would throw.
 */
export const isBodily = (id: number): boolean => id < 256 && bodily.has(BLOCKS[id]!.model);

const models = new Map<number, Float32Array>();
/** A thing around the middle, one unit large. */
export function thingModel(id: number): Float32Array {
  // Callers share the kept array and should only read it; addModel copies from it.
  const known = models.get(id);
  if (known) return known;
  const builder = new MeshBuilder();
  const kind = BLOCKS[id];
  // The shift by -0.5 on each axis brings the middle of the cell to the origin, so that a matrix
  // turns the thing about its middle. Stairs take two boxes, a slab and the step on it.
  if (kind && isBodily(id)) {
    const { side, top, bottom, front } = texturesOf(kind);
    const set = { side, top, bottom, front };
    if (kind.model === 'stairs')
      for (const one of [MODEL_BOX.slab!, stairsStep(0)]) builder.box(one, set, 15, 0, -0.5, -0.5, -0.5);
    else builder.box(blockBox(kind, 0), set, 15, 0, -0.5, -0.5, -0.5);
  } else cutOut(builder, ITEMS[id]!.tex);
  const model = builder.slice();
  models.set(id, model);
  return model;
}

/** Puts ready vertices somewhere else, in another light. */
export function addModel(builder: MeshBuilder, model: Float32Array, m: Matrix, sky: number, lamp: number): void {
  // Only the place goes through the matrix. Picture and shade are kept, so the shade still belongs
  // to the side as it was built, however the thing is turned; the light stored in the model is
  // replaced.
  for (let at = 0; at < model.length; at += STRIDE) {
    const [x, y, z] = [model[at]!, model[at + 1]!, model[at + 2]!];
    builder.vertex(
      x * m[0]! + y * m[4]! + z * m[8]! + m[12]!,
      x * m[1]! + y * m[5]! + z * m[9]! + m[13]!,
      x * m[2]! + y * m[6]! + z * m[10]! + m[14]!,
      model[at + 3]!,
      model[at + 4]!,
      sky,
      lamp,
      model[at + 7]!,
    );
  }
}
