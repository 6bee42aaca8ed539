/** What worn things look like on a figure. */
import { mix } from '../rules/core.ts';
import { baseOf } from '../rules/items.ts';
import type { Item } from '../rules/types.ts';

export interface ArmorLook {
  torso: string;
  plate: boolean;
  sleeves?: string;
  pads?: string;
  greaves?: string;
}
export interface ShieldLook {
  type: 'round' | 'buckler' | 'kite' | 'tower';
  col: string;
  rim: string;
  size: number;
  boss: boolean;
  cross?: string;
}
export interface WeaponLook {
  kind: string;
  col: string;
  wood: string;
  long: number;
  glow?: string;
}

const isGolden = ({ q }: Item) => q === 'unique' || q === 'set' || q === 'runeword';

export function armorLook(it: Item): ArmorLook {
  const defence = baseOf(it).def?.[1] ?? 0;
  const g = isGolden(it) ? 0.35 : 0;
  if (defence < 26) return { torso: mix('#7a5a38', '#a08040', g), plate: false };
  if (defence < 90) return { torso: mix('#80828a', '#9a8a60', g), plate: true, sleeves: '#6a6a72' };
  return {
    torso: mix('#b0b0ba', '#c8b070', g),
    plate: true,
    sleeves: '#9a9aa4',
    pads: mix('#c8c8d0', '#d8c080', g),
    greaves: '#a8a8b2',
  };
}

export function shieldLook(it: Item): ShieldLook {
  const { id } = baseOf(it);
  const has = (...words: string[]) => words.some((word) => id.includes(word));
  const look: ShieldLook = { type: 'round', col: '#7a5a3a', rim: '#a09070', size: 1, boss: true };
  if (id === 'buckler' || id === 'heater') Object.assign(look, { type: 'buckler', size: 0.85 });
  if (has('kite', 'dragon', 'scutum', 'heater', 'monarch'))
    Object.assign(look, { type: 'kite', col: '#6a2020', rim: '#c0b080' });
  if (has('tower', 'pavise', 'gothic', 'aegis', 'ancient'))
    Object.assign(look, { type: 'tower', col: '#4a4a6a', rim: '#b0b0c0', size: 1.1 });
  if (has('bone')) Object.assign(look, { col: '#d8d0b8', rim: '#a09880' });
  if (has('spiked')) Object.assign(look, { col: '#5a5a60', rim: '#c0c0c8' });
  if (it.q === 'unique' || it.q === 'set') look.rim = '#e0c060';
  look.boss = look.type !== 'tower';
  if (look.type === 'tower') look.cross = '#c0a040';
  return look;
}

const lengths: Readonly<Record<string, number>> = {
  sword: 0.78,
  axe: 0.66,
  mace: 0.62,
  club: 0.66,
  hammer: 0.72,
  scepter: 0.6,
  spear: 1.5,
  javelin: 1.1,
  polearm: 1.45,
  staff: 1.35,
  wand: 0.42,
  dagger: 0.38,
  claw: 0.42,
  orb: 0.14,
  bow: 1.1,
  xbow: 0.6,
  quest: 0.72,
  questweapon: 0.7,
};

export function weaponLook(it: Item): WeaponLook {
  const { type, tier, hands, id } = baseOf(it);
  const col = isGolden(it) ? '#e0c890' : ['#b8bcc8', '#ccd0dc', '#dce4f4'][tier]!;
  const glow = Object.entries({
    fireDmg: '#ff8030',
    coldDmg: '#80c8ff',
    lightDmg: '#c0c8ff',
    poisonDmg: '#70d040',
  }).find(([key]) => it.idf && it.stats[key] !== undefined)?.[1];
  return {
    kind: id === 'q_brakkum' ? 'hammer' : type === 'questweapon' ? 'club' : type,
    col,
    wood: ['#6a4a2a', '#5a4030', '#4a3428'][tier]!,
    long: (lengths[type] ?? 0.7) * (hands === 2 && ['sword', 'axe', 'hammer'].includes(type) ? 1.4 : 1),
    ...(glow && { glow }),
  };
}

const helms: Readonly<Record<string, string>> = {
  crown: '#e0b840',
  circlet: '#d8c060',
  tiara: '#e0d0a0',
  diadem: '#f0d870',
};
export interface HatLook {
  kind: 'helm' | 'band' | 'cap' | 'hood' | 'brim' | 'kerchief' | 'winged' | 'great';
  col: string;
}
export function hatLook(it: Item): HatLook {
  const { id, def } = baseOf(it);
  if (helms[id]) return { kind: 'band', col: helms[id] };
  if (id === 'cap') return { kind: 'cap', col: '#7a5634' };
  const col = isGolden(it) ? '#c8b070' : '#9a9ca6';
  if (id === 'winged_helm') return { kind: 'winged', col };
  return { kind: (def?.[1] ?? 0) > 24 ? 'great' : 'helm', col };
}
