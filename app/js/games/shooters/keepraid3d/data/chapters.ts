/*
 * Holds the story lines of the game in two languages and picks the right one for a moment in play.
 * Each entry is a pair with Russian first and English second, and the functions pass pairs on in
 * that order. chapters is read by episode and then floor, villains by episode alone, and both
 * count from 0. The two tables share the order of the episodes, so a volume that is added or moved
 * in one needs the same change in the other. revivals is read by the number of lives and is the
 * only table whose index is limited.
 */
import type { TextPair } from '#shell/texts.ts';

/** What happens on each floor, as the heads of its chapters tell it; the last of a volume is its secret one. */
const chapters: readonly (readonly TextPair[])[] = [
  [
    [
      'в которой тюремщик заходит за миской, а выносят его самого',
      'in which a gaoler comes for a bowl and is carried out himself',
    ],
    ['в которой бочек больше, чем трезвых стражников', 'in which there are more barrels than sober guards'],
    ['в которой ужин стынет, а сержант закипает', 'in which supper grows cold and the sergeant grows hot'],
    [
      'в которой герой ошибается дверью и попадает к целой роте',
      'in which our hero tries the wrong door and meets a whole company',
    ],
    ['в которой герою наконец есть из чего выбрать', 'in which our hero is spoilt for choice at last'],
    ['в которой одна книга стоит криво, и неспроста!', 'in which one book stands askew, and not for nothing!'],
    [
      'в которой ворон каркает трижды, и трижды не к добру',
      'in which a raven croaks three times, and means no good by any',
    ],
    [
      'в которой портреты провожают героя глазами, а один и пулей',
      'in which the portraits follow our hero with their eyes, and one with a bullet',
    ],
    ['в которой злодей Брунвальд назовёт себя сам', 'in which the villain Brunwald introduces himself'],
    ['в которой шепчутся розы, и шепчутся они о вас', 'in which the roses whisper, and it is about you'],
  ],
  [
    ['в которой герой зажимает нос, но не отступает', 'in which our hero holds his nose, and his ground'],
    ['в которой больные чувствуют себя подозрительно хорошо', 'in which the patients are in suspiciously good health'],
    ['в которой жарко, а станет ещё жарче', 'in which it is hot, and about to be hotter'],
    [
      'в которой не следует нюхать ничего. Ничего, о читатель!',
      'in which nothing should be sniffed at. Nothing, O reader!',
    ],
    ['в которой лают все, кроме того, кого надо бояться', 'in which everything barks, except what should be feared'],
    [
      'в которой у героя стучат зубы, а за стеной им отвечают',
      'in which our hero’s teeth chatter, and something behind the wall answers',
    ],
    ['в которой чудовище ещё на бумаге, но уже с клыками', 'in which the monster is still on paper, but has its fangs'],
    ['в которой булькает, и лучше бы это был суп', 'in which something bubbles, and one wishes it were soup'],
    ['в которой доктор Воршак предложит герою прилечь', 'in which Doctor Vorschak asks our hero to lie down'],
    ['в которой экспонаты разглядывают посетителя', 'in which the exhibits study the visitor'],
  ],
  [
    [
      'в которой герой входит с парадного крыльца, как в лучших домах',
      'in which our hero uses the front steps, as one does in the best houses',
    ],
    ['в которой за каждым знаменем кто-то дышит', 'in which somebody breathes behind every banner'],
    ['в которой блестит всё, и штыки тоже', 'in which all that glitters is gold, or a bayonet'],
    [
      'в которой под кроватью тирана находят отнюдь не туфли',
      'in which what lies under the tyrant’s bed is not slippers',
    ],
    ['в которой на плане не хватает одной комнаты', 'in which the plan is short of one room'],
    [
      'в которой карманы тяжелеют, а на сердце становится легко',
      'in which pockets grow heavy and the heart grows light',
    ],
    ['в которой цветёт олеандр и свистят пули', 'in which the oleander blooms and the bullets sing'],
    ['в которой стены всё толще, а враги всё злее', 'in which the walls get thicker and the enemies angrier'],
    [
      'в которой Тираннор встаёт с трона. Впервые за десять лет!',
      'in which Tyrannor rises from his throne. The first time in ten years!',
    ],
    [
      'в которой тиран собрал самое дорогое: самого себя',
      'in which the tyrant has collected what he holds dearest: himself',
    ],
  ],
  [
    [
      'в которой мы возвращаемся на год назад и глубоко под землю',
      'in which we go back one year, and down a good deal further',
    ],
    [
      'в которой фонарь гаснет ровно тогда, когда вы об этом подумали',
      'in which the lamp goes out at the very moment you thought it might',
    ],
    ['в которой вагонетка оказывается быстрее погони', 'in which a mine cart proves faster than the pursuit'],
    ['в которой железо течёт рекой, а пот ручьями', 'in which iron runs in rivers, and sweat in streams'],
    ['в которой ни в коем случае нельзя споткнуться', 'in which one must on no account trip'],
    ['в которой мертвецы лежат смирно. Все, кроме…', 'in which the dead lie still. All of them, except…'],
    ['в которой раскрыта тайна красного порошка!', 'in which the secret of the red powder is revealed!'],
    [
      'в которой нельзя смотреть вниз, и герой, конечно, смотрит',
      'in which one must not look down, and our hero, of course, does',
    ],
    [
      'в которой Хальдрик ставит свечу за упокой героя. Рано!',
      'in which Haldrik lights a candle for our late hero. Too soon!',
    ],
    ['в которой герой богат, и целых пять минут!', 'in which our hero is rich, and for fully five minutes!'],
  ],
  [
    [
      'в которой пахнет морем, и у старого юнги щемит сердце',
      'in which there is a smell of the sea, and an old cabin boy feels it',
    ],
    ['в которой по меньшей мере в одном ящике не сельдь', 'in which at least one of the crates does not hold herring'],
    ['в которой перо оказывается опаснее шпаги', 'in which the pen is drawn, and so are the pistols'],
    ['в которой героя едва не вывесили сушиться', 'in which our hero is very nearly hung out to dry'],
    ['в которой сто ступеней, и на каждой по мерзавцу', 'in which there are a hundred steps, and a scoundrel on each'],
    ['в которой клыков больше, чем звёзд на небе', 'in which there are more fangs than stars in the sky'],
    ['в которой довольно одной искры, а их сотни', 'in which one spark would do, and there are hundreds'],
    ['в которой сперва капает, потом течёт, потом бегите!', 'in which it first drips, then pours, and then: run!'],
    ['в которой дама приходит на свидание с ракетами', 'in which a lady keeps her appointment, and brings rockets'],
    ['в которой пьют за здоровье того, кто толкнул стену', 'in which they drink to whoever pushed that wall'],
  ],
  [
    ['в которой кончаются деревья, но не враги', 'in which we run out of trees, but not of enemies'],
    [
      'в которой ветер уносит шляпу, а пуля её возвращает',
      'in which the wind takes a hat, and a bullet brings it back',
    ],
    ['в которой эхо отвечает совсем не то, что спросили', 'in which the echo answers something else entirely'],
    [
      'в которой в колодец кричат «Ау!», и оттуда стреляют',
      'in which somebody shouts down a well, and the well shoots back',
    ],
    ['в которой ключ найден, но, увы, не тот', 'in which the key is found, but, alas, it is the other one'],
    ['в которой одна из статуй моргнула!', 'in which one of the statues blinked!'],
    ['в которой не сдаётся никто, и герой их уважает', 'in which nobody surrenders, and our hero respects them for it'],
    [
      'в которой облака остались внизу, а страх увязался следом',
      'in which the clouds stay below, and fear comes along',
    ],
    ['в которой наверх взошли двое, а вниз сойдёт один', 'in which two have gone up, and one will come down'],
    ['в которой герой попадает в плен к марципану', 'in which our hero falls captive to marzipan'],
  ],
];

/** Villains never wait to be asked. */
const villains: readonly TextPair[] = [
  [
    '«Я Брунвальд, комендант Кронварта! Отсюда не уходят. Отсюда выносят!»',
    '“I am Brunwald, Commandant of Kronwarth! Nobody leaves here. They are carried out!”',
  ],
  [
    '«Доктор Воршак, светило науки! Входите. Сейчас будет больно!»',
    '“Doctor Vorschak, luminary of science! Do come in. This will hurt!”',
  ],
  [
    '«Я Тираннор Первый! Преклони колена, или я укорочу тебя до нужного роста!»',
    '“I am Tyrannor the First! Kneel, or I shall cut you down to the proper height!”',
  ],
  [
    '«Я Хальдрик, повелитель огня! Тебе не зябко, мальчик?»',
    '“I am Haldrik, master of fire! Are you not chilly, boy?”',
  ],
  [
    '«Гризла моё имя! Запишем: один юнга, с доставкой на дно!»',
    '“Grisla is the name! Put down: one cabin boy, delivered to the sea bed!”',
  ],
  [
    '«Я генерал Морграт. Десять лет я жду того, кто поднимется. Заряжай!»',
    '“I am General Morgrath. Ten years I have waited for somebody to come up. Load!”',
  ],
];

const numbers = ['I', 'II', 'III', 'IV', 'V', 'VI', 'VII', 'VIII', 'IX'];

/** The head of a floor's chapter, both languages. */
export function chapterHead(episode: number, floor: number): TextPair {
  // The exclamation marks only quiet the type checker; nothing is tested when the game runs. An
  // episode or floor outside the table makes this line throw, so callers must pass indexes that
  // exist. Both count from 0: episode 1 with floor 8 is the ninth chapter of the second volume,
  // the one with Doctor Vorschak.
  const [ru, en] = chapters[episode]![floor]!;
  // Undefined for floor 9, which is a valid result here and so has no exclamation mark. The same
  // Roman numeral serves both languages.
  const number = numbers[floor];
  // The stored lines follow a comma, which is why they begin with a small letter and with “in
  // which” or its Russian match; a new entry has to do the same to read well. Episode 1, floor 0
  // gives “Chapter I, in which our hero holds his nose, and his ground”. Floor 9 of the same
  // episode gives “A chapter without a number, in which the exhibits study the visitor”. The
  // result is a new pair, so the table itself stays as it is.
  return number
    ? [`Глава ${number}, ${ru}`, `Chapter ${number}, ${en}`]
    : [`Глава без номера, ${ru}`, `A chapter without a number, ${en}`];
}

/** What is heard at the beginning of a floor where a villain waits. */
export const villainOf = (episode: number): TextPair => villains[episode]!;

/** Whoever has lives left was never quite dead; the fewer, the closer it was. */
const revivals: readonly TextPair[] = [
  [
    'Врач закрыл саквояж: «Не жилец». Врач не знал бывших юнг! Но это последняя жизнь, читатель…',
    'The doctor shut his bag: “Past help.” He did not know cabin boys! But it is the last life, reader…',
  ],
  [
    '«Я только прилёг!» — вскричал Браннок и вскочил на ноги',
    '“I was only lying down!” cried Brannoc, and sprang to his feet',
  ],
  [
    'Не плачь, читатель! То был ещё не последний вздох Браннока',
    'Do not weep, reader! That was not yet Brannoc’s last breath',
  ],
];
/**
 * The entries run from the fewest lives upwards. 0 picks the line about the last life, 1 the
 * second, and 2 or more the third: with 5 lives Math.min(5, 2) is 2. A line added at the end
 * becomes the one for all higher counts, and the line that was last before then serves a single
 * count only. There is no lower limit, so lives must be a whole number from 0 up; -1 would return
 * undefined in spite of the declared type.
 */
export const revivalOf = (lives: number): TextPair => revivals[Math.min(lives, revivals.length - 1)]!;
