import { C, type Ramp } from '../kit/paint/palette.ts';

export interface Paint {
  /** The letter by which everything in the net reads it. */
  id: string;
  name: string;
  ramp: Ramp;
}

/** Seven cans, in the order of the rainbow; each is written with its first letter. */
export const PAINTS: readonly Paint[] = [
  { id: 'к', name: 'Красный', ramp: C.red },
  { id: 'о', name: 'Оранжевый', ramp: C.orange },
  { id: 'ж', name: 'Жёлтый', ramp: C.yellow },
  { id: 'з', name: 'Зелёный', ramp: C.green },
  { id: 'г', name: 'Голубой', ramp: C.sky },
  { id: 'с', name: 'Синий', ramp: C.blue },
  { id: 'ф', name: 'Фиолетовый', ramp: C.purple },
];

/** The car's number: blue, red and violet, from front to back. */
export const PLATE = 'скф';

export const ZONES = ['Нос', 'Середина', 'Хвост'] as const;

/** Nobody has painted it yet. */
export const UNPAINTED = 'шшш';
