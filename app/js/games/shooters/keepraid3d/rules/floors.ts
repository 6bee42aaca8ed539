import { PLAYER, TIC } from '../data/constants.ts';
import { makeActor } from './actors.ts';
import type { Belongings, Game } from './game.ts';
import { buildLevel } from './level.ts';
import type { FloorStats } from './records.ts';
import { SECRET_FLOOR } from './reward.ts';

// From floor to floor, and from life to life.

export const BOSS_FLOOR = 8;

const belongingsOf = ({ health, ammo, weapons, weapon, chosen, lives, score, nextExtra }: Game): Belongings =>
  structuredClone({ health, ammo, weapons, weapon, chosen, lives, score, nextExtra });

export function startLevel(game: Game, floor: number): void {
  const map = game.maps[game.episode]?.[floor];
  const isNew = !game.brought || floor !== game.floor;
  if (!map) throw new Error(`Episode ${game.episode + 1} has no floor ${floor + 1}`);
  game.floor = floor;
  const level = buildLevel(map, game.skill);
  game.level = level;
  game.occ = new Int16Array(level.w * level.h).fill(-1);
  Object.assign(game, {
    mode: 'play',
    keys: [false, false],
    projectiles: [],
    effects: [],
    pushwall: null,
    areaLinks: [],
    areaDirty: true,
    kills: 0,
    secrets: 0,
    treasures: 0,
    floorTics: 0,
    bossKill: null,
    killer: null,
    weaponFrame: 0,
    thrust: 0,
    damageFlash: 0,
    bonusFlash: 0,
    oldScore: game.score,
    px: level.start.x + 0.5,
    py: level.start.y + 0.5,
    angle: level.start.angle,
    tileX: level.start.x,
    tileY: level.start.y,
  });
  if (isNew) game.brought = belongingsOf(game);
  game.actors = [];
  for (const placement of level.placements) game.actors.push(makeActor(game, placement, game.actors.length));
}

/** Answers whether a life was left. */
export function respawn(game: Game): boolean {
  if (--game.lives < 0) {
    game.mode = 'gameover';
    return false;
  }
  game.health = PLAYER.maxHealth;
  game.ammo = PLAYER.startAmmo;
  game.weapons = [true, true, false, false];
  game.weapon = game.chosen = 1;
  game.score = game.oldScore;
  const { extraLife } = PLAYER;
  game.nextExtra = Math.max(extraLife, (Math.floor(game.score / extraLife) + 1) * extraLife);
  startLevel(game, game.floor);
  return true;
}

/** The floor from its beginning, with all that was brought along. */
export function beginAgain(game: Game): void {
  Object.assign(game, structuredClone(game.brought));
  startLevel(game, game.floor);
}

/** The index of the floor that the used exit leads to, negative when the episode ends. */
export function nextFloor(game: Game): number {
  if (game.floor === BOSS_FLOOR) return -1;
  if (game.exitType === 2) return SECRET_FLOOR;
  return game.floor === SECRET_FLOOR ? floorAfterSecret(game) : game.floor + 1;
}

/** The secret floor leads on to where its hidden switch would have led. */
function floorAfterSecret(game: Game): number {
  return 1 + (game.maps[game.episode]?.findIndex(({ rows }) => rows.includes('?')) ?? 0);
}

export function levelStats(game: Game): FloorStats {
  const { totals, par } = game.level;
  const share = (found: number, total: number) => (total === 0 ? 100 : Math.floor((found * 100) / total));
  return {
    floor: game.floor,
    kills: share(game.kills, totals.kills),
    secrets: share(game.secrets, totals.secrets),
    treasures: share(game.treasures, totals.treasures),
    time: Math.floor(game.floorTics / TIC),
    par,
  };
}

/** The floor is behind, and its tally begins. */
export function countFloor(game: Game): FloorStats {
  const stats = levelStats(game);
  game.mode = 'intermission';
  game.stats.push(stats);
  game.totalTime += stats.time;
  return stats;
}

/** Everything at once, at the price of the place among the best. */
export function heldCheat(game: Game): void {
  game.messages.push('heldCheat');
  game.heldCheatUsed = true;
  game.health = PLAYER.maxHealth;
  game.ammo = PLAYER.maxAmmo;
  game.weapons = [true, true, true, true];
  game.weapon = game.chosen = 3;
  game.weaponFrame = 0;
  game.keys = [true, true];
}
