/*
 * Builds a looping night scene: a lighthouse on a rock in the sea, with two beams going round.
 * Most shapes are profiles of radius and height that lathe spins about the upright axis, and the
 * heights of the lantern parts are counted from TOP, the upper end of the tower. lighthouse sets
 * the sky, adds sea and tower, and then hangs the lamps on one turning empty.
 */
import type { Main } from '../data/main.ts';
import type { Vec3 } from '../math.ts';
import { box, lathe, SceneBuilder, type Shape } from './build.ts';

type Profile = [radius: number, height: number][];
/**
 * Runs from radius 5.6 at height -0.5 to a radius of about 0.06 at height 0.8; the tip at 1.2 is
 * added when the rock is turned.
 */
const rockProfile: Profile = Array.from({ length: 5 }, (_, at) => [
  5.6 * Math.cos(at * 0.39),
  1.6 * Math.sin(at * 0.55) - 0.5,
]);
const profiles: Record<string, Profile> = {
  gallery: [
    [0, 0],
    [1.15, 0],
    [1.15, 0.12],
    [0, 0.12],
  ],
  roof: [
    [0.78, 0.95],
    [0.72, 1.05],
    [0.3, 1.4],
    [0.06, 1.5],
    [0.05, 1.8],
    [0, 1.82],
  ],
  bulb: [
    [0, 0.3],
    [0.22, 0.36],
    [0.3, 0.55],
    [0.22, 0.74],
    [0, 0.8],
  ],
};
/**
 * There is no face underneath, since the top of the house closes the roof from below.
 */
const gable: Shape = {
  points: [
    [-1, -0.75, 0],
    [1, -0.75, 0],
    [1, 0.75, 0],
    [-1, 0.75, 0],
    [-1, 0, 0.6],
    [1, 0, 0.6],
  ],
  faces: [
    [0, 1, 5, 4],
    [2, 3, 4, 5],
    [1, 2, 5],
    [3, 0, 4],
  ],
};

function addSea(s: SceneBuilder): void {
  const waves = s.texture(
    'Waves',
    { type: 'stucci', noisesize: 0.4 },
    { texco: 'glob', size: [0.35, 0.9, 1], to: ['nor'], norfac: 0.5 },
  );
  const look = { r: 0.16, g: 0.3, b: 0.46, spec: 2.5, hard: 30, emit: 0.03, amb: 1 };
  s.ground('Sea', 240, 240, s.material('Water', { ...look, textures: [waves] }));

  const cracks = s.texture(
    'Cracks',
    { type: 'clouds', noisesize: 0.35, noisedepth: 4, noisetype: 'hard' },
    { to: ['nor', 'col'], norfac: 1.6, r: 0.06, g: 0.06, b: 0.07 },
  );
  const rock = lathe([...rockProfile, [0, 1.2]], 14);
  rock.points.forEach((point, at) => {
    // The roughness depends on the point's index alone, so the rock comes out the same each time.
    // The factor stays between 0.76 and 1.24.
    const rough = 1 + 0.16 * Math.sin(at * 12.9898) + 0.08 * Math.cos(at * 4.1);
    // Only x and y are scaled, which moves a point towards or away from the axis and keeps its
    // height.
    if (point[2] < 1) for (let i = 0; i < 2; i++) point[i]! *= rough;
  });
  s.mesh('Rock', rock, s.material('Rock', { r: 0.3, g: 0.27, b: 0.25, spec: 0.15, textures: [cracks] }), {}, 1);
}

const FOOT = 0.9;
const BANDS = 6;
/**
 * With six bands of 1.1 on a foot of 0.9 this is 7.5.
 */
const TOP = FOOT + BANDS * 1.1;

function addTower(s: SceneBuilder): void {
  const white = s.material('White', { r: 0.85, g: 0.84, b: 0.8, spec: 0.2 });
  const red = s.material('Red', { r: 0.6, g: 0.07, b: 0.05, spec: 0.2 });
  const iron = s.material('Iron', { r: 0.08, g: 0.09, b: 0.1, spec: 0.6 });
  const glow = s.material('Glow', { r: 1, g: 0.92, b: 0.66, modes: ['shadeless', 'nomist'] });
  // Neighbouring bands ask for the radius at the same height, so they meet without a step. It
  // shrinks from 1.25 at the foot to 0.755 at height 6.6.
  const radius = (height: number) => 1.25 - height * 0.075;
  for (let band = 0; band < BANDS; band++) {
    const [low, high] = [band * 1.1, band * 1.1 + 1.1];
    const wall = lathe(
      [
        [radius(low), low],
        [radius(high), high],
      ],
      24,
    );
    s.mesh('Tower', wall, band % 2 ? red : white, { loc: [0, 0, FOOT] });
  }
  const loc: Vec3 = [0, 0, TOP];
  s.mesh('Gallery', lathe(profiles.gallery!, 24), iron, { loc });
  s.mesh('Roof', lathe(profiles.roof!, 24), red, { loc });
  s.mesh('Bulb', lathe(profiles.bulb!, 12), glow, { loc }, 1);
  for (let bar = 0; bar < 6; bar++) {
    const angle = (bar / 6) * 2 * Math.PI;
    // The bars reach from 0.105 to 0.955 above TOP, so their ends sink slightly into the gallery,
    // whose top is at 0.12, and the roof, which begins at 0.95.
    s.mesh('Bar', box(0.05, 0.05, 0.85), iron, { loc: [0.66 * Math.cos(angle), 0.66 * Math.sin(angle), TOP + 0.53] });
  }
  const shimmer = { r: 1, g: 0.9, b: 0.62, alpha: 0.85, hard: 90, haloSize: 2.3, add: 1 };
  const halo = s.material('Shimmer', { ...shimmer, modes: ['halo', 'nomist'] });
  // A mesh of one point and no faces is enough here, because the halo material draws at points.
  s.mesh('Shimmer', { points: [[0, 0, 0]], faces: [] }, halo, { loc: [0, 0, TOP + 0.55] });

  const rot: Vec3 = [0, 0, 0.3];
  s.mesh('House', box(1.7, 1.2, 0.9), white, { loc: [2.3, -0.9, 1.25], rot });
  s.mesh('Roof', gable, red, { loc: [2.3, -0.9, 1.7], rot });
  // The middle of the front wall, half the depth of 1.2 away from the centre, turned along with
  // the house by 0.3. That gives about (2.48, -1.47); if the house moves or turns, this has to
  // follow.
  const front: Vec3 = [2.3 + 0.6 * Math.sin(0.3), -0.9 - 0.6 * Math.cos(0.3), 1.3];
  s.mesh('Window', box(0.34, 0.04, 0.34), glow, { loc: front, rot });
}

/** A lighthouse sends its light round over the sea at night: sixty frames that begin where they end. */
export function lighthouse(): Main {
  const s = new SceneBuilder(
    { xsch: 320, ysch: 240, sfra: 1, efra: 60, imtype: 'jpeg' },
    { horr: 0.1, horg: 0.13, horb: 0.24, zenr: 0.004, zeng: 0.008, zenb: 0.035, ambr: 0.05, ambg: 0.06, ambb: 0.12 },
  );
  const world = s.scene.world!;
  world.skytype.blend = world.skytype.real = true;
  Object.assign(world.stars, { on: true, size: 2.2, colnoise: 0.3 });
  Object.assign(world.mist, { on: true, sta: 14, dist: 70 });
  addSea(s);
  addTower(s);

  const turning = s.empty('Turning', [0, 0, TOP + 0.55]);
  const beam = {
    type: 'spot',
    spotsize: 13,
    spotblend: 0.6,
    dist: 60,
    energy: 4,
    r: 1,
    g: 0.92,
    b: 0.7,
    haint: 1.5,
  } as const;
  for (const side of [1, -1]) {
    // The position is zero because the lamp hangs on the empty, which already sits in the middle
    // of the bulb.
    const lamp = s.lamp('Beam', beam, [0, 0, 0], [side, 0, -0.03], { halo: true, shadow: false });
    lamp.parent = turning;
  }
  // The beams are opposite each other, so the view repeats after half a turn. The second key lies
  // at 61, one past the last frame, so that the loop does not show its first view twice.
  const turn = s.keys(turning, 'RotZ', [
    [1, 0],
    [61, 18],
  ]);
  turn.ipo = 'linear';
  turn.extrap = 'cyclicOffset';

  s.lamp('Moon', { type: 'sun', energy: 0.5, r: 0.55, g: 0.68, b: 1 }, [-7, 12, 7], [0, 0, 0]);
  s.lamp('Night', { type: 'hemi', energy: 0.35, r: 0.4, g: 0.5, b: 0.9 }, [-4, -9, 8], [0, 0, 3]);
  s.camera([5.5, -20, 2.4], [0.6, 0, 4.5], { clipend: 200 });
  return s.file(turning);
}
