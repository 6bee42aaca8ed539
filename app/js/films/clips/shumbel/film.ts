/*
 * Draws the whole film from nothing but a time: `render` finds the shot, asks its scene for actors
 * and critters, and draws them into that scene's set. Voices go in first, then the skeletons are
 * solved, and only then is the camera aimed, because many cameras are placed relative to a head or
 * a critter. Light comes from the set, and a sun adds a shadow pass before the visible frame
 * begins. Set, actors, mirror, critters and finally bloom follow in that order. Meshes and sets
 * are built in the constructor, and `warm` runs sample frames ahead of playback.
 */
import type { Bones, Pose } from '#kits/films/figure/bones.ts';
import { castShadows, Figure } from '#kits/films/figure/figure.ts';
import type { Film } from '#kits/films/film-player.ts';
import { ease, FilmFrame, lerp, progressOf, type Shot, shotIn } from '#kits/films/frame.ts';
import { Lights } from '#kits/films/lights.ts';
import { M4, type V, V3 } from '#lib/gpu/matrices.ts';
import type { Camera, DrawOptions, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type Critter, Critters } from './critters.ts';
import { buildSets } from './parts.ts';
import { fadeOut, type Moment, SETS } from './sets.ts';
import { beatAt, DURATION, music, SHOTS } from './shots.ts';
import { PROPS } from './things.ts';
import { type Actor, LOOKS, WORLDS } from './world.ts';

export { music };

const { cos, PI, sin } = Math;

/**
 * What a camera may know: the time, its progress `u` through the shot, the beat, and where
 * somebody is.
 */
interface Sight {
  t: number;
  u: number;
  beat: number;
  /** Where somebody's head is. */
  head(id: string): V;
  /**
   * The point a critter stands on, not its head, so cameras add their own height.
   */
  critter(kind: Critter['kind']): V;
}
/**
 * Unrelated slow sine rates keep the drift from visibly repeating, as from a hand-held camera.
 * `shake` scales it: at 1 the eye strays by up to 0.018 sideways, and 0 would hold it still.
 */
const held = (t: number, eye: readonly number[], at: readonly number[], fov: number, shake = 1): Camera => ({
  eye: V3.add(eye, [0.018 * shake * sin(t * 1.9), 0.016 * shake * sin(t * 2.3 + 1), 0]),
  at: V3.add(at, [0.012 * shake * sin(t * 1.4), 0.012 * shake * sin(t * 1.7), 0]),
  fov,
});
const between = (from: readonly number[], to: readonly number[], u: number) => V3.lerp(from, to, ease(u));
/** A blow of the drums throws the camera back. */
const punch = ({ beat }: Sight) => 0.5 + 0.5 * cos(2 * PI * beat);
/**
 * On the beat the eye is 0.16 further along +z, and halfway between beats it is back. The roll
 * takes two beats for a full swing, so it tilts to one side after one beat and to the other after
 * the next.
 */
const rock = (s: Sight, eye: readonly number[], at: readonly number[], fov: number): Camera => ({
  ...held(s.t, V3.add(eye, [0, 0, 0.16 * punch(s)]), at, fov, 2.4),
  roll: 0.05 * sin(PI * s.beat),
});

/**
 * Looked up by scene, then by the shot's `cam`. Both names must exist here, and a camera that asks
 * for a head or a critter needs that one present in the scene during its shots.
 */
const CAMS: Readonly<Record<string, Readonly<Record<string, (s: Sight) => Camera>>>> = {
  room: {
    table: ({ t, u }) => held(t, between([-0.5, 1.5, 1.9], [-0.12, 1.22, 1.35], u), [0.1, 0.55, 0.33], 38, 0.4),
    cover: ({ t, u }) => held(t, between([-0.05, 1.3, 1.05], [0.05, 1.22, 0.85], u), [0.08, 0.52, 0.32], 38, 0.3),
    window: ({ t, u }) => held(t, between([1, 1.75, 2.9], [0.5, 1.65, 1.6], u), [0.05, 1.35, -1.6], 42, 0.6),
    sill: ({ t, u }) => held(t, [lerp(-0.75, 0.2, u), 1.4, -0.25], [-0.25, 1.32, -1.5], 40, 0.5),
    chair: ({ t, u, head }) =>
      held(
        t,
        V3.add(head('rassk'), [lerp(-1, -0.8, u), 0.05, lerp(1.7, 1.4, u)]),
        V3.add(head('rassk'), [0, -0.2, 0.05]),
        40,
        0.5,
      ),
    // The shake grows from 1 to 4 as the camera closes in.
    breath: ({ t, u, head }) =>
      held(t, V3.add(head('rassk'), [-0.72, 0.05, lerp(1.25, 0.85, ease(u))]), head('rassk'), 38, 1 + 3 * u),
    close: ({ t, u }) => held(t, between([0.05, 1.25, 0.95], [-0.35, 1.6, 2.2], u), [0.1, 0.55, 0.3], 38, 0.4),
  },
  school: {
    /** From behind: first the boots, then the bags, then where they are going. */
    boots: ({ t, u, critter }) =>
      held(
        t,
        V3.add(critter('roach'), [
          lerp(0.2, -0.5, ease(u)),
          lerp(0.2, 1.15, ease(u * 1.3 - 0.3)),
          lerp(1.5, 3, ease(u)),
        ]),
        V3.add(critter('roach'), [lerp(-0.05, -0.9, ease(u)), lerp(0.14, 1, ease(u * 1.3 - 0.3)), -1]),
        44,
      ),
    walk: ({ t, u, head }) =>
      held(t, V3.add(head('rassk'), [lerp(-0.9, 0.4, u), -0.1, -4]), V3.add(head('rassk'), [0, -0.75, 0]), 44),
    spring: ({ t, u, head }) =>
      held(t, V3.add(head('rassk'), [lerp(-3.4, -2.8, u), 0, -2.6]), V3.add(head('rassk'), [-0.1, -0.7, 0]), 46),
    stiff: ({ t, u, critter }) =>
      held(t, V3.add(critter('worm'), [lerp(-0.6, 0.2, u), 1, -2.8]), V3.add(critter('worm'), [0.3, 0.86, 0]), 44),
  },
  bath: {
    tub: ({ t, u }) => held(t, between([1.5, 1.7, 1.6], [0.4, 1.4, 0.9], u), [-1.5, 0.75, -0.6], 46),
    wash: ({ t, u, critter }) =>
      held(t, V3.add(critter('roach'), [1.7, 0.9, lerp(0.9, 0.5, u)]), V3.add(critter('roach'), [0.1, 0.75, 0.2]), 42),
    glass: ({ t, u }) => held(t, between([0.7, 1.5, 0.1], [1.2, 1.42, -0.4], u), [1.45, 1.18, -1.7], 42),
    teeth: ({ t, u }) => held(t, [lerp(1.2, 1.5, u), 1.42, -0.75], [1.58, 1.3, -1.7], 36),
    flush: (s) => rock(s, [lerp(0.9, 0.7, s.u), 1.35, -1.25], [0, 0.5, -2.4], 46),
    // `roll` comes after the spread and replaces the swing from `rock` by a steady turn, reaching
    // 1.5 radians at the end of the shot.
    whirl: (s) => ({ ...rock(s, [0, 1.25, -2.2], [0, 0.3, -2.45], 46), roll: s.u * 1.5 }),
    gone: (s) => rock(s, [-0.85, 1.2, -1.1], [0.1, 0.5, -2.3], 50),
  },
  pipe: {
    ride: ({ t, u }) => held(t, [lerp(0.7, -0.5, u), 0.35, lerp(2.4, 2.9, u)], [0, 0.12, -1], 52, 2),
    dark: ({ t, u }) => held(t, [lerp(-0.6, 0.4, u), 0.25, 2.2], [0.05, 0.1, -0.6], 50, 2),
  },
  stage: {
    scream: (s) => rock(s, V3.add(s.head('rassk'), [0.55, -0.2, 1.35]), V3.add(s.head('rassk'), [0, -0.02, 0]), 46),
    face: (s) => rock(s, V3.add(s.head('rassk'), [lerp(-0.7, -0.4, s.u), 0.02, 1]), s.head('rassk'), 42),
    wide: (s) => rock(s, [lerp(-2, 1.4, s.u), 3.2, 7.6], [0, 1.9, -0.2], 44),
    drums: (s) => rock(s, [lerp(1.5, 0.9, s.u), 2.65, 0.9], V3.add(s.head('bolt'), [0, -0.35, 0]), 46),
    heads: (s) => rock(s, [lerp(3.6, 3, s.u), 1.7, 2.6], [0, 1.95, 0.5], 42),
    crowd: (s) => rock(s, [lerp(-0.8, 0.8, s.u), 2.7, -1.9], [0, 1.7, 4], 58),
    guitar: (s) => rock(s, V3.add(s.head('vint'), [-0.7, -0.75, 1.6]), V3.add(s.head('vint'), [0, -0.4, 0]), 44),
    critters: (s) => rock(s, [lerp(-0.5, 0.5, s.u), 1.15, 4.3], [0, 1.65, 1], 40),
    roach: (s) =>
      rock(s, V3.add(s.critter('roach'), [0.5, 0.95, 1.55]), V3.add(s.critter('roach'), [0.1, 0.95, 0]), 46),
    worm: (s) => rock(s, V3.add(s.critter('worm'), [-0.5, 0.95, 1.55]), V3.add(s.critter('worm'), [-0.1, 0.95, 0]), 46),
    soap: (s) => rock(s, between([0, 2, 4], [0, 3.3, 7], s.u), [0, 1.9, 0], 46),
    // An arc from −0.8 to 0.8 radians around the front of the stage: halfway through, the eye is
    // at x = 0, z = 6.2.
    around: (s) => rock(s, [5.6 * sin(-0.8 + s.u * 1.6), 2.4, 1 + 5.2 * cos(-0.8 + s.u * 1.6)], [0, 1.7, 0.4], 44),
  },
};

class Shumbel {
  private readonly r: Renderer;
  private readonly frame: FilmFrame;
  private readonly lights: Lights;
  private readonly parts: ReturnType<typeof buildSets>;
  /**
   * Keyed by actor id, so everybody in a cast needs an entry in LOOKS.
   */
  private readonly figures: Readonly<Record<string, Figure>>;
  private readonly props: Readonly<Record<string, Mesh>>;
  private readonly critters: Critters;

  constructor(r: Renderer) {
    this.r = r;
    this.frame = new FilmFrame(r, 1.85);
    this.lights = new Lights(r);
    this.parts = buildSets(r);
    this.figures = Object.fromEntries(Object.entries(LOOKS).map(([id, look]) => [id, new Figure(r, look)]));
    this.props = Object.fromEntries(Object.entries(PROPS).map(([id, fill]) => [id, r.build(fill)]));
    this.critters = new Critters(r);
  }

  /**
   * Draws the middle of the first shot of each scene, so that whatever is built on first use, such
   * as the critters' faces, is made before playback. A set without a shot is passed over.
   */
  warm(): void {
    for (const figure of Object.values(this.figures)) figure.warm(['happy', 'angry', 'calm']);
    for (const scene of Object.keys(SETS)) {
      const shot = SHOTS.find((each) => each.scene === scene);
      if (shot) this.render((shot.start + shot.end) / 2);
    }
  }

  render(time: number) {
    // Times before the start or past the end show the first or last moment.
    const t = clamp(time, 0, DURATION);
    const shot = shotIn(SHOTS, t);
    const { frame, lights, parts, r } = this;
    const beat = beatAt(t);
    // Both lists are written to below: singing changes the poses, and voices change the critters'
    // mouths.
    const { cast, critters } = WORLDS[shot.scene]!(t, beat, shot);
    // Solved once per frame and shared by the camera, the shadows, the figures and their props.
    const bones = new Map(cast.map((one) => [one.id, this.prepare(one, t)]));
    for (const one of critters) giveVoice(one, t);
    const u = progressOf(shot, t);
    const camera = this.aim(shot, { t, u, beat }, bones, critters);
    const moment: Moment = { t, beat, energy: music.energyAt(t), shot, u, camera, critters };
    const plan = SETS[shot.scene]!;
    const light = plan.env(moment);

    frame.clear();
    if (light.sunDir) {
      // Despite the name these are hip positions; with the critters' middles they stand for where
      // everybody is.
      const heads = [...bones.values()].map((m) => M4.point(m.hips, [0, 0, 0]));
      const all = [...heads, ...critters.map(({ x, y, z }) => [x, y + 0.7, z] as V)];
      // The mean of all points is the middle of the shadowed area. It divides by their number, so
      // a scene with a sun needs at least one actor or critter.
      const mid = V3.mul(
        all.reduce((sum, one) => V3.add(sum, one), [0, 0, 0] as V),
        1 / all.length,
      );
      // Reaches the furthest point plus 1.6 for the limbs and heads around it: with two actors at
      // x = −1 and x = 1, the middle is 0 and the half-width 2.6.
      const half = 1.6 + Math.max(...all.map((one) => V3.len(V3.sub(one, mid))));
      r.shadows(
        light.sunDir,
        mid,
        half,
        () => {
          // Hand-held props are not drawn in this pass.
          for (const { id, pose } of cast) this.figures[id]!.draw(pose, bones.get(id)!);
          for (const one of critters) this.critters.draw(one);
        },
        1024,
        0.9,
      );
    }
    frame.begin(light, camera);
    lights.look(camera);
    plan.draw(lights, parts, moment);
    if (plan.floor === -999) {
      castShadows(r, light.sunDir!, plan.floor, (options) => {
        for (const { id, pose } of cast) this.figures[id]!.draw(pose, bones.get(id)!, options);
        for (const one of critters) if (Math.abs(one.y - plan.floor!) < 0.3) this.critters.draw(one, options);
      });
    }
    for (const { id, pose, props = [] } of cast) {
      this.figures[id]!.draw(pose, bones.get(id)!);
      // A prop hangs on a bone's matrix and follows it. `rot` is listed as x, y, z but acts in the
      // order z, x, y.
      for (const { id: prop, part, at, rot = [0, 0, 0] } of props)
        r.draw(
          this.props[prop]!,
          M4.chain(bones.get(id)![part], M4.translate(...at), M4.rotY(rot[1]), M4.rotX(rot[0]), M4.rotZ(rot[2])),
          { spec: [0.6, 20] },
        );
    }
    // Comes after the set and actors, since the glass is tested against their depth, and before
    // the critters, which are then drawn in front of it. Only critters get a reflection.
    if (shot.cam === 'glass' || shot.cam === 'teeth') this.mirror(critters);
    for (const one of critters) this.critters.draw(one);
    plan.after?.(lights, parts, moment);
    // Works on the finished picture, so it has to follow everything that is drawn.
    frame.bloom({ strength: plan.bloom, gain: 2.6, add: -2 });
    return { shot, polys: frame.polys, fade: fadeOut(t, DURATION), overlay: null };
  }

  /** The bathroom's mirror: whoever stands before it is drawn once more behind its glass. */
  private mirror(critters: readonly Critter[]): void {
    const { r, lights, parts } = this;
    const { gl } = r;
    const depth = -2.885;
    const glass = (options: DrawOptions) =>
      lights.r.draw(lights.plate, M4.chain(M4.translate(1.6, 1.75, depth), M4.scale(0.78, 0.98, 1)), options);
    gl.clear(gl.STENCIL_BUFFER_BIT);
    gl.enable(gl.STENCIL_TEST);
    // Writes 1 wherever the plate passes the depth test and leaves 0 where something nearer hides
    // it.
    gl.stencilFunc(gl.ALWAYS, 1, 255);
    gl.stencilOp(gl.KEEP, gl.KEEP, gl.REPLACE);
    glass({}); // Only where nothing stands before it.
    // From here drawing is confined to the marked pixels, and the mark itself no longer changes.
    gl.stencilFunc(gl.EQUAL, 1, 255);
    gl.stencilOp(gl.KEEP, gl.KEEP, gl.KEEP);
    // Paints the tiles as the mirror's background and pushes the depth there to the far end.
    // Otherwise the wall would hide the reflections, which lie behind it.
    gl.depthFunc(gl.ALWAYS);
    gl.depthRange(1, 1);
    glass({ texture: parts.tiles, tint: [0.8, 0.9, 0.95] });
    gl.depthFunc(gl.LEQUAL);
    gl.depthRange(0, 1);
    // Reflects z in the plane of the glass: a critter at −1.7 stands 1.185 before it and appears
    // at −4.07, just as far behind.
    const pre = M4.chain(M4.translate(0, 0, 2 * depth), M4.scale(1, 1, -1));
    for (const one of critters) this.critters.draw(one, { pre, spec: [0.4, 16], rim: 0.3, tint: [0.85, 0.92, 0.97] });
    gl.depthFunc(gl.ALWAYS);
    // Writes depth without colour: the reflections stay visible, but whatever is drawn later is
    // tested against the glass and not against them.
    gl.colorMask(false, false, false, false);
    glass({}); // From here on it is a solid thing again.
    gl.colorMask(true, true, true, true);
    // Depth test, colour mask and stencil go back to their usual state, because the critters are
    // drawn right after this.
    gl.depthFunc(gl.LEQUAL);
    gl.disable(gl.STENCIL_TEST);
  }

  private prepare({ id, pose }: Actor, t: number): Bones {
    // Has to come before solving, so that the bones belong to the pose that is later drawn.
    sing(pose, id, t);
    return this.figures[id]!.solve(pose);
  }

  private aim(
    shot: Shot,
    time: Omit<Sight, 'head' | 'critter'>,
    bones: Map<string, Bones>,
    critters: readonly Critter[],
  ): Camera {
    const camera = CAMS[shot.scene]![shot.cam]!({
      ...time,
      // The origin of the head bone, moved into the scene. An id outside the cast throws.
      head: (id) => M4.point(bones.get(id)!.head, [0, 0, 0]),
      critter(kind) {
        const { x, y, z } = critters.find((one) => one.kind === kind)!;
        return [x, y, z];
      },
    });
    camera.fx = { vignette: 0.4, grain: 0.03, time: time.t };
    return camera;
  }
}

function sing(pose: Pose, id: string, t: number): void {
  const mouth = music.mouth(id, t);
  // A voice overrides whatever mouth the scene has set.
  if (mouth.open > 0) [pose.mouth, pose.wide] = [mouth.open, mouth.wide];
  else if (pose.mouth === 1) pose.mouth = 0.25; // Screams only while there is a voice.
  // A blink of 0.13 seconds every 3.1. The id's length shifts it: `rassk` (5) blinks at about 1.2
  // seconds, `bolt` (4) at about 2.2, and ids of equal length blink together.
  if ((t + id.length) % 3.1 < 0.13) pose.blink = 1;
}
function giveVoice(one: Critter, t: number): void {
  const mouth = music.mouth(one.kind, t);
  // In silence the mouth stays as the scene set it.
  if (mouth.open > 0) [one.mouth, one.wide] = [mouth.open, mouth.wide];
}

export const film: Film = {
  duration: DURATION,
  // Each call makes its own Shumbel with its own meshes, bound to the given renderer.
  create(r) {
    const shumbel = new Shumbel(r);
    return { warm: () => shumbel.warm(), render: (t) => shumbel.render(t) };
  },
};
