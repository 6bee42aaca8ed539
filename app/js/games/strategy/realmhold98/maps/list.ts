import * as MapFile from '../rules/map-file.ts';
import type { FactionId, MapDocument, MapObject, PlayDefinition, WorldMap } from '../rules/types.ts';
import { chasha } from './chasha.ts';
import { TITLES } from './titles.ts';

/** What the list of scenarios shows. */
export interface Scenario {
  id: string;
  name: string;
  about: string;
  /** The side of the map, and how many may play. */
  w: number;
  players: number;
  /** Painted by code instead of read from a file. */
  make?: () => { M: WorldMap; starts: { town: MapObject }[] };
  /** Everybody who is not a computer is a person. */
  hotseat?: boolean;
  doc?: MapDocument;
}

export interface SlotPlan {
  human: boolean;
  faction: FactionId;
  hid?: string | null;
  team?: number | null;
}

/** All scenarios; the first one is for beginners. */
export const LIST: readonly Scenario[] = [
  ...TITLES.map((title): Scenario => ({ ...title })),
  {
    id: 'chasha',
    name: 'Чаша',
    w: 72,
    players: 4,
    about: 'Озеро посередине видят все. Переплыть его додумались тоже все.',
    make: chasha,
  },
];

/** Finds files of scenarios that have not been read yet. */
const readFile = async (id: string): Promise<MapDocument> => {
  const answer = await fetch(new URL(`content/realmhold98/maps/${id}.r98m`, document.baseURI));
  if (!answer.ok) throw new Error(`no map ${id}`);
  return MapFile.read(await answer.text());
};
const reading = new Map<string, Promise<MapDocument>>();
/** The document of a map that lies in a file; each is read once. */
export function fileOf(id: string): Promise<MapDocument> {
  let found = reading.get(id);
  if (!found) {
    reading.set(id, (found = readFile(id)));
    found.catch(() => reading.delete(id));
  }
  return found;
}

/** Reads the files of all scenarios into their records; whoever cannot be read stays without a document. */
export async function loadFiles(): Promise<void> {
  await Promise.all(
    LIST.filter(({ make, doc }) => !make && !doc).map(async (record) => {
      try {
        record.doc = await fileOf(record.id);
      } catch {
        // It is shown as one that cannot be played.
      }
    }),
  );
}

export function docOf(record: Scenario): MapDocument | null {
  if (!record.doc && record.make) record.doc = MapFile.fromMade(record, record.make());
  return record.doc ?? null;
}

export interface PlayOptions {
  seed: number;
  /** One for each seat; nothing for a closed one. */
  slots: readonly (SlotPlan | null)[];
  difficulty: string;
}

/** Alliances have smaller numbers; whoever is in none has one of his own. */
const alone = 10;

/** A game from a document. Closed seats vanish from it, and their towns belong to nobody. */
export function play(source: MapDocument, { seed, slots, difficulty }: PlayOptions): PlayDefinition {
  const doc = structuredClone(source);
  const open = doc.players.flatMap((_, at) => (slots[at] ? [at] : []));
  const seatOf = (owner: number) => open.indexOf(owner);
  for (const object of doc.map.objs) if (object.owner >= 0) object.owner = seatOf(object.owner);
  doc.heroes = doc.heroes
    .filter(({ owner }) => seatOf(owner) >= 0)
    .map((hero) => ({ ...hero, owner: seatOf(hero.owner) }));
  doc.events = doc.events
    .filter(({ who }) => typeof who !== 'number' || seatOf(who) >= 0)
    .map((event) => (typeof event.who === 'number' ? { ...event, who: seatOf(event.who) } : event));
  doc.players = open.map((at, seat) => ({ ...doc.players[at]!, team: slots[at]!.team ?? alone + seat }));
  open.forEach((at, owner) => {
    const { hid } = slots[at]!;
    const town = doc.map.objs.find(({ id }) => id === doc.players[owner]!.town);
    if (hid && town && !doc.heroes.some((hero) => hero.owner === owner))
      doc.heroes.push({ owner, hid, c: town.c + 2, r: town.r + 2, l: town.l });
  });
  return {
    doc,
    seed,
    difficulty,
    slots: open.map((at) => ({ human: slots[at]!.human, faction: slots[at]!.faction, color: at })),
  };
}
