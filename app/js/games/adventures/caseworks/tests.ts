/*
 * Runs three tests as scripts that yield to the game, then the signing of a form. Progress lives
 * in the game's flags, not in the generators, so a talk can close and open again without losing
 * its place: `assoc` holds the word test, `blot` the blots and `dt` the dream room. In the word
 * test askWord puts a word, and respond weighs the answer and either reopens the talk or ends the
 * test. With the blots, showBlot sets the picture and each answer goes to judge, which moves the
 * stage before it shows the next one.
 */
import type { Conversation, DialogOption, Script } from '../kit/records.ts';
import { RNG } from '../kit/rng.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** How far the test of associations has come: the number of the question, and which things were mad answers. */
export interface Assoc {
  /**
   * Counts answers of all kinds, repeats and calm ones too, so it can run past the end of the word
   * list.
   */
  i: number;
  mad: string[];
}
/**
 * The flag is undefined before the first question and null after a stop or a finish. The cast
 * doesn't show the null, so callers read it with `?.` or `??`.
 */
export const assocOf = ({ flags }: Game): Assoc | undefined => flags.assoc as Assoc | undefined;

const words = ['Мама', 'Хлеб', 'Дом', 'Работа', 'Море', 'Детство', 'Отпуск', 'Понедельник'] as const;
/**
 * Wraps round: question 7 is the last of the eight words, question 8 is the first again.
 */
const wordAt = (i: number) => words[i % words.length]!;
/**
 * Counts different things, since a repeated one is not added to `mad`.
 */
const madEnough = 3;

/** What a healthy person says to anything. */
export const CALM = [
  'Тёплая.',
  'Свежий.',
  'Завтра.',
  'Бывает и хуже.',
  'По будням.',
  'Зависит от погоды.',
  'Люблю, но издалека.',
  'С маслом.',
  'Нормально. А у вас?',
  'Спасибо, не жалуюсь.',
  'В меру.',
  'Это личное, но приятное.',
] as const;

/** What a thing says in answer to a word. */
const answers: Readonly<Record<string, string>> = {
  gun: 'Достаёт пистолет и нежно на него смотрит. Записываю, пригнувшись.',
  plimb: 'Протягивает кролика. Кролик говорит «здрасте». Очень хорошо. То есть очень плохо.',
  glove: 'Одна боксёрская перчатка. А вторая, надо полагать, в детстве.',
  launcher: 'Гранатомёт. Коротко. Исчерпывающе.',
  hanger: 'Вешалка. И смотрит так, будто это я не в себе.',
  form: 'Отвечает мне моей же справкой. Замкнутый круг. Обожаю.',
  tape: 'Кассета, на которой написано «не смотреть». Все мы в каком-то смысле.',
  swiss: 'Простреленный сыр. У меня мурашки. Профессиональные.',
  ball: 'Шар для боулинга. Без комментариев. Тяжёлый случай, килограммов семь.',
  cheese: 'Целый сыр. Смело.',
  cash: 'Деньги? Нет, это как раз здоровый ответ. Но раз вы их даёте мне… безумие.',
};

/**
 * Takes up a test in progress, or stores a fresh one when the flag is empty. The lead-in stops at
 * its last entry: questions 0 to 3 each have their own, and question 4 onwards repeats the fourth.
 */
function* askWord(g: Game): Script {
  const assoc = assocOf(g) ?? { i: 0, mad: [] };
  g.flags.assoc = assoc;
  const asked = [
    'Я говорю слово, вы отвечаете.',
    'Следующее слово.',
    'Не думайте. Вам это и так легко.',
    'И ещё одно.',
  ];
  yield g.say('quenna', `${asked[Math.min(assoc.i, asked.length - 1)]} ${wordAt(assoc.i)}.`);
}

/** The doctor weighs an answer: only what a healthy person would not do counts. */
export function* respond(g: Game, isMad: boolean, item = ''): Script {
  const assoc = assocOf(g) ?? { i: 0, mad: [] };
  g.flags.assocWaiting = false;
  // A repeat uses up the question but leaves `mad` as it was, so showing one thing three times
  // can't end the test.
  if (isMad && assoc.mad.includes(item)) {
    g.flags.assoc = { ...assoc, i: assoc.i + 1 };
    yield g.say(
      'quenna',
      'Это вы уже показывали, а настоящий безумец никогда не повторяется, для этого у него слишком много сил. Другое слово.',
    );
  } else if (isMad) {
    // A new object goes into the flag, while the local `assoc` keeps the old number. The reply
    // below therefore still quotes the word that was answered, not the next one.
    g.flags.assoc = { i: assoc.i + 1, mad: [...assoc.mad, item] };
    yield g.say(
      'quenna',
      `«${wordAt(assoc.i)}». ${answers[item] ?? 'Показывает мне вещь. Молча. Пишу: «с размахом».'}`,
    );
  } else {
    g.flags.assoc = { ...assoc, i: assoc.i + 1 };
    yield g.say(
      'quenna',
      g.rng.pick([
        'Здраво. Вынуждена поставить вам плюс, а нам с вами нужен минус.',
        'Совершенно нормальный ответ, и мне, поверьте, жаль не меньше вашего.',
        'Так отвечает мой бухгалтер.',
      ]),
    );
    // Tested for equality, so the hint comes at one value of the counter and not on each calm
    // answer after it.
    if (g.count('calm') === 2)
      yield g.say('drovik', 'Словами у меня выходит здоровый человек. Может, отвечать не словами?');
  }
  // Reads the flag again because the local `assoc` is out of date by now: with two things stored
  // and a third just added, it still holds two. Returning here keeps the talk from being reopened,
  // which would begin a new test.
  if ((assocOf(g)?.mad.length ?? 0) >= madEnough) {
    g.flags.assoc = null;
    g.flags.assocDone = true;
    yield* lines`
      quenna: Три ответа, и ни одного словом. Первый тест вы блестяще провалили.
      drovik: Это хорошо?
      quenna: Для справки да. Для жизни посмотрим. Дальше кляксы, скажите, когда соберётесь.
    `(g);
    return;
  }
  yield g.talkTo('assoc');
}

export const assocTalk: Conversation = {
  start: askWord,
  options(g) {
    const i = assocOf(g)?.i ?? 0;
    // The order comes from the seed and the question number through a separate generator.
    // Rebuilding the menu for one question gives the same three answers and takes nothing from
    // `g.rng`; `>>> 0` keeps the sum an unsigned 32-bit number.
    const calm = new RNG((g.seed + 131 * i) >>> 0).shuffle(CALM).slice(0, 3);
    // One icon for each of the three answers cut out above; a longer slice needs more icons.
    const icons = ['cloud', 'duck', 'q'];
    return [
      ...calm.map(
        (text, at): DialogOption => ({
          id: `c${at}`,
          text,
          icon: icons[at]!,
          end: true,
          // Closes the dialogue first, because respond may open it again itself.
          run: (game: Game) => {
            game.endDialog();
            return respond(game, false);
          },
        }),
      ),
      {
        id: 'show',
        text: '(Молча полезть в карман.)',
        icon: 'box',
        say: false,
        end: true,
        // Leaves `assoc` alone, so the question and the things already shown outlast the wait. The
        // waiting flag stays up until respond or the stop option lowers it.
        *run(game: Game): Script {
          game.flags.assocWaiting = true;
          const waits = [
            'quenna: Тянет время. Или пистолет. Ну, показывайте, что там у вас.',
            'quenna: Опять в карман. Я уже боюсь и записываю.',
            'quenna: Сколько у вас карманов? Нет, не отвечайте. Показывайте.',
          ];
          yield* game.exec(waits, 'assoc.show');
        },
      },
      {
        id: 'stop',
        text: 'Давайте прервёмся.',
        icon: 'bye',
        end: true,
        *run(game: Game): Script {
          // Unlike the pocket option, this throws the progress away: the next start begins at the
          // first word with nothing shown.
          Object.assign(game.flags, { assoc: null, assocWaiting: false });
          game.actor('quenna').act = '';
          yield game.say('quenna', 'Начнём заново, когда будете готовы. Безумие не терпит спешки.');
        },
      },
    ];
  },
};

// ── The blots ──

export const blots = ['чайник', 'краб', 'бабочка', 'шляпа', 'корова'] as const;
/** What is shown, one after the other. */
const shown = [0, 2, 1, 3, 4] as const;

/**
 * The number of answers accepted in a row, which is also the index in `shown` of the blot on view;
 * an unset flag counts as 0.
 */
const stageOf = ({ flags }: Game) => Number(flags.blot ?? 0);

function* showBlot(g: Game): Script {
  const stage = stageOf(g);
  g.closeup = { kind: 'blot', t0: g.time, words: { x: 160, y: 176 }, blot: shown[stage] };
  if (stage === 0 && g.first('blots'))
    yield* lines`
      quenna: Пять клякс. Что вы видите?
      plimb: Дровик! Сумасшедшие никуда не торопятся! Они всегда отстают на один вопрос!
      drovik: Откуда ты знаешь?
      plimb: А? Да, погода хорошая!
    `(g);
  else yield g.say('quenna', stage === 0 ? 'Сначала. Первая клякса.' : 'Хорошо. Следующая.');
}

/**
 * The accepted answer is the blot before the one on view. With the order 0, 2, 1, 3, 4, the
 * butterfly (2) wants teapot (0) and the crab (1) wants butterfly (2). Naming what is really there
 * sends the player back to the start, as any other miss does.
 */
function* judge(g: Game, blot: number): Script {
  const stage = stageOf(g);
  // The first blot has none before it, so the answer is compared with itself and whatever is said
  // passes.
  const late = stage === 0 ? blot : shown[stage - 1];
  if (blot !== late) {
    g.flags.blot = 0;
    yield g.say(
      'quenna',
      blot === shown[stage]
        ? `Верно, это ${blots[blot]}. Вы здоровы. Начнём сначала, вдруг пройдёт.`
        : 'Мимо и без системы. Это не безумие, это невнимательность.',
    );
    yield* showBlot(g);
    return;
  }
  // Stored before showBlot runs, since that reads the stage from the flag. After the fifth answer
  // 4 + 1 is no longer below 5, and the test ends.
  g.flags.blot = stage + 1;
  if (stage + 1 < shown.length) {
    if (stage > 0)
      yield g.say(
        'quenna',
        g.rng.pick(['Отстаёт ровно на одну. Изумительно.', 'Видит то, чего уже нет.', 'Отвечает вчерашнему дню.']),
      );
    yield* showBlot(g);
    return;
  }
  g.closeup = null;
  g.endDialog();
  g.flags.blotsDone = true;
  yield* lines`
    quenna: Вы живёте на одну кляксу позже всех. Это почти диагноз.
    drovik: Спасибо. Я сейчас пойму за что.
    quenna: Остался сон. Кушетка вас ждёт.
  `(g);
}

export const blotTalk: Conversation = {
  start: showBlot,
  // The place in `blots` is the number judge compares. These options don't end the dialogue, so it
  // stays open from blot to blot until judge closes it.
  options: (g) => [
    ...blots.map(
      (name, blot): DialogOption => ({
        id: `b${blot}`,
        text: `Это ${name}.`,
        icon: 'cloud',
        run: (game: Game) => judge(game, blot),
      }),
    ),
    {
      id: 'stop',
      text: 'Я вижу дверь. Можно туда?',
      icon: 'bye',
      end: true,
      run: () => {
        g.closeup = null;
        g.flags.blot = 0;
        return 'Вернусь, когда высохнет.';
      },
    },
  ],
};

// ── The dream ──

/** Who stands and what lies in the room of the third test. */
export interface DreamTest {
  /**
   * Picks from a list in dreamTestSprites: 0 vottle, 1 quenna, 2 the cheese, 3 plimb.
   */
  who: number;
  /**
   * Picks from a second list with another order: 0 the cheese, 1 the hat, 2 vottle, 3 quenna.
   */
  box: number;
}

export function* test3(g: Game): Script {
  yield g.say('quenna', 'Третий тест: анализ сна. Ложитесь.');
  yield g.walkTo('drovik', 112, 168);
  yield* lines`
    quenna: Вы окажетесь в комнате. Кто-то там стоит. Что-то там лежит.
    quenna: Поменяйте их местами, как велит подсознание, и выходите в дверь.
    plimb: А мне можно с тобой?
    quenna: В чужое подсознание с животными нельзя.
  `(g);
  // Must be set before the room changes, because dreamTestSprites takes `who` and `box` out of it
  // without a check.
  g.flags.dt = { who: 0, box: 0 } satisfies DreamTest;
  g.flags.plimbAway = true;
  yield* g.goRoom('dreamtest', { x: 60, y: 172, dir: 'e' }, { fade: 1.5 });
}

export function* signForm(g: Game): Script {
  const quenna = g.actor('quenna');
  yield g.say('quenna', 'Давайте вашу заявку.');
  Object.assign(quenna, { act: 'write', keepAct: true });
  g.sfx('type');
  yield 1;
  Object.assign(quenna, { act: '', keepAct: false });
  g.swap('form', 'formok');
  g.flags.formSigned = true;
  yield* lines`
    quenna: Готово. Теперь вы сумасшедший официально.
    drovik: Мама будет гордиться. Она говорила это бесплатно.
    plimb: А мне бумажку? Я тоже хочу бумажку!
    quenna: Вам не нужно. По вам видно.
  `(g);
}
