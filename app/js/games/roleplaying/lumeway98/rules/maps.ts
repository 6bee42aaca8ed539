import { DECOR_WIDTHS } from '../data/decor-widths.ts';
import { TILES } from '../data/tiles.ts';
import { worldText } from '../data/world.ts';

export type MarkType =
  'spawn' | 'npc' | 'exit' | 'chest' | 'doc' | 'anchor' | 'foe' | 'decor' | 'destr' | 'switch' | 'spot';

/** What a sign of a map stands for. */
export interface Mark {
  type: MarkType;
  /** The person, encounter, document, piece of furniture, puzzle or map. */
  id: string;
  args: readonly string[];
  /** Only while these conditions hold. */
  when: readonly string[];
}

export interface Entity extends Mark {
  mark: string;
  x: number;
  y: number;
  /** Tiles that it takes, from left to right. */
  w: number;
  /** Of several with the same sign, the how-manieth. */
  at: number;
}

export interface GameMap {
  id: string;
  name: string;
  /** Under which place of the line it is listed. */
  place: string;
  floor: string;
  rows: readonly string[];
  marks: Readonly<Record<string, Mark>>;
  entities: readonly Entity[];
  /** Colours of walls and floors. */
  tone: string;
  music: string;
  bg: string;
}

/** `A npc cherry if !gone`: a sign, a type, an id, whatever else, and conditions. */
function readMark(line: string): [string, Mark] {
  const [sign = '', rest = ''] = [line[0], line.slice(2)];
  const [words = '', when = ''] = rest.split(' if ');
  const [type = 'spot', id = '', ...args] = words.trim().split(/\s+/);
  return [
    sign,
    {
      type: type as MarkType,
      id,
      args,
      when: when
        .split(',')
        .map((one) => one.trim())
        .filter(Boolean),
    },
  ];
}

function readMap(text: string): GameMap {
  const [head = '', ...lines] = text.split('\n').filter((line) => line.trim() !== '');
  const [id = '', name = '', place = '', tone = '', music = '', bg = '', floor = '.'] = head
    .split('|')
    .map((word) => word.trim());
  const end = lines.indexOf('--');
  const rows = lines.slice(0, end);
  const marks = Object.fromEntries(lines.slice(end + 1).map(readMark));
  const counts: Record<string, number> = {};
  const entities = rows.flatMap((row, y) =>
    [...row].flatMap((sign, x): Entity[] => {
      const mark = marks[sign];
      if (TILES[sign] || !mark) return [];
      counts[sign] = (counts[sign] ?? -1) + 1;
      return [
        { ...mark, mark: sign, x, y, at: counts[sign]!, w: mark.type === 'decor' ? (DECOR_WIDTHS[mark.id] ?? 1) : 1 },
      ];
    }),
  );
  return { id, name, place, tone, music, bg, floor, rows, marks, entities };
}

export const MAPS: Readonly<Record<string, GameMap>> = Object.fromEntries(
  worldText
    .split(/^=== /m)
    .slice(1)
    .map(readMap)
    .map((map) => [map.id, map]),
);

/** The tile at a place; where a mark stands, the map's floor. */
export function tileAt({ rows, floor }: GameMap, x: number, y: number): string {
  const sign = rows[y]?.[x] ?? ' ';
  return TILES[sign] ? sign : floor;
}

const isFloor = (sign: string | undefined): sign is string =>
  sign !== undefined && TILES[sign] !== undefined && !TILES[sign].solid;

/** What lies under a mark: what lies beside it. */
export function groundAt(map: GameMap, x: number, y: number): string {
  const { rows, floor } = map;
  const sign = rows[y]?.[x] ?? ' ';
  if (TILES[sign]) return sign;
  for (let away = 1; away < 9; away++)
    for (const beside of [rows[y]![x - away], rows[y]![x + away]]) if (isFloor(beside)) return beside;
  return floor;
}

/** Whether something stands on this column of its row. One walks through an arch. */
export const covers = ({ id, x: left, w }: Entity, x: number): boolean =>
  id === 'arch' ? x === left || x === left + w - 1 : x >= left && x < left + w;
