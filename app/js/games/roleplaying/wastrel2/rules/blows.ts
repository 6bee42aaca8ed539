/** How blows are told. The lines take turns, so that a fight does not read like a list. */
const told = {
  fists: ['Кулак приходится куда надо.', 'Коротко, без замаха.', 'Рука помнит портовые вечера.'],
  wrench: ['Чугун убеждает.', 'Ключ ложится плашмя.', 'Отворачивает лишнее.'],
  spear: ['Острога находит щель.', 'Зубцы входят и выходят.', 'Удар снизу, как на рыбу.'],
  harpoon: ['Гарпун летит один раз и не зря.', 'Тетива хлопает, прут уходит по перья.'],
  missed: ['Удар уходит в темноту.', 'Отскочило.', 'На ладонь правее, чем стоило.', 'Мимо, зато с чувством.'],
  scorpion: [
    'клешня смыкается на рукаве',
    'хвост бьёт сверху, как и было написано',
    'толкает панцирем под колени',
    'щиплет там, где тонко',
  ],
  dummy: [
    'рука опускается точно по расписанию',
    'оказывает первую помощь, очень сильно',
    'отрабатывает приём на вас',
    'поворот корпуса, всё по инструкции',
  ],
  human: ['древко под рёбра', 'зубцы по плечу, вполсилы, но хватает', 'бьёт раньше, чем вы решили закрыться'],
  scorpionMissed: ['щёлкает клешнёй по воздуху', 'жалит пол', 'промахивается и пятится'],
  dummyMissed: ['бьёт туда, где вы стояли', 'обезвреживает стену', 'заедает на полпути'],
  humanMissed: ['колет вашу тень', 'проводит острогу мимо вашего уха', 'оступается на собственном ковре'],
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
