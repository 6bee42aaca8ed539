/*
 * Runs the shiny street that joins the other rooms of the net. The ordinary street set is widened
 * by a strip of unloaded sky and painted over with signs, and setup then puts four characters in
 * their places. Several ways onward have a condition: the roof wants a light body, the back of the
 * bank's poster a flat one, the office door any but a small one, the boss hall the flag
 * quennaFree, and the car that auntie be gone. A refusal is a line of speech, and in the car's
 * case a battle. enter receives the word the last room passed along and uses it to decide whether
 * to speak.
 */
import { still } from '../../kit/paint/buffer.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { blit, rectFill } from '../../kit/paint/tools.ts';
import { street, streetPlan } from '../../kit/places/plans.ts';
import { textCentred } from '../../kit/places/scenery.ts';
import { streetSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { startBattle } from '../battle.ts';
import { netDrive, paintCar } from '../car.ts';
import { netMusic } from '../music.ts';
import { PAINTS } from '../paints.ts';
import { glossy } from '../view/gloss.ts';
import { SKY } from '../view/net.ts';
import { bankAd, carSprite, pixTree, sword } from '../view/props.ts';
import { body, online } from '../world.ts';

const edge = streetPlan.w;
/**
 * The extra 40 pixels are the strip painted below. The room's width and its floor both use this
 * sum, so the hero can walk to the very end of what has been painted.
 */
const wide = edge + 40;

/**
 * The sky strip takes a new colour every 24 rows, so row 137 asks for entry 5. Math.min holds the
 * index at the last colour if SKY has fewer.
 */
const set = glossy(
  streetSet(() => ({ car: false })),
  138,
  (buf) => {
    // Here it has not been loaded yet.
    for (let y = 0; y < 138; y++) rectFill(buf, edge, y, 40, 1, SKY[Math.min(SKY.length - 1, Math.floor(y / 24))]!);
    // Ragged crumbs along the seam. The step of 9 and the remainder by 5 shift them: y 4 gives 4,
    // y 13 gives 3, y 22 gives 2. It also flips odd and even, so the two neon shades take turns.
    for (let y = 4; y < 138; y += 9) rectFill(buf, edge - 2 + (y % 5), y, 4, 4, C.neonB[y % 2 ? 1 : 3]!);
    bankAd(buf, 566, 56, 58, 72);
    const pen = new Pen(buf);
    // The sign is centred on x 121. The sword in things, the sword's hot spot and the landing
    // place from the roof use that same x, so they move together or not at all.
    pen.part(pen.rect(92, 54, 58, 16), C.purple, { b: 1 });
    textCentred(buf, 'БОСС-ЗАЛ', 121, 58, C.neonB[4]);
    pen.part(pen.rect(336, 84, 34, 52), C.slime, { b: 0 });
    pen.part(pen.rect(340, 88, 26, 48), C.slime, { b: 1 });
    // The strip of brick lies over the right side of the door and shows through the crack, as the
    // look text of the exit says. It has to be painted after the door or the green would cover it.
    pen.part(pen.poly([360, 88, 366, 88, 366, 136, 360, 136]), C.brick, { b: 2, sh: 0 });
    for (let y = 92; y < 136; y += 6) pen.dot(360, y, 6, 1, C.brick[0]);
    pen.part(pen.rect(332, 72, 42, 11), C.slime, { b: 2 });
    textCentred(buf, 'ВЫХОД', 353, 74, C.white, C.green[0]);
    rectFill(buf, 394, 52, 104, 10, C.orchid[1]);
    textCentred(buf, 'У ЭЛЬФА', 446, 52, C.neonB[4], C.night[0]);
  },
);

/** Up and down again, without any help from the stairs. */
export function* jump(g: Game, height: number, seconds: number): Script {
  const plimb = g.actor('plimb');
  // Plimb is marked as scripted for the length of the jump and released after the hero is back
  // down. The loop has no return in it, so both a full jump and a skipped one reach the release.
  plimb.scripted = true;
  g.sfx('boing');
  // The starting point is kept because g.hero.y is overwritten on every pass. Heights are counted
  // from this y and not from the last frame, so errors cannot add up.
  const { y, x } = g.hero;
  const from = g.time;
  // Ends when the time is up or when the player skips. With zero seconds the loop is not entered
  // at all, so the division below never meets a zero.
  while (g.time - from < seconds && !g.skipping) {
    // Half a sine wave, up and down. For a height of 70 in 0.7 seconds the hero is about 49 pixels
    // up at 0.175 s, 70 at 0.35 s, and close to the ground again near 0.7 s. The minus sign is
    // there because y grows downwards.
    g.hero.y = y - Math.sin(((g.time - from) / seconds) * Math.PI) * height;
    // Hands the frame back to the game. Without it g.time could not move on and the loop would not
    // end.
    yield;
  }
  // The last pass seldom falls on the exact end, and a skip can stop in mid-air. Putting x and y
  // back lands the hero where he stood.
  Object.assign(g.hero, { x, y });
  plimb.scripted = false;
}

export function* toRoof(g: Game): Script {
  // Only the light body gets up there. The refusal depends on the sword: before it is taken the
  // line hints at someone who weighs nothing, afterwards it just complains.
  if (body(g) !== 'light') {
    yield g.say(
      'drovik',
      g.flags.sword2Got
        ? 'Четыре метра. С моим весом до крыши ещё дальше, чем без меча.'
        : 'Меч торчит из вывески. Четыре метра, лестницы нет. Допрыгнул бы тот, кто ничего не весит.',
    );
    return;
  }
  // The jump is played to its end before the room changes. yield* does that waiting; a bare call
  // would create the script and never run it.
  yield* jump(g, 70, 0.7);
  g.sfx('whoosh');
  yield* g.goRoom('roof2', { x: 120, y: 172, dir: 'e' }, { from: 'jump' });
}

/** Who is flat reads what others hang against the wall. */
function* behindAd(g: Game): Script {
  // Asked before the body is, so once the address is known it can be recalled in any shape.
  if (g.flags.knowBank) {
    yield g.say('drovik', 'На обороте адрес: «дно.нет». Запомнил. Он короткий, как их совесть.');
    return;
  }
  // Anything but the flat body gets a hint and goes no further. The two hints sit under one key,
  // 'ad.vain', and the second has Plimb say outright what is needed.
  if (body(g) !== 'flat') {
    yield* g.exec(
      [
        'Щит висит вплотную к стене. На обороте что-то напечатано. Просунуть можно разве что открытку.',
        lines`
          plimb: А если ты станешь открыткой?
          drovik: Я подумаю, кому меня послать.
        `,
      ],
      'ad.vain',
    );
    return;
  }
  yield g.walkTo('drovik', 596, 142);
  // He is hidden for 0.9 seconds while he is behind the poster. The flag is set after he is
  // visible again, so the address counts as known only once he is out.
  g.hero.visible = false;
  g.sfx('whoosh');
  yield 0.9;
  g.hero.visible = true;
  g.flags.knowBank = true;
  yield* lines`
    drovik: «ДНО.НЕТ. Адрес для тех, кто умеет войти боком».
    plimb: Ты был за рекламой! Как там?
    drovik: Тихо. Там ничего не продают.
  `(g);
}

function things(g: Game): Drawable[] {
  const { flags, time } = g;
  return [
    {
      y: 1,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        if (!flags.sword2Got) {
          sword(pen, 121, 26, 121, 56, C.neonB, C.gold);
          // The glint shows for half a second out of every one and a half. While it shows it
          // slides down from y 34 at 9 pixels a second and starts over after 12, which keeps it on
          // the blade between 26 and 56.
          if (Math.floor(time * 2) % 3 === 0) pen.dot(123, 34 + ((time * 9) % 12), 1, 3, C.white);
        }
        // Twelve bulbs around the elf's sign, alternately above it at y 49 and below it at y 65,
        // trading sides four times a second: at time 0 bulb 0 is above, at 0.25 s it is below.
        // They go straight to the frame, so camX is subtracted here.
        for (let at = 0; at < 12; at++)
          frame.set(390 + at * 9 - camX, 49 + ((at + Math.floor(time * 4)) % 2) * 16, C.lamp);
      },
    },
    { y: 141, draw: (frame, camX) => blit(frame, tree(), 196 - camX, 0) },
    {
      y: 185,
      draw(frame, camX) {
        // String() makes a text of whatever the flag holds, and an unset flag would arrive as
        // 'undefined'. The picture is looked up on each draw, so new paint shows without leaving
        // the street.
        blit(frame, carSprite(String(flags.car)), 498 - camX, 142);
      },
    },
    {
      y: 183,
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        // One can for each entry in PAINTS, 8 pixels apart and in two staggered rows. The can at
        // index 6 covers x 690 to 698, inside the hot spot that ends at 702; an eighth would stick
        // out of it, so a longer list needs a wider rect.
        for (const [at, { ramp }] of PAINTS.entries()) {
          const [x, y] = [642 + at * 8, 168 + (at % 2) * 7];
          pen.part(pen.rect(x, y, 8, 9), C.grey, { b: 4, sh: 1 });
          pen.part(pen.ell(x + 4, y, 4, 1.6), ramp, { b: 3, sh: 0 });
          pen.dot(x + 1, y + 4, 6, 2, ramp[2]!);
        }
      },
    },
  ];
}

/**
 * Declared below things, which is fine because tree() is called while drawing, after the module
 * has loaded. The trunk's x of 40 plus the 196 where the picture is placed gives 236, the middle
 * of the tree's hot spot and the point the hero walks to.
 */
const tree = still((buf) => pixTree(buf, 40, 148), 80, 150);

/**
 * The set is spread first, so the wider w written after it wins over any the set brings. The block
 * lies under the car and keeps walkers from passing through it.
 */
export const street2Room: Room = {
  ...set,
  w: wide,
  floor: [[2, 140, wide - 2, 140, wide - 2, 195, 2, 195]],
  blocks: [[498, 162, 636, 162, 636, 188, 498, 188]],
  name: 'Улица 2.0',
  music: netMusic,
  setup(g) {
    // auntieGone decides whether the car is guarded. While the flag is unset she is put back at
    // her post, with her guarding pose, whenever the street is set up.
    if (g.flags.auntieGone) g.place('auntie', 'nowhere');
    else {
      g.place('auntie', 'street2', 486, 153, 'w');
      Object.assign(g.actor('auntie'), { visible: true, act: 'guard', keepAct: true });
    }
    g.place('harnic', 'street2', 388, 145, 's');
    Object.assign(g.actor('harnic'), { visible: true, act: '', keepAct: false, v: '' });
    g.place('fairy', 'street2', 353, 71, 'w'); // On the sign over a door that is none.
    g.actor('fairy').visible = true;
    g.place('wizard', 'street2', 712, 136, 'w');
    Object.assign(g.actor('wizard'), { visible: true, act: '', keepAct: false });
  },
  *enter(g: Game, from: string): Script {
    // Coming from the won bank has its own line, and it returns before g.first is asked. The
    // street's greeting is therefore still unspent if it has not been heard.
    if (from === 'bankwon') {
      yield g.say('drovik', 'Миллиард лежит у Воттла на счету. Пора получить сдачу. Чихом.');
      return;
    }
    // The order matters: for the four named arrivals the test stops before it reaches g.first, so
    // they stay quiet without using up the greeting. Put g.first in front and a fall from the roof
    // could cost the player that scene.
    if (from === 'fw' || from === 'bank' || from === 'roof' || !g.first('street2')) return;
    yield* lines`
      plimb: Улицу облизали! Всю! Даже люк!
      drovik: И музыка. Как в лифте, который никуда не едет.
    `(g);
  },
  sprites: things,
  actors: {
    harnic: {
      name: 'Агент Харник',
      look: 'В сети он такой же. Разработчики не нашли, что в нём изменить.',
      use: 'harnic: Касания нет.',
      talk: [
        lines`
          drovik: За вами дверь с надписью «ВЫХОД».
          harnic: Это натюрморт.
          drovik: Она приоткрыта.
          harnic: Это удачный натюрморт.
        `,
        lines`
          plimb: А военная комната есть?
          harnic: Нет. И выхода нет. Они рядом. Их обоих нет.
        `,
        lines`
          drovik: А на той улице вы охраняете голую стену.
          harnic: Там его тоже нет. Работаю в две смены.
        `,
        'harnic: ♪ Никакой… ♪ Извините. Привязалось.',
      ],
      items: {
        sword2: 'harnic: Вижу меч. Плюсов не вижу.',
        coin: 'harnic: Взятка. Взятки нет. Уберите. Красивая.',
        slime: 'harnic: Слизень без документов. Слизня нет. Слизень, пройдите.',
        '*': 'harnic: Этого здесь нет. И там, откуда вы это взяли.',
      },
    },
    fairy: {
      name: 'Феечка Звеняшка',
      walk: [318, 152],
      look: [
        'Феечка. Крылья, пачка, палочка, котелок. Котелок дона Борреля.',
        'Порхает от цветка к цветку. Цветки расступаются.',
      ],
      use: 'fairy: Не лапай крылышко! Оно у меня своё! Первое своё!',
      talk: [
        lines`
          fairy: Я феечка Звеняшка! Кто наступит на цветочек, тот поедет кататься! В багажнике!
          drovik: Дон Боррель?
          fairy: Какой дон? Дон внутри железа, чтобы его боялись. А я маленькая, и ничего. Фьють.
        `,
        lines`
          plimb: Исполните желание?
          fairy: Одно! Но потом и ты мне сделаешь одно! Когда-нибудь! Я приду и напомню!
          drovik: Плимб, не желай.
        `,
        lines`
          fairy: Если встретишь внизу маленького медведя в большой машине, скажи ему: можно вылезти.
          drovik: Передам. Письменно. Издалека.
        `,
        'fairy: Фьють! И чтоб я тебя не видела! Любя!',
      ],
      items: {
        coin: 'fairy: Пять копеек в фонд одуванчиков! …Шучу, брат. Оставь себе. Заработал.',
        sword2: 'fairy: Хорошая вещь. Кому поручаешь?',
        jam: 'fairy: Нектар! Кому-то плохо? Неси, неси. Больных мы не обижаем.',
        hanky: 'fairy: Дыши в сторону. У меня пыльца.',
        plimb: 'plimb: Вы порхаете! Можно я тоже? Я подпрыгнул! Считается?',
        '*': 'fairy: Не моё. Если моё, то зачем у тебя?',
      },
    },
    auntie: {
      name: 'Тётушка',
      dist: 34,
      look: [
        'Тётушка на карантине. Сковорода чугунная, халат броневой, тапки с помпонами.',
        'Стережёт машину. Ехать в такую погоду без шарфа не даст.',
      ],
      *use(g: Game): Script {
        yield* startBattle(g, 'auntie');
      },
      // Talking ends in the same battle as touching her; the conversation only delays it.
      *talk(g: Game): Script {
        yield* lines`
          auntie: Куда без шапки? …В шапке. Куда без шарфа?!
          drovik: Мне нужна машина.
          auntie: Тебе нужен бульон!
        `(g);
        yield* startBattle(g, 'auntie');
      },
      items: {
        sword2: 'На женщину в тапках меч не поднимают. Даже с плюсом.',
        hanky: 'auntie: Это что?! Это ЧТО?! Мыть!',
        slime: 'auntie: Холодец? Сама делала? Сам?',
        '*': 'auntie: Положи. Помой руки. Потом возьми.',
      },
    },
    wizard: {
      name: 'Оддрик Великий',
      dist: 40,
      look: [
        'Гуру. Теперь волшебник. Половину тела не загрузил, чтобы не платить за трафик.',
        'Над ним восклицательный знак. Он его сам держит. Мыслью.',
      ],
      use: 'wizard: Рукопожатие открывается на десятом уровне.',
      talkTo: (g) => g.talkTo('wizard'),
      items: {
        coin: 'wizard: Пять копеек? За вход в мою ауру? …Нет, унесите. Она настоящая, я начинаю чесаться.',
        slime: 'wizard: Ещё девять таких, и я выдам вам задание принести десять.',
        sword2: 'wizard: Меч +2! Он ждал избранного. Но у вас хватка крепче.',
        '*': 'wizard: Не мой квест.',
      },
    },
  },
  hot: [
    {
      id: 'officeDoor',
      ...street.officeDoor,
      name: 'Бюро 2.0',
      look: 'Дверь блестит так, что видно, как я ей не верю.',
      talk: 'Пароль? «Улыбнитесь». Тогда постою.',
      *exit(g: Game): Script {
        // The small body cannot climb the step. Returning before goRoom leaves the hero in the
        // street, and Plimb's answer hints at putting the glasses on at home instead.
        if (body(g) === 'small') {
          yield* lines`
            drovik: Порог мне по подбородок. Ступенька: стена. Не сегодня.
            plimb: Давай подсажу! Ой. Ты выскользнул! А если надеть очки уже дома? Дома нет порожка!
          `(g);
          return;
        }
        g.sfx('door');
        yield* g.goRoom('office2', { x: 284, y: 162, dir: 'w' });
      },
      items: {
        coin: 'Дверь посмотрела на монету и протёрла глазок.',
        slime: 'Слизень открыл дверь. И закрыл. Он ей нравится.',
      },
    },
    {
      id: 'shopDoor',
      ...street.shopDoor,
      name: 'Лавка эльфа',
      look: 'Дверь из леденца. Облизывать платно.',
      talk: 'elf: Путник! Товар ждёт! Товар заждался!',
      // Returns the destination after the chime. The office door above needs a script of its own
      // because it may have to speak and refuse.
      exit: (g: Game) => {
        g.sfx('chime');
        return { room: 'vottle2', x: 66, y: 152, dir: 'e' };
      },
      items: {
        slime: 'elf: Возврат у окошка! Окошка нет!',
        sword2: 'Откусить от двери мечом? Эльф пересчитает карамель.',
      },
    },
    {
      id: 'practiceDoor',
      ...street.practiceDoor,
      name: 'Босс-зал',
      look: ({ flags }: Game) =>
        flags.quennaFree
          ? '«Свободно. Последний босс ушёл на приём».'
          : '«Занято. Рейд Квенны, уровень 60». Ниже: «Осталось боссов: 1. Она его всё время пугает».',
      // The answer is either a place or a sentence. While Quenna is fighting it is the sentence
      // and the door stays shut, so coming in this way always means finding her already free.
      exit: ({ flags }: Game) =>
        flags.quennaFree
          ? { room: 'quenna2', x: 30, y: 150, dir: 'e' }
          : 'Заперто на уровень. У меня третий. Разве что надеть очки уже внутри.',
      talk: ({ flags }: Game) =>
        flags.quennaFree
          ? 'Тишина. Шестидесятая, заслуженная.'
          : lines`
              quenna: КТО ТАМ? ДРУГ ИЛИ ОПЫТ?
              drovik: Прохожий.
            `,
      items: {
        sword2: 'quenna: Я ЧУЮ ПЛЮС ДВА! НЕСИ! НЕ СЮДА! СЮДА НЕ ВИДНО!',
        slime: 'Слизень постучал. Из-за двери: «НЕ СЕЙЧАС, МЕЛОЧЬ!» Слизень всё понял.',
      },
    },
    {
      id: 'sword',
      rect: [106, 20, 32, 50],
      walk: [121, 146],
      face: 'n',
      name: ({ flags }) => (flags.sword2Got ? 'Щель в вывеске' : 'Меч в вывеске'),
      look: ({ flags }: Game) =>
        flags.sword2Got ? 'Щель в форме подвига.' : 'Меч +2. Всажен в вывеску по самую рекламу.',
      use: toRoof,
      talk: 'Слезай. …Надо самому.',
      items: {
        cannon: 'Сбить меч выстрелом? Чем? У пушки один снаряд, и тот сопливый.',
        coin: 'Бросил монету на счастье. Поймал. Счастье подождёт.',
        plimb: 'plimb: Кинь меня! Я достану! …Ты не кинул! Ты меня просто поднял! Спасибо!',
        slime: 'Смазать бы. Только до меча четыре метра.',
      },
    },
    {
      id: 'bankAd',
      rect: [566, 56, 58, 72],
      walk: [596, 148],
      face: 'n',
      name: 'Реклама банка',
      look: ({ flags }: Game) =>
        flags.knowBank
          ? '«Банк „Дно“». Адрес я прочёл изнутри.'
          : ['«Банк „Дно“. Мы не скрываемся». Адреса нет.', 'Между щитом и стеной просвет. Толщиной с честность.'],
      use: behindAd,
      talk: 'Где вы находитесь? «Глубже».',
      items: {
        slime: 'Слизень пролез за рекламу и вернулся. Читать он не умеет.',
        coin: '«Банк „Дно“ от пяти копеек». Дно у них и правда низкое.',
        sword2: 'Поддел щит мечом. «Рекламу нельзя закрыть. Рекламу можно понять».',
      },
    },
    {
      id: 'car',
      rect: [500, 146, 134, 42],
      walk: [484, 180],
      face: 'e',
      name: 'Машина 2.0',
      // Only the value 'шшш' is described as checkers. Any other value, an unset flag included,
      // gets the general wording.
      look: ({ flags }: Game) =>
        `Наша, только блестит. На бампере «СКФ», на кузове ${flags.car === 'шшш' ? 'шашечки' : 'то, что мы накрасили'}.`,
      *use(g: Game): Script {
        // Auntie comes before the car. The return after the battle means that even a victory does
        // not start the drive: the player has to use the car again, and by then auntieGone
        // decides.
        if (!g.flags.auntieGone) {
          yield* lines`
            auntie: Руки от машины! В ней дует!
          `(g);
          yield* startBattle(g, 'auntie');
          return;
        }
        yield* netDrive(g);
      },
      talk: 'plimb: Ты как наша! Только никогда не плакала!',
      items: {
        coin: 'Пять копеек за проезд? Я и есть водитель.',
        jam: 'Сиденья липкие и без варенья. Свежий лак.',
        cannon: 'Пушку на крышу. Теперь нас точно прочтут.',
        hanky: 'Протереть стекло? Этим? Оно заболеет.',
        slime: 'Отполировать слизнем? Она и так скользкая.',
      },
    },
    {
      id: 'cans',
      rect: [638, 162, 64, 24],
      walk: [630, 192],
      face: 'e',
      name: 'Семь банок краски',
      look: [
        'Семь банок. На каждой большая буква: К, О, Ж, З, Г, С, Ф. Радуга, разложенная по алфавиту охотника.',
        'Всё в сети начинается с буквы. Даже цвет.',
      ],
      use: paintCar,
      talk: 'plimb: Кто тут Фиолетовый? Выходи! Я тебя выбираю!',
      items: {
        slime: 'Слизень сунул нос в «Зелёный» и не изменился.',
        sword2: 'Помешал краску мечом. Меч теперь «+2, полосатый». Вытер.',
        jam: 'Малиновый в радуге не предусмотрен. Жаль.',
      },
    },
    {
      id: 'tree',
      rect: [206, 40, 60, 100],
      walk: [236, 150],
      face: 'n',
      name: 'Дерево',
      look: 'Дерево из шести квадратов. Листья округлят в следующей версии.',
      use: 'Потряс. Упал один квадрат и вернулся на место.',
      talk: 'plimb: Дерево! У тебя есть белочка? …Белочка не поддерживается!',
      items: {
        sword2: 'Рубанул. Дерево сказало «квадрат» и осталось.',
        coin: 'Закопал монету под деревом. Выкопал. Я не настолько наивен. Почти.',
        slime: 'Слизень залез на дерево. Слезть не поддерживается. Снял.',
      },
    },
    {
      id: 'lamp',
      ...street.lamp,
      name: 'Фонарь 2.0',
      look: 'Светит, куда смотрю. Навязчиво.',
      use: 'Отошёл. Свет за мной. Как кредит.',
      talk: 'Свети себе.',
      items: {
        cannon: 'Свет и так уходит вбок. Пугать не буду.',
      },
    },
    {
      id: 'bench',
      ...street.bench,
      name: 'Скамейка 2.0',
      look: '«Присядьте. Расскажите о себе. Это между нами и партнёрами».',
      use: 'Сел. Скамейка спросила девичью фамилию матери. Встал.',
      talk: 'Без комментариев.',
      items: {
        slime: 'Слизень рассказал скамейке о себе. Всё. «Бульк».',
        jam: '«Угостите скамейку. Это останется между нами и партнёрами». Нет.',
      },
    },
    {
      id: 'bin',
      ...street.bin,
      name: 'Корзина',
      look: '«Корзина (1 244 файла). Никто не спросил, каково им там».',
      use: 'Открыл. «Восстановить 1998 год?» Не сейчас.',
      talk: 'plimb: Файлики! Вас не выбросили! Вас отложили!',
      items: {
        slime: '«Удалить слизня навсегда?» Слизень на меня посмотрел. Отмена.',
        hanky: '«Восстановить насморк?» Он и так при мне.',
      },
    },
    {
      id: 'hydrant',
      ...street.hydrant,
      name: 'Гидрант 2.0',
      look: 'Вода лежит рядом отдельным файлом.',
      use: 'Повернул. «Вода загружается: 3 %».',
      talk: 'Кап? «Кап» платный.',
      items: {
        slime: 'Слизень напился три процента воды.',
      },
    },
    {
      id: 'exit',
      rect: [334, 82, 38, 54],
      walk: [352, 152],
      face: 'n',
      name: 'Дверь «ВЫХОД»',
      look: ['Дверь. Над ней «ВЫХОД». За щёлкой виднеется кирпич.', 'Коврик у двери: «Вы уверены?»'],
      use: [
        online`
          internet: Вы уверены?
          drovik: Да.
          internet: Точно уверены?
          drovik: Точно.
          internet: А если подумать?
        `,
        online`
          internet: Остался 37-й вопрос: вам с нами плохо?
          drovik: Мне на работу.
          internet: Нет такого ответа. Начнём сначала!
        `,
        'Сорок вопросов. Проще снять очки. Кнопка справа вверху. О ней он забыл.',
      ],
      talk: 'harnic: Не разговаривайте с ней. Её нет.',
      items: { '*': 'harnic: Не подсовывайте ничего под дверь. Под чем? Вот именно.' },
    },
    {
      id: 'board',
      rect: [522, 70, 42, 56],
      walk: [546, 148],
      face: 'n',
      name: 'Доска сообщений',
      look: [
        '«Первый!» «Второй!» «А я просто рядом стоял». Дискуссия года.',
        '«Кто это прочёл, тому семь лет удачи. Разошлите всем, или у Интернета испортится настроение».',
      ],
      use: lines`
        drovik: Написал: «Здравствуйте».
        internet: Первое «здравствуйте» за месяц! Я его обвёл рамочкой!
      `,
      talk: 'Стена ответила: «+1».',
      items: {
        plimb: 'plimb: Я написал «Привет»! Мне ответили «Привет»! Это я сам! Но приятно!',
        coin: 'Объявление: «Нашёл пять копеек». Ответов сорок. Все потеряли.',
        sword2: 'Высек «Здесь был меч». Поставили сердечко.',
      },
    },
    {
      id: 'edge',
      rect: [722, 0, 38, 138],
      walk: [740, 150],
      face: 'n',
      name: 'Край сети',
      look: 'Дальше не загрузилось. Закат есть, города нет. Красиво сэкономили.',
      use: 'Протянул руку. «Здесь пока ничего нет. Подождите лет десять».',
      talk: online`
        drovik: Что там дальше?
        internet: Не знаю. Я сам ещё расту.
      `,
      items: {
        coin: 'Бросить монету в незагруженное? Она там будет первой. Нет, страшно за неё.',
        slime: 'Слизень выглянул за край и спрятался мне в рукав.',
        plimb: 'plimb: Э-ге-гей! …Эхо ещё не приехало!',
      },
    },
    {
      id: 'alley2',
      rect: [664, 50, 30, 88],
      walk: [676, 148],
      face: 'n',
      name: 'Стена вместо бара',
      look: 'В настоящем переулке бар. Здесь написано: «Настройки находятся снаружи».',
      use: 'Не открывается. Кто-то крутит эту улицу из настоящего бара.',
      talk: 'Пип? Отсюда не слышно.',
    },
  ],
};
