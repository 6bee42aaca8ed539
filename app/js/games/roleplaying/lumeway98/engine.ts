/*
 * Gathers the game's tables, rules and painters into one object and puts it on `window` as the
 * last step of loading, so a page must have loaded this module before it reads `window.Lumeway98`.
 * The drawing helpers mostly share one path: an Ink is made with a size in pixels and a grid of
 * units, a painter fills it, and a canvas comes out. Scenes with several figures start from a
 * battle ground and put the people on top. The large picture tables stay outside this path and are
 * imported on request.
 */
import type { LumewayEngine } from '#shell/neighbours/lumeway98.ts';
import { drawBust, drawFigure } from '../kit/lumeway/figures/figure.ts';
import { dark, hash, Ink, light } from '../kit/lumeway/figures/ink.ts';
import { CONE_PAINTERS } from './art/cone-painters.ts';
import { paintCone } from './art/cones.ts';
import { CURIO_ART, DECOR } from './art/decor.ts';
import { battleGround } from './art/grounds.ts';
import { paintItem } from './art/item-art.ts';
import { MENU_ART, paintIcon } from './art/menu-art.ts';
import { type PetView, petPicture } from './art/pets.ts';
import { drawPainting, drawSplash } from './art/splash.ts';
import { TitleScene } from './art/title.ts';
import { BANNERS } from './data/banners.ts';
import * as simulation from './data/board-tag.ts';
import { CHARS, CLASHES, TRAIL_P } from './data/chars.ts';
import { CONES, coneText, SIGNATURES, STANDARD } from './data/cones.ts';
import { CONTACT } from './data/contact.ts';
import { ascCap, ascPhase, TL_ASC_ITEMS, TRACES, TUNING } from './data/costs.ts';
import { DOCS } from './data/docs.ts';
import { AIMS, ELEMENTS, PATHS, STATS, TAGS } from './data/elements.ts';
import { type BattleGround, ENCOUNTERS, FH, GLENDOR, GLENDOR_TIERS } from './data/encounters.ts';
import { ENEMIES } from './data/enemies.ts';
import { FOLK } from './data/folk.ts';
import { FUSIONS } from './data/fusions.ts';
import { ITEMS } from './data/items.ts';
import { PUZZLES } from './data/puzzles.ts';
import { QUESTS } from './data/quests.ts';
import { RELICS } from './data/relics.ts';
import { SCENES } from './data/scenes.ts';
import { TILES } from './data/tiles.ts';
import { OUTFITS, PETS } from './data/wardrobe.ts';
import { playOn } from './rules/auto.ts';
import { Battle } from './rules/battle.ts';
import { effectText, effectWords, summary } from './rules/describe.ts';
import { Game } from './rules/game.ts';
import { MAPS } from './rules/maps.ts';
import type { ElementId } from './rules/types.ts';
import { savedCrew } from './saves.ts';
import { canvasOf, foePicture, groundOf, heroPicture, lookOf, type Placed, picture } from './view/pictures.ts';

/**
 * Gives the painter a grid 100 units wide whatever the pixel width, with the height in proportion:
 * 200 × 300 pixels become 100 × 150 units. Painters can thus keep fixed coordinates for every
 * size.
 */
const paintedOn = (width: number, height: number, paint: (ink: Ink) => void): HTMLCanvasElement => {
  const ink = new Ink(width, height, 100, (100 * height) / width);
  paint(ink);
  return ink.canvas();
};

/** What draws outside the game's own screens. */
const Gfx = {
  dark,
  light,
  hash,
  lookOf,
  drawBust,
  drawSplash,
  /** Painted once: the same faces stand on many pages. */
  bustCanvas: (id: string, size: number, outfit = ''): HTMLCanvasElement =>
    picture(`page:${id}:${size}:${outfit}`, () =>
      paintedOn(size, size, (ink) => {
        // The position is in units of the 100 grid, but the outline below follows the real size: 1
        // up to 90 pixels, 2 at 180. Id, size and outfit are all in the picture's key, as each of
        // them changes the result.
        drawBust(ink, lookOf(id, outfit), 50, 56, 90);
        ink.outline('#1c1424', Math.max(1, size / 90));
      }),
    ),
  /** Nothing for a cone that no painter knows. */
  coneArt: (id: string, width: number, height: number): HTMLCanvasElement | undefined =>
    paintCone(id, width, height)?.canvas(),
  // Takes only the canvas; the foot point that comes with it matters to `placeCanvas`, which has
  // to set the figure on a floor.
  figureCanvas: (id: string, scale: number, outfit?: string): HTMLCanvasElement =>
    heroPicture(id, 'stand', outfit, scale).canvas,
  /** Somebody on a card of 48 × 96 units. */
  figureCard(id: string, scale: number, outfit?: string): HTMLCanvasElement {
    // The scale is pixels per unit, so a scale of 2 gives a card of 96 × 192 pixels with the same
    // layout.
    const ink = new Ink(48 * scale, 96 * scale, 48, 96);
    ink.at(22, 92, () => drawFigure(ink, lookOf(id, outfit)), { scale: 0.98 });
    ink.outline('#1c1424', scale * 0.6);
    return ink.canvas();
  },
  iconCanvas(id: string, colour: string, size: number): HTMLCanvasElement {
    const ink = new Ink(size, size, 32, 32);
    // An id without a menu picture leaves the canvas blank but still of the size asked for, so a
    // page keeps its layout.
    if (MENU_ART[id]) paintIcon(ink, id, colour);
    return ink.canvas();
  },
  itemCanvas(id: string, size: number): HTMLCanvasElement {
    const ink = new Ink(size, size, 32, 32);
    paintItem(ink, id);
    return ink.canvas();
  },
  foeCanvas: (id: string): HTMLCanvasElement => foePicture(id, 'stand').canvas,
  mapCanvas: groundOf,
  /** A place, and who stands in it: people on the left, foes on the right, or people in the middle when none are there. */
  placeCanvas(id: string, people: readonly string[] = [], foes: readonly string[] = []): HTMLCanvasElement {
    // The cast checks nothing at run time, so the caller must pass one of the BattleGround names.
    const canvas = battleGround(id as BattleGround).canvas();
    const pen = canvas.getContext('2d')!;
    // Sets a figure so that its own point x, y lands on the given spot of the floor. The shadow
    // goes first, since the figure has to cover it.
    const stand = ({ canvas: figure, x, y }: Placed, at: number, floor: number) => {
      pen.fillStyle = 'rgba(10,6,24,0.32)';
      pen.beginPath();
      pen.ellipse(at, floor, 30, 7, 0, 0, 2 * Math.PI);
      pen.fill();
      pen.drawImage(figure, at - x, floor - y);
    };
    const gap = foes.length > 0 ? 80 : 130;
    // With foes about, people start at 90 and stand 80 apart. Without them the row is centred on
    // 320: three people stand at 190, 320 and 450, and a single one at 320.
    const from = foes.length > 0 ? 90 : 320 - (gap * (people.length - 1)) / 2;
    people.forEach((one, index) => void stand(heroPicture(one, 'stand'), from + index * gap, 292 + (index % 2) * 34));
    foes.forEach((one, index) => {
      // The foe must be in ENEMIES, or reading `boss` throws.
      const scale = ENEMIES[one]!.boss ? 1.3 : 1.28;
      // A lone foe stands at 480, several at 380, 458, 536 and so on. Every second one stands 32
      // lower, which makes two rows.
      stand(foePicture(one, 'stand', scale), foes.length > 1 ? 380 + index * 78 : 480, 300 + (index % 2) * 32);
    });
    return canvas;
  },
  /** Somebody as Solvarin has painted them, with two of those who are near. */
  sceneCanvas(id: string, width: number, height: number): HTMLCanvasElement {
    // The order of CHARS decides both the ground and the friends, so inserting or moving a
    // character changes the paintings of others.
    const ids = Object.keys(CHARS);
    const at = ids.indexOf(id);
    const grounds: readonly BattleGround[] = ['coach', 'diner', 'platform', 'palace', 'terminus', 'store', 'control'];
    // The grounds repeat after seven: the character at index 9 gets index 2, 'platform'.
    const ground = battleGround(grounds[at % grounds.length]!);
    const ink = new Ink(width, height);
    for (let y = 0; y < height; y++)
      for (let x = 0; x < width; x++) {
        // Picks the nearest earlier pixel of the ground, four bytes each. With a ground twice as
        // wide as the picture, x = 10 reads column 20. The row is rounded down before it is
        // multiplied by the width; otherwise a fraction of a row would shift the reading sideways.
        const from =
          (Math.floor((y / height) * ground.height) * ground.width + Math.floor((x / width) * ground.width)) * 4;
        ink.px.set(ground.px.subarray(from, from + 4), (y * width + x) * 4);
      }
    // The remainder wraps round the end of the list: with 30 characters, index 28 would get 3 and
    // 15 as friends.
    const friends = [ids[(at + 5) % ids.length]!, ids[(at + 17) % ids.length]!].map((friend) => lookOf(friend));
    // Comes after the ground has been copied, as the painting goes on top of it.
    drawPainting(ink, id, lookOf(id), friends);
    return ink.canvas();
  },
};

/** The game without its window: the sites of the web know it only by this. */
export const Lumeway98 = {
  CHARS,
  TRAIL_P,
  CLASHES,
  ELEMENTS,
  PATHS,
  STATS,
  AIMS,
  TAGS,
  ENEMIES,
  ENCOUNTERS,
  GLENDOR,
  GLENDOR_TIERS,
  BANNERS,
  ITEMS,
  CONES,
  SIGNATURES,
  STANDARD,
  TUNING,
  CONTACT,
  FH,
  TRACES,
  /** Which things a path asks for: those of its own name. */
  TRACE_PATH_LINES: Object.keys(PATHS).map((path) => [path, path] as const),
  TL_ASC_ITEMS,
  MAPS,
  TILES,
  OUTFITS,
  PETS,
  RELICS,
  FUSIONS,
  QUESTS,
  PUZZLES,
  DOCS,
  FOLK,
  DECOR,
  CURIO_ART,
  CONE_PAINTERS,
  MENU_ART,
  TitleScene,
  Game,
  Battle,
  Gfx,
  ascCap,
  ascPhase,
  coneText,
  summary,
  afterBreak: (elem: ElementId): string => effectText(ELEMENTS[elem].after, elem),
  effectWords,
  playOn,
  savedCrew,
  ...simulation,
  Solvarins: { has: (id: string): boolean => Object.hasOwn(SCENES, id), SCENES },
  outfitLook: lookOf,
  // An unknown pet gives undefined instead of reaching the painter, so callers must allow for no
  // canvas.
  petCanvas: (id: string, view: PetView = 'front-sit'): HTMLCanvasElement | undefined =>
    PETS[id] && canvasOf(petPicture(PETS[id], view)),
  petStage: (): HTMLCanvasElement => battleGround('coach').canvas(),
  /** The three tables of stored pictures; together they weigh some megabytes, so they come when they are wanted. */
  pictures: {
    // The import runs only when this is called, and the module is then kept, so later calls don't
    // load the table again. Each of the three gives a promise.
    abilities: async () => (await import('./data/abil-pix.ts')).ABIL_PIX,
    cones: async () => (await import('./data/cone-pix.ts')).CONE_PIX,
    splash: async () => (await import('./data/splash-pix.ts')).SPLASH_PIX,
  },
};

// The cast through `unknown` stops the compiler from comparing the two shapes, so a member renamed
// or removed above must be changed in LumewayEngine by hand.
window.Lumeway98 = Lumeway98 as unknown as LumewayEngine;
