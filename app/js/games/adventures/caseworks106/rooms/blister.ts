/*
 * Holds the bubble on the Moon: its sitters, its hot spots and the hunt for the red part of the
 * rabbit. He changes between the coaster car and the sign on a clock in update, with his seat kept
 * in visit.red. To catch him the player first empties his gun with unload and then uses hook,
 * which takes him at once on the sign or waits for his next jump. catchRed then opens the real
 * conversation. Once redDone is set, the coaster is free for a ride together.
 */
import type { Room, Script } from '../../kit/records.ts';
import { reach, round } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { callQuenna } from '../calls.ts';
import { chatter } from '../chatter.ts';
import { husk } from '../facts.ts';
import { ride as goUp } from '../lift.ts';
import { park } from '../vices.ts';
import { blister, blisterSet, blisterSprites, CAR_X } from '../view/blister.ts';
import { stretch } from '../waking.ts';

/**
 * Where the red one sits, and for how many seconds he has been there.
 */
interface Seat {
  seat: 'car' | 'sign';
  t: number;
  /** Somebody waits below with a hook. */
  hooked?: boolean;
}
/**
 * Made on first use and kept in visit, so every caller changes the same object and not a copy.
 */
export const redSeat = ({ visit }: Game): Seat => (visit.red ??= { seat: 'car', t: 0 }) as Seat;
const isRedHere = (g: Game) => g.actor('plimbred').room === 'blister';

/**
 * Puts the actor where the seat says. Whoever changes the seat must call this afterwards, or the
 * picture stays behind the state.
 */
export function placeRed(g: Game): void {
  const { seat } = redSeat(g);
  // The third number is the height: 0 in the car, 60 up on the sign.
  const [x, y, z] = seat === 'car' ? [CAR_X, 148, 0] : [656, 92, 60];
  g.place('plimbred', 'blister', x, y, 'w');
  Object.assign(g.actor('plimbred'), { visible: true, z, v: 'red' });
}

/**
 * One outburst in two forms. Loaded, he fires with sound and flash and says the given line. Empty,
 * the given line is ignored and one of three mouth-made shots is used in turn.
 */
function* rant(g: Game, line: string): Script {
  // Asked for before the noise and waited on after it, so the flash falls together with the
  // movement.
  const shot = g.anim('plimbred', 'shoot', 0.8);
  if (g.flags.redEmpty) {
    yield shot;
    yield g.say(
      'plimbred',
      [
        'ПИФ! ПАФ! ЭТО Я САМ! РТОМ! ТАК ЕЩЁ СТРАШНЕЕ!',
        'БАХ! …БАХ, Я СКАЗАЛ! ПОЧЕМУ НИКТО НЕ ПАДАЕТ?!',
        'ТРА-ТА-ТА! ПЕРЕЗАРЯДКА! ВДОХ!',
      ][g.count('redMouth') % 3]!,
    );
    return;
  }
  g.sfx('gun');
  g.fx.flash = 0.2;
  yield shot;
  yield g.say('plimbred', line);
}

/** Whatever is inside wants to get out; that goes for a drum with six rounds, too. */
function* unload(g: Game): Script {
  // The drum can be emptied once; a second try gets only a remark.
  if (g.flags.redEmpty) {
    yield g.say('drovik', 'Всё, что могло из него выйти, вышло. Осталось только «ПИФ».');
    return;
  }
  yield reach(g);
  g.sfx('pop');
  // This flag opens the way for hook, and it also silences the gun in rant. It is set after reach,
  // when the hero has got there.
  g.flags.redEmpty = true;
  yield* lines`
    plimbred: ЭЙ! ПАТРОНЫ! КУДА ПОШЛИ?! СТОЯТЬ! НАЗАД, ТРУСЫ!
    drovik: Шесть пуль вышли из ствола, построились по росту и ушли к шлюзу. Росту они одинакового, поэтому спорили.
    plimbred: НИЧЕГО! Я И РТОМ МОГУ! ПИФ!
  `(g);
}

/** All his anger, and a seat that it does not share. */
export function* shotAt(g: Game): Script {
  // He walks up to be shot at and is driven back 28 steps of the picture, from 540 to 512. That is
  // still beyond the 480 that update asks for, so a waiting hook stays in range.
  yield g.walkTo('drovik', 540, 172);
  g.face('drovik', 'e');
  yield* rant(g, 'ГОРКА МОЯ! И ВИЗГ МОЙ! КТО ПОДОЙДЁТ, ТОТ ПЛОХОЙ!');
  yield g.walkTo('drovik', 512, 176);
  // He has just walked west, so he is turned to the coaster again.
  g.face('drovik', 'e');
  yield g.say('drovik', 'Выстрелом со шляпы сбило пылинку. Она там жила с пилотной серии.');
}

/** Over so many seconds, with the share that has passed. */
function* tween(g: Game, seconds: number, act: (k: number) => void): Script {
  const from = g.time;
  for (let k = 0; k < 1 && !g.skipping; ) {
    k = Math.min(1, (g.time - from) / seconds);
    act(k);
    yield;
  }
  // Brings things to their end even when the player skips. After a full run act has already had 1,
  // so it must bear getting it twice.
  act(1);
}

/** Now that his anger is back, he may scream. */
function* rideTogether(g: Game): Script {
  const plimb = g.actor('plimb');
  // Marked as scripted for the length of the ride and released below; nothing between may leave
  // early without releasing it.
  plimb.scripted = true;
  yield g.walkTo('plimb', 560, 170, { speed: 1.6 });
  // Moves car and passenger with one number, so they cannot drift apart.
  const seat = (x: number) => {
    g.visit.carX = x;
    g.place('plimb', 'blister', x, 148, 'w');
  };
  seat(CAR_X);
  g.sfx('whoosh');
  // Not waited for, so the scream sounds while the car is moving.
  g.say('plimb', 'И-И-И-И-И!');
  yield* tween(g, 0.9, (k) => seat(CAR_X - 62 * k));
  // Starts at the far end, CAR_X - 62, where the tween before it stopped, and ends at CAR_X.
  yield* tween(g, 0.9, (k) => seat(CAR_X - 62 + 62 * k));
  // Back onto the ground, to the place he set out from.
  g.place('plimb', 'blister', 560, 170, 'w');
  plimb.scripted = false;
  yield* g.exec(
    [
      lines`
        drovik: Там написано «не визжать».
        plimb: Я не визжал! Это был выдох! С буквой «И»!
      `,
      'plimb: Ещё! Я в конце чуть не испугался! Хочу до конца!',
      'drovik: Пол-архива открыло один глаз. Закрыло. Им тоже хочется, я вижу.',
    ],
    'scream',
  );
}

export function* ride(g: Game): Script {
  // redDone comes first: from then on the answer is the ride together, wherever the red actor
  // happens to be.
  if (g.flags.redDone) {
    yield* rideTogether(g);
    return;
  }
  // As long as he holds the coaster, any try to use it ends in shots.
  if (isRedHere(g)) {
    yield* shotAt(g);
    return;
  }
  yield g.walkTo('drovik', 540, 172);
  g.sfx('click');
  g.sfx('whoosh');
  // void throws away the value of the assignment, as act is meant to return nothing.
  yield* tween(g, 0.9, (k) => void (g.visit.carX = CAR_X - 62 * k));
  yield* tween(g, 0.9, (k) => void (g.visit.carX = CAR_X - 62 + 62 * k));
  g.visit.carX = CAR_X;
  yield* g.exec(
    [
      'Доехала до конца и вернулась. Одна. Весело. Ей.',
      'plimb: Можно я вместо неё поеду? А она вместо меня постоит!',
      'Покой на рельсах. Шесть метров. Дальше опять покой, но стоя.',
    ],
    'ride',
  );
}

/** Whoever hangs by one foot has nothing left to be angry with. */
function* catchRed(g: Game): Script {
  // Cleared at once, so the same wait cannot lead to a second catch. The catch comes either
  // straight from hook or out of update.
  redSeat(g).hooked = false;
  g.sfx('boing');
  yield g.say('plimbred', 'КТО ТЯНЕТ?! ПУСТИ ШТАНЫ! У МЕНЯ НЕТ ШТАНОВ! ТЕМ БОЛЕЕ ПУСТИ!');
  // Only the actor is turned over and moved; the seat still says sign. setup turns him upright
  // again on the next entry.
  Object.assign(g.actor('plimbred'), { upside: true, x: 634, y: 100 });
  g.sfx('whoosh');
  yield 0.5;
  yield g.say('drovik', 'Поймал. Висит вниз головой, злость прилила к ушам. Вот теперь можно и поговорить.');
  // This is the talk that counts. Speaking to him uncaught goes to his own talk below and gets
  // nothing but shots.
  yield g.talkTo('red');
}

/**
 * Shared by the red one, the coaster and the sign, so it first has to ask whether he is here at
 * all.
 */
function* hook(g: Game): Script {
  if (!isRedHere(g)) {
    yield g.say('drovik', 'Удить некого.');
    return;
  }
  yield reach(g);
  // A loaded gun stops the fishing, whichever seat he is in; unload has to come before this.
  if (!g.flags.redEmpty) {
    yield* rant(g, 'РЫБАЧИТЬ НА МЕНЯ?! НА МЕНЯ?! ПОЛУЧИ!');
    yield g.say(
      'drovik',
      'Отстрелил крючок. Разогнул обратно. Пока в пистолете патроны, удить бесполезно. Вот бы они сами вышли.',
    );
    return;
  }
  if (redSeat(g).seat === 'sign') {
    yield* catchRed(g);
    return;
  }
  // Nothing else happens now. update looks at this when he next jumps to the sign, and the wait
  // outlives the jump back if the hero was not near.
  redSeat(g).hooked = true;
  yield* lines`
    drovik: Сидит в вагончике, за бортом не подцепить. Ничего. На вывеску он лазит каждые восемь секунд, я засекал.
    drovik: Стою с антенной. Со стороны это рыбалка. Изнутри тоже.
  `(g);
}

export const ROACH: readonly string[] = [
  'Сержант Таракан, сэр! Прикомандирован к тишине! Подслушиваю её круглосуточно!',
  'Докладываю, сэр: вдох, выдох. Вдох. Пауза подозрительная!',
  'Мне выдали коврик, сэр! Съел! Выдали второй! Это ловушка?',
  'Куриное крыло замышляет побег, сэр! Сама курица против!',
  'У меня шесть ног и ни одной тревоги, сэр! Разрешите беспокоиться!',
];

export const blisterRoom: Room = {
  ...blisterSet(() => ({})),
  name: 'Пузырь покоя',
  music: ({ flags }) => (flags.boiled ? 'street' : 'bubble'),
  // Runs on entry and sets everybody anew, so what an earlier scene left on the actors does not
  // last.
  setup(g) {
    const { flags, visit } = g;
    g.place('gavelton', 'blister', 322, 154, 's');
    Object.assign(g.actor('gavelton'), {
      costume: 'gavelhead6',
      visible: true,
      v: flags.gastroGot ? '' : 'tal',
      act: '',
      keepAct: false,
    });
    g.place('roach', 'blister', 478, 166, 'w');
    g.place('tessick', 'blister', 104, 150, 's');
    g.place('vessin', 'blister', 156, 150, 's');
    for (const id of ['roach', 'tessick', 'vessin']) g.actor(id).visible = true;
    Object.assign(g.actor('tessick'), { costume: 'coptessick' });
    Object.assign(g.actor('vessin'), { costume: 'copvessin' });
    g.actor('plimbred').upside = false;
    // He belongs here only between plimbSplit and redDone. Outside that time a red actor still
    // standing in this room is parked. A hook left waiting is forgotten on the way in.
    if (flags.plimbSplit && !flags.redDone) {
      redSeat(g).hooked = false;
      placeRed(g);
    } else if (isRedHere(g)) park(g, 'plimbred');
    // Puts the car back at its start, in case a ride was broken off halfway.
    Object.assign(visit, { carX: CAR_X, call: null });
  },
  update(g, seconds) {
    // His clock stands still during scripts, dialogues and other modes, so he never jumps in the
    // middle of a line or while being talked to.
    if (!isRedHere(g) || g.flags.redDone || g.busy || g.dialog || g.mode !== 'room') return;
    const now = redSeat(g);
    now.t += seconds;
    // Eight seconds in the car, four on the sign, twelve for the round.
    if (now.t < (now.seat === 'car' ? 8 : 4)) return;
    // hooked is not touched, so a missed jump leaves the hook waiting for the next one, twelve
    // seconds later.
    Object.assign(now, { seat: now.seat === 'car' ? 'sign' : 'car', t: 0 });
    placeRed(g);
    g.sfx('boing');
    // Beyond 480 and without a path, that is, standing still. A hero who walks past or waits
    // elsewhere catches nothing.
    const isNear = g.hero.x > 480 && !g.hero.path;
    if (now.hooked && now.seat === 'sign' && isNear) g.run(catchRed(g), { name: 'catch' });
  },
  *enter(g): Script {
    // After boiled this scene replaces both arrival talks, and neither is used up by it.
    if (g.flags.boiled) {
      yield* stretch(g);
      return;
    }
    // On the first visit only this talk is given; the one about the red one waits for a later
    // entry, even if he is already here.
    if (g.first('blister'))
      yield* lines`
        drovik: Горка. Золотой гуру. Радуга вместо лифта. И половина моего архива сидит и дышит.
        plimb: Там полиция! Там курица! Там голова, которую мы взорвали! Почему нас не пригласили?!
      `(g);
    else if (isRedHere(g) && g.first('redSeen'))
      yield* lines`
        drovik: С горки кто-то красный палит по куполу. Уши знакомые.
        plimb: Это я. Та моя часть, которая всегда хотела стрелять первой. Мне без неё хорошо.
      `(g);
  },
  ambient: chatter,
  sprites: blisterSprites,
  actors: {
    gavelton: {
      name: 'Голова Гэвелтона',
      walk: [286, 168],
      look: ({ flags }: Game) =>
        flags.gastroGot
          ? 'Мраморная голова на тележке. Репетирует слово «четверг» на разные лады.'
          : [
              'Голова Гэвелтона. Улетела в августе, прилунилась в сентябре. Теперь на колёсиках, но по-прежнему в центре.',
              'На шее цепочка с зелёным талисманом. Шеи нет. Держится на самомнении.',
            ],
      use: 'gavelton: Не катать! Я не экспонат, я кандидат в отставке!',
      talk: (g: Game) => g.talkTo('gavelton'),
      items: {
        gun: 'gavelton: Меня уже взрывали. Вы повторяетесь.',
        gastro: 'gavelton: Уберите! У меня от него булькало в постаменте!',
        spoon: 'gavelton: Во мне нет ничего от ложки. Я весь вилка власти.',
        uni: 'gavelton: Мой уровень выше: шесть метров. Было.',
        bill: 'gavelton: Сто триллионов? На эти деньги можно выбрать двух меня.',
        // The same rabbit shown to the same head gives two answers: husk decides whether the head
        // or the rabbit speaks.
        plimb: (g: Game) =>
          husk(g)
            ? 'gavelton: Какой гладкий избиратель. Ни одного вопроса.'
            : 'plimb: Дядя голова! Я был президент! Я вас взорвал! Простите!',
        glove: 'gavelton: По мрамору? Пожалуйста. Перчатку только жалко.',
      },
    },
    roach: {
      name: 'Сержант Таракан',
      walk: [452, 172],
      pad: 9,
      look: 'Сержант Таракан. Отдаёт честь всеми, кем может.',
      use: 'roach: Вольно руками, сэр! Антенну погнёте!',
      *talk(g: Game): Script {
        // While the beam is on and nothing has boiled, he has a single report, and his ordinary
        // ones do not move on.
        if (g.flags.beam && !g.flags.boiled) {
          yield g.say(
            'roach',
            'Сэр! С Земли на всех частотах одно и то же: «Мир вам. Дышите»! Подслушивать больше нечего! Я безработный, сэр!',
          );
          return;
        }
        // One is taken off to start at the front of ROACH: a count of 1 gives the first line, and
        // a count of 6 gives it again.
        const n = g.count('roachTalk') - 1;
        const salute = g.anim('roach', 'salute', 1.2);
        yield g.say('roach', ROACH[n % ROACH.length]!);
        // The salute was begun before the line; waiting here keeps the script from ending under a
        // raised arm.
        yield salute;
      },
      items: {
        plimb: 'roach: Кролик на месте, сэр! В каком количестве, уточняю!',
        cheese: 'roach: Вещественное доказательство, сэр! Разрешите уничтожить?',
        uni: 'roach: Мой уровень: плинтус, сэр!',
        gun: 'roach: Салют наций, сэр? Я уже салютую!',
      },
    },
    tessick: {
      name: 'Сержант Тессик',
      walk: [128, 168],
      look: 'Игровой автомат и сержант. Три вишенки на табло не двигаются. Полицейский покой.',
      use: 'Дёрнул рычаг. Выпало «МИР», «ВАМ» и лимон.',
      talk: round(
        'tessick',
        'tessick: Нарушений нет. Нарушителей нет. Закона тоже нет. Дышим.',
        'tessick: Всех отпустил. Отпустил всё. Ремень отпустил.',
      ),
      items: {
        gun: 'tessick: Оружие? Отпустите его. Пусть летит.',
        bill: 'tessick: Взятка? Какое красивое слово. Ш-ш-ш.',
      },
    },
    vessin: {
      name: 'Вессин',
      walk: [180, 168],
      look: 'Вессин. Одна кнопка, одно мнение. Лампочка горит ровно.',
      use: 'Нажал. «Пип». Нажал ещё. «Пип». Собеседник мечты.',
      talk: round(
        'vessin',
        'vessin: Пип.',
        'vessin: Пи-и-ип. (Выдох.)',
        lines`
        plimb: Он говорит, что Бромет снаружи! Его не пустили, он всё время выигрывал!
      `,
      ),
    },
    plimbred: {
      name: 'Злость Плимба',
      walk: [546, 178],
      face: 'e',
      pad: 12,
      look: [
        'Красный, уши торчком, курок тёплый. Всё, чего Плимб никогда никому не сказал, сразу и громко.',
        'Восемь секунд на горке, четыре на вывеске. Расписание единственное, что он уважает.',
      ],
      use: shotAt,
      *talk(g: Game): Script {
        // With redEmpty set, rant puts its own words in place of this line, while the hero's
        // remark afterwards stays the same.
        yield* rant(g, 'ВСЕ УБИТЫ! И ТЫ! И ТЫ! И ТЕБЯ Я ВООБЩЕ НЕ ЗНАЮ, НО ТОЖЕ!');
        yield g.say(
          'drovik',
          'Вся злость напарника. Без напарника, который её держал. Оказывается, тяжело было держать.',
        );
      },
      items: {
        hanger: hook,
        gun: 'plimbred: У МЕНЯ ТАКОЙ ЖЕ! МОЙ ГРОМЧЕ!',
        glove: 'Боксировать со злостью бесполезно. Она только рада.',
        plimb: 'plimb: Привет, я! Тебе плохо? А мне хорошо! Странно, да?',
        gastro: unload,
        remote: 'plimbred: НЕ ПЕРЕКЛЮЧАЙ МЕНЯ!',
        spoon: 'plimbred: Я НЕ ЛОЖКА! СКАЖИ ЕЩЁ РАЗ «ЛОЖКА»!',
        cheese: 'plimbred: СЫР ТОЖЕ УБИТ!',
      },
    },
  },
  hot: [
    {
      id: 'gate',
      ...blister.gate,
      name: 'На Луну',
      look: 'Шлюз. Табличка: «Уходя, оставьте покой включённым».',
      talk: 'Выход есть всегда. Его просто никто не ищет.',
      exit: (g: Game) => {
        g.sfx('gate');
        // The exit answers with the place to go; the lift's exit instead returns a script that
        // makes the move itself.
        return { room: 'moon', x: 556, y: 166, dir: 'w' };
      },
    },
    {
      id: 'statue',
      ...blister.statue,
      name: 'Золотой гуру',
      look: [
        'Золотой гуру, на цоколе: «Основателю от основателя». Внутри пусто, стучал.',
        'На ладони у него голубь. Живой. Спит.',
      ],
      use: 'Потёр колено. Говорят, к деньгам. Колено подешевело.',
      talk: 'Золото молчит. Слово, значит, серебро. Всё сходится.',
      items: {
        spoon: 'Погнул бы, но золотой палец сам уже показывает на дверь.',
        saw: 'Отпилить палец на память? Я не турист.',
      },
    },
    {
      id: 'chicken',
      ...blister.chicken,
      name: 'Курица',
      look: [
        'Курица в позе лотоса. Яйцо под ней тоже в позе лотоса.',
        'Курица из дела сто один. Она тогда не дала показаний.',
      ],
      use: 'Не потревожил. Первая на моей памяти, кто не бежит через дорогу.',
      talk: lines`
        drovik: Зачем вы перешли на Луну?
        plimb: Она говорит, что это другая сторона!
      `,
      items: { gun: 'Она посмотрела на меня так, что я извинился.', cheese: 'Курица отказалась. У неё своё.' },
    },
    {
      id: 'phone',
      ...blister.phone,
      name: 'Междупланетный телефон',
      look: 'Телефон-автомат. «Земля: три секунды туда, три обратно, остальное молчание по тарифу».',
      talk: 'Алло? Эхо ответило через шесть секунд. Вежливо.',
      *use(g: Game): Script {
        // The order matters: with gastroGot the line is engaged even when knowLove is set. Without
        // either flag there is nobody to call, and only knowLove alone reaches callQuenna.
        if (g.flags.gastroGot)
          yield g.say('drovik', 'Занято. Голова и королева обсуждают четверг. Уже дошли до обеда.');
        else if (!g.flags.knowLove) yield g.say('drovik', 'С Луны мне звонить некому. По такому тарифу даже маме.');
        else yield* callQuenna(g);
      },
      items: {
        bill: 'Сдачи с триллионов автомат не даёт. Пытался. Вспотел.',
        hanger: 'Антенна у него своя. До Земли.',
      },
    },
    {
      id: 'lift',
      ...blister.lift,
      name: 'Радуга вместо лифта',
      look: 'Радуга в стеклянной трубе. Едет только вверх по настроению и вниз по необходимости.',
      talk: 'На седьмой цвет, пожалуйста.',
      // true means upwards, which picks the talk for the way up and the direction of the rainbow.
      exit: (g: Game) => goUp(g, true, 'vest', { x: 60, y: 156, dir: 'e' }),
      items: { remote: 'Пульт щёлкнул. Радуга мигнула. Оба сделали вид, что это не они.' },
    },
    {
      id: 'coaster',
      ...blister.coaster,
      name: 'Горка покоя',
      // Goes by where the red actor is, not by the flags, so the words agree with what sits on the
      // coaster.
      look: (g: Game) =>
        isRedHere(g)
          ? 'На горке сидит злость с ушами. Очередь не собралась.'
          : 'Вагончик в семь полос. «Скорость: никуда». Ремень на случай счастья.',
      use: ride,
      talk: 'Поехали? …Не торопится. Я бы тоже.',
      items: {
        hanger: hook,
        plimb: (g: Game) =>
          isRedHere(g) ? 'plimb: Там уже я. Двум мне тесно.' : 'plimb: Я прокатился в голове! У меня там круче!',
      },
    },
    {
      id: 'sign',
      ...blister.sign,
      name: 'Вывеска горки',
      look: '«НЕ ВИЗЖАТЬ». На верхнем крае вмятина. Небольшая, круглая, с хвостиком.',
      use: 'Высоко. Сюда бы что-нибудь длинное и с крючком.',
      talk: 'Иии. …Тихо. Иии! …Всё, всё, ухожу.',
      items: { hanger: hook },
    },
    {
      id: 'dome',
      ...blister.dome,
      name: 'Купол',
      // The holes are told from the flags alone and are gone once redDone is set.
      look: ({ flags }: Game) =>
        flags.plimbSplit && !flags.redDone
          ? 'В куполе дырочки. Их затыкают жвачкой. Жуют спокойно, по очереди.'
          : 'Купол. По ту сторону пустота. По эту, в общем, тоже, но с ковриками.',
      use: 'Постучал. Вселенная не открыла.',
      talk: 'Ау. …Правильно, в вакууме не слышно.',
    },
    {
      id: 'archive',
      ...blister.archive,
      name: 'Пол-архива',
      look: [
        'За кустами сидят: ведущая Тавра, дон Боррель, директор телестудии. Я всех их арестовывал. Теперь они арестовали себя сами.',
        'Дон Боррель дышит животом. Живот плюшевый, хватает надолго.',
        'Тавра улыбается без зрителей. Я не знал, что она умеет.',
      ],
      use: 'Потряс дона за плечо. «Сын мой, обними себя сам», сказал он. Бесплатно. Мафии больше нет.',
      talk: round(
        'archive',
        'borrel: Я всех простил. Всех. Даже цент.',
        'tavra: Сегодня и всегда: тишина! Аплодируем про себя!',
        'director: Рейтинг тишины сто процентов. Я плачу. Внутрь.',
      ),
      items: {
        glove: 'Их держит не луч, им правда хорошо. Перчатка от этого не лечит. От этого вообще не лечат.',
        gun: 'Никто не обернулся. Раньше мы с ними друг друга понимали.',
        plimb: (g: Game) =>
          husk(g)
            ? 'plimb: Подвиньтесь. Или я постою. Хорошо.'
            : 'plimb: Дядя Боррель! Вы меня помните? Вы меня чуть не набили!',
      },
    },
    {
      id: 'lanterns',
      ...blister.lanterns,
      name: 'Фонарики',
      look: 'Фонарики семи цветов. Качаются, хотя ветра нет. Видимо, от общего выдоха.',
      use: 'Толкнул один. Качнулись все. Коллектив.',
      talk: 'Светите, светите. Кто-то же должен, пока все закрыли глаза.',
    },
    {
      id: 'mats',
      ...blister.mats,
      name: 'Коврики',
      look: 'Коврики для покоя. На моём месте уже написано «Дровик». Почерк незнакомый и уверенный.',
      use: [
        'Сел. Вдох. Выдох. Вспомнил про налоги. Встал.',
        'Сел. Вдох. Колено щёлкнуло на весь пузырь. Трое проснулись. Извинился.',
        lines`
          drovik: Вдох. Выдох. Вдох…
          plimb: Дровик? Ты улыбаешься! ДРОВИК! НЕ НАДО!
          drovik: …Спасибо. Там был холодильник. С лампочкой.
        `,
        'Больше не сяду. Там, внутри, слишком удобно стоит холодильник.',
      ],
      talk: 'Мягко стелешь.',
    },
  ],
};
