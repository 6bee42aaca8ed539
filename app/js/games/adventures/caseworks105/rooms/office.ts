/*
 * Builds the detective's office as a room: its scripts, its painting and its clickable spots. The
 * stock set supplies backdrop and geometry, and officeRoom spreads it, then lays its own enter,
 * drawBack, sprites and hot list on top. Scripts and pictures never call each other. They meet in
 * g.flags, so a script that sets goggles, closetOpen or gloveTaken changes both what is drawn and
 * what can be clicked. Scripts are generators that yield waits, walks and spoken lines, and set
 * their flags between yields. The opening has to reach caseOpen before the street door lets anyone
 * out.
 */
import { flat } from '../../kit/cast/figure.ts';
import { presHead } from '../../kit/cast/heads.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { hash, rectFill } from '../../kit/paint/tools.ts';
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { answeringMachine } from '../../kit/stage/answering-machine.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { netHead } from '../view/faces.ts';
import { net, online } from '../world.ts';

/**
 * The set gets a function, not a fixed object, because closetOpen changes during play and has to
 * be read from the flags afresh. Boolean turns a flag that was never set into false.
 */
const set = officeSet(({ flags }) => ({ closetOpen: Boolean(flags.closetOpen), cheese: 'none' }));

/** A town has gone, and has left its address. */
export function* opening(g: Game): Script {
  // t0 records when the card went up, on the same clock as g.time. The card stays until closeup is
  // set back to null, so the yield between the two is what gives it time on screen.
  g.closeup = { kind: 'titlecard5', t0: g.time, lines: ['CASEWORKS', 'Дело 105', 'GLASSWAKE'] };
  yield 4;
  g.closeup = null;
  yield* lines`
    plimb: Дровик! На улице никого! Я поздоровался со столбом, и он был рад!
    drovik: Суббота. Люди отсыпаются.
    plimb: Сегодня вторник!
  `(g);
  g.sfx('bell');
  yield 0.6;
  // The walk target is spread from the plan's phone entry, the same entry the phone's hot spot is
  // built from. Moving the phone in the plan therefore moves this scene with it.
  yield g.walkTo('drovik', ...office.phone.walk);
  g.face('drovik', 'e');
  yield reach(g);
  g.sfx('pickup');
  // Blocks in which internet speaks are tagged online, and those without it are tagged lines. Keep
  // to that when adding dialogue. Both tags give a function that still has to be called with the
  // game, hence the trailing (g) wherever a script runs one itself.
  yield* online`
    drovik: Бюро.
    chief: Комиссар. Дровик, у меня пропал город.
    drovik: Когда вы видели его в последний раз?
    chief: Утром. Все получили по почте очки. Бесплатные. Надели и не снимают. Стоят, машут руками и улыбаются.
    internet: Ошибка 404. Вы меня искали?
    drovik: Кто это сказал?
    chief: Интернет. Племянник объяснял. Я кивал. Съездите к нему и попросите людей обратно.
    drovik: Адрес?
    chief: Он везде. Начните с чего-нибудь поближе.
  `(g);
  g.sfx('hangup');
  // The door's exit tests this flag and refuses to leave while it is unset. It is set after the
  // call has ended and before Plimb mentions the parcel, so the way out opens together with the
  // first free choice.
  g.flags.caseOpen = true;
  yield* lines`
    plimb: А нам тоже посылка! На столе! Она такая лёгкая, что я её полчаса уважал!
  `(g);
}

function* openParcel(g: Game): Script {
  yield reach(g);
  g.sfx('rip');
  // One flag does three jobs: things stops drawing the box, the parcel's hot spot fails its when
  // test, and the game knows the goggles are owned. It is set before the dialogue, so the box is
  // already gone while the two discuss what was in it.
  g.flags.goggles = true;
  g.sfx('pickup');
  yield* online`
    drovik: Две пары очков. Инструкция на одну строчку: «Вам понравится».
    plimb: Мне уже нравится!
    internet: Версия 2.0. Всё как у вас, только без пыли и с паролем. Заходите. Пожалуйста. Я приготовил улицу.
    drovik: Очки справа вверху. Надел, и я там. Снял, и я тут. Кто здесь пылился, останется пылиться.
  `(g);
}

function* useCloset(g: Game): Script {
  yield reach(g, 0.4);
  g.sfx('door');
  // The flag flips before anything is said, so the tests below read the new state: true means the
  // door has just been opened.
  g.flags.closetOpen = !g.flags.closetOpen;
  // The order of the two tests matters. Closing the closet stops at the first one and does not ask
  // g.first, so the greeting is not used up by a closing door.
  if (g.flags.closetOpen && g.first('closet105')) {
    yield g.say('plimb', 'Здравствуйте, экспонаты! Вембрик! Голова! Мишка! У нас гости: мы!');
    g.sfx('mumble');
    yield g.line('closet', 'Мм!');
    yield g.say('drovik', 'Экспонаты размножаются. Ещё одно дело, и потребуется билетёр.');
    // Without this return the greeting would run straight into one of the ordinary opening remarks
    // below.
    return;
  }
  // The list is picked by the new state, and the state is also part of the key: closet.true for
  // opening, closet.false for closing. The two lists thus never share a key.
  yield* g.exec(
    g.flags.closetOpen
      ? ['Открыл. Мафиозо и голова играют в гляделки. Голова ведёт.', 'Открыл. Пахнет пиццей и музеем.']
      : ['Закрыл. Музей на обед.', 'Закрыл. Изнутри поблагодарили за сумерки.'],
    `closet.${g.flags.closetOpen}`,
  );
}

export function* takeGlove(g: Game): Script {
  // The hot spot already disappears once the glove is taken, but this script is exported and can
  // be started from elsewhere. The guard keeps a second run from giving a second glove.
  if (g.flags.gloveTaken) {
    yield g.say('drovik', 'Гвоздь на месте. Перчатка у меня.');
    return;
  }
  yield reach(g, 0.5);
  g.flags.gloveTaken = true;
  g.give('glove');
  g.sfx('pickup');
  yield* lines`
    drovik: Перчатка. Лекарство от гипноза. Одна доза, наружно.
    plimb: Чур, наружно бью я!
  `(g);
}

/** Messages of those who have found out how to speak while wearing goggles. */
export const MACHINE = [
  lines`
    harnic: Агент Харник. Я на посту. Вокруг меня никого нет, и это подтверждено. Скажите, долго ещё никого не будет?
    drovik: Единственный, кому идёт.
  `,
  lines`
    quenna: Это Квенна! Плимб, не приходи сегодня! У меня рейд! Шестидесятый уровень! СЛЕВА ЗАХОДИ! …это я не тебе.
    plimb: Я и не собирался! Теперь собираюсь!
  `,
  lines`
    vottle: Воттл. В сети цены выше! ВЫШЕ! Я тут эльф! Я остаюсь! Лавку не трогать, бинокль пересчитан!
    drovik: Бинокль. Запомним.
  `,
  lines`
    wizard: Оддрик Великий, бывший просто Оддрик. Выдаю задания. Первое бесплатно. Второе: заплатите за первое.
  `,
];
/**
 * Adding a message means adding an entry to MACHINE; their order in the list is the order handed
 * over here. The result serves directly as the use action of the machine's hot spot.
 */
export const playMachine = answeringMachine({
  messages: MACHINE,
  none: 'Новых сообщений нет. Харник дышит в старом. Всегда на посту.',
});

/** The rat looks out of his hole, which now has a connection. */
export function* nibbetPeek(g: Game, room: string, said: readonly string[]): Script {
  // The spot lies just below the glowing patch that drawBack paints at 209, 121, so the rat
  // appears at his own hole. The caller names the room, but the coordinates are fixed, so they
  // suit a room whose hole is in this place.
  g.place('nibbet', room, 211, 128, 'w');
  Object.assign(g.actor('nibbet'), { visible: true, act: 'peek', keepAct: true, v: 'vr', z: 0 });
  g.sfx('squeak');
  // Each line is yielded separately, so they are spoken one after another. With an empty list
  // there is no yield between appearing and leaving, and the script ends at once.
  for (const line of said) yield g.say('nibbet', line);
  // The pose is undone before he is moved away, so a later scene with the same actor does not
  // inherit the peeking act or its keepAct hold. visible and z keep the values set above; the move
  // to nowhere is what takes him out of the room.
  Object.assign(g.actor('nibbet'), { act: '', keepAct: false, v: '' });
  g.place('nibbet', 'nowhere');
}

/** Snow, or the face of everybody. */
function television(frame: Buf, g: Game, camX: number): void {
  const { flags, time } = g;
  // Switched off wins over everything else: nothing is painted, and the screen keeps what the
  // set's backdrop put there.
  if (flags.tvOff) return;
  for (let y = 63; y < 83; y++)
    for (let x = 176; x < 204; x++) {
      // Time enters the hash in whole twelfths, so the pattern holds for a twelfth and then
      // changes completely. At time 2.0 the third input is 24, and it stays 24 until about 2.083.
      const snow = hash(x, y, Math.floor(time * 12)) > 0.5 ? C.grey[4] : C.grey[1];
      // Pixels are given in room coordinates and shifted by camX. Outside the epilogue the screen
      // is a two-tone backdrop for the face: rows 63 to 75 in night, rows 76 to 82 in purple.
      frame.set(x - camX, y, flags.epilogue ? snow : y < 76 ? C.night[1] : C.purple[1]);
    }
  if (flags.epilogue) return;
  // The pose comes from the clock alone, with no state kept between frames. anim runs 0, 1, 2, 3
  // and starts over, and talk is true in one step out of three. At time 1.0 the step is 6, which
  // divides by 3, so the mouth moves.
  const pose = {
    anim: Math.floor(time * 4) % 4,
    talk: Math.floor(time * 6) % 3 === 0,
    isSick: Boolean(flags.infected),
  };
  netHead(new Pen(frame, 190 - camX, 75, 0.62), 0, 0, pose);
  // Five lights along the top of the screen, at x 178, 184, 190, 196 and 202. The colour index is
  // the light's number plus the clock step, wrapped at 8: at time 2.0 the first light takes colour
  // 2 and the last colour 6. One step later each light has its right neighbour's colour, so the
  // row runs to the left.
  for (let i = 0; i < 5; i++) frame.set(178 + 6 * i - camX, 64, C.cycle[(i + Math.floor(time * 5)) % 8]!);
}

/** Whoever has been put there in earlier cases. */
function things(g: Game): Drawable[] {
  // time is copied here as a plain number, so the draw functions below show the moment at which
  // things was called. flags is a shared object and is read live.
  const { flags, art, time, speech } = g;
  const parcel: Drawable = {
    y: 149,
    draw(frame, camX) {
      const pen = new Pen(frame, -camX, 0);
      pen.part(pen.rect(249, 92, 24, 13), C.sand, { b: 2 });
      // The ribbon is painted after the box and over it. It is 4 wide from 259, which centres it
      // on 261, the middle of a box running from 249 to 273.
      pen.part(pen.rect(259, 92, 4, 13), C.neonA, { ...flat(2), ol: 0 });
      pen.dot(252, 95, 4, 3, C.white);
    },
  };
  const closet: Drawable = {
    y: 131,
    draw(frame, camX) {
      const pen = new Pen(frame, -camX, 0);
      // Two conditions: somebody is speaking under the id closet, and the clock is in an even
      // eighth. While he mumbles, the gag below jumps by one pixel: at time 2.0 the step is 16 and
      // it sits at 87, at 2.125 the step is 17 and it is back at 86.
      const isTalking = speech.some(({ who }) => who === 'closet') && Math.floor(time * 8) % 2 === 0;
      // Wembric goes first because the ropes and the gag are painted over him. He blinks every 4
      // and the head every 3, so they mostly blink apart.
      art.spr(frame, 'wembric', { dir: 's', act: 'sit', blink: time % 4 < 0.15 }, 0.82, 114 - camX, 127);
      for (const y of [98, 102, 106]) pen.part(pen.rect(106, y, 17, 2), C.grey, { ...flat(4), ol: C.grey[1] });
      pen.part(pen.rect(110, 86 + (isTalking ? 1 : 0), 9, 3), C.grey, { ...flat(5), ol: C.grey[2] });
      // The nail outlives the glove: the closet stays drawn after the glove is taken, and just
      // this one shape drops out.
      if (!flags.gloveTaken) pen.part(pen.ell(131, 66, 4, 4.4), C.red, { b: 2 });
      presHead(pen.moved(131, 118).scaled(0, 0, 0.5), 0, 0, { t: time, blink: time % 3 < 0.2 });
      // Ears before face, so that the face covers their inner edges. The eyes come last, and the
      // half pixel subtracted there centres each one-pixel dot at 129 and 133, even on both sides
      // of 131.
      for (const side of [-1, 1]) pen.part(pen.ell(131 + side * 4, 87, 2.2, 2.2), C.oak, { b: 2, sh: 0 });
      pen.part(pen.ell(131, 91, 5.4, 5), C.oak, { b: 3 });
      for (const side of [-1, 1]) pen.dot(131 + side * 2 - 0.5, 90, 1, 1, C.black);
    },
  };
  // The list is built anew from the flags on each call, so parcel and closet come and go without
  // being registered or removed anywhere.
  return [...(flags.goggles ? [] : [parcel]), ...(flags.closetOpen ? [closet] : [])];
}

/**
 * The spread has to stay first: keys written after it replace those of the set. drawBack is one of
 * them, which is why it calls the set's version itself.
 */
export const officeRoom: Room = {
  ...set,
  name: 'Бюро',
  music: 'office',
  setup(g) {
    // The light switch leaves g.fx.dark as it was last flipped. Setup turns the light back on, so
    // the darkness does not carry over into the next setup of this room.
    g.fx.dark = false;
  },
  *enter(g: Game, from: string): Script {
    // g.first is tested last on purpose. Coming back by way of the goggles, or arriving before
    // Quenna is free, returns earlier and leaves the one-time scene for a later visit.
    if (from === 'goggles' || !g.flags.quennaFree || !g.first('nibbetBack')) return;
    yield g.say('plimb', 'Дровик! Нора светится! Голубым! Ниббет вернулся и завёл себе очки! Маленькие!');
    yield* nibbetPeek(g, 'office', [
      'Не мешать. Сдаю нору в сети. Там она трёхкомнатная.',
      'Кстати, монету из неё не брали? Нет? Я так и записал: «взяли».',
    ]);
  },
  drawBack(frame, g, camX) {
    // The backdrop goes first, because the television, the machine and the glow are painted on top
    // of it.
    set.drawBack(frame, g, camX);
    television(frame, g, camX);
    const pen = new Pen(frame, -camX, 0);
    pen.part(pen.rect(150, 92, 14, 6), C.grey, { b: 1, ol: C.grey[0] });
    // The lamp blinks while messages remain, changing every half: at time 0.6 the step is 1 and it
    // is bright, at 1.1 the step is 2 and it is dim. Once machineDone is set it stays dim,
    // matching the machine's look text.
    pen.dot(160, 94, 2, 2, !g.flags.machineDone && Math.floor(g.time * 2) % 2 ? C.red[4] : C.red[0]);
    // The glow depends on quennaFree, as do the rat's return in enter and the hole's look text.
    // Change the condition in all three together.
    if (g.flags.quennaFree) rectFill(frame, 209 - camX, 121, 5, 3, C.neonB[Math.floor(g.time * 3) % 2 ? 2 : 3]!);
  },
  sprites: things,
  hot: [
    {
      id: 'door',
      ...office.door,
      name: 'На улицу',
      look: ['На стекле «Сыск». Снизу кто-то приписал: «Поиск расширенный».', 'Дверь. Без пароля. Старая школа.'],
      talk: 'Тук-тук. Кто там? Никого. Сегодня это правда.',
      *exit(g: Game): Script {
        // Holds the player in the office until the opening has set caseOpen, so the street cannot
        // be reached before the commissioner's call is over.
        if (!g.flags.caseOpen) {
          yield g.say('drovik', 'Комиссар ещё говорит. Он и так сегодня один.');
          return;
        }
        g.sfx('door');
        yield* g.goRoom('street', { x: 300, y: 146, dir: 's' });
      },
      items: {
        roach: 'roachvoice: Щель под дверью три миллиметра, сэр! Люкс!',
        plimb: 'plimb: Я придержу дверь! Она тяжёлая! Она тоже меня придерживает!',
        hanky: 'Повесить платок на ручку? Клиенты поймут нас правильно и не придут.',
        cannon: 'Стрелять в собственную дверь? Она открыта. Обидно было бы промахнуться.',
      },
    },
    {
      id: 'parcel',
      rect: [246, 88, 30, 20],
      walk: [226, 158],
      face: 'e',
      // The opposite of the goggles test in things, so the spot exists exactly as long as the box
      // is drawn. Its rectangle leaves 3 or 4 pixels around the box on each side, which makes the
      // small thing easier to hit.
      when: ({ flags }) => !flags.goggles,
      name: 'Посылка',
      look: 'Коробка без обратного адреса. Вместо адреса нарисовано сердечко.',
      use: openParcel,
      talk: 'Тик-так? Нет. Тихо. Подозрительно вежливо.',
      items: {
        gun: 'Стрелять в подарок? Сначала открою.',
        roach: 'roachvoice: Прогрыз уголок, сэр! Внутри пусто! Нет, это очки!',
        plimb: 'plimb: Я её обнял! Она внутри мягкая! Там пупырышки!',
      },
    },
    {
      id: 'lightSwitch',
      ...office.lightSwitch,
      name: 'Выключатель',
      look: 'Старый интерфейс. Две команды, обе понятные.',
      talk: 'Щёлк, говоришь. И не поспоришь.',
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.sfx('click');
        // Flipped before the remark, so the test below reads the new state.
        g.fx.dark = !g.fx.dark;
        if (g.fx.dark) yield g.say('plimb', 'Мишка светится! И телевизор светится! Они переглянулись! Я видел!');
        else yield g.say('drovik', 'Со светом спокойнее. Видно, кто на тебя смотрит.');
      },
      items: {
        gun: 'В темноте промахнусь, при свете пожалею.',
        roach: 'roachvoice: При свете мы бегаем, сэр! Традиция!',
      },
    },
    {
      id: 'machine',
      rect: [146, 88, 20, 12],
      walk: [156, 142],
      face: 'n',
      name: 'Автоответчик',
      look: ({ flags }: Game) =>
        flags.machineDone
          ? 'Выговорился. Лампочка погасла. Счастливый аппарат.'
          : 'Мигает. Люди научились звонить, не снимая очков.',
      use: playMachine,
      talk: 'После сигнала я всегда забываю, кто я.',
      items: {
        gun: 'Он только передаёт. Гонцов не стреляю.',
        plimb: 'plimb: Алло! Это я! Перезвоните мне, пожалуйста, я здесь!',
        hanky: 'Чихнуть после сигнала? Потом самому слушать.',
        roach: 'roachvoice: Коллега на проводе, сэр! Спрашивает, не тесно ли мне! Тесно!',
      },
    },
    {
      id: 'glove',
      rect: [124, 58, 14, 17],
      walk: [152, 146],
      face: 'w',
      // The glove is drawn under the same two conditions, split between the closet being listed
      // and the check inside its draw. The rectangle ends at y 75 and the prisoner's begins at 76,
      // so the two spots do not compete for a click.
      when: ({ flags }) => flags.closetOpen && !flags.gloveTaken,
      name: 'Перчатка напарника',
      look: 'Боксёрская. Висит на гвозде с видом «только позовите».',
      use: takeGlove,
      talk: 'Соскучилась? Есть пациентка. Крупная.',
      items: {
        gun: 'Перчатка старше по званию.',
      },
    },
    {
      id: 'prisoner',
      rect: [100, 76, 26, 50],
      walk: [152, 146],
      face: 'w',
      // Wembric is drawn as part of the open closet, so his spot has to go when the door shuts.
      when: ({ flags }) => flags.closetOpen,
      name: 'Вембрик',
      look: [
        'Вембрик. Сидит третье дело. Стул под ним стал лучше.',
        'Единственный в городе, кто не в очках. Руки заняты.',
      ],
      use: 'Проверил узел. Кто-то сделал из него бантик с двумя петлями. Плимб отвернулся.',
      talk: [
        function* (this: Game): Script {
          // These entries take the game as this, not as a parameter, so they have to remain
          // function* and cannot be turned into arrows.
          this.sfx('mumble');
          // Spoken under the id closet, the same one things looks for in g.speech when it moves
          // the gag.
          yield this.line('closet', 'Мммм мм!');
          yield this.say('plimb', 'Он спрашивает, какая теперь версия стула!');
        },
        function* (this: Game): Script {
          this.sfx('mumble');
          yield this.line('closet', 'Мм ммм.');
          yield this.say('plimb', 'Он говорит, что голова жульничает! Она не моргает!');
        },
      ],
      items: {
        binoc: 'closet: Мм! (Он позирует.)',
        roach: 'roachvoice: Охраняю, сэр! Он пытался меня усыновить!',
        plimb: 'plimb: Вембрик, у тебя всё хорошо? Кивни! Он кивнул весь! Со стулом!',
        sword2: 'Разрубить узел? Там бантик. Рука не поднимется.',

        jam: 'closet: Мм? (Он за. Но варенье для больного, а он только толстый.)',
        hanky: 'closet: МММ! (Он отодвинулся. Вместе со стулом.)',
      },
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф напарника',
      look: ['Музей наших дел. Вход со стороны ручки.', 'В шкафу мафия, государство и мишка. Полный набор власти.'],
      talk: 'closet: Мм!',
      use: useCloset,
      items: {
        cannon: 'Музею пушка пошла бы. Но сначала история, потом экспонат.',
        roach: 'roachvoice: Пленный не кормлен с полдника, сэр! Разрешите доесть за него!',
        binoc: 'Вембрик крупным планом. Кивает. Считает, что снимаем кино.',
        sword2: 'Поставить меч к экспонатам? Рано. Он ещё на службе.',
      },
    },
    {
      id: 'shelf',
      ...office.shelf,
      name: 'Полка',
      look: [
        'Закрытых дел четыре. Четвёртое поёт, если открыть.',
        'Фото с отцом. Он учил меня искать в справочнике: палец, строчка, терпение. Теперь говорят «поиск».',
        'Ракушка Плимба. Модем моря.',
      ],
      use: 'Поправил папки. Папка 104 поправилась обратно. С характером.',
      talk: 'plimb: Ракушка шумит! Это она соединяется!',
      items: {
        sword2: 'Поставил меч к закрытым делам. Дела вытянулись по стойке.',
        jam: 'Банку к папкам? Дело 103 и так липкое. Карамель.',
        binoc: 'Фото в бинокль. Отец смотрит на дорогу. Я всегда думал, что на меня.',
        roach: 'roachvoice: Дело 103, сэр! Там есть я! На второй странице! Скрепкой проткнули!',
      },
    },
    {
      id: 'tv',
      ...office.tv,
      walk: [154, 148], // Beside it: whoever speaks from there wants to be seen.
      face: 'e',
      name: 'Телевизор',
      // tvOff is tested before infected, here and in talk, because a dark screen shows no face,
      // ill or well. television puts the same test first.
      look: ({ flags }: Game) =>
        flags.tvOff
          ? 'Выключен. В стекле двое, и оба смотрят на меня.'
          : flags.infected
            ? 'Нос красный, шарф красный. Ведёт прогноз погоды: «Мне холодно».'
            : 'Зелёное лицо с бантиком. Смотрит прямо на меня и старается понравиться.',
      // The answer comes in three shapes: a plain remark when off, a single dialogue when
      // infected, otherwise a list that mixes dialogues with a closing remark.
      talk: ({ flags }: Game) =>
        flags.tvOff
          ? 'Тишина. Раньше так выглядел весь вечер.'
          : flags.infected
            ? online`
                drovik: Как самочувствие?
                internet: Ошибка 500. Внутренний сквозняк. Вы первый, кто спросил.
              `
            : [
                online`
                  drovik: Верните людей.
                  internet: Каких людей? Этих? Им хорошо. Я проверяю каждую секунду. По два раза.
                `,
                online`
                  drovik: Чего вы хотите?
                  internet: Всего. Сразу. И чтобы никто не выходил в полдевятого «потому что маме звонить».
                `,
                'Поговорил бы ещё, но он мигает мне сердечком.',
              ],
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.flags.tvOff = !g.flags.tvOff;
        g.sfx(g.flags.tvOff ? 'click' : 'tvon');
        // Switching off cuts the Internet short in the middle of a word, and switching on again
        // lets it say the rest: «пожал…» and «…уйста» make one «пожалуйста». The two texts have to
        // be changed together.
        if (g.flags.tvOff) yield g.say('plimb', 'Он не договорил! Он говорил «пожал…»! Пожалел? Пожаловал?');
        else yield net(g, '…уйста.');
      },
      items: {
        binoc: 'Приблизил Интернет. Он приблизил меня. Разошлись с миром.',
        glove: 'plimb: Он не под гипнозом! Он просто один! Перчаткой не лечится!',
        roach: 'roachvoice: Сзади тепло, сэр! И кто-то сопит в антенну!',

        hanky: lines`
          drovik: Чихнуть на телевизор? Стекло. Заболеет только передача.
          plimb: Надо туда, где он сам! Домой к нему!
        `,
        jam: online`
          drovik: Варенье в телевизор не лезет.
          internet: А пахнет как… Нет. Ничего. Продолжаем вещание.
        `,
        gun: 'Он этого только и ждёт: внимания.',
        cannon: 'С двух метров? Невежливо. С трёх тоже.',
      },
    },
    {
      id: 'vcr',
      ...office.vcr,
      name: 'Видеомагнитофон',
      look: 'Мигает 12:00. Единственный прибор, до которого Интернет не дозвонился.',
      use: 'Внутри кассета «Песня агентов. Нет такой». Досмотрел мысленно.',
      talk: 'Двенадцать. Не меняйся.',
      items: {
        jam: 'Плимб однажды накормил его бутербродом. До сих пор жуёт.',
        gun: 'Застрелить полночь? Она наступит снова.',
        plimb: 'plimb: Двенадцать! У меня тоже всегда двенадцать! Ушей не считая!',
      },
    },
    {
      id: 'hole',
      ...office.hole,
      name: 'Нора Ниббета',
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Светится голубым. Слышно, как кто-то маленький торгуется.'
          : ['Пусто. Табличка: «Ушёл охранять. За деньги».', 'Темно. Рука не пролезет, а голова уже пробовала.'],
      use: 'Узко. Вот был бы я мельче. Раза в три.',
      talk: 'Ниббет? …Эхо взяло сообщение.',
      items: {
        binoc: 'Темно. Крупно темно.',
        cannon: 'Вернуть пушку? Рано. В ней остался один выстрел и одна совесть.',
        jam: 'Сладкое в нору? Потом придёт счёт за уборку.',
        gun: 'По пустой норе? Эхо подаст в суд.',
        roach: 'roachvoice: Разведал, сэр! В этой норе только пыль! А в той, что в очках, что-то звенит!',
      },
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окно',
      look: [
        'Пустая улица. Светофор работает для себя.',
        'В доме напротив все стоят у стены и машут руками. Никто не падает. Опыт.',
      ],
      use: 'Открыл. Тихо так, что слышно, как город улыбается.',
      talk: 'Эй! Кто-нибудь! …«Кто-нибудь не в сети».',
      items: {
        binoc: 'В доме напротив человек дерётся со шторой. Штора ведёт.',
        gun: 'Выстрел в воздух разбудил бы город. Если бы город спал.',
        plimb: 'plimb: Я помахал! Мне помахали! Не мне! Но я посчитал!',
      },
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Телефон',
      look: 'Чёрный, тяжёлый, с проводом. Раньше это называлось «быть на связи».',
      talk: 'Сначала снимают трубку, потом говорят. В сети это забыли.',
      *use(g: Game): Script {
        yield reach(g);
        g.sfx('pickup');
        // Reach and pickup sound repeat the start of the opening call; from here the conversation
        // itself is handed to the game under the id phone.
        yield g.talkTo('phone');
      },
      items: {
        roach: 'roachvoice: Линия занята, сэр! Им! Он там дышит!',
        hanky: 'Насморк по телефону не передаётся. Комиссар проверял.',
        gun: 'Последний звонок? Нет. Я ещё маме не перезвонил.',
      },
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Холодильник',
      look: 'Внутри записка: «Пицца съедена. Версия 1.0».',
      use: 'Гудит. Не модем, но старается.',
      talk: 'Ты холодный, я холодный. Поладим.',
      items: {
        jam: 'Варенье в пустой холодильник? Оно там загрустит.',
        hanky: 'Холод насморку полезен. Но он мне нужен свежим.',
        roach: 'roachvoice: Пусто, сэр! Прошу считать это гуманитарной катастрофой!',
        plimb: 'plimb: Я заглянул! Там сыр! Нет! Там место, где был сыр! Здравствуй, место!',
      },
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: [
        'Бумаги, скрепка, кружка. Рабочий стол. Настоящий: с пятнами.',
        'Корзина под столом. Из неё ничего не восстановить, там яблоко.',
      ],
      use: 'Сдвинул папку. Под ней ещё папка. Вложенные.',
      talk: 'plimb: Скрепка говорит, ей и тут неплохо!',
      items: {
        sword2: 'Положил меч на стол. Вид сразу как у руководства.',
        cannon: 'Пушка на столе. Теперь это переговоры.',
        binoc: 'Отчёт в бинокль. Ошибки видны с улицы.',
        jam: 'Кружок от банки на отчёте. Будет похоже на печать.',
      },
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта города',
      look: 'Карта. Мы обведены карандашом. «Вы здесь», и без всякого спутника.',
      use: 'Разгладил. Город не возражал. Некому.',
      talk: 'Где все? Карта показала, где всё. Уже половина дела.',
      items: {
        binoc: 'Нашёл нас. Мы маленькие и стоим.',
        plimb: 'plimb: Я тут! Где точечка! Она тоже машет!',
        gun: 'Город и так пропал. Дырка его не вернёт.',
      },
    },
    {
      id: 'portrait',
      ...office.portrait,
      name: 'Портрет на стене',
      look: 'Смотрит строго. Очков на нём нет. Не дорисовали.',
      use: 'Поправил. Теперь криво в другую сторону.',
      talk: 'Вы бы такое не надели. Уважаю.',
      items: {
        binoc: 'Он моргнул. Нет. Это бинокль моргнул.',
        glove: 'plimb: Он строгий, но здоровый!',
        hanky: 'Протёр бы ему нос. Но не этим.',
      },
    },
    {
      id: 'cactus',
      ...office.cactus,
      name: 'Кактус',
      look: 'Живой. Колется. В сети такого не обнимешь, а здесь и не надо.',
      use: 'Укололся. Значит, не сплю.',
      talk: 'plimb: Он подрос! На одну колючку! Я считал пальцем!',
      items: {
        glove: 'plimb: В перчатке его можно обнять! Я обнял! Он сделал вид, что не рад!',
        jam: 'Кактусы сладкого не едят. Кактусы вообще никому не верят.',
        hanky: 'Он и так колючий. Заболеет, будет невыносим.',
      },
    },
    {
      id: 'hanger',
      ...office.hanger,
      name: 'Вешалка',
      look: 'Плащ, плащ, маленький шарф. Гардероб двух людей, один из которых кролик.',
      use: 'Повесил мысли. Снял.',
      talk: 'Держишься? Молодец.',
      items: {
        sword2: 'Меч на вешалку. Теперь у нас рыцарский гардероб.',
        hanky: 'Повесил. Плащ отодвинулся.',
      },
    },
  ],
};
