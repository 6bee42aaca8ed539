/*
 * Joins the parts of the story into flat lookup tables for areas, quests, scripts, people and
 * dialogues, and describes the six beginnings of a game. The tables are filled while the module
 * loads: people and talks are parsed from text, then merged, and a name used twice stops the load
 * with an error. A beginning points into the areas by area and spot name, and its setup function
 * is kept in a second table under the same key.
 */
import type { Game } from '../rules/game.ts';
import type { Script } from '../rules/scripts.ts';
import type { Dialog, PersonRecord, Quest } from '../rules/types.ts';
import { aspen } from './aspen.ts';
import { banter } from './banter.ts';
import { branch, branchSetup } from './branch.ts';
import { city } from './city.ts';
import { clan, clanSetup } from './clan.ts';
import { clinic } from './clinic.ts';
import { companions } from './companions.ts';
import { dwarves, nobleDwarfSetup } from './dwarves.ts';
import { errands } from './errands.ts';
import { evening } from './evenings.ts';
import { exam } from './exam.ts';
import { finale } from './finale.ts';
import { firstnight } from './firstnight.ts';
import { firsts } from './firsts.ts';
import { type Area, readDialogs, readPeople, type StoryModule } from './format.ts';
import { hearth } from './hearth.ts';
import { inga } from './inga.ts';
import { karnhold } from './karnhold.ts';
import { kin } from './kin.ts';
import { lift } from './lift.ts';
import { mage, mageSetup } from './mage.ts';
import { matters } from './matters.ts';
import { nightmarket } from './nightmarket.ts';
import { noble, nobleSetup } from './noble.ts';
import { notary } from './notary.ts';
import { roads } from './roads.ts';
import { shouts } from './shouts.ts';
import { slum, slumSetup } from './slum.ts';
import { speech } from './speech.ts';
import { spoons } from './spoons.ts';
import { tower } from './tower.ts';
import { village } from './village.ts';
import { waylaid } from './waylaid.ts';

export { CODEX, ENCOUNTERS, FOLLOWERS, GIVEN_NAMES, WORLD } from './land.ts';

/** A new file of the story is one more of these. */
const modules: readonly StoryModule[] = [
  noble,
  mage,
  dwarves,
  slum,
  karnhold,
  village,
  tower,
  city,
  roads,
  finale,
  branch,
  clan,
  companions,
  evening,
  errands,
  kin,
  speech,
  banter,
  inga,
  waylaid,
  matters,
  firsts,
  firstnight,
  spoons,
  shouts,
  exam,
  lift,
  aspen,
  hearth,
  notary,
  nightmarket,
  clinic,
];

/**
 * Merges the records into one flat namespace. Parts may be undefined, because a story module can
 * leave out any of its fields; the second argument serves the error text alone.
 */
function gather<Thing>(
  parts: readonly (Readonly<Record<string, Thing>> | undefined)[],
  what: string,
): Record<string, Thing> {
  const all: Record<string, Thing> = {};
  for (const part of parts)
    for (const [id, thing] of Object.entries(part ?? {})) {
      // Without this check a later module would silently replace an earlier entry. If two modules
      // both defined the area tower, the load would stop with "two areas are called tower".
      if (all[id]) throw new Error(`two ${what} are called ${id}`);
      all[id] = thing;
    }
  return all;
}

export const AREAS: Readonly<Record<string, Area>> = gather(
  modules.map(({ areas }) => areas),
  'areas',
);
export const QUESTS: Readonly<Record<string, Quest>> = gather(
  modules.map(({ quests }) => quests),
  'quests',
);
export const SCRIPTS: Readonly<Record<string, Script>> = gather(
  modules.map(({ scripts }) => scripts),
  'scripts',
);
/**
 * A module without people passes an empty text, which gives an empty record since readPeople skips
 * blank lines. readPeople rejects a key repeated inside one module, gather one repeated across
 * modules.
 */
export const PEOPLE: Readonly<Record<string, PersonRecord>> = gather(
  modules.map(({ people }) => readPeople(people ?? '')),
  'people',
);
/**
 * Ids are shared by all modules, so a script or an area can start a talk by its bare id, wherever
 * it was written.
 */
export const DIALOGS: Readonly<Record<string, Dialog>> = gather(
  modules.map(({ talks }) => readDialogs(talks ?? '')),
  'talks',
);

export interface Origin {
  name: string;
  desc: string;
  /**
   * The spot has to exist in the named area; the types check neither string.
   */
  start: readonly [area: string, spot: string];
  races: readonly string[];
  classes: readonly string[];
}
/**
 * One array shared by five of the six origins, so changing it changes them all.
 */
const fighters = ['warrior', 'rogue'];
/**
 * The keys are also compared in conditions such as origin=hn and end up in achievement ids such as
 * origin_hn.
 */
export const ORIGINS: Readonly<Record<string, Origin>> = {
  hn: {
    name: 'Стылый Гребень',
    desc: 'Вы из замка, где говорят все сразу. Сегодня к ужину гости, и они молчат.',
    start: ['coldcrest', 'start'],
    races: ['human'],
    classes: fighters,
  },
  mg: {
    name: 'Башня магов',
    desc: 'Ночь испытания. Надо войти в сон, поспорить с духом и вернуться собой, лучше одним.',
    start: ['fade', 'start'],
    races: ['human', 'elf'],
    classes: ['mage'],
  },
  ce: {
    name: 'Ветка, нижний сук',
    desc: 'Город стоит на одном дереве. Вы живёте снизу и ловите, что уронят. Сегодня ваша свадьба.',
    start: ['tanglerow', 'start'],
    races: ['elf'],
    classes: fighters,
  },
  se: {
    name: 'Кочевье рода Сильвар',
    desc: 'Род идёт, пока пахнет весной. В руинах за рекой стоит зеркало, и оно запоминает гостей.',
    start: ['sylvar', 'start'],
    races: ['elf'],
    classes: fighters,
  },
  dn: {
    name: 'Толща, дом Брундаков',
    desc: 'У короля гномов трое детей и один стул. Вы средний ребёнок, на вас и посмотрят.',
    start: ['dunvelk', 'throne'],
    races: ['dwarf'],
    classes: fighters,
  },
  dc: {
    name: 'Толща, Зольный ряд',
    desc: 'Внизу, под горой и под долгами. Вы должны Граску, Граск должен всем, и все сегодня ставят на вас.',
    start: ['ashwarren', 'start'],
    races: ['dwarf'],
    classes: fighters,
  },
};
/**
 * Needs the same keys as ORIGINS. Both are typed by plain string, so the compiler does not report
 * an origin that has no setup here.
 */
export const ORIGIN_SETUP: Readonly<Record<string, (game: Game) => void>> = {
  hn: nobleSetup,
  mg: mageSetup,
  ce: branchSetup,
  se: clanSetup,
  dn: nobleDwarfSetup,
  dc: slumSetup,
};
