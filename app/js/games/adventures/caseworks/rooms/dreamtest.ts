/*
 * Runs a dream puzzle in which the player changes who stands and what lies, then leaves by a door
 * that judges the pair. The state is one object, { who, box }, in g.flags.dt: setup creates it,
 * turn advances one index, the labels read it, and leave judges it, clears it and moves to
 * 'quenna'. Only 2 and 2 passes, which sets dreamDone and goes on to signForm; any other pair ends
 * in a hint.
 */
import type { Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { type DreamTest, signForm } from '../tests.ts';
import { drawMirror, dreamTestSprites, paintDreamTest } from '../view/dream.ts';

/**
 * Index 0 of both lists has to match the scene that enter describes, and index 2 is the answer
 * leave tests. The order must also agree with the replies handed to turn below, as one index picks
 * both.
 */
const standing = ['Воттл', 'Квенна', 'Сыр', 'Плимб'] as const;
const lying = ['Сыр', 'Шляпа', 'Воттл', 'Квенна'] as const;

/**
 * The cast hides that dt is null after leave. Code that may run then needs `?.` and a fallback, as
 * in the two name functions; turn, look and leave rely on setup having filled it.
 */
const testOf = ({ flags }: Game) => flags.dt as DreamTest;

const turn = (part: 'who' | 'box', said: readonly string[]) =>
  function* (g: Game): Script {
    const test = testOf(g);
    yield reach(g, 0.3);
    g.sfx('pop');
    // Wraps 3 back to 0 and writes into the object held by the flags, so the labels follow. The
    // reply is chosen after the step: the first use goes from 0 to 1 and speaks said[1], while
    // said[0] is heard only after a full round of four.
    test[part] = (test[part] + 1) % 4;
    yield g.say('drovik', said[test[part]]!);
  };

/** Vottle stood and the cheese lay; a mind that has them the other way round is the right one. */
function* leave(g: Game): Script {
  const { who, box } = testOf(g);
  // Two uses of each spot lead from 0 to 2: standing[2] is the cheese and lying[2] is Vottle. One
  // right half, such as who 2 with box 1, still fails.
  const isMad = who === 2 && box === 2;
  g.flags.plimbAway = false;
  // The verdict is already held in isMad, so the state can go before the room changes. Null lets
  // the `??=` in setup deal a fresh pair next time.
  g.flags.dt = null;
  yield* g.goRoom('quenna', { x: 112, y: 168, dir: 's' }, { fade: 1.5 });
  if (!isMad) {
    yield* lines`
      quenna: Разумно. Скучно. Так спит налоговая. Вы ведь помните, кто стоял и что лежало? Поменяйте ИХ.
      drovik: Можно ещё раз уснуть?
      quenna: Скажите мне, когда захочется.
    `(g);
    return;
  }
  g.flags.dreamDone = true;
  yield* lines`
    quenna: Сыр стоит. Воттл лежит. Вас это не удивило?
    drovik: Удивило, что раньше было иначе.
    quenna: Поздравляю. Провал по всем трём предметам.
  `(g);
  yield* signForm(g);
}

export const dreamTestRoom: Room = {
  name: 'Подсознание',
  music: 'dream',
  vain: [
    'Тут уже кто-то пробовал. Я. В детстве. Тоже не вышло.',
    'Тут такие вещи не работают. Тут вообще никто не работает.',
  ],
  floor: [[20, 140, 300, 140, 314, 195, 6, 195]],
  depth: [138, 0.95, 195, 1.1],
  paint: paintDreamTest,
  drawBack: drawMirror,
  sprites: dreamTestSprites,
  setup(g) {
    g.fx.dream = true;
    // A pair that is already there is kept, so running setup again in mid-test does not undo the
    // player's turns.
    g.flags.dt ??= { who: 0, box: 0 } satisfies DreamTest;
    g.place('plimb', 'nowhere');
  },
  *enter(g): Script {
    if (g.first('dreamTest'))
      yield* lines`
        drovik: Комната. Воттл стоит. Сыр лежит. Пока всё как в жизни.
        drovik: Поменять местами. Ну, подсознание, за работу.
      `(g);
  },
  hot: [
    {
      id: 'who',
      rect: [124, 84, 46, 66],
      walk: [112, 160],
      face: 'e',
      // leave nulls dt before it starts the room change, so the label falls back to entry 0
      // instead of throwing.
      name: (g) => `Стоит: ${standing[testOf(g)?.who ?? 0]}`,
      look: (g: Game) => `Стоит ${standing[testOf(g).who]!.toLowerCase()}. Уверенно так стоит.`,
      use: turn('who', [
        'Теперь снова стоит Воттл. С ценником.',
        'Стоит Квенна. Записывает, что я её представил.',
        'Стоит сыр. Ровно. С достоинством.',
        'Стоит Плимб. Машет. Его сюда не приглашали.',
      ]),
      talk: 'Во сне отвечают загадками. Этот отвечает ценами.',
    },
    {
      id: 'box',
      rect: [196, 124, 58, 36],
      walk: [186, 168],
      face: 'e',
      name: (g) => `Лежит: ${lying[testOf(g)?.box ?? 0]}`,
      look: (g: Game) => `Лежит ${lying[testOf(g).box]!.toLowerCase()}. Не возражает.`,
      use: turn('box', [
        'Лежит сыр. Как все нормальные сыры.',
        'Лежит шляпа. Моя на мне. Значит, чужая. Или будущая.',
        'Лежит Воттл. Говорит, что лёжа дороже.',
        'Лежит Квенна. «Наконец-то кушетка моя».',
      ]),
      talk: 'Лежачих не допрашивают.',
    },
    {
      id: 'door',
      rect: [272, 66, 32, 74],
      walk: [286, 148],
      face: 'n',
      name: 'Проснуться',
      look: 'Дверь. С той стороны сопит реальность.',
      talk: 'Я сейчас.',
      exit: leave,
    },
    {
      id: 'moon',
      rect: [198, 4, 48, 58],
      name: 'Луна в шляпе',
      look: ['Луна. В моей шляпе. Подсознание могло бы и спросить.', 'Обратная сторона луны, говорят, лысая.'],
      use: 'Снять шляпу с луны? Замёрзнет.',
      talk: 'Добрый вечер. Луна приподняла край. Воспитанная.',
    },
    {
      id: 'stairs',
      rect: [82, 56, 94, 70],
      name: 'Лестница',
      look: ['Ведёт к мысли, которую я не додумал.', 'Ступенек семь. На восьмую не хватило воображения.'],
      use: 'Поднялся бы. Но я помню, чем кончаются лестницы: одышкой.',
      talk: 'Кто наверху? Никого. Как я и думал. Точнее, не думал.',
    },
    {
      id: 'mirror',
      rect: [30, 56, 36, 60],
      walk: [56, 150],
      face: 'n',
      name: 'Зеркало',
      look: [
        'В зеркале мне восемь лет. Шляпа та же. Тогда она была велика.',
        'Отражение опаздывает. Сразу видно, моё.',
      ],
      use: 'Отражение отдёрнуло руку первым.',
      talk: 'Не бойся, говорю, сыщиком станешь. Он заплакал.',
    },
  ],
};
