/*
 * Builds the panels about one member of the party: figures, belongings and the rise to a new
 * level. Every panel is made afresh from the current state and keeps no state between calls; a
 * click changes the game or the pending choice and then has the side panel redraw itself. Whose
 * panel it is, and what he is about to learn, is held by ui.side. A level-up stays a mere draft
 * there until it is confirmed.
 */
import { ITEMS } from '../data/items.ts';
import { ATTRIBUTES, CLASSES, FEATS, POWERS, SKILLS } from '../data/tables.ts';
import {
  applyLevelUp,
  attrMod,
  describe,
  fmtSigned,
  hasFeat,
  levelForXp,
  levelUpInfo,
  maxRank,
  newPowers,
  skillCost,
  skillPoints,
  skillValue,
  xpForLevel,
} from '../rules/character.ts';
import { cmdItem } from '../rules/commands.ts';
import { equip, unequip } from '../rules/goods.ts';
import type { Attribute, Creature, SkillId, Slot, Stack } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { itemRow } from './goods.ts';
import { button, make, portrait } from './parts.ts';

export const SAVE_NAMES = { fort: 'Стойкость', ref: 'Реакция', will: 'Воля' } as const;
/**
 * The order here is also the order of the rows in the bag.
 */
const slots: Readonly<Record<Slot, string>> = {
  r: 'Правая рука',
  l: 'Левая рука',
  body: 'Броня',
  cloak: 'Плащ',
  head: 'Голова',
  belt: 'Пояс',
};

export function statsBlock(c: Creature): HTMLElement {
  const d = describe(c);
  // Health below zero is shown as 0, and the row for Сила is left out for whoever has a maximum of
  // 0.
  const rows: [string, string][] = [
    ['Здоровье', `${Math.max(0, d.hp)}/${d.maxHp}`],
    ...(d.maxFp ? [['Сила', `${d.fp}/${d.maxFp}`] as [string, string]] : []),
    ['Защита', `${d.def}`],
    ['Атака', fmtSigned(d.ab)],
    ['Урон', `${d.dmg[0]}–${d.dmg[1]}`],
    ['Оружие', d.weapon],
    ['Стойкость', fmtSigned(d.fort)],
    ['Реакция', fmtSigned(d.ref)],
    ['Воля', fmtSigned(d.will)],
  ];
  return make(
    'div',
    'orb-stats',
    ...rows.map(([name, value]) => make('div', 'orb-line', make('span', '', name), make('b', '', value))),
  );
}

/**
 * Lists the whole roster or just the active members; the bag asks for the latter. Clicking a tab
 * goes through show, which drops a half-made level choice.
 */
export function memberTabs(ui: UI, all: boolean): HTMLElement {
  const game = ui.game!;
  const pids = all ? Object.keys(game.roster) : game.active;
  const tabs = pids.map((pid) => {
    const member = game.roster[pid]!;
    // Compares the objects themselves, which works because ui.side.member hands out the entry of
    // the roster.
    const tab = button('', () => ui.side.show(pid), member === ui.side.member ? 'is-chosen' : '');
    tab.append(portrait(member), member.name);
    return tab;
  });
  return make('div', 'orb-tabs', ...tabs);
}

export function sheetPanel(ui: UI): Node[] {
  const game = ui.game!;
  const c = ui.side.member;
  const attributes = (Object.keys(ATTRIBUTES) as Attribute[]).map((id) =>
    make(
      'div',
      'orb-line',
      make('span', '', ATTRIBUTES[id]),
      make('b', '', `${c.attrs[id]}`),
      make('i', '', fmtSigned(attrMod(c, id))),
    ),
  );
  const skills = (Object.keys(SKILLS) as SkillId[]).map((id) => {
    const row = make('div', 'orb-line', make('span', '', SKILLS[id].n), make('b', '', fmtSigned(skillValue(c, id))));
    row.title = SKILLS[id].t;
    return row;
  });
  // Feats and powers go into one list; an id that its table does not know disappears instead of
  // leaving an empty row.
  const traits = [...c.feats.map((id) => FEATS[id]), ...c.powers.map((id) => POWERS[id])].flatMap((one) => one ?? []);
  // Experience belongs to the party and the level to the member, so several may be due to rise at
  // the same time.
  const canRise = c.level < levelForXp(game.xp);
  const next = xpForLevel(c.level + 1);
  return [
    memberTabs(ui, true),
    make('h2', '', c.name, make('small', '', `${CLASSES[c.cls]?.n}, уровень ${c.level}. Опыт ${game.xp} из ${next}`)),
    make(
      'div',
      'orb-columns',
      make('div', '', statsBlock(c)),
      make('div', '', ...attributes, make('h3', '', 'Навыки'), ...skills),
      make('div', 'orb-list', ...traits.map(({ n, t }) => make('p', 'orb-trait', make('b', '', n), ` ${t}`))),
    ),
    ...(canRise
      ? [
          make(
            'nav',
            '',
            button('Повысить уровень', () => ui.side.open('level'), 'is-main'),
          ),
        ]
      : []),
  ];
}

export function bagPanel(ui: UI): Node[] {
  const game = ui.game!;
  const c = ui.side.member;
  // Wraps what a button does: first the deed, then the events it caused, and the new picture last
  // so that it shows the outcome of both. Should the events close the panel, redraw does nothing.
  const again = (act: () => unknown) => () => {
    act();
    ui.handleEvents();
    ui.side.redraw();
  };
  const worn = (Object.keys(slots) as Slot[]).map((slot) => {
    const id = c.equip[slot];
    const off = button(
      id ? (ITEMS[id]?.n ?? id) : 'пусто',
      again(() => unequip(game, c, slot)),
    );
    // An empty slot has nothing to take off, and things marked nodrop cannot be taken off here.
    off.disabled = !id || Boolean(ITEMS[id]?.nodrop);
    off.title = id ? 'Снять' : '';
    return make('div', 'orb-line', make('span', '', slots[slot]), off);
  });
  // Chooses the button by the kind of thing, first match first: weapons go to a hand, wearables to
  // their slot, usable things are applied, and the rest, grenades among them, get a row without a
  // button.
  const rowOf = (stack: Stack): HTMLElement => {
    const item = ITEMS[stack.id]!;
    if (item.k === 'w') {
      const row = itemRow(
        stack.id,
        stack.n,
        'В руку',
        again(() => equip(game, c, stack.id, 'r')),
      );
      // A weapon for two hands is offered for the right hand alone.
      if (!item.two)
        row.append(
          button(
            'В левую',
            again(() => equip(game, c, stack.id, 'l')),
          ),
        );
      return row;
    }
    // Whatever names no slot of its own is worn on the body.
    if (item.k === 'a' || item.k === 'e')
      return itemRow(
        stack.id,
        stack.n,
        'Надеть',
        again(() => equip(game, c, stack.id, item.slot ?? 'body')),
      );
    if (item.use && !item.use.grenade)
      return itemRow(
        stack.id,
        stack.n,
        'Применить',
        // Whoever lies there is helped by another.
        again(() => cmdItem(game, stack.id, c.dead ? game.leader : c, c)),
      );
    // The row comes with a button, so it gets an idle one that is removed again. This relies on
    // the button being the last element in the row.
    const row = itemRow(stack.id, stack.n, '', () => {});
    row.lastElementChild!.remove();
    return row;
  };
  // Sorts a copy, leaving the inventory in its own order. The sort is stable: new things move to
  // the top, and within both groups the order stays.
  const newestFirst = game.inv.toSorted((one, other) => Number(other.isNew) - Number(one.isNew));
  const rows = newestFirst.map((stack) => {
    const row = rowOf(stack);
    // The mark lasts while the bag is open; ui.side clears it on leaving.
    row.classList.toggle('is-new', stack.isNew);
    return row;
  });
  return [
    memberTabs(ui, false),
    make('h2', '', 'Вещи', make('small', '', `${game.credits} кр.`)),
    make('div', 'orb-columns is-bag', make('div', '', ...worn, statsBlock(c)), make('div', 'orb-list', ...rows)),
  ];
}

export function levelPanel(ui: UI): Node[] {
  const game = ui.game!;
  const c = ui.side.member;
  // Must come before ui.side.rising is read, which would otherwise draw up a choice for a level
  // not yet earned.
  if (c.level >= levelForXp(game.xp))
    return [
      memberTabs(ui, true),
      make('h2', '', c.name),
      make('p', '', 'Нового уровня пока нет. Он придёт с дорогой, с драками и с чужими историями.'),
    ];
  // The same object comes back on each redraw, filled at first with a suggestion. The buttons
  // below write straight into it, and that is how clicks outlive the rebuilt page.
  const choice = ui.side.rising;
  const info = levelUpInfo(c);
  const ranks = (choice.skills ??= {});
  // Ranks cost differently by skill and member: two ranks at 1 and one at 2 make 4 spent, which
  // leaves 2 out of 6 points.
  const spent = (Object.keys(ranks) as SkillId[]).reduce((sum, id) => sum + (ranks[id] ?? 0) * skillCost(c, id), 0);
  const left = skillPoints(c) - spent;
  const redraw = (act: () => void) => () => {
    act();
    ui.side.redraw();
  };
  const skills = (Object.keys(SKILLS) as SkillId[]).map((id) => {
    const less = button(
      '−',
      redraw(() => void (ranks[id] = (ranks[id] ?? 0) - 1)),
    );
    const more = button(
      '+',
      redraw(() => void (ranks[id] = (ranks[id] ?? 0) + 1)),
    );
    // Stops at zero, so ranks learned on earlier levels cannot be sold back.
    less.disabled = !ranks[id];
    // Blocked when the points do not reach, as with 1 left and a price of 2, or when learned and
    // chosen ranks together meet the limit: 3 and 1 against a limit of 4.
    more.disabled = left < skillCost(c, id) || (c.skills[id] ?? 0) + (ranks[id] ?? 0) >= maxRank(c, id, info.level);
    return make(
      'div',
      'orb-line',
      make('span', '', SKILLS[id].n),
      less,
      make('b', '', `${(c.skills[id] ?? 0) + (ranks[id] ?? 0)}`),
      more,
    );
  });
  const attributes = info.attr
    ? (Object.keys(ATTRIBUTES) as Attribute[]).map((id) =>
        button(
          `${ATTRIBUTES[id]} ${c.attrs[id]}`,
          redraw(() => void (choice.attr = id)),
          choice.attr === id ? 'is-chosen' : '',
        ),
      )
    : [];
  // Feats the member already has are not offered. A click replaces the list, so one pick remains.
  const feats = info.feats
    ? Object.keys(FEATS)
        .filter((id) => !hasFeat(c, id))
        .map((id) => {
          const entry = button(
            FEATS[id]!.n,
            redraw(() => void (choice.feats = [id])),
            choice.feats?.includes(id) ? 'is-chosen' : '',
          );
          entry.title = FEATS[id]!.t;
          return entry;
        })
    : [];
  const learnable = newPowers(c, info.level);
  const power = choice.power ?? learnable[0];
  const powers = learnable.map((id) => {
    const entry = button(
      POWERS[id]!.n,
      redraw(() => void (choice.power = id)),
      id === power ? 'is-chosen' : '',
    );
    entry.title = POWERS[id]!.t;
    return entry;
  });
  // Points may be left unspent; nothing here insists on them.
  const confirm = () => {
    applyLevelUp(c, choice);
    ui.sfx('level');
    // Looks at the level after the rise. If experience suffices for another, the panel opens
    // again, and opening discards the used choice so that a new suggestion is made.
    ui.side.open(c.level < levelForXp(game.xp) ? 'level' : 'sheet');
  };
  return [
    memberTabs(ui, true),
    make('h2', '', `${c.name}: уровень ${info.level}`),
    make(
      'div',
      'orb-columns',
      make('div', '', make('h3', '', `Навыки (очков: ${left})`), ...skills),
      make(
        'div',
        '',
        ...(info.attr ? [make('h3', '', 'Свойство +1'), make('div', 'orb-chips', ...attributes)] : []),
        ...(info.feats
          ? [
              make('h3', '', 'Черта'),
              make('div', 'orb-chips', ...feats),
              make('p', '', FEATS[choice.feats?.[0] ?? '']?.t ?? ''),
            ]
          : []),
        ...(power
          ? [make('h3', '', 'Чему научит море'), make('div', 'orb-chips', ...powers), make('p', '', POWERS[power]!.t)]
          : []),
      ),
    ),
    make('nav', '', button('Готово', confirm, 'is-main')),
  ];
}
