/*
 * Stages the song in its hall: the set, the dancer with his shadow, and one camera per stretch of
 * time. create builds meshes and textures once; render then draws a frame from the time it is
 * given and keeps nothing of its own from the frame before. For each frame manAt gives the solved
 * body and the table of shots a camera, which may follow pathAt or the head of that body. The hall
 * is drawn first and blended layers go over what they lie on.
 */
import { aimCamera, frameHead, handHeld, inHand, type Placed } from '#kits/films/cameras.ts';
import { FilmFrame, lerp, rise } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import type { V } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { buildBack, buildTeeLogo, dancer, texLogo } from './figure.ts';
import {
  buildLadder,
  buildNotice,
  buildSign,
  buildTools,
  buildWallsAndForeground,
  texCurtain,
  texFloor,
  texName,
  texNotice,
} from './hall.ts';
import { DURATION, manAt, pathAt, subtitles } from './script.ts';

const light: Lighting = {
  sunDir: [-0.35, -0.85, -0.5],
  sunColor: [0.62, 0.6, 0.56],
  ambTop: [0.55, 0.55, 0.57],
  ambBottom: [0.38, 0.34, 0.3],
  points: [
    { pos: [0, 3, 1.2], color: [0.3, 0.3, 0.32], fall: 0.12 },
    { pos: [1.5, 2.9, -1.6], color: [0.4, 0.36, 0.28], fall: 0.3 },
  ],
  clear: [0.12, 0.11, 0.1],
};

interface Seen {
  t: number;
  u: number;
  head: V;
}
/** Somebody holds the camera who has seen this dance before. */
const beside =
  (far: number, high: number, up = 0.06) =>
  ({ t }: Seen) => {
    // The camera goes by where he was a quarter of a second ago, so it trails him a little, and it
    // covers only 0.92 of his way sideways.
    const [x, z] = pathAt(t - 0.25).pos;
    const at: V = [x, 1.02, z];
    return inHand(aimCamera([x * 0.92 + 0.1, high, z + far], at, 0, up, 0, 38, 16 / 9), t, 0.8);
  };
const feet = ({ t }: Seen) => {
  const [x, z] = pathAt(t - 0.1).pos;
  return handHeld([x + 0.5, 0.34, z + 2.0], [x, 0.34, z], 40, t, 0.7);
};
const face =
  (f: number, az: number) =>
  ({ head, t }: Seen) =>
    frameHead(head, { f, az, el: 0.02, y: 0.42, fov: 34, shake: 0.008, seed: 2 }, t);

/**
 * Sorted by start, since render takes the last shot that has begun, and each lasts until the next
 * one starts. The first has to start at 0.
 */
const shots: readonly (readonly [from: number, camera: (seen: Seen) => Placed])[] = [
  // He comes out from behind the pillar, which is in the way of everybody who films here.
  [
    0,
    ({ t }) => {
      const x = pathAt(t - 0.15).pos[0];
      return handHeld([-0.85 + 0.06 * t, 1.35, 3.7], [x * 0.8 - 0.25, 1.08, -0.8], 38, t, 1.2);
    },
  ],
  [4, beside(3.35, 1.35)],
  [8, face(0.34, 0.1)],
  [10, beside(3.5, 0.8)],
  [14, beside(3.15, 1.4)],
  [18, feet],
  [20, beside(3.35, 1.2)],
  [24, beside(3.2, 1.4)],
  [
    26,
    ({ head, t, u }) => frameHead(head, { f: 0.24 + 0.26 * u * u, az: 0, y: 0.42, fov: 34, shake: 0.006, seed: 2 }, t),
  ],
  [28, beside(3.7, 0.7)],
  [31, feet],
  [32.5, beside(3, 1.4)],
  [
    34,
    ({ t }) =>
      handHeld(
        [1.0, 1.5, lerp(2.9, 1.3, rise(t, 34, 36.8))],
        [lerp(0.7, 1.75, rise(t, 34, 36.4)), 1.12, -1.6],
        42,
        t,
        0.8,
      ),
  ],
  [36.9, ({ t, u }) => handHeld([1.75, 1.42, 0.5 - 0.35 * u], [1.98, 1.28, -2.4], 38, t, 0.5)],
  [39.5, ({ t }) => handHeld([1.45, 1.45, 2.7], [1.35, 0.9, -1.0], 43, t, 0.8)],
  [42, ({ t, u }) => handHeld([1.05, 1.5, 2.0 - 0.5 * u], [lerp(1.0, 0.45, u), 1.12, -1.1], 36, t, 0.6)],
];

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const man = new Person(r, dancer);
    // Names and builders are matched by position, so both lists must keep the same order.
    const [walls, ladder, tools, sign, notice, logo, back] = [
      buildWallsAndForeground,
      buildLadder,
      buildTools,
      buildSign,
      buildNotice,
      buildTeeLogo,
      buildBack,
    ].map((fill) => r.build(fill));
    // The picture runs to 3 across, so it lies three times side by side; its texture must
    // therefore not be clamped.
    const floor = r.build((b) =>
      b.quad([-5.5, 0, 2.8], [7.2, 0, 2.8], [7.2, 0, -2.6], [-5.5, 0, -2.6], 0xffffff, [
        [0, 0],
        [3, 0],
        [3, 1],
        [0, 1],
      ]),
    );
    const curtain = r.build((b) =>
      b.quad([-5.45, 0, 2.6], [-5.45, 0, -2.55], [-5.45, 3.45, -2.55], [-5.45, 3.45, 2.6], 0xffffff, [
        [0, 0],
        [2, 0],
        [2, 1],
        [0, 1],
      ]),
    );
    // The same cloth as the curtain: half a picture over 1.3 here and two over 5.15 there give
    // folds of nearly the same width.
    const drape = r.build((b) => {
      for (const [from, to] of [
        [-5.4, -4.1],
        [4.4, 5.7],
      ] as const)
        b.quad([from, 0, -2.46], [to, 0, -2.46], [to, 3.42, -2.46], [from, 3.42, -2.46], 0xffffff, [
          [0, 0],
          [0.5, 0],
          [0.5, 1],
          [0, 1],
        ]);
    });
    const clamped = { clamp: true } as const;
    // The clamped ones cover their mesh once. 320 by 110 has nearly the shape of the sign, 0.5 by
    // 0.17, and 320 by 196 that of the notice.
    const T = {
      floor: r.texture(512, texFloor),
      curtain: r.texture(256, texCurtain),
      name: r.texture(320, texName(), { height: 110, ...clamped }),
      print: r.texture(320, texName(true), { height: 110, ...clamped }),
      notice: r.texture(320, texNotice, { height: 196, ...clamped }),
      logo: r.texture(256, texLogo, clamped),
    };
    return {
      warm() {},
      render(time) {
        const t = clamp(time, 0, DURATION);
        const { m, acting } = manAt(t);
        const index = Math.max(
          0,
          shots.findLastIndex(([from]) => from <= t),
        );
        const [from, camera] = shots[index]!;
        // How much of the shot has passed, from 0 to 1; the last one ends with the film. In the
        // shot from 26 to 28, time 27 gives 0.5, and so an f of 0.24 + 0.26 × 0.25 = 0.305.
        const u = clamp((t - from) / ((shots[index + 1]?.[0] ?? DURATION) - from));
        frame.clear();
        frame.begin(light, {
          near: 0.08,
          far: 24,
          fx: { vignette: 0.24, grain: 0.035, time: t },
          ...camera({ t, u, head: m.pts.head }),
        });
        r.draw(floor, null, { texture: T.floor, spec: [0.12, 24] });
        r.draw(walls!);
        r.draw(curtain, null, { texture: T.curtain });
        r.draw(drape, null, { texture: T.curtain });
        r.draw(tools!);
        r.draw(ladder!);
        r.draw(notice!, null, { texture: T.notice });
        r.draw(sign!, null, { texture: T.name, blend: true });
        const act = (options?: DrawOptions) => man.draw(m, acting, options);
        // The same pose is drawn twice, first as a shadow. Its plane is 0.004 above the floor,
        // since two surfaces at one height would flicker.
        throwShadows(r, floorAt(0.004), { dir: light.sunDir! }, act, 0.3);
        act();
        // It takes the matrix of the chest, so the print moves with the body, and it is blended,
        // so the shirt must be drawn before it.
        r.draw(logo!, m.chest, { texture: T.logo, blend: true });
        // He has leaned on somebody’s name.
        if (t > 36.8) r.draw(back!, m.chest, { texture: T.print, blend: true });
        return {
          polys: frame.polys,
          shot: { scene: 'hall', cam: String(index) },
          fade: rise(t, 44.5, 44.95),
        };
      },
    };
  },
};
