/*
 * Runs branching conversations and the small text language of conditions and deeds that drives
 * them. The state is `game.dialog`: startDialog creates it, enterNode moves it between nodes,
 * advance and choose step through lines and replies, and closeDialog drops it. Nodes and replies
 * carry strings which cond tests and act carries out, each through a lookup table. A deed may
 * close or replace the conversation, so code that runs deeds holds on to the dialog object and
 * stops once `game.dialog` is no longer that one.
 */
import { bySex } from '#lib/by-sex.ts';
import { DIALOGS } from '../story/index.ts';
import { COMPANIONS } from '../tables/companions.ts';
import { skillScore } from './character.ts';
import type { Game } from './game.ts';
import { faceTo } from './states.ts';
import { parseCond } from './tokens.ts';
import type { AreaObject, Creature, DialogLine, DialogNode, Reply } from './types.ts';

export function startDialog(
  game: Game,
  id: string,
  speaker: Creature | null = null,
  thing: AreaObject | null = null,
): void {
  const dialog = DIALOGS[id];
  if (!dialog) throw new Error(`dialog ${id}`);
  // A talk begun from within another must not remember 'dialog' as the mode to return to, or
  // closing it would leave the game in a conversation that no longer exists.
  const prevMode = game.mode === 'dialog' ? 'play' : game.mode;
  game.dialog = { id, node: '', line: 0, speaker, thing, prevMode, endAfter: false };
  game.mode = 'dialog';
  for (const c of game.ents) c.moving = false; // Nobody stands on one leg until the talk is over.
  for (const c of game.party) {
    c.path = null;
    c.dirMove = null;
    // A standing order to hold outlives the talk; other orders are dropped along with the path.
    if (c.order?.type !== 'hold') c.order = null;
  }
  const { leader } = game;
  if (speaker && leader && speaker !== leader) {
    faceTo(speaker, leader);
    faceTo(leader, speaker);
  }
  // Within 0.7 of the thing the leader keeps the present facing.
  if (!speaker && thing && leader && Math.hypot(thing.x - leader.x, thing.z - leader.z) > 0.7) faceTo(leader, thing);
  // Set before the opening is chosen, so conditions of this same dialog already read the flag as
  // 1.
  game.flags[`t_${id}`] = 1;
  game.enterNode('start');
  game.emit('dialog', { open: true });
}

/** Where the talk begins today: at the first opening whose conditions hold. */
function opening(game: Game): string {
  const { starts, nodes } = DIALOGS[game.dialog!.id]!;
  // The first match wins, so the order of `starts` is its priority. Its deeds run before the node
  // is entered; with no match the first node of the dialog is used and no opening deeds run.
  const start = starts.find(({ conds }) => conds.every((one) => game.cond(one)));
  for (const act of start?.acts ?? []) game.act(act);
  return start?.node ?? Object.keys(nodes)[0]!;
}

export function curNode(game: Game): DialogNode | undefined {
  const { dialog } = game;
  return dialog ? DIALOGS[dialog.id]!.nodes[dialog.node] : undefined;
}

/** Companions who are elsewhere say nothing. */
export function linesOf(game: Game, node: DialogNode): DialogLine[] {
  return node.lines.filter((line) => {
    const { who } = line;
    if (line.if && !game.cond(line.if)) return false;
    return (
      !(who in COMPANIONS) ||
      who === game.dialog?.speaker?.key ||
      game.party.some(({ key }) => key === who) ||
      game.npcEnt(who) !== null ||
      game.npcEnt(`at_${who}`) !== null
    );
  });
}

/**
 * Two ids are reserved: 'end' closes the talk and 'start' is resolved through the openings. Any
 * other id must be a node of this dialog, or it throws.
 */
export function enterNode(game: Game, id: string): void {
  const { dialog } = game;
  if (!dialog) return;
  if (id === 'end') {
    game.closeDialog();
    return;
  }
  const target = id === 'start' ? opening(game) : id;
  if (game.dialog !== dialog) return; // An act of the opening has ended it.
  const node = DIALOGS[dialog.id]!.nodes[target];
  if (!node) throw new Error(`dialog ${dialog.id} ${target}`);
  dialog.node = target;
  dialog.line = 0;
  // Deeds run on arrival, before lines and replies are filtered, so what they change already
  // decides what is shown here.
  for (const act of node.acts) {
    game.act(act);
    if (game.dialog !== dialog) return;
  }
  // Lines are spoken first; without lines the replies are waited for; a node with neither is
  // passed through at once.
  if (game.linesOf(node).length > 0) game.speakLine();
  else if (game.replies().length === 0) game.advance();
}

/**
 * `line` indexes the filtered list, not `node.lines`. With three lines that hold, 0 and 1 give
 * true and 2 gives false; an empty list gives false.
 */
export function moreLines(game: Game): boolean {
  const node = game.curNode();
  return node ? game.dialog!.line < game.linesOf(node).length - 1 : false;
}

/**
 * The result is filtered, so the index given to choose counts only the replies on offer. A `once`
 * reply disappears after its key is recorded in `game.chosen`.
 */
export function replies(game: Game): Reply[] {
  return (game.curNode()?.replies ?? []).filter(
    ({ conds, once, key }) => conds.every((one) => game.cond(one)) && !(once && game.chosen[key]),
  );
}

/**
 * Null means that nothing follows and the talk closes.
 */
export function nextAfter(_game: Game, node: DialogNode): { to: string; acts: readonly string[] } | null {
  return node.cont ? { to: node.cont, acts: [] } : null;
}

/**
 * Shows the next line if there is one; otherwise waits if replies are on offer, follows the
 * continuation, or closes the talk.
 */
export function advance(game: Game): void {
  const { dialog } = game;
  const node = game.curNode();
  if (!dialog || !node) return;
  if (game.moreLines()) {
    dialog.line++;
    game.speakLine();
    game.emit('dialogline', {});
    return;
  }
  if (game.replies().length > 0) return;
  const next = game.nextAfter(node);
  if (!next) {
    game.closeDialog();
    return;
  }
  for (const act of next.acts) {
    game.act(act);
    if (game.dialog !== dialog) return;
  }
  // The `end` deed has asked for the talk to stop here, so the next node is never entered.
  if (dialog.endAfter) game.closeDialog();
  else game.enterNode(next.to);
}

export function choose(game: Game, index: number): void {
  const { dialog } = game;
  if (!dialog) return;
  // While lines remain, a choice of whatever index only moves on to the next line.
  if (game.moreLines()) {
    game.advance();
    return;
  }
  const offered = game.replies();
  const reply = offered[index];
  if (!reply) {
    // An index outside the list is ignored while there are replies; with none, choosing is the
    // same as advancing.
    if (offered.length === 0) game.advance();
    return;
  }
  // Recorded before the check, so a `once` reply is used up even when the check fails.
  game.chosen[reply.key] = 1;
  game.weighWords(reply.label);
  if (game.dialog !== dialog) return;
  let { to } = reply;
  const { check } = reply;
  // A score equal to the difficulty passes: with `%persuade:8:failed`, 8 goes on to the reply's
  // own target, while 7 goes to 'failed' and skips the reply's deeds.
  const isDone = !check || skillScore(game.pc, check.kind) >= check.dc;
  if (check) game.emit('check', { ok: isDone, label: reply.label });
  if (!isDone) to = check!.fail;
  else
    for (const act of reply.acts) {
      game.act(act);
      if (game.dialog !== dialog) return;
    }
  if (dialog.endAfter) game.closeDialog();
  else game.enterNode(to);
}

const patience = 3;
/** Whoever always says that we shall see has nobody left who tracks. */
export function weighWords(game: Game, label: string): void {
  if (!label.startsWith('Посмотрим')) {
    // Any other reply breaks the row, so only uninterrupted repeats count; `stats.looked` keeps
    // the total.
    game.flags.seen_row = 0;
    return;
  }
  game.flags.seen_row = Number(game.flags.seen_row ?? 0) + 1;
  game.stats.looked = (game.stats.looked ?? 0) + 1;
  const { soroka } = game.roster;
  // The third reply in a row is the first that can pass, and the flag keeps the departure from
  // happening twice.
  if (Number(game.flags.seen_row) < patience || !soroka || game.flags.soroka_gone) return;
  game.set('soroka_gone');
  game.leave('soroka');
  game.toast('Сорока: «Посмотрим, посмотрим… Смотрите. Без меня». И ушла не оставив следов: умеет.', 'warn');
  game.emit('achieve', { id: 'weshallsee' });
}

export function closeDialog(game: Game): void {
  const { dialog } = game;
  if (!dialog) return;
  // Cleared before the events go out, so a second call returns at once and the callers' identity
  // checks notice the end.
  game.dialog = null;
  // A mode that something else has set meanwhile is left alone. A running cutscene takes
  // precedence; if the talk began in one that has since ended, with `cutDepth` at 0, the mode
  // becomes 'play' rather than going back to it.
  if (game.mode === 'dialog')
    game.mode = game.cutDepth > 0 ? 'cutscene' : dialog.prevMode === 'cutscene' ? 'play' : dialog.prevMode;
  game.emit('dialog', { open: false });
  game.syncPeople();
}

export function speakLine(game: Game): void {
  const node = game.curNode();
  const line = node && game.linesOf(node)[game.dialog!.line];
  if (line) game.emit('speak', { who: line.who, text: game.subst(line.text) });
}

/** Who says the line that is shown. */
export function speakerOf(game: Game, who: string): { name: string; creature: Creature | null } {
  // The reserved words come first, then the roster, then people in the area. Someone found in
  // neither still gets a name, but no creature; 'self' may be a thing, named by its label.
  const { speaker, thing } = game.dialog ?? {};
  if (who === 'narr') return { name: '', creature: null };
  if (who === 'pc') return { name: game.pc.name, creature: game.pc };
  if (who === 'self') return { name: speaker?.name ?? thing?.label ?? '', creature: speaker ?? null };
  const creature = game.roster[who] ?? game.npcEnt(who);
  return { name: creature?.name ?? game.personName(who), creature };
}

/**
 * Companions use the dialog from their table, and do nothing if they lead, have none or a fight is
 * on. For others a dialog goes before a single `bark`, and that before the random barks; if
 * `dlgCond` fails, only the random ones are tried.
 */
export function talkTo(game: Game, c: Creature): void {
  game.beforeScene();
  if (game.party.includes(c) || (game.roster[c.key] && c.faction === 'party')) {
    const dlg = COMPANIONS[c.key]?.dlg;
    if (c !== game.leader && dlg && !game.combat) game.startDialog(dlg, c);
    return;
  }
  if (game.combat) {
    game.toast('Сначала закончим этот разговор', 'warn');
    return;
  }
  if (c.dlg) {
    if (c.dlgCond && !game.cond(c.dlgCond)) {
      if (c.npc?.barks) game.bark(c);
      return;
    }
    game.startDialog(typeof c.dlg === 'function' ? c.dlg(game as never) : c.dlg, c);
  } else if (c.bark) game.float(c, game.subst(c.bark), '#fff');
  else game.bark(c);
}
export function bark(game: Game, c: Creature): void {
  if (c.npc?.barks) game.float(c, game.subst(game.rng.pick(c.npc.barks)), '#fff');
}

/** `{name}`, `{g:пришёл|пришла}`, `{race:человек|эльф|гном}`, `{cls:…}`; what the player typed never becomes markup. */
export function subst(game: Game, text: string): string {
  const { pc } = game;
  const sex = { fem: pc.sex === 'f' };
  // A position that is missing, including the -1 of an unknown race or class, falls back to the
  // first variant. An elf has index 1, so `{race:человек|эльф|гном}` gives 'эльф'.
  const choose = (list: string, at: number) => list.split('|')[at] ?? list.split('|')[0]!;
  // One pass with a function as replacer: braces or dollar signs in the player's name are inserted
  // as they are and not expanded again. Unknown keys stay in the text unchanged.
  return text.replace(/\{(\w+)(?::([^}]*))?\}/g, (whole, key: string, list = '') => {
    if (key === 'name') return pc.name;
    if (key === 'g') return bySex(sex, choose(list, 0), choose(list, 1));
    if (key === 'race') return choose(list, ['human', 'elf', 'dwarf'].indexOf(pc.race));
    if (key === 'cls') return choose(list, ['warrior', 'mage', 'rogue'].indexOf(pc.cls));
    return whole;
  });
}

// ── Conditions ──

/** What the first word of a condition refers to; the rest follows a point: `quest.spoon>=2`, `with.ilda`. */
const values: Readonly<Record<string, (game: Game, rest: string) => unknown>> = {
  quest: (game, id) => game.quests[id] ?? 0,
  item: (game, id) => game.count(id),
  gold: (game) => game.gold,
  with: (game, key) => game.party.some((c) => c.key === key),
  has: (game, key) => Boolean(game.roster[key]),
  like: (game, key) => game.roster[key]?.approval ?? 0,
  skill: (game, id) => game.pc.skills[id] ?? 0,
  can: (game, kind) => skillScore(game.pc, kind),
  lvl: (game) => game.pc.lvl,
  cls: (game) => game.pc.cls,
  race: (game) => game.pc.race,
  sex: (game) => game.pc.sex,
  origin: (game) => game.origin,
  area: (game) => game.areaId,
  ab: (game, id) => game.pc.abilities.includes(id),
  size: (game) => game.party.length,
  wears: (game, id) => game.party.some((c) => Object.values(c.equip).includes(id)),
  dead: (game, key) => game.isDead(key),
  all: (game) => ['quest_village', 'quest_tower', 'quest_city'].every((id) => game.flags[id]),
};

/**
 * Order is compared as numbers and equality as strings, so `sex=f` and `quest.spoon=2` both work
 * although parseCond turns the 2 into a number.
 */
const operators: Readonly<Record<string, (a: unknown, b: unknown) => boolean>> = {
  '>=': (a, b) => Number(a) >= Number(b),
  '<=': (a, b) => Number(a) <= Number(b),
  '!=': (a, b) => String(a) !== String(b),
  '==': (a, b) => String(a) === String(b),
  '=': (a, b) => String(a) === String(b),
  '>': (a, b) => Number(a) > Number(b),
  '<': (a, b) => Number(a) < Number(b),
};

export function cond(game: Game, text: string): boolean {
  // Each part is parsed alone, so a leading `!` negates only its own part.
  if (text.includes('&')) return text.split('&').every((one) => cond(game, one));
  const { not, name, op, val } = parseCond(text);
  const [first = '', ...rest] = name.split('.');
  // A first word found in `values` hides a flag of that name. Anything else is looked up as a flag
  // by its full name, points included, and an unset flag counts as 0.
  const value =
    values[first] && (rest.length > 0 || first in values)
      ? values[first](game, rest.join('.'))
      : (game.flags[name] ?? 0);
  const holds = op ? operators[op]!(value, val) : Boolean(value);
  // Negation covers the whole comparison: `!quest.spoon>=2` holds at stage 1, where the comparison
  // is false, and fails at stage 2.
  return holds !== not;
}

// ── Deeds ──

/** What conversations can do: `quest:spoon:2`, `give:bread:2`, `like:ilda:5`. */
const deeds: Readonly<Record<string, (game: Game, ...words: string[]) => void>> = {
  set: (game, name, value = '1') => {
    game.flags[name!] = Number(value);
  },
  add: (game, name, by = '1') => {
    game.flags[name!] = Number(game.flags[name!] ?? 0) + Number(by);
  },
  quest: (game, id, stage) => game.setQuest(id!, Number(stage)),
  give: (game, id, n = '1') => void game.give(id!, Number(n), true),
  take: (game, id, n = '1') => game.take(id!, Number(n)),
  gold: (game, n) => game.addGold(Number(n)),
  xp: (game, n) => game.giveXp(Number(n)),
  like: (game, key, n) => game.approve(key!, Number(n)),
  likeall: (game, n) => {
    for (const { key } of game.party) if (key !== 'pc') game.approve(key, Number(n));
  },
  join: (game, key) => void game.join(key!),
  leave: (game, key) => game.leave(key!),
  run: (game, id) => game.runScript(id!),
  end: (game) => {
    // Only marks the talk: the lines and replies of this node still come, and it closes when
    // advance or choose would go on. `close` ends it at once.
    if (game.dialog) game.dialog.endAfter = true;
  },
  close: (game) => game.closeDialog(),
  fight: (game, group) => {
    game.closeDialog();
    game.fightGroup(group!);
  },
  go: (game, area, spot) => {
    game.closeDialog();
    game.goto(area!, spot ?? 'start');
  },
  shop: (game, id) => {
    game.closeDialog();
    game.openShop(id!);
  },
  open: (game, id) => game.unlock(id!),
  heal: (game) => game.healParty(),
  mend: (game) => game.mend(),
  rest: (game) => game.rest(),
  hide: (game, key) => game.removeNpc(key!),
  codex: (game, id) => {
    if (!game.codex.includes(id!)) game.codex.push(id!);
  },
  achieve: (game, id) => game.emit('achieve', { id }),
  sound: (game, id) => game.sound(id!),
  talk: (game, id, who) => {
    // Read before closing, which clears `game.dialog`; the new talk inherits both unless another
    // speaker is named.
    const { speaker = null, thing = null } = game.dialog ?? {};
    game.closeDialog();
    game.startDialog(id!, who ? game.npcEnt(who) : speaker, thing);
  },
  steal: (game, id) => game.steal(id!),
  ending: (game, id) => game.finish(id!),
  // Since act splits at colons and spaces, the words are joined with colons again and underscores
  // stand for spaces: `note:Wait_here` shows 'Wait here'.
  note: (game, ...text) => game.toast(text.join(':').replaceAll('_', ' ')),
};
export const DEEDS: readonly string[] = Object.keys(deeds);

export function act(game: Game, text: string): void {
  // Runs of colons or spaces separate as one, so an argument in the middle cannot be left empty.
  // `quest:spoon:2` calls the `quest` deed with 'spoon' and '2', both strings.
  const [name = '', ...words] = text.trim().split(/[\s:]+/);
  const deed = deeds[name];
  if (!deed) throw new Error(`act ${text}`);
  deed(game, ...words);
}
