/*
 * Describes the net's copy of the office: its backdrop, its moving pictures, its closet and mouse
 * hole, and the answers of its furniture. Two flags tie the parts together. The closet script
 * flips closetOpen, which the backdrop, the drawn folders and the descriptions read; the hole
 * script sets coinHole, which puts out the glint and changes what is said about the hole. The
 * drawing code only reads the flags, while the scripts change them. On entry at most one of two
 * scenes plays, and which one depends on progress made elsewhere.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { netMusic } from '../music.ts';
import { netHead } from '../view/faces.ts';
import { glossy } from '../view/gloss.ts';
import { body, online } from '../world.ts';
import { nibbetPeek } from './office.ts';

/**
 * The state is given as a function of the game, so the backdrop can follow the closet as it opens
 * and shuts. Boolean turns a flag that was never set into false. The cheese is fixed at 'none'
 * whatever the flags say.
 */
const set = glossy(
  officeSet(({ flags }) => ({ closetOpen: Boolean(flags.closetOpen), cheese: 'none' })),
  134,
);

/** In the net a museum is a folder. */
function* useCloset(g: Game): Script {
  yield reach(g, 0.4);
  g.sfx('door');
  // A flag that was never set counts as closed, so the first use opens the closet. From here on
  // the flag means the new state, and all the choices below rely on that.
  g.flags.closetOpen = !g.flags.closetOpen;
  // The flag is tested first, so shutting the closet never asks for the key. Swapping the two
  // tests could use up the discovery scene on a closing.
  if (g.flags.closetOpen && g.first('closet2')) {
    yield* lines`
      plimb: Ой! Тут папка! «Музей, 3 файла»! Вембрика сжали! Он в архиве!
      drovik: Стул, наверное, тоже. Распакуем дома.
    `(g);
    // Without this the first opening would go on to one of the ordinary remarks as well.
    return;
  }
  // The state is part of the key, giving 'closet2.true' for opening and 'closet2.false' for
  // closing, so the two lists are not counted under one name.
  yield* g.exec(
    g.flags.closetOpen
      ? ['Папка открыта. «Вембрик.zip» слегка мычит.', 'Открыл. «Голова.bmp» согласна.']
      : ['Закрыл. «Сохранить изменения в мафии?» Нет.', 'Закрыл. Экспонаты свернулись.'],
    `closet2.${g.flags.closetOpen}`,
  );
}

/** Who is three times smaller fits where somebody else keeps his savings. */
function* intoHole(g: Game): Script {
  // Tested before the hero's size, so once the coin is gone he hears the same answer whether he is
  // small or not.
  if (g.flags.coinHole) {
    yield g.say('drovik', 'Монеты больше нет. Остался отпечаток и маленькая расписка: «Ещё вернусь».');
    return;
  }
  // Any size but small ends in a refusal. The list mixes a plain string with a whole dialogue, and
  // the dialogue is passed uncalled for exec to run.
  if (body(g) !== 'small') {
    yield* g.exec(
      [
        'Внутри что-то блестит. Рука застревает по запястье. Даже в сети у меня настоящие руки.',
        lines`
          drovik: Мне бы стать меньше. Раза в три.
          plimb: Оддрик говорил, что рост тут настраивают! Где-то в баре! Там три колбы!
        `,
      ],
      'hole2.vain',
    );
    return;
  }
  // The walk is yielded so that he is at the hole before he vanishes; the glint is drawn close by,
  // at 211, 122.
  yield g.walkTo('drovik', 206, 138);
  // He stays hidden through the pause of 0.8 and is shown again after the pickup sound. A way out
  // added between the two would leave him invisible.
  g.hero.visible = false;
  g.sfx('whoosh');
  yield 0.8;
  g.sfx('pickup');
  g.hero.visible = true;
  // The flag is set right beside the giving of the coin, with no yield between them, so the script
  // cannot be halted with one done and the other not. It also stops a second coin, because the
  // check at the top then returns early.
  Object.assign(g.flags, { coinHole: true });
  g.give('coin');
  yield* lines`
    drovik: Монета. Пять копеек. В сети всё нарисовано, а эта звенит.
    plimb: Она настоящая! Она просто заблудилась!
  `(g);
}

/**
 * Gives one drawable that holds all the moving parts. The time is copied out of the game here and
 * not inside draw, so the pictures move on only when this function is called again for a new
 * frame.
 */
function things(g: Game): Drawable[] {
  const { flags, time } = g;
  return [
    {
      y: 1,
      draw(frame, camX) {
        // Shifting the pen by -camX lets the rest be drawn in room coordinates, and the parts stay
        // put against the backdrop as the view scrolls.
        const pen = new Pen(frame, -camX, 0);
        // The television here is a mirror: somebody looks out of it.
        pen.part(pen.rect(176, 63, 28, 20), C.night, { b: 1, sh: 0 });
        // The head has a pen of its own because it is scaled to 0.6. Its origin, 190, is the
        // middle of the dark screen (176 + 28 / 2), which is why the head itself is drawn at 0, 0.
        // The frame number runs from 0 to 3: at time 1.3, floor(5.2) is 5, and 5 % 4 gives 1.
        netHead(new Pen(frame, 190 - camX, 75, 0.6), 0, 0, {
          anim: Math.floor(time * 4) % 4,
          isSick: Boolean(flags.infected),
        });
        // Three little windows bob by about a pixel. Adding x to the angle puts each at a
        // different point of the wave, so they don't move in step; rounding keeps them on whole
        // pixels.
        for (const [x, y, name] of [
          [250, 74, C.neonA],
          [268, 70, C.neonB],
          [286, 74, C.yellow],
        ] as const)
          pen.part(pen.rect(x, y + Math.round(Math.sin(time * 2 + x) * 1.5), 12, 10), name, { b: 3 });
        // The coin's glint is dark in one third out of three: at time 0.2 the remainder is 0 and
        // nothing is drawn, at 0.5 it is 1 and the dot shows.
        if (!flags.coinHole && Math.floor(time * 3) % 3) pen.dot(211, 122, 2, 2, C.lamp);
        // What follows belongs to the open closet alone. Anything that must be seen with the
        // closet shut has to be drawn above this line.
        if (!flags.closetOpen) return;
        for (const [at, ramp] of [C.gold, C.neonB, C.neonA].entries()) {
          // Gives tops at 60, 81 and 102. Each folder is 15 high, which leaves a gap of 6 before
          // the next.
          const y = 60 + at * 21;
          pen.part(pen.poly([102, y, 110, y, 112, y + 3, 130, y + 3, 130, y + 15, 102, y + 15]), ramp, { b: 2 });
          pen.dot(106, y + 8, 18, 1, C.white);
        }
      },
    },
  ];
}

/**
 * Built once and kept uncalled; the telephone uses it as its answer to talk.
 */
const useless = lines`
  drovik: Тут всё нарисовано на одном слое.
  plimb: Зато какой чистый слой!
`;

/**
 * As the set is spread first, the name, music, sprites and hot list below take precedence. The
 * music is a function, so the choice between quiet and noisy can follow popOff.
 */
export const office2Room: Room = {
  ...set,
  name: 'Бюро 2.0',
  music: netMusic,
  *enter(g: Game, _from: string): Script {
    // The key is asked for last, so a visit made before both conditions hold does not use it up.
    if (g.flags.quennaFree && g.seen.nibbetBack && g.first('nibbetLets')) {
      yield* nibbetPeek(g, 'office2', [
        'Сдаётся! Трёхкомнатная! Вид на плинтус! Интернет есть, и он разговорчивый!',
        'Первый жилец уже въехал. Это я. Взял с себя залог.',
      ]);
      // Leaves before the 'office2' key is touched, so the first impressions are not spent on this
      // visit and can still be heard on a later one.
      return;
    }
    if (!g.first('office2')) return;
    yield* lines`
      plimb: Дровик… Тут чисто. Тут так чисто, что мне страшно.
      drovik: Здесь никогда никто не жил. Ни крошки, ни долгов.
    `(g);
    // Tested separately because the first impressions may be put off by the scene above, and by
    // then the coin may already have been taken.
    if (!g.flags.coinHole) yield g.say('drovik', 'Только нора пахнет сыром. Видно, его сюда занесли контрабандой.');
  },
  sprites: things,
  hot: [
    {
      id: 'door',
      ...office.door,
      name: 'На улицу 2.0',
      look: '«Открывается улыбкой». Толкнул плечом. Тоже подошло.',
      talk: online`
        drovik: Откройся.
        internet: Волшебное слово?
        drovik: Полиция.
        internet: Ой. Открыто.
      `,
      // A function and not a plain record, because the door must sound as he leaves. The record it
      // returns says where he comes out and which way he faces.
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'street2', x: 300, y: 148, dir: 's' };
      },
      items: {
        coin: 'Заплатить двери? Она берёт улыбками. Дорого.',
        sword2: 'Ударил мечом плашмя. «Ваш звонок очень важен».',
        plimb: 'plimb: Я ей улыбнулся! Она открылась два раза!',
      },
    },
    {
      id: 'lightSwitch',
      ...office.lightSwitch,
      name: 'Ползунок света',
      look: 'Яркость от «уютно» до «ещё уютнее». Темноты в меню нет.',
      use: 'Подвинул. Стало уютнее. Сопротивляюсь.',
      talk: 'А выключить? «Такой команды мы стесняемся».',
      items: {
        slime: 'Слизень сделал свет зелёным. Стало уютно, как в банке с огурцами.',
        plimb: 'plimb: Я подвинул! Стало утро! Я подвинул обратно! Стало вчера!',
      },
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Папка «Шкаф»',
      // Reads the same flag that the use action flips, so the words agree with the folders drawn
      // on the screen.
      look: ({ flags }: Game) =>
        flags.closetOpen
          ? '«Вембрик.zip», «Голова.bmp», «Мишка.обн». Последний формат мне незнаком.'
          : 'Папка. Ручки нет, есть два щелчка.',
      use: useCloset,
      talk: 'closet: М. (Сжато в четыре раза.)',
      items: {
        sword2: 'Меч не помещается в папку. «Имя слишком длинное».',
        coin: 'plimb: Монетка звякнула, и «Вембрик.zip» пошевелился!',
        slime: '«Слизень.тмп». Временный файл. Он обиделся.',
        jam: 'В папку варенье? Потом все файлы слипнутся.',
      },
    },
    {
      id: 'shelf',
      ...office.shelf,
      name: 'Полка достижений',
      look: [
        '«Достижение: вошёл в комнату». «Достижение: посмотрел на полку». Дальше замки.',
        'Фото с отцом на месте. Только он здесь улыбается. Не он.',
      ],
      use: 'Новое достижение: «Потрогал достижение». Положил на место.',
      talk: 'plimb: Ракушка тут говорит «Добро пожаловать»! А моя говорит «ш-ш-ш»!',
      items: {
        sword2: '«Достижение: поставил меч. Убрал меч». Растём.',
        coin: '«Достижение: разбогател». Рано. Но приятно.',
      },
    },
    {
      id: 'tv',
      ...office.tv,
      walk: [154, 148],
      face: 'e',
      name: 'Зеркало',
      look: 'На месте телевизора окошко. Оттуда смотрит Интернет. Помахал. Пришлось.',
      use: 'Выключателя нет. Есть кнопка «позже».',
      // The talk about the mug plays when g.first grants its key; otherwise there is only the
      // short reply. The two are exclusive, so the short reply never follows the long one in the
      // same talk.
      *talk(g: Game): Script {
        if (g.first('mugLost'))
          yield* online`
            internet: Вам у себя нравится? Я вытер пыль. Всю. Даже ту, что была вам дорога.
            drovik: Тут был след от кружки. Восьмидесятого года.
            internet: …Ошибка. Простите. Я поищу в корзине. Спросите меня потом, ладно?
          `(g);
        else yield* online`internet: Я тут! Я всегда тут! Это не жалоба!`(g);
      },
      items: {
        coin: 'Показал монету. Он протёр окошко рукавом с той стороны.',
        plimb: 'plimb: Я подышал на стекло и нарисовал рожицу! Он дорисовал бантик!',
        slime: 'internet: Ой! Это же Клей! Он от меня ушёл в среду!',

        hanky: 'Он за стеклом. Нужно лицом к лицу. Точнее, нос к носу.',
        jam: 'Отсюда не угостишь. Поедем к нему.',
      },
    },
    {
      id: 'vcr',
      ...office.vcr,
      name: 'Часы без времени',
      look: 'Вместо 12:00 написано «Ещё пять минуточек».',
      use: 'Плюс пять минуточек. Так город и пропал.',
      talk: 'Сколько сейчас? «Столько, сколько вам хочется». Уклончивый ответ.',
      items: {
        sword2: 'Разрубил «ещё пять минуточек». Стало две по две с половиной.',
        coin: 'Время за деньги? Пять копеек: пять минуточек. Сходится.',
      },
    },
    {
      id: 'hole',
      ...office.hole,
      name: 'Нора 2.0',
      // With the coin gone there is a single remark. Before that there is a list of two, which
      // hints at the glint without naming the coin.
      look: ({ flags }: Game) =>
        flags.coinHole
          ? 'Пустая нора. «Свободно. Вид на плинтус».'
          : ['В глубине блестит. Пахнет сыром. Двери размером с мою ладонь.', 'Кто-то хранит тут что-то звонкое.'],
      use: intoHole,
      talk: 'Есть кто? Эхо: «Оставьте отзыв».',
      items: {
        sword2: 'Пошарил мечом. Звякнуло и откатилось дальше.',
        cannon: 'Пальнуть? Монета улетит к соседям.',
        plimb: 'plimb: Я просунул ухо! Одно! Там звенит! Второе завидует!',
        coin: 'Вернуть монету? Она только отдышалась.',
        slime: 'Слизень заглянул и стесняется. Не его район.',
      },
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окна',
      look: ['Много окон, одно на другом. За последним закат, и он не кончается.', 'Окно предлагает открыть ещё окно.'],
      use: 'Закрыл одно. Открылось два. Они размножаются от внимания.',
      talk: 'Свежего воздуха. «Воздух устанавливается».',
      items: {
        cannon: 'Окон много, платок один.',
        sword2: 'Закрыл окно мечом. Открылось окно «Вы закрыли окно мечом».',
        slime: 'Слизень размазался по закату. Закату идёт.',
      },
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Телефон 2.0',
      look: 'Без провода, без диска, без кнопок. Одна трубка и надежда.',
      use: online`
        drovik: Алло?
        internet: Алло! Это вы! А это я! Давайте не класть трубку никогда!
        drovik: Положил.
      `,
      talk: useless,
      items: {
        coin: 'Монету в телефон? Впервые за день вижу знакомый порядок вещей. Но щели нет.',
        hanky: 'Чихнул бы в трубку. Трубка нарисована, чих дорогой.',
      },
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Холодильник 2.0',
      look: 'Полон. Всё блестит. Есть нельзя: это заставка.',
      use: 'Откусил яблоко. Хруст был, яблока не было.',
      talk: 'Мой хоть гудит. А ты поёшь.',
      items: {
        jam: 'Настоящее варенье рядом с нарисованным. Нарисованное покраснело.',
        slime: 'Слизень посмотрел на студень. Студень посмотрел на слизня.',
      },
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Рабочий стол',
      look: 'На столе иконки. Скрепка здесь умеет говорить. Не надо её трогать.',
      use: lines`
        clip: Похоже, вы пишете рапорт! Вам помочь?
        drovik: Нет.
        clip: Похоже, вы одиноки! Вам помочь?
        drovik: Уже помогли.
      `,
      talk: 'clip: Похоже, вы разговариваете со столом!',
      items: {
        coin: 'clip: Похоже, вы считаете деньги! Помочь потратить?',
        sword2: 'clip: Похоже, вы вооружены! Уже ухожу!',
        slime: 'clip: Похоже, вы меня испачкали! Помочь извиниться?',
        jam: 'clip: Похоже, вы завтракаете! Вам одному грустно?',
        plimb: 'plimb: Здравствуй! Наша скрепка тебе привет передавала! Она молчала, но тепло!',
      },
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта 2.0',
      look: '«Вы здесь». «Вы тоже здесь». «Все здесь». Стрелки «вы там» нет.',
      use: 'Увеличил. Увидел себя, увеличивающего карту. Перестал.',
      talk: 'Как выйти? «Маршрут не построен. Нам будет вас не хватать».',
      items: {
        sword2: 'Провёл мечом маршрут. «Пересчитываю. Вы уверены?»',
        coin: 'Орёл: налево. Решка: направо. Карта обиделась на конкуренцию.',
      },
    },
    {
      id: 'cactus',
      ...office.cactus,
      name: 'Кактус 2.0',
      look: 'Без колючек. Мягкий. Оскорбление вида.',
      use: 'Погладил. Хуже, чем уколоться.',
      talk: 'plimb: Он мягкий! Дровик, он забыл, кто он!',
      items: {
        sword2: 'Вернул бы ему колючки. Меч широковат.',
        slime: 'Мягкий кактус и мокрый слизень. Первое свидание в этом офисе.',
        jam: 'Мягкий, сладкий. Скоро будет подушка.',
      },
    },
  ],
};
