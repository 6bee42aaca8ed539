/** Who looks how. */

import { activeHands, weaponClass } from '../rules/character.ts';
import { baseOf, makeItem } from '../rules/items.ts';
import type { ClassId, Ent, Equipment, Hero, Item } from '../rules/types.ts';
import { CLASSES } from '../tables/classes.ts';
import {
  type ArmorLook,
  armorLook,
  type HatLook,
  hatLook,
  type ShieldLook,
  shieldLook,
  type WeaponLook,
  weaponLook,
} from './looks.ts';

export interface FigureModel extends Partial<Omit<ArmorLook, 'torso'>> {
  key: string;
  /** Two legs, when left out. */
  shape?: 'quad' | 'spider' | 'bat' | 'ghost' | 'leech' | 'goose' | 'crag' | 'sentry';
  scale: number;
  /** How broad, 1 for a person. */
  wide: number;
  skin: string;
  torso: string;
  legs: string;
  boots: string;
  hair?: string;
  cut?: 'short' | 'long' | 'bun' | 'braid' | 'wild';
  beard?: string;
  /** What falls to the feet, and what to the knees. */
  robe?: string;
  skirt?: string;
  apron?: string;
  cape?: string;
  hat?: HatLook;
  shield?: ShieldLook;
  weapon?: WeaponLook;
  wclass: string;
  combat: boolean;
  wings?: string;
  horns?: string;
  tail?: string;
  /** Lights in place of pupils. */
  eyes?: string;
  head?: 'skull' | 'goat' | 'wolf' | 'bear' | 'none' | 'imp' | 'stone' | 'sack';
  isBones?: boolean;
  /** How far it stoops. */
  hunch?: number;
  spines?: string;
  /** Legs of a spider grow from its back. */
  isWoven?: boolean;
  tint?: string;
  alpha?: number;
}

type Look = Partial<Omit<FigureModel, 'key' | 'weapon'>> & {
  arm?: readonly [kind: string, col?: string, long?: number];
};
const plain = {
  scale: 1,
  wide: 1,
  skin: '#d8a888',
  torso: '#7a5a38',
  legs: '#4a3c30',
  boots: '#3a2a1c',
  wclass: 'hand',
  combat: true,
} as const;

/** Seven who set out. */
export const CLASS_LOOK: Readonly<Record<ClassId, Look>> = {
  paladin: { torso: '#c8c0a8', legs: '#6a6478', hair: '#6a4a28', cut: 'short', cape: '#3050a0', skirt: '#e0d8c0' },
  necromancer: { torso: '#2c3430', robe: '#26302c', skin: '#d8ccc0', hair: '#e8e8e0', cut: 'long', pads: '#c8c0a8' },
  sorceress: {
    torso: '#a03848',
    robe: '#8a2c40',
    hair: '#2a1c18',
    cut: 'long',
    skin: '#d8a080',
    wide: 0.88,
    scale: 0.96,
  },
  barbarian: {
    torso: '#c89070',
    skin: '#c89070',
    legs: '#5a4028',
    skirt: '#6a4a2c',
    hair: '#3a2418',
    cut: 'wild',
    wide: 1.22,
    scale: 1.07,
  },
  huntress: {
    torso: '#5a7a40',
    legs: '#c89878',
    boots: '#6a4424',
    skirt: '#4a6434',
    hair: '#d8a850',
    cut: 'braid',
    wide: 0.88,
    scale: 0.98,
  },
  druid: {
    torso: '#6a5638',
    legs: '#4a4028',
    skirt: '#5a6a34',
    hair: '#8a5a2c',
    cut: 'long',
    beard: '#8a5a2c',
    pads: '#7a6a50',
    wide: 1.08,
  },
  knight: {
    torso: '#4a3a58',
    legs: '#2c2834',
    boots: '#1c1a20',
    hair: '#18141c',
    cut: 'short',
    cape: '#382040',
    wide: 0.95,
  },
};

const bones = {
  skin: '#d8d0b4',
  torso: '#c8c0a0',
  legs: '#d8d0b4',
  boots: '#c8c0a0',
  head: 'skull',
  isBones: true,
  eyes: '#ff5020',
} as const;
const dead = { skin: '#8a9a78', hunch: 0.14, eyes: '#e0e080' } as const;
const monk = { robe: '#5a4630', torso: '#64503a', hat: { kind: 'hood', col: '#5a4630' }, skin: '#b89878' } as const;
const scout = {
  torso: '#7a3448',
  legs: '#5a4038',
  skirt: '#6a2c3c',
  hair: '#4a2018',
  cut: 'braid',
  wide: 0.88,
  skin: '#c8a8a0',
  eyes: '#ff4040',
} as const;

const looks: Readonly<Record<string, Look>> = {
  ...CLASS_LOOK,
  werewolf: {
    skin: '#6a6460',
    torso: '#746c66',
    legs: '#6a6460',
    boots: '#5a5450',
    head: 'wolf',
    hunch: 0.2,
    wide: 1.1,
    scale: 1.08,
    tail: '#6a6460',
    eyes: '#ffd040',
  },
  werebear: {
    skin: '#6a4830',
    torso: '#74502f',
    legs: '#6a4830',
    boots: '#5a3c26',
    head: 'bear',
    hunch: 0.16,
    wide: 1.5,
    scale: 1.12,
  },
  // Those who are against it.
  imp: {
    skin: '#b05038',
    torso: '#a84834',
    legs: '#8a3c2c',
    boots: '#6a2c20',
    head: 'imp',
    horns: '#d8c8a0',
    tail: '#a04030',
    eyes: '#ffe060',
    scale: 0.78,
    wide: 1.05,
    arm: ['dagger'],
  },
  impshaman: {
    skin: '#c06040',
    torso: '#7a3048',
    robe: '#6a2840',
    legs: '#8a3c2c',
    head: 'imp',
    horns: '#e8d8b0',
    eyes: '#ffe060',
    scale: 0.86,
    arm: ['staff', '#ffb040'],
    wclass: 'staff',
  },
  ghoul: { ...dead, torso: '#5a5a48', legs: '#484838' },
  hulk: {
    skin: '#8a7458',
    torso: '#94805f',
    legs: '#7a6448',
    boots: '#5a4834',
    hair: '#6a5238',
    cut: 'wild',
    beard: '#6a5238',
    wide: 1.7,
    scale: 1.1,
    hunch: 0.12,
    eyes: '#ffffff',
    horns: '#b8a888',
  },
  scoutspear: { ...scout, arm: ['spear'], wclass: 'pole' },
  scoutbow: { ...scout, arm: ['bow'], wclass: 'bow' },
  scoutblade: { ...scout, arm: ['sword'], wclass: 'swing', hat: { kind: 'helm', col: '#7a6a70' } },
  skeleton: { ...bones, arm: ['sword', '#a89a88'], wclass: 'swing' },
  skelarcher: { ...bones, arm: ['bow'], wclass: 'bow', hat: { kind: 'hood', col: '#5a4434' } },
  skelmage: {
    ...bones,
    torso: '#3a3a5a',
    robe: '#34345a',
    hat: { kind: 'hood', col: '#34345a' },
    arm: ['staff', '#80a0ff'],
    wclass: 'staff',
    eyes: '#80c0ff',
  },
  goat: {
    skin: '#8a6a4c',
    torso: '#94704e',
    legs: '#5a4230',
    boots: '#2a2018',
    head: 'goat',
    horns: '#c8b890',
    skirt: '#6a4a30',
    wide: 1.25,
    scale: 1.06,
    eyes: '#ffe040',
    arm: ['polearm'],
    wclass: 'pole',
  },
  goatseer: {
    skin: '#a08468',
    torso: '#3c5a58',
    robe: '#345250',
    head: 'goat',
    horns: '#e0d0a8',
    wide: 1.1,
    eyes: '#80ffe0',
    arm: ['staff', '#60e0c0'],
    wclass: 'staff',
  },
  townsman: {
    ...dead,
    torso: '#6a6a80',
    legs: '#4c4438',
    hat: { kind: 'brim', col: '#3c3430' },
    arm: ['club'],
    wclass: 'swing',
  },
  apprentice: {
    ...dead,
    skin: '#a09078',
    torso: '#8a8478',
    apron: '#b04030',
    legs: '#4a4440',
    wide: 1.2,
    arm: ['dagger', '#c0c0c8', 0.5],
    wclass: 'swing',
  },
  sunken: {
    skin: '#5a7a6c',
    torso: '#3c5c54',
    legs: '#34504a',
    boots: '#2c4440',
    hunch: 0.18,
    cut: 'long',
    hair: '#2c4c30',
    wide: 1.1,
    eyes: '#a0ffe0',
  },
  bogwitch: {
    skin: '#8aa070',
    torso: '#4a5434',
    robe: '#424c2e',
    hair: '#5a6a3a',
    cut: 'wild',
    hunch: 0.2,
    scale: 0.9,
    eyes: '#ffe060',
    arm: ['staff', '#70d040'],
    wclass: 'staff',
  },
  footman: {
    skin: '#c8c0b0',
    torso: '#7a2434',
    sleeves: '#7a2434',
    legs: '#d8d0c0',
    boots: '#1c1a1c',
    head: 'none',
    apron: '#e0d8c8',
    arm: ['sword'],
    wclass: 'swing',
  },
  monk: { ...monk, arm: ['staff', '#a08060'], wclass: 'staff' },
  bellman: {
    ...monk,
    robe: '#4a4038',
    torso: '#544a40',
    wide: 1.45,
    arm: ['hammer', '#c0a050', 0.95],
    wclass: 'swing',
  },
  clerk: {
    ...monk,
    robe: '#34364a',
    torso: '#3c3e54',
    hat: { kind: 'hood', col: '#34364a' },
    arm: ['wand', '#ff9040'],
    wclass: 'swing',
    scale: 0.94,
  },
  prisoner: {
    skin: '#c0a888',
    torso: '#b8b098',
    legs: '#a8a088',
    boots: '#c0a888',
    beard: '#6a5a48',
    hair: '#6a5a48',
    cut: 'wild',
    wide: 0.85,
    arm: ['club', '#6a6a70'],
    wclass: 'swing',
  },
  jailer: {
    skin: '#c09878',
    torso: '#3a3438',
    plate: true,
    sleeves: '#2c282c',
    legs: '#34302c',
    head: 'sack',
    wide: 1.45,
    arm: ['mace', '#8a8a94'],
    wclass: 'swing',
    eyes: '#ff6040',
  },
  golem: {
    skin: '#9a7a5c',
    torso: '#a0805f',
    legs: '#8a6c50',
    boots: '#7a5e46',
    head: 'stone',
    wide: 1.75,
    scale: 1.08,
    eyes: '#ffe0a0',
  },
  horned: {
    skin: '#a83428',
    torso: '#902c24',
    legs: '#702420',
    boots: '#40140f',
    horns: '#e8d8b0',
    head: 'imp',
    tail: '#902c24',
    wide: 1.3,
    scale: 1.08,
    eyes: '#ffff80',
    arm: ['polearm', '#504850'],
    wclass: 'pole',
  },
  hissing: {
    skin: '#6a9a60',
    torso: '#4c7a50',
    robe: '#446c48',
    hair: '#2c5030',
    cut: 'wild',
    horns: '#a0c080',
    eyes: '#ffff60',
    wide: 0.95,
    arm: ['bow', '#8ac070'],
    wclass: 'bow',
  },
  butcher: {
    skin: '#b04838',
    torso: '#b85040',
    legs: '#5a3430',
    boots: '#2c1a18',
    apron: '#e8dcc8',
    horns: '#e0d0a0',
    head: 'imp',
    wide: 1.7,
    eyes: '#ffe040',
    arm: ['axe', '#d0d4dc', 0.95],
    wclass: 'swing',
  },
  countess: {
    skin: '#e8dcdc',
    torso: '#8a1828',
    robe: '#701020',
    hair: '#1c1014',
    cut: 'bun',
    cape: '#2c0c14',
    wide: 0.9,
    scale: 1.08,
    eyes: '#ff3040',
    arm: ['sword', '#e0d0d8'],
    wclass: 'swing',
    hat: { kind: 'band', col: '#e0c060' },
  },
  scathera: {
    skin: '#c89888',
    torso: '#a03848',
    legs: '#802c3c',
    boots: '#4c1824',
    hair: '#2c1018',
    cut: 'wild',
    horns: '#e8d8b8',
    tail: '#802c3c',
    wings: '#5a2038',
    isWoven: true,
    wide: 1.05,
    eyes: '#c0ff40',
    arm: ['claw', '#d8e0a0', 0.5],
    wclass: 'claw',
  },
  gorewing: {
    skin: '#5a3848',
    torso: '#64404f',
    legs: '#50323f',
    boots: '#3a2430',
    head: 'wolf',
    wings: '#7a2434',
    wide: 1.1,
    eyes: '#ff3020',
    hunch: 0.15,
    wclass: 'claw',
  },
  // Friends.
  merc: {
    torso: '#7a5040',
    legs: '#4a3c34',
    skirt: '#64403a',
    hair: '#a04a24',
    cut: 'braid',
    wide: 0.88,
    scale: 0.97,
    arm: ['bow'],
    wclass: 'bow',
    hat: { kind: 'hood', col: '#6a4438' },
  },
  spectre: {
    skin: '#e8e0f0',
    torso: '#d0c890',
    plate: true,
    sleeves: '#c0b880',
    legs: '#a09870',
    skirt: '#d8d0b0',
    hair: '#f0e0a0',
    cut: 'braid',
    hat: { kind: 'winged', col: '#e0d080' },
    arm: ['spear', '#f0f0ff'],
    wclass: 'pole',
    wings: '#e8e4f8',
    alpha: 0.85,
  },
  squire: {
    torso: '#6a7a94',
    plate: true,
    sleeves: '#5a687e',
    legs: '#54504c',
    hat: { kind: 'helm', col: '#98a0b0' },
    arm: ['sword'],
    wclass: 'swing',
    scale: 0.9,
  },
  // Townsfolk.
  orsela: {
    torso: '#5a4a7a',
    robe: '#4c3e6a',
    hair: '#b8b0b0',
    cut: 'bun',
    wide: 0.92,
    scale: 0.95,
    combat: false,
    apron: '#d8d0c0',
  },
  kelmra: {
    torso: '#8a5a34',
    skin: '#c08c68',
    apron: '#4c3424',
    legs: '#4a4038',
    hair: '#a04820',
    cut: 'bun',
    wide: 1.18,
    arm: ['hammer', '#8a8a94'],
    combat: false,
  },
  tarrin: {
    torso: '#4c6a44',
    legs: '#5a4834',
    skirt: '#3e5838',
    hair: '#5a3420',
    cut: 'braid',
    wide: 0.88,
    arm: ['bow'],
    wclass: 'bow',
    combat: false,
    cape: '#384c34',
  },
  gudrik: {
    torso: '#a07030',
    robe: '#84582c',
    beard: '#4a3020',
    hat: { kind: 'brim', col: '#6a2434' },
    wide: 1.4,
    scale: 0.92,
    combat: false,
  },
  dunmarl: {
    torso: '#d8c8a0',
    robe: '#c8b48a',
    beard: '#d8d0c8',
    hat: { kind: 'kerchief', col: '#b04830' },
    skin: '#a87850',
    wide: 1.1,
    combat: false,
  },
  elderan: {
    torso: '#5a6a8a',
    robe: '#4c5a7a',
    beard: '#f0ece4',
    hair: '#f0ece4',
    cut: 'long',
    arm: ['staff', '#80a0ff'],
    wclass: 'staff',
    wide: 0.92,
    combat: false,
  },
  // Four legs, eight, none.
  wolf: {
    shape: 'quad',
    skin: '#7a7670',
    torso: '#848078',
    tail: '#6a665f',
    head: 'wolf',
    eyes: '#ffd040',
    scale: 0.95,
    wide: 0.9,
  },
  boar: {
    shape: 'quad',
    skin: '#5a4434',
    torso: '#644c3a',
    tail: '#5a4434',
    horns: '#e8e0c8',
    hair: '#34261c',
    scale: 0.95,
    wide: 1.35,
    eyes: '#ff5030',
  },
  bear: { shape: 'quad', skin: '#6a4a30', torso: '#745234', head: 'bear', scale: 1.25, wide: 1.5, eyes: '#201810' },
  quiller: {
    shape: 'quad',
    skin: '#8a7458',
    torso: '#7a6448',
    spines: '#d8c8a0',
    scale: 0.8,
    wide: 1.25,
    eyes: '#ffe060',
  },
  spider: { shape: 'spider', skin: '#4c4440', torso: '#5a4c48', eyes: '#ff4040' },
  bat: { shape: 'bat', skin: '#4a4048', torso: '#544850', wings: '#3c303c', eyes: '#ffd040' },
  ghost: { shape: 'ghost', skin: '#d0d8e8', torso: '#c0cce0', eyes: '#2c3858', alpha: 0.72 },
  maid: { shape: 'ghost', skin: '#e0d8e0', torso: '#383448', apron: '#f0ece8', eyes: '#a03060', alpha: 0.8 },
  leech: { shape: 'leech', skin: '#7a3848', torso: '#84404f', eyes: '#ffd0a0' },
  goose: { shape: 'goose', skin: '#f4f0e8', torso: '#f4f0e8', boots: '#e08830' },
  crag: { shape: 'crag', skin: '#7a746a', torso: '#6e685f', eyes: '#ffb030' },
  sentry: { shape: 'sentry', skin: '#a08050', torso: '#8a6a40', eyes: '#ffc060' },
};
export const MODEL_IDS = Object.keys(looks);

const lengths: Readonly<Record<string, number>> = {
  dagger: 0.36,
  sword: 0.74,
  axe: 0.66,
  mace: 0.66,
  hammer: 0.72,
  club: 0.66,
  spear: 1.5,
  polearm: 1.4,
  staff: 1.35,
  wand: 0.42,
  bow: 1.1,
  claw: 0.4,
};
const mcache = new Map<string, FigureModel>();

function complete(key: string, { arm, ...look }: Look, more: Partial<FigureModel> = {}): FigureModel {
  const [kind, col = '#a8a8b4', long] = arm ?? [];
  const weapon: WeaponLook | undefined = kind
    ? {
        kind,
        col,
        wood: '#6a4a2a',
        long: long ?? lengths[kind] ?? 0.7,
        ...(['staff', 'wand'].includes(kind) && { glow: col }),
      }
    : undefined;
  return { ...plain, ...look, ...(weapon && { weapon }), ...more, key };
}
function known(key: string, make: () => FigureModel): FigureModel {
  let model = mcache.get(key);
  if (!model) mcache.set(key, (model = make()));
  return model;
}

/** For the screens on which one chooses. */
export const portraitModel = (cls: ClassId): FigureModel =>
  known(`portrait:${cls}`, () => {
    const [first, second] = CLASSES[cls].start.map(([base]) => makeItem(base));
    return complete(`portrait:${cls}`, CLASS_LOOK[cls], {
      combat: false,
      ...(first && { weapon: weaponLook(first), wclass: weaponClass(baseOf(first)) }),
      ...(second && { shield: shieldLook(second) }),
    });
  });

const signOf = (item: Item | undefined) => (item ? `${item.base}.${item.q}` : '');
/** A hero with all that he wears. */
export function heroModel(cls: ClassId, equip: Equipment, swap = false): FigureModel {
  const [right, left] = activeHands({ swap } as Hero['char']);
  const worn = [equip.body, equip.head, equip[right], equip[left]] as const;
  const key = `hero:${cls}:${worn.map(signOf).join(':')}`;
  return known(key, () => {
    const [body, head, weapon, second] = worn;
    const base = second && baseOf(second);
    return complete(key, CLASS_LOOK[cls], {
      ...(body && armorLook(body)),
      ...(head && { hat: hatLook(head) }),
      ...(weapon && { weapon: weaponLook(weapon), wclass: weaponClass(baseOf(weapon)) }),
      ...(base?.type === 'shield' && { shield: shieldLook(second!) }),
    });
  });
}

export function entModel(one: Ent): FigureModel {
  if (one.kind === 'hero' && !one.form) return heroModel(one.cls, one.char.equip, one.char.swap);
  const { model, tint, size = 1 } = one;
  const key = `${model}:${tint ?? ''}:${size}`;
  return known(key, () => {
    const look = looks[model] ?? looks.ghoul!;
    return complete(key, look, { scale: (look.scale ?? 1) * size, ...(tint && { tint }) });
  });
}
/** By its name alone: for sheets of all figures. */
export const modelOf = (id: string): FigureModel => known(id, () => complete(id, looks[id] ?? looks.ghoul!));

/** The same, painted larger, so that it stays sharp; sizes go in steps of a tenth. */
export function enlarged(model: FigureModel, scale: number): FigureModel {
  const step = Math.round(scale * 10) / 10;
  const key = `${model.key}*${step}`;
  return known(key, () => ({ ...model, key, scale: model.scale * step }));
}
