import type { Article } from './article.ts';
import { desk } from './articles/desk.ts';
import { games } from './articles/games.ts';
import { life } from './articles/life.ts';
import { net } from './articles/net.ts';
import { newGames } from './articles/new-games.ts';
import { online } from './articles/online.ts';
import { parts } from './articles/parts.ts';
import { pastimes } from './articles/pastimes.ts';
import { programs } from './articles/programs.ts';
import { system } from './articles/system.ts';
import { things } from './articles/things.ts';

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
  ...newGames,
  ...things,
})) {
  for (const each of [id, ...(article.aliases ?? [])]) articleTable[each] = article;
}
