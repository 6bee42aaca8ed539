import { bySex } from '#lib/by-sex.ts';
import { hashText } from '#lib/hash-text.ts';
import { TEMPLATES } from '../data/models.ts';
import { DIALOGS, NPCS, QUESTS } from '../story/index.ts';
import { refreshPeople, rest } from './area.ts';
import { attrMod, learnPowers, levelForXp, recalc } from './character.ts';
import { holds } from './conditions.ts';
import { makeCreature } from './creature.ts';
import type { Game } from './game.ts';
import { addItem, openShop, removeItem } from './goods.ts';
import { solid } from './ground.ts';
import { alertGroup } from './harm.ts';
import { startDuel, startSkimrace, startTwentic } from './minigames.ts';
import type { Creature, Reply, SkillId, Thing } from './types.ts';
import { pushOut } from './walking.ts';
import { dist } from './ways.ts';

const golden = '#ffe080';

// ── Deeds ──

type Deed = (game: Game, words: readonly string[]) => void;
const after = (game: Game, act: () => void): void => {
  if (game.dialog) game.dialog.pending.push(act);
  else act();
};

const trust = 5;
/** Who trusts somebody stands longer beside him. */
function befriend(game: Game, pid: string, n: number): void {
  const before = game.vars[`like_${pid}`] ?? 0;
  game.vars[`like_${pid}`] = before + n;
  const c = game.roster[pid];
  if (!c || before >= trust || before + n < trust || game.flags[`trusts_${pid}`]) return;
  game.flags[`trusts_${pid}`] = true;
  c.hpBonus += 10;
  recalc(c);
  game.addLog(`${c.name} вам доверяет: здоровье +10.`, '#a0ffa0');
  game.toast(`${c.name} вам доверяет`);
}

/** Whoever is done here is seen to go, towards the nearest way out. */
function walkOff(game: Game, c: Creature): void {
  const ways = game.objects.filter(({ type }) => type === 'exit');
  const [way] = ways.sort((one, other) => dist(one.x, one.z, c.x, c.z) - dist(other.x, other.z, c.x, c.z));
  const vanish = () => game.removeCreature(c);
  if (!way || c.dead || game.combat) {
    vanish();
    return;
  }
  delete c.spawn; // The area has already struck it off its list.
  Object.assign(c, { npcId: '', dlg: null, bark: null, static: false, faction: 'neutral', aggro: false });
  Object.assign(c, { path: null, walkSlow: false, runTo: [way.x, way.z], onArrive: vanish });
  game.later(5, vanish);
}

export const ACTS: Readonly<Record<string, Deed>> = {
  set: (game, [flag]) => void (game.flags[flag!] = true),
  add: (game, [name, n]) => void (game.vars[name!] = (game.vars[name!] ?? 0) + Number(n)),
  quest: (game, [id, stage]) => setQuest(game, id!, Number(stage)),
  give: (game, [id, n = 1]) => addItem(game, id!, Number(n), true),
  take: (game, [id, n = 1]) => {
    if (removeItem(game, id!, Number(n))) game.addLog(`Отдано: ${game.itemName(id!)}`, '#c0c0ff');
  },
  cr: (game, [n]) => {
    game.addCredits(Number(n));
    game.addLog(Number(n) > 0 ? `Получено: ${n} кр.` : `Заплачено: ${-Number(n)} кр.`, '#ffd070');
  },
  xp: (game, [n]) => game.gainXp(Number(n)),
  align: (game, [n]) => void (game.align = Math.max(0, Math.min(100, game.align + Number(n)))),
  like: (game, [pid, n]) => befriend(game, pid!, Number(n)),
  join: (game, [pid]) => joinParty(game, pid!),
  active: (game, [pid]) => forceActive(game, pid!),
  bench: (game, [pid]) => sendToBench(game, pid!),
  hostile: (game, [group]) => {
    const angry = game.creatures.filter((c) => (c.group === group || c.npcId === group) && !c.dead);
    for (const c of angry)
      Object.assign(c, { faction: 'hostile', dlg: null, static: false, immortal: false, sight: c.sight || 8 });
    after(game, () => angry[0] && alertGroup(game, angry[0]));
  },
  peace: (game, [group]) => {
    for (const c of game.creatures.filter((one) => (one.group === group || one.npcId === group) && !one.dead)) {
      Object.assign(c, { faction: 'neutral', aggro: false, target: null, attacking: false });
    }
  },
  gone: (game, [id]) => {
    for (const c of game.creatures.filter(({ npcId, group }) => npcId === id || group === id)) {
      if (c.spawn) game.areaState(game.area!.id).gone[c.spawn] = true;
      after(game, () => walkOff(game, c));
    }
  },
  go: (game, [area, mark]) => after(game, () => game.travel(area!, mark ?? 'a')),
  run: (game, [script, ...words]) => {
    if (!game.script(script, { words })) throw new Error(`script ${script}`);
  },
  shop: (game, [id]) => after(game, () => openShop(game, id!)),
  cards: (game, [id]) => after(game, () => startTwentic(game, id!)),
  race: (game, [rival]) => after(game, () => startSkimrace(game, rival)),
  duel: (game, [tpl]) => after(game, () => startDuel(game, tpl!)),
  rest: (game) => void rest(game, true),
  end: (game, [id]) => after(game, () => game.end(id!)),
  toast: (game, words) => game.toast(words.join(' ')),
  sfx: (game, [id]) => game.sfx(id!),
  close: (game) => closeDialog(game),
};

export function runAct(game: Game, text: string): void {
  const [verb, ...words] = text.trim().split(/\s+/);
  const deed = ACTS[verb!];
  if (!deed) throw new Error(`act ${text}`);
  deed(game, words);
}

/** What one learns from a word, and what others think of it, counts the first time. */
const countsOnce = /^(xp|align|like)\b/;
function isNew(game: Game, place: string): boolean {
  const mark = `${hashText(place).toString(36)},`;
  if (`,${game.told}`.includes(`,${mark}`)) return false;
  game.told += mark;
  return true;
}
function runActs(game: Game, acts: readonly string[], place: string): void {
  const counts = !acts.some((act) => countsOnce.test(act)) || isNew(game, place);
  for (const act of acts) if (counts || !countsOnce.test(act)) runAct(game, act);
}

// ── Conversations ──

/** Without an owner whoever has this to say speaks. */
export function startDialog(game: Game, id: string, starter: Creature | Thing | null): boolean {
  const owner = starter ?? game.creatures.find(({ dlg, dead }) => dlg === id && !dead) ?? null;
  const d = DIALOGS[id];
  if (!d) throw new Error(`dialog ${id}`);
  const start = d.starts.find(({ conds }) => holds(game, conds));
  if (!start) return false;
  if (owner && 'npcId' in owner && owner.npcId) game.flags[`met_${owner.npcId}`] = true;
  for (const c of game.partyCreatures()) Object.assign(c, { path: null, interact: null, moving: false });
  const speaker = { name: '', uid: null };
  game.dialog = { id, d, owner, node: null, replies: [], pending: [], history: [], speaker, text: '' };
  game.mode = 'dialog';
  if (owner && 'uid' in owner && !owner.runTo) faceLeader(game, owner.uid);
  for (const act of start.acts) runAct(game, act);
  enterNode(game, start.node);
  if (game.dialog) game.emit({ kind: 'mode', mode: 'dialog' });
  return true;
}

/** Nobody speaks with his back to whom he speaks to. */
function faceLeader(game: Game, uid: number | null): void {
  const [c, { leader }] = [uid === null ? null : game.creatureByUid(uid), game];
  if (c && leader && c !== leader) c.ang = Math.atan2(leader.x - c.x, leader.z - c.z);
}

export function enterNode(game: Game, id: string): void {
  const { dialog } = game;
  if (!dialog) return;
  if (id === 'END') {
    closeDialog(game);
    return;
  }
  const node = dialog.d.nodes[id];
  if (!node) throw new Error(`node ${dialog.id}.${id}`);
  dialog.node = id;
  runActs(game, node.acts, `${dialog.id}.${id}`);
  if (game.dialog !== dialog) return;
  if (node.cont) dialog.replies = [{ text: '[Далее]', target: node.cont, conds: [], acts: node.contActs ?? [] }];
  else {
    dialog.replies = node.replies.filter(({ conds }) => holds(game, conds));
    if (dialog.replies.length === 0) dialog.replies = [{ text: '[Конец беседы]', target: 'END', conds: [], acts: [] }];
  }
  dialog.replies = dialog.replies.map((reply) => ({ ...reply, text: subst(game, reply.text) }));
  dialog.speaker = speakerOf(game, node.who);
  dialog.text = subst(game, node.text);
  faceLeader(game, dialog.speaker.uid);
  dialog.history.push({ who: dialog.speaker.name, text: dialog.text });
  game.emit({ kind: 'dialog', node: id });
}

/** How likely a throw succeeds, 0 to 1. */
export function chanceOf(game: Game, { skill, dc }: NonNullable<Reply['check']>): number {
  return Math.max(0.05, Math.min(1, (21 - dc + checkValue(game, skill)) / 20));
}
const checkValue = (game: Game, skill: NonNullable<Reply['check']>['skill']): number =>
  skill.length === 3 && skill in game.player!.attrs
    ? attrMod(game.player!, skill as 'str')
    : game.bestSkill(skill as SkillId);

export function choose(game: Game, index: number): void {
  const { dialog } = game;
  const reply = dialog?.replies[index];
  if (!dialog || !reply) return;
  if (!reply.text.startsWith('[Далее]') && game.player)
    dialog.history.push({ who: game.player.name, text: reply.text });
  let { target } = reply;
  const place = `${dialog.id}.${dialog.node}.${target}.${reply.acts.join()}`;
  if (reply.check) {
    const roll = game.rng.roll(1, 20);
    const total = roll + checkValue(game, reply.check.skill);
    const isDone = roll === 20 || total >= reply.check.dc;
    game.addLog(
      `Бросок ${roll}, всего ${total} против ${reply.check.dc}: ${isDone ? 'вышло' : 'не вышло'}.`,
      isDone ? '#a0ffa0' : '#ffb0b0',
    );
    if (!isDone) target = reply.check.fail;
    else if (isNew(game, `${place}?`)) game.gainXp(reply.check.dc * 4);
    game.sfx(isDone ? 'good' : 'bad');
    if (isDone) runActs(game, reply.acts, place);
  } else runActs(game, reply.acts, place);
  if (game.dialog === dialog) enterNode(game, target);
}

/** What was to follow the talk begins now; a journey away drops it. */
export function closeDialog(game: Game, isDropped = false): void {
  const { dialog } = game;
  if (!dialog) return;
  game.dialog = null;
  game.pendingAfterDuel = false;
  if (game.mode === 'dialog') game.setMode('play');
  if (isDropped) return;
  for (const act of dialog.pending) act();
  if (!game.travelTo && game.mode === 'play') refreshPeople(game);
}

export function speakerOf(game: Game, who: string): { name: string; uid: number | null } {
  const owner = game.dialog?.owner;
  if (who === 'self')
    return {
      name: owner ? ('name' in owner ? owner.name : owner.n) : '',
      uid: owner && 'uid' in owner ? owner.uid : null,
    };
  if (who === 'narr') return { name: '', uid: null };
  const member = game.roster[who];
  if (member) return { name: member.name, uid: member.uid };
  const here = game.npc(who);
  if (here) return { name: here.name, uid: here.uid };
  return { name: NPCS[who]?.n ?? TEMPLATES[who]?.n ?? who, uid: null };
}

/** `{name}`; `{g:пришёл|пришла}` by the hero's sex; `{dessa:…}` only with her in the field. */
export function subst(game: Game, text: string): string {
  return text
    .replace(/\{(\w+):([^{}]*)\}/g, (_, key: string, rest: string) => {
      if (key !== 'g') return game.active.includes(key) ? rest : '';
      const [his = '', hers = ''] = rest.split('|');
      return bySex(game.player?.model ?? {}, his, hers);
    })
    .replace(/\{name\}/g, game.player?.name ?? '')
    .replace(/\{cr\}/g, String(game.credits))
    .replace(/\{best\}/g, ((game.vars.skimrace_best ?? 0) / 100).toFixed(2))
    .replace(/ +\n/g, '\n')
    .trim();
}

// ── Quests ──

export function setQuest(game: Game, id: string, stage: number, silent = false): void {
  const quest = QUESTS[id];
  if (!quest?.s[stage]) throw new Error(`quest ${id} ${stage}`);
  const now = game.quests[id] ?? 0;
  if (stage === now || (stage < now && !quest.end.includes(stage))) return;
  game.quests[id] = stage;
  game.journal.push({ q: id, s: stage, t: game.time });
  if (silent) return;
  game.addLog(`Журнал обновлён: ${quest.n}`, golden);
  game.toast(`Журнал обновлён: ${quest.n}`);
  game.sfx('journal');
}

// ── The party ──

/** Whoever joins has seen as much as the hero has; in the middle of a talk they go on talking from where they stand. */
export function joinParty(game: Game, pid: string): Creature {
  const there = game.roster[pid] ? undefined : game.creatures.find((c) => c.npcId === `${pid}_npc`);
  if (!game.roster[pid]) {
    const c = makeCreature(pid, { faction: 'party' });
    Object.assign(c, { pid, dlg: pid, autoLevel: true });
    if (there) {
      Object.assign(c, { x: there.x, z: there.z, ang: there.ang, model: there.model });
      if (there.spawn) game.areaState(game.area!.id).gone[there.spawn] = true;
      game.removeCreature(there);
    }
    game.roster[pid] = c;
    const level = levelForXp(game.xp);
    game.levelTo(c, level);
    learnPowers(c);
    recalc(c);
    game.sfx('journal');
  }
  if (game.active.length < 3) forceActive(game, pid);
  else {
    game.addLog(`Отряд полон. ${game.roster[pid]!.name}: ждёт в лифте.`, '#c8e0ff');
    game.toast('Отряд полон: спутник ждёт в лифте');
  }
  const member = game.roster[pid]!;
  if (there && game.dialog?.owner === there && game.active.includes(pid)) {
    Object.assign(member, { x: there.x, z: there.z });
    game.dialog.owner = member;
  }
  return member;
}

export function forceActive(game: Game, pid: string): void {
  const member = game.roster[pid];
  if (!member || game.active.includes(pid)) return;
  if (game.active.length >= 3) sendToBench(game, game.active.at(-1)!);
  game.active.push(pid);
  const { leader } = game;
  Object.assign(member, { path: null, interact: null, target: null, queue: [], faction: 'party', static: false });
  if (leader) {
    member.x = leader.x + 0.8;
    member.z = leader.z + 0.8;
    pushOut(game, member, member.radius);
    if (solid(game, Math.floor(member.x), Math.floor(member.z))) Object.assign(member, { x: leader.x, z: leader.z });
  }
  if (game.area) game.creatures.push(member);
  game.addLog(`${member.name} идёт с вами.`, '#c8e0ff');
}

export function sendToBench(game: Game, pid: string): void {
  if (pid === 'player' || !game.active.includes(pid)) return;
  game.active = game.active.filter((one) => one !== pid);
  const member = game.roster[pid]!;
  game.creatures = game.creatures.filter((c) => c !== member);
  if (game.leaderId === pid) game.leaderId = 'player';
}
