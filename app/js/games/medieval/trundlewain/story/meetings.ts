/*
 * Puts strangers along the road ahead of the player and runs the talk with them. The periodic step
 * clears away people left far behind, lets those close by call out, and starts a new meeting once
 * nobody but awaited guests remains. Starting one picks an entry from the table, spawns its actor
 * and tags him with the entry's id. The greeting and the answers find the entry again through
 * those tags, and a closing answer marks both the actor and the game's stats. Tags thus hold the
 * state of one encounter, while the stats stop a finished meeting from starting again and time the
 * next.
 */
import { openNear } from '../minds/ways.ts';
import type { Spot } from '../places/records.ts';
import { addGold, count, give, has, take } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { distance, remove, spawn } from '../rules/people.ts';
import type { Actor, Side } from '../rules/records.ts';
import { turnBetween, turnTo } from '../rules/strike.ts';
import { GUESTS, STONE } from './guests.ts';
import type { Asking } from './order.ts';

/** Somebody by the road for whom one stops. Whatever one answers ends it, unless he wants to hear more. */
export interface Meeting {
  /**
   * A function is called once, when the actor is spawned, for someone whose kind depends on the
   * game, such as the player's side.
   */
  kind: string | ((g: Game) => string);
  name: string;
  title: string;
  /**
   * Called out when the player comes within 24, and also given as the greeting for as long as
   * `waits` holds.
   */
  cry: string;
  /**
   * Said at every greeting until the meeting is over, so a function here may run many times and
   * should change nothing.
   */
  hello: string | ((g: Game) => string);
  /** What he says once it is over. */
  after: string;
  /** Only then, and before all others. */
  when?(g: Game): boolean;
  /**
   * Runs once, right after the spawn and after the faction has been set to 'folk', so what it
   * changes on the actor stands.
   */
  start?(g: Game, a: Actor): void;
  /** Until then he has no time to talk. */
  waits?(g: Game): boolean;
  /**
   * Called anew for each list of answers, so the choices follow the current bag, gold and skills.
   * An answer with `stays` still runs its own `act` but leaves the talk open.
   */
  asks(g: Game, a: Actor): readonly (Asking & { stays?: boolean })[];
}

/**
 * For the player's side, whom the wounded enemy is: the first value is the kind to spawn, the
 * second the side whose opinion changes. A player of 'elf' meets a 'guard' and gains or loses with
 * 'emp'.
 */
const enemies: Readonly<Record<Side, readonly [kind: string, side: Side]>> = {
  elf: ['guard', 'emp'],
  emp: ['blackguard', 'evil'],
  evil: ['partisan', 'elf'],
};

/** Places of which somebody knows who has looked for them in vain. */
const treasures = [
  ['lookout', 'Дозорная скала! Сундук! Лук! Сыр! Дозорный ушёл за сыром! Никому ни слова, я уже всем продал!'],
  ['farm', 'Хутор Недосол! Сарай! Под сеном булава! Сено не будить, оно свежее!'],
  ['lake', 'Озеро Ложка! Край мостков! Полпечати короля! Вторую половину король носит с собой!'],
  ['stone', 'Камень Летописи! Клад там сам камень! Уносить по частям!'],
] as const;

/**
 * A negative amount charges the player. The answers that do so are offered only when his gold
 * covers the price, and a new one needs the same check.
 */
const pay = (g: Game, amount: number): void => addGold(g, g.player, amount);
/**
 * A missing trade skill counts as 0; 17 is enough, 16 is not.
 */
const isSly = (g: Game): boolean => (g.player.skills.trade ?? 0) >= 17;
/**
 * Searches all actors without regard to distance. The dead don't count, which is how a fight comes
 * to its end for `waits`.
 */
const foes = (g: Game): Actor[] => g.actors.filter((a) => !a.dead && a.tags.has('meet_foe'));

/**
 * Puts a companion beside `a`, facing the same way and posted where he stands. He gets no 'meet'
 * tag, so the talk goes through `a` alone; his own tag still lets `stepMeetings` clear him away.
 */
function comrade(g: Game, a: Actor, kind: string, name: string, title: string, tag = 'meet_mate'): Actor {
  const [x, z] = openNear(g.world, a.x + 1.6, a.z + 0.9);
  return spawn(g, kind, x, z, { tags: [tag], name, title, yaw: a.yaw, ai: { mode: 'post', post: { x, z } } });
}

/**
 * The item goes into the bag first and is then named as the main weapon, so what is equipped is
 * also owned.
 */
function arm(g: Game, a: Actor, id: string): void {
  give(g, a, id, 1, true);
  a.equip.main = id;
}

/**
 * Turns people against the player at once: he is entered as hostile and set as their target. The
 * 'meet_foe' tag makes `foes` count them for as long as they live.
 */
function quarrel(g: Game, all: readonly Actor[]): void {
  for (const a of all) {
    a.role = 'soldier';
    a.tags.add('meet_foe');
    a.hostile.add(g.player.id);
    a.ai.target = g.player.id;
  }
}

export const MEETINGS: Readonly<Record<string, Meeting>> = {
  fourth: {
    kind: 'recruit',
    name: 'Четвёртый',
    title: 'Кашевар лазутчиков',
    cry: 'Трое! Слышите? Трое! Отзовитесь!',
    hello:
      'Стой! Пароль! Говорите «трое»! Наши ушли по грибы и пропали! Одни с котлом не справляются, я считал! Я один!',
    after: 'Котёл остыл! Я тоже! Зато мирно!',
    // Open on step 2 of the quest, or on step 1 once that is done, and only for 'elf'. While this
    // holds and he has not been met, `begin` prefers him to the meetings without a condition.
    when: (g) => g.pf === 'elf' && (g.quest.step === 2 || (g.quest.step === 1 && g.quest.state === 'done')),
    asks: (g, a) => [
      {
        ask: 'Трое!',
        reply:
          '«Четверо»! Свой! А листья в волосах зачем? Мода? Угощайся! Трое не придут? Тогда ешь за троих! Я за четвёртого!',
        act: () => give(g, g.player, 'pie', 3),
      },
      {
        ask: 'Ваших больше нет! Бегите!',
        reply: 'А котёл? Он меня воспитал! Бегу с котлом! Держите восемь монет, они в каше мешались!',
        act: () => {
          pay(g, 8);
          // The spread makes a new object, so the speed is not written into the shared record of
          // the place.
          a.ai.goTo = { ...g.world.places.town!, speed: 4 };
        },
      },
    ],
  },
  wheel: {
    kind: 'carter',
    name: 'Ступица',
    title: 'Возница без телеги',
    cry: 'Колесо! Ушло! Увело телегу!',
    hello:
      'Колеса не видели? Круглое! Катилось под горку и пело! Телега за ним! Я тут дорогу караулю, чтобы хоть она не ушла!',
    after: 'Дорога на месте! Проверяю каждый час!',
    // The nail answer is listed only while there are nails in the bag, so its `act` has something
    // to take. The other two keep the list from ever being empty.
    asks: (g) => [
      ...(has(g.player, 'nails')
        ? [
            {
              ask: 'Гвоздь! Прибейте его, как найдёте!',
              reply: 'Прибью! К телеге! Телегу к волам! Волов к обеду! Двенадцать монет, колесо угощает!',
              act: () => {
                take(g.player, 'nails');
                pay(g, 12);
              },
            },
          ]
        : []),
      {
        ask: 'Дорогу подержу! Бегите!',
        reply:
          'Держите крепче! Она влево берёт!\n\n...\n\nДогнал! Лежит в канаве, просит прощения! Вот вино! Оно ехало с ним и всё видело!',
        act: () => give(g, g.player, 'wine', 1),
      },
      {
        ask: 'Зато налегке!',
        reply: 'Налегке! Пешком! Без телеги! Слушайте, а ведь счастье! Не мешайте, я радуюсь!',
      },
    ],
  },
  toll: {
    kind: 'ragman',
    name: 'Жердь',
    title: 'Шлагбаум',
    cry: 'Стой! Шлагбаум закрыт! Это я!',
    hello: 'Проезд закрыт! Палку украли, я вместо палки! Десять монет, и поднимаюсь! Брат мой тоже шлагбаум! Запасной!',
    after: 'Проезжайте! Открыто! Спина болит!',
    // Both are armed from the start but stay peaceful; only the jump over the barrier makes them
    // fight. The companion keeps the default tag 'meet_mate', by which that answer finds him.
    start: (g, a) => {
      arm(g, a, 'club');
      arm(g, comrade(g, a, 'ragman', 'Кол', 'Запасной шлагбаум'), 'club');
    },
    // Exactly 10 gold is enough to pay. The inspection answer is always there, but skill decides
    // its outcome: a sly player earns 8 and ends the talk, another is turned down and may choose
    // again.
    asks: (g, a) => [
      ...(g.player.gold >= 10
        ? [
            {
              ask: 'Десять монет! Поднимайтесь!',
              reply:
                'Поднимаюсь! Скриплю! Проезжайте! Сдача советом: на перевале ящик расчёта! Расчёт ушёл, ящик ждёт его с элем!',
              act: () => pay(g, -10),
            },
          ]
        : []),
      isSly(g)
        ? {
            ask: 'Проверка шлагбаумов! Почему не полосатый?',
            reply: 'Полоски в стирке! Не пишите! Вот восемь монет на краску! Брат, ложись, ты криво стоишь!',
            act: () => pay(g, 8),
          }
        : {
            ask: 'Проверка шлагбаумов! Почему не полосатый?',
            reply: 'Полосатый! Под рубахой! Поторгуйтесь с моё, потом проверяйте! Десять монет!',
            stays: true,
          },
      {
        ask: 'Прыгаю через шлагбаум!',
        reply: 'Порча дорожного имущества! Имущество, бей его!',
        // Mates are looked up at the moment of the answer, so a dead one is left out and the
        // keeper then fights alone.
        act: () => quarrel(g, [a, ...g.actors.filter((one) => !one.dead && one.tags.has('meet_mate'))]),
      },
    ],
  },
  deserter: {
    kind: 'recruit',
    name: 'Вася Почти Злой',
    title: 'Ушёл за хлебом',
    cry: 'Тише! Меня тут нет! С четверга!',
    hello:
      'Я от Злого ушёл! За хлебом! Хлеб купил, съел, и теперь возвращаться стыдно! Он сидит голодный и злой! Вдвойне!',
    after: 'Всё! Решился! Сейчас! Ещё постою и решился!',
    asks: (g, a) => [
      {
        ask: 'Пойдёмте со мной! У нас весело!',
        reply: 'Платят? Нет? Кормят? Иногда? Совсем как дома! Иду! Дубинку несу сам, она стесняется чужих!',
        act: () => {
          // Replaces the 'folk' that `begin` gave him, so he now belongs to the player's side.
          a.fac = g.pf;
          // Without 'meet' he no longer counts as a person by the road: `stepMeetings` will not
          // remove him when he falls behind, nor does he hold back the next meeting. The meeting
          // is still recorded, because `answersOf` fixed the id before this runs.
          a.tags.delete('meet');
          // Clears the post as well as the mode, so that nothing of his standing guard is left
          // beside the order to follow.
          Object.assign(a.ai, { mode: undefined, post: undefined, follow: g.player.id, order: 'follow' });
        },
      },
      ...(has(g.player, 'bread')
        ? [
            {
              ask: 'Вот хлеб! Несите ему!',
              reply: 'Целый! С коркой! Он корку любит! Плачет и хрустит! Возьмите кафтан, в нём признаваться жарко!',
              // Offered only with bread in the bag. The loaf is exchanged for a coat and 5 points
              // with 'evil', and he walks off to the fort.
              act: () => {
                take(g.player, 'bread');
                give(g, g.player, 'blackcoat', 1);
                g.rep.evil += 5;
                a.ai.goTo = { ...g.world.places.fort!, speed: 3.6 };
              },
            },
          ]
        : []),
    ],
  },
  map: {
    kind: 'ragman',
    name: 'Крестик',
    title: 'Продавец кладов',
    cry: 'Карта! Клад! Крест настоящий!',
    hello: 'Карта клада! Двенадцать монет! Клад там точно есть! Я искал и не нашёл, значит, до сих пор лежит!',
    after: 'Копайте глубже! Ещё глубже! Здравствуйте, соседи!',
    asks: (g) => {
      // Takes the first place in the list not yet seen: with 'lookout' seen and 'farm' not, he
      // sells 'farm'. Once all four are seen he falls back on the first.
      const [id, text] = treasures.find(([one]) => !g.flags.seen[one]) ?? treasures[0];
      // Marks the same place that the reply describes, since both come from one lookup. Paying and
      // seeing through him both lead here.
      const show = () => void (g.flags.seen[id] = true);
      return [
        ...(g.player.gold >= 12
          ? [{ ask: 'Двенадцать! Давайте крест!', reply: text, act: () => (pay(g, -12), show()) }]
          : []),
        ...(isSly(g)
          ? [{ ask: 'Крест кривой! За кривой не плачу!', reply: `Глазастый! Забирайте даром! ${text}`, act: show }]
          : []),
        { ask: 'А сами не копаете?', reply: 'Спина! Лопата! Совесть! Болит всё, кроме лопаты!', stays: true },
      ];
    },
  },
  cow: {
    kind: 'peasantwoman',
    name: 'Лукерья',
    title: 'Хозяйка коровы',
    cry: 'Корова! Ушла в кусты! По делу!',
    hello: 'Рыжая! Вежливая! Ушла в кусты и стесняется выйти! Меня не слушает! Помычите, вы солиднее!',
    after: 'Дома поговорим! Это я корове! И вам спасибо!',
    asks: (g, a) => [
      {
        ask: 'Му!',
        reply: 'Громче! С чувством! Идёт! Бежит, красавица! У вас дар! Вот сыр, она его ещё вчера передала!',
        act: () => {
          // Asks for a spot about 19 away (17 and 9 along the axes), so that the cow has some way
          // to come before she stops beside her owner.
          const [x, z] = openNear(g.world, a.x + 17, a.z + 9);
          // The 'meet_mate' tag lets `stepMeetings` remove the cow later; until then she also
          // holds back the next meeting.
          const cow = spawn(g, 'cow', x, z, { tags: ['meet_mate'] });
          cow.look.hair = 0xa85a28;
          cow.ai.goTo = { x: a.x + 1.4, z: a.z + 1, speed: 2.6 };
          g.emit('sfx', { s: 'cow', x, z });
          give(g, g.player, 'cheese', 2);
        },
      },
      { ask: 'Хрю!', reply: 'Это вы мужа моего позвали! Он придёт! К ужину! Теперь корову!', stays: true },
    ],
  },
  wounded: {
    // Depends on the player: for 'evil' a 'partisan' lies here, for 'emp' a 'blackguard'.
    kind: (g) => enemies[g.pf][0],
    name: 'Хромой',
    title: 'Раненый враг',
    cry: 'Не бей! Меня уже! Забор!',
    hello:
      'Я враг! Но сегодня выходной! Перелезал через забор, забор перелез через меня! Лежачих не бьют! Сейчас лягу!',
    after: 'Полежу и пойду с вами воевать! После обеда!',
    start: (_, a) => {
      a.limbs.legL.state = 'broken';
    },
    // Opinion changes with the side he fights for, taken from `enemies`. His own faction would not
    // do, as `begin` has set it to 'folk'.
    asks: (g) => {
      const side = enemies[g.pf][1];
      return [
        ...(has(g.player, 'bandage')
          ? [
              {
                ask: 'Вот бинт! Мотайте!',
                reply: 'Враг, а с бинтом! Мама не поверит! Возьмите зелье! Нам выдали на случай победы, а её всё нет!',
                act: () => {
                  take(g.player, 'bandage');
                  give(g, g.player, 'potion', 1);
                  g.rep[side] += 6;
                },
              },
            ]
          : []),
        {
          ask: 'Подуть могу!',
          reply: 'Дуйте! Сильнее! Прошло! Обидно! Я жаловаться собирался, уже и слова выучил!',
          act: () => void (g.rep[side] += 2),
        },
        {
          ask: 'Кошелёк! И выздоравливайте!',
          reply: 'Грабят! Лежачего! Ложусь, чтобы вам было стыднее! Пятнадцать монет! Стыдно? Мне за вас да!',
          // Robbing him brings 15 gold, but costs 6 points with his side and 2 with 'folk'.
          act: () => {
            pay(g, 15);
            g.rep[side] -= 6;
            g.rep.folk -= 2;
          },
        },
      ];
    },
  },
  fortune: {
    kind: 'townswoman',
    name: 'Тётка Угадайка',
    title: 'Гадалка',
    cry: 'Погадаю! По сапогу! Левый дешевле!',
    hello: 'Снимай сапог! Вся судьба в нём! У некоторых и обед! Три монеты левый, правый не гадаю, он врёт!',
    after: 'Всё сбылось? Сбудется! Не стойте под ёлкой!',
    asks: (g, a) => [
      ...(g.player.gold >= 3
        ? [
            {
              ask: 'Левый! Три монеты!',
              reply: 'Вижу дорогу! Дальнюю! Вижу дом! Казённый! Вижу волка! Странно, он не в сапоге! Он сзади!',
              act: () => {
                pay(g, -3);
                const { player } = g;
                // The direction from the teller to the player, carried on 17 further, puts the
                // wolf on the far side of him from her. Yaw 0 looks toward smaller z, hence plus
                // sine for x and minus cosine for z: at 0 the spot is 17 below the player's z.
                const way = turnTo(a, player);
                const [x, z] = openNear(g.world, player.x + Math.sin(way) * 17, player.z - Math.cos(way) * 17);
                const wolf = spawn(g, 'wolf', x, z, { tags: ['meet_foe'] });
                wolf.ai.target = player.id;
                // The wolf knows of the player from the outset and need not notice him first.
                wolf.aware.set(player.id, { known: true, s: 1 });
              },
            },
          ]
        : []),
      {
        ask: 'А себе гадали?',
        reply: 'Гадала! Вышло: подойдёт человек и не заплатит! Не подводите меня, я ни разу не ошиблась!',
        stays: true,
      },
    ],
  },
  boot: {
    kind: 'townsman',
    name: 'Левша',
    title: 'Сосед Правши',
    cry: 'Сапог мой! Нет, мой! Люди, судья идёт!',
    hello: 'Рассудите! Сапог один! Нас двое! Ног четыре! Дерёмся с утра, по очереди! Чей сапог?',
    after: 'Не разговариваем! Друг с другом! С вами пожалуйста!',
    // The neighbour only stands by; all three verdicts are given through the one who has the
    // 'meet' tag.
    start: (g, a) => void comrade(g, a, 'townsman', 'Правша', 'Сосед Левши'),
    asks: (g) => [
      {
        ask: 'Левши!',
        reply: 'Победа! Мой! Надеваю! Жмёт! Правша, держи, он тебя любит! Судье шесть монет, за мудрость!',
        act: () => pay(g, 6),
      },
      {
        ask: 'По очереди! Чётные дни и нечётные!',
        reply: 'А сегодня какой? Никто не знает! Гениально! Драться не о чем! Пойдём спросим! Народ о вас услышит!',
        act: () => void (g.rep.folk += 5),
      },
      {
        ask: 'Мой!',
        reply: 'Ваш? Что ж вы молчали! Мы неделю дерёмся! Забирайте! Наконец-то обедать!',
        act: () => give(g, g.player, 'leftboot', 1),
      },
    ],
  },
  poet: {
    kind: 'townsman',
    name: 'Бубен',
    title: 'Поэт с одной строкой',
    cry: 'Рифма! Сбежала! Держи рифму!',
    hello: 'Поэма века! «По пыльной горке ходит вол»! Всё! Дальше пусто! Девятый год! Умоляю! Вторую строку!',
    after: 'Работаю! Третью строку! Заходите лет через девять!',
    asks: (g) => [
      {
        ask: '«Он вёз казну, да не довёл!»',
        reply: 'Не довёл! Драма! Налоги! Слёзы! Девять монет! По монете за год! Пойду прочту волу!',
        act: () => pay(g, 9),
      },
      {
        ask: '«Просил обед, позвал за стол!»',
        reply: 'Вол! За столом! С салфеткой! Критики упадут! Вот пирог! Он мне больше не муза!',
        act: () => give(g, g.player, 'pie', 1),
      },
      {
        ask: '«Кастрюля!»',
        reply: 'Не рифма! Но звенит! Смело! Новое слово! Старое, но новое! Пугаюсь и беру!',
        act: () => void (g.rep.folk += 2),
      },
    ],
  },
  post: {
    kind: 'watch',
    name: 'Вахта',
    title: 'Дозорный без поста',
    cry: 'Пост украли! Стою по памяти!',
    hello: 'Была будка! С окошком! Отошёл на минуту! Вернулся: ни будки, ни минуты! Теперь стою, где помню! Сменяйте!',
    after: 'Вольно! Как это делается? Покажите ещё раз!',
    asks: (g, a) => [
      {
        ask: 'Пост принял! Домой!',
        reply: 'Двенадцать лет ждал этих слов! Щит ваш! За ним удобно спать! То есть бдеть!',
        // Hands over the shield and goes to town at an easy 2.6; the other answer gives no shield
        // and sends him off at 5.
        act: () => {
          give(g, g.player, 'roundshield', 1);
          a.ai.goTo = { ...g.world.places.town!, speed: 2.6 };
        },
      },
      {
        ask: 'Видел будку! В город пошла!',
        reply: 'Одна? Пешком? В её годы? Бегу! Если она с окошком, верните окошко!',
        act: () => {
          g.rep.folk += 2;
          a.ai.goTo = { ...g.world.places.town!, speed: 5 };
        },
      },
    ],
  },
  digger: {
    kind: 'peasant',
    name: 'Кротов',
    title: 'Копатель',
    cry: 'Не подходи! Яма! Моя! Глубокая!',
    hello:
      'Бабка во сне сказала: копай! Копаю третий год! Вчера слышу, снизу тоже копают! Навстречу! Помогай, пока он первый не успел!',
    after: 'Снизу постучали! Спросили соль! Приличные люди!',
    asks: (g) => [
      {
        ask: 'Лопату! Живо!',
        reply: 'Стукнуло! Это ваша нога? Нет? Тогда клад! Делим честно: мне яма, вам всё остальное!',
        act: () => {
          // Digging uses up all stamina, whatever turns up.
          g.player.stamina = 0;
          // The second roll is made only if the first fails. With even rolls from 0 to 1 that
          // gives amber 40%, and salt and the boot 30% each, as half of the remaining 60%.
          give(g, g.player, g.R() < 0.4 ? 'amber' : g.R() < 0.5 ? 'salt' : 'leftboot', 1);
        },
      },
      {
        ask: 'Крикните вниз, кто там!',
        reply:
          'Эй! Кто там? Говорит, его тоже бабка послала! Другая! Ставим забор! Под землёй! Спасибо за совет, вот монета! Подземная!',
        act: () => pay(g, 4),
      },
    ],
  },
  petition: {
    kind: 'townswoman',
    name: 'Галка',
    title: 'Сборщица подписей',
    cry: 'Подпишите! Не читая! Как все!',
    hello:
      'Три бумаги! Чернил на одну! Ясеню скамейку! Груздю тишину! Злому мыло! Кому подпишете, тому сбудется! Лет через сорок!',
    after: 'Подпись сохнет! Не дышите на закон!',
    // Each signature gives 5 points with one side and takes none from the others; as every answer
    // ends the talk, only one can be signed.
    asks: (g) => [
      {
        ask: 'Скамейку Ясеню!',
        reply: 'Записала! С узором? Без узора? Эльфы вырежут всё равно! Сидеть будет негде, зато красиво!',
        act: () => void (g.rep.elf += 5),
      },
      {
        ask: 'Тишину Груздю!',
        reply: 'ЗАПИСАЛА! ТИХО ТУТ! Ой! Первое нарушение моё! Распишитесь и за него!',
        act: () => void (g.rep.emp += 5),
      },
      {
        ask: 'Мыло Злому!',
        reply: 'Тсс! Какое мыло? Никакого мыла! Два куска! С уточкой! Я ничего не писала, у меня руки в чернилах!',
        act: () => void (g.rep.evil += 5),
      },
    ],
  },
  silence: {
    kind: 'ragman',
    name: 'Молчок',
    title: 'Продавец тишины',
    cry: 'Тишина! Оптом! Тссс!',
    hello:
      'Тишина! Горная! В бутылке! Пять монет! Откупорю, и минуту никто в долине не кричит! Пробовал сам! Чуть не оглох!',
    after: 'Бутылку верните! Она многоразовая! Я нет!',
    asks: (g) => [
      ...(g.player.gold >= 5
        ? [
            {
              ask: 'Откупоривайте!',
              reply: '...\n\n...\n\nСлышали? Вот и я! Ничего! Первый сорт!',
              act: () => {
                pay(g, -5);
                // Stops the cries now in the air and puts off the next. People by the road get
                // more because `stepMeetings` already lets them call below 80: 145 lies 65 above
                // that limit, just as 65 lies above zero for the rest.
                for (const a of g.actors) [a.cry, a.nextCry] = [null, a.tags.has('meet') ? 145 : 65];
              },
            },
          ]
        : []),
      { ask: 'А громкость есть?', reply: 'Громкость даром! В Развилках! Берите сколько унесёте!', stays: true },
    ],
  },
  rescue: {
    kind: 'peasantwoman',
    name: 'Прасковья',
    title: 'Крестьянка с пирогом',
    cry: 'Спасите! Сначала пирог! Потом меня!',
    hello: 'Обоих! Одним... ну, почти одним! Пирог цел! Я тоже! Порядок важен!',
    after: 'Рецепт не скажу! Они тоже спрашивали!',
    start: (g, a) => {
      // These two carry 'meet_foe' instead of the default tag, so they count as foes from the
      // moment they appear.
      const robbers = ['Ломоть', 'Корка'].map((name) =>
        comrade(g, a, 'ragman', name, 'Пирожный разбойник', 'meet_foe'),
      );
      for (const one of robbers) {
        arm(g, one, 'sickle');
        // Both values are set, so the robbers start at full health with a maximum of 40.
        one.hp = one.maxHp = 40;
      }
      quarrel(g, robbers);
    },
    // As long as any foe lives, she answers with her cry and offers no choices. The reward
    // therefore cannot be had before the fight is won.
    waits: (g) => foes(g).length > 0,
    asks: (g) => [
      {
        ask: 'Половину! За труды!',
        reply: 'Берите целый! Я от страха наелась! И четырнадцать монет, они их уже посчитали!',
        act: () => {
          give(g, g.player, 'pie', 2);
          pay(g, 14);
        },
      },
      {
        ask: 'Ешьте сами! Заслужили!',
        reply: 'Герой! Сытый! Такого ещё не было! Расскажу всем! Три деревни будут плакать и печь!',
        act: () => void (g.rep.folk += 8),
      },
    ],
  },
  soap: {
    kind: 'recruit',
    name: 'Никто',
    title: 'Человек без мыла',
    cry: 'Мыло? Кто сказал мыло? Я не говорил!',
    hello: 'Мыло есть? Не мне! Другу! Он большой! В шлеме! Поёт в корыте! Вы его не знаете, и я не знаю!',
    after: 'Разговора не было! Пены тоже!',
    // A count of 0 hides the trade. With soap, one piece brings 20 gold and 4 points with 'evil';
    // without it, sympathy still brings 1.
    asks: (g, a) => [
      ...(count(g.player, 'soap')
        ? [
            {
              ask: 'Один кусок! Без свидетелей!',
              reply:
                'Сирень! Он заплачет! То есть никто не заплачет! Двадцать монет! Смотрите в другую сторону! Ухожу!',
              act: () => {
                take(g.player, 'soap');
                pay(g, 20);
                g.rep.evil += 4;
                a.ai.goTo = { ...g.world.places.fort!, speed: 4.4 };
              },
            },
          ]
        : []),
      {
        ask: 'Мыла нет! Есть сочувствие!',
        reply: 'Сочувствием он уже мылся! Щиплет! Ладно, несу и это! Во что завернуть?',
        act: () => void (g.rep.evil += 1),
      },
    ],
  },
};

/**
 * Used for greetings, answers and cries, so people from all three tables can talk. `begin` draws
 * from `MEETINGS` alone. Ids must differ between the tables, since a later one would replace an
 * earlier one of the same name.
 */
const everybody: Readonly<Record<string, Meeting>> = { ...MEETINGS, ...GUESTS, ...STONE };
/**
 * The same string serves as the actor's tag and as the key in the stats: 'toll' gives 'met_toll'.
 */
const met = (id: string): string => `met_${id}`;
/**
 * Without 'meet' there is no id, even if the tag with the id is still there; that is how the
 * recruited deserter drops out.
 */
const idOf = (a: Actor): string | undefined =>
  a.tags.has('meet') ? Object.keys(everybody).find((id) => a.tags.has(met(id))) : undefined;
const isOver = (a: Actor): boolean => a.tags.has('meet_over');
/** Whom an order has sent for waits until somebody comes. */
const isAwaited = (a: Actor): boolean => a.tags.has('guest') && !isOver(a);

/** What somebody by the road says first. */
export function greeting(g: Game, a: Actor): string | undefined {
  const meeting = everybody[idOf(a) ?? ''];
  if (!meeting) return undefined;
  // Checked before `waits`, so a finished meeting keeps to its last words even if foes turn up
  // again.
  if (isOver(a)) return meeting.after;
  if (meeting.waits?.(g)) return meeting.cry;
  return typeof meeting.hello === 'string' ? meeting.hello : meeting.hello(g);
}

/**
 * Gives an empty list for anyone without a meeting, for one that is over and for one who still has
 * to wait. Otherwise each answer is wrapped so that choosing it also keeps the books.
 */
export function answersOf(g: Game, a: Actor): readonly Asking[] {
  const id = idOf(a);
  const meeting = everybody[id ?? ''];
  if (!id || !meeting || isOver(a) || meeting.waits?.(g)) return [];
  return meeting.asks(g, a).map(({ ask, reply, act, stays }) => ({
    ask,
    reply,
    // The answer's own effect comes first, then the tag. One that stays returns before the stats,
    // so only a closing answer counts the meeting and bars it from `begin`. Whoever walks away
    // without deciding may meet the same person again later.
    act: () => {
      act?.();
      a.tags.add(stays ? 'meet_asked' : 'meet_over');
      if (stays) return;
      g.stats[met(id)] = 1;
      g.stats.meetings = (g.stats.meetings ?? 0) + 1;
    },
  }));
}

/** A lonely piece of road, so far ahead that nobody sees who sits down there. */
function placeAhead(g: Game): Spot | undefined {
  // Goes through the roads in order and takes the first point that fits. The ends are left out, so
  // that a next point always exists to give the road's direction.
  const { player, world } = g;
  for (const { dense } of Object.values(world.roadPaths))
    for (let at = 1; at < dense.length - 1; at++) {
      const [x, z] = dense[at]!;
      const away = distance(player, { x, z });
      // Between 72 and 92 away and within 0.6 radians, about 34 degrees, to either side of where
      // the player looks. This is well short of the 170 at which `stepMeetings` would remove the
      // person again.
      if (away < 72 || away > 92 || Math.abs(turnBetween(player.yaw, turnTo(player, { x, z }))) > 0.6) continue;
      // More than 24 beyond the edge of every place and more than 28 from every living actor; the
      // dead don't disturb.
      const isLonely =
        Object.values(world.places).every((place) => distance(place, { x, z }) > place.r + 24) &&
        g.actors.every((a) => a.dead || distance(a, { x, z }) > 28);
      if (!isLonely) continue;
      const [nx, nz] = dense[at + 1]!;
      // Two points in the same spot would give 0; the 1 avoids dividing by it.
      const long = Math.hypot(nx - x, nz - z) || 1;
      // Steps 3.4 sideways from the road, at right angles to its direction. For a road running
      // toward larger x, that is 3.4 toward smaller z.
      const [px, pz] = openNear(world, x + ((nz - z) / long) * 3.4, z - ((nx - x) / long) * 3.4, 3);
      // Turns him to face the road. In the same example the arguments are 0 and -3.4, which gives
      // half a turn, toward larger z.
      return { x: px, z: pz, yaw: Math.atan2(x - px, pz - z) };
    }
  return undefined;
}

/** Whoever sets out for the first time has something to fight for, and then something to decide. */
const first: readonly string[] = ['rescue', 'toll'];

function begin(g: Game): void {
  const { player } = g;
  // Only a living player on the move and within 9 of a road meets anybody. Giving up here or below
  // sets no new time, so the next step simply tries again.
  if (player.dead || player.anim.speed < 2 || g.world.roadDist(player.x, player.z).d > 9) return;
  const open = Object.entries(MEETINGS).filter(([id, { when }]) => !g.stats[met(id)] && (!when || when(g)));
  // The search along the roads is skipped when no meeting is left to place.
  const at = open.length ? placeAhead(g) : undefined;
  if (!at) return;
  const early = first.find((one) => open.some(([id]) => id === one));
  // A meeting with a condition comes first, as those in `open` have already passed it. Then come
  // 'rescue' and 'toll' in that order while still open, and after them chance decides.
  const [id, meeting] = open.find(([, { when }]) => when) ?? open.find(([one]) => one === early) ?? g.R.pick(open);
  const { kind, name, title } = meeting;
  const a = spawn(g, typeof kind === 'string' ? kind : kind(g), at.x, at.z, {
    tags: ['meet', met(id)],
    name,
    title,
    yaw: at.yaw!,
    ai: { mode: 'post', post: { ...at } },
  });
  a.fac = 'folk'; // Whatever he wears, today he is nobody's enemy.
  meeting.start?.(g, a);
  // The next one may begin 90 to 160 later, counted from this start and not from the end of the
  // talk.
  g.stats.nextMeeting = g.time + 90 + g.R() * 70;
}

/** On long ways one meets somebody, at most every other minute. */
export function stepMeetings(g: Game): void {
  // Runs on one tick in twenty, which is enough for distances and cries and saves the searches on
  // the others.
  if (g.tick % 20 !== 0) return;
  // A separate list, so removing actors below does not upset the loop. The dead are kept in it, so
  // they too are cleared away only by distance.
  const people = g.actors.filter((a) => a.tags.has('meet') || a.tags.has('meet_mate') || a.tags.has('meet_foe'));
  for (const a of people) {
    const away = distance(a, g.player);
    // Past 170 a person goes, whether or not the talk was finished, except a guest who is still
    // awaited.
    if (away > 170 && !isAwaited(a)) remove(g, a);
    else if (a.tags.has('meet') && !a.dead && !isOver(a) && away < 24 && !a.cry && a.nextCry < 80) {
      // Calls only if no cry is running. Setting 99 against the limit of 80 keeps him from calling
      // again on the very next step.
      a.cry = { text: everybody[idOf(a)!]!.cry, t: 4.5 };
      a.nextCry = 99;
      g.emit('sfx', { s: a.look.isWoman ? 'voice_w' : 'voice_m', x: a.x, z: a.z });
    }
  }
  // Looks at the list from before the removals, so someone cleared in this step still delays the
  // next meeting by one step. An empty list passes. Until a time has been set, nothing begins
  // before 500.
  if (people.every(isAwaited) && g.time > (g.stats.nextMeeting ?? 500)) begin(g);
}
