import { baseOf } from '../rules/items.ts';
import type { Actor, ClassId, Hero, Item, Monster } from '../rules/types.ts';
import type { ItemClass } from '../tables/bases.ts';
import { type Kind, MONSTERS } from '../tables/monsters.ts';
import type { HeadPainter, Look, Pose, WeaponLook } from './figures.ts';
import { heads } from './heads.ts';

const dressed: Readonly<Record<ClassId, Look>> = {
  warrior: { body: '#7c4434', legs: '#4c4038', skin: '#d8a888', hair: '#6a4020', weapon: 'none' },
  rogue: { body: '#4c6a44', legs: '#5c4838', skin: '#e0b498', hair: '#b04c24', weapon: 'none' },
  mage: { body: '#44407c', legs: '#38345c', skin: '#d0a88c', hair: '#d8d4cc', weapon: 'none', isRobed: true },
};

const held: Partial<Record<ItemClass, WeaponLook>> = {
  sword: 'sword',
  axe: 'axe',
  mace: 'mace',
  bow: 'bow',
  staff: 'staff',
};

const weaponLook = (item: Item | undefined): WeaponLook =>
  item
    ? item.base === 'club'
      ? 'club'
      : item.unique === 'fork'
        ? 'fork'
        : item.base === 'cleaver'
          ? 'cleaver'
          : held[baseOf(item).cls]!
    : 'none';

/** The hero's figure shows what he wears. */
export function heroLook({ hero }: { hero: Hero }): Look {
  const { weapon, shield, head, body } = hero.equip;
  const look: Look = { ...dressed[hero.cls], weapon: weaponLook(weapon) };
  if (weapon)
    Object.assign(look, {
      steel: baseOf(weapon).color,
      isLarge: (baseOf(weapon).twoHanded ?? false) && look.weapon !== 'bow' && look.weapon !== 'staff',
    });
  if (shield) look.shield = baseOf(shield).color;
  if (head) look.helm = baseOf(head).color;
  if (body) {
    const { id, color } = baseOf(body);
    look.body = color;
    look.isRobed = id === 'robe' || (hero.cls === 'mage' && !['plate', 'fullplate'].includes(id));
    if (['scale', 'plate', 'fullplate'].includes(id)) look.plates = color;
    if (id === 'fullplate') look.cape = '#8c2430';
  }
  return look;
}

export const facing = ({ dirX, dirY }: Actor): { f: 1 | -1; back: boolean } => ({
  f: dirX - dirY >= 0 ? 1 : -1,
  back: dirX + dirY < -0.3,
});

export function animState(actor: Actor, time = 0): Pose {
  const { action, moving, moveT, tx, ty } = actor;
  const share = (kind: string) => (action?.kind === kind ? Math.min(1, action.t / action.dur) : -1);
  return {
    walk: moving ? moveT : -1,
    attack: share('attack'),
    cast: share('cast'),
    hit: action?.kind === 'hit' ? 1 : 0,
    block: action?.kind === 'block' ? 1 : 0,
    odd: (tx + ty) % 2 === 0,
    time,
  };
}

export const monsterSize = ({ id, mod }: Pick<Monster, 'id' | 'mod'>): number =>
  (MONSTERS[id]!.size ?? 1) * (mod === 'stout' ? 1.15 : mod ? 1.06 : 1);

export function headOf(kind: Kind): HeadPainter {
  const { figure, color, cloth = '#403840' } = kind;
  if (figure === 'skull') return heads.skull(color, kind.id === 'burningdead');
  if (figure === 'crowned') return heads.crowned();
  if (figure === 'beast') return heads.beast(color);
  if (figure === 'demon') return heads.demon(color);
  if (figure === 'hood') return heads.hood(cloth, kind.id === 'clerk' ? '#80ff80' : '#ff5030');
  if (figure === 'helmet') return heads.helmet(color);
  return heads.plain(color);
}

const bodies = new Map<string, { look: Look; head: HeadPainter }>();

/** How a man-shaped monster is dressed, made once a kind. */
export function bodyOf(kind: Kind): { look: Look; head: HeadPainter } {
  let known = bodies.get(kind.id);
  if (!known) {
    const { color, cloth, figure, weapon = 'none' } = kind;
    const look: Look = {
      body: cloth ?? color,
      legs: cloth ? '#3c342c' : color,
      skin: figure === 'hood' ? '#c0a890' : color,
      weapon,
      steel: '#a8acb0',
    };
    if (figure === 'hood')
      Object.assign(look, { isRobed: true, gem: kind.shot?.[1] === 'fire' ? '#ff8030' : '#a060ff' });
    if (figure === 'helmet' && kind.id === 'blackknight')
      Object.assign(look, { plates: '#50545c', shield: '#382830', cape: '#401018' });
    if (figure === 'skull') look.isBony = true;
    if (kind.id === 'butcher') Object.assign(look, { apron: '#d8c8c0', belly: 1.6, body: '#9c5c50', legs: '#4c3428' });
    if (kind.id === 'osgrave')
      Object.assign(look, { cape: '#702030', plates: '#c8a850', isLarge: true, steel: '#d8dce8' });
    if (kind.id === 'ogre') look.belly = 1.4;
    if (kind.id === 'morvain') Object.assign(look, { plates: '#d0b050', gem: '#ff4020' });
    if (kind.id === 'duskmire') Object.assign(look, { plates: '#50201c', steel: '#ffb040', belly: 0.6 });
    known = { look, head: headOf(kind) };
    bodies.set(kind.id, known);
  }
  return known;
}

export const people: Readonly<Record<string, Look>> = {
  brandoc: {
    body: '#8a5838',
    legs: '#4c3c30',
    skin: '#d09878',
    hair: '#4c2c18',
    weapon: 'mace',
    steel: '#808890',
    apron: '#5c4030',
    belly: 0.8,
  },
  saldric: { body: '#c8c0a8', legs: '#c8c0a8', skin: '#e0b89c', hair: '#c0c0c0', weapon: 'none', isRobed: true },
  vessaly: {
    body: '#6c3c80',
    legs: '#6c3c80',
    skin: '#e0b8a0',
    hair: '#281c30',
    weapon: 'staff',
    isRobed: true,
    gem: '#c080ff',
    cape: '#c04860',
  },
  marta: {
    body: '#a85444',
    legs: '#a85444',
    skin: '#e8b898',
    hair: '#a86830',
    weapon: 'none',
    isRobed: true,
    apron: '#e8e0d0',
    belly: 0.7,
  },
  oldan: {
    body: '#68705c',
    legs: '#68705c',
    skin: '#d0a890',
    hair: '#e8e4dc',
    weapon: 'staff',
    isRobed: true,
    gem: '#80a060',
  },
  tobble: { body: '#4c6c88', legs: '#5c4c38', skin: '#e0b090', hair: '#c87830', weapon: 'none', cape: '#6c5438' },
  boris: {
    body: '#c83838',
    legs: '#38486c',
    skin: '#e0b090',
    hair: '#503420',
    weapon: 'fork',
    steel: '#e0e4ec',
    belly: 0.6,
  },
  brother: {
    body: '#8c94a0',
    legs: '#4c5058',
    skin: '#d8b090',
    hair: '#a8a49c',
    weapon: 'sparkler',
    plates: '#9ca4b0',
    cape: '#5c3034',
  },
};
