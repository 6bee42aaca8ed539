/** How blows are told. The lines take turns, so that a fight does not read like a list. */
const told = {
  fists: ['В зубы.', 'Под дых. Коротко.', 'Костяшки в кровь. И славно.'],
  wrench: ['Чугуном. Хрустнуло.', 'Плашмя. До локтя отдало.', 'Отвинтил ему лишнее.'],
  spear: ['В щель. По древко.', 'Вошло мокро.', 'Снизу. Как рыбу.'],
  harpoon: ['Насквозь. Звенит в стене.', 'Хлопок. По самый хвост.'],
  missed: ['В пустоту.', 'Отскочило. Рука гудит.', 'Криво. Песок и ржа!', 'Мимо. Соль тебе в глотку!'],
  scorpion: ['клешнёй за руку, до кости', 'хвостом сверху', 'панцирем под колени', 'клешнёй в мягкое'],
  dummy: ['железом по рёбрам', 'душит шлангом, воняет резиной', 'локтем в зубы', 'с разворота, со скрипом'],
  human: ['древком под рёбра', 'зубцами по плечу, и жалеет, гад', 'бьёт, пока ты моргаешь'],
  scorpionMissed: ['щёлкает у самого носа', 'жалит камень, летят искры', 'промазал и шипит'],
  dummyMissed: ['лупит пустое место', 'крошит стену', 'заел и скрипит'],
  humanMissed: [
    'бьёт мимо, и, похоже, нарочно',
    'свистит острогой у самого уха',
    'спотыкается и кроет ковёр по матери',
  ],
} as const;

export type Blow = keyof typeof told;

const turns: Partial<Record<Blow, number>> = {};

export function tellBlow(kind: Blow): string {
  const lines = told[kind];
  const turn = turns[kind] ?? 0;
  turns[kind] = turn + 1;
  return lines[turn % lines.length]!;
}

/** What a creature's blows are told by. */
export const kindOf = (type: string): 'scorpion' | 'dummy' | 'human' =>
  type === 'scorpion' || type === 'dummy' ? type : 'human';
