/*
 * Turns the maps of the game engine into figures and letter drawings for the atlas. The tables and
 * functions keep no state: mapStats counts what stands on a map, while asciiGrid lays entities
 * over the tiles and asks spawnPoint where to put the reader.
 */
import type { LumewayEngine, LumewayMap } from '#shell/neighbours/lumeway98.ts';

/** How the atlas writes what stands on a map. */
export const symbols: Readonly<Record<string, string>> = {
  chest: '$',
  doc: '?',
  npc: '@',
  anchor: '%',
  exit: '>',
  foe: '!',
  switch: '*',
  spot: ':',
  destr: '.',
  spawn: '&',
};
export const legend: Readonly<Record<string, string>> = {
  '&': 'вы здесь',
  '@': 'с кем поговорить',
  '!': 'с кем подраться',
  '?': 'что почитать',
  $: 'что открыть',
  '%': 'самовар',
  '*': 'что покрутить',
  '>': 'дверь',
  o: 'мебель',
};

export interface MapStats {
  counts: Record<'chest' | 'doc' | 'npc' | 'anchor' | 'exit' | 'foe', number>;
  dashkins: number;
  docs: string[];
}

/** What there is on a map, and how many of its fights are with Dashkins. */
export function mapStats({ MAPS, ENCOUNTERS, ENEMIES }: LumewayEngine, id: string): MapStats | undefined {
  const map = Object.hasOwn(MAPS, id) ? MAPS[id] : undefined;
  if (!map) return undefined;
  const of = (type: string) => map.entities.filter((entity) => entity.type === type);
  const isDashkin = (encounter: string) => {
    const { waves, enemies = [] } = ENCOUNTERS[encounter] ?? {};
    // If an encounter has waves, they are flattened and used instead of its plain list of enemies.
    const foes = ((waves as unknown[][] | undefined) ?? [enemies]).flat();
    // The enemy's key is the part before the colon. One match is enough, so a fight counts once
    // however many Dashkins it has.
    return foes.some((foe) => ENEMIES[String(foe).split(':')[0]!]?.g.includes('dashkin'));
  };
  const docs = of('doc').map((entity) => entity.id);
  return {
    counts: {
      chest: of('chest').length,
      doc: docs.length,
      npc: of('npc').length,
      anchor: of('anchor').length,
      exit: of('exit').length,
      foe: of('foe').length,
    },
    dashkins: of('foe').filter((entity) => isDashkin(entity.id)).length,
    docs,
  };
}

/** Where one begins: the first cell with the first mark of that kind, else with an `a`. */
export function spawnPoint({ rows, marks }: Pick<LumewayMap, 'rows' | 'marks'>): [x: number, y: number] | undefined {
  const signs = Object.keys(marks).filter((sign) => marks[sign]!.type === 'spawn');
  // A sign is sought through all rows before the next is tried, and the plain letter comes last.
  // Rows '##' and '#a' without spawn marks give [1, 1].
  for (const sign of [...signs, 'a'])
    for (const [y, row] of rows.entries()) {
      const x = row.indexOf(sign);
      if (x >= 0) return [x, y];
    }
  return undefined;
}

/** The map in letters. */
export function asciiGrid({ TILES }: Pick<LumewayEngine, 'TILES'>, map: LumewayMap): string[] {
  // Signs that are not tiles, such as marks, become floor.
  const grid = map.rows.map((row) => [...row].map((sign) => (Object.hasOwn(TILES, sign) ? sign : map.floor || '.')));
  for (const { type, x, y } of map.entities) grid[y]![x] = Object.hasOwn(symbols, type) ? symbols[type]! : 'o';
  const spawn = spawnPoint(map);
  // Written last, so the start stays visible even where an entity shares its cell.
  if (spawn) grid[spawn[1]]![spawn[0]] = '&';
  return grid.map((row) => row.join(''));
}
