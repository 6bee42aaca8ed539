/*
 * Tells an errand of chapter 0 as data: board a car, start it, pick up a parcel and drive it to
 * the cinema.
 */
import type { MissionDef } from '../rules/steps.ts';

/**
 * The car and the parcel get their ref in one step, and later steps name them by it, so the order
 * matters.
 */
export const first: readonly MissionDef[] = [
  {
    id: 'a1',
    chapter: 0,
    phone: 'ph1',
    title: 'Не тряси',
    brief:
      'Алло. Нет. Нет, не лает, он просит. Ключи под ковриком. Коврик в машине. Да, в той. Она не заводится, но она старается. Свёрток на четвёртом мосту, довези к Люсе в «Горизонт». И не тряси. Что внутри? Внутри «не тряси».',
    reward: 400,
    steps: [
      { do: 'car', car: 'uval', color: '#b8b0a0', at: 'home', ref: 'dad', keep: 'Машину жалко. Она почти завелась.' },
      { do: 'take', ref: 'dad', text: 'Сядь в бежевый «Увал» (Enter).' },
      { do: 'start', ref: 'dad', text: 'Заведи: жми газ (↑), пока не передумает.' },
      { do: 'item', at: 'bridge', ref: 'box' },
      { do: 'get', ref: 'box', text: 'Забери свёрток у четвёртого моста.' },
      { do: 'frail', count: 3 },
      { do: 'go', at: 'cinema', by: 'car', text: 'Отвези свёрток к кинотеатру «Горизонт». Не тряси.' },
    ],
  },
];
