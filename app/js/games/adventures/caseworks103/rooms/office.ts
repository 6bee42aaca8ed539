import { bearMask, MOB } from '../../kit/cast/family.ts';
import { flat } from '../../kit/cast/figure.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';

const set = officeSet(({ flags }) => ({ closetOpen: Boolean(flags.closetOpen), cheese: 'none' }));

/** All the town's savings walk to one place, and the bureau follows them. */
export function* opening(g: Game): Script {
  g.closeup = { kind: 'titlecard', t0: g.time, lines: ['CASEWORKS', 'Дело 103', 'FUMBLECRATE'] };
  yield 4;
  g.closeup = null;
  yield* lines`
    drovik: Плимб. Где наша копилка?
    plimb: Я её спас! Ночью мишка в шкафу закричал: «Спасайте самое ценное!»
    drovik: И ты спас копилку.
    plimb: Сначала тебя! Но ты тяжёлый. Я отнёс копилку в «Мишкино», там стояла очередь из людей с копилками!
  `(g);
  g.sfx('bell');
  yield 0.6;
  yield g.walkTo('drovik', ...office.phone.walk);
  g.face('drovik', 'e');
  yield reach(g);
  g.sfx('pickup');
  yield* lines`
    drovik: Бюро.
    chief: Комиссар. Дровик, у меня украли копилку.
    drovik: У нас тоже.
    chief: У всего города! Люди встают по ночам, берут копилку и несут. Сами! С улыбкой! И у каждого дома мишка.
    drovik: Из «Мишкина».
    chief: Это детский городок. Шарики, горка, поющие крысы. А под вывеской сидит Семья. Плюшевая.
    drovik: Смешно.
    chief: Мне тоже было смешно. Потом меня обняли. Внутрь берут только своих. Станьте своими.
    drovik: Берёмся. Оплата?
    chief: Я же сказал: копилку украли.
  `(g);
  g.sfx('hangup');
  yield* lines`
    drovik: На выход, Плимб. Мы вступаем в мафию.
    plimb: Ура! А туда со своими шариками можно?
    drovik: Машина у подъезда. «Мишкино» на другом конце города.
  `(g);
}

/** He comes out as far as business needs. */
export function nibbetShow(g: Game): void {
  g.place('nibbet', 'office', 211, 128, 'w');
  Object.assign(g.actor('nibbet'), { visible: true, act: 'peek', keepAct: true });
  g.sfx('squeak');
}
const nibbetHide = (g: Game): void => g.place('nibbet', 'nowhere');

function* callRat(g: Game): Script {
  nibbetShow(g);
  yield g.talkTo('nibbet');
}

export function* tradeAce(g: Game): Script {
  if (g.has('ace') || g.flags.aceOnNose || g.flags.pokerWon) {
    yield g.line('nibbet', 'Туза вы уже купили. Второго не грыз.');
    return;
  }
  nibbetShow(g);
  yield* lines`
    drovik: Жетон казино. Меняю на туза.
    nibbet: Откуда знаете, что у меня туз?
    drovik: У тебя всё есть. Просто не всё твоё.
    nibbet: Жетон настоящий, шоколада нет. По рукам.
  `(g);
  g.drop('token');
  g.sfx('pickup');
  yield 0.4;
  g.give('ace');
  g.flags.aceGot = true;
  yield* lines`
    nibbet: Туз пик. Слегка пожёван. На игровые качества не влияет, на вкус тоже.
  `(g);
  nibbetHide(g);
}

/** Twenty thousand out of ten million: nobody notices, except whoever counts. */
function* buySandwich(g: Game): Script {
  if (!g.flags.wembricCaught || g.flags.meatGot) {
    yield g.line(
      'nibbet',
      g.flags.meatGot ? 'Мы в расчёте. Приятно было грабить.' : 'За что платите? А, просто так. Уважаю, но нет.',
    );
    return;
  }
  nibbetShow(g);
  yield* lines`
    drovik: Двадцать тысяч жетонов. Отсчитывай сам.
    nibbet: Раз, два… поверю на слово. Оно у вас теперь опять есть.
    nibbet: Держите ваш Бутерброд. Я снял с него пыль. Языком.
  `(g);
  g.flags.meatGot = true;
  g.give('sandwich');
  g.sfx('pickup');
  yield* lines`
    plimb: Мешок не похудел!
    drovik: У больших денег плохая память.
  `(g);
  nibbetHide(g);
}

/** In one's own bureau, with one's own rat as a witness. */
export function* holdup(g: Game): Script {
  g.flags.wembricHere = true;
  g.hideUI = true;
  yield* lines`
    wembric: Двадцать тысяч. Это не просто бутерброд. Это хлеб, на котором выросла мафия.
    nibbet: Пять. Он надкушен.
    wembric: Надкусом босса!
    nibbet: Тогда четыре. Я брезгливый.
    plimb: Дровик! Это же Тот Самый! Я узнаю его запах из тысячи обедов!
  `(g);
  const wembric = g.actor('wembric');
  Object.assign(wembric, { dir: 'w', act: 'aim', keepAct: true });
  g.sfx('click');
  nibbetHide(g);
  yield* lines`
    wembric: Руки вверх, господа. Я стою. Вы понимаете, насколько это серьёзно? Я СТОЮ.
  `(g);
  g.hideUI = false;
  yield g.talkTo('holdup');
}

/** Whoever raises his arms has nothing in his sleeves any more. */
export function* spillCards(g: Game): Script {
  g.endDialog();
  const wembric = g.actor('wembric');
  Object.assign(wembric, { dir: 's', act: 'scared', keepAct: true });
  yield* lines`
    wembric: Вот так! Обе руки! Высоко! Ладони ко мне! То есть ко в…
  `(g);
  g.visit.cardsFly = g.time;
  g.sfx('chips');
  yield 1.3;
  yield* lines`
    drovik: Семь тузов. В колоде их четыре.
    plimb: А пистолет упал мне в уши! Он из шоколада!
    wembric: Из чёрного! Я не варвар!
  `(g);
  g.sfx('boing');
  Object.assign(g.flags, { wembricCaught: true });
  Object.assign(wembric, { act: 'tied', keepAct: true, dir: 's' });
  g.visit.cardsFly = 0;
  yield* lines`
    plimb: Я связал его телефонным проводом! Бантиком! Теперь он звонит, если дёрнуть!
    drovik: А где Бутерброд?
    nibbet: Упал ко мне. Вместе с тузом. Всё, что упало в нору, принадлежит норе. Двадцать тысяч.
    drovik: Ты же давал четыре.
    nibbet: Это когда он был не мой.
  `(g);
}

/** He is put where there is room. */
export function* lockAway(g: Game): Script {
  yield* lines`
    plimb: Куда его? В полицию далеко!
    drovik: В шкаф. Там мягко и темно, почти казино.
    wembric: Там есть стул?
    drovik: Есть парик. Сядешь на парик.
  `(g);
  g.sfx('door');
  Object.assign(g.flags, { wembricTalked: true, wembricCloset: true, closetOpen: false });
  g.place('wembric', 'nowhere');
  g.sfx('thump');
  yield g.say('drovik', 'Дело раскрыто на одну треть. Осталась еда и две неприятности.');
}

function* openCloset(g: Game): Script {
  yield reach(g, 0.4);
  g.sfx('door');
  g.flags.closetOpen = !g.flags.closetOpen;
  if (!g.flags.closetOpen)
    yield* g.exec(['Закрыл. Изнутри кто-то с облегчением моргнул.', 'Закрыл. Спокойной ночи, шкаф.'], 'closetShut');
  else if (g.first('closet103'))
    yield* lines`
      plimb: Привет, мишка! Смотри, как у него глазки крутятся! Это он так радуется!
      drovik: Он зелёный. Все мишки в городе красные.
      plimb: Он особенный! Его даже не хотели отдавать, он лежал в ящике с надписью «Не отдавать»!
    `(g);
  else if (g.flags.wembricCloset && g.first('wemCloset')) {
    g.sfx('mumble');
    yield* lines`
      closet: Ммм! Мм-мм!
      plimb: Он говорит спасибо за парик! И что мишка на него смотрит!
    `(g);
  } else
    yield g.say(
      'drovik',
      g.rng.pick(['Открыл. Мишка крутит глазами. Здоровается.', 'В шкафу всё по-прежнему. К сожалению.']),
    );
}

/** A green voice sleeps in a green bear. */
function* unscrew(g: Game): Script {
  if (g.flags.voiceTaken) {
    yield g.say('drovik', 'Голос уже у меня. Мишка теперь просто хороший слушатель.');
    return;
  }
  yield reach(g);
  g.sfx('servo');
  yield* lines`
    plimb: Ему не больно?
    drovik: Четыре винтика и табличка: «Учебный мишка пожарной охраны. Не включать без ведра».
  `(g);
  g.flags.voiceTaken = true;
  g.give('voicebox');
  g.sfx('pickup');
  yield* lines`
    drovik: Голосовой модуль. Зелёный. Так вот кто кричал по ночам.
    plimb: Я теперь буду кричать за него! Он же привык!
  `(g);
}

const landing = (card: number): readonly [number, number] =>
  card === 6 ? [211, 128] : [126 + 10 * card, 152 + 2 * (card % 3)];

/** Seven cards leave one pair of sleeves. */
function flyingCards({ visit, time, flags }: Game): Drawable[] {
  const started = Number(visit.cardsFly ?? 0);
  const isLying = flags.wembricCaught && !flags.wembricCloset;
  if (!started && !isLying) return [];
  const k = started ? Math.min(1, (time - started) / 1.2) : 1;
  return Array.from({ length: started ? 7 : 6 }, (_, card) => ({
    y: started ? 300 : 140,
    draw(frame, camX) {
      const [x, y] = landing(card);
      const rise = Math.sin(Math.PI * k) * (40 + 5 * card);
      const pen = new Pen(frame, -camX, 0);
      const [cx, cy] = [190 + (x - 190) * k, 150 + (y - 150) * k - rise];
      pen.part(pen.rect(cx, cy, 6, 4), card % 2 ? C.red : C.grey, { ...flat(card % 2 ? 3 : 5), ol: C.black });
    },
  }));
}

function closetBear({ flags, art, time }: Game): Drawable[] {
  if (!flags.closetOpen) return [];
  const pose = flags.voiceTaken
    ? { dir: 's', v: 'fire' }
    : { dir: 's', v: 'fire', act: 'spin', anim: Math.floor(time * 6) % 8 };
  return [
    {
      y: 131,
      draw: (frame, camX) => art.spr(frame, 'hbear', pose as object, 1, (flags.wembricCloset ? 106 : 117) - camX, 126),
    },
  ];
}

export const officeRoom: Room = {
  ...set,
  name: 'Бюро',
  music: 'office',
  setup(g) {
    g.fx.dark = false;
    const [nibbet, wembric] = [g.actor('nibbet'), g.actor('wembric')];
    if (nibbet.room === 'office') nibbetHide(g);
    if (g.flags.meatStolen && !g.flags.wembricTalked) {
      g.place('wembric', 'office', 192, 152, 'e');
      Object.assign(wembric, { visible: true, scripted: true, act: '', keepAct: false });
      if (!g.flags.wembricHere) nibbetShow(g);
      else Object.assign(wembric, { act: g.flags.wembricCaught ? 'tied' : 'aim', keepAct: true, dir: 's' });
    } else if (wembric.room === 'office') g.place('wembric', 'nowhere');
  },
  *enter(g): Script {
    if (g.flags.wembricCloset && g.first('lodger'))
      yield* lines`
        nibbet: Ваш жилец в шкафу храпит. Я беру с него за тишину.
        drovik: Он же храпит.
        nibbet: За мою.
      `(g);
    if (!g.flags.meatStolen || g.flags.wembricCaught) return;
    if (g.flags.wembricHere) yield g.talkTo('holdup');
    else yield* holdup(g);
  },
  drawBack(frame, g, camX) {
    set.drawBack(frame, g, camX);
    if (g.flags.tvOff) return;
    // The family advertises in the breaks, and there are only breaks.
    const [pen, t] = [new Pen(frame, -camX, 0), g.time];
    rectFill(frame, 176 - camX, 63, 29, 11, C.purple[2]);
    rectFill(frame, 176 - camX, 74, 29, 10, C.purple[1]);
    const look = MOB[['lovey', 'cuddly', 'guard'][Math.floor(2 * t) % 3]!]!;
    const bear = pen.moved(190, 74 + (Math.floor(4 * t) % 2)).scaled(0, 0, 0.36);
    bearMask(bear, 0, 0, { ...look, hat: 'none' }, { talk: Math.floor(6 * t) % 2 === 0 });
    for (let i = 0; i < 5; i++) pen.dot(178 + 6 * i, 64, 2, 1, C.cycle[(i + Math.floor(5 * t)) % 8]!);
  },
  sprites: (g) => [...closetBear(g), ...flyingCards(g)],
  actors: {
    nibbet: {
      name: 'Ниббет',
      look: 'Ниббет торчит из норы по пояс и подписывает что-то ногой. Под столом у него, видимо, совещание.',
      use: 'Он в сделке. В сделке не трогают.',
      talk: callRat,
      items: { token: tradeAce, sack: buySandwich },
    },
    wembric: {
      name: 'Вембрик',
      look: ({ flags }: Game) =>
        flags.wembricCaught
          ? 'Шулер, перевязанный бантиком. Ищет глазами стул.'
          : 'Вембрик стоит. Я и не знал, что у него есть ноги.',
      use: ({ flags }: Game) => (flags.wembricCaught ? 'Подёргал за провод. Где-то зазвонило.' : 'Он вооружён. Пока.'),
      talk: (g: Game) => g.talkTo(g.flags.wembricCaught ? 'tied' : 'holdup'),
      items: {
        gun: 'wembric: У вас настоящий? Как грубо. Его даже съесть нельзя.',
        plimb: 'plimb: Я его уже обнял! Два раза! Для надёжности!',
        ace: 'wembric: Это уже восьмой. Мне плохо.',
        bug: lines`
          roachvoice: Разрешите допросить, сэр!
          wembric: Насекомое ко мне обращается?
          roachvoice: Уже признался, сэр!
        `,
      },
    },
  },
  hot: [
    {
      id: 'door',
      ...office.door,
      name: 'На улицу',
      look: [
        'На стекле написано «Сыск». Изнутри «ксыС». Клиенты изнутри к нам не приходят.',
        'Кто-то подсунул листовку: «Обними соседа, получи мишку». Сосед у нас крыса.',
      ],
      talk: 'Стучите. Тук-тук. Я сегодня сам себе клиент.',
      exit: (g: Game) => {
        g.sfx('door');
        return { room: 'street', x: 300, y: 146, dir: 's' };
      },
      items: {
        bearbox: 'Оставить коробку под своей же дверью? Потом самим же обезвреживать.',
        screwdriver: 'plimb: Не крути! Дверь скрипит моё имя! Пли-и-имб!',
      },
    },
    {
      id: 'lightSwitch',
      ...office.lightSwitch,
      name: 'Выключатель',
      look: 'Щёлк, и видно беспорядок. Щёлк, и остаётся только чувствовать.',
      talk: 'Между нами искра. Надо вызвать электрика.',
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.sfx('click');
        g.fx.dark = !g.fx.dark;
        if (g.fx.dark)
          yield g.say('plimb', 'У мишки в шкафу глаза светятся! Теперь не страшно! Нет, страшнее! Но светло!');
        else yield g.say('drovik', 'При свете мишка просто смотрит. Не знаю, что хуже.');
      },
      items: { screwdriver: 'Электричество и отвёртка. Так знакомятся с соседями сверху.' },
    },
    {
      id: 'hanger',
      ...office.hanger,
      name: 'Вешалка',
      look: [
        'Вешалка вернулась. Погнутая, но гордая: она ловила первую программу.',
        'На ней висит мой выходной. Один. Давно.',
      ],
      use: 'Пусть висит. Она своё в позапрошлом деле отработала.',
      talk: 'Здравствуй, антенна.',
      items: { plimb: 'plimb: Повесь меня за уши! Я посмотрю, каково быть пальто!' },
    },
    {
      id: 'closetBear',
      ...office.cheesePile,
      name: ({ flags }) => (flags.voiceTaken ? 'Тихий мишка' : 'Мишка с глазами'),
      when: ({ flags }) => flags.closetOpen,
      look: ({ flags }: Game) =>
        flags.voiceTaken
          ? 'Зелёный мишка. Молчит и крутит пуговицами по привычке.'
          : [
              'Глаза крутятся. Сам зелёный. На спине четыре винтика. Обычно у мишек шов.',
              'Днём спит. Из живота доносится: «…горим… хр-р… горим…»',
            ],
      use: ({ flags }: Game) =>
        flags.voiceTaken
          ? 'Погладил. Ничего не загорелось.'
          : 'На спине винтики. Ногтем не берёт. Нужна отвёртка, а у нас её съел Ниббет.',
      talk: ({ flags }: Game) =>
        flags.voiceTaken
          ? 'plimb: ПОЖАР! Это я за него! Он просил!'
          : lines`
              drovik: Ты кто?
              closet: …спасайте самое ценное… хр-р…
              plimb: Он говорит во сне! Не буди, он тогда говорит наяву!
            `,
      items: {
        screwdriver: unscrew,
        gun: 'Стрелять в спящего мишку. Нет, так низко мы ещё не закрывали дела.',
        plimb: 'plimb: Двигайся, мишка! Я к тебе! Ой, какой у тебя железный живот!',
        token: 'Щели для жетона нет. Есть дырочка в ухе, но это от Ниббета.',
        bearbox: 'Познакомить мишек? Один просит деньги, другой кричит «пожар». Готовый банк.',
      },
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф напарника',
      look: ({ flags }: Game) =>
        flags.wembricCloset
          ? 'В шкафу живут мишка, парик и шулер. Аренду не платит никто.'
          : 'Раньше тут была пенсия Плимба. Сыр кончился, началась игрушка.',
      talk: ({ flags }: Game) =>
        flags.wembricCloset
          ? lines`
              drovik: Вам там удобно?
              closet: Ммм-мм!
              plimb: Он говорит: «Ммм-мм»!
            `
          : 'plimb: Не говори с ним громко! Там сначала была пенсия, потом музей, а теперь детская!',
      use: openCloset,
      items: {
        sandwich: 'Спрятать еду там, где живёт шулер? Потом ищи обоих.',
        gun: 'Стрелять в шкаф напарника? Он держит там всё, что любит. Раньше сыр, теперь мишку. Место для меня, говорит, тоже есть.',
        ace: ({ flags }: Game) =>
          flags.wembricCloset
            ? 'Из щели высунулся ус и понюхал карту. Убрал обоих.'
            : 'Туз в шкафу. Так начинаются все шулеры и моль.',
      },
    },
    {
      id: 'shelf',
      ...office.shelf,
      name: 'Полка',
      look: [
        'Закрытых дел уже два. Мы купили вторую папку.',
        'Фотография с прошлого дела. Я, Плимб и корова. Лучше всех вышла корова.',
        'Открытка от обезьяны с тарелками. Она на гастролях. Мы наконец спим.',
        'Кубок «За участие». Мы так и не выяснили, в чём.',
      ],
      use: 'Вытер пыль. Под пылью было другое имя бюро.',
      talk: lines`
        plimb: Тихо! Полка читает!
      `,
      items: { sack: 'Десять миллионов на полку, где стоит моя честная репутация? Не то чтобы тесно. Но неловко.' },
    },
    {
      id: 'tv',
      ...office.tv,
      name: 'Телевизор',
      look: ({ flags }: Game) =>
        flags.tvOff
          ? 'Выключен. Отражает меня. Передача так себе.'
          : [
              '«Мишкино! Обними и неси!» Что нести, не говорят. Но рука сама тянется к копилке.',
              'Крупный план мишки. Он не моргает. Рекламодатель за это доплатил.',
            ],
      talk: ({ flags }: Game) => (flags.tvOff ? 'Тишина в прямом эфире.' : 'tvbear: Обними меня. Меня. МЕНЯ.'),
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.flags.tvOff = !g.flags.tvOff;
        g.sfx(g.flags.tvOff ? 'click' : 'tvon');
        if (g.flags.tvOff) yield g.say('plimb', 'Куда он делся? Он же не договорил, кого обнять!');
        else yield g.say('drovik', 'Включил. Врага надо знать в лицо. У этого лицо на весь экран.');
      },
      items: {
        gun: 'tvbear: Обними ме… ОЙ.',
        voicebox: 'Вставить голос в телевизор? Он и так кричит.',
        screwdriver: 'Внутри маленькие люди. Плимб говорит, что они только легли.',
      },
    },
    {
      id: 'vcr',
      ...office.vcr,
      name: 'Видеомагнитофон',
      look: [
        'Мигает 12:00. Посмотрел на часы. Двенадцать. Я ждал этого три дела.',
        'Мигает 12:00. Уже неправда. Но ведь было.',
      ],
      use: 'Кассеты с гипнозом и коровой на полке. Для вечеров, когда совсем хорошо.',
      talk: 'Перематывать не надо. Это не я, это он.',
      items: {
        ace: 'Щель узкая, туз плоский. Магнитофон давно мечтает сыграть. Нет.',
        sandwich: 'Одну свадьбу он уже зажевал.',
      },
    },
    {
      id: 'hole',
      ...office.hole,
      name: 'Нора Ниббета',
      look: ({ flags }: Game) =>
        flags.wembricCaught && !flags.meatGot
          ? 'Из норы пахнет Тем Самым Бутербродом. На коврике ценник: 20 000.'
          : ['Нора. Коврик новый: «Всё куплю, включая вас».', 'Внутри горит лампа. За стеной у нас офис лучше нашего.'],
      use: 'nibbet: Приём по жетонам. Руку уберите, она у вас не стерильная.',
      talk: callRat,
      items: {
        token: tradeAce,
        sack: buySandwich,
        gun: 'nibbet: Сначала заплатите, потом угрожайте. Порядок же.',
        ace: 'nibbet: Обратно не беру. Я его уже распробовал.',
        sandwich: 'nibbet: Верните, где взяли? Двадцать одна тысяча.',
        plimb: 'plimb: Ниббет, выходи играть! Нет? Тогда я приду! Ой, я только ухом!',
        bug: lines`
          roachvoice: Прошу разрешения на разведку норы, сэр!
          nibbet: Дядя Таракан?
          roachvoice: …Никак нет! Обознались!
        `,
        mug: 'nibbet: Кофе? Без сахара? Вы с кем живёте, с психологом?',
        bearbox: 'nibbet: Мишек не беру. Они смотрят, как я ем.',
        screwdriver: 'nibbet: О, моя! Нет, моя была вкуснее.',
        label: 'nibbet: Я не доставка. Я самовывоз.',
      },
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окно',
      look: ({ flags }: Game) =>
        flags.inducted && !flags.chaseWon
          ? 'Внизу чёрная машина. В ней четыре шляпы. Одна помахала.'
          : [
              'Улица. Люди идут с пустыми копилками и полными глазами.',
              'Напротив кот. Он один не сдал копилку. У него и не было.',
            ],
      use: 'Открыл. Запахло мёдом и процентами. Закрыл.',
      talk: lines`
        drovik: Граждане! Не носите копилки мишкам!
        passer: А кому носить? Вам?
        drovik: …Минуту. Я подумаю.
      `,
      items: {
        bearbox: 'Выбросить мишку в окно? Он придёт обратно и спросит, за что. И что я ему скажу?',
        sack: 'passer: Кидайте! Я ловлю! Я уже всё отдал, мне есть куда складывать!',
      },
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Телефон',
      look: ({ flags }: Game) =>
        flags.wembricCaught
          ? 'Провода стало меньше: часть носит Вембрик.'
          : 'Телефон. Два дела назад его украла крыса. Теперь я его целую на ночь.',
      talk: 'Алло? Сначала трубка, Дровик. Потом алло.',
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('dial');
        yield g.talkTo('phone');
      },
      items: {
        token: 'Это не автомат. Хотя комиссар отвечает как автомат.',
        bug: 'roachvoice: Телефон уже прослушивается, сэр! Мной! По привычке!',
      },
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Место для холодильника',
      look: [
        'Холодильника нет. Зато есть на что копить. То есть было во что.',
        'Комиссар обещал прислать старый. Прислал старый календарь. С холодильником на обложке.',
      ],
      use: 'plimb: Закрывай быстрее! Место согреется!',
      talk: 'Скоро. Я каждый год так говорю.',
      items: {
        sandwich: 'Тот Самый Бутерброд пережил семь лет без холода. Он уже не портится. Он стареет.',
        kmug: 'Кетчуп хранить в прохладном месте. Место есть.',
      },
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта города',
      look: [
        'Все красные нитки сходятся в «Мишкине». Одна ведёт к нам. Это Плимб ходил.',
        'Булавка в форме мишки. Я её не втыкал.',
      ],
      use: 'Потянул за нитку. На другом конце кто-то потянул в ответ.',
      talk: 'Смотрю на карту. Дальше города на ней ничего нет. Отец говорил, что там море. Не соврал бы.',
      items: { gun: 'Отметить «Мишкино» пулей? Дыра там уже есть. Финансовая.' },
    },
    {
      id: 'portrait',
      ...office.portrait,
      name: 'Портрет',
      look: [
        'Директор. Плимб зовёт его так третье дело, и тот уже держится увереннее.',
        'Кто-то пририсовал ему плюшевые уши. У Плимба синяя лапа.',
      ],
      use: 'За рамой склад карамелек, все надкусаны. Одна целая, на ней бумажка: «Дровику, если он тоже боится».',
      talk: 'plimb: Директор сказал, чтобы мы были осторожны! И купили мармелад!',
      items: { ace: 'Положил туза за раму. Вынул. Хочется же и мне хоть раз иметь что-то в рукаве.' },
    },
    {
      id: 'cactus',
      ...office.cactus,
      name: 'Кактус',
      look: ['Единственный в городе, кого мишки не обняли.', 'Мы полили его в прошлом деле. Он до сих пор удивлён.'],
      use: ['Ай. Вот это объятие я понимаю.', 'Ай. Честное.'],
      talk: 'Держишь оборону? Держи.',
      items: {
        mug: 'Кактус от кофе не спит, а Плимб от этого тоже, и они всю ночь разговаривают.',
        kmug: 'Полить кетчупом. Кактус по-мексикански.',
        bearbox: 'plimb: Мишка, это кактус! Кактус, это мишка! Раз, два, обнялись! Ой. Раз, два, разнялись!',
      },
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: [
        'На столе круг от копилки. Плимб обвёл его сердечком.',
        'В нижнем ящике верхний. В верхнем Ниббет держал летнюю дачу.',
      ],
      use: 'Нашёл скрепку. Ту самую, любимую. День уже удался.',
      talk: 'Стол помнит троих хозяев. Один ушёл за спичками, второй за правдой. Я пока за хлебом.',
      items: {
        sack: 'plimb: Стол приседает! Раз! Два! На «три» он, кажется, лёг!',
        sandwich: 'На рабочем месте не ем. На бутерброде, с которого пошла мафия, не работаю.',
      },
    },
  ],
};
