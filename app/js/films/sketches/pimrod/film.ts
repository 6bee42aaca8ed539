import { Captions } from '#kits/films/captions.ts';
import { ease, FilmFrame, rise, within } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import { linesOf, mouthOf } from '#kits/films/speech.ts';
import { carried } from '#kits/films/staged.ts';
import { type Batches, TextureTable } from '#kits/films/textures.ts';
import { daytimes, sky } from '#kits/films/things/sky.ts';
import { hash } from '#kits/films/tracks.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Area, DrawOptions, Lighting, Mesh } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { Dromik, type OutfitName } from './dromik.ts';
import { Girl, HEAD_Y, type Mien } from './girl.ts';
import { DURATION, speech } from './lines.ts';
import { corners, drawThanks, reveal, wedgeAt } from './reveal.ts';
import {
  clawAt,
  moments,
  peopleOf,
  pressing,
  rideAt,
  type Scene,
  type SceneName,
  scenes,
  snowHeadAt,
  stage,
} from './script.ts';
import { buildPlace, type Place, places, skies, type Thing, things } from './sets.ts';
import { surfaces } from './textures.ts';

const lights: Readonly<Record<Place, Lighting>> = {
  yard: daytimes.noon.light,
  // Evening, but he wants to be seen.
  park: { ...daytimes.evening.light, ambTop: [0.66, 0.58, 0.66], ambBottom: [0.52, 0.42, 0.42] },
  snow: daytimes.grey.light,
  room: {
    sunDir: [-0.35, -0.6, -0.7],
    sunColor: [0.6, 0.54, 0.44],
    ambTop: [0.62, 0.6, 0.58],
    ambBottom: [0.42, 0.38, 0.34],
    points: [{ pos: [2.4, 1.5, -1.1], color: [1, 0.8, 0.5], k: 0.7, fall: 0.6, radius: 5 }],
  },
  girls: {
    sunDir: [0.45, -0.6, -0.66],
    sunColor: [0.5, 0.46, 0.42],
    ambTop: [0.72, 0.68, 0.68],
    ambBottom: [0.6, 0.54, 0.54],
  },
};

const yawOf = (x: number, z: number) => Math.atan2(x, z);

// ── What stands in a scene, beside its people ──

type Put = (thing: Thing, place: Matrix, options?: DrawOptions) => void;
type Extras = (put: Put, t: number, people: ReturnType<typeof peopleOf>, options?: DrawOptions) => void;
const flock: Extras = (put, t, { dromik: man }, options) => {
  const { flees } = moments;
  const [x, , z] = man!.m.pts.pelvis;
  const runs = rise(t, flees + 0.2, flees + 0.7);
  const near = 2.3 - 1.5 * ease((t - 20.2) / 3.6);
  for (let goose = 0; goose < 11; goose++) {
    const angle = goose * 0.571 + t * 0.45 + 0.3 * Math.sin(t + goose);
    const far = near + 0.45 * (goose % 3);
    const chase: V = [x - 0.65 - 0.3 * (goose % 4), 0, z + ((goose * 7) % 5) * 0.3 - 0.6];
    const at = V3.lerp([Math.sin(angle) * far, 0, Math.cos(angle) * far], chase, runs);
    const waddle = Math.sin(t * (7 + 4 * runs) + goose * 2);
    const yaw = yawOf(x - at[0], z - at[2]) * (1 - runs) + (Math.PI / 2) * runs;
    const hop = 0.05 * Math.abs(waddle) * (1 + runs);
    const place = M4.chain(
      M4.translate(at[0], hop, at[2]),
      M4.rotY(yaw),
      M4.rotZ(0.09 * waddle),
      M4.scale(0.95 + 0.12 * hash(goose)),
    );
    put('goose', place, options);
  }
};
const extras: Partial<Record<SceneName, Extras>> = {
  summit(put, t, { dromik: man, boy: child }, options) {
    if (!options) {
      put('heap', M4.ident());
      const fist = M4.point(man!.m.handR, [0, -0.1, 0.01]);
      put('flag', M4.chain(M4.translate(...fist), M4.rotZ(0.08 * Math.sin(t * 2))));
    }
    put('bucket', M4.chain(carried(child!.m, 'L'), M4.translate(0, -0.28, 0)), options);
  },
  geese(put, t, people, options) {
    flock(put, t, people, options);
    const [l, rr] = [people.dromik!.m.handL, people.dromik!.m.handR].map((hand) => M4.point(hand, [0, -0.1, 0])) as [
      V,
      V,
    ];
    put('loaf', M4.translate(...V3.lerp(l, rr, 0.5)), options);
  },
  room(put, t, _, options) {
    // One of them has come along.
    if (t < 26 || t > 40) return;
    const looks = 0.5 + 0.5 * Math.sin(t * 1.4);
    put('goose', M4.chain(M4.translate(-1.25, 0.45, -1.2), M4.rotY(0.5 * looks + 0.1), M4.scale(0.95)), options);
  },
  ride(put, t, { dromik: man }, options) {
    if (!options) put('stand', M4.ident());
    const up = ease((t - moments.standsUp) / 0.7);
    const seat = M4.chain(man!.m.pelvis, M4.translate(0, -0.36, 0.1));
    put('ride', up > 0 ? seat : rideAt(t), options);
  },
  tree(put, _, { dromik: man }, options) {
    put('thinTree', M4.translate(0, 0, 0), options);
    put('pie', M4.chain(man!.m.handR, M4.translate(0, -0.12, 0.05), M4.rotX(1.2)), options);
  },
  snowman(put, t, _, options) {
    put('snowman', M4.translate(0.62, 0, 0), options);
    put('snowHead', snowHeadAt(t), options);
  },
  claw(put, t, _, options) {
    const { at, closed } = clawAt(t);
    if (!options) put('drift', M4.translate(-1, 0, -0.1));
    put('bin', M4.translate(1.45, 0, -0.12), options);
    const hand = M4.translate(...at);
    put('crown', hand, options);
    for (let finger = 0; finger < 3; finger++)
      put(
        'finger',
        M4.chain(
          hand,
          M4.rotY(0.5 + (finger * 2 * Math.PI) / 3),
          M4.translate(0, -0.06, 0.05),
          M4.rotX(-0.75 + 0.7 * closed),
        ),
        options,
      );
  },
  thanks(put, t, _, options) {
    if (t < 98) return;
    put('snowman', M4.chain(M4.translate(1.75, 0, -0.4), M4.scale(0.95)), options);
    put('snowHead', M4.chain(M4.translate(1.75, 1.34, -0.4), M4.rotZ(0.1 * Math.sin(t * 3))), options);
    for (let goose = 0; goose < 5; goose++)
      put(
        'goose',
        M4.chain(
          M4.translate(-2.3 + goose * 1.12, 0.03 * Math.abs(Math.sin(t * 6 + goose)), 0.95 + 0.2 * (goose % 2)),
          M4.rotY(0.5 * Math.sin(t + goose)),
        ),
        options,
      );
  },
};

export const film: SpokenFilm = {
  duration: DURATION,
  aspect: 4 / 3,
  lines: linesOf(speech),
  create(r) {
    const frame = new FilmFrame(r, 4 / 3);
    const { main } = frame;
    const captions = new Captions(frame);
    const T = new TextureTable(r, surfaces);
    const picture = r.frameTexture();
    const triangle = r.build((b) => b.tri(corners[0]!, corners[1]!, corners[2]!, [1, 1, 1, 1]));
    const sets = new Map<Place, Batches>();
    const domes = new Map<Place, Mesh>();
    const made = new Map<Thing, Mesh>();
    let dromik: Dromik;
    let girl: Girl;
    let boy: Person;
    let isReady = false;

    function* prepare() {
      const work = [
        () => (dromik = new Dromik(r, T)),
        () => (girl = new Girl(r, T)),
        () =>
          (boy = new Person(r, {
            size: 'child',
            skin: 0xf4c8a4,
            face: { freckles: true, iris: 0x4a7a4a },
            hair: ['shag', 0xc88a3a],
            hat: ['cap', 0x3a78c8, 0xf0c83a],
            top: { colour: 0xf0c83a, stripes: [[0.4, 0.6, 0x3a9a5a]] },
            legs: { kind: 'shorts', colour: 0x3a5a9a, length: 0.5, socks: 0xf4f4f0 },
            shoes: { kind: 'sneakers', colour: 0xd8442c },
          })),
        ...(Object.keys(places) as Place[]).map((place) => () => {
          sets.set(place, buildPlace(place));
          const daytime = skies[place];
          if (daytime)
            domes.set(
              place,
              r.build((b) => sky(b, daytime, 70)),
            );
        }),
        () => {
          for (const [name, build] of Object.entries(things)) made.set(name as Thing, r.build(build));
        },
        () => T.warm(),
        () => (isReady = true),
        ...(['yard', 'room', 'park', 'snow'] as const).map((name) => () => drawScene(name, 5)),
        () => drawGirl(75, main),
      ];
      for (const [at, make] of work.entries()) {
        make();
        yield (at + 1) / work.length;
      }
    }

    const put: Put = (thing, place, options) => r.draw(made.get(thing)!, place, options);
    const drawPlace = (place: Place) => {
      const dome = domes.get(place);
      if (dome) r.draw(dome, null, { glows: true, noFog: true });
      sets.get(place)!.draw(r, T, null, (key) => (key === 'tuft' ? { blend: true } : {}));
    };

    /** Coins hang where he will jump, until he has been there. */
    const coins = new Map<number, V>();
    const drawCoins = (name: SceneName, t: number) => {
      const [from, to] = [0, 1].map((more) => moments.levels[Number(name.slice(5)) + more]!) as [number, number];
      for (const press of moments.presses.filter((at) => at > from && at < to)) {
        const reached = press + 0.38;
        if (!coins.has(press)) coins.set(press, V3.add(peopleOf(name, reached).dromik!.head, [0, 0.3, 0]));
        const taken = clamp((t - reached) / 0.25);
        if (taken >= 1) continue;
        const place = V3.add(coins.get(press)!, [0, 0.5 * taken, 0]);
        put('coin', M4.chain(M4.translate(...place), M4.rotY(t * 7), M4.scale(1 - 0.6 * taken)));
      }
    };

    const waiting = (t: number): Mien => ({
      head: [0.1 + 0.06 * Math.sin(t * 0.9), 0.25 * Math.sin(t * 0.6), 0.05],
      eyes: Math.sin(t * 2.1) > 0.97 ? 'Shut' : 'Cross',
      press: pressing(t),
    });

    const drawScene = (name: SceneName, t: number, area: Area = main) => {
      const scene: Scene = scenes[name];
      const people = peopleOf(name, t);
      const light = lights[scene.place];
      const camera = { near: 0.05, far: 160, ...scene.camera(t, people) };
      frame.begin(light, { ...camera, fx: { grain: 0.03, vignette: 0.2, time: t % 60 } }, area);
      drawPlace(scene.place);
      const act = (options?: DrawOptions) => {
        const { dromik: man, boy: child } = people;
        if (man) dromik.draw(man.m, scene.outfit as OutfitName, man.acting, options);
        if (child) boy.draw(child.m, child.acting, options);
        extras[name]?.(put, t, people, options);
        const place = name === 'thanks' && t > 98 ? ([0.55, 0.2, -0.1] as const) : scene.girl;
        if (!place) return;
        const mien: Mien = name === 'thanks' ? { eyes: 'Shut', head: [0, 0, 0.1 * Math.sin(t * 3)] } : waiting(t);
        girl.draw(M4.chain(M4.translate(place[0], 0, place[1]), M4.rotY(place[2])), mien, options);
      };
      throwShadows(r, floorAt(0.012), { dir: light.sunDir! }, act, 0.3);
      act();
      if (name.startsWith('level')) drawCoins(name, t);
      if (!scene.date) return;
      captions.begin();
      captions.text(
        scene.date,
        0.96,
        0.93,
        { size: 0.055, font: '"Courier New", monospace', colour: '#ff9a3a', shadow: 0.7 },
        { anchor: [1, 1] },
      );
    };

    const drawGirl = (t: number, area: Area) => {
      const { open } = mouthOf(speech, 'girl', t);
      const offers = ease((t - 103.2) / 1.6);
      const isGlad = t > 97 && t < 102;
      const cross = t > 79 && t < 81.2;
      const blink = hash(Math.floor(t * 2.2), 5) > 0.86 && (t * 2.2) % 1 < 0.3;
      const down = within(t, 81.2, 83.6, 0.3) * 0.25 + (t > 83.3 && t < 93.2 ? 0.2 : 0);
      const eye: V = [0.12 * Math.sin(t * 0.5), HEAD_Y - 0.04, 1.42 - 0.14 * rise(t, 79.2, 82)];
      const camera = { eye, at: [0, HEAD_Y - 0.185, 0], fov: 40, near: 0.03, far: 20 };
      frame.begin(lights.girls, { ...camera, fx: { grain: 0.015, vignette: 0.12, time: t % 60 } }, area);
      drawPlace('girls');
      girl.draw(M4.ident(), {
        open,
        eyes: isGlad || blink ? 'Shut' : cross ? 'Cross' : 'Open',
        head: [0.02 + down, 0.05 * Math.sin(t * 0.8), 0.07 * Math.sin(t * 0.7) + 0.12 * rise(t, 102, 102.6)],
        press: pressing(t),
        pad: [0, 0.14 * offers + 0.003 * Math.sin(t * 5), 0.42 * offers],
      });
      // The button shines when it is pressed.
      const hit = t > 81 ? pressing(t)[1] : 0;
      if (hit > 0.05) {
        const place = M4.chain(M4.translate(0.05, 0.98, 0.31), M4.scale(0.16, 0.16, 1), M4.translate(-0.5, -0.5, 0));
        r.draw(frame.square, place, {
          texture: T.get('glow'),
          additive: true,
          alpha: 0.7 * hit,
          tint: [1, 0.5, 0.6],
          glows: true,
        });
      }
    };

    /** She plays; her own picture lies in the corner. */
    const drawDisplay = (t: number) => {
      const won = moments.presses.filter((press) => press + 0.38 < t).length;
      const [w, h] = [Math.round(main.w * 0.3), Math.round(main.h * 0.34)];
      const edge = Math.max(2, Math.round(main.h / 110));
      const corner = { x: main.x + main.w - w - edge * 3, y: main.y + edge * 3, w, h };
      frame.begin(
        { clear: [1, 0.86, 0.3] },
        {},
        { x: corner.x - edge, y: corner.y - edge, w: w + 2 * edge, h: h + 2 * edge },
      );
      drawGirl(t, corner);
      captions.begin();
      const style = { size: 0.062, colour: '#ffe14a', outline: '#1a1030', align: 'left' as const };
      captions.text(`ИГРОК 2   ${String(won * 100).padStart(5, '0')}`, 0.03, 0.03, style, { anchor: [0, 0] });
      const lives = '♥'.repeat(Math.max(1, 4 - Math.floor(won / 2.5)));
      captions.text(`КОЛЕНИ ${lives}`, 0.97, 0.03, { ...style, colour: '#ff7a8a' }, { anchor: [1, 0] });
      const level = moments.levels.findLastIndex((from) => from <= t);
      const fresh = t - moments.levels[level]!;
      if (fresh < 0.9)
        captions.title(`УРОВЕНЬ ${level + 1}`, clamp(fresh / 0.25), 0.185, { size: 0.09, colour: '#fff' });
    };

    return {
      warm: prepare,
      render(time) {
        if (!isReady) for (const _ of prepare());
        const { t, scene, picture: opens, thanks } = stage(time);
        frame.clear();
        if (scene === 'girl') drawGirl(t, main);
        else if (!opens) drawScene(scene, t);
        else {
          // The picture is drawn first and let through afterwards.
          drawScene(opens.scene, t);
          if (opens.k < 0.8) {
            r.grab(picture, main.x, main.y, main.w, main.h);
            drawScene(scene, t);
            reveal(frame, triangle, picture, wedgeAt, opens.k);
          }
        }
        if (scene !== 'girl' && scene.startsWith('level')) drawDisplay(t);
        drawThanks(frame, [T.get('thanks0'), T.get('thanks1')], thanks);
        const fade = Math.max(1 - rise(time, 0, 0.5), rise(time, DURATION - 1, DURATION));
        return { polys: frame.polys, shot: { scene: opens && opens.k > 0.5 ? opens.scene : scene, cam: '' }, fade };
      },
    };
  },
};
