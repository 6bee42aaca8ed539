import { gameOf, type Told } from '#kits/games/desktop/told.ts';
import type { Article } from './article.ts';
import { desk } from './articles/desk.ts';
import { games } from './articles/games.ts';
import { life } from './articles/life.ts';
import { net } from './articles/net.ts';
import { online } from './articles/online.ts';
import { parts } from './articles/parts.ts';
import { pastimes } from './articles/pastimes.ts';
import { programs } from './articles/programs.ts';
import { system } from './articles/system.ts';
import { things } from './articles/things.ts';

/** Every game brings its own article. */
const told = import.meta.glob<Told>('../../games/*/*/told.ts', { eager: true, import: 'told' });

function articleOf(path: string, { article }: Told): [id: string, article: Article][] {
  if (!article) return [];
  const game = gameOf(path);
  const { id = game, caption, ...rest } = article;
  return [[id, { category: 'games', ...(caption && { figure: [game, ...caption] }), ...rest }]];
}

/** The articles by every id under which each is found. It inherits nothing, so no id is found by accident. */
export const articleTable: Record<string, Article> = Object.create(null);

for (const [id, article] of Object.entries({
  ...system,
  ...net,
  ...games,
  ...life,
  ...parts,
  ...desk,
  ...programs,
  ...online,
  ...pastimes,
  ...things,
  ...Object.fromEntries(Object.entries(told).flatMap(([path, each]) => articleOf(path, each))),
})) {
  for (const each of [id, ...(article.aliases ?? [])]) articleTable[each] = article;
}
