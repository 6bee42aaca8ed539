/*
 * Builds the street room: its painted set, who stands where, the scenes that can play on entry,
 * and the replies to looking, talking, using and applying items. Progress is kept in g.flags, and
 * wall text, names, looks and actor positions are worked out from it, so a script changes the
 * street chiefly by setting a flag. The ruin script sets graffitiRuined and moves ofrey under the
 * office window, while openCar sets carOpen, which driveAway requires before it offers a patrol or
 * the ride to homegate. The falling ball is the exception: it is computed per frame from a start
 * time in g.visit, with no flag involved.
 */
import { startDrive } from '../../kit/drive/drive.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { street } from '../../kit/places/plans.ts';
import { streetSet } from '../../kit/places/sets.ts';
import type { Handler, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { vanScene } from '../cures.ts';

/** The partner improves the portrait, and its painter needs another wall. */
function* ruin(g: Game): Script {
  // Either flag ends the script before anybody moves. Without the graffitiRuined half, a second
  // try would replay the whole walk; without the ofreyCured half, a cured ofrey would be sent back
  // to the wall and left in the spray pose.
  if (g.flags.ofreyCured || g.flags.graffitiRuined) {
    yield g.say('plimb', 'Я уже дорисовал! Шедевр трогать нельзя, меня за это выгоняли!');
    return;
  }
  yield* lines`
    plimb: Ему не хватает ушей! Можно? Я быстро!
  `(g);
  // The partner reaches the wall and turns to it before the sound starts, and the flag below waits
  // for the pause, so the ears do not show up while he is still walking.
  yield g.walkTo('plimb', 344, 146);
  g.face('plimb', 'n');
  g.sfx('spray');
  yield 0.9;
  // This one assignment repaints the set: the face turns from plain to ears and the left wall gets
  // its text. It also swaps the label and look of the right wall, and makes setup put an uncured
  // ofrey at x 216 instead of 364.
  g.flags.graffitiRuined = true;
  yield* lines`
    plimb: Готово! Теперь это Флиндер, если бы он был мной!
    ofrey: Уши… У Мастера… уши. Стена испорчена. Нужна чистая стена.
  `(g);
  const ofrey = g.actor('ofrey');
  // Setup gave him a held spray pose. Both fields are cleared before the walk so that he does not
  // carry the pose across the street, and are set again once he has arrived.
  Object.assign(ofrey, { act: '', keepAct: false });
  // Keep this spot equal to the one setup uses for a ruined portrait, or he will jump when the
  // player leaves and comes back. The falling ball in sprites also starts at x 216, straight above
  // him.
  yield g.walkTo('ofrey', 216, 149);
  Object.assign(ofrey, { dir: 'n', act: 'spray', keepAct: true });
  yield* lines`
    drovik: Встал ровно под нашим окном.
    plimb: Хорошее место! Там всегда что-нибудь падает!
  `(g);
}

/**
 * Serves as both the use and the exit of the car. The checks run from the most basic obstacle
 * upwards, and each one that fails answers and returns: locked door, no known destination,
 * hypnotised driver. With carOpen set and homeKnown unset, for example, the player gets the patrol
 * drive and the ride below is not reached.
 */
const driveAway: Handler = function* (g: Game): Script {
  if (!g.flags.carOpen) {
    yield g.say('drovik', 'Заперта. Ключи внутри. Мы их там заперли, чтобы не потерять.');
    return;
  }
  if (!g.flags.homeKnown) {
    const said = [
      'Ехать пока некуда. Но можно покататься и сделать вид, что это патруль.',
      'Патруль. Город сам себя не объедет.',
    ];
    // The spoken line is finished before the drive begins, because yield* runs the one script to
    // its end before the next starts. The patrol passes no destination, unlike the travel drive
    // below.
    yield* g.exec(said, 'patrol');
    yield* startDrive(g, 'patrol');
    return;
  }
  // Standing below the homeKnown check, this blocks only the ride to homegate. The flag is raised
  // by firstVisit in the studio, when the spiral catches the detective.
  if (g.flags.drovikHypno) {
    yield g.say('drovik', 'Мастер сказал: сначала кассеты. Перематывать не надо.');
    return;
  }
  g.sfx('engine');
  // Both ways of travelling share this arrival spot, so the first ride and the later ones end at
  // the same place. The const assertion keeps dir as the literal 'e' instead of widening it to
  // string.
  const spot = { x: 84, y: 176, dir: 'e' } as const;
  // The first trip is played as a drive, later ones are a plain room change with a fade. Since
  // g.first is asked only here, patrols and refused attempts leave the first ride still to come.
  if (g.first('firstRide')) yield* startDrive(g, 'travel', { dest: 'homegate', spot });
  else yield* g.goRoom('homegate', spot, { fade: 2 });
};

/**
 * Runs when the hanger is used on the car. The hanger is not dropped here, so it stays with the
 * player, and the guard on carOpen is what keeps a second use from handing out another glove.
 */
const openCar: Handler = function* (g: Game): Script {
  if (g.flags.carOpen) {
    yield g.say('drovik', 'Уже открыта. Закрывать больше не будем никогда.');
    return;
  }
  yield reach(g, 0.8);
  g.sfx('click');
  // Set ahead of the dialogue, so the car already counts as open while the two talk. From here on
  // driveAway passes its first check and the look of the car changes.
  g.flags.carOpen = true;
  yield* lines`
    drovik: Открыл. Шесть секунд.
    plimb: Ты настоящий угонщик! Угони нас куда-нибудь!
    drovik: Посмотрим сначала, что в перчаточном ящике.
  `(g);
  // The glove comes after the line about the glove compartment and before the partner's shout, so
  // the item and its sound fall between the two pieces of talk that explain them.
  g.give('glove');
  g.sfx('pickup');
  yield* lines`
    plimb: Перчатка! В перчаточном ящике! Одна! Боксёрская!
    drovik: Впервые в истории автомобиля.
  `(g);
};

/**
 * Passed as a function, not a string, so the label of the right wall is worked out from the
 * current flag and needs no update when ruin finishes.
 */
const painted = ({ flags }: Game) => (flags.graffitiRuined ? 'Флиндер с ушами' : 'Свежая надпись');

/**
 * The set comes from a callback over the flags, and the fields below it add to or override what
 * streetSet returns. The left wall has three states: empty before the portrait is ruined, 'КУПИ'
 * while ofrey paints there, and 'КУПИ КА' once he is cured in the middle of a word.
 */
export const streetRoom: Room = {
  ...streetSet(({ flags }) => ({
    right: 'КУПИ КАССЕТУ',
    face: flags.graffitiRuined ? 'ears' : 'plain',
    left: flags.graffitiRuined ? (flags.ofreyCured ? 'КУПИ КА' : 'КУПИ') : '',
    car: true,
  })),
  name: 'Улица',
  music: 'street',
  // Rebuilds the actors from the flags instead of trusting where they were left, so a return to
  // the street matches the story so far.
  setup(g) {
    const ofrey = g.actor('ofrey');
    Object.assign(ofrey, { scripted: true, hypno: !g.flags.ofreyCured });
    if (g.flags.ofreyCured) {
      // A cured ofrey leaves the street for good once homeKnown is set. Before that he is placed
      // only if he is already in this room and allCured is unset; otherwise his position is left
      // alone, so that setup does not pull him back from elsewhere.
      if (g.flags.homeKnown) g.place('ofrey', 'nowhere');
      else if (ofrey.room === 'street' && !g.flags.allCured) {
        g.place('ofrey', 'street', 236, 151, 's');
        Object.assign(ofrey, { act: '', keepAct: false });
      }
    } else {
      // The conditional alone would have the type number[], so the cast turns it into a pair that
      // can be spread as x and y, with 'n' following as the direction. An uncured ofrey gets 364,
      // 147 at the portrait, or 216, 149 after it is ruined.
      g.place('ofrey', 'street', ...((g.flags.graffitiRuined ? [216, 149] : [364, 147]) as [number, number]), 'n');
      Object.assign(ofrey, { act: 'spray', keepAct: true });
    }
    const van = g.actor('van');
    // Visibility is written on every setup, so vanChased hides the van even if it was shown on an
    // earlier visit. Its position is only set while it can be seen.
    van.visible = !g.flags.vanChased;
    if (van.visible) g.place('van', 'street', 604, 170, 'w');
    van.z = 10;
  },
  *enter(g): Script {
    // The g.first question stands last, so it is not asked while the case is closed or the
    // detective is hypnotised, and the scene is not used up by an early visit.
    if (g.flags.caseOpen && !g.flags.drovikHypno && g.first('streetFirst'))
      yield* lines`
        plimb: Вон он! Бывший ребёнок! Рисует! Хватаем?
        drovik: Сначала разговариваем. Хватать невежливо.
        plimb: А потом?
        drovik: А потом видно будет, из чего он сделан.
      `(g);
    // Tested separately from the scene above, not as an alternative, so both could play in one
    // entry, one after the other. It needs all three cured, the van still there and the address
    // unknown.
    if (g.flags.allCured && !g.flags.vanChased && !g.flags.homeKnown) yield* vanScene(g);
  },
  // Gives the falling ball as a sprite, and an empty list when none is falling. Nothing is stored
  // between frames: the position depends only on the time passed since g.visit.ballT.
  sprites(g) {
    const started = Number(g.visit.ballT ?? 0);
    // A missing start time and a start of 0 both count as no ball, so ballT has to be a nonzero
    // g.time value.
    if (!started) return [];
    const age = g.time - started;
    const y = age < 0.5 ? 30 + 240 * age * age : 146 - Math.abs(Math.sin((age - 0.5) * 6)) * 14 * Math.exp(-age);
    // It drops straight down at first, then rolls right at a steady 46 per unit of time, so at age
    // 1.5 it is at 216 + 46 = 262.
    const x = age < 0.5 ? 216 : 216 + (age - 0.5) * 46;
    return [
      {
        y: 400,
        // The ball's own x and y are used only in here, while the entry's y stays fixed at 400.
        // Room coordinates become frame coordinates by subtracting camX, which every drawing call
        // below must do or that part would slide off the ball as the view scrolls.
        draw(frame, camX) {
          const pen = new Pen(frame);
          pen.part(pen.ell(x - camX, y, 7, 7), C.plum);
          pen.px(x - camX - 2, y - 2, C.black);
          pen.px(x - camX + 1, y - 3, C.black);
        },
      },
    ];
  },
  actors: {
    ofrey: {
      name: 'Офри',
      // The actor entry stays the same before and after the cure, so the text has to pick its
      // version from the flag each time it is asked for.
      look: ({ flags }: Game) =>
        flags.ofreyCured
          ? 'Офри. Шишка как вишенка. Взгляд осмысленный, насколько позволяет актёрское образование.'
          : 'Бывший ребёнок. Глаза крутятся, рука рисует. Между ними никого.',
      use: 'Трясти его бесполезно. Внутри гремит только баллончик.',
      // Marks the meeting first, whichever state he is in, and then plays a greeting before
      // opening one of two conversations: ofreyOk when cured, ofrey otherwise. The return keeps a
      // cured ofrey out of the hypnotised one.
      *talk(g: Game): Script {
        g.flags.metOfrey = true;
        if (g.flags.ofreyCured) {
          yield* g.exec(
            [
              'ofrey: А, вы тот, кто уронил на меня шар! Спасибо. Никто ещё так точно обо мне не подумал.',
              'ofrey: Снова вы! Спасибо за шар. Сегодня сверху ничего не ждать?',
            ],
            'thanks',
          );
          yield g.talkTo('ofreyOk');
          return;
        }
        // The entries are ordered: the first introduces the detective and the second is worded for
        // a repeated visit. This list has a key of its own, apart from 'thanks' above and 'patrol'
        // in driveAway.
        yield* g.exec(
          [
            lines`
              drovik: Детектив Дровик. Это Плимб. Он со мной, хотя я был против.
              ofrey: Купи кассету. Подари кассету. Перематывать не надо.
            `,
            lines`
              drovik: Всё ещё детектив Дровик. Всё ещё Плимб.
              ofrey: Всё ещё купи кассету.
            `,
          ],
          'metOfrey',
        );
        yield g.talkTo('ofrey');
      },
      items: {
        plimb: ruin,
        gun: 'В живого художника? Их и так признают только потом.',
        ball: 'С моего роста выйдет не удар, а намёк. Нужна высота. Этажа два.',
        glove: lines`
          drovik: Бить человека с краской в руке?
          plimb: Ты станешь оранжевым! Тебе пойдёт!
        `,
        tape: lines`
          ofrey: Подари кассету.
          drovik: Это моя.
          ofrey: Подари мою кассету себе. Перематывать не надо.
        `,
        hanger: 'Повесить его на вешалку? Он и так висит.',
      },
    },
    van: {
      name: 'Фургон без окон',
      pad: 40,
      walk: [556, 178],
      look: [
        'Фургон. Окон нет. Зато сбоку глаз, и он следит за мной.',
        'На двери надпись: «Осторожно, дети». Бывшие, как я понимаю.',
      ],
      use: [
        'Заперто. Изнутри слышно, как кто-то смеётся за кадром.',
        lines`
          plimb: Я постучал! Мне ответили аплодисментами!
        `,
      ],
      talk: lines`
        drovik: Есть кто внутри?
        flinder: Оставайтесь с нами! После рекламы!
      `,
      items: {
        gun: 'По колёсам? Он же стоит. Сначала пусть провинится.',
        hanger: 'Проволока гнётся, замок нет. Этот замок смотрел те же фильмы, что и я.',
        tape: 'Снаружи приёмника нет. Кассеты отсюда только выдают.',
        plimb: lines`
          plimb: Я посторожу! Я уже сторожу! А что?
        `,
      },
    },
  },
  hot: [
    {
      id: 'officeDoor',
      ...street.officeDoor,
      name: 'В бюро',
      look: 'Наша дверь. За ней лестница. За лестницей одышка.',
      talk: 'plimb: Там двадцать две ступеньки! Наверх двадцать две, а вниз девятнадцать! Три я никогда не застаю!',
      // Leaving through a door is a script, so the sound can be started before the room changes.
      // The coordinates belong to the office, not to the street.
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('office', { x: 44, y: 144, dir: 's' });
      },
      items: { gun: 'Там живём мы.' },
    },
    {
      id: 'officeSign',
      ...street.officeSign,
      name: 'Вывеска',
      look: ['СЫСКНОЕ БЮРО. ДРОВИК И. Дальше кончилась краска.', 'Плимб говорит, что за «И» стоит он. Я не спорю.'],
      use: 'Держится на одном гвозде. Как и всё наше дело.',
      talk: 'Надо бы дописать. Пять букв, работы на минуту. Краска есть, я её ещё весной купил. Она просто… сохнет. В банке.',
      items: { gun: 'Одного гвоздя ей мало для счастья, но достаточно для жизни.' },
    },
    {
      id: 'shopDoor',
      ...street.shopDoor,
      name: 'Лавка Воттла',
      look: 'Открыто с девяти до совести.',
      talk: 'Дверь звенит, когда открывается. Это весь её репертуар.',
      // Same pattern as the office door, with a chime in place of the door sound and an arrival
      // spot measured in the shop.
      *exit(g: Game): Script {
        g.sfx('chime');
        yield* g.goRoom('vottle', { x: 66, y: 150, dir: 's' });
      },
    },
    {
      id: 'shopSign',
      ...street.shopSign,
      name: 'Вывеска лавки',
      look: ['«У ВОТТЛА». И мелко: «А у кого ещё?»', 'Раньше было «Всё для дома». Потом дом попросил не обобщать.'],
      use: 'Не достаю. И не хочу.',
      talk: 'Здравствуйте, реклама.',
    },
    {
      id: 'shopWindow',
      ...street.shopWindow,
      name: 'Витрина',
      look: [
        'Кассеты. Пирамида из кассет. На вершине кассета.',
        ({ flags }: Game) =>
          flags.zenockCured || flags.homeKnown
            ? 'На ковре внутри протоптан круг. Хозяин круга ушёл, а круг ждёт.'
            : 'Зенок внутри ходит кругами. Ковёр уже понял.',
        'Ценник «даром» зачёркнут, сверху «почти».',
      ],
      use: 'plimb: Прижми нос! Я с этой стороны, а ты с той! А, тут всем с одной!',
      talk: lines`
        drovik: Ш-ш. Я слежу за магазином.
        vottle: Второй час! Вы либо следите, либо покупайте!
      `,
      items: { gun: 'Разбить витрину, и всё станет моим. Включая счёт.', ball: 'Искушение круглое и тяжёлое. Нет.' },
    },
    {
      id: 'practiceDoor',
      ...street.practiceDoor,
      name: 'Кабинет Квенны',
      look: 'За этой дверью сидит психолог, и половина улицы делает вид, что ходит сюда за солью.',
      talk: 'Здесь за разговоры берут деньги. Помолчу бесплатно.',
      *exit(g: Game): Script {
        g.sfx('door');
        yield* g.goRoom('quenna', { x: 40, y: 148, dir: 's' });
      },
    },
    {
      id: 'practiceSign',
      ...street.practiceSign,
      name: 'Табличка',
      look: ['«КВЕННА, ПСИХОЛОГ. Входите, хуже не будет».', 'Ниже приписано: «Будет, но мы это обсудим».'],
      use: 'Протёр рукавом. Буквы заблестели. «Хуже не будет» теперь видно с того конца улицы.',
      talk: 'И как мне после этого себя чувствовать?',
    },
    {
      id: 'wallRight',
      ...street.wallRight,
      name: painted,
      // Reads the same flag as painted, so the name and the description of this wall change
      // together.
      look: ({ flags }: Game) =>
        flags.graffitiRuined
          ? 'Флиндер с длинными ушами. Впервые вызывает доверие.'
          : '«КУПИ КАССЕТУ». И портрет. Жёлтые волосы, зубов больше, чем положено.',
      use: 'Ещё липкая. Теперь и я немного реклама.',
      talk: 'Разговаривать со стеной я умею. Был женат на работе.',
      items: {
        plimb: ruin,
        gun: 'Три дырки в портрете станут тремя достоинствами.',
        swiss: 'Затереть сыром? Выйдет натюрморт.',
      },
    },
    {
      id: 'wallLeft',
      ...street.wallLeft,
      // The label follows graffitiRuined, the flag that also puts the first letters on this wall
      // through the streetSet callback.
      name: ({ flags }) => (flags.graffitiRuined ? 'Новая надпись' : 'Чистая стена'),
      look: ({ flags }: Game) =>
        flags.ofreyCured
          ? '«КУПИ КА». Искусство оборвалось на самом интересном.'
          : 'Единственная чистая стена в квартале. Как раз под нашим окном. Долго не протянет.',
      use: 'В жару Ниббет продавал тут тень. Сидячие места, стоячие и два балкона.',
      talk: 'Держись, подруга.',
      items: {
        plimb: lines`
          plimb: Тут чисто! Мне нечего дорисовывать! Я так не умею!
        `,
      },
    },
    {
      id: 'officeWindow',
      ...street.officeWindow,
      name: 'Наше окно',
      look: 'Снизу наше окно выглядит так, будто за ним кто-то работает. Надо чаще стоять внизу.',
      use: 'Второй этаж. Оттуда сюда быстро. Отсюда туда по лестнице.',
      talk: lines`
        drovik: Эй! Дровик дома?
        nibbet: Вышел!
      `,
      items: { ball: 'Кидать надо сверху вниз. Физика тут на нашей стороне, не будем её злить.' },
    },
    {
      id: 'car',
      ...street.car,
      name: 'Вельмонт',
      // Until openCar has run, the text points at the keys on the seat, which hints at the hanger.
      look: ({ flags }: Game) =>
        flags.carOpen
          ? 'Наш «Вельмонт», отцовский. Отец тридцать лет собирался на нём к морю. Я пока собираюсь на заправку.'
          : 'Наш «Вельмонт». Ключи видно. Лежат на сиденье и смотрят на меня.',
      talk: lines`
        plimb: Би-бип!
        drovik: Это говорит Плимб. Машина молчит с октября.
      `,
      use: driveAway,
      exit: driveAway,
      items: {
        hanger: openCar,
        gun: 'За двенадцать лет службы я ни разу не попал туда, куда целился. Машина пусть живёт.',
        ball: 'Через стекло? Ключи достану, а зиму нет.',
        plimb: lines`
          plimb: Я пролезу в щёлку!
          drovik: В какую?
          plimb: Вот этого я ещё не придумал!
        `,
        glove: 'Назад в ящик? Нет. Ей там было темно.',
      },
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь',
      look: 'Горит днём. По ночам под ним целуются и просят погасить, а он добрый.',
      use: lines`
        drovik: Холодный.
        plimb: Я его обнял, и он стал тёплый! С одной стороны!
      `,
      talk: 'Свети давай.',
      items: {
        gun: lines`
        plimb: Я скажу «бах», а ты не стреляй! БАХ!
        passer: Хулиганы!
      `,
      },
    },
    {
      id: 'hydrant',
      ...street.hydrant,
      name: 'Гидрант',
      look: 'Пожарный гидрант. Не спрашивайте, почему я улыбаюсь.',
      use: [
        'Нет. На меня люди смотрят.',
        'Нет. Я при исполнении.',
        lines`
          plimb: Дровик, хочешь, я отвернусь?
        `,
      ],
      talk: 'Не при людях.',
      items: { cheese: 'Подношение? До такого мы ещё не дошли.' },
    },
    {
      id: 'bin',
      ...street.bin,
      name: 'Урна',
      look: ['Внутри плёнка. Метров двести. Кто-то пытался перемотать.', 'Надпись на урне: «Спасибо, что не мимо».'],
      use: 'Порылся. Нашёл своё резюме.',
      talk: lines`
        drovik: Как жизнь?
        plimb: Она говорит, наполненная!
      `,
      items: { tape: 'Выбросить улику? Потом её же искать? Хотя бы занятость.', form: 'Рано. Её ещё не подписали.' },
    },
    {
      id: 'poster',
      ...street.poster,
      name: 'Старая афиша',
      look: [
        '«Трое в одном кресле». Сезон девятый. Кресло выглядит усталым.',
        'Офри слева, Зенок справа. Посередине афишу прогрызли. Тайна остаётся тайной.',
      ],
      use: 'Под ней афиша ещё старше. Под той, кажется, динозавр.',
      talk: lines`
        drovik: Я этой передачи не видел. Меня в детстве к телевизору не подпускали.
        plimb: За что?
        drovik: За телевизор.
      `,
    },
    {
      id: 'advert',
      ...street.advert,
      name: 'Объявления',
      look: [
        '«Потерян холодильник. Особые приметы: холодный». Это наше объявление.',
        '«Куплю тишину. Дорого. Стучать». Логика есть, но она ушла за хлебом.',
        '«Отдам крысу в хорошие руки». Почерк Воттла. Адрес наш.',
      ],
      use: 'Оторвал бумажку с номером. Позвонил бы, да по этому номеру меня сейчас нет.',
      talk: 'plimb: «Научу читать. Недорого». А как они это прочтут? ГРАЖДАНЕ! НЕДОРОГО! НАУЧУ ЧИТАТЬ!',
    },
    {
      id: 'bench',
      ...street.bench,
      name: 'Скамейка',
      look: [
        'Для тех, кто пришёл к психологу раньше времени. Или позже, чем следовало.',
        'На спинке вырезано «Сиди и думай». Сидят.',
      ],
      use: lines`
        plimb: Посидим?
        drovik: Мы при исполнении.
        plimb: А если исполнять сидя?
      `,
      talk: 'Скамейка выслушала. Здесь это бесплатно, внутри уже нет.',
      items: { ball: 'Положил шар. Шар покатился. Скамейка с уклоном, как и беседы на ней.' },
    },
    {
      id: 'cat',
      ...street.cat,
      name: 'Кот на карнизе',
      look: [
        'Этот кот смотрит на меня так, как мой учитель физики, когда я сказал, что буду сыщиком.',
        'Единственный свидетель. Смотрел внимательно, от начала до конца, и уже всё вылизал.',
      ],
      use: 'Он на втором этаже. И в другом сословии.',
      talk: lines`
        drovik: Свидетель, вы что-нибудь видели?
        plimb: Он сказал «мяу»! Записывай!
        drovik: По буквам?
      `,
      items: {
        swiss: 'Кот отвернулся. Сыр он ест только несправедливо добытый.',
        gun: 'plimb: НЕТ! Дровик, у него мама! И ещё восемь жизней, и в каждой мама!',
        tape: 'Показал коту обложку. Кот загипнотизировал обложку.',
        plimb: 'plimb: Кис-кис! Он меня узнал! Он ушёл вглубь себя!',
      },
    },
    {
      id: 'dumpster',
      ...street.dumpster,
      name: 'Мусорный бак',
      look: [
        'В этом баке я весной нашёл почти новый стул, отнёс домой и понял, почему его выбросили.',
        'На баке табличка «Не архив». А похоже.',
      ],
      use: lines`
        plimb: Тут целый стул! Почти! Тут ножка!
        drovik: Оставь. Без остальных трёх она грустит.
      `,
      talk: 'Бак гулко согласился.',
      items: {
        form: 'Заявки потом приносят сюда. Но позже и другие люди.',
        gun: 'Рикошет найдёт меня первым. Он всегда находит.',
      },
    },
    {
      id: 'alley',
      ...street.alley,
      name: 'Переулок',
      look: [
        'Переулок кончается стеной, и у стены кто-то устроился так уютно, что неловко светить.',
        'Там темно и кто-то жуёт. Пусть жуёт.',
      ],
      use: lines`
        plimb: Я сходил! Там переулок! Он кончается и всё!
      `,
      talk: lines`
        drovik: Выходите с поднятыми руками!
        passer: А жевать можно?
      `,
      items: { gun: 'passer: Дайте хоть дожевать!' },
    },
  ],
};
