/*
 * Plays a cooking show in which the hero is blindfolded, names a dish and picks three jars by
 * touch. The mask starts the show, which stores a fresh record in the flags and opens the
 * conversation; its options fill that record, and the third jar serves the dish. Sauce with two
 * hot jars and the living one gives the high voice, unless the contract is already won, and any
 * other mix just gets a verdict. The blindfold flag ties the room together: it decides the picture
 * and whether the mask can be taken.
 */
import type { Conversation, Room, Script } from '../../kit/records.ts';
import { greet, reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { director, squeak, teleport, waitInFront } from '../stage.ts';
import { cooking, cookingSet } from '../view/cooking.ts';

/** What a blind cook has ordered himself to make, and what he has thrown in. */
interface Cook {
  /**
   * Null until a dish is named. The options test this field to decide whether dishes or jars are
   * offered.
   */
  dish: string | null;
  /**
   * Kept with duplicates, because the verdict depends on how many of each kind went in.
   */
  picks: string[];
}
/**
 * Hands back the record held in the flags, not a copy, so writing to it changes the game's state.
 * It exists from the first startShow on; the cast checks nothing, and reading a field before that
 * would throw.
 */
const cookOf = ({ flags }: Game) => flags.cook as Cook;

export function* startShow(g: Game): Script {
  // A new record for each show, so the dish and jars of the last round cannot leak into this one.
  g.flags.cook = { dish: null, picks: [] } satisfies Cook;
  // Missing counts as 0, so the first show is round 1. Later lines compare with 1 to tell
  // newcomers from repeat cooks.
  g.flags.cookRound = Number(g.flags.cookRound ?? 0) + 1;
  yield g.walkTo('drovik', 176, 152);
  g.face('drovik', 'n');
  yield reach(g, 0.4);
  // Set once his hand has reached the hook. From here the mask is gone from the room as a thing to
  // click, and the picture is drawn without it and with the sign lit.
  g.flags.maskOn = true;
  g.hero.v = 'blind';
  g.face('drovik', 's');
  g.sfx('click');
  yield* g.exec(
    [
      lines`
        director: Три! Два! Полтора! Эфир!
        director: «Шеф вслепую»! Сегодня в меню: ведущий из коридора, свежий, утренней поимки!
        drovik: Добрый вечер. Я вас не вижу. Надеюсь, и вы меня.
      `,
      lines`
        director: Полтора! Эфир! «Шеф вслепую», разогретый вчерашний ведущий!
        drovik: Добрый вечер. Это опять я. По-моему.
      `,
      lines`
        director: Эфир! Ведущий тот же, тесто другое!
        drovik: Здравствуйте, темнота.
      `,
    ],
    'onAir',
  );
  // The first round explains that the jars have been moved; later ones draw one of two greetings
  // at random.
  if (g.flags.cookRound === 1)
    yield g.say('director', 'Баночки мы переставили, чтобы было честно! Что сегодня готовит шеф?');
  else
    yield g.say(
      'director',
      g.rng.pick([
        'Шеф снова с нами! Подаём его горячим, как и в прошлый раз! Что готовим?',
        'Зрители просили «больше никогда»! Взвесим, просеем, отбросим! Что готовим?',
      ]),
    );
  // The darkness stays up for the whole conversation and is lifted in serve.
  g.closeup = { kind: 'dark', t0: g.time, words: { x: 160, y: 44 } };
  // From here the options of the conversation drive the show: one dish, then jars until the third
  // ends it.
  yield g.talkTo('cook');
}

/** The second and the third of a kind. */
const more: Readonly<Record<string, readonly [string, string]>> = {
  fresh: ['Ещё холодного. Зубы заныли у всей студии.', 'И остальное туда же. Теперь это не блюдо, а январь.'],
  hot: ['Ещё щепотку того же. Щепотка укусила.', 'И остальное туда же. Экономия на мытье банок.'],
  alive: ['Второе пожало руку первому. Родственники.', 'Третье залезло само. И закрыло за собой крышку.'],
  sweet: [
    'Ещё сыпучего. Плимб дышит уже в миску.',
    'И остальное туда же. Соседский сын, зубной врач, проснулся от счастья.',
  ],
};

/**
 * Builds the script for one jar. The words given here are for its first use in a show; repeats
 * take theirs from the table above.
 */
const drop = (pick: string, said: string) =>
  function* (g: Game): Script {
    g.sfx(pick === 'alive' ? 'squeak' : pick === 'hot' ? 'hiss' : 'splat');
    const { picks } = cookOf(g);
    // Added before counting, so the count below includes this jar and begins at 1.
    picks.push(pick);
    const times = picks.filter((one) => one === pick).length;
    // The second of a kind reads entry 0 and the third entry 1. For hot, hot, hot that means the
    // opening words, then both repeats in turn. The count cannot pass 3, since the third jar ends
    // the show.
    if (times === 1) yield* g.exec(said, '');
    else yield g.say('drovik', more[pick]![times - 2]!);
    // Delegated with yield*, so the serving plays out as part of this option's own script.
    if (picks.length === 3) yield* serve(g);
  };

/**
 * Picks the verdict for a dish that is not the siren sauce. The first match wins, so the narrow
 * cases must stay above the broad ones. The result is script text: a line with a speaker in front
 * belongs to that speaker.
 */
const taste = (g: Game, dish: string, picks: readonly string[]): string => {
  const count = (id: string) => picks.filter((one) => one === id).length;
  // With three jars in all, at most one of these four triples can hold, so their order among
  // themselves does not matter.
  if (count('alive') === 3) return 'director: Блюдо встало. Поблагодарило. Ушло. Рейтинг!';
  if (count('sweet') === 3) return 'plimb: Сладко! Так сладко, что я слышу цвета! Жёлтый фальшивит!';
  if (count('fresh') === 3) return 'Вкус зубной щётки. Чужой.';
  if (count('hot') === 3) return 'Остро. Шляпа приподнялась. Но голос остался мой. Соусу не хватило жизни.';
  // Two hot and one living jar is the siren mix in the wrong dish. Sauce with this mix never gets
  // here, because serve takes it first, which leaves pie or soup for the wording.
  if (count('hot') === 2 && count('alive'))
    return `director: ${dish === 'pie' ? 'Пирог' : 'Суп'} поёт! Сам! А должен петь тот, кто ест! Это же соусный рецепт!`;
  // Catches every other mix with something living in it, such as alive, alive, hot. Placed higher,
  // it would swallow the two cases above that also need a living jar.
  if (count('alive')) return 'Оно отодвинулось от ложки и посмотрело на меня. Ужин отменяется по взаимному согласию.';
  // Nothing living is left by now, so this is hot and sweet together, with or without a fresh one.
  if (count('hot') && count('sweet')) return 'Сначала приятно, потом пожар. Как вся моя карьера.';
  // What remains is fresh combined with either hot or sweet but not both, for example fresh,
  // fresh, hot.
  return g.rng.pick([
    'Съедобно. Но под присягой я бы этого не повторил.',
    'Вкус школьной столовой. Я вдруг вспомнил, кого не пригласил танцевать.',
    'plimb: Добавки! Мне и тарелке!',
  ]);
};

/**
 * Ends the show in a fixed order: close the conversation and lift the darkness, taste, react, then
 * take the blindfold off. Both outcomes run through to the end, so the mask always returns to its
 * hook.
 */
function* serve(g: Game): Script {
  const { dish, picks } = cookOf(g);
  g.endDialog();
  g.closeup = null;
  g.sfx('hiss');
  yield* lines`
    director: Время! Шеф пробует первым! Такие правила, их придумал прошлый шеф. Его последние слова.
  `(g);
  g.sfx('slurp');
  yield 0.5;
  // The order of the jars is free: hot, alive, hot counts as well as hot, hot, alive. Exactly two
  // hot ones are needed, so three hot ones in a sauce fail and get the ordinary verdict.
  const isSiren = dish === 'sauce' && picks.filter((one) => one === 'hot').length === 2 && picks.includes('alive');
  // The jars are offered only after a dish is named, so the dish is not null by the time three are
  // in.
  if (!isSiren) yield* g.exec(taste(g, dish!, picks), '');
  else {
    g.fx.shake = 0.6;
    yield squeak(g, 'А-а-а-а-а!');
    yield* lines`
      plimb: Дровик! Ты поёшь! Как чайник! Как счастливый чайник!
      director: Стекло дрожит! Собаки воют! ${g.flags.contractWon ? 'Второй раз не так страшно!' : 'Вот это ГОЛОС! Несите его в третью студию, пока не остыл!'}
    `(g);
    // With the contract already won the voice wears off at once and the flag stays as it was;
    // there is nothing left to sing for.
    if (g.flags.contractWon) yield g.say('drovik', 'Кхм. Уже прошло. К славе привыкаешь быстро, к перцу ещё быстрее.');
    else {
      yield squeak(g, 'Это надолго?');
      yield g.say('director', 'Прошлый пел до вечера!');
      yield squeak(g, 'Тогда лучше помолчу. Голос берегут.');
      // The lasting result of the recipe. It changes the colour of his words, the director's
      // greeting here and what he says at the water cooler in the corridor.
      g.flags.high = true;
    }
  }
  // Undoes what startShow put on. Clearing the flag makes the mask clickable again, so another
  // round can begin.
  g.flags.maskOn = false;
  g.hero.v = '';
  g.sfx('click');
  if (!isSiren) yield g.say('director', 'Снято! Остатки раздать врагам! Ещё одну порцию шефа? Повязка на крючке!');
}

/**
 * Builds the option for one dish. The id is what serve and taste compare later, so it must stay
 * one of soup, sauce and pie.
 */
const dish = (id: string, text: string, said: string) => ({
  id,
  text,
  icon: 'plate',
  // All the dishes vanish together once one is chosen, so the choice cannot be changed during a
  // show.
  when: (g: Game) => !cookOf(g).dish,
  *run(g: Game): Script {
    cookOf(g).dish = id;
    yield g.say('director', said);
    if (g.flags.cookRound === 1) yield g.say('drovik', 'Четыре банки. Узнаю на ощупь. Или они меня.');
  },
});
/**
 * Builds the option for one jar, the counterpart of a dish: it appears exactly when the dishes
 * disappear. The test looks at the dish alone, so a jar already used can be picked again, which
 * the triples rely on.
 */
const pot = (id: string, text: string, said: string) => ({
  id,
  text,
  icon: 'cloud',
  say: false,
  when: (g: Game) => Boolean(cookOf(g).dish),
  run: drop(id, said),
});

/**
 * The jars are described by touch and smell, since he cannot see them. Each jar's id must match a
 * key in the table of repeats and the kinds that taste counts.
 */
export const cookTalk: Conversation = {
  options: [
    dish('soup', 'Суп. С ним трудно ошибиться. Но я постараюсь.', 'Суп! Блюдо, которое прощает! Три ингредиента, шеф!'),
    dish('sauce', 'Соус «Сирена».', 'О-о-о! Давно его никто… давно его никто. Три ингредиента, шеф!'),
    dish('pie', 'Пирог. Внутри будет сюрприз. И для меня тоже.', 'Пирог! Три ингредиента и вера в тесто!'),
    pot('fresh', 'Холодное, гладкое, пахнет чистыми зубами.', 'Мята. Наверное. Или кто-то оставил здесь улыбку.'),
    pot('hot', 'Круглое, с хвостиком. Пальцы уже щиплет.', 'Перец. Я его не вижу, но он меня уже возненавидел.'),
    pot('alive', 'Тёплое. Пожало мне руку.', 'lump: Пи-и.'),
    pot('sweet', 'Сыпучее, скрипит. Плимб рядом задышал чаще.', 'plimb: Это сахар! Я слышу его голос!'),
  ],
};

/**
 * The picture gets a function of the flags, so the mask on its hook and the lit sign are opposite
 * sides of one flag and cannot disagree.
 */
export const cookingRoom: Room = {
  ...cookingSet(({ flags }) => ({ mask: !flags.maskOn, lit: Boolean(flags.maskOn) })),
  name: 'Кухня',
  music: 'kitchen',
  // Repeats the clean-up done in serve, so a show that never got that far does not leave him
  // blindfolded with an empty hook.
  setup(g) {
    g.flags.maskOn = false;
    g.hero.v = '';
  },
  update(g) {
    const { x, y } = g.hero;
    // The condition holds strictly between 104 and 248 across and above 160, which takes in the
    // cook's mark at 176, 152. The waiting spot at 86, 176 lies outside that area.
    waitInFront(g, { x: 86, y: 176 }, x > 104 && x < 248 && y < 160);
  },
  // The first visit plays the invitation; later ones offer greetings tied to how far the story has
  // got. Several can apply at once: after a successful sauce both the voice and the round count
  // are set.
  *enter(g): Script {
    yield* teleport(g);
    if (g.first('cooking102'))
      yield* lines`
        director: Вы! Умеете готовить?
        drovik: Нет.
        director: С закрытыми глазами?
        drovik: Тем более.
        director: Идеально! Прошлый умел, и это было скучно. Повязка на крючке, над прилавком.
      `(g);
    else
      yield* greet(g, [
        {
          key: 'lumpFree',
          when: ({ flags }) => flags.bearFried,
          say: lines`
            plimb: Дровик! Четвёртая банка пустая!
            lump: Пи-и!
            drovik: Оно в холодильнике. Ест торт. С реквизитором.
            director: Наконец-то у меня есть ведущий!
          `,
        },
        {
          key: 'cookingHigh',
          when: ({ flags }) => flags.high,
          say: lines`
            director: Зачем вы тут? Голос киснет! В третью студию! Бегом, но не тряся связками!
          `,
        },
        {
          key: 'cookingFan',
          // The round count is missing before the first show and at least 1 after it, so its mere
          // truth means he has cooked here.
          when: ({ flags }) => flags.cookRound,
          say: lines`
            director: Зрители прислали письмо! Читаю: «Верните прошлого». Подпись: «Прошлый».
          `,
        },
      ]);
  },
  actors: {
    director: {
      ...director,
      talk: [
        lines`
          director: Берём детектива, завязываем глаза, двадцать минут на сильном огне!
          drovik: Что стало с прошлым шефом?
          director: Запел. Рецепт остался на холодильнике.
        `,
        'director: Повязка на крючке! Крючок над прилавком! Шеф по вкусу!',
      ],
      items: { ...director.items, cream: 'director: Пена к столу? Взбить, не брить! Нет! Но записал!' },
    },
  },
  hot: [
    {
      id: 'door',
      ...cooking.door,
      name: 'В коридор',
      look: [
        'Круглое окошко, как на корабле. Отсюда тоже бегут первыми не все.',
        'Пожарный выход. Единственный выход тоже он.',
      ],
      talk: 'Дверь отбить, посолить, вернуть на петли.',
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('warp', { x: 341, y: 150, dir: 's' });
      },
    },
    {
      id: 'fridge',
      ...cooking.fridge,
      name: 'Холодильник',
      look: [
        lines`
          drovik: На дверце рецепт. «Соус „Сирена“. Жгучее, ещё раз жгучее и то, что шевелится».
          drovik: Ниже: «Запел тонко. Пел до вечера. Просили перестать. Не мог». Почерк дрожит.
        `,
        'Соус «Сирена»: жгучее, жгучее, шевелится. После него поют тонко и до вечера.',
      ],
      use: lines`
        drovik: Настоящий холодильник. С дверцей. С холодом.
        plimb: Дровик, мы можем сюда просто переехать!
        drovik: Внутри торт с надписью «Реквизит». Торт надкушен. Реквизитор в больнице.
      `,
      talk: lines`
        drovik: Ты прекрасен.
        plimb: Он загудел! Он тоже тебя любит!
      `,
      items: {
        gun: 'На холодильник руку не подниму. Я о таком мечтал.',
        plimb: 'plimb: Закрой меня! Я хочу знать, гаснет ли свет! Открой! Не знаю! Было темно!',
        cream: 'Мятную пену к торту? Реквизиторов и так мало.',
      },
    },
    {
      id: 'mask',
      ...cooking.mask,
      name: 'Повязка',
      // Gone while it is being worn, which also keeps a second show from being started inside the
      // first.
      when: ({ flags }) => !flags.maskOn,
      look: [
        'Чёрная повязка на глаза. Вышито: «Шеф». Изнутри: «Помогите».',
        'Главный инструмент повара на этом канале.',
      ],
      use: startShow,
      talk: 'Мы ещё увидимся. Точнее, нет.',
      items: { plimb: 'plimb: Я в повязке! Где все? Куда делись все? А, вот! Я под ней!' },
    },
    {
      id: 'shelf',
      ...cooking.shelf,
      name: 'Банки',
      look: [
        '«Соль», «Тоже соль», «Не соль», «Ну попробуй». Честный хозяин.',
        'Специи по алфавиту. Алфавит собственный.',
      ],
      use: 'Понюхал «Не соль». Чихнул. Понюхал «Ну попробуй». Проснулся через минуту, бодрый.',
      talk: 'plimb: Тоже соль! Ты тоже соль? Я тоже Плимб!',
    },
    {
      id: 'hood',
      ...cooking.hood,
      name: 'Вытяжка',
      look: [
        'Вытяжка вытягивает дым, запах, а в прошлую среду вытянула ассистента. Его потом нашли отдохнувшим.',
        'Гудит ноту «ля». Вся студия строит по ней кастрюли.',
      ],
      use: 'Включить вытяжку. Одной рукой держать шляпу, другой Плимба. Третьей выключить.',
      talk: lines`
        plimb: Она знает мою песню! Ту, где нет слов! ♪ У-у-у! ♪
      `,
      items: { paper: 'Газету засосало и выплюнуло. Даже вытяжка не дочитала.' },
    },
    {
      id: 'stove',
      ...cooking.stove,
      name: 'Плита',
      look: [
        'Горит всегда. Даже в рекламе. Даже ночью. Лучше не думать.',
        'Шесть ручек, четыре конфорки. Две ручки управляют погодой.',
      ],
      use: 'Подержать руку над огнём до слова «ай». Снять с огня.',
      talk: 'Мама говорит, в три года я сам сварил кашу. Пожарные тоже поели.',
      items: {
        gun: 'Патроны и огонь? Я видел, чем это кончается. После этого я и ушёл из полиции. И ещё двое, через окно.',
        lyrics: 'Сжечь песню? Так поступают после, а не до.',
        tape: 'Плёнка горит красиво и один раз.',
      },
    },
    {
      id: 'pots',
      ...cooking.pots,
      name: 'Четыре банки',
      look: [
        'Красная жжётся. Белая сыплется. Зелёная холодит. Четвёртая машет.',
        'Четвёртая выглянула, посмотрела на меня и закрыла крышку изнутри.',
      ],
      use: 'Без повязки нельзя. Готовить, видя, что делаешь, это другой канал.',
      talk: lines`
        drovik: Кто там, в четвёртой?
        lump: Пи-и.
        drovik: Понятно. Ингредиент.
      `,
      items: {
        plate: 'Разливать половником, не глядя ему в глаза.',
        plimb: 'plimb: Мы подружились! Оно пи, и я пи!',
        gun: 'Четвёртая подняла лапки. Или усики. Извинился.',
      },
    },
    {
      id: 'bowl',
      ...cooking.bowl,
      name: 'Миска',
      look: 'Берём миску. Не берётся. Значит, мыть будем вместе со столом.',
      use: 'Ничего, двести граммов. Перемешать до однородности.',
      talk: 'plimb: А-у-у! Дровик, в миске кто-то такой же весёлый!',
    },
    {
      id: 'counter',
      ...cooking.counter,
      name: 'Прилавок',
      look: [
        'Три дверцы. За первой кастрюли, за второй сковороды, за третьей прошлый сезон.',
        'Столешница изрезана. «Здесь был Шеф». Ниже другой рукой: «Здесь ещё есть».',
      ],
      use: 'Постучать в дверцу до готовности. Если постучали в ответ, накрыть и не помнить.',
      talk: 'Стол для разделки. Разговор про меня или про овощи?',
    },
    {
      id: 'sign',
      ...cooking.sign,
      name: 'Табло «В эфире»',
      look: 'Не горит. Можно честно сказать, что пахнет ужасно. Пахнет ужасно.',
      use: 'Табло слегка подогреть щелчком. Моргнёт, и можно подавать.',
      talk: 'Мама, если ты смотришь, я ел. А, не горит. Тогда не ел.',
    },
    {
      id: 'crate',
      ...cooking.crate,
      name: 'Ящик овощей',
      look: [
        'Овощи. Лица у них знакомые. Играли в детской передаче.',
        'Помидоры сегодня нежные. Один взял меня за палец.',
      ],
      use: 'Морковь вымыть, очистить и спрятать. Поздно. Плимб обжарил её взглядом и съел сырой.',
      talk: 'Баклажан, мне тоже не дают главных ролей.',
      items: {
        plimb: 'plimb: Я в раю! Тут рай с ручками! Хрум!',
        gun: 'Рататуй из пистолета. Нет, это слишком тонко.',
      },
    },
  ],
};
