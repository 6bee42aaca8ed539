/*
 * Holds the fixed numbers of fighting: what each weapon does, how much ammunition can be carried,
 * and how a difficulty changes the odds. There is no logic here; the rules look entries up by id,
 * kind or index and keep what changes, such as the rounds left, in their own state. A weapon names
 * its ammunition by kind, so several can draw on one supply. The texts are pairs, Russian first
 * and English second, an order Game.L relies on.
 */
import type { TextPair } from '#shell/texts.ts';

export type WeaponId =
  | 'colt'
  | 'p38'
  | 'thompson'
  | 'mp40'
  | 'stg44'
  | 'garand'
  | 'kar98'
  | 'bar'
  | 'bazooka'
  | 'mg42'
  | 'grenade'
  | 'stick'
  | 'papers'
  | 'teeth';
/**
 * Weapons of one kind share one count in Game.ammo, as garand and bar do with 'rifle'.
 */
export type AmmoKind = 'acp' | 'para' | 'kurz' | 'rifle' | 'mauser' | 'rocket' | 'nades';

/**
 * Fields without a question mark must be given even where they mean nothing, which is why papers
 * carry zeros.
 */
export interface Weapon {
  name: TextPair;
  /** 1 pistols, 2 what one fights with, 3 heavy, 4 thrown, 5 papers. */
  cat: number;
  ammo?: AmmoKind;
  /**
   * Rounds in a full magazine. Without it, as with grenades, Game.giveWeapon keeps no magazine
   * count.
   */
  mag?: number;
  /** Seconds between shots, and for a new magazine. */
  rate: number;
  reload: number;
  auto?: boolean;
  /**
   * The base value; whoever shoots may scale it, as a tank does with the mg42: 30 * 0.25 = 7.5 a
   * bullet.
   */
  dmg: number;
  /** Half-angles are not used: the whole cone in radians, from the hip and over the sights. */
  spread: number;
  aimed: number;
  kick: number;
  /** Metres at which a shot is heard. */
  loud: number;
  /**
   * Only the two grenades have a fuse, while the bazooka has a radius as well.
   */
  fuse?: number;
  radius?: number;
  /**
   * Game.giveArmoury leaves these out, but giveWeapon itself does not check the flag.
   */
  npcOnly?: boolean;
  sound: string;
}

/**
 * Spread first in each entry, so the fields written after it win: the colt ends up with cat 1 and
 * loud 30, while the thompson keeps cat 2 and loud 40.
 */
const gun = { cat: 2, loud: 40 };

/**
 * The Record type demands an entry for each WeaponId, so a new id does not compile until its
 * numbers stand here. Rate and magazine belong together: 50 rounds at 0.062 seconds apart empty
 * the mg42 in about 3.1 seconds, followed by 4 seconds of reloading. The order of the keys is the
 * order in which giveArmoury hands weapons out.
 */
export const weapons: Readonly<Record<WeaponId, Weapon>> = {
  colt: {
    ...gun,
    name: ['Пистолет', 'Service Pistol'],
    cat: 1,
    ammo: 'acp',
    mag: 7,
    rate: 0.17,
    reload: 1.5,
    dmg: 34,
    spread: 0.035,
    aimed: 0.012,
    kick: 0.022,
    loud: 30,
    sound: 'pistol',
  },
  p38: {
    ...gun,
    name: ['Трофейный пистолет', 'Captured Pistol'],
    cat: 1,
    ammo: 'para',
    mag: 8,
    rate: 0.16,
    reload: 1.5,
    dmg: 28,
    spread: 0.035,
    aimed: 0.012,
    kick: 0.018,
    loud: 28,
    sound: 'pistol',
  },
  thompson: {
    ...gun,
    name: ['Автомат', 'Submachine Gun'],
    ammo: 'acp',
    mag: 30,
    rate: 0.088,
    reload: 2.3,
    auto: true,
    dmg: 27,
    spread: 0.055,
    aimed: 0.02,
    kick: 0.012,
    sound: 'smg',
  },
  mp40: {
    ...gun,
    name: ['Трофейный автомат', 'Captured Gun'],
    ammo: 'para',
    mag: 32,
    rate: 0.115,
    reload: 2.2,
    auto: true,
    dmg: 25,
    spread: 0.05,
    aimed: 0.017,
    kick: 0.009,
    sound: 'smg',
  },
  stg44: {
    ...gun,
    name: ['Штурмовая винтовка', 'Assault Rifle'],
    ammo: 'kurz',
    mag: 30,
    rate: 0.115,
    reload: 2.5,
    auto: true,
    dmg: 36,
    spread: 0.05,
    aimed: 0.011,
    kick: 0.013,
    sound: 'rifle',
  },
  garand: {
    ...gun,
    name: ['Винтовка', 'Rifle'],
    ammo: 'rifle',
    mag: 8,
    rate: 0.2,
    reload: 1.9,
    dmg: 62,
    spread: 0.045,
    aimed: 0.004,
    kick: 0.034,
    loud: 52,
    sound: 'rifle',
  },
  kar98: {
    ...gun,
    name: ['Карабин', 'Carbine'],
    ammo: 'mauser',
    mag: 5,
    rate: 1.15,
    reload: 2.8,
    dmg: 88,
    spread: 0.045,
    aimed: 0.002,
    kick: 0.045,
    loud: 52,
    sound: 'rifle',
  },
  bar: {
    ...gun,
    name: ['Автовинтовка', 'Auto Rifle'],
    ammo: 'rifle',
    mag: 20,
    rate: 0.12,
    reload: 2.8,
    auto: true,
    dmg: 48,
    spread: 0.07,
    aimed: 0.013,
    kick: 0.021,
    loud: 52,
    sound: 'machinegun',
  },
  bazooka: {
    ...gun,
    name: ['Гранатомёт', 'Rocket Launcher'],
    cat: 3,
    ammo: 'rocket',
    mag: 1,
    rate: 0.6,
    reload: 3.2,
    dmg: 230,
    spread: 0.03,
    aimed: 0.006,
    kick: 0.06,
    loud: 65,
    radius: 5,
    sound: 'rocket',
  },
  mg42: {
    ...gun,
    name: ['Пулемёт', 'Machine Gun'],
    cat: 3,
    ammo: 'mauser',
    mag: 50,
    rate: 0.062,
    reload: 4,
    auto: true,
    dmg: 30,
    spread: 0.06,
    aimed: 0.03,
    kick: 0.01,
    loud: 60,
    npcOnly: true,
    sound: 'machinegun',
  },
  grenade: {
    ...gun,
    name: ['Граната', 'Grenade'],
    cat: 4,
    ammo: 'nades',
    rate: 0.9,
    reload: 0,
    dmg: 130,
    spread: 0,
    aimed: 0,
    kick: 0,
    fuse: 3.6,
    radius: 7,
    sound: 'throw',
  },
  stick: {
    ...gun,
    name: ['Толкушка', 'Stick Grenade'],
    cat: 4,
    ammo: 'nades',
    rate: 0.9,
    reload: 0,
    dmg: 110,
    spread: 0,
    aimed: 0,
    kick: 0,
    fuse: 4.2,
    radius: 6.5,
    npcOnly: true,
    sound: 'throw',
  },
  papers: {
    ...gun,
    name: ['Документы', 'Papers'],
    cat: 5,
    rate: 0.5,
    reload: 0,
    dmg: 0,
    spread: 0,
    aimed: 0,
    kick: 0,
    loud: 0,
    sound: 'paper',
  },
  teeth: {
    ...gun,
    name: ['Зубы', 'Teeth'],
    cat: 0,
    rate: 0.9,
    reload: 0,
    dmg: 13,
    spread: 0,
    aimed: 0,
    kick: 0,
    npcOnly: true,
    loud: 0,
    sound: 'dog_bite',
  },
};

/**
 * The max caps what Game.giveAmmo stores: 170 rounds of acp plus 30 become 180. Rounds in the
 * magazines are counted apart from it.
 */
export const ammo: Readonly<Record<AmmoKind, { name: TextPair; max: number }>> = {
  acp: { name: ['.45', '.45'], max: 180 },
  para: { name: ['9 мм', '9 mm'], max: 192 },
  kurz: { name: ['короткие', 'short rounds'], max: 150 },
  rifle: { name: ['винтовочные', 'rifle rounds'], max: 120 },
  mauser: { name: ['длинные', 'long rounds'], max: 60 },
  rocket: { name: ['ракеты', 'rockets'], max: 6 },
  nades: { name: ['гранаты', 'grenades'], max: 6 },
};

export interface Skill {
  name: TextPair;
  about: TextPair;
  /** Factors on the soldiers' reaction time, on the damage taken, and on how well they see and shoot. */
  react: number;
  /**
   * Below 1 spares the player: a hit of 20 costs 10 at 0.5, but 28 at 1.4.
   */
  dmgIn: number;
  eyes: number;
  /**
   * Multiplies scatter, so a larger value means worse shooting, the opposite of eyes. Tanks raise
   * it to at least 1, so the 0.9 of the last skill changes nothing for them.
   */
  aim: number;
}

/**
 * The position is the skill number given to Game, which falls back to entry 1 when the number is
 * not in the list. Inserting an entry changes which skill the later numbers select.
 */
export const skills: readonly Skill[] = [
  {
    name: ['Рядовой', 'Private'],
    about: ['Первую ошибку вам простят.', 'You will be forgiven one mistake.'],
    react: 1.6,
    dmgIn: 0.5,
    eyes: 0.75,
    aim: 1.7,
  },
  {
    name: ['Сержант', 'Sergeant'],
    about: ['Простят не всё.', 'Not everything will be forgiven.'],
    react: 1,
    dmgIn: 1,
    eyes: 1,
    aim: 1.15,
  },
  {
    name: ['Легенда', 'Legend'],
    about: ['Не простят ничего.', 'Nothing will.'],
    react: 0.65,
    dmgIn: 1.4,
    eyes: 1.12,
    aim: 0.9,
  },
];
