/*
 * Carries a throw from the grip to its end. While match.throwS is set, tickThrow counts one frame
 * at a time: first the victim may break free, then both turn if the script whirls, the victim is
 * placed, harm is done in the listed frames and he is let go. The throw itself stays until
 * script.total, so the thrower finishes his movement after the victim has left his hands.
 */
import { P1, P2, wrap } from './core.ts';
import type { Match, Throw } from './match.ts';

export function tickThrow(match: Match): void {
  const { throwS: s } = match;
  if (!s) return;
  const { a, d, script } = s;
  s.t++;
  if (s.t <= s.window && breaks(s)) {
    breakThrow(match, s);
    return;
  }
  // Without a whirl both bounds are 0, the test below fails and nothing is divided by zero. With
  // 14 to 46, each of 32 frames turns them by a thirty-second of a circle.
  const [from, to] = script.whirl ?? [0, 0];
  if (s.t > from && s.t <= to) {
    a.yaw = wrap(a.yaw + (2 * Math.PI) / (to - from));
    d.yaw = s.back ? a.yaw : wrap(a.yaw + Math.PI);
  }
  // Comes after the turning, since the place is reckoned from the thrower's new yaw.
  placeVictim(s);
  for (const [frame, share] of script.hits) if (frame === s.t) hurtInThrow(match, s, share);
  if (s.t === script.end) letGo(match, s);
  if (s.t < script.total) return;
  if (a.state === 'throw') a.set('idle');
  a.throwRole = undefined;
  match.throwS = undefined;
  if (d.state === 'thrown') d.toGround(false);
}

/** Whether the victim presses what breaks the grip, and nothing else. */
function breaks({ d, brk }: Throw): boolean {
  // A brk of 0 marks a throw that can't be broken.
  if (!brk || d.hp <= 0) return false;
  const { press, chord } = d.hist.at(0);
  const both = P1 | P2;
  if (brk === 12) return (chord & both) === both;
  return (press & both) === (brk === 1 ? P1 : P2);
}

function breakThrow(match: Match, s: Throw): void {
  const { a, d } = s;
  s.broken = true;
  match.throwS = undefined;
  for (const [f, other] of [
    [a, d],
    [d, a],
  ] as const) {
    f.throwRole = undefined;
    f.pos.y = 0;
    f.react = { lvl: 'm' };
    f.set('hit', 18);
    f.buffer = f.hist.frame;
    const yaw = Math.atan2(f.pos.z - other.pos.z, f.pos.x - other.pos.x);
    Object.assign(f.vel, { x: Math.cos(yaw) * 2.4, z: Math.sin(yaw) * 2.4 });
  }
  match.ev({ type: 'break', a, d });
}

function hurtInThrow(match: Match, s: Throw, share: number): void {
  const { a, d } = s;
  const damage = Math.round(s.dmg * share * a.dmgMul);
  s.dealt += damage;
  match.hurt(d, damage, a);
  match.hitstop = 5;
  match.ev({ type: 'throwHit', a, d, damage });
}

/** Where the victim is while he is carried; how he hangs there, the drawing reads from the script. */
export function placeVictim({ a, d, script, t }: Throw): void {
  // Finds the two key frames around t and blends between them; after the last one the victim stays
  // there. In the hip throw, frame 7 lies half way from 0.62 to 0.42, so he hangs 0.52 in front.
  const next = script.v.findIndex(([frame]) => frame >= t);
  const to = script.v[next < 0 ? script.v.length - 1 : next]!;
  const from = script.v[Math.max(0, (next < 0 ? script.v.length : next) - 1)]!;
  const share = to[0] > from[0] ? Math.min(1, (t - from[0]) / (to[0] - from[0])) : 1;
  const part = (at: 1 | 2 | 3) => from[at] + (to[at] - from[at]) * share;
  const [x, y, z] = [part(1) * a.B.size, part(2), part(3)];
  d.pos.x = a.pos.x + Math.cos(a.yaw) * x - Math.sin(a.yaw) * z;
  d.pos.z = a.pos.z + Math.sin(a.yaw) * x + Math.cos(a.yaw) * z;
  d.pos.y = y;
}

function letGo(match: Match, s: Throw): void {
  const { a, d, script } = s;
  const { fling = 0, up = 0 } = script;
  d.throwRole = undefined;
  d.face = script.face;
  d.lastFall = 'throw';
  d.noTech = !up;
  d.yaw = s.back ? a.yaw : wrap(a.yaw + Math.PI);
  d.vel.x = Math.cos(a.yaw) * fling;
  d.vel.z = Math.sin(a.yaw) * fling;
  d.vy = up;
  // Counts the bounce as used up, so fly brings him straight to the ground.
  d.bounced = true;
  d.spinKind = 'blow';
  if (d.hp <= 0) {
    match.koHit(a, d, script.face === 'down' ? 'KF' : 'K');
    d.vy = Math.max(0.5, up);
    return;
  }
  if (up || d.pos.y > 0.3) {
    d.pos.y = Math.max(0.05, d.pos.y);
    d.set('air');
  } else {
    d.toGround(false);
    // Written once more after toGround, so the fling holds whatever that does to the speed.
    d.vel.x = Math.cos(a.yaw) * fling;
    d.vel.z = Math.sin(a.yaw) * fling;
  }
}
