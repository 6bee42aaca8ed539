/*
 * Builds an animated scene in which a ball hops down four steps and on over the lawn. The movement
 * is computed, not drawn by hand: a list of landing places is walked once, and one running frame
 * counter feeds the key lists for height, way and squash. Those lists go to an empty, while the
 * ball itself only spins as its child. The length of the film follows from the last landing.
 */
import type { Main } from '../data/main.ts';
import type { Vec3 } from '../math.ts';
import { box, lathe, SceneBuilder } from './build.ts';

const FALL = 0.045; // How quickly it falls, in units per frame and frame.
const RADIUS = 0.7;
const SQUASHED = 0.72; // What is left of its height when it touches down.

/** A ball hops down a stair and off the picture. */
export function hoppingBall(): Main {
  const s = new SceneBuilder(
    { xsch: 320, ysch: 240, sfra: 1, efra: 60, imtype: 'jpeg' },
    { horr: 0.72, horg: 0.82, horb: 0.93, zenr: 0.24, zeng: 0.42, zenb: 0.74, ambr: 0.3, ambg: 0.32, ambb: 0.38 },
  );
  s.scene.world!.skytype.blend = s.scene.world!.skytype.real = true;
  const speckles = s.texture(
    'Speckles',
    { type: 'clouds', noisesize: 0.1, noisedepth: 3, contrast: 2.2 },
    { r: 0.5, g: 0.47, b: 0.42, colfac: 0.5 },
  );
  const stone = s.material('Stone', { r: 0.8, g: 0.77, b: 0.7, spec: 0.1, textures: [speckles] });
  const grass = s.material('Grass', {
    r: 0.24,
    g: 0.46,
    b: 0.16,
    spec: 0,
    textures: [
      s.texture(
        'Blades',
        { type: 'clouds', noisesize: 0.05, noisedepth: 3, contrast: 2 },
        { r: 0.42, g: 0.6, b: 0.2, colfac: 0.8 },
      ),
    ],
  });
  s.ground('Lawn', 60, 60, grass);
  const steps = 4;
  for (let step = 0; step < steps; step++) {
    const height = steps - step;
    // Each step stands on the ground because its middle is lifted by half its height: the first is
    // 3.2 high and sits at 1.6, the last is 0.8 high and sits at 0.4.
    s.mesh('Step', box(1.8, 4, height * 0.8), stone, { loc: [step * 1.8 - 3.6, 0, height * 0.4] });
  }

  const rubber = s.material('Rubber', { r: 0.88, g: 0.12, b: 0.08, spec: 0.8, hard: 70 });
  const white = s.material('White', { r: 0.95, g: 0.93, b: 0.9, spec: 0.8, hard: 70 });
  const shape = lathe(
    [
      [0, -1],
      [0.4, -0.92],
      [0.76, -0.65],
      [0.97, -0.24],
      [0.97, 0.24],
      [0.76, 0.65],
      [0.4, 0.92],
      [0, 1],
    ],
    12,
  );
  const ball = s.mesh('Ball', shape, [rubber, white], { size: [RADIUS, RADIUS, RADIUS] }, 1);
  // It turns inside of what hops and is squashed, so that it is always squashed from above.
  const hop = s.empty('Hop', [0, 0, 0]);
  ball.parent = hop;
  const { faces } = ball.data as unknown as { faces: { mat: number }[] };
  faces.forEach((face, at) => {
    // The faces are taken as rows of twelve, the segment count given to lathe. Eight profile
    // points make seven rows, and row 3, faces 36 to 47, is the middle one that gets the white
    // stripe.
    face.mat = Math.floor(at / 12) === 3 ? 1 : 0;
  });

  // Where it touches the steps, and between them the highest points: each hop is a parabola.
  const places = [0, 1, 2, 3, 4, 5.4].map((step) => ({
    x: step * 1.8 - 3.9,
    z: Math.max(0, steps - step) * 0.8 + RADIUS * SQUASHED,
  }));
  const fall: [number, number, ...number[]][] = [];
  const stretch: [number, number, ...number[]][] = [];
  const way: [number, number][] = [];
  let frame = 1;
  let before = 0;
  places.forEach(({ x, z }, at) => {
    const next = places[at + 1];
    // The peak lies 1.1 above the higher of the two landing places, so the ball clears the edge
    // whichever way it goes.
    const top = Math.max(z, next?.z ?? 0) + 1.1;
    // Time follows from height = FALL * t * t / 2. From 3.704 up to 4.804 that gives about 7
    // frames, and down to 2.904 about 9.2, so one hop down a step takes some 16.2 frames.
    const up = Math.sqrt((2 * (top - z)) / FALL);
    // A landing has two speeds, the one it arrives with and the one it leaves with; this makes the
    // sharp kink. The first landing arrives with 0 and the last leaves with 0.
    fall.push([frame, z, before, next ? up * FALL : 0]);
    way.push([frame, x]);
    // The keys stay in order only while the rise takes more than 3 frames and the fall more than
    // 2.5, so a much larger FALL would mix them up.
    stretch.push([frame, SQUASHED], [frame + 3, 1.1], [frame + up, 1]);
    if (!next) return;
    fall.push([frame + up, top]);
    const down = Math.sqrt((2 * (top - next.z)) / FALL);
    frame += up + down;
    stretch.push([frame - 2.5, 1.12]);
    before = -down * FALL;
  });
  s.keys(hop, 'LocZ', fall);
  s.keys(hop, 'LocX', way).ipo = 'linear';
  s.keys(ball, 'RotY', [
    [1, 0],
    [frame, 70],
  ]).ipo = 'linear';
  s.keys(hop, 'SizeZ', stretch);
  // This replaces the 60 set above: four hops down and a level one end near frame 79.7, so the
  // film has 79 frames.
  s.scene.r.efra = Math.floor(frame);

  const sun: Vec3 = [-9, -12, 17];
  s.lamp(
    'Sun',
    {
      type: 'spot',
      spotsize: 100,
      energy: 1.7,
      dist: 60,
      r: 1,
      g: 0.95,
      b: 0.82,
      bufsize: 1024,
      soft: 5,
      samp: 4,
      clipsta: 8,
    },
    sun,
    [0, 0, 1],
  );
  s.lamp('Sky', { type: 'hemi', energy: 0.25, r: 0.7, g: 0.82, b: 1 }, [0, 0, 10], [0, 0, 0]);
  s.camera([1.4, -15, 5.4], [0.2, 0, 1.9], { lens: 47 });
  return s.file(hop);
}
