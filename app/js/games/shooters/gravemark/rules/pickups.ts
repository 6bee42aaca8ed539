/*
 * Lets the player take what lies within reach. touchSpecials looks for things around the player's
 * body and hands each to touchSpecial, which looks up its effect by type. An effect changes the
 * player and answers whether the thing was used; only then do the count, the message and the sound
 * follow, and the thing is removed. Ammo and weapons go through giveAmmo and giveWeapon, which may
 * also choose the next weapon by setting pending.
 */
import type { Game } from './game.ts';
import { remove } from './life.ts';
import { MF, TICRATE } from './measures.ts';
import { thingsNear } from './near.ts';
import type { AmmoType, Key, Power, Thing, WeaponId } from './records.ts';
import { AMMO, WEAPONS } from './weapons/table.ts';

/** Better weapons for those who go with bare hands or a pistol. */
const preferred: Readonly<Record<AmmoType, readonly WeaponId[]>> = {
  bullets: ['chaingun', 'pistol'],
  shells: ['ssg', 'shotgun'],
  rockets: [],
  cells: ['plasma'],
};

/** Answers whether anything was taken. */
export function giveAmmo(game: Game, type: AmmoType, amount: number, dropped = false): boolean {
  const { player, sk } = game;
  const before = player.ammo[type];
  if (before >= player.maxammo[type]) return false;
  // Dropped ammo counts half, but at least 1. A dropped 10 gives 5, or 10 again where the skill
  // doubles it.
  let given = dropped ? Math.max(1, amount >> 1) : amount;
  if (sk.ammo > 1) given *= 2;
  player.ammo[type] = Math.min(player.maxammo[type], before + given);
  // Changes weapon only if this ammo had run out, so nobody with a better weapon in hand is
  // interrupted.
  if (before === 0 && (player.ready === 'fist' || player.ready === 'pistol')) {
    const better = preferred[type].find((weapon) => player.weapons[weapon] && weapon !== player.ready);
    if (better) player.pending = better;
  }
  return true;
}

export function giveWeapon(game: Game, id: WeaponId, dropped = false): boolean {
  const { player } = game;
  const { ammo } = WEAPONS[id];
  // A dropped weapon holds one clip instead of two. The flag is not passed on, or giveAmmo would
  // halve the amount a second time.
  const tookAmmo = !!ammo && giveAmmo(game, ammo, AMMO[ammo].clip * (dropped ? 1 : 2));
  if (player.weapons[id]) return tookAmmo;
  player.weapons[id] = true;
  // Set after giveAmmo, so the new weapon wins over the one chosen there.
  player.pending = id;
  return true;
}

function heal({ player }: Game, amount: number, most = 100): boolean {
  if (player.health >= most) return false;
  // Health is kept on both the player and his body, and the two must stay equal.
  player.health = player.mo.health = Math.min(most, player.health + amount);
  return true;
}

function wear({ player }: Game, type: 1 | 2): boolean {
  // Type 1 is worth 100 points and type 2 is worth 200. With 90 points left of type 2, a vest is
  // still taken and turns them into 100 of type 1.
  if (player.armor >= type * 100) return false;
  player.armor = type * 100;
  player.armortype = type;
  return true;
}

function patch({ player }: Game): boolean {
  // Taken even at 200 points. The type is set only if there was none.
  player.armor = Math.min(200, player.armor + 1);
  player.armortype ||= 1;
  return true;
}

function grant({ player }: Game, power: Power, seconds: number): boolean {
  // Starts the time afresh and does not add to what is left.
  player.powers[power] = seconds * TICRATE;
  return true;
}

function keep({ player }: Game, key: Key): boolean {
  if (player.keys[key]) return false;
  player.keys[key] = true;
  return true;
}

function carryMore(game: Game): boolean {
  const { player } = game;
  for (const type of Object.keys(AMMO) as AmmoType[]) {
    // Reckoned from the table, so a second backpack does not double the limit again. It is raised
    // before the clip is given, so that even a full player has room.
    player.maxammo[type] = AMMO[type].most * 2;
    giveAmmo(game, type, AMMO[type].clip);
  }
  return true;
}

function drink(game: Game): boolean {
  heal(game, 100);
  if (game.player.ready !== 'fist') game.player.pending = 'fist';
  // The length hardly matters: countPowers does not count strength down, so being above zero is
  // enough.
  return grant(game, 'strength', 1);
}

const ammo = (type: AmmoType, clips: number) => (game: Game, dropped: boolean) =>
  giveAmmo(game, type, AMMO[type].clip * clips, dropped);
const weapon = (id: WeaponId) => (game: Game, dropped: boolean) => giveWeapon(game, id, dropped);

/** What each pick-up does; false leaves it lying. */
const effects: Readonly<Record<string, (game: Game, dropped: boolean) => boolean>> = {
  clip: ammo('bullets', 1),
  bulletbox: ammo('bullets', 5),
  shells: ammo('shells', 1),
  shellbox: ammo('shells', 5),
  rocketone: ammo('rockets', 1),
  rocketbox: ammo('rockets', 5),
  cells: ammo('cells', 1),
  cellbox: ammo('cells', 5),
  backpack: carryMore,
  chainsaw: weapon('chainsaw'),
  shotgun: weapon('shotgun'),
  ssg: weapon('ssg'),
  chaingun: weapon('chaingun'),
  rocket_launcher: weapon('rocket'),
  plasma_rifle: weapon('plasma'),
  biggun: weapon('bfg'),
  bandage: (game) => heal(game, 10 * game.sk.aid),
  medikit: (game) => heal(game, 25 * game.sk.aid),
  // Taken even when it heals nothing.
  tea: (game) => heal(game, 1, 200) || true,
  helmet: patch,
  vest: (game) => wear(game, 1),
  armour: (game) => wear(game, 2),
  samovar: (game) => heal(game, 100, 200) || true,
  overalls: (game) => grant(game, 'ironfeet', 60),
  vodka: drink,
  lamp: (game) => grant(game, 'light', 120),
  plan: (game) => grant(game, 'map', 1),
  blindfold: (game) => grant(game, 'invis', 60),
  icon: (game) => grant(game, 'invuln', 30),
  bluekey: (game) => keep(game, 'blue'),
  yellowkey: (game) => keep(game, 'yellow'),
  redkey: (game) => keep(game, 'red'),
};

const weapons = new Set(['chainsaw', 'shotgun', 'ssg', 'chaingun', 'rocket_launcher', 'plasma_rifle', 'biggun']);
const treasures = new Set(['samovar', 'overalls', 'vodka', 'lamp', 'plan', 'blindfold', 'icon', 'backpack']);

export function touchSpecials(game: Game): void {
  const { mo } = game.player;
  // The list is a copy, so removing things on the way does not disturb the loop.
  for (const thing of thingsNear(game, mo.x, mo.y, mo.radius)) {
    if (thing.removed || !(thing.flags & MF.SPECIAL)) continue;
    const reach = thing.radius + mo.radius;
    if (Math.abs(thing.x - mo.x) >= reach || Math.abs(thing.y - mo.y) >= reach) continue;
    const above = thing.z - mo.z;
    // Without a float value, a thing may lie up to 8 units below the feet: 10 below is out of
    // reach, but with a float of 4 the limit is 12.
    if (above > mo.height || above < -8 - (thing.info.float ?? 0)) continue;
    touchSpecial(game, thing);
  }
}

function touchSpecial(game: Game, thing: Thing): void {
  const { player } = game;
  // A thing flagged SPECIAL needs an entry in effects under its type, or this call throws.
  if (!effects[thing.type]!(game, (thing.flags & MF.DROPPED) !== 0)) return;
  if (thing.flags & MF.COUNTITEM) player.items++;
  player.bonuscount = Math.min(24, player.bonuscount + 6);
  game.msg(`got_${thing.type}`);
  const sound = weapons.has(thing.type) ? 'wpnup' : treasures.has(thing.type) ? 'getpow' : 'itemup';
  game.sound(thing.type.endsWith('key') ? 'keyup' : sound, player.mo, true);
  remove(game, thing);
}
