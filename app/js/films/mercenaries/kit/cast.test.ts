/*
 * Checks the cast without a graphics card: a pretended renderer runs the real build functions and
 * counts them, and small drawers note down which matrices and tints reach them. The other tests
 * look at numbers directly, such as heights of vertices, distances from wrists to guns, and fields
 * of pose records. Many go through `everybody`, so a new class is measured against the same
 * limits.
 */
import { describe, expect, test } from 'vitest';
import { Builder, vertexSize } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import type { Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { GlimmetCast as cast } from './cast.ts';
import { EYEWEAR, HATS } from './cast-hats.ts';
import { brim } from './cast-headwear.ts';
import { buildFoot } from './cast-limbs.ts';
import { paletteOf } from './cast-measures.ts';
import { GlimmetPose as pose } from './cast-pose.ts';
import { catmull, headVert } from './cast-surface.ts';
import { type Actor, type CastId, classes, type Drawer, type PoseRecord } from './types.ts';

const everybody: readonly CastId[] = [...classes, 'man'];

/** Counts what is built; each mesh is an object of its own. */
function studio() {
  // This object goes on counting after it has been handed out, so a test that compares has to copy
  // it first.
  const built = { meshes: 0, pictures: 0 };
  const r = {
    // The fill function really runs, so a builder that throws fails the test that asked for its
    // mesh.
    build(fill: (b: Builder) => unknown) {
      fill(new Builder());
      built.meshes++;
      return {} as Mesh;
    },
    texture() {
      built.pictures++;
      return {};
    },
  } as unknown as Renderer;
  return { built, parts: cast.build(r) };
}
/**
 * Takes the draws and drops them; the meshes are still built on the way, which is what a warm-up
 * needs.
 */
const nowhere: Drawer = { draw() {} };

describe('drawing', () => {
  test('of a head alone hands on exactly the matrix that was given', () => {
    const { parts } = studio();
    const head = M4.translate(1, 2, 3);
    const matrices: unknown[] = [];
    const actor: Actor = { cls: 'salvik', team: 'tarq', pose: null, hat: 'none', eyewear: 'glasses' };
    // With `head` as the only bone, the body and the hands find nothing to hang on and are left
    // out.
    cast.draw({ draw: (_, matrix) => void matrices.push(matrix) }, parts, actor, { head });
    // Skull and face make two, so a third draw shows that glasses or hair came along.
    expect(matrices.length).toBeGreaterThan(2);
    // Compared by identity: without a `headScale` the matrix must be passed on itself, not as a
    // copy.
    expect(matrices.every((matrix) => matrix === head)).toBe(true);
  });

  test('to nowhere builds all that is needed later, whoever speaks', () => {
    const { built, parts } = studio();
    const show = (open: number) => {
      const actor: Actor = {
        cls: 'korvash',
        gun: 'rocket',
        itemR: 'knife',
        hat: 'horned',
        face: { mouth: 'open', open },
      };
      cast.draw(nowhere, parts, actor, cast.solve('korvash', pose.stand('korvash', 0, 0, 0)));
    };
    for (let step = 0; step < 8; step++) show(step / 7);
    // Eight openings from 0 to 1 have been shown by now. The hundred that follow lie between them
    // and must find their faces on the shelf, which works only if `faceKey` rounds the opening.
    const before = { ...built };
    for (let at = 0; at < 100; at++) show(at / 99);
    expect(built).toEqual(before);
  });

  test('tints everything by actor and caller together', () => {
    const { parts } = studio();
    const tints = new Set<string>();
    const target: Drawer = { draw: (_, __, options) => void tints.add(String(options?.tint)) };
    const actor: Actor = { cls: 'tinkrel', tint: [0.5, 1, 1], gun: 'guitar' };
    cast.draw(target, parts, actor, cast.solve('tinkrel', pose.stand('tinkrel', 0, 0, 0)), { tint: [0.5, 0.5, 1] });
    // Part by part 0.5 × 0.5, 1 × 0.5 and 1 × 1. A draw that lost its tint would add a second
    // entry, `undefined`.
    expect([...tints]).toEqual(['0.25,0.5,1']);
  });
});

test('films find every hat, gun and prop that they ask for', () => {
  const { parts } = studio();
  const asked = {
    hats: 'hardhat horned hatstack hardlights ctlHelmet fedoraPress cowboy cap slouch party furcap knit eyeball catmask greathelm',
    eyewear: 'shades aviators glasses goggles',
    guns:
      'minigun rocket scatter revolver rifle flamer shotgun grenade guitar eguitar eguitar2 lasso blaster bow longsword ' +
      'sodaCup mendrel mender mendray pistol knife wrench munchel',
    props:
      'mushroomRed mushroomGreen sentry sentry3 sandwiches pizza van jeep carRed arrow lightsCoil dragonWing deskLair ' +
      'robotSpider speaker deskLamp guitarHalfA guitarHalfB robotHand raygun crate mop bucket paper sign bacon dragonBody ' +
      'camera blueWall yellowWall cone',
  };
  expect(asked.hats.split(' ').filter((key) => !(key in HATS))).toEqual([]);
  expect(asked.eyewear.split(' ').filter((key) => !(key in EYEWEAR))).toEqual([]);
  // An unknown name throws here, and `toBe` shows that the second request gets the very mesh of
  // the first.
  for (const gun of asked.guns.split(' ')) expect(cast.gunMesh(parts, gun)).toBe(cast.gunMesh(parts, gun));
  for (const prop of asked.props.split(' ')) expect(cast.propMesh(parts, prop)).toBe(cast.propMesh(parts, prop));
});

describe('surfaces', () => {
  test('of heads have a direction at their poles', () => {
    // At a pole the pitch is ±1.57, so the product passes 1 only if the normal points outwards
    // with a y beyond 0.64; NaN fails as well.
    for (const cls of everybody)
      for (const pitch of [-Math.PI / 2, Math.PI / 2])
        expect(headVert(cast.HEAD[cls], 0.4, pitch).normal[1] * pitch).toBeGreaterThan(1);
  });
  test('go on beyond their first and last rows', () => {
    const keys = [
      [0, 1],
      [1, 3],
    ];
    // Heights -1 and 2 lie outside the rows and take the value of the nearest one; 0.5 is halfway
    // between 1 and 3.
    expect([-1, 0, 0.5, 1, 2].map((y) => catmull(keys, y, 1))).toEqual([1, 1, 2, 3, 3]);
  });
  test('of brims are parted, so that they do not flicker', () => {
    const b = new Builder();
    brim(b, 0.1, 0.2, 1, 0, 0, 0xffffff);
    // A vertex begins with its position, so the second of its `vertexSize` numbers is its height.
    const heights = new Set(Array.from({ length: b.vertexCount }, (_, at) => b.vertexData[at * vertexSize + 1]!));
    expect([...heights].sort((one, other) => one - other)).toEqual([expect.closeTo(-0.001, 6), 0]);
  });
});

test('soles touch the floor and do not go through it', () => {
  for (const cls of everybody) {
    const b = new Builder();
    buildFoot(b, cls, paletteOf(cls, 'red'));
    const lowest = Math.min(...Array.from({ length: b.vertexCount }, (_, at) => b.vertexData[at * vertexSize + 1]!));
    // Measured from the ankle, which stands 0.075 above the floor in the poses below. The extra
    // 0.0001 is for rounding; a sole may end at most 0.006 too high.
    expect(lowest, cls).toBeGreaterThan(-0.0751);
    expect(lowest, cls).toBeLessThan(-0.069);
  }
});

describe('a gun in two hands', () => {
  test('moves only the hand that is told to', () => {
    const [rest, strum] = [cast.twoHanded('guitar'), cast.twoHanded('guitar', { hROff: [0, 0.05, 0] })];
    expect(strum.hL).toEqual(rest.hL);
    // The length alone is compared, since the offset may be turned on its way to the hand.
    expect(V3.len(V3.sub(strum.hR, rest.hR))).toBeCloseTo(0.05, 5);
  });
  for (const cls of everybody)
    test(`is within reach of ${cls}`, () => {
      for (const gun of Object.keys(cast.TWO))
        for (const { hL, hR } of [cast.twoHanded(gun), pose.aimGun(cls, gun)]) {
          // `hL` and `hR` are places in the space of the chest, so the solved chest has to carry
          // them into the world before a wrist can be compared. An arm that is too short shows as
          // a gap.
          const { chest, pts } = cast.solve(cls, pose.stand(cls, 0, 0, 0.7, { hL, hR }));
          expect(V3.len(V3.sub(pts.wristL, M4.point(chest, hL))), `${gun}, left`).toBeLessThan(0.05);
          expect(V3.len(V3.sub(pts.wristR, M4.point(chest, hR))), `${gun}, right`).toBeLessThan(0.05);
        }
    });
});

describe('poses', () => {
  const { hipX, thigh, shin } = cast.D.farsel;
  // Name, record, and the fields that count. On the ledge `y` lifts feet and hips together (0.075
  // + 1.7 = 1.775); on the crate `dy` lowers the hips alone and the feet stay at 0.075.
  const cases: readonly [string, PoseRecord, Partial<Record<keyof PoseRecord, readonly number[]>>][] = [
    ['feet right below the hips', pose.stand('farsel', 0, 0, 0, { spread: 0, fl: 0 }), { fLw: [hipX, 0.075, 0] }],
    [
      'on a ledge',
      pose.stand('farsel', 0, 0, 0, { y: 1.7 }),
      { fLw: [hipX + 0.04, 1.775, 0.03], p: [0, cast.standY('farsel') + 1.7, 0] },
    ],
    [
      'on a crate',
      pose.stand('farsel', 0, 0, 0, { dy: -0.38 }),
      { fLw: [hipX + 0.04, 0.075, 0.03], p: [0, cast.standY('farsel') - 0.38, 0] },
    ],
    [
      'on the floor',
      pose.sitFloor('farsel', 0, 0, 0, { splay: 0, y: 1 }),
      { fLw: [hipX, 0.08, 0.92 * (thigh + shin)], p: [0, 1.2, 0] },
    ],
    ['on the belly', pose.prone('farsel', 0, 0, 0, { tilt: 0 }), { up: V3.norm([0, 0.12, 1]), fwd: [0, -1, 0] }],
  ];
  for (const [name, record, expected] of cases)
    test(name, () => {
      for (const [key, value] of Object.entries(expected))
        expect(V3.len(V3.sub(record[key as 'p']!, value)), key).toBeLessThan(1e-6);
    });

  test('blend, and feet are either in the air or on the ground', () => {
    const ground = pose.stand('man', 0, 0, 0);
    const air = pose.airborne('man', [0, 2, 0], [0, 1, 0], [0, 0, 1]);
    expect([pose.blend(ground, air, 0), pose.blend(ground, air, 1)]).toEqual([ground, air]);
    // A foot has either `fL` or `fLw`, never both. A tenth of the way is already enough for the
    // feet to take the kind of the pose that is coming.
    expect(pose.blend(ground, air, 0.1)).toMatchObject({ fL: air.fL });
    expect(pose.blend(ground, air, 0.1).fLw).toBeUndefined();
    expect(pose.blend(air, ground, 0.1)).toMatchObject({ fLw: ground.fLw });
    expect(pose.blend(air, ground, 0.1).fL).toBeUndefined();
    const seated = pose.sitFloor('man', 0, 0, 0);
    // Knees change sides later: at exactly one half the first pose still decides, just after it
    // the second.
    expect(pose.blend(ground, seated, 0.5).kL).toBeUndefined();
    expect(pose.blend(ground, seated, 0.51).kL).toEqual(seated.kL);
  });

  test('follow each other', () => {
    const at = (y: number) => () => ({ p: [0, y, 0] });
    const list = [
      [1, at(0), 1],
      [3, at(1)],
      [5, at(2)],
    ] as const;
    // The first entry's third number is the time it takes to blend into the next: it holds until
    // 2, is halfway at 2.5 and arrives at 3. The second has none and jumps at 5. Before the first
    // entry and after the last, those two hold.
    const heights = [0, 2, 2.5, 3, 4.99, 5, 9].map((t) => pose.seq(list, t).p![1]);
    expect(heights).toEqual([0, 0, 0.5, 1, 1, 2, 2]);
  });

  test('of runners keep one foot near the floor and none below it', () => {
    for (const cls of everybody)
      for (let phase = 0; phase < 1; phase += 0.05) {
        const { pts } = cast.solve(cls, pose.run(cls, 0, 0, 1, phase));
        const low = Math.min(pts.ankleL[1], pts.ankleR[1]);
        // An ankle stands at 0.075, so anything below 0.07 would push the sole into the floor.
        expect(low, `${cls} at ${phase}`).toBeGreaterThan(0.07);
        expect(low, `${cls} at ${phase}`).toBeLessThan(0.2);
      }
  });
});
