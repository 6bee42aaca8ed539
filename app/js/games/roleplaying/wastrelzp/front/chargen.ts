import { make } from '#lib/make.ts';
import { clamp, esc, plural } from '../rules/core.ts';
import { PERKS, SKILLS, STATS, TRAITS } from '../tables/person.ts';
import type { PanelRecord, UI } from '../ui.ts';
import { message } from './menus.ts';

export function paperPanel(ui: UI, title: string, label: string): HTMLElement {
  const paper = make('div', 'zp-paper');
  paper.innerHTML = `<header><b>${esc(title)}</b><span>${esc(label)}</span></header>
    <div class="zp-form"><div></div><div></div></div>
    <footer><p></p><button type="button" class="zp-stamp" data-key="back">Назад</button><button type="button" class="zp-stamp" data-key="next">Далее</button></footer>`;
  const el = make('div', 'zp-panel', paper);
  for (const type of ['mousedown', 'pointerdown']) el.addEventListener(type, (event) => event.stopPropagation());
  ui.stage.lightOne(el);
  return el;
}

const steps = ['name', 'gto', 'traits', 'tags', 'done'] as const;
const pool = 5;
const [mostTraits, mostTags] = [2, 3];
const looks = [
  { name: 'Мужчина', sex: 'm', hair: 'short' },
  { name: 'Женщина', sex: 'f', hair: 'long' },
] as const;

/** Which sign of a row was pressed, minus or plus; its name only shows what it means. */
const signAt = (row: HTMLElement, { clientX }: MouseEvent): number => {
  const { left, right } = row.lastElementChild!.getBoundingClientRect();
  return clientX < left - 8 ? 0 : Math.sign(clientX - (left + right) / 2);
};

export function openChargen(ui: UI, done: () => void): void {
  const { player } = ui.game!;
  const { sheet } = player;
  const state = { step: 0, sel: 0 };
  const el = paperPanel(ui, 'Бланк живого', 'Форма 14-б, два экземпляра');
  const [left, right] = [...el.querySelectorAll<HTMLElement>('.zp-form > div')] as [HTMLElement, HTMLElement];
  const info = el.querySelector('footer p')!;
  const left_points = () => pool - STATS.reduce((sum, { id }) => sum + (sheet.stats[id] ?? 5) - 5, 0);

  const bump = (by: number) => {
    const { id } = STATS[state.sel]!;
    const next = clamp((sheet.stats[id] ?? 5) + by, 1, 10);
    if (by > 0 && left_points() <= 0) return;
    sheet.stats[id] = next;
  };
  const toggle = (list: string[], id: string, most: number) => {
    const at = list.indexOf(id);
    if (at >= 0) list.splice(at, 1);
    else if (list.length < most) list.push(id);
  };
  const toggleTrait = () => toggle(sheet.traits, TRAITS[state.sel]!.id, mostTraits);
  const toggleTag = () => toggle(sheet.tags, SKILLS[state.sel]!.id, mostTags);

  const rows = (list: readonly { name: string; mark: string }[], press: (at: number) => void) => {
    left.replaceChildren(
      ...list.map(({ name, mark }, at) => {
        const row = make('button', `zp-line${at === state.sel ? ' is-lit' : ''}`);
        row.type = 'button';
        row.tabIndex = -1;
        row.innerHTML = `<span>${esc(name)}</span><b>${mark}</b>`;
        row.addEventListener('pointerenter', () => {
          if (state.sel === at) return;
          state.sel = at;
          draw();
        });
        row.addEventListener('click', (event) => {
          state.sel = at;
          press(signAt(row, event));
          draw();
        });
        return row;
      }),
    );
  };
  const write = (title: string, text: string, more = '') => {
    right.innerHTML = `<h3>${esc(title)}</h3><p>${esc(text)}</p>${more ? `<p class="dim">${esc(more)}</p>` : ''}`;
  };

  const tellName = () => {
    info.textContent =
      player.name === 'Курьер' ? 'Можно не отвечать. Запишем: Курьер.' : `Запишем: ${player.name}. Обратно не сотрём.`;
  };
  const forgotten = () => {
    const free = left_points();
    const tags = mostTags - sheet.tags.length;
    if (free <= 0 && tags <= 0) return '';
    const points = free > 0 && `${free} ${plural(free, 'очко', 'очка', 'очков')}`;
    const skills = tags > 0 && `${tags} ${plural(tags, 'навык', 'навыка', 'навыков')}`;
    return `Вы не взяли ${[points, skills].filter(Boolean).join(' и ')}. Отдаём даром, «Назад» вон там.`;
  };

  const forms: Readonly<Record<(typeof steps)[number], () => void>> = {
    name() {
      const field = make('input', 'zp-name');
      Object.assign(field, {
        type: 'text',
        maxLength: 20,
        value: player.name === 'Курьер' ? '' : player.name,
        placeholder: 'Курьер',
      });
      field.addEventListener('input', () => {
        player.name = field.value.trim() || 'Курьер';
        tellName();
      });
      const row = make('div', 'zp-sexes');
      for (const { name, sex, hair } of looks) {
        const one = make('button', `zp-stamp${(player.look?.sex ?? 'm') === sex ? ' is-on' : ''}`, name);
        one.type = 'button';
        one.addEventListener('click', () => {
          player.look = { ...player.look, sex, hair };
          draw();
        });
        row.append(one);
      }
      left.replaceChildren(
        make('h3', '', 'Фамилия, имя, кличка'),
        field,
        make('h3', '', 'Пол (нужное подчеркнуть, ненужное не вычёркивать)'),
        row,
      );
      write(
        'Кто вы такой?',
        'Доктор заглядывает через плечо. «Пишите разборчиво. По этому бланку вас будут лечить, кормить и, извините, вспоминать».',
      );
      tellName();
    },
    gto() {
      rows(
        STATS.map(({ id, name }) => ({ name, mark: `− ${sheet.stats[id] ?? 5} +` })),
        (by) => bump(by),
      );
      const { name, desc } = STATS[state.sel]!;
      write(name, desc, 'Стрелки влево и вправо: меньше, больше. Ниже пяти тоже можно: сдача остаётся вам.');
      info.textContent = `Осталось очков: ${left_points()}`;
    },
    traits() {
      rows(
        TRAITS.map(({ id, name }) => ({ name, mark: sheet.traits.includes(id) ? '✗' : '' })),
        toggleTrait,
      );
      const { name, desc } = TRAITS[state.sel]!;
      write(name, desc, 'Черты: до двух. Каждая чего-нибудь стоит. Можно ни одной, но кто вам поверит?');
      info.textContent = `Выбрано ${sheet.traits.length} из ${mostTraits}. Пробел ставит крестик.`;
    },
    tags() {
      rows(
        SKILLS.map(({ id, name }) => ({
          name: `${name} ${sheet.skill(id)}`,
          mark: sheet.tags.includes(id) ? '✗' : '',
        })),
        toggleTag,
      );
      const { name, desc } = SKILLS[state.sel]!;
      write(name, desc, 'Три навыка получат по пятнадцать очков. Что умели до того, как упали?');
      info.textContent = `Отмечено ${sheet.tags.length} из ${mostTags}.`;
    },
    done() {
      left.innerHTML = `<h3>${esc(player.name)}</h3><p>${STATS.map(({ id, short }) => `${short} ${sheet.stats[id] ?? 5}`).join(', ')}</p><p>${esc(sheet.traits.map((id) => TRAITS.find((one) => one.id === id)!.name).join(', ') || 'Без особых примет')}</p><p>${esc(sheet.tags.map((id) => SKILLS.find((one) => one.id === id)!.name).join(', ') || 'Ничего не умеет. Честный человек')}</p>`;
      write(
        'Печать',
        'Доктор дышит на печать и прикладывает её к бланку, к столу и немного к вам. «Поздравляю. Теперь вы числитесь».',
      );
      info.textContent = forgotten() || 'Подпись не обязательна, её никто не читает.';
    },
  };
  const draw = () => {
    const step = steps[state.step]!;
    forms[step]();
    el.querySelector<HTMLElement>('[data-key="next"]')!.textContent = step === 'done' ? 'Встать' : 'Далее';
    el.querySelector<HTMLButtonElement>('[data-key="back"]')!.disabled = state.step === 0;
    if (step !== 'name') el.querySelector<HTMLElement>('[data-key="next"]')!.focus({ preventScroll: true });
  };
  const go = (by: number) => {
    ui.audio.uiSound('click');
    if (state.step + by >= steps.length) {
      finish();
      return;
    }
    state.step = clamp(state.step + by, 0, steps.length - 1);
    state.sel = 0;
    draw();
  };
  const finish = () => {
    player.refreshMax();
    player.hp = player.hpMax * 0.7;
    player.healLimbs(true);
    player.ap = sheet.apMax;
    ui.closePanel(panel);
    done();
  };
  el.querySelector('[data-key="back"]')!.addEventListener('click', () => go(-1));
  el.querySelector('[data-key="next"]')!.addEventListener('click', () => go(1));
  const panel: PanelRecord = {
    el,
    modal: true,
    key(code, event) {
      const isField = event?.target instanceof HTMLInputElement;
      if (code === 'Enter' || code === 'Pad0') {
        event?.preventDefault();
        go(1);
        return true;
      }
      if (isField) return false;
      const step = steps[state.step]!;
      const count = { gto: STATS.length, traits: TRAITS.length, tags: SKILLS.length }[step as 'gto'] ?? 0;
      const up = { ArrowUp: -1, ArrowDown: 1 }[code];
      if (count > 0 && up) state.sel = (state.sel + up + count) % count;
      else if (step === 'gto' && (code === 'ArrowLeft' || code === 'ArrowRight')) bump(code === 'ArrowLeft' ? -1 : 1);
      else if (step === 'traits' && code === 'Space') toggleTrait();
      else if (step === 'tags' && code === 'Space') toggleTag();
      else return false;
      draw();
      return true;
    },
  };
  ui.openPanel(panel);
  draw();
}

export function pickGtoStat(ui: UI): void {
  const { player } = ui.game!;
  const buttons = STATS.filter(({ id }) => (player.sheet.stats[id] ?? 5) < 10).map(({ id, short }) => ({
    label: `${short} ${player.sheet.stats[id] ?? 5}`,
    fn: () => {
      player.sheet.stats[id] = (player.sheet.stats[id] ?? 5) + 1;
      player.refreshMax();
    },
  }));
  if (buttons.length > 0) message(ui, 'Сдал нормы ГТО', 'Какую характеристику повысить?', buttons, { modal: true });
}
export function pickExtraTag(ui: UI): void {
  const { sheet } = ui.game!.player;
  const buttons = SKILLS.filter(({ id }) => !sheet.tags.includes(id)).map(({ id, name }) => ({
    label: name,
    fn: () => void sheet.tags.push(id),
  }));
  if (buttons.length > 0) message(ui, 'Призвание', 'Отметьте ещё один навык (+15):', buttons, { modal: true });
}

/** Points for skills first, then perks, one for each even level. Whoever puts it off may go on to `later`. */
export function openLevelUp(ui: UI, later: () => void): void {
  const { player } = ui.game!;
  const { sheet } = player;
  const el = paperPanel(ui, `Уровень ${sheet.level}`, 'Форма 15, о росте над собой');
  const [left, right] = [...el.querySelectorAll<HTMLElement>('.zp-form > div')] as [HTMLElement, HTMLElement];
  let sel = 0;
  const given: Record<string, number> = {};
  const isSkills = sheet.pendingSkill > 0;
  const perks = PERKS.filter(({ id, level, ranks = 1 }) => level <= sheet.level && (sheet.perks[id] ?? 0) < ranks);
  const add = (by: number) => {
    const { id } = SKILLS[sel]!;
    if ((by > 0 && (sheet.pendingSkill <= 0 || sheet.skill(id) >= 100)) || (by < 0 && !given[id])) return;
    given[id] = (given[id] ?? 0) + by;
    sheet.points[id] = (sheet.points[id] ?? 0) + by;
    sheet.pendingSkill -= by;
  };
  const draw = () => {
    const list = isSkills
      ? SKILLS.map(({ id, name }) => ({ name, mark: `− ${sheet.skill(id)} +` }))
      : perks.map(({ id, name }) => ({ name, mark: sheet.perks[id] ? `${sheet.perks[id]}` : '' }));
    left.replaceChildren(
      ...list.map(({ name, mark }, at) => {
        const row = make('button', `zp-line${at === sel ? ' is-lit' : ''}`);
        row.type = 'button';
        row.tabIndex = -1;
        row.innerHTML = `<span>${esc(name)}</span><b>${mark}</b>`;
        row.addEventListener('click', (event) => {
          sel = at;
          if (isSkills) add(signAt(row, event));
          draw();
        });
        return row;
      }),
    );
    left.children[sel]?.scrollIntoView({ block: 'nearest' });
    const now = isSkills ? SKILLS[sel]! : perks[sel];
    right.innerHTML = now
      ? `<h3>${esc(now.name)}</h3><p>${esc(now.desc)}</p>`
      : '<p>Учить вас больше нечему. Учите сами.</p>';
    el.querySelector('footer p')!.textContent = isSkills
      ? `Очков навыков: ${sheet.pendingSkill}`
      : `Перков: ${sheet.pendingPerk}`;
    el.querySelector<HTMLElement>('[data-key="next"]')!.textContent = isSkills ? 'Готово' : 'Выбрать';
    el.querySelector<HTMLElement>('[data-key="next"]')!.focus({ preventScroll: true });
  };
  const next = () => {
    const perk = isSkills ? undefined : perks[sel];
    if (perk) {
      sheet.perks[perk.id] = (sheet.perks[perk.id] ?? 0) + 1;
      sheet.pendingPerk--;
      player.refreshMax();
    } else if (!isSkills) sheet.pendingPerk = 0;
    ui.closePanel(panel);
    if (perk?.pick === 'stat') pickGtoStat(ui);
    else if (perk?.pick === 'tag') pickExtraTag(ui);
    else if (sheet.pendingPerk > 0 && !(isSkills && sheet.pendingSkill > 0)) openLevelUp(ui, later);
  };
  const panel: PanelRecord = {
    el,
    key(code) {
      const count = isSkills ? SKILLS.length : perks.length;
      const up = { ArrowUp: -1, ArrowDown: 1 }[code];
      if (up && count > 0) sel = (sel + up + count) % count;
      else if (isSkills && (code === 'ArrowLeft' || code === 'ArrowRight')) add(code === 'ArrowLeft' ? -1 : 1);
      else return false;
      draw();
      return true;
    },
  };
  el.querySelector('[data-key="back"]')!.addEventListener('click', () => {
    ui.closePanel(panel);
    later();
  });
  el.querySelector('[data-key="back"]')!.textContent = 'Потом';
  el.querySelector('[data-key="next"]')!.addEventListener('click', next);
  ui.openPanel(panel);
  draw();
}
