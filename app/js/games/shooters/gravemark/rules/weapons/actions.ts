import type { Game } from '../game.ts';
import { DEG, MELEERANGE, normAng, SHOTRANGE, TAU } from '../measures.ts';
import { bulletSlope, spawnPlayerMissile } from '../missiles.ts';
import { noiseAlert } from '../monsters/senses.ts';
import type { PlayerSprite } from '../records.ts';
import { lineAttack } from '../shots.ts';
import { aimLine } from '../sight.ts';
import { checkAmmo, setPsp } from './hand.ts';
import { WEAPONS } from './table.ts';

const RAISED = 32;
const LOWERED = 128;
const SPEED = 7;

type WeaponAction = (game: Game, sprite: PlayerSprite, index: 0 | 1) => void;

function ready(game: Game, sprite: PlayerSprite): void {
  const { player } = game;
  if (player.pending || player.dead) {
    setPsp(game, 0, 'lower');
    return;
  }
  if (player.ready === 'chainsaw' && sprite.state?.index === 0) game.sound('sawidl', player.mo);
  if (game.wantsFire && (!player.firedown || !needsFreshPress(player.ready))) {
    player.firedown = true;
    fire(game);
    return;
  }
  if (!game.wantsFire) player.firedown = false;
  const angle = (TAU * game.leveltime) / 64;
  sprite.sx = 1 + player.bob * Math.cos(angle);
  sprite.sy = RAISED + player.bob * Math.abs(Math.sin(angle));
}

/** Nobody wants to send off a second rocket by accident. */
const needsFreshPress = (id: string): boolean => id === 'rocket' || id === 'bfg';

function fire(game: Game): void {
  if (!checkAmmo(game)) return;
  setPsp(game, 0, 'fire');
  noiseAlert(game, game.player.mo, game.player.mo);
}

function refire(game: Game): void {
  const { player } = game;
  if (game.wantsFire && !player.pending && !player.dead) {
    player.refire++;
    fire(game);
  } else {
    player.refire = 0;
    checkAmmo(game);
  }
}

function lower(game: Game, sprite: PlayerSprite): void {
  const { player } = game;
  sprite.sy += SPEED;
  if (sprite.sy < LOWERED) return;
  sprite.sy = LOWERED;
  if (player.dead) {
    sprite.state = undefined;
    return;
  }
  player.ready = player.pending ?? player.ready;
  player.pending = undefined;
  if (player.ready === 'chainsaw') game.sound('sawup', player.mo);
  setPsp(game, 0, 'raise');
}

function raise(game: Game, sprite: PlayerSprite): void {
  sprite.sy -= SPEED;
  if (sprite.sy > RAISED) return;
  sprite.sy = RAISED;
  setPsp(game, 0, 'ready');
}

// ── Shots ──

function spend(game: Game): void {
  const { ammo, uses } = WEAPONS[game.player.ready];
  if (ammo) game.player.ammo[ammo] = Math.max(0, game.player.ammo[ammo] - uses);
}

const bulletHurt = (game: Game) => 4 + (game.rng.P() % 3) * 5;

/** `spread` in degrees to either side, `rise` up and down. */
function pellets(game: Game, count: number, spread: number, rise = 0): void {
  const { mo } = game.player;
  const slope = bulletSlope(game, mo);
  for (let shot = 0; shot < count; shot++) {
    const angle = mo.angle + (game.rng.sub() / 255) * spread * DEG;
    const lift = rise ? (game.rng.sub() / 255) * rise : 0;
    lineAttack(game, mo, angle, SHOTRANGE, slope + lift, bulletHurt(game));
  }
}

function shoot(game: Game, sound: string, count: number, spread: number, rise = 0): void {
  spend(game);
  game.sound(sound, game.player.mo);
  setPsp(game, 1, 'flash');
  pellets(game, count, spread, rise);
}

/** A blow at arm's length that turns the player to whom it hits. */
function strike(game: Game, hurt: number, miss?: string, hit?: string): void {
  const { mo } = game.player;
  const angle = mo.angle + (game.rng.sub() / 255) * 5 * DEG;
  const slope = aimLine(game, mo, angle, MELEERANGE);
  const target = lineAttack(game, mo, angle, MELEERANGE, slope, hurt);
  if (!target) {
    if (miss) game.sound(miss, mo);
    return;
  }
  if (hit) game.sound(hit, mo);
  const towards = Math.atan2(target.y - mo.y, target.x - mo.x);
  mo.angle += Math.max(-5 * DEG, Math.min(5 * DEG, normAng(towards - mo.angle)));
}

export const WEAPON_ACTIONS: Readonly<Record<string, WeaponAction>> = {
  ready,
  refire,
  lower,
  raise,
  flash: (game) => setPsp(game, 1, 'flash'),
  light0: ({ player }) => {
    player.extralight = 0;
  },
  light1: ({ player }) => {
    player.extralight = 1;
  },
  light2: ({ player }) => {
    player.extralight = 2;
  },

  punch: (game) => {
    const strength = game.player.powers.strength > 0 ? 10 : 1;
    strike(game, ((game.rng.P() % 10) + 1) * 2 * strength, undefined, 'punch');
  },
  saw: (game) => strike(game, ((game.rng.P() % 10) + 1) * 2, 'sawful', 'sawhit'),
  pistol: (game) => shoot(game, 'pistol', 1, game.player.refire ? 5 : 0),
  chaingun: (game) => shoot(game, 'pistol', 1, game.player.refire ? 5 : 0),
  shotgun: (game) => shoot(game, 'shotgun', 7, 5.5),
  bothbarrels: (game) => shoot(game, 'dshtgn', 18, 11, 0.07),
  opengun: (game) => game.sound('dbopn', game.player.mo),
  loadgun: (game) => game.sound('dbload', game.player.mo),
  closegun: (game) => game.sound('dbcls', game.player.mo),
  rocket: (game) => {
    spend(game);
    spawnPlayerMissile(game, game.player.mo, 'rocket');
  },
  plasma: (game) => {
    spend(game);
    setPsp(game, 1, 'flash');
    spawnPlayerMissile(game, game.player.mo, 'plasma');
  },
  hum: (game) => game.sound('bfg', game.player.mo),
  bfg: (game) => {
    spend(game);
    spawnPlayerMissile(game, game.player.mo, 'bfgball');
  },
};
