/*
 * Turns events of the match into sounds, voices, particles, screen shake and flashes. One function
 * picks the reaction by the event's type and builds it from small helpers that push particles into
 * the scene. The scene may be missing, in which case the sounds still play and the pictures are
 * left out. Nothing here changes the fight itself.
 */
import { LV_Y } from '../anim/recipes.ts';
import type { Fighter } from '../rules/fighter.ts';
import type { Event } from '../rules/match.ts';
import type { Move } from '../rules/moves.ts';
import type { Audio } from '../sound/audio.ts';
import type { Particle, Scene } from '../view/scene.ts';

type Point = [number, number, number];
const between = (from: number, to: number) => from + Math.random() * (to - from);

function burst(scene: Scene, p: Point, c: readonly number[], count: number, speed: number): void {
  for (let at = 0; at < count; at++) {
    // 7 radians is a little over a full turn, so sparks go in all directions round the point;
    // upwards they lean more often than down.
    const [turn, up] = [Math.random() * 7, between(-0.4, 1)];
    const v: Point = [Math.cos(turn) * speed * between(0.4, 1), up * speed, Math.sin(turn) * speed * between(0.4, 1)];
    scene.parts.push({
      p: [...p],
      v,
      g: 0.0016,
      drag: 0.94,
      s: between(0.02, 0.045),
      t: 0,
      life: Math.round(between(12, 26)),
      k: 'spark',
      c,
    });
  }
}
const flash = (scene: Scene, p: Point, s: number, c: readonly number[], more: Partial<Particle> = {}) =>
  scene.parts.push({ p: [...p], s, grow: s * 0.12, t: 0, life: 8, k: 'spark', c, ...more });

export function dust(scene: Scene, { x, z }: { x: number; z: number }, count: number, size = 0.16): void {
  for (let at = 0; at < count; at++) {
    const turn = Math.random() * 7;
    const v: Point = [Math.cos(turn) * 0.022, between(0.002, 0.012), Math.sin(turn) * 0.022];
    scene.parts.push({
      p: [x, 0.08, z],
      v,
      drag: 0.93,
      s: size * between(0.6, 1),
      grow: 0.008,
      t: 0,
      life: 32,
      k: 'soft',
      c: [0.85, 0.8, 0.72, 0.34],
    });
  }
}

/** Where a blow has met a body. */
function place(a: Fighter, d: Fighter, m: Move): Point {
  // A flying or lying body is met at its own height plus 0.7, another at the height of the move.
  // Small bodies lower that height, large ones do not raise it.
  const y = d.isAirborne() || d.isLying ? d.pos.y + 0.7 : (m.y ?? LV_Y[m.l] ?? 1.1) * Math.min(1, d.B.size);
  const share = 0.72;
  // The point lies 72 percent of the way to the defender: from x 0 to x 1 that is 0.72. Height
  // never drops below 0.12.
  return [a.pos.x + (d.pos.x - a.pos.x) * share, Math.max(0.12, y), a.pos.z + (d.pos.z - a.pos.z) * share];
}

/**
 * Force goes before kind: a kick with 15 damage sounds heavy.
 */
const soundOf = (m: Move) => (m.d >= 15 ? 'heavy' : m.anim?.arch === 'kick' ? 'kick' : 'light');

/** Sparks, dust and sounds of what happens; nobody bleeds. */
export function react(event: Event, scene: Scene | undefined, audio: Audio): void {
  const { type } = event;
  if (type === 'start') {
    if (event.m.d >= 13 && event.m.l !== 't') audio.voice(event.f.def.voice, 'attack');
  } else if (type === 'whiff') audio.play('whiff');
  else if (type === 'jump') audio.play('jump');
  else if (type === 'land') {
    audio.play('step');
    if (scene) dust(scene, event.f.pos, 3, 0.1);
  } else if (type === 'tech') {
    audio.play('pick');
    if (scene) flash(scene, [event.f.pos.x, 0.3, event.f.pos.z], 0.3, [0.5, 0.9, 1, 0.7], { k: 'ring', life: 14 });
  } else if (type === 'bounce' || type === 'thud') {
    const isBig = type === 'thud' && event.big === true;
    audio.play(isBig ? 'bigthud' : 'thud');
    if (scene) {
      dust(scene, event.f.pos, isBig ? 16 : 7);
      // The larger value wins, so a light thud cannot calm a shake already under way.
      scene.shakeAmt = Math.max(scene.shakeAmt, isBig ? 0.06 : 0.015);
    }
  } else if (type === 'hit') {
    const { a, d, m, isCounter } = event;
    audio.play(soundOf(m));
    if (m.d >= 12) audio.voice(d.def.voice, 'hurt');
    // Sound and voice are done by now; only pictures follow.
    if (!scene) return;
    const p = place(a, d, m);
    const c = isCounter ? [1, 0.4, 0.2, 1] : m.d >= 14 ? [1, 0.72, 0.26, 1] : [1, 0.92, 0.6, 1];
    // Everything grows with damage: a blow of 20 gives a flash of 0.32, 14 sparks at speed 0.062
    // and a shake of 0.022.
    flash(scene, p, 0.1 + m.d * 0.011, c);
    if (m.d >= 14) flash(scene, p, 0.16, [...c.slice(0, 3), 0.7], { k: 'ring', grow: 0.035, life: 14 });
    burst(scene, p, c, 4 + Math.round(m.d / 2), 0.03 + m.d * 0.0016);
    scene.shakeAmt = Math.max(scene.shakeAmt, m.d * 0.0011);
    if (isCounter) scene.flash = 0.35;
  } else if (type === 'block' || type === 'parry') {
    audio.play(type);
    if (!scene) return;
    const p = place(event.a, event.d, event.m);
    const c = type === 'parry' ? [0.5, 1, 0.8, 1] : [0.5, 0.7, 1, 0.9];
    flash(scene, p, type === 'parry' ? 0.3 : 0.16, c, { k: 'ring', grow: 0.02, life: 12 });
    burst(scene, p, c, type === 'parry' ? 12 : 4, 0.03);
  } else if (type === 'grab' || type === 'break') audio.play(type);
  else if (type === 'throwHit') {
    audio.play('heavy');
    audio.voice(event.d.def.voice, 'hurt');
    if (!scene) return;
    dust(scene, event.d.pos, 14, 0.2);
    flash(scene, [event.d.pos.x, 0.25, event.d.pos.z], 0.3, [1, 0.8, 0.4, 0.9]);
    scene.shakeAmt = 0.055;
  } else if (type === 'ko') {
    audio.play('ko');
    if (event.d) audio.voice(event.d.def.voice, 'ko');
    if (scene) scene.flash = 1;
  } else if (type === 'down') audio.voice(event.d.def.voice, 'ko');
}
