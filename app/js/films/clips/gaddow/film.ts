/*
 * Puts the clip on its stage: it lights and draws four places and hands the player a film that can
 * be warmed up and rendered at a time `t`. For each moment `worldFor` says how things stand,
 * `lightFor` turns that into lighting, and the place of the shot draws its doors, dogs, crowd or
 * mouth from the same world. The blur, the view through a hole and the title come on top. Movement
 * follows from `t` and the song's beat, while the only things kept here between frames are meshes
 * and builders, held per renderer in weak maps.
 */
import type { Film } from '#kits/films/film-player.ts';
import { type Shot, within } from '#kits/films/frame.ts';
import { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, type V, V3 } from '#lib/gpu/matrices.ts';
import { floorAt } from '#lib/gpu/planes.ts';
import type { Lighting, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { type CastMoment, type CastPlace, CastStage, type CastTools } from '../kit/cast/stage.ts';
import { buildCrowd, type CrowdRow, drawCrowd } from '../kit/crowd.ts';
import { ALL_FORMS, type DogMeshes, dogMeshes, drawDog } from './cast.ts';
import { mouthFor } from './motion.ts';
import { TEXTURES } from './paint.ts';
import { betweenHands, type Drummer, drummerArms, KIT } from './people.ts';
import { buildMouth, clubSet, LAMPS, LOOSE, STALL_D, STALLS, streetSet, THINGS, wcSet } from './sets.ts';
import { BEAT, DURATION, energyAt, music, punch, SHOTS, song } from './shots.ts';
import { doorAngle, HOLE, SEE_EYE, type World, worldFor } from './world.ts';

export { music };

const { sin, PI, max } = Math;
type Now = CastMoment<World>;

// ── Light ──

const lamp = (pos: readonly number[], color: readonly number[], k: number, fall = 0.4, radius = 6) => ({
  pos,
  color,
  k,
  fall,
  radius,
});
/** The green of old tubes, as far as a hall has them. */
const tubes = (green: number): V => [0.96 - 0.16 * green, 1, 0.95 - 0.13 * green];

/**
 * Chooses by `world.light.mode`, one early return after another; a mode that none of them names
 * ends up with the dance floor's lights. `dark` weakens only the sun, by way of `sun`, so ambient
 * light and lamps keep their strength, and 'white' and 'macro' take no notice of it.
 */
function lightFor({ t, world, camera }: Now): Lighting {
  const { mode, key = [0.5, -0.75], green = 0, cold, bright } = world.light;
  const beat = punch(t) * energyAt(t);
  const dim = 1 - (world.dark ?? 0);
  const sun = (colour: readonly number[]) => V3.mul(colour, dim);
  // The x and z around which the stall's lamps are set, so moving `key` moves them together.
  const [kx, kz] = key;
  if (mode === 'stall' || mode === 'girlStall') {
    const warm = mode === 'girlStall' ? [1, 0.82, 0.86] : cold ? [0.72, 0.9, 1] : [1, 0.9, 0.72];
    return {
      sunDir: V3.norm([-0.25, -0.75, -0.6]),
      sunColor: sun(V3.mul(warm, 0.34)),
      ambTop: [0.42, 0.48, 0.5],
      ambBottom: mode === 'girlStall' ? [0.36, 0.26, 0.32] : [0.28, 0.28, 0.26],
      clear: [0.03, 0.05, 0.06],
      points: [
        lamp([kx + 0.15, 2.35, kz + 0.55], warm, 1.05, 0.35, 4),
        lamp([kx - 0.3, 1.3, kz + 0.95], V3.mul(warm, 0.8), 0.45, 0.6, 3),
        ...(world.hole ? [lamp(V3.add(SEE_EYE, [-0.05, 0.2, 0.25]), [1, 0.9, 0.84], 0.75, 0.6, 2)] : []),
        lamp(
          [kx, 2, -STALL_D + 0.15],
          mode === 'girlStall' ? [1, 0.4, 0.7] : [0.3, 0.9, 0.85],
          0.5 + 0.3 * beat,
          0.8,
          2,
        ),
      ],
    };
  }
  if (mode === 'hall' || mode === 'backlit') {
    const tone = mode === 'backlit' ? ([1, 0.86, 0.74] as V) : tubes(green);
    const k = bright ? 1.12 : 1;
    // Whoever looks at the sinks sees faces that the stalls' side lights.
    const isBack = camera.at![2]! > camera.eye![2]!;
    return {
      sunDir: V3.norm([-0.2, -0.75, isBack ? 0.62 : -0.62]),
      sunColor: sun(V3.mul(tone, 0.5 * k)),
      ambTop: V3.mul(tone, 0.54 * k),
      ambBottom: V3.mul([0.38, 0.42, 0.44], k),
      clear: [0.04, 0.06, 0.06],
      points: [
        ...[-3.2, -0.9, 1.4, 3.7].map((x) => lamp([x, 2.7, 1.4], tone, 0.5 * k, 0.3, 5)),
        ...(mode === 'backlit'
          ? [lamp([0.6, 2.1, 2.9], [1, 0.9, 0.6], 1.7, 0.5, 4), lamp([0.4, 1.6, 0.3], [1, 0.85, 0.8], 0.55, 0.4, 3)]
          : []),
        // Bass comes through the wall, and a little of its colour under the door.
        lamp([-5, 0.5, 1.6], [0.9, 0.3, 1], 0.9 * beat, 0.5, 4),
      ],
    };
  }
  if (mode === 'white')
    return {
      sunDir: V3.norm([0.1, -1, -0.25]),
      sunColor: [0.5, 0.5, 0.48],
      ambTop: [0.74, 0.76, 0.76],
      ambBottom: [0.58, 0.6, 0.6],
      clear: [0.3, 0.32, 0.32],
    };
  if (mode === 'street')
    return bright
      ? {
          sunDir: V3.norm([-0.45, -0.42, -0.7]),
          sunColor: sun([1.5, 1.18, 0.85]),
          ambTop: [1.02, 1, 1.06],
          ambBottom: [0.8, 0.7, 0.68],
          fogColor: [0.94, 0.7, 0.58],
          fogNear: 5,
          fogFar: 32,
          clear: [0.96, 0.72, 0.6],
        }
      : {
          sunDir: V3.norm([-0.4, -0.7, -0.6]),
          sunColor: sun([0.34, 0.36, 0.5]),
          ambTop: [0.3, 0.3, 0.46],
          ambBottom: [0.24, 0.18, 0.26],
          fogColor: [0.06, 0.05, 0.1],
          fogNear: 8,
          fogFar: 34,
          clear: [0.05, 0.04, 0.09],
          points: [
            lamp([0, 2.9, -0.7], [0.9, 0.45, 1], 1.3 * flicker(t), 0.25, 7),
            lamp([0.4, 2.1, 1.6], [1, 0.8, 0.6], 0.75, 0.25, 6),
            lamp([-1.4, 2.6, 3.8], [1, 0.8, 0.55], 0.9, 0.25, 6),
          ],
        };
  if (mode === 'macro')
    return {
      sunDir: V3.norm([-0.3, -0.55, -0.8]),
      sunColor: [0.75, 0.68, 0.66],
      ambTop: [0.5, 0.46, 0.5],
      ambBottom: [0.4, 0.3, 0.34],
      clear: [0.02, 0.03, 0.04],
    };
  const isBar = mode === 'bar';
  // One round of colour takes 16 beats, as beat * PI / 8 reaches 2 * PI there. The offsets keep
  // each channel above zero: red runs from 0.2 to 1, green from 0.15 to 0.85, blue from 0.5 to 1.
  const hue = (shift: number): V => {
    const a = (song.beatAt(t) * PI) / 8 + shift;
    return [0.6 + 0.4 * sin(a), 0.5 + 0.35 * sin(a + 2.1), 0.75 + 0.25 * sin(a + 4.2)];
  };
  // The sun shines from beside and above the camera towards its target, so whatever faces the lens
  // is lit in each shot. The target's own height is replaced by 0.6, which keeps the slope from
  // following the camera's tilt at it.
  const [ax, , az] = camera.at!;
  return {
    sunDir: V3.norm(V3.sub([ax!, 0.6, az!], V3.add(camera.eye!, [0.8, 1.6, 0]))),
    sunColor: sun(isBar ? [0.46, 0.42, 0.36] : [0.62, 0.56, 0.6]),
    ambTop: isBar ? [0.4, 0.36, 0.34] : [0.44, 0.4, 0.56],
    ambBottom: isBar ? [0.3, 0.23, 0.2] : [0.36, 0.25, 0.42],
    fogColor: [0.05, 0.03, 0.09],
    fogNear: 7,
    fogFar: 26,
    clear: [0.03, 0.02, 0.05],
    points: isBar
      ? [
          lamp([8.3, 2.3, -0.6], [1, 0.82, 0.58], 0.8, 0.3, 5),
          lamp([8.3, 2.3, -2.8], [1, 0.78, 0.54], 0.8, 0.3, 5),
          lamp([5.5, 2.4, -1.5], [0.7, 0.3, 1], 0.9 + 0.5 * beat, 0.3, 5),
        ]
      : [
          lamp([ax! - 1.4, 2.9, az! + 1], hue(0), 1 + 0.9 * beat, 0.3, 6),
          lamp([ax! + 1.5, 2.9, az! - 0.9], hue(2.4), 1 + 0.9 * beat, 0.3, 6),
          lamp([0, 2.6, -6.2], [0.9, 0.3, 1], 1.2 + beat, 0.3, 6),
          lamp(V3.add(V3.lerp(camera.eye!, camera.at!, 0.2), [0.3, 0.9, 0]), [1, 0.9, 0.82], 0.7, 0.2, 6),
        ],
  };
}

/** The sign is older than the club; it needs 3.4 seconds each evening. */
export const flicker = (t: number): number => (t < 3.4 && (7.3 * t) % 1 < 0.2 ? 0.55 : 1);

// ── Places that depend on others ──

/** From a point along a way, `y` as long as the way. */
export function along(from: V, to: V, before = 0, more = 0): Matrix {
  const way = V3.sub(to, from);
  // The floor of 1e-6 keeps the division below finite when both ends meet in one point.
  const long = max(1e-6, V3.len(way));
  const up = V3.mul(way, 1 / long);
  // A cross product with a parallel axis has no length, so a way that is nearly upright is crossed
  // with x instead of y.
  const x = V3.norm(V3.cross(up, Math.abs(up[1]) > 0.95 ? [1, 0, 0] : [0, 1, 0]));
  const z = V3.cross(x, up);
  // `before` moves the start back but does not lengthen anything, so `more` has to make up for it.
  // With a way of 0.4 and 0.05 for both, the thing starts 0.05 behind `from`, is 0.45 long and
  // still ends exactly at `to`.
  const start = V3.sub(from, V3.mul(up, before));
  return new Float32Array([...x, 0, ...V3.mul(up, long + more), 0, ...z, 0, ...start, 1]);
}

/**
 * Meshes belong to the renderer that built them, so they are kept per renderer, and the weak key
 * lets them go with it.
 */
const dogs = new WeakMap<Renderer, DogMeshes>();
function drawDogs({ world }: Now, { r, draw }: CastTools): void {
  if (!world.dogs.length) return;
  let meshes = dogs.get(r);
  if (!meshes) dogs.set(r, (meshes = dogMeshes(r)));
  // Without `leash` there is no walker to find, and the dogs run free. A walker who is found must
  // already have his matrices in `m`, since the hand is taken from them.
  const walker = world.leash && world.cast.find(({ id }) => id === 'walker');
  for (const [at, dog] of world.dogs.entries()) {
    const m = drawDog(r, meshes, dog, dog.tint && { tint: dog.tint });
    // Only the last one has somebody at the other end.
    if (!walker || at < world.dogs.length - 1) continue;
    // The hand is 0.28 down the right forearm; the other end sits a little below and behind the
    // middle of the dog's head.
    const hand = M4.point(walker.m!.foreR, [0, -0.28, 0]);
    draw('leash', along(hand, M4.point(m.head!, [0, -0.06, -0.06])));
  }
}

const odd = [0.18, 0.42, 0.48] as const;
const even = [0.14, 0.36, 0.34] as const;

const wc: CastPlace<World> = {
  build: wcSet,
  bloom: 0,
  light: lightFor,
  // Only the hall and the white light get a floor shadow; the stall modes go without.
  shadows: ({ world }) => (world.light.mode === 'hall' || world.light.mode === 'white' ? [[floorAt(0), 0.25]] : []),
  draw(now, tools) {
    const { world } = now;
    const { r, draw, T, parts } = tools;
    // Doors turn about their own hinge, 0.075 to the side of the stall's edge. A door in `hides`
    // is left out, but the picture on that stall's back wall is still drawn.
    for (const k of STALLS) {
      if (!world.hides?.includes(k))
        draw('door', M4.chain(M4.translate(k + 0.075, 0, 0), M4.rotY(-doorAngle(world, k))), {
          tint: V3.mul(k % 2 ? odd : even, 1.7),
          spec: [0.25, 20],
        });
      draw('unit', M4.chain(M4.translate(k + 0.5, 1.92, 0.024 - STALL_D), M4.scale(0.62, 0.31, 1)), {
        texture: T.get(`art:${k}`),
      });
    }
    for (const k of LOOSE) if (!world.noKit) draw('seat', M4.translate(k + 0.5, 0, 0), { spec: [0.3, 24] });
    if (!world.noKit) draw('drums', null, { spec: [0.3, 24] });
    // The pail is turned upside down and takes the place of the hat in the drum kit.
    if (world.pail)
      r.draw(parts.prop('gaddowPail'), M4.chain(M4.translate(KIT.hat[0], KIT.hat[1] - 0.325, KIT.hat[2]), M4.rotX(PI)));
    draw('hole', M4.translate(...HOLE));
    // Compared with undefined, because 0 is a real state: the latch is open and the plate reads
    // 'free'. The plate changes past 0.5, when the bolt has made 45 of its 90 degrees.
    if (world.latch !== undefined) {
      const texture = T.get(world.latch > 0.5 ? 'busy' : 'free');
      const { latch } = world;
      // Turns about the hinge of door 1, at 1 + 0.075, and moves back again. The plate and bolt
      // can therefore be placed as if the door were shut, and they swing with it.
      const leaf = M4.chain(M4.translate(1.075, 0, 0), M4.rotY(-doorAngle(world, 1)), M4.translate(-1.075, 0, 0));
      const on = (x: number, y: number, z: number) => M4.chain(leaf, M4.translate(x, y, z));
      draw('unit', M4.chain(on(1.745, 1.36, 0.03), M4.scale(0.22, 0.055, 1)), { texture });
      draw('unit', M4.chain(on(1.82, 1.25, 0.05), M4.rotZ((latch * PI) / 2), M4.scale(0.04, 0.012, 1)), {
        flat: [0.85, 0.88, 0.92, 1],
      });
    }
    if (world.tongue) {
      // `k` is how far the tongue is out: from 0 to 1 it slides from -0.04 to 0.01 and stretches
      // from 0.4 to 1.4. At 0.01 or less it is not drawn at all, as even 0 would leave a short
      // stump.
      const { k, t: time } = world.tongue;
      const wig = 0.15 * sin(14 * time);
      const place = M4.chain(
        M4.translate(...V3.add(HOLE, [0.01, -0.008, 0])),
        M4.rotY(-PI / 2 + wig),
        M4.rotX(-0.2),
        M4.translate(0, 0, 0.05 * k - 0.04),
        M4.scale(1, 1, 0.4 + k),
      );
      if (k > 0.01) draw('tongue', place, { spec: [0.5, 30] });
    }
    for (const one of world.cast) {
      // The cast is mixed, so `sticks` may be absent and then nothing is drawn; a stick without a
      // hand is skipped too. The two 0.05 let the butt stick out behind the hand while the tip
      // stays where it is.
      for (const { hand, tip } of (one as Drummer).sticks ?? []) if (hand) draw('stick', along(hand, tip, 0.05, 0.05));
      if (one.id === 'sleeper') {
        // The mop stands on the floor and is stretched to end 0.03 above the sleeper's hands, so
        // it fits however high they are.
        const top = V3.add(betweenHands(one), [0, 0.03, 0]);
        draw('mop', M4.chain(M4.translate(top[0], 0, top[2]), M4.scale(1, top[1], 1)));
      }
    }
    drawDogs(now, tools);
  },
};

const crowds = new WeakMap<Renderer, CrowdRow[]>();
/**
 * Two blocks of rows, with the middle between -3.3 and 3.2 left free of the crowd.
 */
const rows = [-6, -5.1, -4.2, -3.3, 3.2, 4.1, 5, 5.9];
const club: CastPlace<World> = {
  build: clubSet,
  bloom: 0,
  light: lightFor,
  surface: (key) => (key === 'dance' ? { spec: [0.5, 22] } : {}),
  draw({ t, world }, { r, T, draw }) {
    draw('unit', M4.chain(M4.translate(-9.9, 2.5, -1.95), M4.rotY(PI / 2), M4.scale(0.9, 0.9, 1)), {
      texture: T.get('picto'),
      glows: true,
    });
    if (!world.crowd) return;
    let crowd = crowds.get(r);
    // Built at the first moment that has a crowd, then reused; the settings below are not read
    // again for this renderer.
    if (!crowd) {
      const colours = [0xc83a6a, 0x3a6ac8, 0xe8a030, 0x2a8a7a, 0x7a4ac0, 0xe8e0d0];
      crowds.set(r, (crowd = buildCrowd(r, { seed: 11, rows, half: 6, gap: 0.72, colours })));
    }
    // `hop` and `cheer` come after the spread, so they win over the same names in `world.crowd`.
    drawCrowd(r, crowd, song, t, { ...world.crowd, hop: 0.05, cheer: energyAt(t) > 0.7 });
  },
  glow({ t, world }, { lights }) {
    if (world.light.mode === 'white') return;
    const k = punch(t);
    for (let i = 0; i < 6; i++) {
      const tint = i % 2 ? [0.3, 1, 0.5] : [0.9, 0.3, 1];
      lights.glow([-7.5 + 3 * i, 3.6, -7.8], 2.2 + k, tint, 0.35 + 0.3 * k);
    }
    // The bar keeps the six glows above but gets no beams; white light has already left with
    // neither.
    if (world.light.mode === 'bar') return;
    for (let i = 0; i < 6; i++)
      for (const z of [-3.4, 3.4]) {
        // The offsets by lamp and side keep the twelve beams from swinging in step.
        const sway = sin(song.beatAt(t) * 0.4 + i * 1.3 + z);
        const from = [-6 + i * 2.4, 3.85, z];
        // The colours move on by one lamp every four beats: at beat 9 the first lamp has 0 + 2 and
        // takes the third colour.
        const tint = [
          [1, 0.3, 0.7],
          [0.3, 0.9, 1],
          [1, 0.8, 0.3],
        ][(i + Math.floor(song.beatAt(t) / 4)) % 3]!;
        lights.beam(from, [from[0]! + 1.6 * sway, 0, z * 0.2], 1.7, tint, 0.06 + 0.08 * k * energyAt(t));
      }
  },
};

/** What the first sun makes of a surface. */
const morning: Readonly<Record<string, readonly number[]>> = {
  houses: [3.2, 2.8, 2.5],
  asphalt: [2.1, 1.95, 1.9],
  bricks: [0.95, 0.98, 1],
};
const street: CastPlace<World> = {
  build: streetSet,
  bloom: 0,
  light: lightFor,
  // Only the surfaces listed in `morning` change, and only in bright light; the rest keep what
  // they were built with.
  surface: (key, { world }) => (world.light.bright && morning[key] ? { tint: morning[key] } : {}),
  shadows: () => [[floorAt(0.016), 0.3]],
  draw: drawDogs,
  glow({ t, world }, { T, draw, lights }) {
    // The sign and its halo share this strength, so they dip together: at 0.55 the halo shrinks
    // from 3.4 to 1.87. `signOn` of 0 puts both out, while the street lamps burn on.
    const s = (world.signOn ?? 1) * flicker(t);
    if (s > 0)
      draw('unit', M4.chain(M4.translate(0, 3.25, -1.85), M4.scale(2.8, 0.7, 1)), {
        texture: T.get('sign'),
        tint: [s, s, s],
        blend: true,
        glows: true,
        noFog: true,
      });
    for (const at of LAMPS) lights.glow(at, 1.4, [1, 0.85, 0.5], 0.55);
    if (s > 0) lights.glow([0, 3.25, -1.6], 3.4 * s, [0.7, 0.25, 0.9], 0.55);
  },
};

/**
 * The lips change shape with each frame, so one builder is cleared and refilled, and the last mesh
 * is handed back to `r.mesh` instead of being dropped.
 */
const mouths = new WeakMap<Renderer, { b: Builder; mesh?: Mesh }>();
/** Nothing but a mouth: what a song looks like to a hole. */
const macro: CastPlace<World> = {
  build: () => {},
  bloom: 0,
  light: lightFor,
  draw({ t }, { r, draw }) {
    let kept = mouths.get(r);
    if (!kept) mouths.set(r, (kept = { b: new Builder() }));
    buildMouth(kept.b.clear(), mouthFor('lips', t));
    kept.mesh = r.mesh(kept.b, kept.mesh);
    // The skin lies 0.03 behind the lips, so that it does not cover them.
    draw('unit', M4.chain(M4.translate(0, 0, -0.03), M4.scale(0.6, 0.6, 1)), { flat: [0.93, 0.71, 0.6, 1] });
    r.draw(kept.mesh, null, { spec: [0.7, 26] });
  },
};

class Gaddow extends CastStage<World> {
  /**
   * As a generator it does nothing until it is stepped: the first step prepares the drummer's
   * arms, then the stage's own steps follow.
   */
  override *warm(): Generator<number> {
    drummerArms();
    yield* super.warm();
  }

  /** What lies before the lens when one looks through a hole. */
  drawHole(t: number): void {
    const { frame, tools } = this;
    // The overlay is `aspect` wide and 1 high, so aspect / 2 and 0.5 are the middle in any window,
    // and the breath is a hundredth of the height.
    frame.overlay(frame.aspect, 1);
    const breath = 0.01 * sin(t * 1.7);
    const place = M4.chain(M4.translate(frame.aspect / 2 + breath, 0.5, 0), M4.scale(1.12, 1.02, 1));
    tools.draw('rim', place, { flat: [0.1, 0.2, 0.21, 0.7], blend: true });
    tools.draw('ring', place, { flat: [0.012, 0.02, 0.024, 1] });
  }
}

export const film: Film = {
  duration: DURATION,
  create(r) {
    // `over` uses `clip` itself, which works because it runs while a frame is drawn, after the
    // constructor has returned. A call from within the constructor would throw.
    const clip: Gaddow = new Gaddow(r, {
      duration: DURATION,
      shots: SHOTS,
      song,
      forms: ALL_FORMS,
      textures: TEXTURES,
      things: THINGS,
      places: { wc, club, street, macro },
      worldFor: (t: number, shot: Shot) => worldFor(t, shot),
      fades: [0.4, 1],
      over(_stage, { t, world }) {
        if (world.blur) clip.frame.blur(world.blur);
        if (world.hole) clip.drawHole(t);
        // The title is up from beat 4 until just before beat 8. Outside that time the function
        // returns before it touches the captions, so anything added for other moments belongs
        // above this point.
        const title = within(t, 4 * BEAT, 8 * BEAT - 0.1, 0.2);
        if (title <= 0) return;
        clip.captions.begin();
        const font = '"Arial Black", Arial, sans-serif';
        const text = (words: string, y: number, size: number, colour: string) =>
          clip.captions.text(
            words,
            0.06,
            y,
            { size, font, weight: 900, colour, align: 'left', shadow: 0.7 },
            { alpha: title, anchor: [0, 0] },
          );
        text('СТАС ГАДДОВ И ЩЕКОЛДА', 0.72, 0.05, '#f8d040');
        text('ЗАНЯТО', 0.78, 0.13, '#ffffff');
      },
    });
    // The arrows keep `this` bound to the stage, so the player may pass the two functions around
    // freely.
    return { warm: () => clip.warm(), render: (t) => clip.render(t) };
  },
};
