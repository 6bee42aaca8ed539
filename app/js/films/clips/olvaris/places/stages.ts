/*
 * Sets up five scenes: a show stage with falling letters, a room for posters, a pool in a globe, a
 * wall with a flag, and a river. Each puts its still scenery into batches in `build`, while light,
 * moving things and effects are worked out from the moment and keep no state. Many of the meshes
 * that are drawn by name are made in `stageThings` at the end, so the names on both sides have to
 * agree. Flat things that share a wall or floor are kept apart by small steps in depth.
 */
import { lerp } from '#kits/films/frame.ts';
import type { Batches } from '#kits/films/textures.ts';
import { put, rod, sheet, turned } from '#kits/films/things/build.ts';
import { tree } from '#kits/films/things/nature.ts';
import { sky } from '#kits/films/things/sky.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { type Colour, readColour, shade } from '#lib/gpu/colours.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { Moment, Place, Tools } from '../../kit/theatre.ts';
import { patch, ringY, starMesh, warLetters } from '../meshes.ts';
import { FLAG, frontZ, POOL } from '../office.ts';
import { song } from '../shots.ts';
import { worldAt } from '../stage.ts';
import type { SceneLight } from '../worlds.ts';

const { cos, PI, sin } = Math;
/**
 * The cast takes it for granted that shots in these places carry a SceneLight. Its fields may be
 * missing, so callers give defaults as they unpack it.
 */
const lightOf = ({ t, shot }: Pick<Moment, 't' | 'shot'>) => worldAt(t, shot).light as SceneLight;
/**
 * An upright plane facing +z, the counterpart of `floorAt` for shadows that fall on a wall.
 */
const wallAt = (z: number) => ({ at: [0, 0, z], facing: [0, 0, 1] });

/** A curtain across the stage, from one side to the other. */
function drape(b: Builder, x0: number, x1: number, high: number, z: number, colour: Colour): void {
  const paint = readColour(colour);
  // About one fold for every 0.3 of width: 14 across gives 47. The absolute value lets a drape run
  // from right to left, as the left wing does from -3.9 to -6.6. Anything narrower than 0.15 would
  // round to no folds and no columns.
  const folds = Math.round(Math.abs(x1 - x0) / 0.3);
  b.grid(folds * 4, 5, (u, v) => {
    // Four columns to a fold are just enough to meet each crest, trough and crossing of this sine.
    const wave = sin(u * folds * 2 * PI);
    return b.vertex(
      [lerp(x0, x1, u), v * high, z + 0.07 * wave],
      [-cos(u * folds * 2 * PI) * 0.9, 0, 1],
      [...V3.mul(paint, 0.78 + 0.24 * wave), 0.06],
    );
  });
}

// ── The war, as a show ──

const letterAt = { W: -2.62, A: -0.72, R: 0.95 } as const;
const letterHigh = 2.05;
/**
 * The height at which a letter hangs, and from which its fall in `draw` is counted.
 */
const letterBase = 2.12;
const bulbs = (b: Builder, letter: string, isLit: boolean) => {
  const colour = isLit ? [1, 0.92, 0.6, 1] : [0.42, 0.3, 0.26, 0.1];
  // Each stroke is the x and y of its start, then of its end, in shares of the letter's height.
  // The first stroke of the W starts at 0.08 and 0.98, which comes to 0.164 and 2.009.
  const lines: Readonly<Record<string, readonly (readonly number[])[]>> = {
    W: [
      [0.08, 0.98, 0.23, 0.1],
      [0.25, 0.1, 0.42, 0.7],
      [0.44, 0.68, 0.6, 0.1],
      [0.62, 0.1, 0.77, 0.98],
    ],
    A: [
      [0.08, 0.03, 0.36, 0.94],
      [0.38, 0.9, 0.64, 0.03],
      [0.24, 0.34, 0.5, 0.34],
    ],
    R: [
      [0.1, 0.04, 0.1, 0.98],
      [0.14, 1, 0.46, 1],
      [0.14, 0.5, 0.42, 0.5],
      [0.36, 0.46, 0.62, 0.04],
      [0.62, 0.9, 0.62, 0.62],
    ],
  };
  // Six bulbs to a stroke with both ends included, since at / 5 runs from 0 to 1. A letter without
  // strokes in the table would fail here.
  for (const [ax = 0, ay = 0, bx = 0, by = 0] of lines[letter]!)
    for (let at = 0; at < 6; at++)
      b.at(lerp(ax, bx, at / 5) * letterHigh, lerp(ay, by, at / 5) * letterHigh, 0.235, () =>
        b.ellipsoid(0.045, 0.045, 0.03, 8, 5, colour),
      );
};

export const stagePlace: Place = {
  bloom: 0.85,
  build(room: Batches) {
    const b = room.on('');
    // Boards 0.29 wide at steps of 0.3 leave a thin joint. The remainder runs 0, 2, 4, 1, 3 and
    // tones them between 0.86 and 1.02, so the floor looks uneven without any chance in it.
    for (let board = 0; board < 26; board++)
      b.at(0, -0.05, 4.6 - board * 0.3, () =>
        b.box(13, 0.1, 0.29, shade(0x6a3a2a, 0.86 + 0.2 * ((board * 7) % 5) * 0.2)),
      );
    // The folds come forward to frontZ - 0.08. Discs of light and shadows lie at frontZ + 0.02 and
    // + 0.03, clear of the cloth.
    drape(b, -7, 7, 6.4, frontZ - 0.15, 0x3a1c4a);
    for (const side of [-1, 1]) {
      drape(b, side * 3.9, side * 6.6, 6.4, -0.9, 0xa82230);
      b.at(side * 5.4, 0.4, 0.6, () => b.box(0.5, 0.8, 0.5, 0x24262e));
    }
    // One scallop to each unit, but 0.56 wide to either side, so neighbours overlap.
    for (let tooth = 0; tooth < 13; tooth++)
      b.at(-6 + tooth, 5.6, -0.8, () => b.ellipsoid(0.56, 0.55, 0.12, 14, 8, tooth % 2 ? 0xa82230 : 0xd8a83a));
    for (let lamp = 0; lamp < 15; lamp++)
      b.at(-4.9 + lamp * 0.7, 0.05, 2.9, () => {
        b.ellipsoid(0.16, 0.12, 0.1, 12, 7, 0xd8a83a);
        b.at(0, 0.03, -0.07, () => b.ellipsoid(0.07, 0.06, 0.04, 10, 6, [1, 0.9, 0.6, 1]));
      });
    // Two rows of stars that somebody has cut out of plywood.
    for (let at = 0; at < 9; at++)
      b.at(-5.2 + at * 1.3, 5 - 0.35 * (at % 2), frontZ + 0.1, () => starMesh(b, 0.3, 0.13, 0, 0.05, 0xf0c040));
  },
  light(now) {
    const { stage = 1, blue = 0, lit = 0 } = lightOf(now);
    // With `stage` at 0 the wash keeps 0.12 of its strength. The red light at the back is
    // multiplied by `stage` itself and goes out.
    const up = 0.12 + 0.88 * stage;
    const wash = blue ? [0.42, 0.6, 1.15] : [1, 0.86, 0.72];
    const by = (k: number) => V3.mul(wash, k * up);
    return {
      sunDir: [0.25, -0.55, -0.8],
      sunColor: by(0.85),
      ambTop: by(0.42),
      ambBottom: by(0.36),
      points: [
        { pos: [0, 0.5, 3], color: wash, k: 0.6 * up, fall: 0.2 },
        {
          pos: [0, 3.6, frontZ + 1],
          color: [1, 0.4, 0.2],
          k: (lit ? 0.9 + 0.3 * song.punch(now.t) : 0.1) * stage,
          fall: 0.25,
        },
      ],
      clear: [0.03, 0.02, 0.05],
    };
  },
  shadows: () => [
    [wallAt(frontZ + 0.03), 0.5],
    [floorAt(0.01), 0.32],
  ],
  draw(now, { draw, T }) {
    const { t } = now;
    const { stage = 1, lit = 0, fall = 0, spots = [] } = lightOf(now);
    // Counts the letters in the order in which `letterAt` lists them. That order decides who falls
    // first, and the dust in `glow` is timed to match.
    let at = 0;
    for (const [letter, x] of Object.entries(letterAt)) {
      // They come down one after the other, and stay lying as they like.
      const since = Math.max(0, fall - 0.35 - at * 0.42);
      // The drop grows with the square of time, from 2.12 until the clamp at 0.35, which is
      // reached after about 0.58. The dust in `glow` rises at 0.62.
      const y = Math.max(0.35, letterBase - 5.2 * since * since);
      // In the air a letter turns steadily, at a rate of -1, 0.6 or 1 over 2.4; the middle one
      // needs the 0.6 because its at - 1 is 0. On landing a fixed angle takes over. Comparing with
      // 0.36 makes the clamped 0.35 count as landed.
      const tilt = y > 0.36 ? (since * (at - 1 || 0.6)) / 2.4 : [0.5, -0.35, 0.42][at]!;
      // A landed letter sits 0.3 lower. During a fall each also stands 0.1 further forward than
      // the one before, so they may overlap without sharing a plane.
      const place = M4.chain(
        M4.translate(x, y - (y > 0.36 ? 0 : 0.3), frontZ + 0.25 + (fall > 0 ? 0.1 * at : 0)),
        M4.rotZ(tilt),
      );
      draw(`letter${letter}${lit ? 'Lit' : ''}`, place, { spec: [0.4, 20] });
      at++;
    }
    // Any `fall` above 0 puts out the gleam at once, although the first letter only moves after
    // 0.35.
    if (lit && !fall) {
      const gleam = { additive: true, glows: true, noFog: true };
      draw('disc', M4.chain(M4.translate(0.5 * sin(0.8 * t), 1.7, frontZ + 0.02), M4.scale(5, 3.4, 1)), {
        ...gleam,
        texture: T.get('spots3'),
        alpha: 0.4 * stage,
        tint: [1, 0.72, 0.5],
      });
      // The word is thrown on the boards, too, for those who look at their feet.
      draw('disc', M4.chain(M4.translate(0, 0.02, 0.5), M4.rotX(-Math.PI / 2), M4.scale(2.6, 1.1, 1)), {
        ...gleam,
        texture: T.get('warSign'),
        alpha: (0.3 + 0.25 * song.punch(t)) * stage,
      });
    }
    // A spot's own position is the phase of its drift, so spots in different places do not sway in
    // step.
    for (const [x, y, size, colour] of spots)
      draw(
        'disc',
        M4.chain(
          M4.translate(x + 0.3 * sin(0.7 * t + x), y + 0.2 * sin(0.5 * t + y), frontZ + 0.02),
          M4.scale(size, size, 1),
        ),
        {
          texture: T.get('glow'),
          additive: true,
          glows: true,
          noFog: true,
          alpha: 0.75 * stage,
          tint: colour,
        },
      );
  },
  glow(now, { fx, lights }) {
    const { fall = 0, stage = 1 } = lightOf(now);
    // The clouds are timed from the start of the shot, so they meet the letters when `fall` is
    // counted from there too.
    if (fall > 0)
      for (const [at, x] of [-1.9, 0, 1.6].entries())
        fx.dust([x, 0.15, frontZ + 0.5], now.shot.start + 0.35 + at * 0.42 + 0.62, 0.9, [0.8, 0.66, 0.6]);
    for (const x of [-3.4, 3.4]) lights.beam([x, 6, 1.6], [x * 0.2, 0.1, -1.3], 5.5, [0.9, 0.8, 0.7], 0.16 * stage);
  },
};

// ── Posters ──

export const posters: Place = {
  bloom: 0.5,
  build(room: Batches) {
    const b = room.on('');
    b.quad([-9, 0, 7], [9, 0, 7], [9, 0, -8], [-9, 0, -8], 0x8a2a3a);
    // The rings lie 0.004 above the floor, as they would flicker in the same plane.
    for (let ring = 0; ring < 9; ring++) ringY(b, 1 + ring, 0.55 + ring, 0.004, 40, ring % 2 ? 0x9a3242 : 0xa83a48);
    drape(b, -9, 9, 7.5, -4.5, 0x2a3a6a);
  },
  light(now) {
    // A missing `reveal` means fully lit. At 0 the sun still has 0.4 of its strength and the
    // ambient light 0.5, while the point light is out.
    const { reveal = 1 } = lightOf(now);
    return {
      sunDir: [-0.3, -0.6, -0.75],
      sunColor: V3.mul([0.74, 0.68, 0.6], 0.4 + 0.6 * reveal),
      ambTop: V3.mul([0.5, 0.5, 0.58], 0.5 + 0.5 * reveal),
      ambBottom: V3.mul([0.46, 0.38, 0.4], 0.5 + 0.5 * reveal),
      points: [{ pos: [0, 3, 3], color: [1, 0.85, 0.7], k: 0.4 * reveal, fall: 0.2 }],
      clear: [0.1, 0.12, 0.24],
    };
  },
  draw(now, { draw, T }) {
    const { t } = now;
    const { poster, spot, reveal = 1 } = lightOf(now);
    // Two posters share this place. This branch returns early, so `spot` matters to the portrait
    // alone.
    if (poster === 'give') {
      const place = M4.chain(M4.translate(0, 0, -1), M4.rotY(0.04));
      // Carries `reveal` into the picture as well: 0 leaves it at 0.35, 1 shows it in full.
      const grey = 0.35 + 0.65 * reveal;
      draw('giveBack', place);
      draw('give', place, { texture: T.get('giveMe'), glows: true, tint: [grey, grey, grey] });
      return;
    }
    const place = M4.chain(M4.translate(0.2, 0, -0.6), M4.rotY(0.32), M4.rotZ(-0.05));
    draw('portraitBack', place);
    draw('portrait', place, { texture: T.get('portrait'), glows: true, tint: [0.62, 0.6, 0.58] });
    if (!spot) return;
    // The spot hangs in the frame of the tilted portrait, 0.02 in front, so it slides across the
    // picture as it sways.
    const [x, y, size] = spot;
    draw('disc', M4.chain(place, M4.translate(x - 0.2 + 0.25 * sin(0.8 * t), y, 0.02), M4.scale(size, size, 1)), {
      texture: T.get('glow'),
      additive: true,
      glows: true,
      noFog: true,
      alpha: 0.5,
    });
  },
};

// ── The globe that is a pool ──

/** One half of a globe, its rim at the origin. */
function half(b: Builder, isUpper: boolean): void {
  const r = POOL.rim;
  // Latitudes from 0 to PI/2 make the upper shell and from -PI/2 to 0 the lower. Both have the
  // width of the rim, but one is 0.72 of it high and the other 0.5 deep, so they fit at the edge
  // without forming a true ball.
  patch(b, [r, isUpper ? r * 0.72 : r * 0.5, r], [-PI, PI], isUpper ? [0, PI / 2] : [-PI / 2, 0], [40, 12], 0xffffff);
}

export const globePlace: Place = {
  bloom: 0.55,
  build(room: Batches) {
    const b = room.on('');
    b.quad([-16, -1.2, 16], [16, -1.2, 16], [16, -1.2, -16], [-16, -1.2, -16], 0x3a2a5a);
    ringY(b, POOL.rim + 0.06, POOL.r, POOL.top, 56, 0xf2ead6);
    // An open hoop without caps: the ring above closes it, and the lower half of the globe begins
    // at its underside, POOL.top - 0.16.
    b.prism(
      56,
      POOL.rim + 0.06,
      POOL.rim + 0.06,
      POOL.top - 0.16,
      POOL.rim + 0.06,
      POOL.rim + 0.06,
      POOL.top,
      0xd8a83a,
      { capTop: false, capBottom: false },
    );
    const inner = readColour(0x8ad0e8);
    // The wall of the basin is seen from within, so its normals point to the middle. It goes 0.3
    // down, well below the water.
    b.grid(56, 1, (u, v) => {
      const angle = u * 2 * PI;
      return b.vertex(
        [sin(angle) * POOL.r, POOL.top - 0.3 + 0.3 * v, cos(angle) * POOL.r],
        [-sin(angle), 0, -cos(angle)],
        [...inner.slice(0, 3), 0.2],
      );
    });
    const land = room.on('continents');
    land.at(0, POOL.top - 0.16, 0, () => half(land, false));
    for (const side of [-1, 1]) {
      put(b, [side * 5.6, -3.4], () =>
        turned(
          b,
          [
            [0.5, -1.2],
            [0.3, -1],
            [0.16, 0],
            [0.2, 2.6],
            [0.36, 2.7],
            [0, 2.75],
          ],
          0xd8a83a,
          18,
        ),
      );
      // The underside of the ball is at 2.73 and the tip of the post at 2.75, so no gap shows
      // between them.
      b.at(side * 5.6, 3.15, -3.4, () => b.ellipsoid(0.42, 0.42, 0.42, 18, 12, [1, 0.88, 0.6, 1]));
    }
    // The fixed seed gives the same lights each time. Another call inside the loop would shift
    // every value after it.
    const g = rand(7);
    for (let at = 0; at < 90; at++) {
      const [angle, high] = [PI + (g() - 0.5) * 2.6, -0.5 + g() * 9];
      // The cube favours small lights: 0.5 gives 0.026, while the upper limit is 0.07.
      const size = 0.02 + 0.05 * g() ** 3;
      b.at(sin(angle) * 15, high, cos(angle) * 15, () => b.ellipsoid(size, size, size, 6, 4, [1, 0.95, 0.8, 1]));
    }
  },
  light({ t }) {
    return {
      sunDir: [-0.35, -0.8, -0.45],
      sunColor: [0.8, 0.72, 0.62],
      ambTop: [0.5, 0.5, 0.66],
      ambBottom: [0.36, 0.5, 0.62],
      points: [{ pos: [0, POOL.top - 0.1, 0], color: [0.3, 0.8, 1], k: 0.6 + 0.08 * sin(t * 3), fall: 0.15 }],
      fogColor: [0.16, 0.12, 0.3],
      fogNear: 14,
      fogFar: 40,
      clear: [0.14, 0.1, 0.28],
    };
  },
  shadows: () => [[floorAt(POOL.top + 0.012), 0.3]],
  draw(now, tools) {
    const { t, shot, since } = now;
    const { draw, T } = tools;
    const { lid = 0 } = lightOf(now);
    // The surface bobs by 0.01 around a level 0.1 below the rim, which keeps its edge against the
    // basin wall.
    draw('poolWater', M4.translate(0, POOL.top - 0.1 + 0.01 * sin(t * 2), 0), {
      texture: T.get('water'),
      uvScroll: [t * 0.03, t * 0.02],
      spec: [0.8, 30],
    });
    // The chain brings the back edge to the origin, turns it and puts it back, so the front rises.
    // A `lid` of 1 opens it by 1.25 radians, about 72 degrees; from 2 on it is not drawn.
    if (lid < 2) {
      // Hinged at the back, as a shell is.
      const hinge = M4.chain(
        M4.translate(0, POOL.top + 0.02, -POOL.rim),
        M4.rotX(-1.25 * lid),
        M4.translate(0, 0, POOL.rim),
      );
      draw('lid', M4.chain(hinge, M4.scale(0.8)), { texture: T.get('continents') });
    }
    if (shot.cam !== 'fish' && shot.cam !== 'wRim') return;
    // In 'fish' it shoots up within 0.3 and stays there. In 'wRim' it rises to half of that and
    // waits below while the sine is negative.
    const up = shot.cam === 'fish' ? Math.min(1, since / 0.3) : Math.max(0, sin(since * 1.6)) * 0.5;
    const place = M4.chain(
      M4.translate(-0.75, POOL.top - 0.75 + 0.95 * up, 1.25),
      M4.rotY(0.55 + 0.1 * sin(t * 3)),
      M4.rotZ(0.05 * sin(t * 7)),
      M4.scale(1.15),
    );
    draw('fish', place, { spec: [0.7, 24] });
  },
  glow({ shot }, { fx }) {
    if (shot.cam === 'fish') fx.dust([-0.75, POOL.top, 1.25], shot.start + 0.05, 0.7, [0.8, 0.95, 1]);
  },
};

// ── The flag ──

export const flagPlace: Place = {
  bloom: 0.6,
  build(room: Batches) {
    const b = room.on('');
    b.quad([-9, 0, 6], [9, 0, 6], [9, 0, -4], [-9, 0, -4], [0.5, 0.08, 0.1, 0]);
    for (let stripe = 0; stripe < 8; stripe++)
      b.quad(
        [-9 + stripe * 2.3, 0.004, 6],
        [-7.9 + stripe * 2.3, 0.004, 6],
        [-7.9 + stripe * 2.3, 0.004, -4],
        [-9 + stripe * 2.3, 0.004, -4],
        0xd8d0c0,
      );
    b.quad([-9, 0, FLAG.z], [9, 0, FLAG.z], [9, 7, FLAG.z], [-9, 7, FLAG.z], 0x232f78);
    for (let row = 0; row < 6; row++)
      for (let at = 0; at < 11; at++) {
        // Odd rows are shifted by half the step of 1.42, so the stars stand like bricks.
        const x = -7.4 + at * 1.42 + (row % 2) * 0.71;
        const y = 0.55 + row * 1.06;
        // Leaves room around the hero. The hole grows to a radius of 1.12 and its gold ring to
        // 1.06 times that, about 1.19, which still fits within 1.25.
        if (Math.hypot(x - FLAG.hero[0], y - FLAG.hero[1]) < 1.25) continue;
        b.at(x, y, FLAG.z, () => starMesh(b, 0.3, 0.13, 0.01, 0.06, [0.95, 0.94, 0.9, 0.12]));
      }
  },
  light: ({ t }) => ({
    sunDir: [0.35, -0.45, -0.8],
    sunColor: [0.86, 0.78, 0.7],
    ambTop: [0.48, 0.48, 0.6],
    ambBottom: [0.5, 0.36, 0.38],
    points: [{ pos: [0, 1, 2.4], color: [1, 0.9, 0.8], k: 0.35 + 0.15 * song.punch(t), fall: 0.2 }],
    clear: [0.08, 0.1, 0.25],
  }),
  shadows: () => [
    [wallAt(FLAG.z + 0.03), 0.45],
    [floorAt(0.01), 0.32],
  ],
  draw(now, tools) {
    const { heroSpot = 0, hole = 0 } = lightOf(now);
    const { draw, T } = tools;
    const [x, y] = FLAG.hero;
    // The steps before the wall set what covers what: the light at 0.005, the hole at 0.012, the
    // frame at 0.02 and the picture 0.02 beyond that.
    if (heroSpot > 0)
      draw('disc', M4.chain(M4.translate(x, y, FLAG.z + 0.005), M4.scale(3, 3, 1)), {
        texture: T.get('spot'),
        additive: true,
        glows: true,
        noFog: true,
        alpha: 0.6 * heroSpot,
        tint: [0.3, 0.5, 1],
      });
    // Hole and picture overlap in time: at 0.5 the hole has a radius of 0.76 and the picture half
    // its size. Near 1 the picture is left out, as its scale would come down to 0.
    if (hole > 0.02) {
      const k = lerp(0.4, 1.12, hole);
      draw('hole', M4.chain(M4.translate(x, y, FLAG.z + 0.012), M4.scale(k, k, 1)));
    }
    if (hole < 0.98) {
      const place = M4.chain(M4.translate(x, y, FLAG.z + 0.02), M4.scale(1 - hole, 1 - hole, 1));
      draw('heroFrame', place);
      draw('heroPicture', M4.chain(place, M4.translate(0, 0, 0.02)), {
        texture: T.get('portrait'),
        glows: true,
        tint: [0.62, 0.6, 0.58],
      });
    }
    if (now.shot.cam === 'hole') peeks(now, tools);
  },
};

/** The guard of wood looks out: he has been behind everything. */
function peeks({ since }: Moment, { draw }: Tools): void {
  // Waits for 0.3 and is fully up at 0.65.
  const up = Math.min(1, Math.max(0, since - 0.3) / 0.35);
  const [x, y] = FLAG.hero;
  // From 1.7 on the mouth follows a plain sine and not `mouthFor`, so it is not tied to a voice.
  const open = since > 1.7 ? Math.abs(sin((since - 1.7) * 5)) : 0;
  // He rises by 1.6 and comes from 0.02 behind the wall to 0.1 before it. His mouth is 1.045 up in
  // the model, about 2.04 at this scale, so the 2.3 taken away puts it 0.26 below the middle of
  // the hole.
  const place = M4.chain(
    M4.translate(x, y - 2.3 - 1.6 * (1 - up), FLAG.z - 0.02 + 0.12 * up),
    M4.rotZ(0.05 * sin(since * 4)),
    M4.scale(1.95),
  );
  draw('nutHead', place);
  // The same jaw height and drop as in the oval room's `drawNut`; a changed model needs both
  // places changed.
  draw('nutJaw', M4.chain(place, M4.translate(0, 1.045 - 0.095 * open, 0)));
}

// ── Saturday ──

export const river: Place = {
  floor: null,
  bloom: 0.55,
  build(room: Batches) {
    const b = room.on('');
    for (const side of [-1, 1]) {
      b.quad([-60, 0.02, -13], [60, 0.02, -13], [60, 1.6, -24], [-60, 1.6, -24], 0x7a9a4a);
      void side;
    }
    const g = rand(5);
    // Trees and reeds draw from one run of chance, so one more tree would also move every reed.
    for (let at = 0; at < 17; at++)
      put(b, [(at - 8) * 2.6 + g(), -15 - g() * 4, g() * 6, 0.4], () =>
        tree(b, { height: 4 + g() * 2.6, seed: at + 1 }),
      );
    for (let reed = 0; reed < 40; reed++) {
      // The reeds go by turns into two thickets, around 5 and around -6, each up to 16 across.
      const [x, z] = [(g() - 0.5) * 16 + (reed % 2 ? 5 : -6), -3 - g() * 7];
      rod(
        b,
        [
          [x, -0.2, z],
          [x + 0.05, 0.7 + g() * 0.5, z],
        ],
        0.012,
        0x6a8a3a,
        0.004,
        4,
      );
      b.at(x + 0.05, 0.8 + g() * 0.35, z, () => b.ellipsoid(0.03, 0.1, 0.03, 7, 5, 0x6a4426));
    }
  },
  // Fog and clear colour are nearly alike, so what lies far off fades into the tone behind it.
  light: () => ({
    sunDir: [0.3, -0.36, 0.6],
    sunColor: [0.92, 0.66, 0.4],
    ambTop: [0.58, 0.56, 0.66],
    ambBottom: [0.5, 0.46, 0.36],
    points: [{ pos: [0.6, 1.7, 3], color: [1, 0.82, 0.6], k: 0.5, fall: 0.25 }],
    fogColor: [0.98, 0.84, 0.62],
    fogNear: 12,
    fogFar: 70,
    clear: [0.96, 0.82, 0.6],
  }),
  draw({ t, since }, { draw, T }) {
    draw('evening', null, { glows: true, noFog: true });
    draw('riverWater', null, {
      texture: T.get('water'),
      uvScroll: [t * 0.015, t * 0.01],
      tint: [1.25, 0.95, 0.75],
      spec: [0.8, 30],
    });
    const rock = 0.03 * sin(t * 1.3);
    draw('boat', M4.chain(M4.translate(0, 0.06 + rock, 0), M4.rotZ(0.02 * sin(t * 0.9))));
    // It is off duty, too, but it has kept the glasses.
    const up = Math.min(1, Math.max(0, since - 1.5) / 0.35) * (since > 3.6 ? Math.max(0, 1 - (since - 3.6) / 0.3) : 1);
    // Comes up between 1.5 and 1.85, stays until 3.6 and is down again at 3.9, moving from -0.8 to
    // 0.08. The dust in `glow` is set for 1.55, just as it starts.
    draw(
      'fish',
      M4.chain(
        M4.translate(-1.62, -0.8 + 0.88 * up, 0.95),
        M4.rotY(0.45 + 0.15 * sin(t * 3)),
        M4.rotZ(0.06 * sin(t * 5)),
        M4.scale(1),
      ),
      { spec: [0.7, 24] },
    );
  },
  glow({ shot }, { fx }) {
    fx.dust([-1.62, 0.02, 0.95], shot.start + 1.55, 0.5, [1, 0.95, 0.85]);
  },
};

export const stageThings = {
  // One unit each way and centred on the origin, so a scale gives the width and height of a pool
  // of light directly.
  disc: (b: Builder) => sheet(b, 1, 1, [1, 1, 1, 1], -0.5),
  ...Object.fromEntries(
    Object.keys(letterAt).flatMap((letter) =>
      [false, true].map((isLit) => [
        `letter${letter}${isLit ? 'Lit' : ''}`,
        (b: Builder) => {
          // Letter and bulbs are built from the same corner and move under one matrix. Their
          // colours are part of the mesh, which is why lit and dark are two meshes.
          warLetters(b, 0, 0, letterHigh, 0, 0.2, isLit ? [1, 0.24, 0.14, 0.75] : 0xa83026, letter);
          bulbs(b, letter, isLit);
        },
      ]),
    ),
  ),
  portraitBack: (b: Builder) => {
    // The board's face is at -0.01, just behind the sheet at 0. It reaches from 0 to 4.2 and the
    // sheet from 0.1 to 4.1, which leaves an even border.
    b.at(0, 2.1, -0.05, () => b.box(3.2, 4.2, 0.08, 0xd8a83a));
    for (const side of [-1, 1])
      rod(
        b,
        [
          [side * 1.2, 2.6, -0.1],
          [side * 1.3, 0, -1.3],
        ],
        0.05,
        0x6a4a2c,
      );
  },
  portrait: (b: Builder) => sheet(b, 3, 4, 0xffffff, 0.1),
  giveBack: (b: Builder) => {
    b.at(0, 1.55, -0.06, () => b.box(5.1, 3.35, 0.08, 0xd8a83a));
    for (const side of [-1, 1])
      rod(
        b,
        [
          [side * 2, 2.4, -0.1],
          [side * 2.1, 0, -1.2],
        ],
        0.05,
        0x6a4a2c,
      );
  },
  give: (b: Builder) => sheet(b, 4.9, 3.15, 0xffffff, 0),
  // A ring with next to no inner radius serves as a disc.
  poolWater: (b: Builder) => ringY(b, POOL.r, 0.001, 0, 56, [0.9, 0.97, 1, 0.45], 0.28),
  lid: (b: Builder) => half(b, true),
  hole: (b: Builder) => {
    // Disc and ring are made lying flat, and the quarter turn makes them face +z. The ring
    // overlaps the edge of the disc and is a hair in front of it.
    b.push(M4.rotX(PI / 2));
    b.disc(1, 40, [0.01, 0.01, 0.02, 1], 0);
    ringY(b, 1.06, 0.98, 0.002, 40, [0.95, 0.8, 0.4, 0.5]);
    b.pop();
  },
  heroFrame: (b: Builder) => {
    b.at(0, 0, 0, () => b.box(1.66, 2.16, 0.04, 0xe0b048));
  },
  heroPicture: (b: Builder) => sheet(b, 1.5, 2, 0xffffff, -1, 0.005),
  /** It looks at whoever asks; one is not supposed to see its eyes. */
  fish: (b: Builder) => {
    const scale = [0.46, 0.66, 0.72, -0.4];
    b.at(0, 0.42, 0, () => b.ellipsoid(0.15, 0.44, 0.2, 20, 14, scale));
    // The belly reaches 0.22 forward, past the 0.2 of the body, so it shows as a pale patch in
    // front.
    b.at(0, 0.4, 0.09, () => b.ellipsoid(0.12, 0.36, 0.13, 16, 12, [0.86, 0.9, 0.86, 0]));
    b.at(0, 0.63, 0.18, () => b.ellipsoid(0.07, 0.03, 0.05, 14, 8, [0.9, 0.6, 0.56, 0]));
    b.at(0, 0.63, 0.205, () => b.ellipsoid(0.045, 0.012, 0.02, 10, 6, 0x3a1c1c));
    for (const side of [-1, 1]) {
      b.at(side * 0.075, 0.74, 0.13, () => b.ellipsoid(0.062, 0.045, 0.03, 14, 9, [0.05, 0.05, 0.08, -1]));
      rod(
        b,
        [
          [side * 0.12, 0.75, 0.12],
          [side * 0.16, 0.75, -0.04],
        ],
        0.01,
        0x101014,
      );
      b.push(M4.translate(side * 0.15, 0.36, 0.03), M4.rotZ(side * 0.7));
      b.ellipsoid(0.03, 0.14, 0.08, 10, 7, [0.9, 0.56, 0.36, 0]);
      b.pop();
    }
    b.at(0, 0.755, 0.15, () => b.box(0.06, 0.012, 0.012, 0x101014));
    rod(
      b,
      [
        [0.15, 0.7, 0],
        [0.17, 0.58, 0.02],
        [0.15, 0.5, 0.04],
        [0.17, 0.42, 0.03],
      ],
      0.008,
      0xf4f0e6,
    );
    b.at(0, 0.9, -0.02, () => b.ellipsoid(0.02, 0.1, 0.1, 8, 6, [0.9, 0.56, 0.36, 0]));
  },
  evening: (b: Builder) => {
    sky(b, [
      [-0.1, 0xfce0a8],
      [0.04, 0xffe6b0],
      [0.16, 0xf8c890],
      [0.42, 0xb8b0c0],
      [1, 0x7a98c8],
    ]);
    // At a distance of 150 the river's fog, full at 70, would swallow it; `draw` therefore asks
    // for no fog on this mesh.
    b.at(-38, 20, -150, () => b.ellipsoid(10, 10, 4, 24, 14, [1, 0.97, 0.82, 1]));
  },
  // The water is 120 by 28 and carries the picture 30 by 7 times, so each repeat is a square of 4.
  riverWater: (b: Builder) =>
    b.quad(
      [-60, 0, 14],
      [60, 0, 14],
      [60, 0, -14],
      [-60, 0, -14],
      [0.8, 0.84, 0.9, 0.15],
      [
        [0, 0],
        [30, 0],
        [30, 7],
        [0, 7],
      ],
    ),
  boat: (b: Builder) => {
    b.grid(30, 5, (u, v) => {
      const x = (u * 2 - 1) * 1.95;
      // The high power keeps the hull near its full 0.62 for most of its length and still brings
      // it to 0 at both ends.
      const wide = 0.62 * (1 - Math.abs(u * 2 - 1) ** 3.2);
      const side = v * 2 - 1;
      // Amidships the bottom is at 0.02 and the edge at 0.46. The last term adds up to 0.12 toward
      // bow and stern, where the width is gone and the section is a single upright line.
      return b.vertex(
        [x, 0.46 - 0.44 * (1 - side * side) ** 0.6 + 0.12 * (u * 2 - 1) ** 4, side * wide],
        [0, 0.4, -side],
        [0.66, 0.42, 0.23, 0.05],
      );
    });
  },
} as Readonly<Record<string, (b: Builder) => unknown>>;
