/*
 * Describes a bar where three policemen stand in glass tubes, together with the scenery that can
 * be looked at, used and talked to. Setup puts the actors in place from the saved state, and then
 * the enter script may play their greeting. The tubes share one value, bugOn, which holds the id
 * of the tube with the bug in it; poses, descriptions and the use action all follow from it.
 * Planting and taking the bug are handed to the settings module, which is told the tube's id. Two
 * of the policemen come from one builder, while the third is written out because his button has an
 * action of its own.
 */
import type { Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { plantBug, pressVessin, takeBug } from '../settings.ts';
import { bar, barSet } from '../view/bar.ts';
import { online } from '../world.ts';

/** Each stands in his tube, and is turned from outside. */
const tubes = { tessick: [104, 152], brommet: [164, 150], vessin: [224, 152] } as const;

/**
 * Builds the record for a policeman whose tube can be opened for the bug. The walking point is
 * worked out from the tube: Tessick gives 104 + 32 = 136 and Brommet 164 - 32 = 132, so for both
 * the hero stands in the gap between their tubes. A further id would get the -32 side unless the
 * condition is extended.
 */
const cop = (id: keyof typeof tubes, name: string, look: readonly string[], talk: Room['hot'][number]['talk']) => ({
  name,
  walk: [tubes[id][0] + (id === 'tessick' ? 32 : -32), 172] as const,
  // A function, so that bugOn is read at the moment of looking and not when the room record is
  // built.
  look: ({ f }: Game) => (f.bugOn === id ? 'Сидит на дне колбы и искрит. Внутри него кто-то командует.' : look),
  *use(g: Game): Script {
    // Since bugOn holds a single id, at most one tube takes this branch; the others answer with
    // the refusal below.
    if (g.f.bugOn === id) yield* takeBug(g, id);
    else {
      yield reach(g, 0.4);
      // The template gives a function that waits for the game. Here it is called with g and run to
      // its end by yield*, whereas the talk entries hand the same kind of function over uncalled.
      yield* lines`
        drovik: Стекло. Снизу щель. Человек не пролезет. Офицер пролез бы.
        roachvoice: Я всё слышу, сэр!
      `(g);
    }
  },
  talk,
  items: {
    // The arrow keeps this tube's id, as plantBug needs to know which one was chosen.
    roach: (g: Game) => plantBug(g, id),
    gun: 'Стреляю в полицию только взглядом.',
    plimb: 'plimb: Здравствуйте! Вы как рыбка! Я маленькая рыбка снаружи!',
  },
});

/**
 * The set is spread first, so the fields written below win over any of the same name in it.
 */
export const barRoom: Room = {
  ...barSet,
  name: 'Бар «Наискосок»',
  music: 'bar105',
  setup(g) {
    for (const [id, [x, y]] of Object.entries(tubes)) {
      // Worked out again at each setup, so a policeman who has the bug is shown sunk on return as
      // well.
      const isSunk = g.f.bugOn === id;
      g.place(id, 'skewbar', x, y, 's');
      // Both fields are written in either case, which also clears an old pose. With bugOn at
      // 'brommet', he gets 'sunk' and true, while the other two get an empty act and false.
      Object.assign(g.actor(id), { visible: true, v: 'vr', act: isSunk ? 'sunk' : '', keepAct: isSunk });
    }
  },
  *enter(g: Game): Script {
    // The key guards the whole greeting: when g.first refuses it, the script ends before a word is
    // spoken.
    if (!g.first('skewbar')) return;
    yield* online`
      plimb: Полиция в банках! Как огурчики!
      tessick: Гражданин, не в банках, а на посту! Мы теперь настройки!
      drovik: Чего?
      internet: Моего мира! Тяжесть, рост и окошки. Я взял их на работу. Они единственные прочли инструкцию.
      tessick: Пенсия, форма, бульканье! Прошу руками не крутить! Изнутри тоже!
    `(g);
  },
  actors: {
    tessick: cop(
      'tessick',
      'Тессик, тяжесть',
      [
        'Сержант Тессик. «Настройка: ГРАВИТАЦИЯ». Раньше он давил авторитетом.',
        'Под стеклом щель для монет. Он привык.',
      ],
      [
        lines`
          drovik: Как служба?
          tessick: Держу всё на земле! Граждан, дома, настроение!
          drovik: А если отпустить?
          tessick: Тогда граждане будут прыгать! Выше вывесок! Непорядок!
        `,
        'tessick: Следующая! Какая следующая, тут никого! Ну хоть вы следующий!',
      ],
    ),
    brommet: cop(
      'brommet',
      'Бромет, рост',
      [
        'Офицер Бромет. «Настройка: РОСТ». Принимает жалобы на рост и не передаёт.',
        'Один рычаг, два положения. Второе, говорят, сломано.',
      ],
      [
        lines`
          brommet: Ваш рост очень важен для нас. Оставайтесь таким же.
          drovik: А меньше можно?
          brommet: Можно. Нажмите внутри меня звёздочку. Руками нельзя.
        `,
        'brommet: Вы второй в очереди. Первый был совсем маленький, мы его потеряли.',
      ],
    ),
    vessin: {
      name: 'Вессин, окошки',
      walk: [196, 172],
      // The text follows popOff, the same flag that picks the quiet music of the net.
      look: ({ f }: Game) =>
        f.popOff
          ? 'Вессин. Лампочка погашена. Окна не всплывают. Блаженство с одной кнопкой.'
          : 'Вессин. «Настройка: ВСПЛЫВАЮЩИЕ ОКНА». Одна кнопка снаружи. Для лап.',
      use: pressVessin,
      talk: [
        'vessin: Пип.',
        'plimb: Он говорит, что окошки открывает не со зла! Его попросили!',
        'vessin: Пи-и-ип. (Он сказал всё, что думает о рекламе.)',
      ],
      items: { roach: (g: Game) => plantBug(g, 'vessin'), '*': 'vessin: Пип? (Кнопка принимает только лапы.)' },
    },
  },
  hot: [
    {
      id: 'door',
      ...bar.door,
      name: 'В переулок',
      look: 'Дверь висит под углом. Выходишь прямо, а кажется, что выпил.',
      talk: 'Мы ещё зайдём. Наискосок.',
      exit: { room: 'street', x: 690, y: 150, dir: 's' },
    },
    {
      id: 'screen',
      ...bar.screen,
      name: 'Экран над стойкой',
      look: ({ f }: Game) =>
        f.infected
          ? 'Раньше тут показывали спорт. Теперь Интернет с градусником. Болеют все.'
          : 'Раньше тут показывали спорт. Теперь Интернет. Счёт: он один.',
      use: 'Пульт прибит к стойке. Каналов сто, и на всех один и тот же.',
      talk: online`
        drovik: Зачем вам полиция в стекле?
        internet: Так они никуда не уйдут. То есть… им так удобно! Правда? Правда же?
        vessin: Пип.
      `,
    },
    {
      id: 'counter',
      ...bar.counter,
      name: 'Стойка',
      look: ['Стакан едет по стойке сам. Это не призрак, это уклон.', 'На стойке счёт за один «пип».'],
      use: 'Положил локоть. Локоть уехал к выходу. Намёк.',
      talk: 'Как обычно. «Никого нет, налейте себе взгляд».',
    },
    {
      id: 'jukebox',
      ...bar.jukebox,
      name: 'Музыкальный автомат',
      look: 'Из песен осталась «Никакой военной комнаты». На второй стороне она же, но отрицают шёпотом.',
      // The order matters to the ear: the hero reaches out, the beep is started without being
      // waited for, and the song is sung over it.
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.sfx('beep');
        yield g.say('plimb', '♪ Никакой! Комна-а-аты! Нет! ♪ Я помню все слова! Их четыре!');
      },
      talk: 'Сыграй тишину. Монету вернул. Честный.',
    },
    {
      id: 'darts',
      ...bar.darts,
      name: 'Дартс',
      look: 'Все дротики в полу. С поправкой на угол это яблочко.',
      use: 'Бросил. Попал в «а». От слова «Наискосок».',
      talk: 'Прости. Целился рядом.',
    },
    {
      id: 'stools',
      ...bar.stools,
      name: 'Табуреты',
      look: 'Ножки разной длины. Кто-то подгонял под уклон, по одной.',
      use: 'Сел. Съехал. Сел обратно. Так тут и проходит вечер.',
      talk: 'plimb: Я посижу! Я горка!',
    },
    {
      id: 'bottles',
      ...bar.bottles,
      name: 'Бутылки',
      look: 'Лимонад, сироп, средство от моли. Последнее почти кончилось.',
      use: 'Понюхал пробку. Моль была права, что ушла.',
      talk: 'Кто из вас помнит пятницу? Звякнула зелёная.',
    },
  ],
};
