import type { Objective } from '../records.ts';
import type { Game } from '../rules/game.ts';

interface Notice {
  /** Of the errand that begins with whoever wrote it. */
  quest: string;
  by: string;
  text: string;
  /** Hung up only after that errand is done. */
  after?: string;
}

/** What hangs on the board of the «Тавровск»: everybody who waits for somebody to come by. */
export const NOTICES: readonly Notice[] = [
  { quest: 'ladle', by: 'marta', text: 'Камбуз: «Пропал почётный половник. Суп есть, наливать нечем. Марта»' },
  { quest: 'case', by: 'quillan', text: 'Стоянка: «Утерян кофр. Бутерброд можно не возвращать. Квиллан»' },
  {
    quest: 'photo',
    by: 'quillan',
    text: 'Он же: «Нужен человек, который не боится снимать то, чего нет»',
    after: 'case',
  },
  { quest: 'rats', by: 'pyatak', text: 'Склад: «Принимаю хвосты. Крысиные. Пучками не сдавать. Пятак»' },
  { quest: 'boot', by: 'artist', text: 'У костра: «Ищу левый сапог, 42. Правый волнуется. Ряскин»' },
  { quest: 'strings', by: 'murashkin', text: 'У костра: «Куплю две струны. Четыре песни в придачу. Мурашкин»' },
  { quest: 'glasses', by: 'captain', text: 'Мостик: «Судно следует осторожно ввиду отсутствия очков. Гальс»' },
  { quest: 'serum', by: 'solvane', text: 'Медпункт: «Нужен тот, кто дружит с холодом и с замками. Солвейн»' },
  { quest: 'lamp', by: 'keeper', text: 'Маяк: «Темно. Прошу отнестись с пониманием или с лампой. Ефим»' },
  { quest: 'ferry', by: 'som', text: 'Высадка: «Лодка есть, рукояти нет. Хожу прямо. Сом»' },
  { quest: 'chess', by: 'ensign', text: 'КПП «Мост»: «Пропала белая ладья. Играю чёрными, но переживаю. Колода»' },
  { quest: 'pump', by: 'elder', text: 'Рыбачий: «В погребах вода. Картошка учится плавать. Прохор»' },
  { quest: 'bell', by: 'elder', text: 'Рыбачий, ниже другим пером: «И ещё одно дело. Тихое, но громкое. Прохор»' },
  {
    quest: 'journal',
    by: 'teacher',
    text: 'Рыбачий: «Требуется помощник. Ходить тихо, писать не обязательно. Лев Ильич»',
  },
  { quest: 'chimera', by: 'ferrisk', text: 'Рыбачий: «Есть работа. Громкая. Ферриск»' },
  { quest: 'forecast', by: 'rozhkov', text: 'Лагерь учёных: «Потерян четверг. Нашедшему комбинезон. Рожков»' },
  { quest: 'frogs', by: 'vera', text: 'Лагерь учёных: «Ищем терпеливого человека для работы с лягушками. Вера»' },
  { quest: 'anchor', by: 'noah', text: 'Плоты: «Ищу якорь. Он знает, за что. Ной»' },
  { quest: 'queen', by: 'beekeeper', text: 'Дачи: «Ульи осиротели. Нужен вежливый человек. Клавдия»' },
];

/** The nearest few that still hang: more than that nobody keeps in mind. */
export function openNotices(game: Game, most = 4): Objective[] {
  const { player } = game;
  return NOTICES.flatMap(({ quest, by, text, after }) => {
    const person = game.quests.has(quest) || (after && !game.isDone(after)) ? undefined : game.person(by);
    return person && !person.dead ? { text, x: person.x, y: person.y } : [];
  })
    .sort((one, other) => Math.hypot(one.x - player.x, one.y - player.y) - Math.hypot(other.x - player.x, other.y - player.y)) // biome-ignore format: the nearest first
    .slice(0, most);
}
