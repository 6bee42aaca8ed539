/*
 * Carries a hero, friends and script flags from one mission of a campaign to the next. `setup`
 * turns the stored run into a play definition, `enter` applies that record to the fresh game
 * state, and `finish` writes the results back into the run after a victory. The run is the lasting
 * record between missions; the game state receives a copy of its flags, so play does not touch
 * them until `finish`.
 */
import * as Heroes from './heroes.ts';
import { earn } from './realm.ts';
import { reveal } from './sight.ts';
import type {
  Bonus,
  CarriedHero,
  GameEvent,
  GameState,
  Hero,
  MapDocument,
  MissionRecord,
  PlayDefinition,
} from './types.ts';
import { welcome } from './welcome.ts';

// A campaign is a run of missions with one hero, who takes along what he has learnt.

export interface Mission {
  name: string;
  doc: MapDocument;
  bonuses: readonly Bonus[];
  levelCap: number;
}
export interface CampaignEntry {
  id: string;
  name: string;
  /** Key of its hero in the roster. */
  hero: string;
  /** Friends who may come along, by their keys. */
  ring: readonly string[];
  missions: readonly Mission[];
}
export interface Run {
  difficulty: string;
  flags: Record<string, number>;
  hero: CarriedHero | null;
  allies: Record<string, CarriedHero>;
  /**
   * Indices into the campaign's missions, not ids.
   */
  done: number[];
  finished: boolean;
}

export const newRun = (difficulty = 'normal'): Run => ({
  difficulty,
  flags: {},
  hero: null,
  allies: {},
  done: [],
  finished: false,
});
/** The first mission that is not done. */
export const currentOf = ({ missions }: CampaignEntry, { done }: Run): number =>
  Math.max(
    0,
    missions.findIndex((_, index) => !done.includes(index)),
  );

/** How a mission begins: the first seat is the player's. */
export function setup(
  campaign: CampaignEntry,
  run: Run,
  index: number,
  { seed, bonus }: { seed: number; bonus?: number },
): PlayDefinition {
  // The index must name an existing mission. A bonus that is left out or out of range becomes
  // null, and flags and allies are copied so that keys added during play do not reach the run.
  const { doc, bonuses, levelCap } = campaign.missions[index]!;
  return {
    doc,
    seed,
    difficulty: run.difficulty,
    slots: doc.players.map(({ factions }, at) => ({ human: at === 0, faction: factions[0] ?? 'league', color: at })),
    mission: {
      id: campaign.id,
      mission: index,
      hero: campaign.hero,
      carried: run.hero,
      bonus: (bonus === undefined ? null : bonuses[bonus]) ?? null,
      levelCap,
      flags: { ...run.flags },
      allies: { ...run.allies },
      ring: [...campaign.ring],
    },
  };
}

export const { carryInto } = Heroes;
/**
 * Worn things and the bag are merged into one list. The deep clone cuts all ties to the played
 * hero, so later changes there leave the record alone.
 */
const carriedOf = (hero: Hero): CarriedHero => {
  const { level, xp, atk, def, power, wis, skills, perks, talents, spells } = hero;
  const arts = [...Heroes.worn(hero), ...hero.bag];
  return structuredClone({ level, xp, atk, def, power, wis, skills, perks, talents, spells, arts });
};

export function giveBonus(state: GameState, hero: Hero, bonus: Bonus, events: GameEvent[]): void {
  if (bonus.kind === 'art') Heroes.giveArt(hero, bonus.id);
  else if (bonus.kind === 'res') earn(state.players[hero.owner]!.res, bonus.res);
  else welcome(state, hero, bonus, events);
}

/**
 * A hero marked `away` still counts even when not alive; without that, an absent friend would not
 * be carried on.
 */
const heroOf = (state: GameState, hid: string): Hero | undefined =>
  state.heroes.find((hero) => hero.hid === hid && (hero.alive || hero.away));

export function enter(state: GameState, mission: MissionRecord, events: GameEvent[]): void {
  state.campaign = mission;
  state.script.flags = { ...mission.flags };
  const hero = heroOf(state, mission.hero);
  if (!hero) return;
  // What is carried comes before the bonus, so the bonus adds to it. Steps and sight follow last,
  // because they are worked out from the finished hero.
  if (mission.carried) carryInto(hero, mission.carried);
  hero.levelCap = mission.levelCap;
  if (mission.bonus) giveBonus(state, hero, mission.bonus, events);
  hero.steps = Heroes.daySteps(state, hero);
  reveal(state, hero.owner, hero.l, hero.c, hero.r, Heroes.sight(hero));
}

/** After a victory: what is carried on. `picks` names the things that come along; all of them when left out. */
export function finish(state: GameState, campaign: CampaignEntry, run: Run, picks?: readonly string[]): number | null {
  const mission = state.campaign;
  if (!mission) return null;
  // A mission played again is not entered twice, which the comparison of lengths further down
  // relies on.
  if (!run.done.includes(mission.mission)) run.done.push(mission.mission);
  const hero = heroOf(state, campaign.hero);
  if (hero) {
    const carried = carriedOf(hero);
    // An empty list of picks leaves everything behind; only a missing one takes all. If the hero
    // is not found, the record from before stays.
    run.hero = { ...carried, arts: carried.arts.filter((art) => !picks || picks.includes(art)) };
  }
  // The picks do not apply to friends, who keep all their things.
  for (const hid of campaign.ring) {
    const friend = heroOf(state, hid);
    if (friend) run.allies[hid] = carriedOf(friend);
  }
  run.flags = { ...state.script.flags };
  run.finished = run.done.length === campaign.missions.length;
  // Null marks the end, since `currentOf` would answer 0 for a campaign with nothing left to do.
  return run.finished ? null : currentOf(campaign, run);
}
