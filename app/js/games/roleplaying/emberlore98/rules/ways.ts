import { AREAS, WORLD } from '../story/index.ts';
import { Builder } from './builder.ts';

const known = new Map<string, string[]>();

/** Where one comes to from an area; `map` leads to every place of the land. */
export function waysFrom(id: string): string[] {
  if (id === 'map') return Object.values(WORLD).map(({ area }) => area);
  let ways = known.get(id);
  if (!ways) {
    const { size, build, seed = 1 } = AREAS[id]!;
    const builder = new Builder(...size, { seed });
    build(builder);
    ways = builder.objects.flatMap(({ t, to }) => (t === 'exit' && to ? [to] : []));
    known.set(id, ways);
  }
  return ways;
}

const steps = new Map<string, string | undefined>();

/** The next area on the way from one to another. */
export function nextArea(from: string, to: string): string | undefined {
  const key = `${from} ${to}`;
  if (!steps.has(key)) steps.set(key, firstStep(from, to));
  return steps.get(key);
}
function firstStep(from: string, to: string): string | undefined {
  const first = new Map(waysFrom(from).map((id) => [id, id]));
  for (const [id, start] of first) {
    if (id === to) return start;
    for (const next of waysFrom(id)) if (!first.has(next) && next !== from) first.set(next, start);
  }
  return undefined;
}
