/*
 * Runs a telephone conversation as a walk through a short chain of places. The flag walkAt holds
 * the index of the current place, and a missing flag counts as 0. The conversation reads its
 * opening line and options from that place, and choosing the right turn moves the index on, while
 * the other answers leave it alone. The last place is the goal: reaching it plays the closing
 * scene and ends the dialogue.
 */
import type { Conversation, DialogOption, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

// Somebody leads six billion people to the sea and does not know the way. One can ring him up and go with him.

interface Turn {
  id: string;
  text: string;
  /** What comes of it. */
  said: (g: Game) => Script;
  /** Where it leads; left out, one stays where one is. */
  to?: number;
}
/**
 * A place with an empty list of turns is an end point, where the conversation offers nothing but
 * the farewell.
 */
interface Place {
  here: string;
  turns: readonly Turn[];
}

/**
 * The order is part of the logic, because both a turn's target and the stored walkAt are indexes
 * into this list. Each place before the last has one turn that leads on, to 1, 2, 3 and 4 in
 * order. Inserting a place means renumbering the targets after it, and the sea must stay last.
 */
export const PLACES: readonly Place[] = [
  {
    here: 'guide: Мы на остановке. Слева касса, справа кричат чайки, прямо рельсы. Вдохните и решите за меня.',
    turns: [
      {
        id: 'till',
        text: 'Налево, к кассе.',
        said: lines`
          guide: Касса закрыта. На ней написано: «Ищите внутри». Я заглянул. Внутри кассирша. Тоже ищет.
        `,
      },
      {
        id: 'gulls',
        text: 'Направо, на чаек.',
        said: lines`
          guide: Чайки… где чайки, там и море! Почему я сам… Я же ведущий… Идём!
        `,
        to: 1,
      },
      {
        id: 'rails',
        text: 'Прямо, по рельсам.',
        said: lines`
          guide: Рельсы сходятся вдали. Мы дошли до «вдали». Они правда сходятся. Дальше один рельс. Возвращаемся.
        `,
      },
    ],
  },
  {
    here: 'guide: Это свалка. Чайки тут обедают. Они смотрят на нас так, будто мы второе.',
    turns: [
      {
        id: 'boat',
        text: 'Представьте лодку.',
        said: lines`
          guide: Представил. Красивая. Стоит на старых шинах. Чайки сели в неё и ждут.
        `,
      },
      {
        id: 'wind',
        text: 'Спросите чаек, откуда ветер.',
        said: lines`
          guide: Все повернулись клювом в одну сторону. Оттуда сыро. И пахнет пятницей.
          drovik: Идите, откуда сыро.
        `,
        to: 2,
      },
      {
        id: 'home',
        text: 'Может, по домам?',
        said: lines`
          guide: Не могу. За мной шесть миллиардов человек. Они все с полотенцами.
        `,
      },
    ],
  },
  {
    here: 'guide: Лестница. Вниз. Ступеньки мокрые, перила есть. Скажите что-нибудь твёрдое.',
    turns: [
      {
        id: 'count',
        text: 'Считайте ступеньки.',
        said: lines`
          guide: Раз. Два. Три. Мне стало так спокойно, что я забыл, после трёх что. Начнём сначала?
        `,
      },
      {
        id: 'rail',
        text: 'Держитесь за перила.',
        said: lines`
          guide: Держусь. Никто раньше не говорил мне этого. Все говорят «отпусти».
        `,
        to: 3,
      },
      {
        id: 'eyes',
        text: 'Закройте глаза.',
        said: lines`
          guide: Они закрыты! Они закрыты с понедельника! Это медитация!
          drovik: Тогда понятно, почему вы заблудились.
        `,
      },
    ],
  },
  {
    here: 'guide: Туман. Что-то большое дышит. Не мы. Я… я боюсь. Ведущим нельзя.',
    turns: [
      {
        id: 'torch',
        text: 'Включите фонарик.',
        said: lines`
          guide: Я его представил без батареек. Экономил.
        `,
      },
      {
        id: 'sing',
        text: 'Спойте. Мой напарник начнёт.',
        said: lines`
          plimb: ♪ Море, море, ты большое, мы идём к тебе толпою! ♪
          guide: ♪ …толпою. ♪ Оно… оно дышит в такт. Это не страшное. Это…
        `,
        to: 4,
      },
      {
        id: 'back',
        text: 'Назад, к перилам.',
        said: lines`
          guide: Вернулись. Подержался. Снова пришли. Туман нас узнал.
        `,
      },
    ],
  },
  { here: 'guide: Море на месте. Вода мокрая. Спасибо вам.', turns: [] },
];

/**
 * Compares with the last index, at present 4, so the goal moves along when the list grows. It asks
 * for flags alone, which lets callers pass less than a whole game.
 */
const isThere = ({ flags }: Pick<Game, 'flags'>): boolean => Number(flags.walkAt ?? 0) === PLACES.length - 1;
/** Somebody has taken the whole Earth to the sea. */
export const atSea = isThere;

/**
 * Turns a plain entry of the table into a dialogue option. The option plays the reply first and
 * changes the place afterwards, so the answer is still heard where the question was asked.
 */
const turnOf = ({ id, text, said, to }: Turn): DialogOption => ({
  id,
  text,
  *run(g: Game): Script {
    yield* said(g);
    // Tested against undefined and not for truth, so that index 0 would also be a valid target.
    if (to === undefined) return;
    g.flags.walkAt = to;
    // Reads the flag written just above, so the assignment has to come first. Short of the goal,
    // the new place introduces itself and the conversation goes on.
    if (!isThere(g)) {
      yield* g.exec(PLACES[to]!.here, 'walk');
      return;
    }
    g.sfx('chime');
    yield* lines`
      guide: МОРЕ! Оно… мокрое! Оно настоящее! У меня ноги мокрые, и это ПРАВИЛЬНО!
      plimb: Поздравляем! Помаши ему!
      guide: Помахал. Оно помахало. Всем волной. Слышите? Шесть миллиардов человек пошлёпали.
      drovik: Вот и хорошо. Будет где их будить.
    `(g);
    // Closes the conversation from within, since this option, unlike the farewell, carries no end
    // mark.
    g.endDialog();
  },
});

export const walk: Conversation = {
  start: (g) => PLACES[Number(g.flags.walkAt ?? 0)]!.here,
  // The options are built from the current flag, so after a move a fresh call gives the turns of
  // the new place. The farewell is added to every list, and leaving does not touch walkAt, so the
  // next call resumes at the same place.
  options: ({ flags }) => [
    ...PLACES[Number(flags.walkAt ?? 0)]!.turns.map(turnOf),
    {
      id: 'bye',
      text: 'Постойте там. Я перезвоню.',
      icon: 'bye',
      end: true,
      run: 'guide: Постою. Я хорошо стою. Это идти у меня не выходит.',
    },
  ],
};

/** What he says once he has arrived. */
export const SEA: readonly string[] = [
  'Мы у моря. Никуда не идём. Как же это хорошо.',
  'Слева море. Справа песок. Всё сходится с картинкой.',
  'Прилив. Отлив. Это не я придумал, а работает.',
  'Если кто-то хочет открыть глаза, можно. Я уже приоткрыл один.',
  'Кто-то построил замок из песка. Кажется, всё человечество. Башня кривая.',
  'Дельфин вернулся. С билетом. Неловко вышло.',
];
