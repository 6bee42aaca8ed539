// What those who come in hear, as far as the story has come.
import type { Script } from '../kit/records.ts';
import { arrivals } from '../kit/stage/arrivals.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { lookRound, placed, robotHere, watching } from './story.ts';

/**
 * Serves as the condition of last resort. An entry with it is ready at every visit, so it stands
 * at the bottom of its room's list, below the ones that wait for a flag.
 */
const always = () => true;
/** The three holes in the air are there, and a demon beside them. */
const isOpen = ({ flags }: Game): boolean => Boolean(flags.demonOut) && !flags.santaEvil;

/**
 * Each list runs from late in the story to early, so that a later state of affairs stands above an
 * older one that may still be true. Flags are not cleared here when a newer one is set: at the
 * pole, for example, santaDown and topiary can hold together, and then the order of the entries is
 * what tells them apart. A new entry belongs above every broader condition. The office has no
 * entry of last resort, so before the robot leaves and the flags are set none of its entries is
 * ready.
 */
export const arrive = arrivals({
  office: [
    {
      key: 'office.demon',
      when: ({ flags }) => flags.demonOut,
      say: lines`
        plimb: Дровик, а демон будет у нас на ёлке?
        drovik: Спроси, ест ли он оливье.
        plimb: Он ест каникулы! Но стесняется!
      `,
    },
    {
      key: 'office.pole',
      when: ({ flags }) => flags.poleSeen,
      say: lines`
        drovik: После полюса в бюро почти тепло. Батарея смотрит на меня, как мать.
        plimb: Я привёз снежинку! Вот! …Она была вот тут!
      `,
    },
    {
      key: 'office.quiet',
      when: (g) => !robotHere(g),
      say: lines`
        plimb: В окне опять видно город! Он соскучился!
        drovik: Непривычно. Никто не смотрит на меня как на второй этаж.
      `,
    },
  ],
  street: [
    {
      key: 'street.demon',
      when: ({ flags }) => flags.demonOut,
      say: lines`
        drovik: Внизу тихо. Город ещё не знает, что Рождество держится на шарфе и честном слове.
      `,
    },
    {
      key: 'street.war',
      when: ({ flags }) => flags.warGot,
      say: lines`
        plimb: Ринга нет! Остались следы! Вот тут Бетти сказала «клац»!
        drovik: Надо повесить табличку.
      `,
    },
    {
      key: 'street.ring',
      // The opposite of robotHere is also what office.quiet waits for, so the window and the
      // street change at the same moment of the story.
      when: (g) => !robotHere(g),
      say: lines`
        nibbet: Бокс! Последний бой года! Предпоследний завтра!
        plimb: Там крыс с колокольчиком! Он звонит, а никто не открывает!
      `,
    },
    {
      key: 'street.first',
      when: always,
      // The choice is made when the scene starts, not when this table is built. Both branches give
      // a function that still needs the game, hence the brackets round the whole choice: without
      // them the call with g would belong to the second branch alone, and the first would return a
      // function instead of a script.
      say: (g) =>
        (robotHere(g)
          ? lines`
              drovik: Снег, гирлянды и нога. Нога на пол-улицы. Остальное смотрит к нам в окно.
              plimb: Дровик, у него шнурков нет! Кто его одевал?!
            `
          : lines`
              drovik: Снег, гирлянды, робот у забора. Дети уже написали на нём, кого любят.
              plimb: А у нашей двери ринг! И крыс на табуретке! Он объявил бой и ждёт, кто придёт его бояться!
            `)(g),
    },
  ],
  vottle: [
    {
      key: 'vottle.gift',
      when: ({ flags }) => flags.giftVottle,
      say: lines`
        vottle: Тише. Она опять сказала «спасибо». Я спросил, за что. Она говорит: «За покупку». А я ничего не покупал. Я просто стоял.
      `,
    },
    {
      key: 'vottle.plague',
      when: ({ flags }) => flags.plagueGot,
      say: lines`
        vottle: Стойте у двери. Ваш кролик мне новый штамм занёс. У моего к нему ревность.
        plimb: Дядя Воттл, я вам связал платочек! Из платочка!
      `,
    },
    {
      key: 'vottle.first',
      when: always,
      say: lines`
        vottle: А-а-а… апчхи! Закройте дверь! Тепло выходит, а оно по чеку!
      `,
    },
  ],
  gromble: [
    {
      key: 'gromble.gift',
      when: ({ flags }) => flags.giftGromble,
      say: lines`
        gromble: …
        plimb: Он молчит! Дядя Громбл, вы заболели?!
        gromble: Т-с-с. Я слушаю холодильник. Оказывается, он всё это время вёл передачу.
      `,
    },
    {
      key: 'gromble.won',
      when: ({ flags }) => flags.quizWon,
      say: lines`
        gromble: А вот и бывшие победители! Аплодисменты! Больше не хлопайте, плёнка дорогая!
      `,
    },
    {
      key: 'gromble.first',
      when: always,
      say: lines`
        gromble: Внимание, вопрос! Кто вошёл? Время! Неверно, это снова я!
        quenna: Здравствуйте. Вытирайте ноги, сейчас будете побеждать.
      `,
    },
  ],
  garage: [
    {
      key: 'garage.won',
      when: ({ flags }) => flags.raceWon,
      say: lines`
        brommet: Тише. У кукол тихий час. Одна храпит. Она без механизма, я проверял. Храпит от души.
      `,
    },
    {
      key: 'garage.first',
      when: always,
      say: lines`
        brommet: Въезд запрещён. Вход тоже. Вы уже вошли? Тогда стоянка запрещена. Двигайтесь на месте.
        plimb: Я двигаюсь! Дядя полицейский, я правильно двигаюсь?!
      `,
    },
  ],
  pole: [
    {
      key: 'pole.evil',
      when: ({ flags }) => flags.santaDown,
      say: lines`
        plimb: Тихо! Слышно, как снег садится! Он говорит «фух»!
      `,
    },
    {
      key: 'pole.letters',
      // Shares isOpen with the portals entry below and stands above it, so the test of
      // seen.portals holds the letter scene back until the three holes have been counted as seen.
      // Once santaEvil is set isOpen turns false, and both entries fall silent together.
      when: (g) => isOpen(g) && g.flags.lettersRead && g.seen.portals,
      *say(g): Script {
        // He comes to whoever is far away.
        const { x, y, dir } = g.actor('demon');
        // Only a demon well to the right counts as far. With him at 400 and the hero at 200 the
        // gap is 200 and he walks over; at 300 the gap is 100 and he speaks from where he is. If
        // he stands to the hero's left the gap is negative, so he stays put.
        const isFar = x - g.hero.x > 140;
        if (isFar) {
          // The picture is 320 wide, so 350 past the camera's left edge is out of sight. He is set
          // down there first and can then walk in from the right instead of appearing in the
          // middle of the snow.
          g.place('demon', 'pole', g.camX + 350, 172, 'w');
          yield g.walkTo('demon', g.hero.x + 64, 172, { free: true });
        }
        // lines gives back a function, which has to be called with g, and yield* then plays the
        // whole talk before the next statement runs. Without yield* the generator would be made
        // and dropped, and nobody would say a word.
        yield* lines`
          demon: «Дорогой Санта…» Простите, я тут одно подобрал. Ветром вынесло. «…пришли мне друга. Можно страшного». Это кому отдать?
          drovik: Оставьте пока у себя.
          demon: …Хорошо. Я его под шарф положу. Чтобы не промокло.
        `(g);
        // The camera is read again here, since it may have moved during the talk. He must be out
        // of sight before the next line puts him back.
        if (isFar) yield g.walkTo('demon', g.camX + 350, 172, { free: true });
        // Position and facing were taken before he was moved, so he ends where the scene found
        // him. If he never walked, this sets the values he already had.
        g.place('demon', 'pole', x, y, dir);
      },
    },
    {
      key: 'portals',
      when: isOpen,
      *say(g): Script {
        // The look round is played to its end before anyone speaks, so the holes have been shown
        // by the time Drovik counts them.
        yield* lookRound(g, 160, 420);
        yield* lines`
          drovik: Три дыры в воздухе. Прошлое, настоящее, будущее. Рядом на снегу демон в шарфе. С крыши по нему стреляет Санта. Мажет.
          plimb: Демон замёрз! Ему связали шарф! Наверное, эльфы!
        `(g);
      },
    },
    {
      key: 'pole.bush',
      when: ({ flags }) => flags.topiary,
      say: lines`
        plimb: Кустик вырос ещё на шарик! Он машет! Это ветер! Нет, он!
      `,
    },
    {
      key: 'pole.first',
      when: always,
      *say(g): Script {
        // This flag is what office.pole waits for. It is set ahead of the first yield, so it
        // already holds while the rest of the scene is still playing.
        g.flags.poleSeen = true;
        g.sfx('tommy');
        yield* lookRound(g, 400);
        yield* lines`
          drovik: Северный полюс. Мастерская, сани без оленей, очередь из трёх бывших детей-звёзд.
          plimb: А внутри стреляют! Наверное, хлопушки!
          drovik: Хлопушки не перезаряжают.
        `(g);
      },
    },
  ],
  workshop: [
    {
      key: 'workshop.gifts',
      // One of the two presents is enough; the line doesn't wait for both.
      when: ({ flags }) => flags.giftNibbet || flags.giftRoach,
      say: watching(
        200,
        lines`
          elf1: Машина работает! Слышите? Она мурлычет! Последний раз так мурлыкала, когда он сам бантики завязывал.
        `,
      ),
    },
    {
      key: 'workshop.demon',
      when: ({ flags }) => flags.demonOut,
      say: watching(
        200,
        lines`
          elf2: Он ушёл на снег. Сам. Первый раз за двадцать лет вышел и не спросил, где мешок.
          elf1: Тапки забыл. …Я их на батарею поставил. На всякий случай.
        `,
      ),
    },
    {
      key: 'workshop.riders',
      // Ready from the first placed rider on, not only when all of them stand there.
      when: (g) => placed(g) > 0,
      say: watching(200, lines`elf1: Простите, лошадки у столба не наши. У наших пять колёс и надежда.`),
    },
    {
      key: 'workshop201',
      when: always,
      *say(g): Script {
        g.sfx('tommy');
        yield* lines`drovik: Ёлка, игрушки, машина в виде жука. Два эльфа делают вид, что наверху не стреляют.`(g);
      },
    },
  ],
  santa: [
    {
      key: 'santa.empty',
      // Uses the same flag as workshop.demon and office.demon, so all three rooms speak of his
      // leaving from the same point in the story. It has to stand above santa.first, which would
      // greet a Santa who has gone.
      when: ({ flags }) => flags.demonOut,
      say: lines`
        drovik: Без него комната меньше. Камин, ванночка, письма. И дверь, которую он стерёг от всех, кому был нужен.
        plimb: Тут вмятина от колена! На полу! Он тут стоял на одном!
      `,
    },
    {
      key: 'santa.first',
      when: always,
      say: lines`
        plimb: Санта! Настоящий! Он спиной! Какая у него настоящая спина!
        drovik: Тише. У спины двустволка.
        santa: Эльф? Ноги вытер? Ложись у двери и никого не люби до моей команды.
      `,
    },
  ],
  past: [
    {
      key: 'past.mary',
      when: ({ flags }) => flags.maryGot,
      say: lines`
        ynibbet: Вы маму принесли?
        drovik: Несём. Её сейчас заворачивают.
        ynibbet: В хорошую бумагу? Не надо в хорошую. Я её потом всё равно порву, я очень быстро буду открывать.
      `,
    },
    {
      key: 'past.first',
      when: always,
      say: lines`
        drovik: Прошлое. Кухня, пудинг, телевизор, который ещё не знает, что он чёрно-белый.
        plimb: Дровик! Этот мальчик Ниббет! Он ещё не научился!
        ynibbet: Закрывайте портал. Дует. Десять центов.
      `,
    },
  ],
});
