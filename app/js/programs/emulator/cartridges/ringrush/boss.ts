/*
 * Runs the fight at the end of a zone, from the boss's entry to the opened bottle. While she has
 * hit points, each step picks a trick by the clock, lets it steer her, then moves her shots and
 * checks whether the hero touches her. The last hit sets the clock back to zero, and from then on
 * the same counter times her smoking and flight. Zone data supplies the arena and the list of
 * tricks.
 */
import { finishZone } from './ends.ts';
import { getHurt } from './harm.ts';
import type { RingRush } from './ringrush.ts';
import { bounce } from './things.ts';
import type { BossTrick } from './zones.ts';

export interface Boss {
  x: number;
  y: number;
  dir: 1 | -1;
  hp: number;
  safe: number;
  timer: number;
  trick: BossTrick;
  shots: { kind: 'bomb' | 'orb'; x: number; y: number; vx: number; vy: number; timer: number }[];
}

/** The middle of the bottle in which she keeps the wind of the zone. */
export const bottleX = (game: RingRush): number => game.zone.arena + 540;
const height = 96;
const period = 420;

export function makeBoss(game: RingRush): Boss {
  // Zones 0 to 2 give 6 hit points, 3 to 5 give 7, and zone 6 has 12.
  const hp = game.zoneIndex === 6 ? 12 : 6 + Math.floor(game.zoneIndex / 3);
  const { arena, boss } = game.zone;
  return { x: arena + 360, y: game.groundAt(arena) - 260, dir: -1, hp, safe: 0, timer: 0, trick: boss[0]!, shots: [] };
}

export function stepBoss(game: RingRush, boss: Boss): void {
  boss.timer++;
  if (boss.safe > 0) boss.safe--;
  if (boss.hp <= 0) {
    leave(game, boss);
    return;
  }
  const tricks = game.zone.boss;
  // Every trick lasts 420 steps and the list starts over at its end: with three tricks, timer 900
  // is in the third and timer 1300 in the first again.
  boss.trick = tricks[Math.floor(boss.timer / period) % tricks.length]!;
  moves[boss.trick](game, boss, boss.timer % period);
  stepShots(game, boss);
  meet(game, boss);
}

function fly(game: RingRush, boss: Boss, pace: number, wanted: number): void {
  const { arena } = game.zone;
  boss.x += boss.dir * pace;
  if (boss.x < arena + 60) boss.dir = 1;
  if (boss.x > arena + 470) boss.dir = -1;
  // Covers a twentieth of the remaining height each step, so a change of trick never makes her
  // leap.
  boss.y += (wanted - boss.y) * 0.05;
}

const moves: Record<BossTrick, (game: RingRush, boss: Boss, time: number) => void> = {
  /** Up and down, low enough to be reached. */
  swoop: (game, boss, time) => fly(game, boss, 1.7, game.groundAt(boss.x) - 44 - (1 + Math.cos(time / 38)) * 38),
  bombs: (game, boss, time) => {
    fly(game, boss, 1.5, game.groundAt(boss.x) - height + Math.sin(time / 20) * 10);
    // Drops at 30, 92, 154 and so on, seven bombs in one turn of the trick.
    if (time % 62 === 30) boss.shots.push({ kind: 'bomb', x: boss.x, y: boss.y, vx: boss.dir * 0.6, vy: 0, timer: 0 });
  },
  /** Rises, looks, and rushes along the ground. */
  drill: (game, boss, time) => {
    // Two rushes fit into a turn. The direction is fixed in the short pause before the rush, so he
    // can still get out of the way by jumping over her side.
    const phase = time % 210;
    if (phase < 90) fly(game, boss, 0.4, game.groundAt(boss.x) - height);
    else if (phase < 105) boss.dir = game.zephro.x < boss.x ? -1 : 1;
    else fly(game, boss, 3.6, game.groundAt(boss.x) - 24);
  },
  orbs: (game, boss, time) => {
    fly(game, boss, 1.1, game.groundAt(boss.x) - 66 - Math.sin(time / 30) * 22);
    // The clock is raised before the trick runs, so the very first step sees 1 and never 0.
    // Starting the orbs 42 counts apart puts them 2.1 radians from each other, about a third of a
    // circle.
    if (time === 1)
      for (const turn of [0, 1, 2])
        boss.shots.push({ kind: 'orb', x: boss.x, y: boss.y, vx: 0, vy: 0, timer: turn * 42 });
    // Orbs don't age away, so they must go on the last step, before the next trick begins.
    if (time === period - 1) boss.shots = boss.shots.filter(({ kind }) => kind !== 'orb');
  },
  /** Blows him away from herself. */
  wind: (game, boss, time) => {
    fly(game, boss, 0.8, game.groundAt(boss.x) - 56 - Math.sin(time / 40) * 30);
    if (time % 140 < 80) {
      const push = game.zephro.x < boss.x ? -0.11 : 0.11;
      // On the ground his motion is kept in speed and in the air in vx, so the push goes to the
      // one in use.
      if (game.zephro.ground) game.zephro.speed += push;
      else game.zephro.vx += push;
      if (time % 4 === 0)
        game.fx.push({
          kind: 'gust',
          x: boss.x,
          y: boss.y + (time % 40) - 10,
          vx: push * 60,
          maxTimer: 26,
          color: '#fff',
        });
    }
  },
};

function stepShots(game: RingRush, boss: Boss): void {
  const { zephro } = game;
  for (const shot of boss.shots) {
    shot.timer++;
    if (shot.kind === 'orb') {
      shot.x = boss.x + Math.cos(shot.timer / 20) * 58;
      shot.y = boss.y + Math.sin(shot.timer / 20) * 30;
    } else {
      shot.vy += 0.12;
      shot.x += shot.vx;
      shot.y += shot.vy;
      if (shot.y > game.groundAt(shot.x) - 4) {
        // Anything from 400 up makes the filter below remove the bomb in this same step.
        shot.timer = 999;
        game.fx.push({ kind: 'blast', x: shot.x, y: shot.y - 6, maxTimer: 20, color: '' });
        game.sound?.sfx('hit');
      }
    }
    if (Math.abs(shot.x - zephro.x) < 15 && shot.y > zephro.y - 36 && shot.y < zephro.y + 6) getHurt(game, shot.x);
  }
  boss.shots = boss.shots.filter(({ kind, timer }) => kind === 'orb' || timer < 400);
}

function meet(game: RingRush, boss: Boss): void {
  const { zephro } = game;
  const isMet = Math.abs(zephro.x - boss.x) < 40 && zephro.y > boss.y - 34 && zephro.y - 26 < boss.y + 26;
  if (!isMet || boss.safe > 0 || zephro.hurt) return;
  if (!game.isStrong) {
    getHurt(game, boss.x);
    return;
  }
  boss.hp--;
  // For 44 steps a touch does nothing to either of them; without this a single contact would count
  // again at each step.
  boss.safe = 44;
  game.sound?.sfx('clang');
  bounce(game);
  zephro.vx = zephro.x < boss.x ? -3 : 3;
  if (!zephro.ground && zephro.vy < 0) zephro.vy = -4.4;
  if (boss.hp > 0) return;
  // leave counts its 90 steps from here, and her shots vanish so that they can't hurt him after
  // the victory.
  boss.timer = 0;
  boss.shots = [];
  game.score += 1000;
  game.sound?.sfx('blast');
}

/** Smoking, she flies home; then the bottle can be opened. */
function leave(game: RingRush, boss: Boss): void {
  if (boss.timer < 90) {
    // Nine blasts, from count 9 to 81, scattered by remainders instead of chance.
    if (boss.timer % 9 === 0) {
      const [x, y] = [boss.x + ((boss.timer * 17) % 60) - 30, boss.y + ((boss.timer * 11) % 40) - 20];
      game.fx.push({ kind: 'blast', x, y, maxTimer: 20, color: '' });
    }
    return;
  }
  boss.x += 2.4;
  boss.y -= 1.6;
  const { zephro } = game;
  const ground = game.groundAt(bottleX(game));
  const isOn = Math.abs(zephro.x - bottleX(game)) < 26 && zephro.y > ground - 66;
  if (!isOn) return;
  for (let breath = 0; breath < 26; breath++) {
    const angle = (breath / 26) * Math.PI * 2;
    const [vx, vy] = [Math.cos(angle) * 2 + 1, Math.sin(angle) * 2 - 1.4];
    game.fx.push({ kind: 'breath', x: bottleX(game), y: ground - 30, vx, vy, maxTimer: 150, color: '' });
  }
  // Set 44 to the left, he is outside the 26 pixels that count as standing on the bottle.
  zephro.x = bottleX(game) - 44;
  finishZone(game);
}
