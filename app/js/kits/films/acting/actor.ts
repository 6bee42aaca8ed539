import { type V, V3 } from '#lib/gpu/matrices.ts';
import { clamp } from '#lib/numbers.ts';
import type { Expression } from '../face.ts';
import { ease } from '../frame.ts';
import { K } from '../kit.ts';
import { type FaceName, faceOf, mixFaces } from '../person/moods.ts';
import type { Acting } from '../person/person.ts';
import { type Dimensions, type Pose, type Solved, solve } from '../rig.ts';
import { blinkAt } from '../song.ts';
import { mouthOf, type Spoken } from '../speech.ts';
import { hash, type Key } from '../tracks.ts';
import { accentAt, type GestureName, gestures, type Hands, talkWithHands } from './gestures.ts';
import { type Look, lookTo } from './looks.ts';
import { type Action, show, struck } from './reactions.ts';
import { type HandTalk, handTalk } from './speech-gestures.ts';
import { type Ground, type Mark, Walk, walkPose } from './walk.ts';

type Point = readonly number[];

/** Somebody by his name, a place, or whoever speaks. */
export type Interest = string | Point | ((t: number) => Point);

/** What somebody does in a film. Everything but his body and his marks comes by itself when it is left out. */
export interface Role {
  size: Dimensions;
  /** Where he stands and when; he walks between. */
  marks: readonly Mark[];
  /** Comes on with the first of these times, goes with the second. */
  there?: readonly [from: number, to: number];
  /** What he does: an action, or the name of a gesture. */
  doing?: readonly (readonly [from: number, to: number, what: Action | GestureName])[];
  /** What he looks at from a time on; without it, at whoever speaks. */
  looks?: readonly (readonly [t: number, at: Interest])[];
  /** What he feels from a time on. */
  moods?: readonly Key<FaceName>[];
  /** 1 talks with his whole arms, 0.4 hardly at all. */
  liveliness?: number;
  ground?: Ground;
  /** Times of blows that he gives or takes: for two pictures he stands still. */
  blows?: readonly number[];
}

/** Somebody at a time: `person.draw(acted.m, acted.acting)`. */
export interface Acted {
  pose: Pose;
  m: Solved;
  acting: Acting & { grips: Hands };
  /** For cameras. */
  head: V;
  /** Where he faces. */
  yaw: number;
}
export type Ensemble<Who extends string = string> = Partial<Record<Who, Acted>>;

interface Ready {
  role: Role;
  walk: Walk;
  talk: HandTalk;
  seed: number;
}

/**
 * Lets people act: they walk on planted feet, talk with their hands, look at each other, listen, breathe and blink. A
 * frame depends on its time alone.
 *
 *     const play = new Play({ lev: { size, marks: [[0, -3, 0], [2, 0, 0]] }, olya: { … } }, speech);
 *     const people = play.at(t);
 */
export class Play<Who extends string> {
  readonly lines: readonly Spoken[];
  private readonly ready: readonly (readonly [Who, Ready])[];

  constructor(roles: Readonly<Record<Who, Role>>, lines: readonly Spoken[] = []) {
    this.lines = lines;
    this.ready = (Object.entries(roles) as [Who, Role][]).map(([who, role], at) => {
      const seed = at + 1;
      return [who, { role, seed, walk: new Walk(role.marks, role.size.hipX), talk: handTalk(lines, who, seed) }];
    });
  }

  at(time: number): Ensemble<Who> {
    const people: Ensemble<Who> = {};
    for (const [who, ready] of this.ready) {
      const [from, to] = ready.role.there ?? [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY];
      if (time >= from && time < to) people[who] = this.bodyOf(who, ready, struck(time, ready.role.blows ?? []));
    }
    // Looks come last: now everybody's head is where it will be seen.
    for (const [who, ready] of this.ready) {
      const acted = people[who];
      if (acted) this.giveLook(who, ready, acted, time, people);
    }
    return people;
  }

  private bodyOf(who: Who, { role, walk, talk, seed }: Ready, t: number): Acted {
    const { size, ground, doing = [], liveliness = 0.8 } = role;
    const walking = walk.at(t, ground);
    const pose = walkPose(walking, size);
    const hands: Hands = { L: 'relax', R: 'relax' };
    breathe(pose, t, seed, clamp(1 - walking.speed));
    const accent = accentAt(talk.accents, t) * liveliness;
    pose.sp = V3.add(pose.sp!, [0.05 * accent, 0.03 * accent * (hash(seed) < 0.5 ? 1 : -1), 0]);
    const acts = doing.filter(([from, to]) => t > from && t < to);
    for (const [from, to, what] of acts) {
      if (typeof what === 'function') what({ pose, hands, t, from, to, d: size });
    }
    talkWithHands(pose, hands, talk, t, size, seed, liveliness);
    for (const [from, to, what] of acts) {
      if (typeof what === 'string' && what in gestures) show(what)({ pose, hands, t, from, to, d: size });
    }
    const m = solve(pose, size);
    const feeling = feelingAt(role.moods ?? [], t);
    const mood = { ...feeling, brows: (feeling.brows ?? 0) + 0.35 * Math.max(0, accent) };
    const voice = mouthOf(this.lines, who, t);
    const acting = { mood, grips: hands, ...(voice.open > 0 && voice) };
    return { pose, m, acting, head: m.pts.head, yaw: Math.atan2(m.pelvis[8]!, m.pelvis[10]!) };
  }

  private giveLook(who: Who, { role, seed }: Ready, acted: Acted, t: number, people: Ensemble<Who>): void {
    const { pose, acting } = acted;
    const look = lookTo(acted.m, t, (then) => this.interestOf(who, role, then, people));
    const listens = this.nodOf(who, t, seed);
    const drift = K.wobble(t * 0.6, 0.045, seed + 11);
    const own = pose.nk ?? [0, 0, 0];
    const talks = (acting.open ?? 0) * 0.05;
    pose.nk = V3.add(own, [look.pitch + talks + listens + drift[0] * 0.4, look.yaw, drift[2]]);
    pose.sp = V3.add(pose.sp ?? [0, 0, 0], [0, look.twist, 0]);
    acted.m = solve(pose, role.size);
    acted.head = acted.m.pts.head;
    acting.gaze = gazeOf(look, t, seed, (acting.mood as Expression).gaze);
    acting.blink = Math.max(blinkAt(t, seed), look.blink);
  }

  private interestOf(who: Who, role: Role, t: number, people: Ensemble<Who>): Point | undefined {
    const row = role.looks?.findLast(([from]) => from <= t);
    const wanted = row?.[1] ?? 'speaker';
    if (typeof wanted === 'function') return wanted(t);
    if (typeof wanted !== 'string') return wanted;
    if (wanted === 'ahead') return undefined;
    const named = wanted === 'speaker' ? this.partnerOf(who, t) : wanted;
    return people[named as Who]?.m.pts.head;
  }

  /** Listeners look at the speaker; he looks at whoever spoke before him, or will answer. */
  private partnerOf(who: string, t: number): string | undefined {
    const at = this.lines.findLastIndex((line) => line.at - 0.15 <= t);
    const now = this.lines[at];
    if (now && now.who !== who) return now.who;
    const others = [...this.lines.slice(0, Math.max(0, at)).toReversed(), ...this.lines.slice(at + 1)];
    return others.find((line) => line.who !== who)?.who ?? this.ready.find(([id]) => id !== who)?.[0];
  }

  /** Listeners nod now and then, where a phrase ends. */
  private nodOf(who: string, t: number, seed: number): number {
    const line = this.lines.findLast(({ at }) => at <= t);
    if (!line || line.who === who || line.notes.length === 0) return 0;
    const index = line.notes.findLastIndex(({ at, length }, at2, all) => {
      const next = all[at2 + 1];
      return at + length <= t && (!next || next.at - at - length > 0.12);
    });
    if (index < 0 || hash(index, seed + line.at) > 0.55) return 0;
    const since = t - line.notes[index]!.at - line.notes[index]!.length;
    return since < 0.7 ? Math.sin((since / 0.35) * Math.PI) * 0.09 * ease((0.7 - since) / 0.3) : 0;
  }
}

/** Breath, and a weight that goes from one leg to the other. */
export function breathe(pose: Pose, t: number, seed = 1, much = 1): void {
  const breath = Math.sin(t * (1.5 + hash(seed) * 0.4) + seed * 2);
  const weight = Math.tanh(2.2 * Math.sin(t * 0.37 + seed * 1.7)) * much;
  const left = V3.norm([pose.fwd?.[2] ?? 1, 0, -(pose.fwd?.[0] ?? 0)]);
  pose.p = V3.add(pose.p!, V3.add(V3.mul(left, weight * 0.022), [0, -Math.abs(weight) * 0.004, 0]));
  pose.sp = V3.add(pose.sp ?? [0, 0, 0], [-0.012 * breath, 0, -weight * 0.035]);
  pose.up = V3.norm(V3.add(pose.up ?? [0, 1, 0], V3.mul(left, weight * 0.02)));
  for (const side of ['L', 'R'] as const) {
    const hand = pose[`h${side}`];
    if (hand) pose[`h${side}`] = V3.add(hand, [0, breath * 0.004, Math.sin(t * 0.9 + seed) * 0.006 * much]);
  }
}

/** Eyes are never quite still: they jump a little every second or so. */
function gazeOf({ gaze }: Look, t: number, seed: number, own: readonly number[] = [0, 0]): readonly number[] {
  const count = Math.floor(t * 1.3 + hash(seed, 3));
  const [x, y] = [hash(count, seed) - 0.5, hash(count, seed + 9) - 0.5];
  return [clamp(gaze[0] + own[0]! * 0.5 + x * 0.14, -1, 1), clamp(gaze[1] + own[1]! * 0.5 + y * 0.08, -1, 1)];
}

/** A face passes from one mood to the next within a third of a second. */
export function feelingAt(moods: readonly Key<FaceName>[], t: number): Expression {
  const at = moods.findLastIndex(([from]) => from <= t);
  const [from, mood, seconds = 0.35] = moods[Math.max(0, at)] ?? [0, 'calm'];
  return at < 1 ? faceOf(mood) : mixFaces(faceOf(moods[at - 1]![1]), faceOf(mood), ease((t - from) / seconds));
}
