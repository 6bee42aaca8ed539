/*
 * Builds the complete state a player starts with, including the fist, the pistol and 50 bullets.
 * The mo field must be filled before the player is used, since playerThink and the pick-ups read
 * it without asking.
 */
import { VIEWHEIGHT } from './measures.ts';
import type { Player, Thing } from './records.ts';
import { AMMO } from './weapons/table.ts';

/** Somebody who has just come to work: healthy, with a pistol. */
export function newPlayer(): Player {
  // The nested records are made anew on each call, so two players never share keys, weapons or
  // ammo. The limits are copied as numbers from AMMO, and carryMore can raise them without
  // touching the table.
  return {
    mo: undefined as unknown as Thing, // The level puts it there.
    dead: false,
    deathTime: 0,
    viewheight: VIEWHEIGHT,
    deltaviewheight: 0,
    viewz: 0,
    lastViewz: 0,
    bob: 0,
    pitch: 0,
    damagecount: 0,
    bonuscount: 0,
    usedown: false,
    firedown: false,
    refire: 0,
    extralight: 0,
    notarget: false,
    god: false,
    powers: { ironfeet: 0, invis: 0, invuln: 0, light: 0, map: 0, strength: 0 },
    health: 100,
    armor: 0,
    armortype: 0,
    keys: { blue: false, yellow: false, red: false },
    secrets: 0,
    kills: 0,
    items: 0,
    weapons: {
      fist: true,
      chainsaw: false,
      pistol: true,
      shotgun: false,
      ssg: false,
      chaingun: false,
      rocket: false,
      plasma: false,
      bfg: false,
    },
    ready: 'pistol',
    ammo: { bullets: 50, shells: 0, rockets: 0, cells: 0 },
    maxammo: {
      bullets: AMMO.bullets.most,
      shells: AMMO.shells.most,
      rockets: AMMO.rockets.most,
      cells: AMMO.cells.most,
    },
    psp: [
      { tics: 0, sx: 1, sy: 128 },
      { tics: 0, sx: 1, sy: 128 },
    ],
  };
}
