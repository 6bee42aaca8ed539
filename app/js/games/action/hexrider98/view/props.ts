/*
 * Builds the geometry of scenery props as meshes sorted by texture. propMeshes picks a maker from
 * BUILD by the prop's kind and hands it a bucket function; the maker asks that function for a
 * texture and adds boxes, cylinders, balls or quads to the mesh it gets back. Makers work around
 * the prop's own origin with y pointing up, while the matrix from xf sits on each requested mesh
 * for the length of the build and is taken off before the meshes are returned. Makers that vary
 * their look derive it from the prop's x and z, not from random numbers.
 */
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import type { Prop } from '../rules/records.ts';
import { G, Mesh, rgb, W } from './mesh.ts';

/**
 * Asking twice for one texture gives the same mesh, so parts made in separate calls end up
 * together.
 */
type Bucket = (texture: string) => Mesh;
/**
 * The result is ignored, which lets short makers be arrows that return their call chain and longer
 * ones return nothing.
 */
type Maker = (bucket: Bucket, prop: Prop) => unknown;

/** Where a prop stands, as a matrix. */
export const xf = ({ x, y = 0, z, rot = 0, s = 1 }: Prop): Matrix =>
  M4.chain(M4.translate(x, y, z), M4.rotY(rot), M4.scale(s));
const at = (x: number, y: number, z: number) => M4.translate(x, y, z);
/**
 * Signs for mirrored pairs. Multiply offsets and tilts alike by the sign, or the second half of a
 * pair leans the wrong way.
 */
const sides = [-1, 1] as const;
const white = W;
const wood = rgb(0x5a3c24);
const darkwood = rgb(0x3a2418);

/** What stands around. Sizes are halves. */
export const BUILD: Readonly<Record<string, Maker>> = {
  varnholdStatue(bucket) {
    // A cbox is given by its centre and half sizes: centre 0.5 with half height 0.5 spans y 0 to
    // 1, so the plinth rests on the ground and the body above, 1.9 - 0.9, begins at its top.
    bucket('stone').cbox(0, 0.5, 0, 1.1, 0.5, 1.1, white);
    const [grey, dark] = [rgb(0x9a968c), rgb(0x6a665e)];
    const mesh = bucket('plain')
      .cbox(0, 1.9, 0, 0.35, 0.9, 0.22, grey)
      .cbox(0, 3.1, 0, 0.5, 0.35, 0.28, grey)
      .cbox(0, 3.7, 0, 0.18, 0.22, 0.2, grey);
    for (const s of sides) {
      mesh.cbox(0.25 * s, 3.95, -0.05, 0.05, 0.25, 0.05, grey).cbox(0.18 * s, 1, 0, 0.14, 0.5, 0.18, grey);
      // The matrix is the shoulder: the wing is drawn around 0 and then tilted and moved there.
      // The sign appears in the offset, the tilt and the box positions, which makes the two wings
      // mirror images.
      mesh.with(M4.mul(at(0.55 * s, 3.3, -0.1), M4.rotZ(-0.3 * s)), (wing) =>
        wing.cbox(0.7 * s, 0.4, 0, 0.7, 0.5, 0.04, grey).cbox(1.1 * s, -0.2, 0, 0.3, 0.6, 0.04, grey),
      );
    }
    mesh.cbox(0.6, 1.8, 0.3, 0.06, 1.4, 0.12, dark).cbox(0.6, 3.3, 0.3, 0.3, 0.06, 0.08, dark);
  },
  chandelier(bucket) {
    // The origin is the underside of the ring, not the floor, and the rod goes up from there to y
    // 3.1. The prop's own y therefore has to supply the hanging height.
    bucket('gold').cyl(0, 0, 0, 1.6, 1.6, 0.12, 12, white).cyl(0, 0.1, 0, 0.1, 0.1, 3, 6, white, false);
    for (let candle = 0; candle < 12; candle++) {
      // Twelve candles at steps of 30 degrees on radius 1.55, just inside the ring's 1.6. Candle 0
      // stands at (0, 1.55) and candle 3 at (1.55, 0).
      const angle = (candle / 12) * Math.PI * 2;
      const [x, z] = [Math.sin(angle) * 1.55, Math.cos(angle) * 1.55];
      bucket('plain').cbox(x, 0.25, z, 0.04, 0.12, 0.04, rgb(0xf0e8d0));
      bucket('glow').cbox(x, 0.42, z, 0.05, 0.07, 0.05, G(0xffd070));
    }
  },
  tank(bucket) {
    // A cyl is given by its foot and full height, unlike a cbox. The lower cap fills y 0 to 0.5,
    // the glass goes on from 0.5 to 4.5, and the upper cap starts exactly there.
    for (const y of [0, 4.5]) bucket('labmetal').cyl(0, y, 0, 1.1, 1.1, 0.5, 12, white);
    bucket('tankglass').cyl(0, 0.5, 0, 1, 1, 4, 12, [0.4, 1, 0.8, 0], false);
    const [pale, paler] = [rgb(0xc8c8d8), rgb(0xd8d8e8)];
    bucket('plain')
      .cbox(0, 2.4, 0, 0.25, 0.8, 0.2, paler)
      .cbox(0, 3.35, 0, 0.12, 0.14, 0.12, paler)
      .cbox(0, 1.3, 0, 0.18, 0.4, 0.15, pale);
    bucket('iron').cyl(0, 5, 0, 0.15, 0.15, 3, 6, white, false);
  },
  angelStatue(bucket) {
    bucket('stone').cbox(0, 0.3, 0, 0.7, 0.3, 0.7, white);
    const grey = rgb(0xb4b0a8);
    const mesh = bucket('plain').cbox(0, 1.4, 0, 0.3, 0.8, 0.22, grey).cbox(0, 2.5, 0, 0.18, 0.2, 0.18, grey);
    for (const s of sides)
      mesh.with(M4.mul(at(0.3 * s, 2, -0.2), M4.rotZ(-0.4 * s)), (wing) =>
        wing.cbox(0.5 * s, 0.3, 0, 0.5, 0.8, 0.04, grey),
      );
    mesh.cbox(0.35, 1.8, 0.2, 0.04, 1.2, 0.04, rgb(0x8a867e));
  },

  // ── Outside ──
  vines(bucket) {
    for (const x of [-2, 0, 2]) bucket('plain').cbox(x, 0.75, 0, 0.05, 0.75, 0.05, wood);
    bucket('plain').cbox(0, 1.35, 0, 2.2, 0.02, 0.02, wood);
    // The vines hang between the posts at -2, 0 and 2. Adding x to the last value turns each one
    // differently, from -1.2 to 1.8, so the row doesn't look copied.
    for (const x of [-1.5, -0.5, 0.5, 1.5]) bucket('vine').cross(x, 0.1, 0, 1.5, 1.6, 2, white, 0.3 + x);
  },
  tree(bucket, { x, z }) {
    // The turn comes from the position, so neighbouring trees differ while one tree keeps its look
    // on every build: x 10 and z 3 give 20.
    const turn = x * 1.7 + z;
    bucket('bark').cyl(0, -0.2, 0, 0.34, 0.18, 2.8, 7, white, false);
    bucket('leaves')
      .cross(0, 1.7, 0, 4.4, 3.8, 3, white, turn)
      .cross(0.4, 2.7, 0.2, 3.2, 2.8, 2, [1.15, 1.15, 1, 0], turn + 1);
  },
  deadtree(bucket) {
    // The trunk starts 0.2 below the origin and ends at y 3.4. Branch heights must stay under that
    // end, or a branch would begin in the air.
    const mesh = bucket('bark').cyl(0, -0.2, 0, 0.36, 0.16, 3.6, 7, white, false);
    // Each row is height, turn and lean. The chain applies from right to left: a branch is first
    // leaned, then swung round the trunk, then raised. Swapping the two rotations would send the
    // branches elsewhere.
    for (const [y, turn, lean] of [
      [2, 0, 0.9],
      [2.6, 2.2, 0.8],
      [3.1, 4.3, 0.6],
    ] as const)
      mesh.with(M4.chain(at(0, y, 0), M4.rotY(turn), M4.rotZ(lean)), (branch) =>
        branch.cyl(0, 0, 0, 0.11, 0.03, 1.9, 5, white, false),
      );
  },
  reeds: (bucket) => bucket('reed').cross(0, -0.1, 0, 1.6, 1.5, 3),
  bush: (bucket) => bucket('leaves').cross(0, -0.5, 0, 2, 1.7, 3),
  rock(bucket, { x }) {
    // x % 1 keeps the sign of x, so the smaller ball's vertical radius lies between 0.3 and 0.5: x
    // 3.5 gives 0.45 and x -3.5 gives 0.35.
    bucket('cliff')
      .ball(0, 0.2, 0, 1, 0.75, 0.8, white, 6)
      .ball(0.7, 0.1, 0.3, 0.5, 0.4 + (x % 1) * 0.1, 0.5, white, 6);
  },
  tombstone(bucket) {
    bucket('stone').cbox(0, 0.5, 0, 0.4, 0.5, 0.1, white).cyl(0, 0, 0, 0.55, 0.55, 0.08, 8, white);
    // The stone's front face is at z 0.1. These thin bars span 0.1 to 0.12, so they stand out from
    // it instead of sharing its plane, which would flicker.
    bucket('plain')
      .cbox(0, 0.7, 0.11, 0.2, 0.02, 0.01, rgb(0x4a4640))
      .cbox(0, 0.7, 0.11, 0.02, 0.14, 0.01, rgb(0x4a4640));
  },
  cart(bucket) {
    bucket('wood')
      .cbox(0, 0.75, 0, 0.8, 0.06, 1.3)
      .cbox(0.78, 1, 0, 0.04, 0.24, 1.3)
      .cbox(-0.78, 1, 0, 0.04, 0.24, 1.3);
    // A cyl stands upright, so a quarter turn about z lays its axis along x as an axle. Starting
    // at -0.04 with height 0.08 centres the wheel on its matrix, and the centre height 0.55 equals
    // the radius, so the wheel touches the ground.
    for (const s of sides)
      bucket('plain').with(M4.chain(at(0.92 * s, 0.55, 0.5), M4.rotZ(Math.PI / 2)), (wheel) =>
        wheel.cyl(0, -0.04, 0, 0.55, 0.55, 0.08, 10, darkwood),
      );
    bucket('plain').cbox(0, 0.6, 1.9, 0.04, 0.04, 0.7, darkwood);
  },
  lamppost(bucket) {
    bucket('iron').cyl(0, 0, 0, 0.14, 0.07, 3, 6, white).cbox(0, 3.05, 0, 0.22, 0.04, 0.22);
    bucket('glow').cbox(0, 3.3, 0, 0.14, 0.2, 0.14, G(0xffd080));
    bucket('iron').taper(0, 3.5, 0, [0.24, 0.24], [0.04, 0.04], 0.2);
  },
  torch(bucket) {
    // The parts lie around y 0, so the prop's y must lift this torch to its place. The torchwall
    // maker has its height of about 2.3 built in instead.
    bucket('iron').cbox(0, 0, 0.12, 0.04, 0.18, 0.04).cbox(0, 0.16, 0.12, 0.09, 0.03, 0.09);
    bucket('glow').taper(0, 0.18, 0.12, [0.07, 0.07], [0.01, 0.01], 0.34, G(0xffa030));
  },

  // ── Inside ──
  column(bucket) {
    // The three parts stack without gaps: base 0 to 0.4, shaft 0.4 to 5.2, top block 5.2 to 5.6. A
    // change to the shaft's height has to move the top block as well.
    bucket('marble')
      .cbox(0, 0.2, 0, 0.62, 0.2, 0.62)
      .cyl(0, 0.4, 0, 0.46, 0.4, 4.8, 10)
      .cbox(0, 5.4, 0, 0.62, 0.2, 0.62);
  },
  stonecolumn(bucket) {
    bucket('stone').cbox(0, 0.25, 0, 0.7, 0.25, 0.7).cyl(0, 0.5, 0, 0.5, 0.46, 5.2, 8).cbox(0, 5.9, 0, 0.7, 0.22, 0.7);
  },
  pew(bucket) {
    bucket('wood').cbox(0, 0.45, 0, 1.5, 0.04, 0.24).cbox(0, 0.8, -0.24, 1.5, 0.4, 0.035);
    for (const s of sides) bucket('wood').cbox(1.46 * s, 0.45, -0.05, 0.05, 0.45, 0.28);
  },
  altar(bucket) {
    bucket('marble').cbox(0, 0.5, 0, 1.5, 0.5, 0.6).cbox(0, 1.05, 0, 1.65, 0.06, 0.72);
    // The cloth is centred at z 0.61, a little in front of the block's face at 0.6, so it stays
    // visible.
    bucket('carpet').cbox(0, 0.62, 0.61, 0.5, 0.48, 0.012);
    for (const s of sides) {
      bucket('gold').cyl(1.2 * s, 1.1, 0, 0.12, 0.04, 0.5, 6);
      bucket('plain').cbox(1.2 * s, 1.75, 0, 0.035, 0.16, 0.035, rgb(0xf0e8d0));
      bucket('glow').taper(1.2 * s, 1.9, 0, [0.04, 0.04], [0.01, 0.01], 0.14, G(0xffd070));
    }
  },
  window(bucket) {
    // Four corners, then the normal facing the room. The undefined skips an optional argument,
    // which papers leaves out too, to reach the colour behind it.
    bucket('stained').quad(
      [-0.9, 0, 0.02],
      [0.9, 0, 0.02],
      [0.9, 3.2, 0.02],
      [-0.9, 3.2, 0.02],
      [0, 0, 1],
      undefined,
      [1, 1, 1, 0.75],
    );
    for (const s of sides) bucket('stone').cbox(1 * s, 1.6, 0.05, 0.12, 1.7, 0.1);
    bucket('stone').cbox(0, 3.35, 0.05, 1.15, 0.14, 0.12).cbox(0, -0.1, 0.08, 1.2, 0.1, 0.16);
  },
  bigorgan(bucket) {
    bucket('wood').cbox(0, 1, 0, 2.4, 1, 0.6).cbox(0, 1.05, 0.75, 1.1, 0.06, 0.24);
    bucket('keys').cbox(0, 1.12, 0.78, 1, 0.02, 0.18);
    // The pipes stand on the case top at y 2, spaced 0.36 from x -2.16 to 2.16. The cosine makes
    // the outer ones tallest: pipes 0 and 12 are 4.2 high, while pipe 6 in the middle is 2.
    for (let pipe = 0; pipe < 13; pipe++)
      bucket('gold').cyl((pipe - 6) * 0.36, 2, 0, 0.15, 0.15, 2 + 2.2 * Math.abs(Math.cos((pipe / 12) * Math.PI)), 7);
  },
  shelf(bucket) {
    bucket('wood').cbox(0, 1.2, -0.2, 1, 1.2, 0.03);
    for (let board = 0; board < 4; board++) {
      bucket('wood').cbox(0, board * 0.75 + 0.05, 0, 1, 0.03, 0.22);
      // The fourth board is the top of the shelf and carries no jars.
      if (board === 3) continue;
      // The 3 in the colour index offsets the lowest jar, -3, so the index can't be negative.
      // Adding the board shifts the colours by one per row: the first jar takes colour 0 on board
      // 0 and colour 1 on board 1.
      for (let jar = -3; jar <= 3; jar++)
        bucket('plain').cyl(
          jar * 0.27,
          board * 0.75 + 0.08,
          0,
          0.09,
          0.07,
          0.3,
          6,
          rgb([0xa84838, 0x4878a0, 0x88a048, 0xd8b050][(jar + board + 3) % 4]!),
        );
    }
  },
  table(bucket) {
    bucket('wood').cbox(0, 0.82, 0, 0.9, 0.04, 0.55);
    for (const x of sides) for (const z of sides) bucket('wood').cbox(0.78 * x, 0.4, 0.44 * z, 0.05, 0.4, 0.05);
    bucket('plain')
      .cyl(0.3, 0.86, 0.1, 0.07, 0.09, 0.14, 7, rgb(0xb02838))
      .cyl(-0.2, 0.86, -0.1, 0.16, 0.18, 0.03, 8, rgb(0xe8e4dc));
  },
  banquet(bucket) {
    bucket('plain').cbox(0, 0.45, 0, 2.2, 0.45, 0.6, rgb(0xe8e0d4));
    bucket('carpet').cbox(0, 0.91, 0, 2.2, 0.01, 0.3);
    for (let plate = -2; plate <= 2; plate++) bucket('gold').cyl(plate * 0.85, 0.92, 0.35, 0.16, 0.18, 0.03, 8);
    bucket('gold').cyl(0, 0.92, 0, 0.2, 0.05, 0.5, 6);
    bucket('glow').cbox(0, 1.55, 0, 0.04, 0.08, 0.04, G(0xffd070));
  },
  curtain: (bucket) => bucket('velvet').cbox(0, 2.2, 0, 1.2, 2.2, 0.1),
  mirror(bucket) {
    bucket('gold').cbox(0, 1.6, 0, 0.85, 1.5, 0.05);
    bucket('plain').cbox(0, 1.6, 0.05, 0.72, 1.36, 0.02, [0.62, 0.75, 0.86, 0.35]);
  },
  piano(bucket) {
    bucket('plain').cbox(0, 0.95, 0, 1, 0.2, 1.1, rgb(0x16141a)).cbox(0, 0.9, 1.2, 0.98, 0.08, 0.2, rgb(0x16141a));
    bucket('keys').cbox(0, 0.995, 1.22, 0.9, 0.012, 0.15);
    // The matrix sits on the hinge at x -1. The lid box is centred at 1 with half width 1, so its
    // edge lies on the hinge, and the tilt of 0.7 radians lifts the far edge by about 1.29.
    bucket('plain').with(M4.chain(at(-1, 1.16, 0), M4.rotZ(0.7)), (lid) =>
      lid.cbox(1, 0, 0, 1, 0.02, 1.1, rgb(0x16141a)),
    );
    for (const [x, z] of [
      [0.8, 0.9],
      [-0.8, 0.9],
      [0, -0.9],
    ] as const)
      bucket('plain').taper(x, 0, z, [0.04, 0.04], [0.09, 0.09], 0.76, rgb(0x16141a));
  },

  // ── Works ──
  furnace(bucket) {
    bucket('brick').taper(0, 0, 0, [1.6, 1.4], [1.1, 1], 3.6).cyl(0, 3.6, 0, 0.6, 0.45, 3, 8);
    // The brick wall leans back, from z 1.4 at the foot to 1 at y 3.6. The plate spans z 1.2 to
    // 1.4 and y 0.2 to 1.7, where the wall goes from about 1.38 to 1.21, so its back stays buried
    // and its front stays clear.
    bucket('iron').cbox(0, 0.95, 1.3, 0.85, 0.75, 0.1);
    bucket('lava').cbox(0, 0.9, 1.4, 0.6, 0.5, 0.04, [1, 1, 1, 0.9]);
  },
  ladle(bucket) {
    bucket('iron').cyl(0, 0.4, 0, 0.6, 0.8, 1, 10, white, false).cbox(0, 2.2, 0, 0.05, 0.9, 0.05);
    // The pot is about 0.77 wide in radius at this height, so 0.74 keeps the surface inside the
    // wall. Raising or widening it means checking against the pot's slope.
    bucket('lava').cyl(0, 1.25, 0, 0.74, 0.74, 0.04, 10, [1, 1, 1, 0.9]);
  },
  gears(bucket) {
    // The centres are about 1.75 apart and the radii add up to 1.8, so the gears touch and the
    // teeth interlock. Move or resize one only together with the other.
    for (const [x, y, radius] of [
      [0, 1.4, 1.1],
      [1.5, 2.3, 0.7],
    ] as const) {
      bucket('iron').with(M4.chain(at(x, y, 0), M4.rotX(Math.PI / 2)), (gear) =>
        gear.cyl(0, -0.1, 0, radius, radius, 0.2, 14).cyl(0, -0.16, 0, 0.2, 0.2, 0.32, 8),
      );
      // Ten teeth at steps of 36 degrees, whatever the radius. Each box sits at the top of the rim
      // and the rotation about the hub carries it round.
      for (let tooth = 0; tooth < 10; tooth++)
        bucket('iron').with(M4.chain(at(x, y, 0), M4.rotZ((tooth / 10) * Math.PI * 2)), (gear) =>
          gear.cbox(0, radius, 0, 0.1, 0.12, 0.1),
        );
    }
  },
  pipes(bucket) {
    for (const [x, radius] of [
      [-0.5, 0.16],
      [0, 0.22],
      [0.5, 0.14],
    ] as const)
      bucket('rust')
        .cyl(x, 0, 0, radius, radius, 5, 8, white, false)
        .cyl(x, 1.5, 0, radius + 0.06, radius + 0.06, 0.14, 8);
  },
  crane(bucket) {
    // The arm reaches from z -0.6 to 5.4. Cable and hook hang at z 5, so they have to move along
    // if the arm is shortened.
    bucket('rust').cbox(0, 4, 0, 0.25, 4, 0.25).cbox(0, 7.6, 2.4, 0.16, 0.16, 3);
    bucket('plain').cbox(0, 5.4, 5, 0.03, 2.2, 0.03, darkwood);
    bucket('iron').cbox(0, 3.1, 5, 0.18, 0.2, 0.18);
  },
  crates(bucket) {
    bucket('wood').cbox(0, 0.5, 0, 0.5, 0.5, 0.5).cbox(0.2, 1.35, 0.1, 0.36, 0.36, 0.36);
  },
  barrel(bucket) {
    // Two cones meeting at their wide ends, radius 0.42 at y 0.5, give the belly.
    bucket('wood').cyl(0, 0, 0, 0.34, 0.42, 0.5, 9, white, false).cyl(0, 0.5, 0, 0.42, 0.34, 0.5, 9);
    for (const y of [0.2, 0.76]) bucket('iron').cyl(0, y, 0, 0.42, 0.42, 0.06, 9, white, false);
  },

  // ── Spa, tower, river ──
  bathtub(bucket) {
    bucket('plain').cyl(0, 0.1, 0, 0.7, 0.95, 0.6, 10, rgb(0xf0f4f4), false);
    bucket('water').cyl(0, 0.56, 0, 0.84, 0.84, 0.02, 10);
    for (const s of sides) bucket('gold').cbox(0.5 * s, 0.08, 0, 0.08, 0.08, 0.4);
  },
  steambed(bucket) {
    bucket('plain').cbox(0, 0.5, 0, 0.5, 0.06, 1, rgb(0xf4f8f8)).cbox(0, 0.62, -0.8, 0.3, 0.07, 0.16, rgb(0xb0d0e0));
    for (const x of sides) for (const z of sides) bucket('labmetal').cbox(0.42 * x, 0.24, 0.9 * z, 0.03, 0.24, 0.03);
  },
  bell(bucket) {
    bucket('gold')
      .cyl(0, 0, 0, 1.2, 0.75, 0.7, 12, white, false)
      .cyl(0, 0.7, 0, 0.75, 0.5, 0.9, 12)
      .ball(0, -0.1, 0, 0.2, 0.24, 0.2);
    bucket('wood').cbox(0, 1.9, 0, 2.2, 0.16, 0.16);
  },
  rope: (bucket) => bucket('plain').cyl(0, 0, 0, 0.04, 0.04, 6, 5, rgb(0xa08858), false),
  clockface(bucket) {
    bucket('plain').with(M4.rotX(Math.PI / 2), (face) =>
      face.cyl(0, -0.1, 0, 2.2, 2.2, 0.14, 16, [1, 0.93, 0.72, 0.6]),
    );
    // Both hands reach out from the centre: a box offset by its own half length has one end at the
    // pivot. At z 0.12 they lie in front of the dial.
    bucket('plain')
      .with(M4.rotZ(-0.6), (hand) => hand.cbox(0, 0.8, 0.12, 0.07, 0.8, 0.03, darkwood))
      .cbox(0.5, 0, 0.12, 0.5, 0.06, 0.03, darkwood);
  },
  mast(bucket) {
    bucket('wood').cyl(0, 0, 0, 0.3, 0.18, 10, 8).cbox(0, 7, 0, 3, 0.1, 0.1);
    bucket('plain').cbox(0, 5.1, 0.12, 2.7, 1.8, 0.02, rgb(0xc8bca4));
  },
  funnel(bucket) {
    bucket('iron').cyl(0, 0, 0, 0.95, 0.85, 4.2, 12);
    bucket('plain').cyl(0, 3, 0, 0.9, 0.88, 0.7, 12, rgb(0xb02838), false);
  },
  bench: (bucket) =>
    bucket('deck')
      .cbox(0, 0.45, 0, 1.1, 0.04, 0.25)
      .cbox(0, 0.85, -0.25, 1.1, 0.18, 0.03)
      .cbox(0.9, 0.22, 0, 0.05, 0.22, 0.2)
      .cbox(-0.9, 0.22, 0, 0.05, 0.22, 0.2),
  lifebuoy(bucket) {
    // Eight straight boxes, 45 degrees apart, pass for a ring. The count has to stay even for the
    // two colours to alternate all the way round, and fewer parts would need wider boxes to close
    // it.
    for (let part = 0; part < 8; part++)
      bucket('plain').with(M4.rotZ((part / 8) * Math.PI * 2), (ring) =>
        ring.cbox(0, 0.4, 0.06, 0.17, 0.08, 0.06, rgb(part % 2 ? 0xe8e4dc : 0xd03828)),
      );
  },
  house(bucket, { x }) {
    // Half the wall height, from 3.4 up to just under 6.4 depending on x. At x 10 it is 4.4, so
    // the walls end at 8.8; roof and chimney are placed from twice this value.
    const tall = 3.4 + (Math.abs(x) % 3);
    bucket('facade').cbox(0, tall, 0, 2.6, tall, 2);
    bucket('roof').taper(0, tall * 2, 0, [2.9, 2.3], [2.4, 0.1], 1.8);
    bucket('brick').cbox(1.4, tall * 2 + 1.3, 0, 0.25, 0.9, 0.25);
  },
  homedoor(bucket) {
    bucket('stone').cbox(0, 0.1, 0.6, 1.3, 0.1, 0.6);
    for (const s of sides) bucket('stone').cbox(0.85 * s, 1.35, 0, 0.15, 1.25, 0.12);
    bucket('stone').cbox(0, 2.7, 0, 1, 0.14, 0.16);
    bucket('plain')
      .cbox(0, 1.35, 0.02, 0.7, 1.22, 0.05, rgb(0x2c6a58))
      .cbox(0.5, 1.3, 0.1, 0.05, 0.05, 0.05, rgb(0xd8a838))
      .cbox(0, 1.9, 0.08, 0.24, 0.1, 0.01, rgb(0xd8a838));
  },
  posters(bucket) {
    for (const [x, turn] of [
      [-0.6, 0.05],
      [0.5, -0.04],
    ] as const)
      bucket('sheet').with(M4.chain(at(x, 1.5, 0.02), M4.rotZ(turn)), (sheet) => sheet.cbox(0, 0, 0, 0.45, 0.62, 0.01));
  },
  bigdie(bucket) {
    bucket('plain').cbox(0, 0.9, 0, 0.9, 0.9, 0.9, rgb(0xf0e8dc));
  },
  // The side of x 0 decides the colour: above 0 gives 0xb03040, anything else, 0 included, gives
  // 0x3858a0.
  pawn: (bucket, { x }) =>
    bucket('plain')
      .cyl(0, 0, 0, 0.8, 0.3, 1.9, 10, rgb(x > 0 ? 0xb03040 : 0x3858a0))
      .ball(0, 2.2, 0, 0.5, 0.5, 0.5, rgb(x > 0 ? 0xb03040 : 0x3858a0), 8),

  // ── Small things, and what hangs at walls: the wall lies behind, at z 0 ──
  tuft: (bucket) => bucket('reed').cross(0, -0.06, 0, 0.9, 0.55, 2),
  flowers(bucket, { x }) {
    bucket('reed').cross(0, -0.06, 0, 0.7, 0.4, 2);
    // The colour depends on x modulo 2: 3.5 leaves 1.5 and gives 0xe8d060, 2.5 leaves 0.5 and
    // gives 0xd86080. Whole and negative values of x take the second colour as well.
    for (const [dx, dz] of [
      [0.1, 0.1],
      [-0.2, 0.06],
      [0.06, -0.2],
    ] as const)
      bucket('plain').ball(dx, 0.34, dz, 0.06, 0.05, 0.06, rgb(x % 2 > 1 ? 0xe8d060 : 0xd86080), 5);
  },
  mushrooms(bucket) {
    // The third number scales a whole mushroom, the cap's height above ground included, so the cap
    // keeps overlapping its stem by 0.02 times the scale.
    for (const [x, z, s] of [
      [0, 0, 1],
      [0.22, 0.1, 0.7],
      [-0.16, 0.14, 0.5],
    ] as const)
      bucket('plain')
        .cyl(x, 0, z, 0.04 * s, 0.03 * s, 0.22 * s, 5, rgb(0xe8e0d0))
        .cyl(x, 0.2 * s, z, 0.15 * s, 0.02, 0.12 * s, 7, rgb(0xc04030));
  },
  pebbles(bucket) {
    // The centre is at 0.3 of the size and the vertical radius is 0.6 of it, so a quarter of each
    // pebble's height lies below the ground.
    for (const [x, z, s] of [
      [0, 0, 0.16],
      [0.3, 0.14, 0.1],
      [-0.22, 0.2, 0.08],
      [0.1, -0.3, 0.12],
    ] as const)
      bucket('cliff').ball(x, s * 0.3, z, s, s * 0.6, s * 0.9, white, 5);
  },
  planks(bucket) {
    for (const [x, turn] of [
      [0, 0.2],
      [0.24, -0.3],
    ] as const)
      bucket('wood').with(M4.chain(at(x, 0.03, 0), M4.rotY(turn)), (board) => board.cbox(0, 0, 0, 0.09, 0.025, 0.7));
  },
  scrap: (bucket) =>
    bucket('rust')
      .cbox(0, 0.08, 0, 0.2, 0.08, 0.14)
      .cyl(0.3, 0, 0.1, 0.1, 0.1, 0.06, 7)
      .cbox(-0.2, 0.04, 0.25, 0.05, 0.04, 0.3),
  puddle: (bucket) => bucket('water').cyl(0, 0, 0, 0.52, 0.52, 0.012, 9, [1, 0.9, 0.86, 0]),
  papers(bucket) {
    // The height depends on x, giving 0.012, 0.016 and 0.009. No two sheets share a plane, so they
    // don't flicker where they overlap.
    for (const [x, z, turn] of [
      [0, 0, 0.3],
      [0.4, 0.2, 1.4],
      [-0.3, 0.35, 2.6],
    ] as const)
      bucket('sheet').with(M4.chain(at(x, 0.012 + x * 0.01, z), M4.rotY(turn)), (sheet) =>
        sheet.quad([-0.15, 0, -0.2], [0.15, 0, -0.2], [0.15, 0, 0.2], [-0.15, 0, 0.2], [0, 1, 0]),
      );
  },
  petalsheap(bucket) {
    // The petals follow a spiral: each is 2.4 radians further round and 0.1 further out, from the
    // centre for petal 0 to radius 0.8 for petal 8.
    for (let petal = 0; petal < 9; petal++)
      bucket('plain').cbox(
        Math.sin(petal * 2.4) * 0.1 * petal,
        0.012,
        Math.cos(petal * 2.4) * 0.1 * petal,
        0.04,
        0.006,
        0.03,
        rgb(petal % 2 ? 0xd05068 : 0xf0b0b8),
      );
  },
  towels: (bucket) =>
    bucket('plain')
      .cbox(0, 0.05, 0, 0.26, 0.05, 0.18, rgb(0xf0f4f0))
      .cbox(0.03, 0.14, 0.01, 0.24, 0.04, 0.16, rgb(0x80b0c0)),
  snowheap: (bucket) => bucket('plain').ball(0, 0, 0, 0.6, 0.14, 0.45, rgb(0xe0e8f4), 7),
  ropecoil(bucket) {
    for (const [y, r] of [
      [0, 0.34],
      [0.08, 0.31],
      [0.16, 0.28],
    ] as const)
      bucket('plain').cyl(0, y, 0, r, r, 0.07, 10, rgb(0xa89060));
  },
  pilaster(bucket) {
    // The blocks reach to z -0.06 or -0.02, slightly into the wall, so no gap shows behind them.
    bucket('stone')
      .cbox(0, 0.18, 0.14, 0.5, 0.18, 0.2)
      .cbox(0, 1.75, 0.1, 0.34, 1.4, 0.12)
      .cbox(0, 3.2, 0.14, 0.48, 0.12, 0.2);
  },
  banner(bucket, { x, z }) {
    // Math.abs and Math.floor turn any position into a whole index of 0 or more: x 4.5 and z -6
    // give 1.5, then 1, and so the second colour.
    const cloth = [0x8a1c2c, 0x2c4a78, 0x3c6a48][Math.floor(Math.abs(x + z)) % 3]!;
    bucket('wood').cbox(0, 3.15, 0.1, 0.7, 0.04, 0.04);
    // Each layer's front lies further out than the one under it: cloth 0.095, emblem 0.11, inner
    // patch 0.122. The last taper is the pointed tail, widening upward from y 0.95 to meet the
    // cloth's lower edge.
    bucket('plain')
      .cbox(0, 2.15, 0.08, 0.6, 1, 0.015, rgb(cloth))
      .cbox(0, 2.3, 0.1, 0.18, 0.18, 0.01, rgb(0xd8a838))
      .cbox(0, 2.3, 0.112, 0.07, 0.07, 0.01, rgb(cloth))
      .taper(0, 0.95, 0.08, [0.02, 0.012], [0.6, 0.012], 0.22, rgb(cloth));
  },
  torchwall(bucket) {
    bucket('iron').cbox(0, 2.3, 0.16, 0.05, 0.2, 0.05).cbox(0, 2.5, 0.16, 0.1, 0.03, 0.1);
    bucket('glow').taper(0, 2.52, 0.16, [0.08, 0.08], [0.01, 0.01], 0.34, G(0xffa030));
  },
  lampwall(bucket) {
    bucket('gold').cbox(0, 2.3, 0.06, 0.1, 0.2, 0.05).cbox(0, 2.2, 0.22, 0.03, 0.03, 0.14);
    for (const x of [-0.14, 0.14]) bucket('glow').ball(x, 2.42, 0.26, 0.09, 0.12, 0.09, G(0xffdc98), 6);
    bucket('gold').cbox(0, 2.26, 0.26, 0.2, 0.025, 0.03);
  },
  ivy(bucket, { x }) {
    // Each row is x, height and size. The corners of a sheet have different z values between 0.1
    // and 0.2, which warps it and keeps it clear of the wall.
    for (const [dx, y, size] of [
      [0, 0.9, 2.4],
      [0.7, 1.9, 1.6],
      [-0.8, 0.5, 1.5],
    ] as const)
      bucket('leaves').quad(
        [dx - size / 2, y - size / 2, 0.12],
        [dx + size / 2, y - size / 2, 0.2],
        [dx + size / 2, y + size / 2, 0.1],
        [dx - size / 2, y + size / 2, 0.16],
        [0, 0.5, 1],
        undefined,
        [0.8 + (x % 1) * 0.2, 1, 0.8, 0],
      );
  },
  // Math.abs here means a negative x also adds height: x -2.25 gives a vertical radius of 1.25.
  // The range is 1 to just under 2.
  boulder: (bucket, { x }) =>
    bucket('cliff')
      .ball(0, 0.3, 0.1, 1.3, 1 + Math.abs(x % 1), 0.7, white, 7)
      .ball(1, 0.1, 0.3, 0.6, 0.5, 0.5, white, 6),
  props(bucket) {
    for (const x of [-0.9, 0.9]) bucket('wood').cbox(x, 1.6, 0.16, 0.11, 1.6, 0.11);
    bucket('wood')
      .cbox(0, 3.2, 0.16, 1.2, 0.12, 0.13)
      .with(M4.chain(at(0, 1.6, 0.18), M4.rotZ(0.55)), (brace) => brace.cbox(0, 0, 0, 0.08, 1.6, 0.06));
  },
  pipework(bucket) {
    // Each row is height and radius. The quarter turn lays the pipe along x, and starting at -2
    // with length 4 centres it on the prop; the collar at 1.9 thus lands near the middle.
    for (const [y, r] of [
      [1.2, 0.1],
      [1.6, 0.07],
      [3, 0.14],
    ] as const)
      bucket('rust').with(M4.chain(at(-2, y, 0.2), M4.rotZ(-Math.PI / 2)), (pipe) =>
        pipe.cyl(0, 0, 0, r, r, 4, 7, white, false).cyl(0, 1.9, 0, r + 0.05, r + 0.05, 0.14, 7),
      );
  },
  valve(bucket) {
    bucket('rust').cyl(0, 0, 0.2, 0.12, 0.12, 3.4, 7, white, false).cbox(0, 1.4, 0.2, 0.18, 0.18, 0.18);
    // The quarter turn about x makes the wheel face the room. The rim and both crossed bars are
    // drawn lying flat and turned together.
    bucket('plain').with(M4.chain(at(0, 1.4, 0.44), M4.rotX(Math.PI / 2)), (wheel) =>
      wheel
        .cyl(0, -0.03, 0, 0.26, 0.26, 0.06, 9, rgb(0xb03028), false)
        .cbox(0, 0, 0, 0.25, 0.02, 0.03, rgb(0xb03028))
        .cbox(0, 0, 0, 0.03, 0.02, 0.25, rgb(0xb03028)),
    );
  },

  // ── What breaks ──
  vase: (bucket) =>
    bucket('plain')
      .cyl(0, 0, 0, 0.14, 0.3, 0.35, 8, rgb(0x9a4c38))
      .cyl(0, 0.35, 0, 0.3, 0.13, 0.32, 8, rgb(0xb86448))
      .cyl(0, 0.67, 0, 0.13, 0.2, 0.1, 8, rgb(0x9a4c38)),
  rockpile: (bucket) =>
    bucket('cliff').ball(0, 0.3, 0, 0.55, 0.45, 0.5, white, 6).ball(0.35, 0.15, 0.25, 0.3, 0.25, 0.3, white, 6),
  crate: (bucket) => bucket('wood').cbox(0, 0.45, 0, 0.45, 0.45, 0.45),
  chair: (bucket) =>
    bucket('wood')
      .cbox(0, 0.45, 0, 0.24, 0.03, 0.24)
      .cbox(0, 0.85, -0.22, 0.24, 0.38, 0.025)
      .cbox(0.2, 0.22, 0.2, 0.025, 0.22, 0.025)
      .cbox(-0.2, 0.22, 0.2, 0.025, 0.22, 0.025)
      .cbox(0.2, 0.22, -0.2, 0.025, 0.22, 0.025)
      .cbox(-0.2, 0.22, -0.2, 0.025, 0.22, 0.025),
};

/** The meshes of a prop by texture. Whoever has no maker is a magenta box. */
export function propMeshes(prop: Prop): Record<string, Mesh> {
  // Filled on first request, so the result holds just the textures the maker asked for.
  const meshes: Record<string, Mesh> = {};
  const place = xf(prop);
  const bucket: Bucket = (texture) => {
    const mesh = (meshes[texture] ??= new Mesh());
    // Set on every request, so a maker begins each bucket call from the prop's own place. This
    // must happen before geometry is added.
    mesh.M = place;
    return mesh;
  };
  // The lookup can come back empty for an unknown kind, whatever the Record type says, hence the
  // test before the call.
  const make = BUILD[prop.kind];
  if (make) make(bucket, prop);
  else bucket('plain').cbox(0, 0.5, 0, 0.5, 0.5, 0.5, rgb(0xff00ff));
  // The matrix belongs to the build alone. It is cleared after the maker has finished, so the
  // returned meshes don't carry this prop's place into whatever is added to them later.
  for (const mesh of Object.values(meshes)) mesh.M = undefined;
  return meshes;
}
