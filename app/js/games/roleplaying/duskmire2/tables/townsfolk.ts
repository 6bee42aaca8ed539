import type { NpcDef, NpcId } from '../rules/types.ts';

export const NPCS: Readonly<Record<NpcId, NpcDef>> = {
  orsela: { id: 'orsela', name: 'Орсела', role: 'лекарка', model: 'orsela', heals: true, shop: true },
  kelmra: { id: 'kelmra', name: 'Кельмра', role: 'кузнец', model: 'kelmra', shop: true, wander: 1.5 },
  tarrin: { id: 'tarrin', name: 'Таррина', role: 'старшая лучница', model: 'tarrin', hire: true, wander: 2 },
  gudrik: { id: 'gudrik', name: 'Гудрик', role: 'торговец удачей', model: 'gudrik', shop: true, gamble: true },
  dunmarl: { id: 'dunmarl', name: 'Дунмарл', role: 'караванщик', model: 'dunmarl', wander: 1.5 },
  elderan: { id: 'elderan', name: 'Элдеран', role: 'мудрец', model: 'elderan', identify: true, wander: 2 },
  goose: { id: 'goose', name: 'Гусь', role: 'гусь', model: 'goose', wander: 4 },
};
