/*
 * The night meadow is built here, with the radio on its crate and everything that happens in the
 * sky above. buildNight lays down land, willows and stars; draw sets moon, streaks, poster and
 * radio over them, and glow adds lights, smoke and sparkles last. Nothing is remembered between
 * moments: stageOf says what is present and how strongly, and puffs and sparkles find their places
 * from t and hash. The radio's parts share one matrix, while the debris is built in the meadow's
 * own coordinates and needs none.
 */
import { rise } from '#kits/films/frame.ts';
import type { Batches } from '#kits/films/textures.ts';
import { grass } from '#kits/films/things/nature.ts';
import { hills, sky, stars } from '#kits/films/things/sky.ts';
import { hash } from '#kits/films/tracks.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { rand } from '#lib/gpu/chance.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { DrawOptions } from '#lib/gpu/renderer.ts';
import { heightField } from '#lib/gpu/shapes.ts';
import type { CastTools } from '../../kit/cast/stage.ts';
import { GIRL_STAND, onRadio, RADIO } from '../people.ts';
import { bob, energyAt, pointerAt } from '../shots.ts';
import type { Puff, Stage } from '../world.ts';

import { type Place, radio, type Screens, stageOf, WINDOW } from './pieces.ts';

const { sin, cos, PI } = Math;

function buildNight(room: Batches): void {
  const b = room.on('');
  // The last factor levels the ground around (0, 1), where the scene plays: six units away the
  // waves have half their height, from twelve on all of it.
  heightField(
    b,
    [-32, -40, 32, 9],
    (x, z) => -0.02 + 0.1 * sin(0.31 * x + 1) * sin(0.23 * z) * Math.min(1, Math.hypot(x, z - 1) / 12),
    {
      columns: 30,
      rows: 26,
      colour: (x, z) => [0.12 + 0.02 * sin(x * 1.7 + z), 0.2 + 0.03 * sin(x + z * 1.3), 0.17, 0],
    },
  );
  grass(b, -6, -8, 6, 2.2, 1500, 0x3a6a4a, 4);
  grass(b, -14, -22, 14, -8, 700, 0x2c5440, 5);
  // A crate, as they are left at the edge of every field.
  b.push(M4.translate(RADIO.x, 0, RADIO.z), M4.rotY(RADIO.ry));
  for (const y of [0.035, 0.1, 0.165]) b.at(0, y, 0, () => b.box(0.62, 0.055, 0.34, 0x7a5a38));
  for (const x of [-0.28, 0.28]) b.at(x, 0.1, 0, () => b.box(0.04, 0.19, 0.35, 0x5c4228));
  b.pop();
  // Willows that have heard everything.
  const g = rand(12);
  for (let at = 0; at < 11; at++) {
    const [x, z, size] = [(at - 5) * 5.5 + 3 * g(), -24 - 9 * g(), 1.5 + 1.6 * g()];
    // The middle stays open for the moon. A willow passed over has used three draws instead of
    // fifteen, so another limit here would also change the willows that follow.
    if (Math.abs(x) < 4) continue;
    // The origin is the top of the trunk, which reaches down by size to the ground; the crown
    // gathers around it.
    b.at(x, size, z, () => {
      b.prism(6, 0.2, 0.2, -size, 0.12, 0.12, 0, 0x1a2420);
      for (let ball = 0; ball < 4; ball++)
        b.at((g() - 0.5) * size, size * 0.4 * g(), (g() - 0.5) * size, () =>
          b.ellipsoid(size * 0.7, size * 0.62, size * 0.6, 9, 6, [0.06, 0.12, 0.12, 0]),
        );
    });
  }
  hills(b, 6, 0x1c3440, 70, 5);
  const far = room.on('far');
  sky(
    far,
    [
      [-0.1, 0x1c3050],
      [0.02, 0x35598a],
      [0.14, 0x28457a],
      [0.4, 0x152556],
      [1, 0x0a1132],
    ],
    200,
  );
  stars(far, 5, 420, 190);
}
export const nightThings = {
  radio,
  debris(b: Builder) {
    const g = rand(31);
    for (let at = 0; at < 22; at++) {
      // Places are counted from RADIO, so draw passes no matrix. Pieces nearer than 0.3 are lifted
      // to 0.24, which puts them on the crate instead of inside it.
      const [angle, far] = [2 * PI * g(), 0.12 + 0.75 * g()];
      b.push(
        M4.translate(RADIO.x + far * cos(angle), 0.04 + (far < 0.3 ? 0.2 : 0), RADIO.z + far * sin(angle) * 0.7),
        M4.rotY(6 * g()),
        M4.rotZ(0.5 * (g() - 0.5)),
      );
      const colour = [0x8a4e28, 0xd8c49a, 0x5a3018, 0x46523c, 0xc8ccd4][at % 5]!;
      b.box(0.06 + 0.16 * g(), 0.02, 0.04 + 0.08 * g(), colour).pop();
    }
    for (const [x, z] of [
      [0.02, 0.42],
      [-0.62, 0.3],
    ] as const)
      b.at(x, 0.03, z, () => b.ellipsoid(0.034, 0.03, 0.034, 12, 6, 0xf2f0e8));
  },
  /** A picture in the sky has no edges. */
  ghost(b: Builder) {
    // Light is full from 0.2 to 0.8 and falls to nothing at both edges; k = 0.1 gives 0.5 ** 1.3,
    // about 0.41. The picture is drawn additively, so black adds nothing and no border shows.
    const soft = (k: number) => Math.min(1, Math.max(0, Math.min(k, 1 - k) * 5)) ** 1.3;
    b.grid(20, 14, (u, v) => {
      const light = soft(u) * soft(v);
      return b.vertex([u - 0.5, v - 0.5, 0], [0, 0, 1], [light, light, light, 1], u, v);
    });
  },
  streak(b: Builder) {
    b.grid(12, 2, (u, v) => {
      const thick = 0.5 * sin(PI * u);
      return b.vertex([(u - 0.5) * 2, (v - 0.5) * thick, 0], [0, 0, 1], [0.5, 0.6, 0.86, 1]);
    });
  },
};

const MOON: V = [0, 6.9, -28];
/**
 * The plate keeps facing +z, unlike those from lights.facing. A negative w mirrors its picture.
 */
const plateAt = (at: readonly number[], w: number, h = w): Matrix =>
  M4.chain(M4.translate(at[0]!, at[1]!, at[2]!), M4.scale(w, h, 1));

function drawPoster({ draw }: CastTools, { poster }: Screens, stage: Stage): void {
  // A stage without a poster yields an undefined alpha and leaves here, as does the front mode,
  // which has no place in the sky.
  const { mode, alpha } = stage.poster ?? {};
  if (!alpha || alpha <= 0.001 || mode === 'front') return;
  // Each entry is an x and a sign for the width. Modes other than left and right show both
  // pictures, the right one mirrored to match the left.
  const places =
    mode === 'left'
      ? [[-6.2, 1]]
      : mode === 'right'
        ? [[5.6, -1]]
        : [
            [-5.6, 1],
            [5.2, -1],
          ];
  for (const [x, s] of places)
    draw('ghost', plateAt([x!, 4.4, -22], 16.5 * s!, 9.3), {
      texture: poster,
      additive: true,
      glows: true,
      noFog: true,
      alpha: alpha * 0.95,
    });
}

export function drawPuffs({ r, T, lights }: CastTools, t: number, puffs: readonly Puff[]): void {
  for (const { t0, at, size, drift, life, n } of puffs) {
    const age = t - t0;
    const k = age / life;
    if (age < 0 || k > 1) continue;
    // A puff swells from 0.45 to 1.05 of its size in the first two thirds of its life. It appears
    // within 0.12, and begins to fade at 55 percent.
    const grows = (0.45 + 0.6 * rise(k * 1.5, 0, 1)) * size;
    const alpha = 0.75 * (1 - rise(k, 0.55, 1)) * rise(age, 0, 0.12);
    for (let i = 0; i < n; i++) {
      // The hashes depend on i alone, so a plate keeps its direction from one moment to the next
      // and the cloud does not boil.
      const [angle, far] = [2 * PI * hash(i, 4), 0.3 + 0.6 * hash(i, 6)];
      const place = V3.add(at, [
        cos(angle) * far * 0.35 * size + drift[0] * age,
        sin(angle) * far * 0.25 * size + drift[1] * age,
        0.05 * i,
      ]);
      r.draw(lights.plate, lights.facing(place, grows * (0.7 + 0.6 * hash(i, 9))), {
        texture: T.get('smoke'),
        additive: true,
        glows: true,
        noFog: true,
        tint: [1, 0.88, 0.6],
        alpha: alpha * 0.26,
      });
    }
  }
}
function drawSparkles({ r, T, lights }: CastTools, t: number, much: number): void {
  if (much <= 0) return;
  for (let i = 0; i < 70; i++) {
    const speed = 0.35 + 0.4 * hash(i, 2);
    // The remainder sends each sparkle back to the top, 2.6, after it has sunk to -0.1. At the
    // slowest, 0.22 * 0.35 = 0.077 of the way per unit of t, one fall takes about 13.
    const phase = (hash(i, 1) + 0.22 * speed * t) % 1;
    const w = 0.5 + 0.5 * sin(t * (6 + 6 * hash(i, 7)) + i);
    const at = [
      GIRL_STAND.x + 3.2 * (hash(i, 3) - 0.5) + 0.05 * sin(t + i),
      2.6 - 2.7 * phase,
      GIRL_STAND.z - 0.5 + 2.2 * (hash(i, 5) - 0.5),
    ];
    r.draw(lights.plate, lights.facing(at, (0.025 + 0.035 * w) * (i % 4 ? 1 : 2.4)), {
      texture: i % 4 ? lights.spot : T.get('spark'),
      additive: true,
      glows: true,
      noFog: true,
      alpha: 0.9 * w * much,
      tint: i % 3 ? [0.85, 0.92, 1] : [1, 0.9, 0.7],
    });
  }
}

export const night = (screens: Screens): Place => ({
  build: buildNight,
  surface: (key) => (key === 'far' ? { texture: null, glows: true, noFog: true } : {}),
  light(now) {
    const { girlLight: g, dim, glow: flare, lamp, radio: isOn, moon } = stageOf(now);
    const k = (0.35 + 0.65 * moon) * (1 - 0.7 * dim);
    // While the radio plays, the light beats between 0.85 and 1 and a flare adds up to 1.6 for
    // each unit of glow. Otherwise only the lamp counts, and the colour below turns from amber to
    // blue.
    const warm = isOn ? 0.85 + 0.15 * bob(now.t) + 1.6 * flare : 0.36 * lamp;
    return {
      sunDir: V3.norm([-0.28, -0.62, -0.6]),
      sunColor: V3.mul([0.38, 0.45, 0.62], k * (0.4 + 0.6 * g)),
      ambTop: V3.mul([0.34, 0.42, 0.62], k * (0.55 + 0.45 * g)),
      ambBottom: V3.mul([0.2, 0.22, 0.3], k * (0.55 + 0.45 * g)),
      fogColor: [0.13, 0.21, 0.36],
      clear: [0.1, 0.16, 0.3],
      fogNear: 10,
      fogFar: 75,
      points: [
        {
          pos: onRadio(0.05, 0.5, 1.05),
          color: isOn ? [0.5 * warm * g, 0.34 * warm * g, 0.15 * warm * g] : [0.5 * warm, 0.6 * warm, 0.95 * warm],
          fall: 1.6,
        },
      ],
    };
  },
  draw(now, tools) {
    const { t } = now;
    const stage = stageOf(now);
    const { r, T, lights, draw } = tools;
    const size = 5.6 * stage.moonGrow;
    const tone = stage.moon * (1 - 0.75 * stage.dim);
    r.draw(lights.plate, plateAt(MOON, size), {
      texture: T.get('moon'),
      blend: true,
      glows: true,
      noFog: true,
      alpha: stage.moon,
      tint: [0.82 * tone, 0.8 * tone, 0.74 * tone],
    });
    lights.glow([MOON[0], MOON[1], MOON[2] - 0.2], size * 2.3, [0.6, 0.7, 1], 0.22 * tone);
    for (let at = 0; at < 7; at++) {
      // The drift grows to 0.25 * 30 = 7.5 and then starts again. At z = -27.2 the streaks pass
      // before the moon, which is why they are drawn after it.
      const x = -9 + at * 3.2 + 0.25 * ((t * (0.4 + 0.2 * hash(at, 2))) % 30);
      draw(
        'streak',
        M4.chain(M4.translate(x, 4.7 + 3.4 * hash(at, 1), -27.2), M4.scale(2.4 + 2 * hash(at, 3), 0.32, 1)),
        {
          blend: true,
          glows: true,
          noFog: true,
          alpha: 0.26 * stage.streaks * (1 - 0.6 * stage.dim),
        },
      );
    }
    drawPoster(tools, screens, stage);
    if (stage.debris) draw('debris', null);
    // Whatever follows is fastened to the radio, so anything independent of it belongs above this
    // return.
    if (!stage.radio) return;
    // It hops a little on each beat, as small radios do when they are loud.
    const hop = 0.012 * energyAt(t) * bob(t);
    // Dial, pointer and plaster all start from this matrix and hop along. Their depths, 0.16,
    // 0.163 and 0.205, keep each one in front of the last.
    const place = M4.chain(M4.translate(RADIO.x, RADIO.y + hop, RADIO.z), M4.rotY(RADIO.ry));
    draw('radio', place, { spec: [0.25, 20] });
    const { x, y, w, h } = WINDOW;
    const dial: DrawOptions = { glows: true, noFog: true };
    if (stage.dial)
      r.draw(lights.plate, M4.chain(place, M4.translate(x, y, 0.16), M4.scale(w, h, 1)), {
        ...dial,
        texture: screens.feed('dial'),
      });
    else
      r.draw(lights.plate, M4.chain(place, M4.translate(x, y, 0.16), M4.rotZ(PI / 2), M4.scale(h, w, 1)), {
        ...dial,
        texture: T.get('dial'),
      });
    // A reading of 0.5 puts the pointer in the middle of the window, 0 at its lower edge and 1 at
    // its upper.
    const pointer = M4.translate(x, y + h * (pointerAt(now.t) - 0.5), 0.163);
    r.draw(lights.plate, M4.chain(place, pointer, M4.scale(w * 1.04, 0.012, 1)), {
      ...dial,
      flat: [0.86, 0.1, 0.08, 1],
    });
    if (stage.plaster > 0)
      r.draw(lights.plate, M4.chain(place, M4.translate(0.2, 0.125, 0.205), M4.rotZ(0.14), M4.scale(0.25, 0.075, 1)), {
        texture: T.get('plaster'),
        blend: true,
      });
  },
  glow(now, tools) {
    const stage = stageOf(now);
    const { lights } = tools;
    if (stage.radio)
      lights.glow(
        onRadio(WINDOW.x, WINDOW.y, 0.2),
        0.5 + 0.9 * stage.glow,
        [1, 0.74, 0.34],
        (0.22 + 0.1 * bob(now.t)) * stage.girlLight + 0.6 * stage.glow,
      );
    else if (stage.glow > 0) lights.glow([RADIO.x, 0.5, RADIO.z], 3.4, [1, 0.9, 0.7], stage.glow);
    const silver = now.world.cast.find(({ id }) => id === 'silver');
    if (silver) lights.glow(silver.hips!, 2.6, [0.6, 0.74, 1], 0.22 * stage.lamp);
    drawPuffs(tools, now.t, stage.puffs);
    drawSparkles(tools, now.t, stage.sparkle);
  },
  shadows: () => [[floorAt(0), 0.4]],
  bloom: 0.55,
});
