import type { Wait as KitWait } from '#kits/games/scenes.ts';
import type { Recipe } from '#kits/games/sound-card.ts';
import type { Score } from '#lib/music/score.ts';
import type { Art } from './art.ts';
import type { Cursor } from './cast/cursors.ts';
import type { Buf } from './paint/buffer.ts';
import type { Font } from './paint/font.ts';
import type { Pen } from './paint/pen.ts';
import type { Theme } from './sound/score.ts';
import type { Game } from './stage/game.ts';
import type { Renderer } from './stage/renderer.ts';

export type Dir = 'n' | 's' | 'e' | 'w';
export type Verb = 'walk' | 'look' | 'use' | 'talk';
export type Point = readonly [x: number, y: number];
/** x0, y0, x1, y1 … */
export type Polygon = readonly number[];
export type Rect = readonly [x: number, y: number, w: number, h: number];

export type Wait = KitWait<Game>;
/** What a generator function makes: it yields waits, and nothing for "the next step". */
export type Script = Generator<Wait | undefined, void, number>;

export interface Spot {
  x: number;
  y: number;
  dir?: Dir;
}

/** A way out; the player comes in at this spot. */
export interface Exit extends Spot {
  room: string;
}

/**
 * What happens: a text, which the player says, or `plimb: …` somebody else; a list, of which the n-th use gives the n-th and then always the last; a
 * way out; or a function, which does something, is a script, or answers with one of the others.
 */
export type Handler = string | readonly Handler[] | Exit | ((this: Game, game: Game) => unknown) | null;

/** Something that can be looked at, used, talked to, or get an item. */
export interface Hot {
  name?: string | ((game: Game) => string);
  /** Where the player goes first; left out, he stays (with an actor: stands beside it). */
  walk?: Point | ((game: Game) => Point | undefined) | undefined;
  /** How far beside an actor he stands; 26 when left out. */
  dist?: number;
  face?: Dir;
  /** For actors: a click this near to the foot point counts where the picture is transparent, too. */
  pad?: number;
  /** Wins over actors before it. */
  over?: boolean;
  when?(game: Game): unknown;
  look?: Handler;
  use?: Handler;
  talk?: Handler;
  talkTo?: Handler;
  exit?: Handler;
  /** By item id; `'*'` is for all others. */
  items?: Readonly<Record<string, Handler>>;
}

/** Part of a room. Smaller ones win over larger ones. */
export interface Hotspot extends Hot {
  id: string;
  poly?: Polygon;
  rect?: Rect;
  /** It lies on the picture, not in the room: the camera does not move it. */
  fixed?: boolean;
}

/** Something a room draws among its actors: what has the larger `y` stands before it. */
export interface Drawable {
  y: number;
  draw(frame: Buf, camX: number): void;
}

/** A picture of frame coordinates that is painted once for each `key`. */
export interface Layer {
  id: string;
  x?: number;
  y?: number;
  /** Given, it stands among the actors at this depth; else it lies on the background. */
  depth?: number;
  key?(game: Game): unknown;
  when?(game: Game): unknown;
  /** Where its painter is, when that is another room's. */
  src?: string;
  art?: string;
  /** Its painter, when it is not among the case's `LAYERS`. */
  paint?(game: Game): Buf;
}

export interface Room {
  /** Stands in the list of saved games. */
  name: string;
  /** 320 or more. */
  w?: number;
  /** Where one can walk, and what stands in the way there. */
  floor?: readonly Polygon[];
  blocks?: readonly Polygon[];
  /** The size of actors at two rows: y, scale, y, scale. */
  depth?: readonly [top: number, small: number, bottom: number, large: number];
  hot: readonly Hotspot[];
  /** What can be done with actors here; the case's `ACTORS` hold what can be done everywhere. */
  actors?: Readonly<Record<string, Hot>>;
  paint?(buf: Buf, game: Game): void;
  /** Changes when the background must be painted anew. */
  bgKey?(game: Game): unknown;
  layers?: readonly Layer[];
  sprites?(game: Game): readonly Drawable[];
  drawBack?(frame: Buf, game: Game, camX: number): void;
  drawFront?(frame: Buf, game: Game, camX: number, renderer: Renderer): void;
  music?: string | ((game: Game) => string);
  /** Nobody saves here: one is on the way, and would come back into nothing. */
  noSave?: boolean;
  /** What the player says here to whatever comes to nothing, in place of the case's usual lines. */
  vain?: readonly string[];
  /** Places actors whenever the room is entered or restored. */
  setup?(game: Game): void;
  /** A script for after the fade. */
  enter?(game: Game, from: string): unknown;
  update?(game: Game, seconds: number): void;
  /** A script that lives as long as one is here. */
  ambient?(game: Game): unknown;
  onLoad?(game: Game): void;
}

export interface DialogOption {
  id: string;
  text?: string;
  icon?: string;
  /** What is really said, when that is not the text. */
  line?: string;
  speaker?: string;
  /** False: nothing is said. */
  say?: boolean;
  once?: boolean;
  /** Ends the conversation. */
  end?: boolean;
  when?(game: Game, dialog: Dialog): unknown;
  run?: Handler;
}

export interface Conversation {
  start?: Handler;
  options: readonly DialogOption[] | ((game: Game, dialog: Dialog) => readonly DialogOption[]);
  end?: Handler;
}

export interface Dialog {
  id: string;
  stage: unknown;
  data: Record<string, unknown>;
}

export interface Item {
  name: string;
  /** Its own id when left out. */
  icon?: string;
  look?: Handler;
  use?: Handler;
  talk?: Handler;
  /** By the id of another item, of a hotspot or an actor; `'*'` is for all others. */
  on?: Readonly<Record<string, Handler>>;
}

/** How a figure stands while it is painted. */
export interface Pose {
  dir?: Dir | undefined;
  /** The phase of a walk, 0 to 1; below 0 it stands. */
  walk?: number | undefined;
  talk?: boolean | undefined;
  act?: string | undefined;
  blink?: boolean | undefined;
  hypno?: boolean | undefined;
  helmet?: boolean | undefined;
  /** A variant's word. */
  v?: string | undefined;
  upside?: boolean | undefined;
  frame?: number | undefined;
  /** Counts the pictures of what moves by itself. */
  anim?: number | undefined;
  /** Seconds of that movement: `anim` divided by its pictures a second. */
  t?: number | undefined;
}

export interface Costume {
  /** Paints round the foot point (0, 0), at the scale of the pen. */
  draw(pen: Pen, pose: Pose, art: Art): void;
  /** The figure's height: what it says stands above. 60 when left out. */
  h?: number;
  /** Half the breadth of its shadow on the floor: 11 when left out, 0 for what hangs or flies. */
  shadow?: number;
  /**
   * What moves by itself, by act (`''` while it has none, `'*'` always, `'hypno'` while bewitched): how many pictures,
   * and how many a second.
   */
  moves?: Readonly<Record<string, readonly [pictures: number, aSecond: number]>>;
}

/** Paints an item of the pocket or a sign of a conversation, 24 by 20. */
export type Icon = (pen: Pen, art: Art) => void;

/** What fills the screen in place of the room. */
export interface Closeup {
  kind: string;
  t0: number;
  /** The middle and the lowest row of what is said before it, when the upper third is taken. */
  words?: { x: number; y: number };
  [field: string]: unknown;
}
export type CloseupPainter = (frame: Buf, game: Game, closeup: Closeup, renderer: Renderer) => void;

/** A game within the game: a chase, an arcade. It has the screen and the input until it leaves. */
export interface ModeObject {
  render(frame: Buf, game: Game, renderer: Renderer): void;
  update?(seconds: number): void;
  click?(x: number, y: number, button: number): void;
  pointer?(x: number, y: number): void;
  /** A key's name, such as "ArrowLeft" or "ф"; true when it did something. */
  key?(name: string): boolean;
  keyUp?(name: string): void;
  /** It ends by itself after a moment. */
  readonly passes?: boolean;
  /** For tests: plays the next bit well. */
  autoplay?(): void;
}

export interface Title {
  draw(frame: Buf, time: number, hovered: number, enabled: readonly boolean[], art: Art): void;
  /** The entry under a point, or a negative number: new game, continue, load, options, exit. */
  hit(x: number, y: number): number;
  /** Where the keys lead the pointer for an entry. */
  spot(entry: number): readonly [x: number, y: number];
}

/** The picture of a game on this engine. */
export interface Look {
  w: number;
  h: number;
  /** 256 colours of three bytes. */
  pal: Uint8Array;
  font: Font;
  /** The width at which speech is broken. */
  wrap: number;
  /** How much larger than in the series pockets, verbs and signs are. */
  zoom: 1 | 2;
  /** A pointer of the case's own; nothing where the sign of the verb will do. */
  pointer?(game: Game): Cursor | undefined;
}

/** What a case hands to the engine. Its costumes, icons, closeups and colours lie over those of the series. */
export interface Case {
  /** What differs from the series' own 320 by 200. */
  LOOK?: Partial<Look>;
  ROOMS: Readonly<Record<string, Room>>;
  TALK: Readonly<Record<string, Conversation>>;
  ITEMS: Readonly<Record<string, Item>>;
  /** What can be done with an actor in any room. */
  ACTORS?: Readonly<Record<string, Hot>>;
  GENERIC: {
    hypno?: readonly string[];
    useItem?: readonly string[];
    items?: Readonly<Record<string, readonly string[]>>;
    look?: readonly string[];
    use?: readonly string[];
    talk?: readonly string[];
    /** What the partner remarks when one thing is tried for the third time in vain. */
    third?: readonly string[];
    /** For whoever has only walked about: how to look, use and talk. */
    lesson?: readonly string[];
  };
  /** What the pockets are called. */
  BOX?: string;
  /** Room id, layer id. */
  LAYERS?: Readonly<Record<string, Readonly<Record<string, (game: Game) => Buf>>>>;
  TITLE: Title;
  SAVE_KEY: string;
  CREDITS: readonly (readonly [text: string, size: 1 | 2 | 3])[];
  CREDITS_MUSIC: string;
  COSTUMES?: Readonly<Record<string, Costume>>;
  ICONS?: Readonly<Record<string, Icon>>;
  CLOSEUPS?: Readonly<Record<string, CloseupPainter>>;
  COLORS?: Readonly<Record<string, number>>;
  /** Music and sounds of its own, by the names that scripts call. */
  THEMES?: Readonly<Record<string, Theme>>;
  SOUNDS?: Readonly<Record<string, Recipe>>;
  /** Songs with words, by the ids of their themes; see `rehearse`. */
  SONGS?: Readonly<Record<string, () => Score>>;
  /** Creates the actors, fills the pockets, enters the first room. Runs before a saved game is loaded, too. */
  newGame(game: Game): void;
  /** After the `setup` of every room: what follows from the story. */
  dress?(game: Game): void;
  /** Somebody who cannot be heard now, and what the player says, one after the other, in place of any talk with him. */
  away?(game: Game): { who: string; said: readonly string[] } | null;
}
