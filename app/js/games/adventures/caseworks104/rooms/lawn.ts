/*
 * Sets up and runs the lawn: who stands there, what is painted over the set, and what each look,
 * use, talk, exit or item answers. Almost every choice hangs on story flags kept on the game
 * object. On the way in, setup places the actors from those flags, and enter can then play an
 * arrival scene. Afterwards the handlers read the same flags afresh each time, so a flag set by
 * one script changes what the others say. Handlers that move the story on write flags too, such as
 * knowNumber, flyerTaken and zenockIn.
 */
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { cardsOf, flipCards, nomination, placeCard } from '../election.ts';
import { CARDS, NUMBER } from '../facts.ts';
import { eachCard } from '../items.ts';
import { loudspeaker } from '../slogans.ts';
import { ballotBox, boothGlass, cardStand, lawn, lawnSet } from '../view/lawn.ts';
import { heart } from '../view/props.ts';
import { voters } from '../voters.ts';

/**
 * The agent counts as held from harnicHold until puppetDown, and puppetDown wins when both are
 * set. Boolean turns a flag that was not set yet into a plain false.
 */
const isHeld = ({ flags }: Game) => Boolean(flags.harnicHold && !flags.puppetDown);
/**
 * The campaign is the stretch between two flags: election starts it and rampage ends it. With both
 * set this is false, while tests of election alone still hold, so the card stand and the ballot
 * box outlast the campaign.
 */
const isCampaign = ({ flags }: Game) => Boolean(flags.election && !flags.rampage);

/** Another guest of the house, who has come by his office in his own way. */
export function* zenockArrives(g: Game): Script {
  // He has to be placed first, because the walk below starts from this point at the left of the
  // lawn. The next line clears any act left on him, so he does not cross the grass in an old pose.
  g.place('zenock', 'lawn', 150, 168, 'e');
  Object.assign(g.actor('zenock'), { visible: true, scripted: true, act: '', keepAct: false });
  g.sfx('horn');
  yield g.walkTo('zenock', 292, 172, { free: true, speed: 1.4 });
  // The tagged block yields a function that takes the game, and yield* plays all of it before the
  // next step. Further down, handlers are given such a block uncalled, as a value.
  yield* lines`
    plimb: Это же Зенок! Который клал всё в корзину!
    zenock: Губернатор Зенок! Я теперь честный! У меня мандат!
    drovik: Откуда мандат?
    zenock: Лежал. Пропустите, я к президенту. Он согласен, я слышал.
  `(g);
  // The second leg ends at the front door, right where the agent stands when he blocks it. The
  // door sound and the move to 'nowhere' follow only after the walk is over, so he seems to go
  // inside.
  yield g.walkTo('zenock', 330, 143, { free: true, speed: 1.4 });
  g.sfx('door');
  g.place('zenock', 'nowhere');
  // This flag is what keeps the scene from playing again, since enter tests it. It is set after
  // the walk and the dialogue, so a scene cut short before this line would start over on the next
  // arrival from the oval room.
  g.flags.zenockIn = true;
  yield g.say('drovik', 'Бухгалтер мафии и человек с липкими руками в одной комнате с казной. Что-нибудь не сойдётся.');
}

/**
 * Builds the list of extra things to draw from the state at the time of the call. Each draw shifts
 * its picture left by camX, because the coordinates here are those of the room and not of the
 * screen.
 */
function things(g: Game): Drawable[] {
  const { flags, time, art } = g;
  const nibbet = g.actor('nibbet');
  const found: Drawable[] = [
    {
      y: 182,
      draw(frame, camX) {
        // The rounded sine can be only -1, 0 or 1, so the swim ring bobs by whole pixels. At time
        // 0.8 the sine of 1.6 is nearly 1 and the ring sits one pixel lower.
        const lift = Math.round(Math.sin(2 * time));
        const pen = new Pen(frame, -camX, 0);
        // The ring takes its x from the actor, but its height is fixed to the 184 that setup gives
        // him, so moving him up or down means changing these numbers too. The smaller teal ellipse
        // has to come second, since it covers the middle of the red one.
        pen.part(pen.ell(nibbet.x, 184 + lift, 11, 4), C.red, { b: 2 });
        pen.part(pen.ell(nibbet.x, 183 + lift, 6, 1.8), C.teal, { b: 2, sh: 0, hi: 0 });
      },
    },
  ];
  // The value is both the switch and the starting time: anything truthy shows the hearts, and the
  // draw below subtracts it from the clock to get their age. A start of exactly 0 would count as
  // no hearts.
  if (g.visit.hearts)
    found.push({
      // Marble has never done this before.
      y: 300,
      draw(frame, camX) {
        const t = time - Number(g.visit.hearts);
        for (let at = 0; at < 7; at++) {
          // Seven hearts share one climb, each a seventh of the way ahead of the one before, and
          // the remainder sends a heart back to the bottom when it reaches the top. For t = 2 and
          // at = 3 the sum is 0.7 + 0.43 = 1.13, so rise is 0.13 and the heart is drawn at about y
          // 72.
          const rise = (t * 0.35 + at / 7) % 1;
          const [x, y] = [536 + Math.sin(at * 2.4 + t) * 20, 80 - rise * 62];
          // Sizes repeat in threes, 0.7, 1.1 and 1.5, while colours alternate between red and
          // pink, so neighbours differ in both.
          heart(new Pen(frame, -camX, 0), x, y, 0.7 + (at % 3) * 0.4, at % 2 ? C.pink : C.red);
        }
      },
    });
  // Exactly one of two pictures is added. From the election on, the stand and the box are out;
  // before it, the founder is drawn as a still sprite on his pedestal. The living candidate is an
  // actor placed by setup, so the sprite must stop once the election starts or he would be seen
  // twice.
  if (flags.election) {
    // The first entry of the card list is the top card, and its text goes on the stand. The
    // exclamation mark quiets the type checker and does nothing at run time, so with an empty list
    // the lookup gives undefined and the stand gets an empty string.
    found.push({ y: 148, draw: (frame, camX) => cardStand(new Pen(frame, -camX, 0), CARDS[cardsOf(g)[0]!] ?? '') });
    found.push({ y: 148, draw: (frame, camX) => ballotBox(new Pen(frame, -camX, 0)) });
  } else
    found.push({
      // Two hundred years of standing, in one picture.
      y: 139,
      draw: (frame, camX) => art.spr(frame, 'gavelton', { dir: 's', act: 'think', blink: true }, 0.75, 552 - camX, 120),
    });
  return found;
}

/**
 * The set is spread in first, so a field written below replaces one of the same name from the set.
 * It is built from a function of the game, which lets the statue and the footprints follow the
 * flags.
 */
export const lawnRoom: Room = {
  ...lawnSet(({ flags }) => ({ statue: flags.election ? 'gone' : 'monument', prints: Boolean(flags.rampage) })),
  name: 'Лужайка',
  music: ({ flags }) => (flags.election && !flags.rampage ? 'campaign' : 'lawn'),
  // Works out the cast from flags instead of trusting where the last visit left it. Pose fields
  // are written together with the place, because an actor keeps whatever an earlier scene assigned
  // to him.
  setup(g) {
    const { flags } = g;
    g.place('nibbet', 'lawn', 214, 184, 'e');
    Object.assign(g.actor('nibbet'), { visible: true, act: 'peek', keepAct: true });
    const harnic = g.actor('harnic');
    // Until puppetDown the agent is on the lawn, either in the phone booth at x 433 or blocking
    // the door at x 330. After it he is sent to the oval room, but only if he is still registered
    // here, so a place given to him elsewhere is left alone.
    if (!flags.puppetDown) {
      g.place('harnic', 'lawn', flags.harnicHold ? 433 : 330, flags.harnicHold ? 140 : 141, 's');
      Object.assign(harnic, { act: flags.harnicHold ? 'phone' : 'block', keepAct: true, visible: true });
    } else if (harnic.room === 'lawn') {
      g.place('harnic', 'oval', 446, 150, 's');
      Object.assign(harnic, { act: '', keepAct: false, visible: true });
    }
    if (flags.election && !flags.harnicGone) g.rehearse('olvaris'); // The agents need a while.
    const isOn = isCampaign(g);
    // Off campaign the candidate goes to 'nowhere' with the same coordinates. The pose on the next
    // line is then assigned regardless, which saves a second branch.
    g.place('gavelton', isOn ? 'lawn' : 'nowhere', 552, 160, 's');
    Object.assign(g.actor('gavelton'), { act: 'lapel', keepAct: true, scripted: false, visible: true, v: '' });
    // The puppet master: behind the head when it votes, in the grass while he looks for a cent.
    if (isOn) {
      // On the marble shoulder he is drawn at half size and raised by z. The grass branch below
      // writes scale null and z 0 for the same fields, so neither value can carry over from here.
      g.place('pabbet', 'lawn', 575, 69, 's');
      Object.assign(g.actor('pabbet'), { act: 'sit', keepAct: true, scale: 0.5, z: 96, visible: true });
    } else if (flags.pabbetOut && !flags.election) {
      g.place('pabbet', 'lawn', 470, 176, 'w');
      Object.assign(g.actor('pabbet'), {
        act: 'scared',
        keepAct: true,
        scale: null,
        z: 0,
        visible: true,
        scripted: true,
      });
    } else if (g.actor('pabbet').room === 'lawn') g.place('pabbet', 'nowhere');
    // The voters come out with the election flag alone, so they stay on the lawn after the rampage
    // begins.
    for (const [id, x, y] of [
      ['voter1', 466, 146],
      ['voter2', 604, 184],
      ['voter3', 628, 172],
    ] as const) {
      // Each voter is turned toward the candidate, who stands at x 552. The one at 466 looks east,
      // and the ones at 604 and 628 look west, so moving the candidate means changing this number
      // as well.
      g.place(id, flags.election ? 'lawn' : 'nowhere', x, y, x < 552 ? 'e' : 'w');
      Object.assign(g.actor(id), { visible: true, v: flags.elected ? 'ears' : '' });
    }
    // Clears her off the lawn if she is here. In any other case her own room is passed back, so
    // she stays registered where she was.
    g.place('quenna', g.actor('quenna').room === 'lawn' ? 'nowhere' : g.actor('quenna').room);
  },
  // The first-visit lines do not rule out a scene: they play first, and then at most one of the
  // three branches follows.
  *enter(g, from): Script {
    if (!g.flags.lawnSeen) {
      g.flags.lawnSeen = true;
      yield* lines`
        plimb: Мы встали на газон! Табличка сказала «нельзя», а машина не умеет читать!
        drovik: Вид как на открытке. Даже монумент слева. На обороте обычно пишут: «Скучаю, вышлите денег».
      `(g);
    }
    // The order is the priority. The nomination goes first, and once it has been played an arrival
    // from the oval room can still bring on zenockArrives. g.first stands last in its conditions,
    // so it is asked only when the flags already fit and the key is not spent on a visit too early
    // for the scene.
    if (g.flags.election && !g.flags.elected && g.first('nomination')) yield* nomination(g);
    else if (from === 'oval' && g.flags.presMet && !g.flags.zenockIn) yield* zenockArrives(g);
    else if (g.flags.pabbetOut && !g.flags.election && g.first('pabbetGrass'))
      yield* lines`
        pabbet: Нету! Нету! Вот! Нет, это роса! Какая богатая лужайка, и ни цента!
        plimb: Он раздвигает травинки! По одной! И извиняется!
      `(g);
  },
  *ambient(g): Script {
    yield* loudspeaker(g);
  },
  sprites: things,
  // The booth glass has to be painted in front of the agent for him to look inside. The test is on
  // his act and not on isHeld, so a script that changes the 'phone' pose also takes the glass
  // away.
  drawFront(frame, g, camX) {
    const harnic = g.actor('harnic');
    if (harnic.room === 'lawn' && harnic.act === 'phone') boothGlass(frame, camX);
  },
  actors: {
    harnic: {
      name: 'Агент Харник',
      // The hero stops about thirty pixels left of the agent in both cases: 404 against the booth
      // at 433, and 300 against the door at 330. These numbers have to move along with the ones in
      // setup.
      walk: (g) => (isHeld(g) ? [404, 158] : [300, 160]),
      face: 'n',
      look: (g: Game) =>
        isHeld(g)
          ? 'Стоит в будке с трубкой у уха. Счастлив. По лицу не видно, но трубка запотела.'
          : [
              'Костюм, очки, проводок в ухе. Проводок ведёт в воротник и там кончается.',
              'Он не загораживает дверь. Он ей служит.',
            ],
      use: (g: Game) =>
        isHeld(g) ? 'harnic: Тсс. Я первый в очереди.' : 'harnic: Прикосновение занесено в журнал. Оценка: вяло.',
      // On the phone he has a short list of his own, played under the key 'held'. Otherwise the
      // talk goes to the full conversation named 'harnic'.
      *talk(g: Game): Script {
        if (isHeld(g))
          yield* g.exec(
            ['harnic: Тише. Сейчас ответят.', 'harnic: Мой звонок очень важен. Для них. Они сказали.'],
            'held',
          );
        else yield g.talkTo('harnic');
      },
      items: {
        gun: 'harnic: Оружие сдать в ящик «оружие». Ящика нет. Тогда держите.',
        glove: 'harnic: Бокс отменён. Тут только стоят.',
        bug: lines`
          roachvoice: Коллега! Какая выправка! Усы есть?
          harnic: Внутри.
        `,
        plimb: 'harnic: Кролик. Уши длиннее устава. Пропустить не могу, отвернуться могу.',
      },
    },
    nibbet: {
      name: 'Ниббет',
      walk: [254, 184],
      face: 'w',
      look: [
        'Ниббет в надувном круге. Под кругом, подозреваю, бухгалтерия.',
        'Он загорает. На нём табличка «Сдаётся тень».',
      ],
      use: 'nibbet: Брызги по доллару. Вы мне должны.',
      talk: (g: Game) => g.talkTo('nibbet'),
      items: {
        gun: 'nibbet: Я в отпуске. Пугайте моего заместителя.',
        weenie: 'nibbet: Прабабушка рассказывала про неё. Шёпотом.',
        head: 'nibbet: Голову не принимаю. Без шеи нет залога.',
        beacon: 'nibbet: Уберите. Я в такие штуки не инвестирую, они окупаются сразу.',
        serum: 'nibbet: Я и так не вру. Я округляю.',
        ribbon: 'nibbet: Почёт не ем.',
      },
    },
    gavelton: {
      name: 'Гэвелтон',
      walk: [520, 176],
      face: 'e',
      look: [
        'Шесть метров мрамора и ни одного сомнения. На лацкане голубь. Голубь воздержался.',
        'Когда он говорит, у меня вибрирует шляпа.',
      ],
      use: 'Толкнул. Я сдвинулся. Он нет.',
      talk: (g: Game) => g.talkTo('gavelton'),
      items: {
        gun: 'gavelton: В меня стреляли поэты! Попали двое!',
        glove: 'plimb: Ай! Он твёрже, чем его обещания!',
        serum: 'Сыворотка в мрамор не впитывается. Как и критика.',
        head: 'gavelton: Предшественник! Пустой! Меня хотя бы не выдолбили!',
        weenie: 'gavelton: О! Ровесница моего карьера!',
        beacon: 'Спереди он заметит. Надо сзади и на ходу.',
        bug: 'roachvoice: Записываю всё, что он скажет, сэр! Спрашивайте!',
        plimb: lines`
          gavelton: Мой соперник! Где он? А, внизу!
          plimb: Здравствуйте! Я за вас тоже!
        `,
        ...eachCard(() => 'Не ему в руки. На подставку: он читает только оттуда.'),
      },
    },
    pabbet: {
      name: 'Пабет',
      // During the campaign he sits up on the statue, so the hero is sent to the same spot as for
      // the candidate himself. In the grass the spot is just left of him, 444 against 470.
      walk: (g) => (isCampaign(g) ? [520, 176] : [444, 180]),
      face: 'e',
      look: (g: Game) =>
        isCampaign(g)
          ? 'Сидит на мраморном плече и считает избирателей. На карточки не смотрит.'
          : 'Ищет цент. В траве. По алфавиту.',
      use: (g: Game) => (isCampaign(g) ? 'Высоко. Политика.' : 'pabbet: Не наступите! Он маленький и блестит!'),
      talk: (g: Game) =>
        isCampaign(g)
          ? [
              'pabbet: Не мешайте, сын мой. Сорок один, сорок два… этот дважды.',
              'pabbet: Камень надёжнее дерева. У него не отвалится.',
            ]
          : [
              'pabbet: Вы говорили, он блестел! А ПО КАКОЙ СТОРОНЕ?!',
              'pabbet: Дебет, кредит, одуванчик… дебет, кредит, червяк…',
            ],
      items: { gun: 'pabbet: Потом, сын мой. Я считаю.', bug: 'roachvoice: Узнаю мафию, сэр! Мягкая и в панике!' },
    },
    ...voters,
  },
  hot: [
    {
      id: 'car',
      ...lawn.car,
      name: 'К себе на улицу',
      look: 'Наш «Вельмонт» на президентской траве. Трава потерпит, у неё работа такая.',
      talk: 'plimb: Он стоит! Он тоже кандидат!',
      // This exit is a plain function that returns the destination, while the door below is a
      // script that changes the room by itself. A script is needed there because the way may be
      // refused with dialogue first.
      exit: (g: Game) => {
        g.sfx('engine');
        return { room: 'street', x: 440, y: 178, dir: 'w' };
      },
      items: { beacon: 'Статуя ушла на шоссе. Туда лучше с нашей улицы: там разгон.' },
    },
    {
      id: 'door',
      ...lawn.door,
      name: 'К президенту',
      look: ({ flags }: Game) =>
        flags.elected
          ? 'Парадная дверь. Плимб попросил повесить колокольчик. Повесили.'
          : 'Парадная дверь. Через неё входят по одному, а выходят по указу.',
      talk: 'Именем закона. Какого именно, уточню: их сегодня подписали сорок.',
      *exit(g: Game): Script {
        // The way is open once either flag is set, which are the same two that setup uses to place
        // the agent. Returning before goRoom is what keeps the hero outside, and the refusals have
        // their own key, 'blocked'.
        if (!g.flags.harnicHold && !g.flags.puppetDown) {
          yield* g.exec(
            [
              lines`
                harnic: Стойте.
                drovik: Мы к президенту.
                harnic: Он принимает всех. Но пройти нужно мимо меня, а мимо меня нельзя.
              `,
              'harnic: Ещё шаг, и я скажу «стойте» громче.',
              'harnic: СТОЙТЕ. Видите? Я предупреждал.',
            ],
            'blocked',
          );
          return;
        }
        g.sfx('door');
        yield* g.goRoom('oval', { x: 36, y: 148, dir: 'e' });
      },
      items: { head: 'Сначала спрячем. С головой под мышкой к туловищу не ходят.' },
    },
    {
      id: 'booth',
      ...lawn.booth,
      name: 'Телефонная будка',
      *look(g: Game): Script {
        // While the agent has the receiver the dial cannot be read, so the function ends before
        // knowNumber is set. The number is learned only with the booth free, by looking or by
        // using it.
        if (isHeld(g)) {
          yield g.say('drovik', 'В будке агент. Ждёт ответа. Стекло запотело от служебного рвения.');
          return;
        }
        g.flags.knowNumber = true;
        yield g.say('drovik', `На диске номер: ${NUMBER}.`);
        // The hint plays once, and only from looking. Using the booth sets knowNumber without
        // touching this key, so the line can still come up on a later look.
        if (g.first('numberHint')) yield g.say('plimb', 'Запомни его! Я запомнил первую половину! Это «пять»!');
      },
      *use(g: Game): Script {
        if (isHeld(g)) {
          yield g.say('harnic', 'Тсс! Музыка играет!');
          return;
        }
        g.flags.knowNumber = true;
        yield g.say(
          'drovik',
          `Щель только под двухдолларовые купюры. Кто-то пошутил. Номер ${NUMBER}. Отсюда не звонят, сюда звонят.`,
        );
      },
      talk: 'Алло, будка? Позвоню из бюро, так вежливее.',
      items: {
        gun: 'Стекло пуленепробиваемое. Написано: «Почти».',
        weenie: 'В щель не лезет. Она для валюты помягче.',
      },
    },
    {
      id: 'pond',
      ...lawn.pond,
      name: 'Пруд',
      look: ({ flags }: Game) =>
        flags.knowSilo
          ? 'Пруд. Со дна торчит труба. Труба моргает.'
          : 'Пруд тёплый. Трава вокруг зеленее. Под землёй что-то греется.',
      use: 'Попробовал пальцем. Тёплая. В апреле. Спасибо, что не спросили, чьим.',
      talk: 'plimb: Бульк! Он ответил! Бульк!',
      items: {
        head: 'Утопить главу государства? Он дубовый. Всплывёт и согласится.',
        beacon: 'nibbet: ДАЖЕ НЕ ДУМАЙТЕ.',
      },
    },
    {
      id: 'cardStand',
      ...lawn.cardStand,
      // The spot depends on the election and not on the campaign, so it stays after the candidate
      // has walked off. That is why the look text needs a case for rampage.
      when: ({ flags }) => flags.election,
      name: 'Подставка с карточками',
      // The cards are read at the moment of looking, so both the quoted top card and the count
      // follow what the player has done to the pile.
      look: (g: Game) =>
        g.flags.rampage
          ? 'Обещания остались. Обещавший ушёл.'
          : `Сверху: «${CARDS[cardsOf(g)[0]!]}». Всего карточек ${cardsOf(g).length}. Кандидат читает верхнюю, о чём его ни спроси.`,
      use: flipCards,
      talk: 'Суфлёр, потише.',
      items: {
        ...eachCard(placeCard),
        weenie: 'Положить сосиску вместо речи? Прочтёт ведь. И рейтинг вырастет.',
        plimb: 'plimb: Я могу быть карточкой! «ПРИВЕТ»!',
      },
    },
    {
      id: 'ballot',
      ...lawn.ballot,
      when: ({ flags }) => flags.election,
      name: 'Ящик для голосования',
      look: ({ flags }: Game) =>
        flags.elected
          ? 'Внутри одни уши. Народ пририсовывал.'
          : 'Прорезь узкая, в один голос. Вторую строчку в бюллетене Плимб вписал сам.',
      // Voting here is only text. No flag is written, so using the box again gives the same answer
      // until elected changes.
      use: ({ flags }: Game) =>
        flags.elected ? 'Проголосовано. Что удивительно.' : 'Проголосовал. За кого, тайна. У неё длинные уши.',
      talk: 'Ты меня слышишь? Говорят, нет.',
      items: { bug: 'roachvoice: Разведал, сэр! Внутри темно и два бутерброда!' },
    },
    {
      id: 'flyers',
      ...lawn.flyers,
      name: 'Листовки',
      look: ({ flags }: Game) =>
        flags.election
          ? '«ГЭВЕЛТОН. РАЗ И НАВСЕГДА». Берите по одной, остальные для истории.'
          : '«ПАМЯТНИК. ПОКА СТОИТ». Внизу мелко: «Раз и навсегда». Напечатано заранее. Интересно, кем.',
      *use(g: Game): Script {
        // The check is on what the hero carries, not on flyerTaken. If the flyer leaves his
        // pockets he can take another, while flyerTaken goes on telling that he once had one.
        if (g.has('flyer')) {
          yield g.say('drovik', 'Одной хватит. Две это уже убеждения.');
          return;
        }
        yield g.anim('drovik', 'reach', 0.4);
        g.flags.flyerTaken = true;
        g.give('flyer');
        yield g.say('drovik', '«Раз и навсегда». Так говорят перед свадьбой и перед сносом.');
      },
      talk: 'Обещаешь? Ну-ну.',
      items: { flyer: 'Вернуть? Примета плохая. Придётся дочитывать.' },
    },
    {
      id: 'pedestal',
      ...lawn.pedestal,
      // The spot is the same before and after the statue leaves, so its name and answers all
      // switch on the election flag. They have to change together, or an empty pedestal would
      // still be called a monument.
      name: ({ flags }) => (flags.election ? 'Пустой постамент' : 'Памятник'),
      look: ({ flags }: Game) =>
        flags.election
          ? '«УШЁЛ». Табличку поменяли быстро. Она висела на обороте.'
          : [
              'Гэвелтон. Отец-основатель. Стоит двести лет. На табличке: «СТОИТ».',
              'Показалось, что он моргнул. Голубь тоже так решил и пересел.',
            ],
      use: ({ flags }: Game) =>
        flags.election
          ? 'Залез. Постоял. Ничего великого в голову не пришло. Слез.'
          : 'Постучал по сапогу. Сверху сказали «хм». Наверное, ветер.',
      talk: ({ flags }: Game) =>
        flags.election
          ? 'Вернётся? Вряд ли. Он узнал, что такое ноги.'
          : 'Молчишь? Правильно. Заговоришь, сразу выдвинут.',
      items: { gun: 'Стрелять по памятникам? Это работа времени.' },
    },
    {
      id: 'prints',
      rect: [552, 164, 86, 26],
      walk: [560, 184],
      face: 'e',
      // The same flag makes the set draw the footprints, so the spot and the picture appear
      // together. The area is written out here, from x 552 to 638, and has to be kept in line with
      // the drawing by hand.
      when: ({ flags }) => flags.rampage,
      name: 'Следы',
      look: [
        'Следы ведут на шоссе. В первом уже живёт лужа. Плимб с ней познакомился.',
        'Каблук вдавил в газон табличку «НЕЛЬЗЯ». Теперь снизу видно, что можно.',
      ],
      use: 'Встал в след. По пояс. Величие оказалось сырым.',
      talk: 'plimb: Алло-о-о! Он отвечает! Там эхо и лягушка!',
      items: { beacon: 'Оставить маяк в следе? Хозяин следа ушёл. Маяк нужен хозяину.' },
    },
    {
      id: 'sign',
      ...lawn.sign,
      name: 'Табличка',
      look: '«ПО ТРАВЕ НЕЛЬЗЯ». Трава читала. Гордится.',
      use: 'Подвинул. Теперь нельзя в другом месте.',
      talk: 'А по столам можно?',
    },
    {
      id: 'windows',
      ...lawn.windows,
      name: 'Окна',
      look: ({ flags }: Game) =>
        flags.puppetDown
          ? 'В окнах тихо. Никто не кивает.'
          : 'В окне силуэт кивает. Над ним другой силуэт. Шевелит пальцами.',
      use: 'Стекло толстое. Через такое страна кажется довольной.',
      talk: 'Господин президент! …Кивнул. Шторе.',
    },
    {
      id: 'hedge',
      ...lawn.hedge,
      name: 'Кусты',
      look: 'Кусты пострижены под журналистов. Или это журналисты.',
      use: 'Пошарил. Кто-то отдал мне фотоаппарат и просил не бить.',
      talk: 'Без комментариев. Куст записал.',
    },
  ],
};
