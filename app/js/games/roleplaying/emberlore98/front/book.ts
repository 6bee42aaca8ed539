import { mainWeapon } from '../rules/character.ts';
import type { Creature, Item } from '../rules/types.ts';
import { COMPANIONS } from '../tables/companions.ts';
import type { UI } from '../ui.ts';
import { painters } from './panels.ts';
import { button, make } from './parts.ts';

let splatter = '';
/** Somebody has read this book at table, and it was beetroot. */
export function splatterImage(): string {
  if (splatter) return splatter;
  const canvas = Object.assign(document.createElement('canvas'), { width: 256, height: 256 });
  const pen = canvas.getContext('2d')!;
  const r = Math.random;
  const drop = (x: number, y: number, radius: number, opacity: number) => {
    pen.fillStyle = `rgba(${110 + Math.floor(r() * 41)},${6 + Math.floor(r() * 11)},8,${opacity})`;
    pen.beginPath();
    pen.arc(x, y, radius, 0, Math.PI * 2);
    pen.fill();
  };
  for (let blot = 0; blot < 3; blot++) {
    const [x, y] = [40 + r() * 180, 40 + r() * 180];
    drop(x, y, 10 + r() * 14, 0.34);
    for (let at = 0; at < 26; at++) {
      const [turn, away] = [r() * Math.PI * 2, 10 + r() * 50];
      drop(x + Math.cos(turn) * away, y + Math.sin(turn) * away, 1 + r() * 4, 0.2 + r() * 0.22);
    }
  }
  splatter = canvas.toDataURL();
  return splatter;
}

export function openPanel(ui: UI, id: string): void {
  const { g } = ui;
  if (!g || g.mode === 'dialog' || g.mode === 'map' || g.slides) return;
  if (id === 'menu') {
    ui.showGameMenu();
    return;
  }
  if (g.mode === 'dead') return;
  ui.closePanel(true);
  ui.panel = id;
  ui.audio.play('page');
  if (!ui.panelChar || !g.party.includes(ui.panelChar)) ui.panelChar = g.leader;
  for (const one of ui.topbar?.querySelectorAll<HTMLElement>('button') ?? [])
    one.classList.toggle('is-on', one.dataset.panel === id);
  ui.renderPanel();
}

export function closePanel(ui: UI, silent = false): void {
  const was = ui.panel;
  ui.bookEl?.remove();
  ui.menuPanel?.remove();
  ui.bookEl = null;
  ui.menuPanel = null;
  if (was === 'shop') ui.g?.closeShop();
  ui.panel = null;
  for (const one of ui.topbar?.querySelectorAll('button') ?? []) one.classList.remove('is-on');
  if (!silent) ui.audio.play('page');
  ui.previewOn = false;
  if (!silent) ui.box.focus({ preventScroll: true });
}

export function book(ui: UI, left: string, right: string): [HTMLElement, HTMLElement, HTMLElement] {
  ui.bookEl?.remove();
  const pages = [left, right].map((title) =>
    make('section', 'ember-page', make('h2', '', title), make('div', 'ember-content')),
  );
  const close = button('✕', () => ui.closePanel(), 'ember-close');
  close.title = 'Закрыть';
  ui.bookEl = make('div', 'ember-book', pages[0]!, make('div', 'ember-spine'), pages[1]!, close);
  ui.bookEl.style.setProperty('--stain', `url(${splatterImage()})`);
  ui.layer.append(ui.bookEl);
  return [pages[0]!.lastElementChild as HTMLElement, pages[1]!.lastElementChild as HTMLElement, ui.bookEl];
}

/** Paints the open panel anew; lists stay where they were, and so does the light. */
export function renderPanel(ui: UI): void {
  const painter = painters[ui.panel ?? ''];
  if (!painter || !ui.g) return;
  const scrolled = [...(ui.bookEl?.querySelectorAll('.ember-content') ?? [])].map(({ scrollTop }) => scrollTop);
  const buttons = () => [...(ui.bookEl?.querySelectorAll<HTMLElement>('button') ?? [])];
  const lit = buttons().indexOf(document.activeElement as HTMLElement);
  painter(ui, ui.g);
  for (const [at, page] of [...(ui.bookEl?.querySelectorAll('.ember-content') ?? [])].entries())
    page.scrollTop = scrolled[at] ?? 0;
  (buttons()[Math.max(0, Math.min(lit, buttons().length - 1))] ?? ui.box).focus({ preventScroll: true });
}

export function charHeader(ui: UI, host: HTMLElement): void {
  const { party } = ui.g!;
  const step = (by: number) => {
    const at = party.indexOf(ui.panelChar!);
    ui.panelChar = party[(at + by + party.length) % party.length]!;
    ui.renderPanel();
  };
  host.append(
    make(
      'header',
      'ember-who',
      button('◀', () => step(-1)),
      make('b', '', ui.panelChar!.name),
      button('▶', () => step(1)),
    ),
  );
}

export function slotForItem(_ui: UI, c: Creature, item: Item): string | null {
  if (!['weapon', 'shield', 'armor', 'accessory'].includes(item.type)) return null;
  if (item.slot === 'ring') return !c.equip.ring1 ? 'ring1' : !c.equip.ring2 ? 'ring2' : 'ring1';
  const main = mainWeapon(c);
  const isSecond = item.type === 'weapon' && item.hands === 1 && !item.bow && main?.hands === 1 && !c.equip.off;
  if (isSecond && c.cls !== 'mage' && (c.cls === 'rogue' || c.abilities.includes('dual_training'))) return 'off';
  return item.slot ?? null;
}

/** What is not in the bag cannot be given, and what a story needs must stay there. */
export function giveGift(ui: UI, c: Creature, id: string): void {
  const g = ui.g!;
  if (c.kind !== 'party' || c.temp || COMPANIONS[c.key]?.temp || c === g.pc) {
    ui.toast('Подарки дарят спутникам', 'warn');
    return;
  }
  const item = ui.itemRecord(id);
  if (!item || item.quest || g.count(id) < 1) {
    ui.toast('Этого подарить нельзя', 'warn');
    return;
  }
  g.take(id, 1);
  g.approve(c.key, item.likes?.[c.key] ?? 1);
  ui.handleEvents();
  ui.renderPanel();
}
