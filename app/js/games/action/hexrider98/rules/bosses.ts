/*
 * Starts a boss fight, advances it by one TICK per call and closes it exactly once. startBoss
 * stores the foe in game.boss and seals the arena; updateBoss runs the timers and hands over to
 * boss.ai until dead is set. Then bossDefeated pays out, lifts the seal and sets won, after which
 * updateBoss only plays the ending and fires the bossDead hook. The lure functions turn the boss's
 * pose into points that can be aimed at.
 */
import { releaseToken, setState } from './combat.ts';
import type { Game } from './game.ts';
import type { BossDef, Foe, Target } from './records.ts';
import { TICK } from './tables.ts';

/** These two leave no orbs: one is owed something else, the other falls apart. */
const withoutOrbs = ['kaldor', 'morvash'];

export function startBoss(game: Game, type: string, spawn: BossDef): Foe {
  const options = { boss: true, spawnT: 0, ...(spawn.y !== undefined && { y: spawn.y }) };
  const boss = game.spawn(type, spawn.x, spawn.z, options);
  const arena = spawn.zone ?? game.def.bounds;
  if (spawn.y !== undefined) boss.y = spawn.y;
  Object.assign(boss, { boss: true, face: spawn.face ?? 0, stT: 0, cd: 1.2, t: 0, arena });
  // Taken after y has been set from the definition, as updateBoss returns a fallen boss to exactly
  // this spot.
  boss.home = [boss.x, boss.y, boss.z];
  // Whoever still has his breath is not to be held.
  boss.busterable = () => boss.stun > 0;
  game.boss = boss;
  game.setSeal(true, arena);
  game.ev({ t: 'music', m: 'boss' });
  game.ev({ t: 'boss', id: type });
  return boss;
}

export function updateBoss(game: Game, boss: Foe): void {
  boss.t += TICK;
  boss.stT += TICK;
  boss.flash = Math.max(0, boss.flash - TICK);
  boss.tell = Math.max(0, boss.tell - TICK);
  boss.invul = Math.max(0, boss.invul - TICK);
  // Tested before dead, which stays true after the win: the other way round, the ending would
  // never run.
  if (boss.won) {
    boss.winT = (boss.winT ?? 0) + TICK;
    boss.ai.dying?.(game, boss);
    // outro is the latch that lets the hook fire once, although winT keeps growing.
    if (boss.winT > 1.8 && !boss.outro) {
      boss.outro = true;
      game.hook('bossDead', boss.type);
    }
    return;
  }
  if (boss.dead) {
    bossDefeated(game, boss);
    return;
  }
  if (boss.st === 'grabbed') {
    boss.anim = 'stun';
    return;
  }
  boss.ai.update(game, boss);
  const [x0, z0, x1, z1] = boss.arena ?? game.def.bounds;
  // With r = 2 and an arena from 0 to 20, the boss's middle stays between 1 and 19.
  const half = boss.r / 2;
  boss.x = Math.max(x0 + half, Math.min(x1 - half, boss.x));
  boss.z = Math.max(z0 + half, Math.min(z1 - half, boss.z));
  // foePhysics spares bosses that fall into the void, so they are caught here, 4 above it.
  if (boss.y >= game.W.voidY + 4 || !boss.home) return;
  [boss.x, boss.y, boss.z] = boss.home;
  Object.assign(boss, { vx: 0, vy: 0, vz: 0 });
}

/** Once for each boss. */
export function bossDefeated(game: Game, boss: Foe): void {
  if (boss.won) return;
  boss.won = true;
  boss.winT = 0;
  game.bossSouls += boss.def.souls ?? 0;
  for (const foe of game.foes) {
    if (foe === boss || foe.dead) continue;
    // Marked by hand and not through kill, so these foes give no orbs, style or kill count.
    foe.dead = true;
    setState(foe, 'dead');
    releaseToken(game, foe); // Or fewer would dare to strike in the next fight.
  }
  game.setSeal(false);
  game.ev({ t: 'music', m: 'none' });
  game.ev({ t: 'bossdown', id: boss.type });
  game.slowmo = 1.2;
  game.styleHit('bosskill', 120);
  if (!withoutOrbs.includes(boss.type)) game.dropOrbs(boss.x, boss.y + 2, boss.z, 250);
}

/** Where the lure on one side of a boss hangs. */
export function lurePos({ x, y, z, face, atk }: Foe, side: number): [number, number, number] {
  const isLow = atk?.name === 'lure';
  // For face 0, side 1 and no lure attack, the point is x + 1.4, y + 4.8, z + 3.4.
  const [ahead, up, aside] = [isLow ? 4.6 : 3.4, isLow ? 3.2 : 4.8, 1.4 * side];
  const [s, c] = [Math.sin(face), Math.cos(face)];
  return [x + s * ahead + c * aside, y + up, z + c * ahead - s * aside];
}

/** The lures of whoever carries some, as something the arm can reach. */
export function luresOf(boss: Foe): Target[] {
  if (boss.type !== 'glauven' || boss.dead) return [];
  return ([-1, 1] as const).map((side) => {
    const [x, y, z] = lurePos(boss, side);
    // A fresh copy on each call: hp is that of this moment, and only `of` leads to the boss
    // itself.
    return { x, y, z, face: boss.face, r: 0.5, h: 1, hp: boss.hp, maxHp: boss.maxHp, lure: true, side, of: boss };
  });
}
