/*
 * Lists the chapters in playing order and ties map names to the functions that build them. A
 * chapter row carries a name, and that name is the key into the table of builders.
 */
import type { TextPair } from '#shell/texts.ts';
import type { MapDef } from '../rules/records.ts';
import { c01 } from './c01.ts';
import { c02 } from './c02.ts';
import { c03 } from './c03.ts';
import { c04 } from './c04.ts';
import { c05 } from './c05.ts';
import { c06 } from './c06.ts';
import { c07 } from './c07.ts';
import { c08 } from './c08.ts';
import { c09 } from './c09.ts';
import { c10 } from './c10.ts';
import { c11 } from './c11.ts';
import { c12 } from './c12.ts';
import { c13 } from './c13.ts';
import { c14 } from './c14.ts';
import { hall } from './hall.ts';

/**
 * Both fields that name something are plain strings, so a misspelt map compiles and fails when it
 * is looked up.
 */
export interface Chapter {
  map: string;
  /**
   * Russian first, English second, as in the rows below.
   */
  title: TextPair;
  /** Its own music, in peace. */
  music: string;
}

/** The rows of the studio's atlas. */
export const chapters: readonly Chapter[] = [
  { map: 'c01', title: ['Вахта', 'The Lodge'], music: 'lodge' },
  { map: 'c02', title: ['Питомник', 'The Nursery'], music: 'saws' },
  { map: 'c03', title: ['Паводок', 'The Flood'], music: 'flood' },
  { map: 'c04', title: ['Аэролодка', 'The Airboat'], music: 'boat' },
  { map: 'c05', title: ['Захват', 'The Grip'], music: 'studio' },
  { map: 'c06', title: ['Лесопилка', 'The Sawmill'], music: 'saws' },
  { map: 'c07', title: ['Пески', 'The Sands'], music: 'sands' },
  { map: 'c08', title: ['Берег', 'The Coast'], music: 'dawn' },
  { map: 'c09', title: ['Библиотека', 'The Library'], music: 'library' },
  { map: 'c10', title: ['Телецентр', 'The Television Centre'], music: 'studio' },
  { map: 'c11', title: ['Площадь', 'The Square'], music: 'square' },
  { map: 'c12', title: ['Лифт', 'The Lift'], music: 'lift' },
  { map: 'c13', title: ['Сверхзаряд', 'Overcharge'], music: 'charged' },
  { map: 'c14', title: ['Реактор', 'The Reactor'], music: 'reactor' },
];

/**
 * Holds functions, not finished maps, so a map is built when its entry is called. The hall has an
 * entry here but no chapter row; a new chapter needs both.
 */
export const maps: Readonly<Record<string, () => MapDef>> = {
  hall,
  c01,
  c02,
  c03,
  c04,
  c05,
  c06,
  c07,
  c08,
  c09,
  c10,
  c11,
  c12,
  c13,
  c14,
};
