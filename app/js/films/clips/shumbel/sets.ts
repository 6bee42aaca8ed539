/*
 * Describes the places of the film: how they are lit at a given moment, what is drawn in them, and
 * what is laid over the people and critters afterwards. Everything is computed from the moment's
 * time, beat and shot, and nothing is kept between frames, so a frame can be drawn without the
 * ones before it. Movement therefore comes from sines and remainders of time, and scattered things
 * get their places from their index. Shots choose variants through their camera name or start
 * time. The meshes and textures come ready-made in parts.
 */
import { ease, rise, type Shot } from '#kits/films/frame.ts';
import type { Lights } from '#kits/films/lights.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import type { Critter } from './critters.ts';
import type { Parts } from './parts.ts';
import { music } from './shots.ts';

const { cos, floor, max, PI, sin } = Math;

export interface Moment {
  t: number;
  beat: number;
  energy: number;
  shot: Shot;
  u: number;
  camera: Camera;
  critters: readonly Critter[];
}

/**
 * A set without a solid ground leaves floor out, as the pipe does. The stage gives 0.8, the height
 * at which its gear stands.
 */
export interface SetPlan {
  env(moment: Moment): Lighting;
  draw(lights: Lights, parts: Parts, moment: Moment): void;
  /** Drawn over people and critters. */
  after?(lights: Lights, parts: Parts, moment: Moment): void;
  floor?: number;
  bloom: number;
}

/**
 * The product of two sines stays between -1 and 1, so the result runs from 0.7 to 1. Callers shift
 * the time to keep two fires from pulsing together.
 */
const flicker = (t: number) => 0.85 + 0.15 * sin(t * 23) * sin(t * 7);

/**
 * The bubbles start 13.7 seconds later. That is eight bars at 140 beats a minute, 8 * 4 * 60 / 140
 * = 13.71, when the words turn to washing hands. A change of tempo has to change that number too.
 */
const soapFrom = music.start('last');

export const SETS: Readonly<Record<string, SetPlan>> = {
  room: {
    bloom: 0.5,
    floor: 0,
    env: () => ({
      sunDir: V3.norm([0.1, -0.5, 0.7]),
      sunColor: [0.2, 0.26, 0.45],
      ambTop: [0.3, 0.27, 0.34],
      ambBottom: [0.22, 0.17, 0.17],
      clear: [0.06, 0.08, 0.2],
      points: [
        { pos: [2.2, 1.7, -0.9], color: [1.6, 1.15, 0.65], k: 1.25 },
        { pos: [-0.2, 1.6, 0.6], color: [0.7, 0.5, 0.34] },
        // The pages throw the light of the lamp into the reader's face.
        { pos: [0.95, 1.45, 0.35], color: [1.9, 1.55, 1.15], fall: 1.1, radius: 2 },
      ],
    }),
    draw(lights, p, { t, shot }) {
      const { r } = lights;
      // The mesh reaches 30 units each way, so this shift ends it at z = -2.
      r.draw(p.floor, M4.translate(0, 0, 28), { texture: p.planks }); // Only inside the house.
      r.draw(p.roomWalls, null, { texture: p.wallpaper, spec: [0, 1] });
      r.draw(p.room);
      r.draw(p.rug, null, { spec: [0, 1] });
      // Tests the start of the shot, not the time, so the duck cannot pop up in the middle of one.
      if (shot.start > 110) r.draw(p.duck, M4.chain(M4.translate(0.42, 1.07, -1.5), M4.rotY(-0.3)));
      // The moon and some stars behind the glass.
      lights.glow([-0.75, 2.05, -6], 1.5, [0.9, 0.95, 1], 0.9);
      lights.glow([-0.75, 2.05, -6], 0.55, [1, 1, 1], 1);
      for (let star = 0; star < 22; star++) {
        // Remainders scatter the stars but keep them in place from frame to frame: star 1 gets 21
        // and 15, so it stands at x = 0.1, y = 2.5.
        const at = [-2 + ((star * 61) % 40) / 10, 1 + ((star * 37) % 22) / 10, -6];
        lights.glow(at, 0.09, [1, 1, 1], 0.5 + 0.4 * sin(t * 2 + star));
      }
      // The book lies on the table until it is read, and again when it is over.
      const opening =
        shot.cam === 'cover'
          ? ease((t - shot.start - 1) / 1.3)
          : shot.cam === 'close'
            ? 1 - ease((t - shot.start - 1.4) / 1.2)
            : 0;
      // Only the book follows, so anything else for the room has to be drawn above this line. In
      // the cover shot opening starts to grow after 1 second, in the close shot it starts to fall
      // after 1.4, and at the table it stays 0.
      if (shot.cam !== 'table' && shot.cam !== 'cover' && shot.cam !== 'close') return;
      const table = M4.translate(0.1, 0.515, 0.35);
      r.draw(p.book, table);
      // Lays an upright page on its back. Its bottom edge goes to z = 0.23 and its 0.46 of height
      // reaches to -0.23, the full depth of the book. The height of 0.0265 keeps it just above the
      // paper block.
      const flat = (height: number) => M4.chain(table, M4.translate(0, height, 0.23), M4.rotX(-PI / 2));
      r.draw(p.page, flat(0.0265), { texture: p.text });
      // Read from the bottom up: the page is laid flat, pushed right until its left edge is on the
      // axis, turned, and carried to the book's left edge. Swapping the turn and the push would
      // spin it about its middle. Fully open is 3.02 radians, about 173 degrees, and 0.03 keeps
      // the closed cover above the text page.
      const hinge = M4.chain(
        table,
        M4.translate(-0.17, 0.03, 0.23),
        M4.rotZ(opening * 3.02),
        M4.translate(0.17, 0, 0),
        M4.rotX(-PI / 2),
      );
      // The picture changes at half of the turn, about 86.5 degrees, when the cover stands almost
      // upright.
      r.draw(p.page, hinge, { texture: opening > 0.5 ? p.stamp : p.cover });
    },
    after(lights) {
      lights.glow([2.35, 1.68, -1.4], 1.7, [1, 0.75, 0.4], 0.45);
    },
  },

  school: {
    bloom: 0.25,
    floor: 0,
    // Fog and background share one colour, so distant ground melts into the sky. Shots that start
    // after 50 seconds have the fog close in sooner.
    env: ({ shot }) => ({
      sunDir: V3.norm([-0.5, -0.8, -0.35]),
      sunColor: [0.78, 0.72, 0.56],
      ambTop: [0.5, 0.56, 0.66],
      ambBottom: [0.4, 0.42, 0.32],
      clear: [0.76, 0.91, 1],
      fogColor: [0.76, 0.91, 1],
      fogNear: 18,
      fogFar: shot.start > 50 ? 50 : 70,
    }),
    draw(lights, p, { t, shot }) {
      const { r } = lights;
      r.draw(p.floor, M4.translate(0, -0.04, -10), { tint: [0.42, 0.68, 0.34], spec: [0, 1] });
      r.draw(p.village);
      // The backdrops at both ends of the street leave out the fog, which starts at 18 and would
      // wash them out.
      r.draw(p.board, M4.translate(1.6, 0, -38), { texture: p.school, noFog: true, glows: true });
      // Each row gives x, z and a turn. The drawings lie 0.003 above the ground so that they do
      // not fight with the road for the same depth.
      for (const [x, z, turn] of [
        [2.9, -3.4, 0.1],
        [0.2, 3.6, 3.3],
        [2.4, 7.4, -0.2],
      ] as const)
        r.draw(
          lights.plate,
          M4.chain(M4.translate(x, 0.003, z), M4.rotY(turn), M4.rotX(-PI / 2), M4.scale(1.7, 2.5, 1)),
          {
            texture: p.chalk,
            blend: true,
            alpha: 0.75,
          },
        );
      r.draw(p.board, M4.chain(M4.translate(1.6, -1.5, 32), M4.rotY(PI), M4.scale(1.5, 1.5, 1)), {
        texture: p.country,
        noFog: true,
        glows: true,
      });
      // In spring there are butterflies.
      if (shot.start < 50) return;
      for (let fly = 0; fly < 7; fly++) {
        // The swarm drifts towards negative z at 1.1 a second from the start of the shot: a
        // butterfly at 2.4 is near -0.9 after three seconds, give or take its stagger.
        const at: V = [
          -0.3 + fly * 0.6 + 0.3 * sin(t + fly),
          1.2 + 0.35 * sin(t * 1.7 + fly * 2),
          2.4 - 1.1 * (t - shot.start) + (fly % 3) * 0.5,
        ];
        for (const side of [-1, 1]) {
          // The wing is a flattened ball, moved outwards before it is turned, so it beats about
          // the body and not about its own middle. The sign of side mirrors the angle, which
          // swings between -0.1 and 1.1.
          const wing = M4.chain(
            M4.translate(...at),
            M4.rotY(fly),
            M4.rotZ(side * (0.5 + 0.6 * sin(t * 16 + fly))),
            M4.translate(0.035 * side, 0, 0),
            M4.scale(0.05, 0.004, 0.035),
          );
          r.draw(p.ball, wing, { tint: fly % 2 ? [1, 0.75, 0.2] : [0.9, 0.5, 0.9] });
        }
      }
    },
  },

  bath: {
    bloom: 0.25,
    floor: 0,
    env: ({ t, shot }) => ({
      sunDir: V3.norm([-0.25, -0.85, -0.45]),
      sunColor: [0.56, 0.55, 0.5],
      ambTop: [0.56, 0.6, 0.66],
      ambBottom: [0.42, 0.44, 0.5],
      clear: [0.7, 0.8, 0.86],
      points: shot.start > 48 ? [{ pos: [0, 0.9, -2.2], color: [0.2, 0.55, 0.75], k: flicker(t) }] : [],
    }),
    draw(lights, p, { t, shot }) {
      const { r } = lights;
      r.draw(p.floor, null, { texture: p.floorTiles });
      r.draw(p.walls, null, { texture: p.tiles, spec: [0.4, 20] });
      r.draw(p.bathroom, null, { spec: [0.6, 26] });
      r.draw(p.foam, M4.translate(0, 0.012 * sin(t * 2), 0));
      // Bobs with the same sine as the foam, so the duck seems to float on it.
      r.draw(p.duck, M4.chain(M4.translate(-1.28, 0.7 + 0.012 * sin(t * 2), 0.28), M4.rotY(0.9 + 0.2 * sin(t))));
      if (['flush', 'whirl', 'gone'].includes(shot.cam)) {
        r.draw(p.water, M4.chain(M4.translate(0, 0.36, -2.45), M4.scale(0.28, 1, 0.33)), {
          tint: [0.2, 0.5, 0.65],
        });
        // Lies 0.01 above the water so that the disc does not hide it.
        r.draw(p.whirl, M4.chain(M4.translate(0, 0.37, -2.45), M4.rotY(-6 * t), M4.scale(0.56, 1, 0.56)), {
          texture: p.spiral,
          additive: true,
          alpha: 0.6,
        });
        for (let drop = 0; drop < 16; drop++) {
          // Runs from 0 to 1 and starts over, 2.2 times a second, offset per drop. Meanwhile the
          // drop moves out from 0.25 to 0.75 and follows a parabola that peaks halfway, at 0.45 +
          // 0.4 = 0.85.
          const fallen = (t * 2.2 + drop * 0.17) % 1;
          const angle = drop * 2.4 - t * 2;
          const far = 0.25 + fallen * 0.5;
          r.draw(
            p.ball,
            M4.chain(
              M4.translate(far * sin(angle), 0.45 + 1.6 * fallen * (1 - fallen), -2.45 + far * cos(angle)),
              M4.scale(0.022),
            ),
            { tint: [0.5, 0.85, 1] },
          );
        }
      }
    },
    after(lights, p, { t, critters, camera }) {
      const { r } = lights;
      for (const { censor, x, y, z, scale } of critters) {
        if (!censor) continue;
        // Before the tub's wall, which would cut through the squares; as much smaller as it is nearer.
        const at = [x, y + 0.03 + 0.4 * scale, z - 0.02];
        const way = V3.sub(camera.eye!, at);
        // Finds the point 1.15 in front of the critter on the line to the eye. At a distance of
        // 4.6 this is 0.75, and a plate shrunk to 0.75 covers the same part of the view. The
        // camera has to be farther away than 1.15, or the factor drops to zero and below.
        const near = 1 - 1.15 / V3.len(way);
        const size = 1.6 * scale * near;
        // Scrolling by whole eighths moves the mosaic by whole squares, so it jumps instead of
        // sliding. The offsets keep growing, which works because this texture repeats.
        r.draw(lights.plate, lights.facing(V3.lerp(camera.eye!, at, near), 0.52 * size, 0.42 * size), {
          texture: p.mosaic,
          glows: true,
          uvScroll: [floor(t * 6) / 8, floor(t * 4) / 8],
          blend: true,
          alpha: 0.96,
          noFog: true,
        });
      }
    },
  },

  pipe: {
    bloom: 0.6,
    env: ({ shot }) => {
      const dark = shot.cam === 'dark';
      return {
        sunDir: [0, 0, -1],
        sunColor: dark ? [0.04, 0.04, 0.05] : [0.35, 0.35, 0.3],
        ambTop: dark ? [0.05, 0.06, 0.09] : [0.4, 0.42, 0.42],
        ambBottom: dark ? [0.03, 0.05, 0.07] : [0.28, 0.36, 0.4],
        clear: dark ? [0, 0, 0.01] : [0.75, 0.9, 0.95],
        fogColor: dark ? [0, 0, 0.01] : [0.75, 0.9, 0.95],
        fogNear: 3,
        fogFar: dark ? 9 : 34,
        points: [{ pos: [0.1, 0.4, 1.3], color: dark ? [2.2, 1.6, 0.8] : [0.5, 0.5, 0.4] }],
      };
    },
    // The pipe itself stands still and its scrolling picture makes the journey. The water is the
    // floor squeezed to a width of 3. At 0.62 below the axis the pipe is only about 2.7 wide, so
    // the water's edges are hidden in the wall.
    draw(lights, p, { t, shot }) {
      const { r } = lights;
      // The remainder keeps the offset small, and its jump by one whole repeat cannot be seen. The
      // walls run faster than the water, 1.7 against 0.9.
      r.draw(p.pipe, null, { texture: p.ripples, uvScroll: [0, -(t * 1.7) % 1], spec: [0.4, 14] });
      // Water, and the towns above it.
      r.draw(p.floor, M4.chain(M4.translate(0, -0.62, 0), M4.scale(0.05, 1, 1)), {
        texture: p.ripples,
        uvScroll: [0, -(t * 0.9) % 1],
        tint: [0.35, 0.7, 0.85],
        spec: [1, 30],
      });
      r.draw(
        p.duck,
        M4.chain(
          M4.translate(-0.5 + 0.12 * sin(t * 0.9), -0.56 + 0.02 * sin(t * 3), -0.9 + 0.3 * sin(t * 0.5)),
          M4.rotY(0.4 * sin(t * 0.8)),
          M4.rotZ(0.08 * sin(t * 2.6)),
          M4.scale(1.3),
        ),
      );
      p.signs.forEach((texture, at) => {
        // Signs come closer at 5 units a second and start again after 42, every 8.4 seconds. The
        // last stretch, from 5 to 8, is not drawn.
        const z = -34 + ((t * 5 + at * 10.5) % 42);
        const place = M4.chain(M4.translate(0, 0.78, z), M4.scale(1.15));
        if (z < 5) r.draw(p.sign, place, { texture, tint: shot.cam === 'dark' ? [0.7, 0.7, 0.7] : [1.3, 1.3, 1.3] });
      });
    },
    after(lights, _p, { t, shot, critters }) {
      // Shots in the pipe need at least one critter, even the bright ones, since this line runs
      // before the test for darkness.
      const { x, y } = critters[0]!;
      if (shot.cam === 'dark') {
        lights.glow([x, y + 1.25, 0.4], 1.3, [1, 0.8, 0.4], 0.5);
        // Pairs of eyes, by index and side of the pipe. A pair shuts for 0.12 of a cycle of about
        // 1.4 seconds, and the index shifts the cycle so that they do not blink together.
        for (const [at, side] of [
          [0, -1],
          [1, 1],
          [2, 1],
        ] as const) {
          // Somebody else lives here.
          if ((t * 0.7 + at * 0.4) % 1 < 0.12) continue;
          for (const eye of [-0.06, 0.06])
            lights.glow([side * 1.05 + eye, 0.2 + at * 0.22, -2.2 - at * 0.7], 0.12, [1, 0.9, 0.3], 1);
        }
      }
    },
  },

  stage: {
    bloom: 0.8,
    floor: 0.8,
    env: ({ beat, t }) => {
      // Is 1 on the beat and 0 halfway between beats, so the moving light swings from 1.2 down to
      // 0.5. Its colour changes every four beats.
      const hit = 0.5 + 0.5 * cos(2 * PI * beat);
      return {
        sunDir: V3.norm([0.25, -0.55, -0.8]),
        sunColor: [0.66, 0.58, 0.52],
        ambTop: [0.32, 0.24, 0.28],
        ambBottom: [0.22, 0.14, 0.16],
        clear: [0.03, 0.01, 0.02],
        fogColor: [0.07, 0.02, 0.03],
        fogNear: 8,
        fogFar: 26,
        points: [
          {
            pos: [2.8 * sin(beat * 0.5), 3.8, 0.4],
            color: floor(beat / 4) % 2 ? [2, 0.4, 0.25] : [1.6, 1.5, 1.4],
            k: 0.5 + 0.7 * hit,
          },
          { pos: [-2.6, 1.4, 2.6], color: [1.3, 0.3, 0.2], k: flicker(t) },
          { pos: [2.6, 1.4, 2.6], color: [1.2, 0.5, 0.2], k: flicker(t + 3) },
          // Whoever sings stands in the light of a spot from the front.
          { pos: [0.2, 2.9, 3.6], color: [1.7, 1.55, 1.35], fall: 0.3, radius: 5 },
        ],
      };
    },
    draw(lights, p, { beat }) {
      const { r } = lights;
      r.draw(p.floor, null, { tint: [0.09, 0.07, 0.08] });
      r.draw(p.board, M4.chain(M4.translate(0, -1, -2.75), M4.scale(0.4, 0.5, 1)), {
        texture: p.bricks,
        glows: true,
        tint: [0.6, 0.5, 0.5],
        uvScroll: [0, 0],
      });
      r.draw(p.club);
      // Zero on whole beats and highest between them, so the duck lands in time with the music.
      const hop = 0.07 * Math.abs(sin(PI * beat));
      r.draw(p.duck, M4.chain(M4.translate(2.45, 3.02 + hop, -2.1), M4.rotY(-0.3), M4.scale(1.7)));
      r.draw(p.banner, M4.translate(0, 2, -2.66), { texture: p.poster, tint: [0.95, 0.95, 0.95] });
      r.draw(p.gear, M4.chain(M4.translate(0, 0.8, 0.65), M4.scale(1.15, 1.3, 1.05)), { spec: [0.5, 20] });
    },
    after(lights, p, { t, beat, energy }) {
      const { r } = lights;
      const hit = 0.6 + 0.4 * cos(2 * PI * beat);
      for (let lamp = 0; lamp < 5; lamp++) {
        const from = [-3.6 + lamp * 1.8, 4.6, -1.6];
        // Neighbouring lamps differ in colour and all swap every two beats. The beam and its pool
        // share the target and the pulse, so they move and brighten as one.
        const colour = (lamp + floor(beat / 2)) % 2 ? [1, 0.25, 0.15] : [1, 0.92, 0.8];
        const to = [from[0]! + 1.6 * sin(beat * 0.8 + lamp), 0.8, 1.6];
        lights.beam(from, to, 6, colour, (0.12 + 0.14 * energy) * hit);
        lights.pool(to, 2.2, colour, (0.2 + 0.14 * energy) * hit);
        lights.glow(from, 0.8, colour, 0.9);
      }
      // Flames beside the stage.
      for (const x of [-4.1, 4.1]) {
        for (let tongue = 0; tongue < 9; tongue++) {
          // A tongue climbs while it shrinks and reddens. Halfway up it is at 1.75, has half its
          // size of 0.75, and its green has gone from 0.5 to 0.35.
          const up = (t * 2.4 + tongue * 0.31) % 1;
          const size = 0.75 * (1 - up);
          lights.glow([x + 0.12 * sin(t * 9 + tongue * 3), 0.9 + up * 1.7, 1.2], size, [1, 0.5 - 0.3 * up, 0.12], 0.55);
        }
      }
      r.draw(p.crowdA, M4.translate(0, 0.16 * Math.abs(sin(PI * beat)), -0.3), { rim: 0.5 });
      // The cosine puts this crowd half a beat behind the other, so one is up while the other is
      // down.
      r.draw(p.crowdB, M4.translate(0.5, 0.16 * Math.abs(cos(PI * beat)), 1), { rim: 0.5 });
      // "Wash your hands": soap bubbles over everybody.
      const soap = rise(t, soapFrom + 13.7, soapFrom + 15);
      if (soap > 0) {
        // Drawn last because the bubbles are translucent and need the scene behind them. Their
        // size grows with soap, so they swell in over 1.3 seconds. Five speeds and four sizes keep
        // the loop from showing.
        for (let bubble = 0; bubble < 42; bubble++) {
          const up = (t * (0.1 + (bubble % 5) * 0.02) + bubble * 0.137) % 1;
          const size = (0.05 + (bubble % 4) * 0.035) * soap;
          const at: V = [
            -4 + ((bubble * 67) % 80) / 10 + 0.3 * sin(t + bubble),
            0.6 + up * 4,
            -0.6 + ((bubble * 41) % 34) / 10,
          ];
          r.draw(p.ball, M4.chain(M4.translate(...at), M4.scale(size)), {
            blend: true,
            alpha: 0.34,
            tint: [0.8, 0.95, 1.2],
            spec: [1.6, 30],
            rim: 1.6,
          });
        }
      }
    },
  },
};

/**
 * Leaves 0 at 1.6 seconds before the end and reaches 1 at 0.3 before it. For an end of 126 that is
 * from 124.4 to 125.7, after the last bar of the song.
 */
export const fadeOut = (t: number, end: number): number => max(0, clamp((t - end + 1.6) / 1.3));
