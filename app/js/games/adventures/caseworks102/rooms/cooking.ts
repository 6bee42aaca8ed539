import type { Conversation, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { director, greet, squeak, teleport, waitInFront } from '../stage.ts';
import { cooking, cookingSet } from '../view/cooking.ts';

/** What a blind cook has ordered himself to make, and what he has thrown in. */
interface Cook {
  dish: string | null;
  picks: string[];
}
const cookOf = ({ f }: Game) => f.cook as Cook;

export function* startShow(g: Game): Script {
  g.f.cook = { dish: null, picks: [] } satisfies Cook;
  g.f.cookRound = Number(g.f.cookRound ?? 0) + 1;
  yield g.walkTo('drovik', 176, 152);
  g.face('drovik', 'n');
  yield reach(g, 0.4);
  g.f.maskOn = true;
  g.hero.v = 'blind';
  g.face('drovik', 's');
  g.sfx('click');
  yield* lines`
    director: Три! Два! Полтора! Эфир!
    director: «Шеф вслепую»! И наш новый ведущий, которого мы нашли в коридоре!
    drovik: Добрый вечер. Я вас не вижу. Это взаимно.
  `(g);
  if (g.f.cookRound === 1)
    yield g.say('director', 'Баночки мы переставили, чтобы было честно! Что сегодня готовит шеф?');
  else
    yield g.say(
      'director',
      g.rng.pick([
        'Шеф снова с нами! Пожарные тоже! Что готовим?',
        'Зрители просили не надо, но мы продолжаем! Что готовим?',
      ]),
    );
  g.closeup = { kind: 'dark', t0: g.time, words: { x: 160, y: 44 } };
  yield g.talkTo('cook');
}

const drop = (pick: string, said: string) =>
  function* (g: Game): Script {
    g.sfx(pick === 'alive' ? 'squeak' : pick === 'hot' ? 'hiss' : 'splat');
    const { picks } = cookOf(g);
    picks.push(pick);
    const times = picks.filter((one) => one === pick).length;
    if (times === 1) yield* g.exec(said, '');
    else
      yield g.say(
        'drovik',
        [
          'Ещё раз то же самое. Повар это человек, который не боится повториться.',
          'И третий. Для тех, кто не расслышал.',
        ][times - 2]!,
      );
    if (picks.length === 3) yield* serve(g);
  };

const taste = (g: Game, dish: string, picks: readonly string[]): string => {
  const count = (id: string) => picks.filter((one) => one === id).length;
  if (count('alive') === 3) return 'director: Блюдо встало. Поблагодарило. Ушло. Рейтинг!';
  if (count('sweet') === 3) return 'plimb: Сладко! Так сладко, что я слышу цвета! Жёлтый фальшивит!';
  if (count('fresh') === 3) return 'Вкус зубной щётки. Чужой.';
  if (count('hot') === 3) return 'Остро. Шляпа приподнялась. Но голос остался мой. Соусу не хватило жизни.';
  if (count('hot') === 2 && count('alive'))
    return `director: ${dish === 'pie' ? 'Пирог' : 'Суп'} поёт! Сам! А должен петь тот, кто ест! Это же соусный рецепт!`;
  if (count('alive')) return 'Оно отодвинулось от ложки. Я его понимаю. Разошлись мирно.';
  if (count('hot') && count('sweet')) return 'Сначала приятно, потом пожар. Как вся моя карьера.';
  return g.rng.pick([
    'Съедобно. В суде я бы это слово не повторил.',
    'Вкус вторника.',
    'Плимб попросил добавки. Это не показатель: он просил добавки у стола.',
  ]);
};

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
  const isSiren = dish === 'sauce' && picks.filter((one) => one === 'hot').length === 2 && picks.includes('alive');
  if (!isSiren) yield* g.exec(taste(g, dish!, picks), '');
  else {
    g.fx.shake = 0.6;
    yield squeak(g, 'А-а-а-а-а!');
    yield* lines`
      plimb: Дровик! Ты поёшь! Как чайник! Как счастливый чайник!
      director: Стекло дрожит! Собаки воют! Вот это ГОЛОС! Несите его в третью студию, пока не остыл!
    `(g);
    yield squeak(g, 'Это надолго?');
    yield g.say('director', 'Прошлый пел до вечера!');
    yield squeak(g, 'Тогда лучше помолчу. Голос берегут.');
    g.f.high = true;
  }
  g.f.maskOn = false;
  g.hero.v = '';
  g.sfx('click');
  if (!isSiren) yield g.say('director', 'Снято! Помещение проветрить! Хотите ещё раз, повязка на крючке!');
}

const dish = (id: string, text: string, said: string) => ({
  id,
  text,
  icon: 'plate',
  when: (g: Game) => !cookOf(g).dish,
  *run(g: Game): Script {
    cookOf(g).dish = id;
    yield g.say('director', said);
    if (g.f.cookRound === 1) yield g.say('drovik', 'Четыре банки. Узнаю на ощупь. Или они меня.');
  },
});
const pot = (id: string, text: string, said: string) => ({
  id,
  text,
  icon: 'cloud',
  say: false,
  when: (g: Game) => Boolean(cookOf(g).dish),
  run: drop(id, said),
});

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

export const cookingRoom: Room = {
  ...cookingSet(({ f }) => ({ mask: !f.maskOn, lit: Boolean(f.maskOn) })),
  name: 'Кухня',
  music: 'kitchen',
  setup(g) {
    g.f.maskOn = false;
    g.hero.v = '';
  },
  update(g) {
    const { x, y } = g.hero;
    waitInFront(g, { x: 86, y: 176 }, x > 104 && x < 248 && y < 160);
  },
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
          when: ({ f }) => f.bearFried,
          say: lines`
            plimb: Дровик! Четвёртая банка пустая!
            lump: Пи-и!
            drovik: Оно в холодильнике. Ест торт. С реквизитором.
            director: Наконец-то у меня есть ведущий!
          `,
        },
        {
          key: 'cookingHigh',
          when: ({ f }) => f.high,
          say: lines`
            director: Зачем вы тут? Голос киснет! В третью студию! Бегом, но не тряся связками!
          `,
        },
        {
          key: 'cookingFan',
          when: ({ f }) => f.cookRound,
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
          director: Надевайте повязку, и вы в эфире! Снимете, и вы снова никто!
          drovik: Что стало с прошлым шефом?
          director: Запел. Рецепт остался на холодильнике.
        `,
        'director: Повязка! Крючок! Слава! Ожоги! В таком порядке!',
      ],
      items: { ...director.items, cream: 'director: Мятная пена как десерт! Смело! Нет! Но смело!' },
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
      talk: 'Дверь ничего не слышала. Она закрыта.',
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
      when: ({ f }) => !f.maskOn,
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
      use: 'Понюхал «Не соль». Не соль.',
      talk: 'Банки закрыты. Мнения внутри.',
    },
    {
      id: 'hood',
      ...cooking.hood,
      name: 'Вытяжка',
      look: ['Вытягивает дым, запах и иногда шапочки.', 'Гудит ноту «ля». Вся студия строит по ней кастрюли.'],
      use: 'Включил посильнее. Шляпа попрощалась. Поймал.',
      talk: 'У-у-у. Согласен.',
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
      use: 'Горячо. Записал в протокол: «Горячо».',
      talk: 'Пш-ш. Мы поняли друг друга. Отошёл.',
      items: {
        gun: 'Патроны и огонь. Я видел, чем это кончается. Я оттуда и ушёл из полиции.',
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
        plate: 'Налил бы, но оно само выбирает, куда ему.',
        plimb: 'plimb: Мы подружились! Оно пи, и я пи!',
        gun: 'Четвёртая подняла лапки. Или усики. Извинился.',
      },
    },
    {
      id: 'bowl',
      ...cooking.bowl,
      name: 'Миска',
      look: 'Миска. Видела всё, а моют её раз в сезон.',
      use: 'Помешал. Там пусто, но теперь равномерно.',
      talk: 'Эхо: «Что сегодня на ужин?» Я сам хотел спросить.',
    },
    {
      id: 'counter',
      ...cooking.counter,
      name: 'Прилавок',
      look: [
        'Три дверцы. За первой кастрюли, за второй сковороды, за третьей прошлый сезон.',
        'Столешница изрезана. Кое-где инициалы.',
      ],
      use: 'Постучал. Из-за третьей дверцы постучали. Не открою.',
      talk: 'На первое молчание, на второе скрип.',
    },
    {
      id: 'sign',
      ...cooking.sign,
      name: 'Табло «В эфире»',
      look: 'Не горит. Можно честно сказать, что пахнет ужасно. Пахнет ужасно.',
      use: 'Щёлкнул по нему. Моргнуло. Где-то у зрителя остыл суп.',
      talk: 'Привет, страна. А, выключено. Тогда ладно.',
    },
    {
      id: 'crate',
      ...cooking.crate,
      name: 'Ящик овощей',
      look: ['Овощи. Лица у них знакомые. Играли в детской передаче.', 'Помидор покраснел. Я всего лишь посмотрел.'],
      use: 'Взял морковь. Плимб посмотрел на меня. Отдал морковь.',
      talk: 'Капуста, у вас роль. Кушать подано.',
      items: {
        plimb: 'plimb: Я в раю! Тут рай с ручками! Хрум!',
        gun: 'Рататуй из пистолета. Нет, это слишком тонко.',
      },
    },
  ],
};
