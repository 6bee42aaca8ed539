/*
 * Translates the events of the rules into what the player gets: a note, a sound, a question with
 * its answers, or nothing. tell tries the special kinds one after another and returns at the first
 * that fits; whatever is left ends in the last line, which picks a sound by type. The questions
 * carry closures, so the world changes through join, accept, decline or call only when an answer
 * runs them. Some events act at once: a visit invites the guest and a read paper may open the
 * news.
 */
import { accept, decline, rewardText } from '../rules/opps.ts';
import { call, NANNY_HOUR } from '../rules/services.ts';
import { FAMILY_LIMIT, invite, join } from '../rules/social.ts';
import { isAtLeast, type WorldEvent } from '../rules/types.ts';
import { OPPS } from '../tables/opps.ts';
import type { UI } from '../ui.ts';
import type { Ask } from './questions.ts';
import type { SoundName } from './sounds.ts';

export interface Happening {
  note?: string | undefined;
  bad?: boolean;
  sound?: SoundName | undefined;
  ask?: Ask | undefined;
}

const sounds: Readonly<Record<string, SoundName>> = {
  fire: 'fire',
  wish: 'wish',
  dream: 'dream',
  reward: 'wish',
  skill: 'skill',
  catch: 'pick',
  visit: 'knock',
  party: 'cheer',
  upkeep: 'crash',
  paper: 'paper',
  fail: 'bad',
};

/** Turns what the rules tell into a note, a sound, or a question. */
export function tell(ui: UI, event: WorldEvent): Happening {
  const { world } = ui.game;
  // Without a sim the index is -1, which finds nobody, so the branches that need a person are
  // passed over.
  const sim = world.dollhome[event.sim ?? -1];
  const note = event.quiet ? undefined : event.text;
  if (event.type === 'sound') {
    const away = Math.hypot(Number(event.x) - ui.camera.x, Number(event.z) - ui.camera.z);
    // The sound counts only within 24 of the camera; farther away the event leaves no trace.
    return away < 24 ? { sound: event.name as SoundName } : {};
  }
  if (event.type === 'readPaper') {
    // Opens the news only for the selected sim and only when no page is open, so reading never
    // replaces what the player is looking at.
    if (sim === ui.selected && ui.page === '') ui.toggle('news');
    return {};
  }
  if (event.type === 'join' && sim) return askJoin(ui, sim.id, Number(event.with));
  if (event.type === 'opp' && event.offer) return { note, ...askOpp(ui, String(event.opp)) };
  if (event.type === 'nanny') return { ask: askNanny(ui, event.text ?? '') };
  if (event.type === 'visit' && event.guest !== undefined && sim) {
    // The invitation is made here, and a refused one is dropped without a note.
    const comes = invite(
      world,
      sim,
      world.dollhome[Number(event.guest)]!,
      'guest',
      Number(event.in),
      Number(event.stay),
    );
    return comes ? { note, sound: 'ring' } : {};
  }
  if (event.type === 'money')
    return { note, sound: Number(event.amount) > 0 ? 'money' : event.bad ? 'bad' : undefined };
  if (event.promoted) return { note, sound: 'promoted' };
  // A quiet event has no note and so no sound. Bad news takes the bad sound over the one in the
  // table, except for fire, which keeps its own.
  return { note, sound: note ? (event.bad && event.type !== 'fire' ? 'bad' : sounds[event.type]) : undefined };
}

function askJoin(ui: UI, id: number, spouse: number): Happening {
  const { world } = ui.game;
  const sim = world.dollhome[id]!;
  if (world.family.includes(sim)) return {};
  // The limit is checked before asking, so a full family gets a note in place of a question.
  if (world.family.length >= FAMILY_LIMIT)
    return { note: `В семье уже ${FAMILY_LIMIT} человек, ${sim.name} останется жить у себя`, bad: true };
  // An event that names no spouse gives NaN here, which finds nobody, and the wedding is left out
  // of the text.
  const wedding = world.dollhome[spouse] ? `Свадьба: ${world.dollhome[spouse].name} и ${sim.name}. ` : '';
  return {
    ask: {
      title: 'Переезд',
      text: `${wedding}${sim.name} переедет к вам или останется жить у себя?`,
      yes: 'Переехать к нам',
      no: 'Жить у себя',
      run: () => void join(world, sim),
    },
  };
}

function askOpp(ui: UI, id: string): Happening {
  const { world } = ui.game;
  const { offer } = world.opps;
  const row = OPPS[id];
  // accept and decline are given the world alone, so the question is put only while the offer
  // standing there is the one the event speaks of.
  if (!row || offer?.id !== id) return {};
  return {
    sound: 'ring',
    ask: {
      title: `${offer.work ? 'На работе: ' : 'Звонок: '}${row.title}`,
      text: `${world.dollhome[offer.sim]!.name}. ${row.text} Срок ${row.days} дн., награда: ${rewardText(row)}.`,
      yes: 'Взяться',
      no: 'Отказаться',
      run: () => accept(world),
      cancel: () => decline(world),
    },
  };
}

function askNanny(ui: UI, text: string): Ask {
  const { world } = ui.game;
  // The first in the family who is at least a teen makes the call; failing that it is the selected
  // sim, who must then exist.
  const caller = world.family.find((one) => isAtLeast(one, 'teen')) ?? ui.selected!;
  return {
    title: 'Малыш один',
    text: `${text}. Вызвать няню? Она будет приходить сама, когда малыша не с кем оставить, §${NANNY_HOUR} в час.`,
    yes: 'Вызвать няню',
    no: 'Не надо',
    run: () => void call(world, caller, 'nanny'),
  };
}
