/*
 * Stages the president's office, with cast, drawings and answers all taken from story flags. While
 * the president nods and Pabbet is in the room, many touches earn a refusal or a trip to the lawn.
 * With Pabbet out, the glove brings the puppet down, which leaves a head to take and brings Harnic
 * to the steel door. The election then clears the president away and opens the ribbon and the
 * calendar. Setup rebuilds positions from the flags that the scenes set, so both have to agree on
 * where people end up.
 */
import { presHead } from '../../kit/cast/heads.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import type { Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { giveRibbon } from '../agent.ts';
import { openBudget, openCalendar, todayOf } from '../government.ts';
import { oval, ovalSet } from '../view/oval.ts';

/** The president still nods, and somebody makes him. */
export const puppetUp = ({ flags }: Pick<Game, 'flags'>): boolean => !flags.puppetDown;
/** And that somebody sees what one does. */
const isWatched = (g: Game) => puppetUp(g) && !g.flags.pabbetOut;

/** Politely, but by the collar. */
export function* thrownOut(g: Game, line: string): Script {
  yield g.say('pabbet', line);
  g.sfx('whoosh');
  // The landing point is the one the lawn door's exit returns. Move one without the other and
  // being thrown out would end in a different place from walking out.
  yield* g.goRoom('lawn', { x: 330, y: 158, dir: 's' });
}

/** What cures hypnosis cures everything that nods. */
function* cure(g: Game): Script {
  // A puppet already down has to be caught first: puppetDown makes isWatched false as well, so the
  // scene below would play a second time.
  if (!puppetUp(g)) {
    yield g.say('drovik', 'Он уже вылечен. Ниже шеи.');
    return;
  }
  // The puppet is known to be up here, so this comes down to whether Pabbet is out. The return
  // keeps the cure from starting after the party has left for the lawn. Using the glove on Pabbet
  // runs this same script and ends here while he is present.
  if (isWatched(g)) {
    yield* thrownOut(g, 'Перчатка? При президенте? Сын мой, у нас руки распускаю только я. И только ему.');
    return;
  }
  const plimb = g.actor('plimb');
  // Plimb stays marked as scripted for the length of the punch. The mark comes off together with
  // the pose after the drop, so an early return added in between would leave him marked.
  plimb.scripted = true;
  yield* lines`
    drovik: Плимб. Пациент готов.
    plimb: Господин президент, это для здоровья! Будет чуть-чуть государственный переворот!
    pres: Я согласен!
  `(g);
  yield g.walkTo('plimb', 182, 176, { speed: 1.8 });
  plimb.act = 'reach';
  g.sfx('punch');
  Object.assign(g.fx, { flash: 0.5, shake: 0.8 });
  // Set before dressPresident, which reads it to choose the 'headless' variant; in the other order
  // the body would keep its head. The same flag lets the loose head on the desk be drawn and
  // clicked while headTaken is unset.
  g.flags.puppetDown = true;
  dressPresident(g);
  yield 0.4;
  g.sfx('boing');
  yield 0.4;
  g.sfx('drop');
  Object.assign(plimb, { act: '', scripted: false });
  yield* lines`
    plimb: Ой! Он… открылся!
    drovik: Внутри дуб. Пружина. И квитанция на нитки.
    plimb: Я сломал президента?
    drovik: Ты его разгадал. Он был кукла, а за нитки дёргала мафия.
  `(g);
  g.sfx('door');
  // Setup puts Harnic here when puppetDown is already set, but the flag has just changed in the
  // middle of a visit. Without this he would be missing until setup ran again.
  g.place('harnic', 'oval', 40, 150, 'e');
  Object.assign(g.actor('harnic'), { act: '', keepAct: false, visible: true, scripted: true });
  yield g.walkTo('harnic', 120, 176, { free: true, speed: 1.6 });
  yield* lines`
    harnic: Мне так и не ответили! А я ждал! Что тут… Господин президент, вы стали ниже.
    drovik: Он задумался.
    harnic: Тогда я на пост. У меня есть запасная дверь.
  `(g);
  // He walks to y 170 and is then set at y 150, facing south. That is the spot setup uses while
  // harnicGone is unset, so a later visit finds him where this scene left him.
  yield g.walkTo('harnic', 446, 170, { free: true, speed: 1.6 });
  g.place('harnic', 'oval', 446, 150, 's');
  g.actor('harnic').scripted = false;
  yield g.say('drovik', 'Голова на столе. Глава государства, если по-казённому. Без неё это уже не государство.');
}

/**
 * Called from the president's body and from the head's own hot spot, and both let it run with
 * puppetDown set and headTaken unset. The script checks neither flag itself, so a new caller has
 * to.
 */
export function* takeHead(g: Game): Script {
  yield g.anim('drovik', 'reach', 0.5);
  // From here the head is no longer drawn, its hot spot fails its test, and using the body gives
  // the handshake instead.
  g.flags.headTaken = true;
  g.give('head');
  g.sfx('pickup');
  yield* lines`
    drovik: Изымаю главу государства. Лёгкая.
    plimb: Спрячем её! У нас в шкафу как раз есть место для приличных людей!
  `(g);
  // Holds the view while Harnic speaks. The null below lets go of it; without that the lock would
  // outlast the joke.
  g.camLock = 286;
  yield 0.8;
  yield* lines`harnic: Никто не видел голову? На уровне глаз? Нет? Ищу дальше.`(g);
  g.camLock = null;
}

/**
 * The test for a ribbon already taken has to come first. The taking happens after the election, so
 * the election test alone would let it happen twice.
 */
function* takeRibbon(g: Game): Script {
  if (g.flags.ribbonTaken) {
    yield g.say('drovik', 'Под стеклом осталась подушечка. Её награждать не за что.');
    return;
  }
  if (!g.flags.elected) {
    if (isWatched(g))
      yield g.say('pabbet', 'Орден на место, сын мой. Он для тех, кто ничего не делал. А вы уже трогаете.');
    else yield g.say('drovik', 'Награды раздаёт президент. А у него сейчас руки отдельно.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.5);
  // The room passes the opposite of this flag to ovalSet as its ribbon value, so the set and the
  // look text change along with the inventory.
  g.flags.ribbonTaken = true;
  g.give('ribbon');
  g.sfx('pickup');
  yield* lines`
    plimb: Бери! Я разрешил! Я всё разрешил, у меня бумажка!
    drovik: Орденская лента. «Почётному секретарю». Найдём такого, кто давно стоит без награды.
  `(g);
}

/**
 * After the election the calendar opens. Before it, the refusal goes to whoever is there: Pabbet
 * while he watches, Harnic once the puppet is down. What remains is the puppet up with Pabbet out,
 * where setup places neither agent, so Drovik says it himself.
 */
function* useCalendar(g: Game): Script {
  if (g.flags.elected) {
    yield g.anim('drovik', 'reach', 0.3);
    yield* openCalendar(g);
  } else if (isWatched(g)) yield g.say('pabbet', 'Не листайте. Четверг я уже продал.');
  else if (g.flags.puppetDown) yield g.say('harnic', 'Дату назначает президент. Сейчас даты нет. Я её придерживаю.');
  else yield g.say('drovik', 'Какой сегодня день, решает президент. Пусть решит кто-нибудь с головой.');
}

/**
 * Serves as both use and exit of the steel door. The obstacles go in order: the puppet, then
 * Harnic, then the missing war. With puppetDown and harnicGone set but war unset, the answer is
 * the line about the alarm level; with war set too, the gate sounds and the war room opens.
 */
function* warDoor(g: Game): Script {
  if (puppetUp(g)) {
    if (g.flags.pabbetOut) yield g.say('drovik', 'Заперто. В мирное время туда не ходят. Это бы стоило записать.');
    else yield* thrownOut(g, 'Туда нельзя. Там ничего. Очень дорогое ничего. Проводить? Провожу.');
  } else if (!g.flags.harnicGone) {
    // The puppet is down in this branch, and setup and cure both put Harnic in the room in that
    // case, so he is there to speak.
    yield g.say('harnic', 'Стоп.');
    yield g.talkTo('harnic2');
  } else if (!g.flags.war)
    yield g.say('drovik', 'Заперто. На табло уровень тревоги: «зевота». Откроется, если кто-нибудь на нас обидится.');
  else {
    g.sfx('gate');
    yield* g.goRoom('warroom', { x: 52, y: 150, dir: 'e' });
  }
}

/**
 * Works from the flags alone, so it can be run again at will: setup calls it, and cure calls it in
 * the middle of a visit.
 */
function dressPresident(g: Game): void {
  const { flags } = g;
  // The election removes him, not the loss of his head. The body stays behind so that the head can
  // still be taken through it.
  const isHere = !flags.elected;
  g.place('pres', isHere ? 'oval' : 'nowhere', 212, 152, 's');
  Object.assign(g.actor('pres'), { visible: true, v: flags.puppetDown ? 'headless' : '' });
}

/**
 * The set is spread first, so a key written below it wins over the same key from the set. The
 * callback takes the game, not ready values, so the day and the ribbon are worked out when the set
 * calls it.
 */
export const ovalRoom: Room = {
  ...ovalSet((g) => ({ today: todayOf(g), ribbon: !g.flags.ribbonTaken })),
  name: 'Овальный кабинет',
  music: 'oval',
  setup(g) {
    const { flags } = g;
    dressPresident(g);
    // The same test as isWatched, kept in a variable because Zenock's place depends on it too.
    const isIn = puppetUp(g) && !flags.pabbetOut;
    // When Pabbet is not due here he is sent away only if he is still listed in the oval. An
    // unconditional move would pull him out of whatever other room he had been put in.
    if (isIn) {
      g.place('pabbet', 'oval', 298, 158, 'w');
      Object.assign(g.actor('pabbet'), {
        visible: true,
        scripted: false,
        act: 'point',
        keepAct: true,
        scale: null,
        z: 0,
      });
    } else if (g.actor('pabbet').room === 'oval') g.place('pabbet', 'nowhere');
    // Zenock needs his own flag and Pabbet's presence. With zenockIn set but Pabbet out, he goes
    // to 'nowhere'.
    g.place('zenock', flags.zenockIn && isIn ? 'oval' : 'nowhere', 128, 176, 'e');
    Object.assign(g.actor('zenock'), { visible: true, scripted: false, act: '', keepAct: false });
    if (flags.puppetDown) {
      // Harnic's walk points in the actor entry below switch on the same harnicGone flag, so these
      // places and those points have to be moved together.
      g.place('harnic', 'oval', flags.harnicGone ? 376 : 446, flags.harnicGone ? 178 : 150, 's');
      Object.assign(g.actor('harnic'), {
        visible: true,
        act: '',
        keepAct: false,
        scripted: false,
        v: flags.harnicSec ? 'sec' : '',
      });
    }
    if (flags.elected && !flags.harnicGone) g.rehearse('olvaris');
  },
  // At most one scene plays per run. The election is tested before g.first, so 'firstDay' is not
  // asked about until there is a new president to have it.
  *enter(g): Script {
    if (puppetUp(g) && !g.flags.presMet) {
      g.flags.presMet = true;
      yield* lines`
        pres: Здравствуйте! Я согласен! С вами тоже!
        plimb: Какой добрый! А почему у него верёвочки?
        pabbet: Это подтяжки. Агент П., охрана. Мы с вами не знакомы.
        drovik: Пабет. Бухгалтер. Плюшевый.
        pabbet: Совпадение, сын мой. Осмотритесь и забудьте.
        drovik: Если его раскрыть при нём, вылетим в окно. Подумаем на воздухе.
      `(g);
    } else if (g.flags.elected && g.first('firstDay')) {
      yield* lines`plimb: Это мой кабинет? Он овальный! В нём никого нельзя поставить в угол!`(g);
      yield g.walkTo('drovik', 352, 172, { speed: 1.4 });
      yield* lines`
        harnic: Доброе утро, господин президент. На столе бюджет, на стене апрель, за мной ничего нет.
        drovik: За вами стальная дверь и вывеска «Военная комната».
        harnic: Это картина. В жанре двери.
      `(g);
    }
  },
  // time is copied out as a plain number when the list is built, so the blinking depends on the
  // list being built anew. flags is an object and is read at the moment of drawing.
  sprites: ({ flags, time }) => [
    {
      y: 167,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // The point (198, 115) is the middle of the head's hot spot, 186 + 12 by 104 + 11. The
        // eyes shut while time % 4 is below 0.2: at 8.1 the remainder is 0.1 and it blinks, at 9
        // it is 1 and it does not.
        if (flags.puppetDown && !flags.headTaken)
          presHead(pen.moved(198, 115).scaled(0, 0, 0.8), 0, 0, { t: time, blink: time % 4 < 0.2 });
        if (!flags.elected) return;
        // Biscuits, and a picture: "Me and Drovik and the country".
        pen.part(pen.ell(226, 120, 9, 2.6), C.sky, { b: 4 });
        for (const [x, y] of [
          [221, 117],
          [226, 115],
          [231, 117],
        ] as const)
          pen.part(pen.ell(x, y, 3, 2.2), C.oak, { b: 3 });
        pen.part(pen.poly([186, 106, 206, 104, 208, 119, 188, 121]), C.cream, { b: 4, sh: 0 });
        // Plimb is this ellipse with two upright dots for ears, Drovik the one in suit colour, and
        // the country the green dot of 2 by 2, the smallest of the three as the desk's look text
        // says.
        pen.part(pen.ell(193, 114, 2, 2.4), C.plimbw, { b: 3, sh: 0 });
        pen.dot(192, 108, 1, 3, C.plimbw[2]);
        pen.dot(194, 108, 1, 3, C.plimbw[2]);
        pen.part(pen.ell(200, 112, 2.2, 3), C.suit, { b: 2, sh: 0 });
        pen.dot(203, 117, 2, 2, C.green[2]);
      },
    },
  ],
  actors: {
    pres: {
      name: 'Президент',
      walk: [212, 178],
      face: 'n',
      look: ({ flags }: Game) =>
        flags.puppetDown
          ? 'Туловище президента. Руки на столе, пружина вверх. Кризис власти.'
          : [
              'Кивает. Улыбка не меняется. Щёки лакированные.',
              'От плеч вверх идут нитки. «Вертикаль власти», сказал бы он. Если бы говорил сам.',
            ],
      // Gives back either a line or, for the head still on the desk, the script of takeHead. With
      // the puppet up and Pabbet out, the answer hints at the glove.
      use: (g: Game) =>
        g.flags.puppetDown
          ? g.flags.headTaken
            ? 'Пожал руку. Она отвалилась и пожала в ответ. Пристроил на место.'
            : takeHead(g)
          : isWatched(g)
            ? 'pabbet: Руками власть не трогать.'
            : 'Щёлкнул по щеке. Дуб. Нужно средство посильнее. С любовью и в перчатке.',
      talk: (g: Game) => (g.flags.puppetDown ? 'Молчит. Впервые в жизни вызывает доверие.' : g.talkTo('president')),
      items: {
        glove: cure,
        gun: ({ flags }: Game) =>
          flags.puppetDown
            ? 'Он уже без головы. Дальше только демократия.'
            : 'Стрелять в президента? Он согласится. Нет.',
        head: 'Поставить обратно? И опять четверг? Нет.',
        plimb: 'plimb: Он пожал мне лапу! Двадцать раз! Он не умеет останавливаться!',
        flyer: 'pres: Прекрасный кандидат! Я согласен!',
        bug: 'roachvoice: Внутри пусто, сэр! Жить можно!',
        weenie: 'pres: Согласен съесть! Не могу!',
      },
    },
    pabbet: {
      name: 'Агент П.',
      look: [
        'Тёмные очки, плюшевые уши, пальцы в нитках. «Агент П.».',
        'Когда президент говорит, у агента дёргается щека.',
      ],
      // Setup keeps Pabbet here under the same conditions that make isWatched true, so there is no
      // need to test again before throwing the visitor out.
      use: (g: Game) => thrownOut(g, 'Не щупайте охрану. Охрана набивная.'),
      talk: (g: Game) => g.talkTo('pabbet'),
      items: {
        glove: cure,
        gun: (g: Game) => thrownOut(g, 'С оружием по четвергам. Сегодня не продавался.'),
        bug: 'roachvoice: Это Пабет, сэр! Пахнет слезами и процентами!',
        plimb: lines`
          plimb: Дядя Пабет! Это же мы! Вы нас обнимали!
          pabbet: Обознался, мальчик. Я обнимаю только активы.
        `,
      },
    },
    zenock: {
      name: 'Губернатор Зенок',
      look: 'Зенок. Галстук, мандат, оттопыренный карман. Карман звякает на один цент.',
      use: 'zenock: Обыск? Меня? Ищите. Только верните потом, как лежало.',
      talk: (g: Game) => g.talkTo('zenock'),
      items: {
        gun: 'zenock: Какая прелесть. Можно подержать? Насовсем?',
        plimb: 'plimb: Мы вас лечили! Вы помните? Было громко!',
      },
    },
    harnic: {
      name: 'Агент Харник',
      walk: (g) => (g.flags.harnicGone ? [276, 184] : [414, 160]),
      face: 'e',
      // harnicGone is tested before harnicSec, so the ribbon and title drop out of the description
      // once he has left the door. String() makes text of secTitle whatever type the flag holds.
      look: ({ flags }: Game) =>
        flags.harnicGone
          ? 'Стоит посреди кабинета и напевает. Плечи ещё танцуют.'
          : flags.harnicSec
            ? `Агент с лентой. ${String(flags.secTitle)}. Стоит на сантиметр выше.`
            : 'Агент перед стальной дверью. Делает вид, что двери нет. Она выглядывает с обеих сторон.',
      use: 'harnic: Прикосновение номер два. Оценка: уже лучше.',
      talk: (g: Game) =>
        g.flags.harnicGone
          ? [
              'harnic: ♪ Нет её, и не было… ♪ Простите. Остаточное.',
              'harnic: Не просите спеть ещё. Хотя вы не просите. А могли бы.',
            ]
          : g.talkTo('harnic2'),
      items: {
        ribbon: giveRibbon,
        head: 'harnic: О, кокос. А я ищу голову президента.',
        gun: 'harnic: Это из пропавших? У меня весь список тут. И голова.',
        serum: 'harnic: Спасибо, я при исполнении вру.',
        beacon: 'harnic: Мигает. Значит, государственное.',
        weenie: 'harnic: Перекус не положен. Положен перестой.',
        glove: 'harnic: Меня по голове нельзя. Там проводок.',
        plimb: ({ flags }: Game) =>
          flags.elected
            ? 'harnic: Господин президент, вы опять в чужом кармане.'
            : 'harnic: Кролик в кабинете. Записал: «ковёр».',
        bug: 'roachvoice: Споёмте, коллега? На два голоса и шесть ног!',
      },
    },
  },
  hot: [
    {
      id: 'exit',
      ...oval.exit,
      name: 'На лужайку',
      look: 'Дверь на лужайку. Президенты в неё выходят, а вылетают в окно.',
      talk: 'До свидания, кабинет. Не округляйся.',
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'lawn', x: 330, y: 158, dir: 's' };
      },
    },
    {
      id: 'head',
      over: true,
      rect: [186, 104, 24, 22],
      walk: [212, 178],
      face: 'n',
      // Has to match the test that draws the head, or there would be a head nobody can click or a
      // click on bare desk.
      when: ({ flags }) => flags.puppetDown && !flags.headTaken,
      name: 'Глава государства',
      look: 'Лежит на столе. Улыбается. Ничего не решает, но уже никого не обманывает.',
      use: takeHead,
      talk: 'plimb: Вы согласны? Он качнулся! Он согласен!',
    },
    {
      id: 'calendar',
      ...oval.calendar,
      name: 'Календарь',
      // The day comes from todayOf, as does the one handed to the set, so the words and the
      // picture name the same date.
      look: (g: Game) =>
        `Апрель. Жёлтым отмечено ${todayOf(g)}-е, красным дни, когда страна отдыхает. Семнадцатое обведено: «Кселдор. НЕ ЗАБЫТЬ».`,
      use: useCalendar,
      talk: 'Какой сегодня день? …Смотря для кого.',
      items: { weenie: 'Такого месяца тут нет. Он был до апреля. До всех апрелей.' },
    },
    {
      id: 'ribbon',
      ...oval.ribbon,
      name: 'Орден под стеклом',
      look: ({ flags }: Game) =>
        flags.ribbonTaken
          ? 'Стекло, подушечка и вмятина от почёта.'
          : 'Лента «Почётному секретарю». Обязанностей нет, поэтому очередь.',
      use: takeRibbon,
      talk: 'Поздравляю. Заранее.',
      items: { ribbon: 'Положить обратно? Ей там душно, сказал президент.' },
    },
    {
      id: 'phone',
      ...oval.phone,
      name: 'Телефон',
      look: 'Белый телефон. Прямая линия со всеми, кто не берёт трубку.',
      use: (g: Game) =>
        isWatched(g)
          ? 'pabbet: Положите трубку, сын мой. Она держит государство. И левую нитку.'
          : 'Тишина на линии. Государственная, густая.',
      talk: 'Алло, страна? Гудок. Она всегда занята.',
      items: { bug: 'roachvoice: Тут нас уже шестеро, сэр! Подвинулись!' },
    },
    {
      id: 'budget',
      ...oval.budget,
      name: 'Папка «Бюджет»',
      look: 'Папка «Бюджет на старину». Закладка: «Дают тому, кто древнее закона».',
      // Unlike the calendar, the budget does not wait for the election. It opens as soon as nobody
      // watches, whether Pabbet is out or the puppet is down.
      use: (g: Game) => (isWatched(g) ? 'pabbet: Нет! Там всё сошлось! Почти! Не дышите на цифры!' : openBudget(g)),
      talk: 'На холодильник не найдётся? …Папка закрылась.',
      items: {
        weenie: 'Как статья расхода сосиска не проходит. Как экспонат могла бы. Нужен её возраст.',
        gun: 'Сокращать бюджет можно и словами.',
      },
    },
    {
      id: 'desk',
      ...oval.desk,
      name: 'Стол президента',
      // Turns on the same flag as the biscuits and the picture in sprites, so the words and the
      // desk change together.
      look: ({ flags }: Game) =>
        flags.elected
          ? 'На столе печенье, печать и рисунок: «Я и Дровик и страна». Страна самая маленькая.'
          : 'На столе большая кнопка «ДА». Кнопки «НЕТ» не предусмотрено.',
      use: 'Нажал «ДА». Где-то далеко подписали салфетку.',
      talk: 'За этим столом молчали великие люди.',
    },
    {
      id: 'warDoor',
      ...oval.warDoor,
      name: 'Стальная дверь',
      look: ({ flags }: Game) =>
        flags.war
          ? 'Дверь. На табло: «ОЙ». Открыто.'
          : [
              'Стальная дверь, заклёпки, жёлтые полосы. Кабинет делает вид, что это камин.',
              'На табло уровень тревоги: «зевота».',
            ],
      use: warDoor,
      exit: warDoor,
      talk: 'Вас нет? Передайте, что заходили.',
      items: { gun: 'Сталь с ладонь. Пуля вернётся с жалобой.', weenie: 'Тараном? Сосиска выдержит. Рука нет.' },
    },
    {
      id: 'warSign',
      ...oval.warSign,
      name: 'Вывеска',
      look: '«ВОЕННАЯ КОМНАТА». Буквы по полметра. Агент уверяет, что это натюрморт.',
      use: 'Не достать. Её вешали, чтобы верили издалека.',
      talk: 'plimb: «Во-ен-ная»! Я прочитал картину!',
    },
    {
      id: 'books',
      ...oval.books,
      name: 'Шкаф с книгами',
      look: [
        'Корешки без книг. Мысль занимает много места.',
        '«История страны», том второй. Первый подписали и отдали.',
      ],
      use: 'Потянул за корешок. Ждал тайного хода. Получил пыль.',
      talk: 'Читали? Он тоже нет.',
    },
    {
      id: 'tank',
      ...oval.tank,
      name: 'Картина с танком',
      look: '«Танк на отдыхе». Масло. В основном машинное.',
      use: 'Поправил. Танк теперь едет в гору.',
      talk: 'Бух. Шёпотом.',
    },
    {
      id: 'flag',
      ...oval.flag,
      name: 'Флаг',
      look: 'Флаг свёрнут. Когда развёрнут, президент за ним не виден. Удобно.',
      use: 'plimb: Я им не укрывался! Только примерил!',
      talk: 'Вольно.',
    },
    {
      id: 'window',
      ...oval.window,
      name: 'Окно',
      look: ({ flags }: Game) =>
        flags.rampage
          ? 'Лужайка. Дальше следы. Каждый размером с клумбу.'
          : 'Из окна видна страна. Вся, кроме тех, кто сбоку.',
      use: 'Не открывается. Чтобы не выбрасывались. Обещания.',
      talk: 'Прекрасный вид. Его придумал вид.',
    },
  ],
};
