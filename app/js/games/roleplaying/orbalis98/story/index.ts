import { readTalks } from '../../kit/talks.ts';
import type { AreaDef, Dialog, Npc, Quest } from '../rules/types.ts';
import { arc } from './arc/index.ts';
import { collected, extended, readReply, type StoryModule } from './format.ts';
import { lift } from './lift/index.ts';
import { market } from './market/index.ts';
import { orbit } from './orbit/index.ts';
import { quay } from './quay/index.ts';

/** A module may be one record or several: each file of a folder adds what it has. */
const modules: readonly StoryModule[] = [...quay, ...lift, ...market, ...arc, ...orbit];

const collect = <Value>(read: (module: StoryModule) => Readonly<Record<string, Value>> | undefined) =>
  collected(modules.map(read));

export const AREAS: Readonly<Record<string, AreaDef>> = collect(({ areas }) => areas);
export const NPCS: Readonly<Record<string, Npc>> = collect(({ people }) => people);
export const QUESTS: Readonly<Record<string, Quest>> = collect(({ quests }) => quests);
export const DIALOGS: Readonly<Record<string, Dialog>> = extended(
  collect(({ talks }) => (talks === undefined ? undefined : readTalks(talks, readReply))),
);
export const SHOPS = collect(({ shops }) => shops);
export const REMARKS = collect(({ remarks }) => remarks);
export const BANTER = modules.flatMap(({ banter }) => banter ?? []);
