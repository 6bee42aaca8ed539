import type { Builder } from '#lib/gpu/builder.ts';
import { M4, type Matrix, V3 } from '#lib/gpu/matrices.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting, Mesh, Renderer } from '#lib/gpu/renderer.ts';
import { clamp } from '#lib/numbers.ts';
import { type Ensemble, Play, type Role } from './acting/actor.ts';
import type { Placed } from './cameras.ts';
import { Captions } from './captions.ts';
import { type Bloom, FilmFrame, rise } from './frame.ts';
import type { PersonLook } from './person/look.ts';
import { Person } from './person/person.ts';
import { sizeOf } from './person/sizes.ts';
import { type Solved, turnM } from './rig.ts';
import { linesOf, type Spoken } from './speech.ts';
import { Effects } from './sprites.ts';
import type { SpokenFilm } from './video.ts';

/** A moment of a film. */
export interface Now<Who extends string> {
  t: number;
  /** Seconds since the shot began, and how far it has gone, 0 to 1. */
  since: number;
  u: number;
  people: Ensemble<Who>;
}
/** A camera from a time on. Cameras get everybody's head and heading: `({ people }) => twoShot(people.lev!.head, …)`. */
export type StagedShot<Who extends string> = readonly [from: number, camera: (now: Now<Who>) => Placed, scene?: string];

export interface Picture {
  r: Renderer;
  frame: FilmFrame;
  fx: Effects;
  captions: Captions;
  draw(thing: string, place?: Matrix, options?: DrawOptions): void;
}

export interface StagedParts<Who extends string> {
  /** Seconds. */
  duration: number;
  aspect?: number;
  cast: Readonly<Record<Who, Omit<Role, 'size'> & { look: PersonLook }>>;
  speech?: readonly Spoken[];
  /** Sets by their names; a shot without one is in the first. */
  sets: Readonly<Record<string, (b: Builder) => unknown>>;
  light: Lighting | ((r: Renderer, scene: string) => Lighting);
  shots: readonly StagedShot<Who>[];
  /** Things that move or are carried; `props` draws them. */
  things?: Readonly<Record<string, (b: Builder) => unknown>>;
  props?(now: Now<Who>, picture: Picture): void;
  /** Captions and whatever else lies over the picture. */
  over?(now: Now<Who>, picture: Picture): void;
  bloom?: Bloom;
  /** Seconds of black at the start and the end. */
  fades?: readonly [number, number];
}

/**
 * A film of people on sets, without a main module of one's own: it builds everybody, lets them act and talk, throws their
 * shadows, and cuts between cameras.
 */
export function stagedFilm<Who extends string>(parts: StagedParts<Who>): SpokenFilm {
  const { duration, aspect = 4 / 3, cast, speech = [], shots, sets, fades = [0.5, 0.8] } = parts;
  const names = Object.keys(cast) as Who[];
  const roles = {} as Record<Who, Role>;
  for (const who of names) roles[who] = { ...cast[who], size: sizeOf(cast[who].look.size) };
  const play = new Play<Who>(roles, speech);
  const firstScene = Object.keys(sets)[0]!;
  return {
    duration,
    aspect,
    ...(speech.length > 0 && { lines: linesOf(speech) }),
    create(r) {
      const frame = new FilmFrame(r);
      const [fx, captions] = [new Effects(r), new Captions(frame)];
      const persons = new Map<Who, Person>();
      const meshes = new Map<string, Mesh>();
      const lights = new Map<string, Lighting>();
      const kept = <K, T>(map: Map<K, T>, key: K, make: () => T): T => {
        const found = map.get(key) ?? make();
        map.set(key, found);
        return found;
      };
      const personOf = (who: Who) => kept(persons, who, () => new Person(r, cast[who].look));
      const setOf = (scene: string) => kept(meshes, `set ${scene}`, () => r.build(sets[scene]!));
      const thingOf = (name: string) => kept(meshes, name, () => r.build(parts.things![name]!));
      const lightOf = (scene: string) =>
        kept(lights, scene, () => (typeof parts.light === 'function' ? parts.light(r, scene) : parts.light));
      const picture: Picture = {
        r,
        frame,
        fx,
        captions,
        draw: (thing, place, options) => r.draw(thingOf(thing), place ?? null, options),
      };
      return {
        *warm() {
          const work = [
            ...names.map((who) => () => personOf(who)),
            ...Object.keys(sets).map((scene) => () => [setOf(scene), lightOf(scene)]),
            ...Object.keys(parts.things ?? {}).map((name) => () => thingOf(name)),
          ];
          for (const [at, make] of work.entries()) {
            make();
            yield (at + 1) / work.length;
          }
        },
        render(time) {
          const t = clamp(time, 0, duration);
          const index = Math.max(
            0,
            shots.findLastIndex(([from]) => from <= t),
          );
          const [from, camera, scene = firstScene] = shots[index]!;
          const since = t - from;
          const u = clamp(since / ((shots[index + 1]?.[0] ?? duration) - from));
          const people = play.at(t);
          const now: Now<Who> = { t, since, u, people };
          const light = lightOf(scene);
          const view = { near: 0.05, far: 400, fx: { vignette: 0.25, grain: 0.02, time: t }, ...camera(now) };
          frame.clear();
          frame.begin(light, view);
          fx.begin(view, t);
          r.draw(setOf(scene));
          const act = (options?: DrawOptions) => {
            for (const who of names) {
              const acted = people[who];
              if (acted) personOf(who).draw(acted.m, acted.acting, options);
            }
          };
          throwShadows(r, floorAt(0), { dir: light.sunDir ?? [0, -1, 0] }, act, 0.32);
          act();
          parts.props?.(now, picture);
          fx.draw();
          if (parts.bloom) frame.bloom(parts.bloom);
          parts.over?.(now, picture);
          const fade = Math.max(1 - rise(t, 0, fades[0]), rise(t, duration - fades[1], duration));
          return { polys: frame.polys, shot: { scene, cam: String(index) }, fade };
        },
      };
    },
  };
}

/** The place of something that is carried in one hand; its y goes up through the fist. */
export const carried = (m: Solved, side: 'L' | 'R' = 'R', turn: readonly number[] = [0, 0, 0]): Matrix =>
  M4.chain(m[`hand${side}`], M4.translate(0, -0.075, 0.012), M4.rotX(Math.PI / 2), turnM(turn));

/** The place of something that two hands hold between them; it faces away from the body. `low` is how far it hangs. */
export function between(m: Solved, low = 0, turn: readonly number[] = [0, 0, 0]): Matrix {
  const middle = V3.lerp(M4.point(m.handL, [0, -0.07, 0]), M4.point(m.handR, [0, -0.07, 0]), 0.5);
  const yaw = Math.atan2(m.chest[8]!, m.chest[10]!);
  return M4.chain(M4.translate(...middle), M4.rotY(yaw), turnM(turn), M4.translate(0, -low, 0));
}
