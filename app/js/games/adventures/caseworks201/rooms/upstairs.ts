// Santa's room, and a kitchen of a good while ago.
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import type { Room, Script } from '../../kit/records.ts';
import { reach, take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';
import { arrive } from '../arrivals.ts';
import { aside } from '../chatter.ts';
import { readOn } from '../letters.ts';
import { finale, placeSanta } from '../story.ts';
import { paintPast, paintSanta } from '../view/places.ts';
import { footbath, maze, portal } from '../view/props.ts';

/**
 * A flag that has not been set counts as false, so in a new game Santa is in. Both setup and the
 * stairs door ask this one function, which keeps the man with the gun and the blocked door in
 * agreement.
 */
const isIn = ({ flags }: Game): boolean => !flags.demonOut;

export const santaRoom: Room = {
  name: 'Комната Санты',
  music: 'pole21',
  enter: arrive,
  ambient: aside,
  paint: paintSanta,
  floor: [[8, 138, 312, 138, 318, 196, 2, 196]],
  depth: [134, 0.95, 196, 1.1],
  setup(g) {
    // In these two states setup leaves Santa exactly where he is and does not send him away. Any
    // position another scene has given him would be lost if this return came after the lines
    // below.
    if (finale(g) || g.flags.santaDown) return;
    // He faces east at x 226, towards the stairs door that begins at x 248, in the gun pose. Once
    // the demon is out he is put nowhere, and the door lets the player pass.
    if (isIn(g)) placeSanta(g, 'santa', { x: 226, y: 158, dir: 'e', act: 'gun' });
    else g.place('santa', 'nowhere');
  },
  // Centred at 78 with its base at 140, which is the middle and bottom edge of the bath hot spot.
  // If one moves, so must the other.
  drawBack: (frame, g) => footbath(new Pen(frame), 78, 140, g.time * 2, 0.9),
  actors: {
    santa: {
      name: 'Санта',
      walk: [188, 172],
      look: [
        'Санта. Держит дверь на прицеле. На колене повязка.',
        'Он нас не видит. Он ждёт врагов, а мы вошли через куст.',
      ],
      use: [
        'santa: Не мешай, эльф. Я держу оборону праздника.',
        'santa: Плечо не трогай. Там сто лет висел мешок. …Чуть левее. Вот. Иди.',
      ],
      // The first talk plays a fixed exchange and later ones open the siege topics. This leans on
      // count giving 1 for the first call, so counting 'siege' in another place would make the
      // player miss the opening.
      talk: (g: Game) =>
        g.count('siege') === 1
          ? lines`
              santa: Кто там? Эльф? Скажи им: я не выйду. Все идут с бумажкой. И все чего-то хотят.
              drovik: А вы чего хотите?
              santa: …Что? Не отвлекай.
            `(g)
          : g.talkTo('siege'),
    },
  },
  hot: [
    {
      id: 'window',
      rect: [24, 32, 56, 56],
      name: 'Окно',
      walk: [52, 146],
      // Until topiary is set the window is a refusal and the player stays. After that the script
      // tears its way out and arrives at the pole with the mark 'window', so the arrival can be
      // told from one through another way in.
      *exit(g): Script {
        if (!g.flags.topiary) {
          yield* lines`drovik: Второй этаж. Я сыщик, а не осадки.`(g);
          return;
        }
        g.sfx('rip');
        yield* g.goRoom('pole', { x: 462, y: 156, dir: 's' }, { from: 'window' });
      },
    },
    {
      id: 'door',
      rect: [248, 54, 44, 80],
      name: 'Дверь на лестницу',
      walk: [270, 146],
      // The way is barred while Santa is at his post. The return matters: without it the refusal
      // would be spoken and the room would change all the same.
      *exit(g): Script {
        if (isIn(g)) {
          yield* lines`drovik: Мимо Санты с ружьём к двери, в которую он целится. Нет.`(g);
          return;
        }
        g.sfx('door');
        yield* g.goRoom('workshop', { x: 500, y: 152, dir: 'w' });
      },
    },
    {
      id: 'letters',
      rect: [180, 68, 58, 66],
      name: 'Письма',
      walk: [206, 148],
      // The first look reads the letters that matter and marks them read; further looks go to
      // readOn. The flag is set before the dialogue, so the use below also changes over from that
      // moment.
      *look(g): Script {
        if (g.flags.lettersRead) {
          yield* readOn(g);
          return;
        }
        g.flags.lettersRead = true;
        yield* lines`
          drovik: «Дорогой Санта! Мама Мэри ушла в норку под Рождество. Верните. Ниббет, 6 лет, бизнесмен».
          drovik: «Прошу выдать зиму. Сержант». «Хочу хоть раз не знать, что в коробке. Квенна».
          drovik: «Скажите мне спасибо. Можно механически. Воттл». «Ти-ши-ны. Громбл, шёпотом».
          drovik: «Не достаю до звезды. Дорри, без звания». «Хочу, чтобы он позвонил. П., очень старый».
          plimb: А это что, внизу? Почерк как у него самого!
          drovik: «Чтобы кто-нибудь спросил, как колено». Подписи нет. Марка местная.
          plimb: Тут ещё целая гора! Почитаем? Они же не чужие! Они ничьи!
        `(g);
      },
      // This gives back either a script or a plain string, and the caller has to take both. It
      // doesn't set lettersRead, so using the pile first will not cost the player the opening
      // letters.
      use: (g) => (g.flags.lettersRead ? readOn(g) : 'Беру не письма. Беру на заметку.'),
      talk: [
        'Тысяча голосов. Все начинаются с «дорогой».',
        'Если прислушаться, один спрашивает про погоду. Просто так. Не нашёл который.',
      ],
    },
    {
      id: 'record',
      rect: [100, 56, 34, 14],
      name: 'Пластинка',
      walk: [128, 148],
      when: ({ flags }) => !flags.recordGot,
      look: [
        '«Песни для нежданных гостей». На обложке рога.',
        'Конверт затёрт у слова «гостей». Кто-то часто брал в руки и не решался.',
      ],
      // The flag goes up before the pickup text, so the record has left the mantel by the time it
      // is described. take gives back a function, and the second bracket starts it with this game.
      *use(g): Script {
        g.flags.recordGot = true;
        yield* take(
          'record',
          'Пластинка. Сзади инструкция: «Поставить четырёх всадников у столба. Петь не обязательно».',
        )(g);
      },
      talk: ['Она поёт, а не говорит.', 'Дунул на пыль. Пыль спела припев.'],
    },
    {
      id: 'fire',
      rect: [96, 74, 70, 60],
      name: 'Камин',
      walk: [130, 148],
      look: [
        'Камин. Два носка. В одном уголь, в другом ничего. Второй хуже.',
        'На полке фотография: он, олени, все смеются. Один олень моргнул.',
      ],
      use: ['Погрелся. Санта не обернулся.', 'Подбросил полено. Санта сказал «спасибо» и испугался сам.'],
      talk: ['Трещит. Жалуется на трубу.', '«Пых», сказал огонь, как старый знакомый.'],
    },
    {
      id: 'bath',
      rect: [60, 122, 36, 18],
      name: 'Ванночка с рыбками',
      walk: [90, 156],
      look: ['Тёплая вода, две рыбки. Для колена.', 'Рыбок зовут Хо и Хо. Подписано на бортике.'],
      use: ['Рыбки щекочут. Бедный старик.', 'Долил тёплой из чайника. Никто не видел. Рыбки видели.'],
      talk: ['Буль. Они в курсе.', 'Хо, сказала одна. Хо, ответила другая. Их так зовут.'],
    },
  ],
  // The record is a small prop that disappears with the same flag that withdraws its hot spot. Its
  // sleeve covers 106 to 128 by 58 to 68, just inside the clickable area.
  drawFront(frame, g) {
    if (g.flags.recordGot) return;
    const pen = new Pen(frame);
    pen.part(pen.rect(106, 58, 22, 10), C.red, { b: 2 });
    rectFill(frame, 114, 61, 6, 4, C.yellow[3]);
  },
};

// ── The past ──

const HOLE = { x: 206, y: 136 } as const;
/**
 * Where the maze lies, 12 nearer the viewer than the mouth of the burrow. The drawing, Mary's walk
 * and the voice from inside are all worked out from it.
 */
const MAZE = { x: 202, y: 148 } as const;
/** Whoever is lost in the maze is heard from it. */
const inMaze = { x: MAZE.x, y: MAZE.y - 26 } as const;

/**
 * Needs Mary still at large. The maze leaves the pocket before mazeSet puts it on the floor, so it
 * isn't in both places, and with the item gone it can't be laid down a second time.
 */
function* setMaze(g: Game): Script {
  if (g.flags.maryGot) {
    yield* lines`drovik: Мэри уже у меня. А малыш для лабиринта мал. И слава богу.`(g);
    return;
  }
  yield reach(g, 0.5);
  g.drop('maze');
  g.flags.mazeSet = true;
  g.sfx('thud');
  yield* lines`
    drovik: Лабиринт у норы. Кто выйдет, войдёт прямо в него.
    ynibbet: Мама придёт? Она сказала, только за сыром.
  `(g);
}
/**
 * Both talking to the hole and using it come here. The tests run in a set order: already caught,
 * no maze, television off. With the set on but no maze, Mary still claims to be out, so the player
 * learns of the maze first. The two preparations may be made in either order.
 */
function* callMary(g: Game): Script {
  if (g.flags.maryGot) {
    yield* lines`drovik: Нора пустая. Пахнет пирогом.`(g);
    return;
  }
  if (!g.flags.mazeSet) {
    yield* lines`mary: Никого нет дома! Я ушла! Уходите и вы!`(g);
    return;
  }
  if (!g.flags.tvOn) {
    yield* lines`mary: Не выйду! Тут тепло и тихо!`(g);
    return;
  }
  g.place('mary', 'past', HOLE.x, HOLE.y, 's');
  yield* lines`mary: Что за шум? Кто включил кулинарную передачу? Это не так солят!`(g);
  // She walks from 206,136 to 202,146, stopping 2 behind the maze's own line. The yield holds the
  // script until the walk is done; without it she would vanish at the burrow.
  yield g.walkTo('mary', MAZE.x, MAZE.y - 2, { free: true, speed: 0.6 });
  // Taking the actor away and setting maryIn happen with no yield between, so no frame shows her
  // twice or not at all. From here she is part of the maze drawing.
  g.place('mary', 'nowhere');
  g.visit.maryIn = true;
  // Her actor is now nowhere and has no spot to speak from, so the lines are given one: 202,122,
  // which is 26 above the maze.
  yield* lines`mary: Пустите, я покажу… ой. Налево. Направо. Ой.`(g, inMaze);
  yield* takeMary(g);
}
/**
 * Runs straight on from callMary and expects Mary to be inside the maze already. It doesn't test
 * for that, so another caller would have to set the scene first.
 */
function* takeMary(g: Game): Script {
  // The youngest looks out for her; he has no other words yet.
  g.place('timmy', 'past', HOLE.x, HOLE.y, 's');
  // Timmy gets his pose after being placed, with keepAct so that it is meant to last through what
  // follows. Nothing here sends him off again; he stays at the burrow until setup clears the room
  // on a later visit.
  Object.assign(g.actor('timmy'), { act: 'swear', keepAct: true });
  yield* lines`timmy: Мам! Ты куда?! Ёлки, палки и пудинг!`(g);
  yield* lines`mary: Тимми! Где ты таких слов набрался?! Рот с мылом! Я скоро!`(g, inMaze);
  yield reach(g, 0.5);
  yield* lines`mary: Поставьте! Я мать! Я почти ушла!`(g, inMaze);
  // These flags change in one step, after the hand has reached down. Clearing mazeSet removes the
  // maze from the floor just as Mary becomes an item, and maryGot closes both the burrow and the
  // laying of the maze.
  g.visit.maryIn = false;
  g.flags.mazeSet = false;
  g.flags.maryGot = true;
  g.give('mary');
  yield* lines`
    ynibbet: Она ушла под Рождество. Как обещала.
    gpast: Так и было записано. Вы испортили в точности как надо.
    plimb: Её надо ему подарить! Обратно! В коробке! С бантиком!
    drovik: Дарило Санты. Первый раз в жизни упаковываю чью-то маму.
  `(g);
}

export const pastRoom: Room = {
  name: 'Рождество прошлого',
  music: 'past21',
  enter: arrive,
  ambient: aside,
  paint: paintPast,
  floor: [[8, 136, 312, 136, 318, 196, 2, 196]],
  depth: [134, 0.95, 196, 1.1],
  setup(g) {
    // The television is off at the start of each visit, while mazeSet is left alone. A player who
    // lays the maze, leaves and comes back must switch the set on again before Mary will come out.
    g.flags.tvOn = false;
    const isOver = Boolean(g.flags.pastDone);
    // When the past is done, both are sent nowhere and the zeros merely fill the coordinates.
    // Otherwise they stand at 228,150 and 258,156, facing west.
    g.place('ynibbet', isOver ? 'nowhere' : 'past', isOver ? 0 : 228, isOver ? 0 : 150, 'w');
    g.place('gpast', isOver ? 'nowhere' : 'past', isOver ? 0 : 258, isOver ? 0 : 156, 'w');
    // Clears away a Mary or Timmy left from an earlier scene here. The room test spares either one
    // if they have been placed somewhere else, and the question mark allows for an actor that
    // doesn't exist yet.
    for (const id of ['mary', 'timmy']) if (g.actors[id]?.room === 'past') g.place(id, 'nowhere');
  },
  drawBack(frame, g) {
    portal(frame, -4, 140, 'past', g.time, 44);
    // maryIn is turned into a plain true or false, so an unset value draws an empty maze. While it
    // is true the same maze is drawn with its occupant.
    if (g.flags.mazeSet) maze(new Pen(frame), MAZE.x, MAZE.y, Boolean(g.visit.maryIn), 1.1);
    // Rows one pixel high with one-pixel gaps fill the screen from y 46 to 78, and one in three is
    // bright. With the time step at 0 the bright rows are 48, 54, 60; at step 1 they are 50, 56,
    // 62, so the pattern rolls down by 2, nine times per unit of g.time.
    if (g.flags.tvOn)
      for (let y = 46; y < 80; y += 2)
        rectFill(frame, 122, y, 42, 1, C.sky[(Math.floor(g.time * 9) + y) % 3 === 0 ? 4 : 2]);
  },
  actors: {
    ynibbet: {
      name: 'Маленький Ниббет',
      look: [
        'Шесть лет, бабочка, печаль. Уже продал санки.',
        'На пальце чернила. Ведёт учёт. В графе «мама» стоит «в пути».',
      ],
      use: ['ynibbet: Один цент за погладить.', 'ynibbet: Второй раз полцента. Вы постоянный.'],
      talk: (g: Game) => g.talkTo('ynibbet'),
    },
    timmy: {
      name: 'Тимми',
      look: 'Тимми, младший из сорока. Нагрудник чистый, словарь нет.',
      use: 'timmy: Не трогай! Пудинг тебе на усы!',
      talk: ['timmy: Ёлки! …Мама не слышит? Палки!', 'timmy: Она скоро. Она сказала. Пудинг!'],
    },
    gpast: {
      name: 'Дух прошлого',
      look: ['Следит, чтобы всё портили по порядку.', 'Шевелит губами. Сверяет. Мы пока идём по тексту.'],
      use: ['Прошёл насквозь. Вспомнил школу.', 'Прошёл обратно. Забыл таблицу умножения.'],
      talk: [
        'gpast: Ничего не трогайте. То есть трогайте только то, что трогали.',
        'gpast: Сейчас вы спросите, который час. Тогда было шесть.',
      ],
    },
  },
  hot: [
    {
      id: 'back',
      rect: [0, 60, 20, 130],
      name: 'Обратно',
      walk: [24, 164],
      exit: { room: 'pole', x: 104, y: 154, dir: 's' },
    },
    {
      id: 'hole',
      rect: [180, 94, 48, 42],
      name: 'Нора',
      walk: [158, 160],
      face: 'e',
      look: [
        'Нора. Внутри свет, занавески и упрямство.',
        'Над норой косяк с зарубками роста. Верхняя свежая, он её подвинул сам. Чуть выше.',
      ],
      use: callMary,
      talk: callMary,
      items: { maze: setMaze },
    },
    {
      id: 'tv',
      rect: [114, 38, 66, 50],
      name: 'Телевизор',
      walk: [146, 146],
      look: [
        'Чёрно-белый. Показывает, как было цветно.',
        'На экране повар. Солит с такой уверенностью, что хочется вызвать кого-нибудь.',
      ],
      // The flag is flipped first and the line chosen from its new value, so the cook speaks as
      // the set comes on. Using it again turns it off, and Mary then refuses to come out until it
      // is back on.
      *use(g): Script {
        g.flags.tvOn = !g.flags.tvOn;
        g.sfx('click');
        yield* (
          g.flags.tvOn ? lines`tvcook: «…и щедро посолите пудинг перцем!»` : lines`drovik: Выключил. Пудинг спасён.`
        )(g);
      },
      talk: ['Он первый начал.', '«Щепотку!» крикнул повар. Нора вздохнула.'],
    },
    {
      id: 'stove',
      rect: [20, 58, 74, 74],
      name: 'Плита',
      walk: [70, 148],
      look: ['Пудинг стынет. Ложек три, едоков один.', 'На пудинге пальцем выведено «МАМ». Дальше места не хватило.'],
      use: ['Горячо. Прошлое жжётся.', 'Подул на пудинг. Он помнит, как надо, и сделал вид, что остыл.'],
      talk: ['Пых.', 'Пых, сказала плита маминым голосом. Показалось.'],
    },
    {
      id: 'window',
      rect: [200, 32, 42, 42],
      name: 'Окно',
      walk: [214, 146],
      look: [
        'За окном снег. Настоящий, тогдашний.',
        'На стекле круглое пятно от носа. Низко. Стекло протёрто до дыр ожиданием.',
      ],
      use: [
        'Не открывается. Тогда клеили на совесть.',
        'Протёр. С той стороны кто-то протирал тоже. Это отражение. Маленькое.',
      ],
      talk: ['Вьюга отвечает басом.', 'Вьюга спела куплет. Мальчик подпел, не поворачиваясь.'],
    },
  ],
};
