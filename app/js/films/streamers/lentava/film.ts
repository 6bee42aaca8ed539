/*
 * Builds the film's meshes and textures once and then paints any asked moment from what `stage`
 * says about it. `create` makes the figures and props at once, but leaves the world, captions and
 * cars to `prepare`, a generator whose yields are progress from 0 to 1. `render` finishes that
 * work itself if no world is there yet. Each frame goes from the solid scene to the leaves and her
 * face, and ends with flat captions over it. Between frames this code keeps just the built things
 * and one leaf list that is refilled.
 */
import { ease, FilmFrame, rise, within } from '#kits/films/frame.ts';
import { faceOf } from '#kits/films/person/moods.ts';
import type { Expression } from '#kits/films/person/person.ts';
import { linesOf } from '#kits/films/speech.ts';
import { hash, ring } from '#kits/films/tracks.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting, Mesh, Texture } from '#lib/gpu/renderer.ts';
import { softBox } from '../kit/pieces.ts';
import { buildLeaf, buildOpArm, buildOpFinger, Operator, Passers, Walker } from './cast.ts';
import { gagMatrix, heartPic, memeText, moved, opHeadM } from './gags.ts';
import { DURATION, speech } from './lines.ts';
import { CAPTIONS, type Stage, stage } from './script.ts';
import { said } from './words.ts';
import { buildCar, buildLoad, buildWorld, draw, type WorldSet } from './world.ts';

/** An overcast noon after rain. */
const light: Lighting = {
  sunDir: [-0.25, -0.85, 0.45],
  sunColor: [0.5, 0.48, 0.46],
  ambTop: [0.62, 0.64, 0.7],
  ambBottom: [0.4, 0.38, 0.36],
  fogColor: [0.8, 0.81, 0.85],
  fogNear: 30,
  fogFar: 190,
  clear: [0.86, 0.86, 0.9],
};

const things: Record<Stage['props'][number]['mesh'], (b: Builder) => unknown> = {
  sandwich: (b) => openSandwich(b, 1),
  half: (b) => openSandwich(b, 0.5),
  loaf: (b) => {
    b.ellipsoid(0.075, 0.06, 0.24, 14, 12, 0xc8823a);
    for (const z of [-0.12, -0.04, 0.04, 0.12])
      b.at(0, 0.052, z, () => b.ellipsoid(0.045, 0.012, 0.012, 8, 5, 0xeec080));
  },
};
/** Bread, sausage, and a slice of cheese that she has cut into a shape. It lies in its plane and faces +z. */
function openSandwich(b: Builder, share: number): void {
  // Only the width follows `share`: a half is 0.085 wide but keeps the full height and thickness.
  const wide = 0.17 * share;
  softBox(b, wide, 0.12, 0.03, 0xc88a48);
  b.at(0, 0, 0.009, () => softBox(b, wide * 0.92, 0.108, 0.022, 0xf4e2b8));
  const slices = share === 1 ? [-0.045, 0, 0.045] : [-0.012, 0.014];
  // Odd slices sit higher than even ones, and each lies 0.002 further out (0.022, 0.024, 0.026),
  // so that overlapping slices don't flicker in one plane.
  for (const [at, x] of slices.entries())
    b.at(x, at % 2 ? 0.012 : -0.01, 0.022 + at * 0.002, () => b.ellipsoid(0.034, 0.034, 0.005, 16, 5, 0xe0707a));
  const cheese = 0xf8c83a;
  // The cheese shrinks less than the bread: half a sandwich gives 0.03 * 0.775 = 0.023, not 0.015.
  const size = 0.03 * (0.55 + 0.45 * share);
  // Two round lobes above and a triangle pointing down make a heart, laid in front of the
  // outermost slice.
  b.at(0, 0, 0.031, () => {
    for (const side of [-1, 1])
      b.at(side * size * 0.5, size * 0.35, 0, () => b.ellipsoid(size * 0.62, size * 0.6, 0.004, 14, 5, cheese));
    b.tri([-size * 1.04, size * 0.12, 0.003], [0, -size * 1.1, 0.003], [size * 1.04, size * 0.12, 0.003], cheese);
  });
}
/** One face for each of her moods. */
const faces: Record<NonNullable<Stage['op']>['mood'], Expression> = {
  happy: faceOf('happy'),
  doubt: faceOf('suspicious'),
  eats: faceOf('happy'),
};

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  create(r) {
    const frame = new FilmFrame(r, 16 / 9);
    const him = new Walker(r);
    const her = new Operator(r);
    const passers = new Passers(r);
    const arms = { hold: r.build(buildOpArm), finger: r.build(buildOpFinger) };
    const meshes = Object.fromEntries(Object.entries(things).map(([name, fill]) => [name, r.build(fill)])) as Record<
      keyof typeof things,
      Mesh
    >;
    const leaf = r.build(buildLeaf);
    const leaves = r.copies();
    const heart = r.texture(256, heartPic, { clamp: true });
    const captions = new Map<string, Texture>();
    // Keyed by the raw caption, while the picture shows what `said` makes of it. Each text is
    // painted once, so render can ask for it on every frame.
    const captionOf = (text: string): Texture => {
      const made = captions.get(text) ?? r.texture(1024, memeText(said(text)), { height: 192, clamp: true });
      captions.set(text, made);
      return made;
    };
    const load = r.build(buildLoad);
    const cars = new Map<string, Mesh>();
    // Cars of the same kind and colour share one mesh; where each one stands is decided when it is
    // drawn.
    const carOf = ({ kind, col }: Stage['traffic'][number]): Mesh => {
      const key = `${kind} ${col}`;
      const made = cars.get(key) ?? r.build((b) => buildCar(b, kind, col, true));
      cars.set(key, made);
      return made;
    };
    let world: WorldSet | undefined;

    function* prepare() {
      const steps = buildWorld(r);
      let done = 0;
      // The world is the generator's return value, not one of its yields, so the loop runs until
      // `done` hands it over. Progress stops at 0.5, reached with the sixth step, because captions
      // and cars fill the other half.
      for (let next = steps.next(); !world; next = steps.next()) {
        if (next.done) world = next.value;
        yield Math.min(0.5, ++done / 12);
      }
      for (const [, , text] of CAPTIONS) captionOf(text);
      // Looks at the traffic every 6.5 seconds only. A car that comes and goes between two looks
      // is built by `carOf` when render first meets it.
      for (let t = 0; t < DURATION; t += 6.5) {
        for (const car of stage(t).traffic) carOf(car);
        yield 0.5 + t / DURATION / 2;
      }
    }

    /** Some fall wherever one looks; more of them where somebody has grown into a tree. */
    const drawLeaves = ({ t, camera }: Stage) => {
      leaves.clear();
      const [ex, , ez] = camera.eye;
      const much = 26 + Math.round(30 * within(t, 18, 21.5, 0.4));
      for (let at = 0; at < much; at++) {
        // The whole part of this sum counts the falls and the fraction tells how far the current
        // one has come. With hashes of 0.5 and 0.3, 20 s gives 20 * 0.125 + 0.3 = 2.8: the third
        // fall, 0.8 done, 1.32 above the ground.
        const life = (t * (0.1 + 0.05 * hash(at, 1)) + hash(at, 2)) % 1;
        const round = Math.floor(t * (0.1 + 0.05 * hash(at, 1)) + hash(at, 2));
        // `round` is in the hash so that a leaf picks a new spot just when it jumps back to the
        // top. Spots lie up to 8 to either side of the camera, so the leaves go wherever it goes.
        const x = ex + (hash(at, round + 3) - 0.5) * 16 + Math.sin(t * 1.2 + at) * 0.4;
        const z = ez + (hash(at, round + 5) - 0.5) * 16 + Math.cos(t * 0.9 + at) * 0.3;
        const place = M4.chain(
          M4.translate(x, 6.5 * (1 - life) + 0.02, z),
          M4.rotY(t * 1.7 + at),
          M4.rotX(Math.sin(t * 2.2 + at) * 1.3),
        );
        leaves.add(place, [0.8 + 0.4 * hash(at, 7), 0.7 + 0.5 * hash(at, 8), 0.8]);
      }
      r.drawMany(leaf, leaves);
    };

    return {
      warm: prepare,
      render(time) {
        // Without a warm-up the first frame runs all the steps in one go; the empty loop only
        // drains the generator.
        if (!world) for (const _ of prepare());
        const st = stage(time);
        const { t, camera, m, acting, op, opArms, traffic, walkers, props } = st;
        frame.clear();
        frame.begin(light, { near: 0.05, far: 260, ...camera, fx: { vignette: 0.24, grain: 0.04, time: t } });
        draw(r, world!, camera.eye, camera);
        const gag = gagMatrix(st);
        const bones = moved(m, gag);
        // Without options everybody is drawn. With them, walkers 16 or more away from the camera
        // over the ground are left out: one at 12 by 12 is 17 away and is skipped. He himself is
        // drawn either way.
        const people = (options?: DrawOptions) => {
          him.draw(bones, acting, options);
          for (const walker of walkers)
            if (!options || Math.hypot(walker.pos[0] - camera.eye[0], walker.pos[2] - camera.eye[2]) < 16)
              passers.draw(walker, options);
        };
        throwShadows(r, floorAt(0.022), { dir: light.sunDir! }, people, 0.26);
        people();
        for (const car of traffic) {
          const place = M4.mul(M4.translate(car.x, 0, car.z), M4.rotY(car.ry));
          r.draw(carOf(car), place, { spec: [0.3, 24] });
          // While they look for bread, it drives past them.
          if (car.kind === 'truck') r.draw(load, place, { texture: world!.T.get('bread') });
        }
        // Only the last prop can be the one in his hand, and only if it is a half. It is
        // recognised by its matrix object, so copying the matrices on the way here would leave the
        // bread behind when he is squashed.
        for (const { mesh, m: place } of props) {
          // What he holds shares his fate.
          r.draw(meshes[mesh], gag && place === props.at(-1)!.m && mesh === 'half' ? M4.mul(gag, place) : place, {
            rim: 0.15,
          });
        }
        drawLeaves(st);
        if (op) {
          const mood = faces[op.mood];
          // She chews only while she is silent, opening between 0 and 0.2 about 1.6 times a
          // second. Taking the larger value below lets speech win over chewing, and a blink can
          // close her lids but not open narrowed ones.
          const chews = op.mood === 'eats' && op.voice < 0.05 ? 0.1 + 0.1 * Math.sin(t * 10) : 0;
          her.draw(
            opHeadM(st, camera),
            { ...mood, open: Math.max(op.voice, chews), teeth: 0, lids: Math.max(mood.lids ?? 0, op.blink) },
            { rim: 0.15 },
          );
        }
        for (const { kind, m: place } of opArms) r.draw(arms[kind], place, { rim: 0.15 });
        // Read before the overlay starts, so the number stands for the scene without captions and
        // heart.
        const polys = frame.polys;

        frame.overlay(960, 540);
        for (const [from, to, text, aside = 0] of CAPTIONS) {
          // Grows in during the first 0.14 s and is gone again exactly at `to`, having begun to
          // shrink 0.2 s earlier.
          const k = ease((t - from) / 0.14) * (1 - ease((t - to + 0.2) / 0.2));
          if (k <= 0.01) continue;
          const size = k * (1 + 0.14 * ring(t, from + 0.1, 3, 6));
          // 640 by 120 has the same proportions as the 1024 by 192 texture, so letters aren't
          // stretched. `aside` is a share of the picture's width: 0.25 moves the centre from 480
          // to 720.
          frame.rect(480 + 960 * aside - 320 * size, 474 - 60 * size, 640 * size, 120 * size, {
            texture: captionOf(text),
            blend: true,
          });
        }
        const beats = within(t, 112.3, 114.5, 0.25);
        if (beats > 0) {
          // The negative half of the sine is cut off, so the heart swells from 150 to 165 and then
          // rests before the next beat.
          const size = 150 * beats * (1 + 0.1 * Math.max(0, Math.sin(t * 9)));
          frame.rect(300 - size / 2, 170 - size / 2, size, size, { texture: heart, blend: true });
        }
        return {
          polys,
          shot: { scene: 'estate', cam: String(camera.shot) },
          fade: Math.max(1 - rise(t, 0, 0.3), rise(t, DURATION - 1, DURATION - 0.1)),
        };
      },
    };
  },
};
