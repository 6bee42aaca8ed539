import { feelingAt } from '#kits/films/acting/actor.ts';
import { FilmFrame, rise, within } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import { mouthOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import { cushion, rod, turned } from '#kits/films/things/build.ts';
import { handset, telephone } from '#kits/films/things/household.ts';
import { bus } from '#kits/films/things/vehicles.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting, Mesh } from '#lib/gpu/renderer.ts';
import { draw, makeCast, type PartSets, solve } from './cast.ts';
import { DURATION, STRIP, speech, subtitles } from './lines.ts';
import {
  ARRIVES,
  belvikPose,
  busAt,
  crowd,
  drives,
  gavroPose,
  isThere,
  LEAVES,
  lampAt,
  looks,
  mavettePose,
  type Passenger,
  PHONE_AT,
  passedAt,
  passengers,
  shotAt,
  steerAt,
  TAKES,
  teaAt,
  WHEEL_AT,
  WHEEL_TILT,
  warmth,
} from './script.ts';
import { build, buildPhoneBody, buildPhoneScreen, type World } from './world.ts';

const depotLight: Lighting = {
  sunDir: [-0.25, -0.8, -0.55],
  sunColor: [0.62, 0.58, 0.48],
  ambTop: [0.62, 0.62, 0.58],
  ambBottom: [0.44, 0.4, 0.36],
  points: [
    { pos: [-1.6, 2.7, 0.2], color: [0.5, 0.48, 0.38] },
    { pos: [1.4, 2.7, 0.2], color: [0.5, 0.48, 0.38] },
  ],
  fogColor: [0.6, 0.5, 0.5],
  fogNear: 30,
  fogFar: 90,
  clear: [0.2, 0.22, 0.3],
};

/** Night, with whatever shines: the thing on his bed, and at last two headlights. */
function bedroomLight(t: number): Lighting {
  const rings = t < TAKES ? 0.55 + 0.45 * Math.sin(t * 9) : 0.35;
  const comes = rise(t, ARRIVES, ARRIVES + 0.8);
  const [place, strength] = lampAt(t);
  const dawn = 0.8 + 0.35 * rise(t, 10, 30);
  return {
    sunDir: [0.5, -0.55, -0.6],
    sunColor: [0.4 * dawn, 0.44 * dawn, 0.56 * dawn],
    ambTop: [0.44 * dawn, 0.5 * dawn, 0.68 * dawn],
    ambBottom: [0.3 * dawn, 0.3 * dawn, 0.42 * dawn],
    points: [
      {
        pos: [PHONE_AT[0] + 0.1, PHONE_AT[1] + 0.35, PHONE_AT[2] + 0.2],
        color: [0.5 * rings, 0.75 * rings, 1.1 * rings],
        radius: 2,
      },
      { pos: [-1.7 + 3.6 * place, 1.7, -0.1], color: [1.5 * strength, 1.1 * strength, 0.55 * strength] },
      { pos: [-1.1, 1.7, -1.2], color: [1.5 * comes, 1.3 * comes, 0.8 * comes] },
    ],
    fogColor: [0.2, 0.22, 0.35],
    fogNear: 30,
    fogFar: 80,
    clear: [0.12, 0.14, 0.24],
  };
}

/** A glass of tea in its holder. */
function tea(b: Builder): void {
  turned(
    b,
    [
      [0.034, 0],
      [0.036, 0.012],
      [0.036, 0.05],
    ],
    [0.78, 0.74, 0.66, -0.6],
    16,
  );
  turned(
    b,
    [
      [0.032, 0.03],
      [0.034, 0.1],
    ],
    [0.72, 0.34, 0.1, -0.5],
    16,
  );
  b.disc(0.033, 14, 0x8a3a12, 0.094);
  turned(
    b,
    [
      [0.034, 0.1],
      [0.035, 0.118],
    ],
    [0.86, 0.9, 0.92, -0.5],
    16,
  );
  rod(
    b,
    [
      [0.035, 0.045, 0],
      [0.062, 0.04, 0],
      [0.06, 0.015, 0],
      [0.035, 0.012, 0],
    ],
    0.005,
    [0.78, 0.74, 0.66, -0.6],
  );
  rod(
    b,
    [
      [0.01, 0.03, 0],
      [0.026, 0.17, 0.01],
    ],
    0.003,
    [0.85, 0.85, 0.88, -0.6],
  );
}
/** Heads behind the panes of a bus; nobody sits in front. */
function riders(b: Builder): void {
  for (const [at, colour] of [0xecc4a8, 0xe0b090, 0xf0c8a8, 0xd8a078].entries()) {
    const z = -2.6 + at * 1.25;
    b.at(1.2, 1.93, z, () => b.ellipsoid(0.03, 0.15, 0.13, 12, 9, colour));
    b.at(1.195, 2.04, z, () => b.ellipsoid(0.034, 0.1, 0.14, 12, 7, [0xb8b4b0, 0x5a4a3a, 0x2a2a30, 0xb8702c][at]!));
    b.at(1.195, 1.58, z, () => b.ellipsoid(0.03, 0.2, 0.24, 12, 8, [0x9a4a6a, 0x6a6a5a, 0x4a7a9a, 0xc8a040][at]!));
  }
}

const things = {
  tea,
  riders,
  phone: buildPhoneBody,
  screen: buildPhoneScreen,
  bus: (b: Builder) => bus(b, { colour: 0xd86a28 }),
  telephone: (b: Builder) => telephone(b, { colour: 0xb8282c, lying: false }),
  handset: (b: Builder) => handset(b, 0xb8282c),
  wheel: (b: Builder) => {
    b.at(0, -0.225, 0, () => cushion(b, 0.45, 0.45, 0.13, 0xe0a838, 0.85));
    // Three seams and a button: one sees it turn.
    for (const angle of [0, 2.1, -2.1]) {
      const [x, y] = [Math.sin(angle), Math.cos(angle)];
      for (const side of [-1, 1])
        rod(
          b,
          [
            [0, 0, side * 0.064],
            [x * 0.11, y * 0.11, side * 0.062],
            [x * 0.2, y * 0.2, side * 0.034],
          ],
          0.008,
          0xb8402c,
        );
    }
    for (const z of [-0.064, 0.064]) b.at(0, 0, z, () => b.ellipsoid(0.036, 0.036, 0.014, 12, 7, 0xc83a34));
  },
} as const;
type Thing = keyof typeof things;

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, { width: 640, height: 360 });
    const fx = new Effects(r);
    const meshes = {} as Record<Thing, Mesh>;
    const people = {} as Record<Passenger, Person>;
    let V: PartSets;
    let W: World;
    let isReady = false;

    function* prepare() {
      if (isReady) return;
      V = makeCast(r);
      yield;
      W = build(r);
      yield;
      for (const name of Object.keys(things) as Thing[]) meshes[name] = r.build(things[name]);
      for (const who of passengers) {
        people[who] = new Person(r, looks[who]);
        yield;
      }
      isReady = true;
      for (const t of [1, 12]) {
        show(t);
        yield;
      }
    }

    const put = (name: Thing, place: Matrix, options?: DrawOptions) => r.draw(meshes[name], place, options);
    const act = (
      who: 'belvik' | 'gavro' | 'mavette',
      pose: Parameters<typeof solve>[1],
      t: number,
      mood: object,
      options?: DrawOptions,
    ) => {
      const m = solve(who, pose);
      const voice = mouthOf(speech, who, t);
      draw(V, who, m, pose, { mood, ...(voice.open > 0 && voice) }, options);
      return m;
    };
    const drawCrowd = (t: number, options?: DrawOptions) => {
      if (!isThere(t)) return;
      const now = crowd.at(t);
      for (const who of passengers) {
        const acted = now[who];
        if (acted) people[who].draw(acted.m, acted.acting, options);
      }
    };

    function drawPhone(place: Matrix, t: number): void {
      const larger = M4.mul(place, M4.scale(1.35));
      put('phone', larger);
      put('screen', larger, {
        texture: W.T.get('phoneScreen'),
        glows: true,
        tint: t < TAKES ? [1, 1, 1] : [0.7, 0.7, 0.7],
      });
    }

    function drawBedroom(t: number): void {
      W.bedroom.draw(r, W.T, null, (key) => (key === 'sky' ? { glows: true, uvScroll: [passedAt(t), 0] } : {}));
      const pose = belvikPose(t);
      const snores =
        pose.eyes === 'shut'
          ? { brows: 0.15, open: 0.1 + 0.12 * Math.max(0, Math.sin(t * 1.9)) }
          : { brows: 1.1, pupils: 0.6 };
      const m = act('belvik', pose, t, snores);
      // At the end it lies where it lay: nobody holds it any more.
      if (t < TAKES || t > 32) {
        const buzz = t < TAKES ? 0.012 * Math.sin(t * 90) * (Math.sin(t * 4.5) > 0 ? 1 : 0) : 0;
        drawPhone(
          M4.chain(
            M4.translate(PHONE_AT[0] + buzz, PHONE_AT[1] + 0.01, PHONE_AT[2]),
            M4.rotY(0.3 + buzz * 4),
            M4.rotX(-Math.PI / 2 + 0.12),
          ),
          t,
        );
      } else {
        const k = t < 14 ? rise(t, TAKES + 0.1, TAKES + 0.6) : 1;
        const ear = M4.chain(m.head, M4.translate(0.158, -0.03, 0.035), M4.rotY(-Math.PI / 2), M4.rotX(0.1));
        const hand = M4.chain(M4.translate(...M4.point(m.handL, [0, -0.09, 0])), M4.rotX(-1));
        drawPhone(k > 0.5 ? ear : hand, t);
      }
      if (drives(t))
        put('wheel', M4.chain(m.chest, M4.translate(...WHEEL_AT), M4.rotX(WHEEL_TILT), M4.rotZ(steerAt(t))));
      if (t < ARRIVES) return;
      drawCrowd(t);
      put('bus', M4.translate(-1.3, -0.3, -8.4 + 0.9 * rise(t, ARRIVES, ARRIVES + 1)));
    }

    function drawDepot(t: number, light: Lighting): void {
      W.depot.draw(r, W.T, null, (key) => (key === 'sky' ? { glows: true } : {}));
      if (t < 25) {
        const place = M4.chain(
          M4.translate(busAt(t), -0.15 + (t < LEAVES ? 0.006 * Math.sin(t * 40) : 0), -5),
          M4.rotY(-Math.PI / 2),
        );
        put('bus', place);
        if (t > 20.7) put('riders', place);
      }
      const [gavro, mavette] = [gavroPose(t), mavettePose(t)];
      const feeling = (list: Parameters<typeof feelingAt>[0]) => feelingAt(list, t);
      const both = (options?: DrawOptions) => {
        act(
          'gavro',
          gavro,
          t,
          feeling([
            [0, 'angry'],
            [5.4, 'shy'],
            [11.4, 'angry'],
            [13, 'thinking'],
            [18.6, 'surprised'],
            [27, 'calm'],
            [30.9, 'happy'],
          ]),
          options,
        );
        act(
          'mavette',
          mavette,
          t,
          feeling([
            [0, 'calm'],
            [5, 'determined'],
            [8, 'calm'],
            [18.6, 'surprised'],
            [24, 'sad'],
            [31.2, 'proud'],
          ]),
          options,
        );
        drawCrowd(t, options);
      };
      throwShadows(r, floorAt(0.004), { dir: light.sunDir! }, both, 0.4);
      both();
      put('telephone', M4.chain(M4.translate(0.1, 0.605, 0.36), M4.rotY(-0.5), M4.scale(1.05)));
      put('handset', M4.chain(M4.translate(-0.17, 0.645, 0.14), M4.rotY(1.2), M4.scale(1.05)));
      const cup = teaAt(t);
      put('tea', M4.chain(M4.translate(...cup), M4.scale(1.15)));
      if (warmth(t) > 0.05)
        fx.smoke([cup[0], cup[1] + 0.13, cup[2]], 0.045, {
          dense: 0.34 * warmth(t),
          colour: [0.95, 0.95, 0.95],
          height: 6,
          wind: [0, 0, 0],
          puffs: 9,
        });
    }

    function show(t: number) {
      const shot = shotAt(t);
      const light = shot.scene === 'depot' ? depotLight : bedroomLight(t);
      const view = {
        near: 0.05,
        far: 60,
        fx: { vignette: 0.3, grain: 0.025, time: t },
        ...shot.view(t, (t - shot.start) / (shot.end - shot.start)),
      };
      frame.clear();
      frame.begin(light, view);
      fx.begin(view, t);
      if (shot.scene === 'depot') drawDepot(t, light);
      else drawBedroom(t);
      fx.draw();
      const strip = within(t, STRIP[0], STRIP[1], 0.12);
      if (strip > 0) {
        frame.overlay();
        frame.rect(80, 276, 480, 72, { texture: W.T.get('sub1'), blend: true, alpha: strip });
      }
      return shot;
    }

    return {
      warm: prepare,
      render(time) {
        if (!isReady) for (const _ of prepare());
        const t = Math.min(DURATION, Math.max(0, time));
        const shot = show(t);
        const fade = Math.max(1 - rise(t, 0, 0.4), rise(t, DURATION - 0.35, DURATION));
        return { polys: frame.polys, shot: { scene: shot.scene, cam: String(shot.start) }, fade };
      },
    };
  },
};
