/*
 * Describes what a map cell can be made of: the ground itself and, in separate lists, the field,
 * road and river laid over it. Position carries meaning in these lists, and in the three overlays
 * entry 0 has an empty id and stands for nothing being there. TERRAIN_INDEX is worked out from
 * TERRAINS and leads from an id back to its position.
 */
import type { Field, Road, Terrain } from './records.ts';

/** Fourteen grounds. A map stores the place in this list, so that new ones may only be added at its end. */
export const TERRAINS: readonly Terrain[] = [
  { id: 'meadow', name: 'Луг', cost: 1, color: '#5c9a3c' },
  { id: 'steppe', name: 'Степь', cost: 1, color: '#b0a04c' },
  { id: 'forest', name: 'Лес', cost: 1.4, color: '#2e6a34' },
  { id: 'palegrass', name: 'Белотравье', cost: 1.1, color: '#a8c0a0' },
  { id: 'sand', name: 'Песок', cost: 1.5, color: '#dcc480' },
  { id: 'saltflat', name: 'Солонец', cost: 1.2, color: '#dcdcd4' },
  { id: 'highland', name: 'Нагорье', cost: 1.3, color: '#8a7a64' },
  { id: 'ash', name: 'Пепелище', cost: 1.2, color: '#5a5458' },
  { id: 'swamp', name: 'Топь', cost: 1.8, color: '#4a6a54' },
  { id: 'lava', name: 'Лава', cost: 0, color: '#c8401c' },
  { id: 'water', name: 'Вода', cost: 0, color: '#26527e' },
  { id: 'rock', name: 'Скала', cost: 0, color: '#4a4640' },
  { id: 'cave', name: 'Пещера', cost: 1, color: '#5e5468' },
  { id: 'fungal', name: 'Грибница', cost: 1.2, color: '#7a5a84' },
];
/**
 * Being derived from the list, it cannot drift from it: meadow gives 0 and fungal 13. Since 0 is a
 * real answer, a missing id has to be recognised by undefined and not by a falsy value.
 */
export const TERRAIN_INDEX: Readonly<Record<string, number>> = Object.fromEntries(
  TERRAINS.map(({ id }, index) => [id, index]),
);

/** What lies over the ground and changes a fight on it; entry 0 is empty. */
export const FIELDS: readonly Field[] = [
  { id: '', name: 'Ничего', color: '', about: '' },
  { id: 'holyground', name: 'Святая земля', color: '#f0e8b0', about: 'Заклинания стоят на 1 маны меньше.' },
  { id: 'clover', name: 'Клевер', color: '#70d060', about: 'Обеим сторонам удача +1.' },
  { id: 'cursedground', name: 'Проклятая земля', color: '#80506c', about: 'Выше второго круга здесь не колдуют.' },
  { id: 'windfield', name: 'Ветреный склон', color: '#b0d0e0', about: 'Стрелы теряют четверть силы.' },
  { id: 'bonefield', name: 'Костище', color: '#c0b8a8', about: 'Обеим сторонам боевой дух −1.' },
];

/** Entry 0 is no road. */
export const ROADS: readonly Road[] = [
  { id: '', name: 'Нет дороги', cost: 0, color: '' },
  { id: 'track', name: 'Тропа', cost: 0.8, color: '#8a6a44' },
  { id: 'road', name: 'Большак', cost: 0.7, color: '#a88a5c' },
  { id: 'paved', name: 'Мощёная дорога', cost: 0.6, color: '#b0aca4' },
];
/**
 * Entry 0 means no river, as with the roads, so a river kind placed before it would give that
 * number another meaning.
 */
export const RIVERS: readonly { id: string; name: string; color: string }[] = [
  { id: '', name: 'Нет реки', color: '' },
  { id: 'river', name: 'Река', color: '#3a74a8' },
  { id: 'ice', name: 'Ледяная река', color: '#a8d0e0' },
  { id: 'lavariver', name: 'Огненная река', color: '#d8501c' },
];
