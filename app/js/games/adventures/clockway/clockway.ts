/*
 * Puts the whole game together as one Case for the kit to run. The rooms pass through a chain of
 * functions from withAgain outwards to withPortraits, each taking the result of the one inside it,
 * while talks, items and actors go in as they are. A closeup's kind, such as the film set by play,
 * is the key of its painter in CLOSEUPS. newGame builds the first state and starts the opening.
 */
import { largeFont } from '../kit/paint/font.ts';
import type { Case, Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { withAgain } from './again.ts';
import { cardCloseup, filmCloseup } from './cine/play.ts';
import { credits } from './credits.ts';
import { withDetails } from './details.ts';
import { details31 } from './details31.ts';
import { details86 } from './details86.ts';
import { withLater } from './epilogue.ts';
import { generic } from './generic.ts';
import { items } from './items.ts';
import { withMurmurs } from './murmurs.ts';
import { C } from './palette.ts';
import { actors } from './people.ts';
import { brelda86 } from './rooms/brelda86.ts';
import { clayverlab } from './rooms/evening.ts';
import { kitchen } from './rooms/kitchen.ts';
import { lab, labback } from './rooms/lab.ts';
import { mall } from './rooms/mall.ts';
import { square } from './rooms/square.ts';
import { bandstand, jail, tobrin } from './rooms/town.ts';
import { road31, wagonb, wagonl, wagonr } from './rooms/wagon.ts';
import { yard } from './rooms/yard.ts';
import { cast, dress } from './story.ts';
import { talks } from './talks.ts';
import { THEMES } from './theme.ts';
import { costumes } from './view/cast.ts';
import { wayOut } from './view/cursors.ts';
import { icons } from './view/icons.ts';
import { letterCloseup, photoCloseup } from './view/photos.ts';
import { drawer, LOOK } from './view/portraits.ts';
import { withPortraits } from './view/speaker.ts';

/**
 * Starts from the dark that newGame sets up: the fade must come first, or the two lines would be
 * said over a black room.
 */
function* opening(g: Game): Script {
  yield g.fadeIn(1);
  yield* lines`
    Стоянка. Ночь. Две ёлки.
    Ворн? Ты же пропал.
  `(g);
}

/**
 * The keys are the room ids. setRoom takes them and a save names its room by one, so renaming a
 * key leaves earlier saves pointing to a room that does not exist.
 */
const rooms = {
  mall,
  lab,
  labback,
  yard,
  brelda86,
  square,
  jail,
  tobrin,
  bandstand,
  kitchen,
  clayverlab,
  wagonb,
  wagonl,
  wagonr,
  road31,
};

/** A box of one's own, and fifty-five years to get it. */
export const clockway: Case = {
  LOOK: { w: 640, h: 480, font: largeFont, wrap: 400, zoom: 2, pointer: wayOut },
  BOX: 'Карманы',
  ROOMS: withPortraits(
    withMurmurs(withLater(withDetails(withAgain(rooms), { ...details86, ...details31 }))),
    Object.keys({ ...LOOK, vorn: 0 }),
    drawer,
  ),
  TALK: talks,
  ITEMS: items,
  ACTORS: actors,
  GENERIC: generic,
  COSTUMES: costumes,
  ICONS: icons,
  CLOSEUPS: { film: filmCloseup, card: cardCloseup, photo: photoCloseup, letter: letterCloseup },
  COLORS: {
    kettrin: C.orange[4],
    vorn: C.sky[4],
    vornel: C.mint[4],
    gorvey: C.cream[4],
    grell: C.gold[4],
    breldaOld: C.pink[4],
    brelda: C.peri[4],
    beckel: C.green[4],
    kid: C.plum[4],
    sulko: C.sage[4],
    baldry: C.snow[4],
    guard31: C.blue[4],
    woffle: C.fur[4],
    judge: C.red[4],
    beckelvoice: C.green[4],
    kidvoice: C.plum[4],
    vornbox: C.sky[4],
    vornbox2: C.mint[4],
    card: C.cream[4],
    film: C.cream[4],
    gentleman: C.tan[4],
    gentleman2: C.olive[4],
    bank: C.red[4],
    buyer: C.stone[4],
    shopman: C.teal[4],
    upstairs: C.salmon[4],
  },
  THEMES,
  SOUNDS: { whistle: ['steamWhistle', { seconds: 0.4, pitch: 2 }], ding: 'ding' },
  TITLE: { draw: () => {}, hit: () => -1, spot: () => [0, 0] }, // The front end is its own.
  SAVE_KEY: 'orvane_clockway_saves',
  CREDITS: credits,
  CREDITS_MUSIC: 'credits',
  newGame(g) {
    g.player = 'kettrin';
    g.visit = {};
    g.addActor('kettrin', { name: 'Кеттрин', speed: 150, stride: 74 });
    // Everyone else in the cast is added with no room, so nobody but the player stands in the
    // first scene until the story places them. Woffle is faster than the others but has the
    // shorter stride.
    for (const [id, name] of Object.entries(cast))
      g.addActor(id, { name, room: null, speed: id === 'woffle' ? 170 : 130, stride: id === 'woffle' ? 54 : 72 });
    g.flags.chapter = 0;
    g.setRoom('mall', { x: 110, y: 420, dir: 'e' });
    // Set before the opening runs, so that its fadeIn has a dark picture to start from.
    g.fade = 1;
    g.run(opening(g), { name: 'opening' });
  },
  dress,
};
