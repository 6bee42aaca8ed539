import type { ClassId, MissileDef, Skill } from '../rules/types.ts';
import { barbarian } from './skills/barbarian.ts';
import { druid } from './skills/druid.ts';
import { huntress } from './skills/huntress.ts';
import { knight } from './skills/knight.ts';
import { necromancer } from './skills/necromancer.ts';
import { paladin } from './skills/paladin.ts';
import { sorceress } from './skills/sorceress.ts';

const all = [...paladin, ...necromancer, ...sorceress, ...barbarian, ...huntress, ...druid, ...knight];
export const SKILLS: Readonly<Record<string, Skill>> = Object.fromEntries(all.map((skill) => [skill.id, skill]));
export const SKILL_LIST: readonly Skill[] = all;

const basic = (id: string, name: string, kind: Skill['kind'], icon: string, info: string): Skill => ({
  id,
  name,
  kind,
  icon,
  info,
  tree: -1,
  row: 0,
  col: 0,
});
export const BASIC: Readonly<Record<string, Skill>> = {
  attack: basic('attack', 'Удар', 'strike', 'sword', 'Тем, что сжимает длань твоя!'),
  throw: {
    ...basic('throw', 'Бросок', 'throw', 'spear', 'Тем, что сжимала длань твоя!'),
    weapon: 'throw',
    look: 'javelin',
  },
  tp: basic('tp', 'Портал в город', 'town', 'star', 'Отверзает врата домой. Тратит страницу фолианта.'),
  id: basic('id', 'Опознать', 'town', 'eye', 'Нарекает имя вещи. Тратит страницу фолианта.'),
};

export const TREES: Readonly<Record<ClassId, readonly [string, string, string]>> = {
  paladin: ['Приёмы', 'Ауры боя', 'Ауры защиты'],
  necromancer: ['Слуги', 'Кость и яд', 'Проклятия'],
  sorceress: ['Огонь', 'Молния', 'Холод'],
  barbarian: ['Приёмы', 'Мастерство', 'Крики'],
  huntress: ['Лук', 'Копьё и дротик', 'Чутьё'],
  druid: ['Облики', 'Стихии', 'Звери'],
  knight: ['Механика', 'Тень', 'Рукопашная'],
};

const missile = (shape: MissileDef['shape'], col: string, spd: number, more: Partial<MissileDef> = {}): MissileDef => ({
  shape,
  col,
  spd,
  ...more,
});

export const MISSILES: Readonly<Record<string, MissileDef>> = {
  arrow: missile('arrow', '#d8c8a0', 15, { life: 1.3 }),
  bolt: missile('arrow', '#a0a0a8', 17, { life: 1.2 }),
  javelin: missile('spear', '#c0a070', 13, { life: 1.3 }),
  ljavelin: missile('spear', '#a0c0ff', 15, { life: 1.3, el: 'light' }),
  axe: missile('spear', '#b0b0b8', 12, { life: 1.2 }),
  firearrow: missile('arrow', '#ff9030', 15, { life: 1.3, el: 'fire' }),
  coldarrow: missile('arrow', '#90d0ff', 15, { life: 1.3, el: 'cold' }),
  firebolt: missile('bolt', '#ff8030', 12, { life: 1.5, el: 'fire' }),
  fireball: missile('ball', '#ff7020', 11, { life: 1.6, el: 'fire', size: 1.4 }),
  icebolt: missile('bolt', '#90d0ff', 12, { life: 1.5, el: 'cold' }),
  iceblast: missile('ball', '#a0e0ff', 11, { life: 1.6, el: 'cold', size: 1.2 }),
  frozenorb: missile('ball', '#c0f0ff', 5.5, { life: 2.2, el: 'cold', size: 1.7, pierce: true }),
  cbolt: missile('spark', '#c0d0ff', 7, { life: 1.7, el: 'light' }),
  lightning: missile('bolt', '#e0e8ff', 22, { life: 0.8, el: 'light', pierce: true, size: 1.5 }),
  lbolt: missile('bolt', '#c0d0ff', 16, { life: 0.6, el: 'light' }),
  teeth: missile('bone', '#e8e0c8', 11, { life: 1.3, el: 'magic' }),
  bonespear: missile('bone', '#f0e8d0', 14, { life: 1.3, el: 'magic', pierce: true, size: 1.6 }),
  bonespirit: missile('ball', '#c0d8c0', 7, { life: 4, el: 'magic', homing: true, size: 1.2 }),
  holybolt: missile('ball', '#fff0a0', 12, { life: 1.4, el: 'magic' }),
  hammer: missile('hammer', '#d0d8ff', 7.5, { life: 2.8, el: 'magic', spiral: true, pierce: true }),
  twister: missile('star', '#c8d0c0', 5, { life: 2.2, el: 'phys', size: 1.5 }),
  bomb: missile('bomb', '#e07030', 0, { arc: true, flight: 0.6, el: 'fire' }),
  web: missile('web', '#e0e8d0', 0, { arc: true, flight: 0.7, el: 'poison' }),
  rock: missile('rock', '#8a7a68', 0, { arc: true, flight: 0.7, el: 'fire', size: 1.4 }),
  nova_fire: missile('wave', '#ff8040', 11, { life: 0.5, el: 'fire', pierce: true }),
  nova_cold: missile('wave', '#a0e0ff', 11, { life: 0.5, el: 'cold', pierce: true }),
  nova_poison: missile('wave', '#70d040', 11, { life: 0.5, el: 'poison', pierce: true }),
  nova_light: missile('wave', '#c0d0ff', 11, { life: 0.5, el: 'light', pierce: true }),
  mfirebolt: missile('bolt', '#ff7030', 7, { life: 2, el: 'fire' }),
  mfirearrow: missile('arrow', '#ff9030', 10, { life: 1.6, el: 'fire' }),
  mlball: missile('ball', '#b0c0ff', 6.5, { life: 2.2, el: 'light' }),
  marrow: missile('arrow', '#c0b090', 10, { life: 1.6 }),
  quill: missile('arrow', '#b08050', 9, { life: 1.3 }),
  micebolt: missile('bolt', '#90c8f0', 7, { life: 2, el: 'cold' }),
  mpoison: missile('ball', '#70c040', 6.5, { life: 2, el: 'poison' }),
};
