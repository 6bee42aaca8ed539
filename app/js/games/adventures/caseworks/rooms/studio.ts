/*
 * Runs the villain's studio, from the first visit that ends in hypnosis to the closing scene in
 * the office. In firstVisit the detective is hypnotised and the partner caged; finaleStart begins
 * the second confrontation, lastTape ends it and hands over to epilogue. The room record answers
 * the clicks in between and reads the same flags the scripts set, chiefly finale, cornered,
 * playing and cageOpen. Two helpers, placeTrio and holdPartner, are shared by the scripts and
 * setup, so scenes and room entries put the actors in the same places.
 */
import type { Hot, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { drawStudio, paintStudio, studioSprites } from '../view/studio.ts';

/**
 * The order matters, because placeTrio uses the index to pick each one's coordinates. lastTape
 * walks the same list to wake them.
 */
const trio = ['ofrey', 'zenock', 'tollup'] as const;

/** The three in a row, with or without spirals in their eyes. */
export function placeTrio(g: Game, hyp: boolean): void {
  // The index picks one value from each array, so zenock, at 1, stands at 146, 172. Adding a
  // fourth name means adding a third and matching number to both arrays, since the exclamation
  // marks silence the check for a missing entry.
  for (const [at, id] of trio.entries()) {
    g.place(id, 'studio', [112, 146, 180][at]!, [170, 172, 170][at]!, 'w');
    // Only zenock gets a variant; the others are set back to an empty one, as every field here is
    // overwritten to clear what an earlier scene left.
    const v = id === 'zenock' ? 'nobasket' : '';
    Object.assign(g.actor(id), { visible: true, hypno: hyp, act: '', keepAct: false, v, scripted: false });
  }
}

/** The detective looks into the spiral, and the partner is needed for a trick. */
export function* firstVisit(g: Game): Script {
  placeTrio(g, true);
  yield* lines`
    plimb: Ого! Телевидение изнутри! Оно пустое!
    flinder: Гости! Настоящие! С ногами! Садитесь! Нет! НЕ САДИТЕСЬ!
    drovik: Флиндер? Вы арестованы. Отпустите бывших детей.
    flinder: Какая шляпа! А что под шляпой? Покажите лобик. Смотрите на спиральку.
  `(g);
  // The closeup stays up exactly for the next piece of talk, which is given its own text position
  // and width, and must be cleared afterwards or it would cover the scene that follows. Its t0 is
  // the current time, so the picture can count from its own start.
  g.closeup = { kind: 'tv', prog: 'mesmer', t0: g.time };
  g.sfx('hypno');
  yield* lines`
    drovik: Я не буду… я не… какая… круглая…
    flinder: Перематывать не надо.
    drovik: Перематывать не надо.
  `(g, { x: 139, y: 197, width: 250 });
  g.closeup = null;
  // Hypno is set on the hero and the lasting fact goes into drovikHypno, which the street reads to
  // refuse the car and to skip its opening talk.
  Object.assign(g.hero, { hypno: true });
  g.flags.drovikHypno = true;
  yield* lines`
    plimb: Дровик! У тебя глаза карусельные! Можно прокатиться?
    flinder: А этот почему нормальный?
    plimb: Спасибо! Мне редко так говорят!
    flinder: Спираль прошла насквозь. Пусто. Эхо. Идеально! Мастеру нужен кролик для фокуса.
  `(g);
  // The target lies inside the first entry of the room's blocks, x 204 to 244 and y 140 to 156, so
  // the walk is made with free set. holdPartner then puts him slightly further back, at y 132.
  yield g.walkTo('plimb', 224, 150, { free: true });
  holdPartner(g);
  g.sfx('clang');
  yield* lines`
    plimb: Клетка! У меня своя комната!
    flinder: А ты, шляпа, бери коробку. Отнеси кассеты Воттлу. И захвати Мастеру сыра.
    drovik: Кассеты. Сыр. Перематывать не надо.
  `(g);
  g.give('tapes');
  yield* g.goRoom('homegate', { x: 236, y: 164, dir: 's' }, { fade: 1.5 });
}

/**
 * Cages the partner: he is dropped from the inventory, where he counts as a usable item, and stops
 * following the hero. Both firstVisit and setup call it, so it has to give the same result when
 * repeated.
 */
export function holdPartner(g: Game): void {
  g.flags.plimbAway = true;
  g.drop('plimb');
  g.place('plimb', 'studio', 224, 132, 's');
  Object.assign(g.actor('plimb'), { visible: true, scripted: true, follow: null });
}

/**
 * Raises finale before anything is said, since the flag switches the room's music and turns
 * talking to the trio into giving commands. The flash and sound copy the first hypnosis, but the
 * hero's hypno is left untouched here: the helmet is on.
 */
export function* finaleStart(g: Game): Script {
  g.flags.finale = true;
  placeTrio(g, true);
  g.hero.helmet = true;
  yield* lines`
    plimb: Дровик! Ты в дуршлаге! Как красиво! Из тебя не течёт!
    flinder: Опять шляпа? Ах, уже не шляпа. Смотри на спиральку!
  `(g);
  g.sfx('hypno');
  g.fx.flash = 0.6;
  yield 0.5;
  g.sfx('clang');
  yield* lines`
    drovik: Дзынь. Стекло по макаронному желобку.
    flinder: Взять его! Офри, Зенок, Толлап! Слушать волну Мастера!
    drovik: Странно. У меня в шлеме его голос. Проволока ловит его волну.
    drovik: А если я в неё что-нибудь скажу?
  `(g);
}

/** One of the three, as he can be spoken to. */
const member = (name: string): Hot => ({
  name,
  walk: [70, 174],
  face: 'e',
  look: ({ flags }: Game) =>
    flags.finale
      ? `${name}. Глаза крутятся, кулаки сжаты. Ждёт приказа и послушается любого, кто говорит на волне Мастера.`
      : `${name}.`,
  use: 'Не трогать. Заряжен.',
  *talk(g: Game): Script {
    if (!g.flags.finale) {
      yield g.say('drovik', `Эй, ${name}!`);
      return;
    }
    // All three open the same conversation, so a command is chosen there and does not depend on
    // which of them was clicked.
    yield g.talkTo('cmd');
  },
  items: {
    gun: 'Нет. Они под гипнозом. И их трое.',
    glove: 'Пока я уложу одного, двое снимут с меня шлем.',
    launcher: 'Газ, а рядом Плимб. Он, правда, обрадуется. Но нет.',
  },
});

/** He sees himself at last, and likes what he sees. */
function* lastTape(g: Game): Script {
  // The tape has not been dropped yet at this point, so a try made too early costs the player
  // nothing.
  if (!g.flags.cornered) {
    yield* lines`
      flinder: Не трогай аппаратуру! У меня пульт, я всё выключу!
      drovik: Выключит. Сначала пульт, камера и Плимб. Потом кино.
    `(g);
    return;
  }
  yield reach(g);
  g.sfx('vcr');
  g.drop('tape');
  g.music('finale');
  yield g.say('drovik', 'Флиндер. «Счастье за сорок минут». Перематывать не буду.');
  g.sfx('tvon');
  // Set before flinder moves, because setup puts him back at his starting place only while playing
  // is unset.
  g.flags.playing = true;
  g.fx.flash = 0.8;
  yield* lines`
    tvb: Здравствуй, дорогой зритель. Сядь поудобнее.
    flinder: Выключи! Где пульт? Мама, отдай пульт!
    tvb: Ты хороший. Тебя любят. Тебя очень видно.
    flinder: …Меня?
    tvb: Тебя. Садись. Сегодня на тебе никто не сидит.
  `(g);
  g.actor('flinder').hypno = true;
  // The armchair is inside the second blocked area, x 262 to 318 and y 140 to 160, hence free
  // again. The sitting pose is given only after he arrives, with keepAct so that it lasts through
  // the talk.
  yield g.walkTo('flinder', 286, 152, { free: true, speed: 0.6 });
  Object.assign(g.actor('flinder'), { act: 'sit', keepAct: true });
  yield* lines`
    drovik: Сел. В кресло. Впервые в кресло, а не креслом.
    flinder: Мягко… Так вот что они все чувствовали. Отпускаю всех. Перематывайте.
  `(g);
  // The trio wakes only after he has said he lets everyone go, and their lines below are spoken
  // without spirals in their eyes.
  for (const id of trio) g.actor(id).hypno = false;
  g.sfx('cheer');
  yield* lines`
    ofrey: Филя? Так это был ты?
    zenock: А мы на тебе прыгали.
    tollup: Я в тебя жвачку клеил. Семь сезонов.
    flinder: Я знаю. Я её храню.
    plimb: Стойте! А посередине-то кто сидел?!
    tollup: Я. Во всех ролях. Меня просто ни разу не спросили.
    plimb: Двадцать лет! Я сейчас буду плакать, но радостно! Вот! Уже!
  `(g);
  yield* epilogue(g);
}

/**
 * The last scene, run by lastTape as its final step. The room is changed between fadeOut and
 * fadeIn, so the player does not see actors appear or the helmet vanish.
 */
function* epilogue(g: Game): Script {
  yield g.fadeOut(1);
  Object.assign(g.flags, { finale: false, over: true });
  g.hero.helmet = false;
  g.setRoom('office', { x: 190, y: 168, dir: 'e' });
  g.place('plimb', 'office', 156, 172, 'e');
  g.place('monkey', 'office', 112, 156, 's');
  yield g.fadeIn(1);
  yield* lines`
    drovik: Дело закрыто. Офри красит заборы, за деньги. Зенок носит продукты старушкам, до дома.
    plimb: А Толлап играет всех остальных!
    drovik: Флиндеру дали передачу. Двадцать минут по средам. В кадре он, сидит.
    plimb: Я смотрел! Там ничего не происходит! Я плакал!
  `(g);
  const monkey = g.actor('monkey');
  // Holds a pose when given a name and releases it when given an empty string: 'clap' sets keepAct
  // to true, '' sets it to false. Each clap call therefore needs a later empty one to stop the
  // monkey.
  const clap = (act: string) => Object.assign(monkey, { act, keepAct: act !== '' });
  clap('clap');
  g.sfx('cymbal');
  yield* lines`
    monkey: ДЕЛО ЗАКРЫТО! ПО ФОРМЕ!
    drovik: Я был против обезьяны.
    plimb: А она была за!
  `(g);
  clap('');
  g.sfx('bell');
  yield 0.6;
  clap('clap');
  g.sfx('cymbal');
  g.sfx('bell');
  yield g.say('monkey', 'ТЕЛЕФОН! ТЕЛЕФОН!');
  clap('');
  g.place('nibbet', 'office', 211, 130, 'e');
  Object.assign(g.actor('nibbet'), { visible: true, act: '', keepAct: false });
  g.sfx('squeak');
  yield g.walkTo('nibbet', 284, 152, { free: true, speed: 2 });
  yield* lines`
    nibbet: Алло. Сыскное бюро.
    nibbet: Да. Нет. Он стоит с открытым ртом.
    nibbet: Корова? В телевизоре? Третьи сутки улыбаются? Записываю.
    drovik: Плимб. Шкаф.
    plimb: Уже несу пистолет!
  `(g);
  yield 0.5;
  yield g.fadeOut(0.8);
  // Comes last, after the screen is dark, so the game is not marked as ended while the phone scene
  // is still playing.
  g.ended = true;
}

export const studioRoom: Room = {
  name: 'Студия Мастера',
  // A function, so the tune follows the finale flag. lastTape also asks for 'finale' directly when
  // the tape starts.
  music: ({ flags }) => (flags.finale ? 'finale' : 'studio'),
  floor: [[8, 146, 312, 146, 318, 195, 2, 195]],
  blocks: [
    [204, 140, 244, 140, 244, 156, 204, 156],
    [262, 140, 318, 140, 318, 160, 262, 160],
  ],
  depth: [146, 0.95, 195, 1.1],
  paint: paintStudio,
  drawBack: drawStudio,
  sprites: studioSprites,
  // Puts the trio back under hypnosis on every setup. The partner is caged here only when he is
  // away and the detective is cured; during the first visit firstVisit calls holdPartner itself.
  setup(g) {
    placeTrio(g, true);
    if (!g.flags.playing) {
      g.place('flinder', 'studio', 262, 164, 'w');
      Object.assign(g.actor('flinder'), { visible: true, hypno: false, act: '', keepAct: false });
    }
    if (g.flags.plimbAway && g.flags.drovikCured) holdPartner(g);
  },
  actors: {
    ofrey: member('Офри'),
    zenock: member('Зенок'),
    tollup: member('Толлап'),
    plimb: {
      look: ({ flags }: Game) =>
        flags.cageOpen ? 'Плимб на свободе. Свобода насторожилась.' : 'Плимб в клетке. Выглядит как на курорте.',
      // Returns the chosen script without calling it, unlike the scripts above, which pass g to
      // lines and run the result at once.
      talk: ({ flags }: Game) =>
        flags.cageOpen
          ? lines`
              plimb: Я вышел в нарисованную дверь! Я теперь немножко картина!
            `
          : lines`
              drovik: Плимб, держись.
              plimb: Я держусь! Тут прутья специально!
            `,
      *use(g: Game): Script {
        if (g.flags.cageOpen) yield g.say('plimb', 'Толкаешься! Значит, всё хорошо!');
        else yield g.say('drovik', 'Клетка заперта. Замка нет. Просто очень уверенная клетка.');
      },
    },
    flinder: {
      name: 'Флиндер',
      walk: [206, 176],
      face: 'e',
      look: [
        'Флиндер. Волосы жёлтые, зубы белые, спина вдавленная.',
        'Когда волнуется, приседает и разводит руки. Как будто… подлокотники.',
      ],
      use: 'Между нами трое его поклонников. Пробовать не стану.',
      talk: [
        lines`
          drovik: Зачем вам это?
          flinder: Чтобы на меня СМОТРЕЛИ! А не САДИЛИСЬ!
        `,
        lines`
          flinder: Пульт у меня! Камера у меня! Кролик у меня! А у тебя кастрюля!
          drovik: Дуршлаг.
        `,
      ],
      items: {
        gun: 'Стрелять в телеведущего при зрителях. Рейтинг подскочит, а мне потом жить.',
        glove: 'Троица не подпустит. Сначала надо занять её делом.',
        cheese: lines`flinder: Сыр потом! Сначала слава!`,
        swiss: lines`flinder: С дырками? Вы намекаете на мой бюджет?`,
        tape: 'Показать ему его же кассету? На словах он её знает. Надо на экране.',
      },
    },
  },
  hot: [
    {
      id: 'door',
      rect: [0, 70, 24, 100],
      walk: [30, 172],
      face: 'w',
      name: 'Выход',
      look: 'Над дверью горит «ЭФИР». Выходить невежливо.',
      talk: 'Подожди меня, дверь.',
      use: 'Взялся за ручку. Посмотрел на Плимба. Отпустил ручку.',
      exit: 'Без Плимба не уйду. Кто-то же должен мешать мне думать.',
    },
    {
      id: 'camera',
      rect: [34, 62, 40, 60],
      name: 'Гипнокамера',
      look: ({ flags }: Game) =>
        flags.cameraOff
          ? 'Камера в корзине. Снимает изделие народных промыслов.'
          : 'Смотрит на меня. Мигает. Дуршлаг позвякивает.',
      use: 'Высоко, на кране. Достанет тот, кто привык брать с верхней полки.',
      talk: 'Я без грима.',
      items: {
        gun: 'Объектив пуленепробиваемый. Его проверяли критиками.',
        ball: 'Шар остался в прошлом. Под окном.',
        plimb: lines`plimb: Привет, мама! У меня нет мамы! Привет, чья-нибудь мама!`,
      },
    },
    {
      id: 'screen',
      rect: [96, 22, 104, 62],
      name: 'Огромный экран',
      look: ({ flags }: Game) =>
        flags.playing ? 'Флиндер смотрит на Флиндера. Оба тронуты.' : 'Экран во всю стену. Ждёт, чем бы нас накормить.',
      use: 'Управляется с магнитофона под ним. Или с пульта, а пульт не у меня.',
      talk: 'Громкий. Не переспорю.',
      items: { gun: 'Не сейчас. Он мне ещё нужен, как ни стыдно.', tape: lastTape },
    },
    {
      id: 'recorder',
      rect: [128, 96, 42, 16],
      walk: [92, 176],
      face: 'e',
      name: 'Студийный магнитофон',
      look: 'Магнитофон. К нему подключён весь экран. Мигает 12:00, и здесь тоже.',
      talk: 'Что ты будешь сегодня?',
      // Gives the same condition that lastTape checks: until flinder is cornered, the remote makes
      // the recorder useless.
      use: ({ flags }: Game) =>
        flags.cornered ? 'Нужна кассета. Такая, какую смотреть нельзя.' : 'Пока у Флиндера пульт, он всё выключит.',
      items: {
        tape: lastTape,
        hanger: 'Проволоку я уже пустил на голову.',
        swiss: 'Зажуёт. Нам нужно, чтобы зажевало не плёнку.',
      },
    },
    {
      id: 'pile',
      rect: [70, 128, 26, 22],
      walk: [84, 172],
      face: 'n',
      name: 'Гора кассет',
      look: 'Тираж. Миллион «Счастья». Сорок миллионов минут.',
      talk: 'Хором молчат.',
      // Hands out a tape only if the player has none, so there is at most one from this pile at a
      // time. Someone who arrives without it can still finish, since lastTape needs it.
      *use(g: Game): Script {
        if (g.has('tape')) yield g.say('drovik', 'Одна у меня с собой. Я её берёг для особого случая.');
        else {
          yield reach(g);
          g.give('tape');
          g.sfx('pickup');
          yield g.say('drovik', 'Взял одну. Инвентаризации сегодня не будет.');
        }
      },
    },
    {
      id: 'armchair',
      rect: [264, 98, 48, 56],
      walk: [252, 178],
      face: 'n',
      name: 'То самое кресло',
      look: [
        'Кресло из передачи. В спинке две дырочки. Ровно для глаз.',
        'Внутри пусто, только подстаканник и пожелтевший сценарий.',
      ],
      use: lines`
        flinder: НЕ САДИСЬ!
        drovik: Я и не собирался.
        flinder: Все так говорят! А потом девять сезонов!
      `,
      talk: 'Здравствуйте. Вы кто?',
      items: { plimb: lines`plimb: Мягкое! И тёплое! И кого-то жалко!`, gun: 'Дырочки в нём уже есть.' },
    },
    {
      id: 'laugh',
      rect: [206, 40, 44, 34],
      name: 'Смеющаяся машина',
      look: ['Машина закадрового смеха. Смеётся, когда включают. Плачет сама.', 'Рычаг: «хи», «ха», «как в жизни».'],
      use: ['Ха-ха-ха. Это была она, не я.', 'Ха. Даже машина устала.'],
      talk: lines`
        drovik: Заходит детектив в студию…
        flinder: Это моя машина! Шути в свою!
      `,
    },
  ],
};
