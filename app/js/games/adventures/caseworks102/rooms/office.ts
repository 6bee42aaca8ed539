/*
 * Runs the detective bureau, where a case begins once the television is switched off and the
 * telephone can be heard. switchTelly toggles flags.tvOff, answerPhone needs it before it sets
 * caseOpen, and caseOpen in turn unlocks the street door and stops the ringing in ambient. The
 * television appears twice: as a closeup during watch and playTape, and as a small animated
 * picture that telly lays over the room. Later events, held in bearFried, chaseWon and
 * contractWon, change the greetings, the broadcast and whether Nibbet is at home. Closet,
 * television and case state live in g.flags, so scripts and drawing read the same values.
 */
import { flinderHair } from '../../kit/cast/flinder.ts';
import { tavraBust, tavraHead } from '../../kit/cast/heads.ts';
import { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, rectFill } from '../../kit/paint/tools.ts';
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Room, Script } from '../../kit/records.ts';
import { greet, reach } from '../../kit/stage/deeds.ts';
import type { Game, SayOptions } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { freed } from '../stage.ts';

/** The telephone rings, but a television laughs louder. */
export function* opening(g: Game): Script {
  // The card takes the current time as its starting point and stays up until closeup is cleared
  // after the pause.
  g.closeup = { kind: 'titlecard', t0: g.time, lines: ['CASEWORKS', 'Дело 102', 'LAUGHBOX'] };
  yield 4;
  g.closeup = null;
  g.sfx('laughtrack');
  // Not yielded, so the grin runs alongside the laughter and the first lines instead of holding
  // them back.
  g.anim('plimb', 'grin', 2.5);
  yield* lines`
    plimb: Ха-ха-ха! Ой, не могу! Дровик, иди сюда, тут смешно!
    drovik: Что смешного?
    plimb: Не знаю! Там загорается «СМЕХ», и я смеюсь! Третий день!
    tavra: Не переключайтесь, мои хорошие. Нет, правда. Не переключайтесь.
  `(g);
  // The ringing planted here is what ambient keeps repeating until the case is open.
  g.sfx('bell');
  yield* lines`
    drovik: Звонит телефон. Или это в телевизоре.
    plimb: Давай досмотрим и узнаем!
  `(g);
}

/** Over the wood of the set, so that one sees the programme. */
const belowScreen = { x: 139, y: 197, width: 250 };

/** A line that comes from the television closeup. */
export const tv = (g: Game, text: string, color: number, options: SayOptions = {}) =>
  g.say(null, text, { key: 'tv', color, ...belowScreen, ...options });

/**
 * Shows the sitcom tape in a closeup, with its own music. The room's state has to be put back by
 * hand at the end: the closeup cleared and the office music started again. The tape is not taken
 * from the player, as Drovik's last line says he is keeping it.
 */
function* playTape(g: Game): Script {
  yield reach(g);
  g.sfx('vcr');
  g.closeup = { kind: 'tv2', prog: 'sitcom', t0: g.time };
  g.music('sitcom');
  yield tv(g, 'Познакомьтесь: наш новый повар. Говорит мало, жуёт вдумчиво.', C.orange[4]);
  g.sfx('laughtrack');
  yield tv(g, 'Какой ужин! Я не ел так с тех пор, как играл голодающего!', C.purple[4]);
  g.sfx('laughtrack');
  // A pause that leaves the picture up for the second laugh before the closeup goes.
  yield 1.2;
  g.closeup = null;
  g.music('office');
  g.sfx('vcr');
  yield* lines`
    plimb: Ты видел? Там, в углу, за кадром! Это я! Я молчал! Я молчал лучше всех!
    drovik: Запись оставлю себе. Ведущей она нужнее, чем нам.
  `(g);
}

/**
 * The telephone's use calls this only while caseOpen is unset. With the television on, the chief
 * is drowned out and Plimb points to the button; with it off, the full call takes place and the
 * case opens.
 */
function* answerPhone(g: Game): Script {
  yield reach(g);
  g.sfx('pickup');
  if (!g.flags.tvOff) {
    yield* lines`
      chief: Дровик! Тут третьи сутки публ…
      tavra: ХА-ХА-ХА! А теперь реклама меня!
      chief: …моя жена, и она улы…
      tavra: ОСТАВАЙТЕСЬ С НАМИ!
      drovik: Ничего не слышу. Телевизор смеётся громче комиссара.
    `(g);
    g.sfx('hangup');
    yield g.say('plimb', 'Там есть кнопка! Но нажимать её я не разрешаю! Хотя ты не спрашивал!');
    // Leaves caseOpen untouched, so the telephone goes on ringing and can be tried again after the
    // television is off.
    return;
  }
  yield* lines`
    drovik: Бюро.
    chief: Наконец-то! Кто у вас там хохотал?
    drovik: Напарник. По команде.
    chief: Вот! Вот! Ток-шоу «Тавра». Публика третьи сутки не расходится. Сидит и улыбается.
    drovik: Может, интересно.
    chief: Там моя жена, Дровик. Она не улыбалась с девяносто первого года.
    plimb: Какое счастье!
    chief: Какое счастье? Ужин третий день не готовит себя сам!
    drovik: Зайдите и заберите.
    chief: Посторонних не пускают. К Тавре попадают только гости. А в гости зовут знаменитых.
    drovik: Мы знаменитые?
    chief: Я вас знаю. И то по службе.
    drovik: Берёмся.
  `(g);
  g.sfx('hangup');
  // Lets the street door work, silences the bell in ambient and turns later uses of the telephone
  // into dialling.
  g.flags.caseOpen = true;
  yield* lines`
    plimb: Мы станем звёздами! Я буду раздавать автографы! Я уже умею букву «П»!
    drovik: Едем в телецентр. Машина внизу.
    plimb: А если там спросят, что мы умеем?
    drovik: Скажем правду. Потом убежим.
  `(g);
}

/** The rat, who has had a hard day. */
function* nibbetTalk(g: Game): Script {
  if (!g.flags.chaseWon) {
    yield g.say('drovik', 'Ниббет! Ты дома?');
    yield 0.8;
    yield g.say('drovik', 'Нету. На коврике записка: «Ушёл на дело. Ваше не трогал».');
    return;
  }
  g.place('nibbet', 'office', 211, 128, 'w');
  // The peeking pose is kept through the conversation by keepAct. The room's setup undoes both,
  // and sends him away again, on the next visit.
  Object.assign(g.actor('nibbet'), { visible: true, act: 'peek', keepAct: true });
  g.sfx('squeak');
  yield g.say('nibbet', 'Я на больничном. Производственная травма: крышка люка.');
  yield g.talkTo('nibbet');
}

/**
 * Looking at the set shows the broadcast as a closeup, or a dark screen if it is off. It leaves
 * tvOff alone; switching is left to switchTelly.
 */
function* watch(g: Game): Script {
  if (g.flags.tvOff) {
    yield g.say('drovik', 'Выключен. В экране отражается бюро. Тоже передача, но без бюджета.');
    return;
  }
  // The condition groups as (first time or bearFried), so the first look shows 'tavra', later
  // looks show 'rerun', and once the bear is fried it is 'tavra' again for good.
  g.closeup = { kind: 'tv2', prog: g.first('rerun') || g.flags.bearFried ? 'tavra' : 'rerun', t0: g.time };
  // The three sayings go round in order: looks 1, 2 and 3 give indexes 0, 1 and 2, and the fourth
  // gives (4 - 1) % 3 = 0, the first again. The counter moves only while the bear is not yet
  // fried, since the list is not evaluated otherwise.
  const said = g.flags.bearFried
    ? 'Дорогие зрители, идите домой. Я тоже схожу. Я там не была с пятницы.'
    : [
        'Вам у нас хорошо. Вам у нас хорошо. А сейчас вам станет ещё лучше.',
        'Моргать не обязательно. Мишка поморгает за вас.',
        'А теперь повтор повтора. Вы его любите. Вы просто ещё не знаете.',
      ][(g.count('watched') - 1) % 3]!;
  yield tv(g, said, C.orchid[4]);
  g.closeup = null;
  // bearFried is tested first, so the one-time remark about the bear's eyes is neither spoken nor
  // used up after the bear is gone.
  if (!g.flags.bearFried && g.first('bearSeen'))
    yield* lines`
      drovik: У неё на столе медведь. Глаза крутятся. У публики тоже крутятся.
      plimb: И у меня! Правда, в разные стороны!
    `(g);
  else yield g.say('plimb', 'Она сказала «хорошие»! Это она про меня!');
}

/**
 * Turns the television on or off, with the sound chosen from the new state. The first time it goes
 * dark, Drovik draws attention to the telephone, which is the step the case needs next.
 */
function* switchTelly(g: Game): Script {
  yield reach(g, 0.3);
  // The flag flips before the remarks, so the small picture, the laughter in ambient and
  // answerPhone already follow the new state.
  g.flags.tvOff = !g.flags.tvOff;
  g.sfx(g.flags.tvOff ? 'click' : 'tvon');
  if (!g.flags.tvOff) yield g.say('plimb', 'Она вернулась! Она скучала! Я вижу по глазам! По обоим мишкиным!');
  else if (g.first('tvOff'))
    yield* lines`
      plimb: Она погасла! Дровик, ты её убил!
      drovik: Я её выключил.
      plimb: А… что мы теперь делаем?
      drovik: То, что было до телевизора. Слышишь? Телефон.
    `(g);
  else yield g.say('drovik', 'Тишина. Слышно, как у нас нет денег.');
}

/**
 * Kept under its own name because the room below replaces paint and drawBack and still has to call
 * the originals.
 */
const set = officeSet(({ flags }) => ({
  closetOpen: Boolean(flags.closetOpen),
  cheese: 'none',
  hanger: true,
  phone: true,
  tape: false,
}));

/**
 * Finished small pictures of the show, by pose. Two values of hypno, two of talk and eight of anim
 * allow 32 entries at most, so it cannot grow without end. A stored picture is reused as it is, so
 * anything that moves must be drawn on the frame and not on the picture.
 */
const shown = new Map<string, Buf>();

/** A third of the size: of nine pixels the colour that most of them have, outlines last. */
function third(large: Buf): Buf {
  const small = new Buf(large.w / 3, large.h / 3);
  for (let y = 0; y < small.h; y++)
    for (let x = 0; x < small.w; x++) {
      // Reads the block row by row: at 0 to 2 is its top row, and at 5 is the right end of the
      // middle one.
      const nine = Array.from({ length: 9 }, (_, at) => large.get(x * 3 + (at % 3), y * 3 + Math.floor(at / 3)));
      // Black starts five votes down, so that outlines do not swallow the small picture. Five
      // black against four pink scores 0 to 4 and gives pink; eight black against one pink scores
      // 3 to 1 and stays black. A wholly black block has no rival and stays black too.
      const votes = (colour: number) => nine.filter((one) => one === colour).length - (colour === C.black ? 5 : 0);
      small.set(
        x,
        y,
        nine.reduce((best, one) => (votes(one) > votes(best) ? one : best)),
      );
    }
  return small;
}

/** The show, as small as it deserves: her, her desk's edge, and lights that run. */
function telly(frame: Buf, { flags, time }: Game, camX: number): void {
  if (flags.tvOff) return;
  // One step counter, six to a unit of time, drives both mouth and movement. At time 1.5 it is 9:
  // 9 % 3 is 0, so talk is false, and 9 % 8 gives anim 1. The mouth therefore moves on two steps
  // out of three.
  const pose = { hypno: !flags.bearFried, talk: Math.floor(6 * time) % 3 !== 0, anim: Math.floor(6 * time) % 8 };
  // Joins the values in the order they are written in pose, such as 'true,false,1'. A new field
  // that affects the drawing has to be put in pose, or pictures that differ would share a key.
  const key = Object.values(pose).join();
  let picture = shown.get(key);
  if (!picture) {
    const large = new Buf(87, 63);
    // The backdrop changes shade at row 27, a multiple of three, so the border falls cleanly on
    // row 9 of the small picture.
    for (let y = 0; y < 63; y++) rectFill(large, 0, y, 87, 1, C.plum[y < 27 ? 3 : 2]!);
    const pen = new Pen(large, 45, 30, 1.02);
    tavraBust(pen, 28);
    tavraHead(pen, 0, 0, pose);
    picture = third(large);
    // The desk is painted after shrinking, straight onto rows 17 to 20, so its single gold line
    // cannot be lost in the vote. Being painted last, it also covers the lower part of the bust.
    for (let y = 17; y < 21; y++) rectFill(picture, 0, y, 29, 1, y === 17 ? C.gold[3] : C.pink[2]);
    shown.set(key, picture);
  }
  // Positions are in room coordinates, so camX is taken off here and for each light below to keep
  // them on the screen as the view scrolls.
  blit(frame, picture, 176 - camX, 63);
  // Two points flicker while the bear still works. 189 % 8 is 5 and 192 % 8 is 0, so they stand
  // three colours apart and do not blink as one.
  if (!flags.bearFried) for (const x of [189, 192]) frame.set(x - camX, 69, C.cycle[(x + Math.floor(8 * time)) % 8]!);
  // Five lights along the desk's bottom row, from 178 to 202, inside the picture's span of 176 to
  // 204. Neighbours are one colour apart, so as time advances the colours seem to run along the
  // edge.
  for (let i = 0; i < 5; i++) frame.set(178 + 6 * i - camX, 83, C.cycle[(i + Math.floor(5 * time)) % 8]!);
}

export const officeRoom: Room = {
  ...set,
  name: 'Бюро',
  music: 'office',
  // The base set goes first and the wig on top of it; the other way round, the set would paint
  // over the wig. It shows only while the closet is open.
  paint(buf, g) {
    set.paint(buf, g);
    // A wig that has outlived its fame.
    if (g.flags.closetOpen) flinderHair(new Pen(buf), 117, 118);
  },
  // The television follows the set's own back layer for the same reason.
  drawBack(frame, g, camX) {
    set.drawBack(frame, g, camX);
    telly(frame, g, camX);
  },
  // Undoes what nibbetTalk left behind: the held pose is dropped and Nibbet goes out of sight. He
  // is moved only if he is in the office, so that a place given to him elsewhere is kept.
  setup(g) {
    const nibbet = g.actor('nibbet');
    Object.assign(nibbet, { act: '', keepAct: false });
    if (nibbet.room === 'office') g.place('nibbet', 'nowhere');
  },
  // Returns greet's script directly, so no generator is needed here. The three conditions do not
  // exclude one another; late in the story they can all hold at once.
  enter: (g) =>
    greet(g, [
      {
        key: 'officeRat',
        when: ({ flags }) => flags.chaseWon,
        say: lines`
          nibbet: Сестра! Воды! И сыра! И справку!
          plimb: Ниббет вернулся! Он стонет! Значит, живой!
        `,
      },
      {
        key: 'officeFree',
        when: ({ flags }) => flags.bearFried,
        say: lines`
          drovik: Тихо. Телевизор показывает заставку. Впервые смотрю с интересом.
        `,
      },
      {
        key: 'officeFame',
        when: ({ flags }) => flags.contractWon,
        say: lines`
          nibbet: Вам звонили поклонники. Я сказал, что вы заняты, и взял автограф у себя.
        `,
      },
    ]),
  // An endless loop that depends on the pause at its top to hand control back; without it a pass
  // that plays nothing would spin for ever.
  *ambient(g): Script {
    for (;;) {
      yield 5;
      // The bell rings while the case is unopened, but not over a running script or a dialog.
      if (!g.flags.caseOpen && !g.busy && !g.dialog) g.sfx('bell');
      else if (!g.flags.tvOff && !g.flags.bearFried && !g.busy && g.time % 3 < 1) g.sfx('laughtrack');
    }
  },
  actors: {
    nibbet: {
      name: 'Ниббет',
      look: [
        'Ниббет. Лапа перевязана моим галстуком. Галстук я искал с мая.',
        'Раненый гонщик. Просит сыр и сочувствие. Сыра нет.',
      ],
      use: 'nibbet: Не трогать. Я застрахован. У вас.',
      talk: nibbetTalk,
      items: {
        cream: 'nibbet: Видеть её не могу. Мы думали, это сливки.',
        coin: 'nibbet: Пятьдесят центов? За моральный ущерб беру от доллара.',
        gun: 'nibbet: Лежачего? Я ещё даже не лёг!',
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...office.door,
      name: 'На улицу',
      look: [
        '«ксыС». Изнутри мы звучим как шведская фирма.',
        'Вчера приходил клиент. Увидел, что Плимб смеётся, и ушёл с алиби.',
      ],
      talk: lines`
        drovik: Кто там?
        plimb: Там улица! Она никогда не отвечает, но она там!
      `,
      // Keeps the player in until the call has been taken. The extra line is given only with the
      // television on, because Plimb's plea not to switch it off is really the hint to do so.
      *exit(g: Game): Script {
        if (!g.flags.caseOpen) {
          yield* lines`
            drovik: Телефон звонит. А я на работе. Совпадение, которым надо пользоваться.
          `(g);
          if (!g.flags.tvOff) yield g.say('plimb', 'Только телевизор не выключай! Телефон без него станет слышно!');
          return;
        }
        g.sfx('door');
        yield* g.goRoom('street', { x: 300, y: 146, dir: 's' });
      },
      items: {
        gun: 'plimb: Если выстрелить в дверь, войдут те, кто стучал! Нет! Наоборот! Я запутался! Не стреляй!',
        plimb: 'plimb: Я швейцар! Проходите! Вы первый! Вы вообще первый!',
        paper: 'Подложил газету под дверь. Теперь у нас доставка.',
      },
    },
    {
      id: 'lightSwitch',
      ...office.lightSwitch,
      name: 'Выключатель',
      look: 'Выключатель. Отец говорил: «Уходя, гаси». И ушёл, и погасил.',
      talk: 'plimb: Он сказал «щёлк»! Теперь я! ЩЁЛК! Ой, темно. А, это я зажмурился.',
      // Flips the darkness first and then comments on the new state. In the dark the remark
      // depends on tvOff, since a running television still glows.
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.sfx('click');
        g.fx.dark = !g.fx.dark;
        if (!g.fx.dark) yield g.say('drovik', 'Так лучше. При свете она хотя бы не светится.');
        else if (g.flags.tvOff) yield g.say('plimb', 'Темно! И тихо! Дровик, мы внутри телефона?');
        else yield g.say('plimb', 'Смотри! В темноте ведущая светится ярче! Как гнилушка, только красивая!');
      },
      items: { gun: 'Выключатель выключают пальцем. Это его единственная просьба.' },
    },
    {
      id: 'hanger',
      ...office.hanger,
      name: 'Вешалка',
      look: [
        'Новая вешалка. Старая пошла в антенны и, говорят, принимает четыре программы.',
        'Висит ровно. Единственная в бюро, у кого всё на своём месте.',
      ],
      use: 'Пусть висит. Второй раз проволока меня не спасёт, это была бы уже привычка.',
      talk: 'Костюм я так и не купил. Куда в нём идти, я ещё придумал бы. Не придумал, с кем.',
      items: {
        lampshade: 'Абажур на вешалке. Почти гость.',
        plimb: 'plimb: Повесь меня за уши! Они для этого!',
        banjo: 'Инструмент должен отдыхать. Желательно вечно.',
      },
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф напарника',
      // Reads closetOpen at the time of looking, the same flag that the set and paint use, so the
      // words agree with what is drawn.
      look: ({ flags }: Game) =>
        flags.closetOpen
          ? [
              'Парик Флиндера. Сияет сам по себе. Моль его обходит.',
              'Сыра больше нет. Плимб вышел на пенсию и вернулся в тот же вечер.',
            ]
          : [
              'Из щели идёт золотой свет. Или там клад, или там укладка.',
              'На дверце табличка: «Музей. Вход сыр». Сыр зачёркнут.',
            ],
      talk: lines`
        drovik: Флиндер?
        plimb: Там только волосы! Они не разговаривают! Днём.
      `,
      // Opens or shuts the closet. The remark about the wig is asked for only on opening, so
      // shutting cannot use it up; later openings pass without words.
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('door');
        g.flags.closetOpen = !g.flags.closetOpen;
        if (g.flags.closetOpen && g.first('closet102'))
          yield* lines`
            plimb: Причёска Флиндера! Смотри, она до сих пор блестит! Я ей по вечерам читаю!
            drovik: Ведёт себя тихо. Без хозяина она почти приличная.
          `(g);
        else if (!g.flags.closetOpen) yield g.say('drovik', 'Закрыл. Спокойной ночи, причёска.');
      },
      items: {
        gun: 'Стрелять в парик. Пробор у него и так ровный.',
        cream: 'Уложить парик пеной? Тогда он точно захочет в эфир.',
        lampshade: 'Абажур на парик. Получится торшер, который вёл ток-шоу.',
      },
    },
    {
      id: 'shelf',
      ...office.shelf,
      name: 'Полка',
      look: [
        'Закрытых дел теперь два. Бутерброд закрыли тоже.',
        'Папка «Шоквайр». Внутри макаронина и благодарность от дуршлага.',
        'Книга «Как стать звездой». Глава первая: сгореть.',
      ],
      use: 'В книге закладка: карта побережья. Отец крестиком отметил, где будет купаться.',
      talk: 'plimb: У нас два закрытых дела, и одно открытое, и одно с колбасой! Четыре! Нет, колбасы уже нет! Три!',
      items: { paper: 'Рано в архив. Она ещё пахнет типографией и неправдой.' },
    },
    {
      id: 'tv',
      ...office.tv,
      name: 'Телевизор',
      look: watch,
      use: switchTelly,
      // A dark set gets a remark from Drovik, a running one an answer from the host. This looks at
      // tvOff alone, not at bearFried.
      talk: ({ flags }: Game) =>
        flags.tvOff
          ? 'Молчит. Это лучшая его передача.'
          : lines`
              drovik: Вы меня слышите?
              tavra: Мы вас даже видим, мой хороший. Поправьте шляпу.
              drovik: …поправил.
            `,
      items: {
        gun: lines`
          drovik: Так переключают каналы навсегда.
          plimb: А можно пультом?
          drovik: Пульт у нас ты.
        `,
        tape: 'Кассету ниже. Сюда можно только кулаком.',
        cream: 'Побрить ведущую через стекло? Нет. Хотя рейтинг был бы.',
        plimb: 'plimb: Я внутрь! Там тепло и все смеются!',
      },
    },
    {
      id: 'vcr',
      ...office.vcr,
      name: 'Видеомагнитофон',
      look: [
        'Мигает 12:00. Прошёл уже целый эпизод, а у него всё полдень.',
        'Ждёт кассету. В глазах надежда, в головках пыль.',
      ],
      use: 'Пусто. Кассету бы. Желательно такую, после которой остаёшься собой.',
      talk: 'Двенадцать так двенадцать.',
      items: {
        tape: playTape,
        lampshade: 'Не лезет. И слава богу, за него платить не нам.',
        paper: 'Газету он зажуёт, а потом будет мигать новостями.',
        plate: 'Компакт-диск изобрели не так.',
      },
    },
    {
      id: 'hole',
      ...office.hole,
      name: 'Нора',
      // chaseWon decides here, as it does in nibbetTalk and in the use below, so the hole is
      // described as empty exactly as long as Nibbet does not answer from it.
      look: ({ flags }: Game) =>
        flags.chaseWon
          ? 'На коврике написано «Больница. Тихо». Рядом поднос для передач. С намёком.'
          : 'Темно и прибрано. Хозяин вышел. У порога следы маленьких шин.',
      talk: nibbetTalk,
      use: ({ flags }: Game) =>
        flags.chaseWon
          ? 'nibbet: Посетителям с двух до трёх. С сыром в любое время.'
          : 'Пошарил. Нашёл квитанцию на бензин. На мой бензин.',
      items: {
        cream: lines`
          drovik: Вещественное доказательство узнаёшь?
          nibbet: Впервые вижу. А на вкус второй раз.
        `,
        gun: 'Крыса на больничном. Стрелять только по направлению врача.',
        plimb: 'plimb: Ниббет! Я принёс тебе меня!',
        coin: 'Бросил бы на счастье, да она отсюда не возвращается.',
        plate: 'nibbet: Пустая? Это издевательство или анализ?',
      },
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окно',
      look: freed('Люди идут домой и ругают погоду. Соскучился и по людям, и по погоде.', [
        'Внизу никого. Все дома, все у телевизора.',
        'Во всех окнах напротив один и тот же розовый свет. И один и тот же смех.',
      ]),
      use: freed(
        'Открыл. Внизу кто-то ругается из-за места у тротуара. Постоял, послушал. Закрыл с сожалением.',
        'Открыл. Улица хором сказала «ха-ха-ха». Закрыл.',
      ),
      talk: freed(
        lines`
          drovik: Эй! Есть кто живой?
          passer: Мужчина, не кричите! Все живые, все устали!
        `,
        lines`
          drovik: Эй! Есть кто живой?
          passer: Тише! Тут реклама интересная!
        `,
      ),
      items: {
        gun: freed('Люди только проснулись. Пусть сначала поедят.', 'passer: Стреляйте потише! У нас кульминация!'),
        paper: 'Сложил самолётик? Нет. В газете может быть про нас.',
        plate: 'Летающая тарелка над кварталом. Завтра бы об этом написали, и платить пришлось бы Воттлу.',
      },
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Телефон',
      // Follows caseOpen, in step with the bell that ambient rings.
      look: ({ flags }: Game) =>
        flags.caseOpen
          ? 'Молчит. Теперь он тоже знает, что мы заняты.'
          : 'Звонит так, что подпрыгивает. Или это пол смеётся.',
      talk: lines`
        drovik: Перестань.
        plimb: Он хочет, чтобы его подняли! Я его понимаю! Я тоже всегда хочу!
      `,
      // The first useful call goes to answerPhone, which may fail and be repeated while the
      // television is on. After caseOpen is set, the telephone dials out and opens its own
      // conversation, and the television no longer matters.
      *use(g: Game): Script {
        if (!g.flags.caseOpen) yield* answerPhone(g);
        else {
          yield reach(g, 0.4);
          g.sfx('dial');
          yield g.talkTo('phone');
        }
      },
      items: {
        gun: 'Мама по нему звонит. Рука не поднимется.',
        coin: 'Он домашний. Монету примет, но сдачи не даст и не перезвонит.',
        plimb: 'plimb: Алло! Это Плимб! Кого позвать? Меня? Сейчас!',
      },
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Место для холодильника',
      look: [
        'Холодильника нет. Зато меловой контур подновили.',
        'После каждого дела мы становимся к нему на один холодильник ближе.',
      ],
      use: lines`
        plimb: Я положил туда суп!
        drovik: И где он?
        plimb: На полу! Но ровно в контуре!
      `,
      talk: 'Потерпи. Прославимся, и ты появишься.',
      items: {
        plate: 'Поставил пустую тарелку в пустой холодильник. Натюрморт «Вторник».',
        cream: 'Хранить в прохладном месте. Место есть. Прохлады нет.',
      },
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта квартала',
      look: [
        'Телецентр отмечен звёздочкой. Звёздочка от варенья.',
        'Плимб соединил все булавки ниткой. Получился Плимб.',
      ],
      use: 'Воткнул булавку. Карта сказала «ай». Нет, это Плимб, он держал её сзади.',
      talk: 'Здесь живут люди. Когда-то они ходили по улицам.',
      items: { gun: 'Город маленький. Промахнусь, и попаду в соседний.' },
    },
    {
      id: 'portrait',
      ...office.portrait,
      name: 'Портрет',
      look: [
        'Директор. За время дела он, кажется, поправился.',
        'Смотрит телевизор через мою голову. Вот почему он раньше так щурился.',
      ],
      use: lines`
        drovik: Под рамой лежит карамелька.
        plimb: Это не я. Это, наверное, кто-то с ним мирится.
        drovik: Из-за бутерброда?
        plimb: Тише.
      `,
      talk: lines`
        drovik: Шеф, нам нужен отгул.
        plimb: Он промолчал! Значит, отгул!
      `,
      items: {
        lampshade: 'Надел абажур на директора. Никто не заметил, даже директор.',
        plate: 'Нимб. Директор засмущался.',
      },
    },
    {
      id: 'cactus',
      ...office.cactus,
      name: 'Кактус',
      look: ['Политый. Плимб плакал от смеха, кактус стоял рядом.', 'Расцвёл одним цветком. Назло.'],
      use: ['Ай. Он меня помнит.', 'Ай. И я его.', 'Больше не трогаю. Ай. Это было на прощание.'],
      talk: 'Ты один не смотришь телевизор. Уважаю.',
      items: { cream: 'plimb: Не брей его! Он вырастет обратно злой!', plimb: 'plimb: Он колется по-дружески!' },
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: [
        'Нижний ящик починили. Теперь выпадает верхний.',
        'Под стеклом фотография первого клиента. Он закрывает лицо.',
      ],
      use: 'В ящике лежит «Заявление на славу». Не подписано. Видимо, ждало.',
      talk: 'Стол, отметь: я ушёл на телевидение. Если не вернусь, шляпа твоя.',
      items: {
        paper: 'Разложил газету. Стол стал выглядеть занятым.',
        gun: 'Положил. Взял. Прятать нечего, кроме того, что прятать нечего.',
      },
    },
  ],
};
