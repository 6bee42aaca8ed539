import { make } from '#lib/make.ts';
import type { Actor } from '../rules/actor.ts';
import { clamp, esc, plural } from '../rules/core.ts';
import type { Sheet } from '../rules/sheet.ts';
import { PERKS, SKILLS, STATS, TRAITS } from '../tables/person.ts';
import type { UI } from '../ui.ts';
import { message } from './menus.ts';
import type { OpenPage } from './pages.ts';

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

function toggle(list: string[], id: string, most: number): void {
  const at = list.indexOf(id);
  if (at >= 0) list.splice(at, 1);
  else if (list.length < most) list.push(id);
}

/** Which sign of a row was pressed, minus or plus; its name only shows what it means. */
const signAt = (row: HTMLElement, { clientX }: MouseEvent): number => {
  const { left, right } = row.lastElementChild!.getBoundingClientRect();
  return clientX < left - 8 ? 0 : Math.sign(clientX - (left + right) / 2);
};

/** The form that whoever wakes up fills in, page by page. */
class BirthForm {
  private readonly ui: UI;
  private readonly done: () => void;
  private readonly player: Actor;
  private readonly sheet: Sheet;
  private readonly el: HTMLElement;
  private readonly left: HTMLElement;
  private readonly right: HTMLElement;
  private readonly info: HTMLElement;
  private readonly panel: OpenPage;
  private step = 0;
  private sel = 0;

  constructor(ui: UI, done: () => void) {
    this.ui = ui;
    this.done = done;
    this.player = ui.game!.player;
    this.sheet = this.player.sheet;
    this.el = paperPanel(ui, 'Бланк живого', 'Форма 14-б, два экземпляра');
    [this.left, this.right] = [...this.el.querySelectorAll<HTMLElement>('.zp-form > div')] as [
      HTMLElement,
      HTMLElement,
    ];
    this.info = this.el.querySelector<HTMLElement>('footer p')!;
    this.button('back').addEventListener('click', () => this.go(-1));
    this.button('next').addEventListener('click', () => this.go(1));
    this.panel = { el: this.el, modal: true, key: (code, event) => this.key(code, event) };
    ui.pages.open(this.panel);
    this.draw();
  }

  private button(key: string): HTMLButtonElement {
    return this.el.querySelector<HTMLButtonElement>(`[data-key="${key}"]`)!;
  }
  private get free(): number {
    return pool - STATS.reduce((sum, { id }) => sum + (this.sheet.stats[id] ?? 5) - 5, 0);
  }

  // ── What is filled in ──

  private bump(by: number): void {
    const { id } = STATS[this.sel]!;
    if (by > 0 && this.free <= 0) return;
    this.sheet.stats[id] = clamp((this.sheet.stats[id] ?? 5) + by, 1, 10);
  }
  private toggleTrait(): void {
    toggle(this.sheet.traits, TRAITS[this.sel]!.id, mostTraits);
  }
  private toggleTag(): void {
    toggle(this.sheet.tags, SKILLS[this.sel]!.id, mostTags);
  }

  // ── What is shown ──

  private rows(list: readonly { name: string; mark: string }[], press: (at: number) => void): void {
    this.left.replaceChildren(
      ...list.map(({ name, mark }, at) => {
        const row = make('button', `zp-line${at === this.sel ? ' is-lit' : ''}`);
        row.type = 'button';
        row.tabIndex = -1;
        row.innerHTML = `<span>${esc(name)}</span><b>${mark}</b>`;
        row.addEventListener('pointerenter', () => {
          if (this.sel === at) return;
          this.sel = at;
          this.draw();
        });
        row.addEventListener('click', (event) => {
          this.sel = at;
          press(signAt(row, event));
          this.draw();
        });
        return row;
      }),
    );
  }
  private write(title: string, text: string, more = ''): void {
    this.right.innerHTML = `<h3>${esc(title)}</h3><p>${esc(text)}</p>${more ? `<p class="dim">${esc(more)}</p>` : ''}`;
  }
  private tellName(): void {
    const { name } = this.player;
    this.info.textContent =
      name === 'Курьер' ? 'Можно не отвечать. Запишем: Курьер.' : `Запишем: ${name}. Обратно не сотрём.`;
  }
  private forgotten(): string {
    const tags = mostTags - this.sheet.tags.length;
    const { free } = this;
    if (free <= 0 && tags <= 0) return '';
    const points = free > 0 && `${free} ${plural(free, 'очко', 'очка', 'очков')}`;
    const skills = tags > 0 && `${tags} ${plural(tags, 'навык', 'навыка', 'навыков')}`;
    return `Вы не взяли ${[points, skills].filter(Boolean).join(' и ')}. Отдаём даром, «Назад» вон там.`;
  }

  private readonly pages: Readonly<Record<(typeof steps)[number], () => void>> = {
    name: () => {
      const { player } = this;
      const field = make('input', 'zp-name');
      const value = player.name === 'Курьер' ? '' : player.name;
      Object.assign(field, { type: 'text', maxLength: 20, value, placeholder: 'Курьер' });
      field.addEventListener('input', () => {
        player.name = field.value.trim() || 'Курьер';
        this.tellName();
      });
      field.addEventListener('keydown', (event) => {
        if (event.key !== 'Enter' || event.isComposing) return;
        event.preventDefault();
        event.stopPropagation();
        this.go(1);
      });
      const row = make('div', 'zp-sexes');
      for (const { name, sex, hair } of looks) {
        const one = make('button', `zp-stamp${(player.look?.sex ?? 'm') === sex ? ' is-on' : ''}`, name);
        one.type = 'button';
        one.addEventListener('click', () => {
          player.look = { ...player.look, sex, hair };
          this.draw();
        });
        row.append(one);
      }
      this.left.replaceChildren(
        make('h3', '', 'Фамилия, имя, кличка'),
        field,
        make('h3', '', 'Пол (нужное подчеркнуть, ненужное не вычёркивать)'),
        row,
      );
      this.write(
        'Кто вы такой?',
        'Доктор заглядывает через плечо. «Пишите разборчиво. По этому бланку вас будут лечить, кормить и, извините, вспоминать».',
      );
      this.tellName();
    },
    gto: () => {
      this.rows(
        STATS.map(({ id, name }) => ({ name, mark: `− ${this.sheet.stats[id] ?? 5} +` })),
        (by) => this.bump(by),
      );
      const { name, desc } = STATS[this.sel]!;
      this.write(
        name,
        desc,
        'Щёлкайте по плюсу и минусу, стрелки влево и вправо тоже годятся. Ниже пяти можно: сдача остаётся вам.',
      );
      this.info.textContent = `Осталось очков: ${this.free}`;
    },
    traits: () => {
      const { traits } = this.sheet;
      this.rows(
        TRAITS.map(({ id, name }) => ({ name, mark: traits.includes(id) ? '✗' : '' })),
        () => this.toggleTrait(),
      );
      const { name, desc } = TRAITS[this.sel]!;
      this.write(name, desc, 'Черты: до двух. Каждая чего-нибудь стоит. Можно ни одной, но кто вам поверит?');
      this.info.textContent = `Выбрано ${traits.length} из ${mostTraits}. Крестик ставят щелчком или пробелом.`;
    },
    tags: () => {
      const { sheet } = this;
      this.rows(
        SKILLS.map(({ id, name }) => ({
          name: `${name} ${sheet.skill(id)}`,
          mark: sheet.tags.includes(id) ? '✗' : '',
        })),
        () => this.toggleTag(),
      );
      const { name, desc } = SKILLS[this.sel]!;
      this.write(name, desc, 'Три навыка получат по пятнадцать очков. Что умели до того, как упали?');
      this.info.textContent = `Отмечено ${sheet.tags.length} из ${mostTags}. Крестик ставят щелчком или пробелом.`;
    },
    done: () => {
      const { player, sheet } = this;
      const stats = STATS.map(({ id, short }) => `${short} ${sheet.stats[id] ?? 5}`).join(', ');
      const traits = sheet.traits.map((id) => TRAITS.find((one) => one.id === id)!.name).join(', ');
      const tags = sheet.tags.map((id) => SKILLS.find((one) => one.id === id)!.name).join(', ');
      this.left.replaceChildren(
        make('h3', '', player.name),
        make('p', '', stats),
        make('p', '', traits || 'Без особых примет'),
        make('p', '', tags || 'Ничего не умеет. Честный человек'),
      );
      this.write(
        'Печать',
        'Доктор дышит на печать и прикладывает её к бланку, к столу и немного к вам. «Поздравляю. Теперь вы числитесь».',
      );
      this.info.textContent = this.forgotten() || 'Подпись не обязательна, её никто не читает.';
    },
  };

  private draw(): void {
    const step = steps[this.step]!;
    this.pages[step]();
    this.button('next').textContent = step === 'done' ? 'Встать' : 'Далее';
    this.button('back').disabled = this.step === 0;
    const first = step === 'name' ? this.left.querySelector('input') : this.button('next');
    first?.focus({ preventScroll: true });
  }

  // ── From page to page ──

  private go(by: number): void {
    this.ui.audio.uiSound('click');
    if (this.step + by >= steps.length) {
      this.finish();
      return;
    }
    this.step = clamp(this.step + by, 0, steps.length - 1);
    this.sel = 0;
    this.draw();
  }
  private finish(): void {
    const { player } = this;
    player.refreshMax();
    player.hp = player.hpMax * 0.7;
    player.healLimbs(true);
    player.ap = this.sheet.apMax;
    this.ui.pages.close(this.panel);
    this.done();
  }
  private key(code: string, event?: Event): boolean {
    if (code === 'Enter' || code === 'Pad0') {
      event?.preventDefault();
      this.go(1);
      return true;
    }
    if (event?.target instanceof HTMLInputElement) return false;
    const step = steps[this.step]!;
    const count = { gto: STATS.length, traits: TRAITS.length, tags: SKILLS.length }[step as 'gto'] ?? 0;
    const up = { ArrowUp: -1, ArrowDown: 1 }[code];
    if (count > 0 && up) this.sel = (this.sel + up + count) % count;
    else if (step === 'gto' && (code === 'ArrowLeft' || code === 'ArrowRight'))
      this.bump(code === 'ArrowLeft' ? -1 : 1);
    else if (step === 'traits' && code === 'Space') this.toggleTrait();
    else if (step === 'tags' && code === 'Space') this.toggleTag();
    else return false;
    this.draw();
    return true;
  }
}

export function openChargen(ui: UI, done: () => void): void {
  new BirthForm(ui, done);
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
    ui.pages.close(panel);
    if (perk?.pick === 'stat') pickGtoStat(ui);
    else if (perk?.pick === 'tag') pickExtraTag(ui);
    else if (sheet.pendingPerk > 0 && !(isSkills && sheet.pendingSkill > 0)) openLevelUp(ui, later);
  };
  const panel: OpenPage = {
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
    ui.pages.close(panel);
    later();
  });
  el.querySelector('[data-key="back"]')!.textContent = 'Потом';
  el.querySelector('[data-key="next"]')!.addEventListener('click', next);
  ui.pages.open(panel);
  draw();
}
