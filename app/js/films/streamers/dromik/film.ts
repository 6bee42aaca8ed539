/*
 * Draws the film: a man in a cold room, with his breath, blanket, hoodie and a goose. create()
 * builds the lasting meshes and textures once, and render() asks stage() for the state at a given
 * time and draws the room, the body, what lies on it, and last the flat layers on top. The pose is
 * solved once for each frame, and body, shadow, icicles, blanket and breath all use that result.
 */
import { Captions } from '#kits/films/captions.ts';
import { ease, FilmFrame, rise, within } from '#kits/films/frame.ts';
import { soft } from '#kits/films/painters.ts';
import type { Solved } from '#kits/films/rig.ts';
import { linesOf } from '#kits/films/speech.ts';
import { Batches, TextureTable } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { Sprites } from '#lib/gpu/sprites.ts';
import { DromikBody, DromikCast } from '../kit/blogger/dromik.ts';
import * as room from '../kit/blogger/room.ts';
import { buildBlanket } from './blanket.ts';
import { Goose } from './goose.ts';
import { DURATION, speech, VOICE } from './lines.ts';
import { curtainFalls, gaugeTurn, type Stage, stage } from './script.ts';

/** A bulb that warms nobody, and an evening behind the window. */
const light: Lighting = {
  sunDir: [-0.25, -0.75, -0.6],
  sunColor: [0.4, 0.4, 0.42],
  ambTop: [0.34, 0.39, 0.54],
  ambBottom: [0.22, 0.24, 0.33],
  points: [
    { pos: [0.5, 2.3, 2.3], color: [0.66, 0.5, 0.32], fall: 0.55 },
    { pos: [-1.65, 1.7, 0.6], color: [0.14, 0.22, 0.42], fall: 1 },
  ],
  clear: [0.05, 0.06, 0.09],
};

/** Clouds before his mouth: what he says, one can see. */
function makeBreath(r: Renderer) {
  const sprites = new Sprites(r);
  const texture = r.texture(64, (pen, w) => soft(pen, w / 2, w / 2, w / 2, w / 2, '255,255,255', 1), { clamp: true });
  // Seconds between two puffs.
  const every = 0.13;
  return ({ t, camera, shot }: Stage, { head }: Solved) => {
    sprites.begin(camera);
    const mouth = M4.point(head, [0, -0.075, 0.17]);
    const way = M4.dir(head, [0, -0.05, 1]);
    const cold = 0.35 + 0.65 * rise(t, 30, 62);
    // Puffs are worked out anew from the time, so nothing is remembered between frames and jumping
    // in the film does no harm. At t = 10 the loop runs from puff 76, born at 9.88, back to puff
    // 66, born at 8.58; older ones have outlived their 1.5 s.
    for (let puff = Math.floor(t / every); puff * every > t - 1.5; puff--) {
      const born = puff * every;
      // Breath from before the cut would hang in the wrong place. Puffs only get older from here,
      // so the loop can end.
      if (born < shot.t) break;
      const life = (t - born) / 1.5;
      // The sixth power leaves short peaks with long pauses, one about every three seconds, so he
      // also breathes when he is silent.
      const sighs = 0.14 * Math.max(0, Math.sin(born * 2.1)) ** 6;
      const much = (VOICE(born) * 0.85 + sighs * 2.2) * cold;
      if (much < 0.01) continue;
      const away = V3.add(V3.mul(way, 0.3 * ease(life) + 0.02), [0.03 * Math.sin(puff * 2.4), 0.16 * life * life, 0]);
      // A puff reaches its full strength after an eighth of its life, about 0.19 s, and then thins
      // out while it grows.
      sprites.square(V3.add(mouth, away), 0.06 + 0.24 * life, {
        alpha: much * (1 - life) ** 1.4 * Math.min(1, life * 8),
        turn: puff,
      });
    }
    sprites.draw({ texture, blend: true, noFog: true, glows: true });
  };
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  // Everything made here is kept by the returned object for as long as it lives; only the blanket
  // is built again while the film runs.
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const captions = new Captions(frame);
    const T = new TextureTable(r, room.surfaces);
    const him = new DromikBody(r);
    const goose = new Goose(r);
    const breathe = makeBreath(r);
    const set = new Batches();
    room.buildRoom((key) => set.on(key));
    // The heap number in the props is an index into this list, so it must be from 0 to 7.
    const heaps: Mesh[] = Array.from({ length: 8 }, (_, size) => r.build((b) => room.buildLaundry(b, size)));
    // The names on the left and the builders below must stay in the same order; the cast hides a
    // mix-up from the compiler.
    const [curtain, rug, bottle, gauge, gaugeBack, column] = [
      room.buildCurtain,
      room.buildRug,
      room.buildBottle,
      room.buildGauge,
      room.buildGaugeBack,
      room.buildColumn,
    ].map((fill) => r.build(fill)) as [Mesh, Mesh, Mesh, Mesh, Mesh, Mesh];
    // Seven icicles in the space of the head, set back towards the sides in a curve. They are
    // drawn with the matrix of the head and so move with it.
    const icicles = r.build((b) => {
      for (let at = -3; at <= 3; at++)
        b.at(at * 0.024, -0.145 - 0.012 * Math.cos(at), 0.128 - 0.004 * at * at, () =>
          b.prism(6, 0, 0, -0.045 - 0.012 * ((at * at) % 3), 0.007, 0.007, 0.01, [0.8, 0.92, 1, 0.3]),
        );
    });
    const cloth = new Builder();
    let blanket: Mesh | undefined;
    const fog = r.texture(
      256,
      (pen, w, h) => {
        for (const [x, y, size] of [
          [0.5, 0.6, 0.5],
          [0.35, 0.5, 0.35],
          [0.68, 0.55, 0.36],
          [0.5, 0.35, 0.3],
        ] as const)
          soft(pen, w * x, h * y, w * size, h * size, '214,224,236', 0.75);
      },
      { clamp: true },
    );

    const drawThings = ({ t, props }: Stage) => {
      const { heap = 5, curtains = 0, rug: hasRug, degrees, goose: state } = props;
      set.draw(r, T);
      r.draw(heaps[heap]!, null, { texture: T.get('clothes') });
      for (let half = 0; half < curtains; half++) {
        // Only the first curtain falls. Half way it has moved 0.15 to the side, sunk by 0.475 and
        // turned by 0.45; once it is down it is no longer drawn.
        const falls = half === 0 ? ease((t - curtainFalls[0]) / (curtainFalls[1] - curtainFalls[0])) : 0;
        const x = half ? -1.05 : -2.2;
        const place = M4.chain(
          M4.translate(x + 0.3 * falls, 2.36 - 1.9 * falls * falls, 0.1 + 0.2 * falls),
          M4.rotZ(0.9 * falls),
        );
        if (falls < 1) r.draw(curtain, place, { texture: T.get('curtain') });
      }
      if (hasRug) r.draw(rug, M4.translate(0.1, 0, 1.85), { texture: T.get('rug') });
      for (const [x, z, lies] of [
        [-1.2, 1.35, 0],
        [-1.36, 1.42, 0],
        [0.95, 1.25, 1],
      ] as const)
        r.draw(bottle, M4.chain(M4.translate(x, lies ? 0.045 : 0, z), M4.rotY(x * 9), M4.rotZ(lies * 1.57)), {
          spec: [0.4, 24],
        });
      // Back, scale and column share this matrix, so the gauge turns as one piece.
      const turned = M4.chain(M4.translate(...room.GAUGE), M4.rotZ(t < 42.2 ? 0 : gaugeTurn(t)));
      r.draw(gaugeBack, turned);
      r.draw(gauge, turned, { texture: T.get('scale') });
      const { from, length } = room.columnOf(degrees ?? 4);
      // Only the height is stretched, and the column is then moved to its lower end inside the
      // turned gauge.
      r.draw(column, M4.chain(turned, M4.translate(0, from, 0.016), M4.scale(1, length, 1)));
      if (state) goose.draw(state(t));
    };

    return {
      // Yields the finished share after each texture, so that the caller can show progress and
      // spread the work; the last value is 1.
      *warm() {
        const keys = Object.keys(room.surfaces);
        for (const [at, key] of keys.entries()) {
          T.get(key);
          yield (at + 1) / keys.length;
        }
      },
      render(time) {
        const st = stage(time);
        const { t, pose, acting, camera, hoodie, blanket: cover, shot } = st;
        frame.clear();
        // The camera is spread after near and far and may replace them, but not the effects, which
        // come later.
        frame.begin(light, { near: 0.05, far: 20, ...camera, fx: { vignette: 0.28, grain: 0.035, time: t } });
        drawThings(st);
        const m = DromikCast.solve(pose);
        // Called once for the shadow and once for the body itself, so both have the same pose.
        const act = (options?: DrawOptions) => him.draw(m, pose, acting, options);
        // While he is up, before 12.8 and from 17.4 to 42.2, his shadow falls on the floor along
        // the light. Otherwise it falls straight down on the bed, a little above its surface.
        const isUp = t < 12.8 || (t >= 17.4 && t < 42.2) || (t >= 26.6 && t < 42.2);
        throwShadows(r, floorAt(isUp ? 0.016 : room.TOP + 0.004), { dir: isUp ? light.sunDir! : [0, -1, 0] }, act, 0.3);
        act();
        if (t > 61.4 && t < 76.77) r.draw(icicles, m.head, { spec: [0.5, 30] });
        if (hoodie)
          r.draw(him.heap, M4.chain(M4.translate(...hoodie.p), M4.rotY(hoodie.ry), M4.rotZ(hoodie.rz)), { rim: 0.15 });
        if (cover) {
          buildBlanket(cloth.clear(), cover, m, t);
          // The first frame with a blanket makes the mesh; later ones hand it back to be filled
          // again.
          blanket = blanket ? r.mesh(cloth, blanket) : r.mesh(cloth);
          r.draw(blanket, null, { texture: T.get('blanket'), rim: 0.1 });
        }
        // While a thrown blanket reaches beyond x = -0.8, no breath is drawn.
        const isCovered = cover?.mode === 'throw' && cover.x0 < -0.8;
        if (!isCovered) breathe(st, m);
        const polys = frame.polys;
        if (t < 4.9) {
          // He is so near that the lens mists over; a sleeve helps.
          const mist = rise(t, 0.5, 1.9) * (1 - rise(t, 2.9, 3.3)) * 0.95;
          frame.overlay(16, 9);
          frame.rect(-2, -1, 20, 11, { texture: fog, blend: true, alpha: mist });
          // From 2.62 s the sleeve takes 0.75 s. It is 13 wide and goes from -14 to 18 across a
          // picture 16 wide, so it starts and ends out of sight, and the mist fades from 2.9 s,
          // behind it.
          const wipes = (t - 2.62) / 0.75;
          if (wipes > 0 && wipes < 1)
            frame.rect(-14 + 32 * wipes, -3 + 2 * Math.sin(wipes * 9), 13, 14, { flat: [0.2, 0.235, 0.3, 1] });
        }
        captions.begin();
        const title = within(t, 5.3, 8.6, 0.3);
        if (title > 0)
          captions.strip(['Дромик', 'Dromik'], ['не мёрзнет с 1971 года', 'has not been cold since 1971'], title, {
            colour: '#3a8ad8',
          });
        return { polys, shot: { scene: 'room', cam: String(shot.index) }, fade: st.fade };
      },
    };
  },
};
