import type { Game } from '../game.ts';
import type { Player, PlayerSprite, WeaponId } from '../records.ts';
import { WEAPON_ACTIONS } from './actions.ts';
import { CHOICE_ORDER, WEAPON_ORDER, WEAPONS } from './table.ts';

const LONGEST_CHAIN = 32;

/** Puts the weapon (0) or its flash (1) into a state. */
export function setPsp(game: Game, index: 0 | 1, label: string, at = 0): void {
  const { player } = game;
  const sprite = player.psp[index];
  for (let chain = 0; chain < LONGEST_CHAIN; chain++) {
    const state = WEAPONS[player.ready].st[label]?.[at];
    sprite.state = state;
    if (!state) return;
    sprite.tics = state.tics;
    if (state.action) {
      WEAPON_ACTIONS[state.action]!(game, sprite, index);
      if (sprite.state !== state) return;
    }
    if (sprite.tics !== 0) return;
    if (!state.next) {
      sprite.state = undefined;
      return;
    }
    ({ label, index: at } = state.next);
  }
}

export function movePsprites(game: Game): void {
  const { psp } = game.player;
  psp.forEach((sprite: PlayerSprite, index) => {
    if (!sprite.state || sprite.tics === -1 || --sprite.tics > 0) return;
    const { next } = sprite.state;
    if (next) setPsp(game, index as 0 | 1, next.label, next.index);
    else sprite.state = undefined;
  });
  psp[1].sx = psp[0].sx;
  psp[1].sy = psp[0].sy;
}

export function hasAmmo({ ammo }: Player, id: WeaponId): boolean {
  const weapon = WEAPONS[id];
  return !weapon.ammo || ammo[weapon.ammo] >= weapon.uses;
}

/** Whether the weapon in hand can fire; an empty one makes way for the next best. */
export function checkAmmo(game: Game): boolean {
  const { player } = game;
  if (hasAmmo(player, player.ready)) return true;
  player.pending = CHOICE_ORDER.find((id) => player.weapons[id] && hasAmmo(player, id));
  setPsp(game, 0, 'lower');
  return false;
}

const slots: readonly (WeaponId | undefined)[] = [
  undefined,
  undefined,
  'pistol',
  undefined,
  'chaingun',
  'rocket',
  'plasma',
  'bfg',
];

export function selectSlot({ player }: Game, slot: number): void {
  const { weapons, ready } = player;
  let chosen = slots[slot];
  if (slot === 1) chosen = ready === 'chainsaw' || !weapons.chainsaw ? 'fist' : 'chainsaw';
  if (slot === 3) chosen = weapons.ssg && (ready !== 'ssg' || !weapons.shotgun) ? 'ssg' : 'shotgun';
  if (chosen && weapons[chosen] && chosen !== ready) player.pending = chosen;
}

export function cycleWeapon({ player }: Game, direction: 1 | -1): void {
  const usable = WEAPON_ORDER.filter((id) => player.weapons[id] && hasAmmo(player, id));
  if (usable.length === 0) return;
  const from = usable.indexOf(player.pending ?? player.ready);
  const chosen = usable[(from + direction + usable.length) % usable.length]!;
  player.pending = chosen === player.ready ? undefined : chosen;
}
