/*
 * Draws the film frame by frame from what the script says about a given moment. Everything costly
 * lives in one studio object, partly built at the start and partly on first use, with maps that
 * keep each place, mesh and plate for later frames. The warm-up fills those maps in small steps,
 * and render then draws place, shadows, people and props before the flat layers and the logo. The
 * pose in stageHead is shared state: it must be set from the current stage before the place is
 * drawn, because the underwater place reads it.
 */
import { FilmFrame, hueMatrix, rise } from '#kits/films/frame.ts';
import { linesOf } from '#kits/films/speech.ts';
import { Batches, TextureTable } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { M4 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Mesh, Renderer, Texture } from '#lib/gpu/renderer.ts';
import { DromikBody } from '../kit/blogger/dromik.ts';
import { actingOf } from '../kit/blogger/pose.ts';
import * as room from '../kit/blogger/room.ts';
import { buildBra, TORSOS, ZentikCast } from '../kit/blogger/zentik.ts';
import { type PlateName, plate, plateNames, surfaces } from './art.ts';
import { DURATION, speech } from './lines.ts';
import { CARD, ENVS, type Stage, stage } from './script.ts';
import { buildPlace, type PlaceName, placeNames, placeOf } from './sets.ts';
import { buildLogo, type ThingName, things } from './things.ts';

const grey = hueMatrix(0, 0);
/** Cloth and paper that things are made of. */
const skins: Partial<Record<string, string>> = { shirt: 'floral', juice: 'juicePack', carton: 'carton' };

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const frame = new FilmFrame(r, 16 / 9);
  // The film's own table is handed the room's table as well. The home scene asks this one for
  // 'clothes', which is not among the film's surfaces.
  const T = new TextureTable(r, surfaces, new TextureTable(r, room.surfaces));
  const people = ZentikCast.build(r);
  const him = new DromikBody(r);
  const places = new Map<PlaceName, Batches>();
  const home = new Batches();
  room.buildRoom((key) => home.on(key));
  const heaps = new Map<number, Mesh>();
  const meshes = new Map<string, Mesh>();
  const logo = r.build(buildLogo);
  const bra = people.cache('bra alone', (b) => buildBra(b, TORSOS.heavy));
  const plates = new Map<PlateName, Texture>();
  const cloth = r.build((b) => {
    // The sheet hangs from its origin: v of 1 gives the top edge at height 0 and v of 0 the bottom
    // at -1. Scaling it in y therefore unrolls it downwards while the top stays in place.
    b.grid(10, 8, (u, v) => b.vertex([(u - 0.5) * 3, v - 1, 0.02 * Math.sin(u * 20)], [0, 0, 1], [1, 1, 1, 0], u, v));
  });
  const water = r.build((b) => {
    b.grid(24, 24, (u, v) => {
      const [x, z] = [(u - 0.5) * 2, (v - 0.5) * 2];
      // Finer near the camera.
      const [far, deep] = [Math.sign(x) * x * x * 80, Math.sign(z) * z * z * -80];
      // Texture coordinates come from the final positions, one repeat every 3 units, so the uneven
      // grid doesn't stretch the pattern.
      return b.vertex([far, 0, deep], [0, 1, 0], [1, 1, 1, 0.15], far / 3, deep / 3);
    });
  });
  // Heights at which shadows are laid, slightly above the ground so that the two surfaces don't
  // flicker through each other. A set without an entry gets no thrown shadows.
  const floors: Partial<Record<Stage['set'], number>> = {
    street: 0.01,
    greece: 0.012,
    airport: 0.01,
    towel: 0.01,
    dromik: room.TOP + 0.01,
    dromikroom: room.TOP + 0.01,
  };
  return {
    r,
    frame,
    T,
    people,
    him,
    places,
    home,
    heaps,
    meshes,
    logo,
    bra,
    plates,
    cloth,
    water,
    floors,
    stageHead: undefined as Stage['cast'][number]['pose'] | undefined,
  };
}
type Studio = ReturnType<typeof furnish>;

function placeFor(studio: Studio, name: PlaceName) {
  const { places } = studio;
  // Builds a place the first time it is asked for and returns the same one from then on; mesh and
  // plateOf work in the same way.
  const place = places.get(name) ?? buildPlace(name);
  places.set(name, place);
  return place;
}

function mesh(studio: Studio, name: ThingName): Mesh {
  const { meshes, r } = studio;
  const made = meshes.get(name) ?? r.build(things[name]);
  meshes.set(name, made);
  return made;
}

function plateOf(studio: Studio, name: PlateName): Texture {
  const { frame, plates, r } = studio;
  // Painted at the size of the main picture, which it later covers from edge to edge, so smaller
  // mipmap copies are not needed.
  const made =
    plates.get(name) ?? r.texture(frame.main.w, plate(name), { height: frame.main.h, clamp: true, mipmaps: false });
  plates.set(name, made);
  return made;
}

function drawPlace(studio: Studio, { set, under, heap, t, camera }: Stage) {
  const { T, home, heaps, water, r } = studio;
  const name = placeOf(set, under);
  // No name means the scene is at home: the room is drawn with a pile of laundry and nothing
  // further down applies. Each pile size is built once, and 2 is used when the stage gives none.
  if (!name) {
    home.draw(r, T);
    const size = heap ?? 2;
    const laundry = heaps.get(size) ?? r.build((b) => room.buildLaundry(b, size));
    heaps.set(size, laundry);
    r.draw(laundry, null, { texture: T.get('clothes') });
    return;
  }
  // Moves the water along with the camera but leaves its height alone, so the fine part of the
  // grid stays under the eye and the edge stays 80 units off.
  const far = M4.translate(camera.eye[0], 0, camera.eye[2]);
  // The sky has no texture and glows without fog. Balustrade, foliage and headland are blended
  // because their painters leave part of the canvas transparent; drawn as solid, those parts would
  // show as a filled rectangle.
  placeFor(studio, name).draw(r, { get: (key) => (key === 'sky' ? null : T.get(key)) }, null, (key) =>
    key === 'sky'
      ? { glows: true, noFog: true, texture: null }
      : ['balustrade', 'foliage', 'headland'].includes(key)
        ? { texture: T.get(key), blend: true, noFog: key === 'headland', backDark: false }
        : key
          ? { texture: T.get(key) }
          : {},
  );
  if (set !== 'sea') return;
  if (under) {
    // The surface from below, and everybody who was not waiting.
    r.draw(water, M4.chain(far, M4.translate(0, 0.1, 0), M4.rotX(Math.PI)), {
      texture: T.get('ripple'),
      noFog: true,
      uvScroll: [0.05 * t, 0.03 * t],
      glows: true,
      tint: [0.8, 1, 1],
    });
    for (let fish = 0; fish < 7; fish++) {
      // Each fish sets off 0.12 after the one before: the first swims from 26.2 to 27.6, the
      // seventh from 26.92 to 28.32. While arrives is below 1 the fish is pushed right by up to
      // 3.4 and turned, and both offsets vanish as it settles. The final places run evenly from
      // -1.35 to 1.35.
      const arrives = rise(t, 26.2 + fish * 0.12, 27.6 + fish * 0.12);
      const place = M4.chain(
        M4.translate(
          -1.35 + fish * 0.45 + (1 - arrives) * 3.4,
          -1.12 - (fish % 2) * 0.16 + 0.05 * Math.sin(t * 2 + fish),
          -1.75 - (fish % 2) * 0.2,
        ),
        M4.rotY(0.3 * Math.sin(t + fish) - 1.4 * (1 - arrives)),
        M4.scale(1.35),
      );
      r.draw(mesh(studio, 'fish'), place, { rim: 0.3 });
      r.draw(
        mesh(studio, 'tail'),
        M4.chain(place, M4.translate(0, 0, -0.12), M4.rotY(0.5 * Math.sin(t * 11 + fish))),
        {},
      );
    }
    // Relies on render or the warm-up having stored the pose of the first cast member, so an
    // underwater stage needs at least one.
    const head = ZentikCast.solve('dromik', studio.stageHead!).pts.head;
    for (let bubble = 0; bubble < 14; bubble++) {
      // Each bubble rises 1.2 units in about 1.8 seconds and starts over, and the offsets of a
      // fourteenth spread them evenly along the way. Their sizes take five values from 0.008 to
      // 0.022.
      const life = (t * 0.55 + bubble / 14) % 1;
      const size = 0.008 + 0.014 * ((bubble * 7) % 5) * 0.25;
      r.draw(
        mesh(studio, 'bubble'),
        M4.chain(
          M4.translate(head[0] + 0.09 * Math.sin(bubble * 2.4 + life * 5), head[1] - 0.04 + life * 1.2, head[2] + 0.15),
          M4.scale(size),
        ),
        { blend: true, alpha: 0.6, spec: [0.6, 20] },
      );
    }
  } else r.draw(water, far, { texture: T.get('sea'), uvScroll: [0.02 * t, 0], spec: [0.3, 30] });
}

/**
 * Used for the shadows as well as for the picture. Both passes go through here with the same
 * stage, so a shadow always matches its figure; only options differ.
 */
function drawPeople(studio: Studio, { cast, dromik }: Stage, options?: DrawOptions) {
  const { people, him } = studio;
  for (const { who, pose } of cast) people.get(who).draw(ZentikCast.solve(who, pose), pose, options);
  if (dromik) him.draw(dromik.m, dromik.pose, actingOf(dromik.pose), options);
}

export const film: SpokenFilm = {
  duration: DURATION,
  lines: linesOf(speech),
  create(r) {
    const studio = furnish(r);
    const { frame, T, him, logo, bra, cloth, floors } = studio;
    return {
      // Does one piece of work per step and then yields the share done, ending at 1, so the caller
      // can let the page breathe in between. Drawing sample shots also builds what drawing makes
      // on demand, such as the laundry piles.
      *warm() {
        const work = [
          ...placeNames.map((name) => () => placeFor(studio, name)),
          ...plateNames.map((name) => () => plateOf(studio, name)),
          ...Object.keys(surfaces).map((key) => () => T.get(key)),
          ...Array.from({ length: 13 }, (_, shot) => () => {
            // One moment for each of the 13 steps, so the length above must change with this list.
            // The added 0.01 lands just past a boundary and not on it.
            const st = stage([0, 1, 3, 4.2, 5.8, 9.6, 15, 23, 31, 39, 41.8, 42.2, 45.2][shot]! + 0.01);
            studio.stageHead = st.cast[0]?.pose;
            frame.begin(ENVS[st.env], st.camera);
            drawPlace(studio, st);
            drawPeople(studio, st);
          }),
        ];
        for (const [at, act] of work.entries()) {
          act();
          yield (at + 1) / work.length;
        }
      },
      render(time) {
        const st = stage(time);
        const { t, set, env, camera, overlay, props, grade, selective, grecii, wipe = 0, under, letterbox } = st;
        studio.stageHead = st.cast[0]?.pose;
        const light = ENVS[env];
        // The camera is spread after near and far, so a shot may override either.
        const lens = {
          near: 0.03,
          far: 260,
          ...camera,
          ...(grade && { grade }),
          fx: { vignette: under ? 0.45 : 0.2, grain: 0.03, time: t },
        };
        const isCard = t >= CARD;
        frame.clear();
        if (!isCard) {
          frame.begin(light, { ...lens, ...(selective && { colorM: grey }) });
          drawPlace(studio, st);
          const floor = floors[set];
          // Shadows go on after the ground and before the people, who then cover them. The
          // assertion on sunDir means that each set listed in floors needs a light with a
          // direction.
          if (floor !== undefined)
            throwShadows(r, floorAt(floor), { dir: light.sunDir! }, (options) => drawPeople(studio, st, options), 0.28);
          if (grecii) {
            const falls = rise(t, 43.85, 44.15);
            // The cloth drops in 0.3 seconds. Its length equals the y scale, so it goes from 0.02
            // through 0.77 halfway to 1.52, with the top edge fixed at 2.35.
            r.draw(cloth, M4.chain(M4.translate(0.25, 2.35, -1.02), M4.scale(1, 0.02 + 1.5 * falls, 1)), {
              texture: T.get('backdrop'),
            });
          }
          drawPeople(studio, st);
          for (const { mesh: name, m } of props) {
            const skin = skins[name];
            // The heap belongs to his body and is not one of the film's things, so it can't go
            // through mesh.
            if (name === 'heap') r.draw(him.heap, m, { rim: 0.15 });
            else r.draw(mesh(studio, name), m, { rim: 0.15, ...(skin && { texture: T.get(skin) }) });
            if (name === 'bag') r.draw(mesh(studio, 'bagLabel'), m, { texture: T.get('bag') });
          }
          if (set === 'airport') {
            // The fall repeats every 2.5 seconds. Two copies are drawn 8 apart in height, and when
            // d reaches 8 the upper one has moved by -4.8 and -8 to exactly where the lower one
            // began, so the restart can't be seen.
            const d = (3.2 * t) % 8;
            const flakes = mesh(studio, 'flakes');
            for (const up of [0, 1]) r.draw(flakes, M4.translate(4.8 * up - 0.6 * d, 8 * up - d, 0), { glows: true });
            r.draw(mesh(studio, 'glass'), null, { blend: true, alpha: 0.12, glows: true });
          }
          if (selective) {
            // The one thing that matters keeps its colour.
            const { who, pose } = st.cast[0]!;
            // The scene was drawn with the grey matrix. This second pass uses the same lens
            // without it and adds to the same picture, so a single garment is laid over in colour
            // on the same solved pose.
            frame.begin(light, lens, frame.main, true);
            r.draw(bra, ZentikCast.solve(who, pose).chest, { tint: [1, 0.24, 0.34], rim: 0.2 });
          }
        }
        // Read before the flat layers and the logo are drawn.
        const polys = frame.polys;
        frame.overlay(960, 540);
        // The share applies to each bar: 0.1 gives two bars of 54, at 0 and 486.
        for (const y of letterbox > 0 ? [0, 540 * (1 - letterbox)] : [])
          frame.rect(0, y, 960, 540 * letterbox, { flat: [0, 0, 0, 1] });
        if (overlay) frame.rect(0, 0, 960, 540, { texture: plateOf(studio, overlay), blend: true });
        // Slides in from the left: at half way it covers everything up to 550, and at 1 the full
        // width. Being drawn after the plate, it hides that too.
        if (wipe > 0) frame.rect(-1100 + 1100 * wipe, 0, 1100, 540, { flat: [0.6, 0.08, 0.1, 1] });
        // The logo rides in with the wipe, from -6 to the centre, or rocks at about half size on
        // the closing card. It has its own camera and light, so its place doesn't depend on the
        // shot, and it comes last so that neither plate nor wipe covers it.
        if (wipe > 0 || isCard) {
          const turns = isCard ? 0.9 * Math.sin((t - CARD) * 1.3) : 0;
          const size = isCard ? 0.52 : 1;
          frame.begin(
            {
              sunDir: [-0.3, -0.5, -0.8],
              sunColor: [0.6, 0.6, 0.6],
              ambTop: [0.6, 0.6, 0.6],
              ambBottom: [0.45, 0.4, 0.36],
            },
            { eye: [0, 0, 8], at: [0, 0, 0], fov: 36 },
            frame.main,
            true,
          );
          r.draw(
            logo,
            M4.chain(M4.translate(isCard ? 2.6 : -6 + 6 * wipe, isCard ? 0.75 : 0, 0), M4.rotY(turns), M4.scale(size)),
            { spec: [0.4, 20] },
          );
        }
        return { polys, shot: { scene: st.shot, cam: String(st.index) }, fade: rise(t, 49.6, 49.95) };
      },
    };
  },
};
