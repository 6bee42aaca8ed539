/*
 * Runs conversations: a Talk walks through the pages of one topic, tests their conditions against
 * the game and does the deeds written there. Conditions and deeds are short texts, a name and then
 * its words, and the name picks a function from a table. A condition with an unknown name is read
 * as a flag, while an unknown deed throws. Making a Talk already plays its `start` page; after
 * that `choose` carries it on, and `said`, `options` and `state` hold the result. Flags in the
 * game are the memory between talks: deeds write them and later conditions read them.
 */
import { ACTIONS } from '../story/actions.ts';
import { TALKS } from '../story/talks.ts';
import { item } from '../tables/items.ts';
import { SKILLS, STATS } from '../tables/person.ts';
import type { Actor } from './actor.ts';
import { findActor } from './companions.ts';
import { addRep, standing } from './factions.ts';
import type { Game } from './game.ts';
import { giveXP } from './harm.ts';
import { setStage, subst } from './quests.ts';
import { enrich, greeting } from './small-talk.ts';
import { type Option, type Topic, topicsOf } from './topics.ts';

export type { Option, Topic };
export const DIALOGUES: Record<string, Topic> = enrich(topicsOf(TALKS));

/**
 * Talons are missing here because a check on them counts things carried and is handled apart.
 */
const checkable = new Set([...SKILLS, ...STATS].map(({ id }) => id));

/** What would leave somebody standing in the middle of a talk. */
export function validateDialogues(dialogues: Readonly<Record<string, Topic>> = DIALOGUES): string[] {
  const errors: string[] = [];
  for (const [topic, { nodes }] of Object.entries(dialogues))
    for (const [node, { lines, opts, redirects, instead, greets }] of Object.entries(nodes)) {
      const tell = (text: string) => errors.push(`${topic}:${node}${text}`);
      for (const { to, check } of opts) {
        // END and TRADE are words that `go` understands, not pages.
        if (to !== 'END' && to !== 'TRADE' && !nodes[to]) tell(` -> ${to}`);
        // A failed check must lead to a real page; END is not let through here.
        if (check && !nodes[check.fail]) tell(` fail -> ${check.fail}`);
        if (check && check.k !== 'talons' && !checkable.has(check.k)) tell(` bad check ${check.k}`);
      }
      for (const { to } of [...redirects, ...instead]) if (to !== 'END' && !nodes[to]) tell(` => ${to}`);
      // A page may be wordless if it leads on or greets. The `start` page made by `topicsOf` has
      // no lines and lives by its redirects.
      if (lines.length === 0 && redirects.length === 0 && !greets) tell(' empty');
    }
  return errors;
}

type Asks = Readonly<Record<string, (game: Game, args: readonly string[], speaker: Actor | undefined) => boolean>>;
/**
 * Splits `>=2` into sign and number. A bare number has no sign, finds nothing in the table and
 * falls through to equality: 3 against `>=2` holds, 3 against `2` does not. Text that does not
 * parse is compared as equal to 0.
 */
const compare = (value: number, wanted: string): boolean => {
  const [, sign = '', n = '0'] = /^(>=|<=|<|>|)(-?\d+)$/.exec(wanted) ?? [];
  const other = Number(n);
  return (
    { '>=': value >= other, '<=': value <= other, '<': value < other, '>': value > other }[sign] ?? value === other
  );
};
const asks: Asks = {
  // An errand not yet begun counts as stage 0, so `q mq01` alone asks whether it has begun, and `q
  // mq01 <20` holds before it has.
  q: ({ quests }, [id = '', at = '>=1']) =>
    at === 'done'
      ? !!quests[id]?.done
      : at === 'open'
        ? !!quests[id] && !quests[id].done
        : compare(quests[id]?.stage ?? 0, at),
  has: ({ player }, [id = '', n = '1']) => player.count(id) >= Number(n),
  talons: ({ player }, [n = '1']) => player.count('talon') >= Number(n),
  rep: (game, [id, at = '>=1']) => compare(standing(game, id).v, at),
  comp: ({ flags }, [id]) => flags[`comp_${id}`] === true,
  sex: ({ player }, [sex]) => (player.look?.sex ?? 'm') === sex,
  // Time runs in minutes, 1440 to a day: 1300 is 21:40 and night, while 1260, exactly 21:00, is
  // not yet.
  night: ({ time }) => time % 1440 < 6 * 60 || time % 1440 > 21 * 60,
  skill: ({ player }, [id = '', n = '0']) => player.sheet.skill(id) >= Number(n),
  stat: ({ player }, [id = '', n = '0']) => player.sheet.stat(id) >= Number(n),
  dead: ({ flags }, [id]) => !!flags[`dead_${id}`],
  alive: ({ flags }, [id]) => !flags[`dead_${id}`],
  hurt: ({ player }) =>
    player.hp < player.hpMax * 0.75 || Object.keys(player.crippled).length > 0 || player.rads >= 150,
  poor: ({ player }) => player.count('talon') < 30,
  karma: ({ karma }, [at = '>=0']) => compare(karma, at),
  count: ({ flags }, [id = '', at = '>=1']) => compare(Number(flags[id] ?? 0), at),
  kills: ({ flags }, [key, n = '1']) => Number(flags[`kills_${key}`] ?? 0) >= Number(n),
  /** Who runs away has gone, too. */
  raidgone: ({ ext }) =>
    !ext.actors.some((one) => one.spawnKey === 'raid' && !one.dead && !one.hidden && one.ai?.state !== 'flee'),
  plan: ({ flags }, [plan]) => flags.ending === plan,
  news: ({ news }, [id = '']) => news.includes(id),
  rain: ({ wx }) => (wx?.rain ?? 0) > 0.3,
  armed: ({ player }) => !player.holstered && !!player.equip.weapon,
  famous: (game, _, speaker) => !!speaker?.faction && standing(game, speaker.faction).v >= 2,
  waits: (_game, _args, speaker) => speaker?.ai?.wait === true,
  // Days count from 1: at minute 1500 it is day 2.
  day: ({ time }, [at = '>=1']) => compare(Math.floor(time / 1440) + 1, at),
};
/** Questions that need no more than their name. */
const alone = new Set(['night', 'hurt', 'poor', 'raidgone', 'rain', 'armed', 'famous', 'waits']);
/**
 * A name is a question only if words follow it or it stands in `alone`; otherwise the flag of that
 * name is looked up, and one never set is false. `!` turns the answer round, so `!night` fails at
 * 21:40.
 */
export function holds(game: Game, cond: string, speaker?: Actor): boolean {
  const isNot = cond.startsWith('!');
  const [name = '', ...args] = (isNot ? cond.slice(1) : cond).trim().split(/\s+/);
  const answer =
    Object.hasOwn(asks, name) && (args.length > 0 || alone.has(name))
      ? asks[name]!(game, args, speaker)
      : !!game.flags[name];
  return answer !== isNot;
}
export const holdsKnown = (name: string): boolean => Object.hasOwn(asks, name);
/**
 * An empty list holds, which keeps ways without conditions open.
 */
export const mayAsk = (game: Game, conds: readonly string[], speaker?: Actor): boolean =>
  conds.every((cond) => holds(game, cond, speaker));

/**
 * Only the returned word 'end' has a meaning, see `perform`; other results are dropped.
 */
type Deeds = Readonly<Record<string, (game: Game, args: string[], speaker: Actor | undefined) => unknown>>;
const deeds: Deeds = {
  stage: (game, [id = '', n = '0']) => setStage(game, id, Number(n)),
  give: ({ player, ev }, [id = '', n = '1']) => {
    const entry = player.give(id, Number(n));
    // Whoever is handed a weapon and has none holds it.
    if (item(id)?.cat === 'weapon') player.equip.weapon ??= entry;
    ev.emit('take', { id, n: Number(n) });
  },
  take: ({ player }, [id = '', n = '1']) => void player.take(id, Number(n)),
  pay: ({ player }, [n = '0']) => void player.take('talon', Number(n)),
  flag: ({ flags }, [id = '', value]) => {
    // No value stores true, a numeric one a number, anything else the text. The difference matters
    // to readers: `comp` wants exactly true, so `flag comp_x 1` would not satisfy it.
    flags[id] = value === undefined ? true : Number.isNaN(Number(value)) ? value : Number(value);
  },
  unflag: ({ flags }, [id = '']) => {
    delete flags[id];
  },
  add: ({ flags }, [id = '', n = '1']) => {
    // A flag never set starts from 0, and one set to true counts as 1.
    flags[id] = Number(flags[id] ?? 0) + Number(n);
  },
  /** The first time that two have nothing pressing to say. */
  meet: ({ flags }, [id = '']) => {
    flags[`met_${id}`] ??= 1;
  },
  xp: (game, [n = '0']) => giveXP(game, Number(n)),
  rep: (game, [id = '', fame = '0', inf = '0']) => addRep(game, id, Number(fame), Number(inf)),
  karma: (game, [n = '0']) => game.addKarma(Number(n)),
  tell: (game, [news = '']) => game.tell(news),
  note: (game, [id = '']) => {
    if (!game.notes.includes(id)) game.notes.push(id);
  },
};

export const isDeed = (name: string): boolean => Object.hasOwn(deeds, name) || Object.hasOwn(ACTIONS, name);

/** Does one deed, and answers whether it ends the talk. */
export function perform(game: Game, deed: string, speaker?: Actor): boolean {
  const [name = '', ...args] = deed.trim().split(/\s+/);
  // The table here goes before ACTIONS, so a name found in both is done here.
  if (Object.hasOwn(deeds, name)) return deeds[name]!(game, args, speaker) === 'end';
  const action = ACTIONS[name];
  if (!action) throw new Error(`deed ${deed}`);
  return action(game, { actor: speaker }, args) === 'end';
}

export interface Said {
  /** Who says it, where it is not the one spoken to. */
  who: Actor | undefined;
  text: string;
}
/** Whom one can only greet talks as his people do. */
export function topicOf({ npcId, faction, spawnKey, freed }: Actor): string {
  // This comes before the actor's own topic: a prisoner with a name still talks as a prisoner.
  if (freed || spawnKey === 'prisoner') return 'prisoner';
  if (npcId && DIALOGUES[npcId]) return npcId;
  return DIALOGUES[`folk_${faction}`] ? `folk_${faction}` : 'folk_vozn';
}

/** A conversation under way: where it stands, what was said, what can be answered. */
export class Talk {
  readonly topic: string;
  readonly speaker: Actor | undefined;
  /**
   * The array stays the same and is emptied by `choose`, so whoever wants to keep the words must
   * copy them.
   */
  readonly said: Said[] = [];
  options: Option[] = [];
  /** `trade` opens the barter screen, `end` closes everything. */
  state: 'talk' | 'trade' | 'end' = 'talk';
  private readonly game: Game;

  constructor(game: Game, topic: string, speaker?: Actor) {
    this.game = game;
    this.topic = topic;
    this.speaker = speaker;
    // Deeds of the first page are done right here, and `state` may already be 'end' or 'trade'
    // when the constructor returns.
    this.go('start');
  }

  private run(acts: readonly string[]): boolean {
    let isOver = false;
    // `perform` stands before `||` so that the deeds after an ending one are still done.
    for (const deed of acts) isOver = perform(this.game, deed, this.speaker) || isOver;
    if (isOver) this.state = 'end';
    return isOver;
  }

  private go(to: string): void {
    const { game, speaker } = this;
    let id = to;
    // Pages may pass the talk on without an answer from the player; a ring of such pages would
    // never stop, so the 40th hop is the last.
    for (let guard = 0; guard < 40; guard++) {
      if (id === 'END' || id === 'TRADE') {
        this.state = id === 'TRADE' ? 'trade' : 'end';
        return;
      }
      const node = DIALOGUES[this.topic]?.nodes[id];
      if (!node) throw new Error(`talk ${this.topic}:${id}`);
      // Asked before the page does or says anything, and the first that holds wins.
      const instead = node.instead.find(({ conds }) => mayAsk(game, conds, speaker));
      if (instead) {
        if (this.run(instead.acts)) return;
        id = instead.to;
        continue;
      }
      // Deeds come before the answers are sifted, so a flag set by this page already counts for
      // its own options. If they end the talk, its lines are not said.
      if (this.run(node.acts)) return;
      const who = node.who ? findActor(game, node.who) : speaker;
      const lines = node.greets ? [greeting(game, node.greets, (cond) => holds(game, cond, speaker))] : node.lines;
      // Lines pile up over the pages passed on the way, so those of a page that leads on are still
      // heard.
      for (const line of lines) this.said.push({ who, text: subst(game, line) });
      const options = node.opts
        .filter(({ conds }) => mayAsk(game, conds, speaker))
        .map((one) => ({ ...one, text: subst(game, one.text) }));
      // Options without words are ways that the talk takes by itself.
      const silent = options.find(({ text }) => !text);
      // Redirects are looked at only when no option is open.
      const next =
        silent ?? (options.length === 0 ? node.redirects.find(({ conds }) => mayAsk(game, conds, speaker)) : undefined);
      if (!next) {
        this.options = options;
        // A page without a way out gets a farewell, or the player could not leave it.
        if (options.length === 0) this.options = [{ text: 'Всего хорошего.', to: 'END', conds: [], acts: [] }];
        return;
      }
      if (this.run(next.acts)) return;
      id = next.to;
    }
    throw new Error(`talk ${this.topic} runs in a circle at ${id}`);
  }

  /** What a check asks of the player, and whether he has it. */
  passes({ check }: Option): boolean {
    // Only looks and takes nothing, so it can be asked before the option is chosen.
    if (!check) return true;
    const { player } = this.game;
    if (check.k === 'talons') return player.count('talon') >= check.n;
    const isSkill = SKILLS.some(({ id }) => id === check.k);
    return (isSkill ? player.sheet.skill(check.k) : player.sheet.stat(check.k)) >= check.n;
  }

  choose(option: Option): void {
    this.said.length = 0;
    // Settled before the talons are taken: asked afterwards, the same check could fail for want of
    // what was just paid.
    const isPassed = this.passes(option);
    if (isPassed && option.check) {
      if (option.check.k === 'talons') this.game.player.take('talon', option.check.n);
      else giveXP(this.game, 12, 'проверка');
    }
    if (isPassed && this.run(option.acts)) return;
    // A failed check skips the option's deeds. Only an option with a check can fail, hence the
    // `!`.
    this.go(isPassed ? option.to : option.check!.fail);
  }
}
