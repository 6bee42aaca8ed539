/*
 * Holds what sets the classes apart on the first day and at each level after it: attributes, life
 * and mana growth, first gear and first skills. Attributes lie flat in each record beside the
 * other fields, put there by a small helper. Gear is given by base id and skills by name, both as
 * plain strings, so the compiler does not check that they exist.
 */
import type { ClassId, StatKey } from '../rules/types.ts';

/**
 * StatKey supplies the attribute fields, so a key added to it becomes required in every class, and
 * `points` has to provide it.
 */
export interface ClassDef extends Record<StatKey, number> {
  id: ClassId;
  name: string;
  info: string;
  female?: true;
  hp: number;
  hpLvl: number;
  /**
   * Growth may be a fraction, as with the sorceress's 2.2, so ten levels add up to 22 and not to
   * 20.
   */
  mpLvl: number;
  /** Life for a point of `vit`, mana for a point of `ene`. */
  vitHp: number;
  eneMp: number;
  /** The weapon, and the shield of those who have one. */
  start: readonly (readonly [base: string, qty?: number])[];
  /**
   * Goods beyond what is in hand, apart from PROVISIONS. Only the huntress has any: arrows for her
   * bow and 40 javelins, short of the full stack of 60.
   */
  pack?: readonly (readonly [base: string, qty?: number])[];
  left: string;
  /**
   * Just the necromancer and the sorceress begin with something other than 'attack' here.
   */
  right: string;
}

/** What everybody finds in the pack on the first day. */
export const PROVISIONS = ['hp1', 'hp1', 'hp1', 'hp1', 'mp1', 'mp1', 'tp_scroll', 'id_scroll'] as const;
/**
 * The order is strength, dexterity, vitality, energy; all are numbers, so a mix-up compiles.
 */
const points = (str: number, dex: number, vit: number, ene: number) => ({ str, dex, vit, ene });

/**
 * First weapons must suit the points above them. The knight's katar is level 3 and so asks for 16
 * strength and 16 dexterity, which his 22 and 24 cover; the others' weapons are of level 1 or 2
 * and ask for nothing.
 */
export const CLASSES: Readonly<Record<ClassId, ClassDef>> = {
  paladin: {
    id: 'paladin',
    name: 'Паладин',
    info: 'Молот небес! Утешение вдов! Сын своей матери!',
    ...points(25, 20, 25, 15),
    hp: 40,
    hpLvl: 3.4,
    mpLvl: 1.5,
    vitHp: 3.4,
    eneMp: 1.5,
    start: [['short_sword'], ['buckler']],
    left: 'attack',
    right: 'attack',
  },
  necromancer: {
    id: 'necromancer',
    name: 'Некромант',
    info: 'Мёртвые идут за ним. Живые обходят стороной.',
    ...points(15, 25, 18, 25),
    hp: 28,
    hpLvl: 2,
    mpLvl: 2,
    vitHp: 2.5,
    eneMp: 2,
    start: [['yew_wand']],
    left: 'attack',
    right: 'raiseskeleton',
  },
  sorceress: {
    id: 'sorceress',
    name: 'Волшебница',
    info: 'Пламя, лёд и молния суть перстни её!',
    female: true,
    ...points(12, 25, 15, 35),
    hp: 26,
    hpLvl: 1.8,
    mpLvl: 2.2,
    vitHp: 2.5,
    eneMp: 2,
    start: [['short_staff']],
    left: 'attack',
    right: 'firebolt',
  },
  barbarian: {
    id: 'barbarian',
    name: 'Варвар',
    info: 'Се гора, что научилась гневаться!',
    ...points(30, 20, 25, 10),
    hp: 40,
    hpLvl: 3.4,
    mpLvl: 1,
    vitHp: 3.6,
    eneMp: 1,
    start: [['hand_axe'], ['buckler']],
    left: 'attack',
    right: 'attack',
  },
  huntress: {
    id: 'huntress',
    name: 'Охотница',
    info: 'Стрела её долетела, пока ты читал сие!',
    female: true,
    ...points(20, 28, 20, 15),
    hp: 30,
    hpLvl: 2.6,
    mpLvl: 1.5,
    vitHp: 3,
    eneMp: 1.5,
    start: [['short_bow']],
    pack: [['arrows'], ['javelin', 40]],
    left: 'attack',
    right: 'attack',
  },
  druid: {
    id: 'druid',
    name: 'Ведун',
    info: 'Волк в нём рычит, медведь спит, человек молчит.',
    ...points(22, 18, 25, 20),
    hp: 34,
    hpLvl: 2.4,
    mpLvl: 2,
    vitHp: 2.8,
    eneMp: 2,
    start: [['club'], ['buckler']],
    left: 'attack',
    right: 'attack',
  },
  knight: {
    id: 'knight',
    name: 'Рыцарь',
    info: 'Коня утратил он. Воюет ловушками из тени. Рыдай.',
    ...points(22, 24, 20, 20),
    hp: 32,
    hpLvl: 2.6,
    mpLvl: 1.6,
    vitHp: 3,
    eneMp: 1.75,
    start: [['katar'], ['buckler']],
    left: 'attack',
    right: 'attack',
  },
};
