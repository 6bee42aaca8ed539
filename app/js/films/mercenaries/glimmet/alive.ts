// What everybody does without being told: he breathes, blinks, and means what he says.
import { stressesOf } from '#kits/films/speech.ts';
import { hash } from '#kits/films/tracks.ts';
import { cast, speech } from './lines.ts';
import { type Actor, type CastFace, isSpeaking, type Point, V3 } from './scene.ts';

/**
 * Lays breath, spoken stresses and blinks over an actor's pose and hands back a new record, so the
 * given one stays as it was. Stress times are gathered once per speaker at load; for a given
 * moment the latest one becomes a beat that moves spine, neck and free hands. The seed shifts the
 * rhythms, so people with different seeds need not breathe or blink together. An actor without a
 * pose comes back untouched.
 */
type Speaker = keyof typeof cast;
const stresses = Object.fromEntries(
  Object.keys(cast).map((who) => [who, stressesOf(speech, who).map(({ at }) => at)]),
) as Record<Speaker, number[]>;
/** 1 on a stressed syllable, gone soon after. */
function accent(who: Speaker, t: number): number {
  // Needs the times in ascending order. A stress counts from 0.06 before it falls, and the maximum
  // with 0 holds it at 1 until then; 0.1 after it, about 0.5 is left.
  const last = stresses[who].findLast((at) => at <= t + 0.06);
  return last === undefined ? 0 : Math.exp(-Math.max(0, t - last) * 7);
}
const speaks = (cls: Actor['cls'], t: number): boolean => cls !== 'man' && isSpeaking(cls, t);

const open = new Set<CastFace['eyes']>([undefined, 'half', 'wide', 'angry']);
/** With his eyes shut, if they were open. */
const blinking = (actor: Actor): Actor =>
  open.has(actor.face?.eyes) && actor.cls !== 'torchel' ? { ...actor, face: { ...actor.face, eyes: 'shut' } } : actor;
const blinks = (t: number, seed: number): boolean => (t + 5 * hash(seed, 3)) % (2.9 + 1.8 * hash(seed)) < 0.13;

const none: Point = [0, 0, 0];
export function alive(actor: Actor, t: number, seed: number): Actor {
  const { pose, cls, gun, grips } = actor;
  if (!pose) return actor;
  const isTalking = speaks(cls, t) && actor.face?.mouth === 'open';
  const beat = isTalking ? accent(cls as Speaker, t) : 0;
  const breath = Math.sin(t * 1.7 + seed * 1.9);
  const { sp = none, nk = none, hL, hR } = pose;
  const lifted = (hand: Point | undefined, share: number) =>
    hand && V3.add(hand, [0, 0.07 * beat * share, 0.05 * beat * share]);
  const moved: Actor = {
    ...actor,
    pose: {
      ...pose,
      sp: V3.add(sp, [0.012 * breath + 0.03 * beat, 0, 0]),
      nk: V3.add(nk, [
        0.09 * beat - 0.012 * breath,
        0.02 * Math.sin(t * 0.7 + seed),
        0.03 * beat * (seed % 2 ? 1 : -1),
      ]),
      // Hands that hold something stay with it.
      ...(!gun &&
        grips?.L !== 'grip' &&
        grips?.R !== 'grip' &&
        beat > 0.02 &&
        hL &&
        hR && { hL: lifted(hL, 0.6)!, hR: lifted(hR, 1)! }),
    },
  };
  return !isTalking && blinks(t, seed) ? blinking(moved) : moved;
}
