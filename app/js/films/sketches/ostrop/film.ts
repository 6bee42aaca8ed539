/*
 * Turns a moment of the film into a picture. `furnish` builds the meshes and helpers once per
 * renderer, while sets and people are made on first request and kept in two maps. For a frame,
 * `render` asks `stage(t)` for a description of that moment and hands the same object to the
 * drawing functions, which take from it the set, the wind, the camera and the hands. The world is
 * drawn first, then hands and weapon in a pass of their own, then the flat overlay. Sprites are
 * collected between `fx.begin` and `fx.draw`, so what emits fire, smoke or dust has to run between
 * the two.
 */
import { FilmFrame } from '#kits/films/frame.ts';
import { Person } from '#kits/films/person/person.ts';
import { linesOf } from '#kits/films/speech.ts';
import { Effects } from '#kits/films/sprites.ts';
import type { Batches } from '#kits/films/textures.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { Camera, DrawOptions, Lighting, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { pdaStrip, textures } from '../kit/village-art.ts';
import { burntLook, fortLook, ogreLook } from './cast.ts';
import { Leaves, ThingPainter } from './drawing.ts';
import { drawFlash, draw as drawGun, gunMeshes } from './gun.ts';
import { holes } from './holes.ts';
import { baseEnv, buildHeaven, gradeAt, SUN } from './light.ts';
import { fortAt, genaAt, type Seen, sleeperAt, sleeperLook } from './people.ts';
import { Ribbon } from './ribbon.ts';
import { duration, moments, speech } from './script.ts';
import { buildSet, gateLeaf, signs } from './sets.ts';
import { gateAngle, type Stage, stage } from './stage.ts';
import { fieldHinge, yardHinge } from './tables.ts';
import { type SetName, shots } from './track.ts';
import { windAt } from './wind.ts';

/** Plants that bend; `branches` belong to trees, which bend less. */
const bends: Readonly<Record<string, number>> = {
  tuft: 0.34,
  bush: 0.16,
  leavesBrown: 0.02,
  leavesGreen: 0.02,
  branches: 0.02,
};

/** What is golden in the field. */
const ripe = new Set(['grass', 'tuft', 'bush']);

/**
 * The keys serve twice: as the names `personOf` accepts and as the keys under which finished
 * people are cached.
 */
const lookOf = { gena: ogreLook, fort: fortLook, burnt: burntLook, sleeper: sleeperLook };

/** All that the film is made of, built once. */
function furnish(r: Renderer) {
  const frame = new FilmFrame(r, { width: 960, height: 540 });
  const { width: OV_W, height: OV_H } = frame;
  // Signs are listed by name, but `pda:` is a function of its text, so `drawHud` can ask for
  // whatever line is due. The 1152 by 80 strip has the same proportions as the 288 by 20 rectangle
  // it is shown in.
  const T = textures(r, { ...signs, 'pda:': (text) => [1152, 80, pdaStrip(text), { clamp: true }] });
  const fx = new Effects(r);
  const painter = new ThingPainter(r, T);
  const G = gunMeshes(r);
  const leaves = new Leaves(r, 150, windAt, duration);
  const heaven = r.build(buildHeaven);
  const leaf = r.build((b) => gateLeaf(b, 1.2));
  const hole = r.build((b) => b.disc(0.028, 7, 0x0c0a08));
  const tie = new Ribbon(r, { length: 0.4, width: 0.05, colour: 0x7a3a86, steps: 7, flare: 0.5 });
  const paper = r.build((b) => {
    b.quad([-0.105, 0, 0], [0.105, 0, 0], [0.105, 0.3, 0], [-0.105, 0.3, 0], 0xf6f2e6);
    // Lines of print run from height 0.24 down to 0.1, and every other one is 0.11 wide instead of
    // 0.15. They stand 0.002 before the sheet, so that the two surfaces do not fight over depth.
    for (let row = 0; row < 5; row++)
      b.at(0, 0.24 - row * 0.035, 0.002, () => b.box(0.15 - (row % 2) * 0.04, 0.008, 0.001, 0x6a6a70));
    b.at(0.05, 0.05, 0.002, () => b.box(0.05, 0.05, 0.001, 0x7a3a9a));
  });
  const sets = new Map<SetName, Batches>();
  const people = new Map<string, Person>();
  const cloth: Mesh = r.build(buildLoin);
  return {
    r,
    frame,
    OV_W,
    OV_H,
    T,
    fx,
    painter,
    G,
    leaves,
    heaven,
    leaf,
    hole,
    tie,
    paper,
    sets,
    people,
    cloth,
  };
}
/**
 * Taken from what `furnish` returns, so a new field there needs no second declaration.
 */
type Studio = ReturnType<typeof furnish>;

/**
 * Builds a set at the first request and returns the same batches afterwards. Writing the entry
 * again on a hit changes nothing.
 */
function setOf(studio: Studio, name: SetName) {
  const { sets } = studio;
  const made = sets.get(name) ?? buildSet(name);
  sets.set(name, made);
  return made;
}

/**
 * Works like `setOf`, with the role as key. Whole and burnt are two separate people here, although
 * `drawFort` treats them as one character.
 */
function personOf(studio: Studio, who: keyof typeof lookOf) {
  const { people, r } = studio;
  const made = people.get(who) ?? new Person(r, lookOf[who]);
  people.set(who, made);
  return made;
}

// ── What stands in the world ──

/** The batches of a set; what grows bends in the wind. */
function drawSet(studio: Studio, { set, t, wind }: Stage): void {
  const { T, r } = studio;
  setOf(studio, set).draw(r, T, null, (key) => {
    // The slow wave keeps the wind's share between 0.5 and 1, and the quick one adds a tremble
    // even at wind 0. A tuft at wind 1 thus leans by about 0.16 to 0.35. Surfaces not listed in
    // `bends` get 0 and stay rigid.
    const bend = (bends[key] ?? 0) * (wind * (0.75 + 0.25 * Math.sin(t * 2.3)) + 0.04 * Math.sin(t * 7));
    const tint = set === 'field' && ripe.has(key) ? { tint: [1.3, 1.16, 0.84] } : {};
    if (!bend) return tint;
    // A shear, not a turn: x and z shift in proportion to height, so roots at height 0 stay where
    // they are and tips move furthest.
    const pre = M4.ident();
    pre[4] = bend * 0.4;
    pre[6] = bend;
    return { pre, ...tint };
  });
}

function drawGate(studio: Studio, { set, t }: Stage): void {
  const { leaf, r } = studio;
  // Negative before the gate is torn off, when the flight below is the identity and the leaf
  // simply hangs. One second after, it is 1.9 to the side, 3.5 up and 5 towards −z; after four
  // seconds it is no longer drawn.
  const away = t - moments.tornOff;
  if (set === 'yard') {
    const [x, z] = yardHinge;
    if (away > 4) return;
    // Off its hinges, over the trees, towards the field.
    const fly: Matrix =
      away > 0
        ? M4.chain(
            M4.translate(away * 1.9, 1.4 * away + 2.1 * away * away, -1.6 * away - 3.4 * away * away),
            M4.rotX(-2.4 * away),
            M4.rotZ(1.3 * away),
          )
        : M4.ident();
    // The rightmost matrix acts first: the leaf swings about its own edge, then tumbles and flies,
    // and is finally carried to the hinge.
    r.draw(leaf, M4.chain(M4.translate(x, 0, z), fly, M4.rotY(gateAngle(set, t))));
  }
  if (set === 'field')
    r.draw(leaf, M4.chain(M4.translate(fieldHinge[0], 0, fieldHinge[1]), M4.rotY(gateAngle(set, t))));
}

/**
 * A hole appears at its own time and stays while its set is shown. Nothing is remembered between
 * frames, so jumping to any moment gives the right number of holes.
 */
function drawHoles(studio: Studio, { set, t }: Stage): void {
  const { hole, r } = studio;
  for (const [at, [x, y, z], place] of holes)
    if (place === set && t >= at) r.draw(hole, M4.chain(M4.translate(x, y, z), M4.rotX(Math.PI / 2)));
}

function drawFort(
  studio: Studio,
  seen: Seen & { isBurnt: boolean },
  { t, set, wind }: Stage,
  options?: DrawOptions,
): void {
  const { tie, paper, r } = studio;
  const { m, acting, isBurnt } = seen;
  personOf(studio, isBurnt ? 'burnt' : 'fort').draw(m, acting, options);
  // With options given, only the body is drawn; tie and paper belong to the plain call.
  if (options) return;
  if (!isBurnt) {
    // Both are taken through the chest matrix, so the knot and the direction it faces follow every
    // lean of the body.
    const knot = M4.point(m.chest, [0, 0.335, 0.088]);
    const ahead = M4.dir(m.chest, [0, 0, 1]);
    tie.draw(knot, { wind: set === 'lane' ? 1 : wind * 1.5, t, way: [0.9, 0, 0.42], face: ahead });
  }
  // A certificate, and later an act. Neither stays.
  const [from, to] = isBurnt ? [90.9, 93.6] : [21.5, 23.9];
  // The extra 2.4 seconds are for the flight: the first sheet is seen from 21.5 to 26.3, the
  // second from 90.9 to 96.
  if (t < from || t > to + 2.4) return;
  const held = M4.chain(
    m.handR,
    M4.translate(0, -0.09, 0.03),
    M4.rotX(Math.PI / 2),
    M4.rotY(-1.5),
    M4.translate(0, -0.04, 0),
  );
  // Zero as long as the sheet is held, which makes the shifts and turns below vanish, so it leaves
  // the hand without a jump. One second after release it is 3.4 along x and 1.2 along z away, and
  // still spinning.
  const since = Math.max(0, t - to);
  const flown = M4.chain(
    M4.translate(since * 3.4, since * 1.1 + 0.3 * Math.sin(since * 5), since * 1.2),
    held,
    M4.rotX(since * 9),
    M4.rotY(since * 6),
  );
  r.draw(paper, flown, isBurnt ? { tint: [0.62, 0.5, 0.4] } : {});
}

function drawPeople(studio: Studio, now: Stage): void {
  const { T, fx, painter, cloth, r } = studio;
  const gena = genaAt(now.set, now.t);
  const fort = fortAt(now.set, now.t);
  const skin = { texture: T.get('skinGreen'), tint: [1.78, 1.5, 2.5] };
  // One closure for both uses, so that shadow and body come from the same poses. The loincloth and
  // the sleepers are drawn outside it and throw no shadow here.
  const all = (options?: DrawOptions) => {
    if (gena) {
      const ogre = personOf(studio, 'gena');
      if (options) ogre.draw(gena.m, gena.acting, options);
      else {
        // One set of options holds for a whole draw call, so the ogre is drawn twice: once with
        // the skin texture and without head and hands, once with his own look and without the
        // torso.
        ogre.draw(gena.m, { ...gena.acting, hide: ['head', 'hands'] }, skin);
        ogre.draw(gena.m, { ...gena.acting, hide: ['torso'] });
      }
    }
    if (fort) drawFort(studio, fort, now, options);
  };
  // The shadow plane is at 0.03, a little above height 0, and is drawn before the bodies that
  // stand on it.
  throwShadows(r, floorAt(0.03), { dir: V3.norm(SUN) }, all, 0.3);
  all();
  if (gena) r.draw(cloth, gena.m.pelvis, { texture: T.get('loin') });
  // One sleeper mesh is enough for any number of beds: it is drawn again for each, placed by the
  // same `placeOf` that the painter offers for the bed itself.
  for (const thing of now.things) {
    if (thing.kind !== 'bed') continue;
    const { m, acting } = sleeperAt(painter.placeOf(thing), now.t);
    personOf(studio, 'sleeper').draw(m, acting);
  }
  if (fort?.isBurnt && now.t > 86) {
    const [x, y, z] = fort.m.pts.head;
    fx.smoke([x, y + 0.16, z], 0.16, {
      puffs: 6,
      height: 0.6,
      dense: 0.4,
      wind: [0.5 * now.wind, 0, 0.8 * now.wind],
    });
  }
}

function drawFires(studio: Studio, { set, t, wind }: Stage): void {
  const { fx } = studio;
  const blown = [0.7 * wind, 0, 1.6 * wind];
  // The seed sets fires apart from each other. In the lane the z coordinate doubles as seed, since
  // the three differ there.
  const burn = (x: number, z: number, seed: number) => {
    fx.fire([x, 0.74, z], 0.62, { seed });
    fx.smoke([x, 1.3, z], 0.5, { seed, wind: blown, height: 2.6, dense: 0.42 });
  };
  if (set === 'road') burn(3.3, 1.2, 1);
  if (set === 'yard') burn(4.4, 2, 2);
  if (set === 'lane')
    for (const [x, z] of [
      [2.9, -12.4],
      [2.9, -30],
      [-2.9, -15],
    ] as const)
      burn(x, z, z);
  if (set === 'yard') fx.dust([2.6, 0.1, -4.6], moments.opened, 0.7);
  // `at` counts seconds before the tin lands, so the puffs come nearer one by one: z −44 two
  // seconds ahead, −34 one second ahead, −23.9 at the landing.
  if (set === 'lane')
    for (const [at, z] of [
      [2, -44],
      [1, -34],
      [0, -23.9],
    ] as const)
      fx.dust([0, 0.1, z], moments.tinLands - at, 1.6);
  if (set === 'field') drawTracers(studio, t);
}

/** Bullets that the wind has talked into coming along. */
function drawTracers(studio: Studio, t: number): void {
  const { fx } = studio;
  for (let shot = 0; shot < 18; shot++) {
    // Eighteen shots a tenth of a second apart, the first at 96.4 and the last at 98.1. Each lives
    // five seconds, so the last is gone after 103.1.
    const since = t - 96.4 - shot / 10;
    if (since < 0 || since > 5) continue;
    const x = 1 + 0.5 * since + 0.36 * since * since + 0.16 * Math.sin(shot * 2.4);
    // The bullet flies off along −z, slows, and turns back: it is furthest, near −11.7, after
    // about 1.35 seconds, and passes its starting −7 again after about 2.7.
    const z = -7 - 7 * since + 2.6 * since * since;
    const y = 1.5 + 0.35 * Math.abs(Math.sin(since * 3.1 + shot)) + 0.12 * Math.sin(shot * 5);
    // Two additive squares at one place: a wide amber glow and a small, almost white core.
    fx.sprites.square([x, y, z], 0.16, { part: [0.02, 0.52, 0.23, 0.73], colour: [1, 0.72, 0.3], adds: true });
    fx.sprites.square([x, y, z], 0.06, { part: [0.02, 0.52, 0.23, 0.73], colour: [1, 1, 0.9], adds: true });
  }
}

// ── Passes ──

/** The picture without what lies over it. */
function draw3D(studio: Studio, now: Stage): void {
  // Solid things come first and the blended sprites after them, so that smoke and fire are laid
  // over a finished world. `drawView` is last because it begins a new pass with another lens.
  const { frame, fx, painter, leaves, heaven, r } = studio;
  const { camera, gun, set, t } = now;
  const lens: Camera = {
    ...camera,
    near: 0.05,
    far: 420,
    grade: gradeAt(set, t),
    fx: { vignette: 0.3, grain: 0.022, time: t },
  };
  const env = baseEnv(set);
  // The height is dropped, so the light of a shot stays level with the eye however the camera
  // tilts. Eye and target must differ in x or z, or there is no direction left to normalise.
  const ahead = V3.norm([camera.at[0] - camera.eye[0], 0, camera.at[2] - camera.eye[2]]);
  // `baseEnv` returns a new object at each call, so this change does not last into the next frame.
  if (gun.flash) env.points = [{ pos: V3.add(camera.eye, V3.mul(ahead, 1.2)), color: [1.9, 1.2, 0.5] }];
  frame.begin(env, lens);
  // The sky moves with the eye in x and z, so no walk brings its edge nearer. Fog is off because
  // it would swallow a dome 180 away.
  r.draw(heaven, M4.translate(camera.eye[0], -6, camera.eye[2]), { glows: true, noFog: true });
  drawSet(studio, now);
  drawGate(studio, now);
  drawHoles(studio, now);
  fx.begin(lens, t);
  painter.things(now);
  drawPeople(studio, now);
  leaves.draw(t, camera.eye, now.wind);
  drawFires(studio, now);
  fx.draw();
  drawView(studio, now, env, lens);
}

/** Hands and weapon, over the world. */
function drawView(studio: Studio, { gun, camera }: Stage, env: Lighting, world: Camera): void {
  const { frame, T, G, r } = studio;
  if (gun.mode === 'none') return;
  // The hands live in the eye's own space, with the eye at the origin looking along −z. The sun is
  // turned into that space, so light on the weapon shifts as the camera turns.
  const view = M4.lookAt(camera.eye, camera.at);
  const light: Lighting = {
    sunDir: V3.norm(M4.dir(view, env.sunDir!)),
    sunColor: [0.62, 0.55, 0.48],
    ambTop: [0.42, 0.4, 0.44],
    ambBottom: [0.22, 0.2, 0.18],
    fogColor: env.fogColor!,
    fogNear: 50,
    fogFar: 100,
    points: gun.flash ? [{ pos: [0, 0.02, -0.75], color: [2.2, 1.4, 0.6] }] : [],
  };
  // Grade, grain and vignette are taken over from the world's lens; otherwise the hands would look
  // pasted on.
  const { grade, fx: film } = world;
  const lens: Camera = {
    fov: 58,
    near: 0.01,
    far: 20,
    eye: [0, 0, 0],
    at: [0, 0, -1],
    ...(grade && { grade }),
    ...(film && { fx: film }),
  };
  frame.begin(light, lens, frame.main, true);
  const muzzle = drawGun(r, T, G, gun);
  if (muzzle && gun.flash) drawFlash(r, T, G, muzzle, gun.kick, gun.shotN);
}

function drawHud(studio: Studio, { hud, flare, fadeIn, fadeOut }: Stage): void {
  const { frame, OV_W, OV_H, T } = studio;
  frame.overlay();
  const show = (key: string, x: number, y: number, w: number, h: number, alpha = 1) =>
    frame.rect(x, y, w, h, { texture: T.get(key), blend: true, alpha });
  const [x, y] = [OV_W / 2, OV_H / 2];
  if (hud.cross) show('crosshair', x - 7, y - 7, 14, 14, 0.7);
  if (hud.label) show('label', x - 132, y + 6, 128, 36);
  if (hud.hint) show('hint', x - 6, y + 8, 420, 17.5);
  // The key carries the text itself, so each new message is a texture of its own.
  if (hud.pda) show(`pda:${hud.pda}`, 12, 424, 288, 20);
  // The value is both switch and opacity: the mark fades as it falls to 0.
  if (hud.hit > 0) show('hit', x - 60, 30, 120, 30, hud.hit);
  const cover = (colour: readonly number[], alpha: number, additive = false) => {
    if (alpha > 0) frame.rect(0, 0, OV_W, OV_H, { flat: [...colour, 1], alpha, blend: !additive, additive });
  };
  // The flare only adds light and comes before the blacks. With either fade at 1 the picture is
  // therefore black, however strong the flare.
  cover([1, 0.7, 0.32], 0.62 * flare, true);
  cover([0, 0, 0], fadeIn);
  cover([0, 0, 0], fadeOut);
}

export const film: SpokenFilm = {
  duration,
  lines: linesOf(speech),
  aspect: 16 / 9,
  create(r) {
    const studio = furnish(r);
    const { frame, T } = studio;
    return {
      // A generator, so the caller can breathe between jobs. It yields the share done, ending at
      // exactly 1. Sets and people come before the trial frames; shots that repeat a set find it
      // already in the cache.
      *warm() {
        const work = [
          ...shots.map(
            ({ set }) =>
              () =>
                setOf(studio, set),
          ),
          ...(['gena', 'fort', 'burnt', 'sleeper'] as const).map((who) => () => personOf(studio, who)),
          () => T.warm(),
          // What is drawn once does not falter later.
          ...[14, 45, 60, 113].map((t) => () => draw3D(studio, stage(t))),
        ];
        for (const [at, make] of work.entries()) {
          make();
          yield (at + 1) / work.length;
        }
      },
      render(time) {
        const t = clamp(time, 0, duration);
        frame.clear();
        const { field } = moments;
        // For 0.22 seconds around the change to the field two pictures are mixed. At the change
        // itself `k` is 0.1 / 0.22, about 0.45. The times are clamped so that the old picture
        // never gets past the change and the new one never starts before it.
        if (t >= field - 0.1 && t < field + 0.12) {
          const k = (t - field + 0.1) / 0.22;
          frame.crossFade(
            k,
            () => draw3D(studio, stage(Math.min(t, field - 0.01))),
            () => draw3D(studio, stage(Math.max(t, field))),
          );
          return { polys: frame.polys };
        }
        const now = stage(t);
        draw3D(studio, now);
        // Read before the overlay is drawn, so its rectangles are not counted.
        const { polys } = frame;
        drawHud(studio, now);
        return { polys, shot: { scene: now.set } };
      },
    };
  },
};

/** What an ogre wears, seen from his pelvis. */
function buildLoin(b: Builder): void {
  const columns = 26;
  // `u` runs around the hips and `v` from waist to hem. The waves, 5 in the hem and 9 in the
  // folds, are whole numbers, so the cloth closes where `u` 1 meets `u` 0. Both are scaled by `v`:
  // the waist stays even at 0.13, while the hem hangs between −0.26 and −0.36.
  b.grid(columns, 5, (u, v) => {
    const angle = u * 2 * Math.PI;
    const fall = 0.13 - v * (0.44 + 0.05 * Math.sin(angle * 5));
    const wide = 0.335 + 0.035 * v + 0.012 * Math.sin(angle * 9) * v;
    const [s, c] = [Math.sin(angle), Math.cos(angle)];
    return b.vertex([s * wide, fall, c * wide * 0.86 + 0.035], [s, 0.12, c], [1, 1, 1, 0], u * 5, v * 1.4);
  });
}
