/*
 * Keeps the notices of the board and picks those worth showing as objectives. `openNotices` drops
 * the ones whose errand is already known, not yet due or without a living author, then sorts the
 * rest by distance from the player and cuts the list. It changes nothing in the game and works
 * everything out anew at each call.
 */
import type { Objective } from '../records.ts';
import type { Game } from '../rules/game.ts';

interface Notice {
  /** Of the errand that begins with whoever wrote it. */
  quest: string;
  /**
   * Key for `game.person`; one author may have several notices, as `quillan` and `elder` do.
   */
  by: string;
  text: string;
  /** Hung up only after that errand is done. */
  after?: string;
}

/** What hangs on the board of the «Тавровск»: everybody who waits for somebody to come by. */
export const NOTICES: readonly Notice[] = [
  { quest: 'ladle', by: 'marta', text: 'Камбуз: «Крысы унесли мамин черпак! Медный! Верните! Накормлю! Марта»' },
  { quest: 'case', by: 'quillan', text: 'Стоянка: «Срочно! Кофр! 20 плёнок! Плачу! Недорого! Квиллан»' },
  { quest: 'photo', by: 'quillan', text: 'Стоянка: «Ищу смелого. Одна ночь, один снимок. Квиллан»', after: 'case' },
  { quest: 'rats', by: 'pyatak', text: 'Склад: «Беру крысиные хвосты. Сколько, скажу на ухо. Пятак»' },
  { quest: 'boot', by: 'artist', text: 'У костра: «Левый сапог, кирза. Видели в Топи. Важно, сухой ли. Ряскин»' },
  { quest: 'strings', by: 'murashkin', text: 'У костра: «Кто пойдёт на 14-й километр, зайди. Мурашкин»' },
  { quest: 'glasses', by: 'captain', text: 'Мостик: «Капитану нужны его очки. Гальс»' },
  { quest: 'serum', by: 'solvane', text: 'Медпункт: «Нужна сыворотка. 29 больных. Быстро. Солвейн»' },
  { quest: 'lamp', by: 'keeper', text: 'Маяк: «Христа ради, лампу. Они на берег не выйдут. Ефим»' },
  { quest: 'ferry', by: 'som', text: 'Высадка: «Рукоять руля. Сом»' },
  {
    quest: 'chess',
    by: 'ensign',
    text: 'КПП «Мост»: «Кто найдёт белую ладью, костяную, отнеси. Сам знаешь кому. Колода»',
  },
  { quest: 'pump', by: 'elder', text: 'Рыбачий: «Вода в погребах, чёрная. Нужен человек, не наш. Прохор»' },
  { quest: 'bell', by: 'elder', text: 'Рыбачий: «Колоколу нужен язык. Сход решил: кто вернёт, тот родня. Прохор»' },
  { quest: 'journal', by: 'teacher', text: 'Рыбачий: «Прошу доброго человека сходить в лагерь „Чайка“. Л. И.»' },
  { quest: 'chimera', by: 'ferrisk', text: 'Рыбачий: «Химера. Нужен один. Ферриск»' },
  { quest: 'forecast', by: 'rozhkov', text: 'Лагерь учёных: «Пропал метеоролог. Хотя бы журнал. Рожков»' },
  { quest: 'frogs', by: 'vera', text: 'Лагерь учёных: «Кто умеет полминуты стоять и не дышать? Вера»' },
  { quest: 'anchor', by: 'noah', text: 'Плоты, углём на дощечке: «Кто помнит номер. Ной»' },
  { quest: 'queen', by: 'beekeeper', text: 'Дачи: «Ульи без матки, до зимы не дотянут. Клавдия»' },
];

/** The nearest few that still hang: more than that nobody keeps in mind. */
export function openNotices(game: Game, most = 4): Objective[] {
  const { player } = game;
  // An empty array drops a notice, so choosing and converting happen in one pass. The result is a
  // new array, and sorting it leaves `NOTICES` in its order.
  return NOTICES.flatMap(({ quest, by, text, after }) => {
    // An errand in `game.quests` takes its notice down. With `after`, the notice also waits:
    // `photo` stays hidden until `case` is done, not merely begun.
    const person = game.quests.has(quest) || (after && !game.isDone(after)) ? undefined : game.person(by);
    // The position is that of the author at this moment, not of the board. If he is dead or cannot
    // be found, his notice goes too.
    return person && !person.dead ? { text, x: person.x, y: person.y } : [];
  })
    .sort(
      (one, other) =>
        Math.hypot(one.x - player.x, one.y - player.y) - Math.hypot(other.x - player.x, other.y - player.y),
    )
    .slice(0, most);
}
