/*
 * Leads the hero through the list of orders of his side, one at a time. `g.quest` holds the step,
 * the state and the order's notes `d`; the state goes from offer to active to done, then to the
 * offer of the next step, or to finished after the last. `accept` begins an order, `update` finds
 * that it is fulfilled, and `complete` pays for it and moves on. The marker and the goal text are
 * worked out anew from that same record, so they follow a change of state without being told. An
 * outcast is sent to the crier before anything else.
 */
import { addGold, give } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { isOutcast } from '../rules/hostility.ts';
import { fullName, spawn } from '../rules/people.ts';
import type { Actor, Happening, Marker, QuestRecord, Side } from '../rules/records.ts';
import { daysText, daysToForget, guardDuty, pardonPrice } from './discipline.ts';
import { ELF } from './elf.ts';
import { EMP } from './emp.ts';
import { EVIL } from './evil.ts';
import { stepMeetings } from './meetings.ts';
import { OPINIONS } from './opinions.ts';
import { at, type Order, person, place } from './order.ts';

const lists: Readonly<Record<Side, readonly Order[]>> = { elf: ELF, emp: EMP, evil: EVIL };

export const list = (g: Game): readonly Order[] => lists[g.pf];
/**
 * While the state is done this is still the fulfilled order, since the step moves on only in
 * `complete`.
 */
export const cur = (g: Game): Order | undefined => (g.quest.state === 'finished' ? undefined : list(g)[g.quest.step]);

/** Who gives the orders, as long as he lives. The Evil One's army reads them from a table. */
export const giverOf = (g: Game): Actor | undefined =>
  g.pf === 'evil'
    ? undefined
    : g.actors.find(
        (a) =>
          !a.dead && a.fac === g.pf && (a.tags.has('giver') || a.kind === (g.pf === 'elf' ? 'elder' : 'commander')),
      );

/** By next morning a fallen giver's post is taken by somebody who did not ask for it. */
export function newGiver(g: Game): void {
  // A living giver is left alone, so calling this again puts no second one on the post.
  if (g.pf === 'evil' || giverOf(g)) return;
  const [kind, post, title] =
    g.pf === 'elf'
      ? (['elfguard', 'elder', 'Старейшина поневоле'] as const)
      : (['guard', 'commander', 'Воевода поневоле'] as const);
  const spot = g.world.spots[post]!;
  // The successor keeps the kind of a simple guard, so only the tag lets `giverOf` find him.
  // `goalText` also looks for that tag, to call him by his own name.
  const a = spawn(g, kind, spot.x, spot.z, {
    tags: ['giver'],
    role: 'boss',
    title,
    ai: { mode: 'post', post: { ...spot } },
  });
  g.msg(
    `${a.name} теперь ${title.charAt(0).toLowerCase()}${title.slice(1)}. Он недоволен, но приказы те же.`,
    '#e0d0a0',
  );
}

function putState(g: Game, state: QuestRecord['state']): void {
  g.quest.state = state;
  // Sent after the state is set, so whoever hears of it finds the record already changed.
  g.emit('quest', { step: g.quest.step, state });
}

export function accept(g: Game): string {
  const order = cur(g);
  if (!order || g.quest.state !== 'offer') return '';
  // The notes are replaced, not added to, so nothing of an earlier order stays. They must be there
  // before `start`, which may build on them.
  g.quest.d = { ...order.first?.(g) };
  putState(g, 'active');
  order.start?.(g, g.quest);
  return order.offer;
}

export function complete(g: Game): string | undefined {
  const order = cur(g);
  const { quest } = g;
  // Only a fulfilled order is paid, and the state changes below, so a second call gives nothing
  // twice.
  if (!order || quest.state !== 'done') return undefined;
  // The report is made first, while the notes it may tell of are still there.
  const text = order.reportFn ? order.reportFn(g, quest) : order.report;
  const { gold = 0, items = [], rep = 0 } = order.reward ?? {};
  if (gold) addGold(g, g.player, gold);
  for (const [id, n] of items) give(g, g.player, id, n);
  // Standing stays between -100 and 100: 95 and a reward of 10 give 100.
  g.rep[g.pf] = Math.min(100, Math.max(-100, g.rep[g.pf] + rep));
  if (order.ending) {
    quest.ended = order.ending;
    g.emit('ending', { fac: order.ending });
  }
  // Step and notes change before the state is announced, so the happening carries the new step.
  // With eight orders, the last one takes the step from 7 to 8, and the state becomes finished.
  quest.step++;
  quest.d = {};
  putState(g, quest.step < list(g).length ? 'offer' : 'finished');
  return text;
}

const reportTo: Readonly<Record<Side, string>> = {
  elf: 'Доложите Ясеню.',
  emp: 'Доложите воеводе.',
  evil: 'Вернитесь к военному столу.',
};

export function update(g: Game, dt: number): void {
  // Duty and meetings go on whatever the state of the order, even when none has been accepted.
  if (g.pf === 'emp') guardDuty(g);
  stepMeetings(g);
  const order = cur(g);
  if (!order || g.quest.state !== 'active' || !order.update(g, g.quest, dt)) return;
  putState(g, 'done');
  g.msg(`Приказ «${order.title}» выполнен. ${reportTo[g.pf]}`, '#ffd080');
  // Such an order reports itself at once, as a note. For the Evil One's side the next one is
  // accepted in the same breath; the others must still go to their giver.
  if (!order.auto) return;
  const report = complete(g);
  if (report) g.emit('note', { text: report, title: order.title });
  const next = cur(g);
  if (g.pf !== 'evil' || !next) return;
  accept(g);
  g.emit('note', { text: next.offer, title: next.title });
}

export function on(g: Game, { type, d }: Happening): void {
  if (g.quest.state === 'active') cur(g)?.on?.(g, g.quest, type, d as Record<string, unknown>);
}

export function marker(g: Game): Marker | undefined {
  const order = cur(g);
  if (!order) return undefined;
  // Comes before the order, even a running one. Without a living crier the marker points at the
  // town.
  if (isOutcast(g)) return at(person(g, 'crier') ?? place(g, 'town'), 'Глашатай: прощение', 'talk');
  if (g.quest.state === 'active') return order.marker?.(g, g.quest);
  if (g.pf === 'evil') return { ...g.world.spots.wartable!, label: 'Военный стол', act: 'talk' };
  const giver = giverOf(g);
  return giver && { x: giver.x, z: giver.z, label: giver.name, act: 'talk' };
}

export function goalText(g: Game): string {
  const { state, ended } = g.quest;
  const order = cur(g);
  if (state === 'finished' || !order)
    return ended ? 'Кампания пройдена. Долина ваша: делайте что хотите.' : 'Приказов больше нет.';
  if (isOutcast(g))
    return `Свои гонят вас вилами! Прощение выкрикивает глашатай в Развилках: ${pardonPrice} зол.! Или ${daysText(daysToForget(g))} не попадайтесь!`;
  if (state !== 'active' && g.pf !== 'evil' && !giverOf(g))
    return 'Приказы некому отдавать! К утру кто-нибудь займёт пост! Выспитесь!';
  if (state === 'done') return g.pf === 'evil' ? 'Вернитесь к военному столу.' : 'Доложите о выполнении.';
  if (state === 'active') return order.progress ? `${order.goal} ${order.progress(g, g.quest)}` : order.goal;
  if (g.pf === 'evil') return 'Подойдите к военному столу в форте.';
  // Only an offer gets this far, and a missing giver has been answered for above, so there is
  // somebody to name.
  const isNew = giverOf(g)?.tags.has('giver');
  if (isNew) return `Поговорите: ${fullName(giverOf(g)!)}.`;
  return `Поговорите с ${g.pf === 'elf' ? 'Ясенем у большого дуба.' : 'воеводой Груздем во дворе дворца.'}`;
}

/** The crier's view of what the hero is doing just now. */
export const opinion = (g: Game): string | undefined => {
  const order = g.quest.state === 'active' ? cur(g) : undefined;
  return order && `Приказ! «${order.title}»! ${OPINIONS[order.title] ?? ''}`;
};

export const orders = { update, on, newGiver, opinion };
