import { Captions } from '#kits/films/captions.ts';
import { ease, FilmFrame, lerp, rise, within } from '#kits/films/frame.ts';
import { K } from '#kits/films/kit.ts';
import { Person } from '#kits/films/person/person.ts';
import { KeyedPicture } from '#kits/films/textures.ts';
import { ring } from '#kits/films/tracks.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import {
  buildCord,
  buildHand,
  buildMic,
  buildPrint,
  cablePoints,
  type HandGrip,
  LOOK,
  micFrame,
  printTex,
  singer,
} from './figure.ts';
import { drawer, mask } from './overlay.ts';
import { build, draw, FRONT, standeePlace } from './room.ts';
import { breaks, cableFloor, DURATION, manAt, micUpAt, noteAt, subtitles } from './script.ts';
import { cameraAt } from './shots.ts';
import { overlayAt, paidAt } from './stream.ts';

const light: Lighting = {
  sunDir: [-0.42, -0.72, -0.62],
  sunColor: [0.62, 0.55, 0.46],
  ambTop: [0.52, 0.5, 0.5],
  ambBottom: [0.4, 0.34, 0.3],
  points: [
    { pos: [-2.3, 1.75, -2.7], color: [1, 0.72, 0.42], fall: 0.5 },
    { pos: [-1.2, 1.7, -3], color: [0.55, 0.62, 0.72], fall: 0.5 },
    { pos: [0.2, 1.7, 2.6], color: [0.36, 0.34, 0.36], fall: 0.2 },
  ],
  clear: [0.3, 0.27, 0.24],
};

/** What does not stand firm enough for her. */
function moved(t: number): Record<string, Matrix> {
  const much = noteAt(t);
  const falls = ease((t - 98.5) / 0.5) ** 2;
  const settles = 0.06 * Math.abs(ring(t, 99, 2.5, 6));
  const standee = M4.chain(
    standeePlace,
    M4.rotX(-1.5 * falls + settles * (t > 99 ? 1 : 0)),
    M4.rotZ(0.02 * Math.sin(t * 50) * much),
  );
  const hat = clamp((t - 97.3) / 0.9);
  const drops = clamp((t - 103.6) / 0.35) ** 2;
  const shake = 0.012 * much;
  const sinks = ease((t - breaks) / 0.16);
  const bed = M4.chain(
    M4.translate(0, -0.26 * sinks, 0),
    M4.translate(-1.84, 0.1, -1.8),
    M4.rotZ(0.035 * sinks + 0.02 * ring(t, breaks + 0.16, 3, 7) * (sinks > 0.9 ? 1 : 0)),
    M4.translate(1.84, -0.1, 1.8),
  );
  return {
    standee,
    standeeFront: standee,
    hat: M4.chain(
      M4.translate(lerp(1.02, 0.35, hat), 1.12 + 1.1 * hat * (1 - hat) * 2 - 1.09 * hat * hat, lerp(-1.05, 0.25, hat)),
      M4.rotY(0.5 + 9 * hat),
    ),
    tulle: M4.chain(M4.translate(0, 0, 0.05 * much + 0.06 * much * Math.sin(t * 5)), M4.rotX(0.0)),
    lamp: M4.chain(M4.translate(-2.5, 0, -2.9), M4.rotZ(shake * 2 * Math.sin(t * 31)), M4.translate(2.5, 0, 2.9)),
    picture: M4.chain(
      M4.translate(0, -1.3 * drops, 0),
      M4.translate(1.2, 1.6, FRONT),
      M4.rotZ(0.5 * within(t, 100, 120, 3) + 0.3 * drops),
      M4.translate(-1.2, -1.6, -FRONT),
    ),
    bed,
    blanket: bed,
  };
}

/** The cable hangs from the hand and goes on over the floor. */
function fillCable(b: Builder, points: readonly V[], plug: V): Builder {
  const last = points.at(-1)!;
  const loop = Array.from({ length: 9 }, (_, at) => {
    const k = (at + 1) / 9;
    return [
      lerp(last[0], plug[0], k) + 0.14 * Math.sin(k * Math.PI * 2),
      0.012,
      lerp(last[2], plug[2], k) + 0.1 * Math.sin(k * Math.PI * 3),
    ];
  });
  const line = [...points, ...loop];
  K.tube(
    b,
    line,
    line.map(() => 0.007),
    5,
    LOOK.cord,
  );
  return b;
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const captions = new Captions(frame);
    const { main } = frame;
    const man = new Person(r, singer);
    const room = build(r);
    const hands = Object.fromEntries(
      (['L', 'R'] as const).flatMap((side) =>
        (['open', 'fist', 'mic'] as const).map((grip) => [`${side} ${grip}`, r.build((b) => buildHand(b, side, grip))]),
      ),
    );
    const [mic, cord, print] = [buildMic, buildCord, buildPrint].map((fill) => r.build(fill));
    const printed = r.texture(256, printTex, { height: 160, clamp: true });
    const builder = new Builder();
    const plug: V = [0.86, 0.01, -0.85];
    const cable = r.mesh(
      fillCable(
        builder,
        [
          [0, 1, 0],
          [0, 0, 0],
        ],
        plug,
      ),
    );
    const overlay = new KeyedPicture(r, main.w, main.h, { mipmaps: false });
    return {
      warm() {},
      render(time) {
        const t = clamp(time, 0, DURATION);
        const { m, acting, hands: grips } = manAt(t);
        const { camera, index } = cameraAt(t, m.pts.head);
        const much = noteAt(t);
        const held = micFrame(m, { micUp: micUpAt(t) });
        r.mesh(fillCable(builder.clear(), cablePoints(held, cableFloor(t)), plug), cable);
        const flicker = 1 - 0.25 * much * (0.5 + 0.5 * Math.sin(t * 17));
        frame.clear();
        frame.begin(
          {
            ...light,
            points: light.points!.map((point, at) => ({
              ...point,
              color: V3.mul(point.color!, at === 0 ? flicker : 1),
            })),
          },
          { near: 0.06, far: 20, fx: { vignette: 0.22, grain: 0.03, time: t }, ...camera },
        );
        draw(r, room, t > 95 ? moved(t) : {});
        const act = (options?: DrawOptions) => {
          man.draw(m, acting, options);
          for (const side of ['L', 'R'] as const)
            r.draw(hands[`${side} ${grips[side] as HandGrip}`]!, m[`hand${side}`], { rim: 0.18, ...options });
        };
        const isOnBed = t > 94.9;
        throwShadows(
          r,
          floorAt(isOnBed ? 0.53 - 0.26 * rise(t, breaks, breaks + 0.15) : 0.012),
          { dir: light.sunDir! },
          act,
          0.3,
        );
        act();
        r.draw(cord!, m.chest);
        r.draw(print!, m.chest, { texture: printed, blend: true });
        r.draw(mic!, held.m, { spec: [0.3, 20] });
        r.draw(cable);
        frame.bloom({ strength: 0.5 * much });
        const polys = frame.polys;
        const { key, state } = overlayAt(t);
        frame.overlay(960, 540);
        frame.rect(0, 0, 960, 540, { texture: overlay.show(key, drawer(state)), blend: true });
        for (const [x, y, w, h] of mask(t)) frame.rect(x, y, w, h, { flat: [0.05, 0.045, 0.06, 1] });
        const pays = within(t, paidAt, 92.4, 0.25);
        if (pays > 0) {
          captions.begin();
          captions.title('ВЕРИ ПЛУНТИ', clamp((t - paidAt) / 0.35) * pays, 0.72, { size: 0.12, colour: '#f2e45a' });
          captions.text(
            'sosed_snizu: 1000 рублей',
            0.5,
            0.83,
            { size: 0.055, outline: '#1a1408', colour: '#fff' },
            { alpha: pays },
          );
        }
        return { polys, shot: { scene: 'bedroom', cam: String(index) }, fade: rise(t, 109.2, 109.9) };
      },
    };
  },
};
