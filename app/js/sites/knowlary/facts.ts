/** What the front page asks whether one knows; wiki markup. */
export const facts: readonly (readonly [russian: string, english: string])[] = [
  [
    'выход с пятого уровня [[gravemark|Gravemark]] открывает рычаг за статуей?',
    'the fifth level of [[gravemark|Gravemark]] has a lever behind the statue?',
  ],
  ['[[tea|чай]] ставят слева от клавиатуры?', '[[tea]] stands to the left of the keyboard?'],
  ['десятый компьютер [[orvane98|до сих пор в ремонте]]?', 'the tenth computer [[orvane98|is still being repaired]]?'],
  [
    'половина споров о [[mouse|мыши]] заканчивается шариком?',
    'half of all arguments about the [[mouse]] end with the ball?',
  ],
  [
    '[[screensaver|чайник в трубах]] видели 8% пользователей, а остальные говорят, что тоже?',
    '8% of users have seen [[screensaver|the teapot in the pipes]], and the others say that they have, too?',
  ],
  [
    'самый честный [[counter|счётчик]] Сети показывает 4?',
    'the most honest [[counter|hit counter]] of the Net shows 4?',
  ],
  [
    'картридж продувают даже те, кто доказал, что [[cartridge|это не помогает]]?',
    'even those who proved that it [[cartridge|does not help]] blow into cartridges?',
  ],
  ['Оля из Анапы [[guestbook|нашлась]]?', 'Olya from Anapa [[guestbook|has been found]]?'],
  [
    'на клавиатуре [[anykey|нет клавиши Any]], и это проверяла экспедиция?',
    'there is [[anykey|no Any key]], and an expedition has checked?',
  ],
  [
    'автор архиватора [[shareware|теперь живёт по соседству]] с единственным, кто заплатил?',
    'the author of an archiver [[shareware|is now the neighbour]] of the only man who paid?',
  ],
  [
    'синий цвет [[bluescreen|синего экрана]] продают как краску для спален?',
    'the colour of the [[bluescreen|blue screen]] is sold as paint for bedrooms?',
  ],
  [
    'решить все расклады [[freecell|FreeCell]] подряд можно к 2021 году, и один человек уже начал?',
    'all deals of [[freecell|FreeCell]] can be solved by 2021, and that somebody has begun?',
  ],
];
