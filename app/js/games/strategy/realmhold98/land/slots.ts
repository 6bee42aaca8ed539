/*
 * Holds the rules for the seats before a game and draws the rows in which they are changed. A
 * click on a button in `drawSlots` alters the slot object itself and then calls `rules.changed`,
 * so the caller's array holds the new choice without being told what it was. `nextWho` keeps a
 * person and an opponent at the table, while `allAllied` lets the caller detect a game without
 * enemies. The setting of a difficulty is left to the caller through `pick`.
 */
import type { Regions } from '../front/views.ts';
import type { FactionId } from '../rules/types.ts';
import { DIFFICULTY, PLAYER_COLORS, PLAYER_NAMES } from '../tables/constants.ts';
import { CLASSES, FACTION_ORDER, FACTIONS } from '../tables/factions.ts';
import { HEROES } from '../tables/heroes.ts';
import { tellSpeciality } from '../tables/tell-speciality.ts';
import { drawImageOf } from '../view/art.ts';
import { INK, type Surface } from '../view/surface.ts';

export type Controller = 'human' | 'ai' | 'none';
/** Who sits on a chair, before the game. */
export interface PlayerSlot {
  who: Controller;
  faction: FactionId | 'random';
  /**
   * `null` leaves the hero open, which the button shows as any hero.
   */
  hid: string | null;
  /**
   * Counted from 0 and shown from 1; `null` means no alliance.
   */
  team: number | null;
}

const cycle: readonly Controller[] = ['ai', 'human', 'none'];
/** Who sits there after a click: somebody must play, and against somebody. */
export function nextWho(slots: readonly PlayerSlot[], index: number, mayBeHuman: boolean): Controller {
  const { who } = slots[index]!;
  const open = slots.filter((slot) => slot.who !== 'none').length;
  const humans = slots.filter((slot) => slot.who === 'human').length;
  // The third step comes back to where it began. With two open seats and no person allowed, a
  // computer seat skips both `human` and `none` and stays `ai`.
  for (let step = 1; step <= 3; step++) {
    const next = cycle[(cycle.indexOf(who) + step) % 3]!;
    // The last person cannot leave his seat, so every candidate is skipped and the function ends
    // by returning `who` unchanged.
    const isLastHuman = who === 'human' && humans === 1;
    if ((next === 'human' && !mayBeHuman) || (next === 'none' && open <= 2) || isLastHuman) continue;
    return next;
  }
  return who;
}

/** Chance decides when there is nobody else to ask. */
export const settled = (faction: PlayerSlot['faction'], random: () => number): FactionId =>
  faction === 'random' ? FACTION_ORDER[Math.floor(random() * FACTION_ORDER.length)]! : faction;
/** For maps that do not say who begins where. */
export const usualFaction = (index: number): FactionId => (index % 3 === 0 ? 'league' : 'barrows');

/** All open seats in one alliance have nobody to fight. */
export const allAllied = (slots: readonly PlayerSlot[]): boolean => {
  const open = slots.filter(({ who }) => who !== 'none');
  // Two seats without a team are enemies, hence the `null` test. With no open seat the callback
  // does not run and the answer is true.
  return open.every(({ team }) => team !== null && team === open[0]!.team);
};

const words: Readonly<Record<Controller, string>> = { human: 'Человек', ai: 'Компьютер', none: 'Закрыто' };
/**
 * Heroes marked with `story` are kept out of the choice, and a random people offers none because
 * nobody knows yet whose they would be.
 */
const heroesOf = (faction: PlayerSlot['faction']): string[] =>
  faction === 'random'
    ? []
    : Object.values(HEROES)
        .filter(({ cls, story }) => !story && CLASSES[cls]!.faction === faction)
        .map(({ id }) => id);

export interface SlotRules {
  mayBeHuman(index: number): boolean;
  fixedTeams?: boolean;
  /** The peoples that may begin there; all when the list is empty. */
  factions?(index: number): readonly FactionId[];
  /** The hero of whom the map's story tells. */
  hero?(index: number): string | null;
  changed(): void;
}

/** A row for each seat: who plays, which people, which hero, which alliance. */
export function drawSlots(
  g: Surface,
  regions: Regions,
  slots: PlayerSlot[],
  rules: SlotRules,
  [x, y, step]: readonly [number, number, number],
): void {
  // Each control adds the seat number to its id, which keeps the regions of different rows apart.
  slots.forEach((slot, at) => {
    const top = y + at * step;
    const isOpen = slot.who !== 'none';
    g.ctx.fillStyle = '#000000';
    g.ctx.fillRect(x - 1, top + 3, 16, 16);
    g.ctx.fillStyle = isOpen ? PLAYER_COLORS[at]! : '#3a3840';
    g.ctx.fillRect(x, top + 4, 14, 14);
    const button = (
      id: string,
      label: string,
      [left, w]: readonly [number, number],
      act: () => void,
      more: { off?: boolean; info?: () => readonly string[] } = {},
    ) =>
      regions.button(
        g,
        `${id}${at}`,
        label,
        [x + left, top, w, 22],
        () => {
          act();
          rules.changed();
        },
        more,
      );
    button(
      'who',
      words[slot.who],
      [20, 88],
      () => {
        slot.who = nextWho(slots, at, rules.mayBeHuman(at));
      },
      { info: () => [`${PLAYER_NAMES[at]} игрок`, 'Кто ходит за него'] },
    );
    // A closed seat shows its first button alone, through which it can be opened again.
    if (!isOpen) return;
    const allowed = rules.factions?.(at) ?? [];
    // Where the map allows one people, chance is not offered either, so the list has one entry and
    // the button is off.
    const peoples = [
      ...(allowed.length > 0 ? allowed : FACTION_ORDER),
      ...(allowed.length === 1 ? [] : ['random' as const]),
    ];
    const name = slot.faction === 'random' ? 'Кто выпадет' : FACTIONS[slot.faction].name;
    button(
      'people',
      name,
      [112, 128],
      () => {
        // Steps through the list and wraps round: of three entries, index 2 leads to (2 + 1) % 3 =
        // 0. A people missing from the list has index -1 and goes to the first entry.
        slot.faction = peoples[(peoples.indexOf(slot.faction) + 1) % peoples.length]!;
        // The chosen hero belongs to the former people, so he is let go with it.
        slot.hid = null;
      },
      {
        off: peoples.length < 2,
        info: () =>
          slot.faction === 'random'
            ? [name, 'Узнаете в понедельник']
            : [name, FACTIONS[slot.faction].trait, peoples.length < 2 ? 'На этой земле здесь живут они' : ''],
      },
    );
    const told = rules.hero?.(at) ?? null;
    // The leading `null` stands for any hero. A random people leaves that entry alone and a hero
    // of the story leaves none, so the button is off in both cases and the modulo is not reached
    // with an empty list.
    const heroes = told ? [] : [null, ...heroesOf(slot.faction)];
    button(
      'hero',
      HEROES[told ?? slot.hid ?? '']?.name ?? 'Любой герой',
      [244, 124],
      () => {
        slot.hid = heroes[(heroes.indexOf(slot.hid) + 1) % heroes.length]!;
      },
      {
        off: heroes.length < 2,
        info: () =>
          told
            ? [HEROES[told]!.name, 'Об этом герое здешний рассказ']
            : slot.hid
              ? [HEROES[slot.hid]!.name, tellSpeciality(HEROES[slot.hid]!)]
              : ['Любой герой', 'Кто первым проснётся'],
      },
    );
    if (slot.hid) drawImageOf(g.ctx, `hero/${slot.hid}`, x + 246, top + 1, 20);
    button(
      'team',
      slot.team === null ? '—' : String(slot.team + 1),
      [372, 30],
      () => {
        // Goes from none through 0, 1, 2 and 3 and back to none, so the player sees a dash and
        // then 1 to 4.
        slot.team = slot.team === null ? 0 : slot.team >= 3 ? null : slot.team + 1;
      },
      { off: rules.fixedTeams === true, info: () => ['Союз', 'Одинаковые числа не воюют'] },
    );
  });
}

/** One button for each difficulty. */
export function drawDifficulty(
  g: Surface,
  regions: Regions,
  chosen: string,
  pick: (id: string) => void,
  [x, y]: readonly [number, number],
): void {
  Object.entries(DIFFICULTY).forEach(([id, { name }], at) => {
    regions.button(g, `difficulty-${id}`, name, [x + at * 118, y, 114, 26], () => pick(id), { on: id === chosen });
  });
}
/**
 * `void` drops whatever `g.text` returns, so that callers get nothing back.
 */
export const warn = (g: Surface, x: number, y: number): void =>
  void g.text('Все в одном союзе', x, y, { size: 10, color: INK.bad });
