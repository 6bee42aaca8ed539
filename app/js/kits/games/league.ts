export interface LeagueOptions<Side> {
  /** The seeds of the meetings of each pair. */
  seeds: number;
  /** Who has won: the first (1), the second (−1), or nobody. */
  meet(one: Side, other: Side, seed: number): number;
  /** Whether each pair meets a second time in turned order, where beginning first is worth something. */
  isTurned?: boolean;
  /** Only each so many-th pair, from `part` on: for several workers, whose tables are then added up. */
  part?: number;
  of?: number;
}

export interface Standing {
  name: string;
  games: number;
  /** A draw counts as half. */
  won: number;
  /** The share won against each opponent. */
  against: Record<string, number>;
}

/** Lets crews, peoples, heroes or cars meet over many seeds: does everyone have a place in the game? */
export function playLeague<Side>(sides: Readonly<Record<string, Side>>, options: LeagueOptions<Side>): Standing[] {
  const { seeds, meet, isTurned = true, part = 0, of = 1 } = options;
  const names = Object.keys(sides);
  const table = names.map((name): Standing => ({ name, games: 0, won: 0, against: {} }));
  let pair = 0;
  names.forEach((name, first) => {
    names.slice(first + 1).forEach((rival, index) => {
      if (pair++ % of !== part) return;
      const [one, other] = [sides[name]!, sides[rival]!];
      let won = 0;
      let games = 0;
      for (let seed = 1; seed <= seeds; seed++) {
        won += (meet(one, other, seed) + 1) / 2;
        games++;
        if (!isTurned) continue;
        won += (1 - meet(other, one, seed)) / 2;
        games++;
      }
      note(table[first]!, rival, won, games);
      note(table[first + 1 + index]!, name, games - won, games);
    });
  });
  return sorted(table);
}

function note(standing: Standing, rival: string, won: number, games: number): void {
  standing.won += won;
  standing.games += games;
  standing.against[rival] = won / games;
}

const share = ({ won, games }: Standing) => (games ? won / games : 0);
const sorted = (table: readonly Standing[]) => [...table].sort((a, b) => share(b) - share(a));

/** One table out of those of several workers. */
export function addTables(tables: readonly (readonly Standing[])[]): Standing[] {
  const sum = new Map<string, Standing>();
  for (const { name, games, won, against } of tables.flat()) {
    const standing = sum.get(name) ?? { name, games: 0, won: 0, against: {} };
    sum.set(name, {
      name,
      games: standing.games + games,
      won: standing.won + won,
      against: { ...standing.against, ...against },
    });
  }
  return sorted([...sum.values()]);
}

/** Those who are never worth a place: somebody else does at least as well against everyone. */
export function neverWorth(table: readonly Standing[]): string[] {
  const isBetter = (one: Standing, other: Standing) =>
    table.every(({ name }) => {
      const [own, their] = [one.against[name] ?? 0.5, other.against[name] ?? 0.5];
      return own >= their;
    }) && share(one) > share(other);
  return table.filter((other) => table.some((one) => one !== other && isBetter(one, other))).map(({ name }) => name);
}

/** The table as lines of text. */
export function printLeague(table: readonly Standing[]): string {
  const width = Math.max(...table.map(({ name }) => name.length));
  const percent = (value: number) => `${Math.round(value * 100)}%`.padStart(5);
  const lines = table.map((standing) => {
    const rivals = table.map(({ name }) => (name === standing.name ? '    –' : percent(standing.against[name] ?? 0)));
    return `${standing.name.padEnd(width)} ${percent(share(standing))} |${rivals.join('')}`;
  });
  const spare = neverWorth(table);
  return [...lines, ...(spare.length ? [`never worth a place: ${spare.join(', ')}`] : [])].join('\n');
}
