/*
 * Builds the record of a player who has not yet entered the arena: dead, unarmed, with all
 * counters at zero. The moments that start at −10 lie before time zero, so they do not begin as
 * something that has just happened.
 */
import { BOTS, type BotKey } from '../texts/cast.ts';
import { newMoveState } from './moving.ts';
import type { Player, Stats, Team } from './records.ts';

/**
 * Indexed by weapon number, 0 to 9. Each call makes a new array, so shots, hits, frags and ammo
 * never count into one another.
 */
const perWeapon = () => Array.from({ length: 10 }, () => 0);

export const newStats = (): Stats => ({
  shots: perWeapon(),
  hits: perWeapon(),
  frags: perWeapon(),
  taken: 0,
  awards: {},
  items: 0,
});

interface Who {
  id: number;
  name?: string | undefined;
  model: BotKey;
  team?: Team | undefined;
  ping?: number | undefined;
}

export function newPlayer({ id, model, name = BOTS[model].name, team, ping = 0 }: Who): Player {
  return {
    id,
    name,
    model,
    team,
    ping,
    gender: BOTS[model].gender,
    look: 0,
    alive: false,
    health: 0,
    armor: 0,
    weapons: [],
    ammo: perWeapon(),
    weapon: 2,
    nextWeapon: 0,
    switchT: 0,
    powerups: { quad: 0, battlesuit: 0, regen: 0 },
    score: 0,
    deaths: 0,
    stats: newStats(),
    ps: newMoveState(),
    noclip: false,
    teleported: -10,
    stepPhase: 0,
    lavaNext: 0,
    timerResidual: 0,
    deathAnim: 0,
    deadTime: -10,
    gibbed: false,
    ready: 0,
    firing: false,
    lastFired: -10,
    lastHurt: -10,
    gestureT: -10,
    lastKill: -10,
    kills: 0,
    railHits: 0,
    wantsRespawn: false,
  };
}
