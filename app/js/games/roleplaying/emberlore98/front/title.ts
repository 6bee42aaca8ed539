import { ACHIEVEMENTS, CREDITS } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { textureNames } from '../view/textures.ts';
import { button, make } from './parts.ts';
import { paintScene } from './scenes.ts';

export function showTitle(ui: UI): void {
  ui.g = null;
  ui.screen = 'title';
  ui.dlgEl = null;
  ui.slidesEl = null;
  ui.lootEl = null;
  ui.mapEl = null;
  ui.loadingEl = null;
  ui.bookEl = null;
  ui.panel = null;
  ui.isChoosing = false;
  ui.hud.hidden = true;
  ui.hud.classList.remove('is-talking', 'is-fight');
  ui.fade(0, 0);
  ui.audio.hush();
  ui.audio.music('title');
  ui.ov.getContext('2d')!.clearRect(0, 0, ui.stage.width, ui.stage.height);
  const { isThere } = ui.bookmark;
  const entries = [
    ...(isThere ? [button('Продолжить', () => ui.bookmark.goOn())] : []),
    button('Новая история', () => ui.showCreate()),
    ...(isThere ? [button('Загрузить', () => ui.openSlots(false))] : []),
    button('Настройки', () => ui.openSettings()),
    button('Профиль', () => ui.showProfile()),
    button('Создатели', () => ui.showCredits()),
    ...(ui.stage.host.onExit ? [button('Выход', () => ui.stage.host.onExit!())] : []),
  ];
  const canvas = Object.assign(make('canvas', 'ember-scene'), { width: 960, height: 600 });
  paintScene(canvas.getContext('2d')!, 960, 600, 'camp');
  ui.layer.replaceChildren(
    make(
      'div',
      'ember-title',
      canvas,
      make(
        'header',
        '',
        make('h1', '', 'EMBERLORE'),
        make('h2', '', 'Origins 98'),
        make('p', '', 'Шесть начал, одна ложка и собака'),
      ),
      make('nav', '', ...entries),
    ),
  );
  entries[0]!.focus({ preventScroll: true });
  // What areas are made of is painted while somebody still reads the menu.
  ui.R?.prepare(textureNames);
}

/** Nothing moves in the menu but the work behind it. */
export function drawFront(ui: UI, _seconds: number): void {
  ui.R?.runWork(5);
}

export function pressedInFront(ui: UI, code: string, event?: Event): boolean {
  if (code === 'Escape') {
    ui.stepBack();
    return true;
  }
  return ui.moveLit(code, event);
}

export function showProfile(ui: UI): void {
  const { ach } = ui.profile();
  const panel = make('div', 'ember-wide');
  const rows = Object.entries(ACHIEVEMENTS).map(([id, { name, desc }]) =>
    make('p', ach[id] ? 'is-earned' : '', make('b', '', name), ` ${desc}`),
  );
  const back = button('Назад', () => ui.stepBack());
  panel.append(make('section', '', make('h2', '', 'Профиль игрока'), make('div', 'ember-list', ...rows), back));
  ui.layer.append(panel);
  back.focus({ preventScroll: true });
}

export function showCredits(ui: UI): void {
  // Whoever presses the key once more has read them.
  if (ui.layer.querySelector('.ember-credits')) {
    ui.stepBack();
    return;
  }
  const overlay = make('div', 'ember-credits');
  const lines = CREDITS.flatMap(([head, text]) => [make('h3', '', head), make('p', '', text)]);
  overlay.append(
    make(
      'section',
      '',
      make('h1', '', 'Emberlore: Origins 98'),
      make('p', '', 'История о компании, которая шла мимо'),
      ...lines,
      make('small', '', 'Щелчок — закрыть'),
    ),
  );
  overlay.addEventListener('click', () => ui.stepBack());
  ui.layer.append(overlay);
}

/** One step back: from a page to the menu, from the map to the road, from a chest to the room. */
export function stepBack(ui: UI): void {
  const { g } = ui;
  if (ui.lootEl) ui.closeLoot();
  else if (ui.mapEl && g) ui.closeWorldMap();
  else {
    const over = ui.layer.querySelector('.ember-wide, .ember-credits');
    if (over) {
      over.remove();
      ui.layer.querySelector<HTMLElement>('button')?.focus({ preventScroll: true });
    } else if (ui.screen === 'create') ui.showTitle();
  }
}
