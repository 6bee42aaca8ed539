/*
 * Scripts two telephone calls. In the first the agent is led through three stages until he agrees
 * to hold the line, which sets a flag that makes the next call busy. In the second, recorded
 * phrases of the statue answer a neighbour's questions in a fixed order, and success runs straight
 * on into the scandal. Both keep their progress in the stage of the open dialog, while lasting
 * results go into the game's flags.
 */
import { C } from '../kit/paint/palette.ts';
import type { Conversation, DialogOption, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { scandal } from './election.ts';
import { phrase, TOPICS } from './facts.ts';

const hangUp = (g: Game): void => {
  g.endDialog();
  g.sfx('hangup');
};

// ── The booth on the lawn ──

/** Somebody who is trained to stand can be asked to hold. */
export function* callWhiteHouse(g: Game): Script {
  g.sfx('dial');
  yield 1;
  // Once he holds, the booth has nothing more to offer: the call ends before whcall can open
  // again.
  if (g.flags.harnicHold) {
    g.sfx('busy');
    yield g.say('drovik', 'Занято. Он держит линию. Сам попросил.');
    hangUp(g);
    return;
  }
  g.endDialog();
  yield g.line('harnic', 'Белый дом. Агент Харник. Служебная линия.');
  yield g.talkTo('whcall');
}

/**
 * Makes a condition for an option. A dialog without a stage counts as stage 0, so the first
 * options show before anything has been set.
 */
const stage = (at: number) => (g: Game) => Number(g.dialog?.stage ?? 0) === at;
/**
 * The lines come first and the stage changes after them, so the new options do not appear while he
 * is still speaking. The dialog is looked up again at that point, because it may have been closed
 * meanwhile.
 */
const goOn = (to: number, said: ReturnType<typeof lines>) =>
  function* (g: Game): Script {
    yield* said(g);
    if (g.dialog) g.dialog.stage = to;
  };

/**
 * The way through is matter (0 to 1), connect (1 to 2), then hold. The other options leave the
 * stage alone, so a wrong one costs nothing but a joke.
 */
export const whcall: Conversation = {
  options: [
    {
      id: 'president',
      text: 'Позовите президента.',
      when: stage(0),
      run: [
        lines`
          harnic: Президент согласен. Но подойти не может: он привязан. К делам.
        `,
        'harnic: Он опять согласен. Что-нибудь ещё?',
      ],
    },
    {
      id: 'door',
      text: 'Отойдите от двери.',
      when: stage(0),
      run: [
        lines`
          harnic: Не могу. Я у двери.
          drovik: Вы в будке.
          harnic: …Сейчас перейду.
          drovik: Нет-нет! Стойте. Поговорим.
        `,
        'harnic: Команда «отойти» принимается только голосом того, кто рядом. А вы далеко. Парадокс.',
      ],
    },
    {
      id: 'matter',
      text: 'У меня дело государственной важности.',
      when: stage(0),
      run: goOn(
        1,
        lines`
          harnic: Какой важности? У нас три: важно, очень важно и обед.
        `,
      ),
    },
    {
      id: 'lunch',
      text: 'Обед.',
      when: stage(1),
      run: lines`
        harnic: Обед в час. До часа я у двери. После часа у двери, но с бутербродом.
      `,
    },
    {
      id: 'connect',
      text: 'Очень важно. Соединяю вас с ответственным.',
      when: stage(1),
      run: goOn(
        2,
        lines`
          harnic: С ответственным? Меня ни разу не соединяли. Меня всегда только ставили.
          plimb: Он сейчас заплачет! Дровик, соедини его!
        `,
      ),
    },
    {
      id: 'minute',
      text: 'Подождите минуту.',
      when: stage(2),
      run: lines`
        harnic: Минуту могу. Отсчитал. Я пошёл к двери.
        drovik: Стойте! Минута была пробная.
      `,
    },
    {
      id: 'hold',
      text: 'Оставайтесь на линии. Ваш звонок очень важен для нас.',
      when: stage(2),
      *run(g: Game): Script {
        yield* lines`
          harnic: Для вас… важен? Мой?
          drovik: Очень. Вы в очереди первый.
          harnic: Есть оставаться на линии! Сколько?
          drovik: Вам ответят.
          harnic: Я умею ждать. Меня этому учили четыре года. А тут ещё музыка будет?
          plimb: ♪ Ту-ту, ту-ту-ту, вы очень хоро-о-оший! ♪
          harnic: Прекрасная песня. Никому не мешайте, я занят.
        `(g);
        // Set before the call is closed, so the door counts as free by the time the detective says
        // so.
        g.flags.harnicHold = true;
        hangUp(g);
        yield g.say('drovik', 'Он в будке. Дверь в президенты свободна. Поехали, пока ему не ответили.');
      },
    },
    {
      id: 'bye',
      text: 'Ошибся номером.',
      end: true,
      run: lines`
        harnic: Ошибки принимаются с девяти до пяти. Возвращаюсь к двери.
      `,
    },
  ],
  end: (g) => g.sfx('hangup'),
};

// ── The neighbour ──

/** What she asks, and the snippets that answer. */
export const ASK: readonly string[] = [
  'Алло? Контора «Дата». Кто это молчит басом?',
  'И чего же вы хотите?',
  'Куда мне приехать?',
  'А это серьёзно?',
];
/**
 * The order of TOPICS is the order of the right answers: entry n here answers question n in ASK,
 * and whispers has a hint at the same index. Reordering the topics alone would break the talk.
 */
export const WANT: readonly string[] = TOPICS.map(({ id }) => id);
export const MISS: readonly string[] = [
  'Вы отвечаете не на тот вопрос. Как все мужчины.',
  'Странный поворот. Вы читаете по бумажке?',
  'Я не это спросила. Но каким голосом!',
  'Давайте сначала. Я поправлю свет.',
];

export function* callQuenna(g: Game): Script {
  // Each topic's flag must be set before she can be called. With one missing, the player hears how
  // many are left and nothing is dialled.
  if (!TOPICS.every(({ flag }) => g.flags[flag])) {
    const left = TOPICS.filter(({ flag }) => !g.flags[flag]).length;
    yield* lines`
      roachvoice: Маловато плёнки, сэр! Для любви не хватает фраз: ${String(left)}!
      drovik: Пусть статуя скажет ещё что-нибудь. С хорошей карточкой.
    `(g);
    return;
  }
  g.sfx('dial');
  g.endDialog();
  yield 1;
  // The first question is spoken here because bugcall has no start of its own; later ones come
  // from snippet.
  yield g.line('quenna', ASK[0]!);
  yield g.talkTo('bugcall');
}

/** After two wrong answers the partner cannot keep it to himself. */
const whispers = [
  'Она спросила, кто это! Дай ту, где он говорит, кто он!',
  'Она спросила, чего он хочет! Ему же кто-то нужен! Сегодня же!',
  'Она спросила куда! На крыльцо! Там было слово «крыльцо»!',
  'Она спросила, серьёзно ли это! Раз! И что там дальше?',
] as const;

/**
 * The topics come first and the two useless phrases last, so the menu can address them by
 * position.
 */
const snippets: readonly { id: string; line: string }[] = [
  ...TOPICS.map((topic) => ({ id: topic.id, line: phrase(topic, topic.card) })),
  { id: 'pigeons', line: 'Кыш! Кыш, я сказал! Я вам не карниз!' },
  { id: 'vote', line: 'Голосуй, или наступлю!' },
];

export const bugcall: Conversation = {
  // The fixed mix keeps the answers from standing in their right order. It needs six snippets:
  // with four topics, 3 puts the last of them on top, and 4 and 5 are the useless phrases.
  options: (_, dialog): readonly DialogOption[] => [
    ...[3, 0, 4, 2, 1, 5].map((at): DialogOption => {
      const { id, line } = snippets[at]!;
      return { id, text: line, icon: 'bug', say: false, run: (g: Game) => snippet(g, id, line) };
    }),
    {
      id: 'bye',
      text: 'Положить трубку.',
      icon: 'bye',
      say: false,
      end: true,
      // A stage above 0 means that at least one answer was right, and she minds the hanging up.
      run: () => `quenna: ${dialog.stage ? 'Не вешайте! Я уже припудрилась!' : 'Дышат. Хорошо дышат.'}`,
    },
  ],
  end: (g) => g.sfx('hangup'),
};

/**
 * Plays the phrase, then compares its id with the one wanted at this stage. A miss repeats the
 * question and leaves the stage as it is; a hit moves on by one.
 */
function* snippet(g: Game, id: string, line: string): Script {
  yield g.say(null, line, { key: 'bugplay', color: g.ep.COLORS?.gavelton ?? C.stone[4], x: 70, y: 126 });
  const { dialog } = g;
  // The phrase takes time to play, and without a dialog there is no stage left to judge it by.
  if (!dialog) return;
  const step = Number(dialog.stage ?? 0);
  if (id !== WANT[step]) {
    // Misses are counted over all questions together, starting at 1. The complaints therefore go
    // round, the fifth being the first again, and the partner whispers at misses 2, 5, 8 and so
    // on, with the hint for the current question.
    const misses = g.count('bugmiss');
    yield g.line('quenna', MISS[(misses - 1) % MISS.length]!);
    yield g.line('quenna', ASK[step]!);
    if (misses % 3 === 2) yield g.say('plimb', whispers[step]!);
    return;
  }
  dialog.stage = step + 1;
  // After the right answer at step 2 this is 3 < 4, and the last question follows; after step 3 it
  // is 4 < 4, and she is on her way.
  if (step + 1 < WANT.length) {
    yield g.line('quenna', ASK[step + 1]!);
    return;
  }
  yield g.line('quenna', 'Навсегда?! Еду! Стойте на крыльце! Не сходите с крыльца! Фата у меня в сумочке!');
  hangUp(g);
  // Stands before the scandal, so that scene starts with the call already on record.
  g.flags.quennaCalled = true;
  yield g.say('drovik', 'Все в машину! Она едет быстрее нас, у неё чувства.');
  g.sfx('engine');
  yield* scandal(g);
}
