/*
 * Keeps the errands, the conversations and the passing of hours. Errands live in `game.quests` as
 * a state by id. A talk lives in `game.dlg`: `dialogView` shows the present node, and
 * `dialogChoose` takes an index from that view, acts on it and either moves on or ends the talk.
 * `everySecond` and `sleep` both work on `game.time`, which counts in minutes.
 */
import type { Actor, DialogAction, DialogEnd, DialogView, Objective, QuestRow } from '../records.ts';
import { DIALOGS } from '../story/dialogs.ts';
import { rumour } from '../story/news.ts';
import { QUESTS } from '../story/quests.ts';
import { spawnLairs } from './actors.ts';
import { away, clamp, formatMoney, MINUTES } from './clock.ts';
import { isSheltered, scheduleEmission } from './emission.ts';
import type { Game } from './game.ts';
import { followPlan } from './people.ts';
import { setWeather } from './weather.ts';

// ── Errands ──

export interface Quest {
  title: string;
  main?: boolean;
  objectives(game: Game): Objective[];
}

export function questList(game: Game): QuestRow[] {
  const rows = [...game.quests].flatMap(([id, state]) => {
    const quest = QUESTS[id];
    // An id that the tables do not know is passed over, not shown as an empty row.
    if (!quest) return [];
    return {
      id,
      title: quest.title,
      state,
      main: !!quest.main,
      objectives: state === 'active' ? quest.objectives(game) : [],
    };
  });
  // Main and active gives 0, main and finished 1, other and active 2, other and finished 3; the
  // lowest stands on top.
  const rank = ({ main, state }: QuestRow) => (main ? 0 : 2) + (state === 'active' ? 0 : 1);
  return rows.sort((one, other) => rank(one) - rank(other)); // The order is kept among equals.
}

export function startQuest(game: Game, id: string): void {
  // Neither a running nor a finished errand starts again, so this may be called repeatedly.
  if (game.quests.has(id)) return;
  game.quests.set(id, 'active');
  game.emit({ type: 'quest', id, state: 'active' });
  game.msg(`Задание в КПК: ${QUESTS[id]!.title}`, '#9fd08a');
}

export function completeQuest(game: Game, id: string, money = 0, rep = 0): void {
  // An errand pays once. It need not have been started: one that was never taken is marked done
  // and paid as well.
  if (game.isDone(id)) return;
  game.quests.set(id, 'done');
  if (money) {
    game.player.money += money;
    game.sound2d('money');
    game.msg(`Получено ${formatMoney(money)}`, '#e0d080');
  }
  game.rep += rep;
  game.news('КПК', `Задание выполнено: ${QUESTS[id]?.title ?? id}`, true);
  game.emit({ type: 'quest', id, state: 'done' });
}

// ── Conversations ──

export interface DialogOption {
  text: string;
  cond?(game: Game, actor: Actor): boolean;
  act?(game: Game, actor: Actor): void;
  /** A node, or what happens instead of one. */
  next: string;
}
export interface DialogNode {
  text: string | ((actor: Actor, game: Game) => string);
  opts: readonly DialogOption[];
}
export interface DialogTree {
  start: string;
  nodes: Readonly<Record<string, DialogNode>>;
}
export interface Talk {
  tree: DialogTree;
  node: string;
  actor: Actor;
}

/**
 * Built anew at each call, so the tree can follow what has changed in the game. The actor must
 * have a known dialog, which `startDialog` checks first.
 */
const treeOf = (game: Game, actor: Actor): DialogTree => DIALOGS[actor.dialog!]!(game, actor);

export function startDialog(game: Game, actor: Actor): void {
  // Only own keys count, so a name such as `toString` is not taken for a dialog.
  if (!actor.dialog || !Object.hasOwn(DIALOGS, actor.dialog)) return;
  const tree = treeOf(game, actor);
  game.dlg = { tree, node: tree.start, actor };
  game.talkingTo = actor.id;
  // The picture stands still while they talk: whoever is spoken to shows his face in it.
  if (!actor.sit) actor.yaw = Math.atan2(game.player.y - actor.y, game.player.x - actor.x);
  game.emit({ type: 'talk', actor });
}

export function dialogView(game: Game): DialogView | undefined {
  const { dlg } = game;
  if (!dlg) return;
  const { text, opts } = dlg.tree.nodes[dlg.node]!;
  // Each option keeps its place in the full list. If the second of three is hidden, the view
  // offers 0 and 2, and `dialogChoose` finds the right one by that number.
  return {
    speaker: dlg.actor.name,
    look: dlg.actor.look,
    text: typeof text === 'function' ? text(dlg.actor, game) : text,
    options: opts.flatMap((option, index) =>
      !option.cond || option.cond(game, dlg.actor) ? { text: option.text, index } : [],
    ),
  };
}

const actions: ReadonlySet<string> = new Set<DialogAction>(['trade', 'upgrade', 'repair', 'sleep']);

export function dialogChoose(game: Game, index: number): DialogView | DialogEnd {
  const { dlg } = game;
  const option = dlg?.tree.nodes[dlg.node]?.opts[index];
  // Without a talk, or with an index that is not there, the talk is closed and not answered with
  // an error.
  if (!dlg || !option) {
    game.closeTalk();
    return { end: true };
  }
  const { actor } = dlg;
  // The deed comes before the next node is looked up: it may kill the player, which ends the talk,
  // or change what the tree built below contains.
  option.act?.(game, actor);
  if (option.next === 'end' || game.dead) {
    game.closeTalk();
    return { end: true };
  }
  if (actions.has(option.next)) {
    // Trading, repairs and the like have screens of their own, so the talk closes and the caller
    // is told which is wanted and with whom.
    game.closeTalk();
    return { end: true, action: option.next as DialogAction, actor };
  }
  const tree = treeOf(game, actor);
  // A node missing from the new tree leads back to its start.
  game.dlg = { tree, node: Object.hasOwn(tree.nodes, option.next) ? option.next : tree.start, actor };
  const view = dialogView(game)!;
  // Nobody greets twice in one talk: he waits for the next question.
  return option.next === 'hello' ? { ...view, text: '' } : view;
}

// ── Time ──

export function begin(game: Game): void {
  game.newsAt = game.time + 20;
  scheduleEmission(game, 21 * 60); // Unless the second wreck brings it sooner.
  startQuest(game, 'landing');
  startQuest(game, 'kitehawk2');
}

export function everySecond(game: Game): void {
  const { player, world } = game;
  for (const [id, place] of Object.entries(world.places)) {
    // A place is found already 12 outside its radius. Nameless ones are noted too, so they are not
    // measured again, but nothing is announced.
    if (game.places.has(id) || away(place, player) > place.r + 12) continue;
    game.places.add(id);
    if (!place.name) continue;
    game.msg(`Новая локация: ${place.name}`, '#a8d888');
    game.emit({ type: 'location', name: place.name });
  }
  // Whoever was spoken to is let go once the talk is gone.
  if (game.talkingTo !== null && !game.dlg) game.talkingTo = null;
  if (game.tickN % 1800 === 0) spawnLairs(game, false);
  // No rumours during a storm. The time stays due, so one comes as soon as the sky is quiet.
  if (game.time < game.newsAt || game.emission.phase !== 'none') return;
  game.newsAt = game.time + game.rng.range(18, 55);
  rumour(game);
}

export function sleep(game: Game, hours: number): boolean {
  const { player, emission } = game;
  const refuse = (why: string) => {
    game.msg(why, '#e8905a');
    return false;
  };
  // Refused without a word, unlike the cases below, which tell the player why.
  if (game.dead || hours <= 0) return false;
  if (emission.phase !== 'none') return refuse('Выброс. Сейчас никто не спит.');
  if (!isSheltered(game, player)) return refuse('Под открытым небом здесь не ложатся. Нужна крыша.');
  if (game.near.some((actor) => !actor.dead && away(actor, player) < 45 && actor.target === 'player'))
    return refuse('Рядом враг. Не уснуть.');
  if (player.food < 3) return refuse('От голода не уснуть. Нужна еда.');
  // He wakes in time for the siren.
  const minutes = clamp(hours * 60, 0, Math.max(5, emission.next - game.time - 1));
  // Game minutes turned into real seconds, since drink and radiation wear off by those. With a
  // storm 100 minutes away, eight hours asked for become 99 minutes.
  const seconds = minutes / MINUTES;
  game.time += minutes;
  // Eight full hours cost 21.6 food and give up to 120 health, capped at 100. Food stops at 2, so
  // sleep alone starves nobody.
  player.food = Math.max(2, player.food - minutes * 0.045);
  player.hp = Math.min(100, player.hp + minutes * 0.25);
  Object.assign(player, {
    stamina: 100,
    bleed: 0,
    drunk: Math.max(0, player.drunk - seconds * 0.5),
    rad: Math.max(0, player.rad - seconds * 0.03),
  });
  const kinds = ['clear', 'cloudy', 'fog', 'drizzle', 'rain'] as const;
  // Weather that is held stays, and a nap of up to 100 minutes does not change it.
  if (!game.weather.hold && minutes > 100) setWeather(game, game.rng.pick(kinds), { instant: true });
  for (const actor of game.actors) {
    if (actor.static || actor.dead || actor.kind !== 'human') continue;
    actor.online = false;
    followPlan(game, actor);
    // Whoever was given somewhere to go is set down at his home at once: the walk happened while
    // the player slept.
    if (actor.goal) Object.assign(actor, { x: actor.home.x, y: actor.home.y, z: actor.home.z, goal: null });
  }
  // The list was made before everybody was moved, so it no longer holds.
  game.near = [];
  game.indoorT = 0;
  spawnLairs(game, false);
  // Tells the hours really slept, which can be fewer than were asked for.
  game.emit({ type: 'slept', hours: minutes / 60 });
  return true;
}
