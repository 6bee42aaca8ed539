/*
 * Supplies the English texts about the sites: a list of those that can be followed without
 * Russian, one sentence for each of the others, and some films, articles and tips. A site's
 * sentence stands in one of two places, and `aboutInEnglish` looks into the record first and the
 * list second. The favourites take their starting list from `inEnglish`, by way of `addressOf`,
 * when the language is not Russian. A site that moves from one group to the other therefore has to
 * change in the list, in the record and in the `Exclude` type together.
 */
import { type PageKey, siteAddress } from '#shell/sites/hosts.ts';

/**
 * The fields are read by position elsewhere: `addressOf` takes the first two, the favourites take
 * the title at index 2, and `aboutInEnglish` takes the sentence at index 3. A new field belongs at
 * the end, or these readers get the wrong text without an error, since all but the key are plain
 * strings. For `knowlary` the record has no entry, so the search in the list finds its row and
 * gives the sentence about the encyclopedia; `chat` is answered by the record at once; `voyant` is
 * in neither and gives an empty string.
 */
type Link = readonly [key: PageKey, path: string, title: string, about: string];

/** Sites that a visitor can follow without Russian, with a word on why one would. */
export const inEnglish: readonly Link[] = [
  [
    'pixelpaw',
    '/',
    'Pixelpaw Fan Club',
    'A cat who lives in an arcade machine. Sixteen episodes, a diary and a vote that the cat wins.',
  ],
  [
    'knowlary',
    '/wiki/main?lang=en',
    'Knowlary',
    'The encyclopedia that anybody may correct. Somebody already has, in red.',
  ],
  [
    'zevvo',
    '/',
    'Zevvo',
    'Video right on the page, in 1999! The films have English subtitles; the quarrels below them do not.',
  ],
  [
    'poligon',
    '/',
    'Poligon',
    'Music clips made of triangles, drawn by your computer while the band plays. They sing in Russian and dance in anything.',
  ],
  ['gantry', '/', 'Gantry', 'Games without boxes. The shop window says what each of them speaks.'],
];

/** `pellory` is a real page, for Skyglass. */
type RussianSite = Exclude<PageKey, 'voyant' | 'pellory' | 'pixelpaw' | 'knowlary' | 'zevvo' | 'poligon' | 'gantry'>;

/** What the other sites are about, for those who come for the pictures. */
const aboutSites: Record<RussianSite, string> = {
  blazecard: 'How many frames a second your computer will show, and how to feel about it.',
  bookloft: 'A library in an attic.',
  brightwork: 'All programs of this machine, with a button that starts them.',
  burrowtown: 'Ten streets of home pages. Building one takes five minutes, the visitors take longer.',
  chat: 'Chat rooms without pictures: two kilobytes a page.',
  critterfold: 'Pets, and how much to pour into their bowls.',
  decorama: 'Wallpapers, screen savers, themes. No words needed.',
  dima: 'A webmaster, 17, and his dancing baby.',
  dizediv: 'A game in the page: a road, a bag, and a hero who lives on a school computer.',
  duskmeadow: 'The town of Dollhome 3, told by a neighbor who was only watering the flowers. With a map.',
  echomoss: 'Letters that travel by night, from modem to modem.',
  eveningmodem: 'A newspaper that comes out whenever it gets a line.',
  flickcellar: 'Film reviews from a cellar.',
  galeforge: 'The studio of Duskmire. The rune forge works in every language.',
  gavelry: 'An auction: an hour passes in a minute, the hammer is real.',
  glitchpress: 'Home-made computer press for people who do not sleep.',
  grimtavern: 'Loud songs about quiet villages, with chords.',
  guestbook: 'A pink guest book. International: sign in any alphabet.',
  hoopcomet: 'A comet with a hole heads for the Earth, and a basketball coach for the hole.',
  hintcrypt: 'Cheats for games. Codes read the same everywhere.',
  inkreel: 'Anime on cassettes, and a workshop for subtitles.',
  joypit: 'A forum of players, and one disc that never came back.',
  lanternroom: 'Six chat rooms under one lantern.',
  lookwell: 'The search engine. Finds almost everything, also in English.',
  lumeway: 'A train between the stars. The ticket is free, the strangers have no names.',
  marshlight: 'Games about places where one should not go. There is a bolt to throw.',
  meshwright: 'Lessons for the 3D program, and a gallery that your computer paints.',
  neonbrass: 'Fans of a band that sings about trains, and checks the timetable.',
  ostler: 'Makers of Resonant. A laboratory that measures weapons.',
  pingle: 'Home of the messenger that knocks.',
  pinnet: 'Friends of the paper clip: twenty costumes to try on.',
  playmoor: 'The magazine whose disc lies in your drive.',
  pointhaven: 'Publisher of adventures, with a hint line that picks up.',
  quipstack: 'Jokes every day, except on days that are not funny.',
  quirebook: 'A literary almanac. The paper edition would be thicker.',
  quorvex: 'The company that made Orvane.',
  reelvault: 'Seven video files. Download them by night.',
  romstead: 'Cartridges of four consoles, and programs that play them.',
  sentrel: 'An antivirus by veterinarians.',
  softstore: 'Programs by mail. Installs them, too.',
  solderhall: 'Jumpers, fans and a test bench on a stool.',
  tarnlock: 'Who rises and who falls in Lumeway, by honest figures.',
  thornquill: 'A studio that writes the innkeeper first and builds the inn later.',
  thumpdrome: 'A rave in a cellar: sampler, four buttons, one neighbour.',
  toonbarn: 'Half a minute of cartoon during office hours. Bosses look the same in all languages.',
  tunebarrel: 'Songs for the player, and answers about it.',
  tunepost: 'A music magazine by post, with charts to vote in.',
  velmora: 'An encyclopedia by the passengers of Lumeway, one of whom is always wrong.',
  veilcase: 'Files on the unexplained, and a machine that lifts the black bars.',
  vestrand: 'A newspaper of the last days before the year 2000.',
  vordex: 'They translate games into Russian, walls included.',
  y2k: 'How many days are left until 2000, and what your refrigerator thinks of it.',
};

/** In a sentence, what one finds there. */
export const aboutInEnglish = (key: PageKey): string =>
  (aboutSites as Partial<Record<PageKey, string>>)[key] ?? inEnglish.find(([site]) => site === key)?.[3] ?? '';

/** Films that need the fewest words. */
export const films: readonly [id: string, title: string][] = [
  ['kQ7Slon4Zvo', 'Me and the elephants, the very first video'],
  ['hBrn23Tixo0', 'A knight and a bard sneak past the boss'],
  ['o0L1kMoneTa', 'Seven songs for one coin'],
  ['zInDLe98cut', 'English in 70 seconds: at the hairdresser’s'],
];

/** Articles of the encyclopedia for a first evening. */
export const articles: readonly [id: string, title: string][] = [
  ['anykey', 'Where is the Any key?'],
  ['recyclebin', 'Recycle Bin: what is in there'],
  ['bluescreen', 'Blue screen, and what to do'],
];

/**
 * Some tips name real controls: Refresh, Ctrl+D, the language button in the taskbar. If one of
 * these changes, its tip has to change too. They are plain text, and one contains double quotes,
 * so they need escaping wherever they go into an attribute.
 */
export const tips: readonly string[] = [
  'A page does not open? Look at it sternly. Then press Refresh.',
  'Ctrl+D remembers a page. Why you wanted it remembered is for you to remember.',
  'If you do not like the music of a page, its owner usually has an address.',
  'The button in the corner of the taskbar speaks English and Russian. Press it, and menus change at once.',
  'Tell nobody your password, not even if the letter is signed "Password".',
  'The modem is busy and you need to telephone? Write a letter. On paper. Somebody is waiting for it.',
  'Three bookmarks a day, and in a year you own a small Internet.',
];

/**
 * The path goes on as it stands, query included, so the row of `knowlary` leads to
 * `/wiki/main?lang=en` and not to the front page that the Russian favourites use. Favourites are
 * compared by their whole address, so these two count as different places, and both can stand in
 * one list. Title and sentence play no part in the address: rewording them leaves stored
 * favourites pointing to the same page.
 */
export const addressOf = ([key, path]: Link): string => siteAddress(key, path);
