import chapterData from '../../../../../content/skysong98/chapters.json';
import personData from '../../../../../content/skysong98/characters.json';
import foeData from '../../../../../content/skysong98/enemies.json';
import itemData from '../../../../../content/skysong98/items.json';
import languageData from '../../../../../content/skysong98/languages.json';
import mapData from '../../../../../content/skysong98/maps.json';
import motifData from '../../../../../content/skysong98/motifs.json';
import questData from '../../../../../content/skysong98/quests.json';
import sceneData from '../../../../../content/skysong98/scenes.json';
import talkData from '../../../../../content/skysong98/talks.json';

export type MoodName = 'joy' | 'sad' | 'laugh' | 'calm' | 'brave';
export type Rhyme = 'a' | 'b' | 'c' | 'd' | 'e';

/** A line that somebody gave away: it is never used up. */
export interface Motif {
  /** With its accents. */
  text: string;
  rhyme: Rhyme;
  mood: MoodName;
  from: string;
}
export interface OwnLine {
  text: string;
  rhyme: Rhyme;
}
export interface Hole {
  hole: true;
  /** `*` leaves it to the singer. */
  rhyme: Rhyme | '*';
  /** Any of these does. */
  moods: readonly MoodName[];
  /** What he says that he wants, where that is not true. */
  says?: MoodName;
}
export type Twist = keyof typeof languageData.twists;

/** A melody with holes. */
export interface Foe {
  name: string;
  chapter: number;
  style: string;
  bpm: number;
  twist: Twist;
  shape: string;
  lines: readonly (OwnLine | Hole)[];
  intro: string;
  /** What he tells whoever listens: three times, the third time otherwise. */
  told: readonly string[];
  shout: string;
  thanks: readonly string[];
  gift?: string;
  item?: string;
  /** Where nothing sounds. */
  mute?: boolean;
  /** What happens once he has been heard out. */
  act?: readonly string[];
}

export interface PageData {
  who: string;
  says: string;
  mood?: string;
  answers?: readonly { text: string; to: string; when?: string }[];
  next?: string;
  act?: readonly string[];
}
export interface Thing {
  id: string;
  kind: 'person' | 'foe' | 'guest' | 'look' | 'exit' | 'wall' | 'prop';
  x: number;
  /** 0 at the back, 1 at the front. */
  y: number;
  who?: string;
  prop?: string;
  flip?: boolean;
  when?: string;
  label?: string;
  talk?: readonly { when: string; id: string }[];
  /** Whom one talks to behind it. */
  foe?: string;
  blocks?: boolean;
  to?: string;
  at?: number;
}
export type PropData = readonly [
  kind: string,
  x: number,
  y: number,
  scale: number,
  options?: Record<string, string | number>,
];
export interface MapData {
  title: string;
  width: number;
  sky: readonly [string, string];
  ground: readonly [string, string];
  far: 'hills' | 'forest' | 'town' | 'lake' | 'fields' | 'night' | 'wall' | 'moving';
  farColour: string;
  sun?: readonly [number, number];
  moon?: readonly [number, number];
  indoors?: boolean;
  /** From here on one is indoors. */
  inside?: number;
  /** Nothing sounds here as long as this is so. */
  mute?: string;
  /** Colours come back once this is so. */
  bright?: string;
  tune: string;
  props: readonly PropData[];
  front: readonly PropData[];
  things: readonly Thing[];
}
export interface Shot {
  map: string;
  x: number;
  says: string;
  actors: readonly { who: string; x: number; pose: string; mood: string }[];
  crack?: boolean;
  /** Shown only if it came to that. */
  when?: string;
}
export interface Chapter {
  id: string;
  number: number;
  title: string;
  about: string;
  map: string;
  x: number;
  open: string;
  /** What somebody has who begins here. */
  motifs: readonly string[];
  done: readonly string[];
  flags: readonly string[];
  items?: readonly string[];
  /** What is to be done at its beginning. */
  quests: Readonly<Record<string, number>>;
}
export interface Person {
  name: string;
  kind?: string;
  pitch: number;
  voice?: { size?: number; shift?: number; breath?: number; shake?: number };
}

export const motifs = motifData as unknown as Readonly<Record<string, Motif>>;
export const foes = foeData as unknown as Readonly<Record<string, Foe>>;
export const talks = talkData as unknown as Readonly<Record<string, Readonly<Record<string, PageData>>>>;
export const maps = mapData as unknown as Readonly<Record<string, MapData>>;
export const scenes = sceneData as unknown as Readonly<Record<string, readonly Shot[]>>;
export const chapters = chapterData as unknown as readonly Chapter[];
export const people = personData as unknown as Readonly<Record<string, Person>>;
export const items = itemData as Readonly<Record<string, string>>;
export const quests = questData as Readonly<Record<string, { title: string; steps: readonly string[] }>>;
export const words = languageData;

export const isHole = (line: OwnLine | Hole): line is Hole => 'hole' in line;
/** As it is read. */
export const plain = (text: string) => text.replaceAll('\u0301', '');
