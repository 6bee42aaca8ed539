/*
 * Holds the detectives' office: its opening scene, its picture and everything in it that can be
 * clicked. The shared office set supplies the base, and the room lays its own window, parcel and
 * radiator over it. Story flags carry the progress: the key is taken from the face in the window,
 * which clears the way to the parcel, and the parcel is then warmed on the radiator to yield a
 * doll. Setup places the actors, while the drawing and the click handlers ask the story state
 * afresh, so picture and answers change together.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { inPoly } from '../../kit/paint/tools.ts';
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Room, Script } from '../../kit/records.ts';
import { answeringMachine } from '../../kit/stage/answering-machine.ts';
import { reach, take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside } from '../chatter.ts';
import { ledgeHere, robotHere } from '../story.ts';
import { garland } from '../view/places.ts';
import { parcel, robot } from '../view/props.ts';

/**
 * The set gets a function and not a value, so the closet door can follow its flag while the room
 * is in use.
 */
const set = officeSet(({ flags }) => ({ closetOpen: Boolean(flags.closetOpen), cheese: 'none' }));
/**
 * The corners of the pane as x and y in turn, in room coordinates. It is 56 wide and 50 high, and
 * the snowflakes below wrap at those same two numbers.
 */
const glass = [228, 34, 284, 34, 284, 84, 228, 84] as const;

export function* opening(g: Game): Script {
  // The start time goes along with the card, so its animation can count from zero.
  g.closeup = { kind: 'titlecard21', t0: g.time, lines: ['CASEWORKS', 'Дело 201', 'FROSTLEDGER'] };
  yield 4;
  // The card does not leave by itself in this script; it has to be cleared before the talk begins.
  g.closeup = null;
  yield* lines`
    plimb: Дровик! Скоро Рождество! Я повесил гирлянду, носок и себя! Себя уже снял!
    drovik: Тихо. Слышишь? Кто-то дышит. Железом.
  `(g);
  // Sound and shake come before the robot's first words, so that the blow is felt before anyone
  // explains it.
  g.sfx('clang');
  g.fx.shake = 0.4;
  yield* lines`
    robotv: СЫЩИКИ. ВЫ ПОЛУЧИЛИ ПОСЫЛКУ. НЕ ОТКРЫВАЙТЕ ЕЁ С ЛЮБОВЬЮ.
    plimb: У нас в окне лицо! Большое! Оно как телевизор, только смотрит оно!
    drovik: У него в затылке ключ. Заводной. Хорошо, когда у проблемы есть ручка.
  `(g);
}

function* takeKey(g: Game): Script {
  yield reach(g, 0.6);
  g.sfx('servo');
  yield* lines`
    robotv: НЕ ТРОГАЙТЕ КЛЮЧ. КЛЮЧ ЭТО ЛИЧНОЕ. КЛЮЧ ЭТО Я-А-а-а…
    drovik: Кончился. У всех кончается завод. Этому хоть видно где.
  `(g);
  // The key is handed over only after the robot has run down, and introDone is set between the two
  // conversations, so the second one already plays in the changed state.
  g.give('key');
  g.sfx('crash');
  g.flags.introDone = true;
  yield* lines`
    plimb: Он лёг спать! На стоянку! Спокойной ночи, дядя!
    drovik: Теперь посылка. Посмотрим, кто её прислал, пока он не прислал кого побольше.
  `(g);
}

/**
 * Serves as the use action of the phone hotspot. The text under none is for when there is nothing
 * left to play.
 */
const machine = answeringMachine({
  messages: [
    lines`
      roachvoice: Сержант докладывает! В городе нет зимы! Прошу выдать! Любую!
    `,
    lines`
      vottle: Это Воттл. Я… а… апчхи! Минута разговора с простуженным по двойному тарифу.
    `,
    lines`
      nibbet: Ниббет! Открываю бокс! Бой до последнего завода! Боец есть? Нет? Тогда приходите сами!
    `,
    lines`
      gromble: Громбл! Если вы это слышите, вы слышите меня! Поздравляю!
    `,
    lines`
      brommet: Говорит полиция. Вашу жалобу на робота в окне приняли. Робота попросили отойти. Он отошёл на вас.
    `,
    lines`
      santav: Хо. Хо… кхм. Если вы это слышите, подарков не будет. Никто не спросил, как колено.
      plimb: Санта звонил! Нам! Сам! И положил трубку!
      drovik: Он её бросил.
    `,
  ],
  none: 'Сообщений нет. Перед Рождеством время есть только у роботов.',
});

function* warm(g: Game): Script {
  // The parcel is given up first and the doll handed over last, so the player never holds both.
  // There is no guard here, because the script is reached only by using the parcel on the
  // radiator.
  g.drop('parcel');
  g.sfx('hiss');
  yield* lines`
    drovik: Положил на батарею. Иней сходит. Буквы… «Северный полюс. Мастерская. Возврату не подлежит».
    plimb: Она потеплела и открылась! Там девочка! С кулаками!
    drovik: Кукла. Бокс. Завод сзади. Имя на подоле: «Бетти».
  `(g);
  // Set after the talk in which the label is read aloud, so the flag is not ahead of what the
  // player has heard.
  g.flags.labelRead = true;
  g.give('betty');
  g.sfx('pickup');
}

/**
 * The set is spread first, so the entries after it win. That is why drawBack has to call the set's
 * own version by hand: it has been replaced.
 */
export const officeRoom: Room = {
  ...set,
  name: 'Бюро',
  music: 'office',
  enter: arrive,
  ambient: aside,
  setup(g) {
    // Entering puts the light back on, whatever the switch was left at.
    g.fx.dark = false;
    // Both branches place the actor. Without the second, a robot put here earlier would stay after
    // its part is over.
    if (robotHere(g)) g.place('robotv', 'office', 256, 44);
    else g.place('robotv', 'nowhere');
    // Beyond the glass, and small.
    if (ledgeHere(g)) g.place('nibbet', 'office', 256, 84, 'w');
    else g.place('nibbet', 'nowhere');
    // Runs whether or not the rat is on the ledge, and clears any act left from another scene, so
    // he starts standing still and small.
    Object.assign(g.actor('nibbet'), { scale: 0.7, z: 0, act: '', keepAct: false });
  },
  drawBack(frame, g, camX) {
    // The room has to come first, since everything below is laid over it.
    set.drawBack(frame, g, camX);
    // The last argument steps through 0 to 3 twice a second and makes the lights run. Both ends
    // are shifted by the camera, as this helper takes the frame and not a shifted pen.
    garland(frame, 4 - camX, 220 - camX, 8, 9, Math.floor(g.time * 2) % 4);
    // The pen carries the camera shift, so what is drawn with it can use plain room coordinates.
    const pen = new Pen(frame, -camX, 0);
    // Snow, or a face, in the window.
    const isFace = robotHere(g);
    if (isFace) {
      const small = new Pen(frame, 256 - camX, 172, 0.56);
      // A copy from just before the face is drawn. The loop below needs it to put back whatever
      // the face covers outside the pane.
      const before = frame.clone();
      robot(small, 0, 0, { body: false, k: Math.floor(g.time * 4), eye: true });
      // Cuts the face to the window by restoring every screen pixel outside the glass. Adding camX
      // turns a screen column into a room one. Anything drawn between the copy and this loop would
      // be wiped too, so the parcel and the radiator come later.
      for (let y = 0; y < 200; y++)
        for (let x = 0; x < 320; x++) if (!inPoly(glass, x + camX, y)) frame.px[y * 320 + x] = before.px[y * 320 + x]!;
    } else
      for (let i = 0; i < 24; i++) {
        // Each flake starts at its own offset and drifts at one, two or three times the base
        // speed, by i % 3. At time 1 flake 1 has 37 + 36 = 73, which wraps at 56 to 17, so x is
        // 245.
        const x = 228 + ((37 * i + Math.floor(18 * g.time) * (1 + (i % 3))) % 56);
        // All flakes fall equally fast, 30 pixels a second, and wrap at the height of the pane.
        // Flake 1 at time 1 gives 53, wrapped to 3, so y is 37.
        const y = 34 + ((23 * i + Math.floor(30 * g.time)) % 50);
        // The test uses room coordinates, but set writes to the screen, so the camera is taken off
        // only here.
        if (inPoly(glass, x, y)) frame.set(x - camX, y, C.grey[5]);
      }
    // The same flag hides the parcel hotspot, so picture and click target vanish together.
    if (!g.flags.parcelGot) parcel(pen, 216, 136, g.time * 3);
    // The radiator, under the coat hanger, with its pipe along the skirting.
    pen.part(pen.rect(53, 125, 40, 2), C.cream, { b: 1 });
    // Eight ribs, 5 apart and 4 wide, run from 54 to 93 and end flush with the pipe above. The
    // radiator's description counts them, so the number should stay in both places.
    for (let rib = 0; rib < 8; rib++) pen.part(pen.rect(54 + rib * 5, 109, 4, 19), C.cream, { b: 3, sh: 0 });
  },
  hot: [
    { id: 'door', ...office.door, name: 'Дверь', exit: { room: 'street', x: 336, y: 150, dir: 's' } },
    {
      id: 'window',
      ...office.window,
      name: (g) => (robotHere(g) ? 'Лицо в окне' : 'Окно'),
      look: (g) =>
        robotHere(g)
          ? 'Лицо. Два глаза, восемь зубов, ключ в затылке.'
          : ledgeHere(g)
            ? 'Ниббет на карнизе. Смотрит на город и прикидывает, сколько дадут.'
            : 'Снег. Идёт без дела.',
      // The tagged text yields a function that still needs the game, hence the (g) after each one;
      // takeKey is called directly and gives the script at once.
      use: (g: Game) =>
        robotHere(g)
          ? takeKey(g)
          : ledgeHere(g)
            ? lines`drovik: Крыс за хвост не втаскивают. Они потом выставляют счёт.`(g)
            : lines`drovik: Открою, войдут снег и праздник. Потом не выгонишь.`(g),
      talk: (g: Game) =>
        ledgeHere(g)
          ? g.talkTo('ledge')
          : robotHere(g)
            ? lines`robotv: РАЗГОВАРИВАЮ ЛИЦОМ К ЛИЦУ. ЛИЦО ЗДЕСЬ. ОСТАЛЬНОЕ ВНИЗУ.`(g)
            : lines`drovik: Окну сказать нечего. Через него всё видно.`(g),
    },
    {
      id: 'parcel',
      rect: [204, 120, 26, 18],
      name: 'Посылка',
      walk: [206, 144],
      when: ({ flags }) => !flags.parcelGot,
      look: [
        'Посылка. Дрожит. Или боится, или внутри кто-то тренируется.',
        'Дрожит в ритме. Раз-два, раз-два, хук. Странная посылка.',
        'Верёвка завязана бантиком, а бантик морским узлом. Делали с любовью и опаской.',
      ],
      // While the robot looks in, the parcel cannot be taken, so the key has to come first.
      *use(g): Script {
        if (robotHere(g)) {
          yield* lines`robotv: Я ВСЁ ВИЖУ. Я НА УРОВНЕ ВТОРОГО ЭТАЖА.`(g);
          return;
        }
        // Set before the first pause, so the parcel leaves the floor as it is picked up and cannot
        // be clicked a second time during the talk.
        g.flags.parcelGot = true;
        yield* take('parcel', 'Бирка в инее. Адреса не видно. Откуда бы ни шла, там холодно.')(g);
      },
      talk: [
        'plimb: Посылка, ты кто? Она стукнула! Два раза! Это «да» или «два»!',
        'plimb: Стукни один раз, если ты подарок! …Клац! Это не «раз», это «клац»!',
      ],
    },
    {
      id: 'radiator',
      rect: [52, 106, 42, 24],
      name: 'Батарея',
      walk: [76, 144],
      look: [
        'Тёплая. Единственный сотрудник, который греется на работе по должности.',
        'За батареей варежка. Одна. У нас тут вообще всё по одной.',
        'Восемь рёбер. Я считал, пока ждал клиентов. Батарея полнее меня.',
      ],
      use: ['Погрел руки. Дело стоит, руки рады.', 'Погрел спину. Спина сказала спасибо, шея обиделась.'],
      talk: ['Булькает. Согласна.', 'Булькает о своём. В трубах тоже праздник.'],
      items: { parcel: warm, snow: 'Растает. Зима одна, сержант один.' },
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Автоответчик',
      // Only reads machineDone; the messages themselves are played by the use action.
      look: ({ flags }) => (flags.machineDone ? 'Молчит. Наговорился.' : 'Мигает. Кто-то не дождался.'),
      use: machine,
      talk: (g: Game) => g.talkTo('phone'),
    },
    {
      id: 'light',
      ...office.lightSwitch,
      name: 'Выключатель',
      look: ['Вверх светло, вниз честно.', 'Кто-то приклеил к нему снежинку. Кто-то с липкими лапами.'],
      *use(g): Script {
        yield reach(g, 0.3);
        g.sfx('click');
        g.fx.dark = !g.fx.dark;
        // The switch has been flipped already, so the choice looks at the new state: the line
        // about darkness belongs to the moment the light goes out.
        yield* (
          g.fx.dark
            ? lines`plimb: Темно! Светятся мишка на полке и глаз робота! Они подмигивают друг другу!`
            : lines`drovik: Со светом спокойнее. Видно, чего бояться.`
        )(g);
      },
      talk: ['Щёлк.', 'Щёлк. Он сегодня не в духе. Он в проводе.'],
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф',
      look: [
        'Шкаф. Вембрик уехал к семье на праздники. Стул забрал с собой.',
        'На дверце адвент-календарь. Открыты все окошки. Внутри каждого записка «уже съел. П.».',
        'Пахнет нафталином и чужими праздниками.',
      ],
      use: [
        'Пусто. Первый раз за два сезона. Даже неловко.',
        'Плащ. В кармане билет в кино, на двоих. Одно место так и не оторвано.',
      ],
      talk: ['Эхо. «С наступающим».', 'Эхо. «И вам». Научилось.'],
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Холодильник',
      look: [
        'Внутри сыр и записка: «Сыру не говорить про Рождество».',
        'Сыр в шапочке из фольги. Плимб одел.',
        'Оливье на одного. Майонез на десятерых. Кто-то планировал шире.',
      ],
      use: ['plimb: Не ешь его! Он ждёт Санту!', 'plimb: Не буди его! Он загадывает!'],
      talk: ['Гудит «Джингл беллс». Одну ноту.', 'Перешёл на вторую ноту. Плимб заплакал от счастья.'],
    },
    {
      id: 'tv',
      ...office.tv,
      name: 'Телевизор',
      look: [
        'Викторина. Ведущий спрашивает сам себя и угадывает.',
        'Фильм. Все мирятся у ёлки. За четыре минуты до конца, чтобы не успели опять.',
        'Поздравление от канала. Канал поздравил сам себя.',
      ],
      use: [
        'Громбл. Снимают через дверь, у доктора. Сэкономили на декорациях.',
        'Переключил. Там Громбл поздравляет Громбла. Трогательно, оба удивлены.',
      ],
      talk: ['Он не слушает. Он ведущий.', '«А теперь реклама!» ответил он. На личный вопрос.'],
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: [
        'Отчёты за год. Все начинаются словом «внезапно».',
        'Открытка от матери. «Шарф носишь?» Ношу. Она не видит, но ношу.',
        'Список подарков. Один пункт: «П. что-нибудь с ушами».',
      ],
      use: ['Ящик заело. Там лежит прошлый отпуск.', 'Дёрнул сильнее. Прошлый отпуск застонал, но не вышел.'],
      talk: ['Скрипит. К снегу.', 'Скрипнул дважды. Значит, к большому.'],
    },
  ],
};
