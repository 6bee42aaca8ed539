/*
 * Stages the souvenir shop on the Moon and the small theft that gets a display case out of it.
 * takeCase puts the case in the inventory and empties the stand, the door's exit hands anyone
 * carrying it to alarm, which puts it back, and casePlimb moves it into the partner, after which
 * the same exit lets the pair through. The flags caseTaken and caseInPlimb carry that progress,
 * and the Moon room picks up the second one. Scripts are generators that yield what the stage must
 * wait for, so the place of a flag change among the yields decides when the room changes.
 */
import type { Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { showDorrin } from '../badge.ts';
import { chatter } from '../chatter.ts';
import { greenmered, husk } from '../facts.ts';
import { gift, giftSet, giftSprites } from '../view/gift.ts';
import { stretch } from '../waking.ts';

/** It beeps for thieves. */
export function* alarm(g: Game): Script {
  // A moment on the game clock, not a countdown: an alarm raised at time 40 stores 43. The script
  // sets it back to 0 after the case is returned, so a scene that runs shorter than three seconds
  // leaves no end time in the future.
  g.visit.alarmT = g.time + 3;
  g.sfx('alarm');
  // The animation is requested before the shout and its handle is yielded after it, so panic and
  // speech overlap. The walk back starts only when both have finished. The pointing and sighing
  // below work the same way.
  const panic = g.anim('dorrin', 'panic', 1.6);
  yield g.say('dorrin', 'ЭКСПОНАТ! ВЕРНИТЕ ЭКСПОНАТ! Он у меня один, и тот последний!');
  yield panic;
  yield g.walkTo('drovik', 171, 156);
  g.face('drovik', 'n');
  // Item and flag go back together, because the door tests the inventory while the stand tests
  // caseTaken. With only the item dropped, the stand would still count as empty and the case could
  // not be taken again.
  g.drop('case');
  g.flags.caseTaken = false;
  g.visit.alarmT = 0;
  yield g.say('drovik', 'Рамка пищит на весь кратер. Вернулся ни с чем. Зато с разминкой.');
  // The hint for casePlimb: what the partner carries does not set off the frame. It comes after
  // the first alarm and is not repeated on later ones.
  if (g.first('alarmHint')) yield g.say('plimb', 'А на меня рамки не пищат! Они меня любят! Я для них слишком важный!');
}

/**
 * Takes the glass together with what is inside, since the case cannot be opened here. caseTaken
 * records that the stand is empty, not who holds the case: casePlimb leaves it set, while alarm
 * clears it and makes a second theft possible.
 */
function* takeCase(g: Game): Script {
  if (g.flags.caseTaken) {
    yield g.say('drovik', 'Подставка пустая. На ней квадрат без пыли. Самое чистое место на Луне.');
    return;
  }
  yield reach(g);
  g.flags.caseTaken = true;
  g.give('case');
  g.sfx('pickup');
  yield g.say('drovik', 'Не открывается. Беру целиком, с воздухом.');
  const point = g.anim('dorrin', 'point', 1.4);
  yield g.say('dorrin', 'Трогать экспонат запрещено! …А, трогайте. Через рамку всё равно не пройдёт.');
  yield point;
}

/** The safest place on the Moon. */
export function* casePlimb(g: Game): Script {
  // The refusal comes before any change of state, so outside the shop the case simply stays where
  // it was.
  if (g.roomId !== 'shop') {
    yield g.say('plimb', 'Нет! Я её один раз уже глотал! У неё углы! Четыре! Или восемь, я сбился!');
    return;
  }
  yield* lines`
    drovik: Плимб, подержи экспонат. Внутри.
    plimb: Именем президента! Бывшего! Кон-фис-ку-ам!
  `(g);
  g.sfx('eat');
  // The case leaves the inventory and enters the partner with no yield in between, so no wait
  // falls while it is in neither place. From here g.has('case') is false, and that is the test
  // that decides about the alarm at the door.
  g.drop('case');
  g.flags.caseInPlimb = true;
  // A yielded number is a pause in the same units as g.time.
  yield 0.5;
  yield g.say('plimb', 'Я чувствую все углы! Они со мной здороваются!');
  const sigh = g.anim('dorrin', 'sigh', 1.4);
  yield g.say('dorrin', 'Тут только что был экспонат… Нет. Показалось. Мне многое кажется, я давно один.');
  yield sigh;
}

/**
 * The spread of the set comes first, so a field written below it would win over one of the same
 * name from giftSet. Texts that depend on progress are functions of the game, and so they can
 * answer from the current flags instead of those at load time.
 */
export const giftRoom: Room = {
  ...giftSet(() => ({})),
  name: 'Лунные сувениры',
  music: 'shop',
  setup(g) {
    g.place('dorrin', 'shop', 256, 148, 's');
    // Clears a pose dorrin may still hold from an earlier scene, such as an animation that was
    // under way when the room was last used.
    Object.assign(g.actor('dorrin'), { visible: true, act: '', keepAct: false });
    // Merged into the visit record instead of replacing it, so other fields kept there survive.
    // fireT belongs to the lander's engine in the Moon room, and it starts from zero here too.
    Object.assign(g.visit, { fireT: 0, alarmT: 0 });
  },
  // The boiled state comes first and skips the greetings. The other two form one chain: somebody
  // who first comes in when greenmered already holds hears the welcome, and the second speech
  // waits for the next visit. The predicate stands before g.first, so an early visit does not use
  // that speech up.
  *enter(g): Script {
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    if (g.first('gift'))
      yield* lines`
        dorrin: Посетители! Живые! Подождите, я включу приветствие. Здравствуйте!
        plimb: Дядя Доррин! Вы же ждали сына у бассейна с шариками!
        dorrin: Дождался. Теперь он ждёт меня. Мы меняемся. Берите открытку, на ней вы. Ещё не похожи.
      `(g);
    else if (greenmered(g) && g.first('giftBeam'))
      yield* lines`
        dorrin: Земля перестала торговаться. Платит и благодарит. Я уже три раза вернул сдачу, не берут. Мне страшно.
      `(g);
  },
  ambient: chatter,
  sprites: giftSprites,
  actors: {
    dorrin: {
      name: 'Доррин',
      walk: [216, 172],
      look: [
        'Доррин. Куртка шестилетнего, улыбка пятидесятилетнего. Ждёт покупателя, как раньше сына: с бутербродом.',
        'Единственный на Луне, кто не медитирует. Некогда: вдруг кто зайдёт.',
      ],
      use: 'dorrin: Осторожно, я хрупкий. Как товар. Разбили меня, платите мне.',
      talk: (g: Game) => g.talkTo('dorrin'),
      items: {
        uni: showDorrin,
        bill: 'dorrin: Обратно не принимаю. У меня их полный шкаф, я шкафом беден.',
        case: 'dorrin: Красиво стоит у вас в руках. Только до рамки.',
        gun: 'dorrin: Ограбление? Присаживайтесь. Чаю?',
        remote: 'dorrin: Не нажимайте рядом с модулем! …А впрочем. Тридцать лет жду, пока он кого-нибудь удивит.',
        spoon: 'dorrin: Где-то я такой видел. За стеклом. Кажется, давно. Кажется, мой.',
        cheese: 'dorrin: Это не с Луны. Луна, к сожалению, не сыр. Мне пришлось переписать вывеску.',
        glove: 'dorrin: Меня бить не надо. Меня уже подождали.',
        // Decided when the partner is used on dorrin. The name before the colon picks the speaker,
        // so a husk gets a remark from dorrin, while a lively plimb speaks for himself.
        plimb: (g: Game) =>
          husk(g)
            ? 'dorrin: Ваш кролик светится. Это бесплатно?'
            : 'plimb: А куртка вам мала! А вы ей велики! Вы подходите!',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...gift.door,
      name: 'Дверь с рамкой',
      look: ({ flags }: Game) =>
        flags.caseInPlimb
          ? 'Рамка косится на Плимба. Отводит глаза. Президент всё-таки.'
          : [
              'Рамка на двери. Пищит на чужое. На моё пищать нечему.',
              '«Воров досматриваем. Президентов, глав и королей нет: этикет».',
            ],
      talk: 'Пип? …Молчит. Доверяет.',
      // Carrying the case ends in alarm and an early return, with no change of room. With the case
      // inside the partner the inventory test fails, the frame gets its one comment, and the walk
      // outside goes ahead.
      *exit(g: Game): Script {
        if (g.has('case')) {
          yield* alarm(g);
          return;
        }
        // The flag is tested before g.first, so leaving empty-handed earlier does not spend the
        // line.
        if (g.flags.caseInPlimb && g.first('frameOk'))
          yield g.say('drovik', 'Рамка молчит. Президентов не обыскивают. Даже бывших. Даже с углами.');
        g.sfx('door');
        yield* g.goRoom('moon', { x: 369, y: 154, dir: 's' });
      },
      items: { hanger: 'Рамка железная, проволока железная. Поговорили о своём.' },
    },
    {
      id: 'stand',
      ...gift.stand,
      // Computed from the flag, so the label goes back to the full display case after alarm has
      // returned it.
      name: ({ flags }) => (flags.caseTaken ? 'Пустая подставка' : 'Витрина с талисманом'),
      look: ({ flags }: Game) =>
        flags.caseTaken
          ? 'Подставка. «Экспонат на реставрации». Это Доррин сам себя успокоил.'
          : [
              '«Ложкоталисман. Гнёт ложки на любом расстоянии. Стекло небьющееся, проверяли ложкой».',
              'Стекло, талисман, отпечаток носа. Нос Доррина.',
            ],
      use: takeCase,
      talk: 'Потерпи. Мы тебя отсюда вынесем. Кто-нибудь из нас.',
      items: {
        gun: 'Пуля отскочила, извинилась и ушла в открытки.',
        glove: 'Стекло небьющееся. Перчатка согласилась.',
        hanger: 'Проволока в замок. Замка нет. Витрину запаяли вместе с надеждой.',
        remote: 'Приёмника в витрине нет. Жаль. Была бы самая быстрая кража.',
      },
    },
    {
      id: 'magnets',
      ...gift.magnets,
      name: 'Магниты на холодильник',
      look: 'Магниты. «Я был на Луне». «Я не был, но магнит есть». Холодильник в комплект не входит. Никогда не входит.',
      // The magnet is a flag and not an inventory item, so it cannot be used on things. The empty
      // fridge spot in the office reads the same flag and changes its description.
      *use(g: Game): Script {
        if (g.flags.magnet)
          yield g.say('drovik', 'Один магнит уже в кармане. Второй без холодильника это система, а не надежда.');
        else {
          yield reach(g);
          g.flags.magnet = true;
          g.sfx('pickup');
          yield* lines`
            dorrin: Хороший выбор! У вас дома большой холодильник?
            drovik: Пока только магнит.
          `(g);
        }
      },
      talk: 'Однажды я вас на что-нибудь повешу.',
    },
    {
      id: 'postcards',
      ...gift.postcards,
      name: 'Открытки',
      look: [
        '«Привет с Луны». Вид: Луна. Вид с обратной стороны: темно, зато подписано.',
        'Открытка с гуру. Если потереть, пахнет мылом.',
      ],
      use: 'plimb: Я написал маме! У меня нет мамы! Я написал твоей!',
      talk: 'Жаль, что вас здесь нет. А вы, кстати, где?',
    },
    {
      id: 'rocks',
      ...gift.rocks,
      name: 'Лунные камни',
      look: '«Лунный камень. Подлинный». Снаружи таких же до горизонта. Но те без ценника, а значит, ненастоящие.',
      use: 'Поменял камень из корзины на камень из кармана. Теперь у каждого есть тайна.',
      talk: 'plimb: Этот говорит, что он с Земли! Он отстал от группы!',
    },
    {
      id: 'counter',
      ...gift.counter,
      name: 'Прилавок',
      look: 'На прилавке бутерброд в плёнке и табличка «Перерыв: как только кто-нибудь придёт».',
      use: 'dorrin: Бутерброд не продаётся. Он ждёт вместе со мной.',
      talk: 'Хозяин! …Он и так смотрит на меня не моргая.',
    },
    {
      id: 'radio',
      ...gift.radio,
      name: 'Приёмник',
      look: (g: Game) =>
        greenmered(g)
          ? 'Приёмник. На всех волнах дышат.'
          : 'Приёмник ловит Землю. Там погода. Тут её нет, и слушать особенно приятно.',
      // Tests the same predicate as the description above, so what is seen and what is heard
      // change together.
      use: (g: Game) =>
        greenmered(g)
          ? 'guide: …вы лежите на облаке. Облако сдаётся посуточно…'
          : 'Покрутил. «…и о спорте. Все проиграли и довольны».',
      talk: 'Мы вас тоже слушаем.',
      items: { hanger: 'Вторая антенна? Он и с первой наслушался.' },
    },
    {
      id: 'spork',
      ...gift.spork,
      name: 'Вилколожка',
      look: '«Вилколожка первого космонавта. Он не смог выбрать». Ни вилка, ни ложка, и не страдает.',
      use: 'dorrin: Не трогайте! Она ранимая! Её всю жизнь спрашивали, кто она!',
      talk: 'Ты и то и другое. Знаю одного такого кролика.',
      items: { spoon: 'Талисман подумал. Согнулась наполовину. Честная вещь.' },
    },
    {
      id: 'leaf',
      ...gift.leaf,
      name: 'Кленовый лист',
      look: 'Под стеклом кленовый лист. «Сувенир с Земли. Для тех, кто тут давно». Самое дорогое в лавке, и цены нет.',
      use: 'dorrin: Это сын прислал. В конверте был ещё ветер. Ветер кончился.',
      talk: 'Красный. Упрямый. Упал и не успокоился.',
    },
    {
      id: 'goggles',
      ...gift.goggles,
      name: 'Очки с прошлого раза',
      look: 'Виртуальные очки. «Видели Интернет простуженным». На стекле капля варенья.',
      use: 'Надел. Всё то же, но просит пароль. Снял.',
      talk: 'Будь здоров. Это ему, если он ещё там.',
    },
    {
      id: 'helmet',
      ...gift.helmet,
      name: 'Шлем',
      look: 'Космический шлем. «Без него нельзя». Висит тут. Мы без него. Не думать об этом.',
      use: 'Примерил. В шлеме слышно море. Повесил.',
      talk: 'Есть кто? …Дыхание. Моё.',
    },
  ],
};
