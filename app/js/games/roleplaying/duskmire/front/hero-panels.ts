/*
 * Builds the hero, quest and spell book panels as fresh elements from the present state of the
 * game, along with the spell mark and texts used elsewhere. A built panel does not follow later
 * changes: a click changes the game first and then calls ui.refresh. The panels need ui.game to be
 * set. Learned spells, scrolls, staffs and skills can share an id, so a ready spell is told by id
 * and source together.
 */
import { make } from '#lib/make.ts';
import { spendPoint } from '../rules/character.ts';
import { manaCost, type SelectorEntry, spellDamage, spellLevel } from '../rules/spells.ts';
import { questLog } from '../rules/talk.ts';
import type { StatKey } from '../rules/types.ts';
import { CLASSES, SKILLS, XP } from '../tables/classes.ts';
import { SPELLS, spellList } from '../tables/spells.ts';
import type { UI } from '../ui.ts';
import { spellIconURL } from '../view/spell-icons.ts';
import { button, onBoth } from './parts.ts';

const stats: readonly (readonly [key: StatKey, name: string])[] = [
  ['str', 'Сила'],
  ['mag', 'Магия'],
  ['dex', 'Ловкость'],
  ['vit', 'Живучесть'],
];

const row = (name: string, value: string | number, ...more: Node[]) =>
  make('div', 'mire98-row', make('span', '', name), make('b', '', String(value)), ...more);

export function heroPanel(ui: UI): HTMLElement {
  const game = ui.game!;
  const { hero } = game;
  const own = hero.stats;
  const panel = make('div', 'mire98-panel', make('h3', '', hero.name));
  panel.append(make('div', 'mire98-under', `${CLASSES[hero.cls].name}, уровень ${hero.level}`));
  // Index level holds what the next level needs, as the present one sits at level - 1. Past the
  // last entry this is undefined and a dash is shown.
  const next = XP[hero.level];
  panel.append(row('Опыт', hero.xp.toLocaleString('ru')), row('Следующий уровень', next?.toLocaleString('ru') ?? '—'));
  panel.append(make('hr'));
  for (const [key, name] of stats) {
    // The limit is held against the base value, not the total shown in the row, so a raised total
    // does not block the button. With a base of 20, a total of 30 and a limit of 25, a point can
    // still be spent.
    const isFull = hero.base[key] >= CLASSES[hero.cls].max[key];
    const add = () => {
      spendPoint(game, key);
      ui.audio.play('menu');
      ui.refresh();
    };
    const line = row(name, own[key]);
    // A total above the base value is shown in blue.
    if (own[key] > hero.base[key]) line.querySelector('b')!.style.color = '#8fa0ff';
    if (hero.points > 0) line.append(button('+', `add-${key}`, add, { className: 'is-plus', isDisabled: isFull }));
    panel.append(line);
  }
  if (hero.points > 0) panel.append(make('div', 'mire98-points', `Очков: ${hero.points}`));
  panel.append(
    make('hr'),
    row('Урон', `${own.dmgMin}–${own.dmgMax}`),
    row('Меткость', `${own.toHit}%`),
    row('Броня', own.ac),
    row('Отражение щитом', `${Math.min(75, own.block)}%`),
    row('Здоровье', `${Math.ceil(hero.life)} / ${own.maxLife}`),
    row('Мана', `${Math.floor(hero.mana)} / ${own.maxMana}`),
    row('Защита: огонь, молния', `${own.resFire}%, ${own.resLight}%`),
  );
  return panel;
}

export function questPanel(ui: UI): HTMLElement {
  const panel = make('div', 'mire98-panel', make('h3', '', 'Задания'));
  const list = make('div', 'mire98-quests');
  panel.append(list);
  // Sorts a copy, so the list from questLog keeps its order. Lower states come first, with state
  // 2, styled as done, behind them; equal states keep their order.
  const entries = questLog(ui.game!).toSorted((one, other) => one.state - other.state);
  for (const { name, text, state } of entries)
    list.append(make('div', `mire98-quest ${state === 2 ? 'done' : ''}`, make('b', '', name), make('p', '', text)));
  if (entries.length === 0)
    panel.append(make('p', 'mire98-empty', 'Заданий пока нет. Поговорите с жителями Харроумира.'));
  return panel;
}

/** The same picture in book, selector and control panel. */
export function spellMark(id: string, size = 30): HTMLElement {
  const sign = make('img');
  // Without draggable off, a press and move on the picture would start the browser's own image
  // drag.
  Object.assign(sign, { src: spellIconURL(id), draggable: false });
  const mark = make('span', 'mire98-mark', sign);
  Object.assign(mark.style, { width: `${size}px`, height: `${size}px` });
  return mark;
}

export function bookPanel(ui: UI): HTMLElement {
  const game = ui.game!;
  const { hero } = game;
  const panel = make('div', 'mire98-panel is-right', make('h3', '', 'Заклинания'));
  const list = make('div', 'mire98-spells');
  for (const { id, name, about } of spellList) {
    // A spell with no entry counts as level 0, thus unknown.
    const isKnown = (hero.spells[id] ?? 0) > 0;
    // Spells marked scrollOnly stay out of the book unless the hero has a level in them; other
    // unknown ones are listed as unread.
    if (!isKnown && SPELLS[id]!.scrollOnly) continue;
    const [least, most] = spellDamage(game, id, spellLevel(game, id));
    // The damage part is left out when the upper bound is 0.
    const second = isKnown
      ? `Уровень ${spellLevel(game, id)} · мана ${manaCost(game, id)}${most ? ` · урон ${least}–${most}` : ''}`
      : 'Не прочитано';
    const entry = make(
      'div',
      `mire98-spell ${isKnown ? '' : 'is-unknown'}`,
      spellMark(id, 24),
      make('b', '', name),
      make('small', '', second),
    );
    entry.title = about;
    // The source counts too: with the same spell readied from a scroll, the book marks nothing.
    if (hero.ready.id === id && hero.ready.src === 'spell') entry.classList.add('is-ready');
    // Unknown entries get no handler, so they cannot be made ready from here.
    if (isKnown)
      onBoth(entry, () => {
        hero.ready = { id, src: 'spell' };
        ui.refresh();
      });
    list.append(entry);
  }
  panel.append(list);
  return panel;
}

/** The two lines that a choice of the selector shows. */
export function spellText(ui: UI, entry: SelectorEntry): readonly [name: string, second: string] {
  // The defaults cover entries without these fields: level 1, and a count of 0.
  const { id, src, name, level = 1, mana, count = 0 } = entry;
  // The other sources return early, so damage and mana are worked out for learned spells alone. An
  // id with source 'skill' must have an entry in SKILLS.
  if (src === 'skill') return [`${name} — умение`, SKILLS[id]!.about];
  if (src === 'scroll') return [`${name} (свиток)`, `Осталось свитков: ${count}`];
  if (src === 'staff') return [`${name} (посох)`, `Зарядов: ${count}`];
  const [least, most] = spellDamage(ui.game!, id, level);
  return [`${name}, уровень ${level}`, `Мана: ${mana}${most > 0 ? ` · Урон: ${least}-${most}` : ''}`];
}
